import { computed } from 'vue'
import { handedOver } from '@/app/handOver'
import { isCode } from '@/common/isCode'
import { useRecord } from '@/components/use/useRecord'
import { appointplanTime, withoutMask } from '@/utils/api'
import { dayPlansOf, isPast, type Slot } from '../slots'
import { useTechnicians } from '../useTechnicians'

/** What the page before has chosen, as its address names it. */
interface Choice {
  shop_id: string
  staff_id: string
  appoint_id: string
  /** The ids of the slots, joined by ",". */
  slots: string
}

/** The same in words. */
export interface ChosenVisit {
  staffName: string
  /** "2027-01-05 10:00-11:00". */
  time: string
  first?: Slot
}

export const timeOfRun = (date: string, run: Slot[]) => ({
  time: `${date} ${run[0]!.from}-${run.at(-1)!.to}`,
  first: run[0],
})

/** The page may have been open since before its time came. */
export const hasPassed = ({ first }: ChosenVisit) => Boolean(first && isPast(first))

/** Who performs a service and when: as that page has handed it over, else by the shop's own plan. */
export function useChosenVisit({ shop_id, staff_id, appoint_id, slots = '' }: Partial<Choice>) {
  const given = handedOver<ChosenVisit>()
  const shopId = shop_id || undefined
  const technicians = useTechnicians(() => shopId)
  const plan = useRecord(async () => {
    const { data } = await appointplanTime({ staffId: staff_id, appointId: appoint_id, shopId })
    return { data: dayPlansOf(data) }
  })
  if (appoint_id && !given) void withoutMask(() => Promise.all([technicians.reload(), plan.reload()]))

  const ids = slots.split(',')
  return computed((): ChosenVisit => {
    if (given) return given
    const staff = technicians.record.value?.find((one) => isCode(one.appointId, appoint_id!))
    const [time = { time: '' }] = (plan.record.value ?? []).flatMap(({ date, slots }) => {
      const run = slots.filter(({ id }) => id && ids.includes(id))
      return run.length ? timeOfRun(date, run) : []
    })
    return { staffName: staff?.name ?? '', ...time }
  })
}
