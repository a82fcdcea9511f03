import type { Context } from 'hono'
import { userOf } from './session.ts'
import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import { isDemo, type User } from './tenant/users.ts'
import { part } from './world.ts'

export interface Footprint {
  id: string
  goodsId: string
  updateTime: string
}

const kept = part(() => ({ byUser: new Map<string, Footprint[]>(), count: 0 }))

const day = 86_400_000

/** How many goods the demo user has looked at, by the days since. */
const demoVisits: [daysAgo: number, goods: number][] = [
  [0, 12],
  [1, 3],
  [2, 23],
  [5, 6],
  [9, 2],
  [16, 4],
  [27, 8],
  [41, 5],
]

function demoFootprints(): Omit<Footprint, 'id'>[] {
  const now = Date.now()
  const midnight = new Date().setHours(0, 0, 0, 0)
  return demoVisits.flatMap(([daysAgo, count]) =>
    Array.from({ length: count }, (_, at) => ({
      goodsId: goods[(daysAgo * 5 + at * 13) % goods.length]!.id,
      // However early it is, what happened today did so after midnight.
      updateTime: timeText(Math.max(now - at * 400_000, midnight) - daysAgo * day),
    })),
  )
}

/** The goods that the user has looked at, newest first: once a day each. */
export function footprints(c: Context, user: User): Footprint[] {
  const all = kept(c)
  if (!all.byUser.has(user.id)) {
    const former = isDemo(user) ? demoFootprints() : []
    all.byUser.set(
      user.id,
      former.map((one) => ({ id: id('other', 6000 + ++all.count), ...one })),
    )
  }
  return all.byUser.get(user.id)!
}

export function addFootprint(c: Context, goodsId: string) {
  const user = userOf(c)
  if (!user) return
  const updateTime = timeText(Date.now())
  const list = footprints(c, user)
  const at = list.findIndex(
    (one) => one.goodsId === goodsId && one.updateTime.slice(0, 10) === updateTime.slice(0, 10),
  )
  const [former] = at < 0 ? [] : list.splice(at, 1)
  list.unshift({ id: former?.id ?? id('other', 6000 + ++kept(c).count), goodsId, updateTime })
}
