import { ref, type ShallowRef } from 'vue'
import { AppStore, geturl } from '@/app/store'
import { useLeaveLater } from '@/components/use/useLeaveLater'
import { showToast } from '@/platform/dialogs'
import { back, onUnload, pageBeneath, relaunch, replace, usePage } from '@/platform/pages'
import { getStorage, removeStorage } from '@/platform/storage'
import { attempt, enrollActivity, type OrderInfo, type Params } from '@/utils/api'
import type { CashierQuery } from './cashierOrder'

/** What the opener of the cashier has left for it in the store. */
interface HandOver {
  /** 2: the page beneath waits for the payment. */
  type?: number | string
  callbackUrl?: string
}

const purchaseRecord = 'microClass/pages/offlineLession/classPurchaseRecord'
const appointmentPages = [
  'appointPackage/pages/comfirmOrder/comfirmOrder',
  'appointPackage/pages/comfirmOrder/interComfirmOrder',
  'appointPackage/pages/appointSuccess/appointSuccess',
]
const technician = 'consultPackage/pages/techniciandetails/techniciandetails'

/** Where a paid order leads to, by where the user has come from. */
export function useReturnRoute(
  query: Partial<CashierQuery>,
  orderInfo: Readonly<ShallowRef<OrderInfo | undefined>>,
) {
  const lesson = getStorage<HandOver>('offlineLession')
  const constitution = getStorage<HandOver>('constitutionInfo')
  const opener = constitution && Number(constitution.type) === 2 ? constitution : undefined
  const { orderId = '', oid = '' } = query

  // They belong to this visit. Left behind, they would send the next order's payment to another service.
  onUnload(() => {
    removeStorage('offlineLession')
    removeStorage('constitutionInfo')
    geturl('')
  })

  /** What the server calls once the payment is made. */
  const callbackUrl = () =>
    opener?.callbackUrl || (lesson && lesson.callbackUrl) || AppStore.call_back_url || undefined

  const leaveLater = useLeaveLater()
  /** The order is paid, but the activity has not taken the user. */
  const notEnrolled = ref(false)
  async function enrol() {
    notEnrolled.value = false
    const reply = await attempt(enrollActivity(getStorage<Params>('enrollData') || {}))
    if (!reply) {
      notEnrolled.value = true
      return showToast('报名活动失败')
    }
    showToast('报名活动成功')
    await leaveLater(1000, () => attempt(replace('/activePackage/pages/activity/myActivity/list')))
  }

  function go(): Promise<unknown> {
    const beneath = pageBeneath()
    const isAbove = (...routes: string[]) => routes.some((route) => beneath?.route.includes(route))
    if (lesson) {
      if (!isAbove(purchaseRecord)) return replace(`/${purchaseRecord}`)
      if ('chnageOrderId' in beneath!.methods) beneath!.methods.chnageOrderId = orderId
      return back()
    }
    if (opener) return back()
    if (query.is_appoint === '1' || isAbove(...appointmentPages))
      return replace('/appointPackage/pages/appointSuccess/appointSuccess', {
        shop_id: query.shop_id,
        orderId,
        phpOrderId: query.phpOrderId,
      })
    if (isAbove(technician))
      return relaunch('/consultPackage/pages/graphicconsultation/graphicconsultation', {
        order_id: oid,
        appoint_id: query.appoint_id,
      })
    if (query.isActivity) return enrol()
    return relaunch('/shopPackage/pages/order/order-pay-result/index', {
      orderId,
      isShopPay: query.isShopPay,
      Micro: query.Micro && 1,
      orderNo: orderInfo.value?.orderNo,
      oid,
    })
  }

  const page = usePage()
  let gone = false
  /** Leaves once, however many find out that the order is paid. */
  async function backRoute() {
    if (gone || usePage() !== page) return
    gone = true
    try {
      await go()
    } catch (failure) {
      // The user has turned back from the page that was on its way.
      gone = false
      if (failure instanceof Error) throw failure
    }
  }

  return { callbackUrl, backRoute, notEnrolled, enrol }
}
