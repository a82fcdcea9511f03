import { ref } from 'vue'
import { getUser } from '@/app/session'
import { useDraft } from '@/components/use/useDraft'
import { useRecord } from '@/components/use/useRecord'
import { showToast } from '@/platform/dialogs'
import {
  attempt,
  inBackground,
  isDeclined,
  listOf,
  orderGet,
  type NewAppraisal,
  type OrderItem,
} from '@/utils/api'
import { commentOnLesson, getCourseOfGoods } from '@/utils/api/course'

/**
 * Ratings that a course has its comment of. It keeps it also when the mall then refuses the rating, so it gets one only,
 * even if the user leaves and tries again later.
 */
const commented = new Set<string>()

/** The user's words on each line of an order; with `parentId` they add to an earlier rating. */
export function useAppraisal(orderId: string, parentId: string) {
  const goodsAppraises = ref<NewAppraisal[]>([])
  useDraft({ goodsAppraises })
  /** The course that belongs to the goods of the first line. */
  let lesson_id: Promise<string> = Promise.resolve('')

  const entryOf = (line: OrderItem, id: string): NewAppraisal => ({
    orderId: id,
    orderItemId: line.id,
    spuId: line.spuId,
    skuId: line.skuId,
    specInfo: line.specInfo,
    goodsScore: line.goodsScore ?? 0,
    serviceScore: line.serviceScore ?? 0,
    logisticsScore: line.logisticsScore ?? 0,
    ...(parentId && { parentId }),
  })

  const order = useRecord(async () => (orderId ? orderGet(orderId) : undefined), {
    use({ id, listOrderItem: lines }) {
      const written = goodsAppraises.value
      goodsAppraises.value = listOf(lines).map(
        (line) => written.find(({ orderItemId }) => orderItemId === line.id) ?? entryOf(line, id),
      )
      if (lines?.[0]) lesson_id = findCourse(lines[0].spuId)
    },
    mayBeGone: true,
  })

  async function findCourse(merchant_id: string) {
    const reply = await inBackground(() => getCourseOfGoods({ merchant_id }))
    return String(reply?.data?.id ?? '')
  }

  /** Says the same about the course, if there is one. False when the course refused it. */
  async function commentOnCourse(): Promise<boolean> {
    const id = await lesson_id
    const rating = `${orderId} ${parentId}`
    if (!id || commented.has(rating)) return true
    const { nickName: user_name, headimgUrl: user_image } = getUser()
    const { content = '', goodsScore, picUrls = [] } = goodsAppraises.value[0]!
    // Whoever doesn't want to say it again may have said it already.
    const asSaid = (failure: unknown) => (isDeclined(failure) ? { msg: '' } : Promise.reject(failure))
    const reply = await attempt(
      commentOnLesson({
        lesson_id: id,
        user_name,
        user_image,
        content,
        score: goodsScore,
        parent_id: '',
        image_url: picUrls.join(),
        type: 1,
      }).catch(asSaid),
    )
    if (reply?.msg) showToast(reply.msg)
    if (reply) commented.add(rating)
    return Boolean(reply)
  }

  return { order, goodsAppraises, commentOnCourse }
}
