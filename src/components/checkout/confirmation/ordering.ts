/*
 * Turns a tap into a placed order and opens the cashier for it. A tap takes a snapshot of the
 * checkout, and either the first refusal found in it is told to the buyer or the same snapshot
 * goes through the remaining checks to the server. The order that comes back is kept in `placed`,
 * which later taps look at first. When the server refuses, the goods are priced anew and the
 * failure is passed on.
 */
import { shoppingCartCount } from '@/app/launch'
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import { isEnough } from '@/components/checkout/leastAmount'
import { toCashier, type CashierQuery } from '@/components/payment/cashier/toCashier'
import { orderOnce } from '@/components/payment/orderOnce'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { phoneTime } from '@/platform/clock'
import { showLoading, showModal, showToast } from '@/platform/dialogs'
import { log } from '@/platform/log'
import { frontPage, replace } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { isUnanswered, orderNew, type ComputePriceReply, type NewOrder } from '@/utils/api'
import { isCodeFun } from '@/utils/globalFun'
import type { Checkout } from './checkout'
import { priceAnew, type LastOrder } from './loads'
import { isStillInCart } from './inCart'
import { goodsOf, orderRequest, refusalOf, wantedIn, type Order, type Refusal } from './orderRequest'
import { judgeAble } from './pricing'
import { sayRefused } from './supplier'

/**
 * Read once per tap, so the checks, the request and the stored phone number rest on the same
 * values even if the page's refs are replaced meanwhile. The phone number is trimmed because
 * `refusalOf` only tests for an empty text: blanks alone count as missing.
 */
const orderOf = (checkout: Checkout): Order => ({
  query: checkout.query,
  listTwo: checkout.listTwo.value,
  promotions: checkout.promotions.value,
  computerObj: checkout.computerObj.value,
  deliveryWay: checkout.deliveryWay.value,
  userAddress: checkout.userAddress.value,
  Micro: checkout.purchase.value.Micro,
  pointId: String(AppStore.MicroShopInfo.id ?? ''),
  buyersPhone: checkout.buyersPhone.value.trim(),
  enablePoint: checkout.isSelectPoint.value,
  enableLabour: checkout.enableLabour.value,
  isExceeded: checkout.labourTooMuch.value.length > 0,
  noPassJDGoods: checkout.noPassJDGoods.value,
  userMessage: checkout.userMessage.value,
  remarkGroupId: checkout.remarkGroup.value?.id ?? '',
  goodsRemarkData: checkout.goodsRemarkData.value,
  reportId: checkout.reportId.value,
  reportName: checkout.reportName.value,
  enterpriseId: checkout.enterpriseId,
})

const say: Record<Refusal, (checkout: Checkout) => unknown> = {
  labour: judgeAble,
  supplier: sayRefused,
  address: () => showToast(t('orderConfirm.selectAddress')),
  region: () =>
    showModal({
      title: t('shopDetail.Tips'),
      content: t('showModal.regionNotSupportDelivery'),
      showCancel: false,
      confirmText: t('goodsDetail.determines'),
      once: true,
    }),
  // Without goods or a price there is nothing for the buyer to correct, so the tap ends silently.
  price: () => {},
  point: () => showToast(t('MicroShopList.title')),
  phone: () => showToast(t('orderConfirm.phoneMissing')),
  form: () => showToast({ title: t('goodsDeatil.illOutForm'), icon: 'error' }),
  person: () => showToast(t('orderConfirm.fileMissing')),
}

/** Places the order once, whatever is tapped and however late the server answers. */
export function useOrdering(checkout: Checkout) {
  /** The order is there; only the way to the cashier may have failed. */
  let placed: NewOrder | undefined

  const pay = (order: NewOrder) => {
    const { Micro, isCourse } = checkout.purchase.value
    // A course without `Micro` sends none of the three; a `Micro` purchase of goods sends `Micro`
    // "1" and `isAllow` "0"; other goods send `isAllow` "0" and `orderBoxShow` "true".
    const more: Partial<CashierQuery> = {
      Micro: Micro ? '1' : undefined,
      isAllow: isCourse ? undefined : '0',
      orderBoxShow: isCourse || Micro ? undefined : 'true',
    }
    return toCashier(order, more, { cashier: checkout.cashier, open: replace })
  }

  async function order(wanted: Order, priced: ComputePriceReply) {
    // The buyer has changed their mind, or another phone of theirs was quicker.
    if (frontPage() !== checkout.page || !(await isStillInCart(wanted.listTwo))) return undefined
    try {
      const { data } = await orderNew({ ...orderRequest(wanted, priced) })
      // What was ordered has left the cart.
      void shoppingCartCount()
      const { id = '', isPay = '0', orderNo } = data ?? {}
      return { id, outTradeNo: orderNo, order: { id, isPay, orderNo } }
    } catch (failure) {
      // An `Error` is passed on without pricing anew; other failures are logged first, and reprice
      // only if the server did answer.
      if (failure instanceof Error) throw failure
      log.warn('下单失败')
      // The refusal may be about a price that no longer holds.
      if (!isUnanswered(failure)) void priceAnew(checkout)
      throw failure
    }
  }

  async function place(wanted: Order) {
    // `refusalOf` answers "price" when this is missing, so it is set here.
    const priced = wanted.computerObj!
    if (!checkout.purchase.value.isCourse && !(await isEnough(priced.payAmount))) return
    if (checkout.mayOrder && !(await checkout.mayOrder(wanted.listTwo))) return
    const found = await orderOnce<NewOrder>({
      wanted: wantedIn(wanted),
      about: goodsOf(wanted.listTwo).join(),
      firm: wanted.enterpriseId ?? '',
      bought: { name: wanted.listTwo[0]?.spuName, price: priced.payAmount },
      staysHere: true,
      question: 'orderConfirm.maybePlaced',
      place: () => order(wanted, priced),
    })
    if (!found) return
    // Kept before anything else can fail: if the cashier doesn't open, the next tap pays this
    // order instead of placing a second one.
    placed = found.order
    // Whoever has left may have signed out: the phone number isn't for the next user.
    if (frontPage() !== checkout.page) return void showToast(t('orderConfirm.placed'))
    const { buyersPhone } = wanted
    // `openCheckout` fills in this number at the next `Micro` purchase.
    setStorage('userConfirmOrderInfo', { buyersPhone, currentTimeStamp: phoneTime() } satisfies LastOrder)
    await pay(placed)
  }

  const { busy: loading, submit: orderSub } = useSubmitGuard(async () => {
    if (placed) return pay(placed)
    if (checkout.isPricing.value || !checkout.canPlaceOrders.value) return
    if (!isCodeFun('mallapi:enterprise:order:add')) return
    // Nothing may be changed any more.
    const uncover = showLoading('', true)
    let refusal: Refusal | undefined
    try {
      // The snapshot comes after this wait, so goods refused by then are seen by `refusalOf`.
      await checkout.supplierCheck.value
      const wanted = orderOf(checkout)
      refusal = refusalOf(wanted)
      if (!refusal) await place(wanted)
    } finally {
      uncover()
    }
    // Told only after the loading cover is gone, which `finally` also removes when placing fails.
    if (refusal) await say[refusal](checkout)
  })
  return { loading, orderSub }
}
