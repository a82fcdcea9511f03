/*
 * Turns an order into the titled rows and the state text of its detail page. amountRows adds a row
 * only where its condition holds, whereas factRows lists all its rows and then drops those with an
 * empty value. The label functions rely on that: they return an empty string for what is unknown
 * or doesn't apply. Texts are translated at each call.
 */
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { accAdd, type Numeric } from '@/common/decimal'
import { money } from '@/common/money'
import type { DetailRow } from '@/components/DetailRows.vue'
import type { ShownOrder } from '@/components/orders/afterSalesHandOver'
import { isByRider, isCollected, isExpress, isForPoints } from '@/components/orders/codes'

/** What a coupon and an activity of the same giver take off together. */
function discount(coupon: Numeric, activity: Numeric): string {
  // Exactly zero still counts as a discount and reads as less 0.00; only a sum below zero gives
  // the other text.
  const sum = accAdd(coupon, activity)
  return sum < 0 ? t('orderDetail.noDiscount') : t('orderDetail.less', { sum: money(sum) })
}

/** How the price came about. */
export function amountRows(order: ShownOrder): DetailRow[] {
  const { paymentPrice, paymentPoints, paymentPointsPrice } = order
  const rows = [
    {
      title: t('orderList.orderAmount'),
      value: isForPoints(order)
        ? `${money(paymentPrice)}+${paymentPoints ?? 0}${t('userCenter.integral')}`
        : money(order.salesPrice),
    },
  ]
  if (!order.isWorkGoods) rows.push({ title: t('orderList.freight'), value: money(order.freightPrice) })
  // A test for an empty value, not for zero: the string '0' is a payment type and passes, ''
  // doesn't.
  if (order.paymentType)
    rows.push(
      {
        title: t('orderDetail.shopDiscount'),
        value: discount(order.paymentCouponPrice, order.shopFullDecrement),
      },
      {
        title: t('orderDetail.platformDiscount'),
        value: discount(order.platformDiscountAmount, order.platformFullDecrement),
      },
    )
  // Missing points money becomes NaN or 0 here, and neither is above 0, so the row is left out.
  if (Number(paymentPointsPrice) > 0 && !isCode(order.orderType, 6))
    rows.push({
      title: t('orderList.pointDeduction'),
      value: t('orderDetail.less', { sum: money(paymentPointsPrice) }),
    })
  return rows
}

/** A card isn't collected, though it has the same way. */
function deliveryLabel(order: ShownOrder): string {
  // Comes first, since work goods show no delivery method whatever their deliveryWay says.
  if (order.isWorkGoods) return ''
  if (isExpress(order)) return t('orderDetail.ordinaryExpress')
  if (isCode(order.deliveryWay, 4)) return t('orderConfirm.selfdelivery')
  return isCollected(order) && !isCode(order.orderType, 5) ? t('orderDetail.selfLifting') : ''
}

/**
 * Functions instead of texts, so that the translation is looked up when a row is built and not
 * once when the module loads.
 */
const sources: Record<string, () => string> = {
  MA: () => t('orderDetail.Applets'),
  'H5-WX': () => `${t('orderDetail.officialAccount')}H5`,
  H5: () => `${t('orderDetail.ordinary')}H5`,
  APP: () => 'APP',
  'H5-PC': () => `${t('orderDetail.PCside')}H5`,
}

/**
 * Looked up by string, so 0 and '0' find the same entry. A type that isn't listed, such as 99,
 * gets no label and so no row.
 */
const paymentKeys: Record<string, string> = {
  0: 'payType0',
  1: 'WeChat',
  2: 'Alipay',
  3: 'balance',
  4: 'payType4',
  10: 'payType10',
  11: 'payType11',
  15: 'payType15',
}
function paymentLabel({ paymentType }: ShownOrder): string {
  const key = paymentKeys[String(paymentType)]
  return key ? t(`orderDetail.${key}`) : ''
}

/** What points earned by work have paid, and how many of each kind. */
function labourLabel(order: ShownOrder): string {
  // The three amounts are added up before the test: a total of zero hides the row even if counts
  // are given. With 0.5 of gold and 5 points the value is the money 0.50, followed by the counts
  // 5, 0 and 0.
  const sum = accAdd(accAdd(order.goldDeductAmount, order.sliverDeductAmount), order.copperDeductAmount)
  if (!sum) return ''
  const kinds = [
    t('orderConfirm.goldIntegral') + (order.goldDeductNum ?? 0),
    t('orderConfirm.silverIntegral') + (order.sliverDeductNum ?? 0),
    t('orderConfirm.copperIntegral') + (order.copperDeductNum ?? 0),
  ]
  // A total below zero is shown as a bare 0, without currency.
  return `${sum < 0 ? 0 : money(sum)} (${kinds.join(' ')})`
}

/** The order's ways, numbers and times, as far as they are known. */
export const factRows = (order: ShownOrder): DetailRow[] =>
  [
    { title: t('orderDetail.deliveryMethod'), value: deliveryLabel(order) },
    { title: t('orderDetail.relationOrderNo'), value: order.subscribeNo ?? '', copies: true },
    { title: t('creditsDetail.orderNo'), value: order.orderNo, copies: true },
    { title: t('orderList.createDate'), value: order.createTime ?? '' },
    { title: t('orderDetail.payTime'), value: order.paymentTime ?? '' },
    { title: t('orderDetail.orderSource'), value: sources[order.appType ?? '']?.() ?? '' },
    { title: t('orderDetail.payType'), value: paymentLabel(order) },
    { title: t('orderConfirm.laborDeduction'), value: labourLabel(order) },
    { title: t('orderDetail.orderMessage'), value: order.userMessage ?? '' },
  ].filter(({ value }) => value)

/**
 * Keyed by the order's status; for other states getStatusText falls back on the server's own
 * description.
 */
const riderStates: Record<string, string> = {
  1: 'riderWaits',
  2: 'riderComes',
  3: 'riderArrived',
}
function getStatusText({ status, statusDesc }: ShownOrder): string {
  const key = riderStates[status]
  return key ? t(`orderDetail.${key}`) : (statusDesc ?? '')
}

/**
 * An order that goes by rider may end up with an empty label, while for others an empty or missing
 * description is replaced by the fixed text.
 */
export const stateLabel = (order: ShownOrder) =>
  isByRider(order) ? getStatusText(order) : order.statusDesc || t('orderDetail.noDefray')
