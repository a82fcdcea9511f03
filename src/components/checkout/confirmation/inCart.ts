import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { frontPage, push } from '@/platform/pages'
import { attempt, inBackground, listOf, shoppingCartPage, type OrderConfirmLine } from '@/utils/api'
import { shopScope } from '@/utils/api/shared'

/** Only what comes from the cart says whether it is in stock. */
const isFromCart = ({ noGoodsType }: OrderConfirmLine) => noGoodsType !== undefined

/**
 * Whether the cart still holds what is ordered from it: the same user may have bought it on another phone, which empties
 * the cart. Where it can't be read, the order goes on.
 */
export async function isStillInCart(lines: OrderConfirmLine[]): Promise<boolean> {
  const own = lines.filter(isFromCart)
  if (!own.length) return true
  const page = frontPage()
  const asked = { current: 1, size: 50, descs: 'create_time', ...shopScope() }
  const reply = await inBackground(() => shoppingCartPage(asked))
  const inCart = listOf(reply?.data?.records)
  if (!reply || own.every(({ skuId }) => inCart.some((line) => line.skuId === skuId)))
    return frontPage() === page
  if (frontPage() !== page) return false
  const { confirm, cancel } = await showModal({
    title: t('shopDetail.Tips'),
    content: t('orderConfirm.leftCart'),
    confirmText: t('orderConfirm.placeOrder'),
    cancelText: t('orderConfirm.toOrders'),
  })
  if (cancel) await attempt(push('/shopPackage/pages/order/order-list/index'))
  return confirm
}
