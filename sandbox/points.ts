import type { Context } from 'hono'
import { id } from './tenant/ids.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { isDemo, type User } from './tenant/users.ts'
import { part } from './world.ts'

export interface PointsMovement {
  id: string
  description: string
  amount: number
  createTime: string
}

const books = part(() => ({ byUser: new Map<string, PointsMovement[]>(), count: 0 }))

/** What the demo user has gained and spent, newest first, by the days since. It comes to 1280. */
const demoMovements: [description: string, amount: number, daysAgo: number][] = [
  ['每日签到', 5, 0.1],
  ['订单完成奖励', 128, 1.2],
  ['每日签到', 5, 1.4],
  ['评价晒图奖励', 20, 2.1],
  ['每日签到', 5, 2.4],
  ['下单抵扣', -200, 3.3],
  ['每日签到', 5, 3.4],
  ['订单完成奖励', 386, 6.2],
  ['连续签到七天', 50, 8.4],
  ['每日签到', 5, 9.4],
  ['兑换手工皂', -300, 12.5],
  ['活动积分到期提醒', 0, 15],
  ['订单完成奖励', 299, 18.2],
  ['好友下单奖励', 60, 21.3],
  ['每日签到', 5, 22.4],
  ['生日礼', 200, 30],
  ['下单抵扣', -100, 41.3],
  ['订单完成奖励', 607, 44.2],
  ['注册有礼', 100, 300],
]

/** The movements of a user's points, newest first. They come to `user.point`. */
export function movementsOf(c: Context, user: User): PointsMovement[] {
  const { byUser } = books(c)
  if (!byUser.has(user.id))
    byUser.set(
      user.id,
      (isDemo(user) ? demoMovements : []).map(([description, amount, days], at) => ({
        id: id('other', 8000 + at),
        description,
        amount,
        createTime: daysAgo(days),
      })),
    )
  return byUser.get(user.id)!
}

/** Gives the user points, or takes them with a negative amount. */
export function movePoints(c: Context, user: User, amount: number, description: string) {
  movementsOf(c, user).unshift({
    id: id('other', 8100 + ++books(c).count),
    description,
    amount,
    createTime: timeText(Date.now()),
  })
  user.point += amount
}
