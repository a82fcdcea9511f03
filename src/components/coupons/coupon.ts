import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { discountWorth } from '@/common/discountWorth'
import { isCode } from '@/common/isCode'
import { goodsDetail } from '@/components/goods/openGoods'
import { push } from '@/platform/pages'
import { attempt, type CouponRecord, type CouponUser } from '@/utils/api'

/** What a coupon's card says. */
export interface CouponTexts {
  /** A currency before the amount, the unit behind it. */
  currency?: string
  amount: string
  unit?: string
  owner?: string
  title: string
  /** Goods that count, and how long it is valid. */
  lines: string[]
  badge?: string
}

type Code = CouponRecord['type']

export { isCode }

const text = (value: Code) => String(value ?? '')
const scopes: Record<string, string> = { 1: 'coupon.all', 2: 'coupon.some', 3: 'coupon.notSome' }
const kinds: Record<string, string> = {
  1: 'coupon.cash',
  2: 'coupon.discount',
  3: 'coupon.exchange',
  4: 'coupon.freight',
}
const owners: Record<string, string> = { 1: 'coupon.platform', 2: 'coupon.shop' }

const named = (keys: Record<string, string>, code: Code) => {
  const key = keys[text(code)]
  return key && t(key)
}

function worthOf(coupon: CouponRecord): Pick<CouponTexts, 'currency' | 'amount' | 'unit'> {
  const currency = globalData.currencySymbol
  const { type, reduceAmountFlag, reduceAmountDown, reduceAmountUp } = coupon
  if (isCode(type, 3)) return { amount: t('coupon.exchangeCoupon') }
  if (isCode(type, 2)) return discountWorth(coupon.discount, t('couponBag.fracture'))
  if (isCode(type, 4)) return { currency, amount: text(coupon.freightReduceAmount) }
  if (isCode(type, 1) && isCode(reduceAmountFlag, 1)) return { currency, amount: text(coupon.reduceAmount) }
  if (isCode(type, 1) && isCode(reduceAmountFlag, 2))
    return { currency, amount: `${text(reduceAmountDown)}-${text(reduceAmountUp)}` }
  return { amount: '' }
}

function validityOf({ couponUser, expireType, validDays, validEndTime }: CouponRecord): string[] {
  if (couponUser?.validEndTime) return [t('coupon.until'), couponUser.validEndTime]
  if (isCode(expireType, 1)) return [t('coupon.validDays', { num: text(validDays) })]
  return isCode(expireType, 2) ? [t('coupon.until'), validEndTime ?? ''] : []
}

/** A coupon that the user has just received. Not every server answers with their copy. */
export const withCopy = (coupon: CouponRecord, copy: CouponUser | null | undefined): CouponRecord => ({
  ...coupon,
  couponUser: copy?.id ? copy : { id: '1' },
})

/** A copy of the daily offer, which has a look of its own. */
export const isDaily = ({ couponUser }: CouponRecord) => isCode(couponUser?.relationType, 5)

export const couponTexts = (coupon: CouponRecord): CouponTexts => ({
  ...worthOf(coupon),
  owner: isDaily(coupon) ? '' : named(owners, coupon.belongFlag),
  title: isCode(coupon.type, 3) ? (coupon.name ?? '') : t('coupon.from', { sum: text(coupon.premiseAmount) }),
  lines: [named(scopes, coupon.suitType) ?? '', ...validityOf(coupon)],
  badge: isDaily(coupon) ? t('coupon.daily') : named(kinds, coupon.type),
})

/** Leads to what the coupon is good for: the goods that count, or those it is exchanged for. */
export function openCouponGoods(
  couponId: string | undefined,
  { type, coinCertificateSpuId }: Pick<CouponRecord, 'type' | 'coinCertificateSpuId'>,
) {
  const opened = isCode(type, 3)
    ? push(goodsDetail, { id: coinCertificateSpuId })
    : push('/shopPackage/pages/goods/goods-list/index', { couponId })
  void attempt(opened)
}
