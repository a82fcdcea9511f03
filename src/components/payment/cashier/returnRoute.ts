import { ref, type ShallowRef } from 'vue'
import { appConfig } from '@/app/config'
import { handOverForTab } from '@/app/handOver'
import { isAppointment } from '@/components/orders/codes'
import { enrolPaid, hasEnrolment } from '@/components/payment/enrolments'
import { sayPaid } from '@/components/payment/telling'
import { useLeaveLater } from '@/components/use/useLeaveLater'
import { showToast } from '@/platform/dialogs'
import { back, frontPage, onUnload, pageBeneath, relaunch, replace, usePage } from '@/platform/pages'
import { getStorage, removeStorage, storeForTab } from '@/platform/storage'
import { attempt, type OrderInfo } from '@/utils/api'
import type { CashierQuery } from './toCashier'

/** What the opener of the cashier has left for it in the store. */
interface HandOver {
  /** 2: the page beneath waits for the payment. */
  type?: number | string
  callbackUrl?: string
  /** The order whose cashier has taken it. */
  orderId?: string
}

/**
 * Takes what the opener has left for this order, and keeps it for a reload. Whoever closes the client at the cashier
 * leaves it behind: it would send the next order's payment to another service.
 */
function takeHandOver(key: string, orderId: string): HandOver | undefined {
  const record = getStorage<HandOver>(key)
  if (!record || (record.orderId && record.orderId !== orderId)) return undefined
  storeForTab(key, { ...record, orderId })
  onUnload(() => removeStorage(key))
  return record
}

const purchaseRecord = 'microClass/pages/offlineLession/classPurchaseRecord'
const appointmentPages = [
  'appointPackage/pages/comfirmOrder/comfirmOrder',
  'appointPackage/pages/comfirmOrder/interComfirmOrder',
  'appointPackage/pages/appointSuccess/appointSuccess',
]
const appointed = '/appointPackage/pages/appointSuccess/appointSuccess'
const consulting = '/consultPackage/pages/graphicconsultation/graphicconsultation'
const result = '/shopPackage/pages/order/order-pay-result/index'
const technician = 'consultPackage/pages/techniciandetails/techniciandetails'

/** Where a paid order leads to, by where the user has come from, and who is told of the payment. */
export function useReturnRoute(
  query: Partial<CashierQuery>,
  orderInfo: Readonly<ShallowRef<OrderInfo | undefined>>,
  ownCallbackUrl?: string,
) {
  const { orderId = '', oid = '' } = query
  const lesson = takeHandOver('offlineLession', orderId)
  const constitution = takeHandOver('constitutionInfo', orderId)
  const opener = Number(constitution?.type) === 2 ? constitution : undefined

  /** What the server calls once the payment is made. */
  function callbackUrl() {
    const order = orderInfo.value
    const isVisit = query.isPay !== '1' && order && isAppointment(order) && appConfig.basePath
    const ofOrder = isVisit ? appConfig.appointCallbackUrl : ownCallbackUrl
    return opener?.callbackUrl || lesson?.callbackUrl || ofOrder
  }

  const page = usePage()
  const leaveLater = useLeaveLater()
  /** What follows the payment of places in an activity. `refused`: the order is paid, but nobody is enrolled. */
  const enrolment = ref<'underWay' | 'refused'>()
  async function enrol() {
    enrolment.value = 'underWay'
    // The cashier says that it is paid, whatever becomes of the places.
    sayPaid(page, orderId)
    if (!(await enrolPaid(orderId))) return void (enrolment.value = 'refused')
    showToast('报名活动成功')
    await leaveLater(1000, () => attempt(replace('/activePackage/pages/activity/myActivity/list')))
  }

  /** The page that says that it is paid, where another one comes. */
  const next = query.is_appoint === '1' ? appointed : oid ? consulting : result

  function go(): Promise<unknown> {
    const beneath = pageBeneath()
    const isAbove = (...routes: string[]) => routes.some((route) => beneath?.route.includes(route))
    if (lesson) {
      if (!isAbove(purchaseRecord)) return replace(`/${purchaseRecord}`, { orderId })
      if ('chnageOrderId' in beneath!.methods) beneath!.methods.chnageOrderId = orderId
      return back()
    }
    if (opener) return back()
    if (query.is_appoint === '1' || isAbove(...appointmentPages))
      return replace(appointed, {
        shop_id: query.shop_id,
        orderId,
        phpOrderId: query.phpOrderId,
      })
    if (isAbove(technician))
      return relaunch(consulting, {
        order_id: oid,
        appoint_id: query.appoint_id,
      })
    // The order may be paid from the list of orders.
    if (query.isActivity || hasEnrolment(orderId)) return enrol()
    const { orderNo } = orderInfo.value ?? {}
    return relaunch(result, {
      orderId,
      isShopPay: query.isShopPay,
      Micro: query.Micro && 1,
      orderNo,
      oid,
      ...handOverForTab({ orderNo }),
    })
  }

  let gone = false
  /** Leaves once, however many find out that the order is paid. */
  async function backRoute() {
    if (gone || frontPage() !== page) return
    gone = true
    try {
      await go()
    } catch (failure) {
      // The user has turned back from the page that was on its way.
      gone = false
      if (failure instanceof Error) throw failure
    }
  }

  return { callbackUrl, backRoute, next, enrolment, enrol }
}
