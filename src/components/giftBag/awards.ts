/*
 * Turns the awards of a gift bag into cards of ready text. `awardCards` flattens what each award
 * gives, so one award may bring several cards or none, and leaves the wording of coupons to
 * `couponCard`.
 */
import { listOf, type AwardCoupon, type GiftBagAward } from '@/utils/api'

export interface AwardCard {
  kind: 'coupon' | 'points' | 'packet'
  /** Stands behind the currency symbol on a coupon. */
  amount: string
  tag: string
  /**
   * Three for a coupon, the last one empty when neither days nor an end date apply; none for the
   * other kinds.
   */
  lines: string[]
}

export function couponCard(coupon: AwardCoupon, ofPlatform: boolean): AwardCard {
  const { reduceAmount = '', premiseAmount = 0, suitType, expireType, validDays, validEndTime } = coupon
  return {
    kind: 'coupon',
    amount: String(reduceAmount),
    tag: ofPlatform ? '平台券' : '店铺券',
    lines: [
      `满${premiseAmount}元可用`,
      String(suitType) === '1' ? '全部商品可用' : '指定商品可用',
      Number(expireType) === 1 ? `${validDays ?? 0}天后过期` : validEndTime ? `有效期至${validEndTime}` : '',
    ],
  }
}

/**
 * `belonging` names the coupon field in which 1 stands for the platform; any other value makes it
 * a shop's coupon.
 */
export function awardCards(awards: GiftBagAward[], belonging: 'belongId' | 'type' = 'belongId'): AwardCard[] {
  return awards.flatMap((award): AwardCard[] => {
    const type = Number(award.awardType)
    if (type === 1)
      return listOf(award.couponInfoNews).map((coupon) =>
        couponCard(coupon, String(coupon[belonging]) === '1'),
      )
    if (type === 2 && award.awardPoints)
      return [
        { kind: 'points', amount: `${award.awardPoints.fixCount ?? 0}积分`, tag: '赠送积分', lines: [] },
      ]
    // Type 0 with an amount of 5 reads "5元"; other types show no figure, even if they have one.
    if (type === 3)
      return listOf(award.awardRedPackets?.awardRedPackets).map((packet) => ({
        kind: 'packet',
        amount: Number(packet.type) === 0 ? `${packet.amount ?? 0}元` : '随机金额',
        tag: '赠送红包',
        lines: [],
      }))
    return []
  })
}
