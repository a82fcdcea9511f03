import type { OwnCoupon } from '../coupons.ts'
import { found, Refusal } from '../refusal.ts'
import { countsFor, coupons, type Coupon } from '../tenant/coupons.ts'
import { leftOf, offered, takeOff, type Item } from './items.ts'
import { fen, percent, sum } from './money.ts'

/** A coupon that the user has chosen, with their copy. */
export interface Chosen {
  copy: OwnCoupon
  coupon: Coupon
}

/** The copies that a page names must be the user's, still usable, and chosen once; of each shop one. */
export function chosenCoupons(
  copyIds: string[],
  held: OwnCoupon[],
  { ofPlatform, forFreight }: { ofPlatform: boolean; forFreight: boolean },
): Chosen[] {
  const chosen = copyIds.map((copyId): Chosen => {
    const copy = found(
      held.find(({ id }) => id === copyId),
      '优惠券不存在',
    )
    const coupon = found(
      coupons.find(({ id }) => id === copy.couponId),
      '优惠券不存在',
    )
    if (copy.status !== '0')
      throw new Refusal(`优惠券「${coupon.name}」${copy.status === '1' ? '已使用' : '已过期'}`)
    if ((coupon.belongFlag === 1) !== ofPlatform || (coupon.type === '4') !== forFreight)
      throw new Refusal(`优惠券「${coupon.name}」不能用在这里`)
    return { copy, coupon }
  })
  if (new Set(chosen.map(({ coupon }) => coupon.belongId)).size < chosen.length)
    throw new Refusal('每家店铺只能使用一张同类优惠券')
  return chosen
}

function reach({ coupon }: Chosen, amount: number) {
  if (amount < fen(coupon.premiseAmount))
    throw new Refusal(`优惠券「${coupon.name}」满 ${coupon.premiseAmount} 元可用`)
}

function valueOf({ copy, coupon }: Chosen, items: Item[]) {
  const left = leftOf(items)
  // In tenths: 8.8 leaves 88 percent.
  if (coupon.type === '2') return left - percent(left, coupon.discount! * 10)
  return fen(copy.reduceAmount)
}

/** A goods coupon, a shop's or the platform's. `toPay` is what the platform's thresholds count. */
export function useCoupon(chosen: Chosen, items: Item[], toPay: number) {
  const { coupon } = chosen
  const ofPlatform = coupon.belongFlag === 1
  const counted = items.filter((item) => item.allows('coupons') && countsFor(coupon, item.spu))
  if (!counted.length) throw new Refusal(`优惠券「${coupon.name}」不适用于所选商品`)
  reach(chosen, ofPlatform ? toPay : offered(counted))
  const by = ofPlatform ? 'platformCoupon' : 'shopCoupon'
  if (coupon.type === '3') {
    const exchanged = counted.filter(({ spu }) => spu.id === coupon.coinCertificateSpuId).slice(0, 1)
    takeOff(exchanged, sum(exchanged.map(({ left, num }) => Math.ceil(left / num))), by)
  } else takeOff(counted, valueOf(chosen, counted), by)
}

/** What a freight coupon takes off the freight of its shop, or of all. */
export function freightOff(chosen: Chosen, items: Item[], freight: number, toPay: number) {
  const { coupon } = chosen
  const counted = items.filter(({ spu }) => countsFor(coupon, spu))
  if (!counted.length) throw new Refusal(`优惠券「${coupon.name}」不适用于所选商品`)
  reach(chosen, coupon.belongFlag === 1 ? toPay : offered(counted))
  return Math.min(fen(coupon.freightReduceAmount), freight)
}
