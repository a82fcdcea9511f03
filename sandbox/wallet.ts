/*
 * Holds each user's balance, labour points and recharge cards, with the history behind the sums.
 * The functions that move a sum put a movement at the front of its history and then change the
 * sum, so that `before + delta` of the newest movement is what is left. The demo user's histories
 * are written oldest first and turned round by `historyOf`, and the opening sums are read off
 * them. Wallets are reached through `walletOf`, which makes an empty one when a user has none yet.
 */
import type { Context } from 'hono'
import { firmPhone } from './tenant/firm.ts'
import { id } from './tenant/ids.ts'
import { cardOfShop, type GivenService, type SoldCard } from './tenant/rechargeCards.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { newUser } from './tenant/users.ts'
import { part } from './world.ts'

/** One change of a sum: what there was before, and what came or went. */
export interface Movement {
  /** By the kinds below, or those of `points.ts` for what work earns. */
  type: number
  delta: number
  /**
   * The sum as it stood just before this change, so a list can show the result without adding up
   * what is older.
   */
  before: number
  desc: string
  /** The order's number. */
  refId?: string
  time: string
}

/** What the balance comes from and goes to. */
export const balanceKinds = { topUp: 1, gift: 2, commission: 3, refund: 4, order: 101, withdrawal: 102 }

export const metals = ['gold', 'sliver', 'copper'] as const
export type Metal = (typeof metals)[number]

/** What users have besides their points and coupons. Sums in fen. */
export interface Wallet {
  balance: number
  /** How the balance came about, newest first. */
  movements: Movement[]
  /** Points earned by work. */
  labour: Record<Metal, number>
  labourMovements: Record<Metal, Movement[]>
  cards: RechargeCard[]
}

export interface RechargeCard {
  id: string
  name: string
  left: number
  /** Empty for good. */
  endTime: string
  movements: Movement[]
  /** What was bought. */
  sold: SoldCard
  /**
   * `used` belongs to this user's card, which is why the services are copied from the sold card
   * before it is added.
   */
  services: (GivenService & { used: number })[]
}

/**
 * `days` counts back from now and may be a fraction, which gives the entries different times of
 * day.
 */
type Entry = [type: number, delta: number, desc: string, days: number, refId?: string]

/** A history from its entries, oldest first. */
function historyOf(entries: Entry[]): Movement[] {
  // The running sum only comes out right if the entries stand oldest first. With 10,000 and then
  // 20,000, the second movement gets a `before` of 10,000.
  let before = 0
  return entries
    .map(([type, delta, desc, days, refId]) => {
      // Without an order number the `refId` key is left out altogether, not set to undefined.
      const movement = { type, delta, before, desc, time: daysAgo(days), ...(refId && { refId }) }
      before += delta
      return movement
    })
    .toReversed()
}
/**
 * Expects the newest movement first and looks at that one alone; an empty history gives 0.
 */
const sumOf = ([last]: Movement[]) => (last ? last.before + last.delta : 0)

const { topUp, gift, commission, refund, order } = balanceKinds
/**
 * Strips the time down to its 14 digits and adds three more, so 2027-01-05 10:24:36 becomes
 * 20270105102436014.
 */
const orderNo = (days: number) => `${daysAgo(days).replaceAll(/\D/g, '')}014`
/**
 * These entries add up to 26,800 fen, or 268 yuan. The refund of 42.1 days ago is given the days
 * of the payment it returns, 44.3, for its order number.
 */
const demoBalance = () =>
  historyOf([
    [gift, 10_000, '街坊见面礼', 120],
    [topUp, 20_000, '余额充值', 96.2],
    [order, -8_900, '订单支付', 80.4, orderNo(80.4)],
    [commission, 2_600, '好友下单佣金', 61.1, orderNo(61.1)],
    [order, -5_900, '订单支付', 44.3, orderNo(44.3)],
    [refund, 5_900, '售后退款', 42.1, orderNo(44.3)],
    [topUp, 30_000, '余额充值', 30.2],
    [order, -15_800, '订单支付', 18.5, orderNo(18.5)],
    [order, -9_900, '订单支付', 12.3, orderNo(12.3)],
    [commission, 3_680, '好友下单佣金', 6.1, orderNo(6.1)],
    [gift, 1_000, '评价有礼', 4.4],
    [order, -5_880, '订单支付', 1.2, orderNo(1.2)],
  ])
const demoLabour = () => ({
  gold: historyOf([
    [17, 80, '发布帖子', 40],
    [15, 60, '邀请新人', 21],
    [102, -20, '下单抵扣', 9],
  ]),
  sliver: historyOf([[14, 60, '订单评价', 25]]),
  copper: historyOf([[7, 15, '签到', 12]]),
})
/**
 * Spent amounts are given as positive numbers and negated here. The first demo card comes to
 * 50,000 - 8,350 - 4,800 = 36,850 fen.
 */
const demoCard = (paid: number, ...spent: [amount: number, days: number][]) =>
  historyOf([
    [1, paid, '购买充值卡', 90],
    ...spent.map(([amount, days]): Entry => [2, -amount, '充值卡支付', days]),
  ])

const emptyWallet = (): Wallet => ({
  balance: 0,
  movements: [],
  labour: { gold: 0, sliver: 0, copper: 0 },
  labourMovements: { gold: [], sliver: [], copper: [] },
  cards: [],
})

function demoWallet(): Wallet {
  const movements = demoBalance()
  const labourMovements = demoLabour()
  const card = (number: number, name: string, endTime: string, history: Movement[], sold: SoldCard) => ({
    id: id('other', number),
    name,
    left: sumOf(history),
    endTime,
    movements: history,
    sold,
    services: sold.services.map((one) => ({ ...one, used: 0 })),
  })
  const monthly = cardOfShop(0, 2)
  const visits = cardOfShop(2, 4)
  const counted = card(904, visits.name, '', [], visits)
  // Makes new objects, so the numbers set here stay on this card and do not reach the sold card
  // that it came from.
  counted.services = counted.services.map((one) => ({ ...one, num: 2, used: 3 }))
  return {
    balance: sumOf(movements),
    movements,
    labour: {
      gold: sumOf(labourMovements.gold),
      sliver: sumOf(labourMovements.sliver),
      copper: sumOf(labourMovements.copper),
    },
    labourMovements,
    cards: [
      card(
        901,
        '木棉里储值卡',
        '2027-12-31 23:59:59',
        demoCard(50_000, [8_350, 33], [4_800, 7]),
        cardOfShop(0, 0),
      ),
      card(
        902,
        '街坊早餐卡',
        '2027-06-30 23:59:59',
        demoCard(5_000, [1_450, 20], [1_500, 3]),
        cardOfShop(5, 1),
      ),
      card(903, monthly.name, '2027-02-20 23:59:59', [], monthly),
      counted,
    ],
  }
}

/** Enough for one of the enterprise's bills. */
function purchaserWallet(): Wallet {
  const movements = historyOf([[topUp, 300_000, '余额充值', 3.2]])
  return { ...emptyWallet(), balance: sumOf(movements), movements }
}

/**
 * The keys are the ids that `newUser` reckons from the sign-in name, so these accounts find their
 * wallets when they sign in.
 */
const wallets = part(() => ({
  byUser: new Map<string, Wallet>([
    [newUser('13800138000').id, demoWallet()],
    [newUser(firmPhone).id, purchaserWallet()],
  ]),
}))

export function walletOf(c: Context, userId: string): Wallet {
  const { byUser } = wallets(c)
  const wallet = byUser.get(userId) ?? emptyWallet()
  // A new wallet has to be stored before it is handed out, or what is moved on it would be gone at
  // the next call.
  byUser.set(userId, wallet)
  return wallet
}

type Reason = Pick<Movement, 'type' | 'desc' | 'refId'>

const moved = (before: number, delta: number, reason: Reason): Movement => ({
  ...reason,
  delta,
  before,
  time: timeText(Date.now()),
})

/** Puts money on the user's balance, or takes it with a negative amount. */
export function moveBalance(c: Context, userId: string, delta: number, reason: Reason) {
  const wallet = walletOf(c, userId)
  // The movement is made before the sum changes, because it records the old balance. Whether the
  // balance suffices is for the caller to check, as `payOutBalance` does.
  wallet.movements.unshift(moved(wallet.balance, delta, reason))
  wallet.balance += delta
}

export function moveCard(card: RechargeCard, delta: number, desc: string) {
  // The kinds are those of `demoCard`: 1 for money put on, 2 for money spent.
  card.movements.unshift(moved(card.left, delta, { type: delta < 0 ? 2 : 1, desc }))
  card.left += delta
}

export function moveLabour(c: Context, userId: string, metal: Metal, delta: number, reason: Reason) {
  // A change of nothing leaves no trace in the history, and creates no wallet either.
  if (!delta) return
  const { labour, labourMovements } = walletOf(c, userId)
  labourMovements[metal].unshift(moved(labour[metal], delta, reason))
  labour[metal] += delta
}

/** Yuan. */
export const unbilledCredit = 1386.8

/** What the enterprise may owe: `billAmount` is on its bill, `pendingAmount` not yet. Yuan. */
export const firmCredit = part(() => ({
  amount: 50_000,
  waitRepayAmount: 12_680.5,
  billAmount: 12_680.5,
  pendingAmount: unbilledCredit,
}))
