import { ledger } from '@/app/ledger'
import { getUser } from '@/app/session'
import { isReviewed } from '@/components/takeaway/orderSteps'
import { rateRider } from '@/components/takeaway/rider'
import {
  getfoodorder,
  inBackground,
  isUnanswered,
  listOf,
  postGoodsappraises,
  type TakeawayOrder,
} from '@/utils/api'

export const footerList = ['热情礼貌', '穿戴工服', '仪表整洁', '快速准时', '风雨无阻', '货品完好']
/** What a rating is called, by its number of stars. */
export const scoreWords = ['', '很差', '一般', '不错', '满意', '非常满意']

/** What the user has said so far. */
export interface Review {
  /** Of the rider: 5 satisfied, 1 not. */
  serviceScore: 1 | 5
  /** What the user praises in the rider, in the order of the taps. */
  tags: string[]
  /** Stars by the place of the order's line; none for 0. */
  scores: Record<number, number>
  content: string
  picUrls: string[]
  anonymous: boolean
}

export function appraisalsOf(order: TakeawayOrder, review: Review) {
  const { serviceScore, content, picUrls, anonymous, scores } = review
  const { id: userId, nickName: nickname, headimgUrl } = getUser()
  return listOf(order.listOrderItem).map(({ spuId, skuId }, at) => ({
    shopId: order.shopId,
    orderId: order.id,
    serviceScore,
    content,
    picUrls,
    auditStatus: 1,
    ...(!anonymous && { userId, nickname, headimgUrl }),
    spuId,
    skuId,
    goodsScore: scores[at] ?? 0,
  }))
}

/** Riders who have been rated while the shop's server hadn't taken its part: they aren't rated again. */
const rated = ledger<true>('ratedRiders', { days: 30 })

/** What was sent last without an answer. */
let unanswered = ''

/** The dishes' part. An earlier review of the order, from another phone say, doesn't make this one a success. */
async function rateDishes(order: TakeawayOrder, review: Review): Promise<boolean> {
  const appraisals = appraisalsOf(order, review)
  const content = JSON.stringify(appraisals)
  try {
    await postGoodsappraises(appraisals)
    return true
  } catch (failure) {
    if (failure instanceof Error) throw failure
    if (isUnanswered(failure)) unanswered = content
    // Only the answer may have got lost, now or when the same was sent before.
    if (unanswered !== content || isReviewed(order)) return false
    const reply = await inBackground(() => getfoodorder(order.id))
    return Boolean(reply?.data && isReviewed(reply.data))
  }
}

/**
 * Rates the rider, then the dishes. Nothing when the dishes couldn't be rated: the user may try again. The riders'
 * service is a matter of its own, and doesn't keep the shop from its review.
 */
export async function sendReview(
  order: TakeawayOrder,
  review: Review,
): Promise<'sent' | 'withoutRider' | undefined> {
  const { id } = order
  if (!rated.find(id)) {
    const { serviceScore, tags } = review
    if (await rateRider(order, serviceScore, tags.join(',') || '很好很满意')) rated.note(id, true)
  }
  if (!(await rateDishes(order, review))) return undefined
  const withRider = rated.find(id)
  rated.settle(id)
  return withRider ? 'sent' : 'withoutRider'
}
