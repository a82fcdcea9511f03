import { computed, reactive, ref } from 'vue'
import { isCode } from '@/common/isCode'
import { usePagedList } from '@/components/use/usePagedList'
import { onShow, pageQuery } from '@/platform/pages'
import { appointOrderPage, type AppointOrderRecord } from '@/utils/api'

/** The user's appointments, page by page; `asked` says which. */
export function useVisits(asked: () => Record<string, unknown>) {
  const { order_id } = pageQuery<{ order_id: string }>()
  const list = usePagedList<AppointOrderRecord>({
    key: 'orderId',
    load: async ({ current, size }) =>
      appointOrderPage({ ...asked(), current, size, orderId: order_id || undefined }),
  })

  // Written by the pages above this one: what they have cancelled or rated, of which the server may not know yet.
  const delOrderId = ref('')
  const setEvalOrderId = ref('')
  const commontId = ref('')
  const rated = reactive(new Map<string, string>())
  onShow(() => void (setEvalOrderId.value && rated.set(setEvalOrderId.value, commontId.value)))

  const visits = computed(() =>
    list.records.value
      .filter(({ orderId, status }) => String(orderId) !== delOrderId.value || isCode(status, 5))
      .map((visit) => {
        const commentId = rated.get(String(visit.orderId))
        return commentId ? { ...visit, commentId } : visit
      }),
  )

  return { list, visits, handedBack: { delOrderId, setEvalOrderId, commontId } }
}

/** The id of the rating that the user has given for an appointment. */
export const ratingOf = ({ commentId }: Pick<AppointOrderRecord, 'commentId'>) =>
  commentId && commentId !== 'null' ? commentId : undefined

/** When an appointment is, in one line: the day once, and no seconds. */
export function timeOf({ startTime, endTime }: Pick<AppointOrderRecord, 'startTime' | 'endTime'>) {
  const [start = '', end = ''] = [startTime, endTime].map((time) => time?.slice(0, 16))
  return [start, end.startsWith(start.slice(0, 10)) ? end.slice(11) : end].filter(Boolean).join(' ~ ')
}
