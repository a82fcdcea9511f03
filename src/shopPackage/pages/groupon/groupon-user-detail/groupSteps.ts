/*
 * Turns the state of a group into the steps shown to a viewer, by keeping those rows of a table
 * whose condition holds, in the table's order.
 */
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import type { PromotionStep } from '@/components/promotions/PromotionSteps.vue'
import type { GrouponUser } from '@/utils/api'

export type GroupStep = 'join' | 'invite'

/** How a group stands for the viewer. Each line holds by itself, so that there may be several. */
export function groupSteps({
  status,
  grouponInfo,
  grouponUser: own,
}: GrouponUser): PromotionStep<GroupStep>[] {
  const { enable } = grouponInfo ?? {}
  const waits = isCode(status, 0)
  // A viewer with a record of their own in the group gets the first table. Only the second looks
  // at `enable`: with status 0 and enable 0 an outsider sees just the closed line, while a member
  // can still invite.
  const lines: [boolean, PromotionStep<GroupStep>][] = own
    ? [
        [waits, { text: t('grouponUserDetail.Invitefriends'), does: 'invite' }],
        [isCode(status, 1), { text: t('grouponUserDetail.teambuilding'), done: true }],
        [isCode(status, 2), { text: t('grouponUserDetail.groupexpired') }],
      ]
    : [
        [waits && isCode(enable, 1), { text: t('grouponUserDetail.Joingroup'), does: 'join' }],
        [isCode(enable, 0), { text: t('grouponDetail.Groupingclosed') }],
        [isCode(status, 1), { text: t('grouponUserDetail.Groupingcompleted'), done: true }],
        [isCode(status, 2), { text: t('grouponDetail.Activityexpired') }],
      ]
  return lines.filter(([holds]) => holds).map(([, step]) => step)
}
