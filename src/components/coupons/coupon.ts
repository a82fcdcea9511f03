import { accMul, accSub } from '@/common/decimal'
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
const scopes: Record<string, string> = { 1: '全部商品可用', 2: '指定商品可用', 3: '指定商品不可用' }
const kinds: Record<string, string> = { 1: '现金', 2: '折扣', 3: '兑换', 4: '运费' }
const owners: Record<string, string> = { 1: '平台券', 2: '店铺券' }

/** Chinese names the tenths that are paid (8.8折), a unit that begins with "%" what is taken off (12% off). */
export const discountWorth = (tenths: Code, unit: string) => ({
  amount: unit.startsWith('%') && Number(tenths) ? String(accMul(accSub(10, tenths), 10)) : text(tenths),
  unit,
})

function worthOf(coupon: CouponRecord): Pick<CouponTexts, 'amount' | 'unit'> {
  const { type, reduceAmountFlag, reduceAmountDown, reduceAmountUp } = coupon
  if (isCode(type, 3)) return { amount: '兑换券' }
  if (isCode(type, 2)) return { amount: text(coupon.discount), unit: '折' }
  if (isCode(type, 4)) return { amount: text(coupon.freightReduceAmount), unit: '￥' }
  if (isCode(type, 1) && isCode(reduceAmountFlag, 1)) return { amount: text(coupon.reduceAmount), unit: '￥' }
  if (isCode(type, 1) && isCode(reduceAmountFlag, 2))
    return { amount: `${text(reduceAmountDown)}-${text(reduceAmountUp)}`, unit: '￥' }
  return { amount: '' }
}

function validityOf({ couponUser, expireType, validDays, validEndTime }: CouponRecord): string[] {
  if (couponUser?.validEndTime) return ['有效期至', couponUser.validEndTime]
  if (isCode(expireType, 1)) return [`领取后${text(validDays)}天有效`]
  return isCode(expireType, 2) ? ['有效期至', validEndTime ?? ''] : []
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
  owner: isDaily(coupon) ? '' : owners[text(coupon.belongFlag)],
  title: isCode(coupon.type, 3) ? (coupon.name ?? '') : `满${text(coupon.premiseAmount)}元可用`,
  lines: [scopes[text(coupon.suitType)] ?? '', ...validityOf(coupon)],
  badge: isDaily(coupon) ? '天天神券' : kinds[text(coupon.type)],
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
