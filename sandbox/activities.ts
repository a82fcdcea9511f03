/*
 * Keeps activities and their enrolments in memory and answers requests about them. An activity's
 * state, its head count and the user's own enrolment are worked out when it is read, from the
 * times and the list of enrolments, so nothing has to be updated as time passes. Enrolling takes
 * two calls with the payment between them: orderPlaces checks the terms and opens a purchase, and
 * enrol turns the paid purchase into an enrolment. After that the user can give it up until it is
 * marked as signed in.
 */
import type { Context } from 'hono'
import { openCounter, purchaseBy } from './orders/book.ts'
import { fen } from './orders/money.ts'
import { picture } from './pictures.ts'
import { found, Refusal } from './refusal.ts'
import { id } from './tenant/ids.ts'
import { shops } from './tenant/shops.ts'
import { timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

const hour = 3_600_000
const day = 24 * hour

interface Field {
  key: string
  is_require: boolean
  is_secret: boolean
  value?: string
}

export interface Activity {
  id: string
  userId: string
  shopId: string
  activityName: string
  discription: string
  picture: string
  detail: string
  amount: number
  signUpPerson: number
  signType: number
  otherParam: Field[]
  isShow: number
  startTime: string
  endTime: string
  signCloseTime: string
  activityAddress: string
  isRecruitNum: number
  recruitNum: number
  /** 1 released, 2 kept back, 3 released at `pushTime`. */
  status: number
  /** From when on people can enrol. */
  pushTime: string
}

/**
 * One enrolment may cover several people: `count` says how many places it takes, and the head
 * count adds these up.
 */
interface Enrolment {
  id: string
  activityId: string
  user: Pick<User, 'id' | 'nickName' | 'headimgUrl'>
  orderId: string
  cost: number
  count: number
  entries: { otherParam: Field[]; remark: string }[]
  createTime: string
  signInTime: string | null
}

/**
 * Slashes and the space are turned into the ISO form, so '2030/05/01 09:00:00' is read as
 * 2030-05-01T09:00:00, which without an offset means local time.
 */
const moment = (text: string) => new Date(text.replaceAll('/', '-').replace(' ', 'T')).getTime()

const name: Field = { key: '姓名', is_require: true, is_secret: false }
const phone: Field = { key: '手机号', is_require: true, is_secret: true }

const demoUser = newUser('13800138000')
const neighbour = newUser('13922221111')

/** Names and numbers of people who enrol. */
const people = [
  ['何美玲', '13711112201'],
  ['周志强', '13711112202'],
  ['林晓彤', '13711112203'],
  ['区伟文', '13711112204'],
  ['梁佩珊', '13711112205'],
] as const

/**
 * Title, index in `shops`, drawing, fee, state, organiser and description. The state picks the
 * times in `seeds`, from which `stateOf` then arrives at the same number.
 */
const plans = [
  ['工夫茶体验课：从一泡单丛开始', 1, 'gaiwan.moss', 19.9, 3, neighbour, '认识六大茶类，亲手泡三道茶'],
  ['东山口老街速写', 0, 'lamp.clay', 0, 3, neighbour, '带上本子，画一个下午'],
  ['周末手作花束工作坊', 4, 'bouquet.lilac', 68, 3, demoUser, '当季花材，扎好带走'],
  ['中秋灯笼亲子手作', 3, 'bear.honey', 39, 2, neighbour, '一大一小，做一盏会亮的灯'],
  ['春日面包品鉴会', 5, 'bread.honey', 29, 4, demoUser, '五款新面包，抢先试吃'],
  ['旧物交换市集', 0, 'mug.clay', 0, 4, neighbour, '让闲置的好东西去新的家'],
] as const

function seeds(): Activity[] {
  const now = Date.now()
  // Relative to now, so that the demo starts with all three states on whatever day it runs. State
  // 3 begins in 3 days and opened 14 days before that, 11 days ago; state 2 opens in 2 days.
  const begins = { 2: now + 12 * day, 3: now + 3 * day, 4: now - 9 * day }
  return plans.map(([activityName, shop, drawing, amount, state, { id: userId }, discription], at) => {
    const start = Math.floor(begins[state] / hour) * hour
    return {
      id: id('activity', 700 + at),
      userId,
      shopId: shops[shop]!.id,
      activityName,
      discription,
      picture: picture('banner', drawing, { w: 960, h: 540 }),
      detail: `<p>${discription}。</p><p>活动约两小时，材料与茶点都已备好，请提前十分钟到场。</p><ul><li>可以带朋友一起报名</li><li>开始前一天可以取消</li></ul>`,
      amount,
      signUpPerson: 1,
      signType: at % 3 === 1 ? 2 : 1,
      otherParam: [name, phone],
      isShow: 1,
      startTime: timeText(start),
      endTime: timeText(start + 2 * hour),
      signCloseTime: timeText(start - 2 * hour),
      activityAddress: shops[shop]!.address,
      isRecruitNum: at % 2 ? 1 : 2,
      recruitNum: at % 2 ? 0 : 20,
      status: 1,
      pushTime: timeText(state === 2 ? now + 2 * day : start - 14 * day),
    }
  })
}

/**
 * Activities that open later get no guests. The others have five or four by turns, since an odd
 * `place` leaves out the first person.
 */
const board = part(() => {
  const activities = seeds()
  const enrolments = activities
    .filter(({ pushTime }) => moment(pushTime) < Date.now())
    .flatMap((activity, place) =>
      people.slice(place % 2).map(([who, number], at): Enrolment => {
        const guest = newUser(number)
        // From 5 to 25 hours after the opening, which lies at least 11 days back, so no enrolment
        // is dated in the future.
        const enrolledAt = moment(activity.pushTime) + (at + 1) * 5 * hour
        const isOver = moment(activity.endTime) < Date.now()
        return {
          id: id('other', 80_000 + place * 10 + at),
          activityId: activity.id,
          user: { id: guest.id, nickName: guest.nickName, headimgUrl: guest.headimgUrl },
          orderId: id('order', 900_000 + place * 10 + at),
          cost: activity.amount,
          count: 1,
          entries: [
            {
              otherParam: [
                { ...name, value: who },
                { ...phone, value: number },
              ],
              remark: '',
            },
          ],
          createTime: timeText(enrolledAt),
          signInTime: isOver && at % 4 ? activity.startTime : null,
        }
      }),
    )
  return { activities, enrolments, count: 0 }
})

const activityBy = (c: Context, activityId: string) =>
  found(
    board(c).activities.find((one) => one.id === activityId),
    '活动不存在',
  )
const enrolmentsOf = (c: Context, activityId: string) =>
  board(c).enrolments.filter((one) => one.activityId === activityId)
/**
 * Without a user the id is undefined, which matches no enrolment, so a visitor counts as not
 * enrolled.
 */
const enrolmentBy = (c: Context, activityId: string, userId?: string) =>
  enrolmentsOf(c, activityId).find(({ user }) => user.id === userId)
const peopleIn = (c: Context, activityId: string) =>
  enrolmentsOf(c, activityId).reduce((sum, { count }) => sum + count, 0)

/**
 * The end is looked at first: an activity that is over gives 4 even when it was kept back. Status
 * 3 needs no case of its own, since its `pushTime` decides.
 */
const stateOf = ({ endTime, pushTime, status }: Activity) => {
  if (moment(endTime) <= Date.now()) return 4
  return status === 2 || moment(pushTime) > Date.now() ? 2 : 3
}
/**
 * Not the same as open: status 1 with a `pushTime` still to come is listed, while `stateOf` gives
 * 2 and `orderPlaces` refuses.
 */
const isReleased = ({ status, pushTime }: Activity) =>
  status === 1 || (status === 3 && moment(pushTime) <= Date.now())

/** `ActivityRecord`. */
function recordOf(c: Context, activity: Activity, user?: User) {
  const own = enrolmentBy(c, activity.id, user?.id)
  return {
    ...activity,
    activityStatus: stateOf(activity),
    signUpNum: peopleIn(c, activity.id),
    isSignUp: Boolean(own),
    isSignIn: Boolean(own?.signInTime),
    activityCountId: own?.id ?? null,
  }
}

export function activitiesFor(c: Context, user: User | undefined, query: Record<string, string>) {
  const { id: asked, status, myActivity, activityStatus } = query
  return board(c)
    .activities.filter((one) => {
      // An id outweighs the filters below, so an activity that is not released can still be opened
      // by it. `activityStatus` is applied afterwards, to the computed state.
      if (asked) return one.id === asked
      if (myActivity === '1') return enrolmentBy(c, one.id, user?.id)
      if (myActivity === '2') return one.userId === user?.id
      return status !== '1' || isReleased(one)
    })
    .map((one) => recordOf(c, one, user))
    .filter((one) => !activityStatus || String(one.activityStatus) === activityStatus)
}

export function launch(c: Context, user: User, wanted: Activity & { amount: number | string }) {
  if (!wanted.activityName) throw new Refusal('请输入活动标题')
  if (moment(wanted.endTime) <= moment(wanted.startTime)) throw new Refusal('结束时间要晚于开始时间')
  const { activities } = board(c)
  // What was sent comes first, so the id, the organiser and the converted numbers win over it.
  // Nothing here shortens the list, so its length gives a fresh id: after the six seeds the first
  // is 806.
  activities.unshift({
    ...wanted,
    id: id('activity', 800 + activities.length),
    userId: user.id,
    shopId: wanted.shopId || shops[0]!.id,
    amount: Number(wanted.amount) || 0,
    recruitNum: Number(wanted.recruitNum) || 0,
  })
}

/** `CreateOrderRequest`, as an enrolment sends it. */
export interface PlacesOrder {
  paymentPrice: number
  name: string
  items: { relationId: string; payAmount: number; num: number }[]
}

export const isActivity = (c: Context, activityId?: string) =>
  board(c).activities.some((one) => one.id === activityId)

/** Orders places; they are the buyer's once they are paid and the forms are here. */
export function orderPlaces(c: Context, user: User, { paymentPrice, name: orderName, items }: PlacesOrder) {
  const { relationId, payAmount, num } = items[0]!
  const activity = activityBy(c, relationId)
  if (stateOf(activity) !== 3 || moment(activity.signCloseTime) <= Date.now())
    throw new Refusal('报名已经结束')
  if (enrolmentBy(c, activity.id, user.id)) throw new Refusal('您已经报过名了')
  // The number is limited when `isRecruitNum` is 2. With 18 people in and 20 places, an order for
  // 3 is refused (21 > 20) and one for 2 passes.
  if (activity.isRecruitNum === 2 && peopleIn(c, activity.id) + num > activity.recruitNum)
    throw new Refusal('名额不足')
  // Both prices must agree with the present fee: three places at 19.9 need a `payAmount` of 19.9
  // and a `paymentPrice` of 59.7.
  if (fen(payAmount) !== fen(activity.amount) || fen(paymentPrice) !== fen(activity.amount) * num)
    throw new Refusal('报名费用已变化，请刷新')
  const purchase = Object.assign(openCounter(c, user, '', paymentPrice, ''), { name: orderName })
  return { orderId: purchase.id, outTradeNo: purchase.orderNo, isPay: '0' }
}

/** `EnrolRequest`. */
export interface Enrolling {
  acvitityId: string
  count: number
  cost: number
  orderId: string
  data: Enrolment['entries']
}

export function enrol(c: Context, user: User, { acvitityId, count, cost, orderId, data }: Enrolling) {
  const activity = activityBy(c, acvitityId)
  const purchase = found(purchaseBy(c, user, orderId), '订单不存在')
  if (!purchase.paidAt) throw new Refusal('订单还没有支付')
  // The purchase was opened with a price and no number of places, so the money is the check: 59.7
  // paid at 19.9 each fits a `count` of 3.
  if (fen(purchase.amounts.paymentPrice) !== fen(activity.amount) * count)
    throw new Refusal('报名人数与订单不符')
  const { enrolments } = board(c)
  // A form sent twice for one order succeeds again, but leaves the first enrolment as it is.
  if (enrolments.some((one) => one.orderId === orderId)) return
  enrolments.unshift({
    id: id('other', 90_000 + ++board(c).count),
    activityId: activity.id,
    user: { id: user.id, nickName: user.nickName, headimgUrl: user.headimgUrl },
    orderId,
    cost,
    count,
    entries: data.map(({ otherParam, remark }) => ({ otherParam, remark })),
    createTime: timeText(Date.now()),
    signInTime: null,
  })
}

export function giveUp(c: Context, user: User, enrolmentId: string) {
  const desk = board(c)
  const own = desk.enrolments.find((one) => one.id === enrolmentId && one.user.id === user.id)
  if (found(own, '没有找到您的报名').signInTime) throw new Refusal('已经签到，不能取消')
  // Replaces the array, so one read from the board before this is stale. The places are free again
  // at once, because heads are counted from this list.
  desk.enrolments = desk.enrolments.filter((one) => one !== own)
}

/** `EnrolmentRecord`s. */
export const membersOf = (c: Context, query: Record<string, string>) =>
  enrolmentsOf(c, query.acvitityId ?? '')
    .filter(({ user }) => !query.userID || user.id === query.userID)
    .toSorted((a, b) => (query.order === 'asc' ? 1 : -1) * a.createTime.localeCompare(b.createTime))
    .map(({ user, entries, activityId: acvitityId, count, signInTime, ...one }) => ({
      ...one,
      acvitityId,
      userId: user.id,
      userName: user.nickName,
      headimgUrl: user.headimgUrl,
      amount: one.cost,
      signUpNum: count,
      isSignIn: signInTime ? 1 : 0,
      signInTime,
      remark: entries
        .map(({ remark }) => remark)
        .filter(Boolean)
        .join('；'),
      otherParam: entries.map((entry) => ({ ...entry, createTime: one.createTime })),
    }))

/** Gives false for whoever is here already. Only the organiser lets others in. */
export function signInTo(c: Context, user: User, activityId: string, userId: string) {
  const activity = activityBy(c, activityId)
  if (userId !== user.id && activity.userId !== user.id) throw new Refusal('只有活动发起人可以核销')
  const enrolment = found(enrolmentBy(c, activityId, userId), '没有报名该活动')
  // A second scan keeps the time of the first.
  if (enrolment.signInTime) return false
  enrolment.signInTime = timeText(Date.now())
  return true
}
