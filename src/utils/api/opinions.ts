// What users say of goods and articles.
import { creating } from './creating'
import type { NewAppraisal } from './goods'
import { request } from './request'
import { call, listBody } from './shared'

export const sentCommt = creating('article comment', call('/mallapi/articleinfo/comment', 'post', true))
export const goodsAppraisesAdd = creating(
  'appraisal',
  <T = unknown>(appraisals: NewAppraisal[]) =>
    request<T>('/mallapi/goodsappraises', 'post', listBody(appraisals), true),
  { by: ['orderId', 'parentId'] },
)
export const postGoodsappraises = <T = unknown>(appraisals: unknown[]) =>
  request<T>('/mallapi/goodsappraises', 'post', listBody(appraisals))
