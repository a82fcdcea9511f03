import { dropMessages } from '@/platform/dialogs'
import { getUsetCouponsX, inBackground, isUnanswered, listOf, setCouponsX } from '@/utils/api'

/** Receives a coupon. Where the answer gets lost, the user's own coupons tell whether it is among them. */
export async function takeCoupon(couponId: string) {
  try {
    return await setCouponsX({ couponId })
  } catch (failure) {
    if (failure instanceof Error) throw failure
    if (!isUnanswered(failure)) return undefined
  }
  const newest = { searchCount: false, current: 1, size: 20, ascs: '', descs: 'create_time', status: '0' }
  const held = await inBackground(() => getUsetCouponsX(newest))
  const copy = listOf(held?.data?.records).find((one) => one.couponId === couponId)
  if (!copy) return undefined
  dropMessages()
  return { code: 0, data: copy }
}
