import { isCode } from '@/common/isCode'
import { push, type QueryValues } from '@/platform/pages'
import { replaceStorage } from '@/platform/storage'
import { attempt, type OrderConfirmLine, type SpuRecord } from '@/utils/api'

/** Services and cards are not sent, which an order confirmation has to be told. */
export const unsent = (goods?: SpuRecord | null): QueryValues =>
  isCode(goods?.goodsType, 2, 3) ? { goodsType: goods!.goodsType } : {}

/** Hands what is bought to an order confirmation: the ordinary one, or the given page. */
export async function confirmOrder(
  line: OrderConfirmLine,
  query: QueryValues = {},
  page = '/shopPackage/pages/order/order-confirm/index',
) {
  replaceStorage('param-orderConfirm', [line])
  await attempt(push(page, query))
}
