import type { Context } from 'hono'
import { addressesOf } from './addresses.ts'
import { pace } from './orders/life.ts'
import { fen, yuan } from './orders/money.ts'
import { awaitPayment, payableBy, receivePayments, startPayment } from './payments.ts'
import { movePoints } from './points.ts'
import { found, Refusal } from './refusal.ts'
import { id } from './tenant/ids.ts'
import { boxes, nothing, wheels, type Box, type Prize, type Wheel } from './tenant/lotteries.ts'
import { timeText } from './tenant/time.ts'
import { isDemo, type User } from './tenant/users.ts'
import { part } from './world.ts'

/** What somebody has won. */
export interface Win {
  id: string
  /** The wheel, the box or the raffle. */
  source: string
  userId: string
  prize: Prize
  at: number
  claimedAt?: number
}

/** Draws that are paid for and wait to be made. */
interface Paid {
  userId: string
  boxId: string
  count: number
}

const hour = 3_600_000

const desk = part(() => ({
  wins: [] as Win[],
  begun: new Set<string>(),
  /** Draws left, by wheel and user. */
  left: new Map<string, number>(),
  paid: [] as Paid[],
  draws: new Map<string, number>(),
  count: 0,
}))

function addWin(c: Context, user: User, source: string, prize: Prize, more: Partial<Win> = {}) {
  begin(c, user)
  const { wins } = desk(c)
  wins.unshift({
    id: id('other', 84_000 + wins.length),
    source,
    userId: user.id,
    prize,
    at: Date.now(),
    ...more,
  })
}

/** The demo user has drawn before, and has claimed what is older. */
function begin(c: Context, user: User) {
  const { begun } = desk(c)
  if (!isDemo(user) || begun.has(user.id)) return
  begun.add(user.id)
  const former: [source: string, prizes: Prize[], count: number][] = [
    [wheels[0]!.id, wheels[0]!.prizes.filter((prize) => prize !== nothing), 8],
    [boxes[0]!.id, boxes[0]!.prizes.slice(1), 23],
    [boxes[1]!.id, boxes[1]!.prizes.slice(1), 3],
  ]
  for (const [source, prizes, count] of former)
    for (let ago = count; ago > 0; ago--) {
      const at = Date.now() - ago * 20 * hour
      const claimedAt = ago > 3 ? at + hour : undefined
      addWin(c, user, source, prizes[ago % prizes.length]!, { at, claimedAt })
    }
}

/** "1" to be claimed, "2" to be sent, "3" done. Coupons and points need no claim. */
export function giveStatus({ prize, claimedAt }: Win) {
  if (prize.type !== 1) return '3'
  if (!claimedAt) return '1'
  return Date.now() < claimedAt + pace.send ? '2' : '3'
}

/** What the user has won in a lottery, the newest first. */
export function winsOf(c: Context, user: User, source: string, status?: string) {
  begin(c, user)
  return desk(c).wins.filter(
    (win) => win.userId === user.id && win.source === source && (!status || giveStatus(win) === status),
  )
}

export function claim(c: Context, user: User, winId: unknown, addressId: unknown) {
  const win = found(
    desk(c).wins.find((one) => one.id === winId && one.userId === user.id),
    '奖品不存在',
  )
  found(
    addressesOf(c, user).find((address) => address.id === addressId),
    '收货地址不存在',
  )
  if (giveStatus(win) !== '1') throw new Refusal('该奖品已领取')
  win.claimedAt = Date.now()
}

const parcelId = (win: Win) => id('parcel', 9_000_000 + Number(win.id.slice(-6)))

export const parcelOf = (win: Win) => (win.prize.type === 1 && giveStatus(win) === '3' ? parcelId(win) : null)

/** The parcel that a prize came in. */
export function prizeParcel(c: Context, user: User, asked: string) {
  const win = desk(c).wins.find((one) => one.userId === user.id && parcelOf(one) === asked)
  return win && { company: '顺丰速运', no: `SF${asked.slice(-13)}`, sentAt: win.claimedAt! + pace.send }
}

// Wheels

export const wheelBy = (wheelId: string) =>
  found(
    wheels.find((one) => one.id === wheelId),
    '活动不存在',
  )

const key = (wheel: Wheel, user: User) => `${wheel.id} ${user.id}`
export const drawsLeft = (c: Context, wheel: Wheel, user: User) => desk(c).left.get(key(wheel, user)) ?? 3
const setDraws = (c: Context, wheel: Wheel, user: User, count: number) =>
  desk(c).left.set(key(wheel, user), count)

/** The drums turn by a fixed step: the first prize comes first, and every other in its time. */
const step = 3

/** Draws, and gives the sector. */
export function turnWheel(c: Context, wheel: Wheel, user: User): number {
  const left = drawsLeft(c, wheel, user)
  if (wheel.isOver) throw new Refusal('活动已结束')
  if (!left) throw new Refusal('抽奖次数已用完')
  const { draws } = desk(c)
  const turn = draws.get(wheel.id) ?? 0
  draws.set(wheel.id, turn + 1)
  setDraws(c, wheel, user, left - 1)
  const sector = (turn * step) % wheel.prizes.length
  const prize = wheel.prizes[sector]!
  if (prize === nothing) return sector
  addWin(c, user, wheel.id, prize)
  if (prize.type === 3) movePoints(c, user, Number.parseInt(prize.name), '幸运抽奖')
  return sector
}

export function buyDraws(c: Context, wheel: Wheel, user: User, count: number) {
  if (!wheel.price || !Number.isInteger(count) || count < 1) throw new Refusal('兑换次数有误')
  if (user.point < wheel.price * count) throw new Refusal('积分不足')
  movePoints(c, user, -wheel.price * count, '兑换抽奖次数')
  setDraws(c, wheel, user, drawsLeft(c, wheel, user) + count)
}

// Blind boxes and raffles

export const boxBy = (kind: Box['kind'], match: (box: Box) => boolean) =>
  found(
    boxes.find((box) => box.kind === kind && match(box)),
    '活动不存在',
  )

function bill(c: Context, user: User, box: Box, count: number, amount: number) {
  const { paid } = desk(c)
  const no = `DRAW${timeText(Date.now()).replaceAll(/\D/g, '')}${++desk(c).count}`
  awaitPayment(c, user, {
    no,
    amount,
    paid: () => void paid.push({ userId: user.id, boxId: box.id, count }),
  })
  return no
}

/** Has one run of a blind box paid for. Gives what the phone goes on with. */
export function payBox(
  c: Context,
  user: User,
  box: Box,
  { outTime, paymentType, tradeType }: Record<string, string>,
) {
  const { amount, count } = found(
    box.options.find((option) => option.count === Number(outTime)),
    '该抽奖次数不可购买',
  )
  const investId = bill(c, user, box, count, amount)
  const started = startPayment(c, payableBy(c, investId)!, { amount, payType: paymentType!, tradeType })
  return { ...(typeof started === 'object' && started), investId }
}

/** An order for shares of a raffle, which the cashier's requests then pay for. */
export function orderShares(
  c: Context,
  user: User,
  raffleId: string,
  { price, num, total }: { price: number; num: number; total: number },
) {
  const box = boxBy('raffle', (one) => one.id === raffleId)
  const option = found(
    box.options.find(({ amount }) => amount === price),
    '该份数不可购买',
  )
  const amount = yuan(fen(option.amount) * num)
  if (amount !== total) throw new Refusal('支付金额与商品不符')
  return bill(c, user, box, option.count * num, amount)
}

/** Makes the draws of a purchase, once. A blind box bought several times over is paid as one run. */
export function open(c: Context, user: User, box: Box, count: number): (Prize | null)[] {
  receivePayments(c)
  const { paid, draws } = desk(c)
  const at = paid.findIndex(
    (one) =>
      one.userId === user.id &&
      one.boxId === box.id &&
      (box.kind === 'blind' ? count % one.count === 0 : count === one.count),
  )
  if (at < 0) throw new Refusal('没有待开启的抽奖，付款到账后请再试')
  paid.splice(at, 1)
  return Array.from({ length: count }, () => {
    const turn = draws.get(box.id) ?? 0
    draws.set(box.id, turn + 1)
    const prize = box.prizes[box.draws[turn % box.draws.length]!] ?? null
    if (prize) addWin(c, user, box.id, prize)
    return prize
  })
}
