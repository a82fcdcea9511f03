/*
 * Shows and changes what a user owns: balance, cards, points and the points earned by work, here
 * called labour. Balance and cards are kept in fen, and the balance is turned into yuan on the way
 * out. Buying goes in two steps: a payment is registered under a new number together with a `paid`
 * callback, and the goods are credited in that callback, not in the request. Gifts between users
 * happen at once, after the receiver and the amount have been checked. The summaries and histories
 * are built from the stored movements.
 */
import type { Context } from 'hono'
import { das, dasPage, whoIn } from '../das.ts'
import type { Calls } from '../index.ts'
import { purchasesOf } from '../orders/book.ts'
import { fen, sum, yuan } from '../orders/money.ts'
import { awaitPayment, payableBy, receivePayments, startPayment } from '../payments.ts'
import { movementsOf, movePoints } from '../points.ts'
import { found, Refusal } from '../refusal.ts'
import { ok } from '../reply.ts'
import { expired, forUser, isKnown, signIn, userById, userOf } from '../session.ts'
import { newUser, type User } from '../tenant/users.ts'
import {
  balanceKinds,
  metals,
  moveBalance,
  moveCard,
  moveLabour,
  walletOf,
  type Metal,
  type Movement,
} from '../wallet.ts'

/** 1: what came; 2: what went. */
const wanted = (type: string | undefined) => (delta: number) => (type === '2' ? delta < 0 : delta > 0)

/**
 * `used` is turned positive: 500, -120 and 30 give 120 used and 530 in total. `current` is taken
 * as given, not worked out from the movements.
 */
const figures = (current: number, deltas: number[]) => ({
  current,
  used: -sum(deltas.filter((delta) => delta < 0)),
  total: sum(deltas.filter((delta) => delta > 0)),
})

/**
 * '50' is the first of `metals`, '51' the second. A missing, non-numeric or other value gives
 * undefined, which callers read as "not labour".
 */
const metalOf = (assetType: string | undefined): Metal | undefined => metals[Number(assetType) - 50]

/** Top-ups that the tenant offers. Yuan. */
const options = [
  { id: 'invest-50', amount: 50 },
  { id: 'invest-100', amount: 100, giveIntegral: 50 },
  { id: 'invest-300', amount: 300, giveIntegral: 200, giveAmount: 10 },
  { id: 'invest-500', amount: 500, giveIntegral: 500, giveAmount: 25 },
  { id: 'invest-1000', amount: 1000, giveAmount: 80, couponTip: '再送 满 99 减 10 券 2 张' },
  { id: 'invest-2000', amount: 2000, giveAmount: 200, couponTip: '再送 包邮券 5 张' },
]

const pointsPerYuan = 10
/** Extra points with each yuan. */
const extraPoints = 1
function priceOf(points: number) {
  // Also stops NaN, which isn't an integer.
  if (!Number.isInteger(points) || points <= 0) throw new Refusal('请输入整数积分')
  // 25 points cost 250 fen, so 2.5 yuan, and bring 2 extra points, since just the full yuan count.
  // At ten points a yuan the division comes out even; rounding up would matter at other rates.
  const amount = yuan(Math.ceil((points * 100) / pointsPerYuan))
  return { amount, giveCount: Math.floor(amount) * extraPoints }
}

/**
 * The time in milliseconds and up to six random digits; `slice` starts at 2 to skip the '0.'.
 */
const newNumber = (kind: string) => `${kind}${Date.now()}${String(Math.random()).slice(2, 8)}`

/** Has a payment made for `amount`, and answers with what the phone goes on with. */
function sell(
  c: Context,
  user: User,
  no: string,
  amount: number,
  way: Record<string, string>,
  paid: () => void,
) {
  // Must come before `startPayment`, because the payment is looked up by its number on the next
  // line and taken to exist.
  awaitPayment(c, user, { no, amount, paid })
  const started = startPayment(c, payableBy(c, no)!, {
    amount,
    payType: way.paymentType ?? '1',
    tradeType: way.tradeType,
  })
  // Callers spread the result into their answer, so anything that isn't an object becomes an empty
  // one.
  return typeof started === 'object' ? started : {}
}

function checked(amount: unknown): number {
  const value = Number(amount)
  // Written as "not above 0" so that NaN is refused too. The second test turns down parts of a
  // fen. `toFixed` removes the noise of the multiplication first: 0.29 × 100 is
  // 28.999999999999996, which would otherwise fail.
  if (!(value > 0) || fen(value) !== Number((value * 100).toFixed(4)))
    throw new Refusal('请输入正确的充值金额')
  // Exactly 5000 still passes.
  if (value > 5000) throw new Refusal('单次充值不能超过 5000 元')
  return value
}

/** Accounts that others of the neighbourhood have had before this run. */
const friends = ['13800138001', '13800138002']

/** Whom the account or the phone belongs to. */
function friendOf(c: Context, { id, phone }: { id?: string; phone?: string }): User | undefined {
  // An id takes precedence over a phone. The comparison relies on `newUser` giving the same id for
  // the same phone each time.
  const name = friends.find((one) => (id ? newUser(one).id === id : one === phone))
  // These accounts may not be known yet; they are signed in before `userById` looks for them.
  if (name && !isKnown(c, name)) signIn(c, name)
  // `||` rather than `??`, because the gift route sends an empty text for a missing id, and the
  // phone should then be used.
  return userById(c, id || (phone ? newUser(phone).id : ''))
}

function receiver(c: Context, giver: User, asked: { id?: string; phone?: string }): User {
  const friend = found(friendOf(c, asked), '没有找到这位好友')
  if (friend.id === giver.id) throw new Refusal('不能转赠给自己')
  return friend
}

/** A whole number of points, of which there are enough. */
function given(amount: unknown, owned: number): number {
  // A blank or missing amount counts as 0 and passes. Callers refuse the gift if nothing is left
  // to give.
  const points = Number(amount || 0)
  if (!Number.isInteger(points) || points < 0) throw new Refusal('请输入整数')
  if (points > owned) throw new Refusal('可转赠的积分不足')
  return points
}

/** With what has been paid in or back by now. */
function walletNow(c: Context) {
  const user = userById(c, whoIn(c))
  // Called for its effect, the result isn't used. It has to run before the wallet is read.
  if (user) purchasesOf(c, user)
  return walletOf(c, whoIn(c))
}

const calls: Calls = (app) => {
  // The balance, in yuan.
  app.get('/das/:user/yue/summary', (c) => {
    const { balance, movements } = walletNow(c)
    // Only paid top-ups go into the total. After a top-up of 300 yuan with a gift of 10, the
    // balance is up by 310, the total by 300.
    const paidIn = movements.filter(({ type }) => type === balanceKinds.topUp)
    return das(c, { current: yuan(balance), total: yuan(sum(paidIn.map(({ delta }) => delta))) })
  })
  app.get('/das/:user/yue/details', (c) => {
    // A movement of 0 counts neither as coming nor as going.
    const isWanted = wanted(c.req.query('type'))
    return dasPage(
      c,
      walletNow(c)
        .movements.filter(({ delta }) => isWanted(delta))
        .map(({ delta, before, ...one }) => ({ ...one, delta: yuan(delta), oldAmount: yuan(before) })),
    )
  })

  // Cards in fen, and what work earns in points.
  const cardOf = (c: Context) =>
    walletOf(c, whoIn(c)).cards.find(({ id }) => id === c.req.param('asset')) ?? { left: 0, movements: [] }
  app.get('/das/admin/asset/:user/info/:asset', (c) => {
    // An unknown card shows zeros and no movements instead of an error.
    const { left, movements } = cardOf(c)
    return das(c, {
      ...figures(
        left,
        movements.map(({ delta }) => delta),
      ),
      current: left,
    })
  })
  app.get('/das/admin/asset/history/:user/:asset', (c) => {
    const metal = metalOf(c.req.param('asset'))
    // One route for both kinds: an asset that names a metal reads the labour movements, any other
    // is taken as the id of a card.
    const movements: Movement[] = metal ? walletOf(c, whoIn(c)).labourMovements[metal] : cardOf(c).movements
    const isWanted = wanted(c.req.query('valueType'))
    // The balance after the step is sent: 1000 before and -200 gives 800. The type has another
    // field name for cards than for labour.
    return dasPage(
      c,
      movements
        .filter(({ delta }) => isWanted(delta))
        .map(({ type, delta, before, desc, time }) => ({
          ...(metal ? { type } : { utype: type }),
          delta,
          current: before + delta,
          detail: desc,
          createdTime: time,
        })),
    )
  })

  // Points.
  app.get('/das/:user/points/summary', (c) => {
    const metal = metalOf(c.req.query('assetType'))
    // Labour is answered from the wallet, ordinary points from the user. For an unknown user the
    // points summary has null as its data, while the list of details is an empty page.
    if (metal) {
      const { labour, labourMovements } = walletOf(c, whoIn(c))
      return das(
        c,
        figures(
          labour[metal],
          labourMovements[metal].map(({ delta }) => delta),
        ),
      )
    }
    const user = userById(c, whoIn(c))
    return das(
      c,
      user
        ? figures(
            user.point,
            movementsOf(c, user).map(({ amount }) => amount),
          )
        : null,
    )
  })
  app.get('/das/:user/points/details', (c) => {
    const user = userById(c, whoIn(c))
    const isWanted = wanted(c.req.query('type'))
    return dasPage(
      c,
      (user ? movementsOf(c, user) : [])
        .filter(({ amount }) => isWanted(amount))
        .map(({ recordType, description, amount, createTime }) => ({
          type: recordType,
          desc: description,
          delta: amount,
          time: createTime,
        })),
    )
  })

  // Gifts of points.
  app.get('/mallapi/userinfo/checkUser', (c, next) => {
    const user = userOf(c)
    const { id, phone } = c.req.query()
    // Without a user, or without anyone to look for, the request goes on to the next handler of
    // this path.
    if (!user || (!id && !phone)) return next()
    return ok(c, { id: receiver(c, user, { id, phone }).id })
  })
  app.post(
    '/mallapi/asset/launch',
    forUser(async (c, user) => {
      const { type, amount, userId, phone, ...labour } = await c.req.json<Record<string, string | number>>()
      const friend = receiver(c, user, { id: String(userId ?? ''), phone: String(phone ?? '') })
      // Compared without conversion, so the number 1 is needed for labour; anything else gives
      // ordinary points.
      if (type === 1) {
        const owned = walletOf(c, user.id).labour
        // The amounts stand in the order of `metals`, which the indexes rely on. All three are
        // checked before the first one moves, so a refusal leaves both wallets as they were.
        const gifts = [labour.goldAmount, labour.silverAmount, labour.copperAmount].map((one, at) =>
          given(one, owned[metals[at]!]),
        )
        if (!sum(gifts)) throw new Refusal('请输入转赠的劳务分')
        for (const [at, metal] of metals.entries()) {
          moveLabour(c, user.id, metal, -gifts[at]!, { type: 104, desc: `转赠给${friend.nickName}` })
          moveLabour(c, friend.id, metal, gifts[at]!, { type: 22, desc: `${user.nickName}转赠` })
        }
        return ok(c, true)
      }
      // No await stands between this check and the two movements, so no other request can spend
      // the points in between. Keep it that way when changing this.
      const points = given(amount, user.point)
      if (!points) throw new Refusal('请输入转赠的积分')
      movePoints(c, user, -points, `转赠给${friend.nickName}`)
      movePoints(c, friend, points, `${user.nickName}转赠`)
      return ok(c, true)
    }),
  )

  // Topping up.
  app.get('/mallapi/invest/option/list', (c) => ok(c, options))
  app.post(
    '/mallapi/invest/submit',
    forUser(async (c, user) => {
      const { amount, optionId, ...way } = await c.req.json<Record<string, string>>()
      const option = optionId
        ? found(
            options.find(({ id }) => id === optionId),
            '该充值选项已下架',
          )
        : undefined
      // An option sets its own price and the amount sent is ignored; `checked` and its limit apply
      // to free amounts.
      const price = option?.amount ?? checked(amount)
      const orderNo = newNumber('CZ')
      // Runs on payment. For 'invest-300' it adds 30000 fen, then 1000 fen as a gift, then 200
      // points. The gift is a movement of its own type, which keeps it out of the total paid in.
      const data = sell(c, user, orderNo, price, way, () => {
        moveBalance(c, user.id, fen(price), { type: balanceKinds.topUp, desc: '余额充值', refId: orderNo })
        const { giveAmount = 0, giveIntegral = 0 } = option ?? {}
        if (giveAmount)
          moveBalance(c, user.id, fen(giveAmount), {
            type: balanceKinds.gift,
            desc: '充值赠送',
            refId: orderNo,
          })
        if (giveIntegral) movePoints(c, user, giveIntegral, '充值赠送')
      })
      return ok(c, { ...data, orderNo })
    }),
  )
  app.post(
    '/mallapi/rechargecard/user/recharge',
    forUser(async (c, user) => {
      const { amount, cardId, userRechargeCardId } = await c.req.json<Record<string, string>>()
      // Either id may name the card: the user's own or that of the kind.
      const card = found(
        walletOf(c, user.id).cards.find(({ id }) => id === userRechargeCardId || id === cardId),
        '充值卡不存在',
      )
      const price = checked(amount)
      const tradeNo = newNumber('CK')
      // Unlike `sell`, this doesn't start the payment; it registers it and answers with the number
      // to pay under.
      awaitPayment(c, user, {
        no: tradeNo,
        amount: price,
        paid: () => moveCard(card, fen(price), '充值卡充值'),
      })
      return ok(c, { tradeNo })
    }),
  )

  // Points for money.
  app.get('/mallapi/pointsconfig/24', (c) =>
    ok(c, { id: '24', defaultDeductAmount: pointsPerYuan, presentPoints: extraPoints }),
  )
  app.get('/mallapi/pointsconfig/recharge/:points', (c) => ok(c, priceOf(Number(c.req.param('points')))))
  app.post('/mallapi/orderinfo/unifiedOrder3', async (c, next) => {
    // Hono keeps the parsed body, so the next handler can read it again.
    const { relationId, outTime, ...way } = await c.req.json<Record<string, string>>()
    if (relationId !== 'RECHARGE_POINTS') return next()
    const user = userOf(c)
    if (!user) return expired(c)
    // For this kind of order `outTime` carries the number of points.
    const points = Number(outTime)
    const { amount, giveCount } = priceOf(points)
    const investId = newNumber('JF')
    // 25 points bring two movements, 25 bought and 2 extra, once the 2.5 yuan are paid.
    const data = sell(c, user, investId, amount, way, () => {
      movePoints(c, user, points, '购买积分')
      if (giveCount) movePoints(c, user, giveCount, '充值赠送')
    })
    return ok(c, { ...data, payChannel: 11, investId })
  })
  app.get(
    '/mallapi/invest/chackPay/:id',
    forUser((c) => {
      // Must come first, so that a payment that has just arrived already shows in the state. An
      // unknown number answers false.
      receivePayments(c)
      return ok(c, payableBy(c, c.req.param('id')!)?.state() === 'paid')
    }),
  )
}
export default calls
