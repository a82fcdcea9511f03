import { isCode } from '@/common/isCode'
import { push, type QueryValues } from '@/platform/pages'
import { storeForTab } from '@/platform/storage'
import { attempt, type OrderConfirmLine, type SpuRecord } from '@/utils/api'
import { knowsBuyer } from '@/utils/globalFun'

/** What an order confirmation has to be told: services and cards are not sent, some goods are made for a person. */
export const traitsOf = (goods?: SpuRecord | null): QueryValues => ({
  goodsType: isCode(goods?.goodsType, 2, 3) ? goods!.goodsType : undefined,
  isCollectionDocument: isCode(goods?.extras?.isCollectionDocument, 1) ? 1 : undefined,
})

/** Hands what is bought to an order confirmation: the ordinary one, or the given page. */
export async function confirmOrder(
  line: OrderConfirmLine,
  query: QueryValues = {},
  page = '/shopPackage/pages/order/order-confirm/index',
) {
  storeForTab('param-orderConfirm', [line])
  if (await knowsBuyer()) await attempt(push(page, query))
}
