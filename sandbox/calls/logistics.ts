/*
 * Shows what has been sent and where it is. One route splits an order's items by parcel, another
 * follows a single parcel, and an operation answers for orders of the outside platform. No trace
 * is stored: traceOf works it out from sentAt and the clock at each request, so a parcel moves on
 * simply as time passes.
 */
import type { Calls, Operations } from '../index.ts'
import { prizeParcel } from '../lotteries.ts'
import * as book from '../orders/book.ts'
import type { Item, Parcel } from '../orders/purchase.ts'
import { ok, refuse, routerOk } from '../reply.ts'
import { forUser } from '../session.ts'
import { timeText } from '../tenant/time.ts'

/** Stations on the way, by the minutes after the parcel was sent. */
const stations: [minutes: number, text: string][] = [
  [0, '【广州市】商家已发货，快递员林师傅正在上门取件'],
  [25, '【广州市】快件已从越秀东山营业点发出，下一站广州转运中心'],
  [190, '【广州市】快件已到达广州转运中心'],
  [1100, '【广州市】快件已到达您附近的营业点，正在安排派送'],
  [1300, '【广州市】快递员黄师傅正在派送，电话 13560021187，请保持畅通'],
]

/**
 * A parcel sent 200 minutes ago has passed the stations at 0, 25 and 190, which are listed newest
 * first. The trace follows the order of the table, so new stations must keep the minutes rising.
 */
const traceOf = ({ sentAt }: Pick<Parcel, 'sentAt'>) =>
  stations
    .map(([minutes, logisticsInformation]) => ({ at: sentAt + minutes * 60_000, logisticsInformation }))
    .filter(({ at }) => at <= Date.now())
    .toReversed()
    .map(({ at, logisticsInformation }) => ({ logisticsTime: timeText(at), logisticsInformation }))

const goodsOf = ({ picUrl, spuName, specInfo }: Item) => ({ picUrl, spuName, skuInfo: specInfo })

const calls: Calls = (app) => {
  app.get(
    '/mallapi/orderinfo/logistics/detail/:id',
    forUser((c, user) => {
      const { items, parcels } = book.orderBy(c, user, c.req.param('id')!).order
      // Items in no parcel are listed as not yet sent, so an order without parcels puts all its
      // items there.
      const sent = parcels.flatMap(({ itemIds }) => itemIds)
      return ok(c, {
        sendGoodsSpuInfo: parcels.map(({ id, company, no, itemIds }) => ({
          logisticsOrderId: id,
          logisticsName: company,
          logisticsNo: no,
          spuList: items.filter((item) => itemIds.includes(item.id)).map(goodsOf),
        })),
        noSendGoodsSpuInfo: { spuList: items.filter(({ id }) => !sent.includes(id)).map(goodsOf) },
      })
    }),
  )
  app.get(
    '/mallapi/orderinfo/getOrderLogisticsDetail/:id',
    forUser((c, user) => {
      const parcels = book.ordersOf(c, user).flatMap(({ order }) => order.parcels)
      // The id names a parcel, not an order. The parcels of the user's orders are searched first,
      // then their prizes.
      const asked = c.req.param('id')!
      const parcel = parcels.find(({ id }) => id === asked) ?? prizeParcel(c, user, asked)
      if (!parcel) return refuse(c, '该包裹不存在')
      return ok(c, { logisticsName: parcel.company, logisticsNo: parcel.no, details: traceOf(parcel) })
    }),
  )
}
export default calls

export const operations: Operations = {
  course: {
    /** The outside procurement platform brings its parcels up to date; it knows its own orders only. */
    'GoodsMarket.OrderTrack': (c, { outTradeNo }: { outTradeNo?: string }) =>
      outTradeNo?.startsWith('MM') ? routerOk(c, true) : refuse(c, '订单不存在', -1),
  },
}
