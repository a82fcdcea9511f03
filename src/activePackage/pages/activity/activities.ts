import { formatDate } from '@/common/date'
import { accMul } from '@/common/decimal'
import { decodeScene } from '@/components/entryId'
import { serverTime } from '@/platform/clock'
import { readJson } from '@/platform/json'
import { writeUrl } from '@/platform/pages'
import {
  listOf,
  signActivity,
  type ActivityField,
  type ActivityRecord,
  type CreateOrderRequest,
  type EnrolmentEntry,
  type EnrolmentRecord,
  type EnrolRequest,
} from '@/utils/api'
import { isObject } from '@/utils/isObject'
import { img } from '@/utils/links'

export const detailPage = '/activePackage/pages/activity/activityList/detail'
export const publicList = '/activePackage/pages/activity/activityList/list'
export const ownList = '/activePackage/pages/activity/myActivity/list'

export const coverOf = ({ picture }: ActivityRecord) => img(picture?.split(',')[0])

export const shareOf = ({ id, activityName, picture }: ActivityRecord) => ({
  title: activityName || '邀请您参与活动',
  path: writeUrl(detailPage.slice(1), { id: String(id) }),
  imageUrl: picture?.split(',')[0] ?? '',
})

/** What an activity's page was opened for: by a link, or by the code at its entrance ("id=5&isSign=1"). */
export function entryOf({ id, isSign, scene }: { id?: string; isSign?: string; scene?: string }) {
  const code = new URLSearchParams(decodeScene(scene))
  return { id: code.get('id') || id || '', isSign: Boolean(code.get('isSign') || isSign) }
}

/** The code that a member shows at the door; nothing when it is another's. */
export function readMemberCode(text: string): { acvitityId: string; userId: string } | undefined {
  try {
    const code = readJson(text)
    if (!isObject(code)) return undefined
    const { acvitityId, userId } = code as { acvitityId?: unknown; userId?: unknown }
    return acvitityId && userId ? { acvitityId: String(acvitityId), userId: String(userId) } : undefined
  } catch {
    return undefined
  }
}

/** Tells the server that somebody has come. */
export const signIn = (acvitityId: string, userId?: string | null) =>
  signActivity([
    {
      signInTime: formatDate('YYYY-mm-dd HH:MM:SS', serverTime()),
      acvitityId,
      isSignIn: 1,
      userId: userId ?? undefined,
    },
  ])

const two = (part: number) => String(part).padStart(2, '0')

/** The seconds that are left, in words. A part is carried over only when it is more than full: 3600 s are 60 minutes. */
export function formatCount(left: number): string {
  let [days, hours, minutes, seconds] = [0, 0, 0, left]
  if (left > 60) [minutes, seconds] = [Math.floor(left / 60), left % 60]
  if (minutes > 60) [hours, minutes] = [Math.floor(minutes / 60), minutes % 60]
  if (hours > 24) [days, hours] = [Math.floor(hours / 24), hours % 24]
  return `${days ? `${days}天` : ''}${two(hours)}时${two(minutes)}分${two(seconds)}秒`
}

/**
 * A text of which only the beginning and the end can be read, enough to recognise one's own by: "138****8000", "陈**".
 */
export const masked = (value: string) =>
  value.length > 10 ? `${value.slice(0, 3)}****${value.slice(-4)}` : value && `${[...value][0]}**`

/** Whether an activity has one form for each person, and not one for all who come together. */
export const isPerPerson = ({ signType }: ActivityRecord) => Number(signType) === 1

export const freshEntry = ({ otherParam }: ActivityRecord): EnrolmentEntry => ({
  otherParam: listOf(otherParam).map((field) => ({ ...field, value: '' })),
  remark: '',
})

/** The first field that has to be filled and isn't, entry by entry. */
export const firstEmpty = (entries: EnrolmentEntry[]): ActivityField | undefined =>
  entries
    .flatMap(({ otherParam }) => otherParam)
    .find(({ is_require: isRequired, value }) => isRequired && !value?.trim())

/** How many more people an activity has places for. */
export function placesLeft({ isRecruitNum, recruitNum, signUpNum }: ActivityRecord): number {
  const most = Number(isRecruitNum) === 2 ? Number(recruitNum) || Infinity : Infinity
  return Math.max(0, most - (Number(signUpNum) || 0))
}

export const enrolmentOrder = (activity: ActivityRecord, count: number): CreateOrderRequest => {
  const { id, activityName, amount, shopId } = activity
  const name = activityName ?? ''
  return {
    paymentPrice: accMul(amount, count),
    name,
    orderType: 0,
    orderTypeName: '活动订单',
    items: [
      {
        relationId: id,
        payAmount: Number(amount) || 0,
        costAmount: 0,
        num: count,
        itemName: name,
        shopId,
      },
    ],
  }
}

export const enrolment = (
  { id, amount }: ActivityRecord,
  count: number,
  entries: EnrolmentEntry[],
  orderId: string,
): EnrolRequest => ({
  acvitityId: id,
  count,
  cost: accMul(amount, count),
  orderId,
  data: entries.map(({ otherParam, remark }) => ({ phone: '', userName: '', remark, orderId, otherParam })),
})

/** How many people come with an enrolment. */
export const peopleOf = ({ signUpNum, otherParam }: EnrolmentRecord) => signUpNum ?? otherParam?.length ?? 0
