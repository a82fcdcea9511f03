import { shallowReactive } from 'vue'
import {
  firstActivities,
  groupByActivity,
  shopChoices,
  type CartPromotionGroup,
  type JoiningLine,
} from '@/components/checkout/activities'
import { listOf, type CartLine, type ShopRecord, type SkuRecord, type SpuRecord } from '@/utils/api'

/**
 * A line that can be bought. It is reactive by itself, so that a mark or a quantity draws one row. Its `marketId` is
 * the shop's full reduction that it counts towards.
 */
export interface CartEntry extends Omit<CartLine, keyof JoiningLine>, JoiningLine {
  goodsSpu: SpuRecord
  goodsSku: SkuRecord
  shopInfo: ShopRecord
  /** The activity that it was added under. */
  newbornId: string
  halfActivity: { id: string; name: string }[]
  checked: boolean
  /** The special price that the server has given the line; local time. */
  newbornDecs?: { endTime: string; marketPrice: string }
}

export interface CartShop {
  info: ShopRecord
  newCartData: CartPromotionGroup<CartEntry>[]
}

/** Flags come as texts or as numbers. */
const isOff = (flag: unknown) => String(flag) === '0'
export const isOn = (flag: unknown) => String(flag) === '1'

function entryOf(line: CartLine): CartEntry | undefined {
  const { goodsSpu, goodsSku, shopInfo } = line
  if (!goodsSpu || isOff(goodsSpu.shelf) || !goodsSku || !shopInfo || isOff(shopInfo.enable)) return undefined
  return shallowReactive({
    ...line,
    goodsSpu,
    goodsSku,
    shopInfo,
    newbornId: line.marketId || '',
    ...firstActivities(goodsSpu.marketActivities),
    halfActivity: listOf(goodsSpu.halfPrices).map(({ id, name }) => ({ id, name })),
    checked: false,
    newbornDecs: undefined,
  })
}

/** Orders take nothing else, so nothing else can be marked for one: it has to cost what the cart says. */
export const isOnSale = ({ goodsSpu, goodsSku }: CartEntry) => isOn(goodsSku.enable) && isOn(goodsSpu.shelf)

export const choicesOf = ({ goodsSpu }: CartEntry) => shopChoices(goodsSpu.marketActivities)

/** The cart as it came: the lines that can be bought, by shop and activity, and the others. */
export function readCart(records: CartLine[]) {
  const lines: CartEntry[] = []
  const invalid: CartLine[] = []
  const byShop = new Map<string, CartEntry[]>()
  for (const record of records) {
    const line = entryOf(record)
    if (!line) {
      invalid.push(record)
      continue
    }
    lines.push(line)
    const ofShop = byShop.get(line.shopInfo.id)
    if (ofShop) ofShop.push(line)
    else byShop.set(line.shopInfo.id, [line])
  }
  const shops = [...byShop.values()].map((ofShop): CartShop =>
    shallowReactive({ info: ofShop[0]!.shopInfo, newCartData: groupByActivity(ofShop, choicesOf) }),
  )
  return { lines, invalid, shops }
}

/** The chosen values, joined as orders have them. */
export const specsOf = ({ specs }: Pick<CartLine, 'specs'>) =>
  listOf(specs)
    .map(({ specValueName }) => specValueName)
    .join(';')
