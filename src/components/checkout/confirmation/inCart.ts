import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { frontPage, push } from '@/platform/pages'
import { attempt, inBackground, listOf, shoppingCartPage, type OrderConfirmLine } from '@/utils/api'
import { shopScope } from '@/utils/api/shared'

/**
 * Asks whoever orders what the cart doesn't hold any more: the same user may have bought it on another phone, which
 * empties the cart. Where it can't be read, the order goes on. `orders` is the page that lists what they have bought.
 */
export async function mayOrderFromCart(
  isInCart: () => Promise<boolean>,
  orders = '/shopPackage/pages/order/order-list/index',
): Promise<boolean> {
  const page = frontPage()
  const isThere = await inBackground(isInCart)
  if (frontPage() !== page) return false
  if (isThere !== false) return true
  const { confirm, cancel } = await showModal({
    title: t('shopDetail.Tips'),
    content: t('orderConfirm.leftCart'),
    confirmText: t('orderConfirm.placeOrder'),
    cancelText: t('orderConfirm.toOrders'),
  })
  if (cancel) await attempt(push(orders))
  return confirm
}

/** Only what comes from the cart says whether it is in stock. */
const isFromCart = ({ noGoodsType }: OrderConfirmLine) => noGoodsType !== undefined

/** The same for goods, most of which don't come from the cart. */
export async function isStillInCart(lines: OrderConfirmLine[]): Promise<boolean> {
  const own = lines.filter(isFromCart)
  if (!own.length) return true
  return mayOrderFromCart(async () => {
    const asked = { current: 1, size: 50, descs: 'create_time', ...shopScope() }
    const { data } = await shoppingCartPage(asked)
    const inCart = listOf(data?.records)
    // Of a cart that is longer nobody knows.
    if (Number(data?.total) > inCart.length) return true
    return own.every(({ skuId }) => inCart.some((line) => line.skuId === skuId))
  })
}
