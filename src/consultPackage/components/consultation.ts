import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { findListed } from '@/components/use/findListed'
import { getStorage } from '@/platform/storage'
import { listOf } from '@/utils/api'
import {
  getQuestionIds,
  getQuestions,
  getTechnicianOrderPage,
  type ConsultOrderRecord,
} from '@/utils/api/consultation'

/** How many questions a consultation allows: one, and two more about the answer. */
export const questionsAllowed = 3

/** One of the consultations that the user has bought. */
export const consultationOf = (order_id: string) =>
  findListed<ConsultOrderRecord>(
    (page) => getTechnicianOrderPage({ tenantId: appConfig.tenantId, userId: getUser().id, ...page }),
    (order) => String(order.order_id) === order_id,
  )

/** What was asked in a consultation, the newest first. */
export async function questionsOf(order_id: string) {
  const ids = listOf((await getQuestionIds({ order_id })).data?.dynamic_ids).map(
    ({ dynamic_id }) => dynamic_id,
  )
  const condition = JSON.stringify({ dynamic_id: ids })
  const mylist = ids.length ? listOf((await getQuestions({ condition })).data?.list) : []
  return { asked: ids.length, mylist }
}

/** Who gives advice, as far away as `distance` metres from where home's shops are looked for. */
export function adviserQuery(distance: number) {
  const { latitude, longitude } =
    getStorage<{ latitude?: number | string; longitude?: number | string }>('index-location') || {}
  return {
    distance,
    latitude: latitude || '23.12463',
    longitude: longitude || '113.36199',
    goodsType: 4,
    tenantId: appConfig.tenantId,
  }
}
