import { computed, ref, watch } from 'vue'
import { today } from '@/common/date'
import { useRecord } from '@/components/use/useRecord'
import { whileShown } from '@/platform/pages'
import { inBackground } from '@/utils/api'
import { dayPlansOf, isPast, type DayPlan, type Slot } from './slots'

/**
 * The bookable days of somebody, or of a shop. By tomorrow each has another name and another place: whatever is chosen of
 * them is kept by its date.
 */
export function usePlan(load: () => Promise<{ data?: unknown }>) {
  const plan = useRecord(async () => ({ data: dayPlansOf((await load()).data) }))
  const days = computed(() => plan.record.value ?? [])
  whileShown(() =>
    watch(today, () => {
      if (plan.status.value !== 'loading') void inBackground(plan.reload)
    }),
  )
  return { ...plan, days }
}
export type Plan = ReturnType<typeof usePlan>

/** The day of a plan that is in sight: the first until the user has chosen one. */
export function useShownDay({ days }: Plan) {
  const date = ref('')
  const day = computed<DayPlan | undefined>(
    () => days.value.find((one) => one.date === date.value) ?? days.value[0],
  )
  return { day, show: (one: string) => void (date.value = one) }
}

/** Whether a time that was chosen earlier can still come: it isn't over, nor has its day left the plan. */
export const isAhead = ({ days }: Plan, date: string, first: Slot) =>
  !isPast(first) && days.value.some((day) => day.date === date)
