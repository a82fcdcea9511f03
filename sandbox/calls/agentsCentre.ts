/*
 * Answers an agent's questions about rewards, buyers, monthly figures, rebates and rank. Apart
 * from the list of levels, the routes go through `forAgent`, which finds the user and wraps the
 * result. The user's sales are filtered by channel, state or month, their rewards are added up in
 * fen, and the sum becomes yuan as the last step. Some figures are fixed sample numbers. The code
 * here only reads; sales and earnings are kept by the modules it imports.
 */
import type { Context } from 'hono'
import { whoIn } from '../das.ts'
import { ranking } from '../distribution.ts'
import type { Calls } from '../index.ts'
import { fen, sum, yuan } from '../orders/money.ts'
import { userById } from '../session.ts'
import { broughtBy, paidFor, salesOf, within, type Sale } from '../teams.ts'
import { timeText } from '../tenant/time.ts'
import { isDemo, type User } from '../tenant/users.ts'
import { earningsOf } from '../withdrawals.ts'

/** The distribution service knows its caller by a header. */
const forAgent = (answer: (c: Context, user: User) => unknown) => (c: Context) => {
  // Without a known user `answer` isn't run, so the handlers below can rely on having one. Its
  // result isn't awaited: an async handler would send an empty object as data.
  const user = userById(c, whoIn(c))
  return c.json(user ? { message: '', data: answer(c, user) } : { message: '请先登录', data: null })
}

/** The month so many months ago, as YYYYMM. */
function monthAgo(months: number) {
  const now = new Date()
  // Counting from the first of the month keeps the date from spilling over: on 31 March, the same
  // day one month back would land in March again. A negative month rolls into the year before, so
  // January less one is December.
  const first = new Date(now.getFullYear(), now.getMonth() - months, 1)
  // Months count from 0, hence the 1: December 2024 is 202400 + 11 + 1 = 202412.
  return first.getFullYear() * 100 + first.getMonth() + 1
}
/**
 * '2024-03-09' is cut to '2024-03' and becomes 202403, the same form that `monthAgo` gives, so the
 * two can be compared.
 */
const monthOf = (time: string) => Number(time.slice(0, 7).replace('-', ''))

/**
 * The sum stays in fen; callers round it and turn it into yuan.
 */
const rewardIn = (sales: Sale[]) => sum(sales.map(({ reward }) => reward))

/**
 * The first three amounts each take one state. The total takes every sale whatever its state, so a
 * sale in some further state would show up there alone.
 */
function rewardOf(c: Context, user: User) {
  const earnings = earningsOf(c, user.id)
  const rewardAt = (state: Sale['state']) => yuan(rewardIn(earnings.filter((sale) => sale.state === state)))
  return {
    withdrawable: rewardAt(1),
    withdrawed: rewardAt(11),
    completable: rewardAt(0),
    total: yuan(rewardIn(earnings)),
  }
}

const levels = [
  { type: 1, name: '街坊合伙人' },
  { type: 2, name: '社区代理' },
  { type: 3, name: '城市代理' },
]

/** What the agent has bought for themselves, month by month back. */
const ownPurchases = [2486.5, 3120, 1904.8, 3368.2]
/**
 * In yuan. The rebate list compares each month with it to set `achieve`.
 */
const required = 3000
/**
 * The place in the list is the number of months back, so the current month comes first. Users
 * other than the demo one get a single month of 0, which means there is a first entry for
 * everyone. For 2486.5 yuan the reward is 248650 × 0.06 = 14919 fen, or 149.19 yuan, and it is
 * worked out whether or not `required` is reached.
 */
const rebates = (user: User) =>
  (isDemo(user) ? ownPurchases : [0]).map((current) => ({
    required,
    current,
    reward: yuan(Math.round(fen(current) * 0.06)),
  }))

/** The ways in which the user earns: what they get for a sale, and of how much of it. */
const channels = {
  directIndividual: { rewardType: 0, part: 1 },
  directTeam: { rewardType: 0, part: 0.4 },
  indirectTeam: { rewardType: 12, part: 1 },
  agentSummary: { rewardType: 12, part: 0.5 },
} as const
type Channel = keyof typeof channels

/**
 * Channels with the same rewardType draw on the same sales and differ only by their `part`.
 */
const salesBy = (c: Context, user: User, channel: Channel) =>
  salesOf(c, user.id).filter(({ rewardType }) => rewardType === channels[channel].rewardType)
/**
 * Rounded once, after adding up, so that fractions of single sales don't pile up: 333 fen in
 * directTeam gives 133.2, hence 133 fen.
 */
const earnedBy = (channel: Channel, sales: Sale[]) =>
  yuan(Math.round(rewardIn(sales) * channels[channel].part))
/**
 * Someone who bought several times counts once.
 */
const buyersOf = (sales: Sale[]) => new Set(sales.map(({ buyer }) => buyer.id)).size

/** The last half year of a channel, the newest month first. */
const months = (c: Context, user: User, channel: Channel) =>
  Array.from({ length: 6 }, (_, ago) => {
    const month = monthAgo(ago)
    const sales = salesBy(c, user, channel).filter(within(String(month)))
    return { month, childrenCnt: buyersOf(sales), reward: earnedBy(channel, sales) }
  })

/**
 * Covers the whole time rather than one month. The buyers are counted over sales in any state, the
 * two amounts over one state each.
 */
function channelOf(c: Context, user: User, channel: Channel) {
  const sales = salesBy(c, user, channel)
  return {
    childrenCnt: buyersOf(sales),
    completable: earnedBy(
      channel,
      sales.filter(({ state }) => state === 0),
    ),
    withdrawable: earnedBy(
      channel,
      sales.filter(({ state }) => state === 1),
    ),
  }
}

/**
 * The recommendations fall by three with each place: 26, 23, 20, down to 2 for the ninth and 0
 * from there on. The routes below cut their slices after this step, so an entry keeps the number
 * of its place in the whole ranking.
 */
const ranked = (c: Context) =>
  ranking(c).map(({ commissionTotal, userInfo }, at) => ({
    name: userInfo ? userInfo.nickName : '匿名街坊',
    avatar: userInfo ? userInfo.headimgUrl : null,
    reward: commissionTotal,
    recommend: Math.max(0, 26 - at * 3),
  }))

const calls: Calls = (app) => {
  app.get('/dis/setting/site/level', (c) => c.json({ msg: '', data: { agent: levels } }))
  app.get('/das/reward/:user/summary', forAgent(rewardOf))
  app.get(
    '/das/agent/me/summary',
    forAgent((c, user) => {
      const people = broughtBy(c, user.id)
      const agents = people.filter(({ isAgent }) => isAgent).length
      // `monthAgo(0)` is the current month. `teamAmount` below takes all of these sales,
      // `salesAmount` just those of rewardType 0, so the first includes the second.
      const sales = salesOf(c, user.id).filter(within(String(monthAgo(0))))
      return {
        info: { level: 2, avatar: user.headimgUrl, name: user.nickName },
        order: { created: 12, cancel: 2, amount: 1864.5 },
        children: { directAgentCnt: agents, directFansCnt: people.length - agents },
        monthlyPerf: {
          salesAmount: yuan(paidFor(sales.filter(({ rewardType }) => rewardType === 0))),
          teamAmount: yuan(paidFor(sales)),
        },
        growthInfo: { current: 120, nextLevelGrowth: 500, leftGrowth: 380 },
      }
    }),
  )

  app.get(
    '/das/reward/qc/me/summary/overall',
    forAgent((c, user) => {
      const people = broughtBy(c, user.id)
      return {
        directCntTotal: people.length,
        directCntMonth: people.filter(({ joinedAt }) => monthOf(timeText(joinedAt)) === monthAgo(0)).length,
        childrenWithOrder: buyersOf(salesBy(c, user, 'directIndividual')),
        reward: rewardOf(c, user),
      }
    }),
  )
  // One entry for each key of `channels`; a channel added there appears here by itself.
  app.get(
    '/das/reward/qc/me/summary/detail',
    forAgent((c, user) =>
      Object.fromEntries(
        (Object.keys(channels) as Channel[]).map((channel) => [channel, channelOf(c, user, channel)]),
      ),
    ),
  )
  // The first rebate is that of the current month, and the date is today's, cut to its first ten
  // characters.
  app.get(
    '/das/reward/qc/me/tip/kpi',
    forAgent((_, user) => ({ ...rebates(user)[0], expireDate: timeText(Date.now()).slice(0, 10) })),
  )
  app.get(
    '/das/reward/qc/me/tip/recommend',
    forAgent((c, user) => {
      // Held at 2, so `required` doesn't fall below 1: with five people brought in, the answer is
      // 2 and 1.
      const current = Math.min(2, broughtBy(c, user.id).length)
      return { current, required: 3 - current, currentRate: 5, targetRate: 8 }
    }),
  )

  app.get(
    '/das/reward/qc/me/stat/direct/individual',
    forAgent((c, user) => months(c, user, 'directIndividual')),
  )
  app.get(
    '/das/reward/qc/me/stat/direct/team',
    forAgent((c, user) => months(c, user, 'directTeam')),
  )
  app.get(
    '/das/reward/qc/me/stat/indirect/team',
    forAgent((c, user) => months(c, user, 'indirectTeam')),
  )
  app.get(
    '/das/reward/qc/me/stat/agent/team',
    forAgent((c, user) =>
      months(c, user, 'agentSummary').map(({ month, childrenCnt, reward }) => ({
        month,
        teamCnt: childrenCnt + 6,
        childrenWithOrder: childrenCnt,
        reward,
      })),
    ),
  )
  app.get(
    '/das/reward/qc/me/stat/rebate',
    forAgent((_, user) =>
      rebates(user).map((rebate, ago) => {
        // 202403 becomes '03-2024', the month before the year.
        const month = String(monthAgo(ago))
        return {
          ...rebate,
          expireDate: `${month.slice(4)}-${month.slice(0, 4)}`,
          achieve: rebate.current >= required,
        }
      }),
    ),
  )
  // The sixth and seventh places, whose `recommend` is 11 and 8.
  app.get(
    '/das/reward/qc/rank/rank/children',
    forAgent((c) => ranked(c).slice(5, 7)),
  )
  app.get('/das/reward/qc/rank/rank/tenant/agent', forAgent(ranked))
  app.get(
    '/das/reward/qc/rank/rank/tenant/individual',
    forAgent((c) => ranked(c).slice(1, 6)),
  )
}
export default calls
