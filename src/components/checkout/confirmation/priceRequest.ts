/*
 * Builds the body of a price request from the buyer's choices and asks nothing itself. The pricing
 * code gathers the choices from the checkout and may put in fewer coupons before it calls here, so
 * what comes in as the argument decides the price. Lines and their shares of labour points are
 * matched by position.
 */
import type { ComputePriceRequest, OrderConfirmLine, UserAddress } from '@/utils/api'
import { chosenCopies, type ChosenCoupon } from './couponChoice'
import { isPickup, type Way } from './deliveryWays'
import { labourShares, type LabourAmounts } from './labourPoints'

/** The full reductions that the lines count towards, as the server is told of them. */
export type Promotions = Pick<ComputePriceRequest, 'shopFullReductionSpu' | 'platformFullReductionSpuId'>

/** All that has a say in the price. */
export interface Choices {
  listTwo: OrderConfirmLine[]
  promotions: Promotions
  deliveryWay: Way
  userAddress: Partial<UserAddress>
  /**
   * Those of shops and of the platform together, for goods and for freight. The request sorts them
   * into four fields, and of the platform's it sends only the first of each kind.
   */
  coupons: ChosenCoupon[]
  /** Points are to pay a part. */
  isSelectPoint: boolean
  enableLabour: boolean
  labourGiven: LabourAmounts
  /** Goods sold for points. */
  coin: boolean
  /** Goods delivered again and again. */
  isCycle: boolean
}

export function priceRequest(choices: Choices): ComputePriceRequest {
  const { listTwo, deliveryWay, coupons, isCycle, enableLabour } = choices
  const sent = !isPickup(deliveryWay)
  // With labour points off, zeros are shared out, whatever amounts are still given. The items
  // below read shares[at] unchecked, so each line needs a share, in the order of listTwo.
  const shares = labourShares(listTwo, enableLabour ? choices.labourGiven : { gold: 0, silver: 0, copper: 0 })
  return {
    deliveryWay,
    skuItems: listTwo.map((line, at) => ({
      skuId: line.skuId,
      spuId: line.spuId,
      num: line.quantity,
      marketId: isCycle ? line.marketId : line.newbornId,
      shopId: line.shopInfo?.id,
      freightTemplateId: (sent && line.freightTemplat?.id) || '',
      goldDeductNum: shares[at]!.gold,
      sliverDeductNum: shares[at]!.silver,
      copperDeductNum: shares[at]!.copper,
      quotationId: line.quotationId || '',
    })),
    userShopCouponId: chosenCopies(coupons, false, false),
    userShopFreightCouponId: chosenCopies(coupons, false, true),
    userAddressId: (sent && choices.userAddress.id) || undefined,
    userPlatformCouponId: chosenCopies(coupons, true, false)[0] ?? '',
    userPlatformFreightCouponId: chosenCopies(coupons, true, true)[0] ?? '',
    isIntegralOrder: choices.coin,
    enablePoint: choices.isSelectPoint,
    enableLabour,
    orderTag: isCycle ? 7 : undefined,
    ...choices.promotions,
  }
}
