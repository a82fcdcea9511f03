/*
 * Lets a user order a paid consultation with an adviser, put up to three questions and leave one
 * evaluation. placeConsultation puts an unpaid order at the front of the list in desk,
 * billConsultation opens a purchase for it, and the payment's callback marks it paid. From then on
 * own finds the order, which ask, questionIds, evaluate and evaluationOf depend on. Answers aren't
 * stored: questionsBy picks them from a fixed list whenever the questions are read.
 */
import type { Context } from 'hono'
import { openCounter, pay } from './orders/book.ts'
import { fen } from './orders/money.ts'
import { awaitPayment } from './payments.ts'
import { found, Refusal } from './refusal.ts'
import { userById } from './session.ts'
import { advisers, type Adviser } from './tenant/advisers.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

interface Question {
  id: string
  at: number
  content: string
  imgs: string[]
}

interface Consultation {
  id: string
  userId: string
  adviser: Adviser
  placedAt: number
  isPaid: boolean
  questions: Question[]
  evaluation?: { id: string; content: string; picture: string }
}

const minute = 60_000
const day = 24 * 60 * minute
/** Advisers are quick here: whoever tries the client wants to read an answer. */
const toAnswer = 5000

/** What the demo user has asked so far. */
function history(): Consultation[] {
  const userId = newUser('13800138000').id
  // Uses at for both ids and counts ago in days: one(2, 2, 3, ...) makes order 5002 with question
  // 6002, placed three days ago and asked four minutes later.
  const one = (at: number, adviser: number, ago: number, content: string): Consultation => ({
    id: id('advice', 5000 + at),
    userId,
    adviser: advisers[adviser]!,
    placedAt: Date.now() - ago * day,
    isPaid: true,
    questions: [{ id: id('advice', 6000 + at), at: Date.now() - ago * day + 4 * minute, content, imgs: [] }],
  })
  return [
    one(2, 2, 3, '最近换季，两颊一直发红发烫，现在用的洁面是不是太强了？'),
    {
      ...one(1, 1, 40, '晚上总是一两点才睡得着，早上又醒得早，饮食上可以怎么调？'),
      evaluation: {
        id: id('advice', 7001),
        content: '讲得很明白，泡脚和晚饭早一点都试了，有用。',
        picture: '',
      },
    },
  ]
}

/**
 * Orders, questions and evaluations share this count. Starting at 100, it numbers the first new
 * order 5101, clear of 5001 and 5002 from history.
 */
const desk = part(() => ({ list: history(), count: 100 }))
const numberOf = (c: Context) => ++desk(c).count

/**
 * Another user's order, an unpaid one and an unknown id all meet the same message. An undefined
 * userId or orderId matches nothing.
 */
const own = (c: Context, userId: string | undefined, orderId: string | undefined) =>
  found(
    desk(c).list.find((one) => one.id === orderId && one.userId === userId && one.isPaid),
    '咨询订单不存在',
  )

export const consultationsOf = (c: Context, user: User) =>
  desk(c)
    .list.filter(({ userId, isPaid }) => isPaid && userId === user.id)
    .map(({ id: order_id, adviser, placedAt, evaluation }) => ({
      id: order_id,
      order_id,
      orderNo: `ZX${order_id.slice(-10)}`,
      appoint_id: adviser.appointId,
      name: adviser.name,
      avatar: adviser.avatar,
      shopInfo: { name: adviser.shopName },
      price: adviser.price,
      created_at: timeText(placedAt),
      comment_id: evaluation?.id ?? '',
    }))

/** `appointOrder/placeOrder`, as a consultation sends it. */
export function placeConsultation(
  c: Context,
  user: User,
  { appointId, price }: { appointId?: string; price?: number | string },
) {
  const adviser = found(
    advisers.find((one) => one.appointId === appointId),
    '技师不存在',
  )
  // A missing price counts as 0, so it is refused unless the adviser costs nothing.
  if (fen(price ?? 0) !== fen(adviser.price)) throw new Refusal('咨询价格已变化，请刷新')
  const order: Consultation = {
    id: id('advice', 5000 + numberOf(c)),
    userId: user.id,
    adviser,
    placedAt: Date.now(),
    isPaid: false,
    questions: [],
  }
  // Keeps the list newest first, which billConsultation relies on.
  desk(c).list.unshift(order)
  return { order_id: order.id, call_back_url: '/workorder/technicianOrder/payCallback' }
}

export const isAdviser = (relationId?: string) => advisers.some(({ appointId }) => appointId === relationId)

/** The mall's order that pays for the consultation ordered last. */
export function billConsultation(c: Context, user: User, relationId: string, paymentPrice: number) {
  // The caller knows the adviser, not the order. With two unpaid orders for one adviser, the first
  // match is the newer.
  const order = found(
    desk(c).list.find((one) => !one.isPaid && one.userId === user.id && one.adviser.appointId === relationId),
    '咨询订单不存在',
  )
  const { price, name } = order.adviser
  if (fen(paymentPrice) !== fen(price)) throw new Refusal('咨询价格已变化，请刷新')
  const purchase = Object.assign(openCounter(c, user, name, price, ''), { name: '咨询订单' })
  awaitPayment(c, user, {
    no: order.id,
    amount: price,
    // A placed order becomes paid only here; until this runs, own doesn't find it and no question
    // can be asked.
    paid: (way) => {
      order.isPaid = true
      pay(c, user, purchase, way)
    },
  })
  return { orderId: purchase.id, outTradeNo: purchase.orderNo, isPay: '0' }
}

/** Takes a question: three can be asked. */
export function ask(c: Context, userId: string | undefined, dynamic: string) {
  const { order_id, content, imgs } = JSON.parse(dynamic) as Record<'order_id' | 'content', string> & {
    imgs: string[]
  }
  const { questions } = own(c, userId, order_id)
  // Only accepted questions are counted, so a refusal below doesn't use up one of the three.
  if (questions.length >= 3) throw new Refusal('提问次数已用完')
  if (!content) throw new Refusal('请描述您的问题')
  if (content.includes('驳回')) throw new Refusal('内容未通过审核，请修改后再提交')
  questions.unshift({ id: id('advice', 6000 + numberOf(c)), at: Date.now(), content, imgs })
}

export const questionIds = (c: Context, userId: string | undefined, orderId: string | undefined) =>
  own(c, userId, orderId).questions.map((question) => ({ dynamic_id: question.id }))

const answers = [
  '谢谢你说得这么详细。先从最简单的开始：这一周把刺激的东西停掉，早晚各记一次感觉，三天后再看变化。',
  '从你补充的情况看，方向是对的。可以再坚持一周，每天多喝两杯温水，晚上十一点前放下手机。',
  '可以放心，这是正常的过程。如果一周后还没有好转，建议去附近的医院当面看一看。',
]

/** `ConsultPost`s, of which only their own user may read. */
export function questionsBy(c: Context, userId: string | undefined, ids: string[]) {
  // The ids are filtered last because an answer depends on a question's place among all those of
  // its order. Questions stand newest first: with three, index 0 gets answers[2] and index 2 gets
  // answers[0], so the first one asked keeps the first answer as more arrive. A question younger
  // than toAnswer has no comment yet.
  const all = desk(c).list.filter((one) => one.userId === userId && userById(c, one.userId))
  return all.flatMap(({ questions }) =>
    questions
      .map(({ id: dynamic_id, at, content, imgs }, index) => ({
        dynamic_id,
        created_at: timeText(at),
        content,
        imgs,
        comment:
          Date.now() - at < toAnswer
            ? []
            : [
                {
                  comment_id: `${dynamic_id}-1`,
                  created_at: timeText(at + toAnswer),
                  comment: answers[questions.length - 1 - index],
                },
              ],
      }))
      .filter(({ dynamic_id }) => ids.includes(dynamic_id)),
  )
}

export function evaluate(
  c: Context,
  user: User,
  { orderId, content, picture }: { orderId?: string; content: string; picture: string },
): string | undefined {
  const order = own(c, user.id, orderId)
  // Refusals from here on are returned as text, not thrown; undefined means the evaluation was
  // stored.
  if (order.evaluation) return '您已经评价过了'
  if (content.includes('驳回')) return '评价内容未通过审核'
  order.evaluation = { id: id('advice', 7000 + numberOf(c)), content, picture }
}

/**
 * Null means that the paid order is there but has no evaluation yet.
 */
export const evaluationOf = (c: Context, user: User, orderId?: string) =>
  own(c, user.id, orderId).evaluation ?? null
