import { accMul, accSub, type Numeric } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import {
  listOf,
  type CheckoutCart,
  type CouponRecord,
  type FullReductionGroup,
  type OrderMaterial,
  type TakeawayCartLine,
  type TakeawayPrice,
} from '@/utils/api'

// What food is priced and ordered with.

interface Choices {
  userAddressId?: string
  /** The user's copies of the coupons. */
  shopCoupon: string
  platformCoupon: string
}

const withGroups = (groups: FullReductionGroup[]) => (groups.length ? { shopFullReductionSpu: groups } : {})

export const priceRequest = (cart: CheckoutCart, { userAddressId, shopCoupon, platformCoupon }: Choices) => ({
  orderTag: '3',
  skuItems: cart.foodShopCartItemList.map((line) => ({
    skuId: line.skuId,
    spuId: line.spuId,
    num: line.quantity,
    shopId: line.shopId ?? cart.shopId,
    freightTemplateId: line.freightTemplat?.id ?? '',
    ...(line.orderMaterials?.length && {
      orderMaterialIds: line.orderMaterials.map(({ materialId }) => materialId),
    }),
  })),
  userAddressId,
  userShopCouponId: shopCoupon ? [shopCoupon] : [],
  userPlatformCouponId: platformCoupon,
  ...withGroups(cart.shopFullReductionSpu),
})

const idsKey = (ids: string[]) => ids.map(String).sort().join()
const extrasKey = (line: TakeawayCartLine) =>
  idsKey(listOf(line.orderMaterials).map(({ materialId }) => materialId))

/** The extras of each priced item. Two bowls of one variant keep their own, in whatever order they come back. */
function materialsOfItems(items: Record<string, unknown>[], lines: TakeawayCartLine[]): OrderMaterial[][] {
  const left = new Set(lines)
  return items.map(({ skuId, orderMaterialIds }, at) => {
    const alike = [...left].filter((line) => line.skuId === skuId)
    const echoed = Array.isArray(orderMaterialIds) ? idsKey(orderMaterialIds as string[]) : ''
    const line =
      alike.find((one) => extrasKey(one) === echoed) ?? alike.find((one) => one === lines[at]) ?? alike[0]
    if (line) left.delete(line)
    return listOf(line?.orderMaterials)
  })
}

interface OrderChoices {
  userMessage: string
  /** When the food is expected, in ms. */
  expected: number
  /** The user has chosen that time. */
  isAhead?: boolean
}

/** The order says the same as its price, some of it under names of its own. */
export const orderRequest = (
  cart: CheckoutCart,
  price: TakeawayPrice,
  { userMessage, expected, isAhead }: OrderChoices,
) => {
  const items = listOf(price.skuItems)
  const materials = materialsOfItems(items, cart.foodShopCartItemList)
  return {
    orderTag: 3,
    userAddressId: price.userAddressId,
    deliveryWay: 3,
    paymentWay: 2,
    userShopCouponId: listOf(price.userShopCouponId),
    platformCouponId: price.userPlatformCouponId,
    platformAmount: price.platformDiscountAmount,
    userMessage,
    totalPackagingAmount: price.packageAmount,
    // Whole minutes.
    userAssignTime: String(Math.floor(expected / 60_000) * 60),
    ...(isAhead && { isDelayReceived: true }),
    paymentPrice: price.payAmount ?? 0,
    ...withGroups(cart.shopFullReductionSpu),
    skus: items.map((item, at) => {
      const { num, shopDiscountAmount, platformDiscountAmount, payAmount, packageAmount, ...same } = item
      return {
        ...same,
        quantity: num,
        paymentCouponPrice: shopDiscountAmount,
        platformAmount: platformDiscountAmount,
        paymentPrice: payAmount,
        packagingAmount: packageAmount,
        orderMaterials: materials[at],
      }
    }),
  }
}

/** Whether the user holds a copy of the coupon that is neither used nor expired. */
export const isUsable = ({ couponUser }: CouponRecord) =>
  Boolean(couponUser?.id) && !isCode(couponUser!.status, 1, 2)

/** A coupon whose minimum is just reached counts. */
export const isWithin = ({ premiseAmount }: CouponRecord, sum: number) => Number(premiseAmount ?? 0) <= sum

const worth = ({ type, reduceAmount, discount }: CouponRecord, sum: number): number => {
  if (isCode(type, 1)) return Number(reduceAmount) || 0
  return isCode(type, 2) ? accSub(sum, accMul(sum, (Number(discount) || 10) / 10)) : 0
}

/** The coupon that takes most off; of equal ones the first. */
export function bestCoupon(coupons: CouponRecord[], sum: Numeric): CouponRecord | undefined {
  const amount = Number(sum) || 0
  const useful = coupons.filter((coupon) => isWithin(coupon, amount))
  const most = Math.max(...useful.map((coupon) => worth(coupon, amount)))
  return useful.find((coupon) => worth(coupon, amount) === most)
}
