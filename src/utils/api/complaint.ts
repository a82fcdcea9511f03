// What users tell the tenant, in praise or complaint.
import { creating } from './creating'
import type { ApiPage, Params } from './request'
import { call } from './shared'

/** What the user has told the tenant, and the answer. */
export interface ComplaintRecord {
  id?: string
  title?: string | null
  content?: string | null
  createTime?: string
  answer?: string | null
}

export const postUserComplaint = creating(
  'complaint',
  call<{ title: string; content: string; pictures: string[]; type: number }>(
    '/mallapi/userComplaint',
    'post',
  ),
)
export const pageUserComplaint = call<Params, ApiPage<ComplaintRecord> | null>(
  '/mallapi/userComplaint/page',
  'get',
)
