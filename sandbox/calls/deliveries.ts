/*
 * Shows a user's scheduled deliveries by day or by order and lets them pause, resume or move one.
 * The routes start from scheduled, which pairs each delivery with a record built for the client.
 * Checks read the record, while changes are written to the delivery, because records are built
 * anew for each request.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import * as book from '../orders/book.ts'
import { dayKey, deliveryState, weekday } from '../orders/deliveries.ts'
import { receiverOf } from '../orders/records.ts'
import { found } from '../refusal.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { timeText } from '../tenant/time.ts'
import type { User } from '../tenant/users.ts'

/** The deliveries of what the user has paid for, by their order and in their order. */
const scheduled = (c: Context, user: User) =>
  book
    .ordersOf(c, user)
    .filter(({ purchase }) => purchase.paidAt)
    .flatMap(({ purchase, order }) =>
      purchase.deliveries.map((delivery, place) => {
        const state = deliveryState(purchase, order, place, Date.now())
        // These three states leave a delivery open to change; the PUT route refuses the others
        // through allowDelay.
        const isOpen = ['1', '4', '5'].includes(state)
        const { userName, telNum } = receiverOf(purchase, user)
        const [item] = order.items
        // The last nine digits of the order id times 100 plus the place: an ending of 000000123
        // and place 4 give 12304. Beyond 100 deliveries in an order, numbers would run into those
        // of the next.
        const record = {
          id: id('delivery', Number(order.id.slice(-9)) * 100 + place),
          orderId: order.id,
          orderNo: order.orderNo,
          logisticsOrderId: order.parcels[place]?.id ?? null,
          deliveryState: state,
          shouldDeliveryTime: timeText(delivery.at),
          dayofweek: weekday(delivery.at),
          spuName: item!.spuName,
          spuImage: item!.picUrl,
          userName,
          userPhone: telNum,
          allowDelay: isOpen,
          modifyAddressRule: isOpen ? 1 : 2,
        }
        return { delivery, record }
      }),
    )

const calls: Calls = (app) => {
  app.get(
    '/mallapi/deliverySchedule/getDay',
    forUser((c, user) => {
      const [first = '', last = ''] = (c.req.query('dateRange') ?? '').split(',')
      if (![first, last].every((day) => /^\d{4}-\d\d-\d\d$/.test(day))) return refuse(c, '日期格式有误')
      const days = scheduled(c, user).map(({ delivery }) => dayKey(delivery.at))
      // Days written as year, month and day sort as text in calendar order. Both ends are
      // included, and a range given backwards yields an empty list.
      return ok(c, [...new Set(days)].filter((day) => day >= first && day <= last).toSorted())
    }),
  )
  app.get(
    '/mallapi/deliverySchedule/order/page',
    forUser((c, user) => {
      // An orderId outranks the day.
      const { day, orderId } = c.req.query()
      return paged(
        c,
        scheduled(c, user)
          .map(({ record }) => record)
          .filter((one) =>
            orderId ? one.orderId === orderId : one.shouldDeliveryTime.startsWith(`${day} `),
          ),
      )
    }),
  )
  app.put(
    '/mallapi/deliverySchedule',
    forUser(async (c, user) => {
      const asked = await c.req.json<{
        id?: string
        deliveryState?: number
        shouldDeliveryTime?: string
      }>()
      // The search covers only the user's own paid orders, so someone else's delivery counts as
      // not existing.
      const { delivery, record } = found(
        scheduled(c, user).find((one) => one.record.id === asked.id),
        '该配送不存在',
      )
      if (!record.allowDelay) return refuse(c, '该期已发货，不能修改')
      if (asked.deliveryState === 5) {
        if (delivery.change === 'paused') return refuse(c, '该期已暂停')
        delivery.change = 'paused'
        return ok(c, true)
      }
      if (asked.deliveryState === 1) {
        // Resuming keeps the delivery's time, so it works only while that time lies ahead.
        if (!(delivery.at > Date.now())) return refuse(c, '收货时间已过，请重新选择')
        delivery.change = undefined
        return ok(c, true)
      }
      const time = asked.shouldDeliveryTime ?? ''
      if (!/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(time)) return refuse(c, '请选择收货时间')
      const at = new Date(time.replace(' ', 'T')).getTime()
      // The pattern checks only the form. A month of 13 passes it but becomes NaN, and the negated
      // comparison refuses that along with past times.
      if (!(at > Date.now())) return refuse(c, '收货时间已过，请重新选择')
      Object.assign(delivery, { at, change: 'moved' })
      return ok(c, true)
    }),
  )
}
export default calls
