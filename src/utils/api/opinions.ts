// What users say of goods and articles.
import { creating } from './creating'
import type { NewAppraisal } from './goods'
import { request } from './request'
import { call, listBody } from './shared'

export const sentCommt = creating(
  'article comment',
  call<{ content: string; articleId: string; parentId: string }>('/mallapi/articleinfo/comment', 'post', {
    mask: true,
  }),
)
/**
 * The whole list goes out in one POST, so the appraisals succeed or fail as one call.
 */
export const goodsAppraisesAdd = creating(
  'appraisal',
  (appraisals: NewAppraisal[]) => request('/mallapi/goodsappraises', 'post', listBody(appraisals), true),
  { by: ['orderId', 'parentId'] },
)
/**
 * Same address as `goodsAppraisesAdd`, but it bypasses `creating` and its `by` fields, and
 * `unknown[]` leaves the entries' shape to the caller.
 */
export const postGoodsappraises = (appraisals: unknown[]) =>
  request('/mallapi/goodsappraises', 'post', listBody(appraisals))
