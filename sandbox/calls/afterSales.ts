/*
 * Takes a user through returns and refunds: what can be refunded, the application, the shop's
 * address, and the parcel sent back. Orders of food are looked up first and refunded whole at
 * once; other orders get a record from `apply`, which is then added to the book. Later calls find
 * that record by its id, for the shop's address and the parcel's number. The handlers check the
 * request before anything is changed.
 */
import { foodOrderBy, foodOrderRecord, refundFood } from '../foodOrders.ts'
import type { Calls } from '../index.ts'
import { afterSalesRecord, apply, refundLimits, sendBack, type Wanted } from '../orders/afterSales.ts'
import * as book from '../orders/book.ts'
import { afterSalesOffered } from '../orders/life.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { shopById } from '../tenant/shops.ts'

interface Request {
  orderId: string
  orderItems: { orderItemId: string; num: number }[]
  afterSalesType: number
  applyAmount: number | string
  refundsFreightAmount: number | string
  afterReason: string
  afterSaleRemark?: string
  afterSalesPhoto?: string[]
  returnOrNot?: boolean
}

/**
 * Serves both the search by name and the check in `sendGoods`, so a company that is missing here
 * cannot be used for a return.
 */
const companies = [
  ['SF', '顺丰速运'],
  ['ZTO', '中通快递'],
  ['YTO', '圆通速递'],
  ['YD', '韵达快递'],
  ['STO', '申通快递'],
  ['JD', '京东物流'],
  ['JTSD', '极兔速递'],
  ['EMS', '中国邮政'],
].map(([companyCode, companyName]) => ({ companyCode: companyCode!, companyName: companyName! }))

const calls: Calls = (app) => {
  app.post(
    '/mallapi/afterSales/computeRefundAmount',
    forUser(async (c, user) => {
      const { orderId, items } = await c.req.json<{ orderId: string; items: Wanted[] }>()
      const meal = foodOrderBy(c, user, orderId)
      // A meal is refunded without its freight, which is reported apart.
      if (meal) {
        const { paymentPrice, freightPrice } = foodOrderRecord(meal)
        // Subtracting decimals leaves a residue, as 0.3 - 0.1 gives 0.19999999999999998; rounding
        // to two places makes it 0.2.
        const maxRefundAmount = Number((paymentPrice - freightPrice).toFixed(2))
        return ok(c, { maxRefundAmount, maxRefundFreightAmount: freightPrice })
      }
      return ok(c, refundLimits(book.orderBy(c, user, orderId).order, items))
    }),
  )
  app.post(
    '/mallapi/afterSales',
    forUser(async (c, user) => {
      const asked = await c.req.json<Request>()
      const meal = foodOrderBy(c, user, asked.orderId)
      if (meal) {
        // With three lines in the meal, a request that names two is refused.
        if (asked.orderItems.length < meal.lines.length) return refuse(c, '外卖订单请整单申请退款')
        refundFood(c, meal)
        return ok(c, true)
      }
      const { order } = book.orderBy(c, user, asked.orderId)
      // Two conditions: something must be on offer for the order at this moment, and it must be
      // the kind asked for. The first test also stops a request whose type is as empty as the
      // offer.
      if (
        !afterSalesOffered(order, Date.now()) ||
        afterSalesOffered(order, Date.now()) !== asked.afterSalesType
      )
        return refuse(c, '该订单不能申请此类售后')
      if (!['个人原因', '供应商原因'].includes(asked.afterReason)) return refuse(c, '请选择售后原因')
      const items = asked.orderItems.map(({ orderItemId, num }) => ({ itemId: orderItemId, num }))
      // Lines that still have units to refund: 2 bought and 1 refunded counts, 2 and 2 does not.
      const left = order.items.filter(({ quantity, refundNum }) => refundNum < quantity)
      // Just status 13 demands the whole order. If it has three lines and one is fully refunded,
      // the request must name two.
      const whole = order.status !== '13' || items.length === left.length
      if (!whole) return refuse(c, '拼团中的订单只能整单退款')
      // Any type other than 2 is treated as 1. The id is drawn from the book beforehand, because
      // `apply` is not given the context.
      const record = apply(
        order,
        {
          items,
          type: asked.afterSalesType === 2 ? 2 : 1,
          applyAmount: asked.applyAmount,
          freightAmount: asked.refundsFreightAmount,
          reason: asked.afterReason,
          remark: asked.afterSaleRemark ?? '',
          photos: asked.afterSalesPhoto ?? [],
          goesBack: Boolean(asked.returnOrNot),
        },
        book.newAfterSalesId(c),
        Date.now(),
      )
      // Puts the record in the book, where the list, the address call and `sendGoods` look for it.
      book.addAfterSales(c, record)
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/afterSales/order',
    forUser((c, user) => {
      // Query values are text, hence the `String` around the numbers below. A filter that is
      // absent lets everything through.
      const { afterSalesType, refundStatus } = c.req.query()
      return paged(
        c,
        book
          .afterSalesOf(c, user)
          .filter(({ type }) => !afterSalesType || String(type) === afterSalesType)
          .filter(({ status }) => !refundStatus || String(status) === refundStatus)
          .map(afterSalesRecord),
      )
    }),
  )

  app.get(
    '/mallapi/shopAfterSalesAddress/:id',
    forUser((c, user) => {
      // The path leads from the record to its order and from there to the shop. Both lookups are
      // made with the user.
      const { orderId } = book.afterSalesBy(c, user, c.req.param('id')!)
      const { name, phone, province, city, area, address } = shopById(
        book.orderBy(c, user, orderId).order.shopId,
      )!
      return ok(c, {
        id: id('other', 950),
        userName: `${name} 售后组`,
        userPhone: phone,
        province,
        city,
        area,
        address,
      })
    }),
  )
  app.get('/mallapi/expressCompany/select', (c) =>
    ok(
      c,
      companies.filter(({ companyName }) => companyName.includes(c.req.query('companyName') ?? '')),
    ),
  )
  app.post(
    '/mallapi/afterSales/sendGoods',
    forUser(async (c, user) => {
      const { afterSalesId, logisticsName, logisticsCode, logisticsNo } =
        await c.req.json<Record<string, string>>()
      const record = book.afterSalesBy(c, user, afterSalesId ?? '')
      // The code must be one from the list, while the name is stored as it was sent and is not
      // compared with the code.
      if (
        !logisticsName ||
        !logisticsNo ||
        !companies.some(({ companyCode }) => companyCode === logisticsCode)
      )
        return refuse(c, '物流信息有误')
      sendBack(record, { company: logisticsName, no: logisticsNo }, Date.now())
      return ok(c, true)
    }),
  )

  /** A whole line at once. */
  app.post(
    '/mallapi/orderrefunds',
    forUser(async (c, user) => {
      const { orderItemId, status, refundReson } = await c.req.json<Record<string, string>>()
      const { order } = book.entryOfItem(c, user, orderItemId ?? '')
      // `entryOfItem` has found the order by this very line, so the line is expected to be there.
      const item = order.items.find(({ id }) => id === orderItemId)!
      // The reason is free text of 1 to 40 characters here, not one of the two fixed reasons of
      // the other call.
      if (!refundReson || refundReson.length > 40) return refuse(c, '请输入退款原因')
      if (!afterSalesOffered(order, Date.now())) return refuse(c, '该订单不能申请售后')
      // Asks for all that is left of the line: 3 bought and 1 refunded gives 2. Status 2 sets both
      // the type and the flag that the goods go back.
      const record = apply(
        order,
        {
          items: [{ itemId: item.id, num: item.quantity - item.refundNum }],
          type: status === '2' ? 2 : 1,
          applyAmount: '',
          freightAmount: '',
          reason: '',
          remark: refundReson,
          photos: [],
          goesBack: status === '2',
        },
        book.newAfterSalesId(c),
        Date.now(),
      )
      book.addAfterSales(c, record)
      return ok(c, true)
    }),
  )
}
export default calls
