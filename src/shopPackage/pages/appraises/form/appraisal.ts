import { ref, shallowRef } from 'vue'
import { getUser } from '@/app/session'
import { showToast } from '@/platform/dialogs'
import {
  attempt,
  orderGet,
  serverMessage,
  withoutMask,
  type NewAppraisal,
  type OrderInfo,
  type OrderItem,
} from '@/utils/api'
import { apiText } from '@/utils/api/apiRequestMessages'
import { hasCode } from '@/utils/hasCode'
import { isObject } from '@/utils/isObject'
import { phpRequest } from '@/utils/phpCourse'
import { phpRouteMap } from '@/utils/phpRouteMap'

/**
 * Ratings that a course has its comment of. It keeps it also when the mall then refuses the rating, so it gets one only,
 * even if the user leaves and tries again later.
 */
const commented = new Set<string>()

/** The user's words on each line of an order; with `parentId` they add to an earlier rating. */
export function useAppraisal(orderId: string, parentId: string) {
  const orderInfo = shallowRef<OrderInfo | null>()
  const goodsAppraises = ref<NewAppraisal[]>([])
  const failed = ref(false)
  /** The course that belongs to the goods of the first line. */
  let lesson_id: Promise<string> = Promise.resolve('')

  const entryOf = (line: OrderItem): NewAppraisal => ({
    orderId: orderInfo.value!.id,
    orderItemId: line.id,
    spuId: line.spuId,
    skuId: line.skuId,
    specInfo: line.specInfo,
    goodsScore: line.goodsScore ?? 0,
    serviceScore: line.serviceScore ?? 0,
    logisticsScore: line.logisticsScore ?? 0,
    ...(parentId && { parentId }),
  })

  async function load() {
    failed.value = false
    const reply = orderId ? await attempt(orderGet(orderId)) : { data: null }
    failed.value = !reply
    if (!reply) return
    orderInfo.value = reply.data
    const lines = reply.data?.listOrderItem ?? []
    goodsAppraises.value = lines.map(entryOf)
    if (lines[0]) lesson_id = findCourse(lines[0].spuId)
  }

  async function findCourse(merchant_id: string) {
    const reply = await attempt(
      withoutMask(() =>
        phpRequest<{ data?: { id?: string | number } | null } | null>(
          phpRouteMap.phpEducationLessonFindLessonInfo,
          { user_id: getUser().id, merchant_id },
          'post',
        ),
      ),
    )
    return hasCode(reply, 0) ? String(reply?.data?.data?.id ?? '') : ''
  }

  /** Says the same about the course, if there is one. False when the course refused it. */
  async function commentOnCourse(): Promise<boolean> {
    const id = await lesson_id
    const rating = `${orderId} ${parentId}`
    if (!id || commented.has(rating)) return true
    const { id: user_id, nickName: user_name, headimgUrl: user_image } = getUser()
    const { content = '', goodsScore, picUrls = [] } = goodsAppraises.value[0]!
    const comment = {
      lesson_id: id,
      user_id,
      user_name,
      user_image,
      content,
      score: goodsScore,
      parent_id: '',
      image_url: picUrls.join(),
      type: 1,
    }
    try {
      const reply = await phpRequest(phpRouteMap.phpOrderUserDiscussLesson, comment, 'post')
      if (reply.msg) showToast(reply.msg)
      if (hasCode(reply, 0)) commented.add(rating)
    } catch (failure) {
      if (failure instanceof Error) throw failure
      showToast((isObject(failure) && serverMessage(failure)) || apiText('api.tryAgain'))
    }
    return commented.has(rating)
  }

  return { orderInfo, goodsAppraises, failed, load, commentOnCourse }
}
