import { shoppingCartCount } from '@/app/launch'
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import { isEnough } from '@/components/checkout/leastAmount'
import { formerOrder } from '@/components/checkout/formerOrder'
import { noteSent } from '@/components/checkout/unansweredOrder'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showModal, showToast } from '@/platform/dialogs'
import { log } from '@/platform/log'
import { frontPage, replace } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { attempt, isUnanswered, orderNew, type NewOrder } from '@/utils/api'
import { isCodeFun } from '@/utils/globalFun'
import type { Checkout } from './checkout'
import { priceAnew, type LastOrder } from './loads'
import { orderRequest, refusalOf, type Order, type Refusal } from './orderRequest'
import { judgeAble } from './pricing'
import { sayRefused } from './supplier'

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

  const toCashier = ({ id, isPay }: NewOrder) => {
    const { Micro, isCourse } = checkout.purchase.value
    const shown = isCourse ? {} : { isAllow: 0, orderBoxShow: Micro ? undefined : 'true' }
    return attempt(replace(checkout.cashier, { isPay, orderId: id, Micro: Micro ? 1 : undefined, ...shown }))
  }

  async function place(wanted: Order) {
    const priced = wanted.computerObj!
    if (!checkout.purchase.value.isCourse && !(await isEnough(priced.payAmount))) return
    if (!(await checkout.mayOrder(wanted.listTwo))) return
    // The buyer has changed their mind.
    if (frontPage() !== checkout.page) return
    const former = await formerOrder(wanted.listTwo, priced.payAmount)
    if (former === 'declined' || frontPage() !== checkout.page) return
    if (former) {
      placed = former
      return toCashier(placed)
    }
    const sent = noteSent(wanted.listTwo)
    try {
      const { data } = await orderNew({ ...orderRequest(wanted, priced) })
      if (!data?.id) return void showToast(t('goodsDetail.networkBusy'))
      placed = data
      sent.taken(data.orderNo ?? data.id, data.id)
      // What was ordered has left the cart.
      void shoppingCartCount()
    } catch (failure) {
      if (failure instanceof Error) throw failure
      log.warn('下单失败')
      if (isUnanswered(failure)) return
      sent.refused()
      // The refusal may be about a price that no longer holds.
      void priceAnew(checkout)
      return
    }
    // Whoever has left may have signed out: the phone number isn't for the next user.
    if (frontPage() !== checkout.page) return void showToast(t('orderConfirm.placed'))
    const { buyersPhone } = wanted
    setStorage('userConfirmOrderInfo', { buyersPhone, currentTimeStamp: Date.now() } satisfies LastOrder)
    await toCashier(placed)
  }

  const { busy: loading, submit: orderSub } = useSubmitGuard(async () => {
    if (placed) return toCashier(placed)
    if (checkout.isPricing.value || !checkout.canPlaceOrders.value) return
    if (!isCodeFun('mallapi:enterprise:order:add')) return
    // Nothing may be changed any more.
    const uncover = showLoading('', true)
    let refusal: Refusal | undefined
    try {
      await checkout.supplierCheck.value
      const wanted = orderOf(checkout)
      refusal = refusalOf(wanted)
      if (!refusal) await place(wanted)
    } finally {
      uncover()
    }
    if (refusal) await say[refusal](checkout)
  })
  return { loading, orderSub }
}
