import { accSub, type Numeric } from '@/common/decimal'
import { isCode } from '@/components/coupons/coupon'
import type { CouponRecord } from '@/utils/api'

/** A coupon that the buyer has chosen. Each shop and the platform take one for goods and one for freight. */
export interface ChosenCoupon {
  /** A shop's id, or `platform`. */
  owner: string
  freight: boolean
  coupon: CouponRecord
}

export const platform = 'platform'

/** The user's copy is what the server knows as chosen. */
export const copyOf = ({ couponUser }: CouponRecord) => couponUser?.id ?? ''

export const isChosen = (chosen: ChosenCoupon[], coupon: CouponRecord) =>
  chosen.some((one) => copyOf(one.coupon) === copyOf(coupon))

/** A tap chooses a coupon in the place of another of its kind, or gives it back. */
export function tapCoupon(chosen: ChosenCoupon[], owner: string, coupon: CouponRecord): ChosenCoupon[] {
  const tapped = { owner, freight: isCode(coupon.type, 4), coupon }
  const rival = chosen.find((one) => one.owner === owner && one.freight === tapped.freight)
  if (!rival) return [...chosen, tapped]
  return isChosen([rival], coupon)
    ? chosen.filter((one) => one !== rival)
    : chosen.map((one) => (one === rival ? tapped : one))
}

/** What has been chosen stays as long as the server still offers it for the goods. */
export const keepOffered = (chosen: ChosenCoupon[], owner: string, offered: CouponRecord[]) =>
  chosen.filter((one) => one.owner !== owner || offered.some((coupon) => isChosen([one], coupon)))

/** The copies chosen for the shops, in the order of the taps, or the platform's. */
export const chosenCopies = (chosen: ChosenCoupon[], ofPlatform: boolean, freight: boolean) =>
  chosen
    .filter((one) => (one.owner === platform) === ofPlatform && one.freight === freight)
    .map(({ coupon }) => copyOf(coupon))

/** Whether goods of that amount reach the coupon's threshold. */
export const isReached = ({ premiseAmount }: CouponRecord, amount: Numeric) =>
  accSub(amount, premiseAmount) >= 0
