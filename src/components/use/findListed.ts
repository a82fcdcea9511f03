import { listOf } from '@/utils/api'
import type { ListPage } from './usePagedList'

/** Whoever looks for an older record finds it in its list. */
const mostPages = 20

/** One record of a list that the server gives by pages alone, for a page whose address names it. */
export async function findListed<T>(
  load: (query: { current: number; size: number }) => Promise<ListPage<T>>,
  isIt: (record: T) => boolean,
): Promise<{ data?: T }> {
  let seen = 0
  for (let current = 1; current <= mostPages; current++) {
    const { data } = await load({ current, size: 50 })
    const records = listOf(data?.records ?? data?.list)
    const found = records.find(isIt)
    if (found) return { data: found }
    seen += records.length
    const count = Number(data?.total ?? data?.count)
    if (!records.length || (count && seen >= count)) break
  }
  return {}
}
