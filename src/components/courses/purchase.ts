import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { soon } from '@/common/location'
import { awaitsPayment, isCollected, isPaid, isVirtualOrder } from '@/components/orders/codes'
import { payOrder } from '@/components/payment/cashier/toCashier'
import { isDoubtful } from '@/components/payment/purchases'
import { keepCause } from '@/platform/cause'
import { showModal, showToast } from '@/platform/dialogs'
import { frontPage, push, replace } from '@/platform/pages'
import {
  attempt,
  getMyVipInfo,
  inBackground,
  isSessionRefused,
  isUnanswered,
  listOf,
  orderPage,
  type OrderConfirmLine,
  type OrderInfo,
} from '@/utils/api'
import { checkCourseRight, getCoursePurchase, type Course } from '@/utils/api/course'
import { courseIn, openCourse } from './course'

// Nobody pays for a course that is theirs, nor orders one twice.

/** The user's membership. A guest has none, and whoever's session has ended isn't sent away for it. */
async function membershipLevel() {
  try {
    return (await getMyVipInfo()).data?.levelId
  } catch (failure) {
    if (isSessionRefused(failure)) return undefined
    // What the server says of the membership doesn't mean that the course is gone.
    throw failure instanceof Error ? failure : 'no membership'
  }
}

/** Whether the user has bought the course or a membership opens it; nothing when that can't be told. */
export async function mayStudy(id: string): Promise<boolean | undefined> {
  const { id: userId, userLevelId = '' } = getUser()
  if (!userId) return false
  // At once: a course opens when this is known.
  const bought = inBackground(() => getCoursePurchase({ id, user_level_id: userLevelId ?? '' }))
  const level = await membershipLevel()
  const right = level && (await inBackground(() => checkCourseRight({ lesson_id: id, user_level_id: level })))
  if (right && right.msg !== '无权限') return true
  const purchase = await bought
  return purchase && Object.keys(purchase.data ?? {}).length > 0
}

/** The user's newest orders of the goods that sell a course, from whichever phone. */
async function ordersFor(spuId: string): Promise<OrderInfo[]> {
  const { data } = await orderPage({
    searchCount: false,
    current: 1,
    size: 50,
    descs: 'create_time',
    orderTag: 4,
  })
  return listOf(data?.records).filter(({ listOrderItem }) =>
    listOf(listOrderItem).some((item) => String(item.spuId) === String(spuId)),
  )
}

const isDue = (order: OrderInfo) => awaitsPayment(order) && Number(order.outTime ?? 1) > 0
const isBought = (order: OrderInfo) => isPaid(order) && !isCode(order.status, 5, 6)

type Sold = Pick<Course, 'id' | 'merchant_id'>

interface OrderingOptions {
  /** Opens the cashier for an order that is there. */
  open?: typeof push
  /** Gets what `mayStudy` says. */
  learn?: (studies: boolean | undefined) => unknown
}

/**
 * Whether the user may order a course now. What is theirs they study, and with an order that waits for its payment they go
 * on. A guest is told of neither: nobody buys without signing in.
 */
export async function mayOrderCourse(
  { id, merchant_id }: Sold,
  { open = push, learn }: OrderingOptions = {},
): Promise<boolean> {
  if (!getUser().id || !merchant_id) return true
  const page = frontPage()
  const [studies, orders] = await Promise.all([
    attempt(mayStudy(String(id))),
    attempt(ordersFor(merchant_id)),
  ])
  if (frontPage() !== page) return false
  learn?.(studies)
  if (studies) showToast(t('courses.theirs'))
  // That the orders didn't come has been said.
  else if (orders && studies === undefined) showToast(t('widgets.loadFailed'))
  if (studies !== false || !orders) return false

  const due = orders.find(isDue)
  if (due) {
    showToast(t('courses.due'))
    await payOrder(due, { cashier: 'courses', open })
    return false
  }
  // The education service may not have heard of it yet.
  if (!orders.some(isBought)) return true
  const { confirm } = await showModal({
    title: t('shopDetail.Tips'),
    content: t('courses.bought'),
    confirmText: t('orderConfirm.placeOrder'),
  })
  return confirm
}

/** The course that these goods sell: nothing without an answer, null where they are no course. */
async function courseOf(goods: { spuId: string }[] | null | undefined): Promise<Course | null | undefined> {
  try {
    return await courseIn({ listOrderItem: goods })
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return isUnanswered(failure) ? undefined : null
  }
}

/** The same at the confirmation of an order, which its cashier or the course takes the place of. */
export async function mayOrderLines(lines: OrderConfirmLine[]): Promise<boolean> {
  const course = await courseOf(lines)
  if (course === undefined) return false
  const learn = (studies?: boolean) => studies && void openCourse(course!)
  return !course || mayOrderCourse(course, { open: replace, learn })
}

/** Asks whoever has the course of an order already whether they want to pay for it all the same. */
async function mayPay(find: () => Promise<Course | null | undefined>): Promise<boolean> {
  const page = frontPage()
  const course = await find()
  if (frontPage() !== page) return false
  // Hours of lessons in person are bought again and again.
  if (course === null || isCode(course?.type, 2)) return true
  const studies = course && (await attempt(mayStudy(String(course.id))))
  if (frontPage() !== page) return false
  if (course && studies === undefined) showToast(t('widgets.loadFailed'))
  if (!course || !studies) return studies === false
  const { confirm, cancel } = await showModal({
    title: t('shopDetail.Tips'),
    content: t('courses.payForTheirs'),
    confirmText: t('courses.payAllTheSame'),
    cancelText: t('courseOrders.begin'),
  })
  if (cancel) await openCourse(course)
  return confirm
}

// It may be theirs by this very order: the payment asks what has become of it.
export const mayPayCourse = async (order: OrderInfo) =>
  isDoubtful(order.orderNo) || mayPay(() => courseOf(order.listOrderItem))

/**
 * The same at the mall's cashier, which takes the money for courses among other services. Those don't wait for a school,
 * and only what is collected in several parts can have a course among its goods.
 */
export async function mayPayService(order: OrderInfo): Promise<boolean> {
  const isMixed = isCollected(order) && listOf(order.orderIds).length > 1
  if (!isVirtualOrder(order) && !isMixed) return true
  return mayPay(async () => (await keepCause(() => soon(inBackground(() => courseIn(order))))) ?? null)
}
