/*
 * Carries a user's orders from placing to receipt, cancellation, deletion and refund. One purchase
 * can hold several orders: cancelling, deleting and changing the address concern the purchase,
 * while receiving and cancelling a service start from a single order. The routes for orders run in
 * `forUser` and read and change them mostly through `book`. Only the code picture is open without
 * a user.
 */
import { addressesOf } from '../addresses.ts'
import { isOfCourses } from '../courses.ts'
import { qrCode } from '../drawings/qrCode.ts'
import type { Calls } from '../index.ts'
import { refundOf } from '../orders/afterSales.ts'
import * as book from '../orders/book.ts'
import { place, type OrderRequest } from '../orders/placing.ts'
import { orderRecord, purchaseRecord, receiverOf } from '../orders/records.ts'
import { found } from '../refusal.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { homeProvince } from '../tenant/freight.ts'

/** An order's id or its number. */
const key = ':id{(MM)?[\\d-]+}'

/** The tag of such orders. */
const ofCourses = '4'

/**
 * orderType is text, and each value other than '1' falls to the page of virtual orders.
 */
const isOfThings = ({ order }: book.Entry) => order.orderType === '1'

/** The tab of what came to nothing holds what was given up and what was refunded. */
const hasStatus = ({ order }: book.Entry, status: string | undefined) =>
  !status || (status === '6' ? ['5', '6'] : [status]).includes(order.status)

const calls: Calls = (app) => {
  app.post(
    '/mallapi/orderinfo/new',
    forUser(async (c, user) => {
      const { id, orderNo, paidAt, orders } = place(c, user, await c.req.json<OrderRequest>())
      // `orderIds` lists the ids of the items, not of the orders, and each inner `orders` holds
      // one entry for the order itself.
      return ok(c, {
        id,
        orderNo,
        isPay: paidAt ? '1' : '0',
        orderIds: orders.flatMap(({ items }) => items.map((item) => item.id)),
        orders: orders.map((order) => ({
          id: order.id,
          orderNo: order.orderNo,
          salesPrice: order.amounts.salesPrice,
          orders: [{ id: order.id, orderNo: order.orderNo }],
        })),
      })
    }),
  )

  app.get(
    '/mallapi/orderinfo/page',
    forUser((c, user) => {
      const { status, appraisesStatus, orderTag } = c.req.query()
      // With tag 4 the test for courses replaces the one for things; another tag, or none, gives
      // things.
      const isAsked =
        orderTag === ofCourses ? ({ order }: book.Entry) => isOfCourses(order.items) : isOfThings
      return paged(
        c,
        book
          .ordersOf(c, user)
          .filter((entry) => isAsked(entry) && hasStatus(entry, status))
          .filter(({ order }) => !appraisesStatus || order.appraisesStatus === appraisesStatus)
          .map((entry) => orderRecord(c, user, entry)),
      )
    }),
  )
  app.get(
    '/mallapi/orderinfo/virtualOrder/page',
    forUser((c, user) =>
      paged(
        c,
        book
          .ordersOf(c, user)
          .filter((entry) => !isOfThings(entry) && hasStatus(entry, c.req.query('status')))
          .map((entry) => orderRecord(c, user, entry)),
      ),
    ),
  )
  /** By status; of what is done only what waits for a rating. */
  app.get(
    '/mallapi/orderinfo/countAll',
    forUser((c, user) => {
      // The keys are also the filter: a status such as '5' isn't among them and is skipped. A done
      // order, '3', counts only while its appraisesStatus is '0'. Starting from 0 gives each of
      // the four a number even without orders.
      const counts: Record<string, number> = { 0: 0, 1: 0, 2: 0, 3: 0 }
      for (const { order } of book.ordersOf(c, user).filter(isOfThings))
        if (order.status in counts && (order.status !== '3' || order.appraisesStatus === '0'))
          counts[order.status]!++
      return ok(c, counts)
    }),
  )

  // `key` takes digits and dashes with an optional MM in front, so words such as page or countAll
  // never count as an id.
  app.get(
    `/mallapi/orderinfo/${key}`,
    forUser((c, user) => {
      const asked = c.req.param('id')!
      const entry = book.ordersOf(c, user).find(({ order }) => order.id === asked || order.orderNo === asked)
      const purchase = book.purchaseBy(c, user, asked)
      // An order wins over a purchase, and if neither fits the answer is null, not a refusal as in
      // the cashier's route.
      return ok(c, entry ? orderRecord(c, user, entry) : purchase ? purchaseRecord(c, user, purchase) : null)
    }),
  )
  /** For the cashier and the page after it. */
  app.get(
    `/mallapi/order/${key}`,
    forUser((c, user) => {
      const purchase = book.purchaseBy(c, user, c.req.param('id')!)
      if (!purchase) return refuse(c, '订单不存在')
      return ok(c, {
        order: purchaseRecord(c, user, purchase),
        orderLogistics: receiverOf(purchase, user),
      })
    }),
  )
  app.get(
    '/mallapi/orderitem/:id',
    forUser((c, user) => {
      const items = book.ordersOf(c, user).flatMap(({ order }) => order.items)
      const item = items.find(({ id }) => id === c.req.param('id'))
      if (!item) return refuse(c, '订单中没有该商品')
      // One after-sales case can cover several lines, so it is listed as soon as one of them is
      // for this item.
      const listOrderRefunds = book
        .afterSalesOf(c, user)
        .filter(({ lines }) => lines.some((line) => line.item.id === item.id))
        .map(refundOf)
      return ok(c, { ...item, listOrderRefunds })
    }),
  )

  app.put(
    '/mallapi/orderinfo/cancel/:id',
    forUser((c, user) => {
      book.cancel(c, user, book.wholePurchase(c, user, c.req.param('id')!))
      return ok(c, true)
    }),
  )
  app.put(
    '/mallapi/orderinfo/receive/:id',
    forUser((c, user) => {
      book.receive(c, user, book.orderBy(c, user, c.req.param('id')!).order)
      return ok(c, true)
    }),
  )
  app.delete(
    '/mallapi/orderinfo/:id',
    forUser((c, user) => {
      // All orders of the purchase are checked before the first is marked, so a refusal leaves
      // nothing half deleted. They are only flagged, not taken out.
      const { orders } = book.wholePurchase(c, user, c.req.param('id')!)
      if (orders.some(({ status }) => status !== '5')) return refuse(c, '只能删除已取消的订单')
      for (const order of orders) order.deleted = true
      return ok(c, true)
    }),
  )

  // The address of an order that isn't paid yet.
  app.get(
    '/mallapi/orderinfo/orderLogistics/:id',
    forUser((c, user) => {
      // The id asked for is the receiver record's, and the answer is a list, empty if none fits.
      const receivers = book.purchasesOf(c, user).map((purchase) => receiverOf(purchase, user))
      return ok(
        c,
        receivers.filter(({ id }) => id === c.req.param('id')),
      )
    }),
  )
  app.post(
    '/mallapi/orderinfo/orderLogisticsSave',
    forUser(async (c, user) => {
      const { orderId, userAddressId } = await c.req.json<Record<string, string>>()
      const { purchase } = book.orderBy(c, user, orderId ?? '')
      const address = found(
        addressesOf(c, user).find(({ id }) => id === userAddressId),
        '该地址不存在',
      )
      // A paid purchase can change while at least one delivery is still ahead, and paid without
      // deliveries counts as over. An unpaid one isn't over, but it still needs an address to
      // replace.
      const isOver = purchase.paidAt && !purchase.deliveries.some(({ at }) => at > Date.now())
      if (isOver || !purchase.address) return refuse(c, '该订单不能修改地址')
      // Far means that the area codes lack the home province. If freight was charged, both
      // addresses must be on the same side of that line, because the amount isn't worked out again
      // here.
      const isFar = ({ areaCodes }: { areaCodes: string[] }) => !areaCodes.includes(homeProvince)
      if (purchase.amounts.freightPrice && isFar(address) !== isFar(purchase.address))
        return refuse(c, '新地址的运费不同，请取消后重新下单')
      // A new object is stored, so replacing fields of the user's address later doesn't reach the
      // purchase. The old recordId is kept, as it belongs to the purchase.
      purchase.address = { ...address, recordId: purchase.address.recordId }
      return ok(c, true)
    }),
  )

  // Services.
  app.put(
    '/mallapi/orderinfo/service/cancel',
    forUser(async (c, user) => {
      // The order is found by id or number. The message speaks of money only for an amount other
      // than 0: 50 does, while 0 or a missing amount doesn't.
      const { orderId, refundAmount } = await c.req.json<{ orderId: string; refundAmount?: number }>()
      const entry = book.ordersOf(c, user).find(({ order }) => [order.id, order.orderNo].includes(orderId))
      book.refundWhole(c, user, found(entry, '订单不存在').order, { amount: refundAmount })
      // The user is told of it in these words.
      return c.json({ code: 0, data: true, msg: Number(refundAmount) ? '已取消，款项会原路退回' : '已取消' })
    }),
  )
  /** What is shown at the shop. */
  app.get('/sandbox/code/:file', (c) =>
    c.body(qrCode(c.req.param('file').replace(/\.svg$/, '')), 200, {
      'Content-Type': 'image/svg+xml',
    }),
  )
}
export default calls
