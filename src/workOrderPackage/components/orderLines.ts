import { accAdd, accMul, accSub, type Numeric } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import type { AddedGoods, CouponRecord, WorkGoodsRecord } from '@/utils/api'
import type { WorkCartLine } from '@/utils/api/orderMatching'

/** A service on its way to an order. */
export interface WorkOrderGoodsLine extends Omit<WorkGoodsRecord, 'addedGoods'> {
  /** 1 when missing. */
  goodsNum?: number
  /** The add-ons that were chosen. */
  addedGoods: AddedGoods[]
}

/** Under these names a page leaves what the confirmation shows: services to order at once, or those of the cart. */
export const directLines = 'confirmWorkOrderGoods'
export const cartLines = 'workOrderCartDatas'
/** The saved answers of the form that was filled in for a service. */
export const savedAnswers = 'fillFormId'

/** A line of the cart on its way to an order. The first one names its shop. */
export type CartLineToOrder = WorkCartLine & Pick<WorkGoodsRecord, 'shopId'>

/** What was put aside, as a service to order. */
export const fromCart = (line: CartLineToOrder): WorkOrderGoodsLine => ({
  id: line.goods_id,
  goodsName: line.goods_name ?? '',
  images: line.img_url,
  price: line.price,
  goodsNum: Number(line.quantity) || 1,
  addedGoods: [],
  shopId: line.shopId,
})

const sum = (amounts: Numeric[]) => amounts.reduce<number>((all, one) => accAdd(all, one), 0)

/** What the services cost, with their add-ons. */
export const totalOf = (lines: WorkOrderGoodsLine[]) =>
  sum(
    lines.flatMap(({ price, goodsNum = 1, addedGoods }) => [
      accMul(price, goodsNum),
      ...addedGoods.map((one) => one.price),
    ]),
  )

/** The fees for coming to the door, which are paid apart from the order. */
export const doorFeeOf = (lines: WorkOrderGoodsLine[]) =>
  sum(lines.map(({ workModel }) => workModel?.doorFee))

/** What a coupon takes off an amount, to the fen; nothing where it is worth no money here. */
export function takenOff({ type, reduceAmount, discount }: CouponRecord, amount: number): number {
  if (isCode(type, 1)) return Math.min(Number(reduceAmount) || 0, amount)
  const tenths = Number(discount)
  if (!isCode(type, 2) || !(tenths > 0 && tenths < 10)) return 0
  const due = Math.round(accMul(accMul(amount, tenths), 10)) / 100
  return accSub(amount, due)
}
