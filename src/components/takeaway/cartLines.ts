import { getUser } from '@/app/session'
import { accAdd, type Numeric } from '@/common/decimal'
import {
  listOf,
  type Dish,
  type DishExtra,
  type FullReductionGroup,
  type OrderMaterial,
  type TakeawayCartChange,
  type TakeawayCartLine,
  type TakeawayPrice,
} from '@/utils/api'

// What stands in a takeaway cart, and the one piece by which a request changes it.

/** Where the menu leaves the cart that is to be ordered, for a client that is closed meanwhile. */
export const handedCart = 'takeaway-checkout'

/** A change before it is said whether the piece comes or goes. */
export type Piece = Omit<TakeawayCartChange, 'type'>

/** The same extras in another order are the same extras. */
const extrasKey = (extras: OrderMaterial[] | null | undefined) =>
  listOf(extras)
    .map(({ materialId }) => String(materialId))
    .sort()
    .join()

type Kind = Pick<TakeawayCartLine, 'skuId' | 'orderMaterials'>

/** Pieces of one variant with the same extras share a line. */
export const isSameLine = (one: Kind, other: Kind) =>
  one.skuId === other.skuId && extrasKey(one.orderMaterials) === extrasKey(other.orderMaterials)

export const lineKey = (line: Kind) => `${line.skuId} ${extrasKey(line.orderMaterials)}`

/** A text that carts with the same pieces have in common. */
export const cartKey = (lines: TakeawayCartLine[]) =>
  lines
    .map((line) => `${lineKey(line)} ${line.quantity}`)
    .sort()
    .join()

/** The pieces of each dish, over all its lines. */
export function piecesByDish(lines: Pick<TakeawayCartLine, 'spuId' | 'quantity'>[]): Map<string, number> {
  const pieces = new Map<string, number>()
  for (const { spuId, quantity } of lines) pieces.set(spuId, (pieces.get(spuId) ?? 0) + Number(quantity))
  return pieces
}

/** The cart's goods by the activity that they count towards, in the order of their first lines. */
export function fullReductionGroups(lines: TakeawayCartLine[], shopId: string): FullReductionGroup[] {
  const groups = new Map<string, FullReductionGroup>()
  for (const { spuId, marketActivityList } of lines) {
    const activity = marketActivityList?.[0]
    if (!activity) continue
    const known = groups.get(activity.id)
    if (known) known.spuId.push(spuId)
    else groups.set(activity.id, { spuId: [spuId], shopId, fullReductionId: activity.id })
  }
  return [...groups.values()]
}

/** What activities take off a cart. */
export const discountOf = (priced: TakeawayPrice | undefined) =>
  accAdd(priced?.shopFullDecrement, priced?.shopDeductHalfPriceAmount)

const shared = (dish: Dish, shopId: string) => ({
  userId: getUser().id,
  shopId,
  spuId: dish.id,
  quantity: 1,
  spuName: dish.name,
  picUrl: dish.picUrls?.[0],
  foodType: dish.foodType,
  packagingAmount: dish.packagingAmount,
  ...(dish.marketActivities?.length && { marketActivityList: dish.marketActivities }),
})

/** A piece of a dish that comes in one way only. */
export const plainPiece = (dish: Dish, shopId: string, skuId: string): Piece => ({
  ...shared(dish, shopId),
  skuId,
  paymentPrice: dish.priceDown,
  salesPrice: dish.price ?? dish.priceDown,
})

/** What was chosen of a dish: its variant at its price, the values' texts, the extras. */
export interface DishChoice {
  dish: Dish
  skuId: string
  price: Numeric
  values: string[]
  extras: DishExtra[]
}

export const materialsOf = (extras: DishExtra[]): OrderMaterial[] =>
  extras.map(({ id, name, foodPrice }) => ({ materialId: id, materialName: name, price: foodPrice }))

export const chosenPiece = ({ dish, skuId, price, values, extras }: DishChoice, shopId: string): Piece => ({
  ...shared(dish, shopId),
  skuId,
  paymentPrice: price,
  salesPrice: price,
  orderMaterials: materialsOf(extras),
  specValues: values,
})

/** A piece like those of a line. */
export const linePiece = (line: TakeawayCartLine): Piece => ({ ...line, id: line.spuId })

/** What a line is made of, in words. */
export const lineWords = ({ specValues, orderMaterials }: TakeawayCartLine) =>
  [...listOf(specValues), ...listOf(orderMaterials).map(({ materialName }) => materialName)].join('、')

/** The cart as it will be once the server has taken these steps: +1 or -1 for a piece each. */
export function withSteps(
  lines: TakeawayCartLine[],
  steps: { piece: Piece; by: 1 | -1 }[],
): TakeawayCartLine[] {
  if (!steps.length) return lines
  const next = lines.map((line) => ({ ...line }))
  for (const { piece, by } of steps) {
    const known = next.find((line) => isSameLine(line, piece))
    if (known) known.quantity = Number(known.quantity) + by
    else if (by > 0) next.push({ ...piece, quantity: 1 })
  }
  return next.filter(({ quantity }) => quantity > 0)
}
