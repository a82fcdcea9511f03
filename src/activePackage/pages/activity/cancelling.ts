import { shallowRef } from 'vue'
import { ledger, type Entry } from '@/app/ledger'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { money } from '@/common/money'
import { askHere } from '@/components/use/askHere'
import { showLoading, showModal } from '@/platform/dialogs'
import { onShow } from '@/platform/pages'
import {
  attempt,
  delEnroll,
  getActivityMember,
  hasCode,
  inBackground,
  listOf,
  type ActivityRecord,
} from '@/utils/api'

/** A paid place that its user has given up. The server's lists no longer name its number, by which the money is found. */
export interface GivenUp {
  activityId: string
  name: string
  shopId?: string | null
  /** The number of the enrolment. */
  orderId: string
  /** Yuan. */
  paid: number
  /** The server hasn't agreed: only its lists tell whether the place is gone all the same. */
  isUnsure?: boolean
}

/** By the id of the enrolment. */
const places = ledger<GivenUp>('givenUpPlaces', { days: 365 })

const ownEnrolment = async (acvitityId: string) => {
  const query = { acvitityId, limit: 1000, userID: getUser().id }
  return listOf((await getActivityMember(query)).data?.records)[0]
}

/**
 * Gives the user's place up, if that is meant: it may have been paid for. False when the server hasn't agreed: the place
 * may be gone all the same, or already.
 */
export async function cancelEnrolment(activity: ActivityRecord): Promise<boolean | undefined> {
  const { id: activityId, activityName, shopId, activityCountId, amount } = activity
  const enrolmentId = activityCountId ?? ''
  let place: GivenUp | undefined
  if (Number(amount) > 0) {
    const hide = showLoading()
    const reply = await attempt(ownEnrolment(activityId).then((enrolment) => ({ enrolment }))).finally(hide)
    // Without its number nobody could ask for the money.
    if (!reply) return undefined
    const { orderId, cost, amount: sum } = reply.enrolment ?? {}
    const paid = Number(sum ?? cost) || 0
    if (orderId && paid) place = { activityId, name: activityName ?? '', shopId, orderId, paid }
  }
  const { confirm } = await askHere({
    content:
      (place ? t('activity.cancelsPaid', { sum: money(place.paid) }) : '') +
      t('showModal.isCancelReservation'),
    confirmText: t('goodsDetail.determines'),
    cancelText: t('shareComponent.cancel'),
  })
  if (!confirm) return undefined
  if (place) places.note(enrolmentId, { ...place, isUnsure: true })
  const isGone = hasCode(await attempt(delEnroll(enrolmentId)), 0)
  if (place && isGone) places.note(enrolmentId, place)
  return isGone
}

/** The paid places that the user has given up, until they have put them away. */
export function useGivenUpPlaces() {
  const givenUp = shallowRef<Entry<GivenUp>[]>([])
  async function read() {
    for (const { id, data } of places.open()) {
      if (!data.isUnsure) continue
      const reply = await inBackground(async () => ({ enrolment: await ownEnrolment(data.activityId) }))
      if (reply?.enrolment?.orderId === data.orderId) places.settle(id)
      else if (reply) places.note(id, { ...data, isUnsure: false })
    }
    givenUp.value = places.open().filter(({ data }) => !data.isUnsure)
  }
  onShow(read)

  async function putAway(id: string) {
    const { confirm } = await showModal({
      content: t('activity.mayPutAway'),
      confirmText: t('goodsDetail.determines'),
      cancelText: t('shareComponent.cancel'),
    })
    if (!confirm) return
    places.settle(id)
    await read()
  }
  return { givenUp, read, putAway }
}
