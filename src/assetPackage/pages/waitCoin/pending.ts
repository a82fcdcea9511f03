import { isCode } from '@/common/isCode'
import type { ListPage } from '@/components/use/usePagedList'
import { keepCause } from '@/platform/cause'
import type { PendingReward } from '@/utils/api'
import { listOf } from '@/common/parsed'

type Page = Promise<{ data: { records: PendingReward[]; end: boolean } }>

/**
 * Goes through the rewards of all assets for those of one. Pages without any of them are passed over: they would leave
 * nothing to scroll, so that nobody would ask for the next. It stops once nobody wants to know. Each call goes on where the one before has ended.
 */
export function pendingOf(asset: number, read: (page: number) => Page, isWanted: () => boolean) {
  let page = 1
  let former: Promise<unknown> = Promise.resolve()
  async function next(): Promise<ListPage<PendingReward>> {
    for (;;) {
      const { data } = await read(page)
      page++
      const records = listOf(data.records).filter(({ assetType }) => isCode(assetType, asset))
      const end = data.end || !isWanted()
      if (records.length || end) return { data: { records, end } }
    }
  }
  return () => {
    const found = keepCause(() => former).then(next, next)
    former = found
    return found
  }
}
