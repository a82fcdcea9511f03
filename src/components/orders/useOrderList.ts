import { ref } from 'vue'
import { $onLaunched } from '@/app/launch'
import { onPullDownRefresh, onShow, pageQuery } from '@/platform/pages'
import { filterForm } from '@/utils'
import { attempt, orderGet, withoutMask, type OrderInfo, type Params } from '@/utils/api'
import { usePagedList, type ListPage } from '../use/usePagedList'
import { chooseForAfterSales } from './afterSalesHandOver'

/** What a tab asks the server for; empty fields are left out. */
export interface OrderFilter {
  status: string
  appraisesStatus?: string
}

/**
 * The orders of a page with tabs, read again whenever it is shown. A query may name the state that it begins with; the
 * last tab of that state stands out, the first for a state without a tab.
 */
export function useOrderList(tabs: OrderFilter[], ask: (query: Params) => Promise<ListPage<OrderInfo>>) {
  const { status: wanted } = pageQuery<{ status: string }>()
  const tabCur = ref(
    Math.max(
      0,
      tabs.findLastIndex(({ status }) => status === wanted),
    ),
  )
  let parameter: OrderFilter = { status: wanted ?? '' }

  const list = usePagedList<OrderInfo>({
    load: (page) =>
      withoutMask(() =>
        ask({ searchCount: false, ...page, ascs: '', descs: 'create_time', ...filterForm(parameter) }),
      ),
  })
  const { records, refresh, reload, restart } = list

  onShow(async () => {
    chooseForAfterSales({})
    await $onLaunched
    await reload()
  })
  onPullDownRefresh(refresh)

  function newTabSelect(index: number) {
    tabCur.value = index
    // A tab has more to it than what the server is asked for.
    const { status, appraisesStatus } = tabs[index]!
    parameter = { status, appraisesStatus }
    return restart()
  }

  /** Reads an order again after the user has changed it. Tells whether that went well. */
  async function renew({ id }: OrderInfo): Promise<boolean> {
    const reply = await attempt(orderGet(id))
    const fresh = reply?.data
    if (fresh) records.value = records.value.map((order) => (order.id === id ? fresh : order))
    return Boolean(reply)
  }

  return { ...list, tabCur, newTabSelect, renew }
}
