import { computed, shallowRef, watch } from 'vue'
import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { inBackground } from '@/utils/api'
import { ownVisits } from './booking/appointments'
import { idsOf, isFull, type DayPlan, type Refusal, type Slot } from './slots'
import { isAhead, useShownDay, type Plan } from './usePlan'

interface Choice {
  tapped: Slot
  run: Slot[]
  day: DayPlan
}

type Rule = (day: DayPlan, tapped: Slot, minutes: number) => Slot[] | Refusal

/**
 * The day and the time that the user picks in a plan. A refused tap leaves the former choice as it was; another day
 * or another plan drops it, and so does the time itself once it can't come any more. `minutes` is the service's length as
 * the page was given it.
 */
export function useSlotChoice(plan: Plan, rule: Rule, minutes: () => string | number) {
  const { day, show } = useShownDay(plan)
  const choice = shallowRef<Choice>()

  const refusals: Record<Exclude<Refusal, 'closed'>, () => string> = {
    taken: () => t('appointProject.cannotmake'),
    unavailable: () => t('appointProject.currentperiod'),
    short: () => `服务时长需${minutes()}分钟,当前剩余预约时间不足,请更换时间进行预约`,
  }

  function choose(tapped: Slot) {
    if (!day.value) return
    const run = rule(day.value, tapped, Number(minutes()) || 0)
    if (typeof run !== 'string') {
      choice.value = { tapped, run, day: day.value }
      show(day.value.date)
    } else if (run !== 'closed') void refuse(tapped, refusals[run]())
  }
  /** Whoever closed the client at the cashier has taken the time themselves. */
  async function refuse(tapped: Slot, why: string) {
    const own = isFull(tapped) ? await inBackground(() => ownVisits(tapped.id)) : undefined
    showToast(own?.some(({ isSettled }) => !isSettled) ? t('booking.held') : why)
  }
  const drop = () => void (choice.value = undefined)
  function showDay(date: string) {
    show(date)
    drop()
  }
  /** What is chosen, if it can still come; otherwise the user hears that it can't. */
  function chosen() {
    const { value } = choice
    if (!value || isAhead(plan, value.day.date, value.tapped)) return value
    drop()
    showToast(t('booking.timeOver'))
    return undefined
  }
  watch(plan.days, chosen)

  return {
    day,
    choice,
    chosen,
    chosenIds: computed(() => idsOf(choice.value?.run ?? [])),
    choose,
    showDay,
    drop,
    /** Begins anew with the first day, for another plan. */
    reset: () => showDay(''),
  }
}
