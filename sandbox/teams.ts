import type { Context } from 'hono'
import { promotedBy } from './distribution.ts'
import { fen, percent, sum } from './orders/money.ts'
import { userById } from './session.ts'
import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import { newUser } from './tenant/users.ts'
import { part } from './world.ts'

/** Somebody around an agent. */
export interface Member {
  id: string
  name: string
  avatar: string | null
  isAgent: boolean
  joinedAt: number
}

/** An order of somebody whom an agent has brought, and what the agent gets for it. Sums in fen. */
export interface Sale {
  id: string
  orderNo: string
  buyer: Member
  goods: string
  paid: number
  reward: number
  /** 0 for who has brought the buyer, 12 for who has brought that agent. */
  rewardType: 0 | 12
  /** 0 on its way, 1 can be withdrawn, 10 asked for, 11 withdrawn. */
  state: 0 | 1 | 10 | 11
  time: string
}

const day = 86_400_000
const demo = newUser('13800138000')

const membersAt = (c: Context, level: 1 | 2): Member[] =>
  promotedBy(c, demo, level).map(({ id, nickName, headimgUrl, distributionUser }, at) => ({
    id,
    name: nickName,
    avatar: headimgUrl,
    isAgent: Boolean(distributionUser),
    joinedAt: Date.now() - (at * 9 + 12) * day,
  }))

/** Whom the user has brought. The demo user's agents share those of the second level. */
export function broughtBy(c: Context, userId: string): Member[] {
  if (userId === demo.id) return membersAt(c, 1)
  const agents = membersAt(c, 1).filter(({ isAgent }) => isAgent)
  const place = agents.findIndex(({ id }) => id === userId)
  return place < 0 ? [] : membersAt(c, 2).filter((_, at) => at % agents.length === place)
}

/** An order keeps its number for the whole run. */
const book = part(() => ({ now: new Date(), sales: undefined as Sale[] | undefined }))

/** Orders from the beginning of a month until its end, or until the run began. */
function salesOfMonth(c: Context, ago: number): Sale[] {
  const { now } = book(c)
  const start = new Date(now.getFullYear(), now.getMonth() - ago, 1).getTime()
  const end = ago ? new Date(now.getFullYear(), now.getMonth() - ago + 1, 1).getTime() : now.getTime()
  // Every fifth is still thinking about it.
  const [direct, indirect] = ([1, 2] as const).map((level) =>
    membersAt(c, level).filter((_, at) => at % 5 !== 4),
  )
  const count = 12 - (ago % 4) * 2
  return Array.from({ length: count }, (_, at): Sale => {
    const isDirect = at % 4 !== 3
    const buyers = isDirect ? direct! : indirect!
    const { name, priceDown } = goods[(at * 7 + ago * 3) % 60]!
    const time = timeText(end - ((end - start) * (at + 0.5)) / count)
    const number = 9000 + ago * 20 + at
    return {
      id: id('order', number),
      orderNo: `MM${time.replaceAll(/\D/g, '')}${number}`,
      buyer: buyers[(at * 3 + ago) % buyers.length]!,
      goods: name,
      paid: fen(priceDown),
      reward: percent(fen(priceDown), isDirect ? 5 : 2),
      rewardType: isDirect ? 0 : 12,
      state: ago > 3 ? 11 : ago || at > 9 ? 1 : 0,
      time,
    }
  })
}

/** What the user's people have bought in the last twelve months, the newest first. */
export function salesOf(c: Context, userId: string): Sale[] {
  const all = (book(c).sales ??= Array.from({ length: 12 }, (_, ago) => salesOfMonth(c, ago)).flat())
  if (userId === demo.id) return all
  const own = new Set(broughtBy(c, userId).map((one) => one.id))
  return all.filter(({ buyer }) => own.has(buyer.id)).map((sale) => ({ ...sale, rewardType: 0 }))
}

/** A period is a month (YYYYMM) or a day (YYYYMMDD). */
export const within =
  (period: string) =>
  ({ time }: Sale) =>
    time.replaceAll(/\D/g, '').startsWith(period)

/** What somebody has bought. */
export const boughtBy = (c: Context, userId: string) =>
  salesOf(c, demo.id).filter(({ buyer }) => buyer.id === userId)

export const paidFor = (sales: Sale[]) => sum(sales.map(({ paid }) => paid))

/** Anybody of whom a page knows the id. */
export function faceOf(c: Context, userId: string): { name: string; avatar: string | null } | undefined {
  const user = userById(c, userId)
  if (user) return { name: user.nickName, avatar: user.headimgUrl }
  return ([1, 2] as const).flatMap((level) => membersAt(c, level)).find((one) => one.id === userId)
}

/** Who lead groups of buyers below the user. */
export const leadersBelow = (c: Context, userId: string) =>
  userId === demo.id
    ? broughtBy(c, userId)
        .filter(({ isAgent }) => isAgent)
        .slice(0, 3)
    : []
