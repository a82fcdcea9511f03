/*
 * Lets a buyer turn a finished order into a batch of red packets that friends open for wallet
 * money. Batches of all users share one list: addRedPaper puts one in, the page shows a buyer
 * their own, and drawRedPaper finds one by id and records who opened it. The demo user's first
 * batches are made only when batchesOf runs for them, so code that needs a user's batches must go
 * through it.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { orderBy, ordersOf } from '../orders/book.ts'
import type { Order } from '../orders/purchase.ts'
import { found, Refusal } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { timeText } from '../tenant/time.ts'
import { isDemo, type User } from '../tenant/users.ts'
import { balanceKinds, moveBalance } from '../wallet.ts'
import { part } from '../world.ts'

/** Each finished order earns its buyer ten packets of ten yuan for friends. */
const packets = 10
/**
 * Written in hundredths of a yuan, so 10_00 is ten yuan.
 */
const worth = 10_00
/**
 * Thirty days in milliseconds, counted from the order's since and not from the moment the packets
 * are made.
 */
const validity = 30 * 86_400_000

interface Batch {
  id: string
  orderId: string
  buyerId: string
  until: number
  /**
   * One user id for each opened packet, so its length is also the number of packets gone.
   */
  openedBy: string[]
}

/**
 * The set remembers which users have had their starting batches, so that these are added once.
 */
const batches = part(() => ({ list: [] as Batch[], begun: new Set<string>() }))

function add(c: Context, user: User, order: Order, openedBy: string[] = []): Batch {
  const { list } = batches(c)
  // The id follows from the length of the list, so entries must never be removed or a later batch
  // would repeat an id.
  const batch: Batch = {
    id: id('other', 8000 + list.length),
    orderId: order.id,
    buyerId: user.id,
    until: order.since + validity,
    openedBy,
  }
  list.push(batch)
  return batch
}

/** The demo user has made the packets of every other order already. */
function batchesOf(c: Context, user: User): Batch[] {
  const { list, begun } = batches(c)
  if (isDemo(user) && !begun.has(user.id)) {
    begun.add(user.id)
    const finished = ordersOf(c, user).filter(({ order }) => order.status === '3')
    // Positions 0, 2, 4 and so on get a batch, opened by as many friends as the position's last
    // digit. Position 4 has four opened and six left.
    for (const [at, { order }] of finished.entries())
      if (at % 2 === 0)
        add(
          c,
          user,
          order,
          Array.from({ length: at % packets }, (_, n) => `friend-${n}`),
        )
  }
  return list.filter(({ buyerId }) => buyerId === user.id)
}

const calls: Calls = (app) => {
  app.get(
    '/mallapi/red/page',
    forUser((c, user) => {
      // Only "2" asks for expired batches; any other value, or none, lists those still valid.
      const expired = c.req.query('assignStatus') === '2'
      return paged(
        c,
        batchesOf(c, user)
          .filter(({ until }) => until < Date.now() === expired)
          .map(({ until, openedBy, ...batch }) => ({
            ...batch,
            tenantId: c.req.header('tenant-id'),
            assignStatus: expired ? 2 : 0,
            moneyRemainNum: packets - openedBy.length,
            paperNumber: packets,
            avaDateTime: `有效期至 ${timeText(until)}`,
          })),
      )
    }),
  )

  app.post(
    '/mallapi/red/addRedPaper',
    forUser(async (c, user) => {
      const { orderId } = await c.req.parseBody()
      const { order } = orderBy(c, user, String(orderId))
      if (order.status !== '3') throw new Refusal('订单完成后才能发红包')
      // Asking again for the same order returns its existing batch. Going through batchesOf first
      // also makes the demo user's starting batches, so theirs are found and not doubled.
      const batch = batchesOf(c, user).find((one) => one.orderId === order.id) ?? add(c, user, order)
      return ok(c, batch.id)
    }),
  )

  app.post(
    '/mallapi/red/drawRedPaper',
    forUser(async (c, user) => {
      const { paperId } = await c.req.parseBody()
      const batch = found(
        batches(c).list.find((one) => one.id === paperId),
        '红包不存在',
      )
      if (batch.buyerId === user.id) throw new Refusal('不能领取自己发出的红包')
      if (batch.openedBy.includes(user.id)) throw new Refusal('您已领取过该红包')
      if (batch.until < Date.now()) throw new Refusal('红包已失效')
      if (batch.openedBy.length >= packets) throw new Refusal('红包已被领完')
      // No await stands between the checks above and this push, so two simultaneous requests can't
      // both take the last packet.
      batch.openedBy.push(user.id)
      moveBalance(c, user.id, worth, { type: balanceKinds.gift, desc: '好友红包' })
      return ok(c, true)
    }),
  )
}
export default calls
