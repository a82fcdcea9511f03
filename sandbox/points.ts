import type { Context } from 'hono'
import { Refusal } from './refusal.ts'
import { id } from './tenant/ids.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { isDemo, type User } from './tenant/users.ts'
import { part } from './world.ts'

/** What points come from and go to, by the kinds that the servers know. */
const kinds = {
  注册有礼: 0,
  订单完成奖励: 2,
  下单抵扣: 4,
  订单取消退回: 5,
  售后退回: 6,
  每日签到: 7,
  连续签到七天: 7,
  生日礼: 8,
  评价晒图奖励: 14,
  充值赠送: 13,
  购买积分: 13,
  好友下单奖励: 15,
  分享有礼: 21,
  积分兑换: 101,
  活动积分到期提醒: 103,
}
const signIn = 7

export interface PointsMovement {
  id: string
  description: string
  recordType: number | null
  amount: number
  createTime: string
}

const movement = (number: number, description: string, amount: number, createTime: string) => ({
  id: id('other', 8000 + number),
  description,
  recordType: kinds[description as keyof typeof kinds] ?? null,
  amount,
  createTime,
})

const books = part(() => ({ byUser: new Map<string, PointsMovement[]>(), count: 0 }))

/** What the demo user has gained and spent, by the days since. With the sign-ins it comes to 1280. */
const demoMovements: [description: string, amount: number, daysAgo: number][] = [
  ['订单完成奖励', 128, 1.2],
  ['评价晒图奖励', 20, 2.1],
  ['下单抵扣', -200, 3.3],
  ['订单完成奖励', 386, 6.2],
  ['连续签到七天', 50, 8],
  ['积分兑换', -300, 12.5],
  ['活动积分到期提醒', 0, 15],
  ['订单完成奖励', 299, 18.2],
  ['好友下单奖励', 60, 21.3],
  ['生日礼', 200, 30],
  ['下单抵扣', -100, 41.3],
  ['订单完成奖励', 542, 44.2],
  ['注册有礼', 100, 300],
]
/** Not today, and for the last time a day was left out a week ago. */
const demoSignIns = [1, 2, 3, 4, 5, 6, 8, 9, 10, 11, 12, 13, 14, 21, 22, 23, 36, 50, 51]

/** The movements of a user's points, newest first. They come to `user.point`. */
export function movementsOf(c: Context, user: User): PointsMovement[] {
  const { byUser } = books(c)
  if (!byUser.has(user.id))
    byUser.set(
      user.id,
      [...(isDemo(user) ? demoMovements : []), ...(isDemo(user) ? demoSignIns.map(signedIn) : [])]
        .toSorted(([, , a], [, , b]) => a - b)
        .map(([description, amount, days], at) => movement(at, description, amount, daysAgo(days))),
    )
  return byUser.get(user.id)!
}

const daily = 5
const signedIn = (days: number): (typeof demoMovements)[number] => ['每日签到', daily, days]

/** Gives the user points, or takes them with a negative amount. */
export function movePoints(c: Context, user: User, amount: number, description: string) {
  movementsOf(c, user).unshift(movement(100 + ++books(c).count, description, amount, timeText(Date.now())))
  user.point += amount
}

const dayOf = (time: string) => time.slice(0, 10)

/** The user's days: how many in a row up to now, and how many in all. Nothing for who has never signed in. */
export function signRecordOf(c: Context, user: User) {
  const records = movementsOf(c, user).filter(({ recordType }) => recordType === signIn)
  if (!records.length) return null
  const days = new Set(records.map(({ createTime }) => dayOf(createTime)))
  const isSigned = (ago: number) => days.has(dayOf(daysAgo(ago)))
  let continuDays = isSigned(0) ? 1 : 0
  for (let ago = 1; isSigned(ago); ago++) continuDays++
  return {
    continuDays,
    cumulateDays: days.size,
    updateTime: records[0]!.createTime,
    signedToday: isSigned(0),
  }
}

/** Once a day; every seventh in a row counts more. */
export function signInToday(c: Context, user: User) {
  if (signRecordOf(c, user)?.signedToday) throw new Refusal('今天已经签到过了')
  movePoints(c, user, daily, '每日签到')
  if (signRecordOf(c, user)!.continuDays % 7 === 0) movePoints(c, user, 50, '连续签到七天')
  return signRecordOf(c, user)
}
