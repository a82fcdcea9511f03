/*
 * Builds the demo user's past by running the ordinary pricing, purchase and status functions with
 * times counted back from `now`. Inside history, buy creates a purchase and the small helpers
 * after it pay, send, receive or complain about it, all filling the same two arrays. Ids and
 * numbers follow from the length of those arrays, so moving a call renumbers what comes after it.
 * None of this passes through book.ts's enter or pay, so no stock, points or coupons are taken for
 * it.
 */
import { groupBuys } from '../groupBuys.ts'
import { cycles, type Cycle } from '../tenant/cycles.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { demoAddresses, newUser } from '../tenant/users.ts'
import { apply, passAfterSales, sendBack, type AfterSales, type Application } from './afterSales.ts'
import { basketOf, type Line } from './basket.ts'
import { deliveriesOf } from './deliveries.ts'
import { giveUp, parcelOf, pay, receive, review, send } from './life.ts'
import { price, type Choices } from './pricing.ts'
import { purchaseOf, type Details, type Order, type Purchase } from './purchase.ts'

const hour = 3_600_000
const day = 24 * hour

/**
 * Pieces default to 1, and the variant is an index into the goods' skus, from 0. The name must
 * match the goods exactly, or buy fails on the missing entry.
 */
type Bought = [name: string, pieces?: number, variant?: number]

/** The shops' and the platform's activities, as the confirmation page would name them. */
function activitiesOf(lines: Line[]): Choices {
  // An activity with costType 1 is treated as the platform's and one with 2 as the shops'.
  const spus = lines.map(({ spu }) => spu)
  const paidBy = (payer: 1 | 2) =>
    spus.flatMap(({ marketActivities }) => marketActivities.filter(({ costType }) => costType === payer))
  const ofShops = [...paidBy(2), ...spus.flatMap(({ halfPrices }) => halfPrices)].map(({ id }) => id)
  // Each shop is paired with each shop activity without checking that they belong together: two
  // shops and three activities make six entries. Of the platform's activities only the first is
  // named, and it stays undefined if there is none.
  return {
    shopFullReductionSpu: [...new Set(spus.map(({ shopId }) => shopId))].flatMap((shopId) =>
      ofShops.map((fullReductionId) => ({ spuId: spus.map(({ id }) => id), shopId, fullReductionId })),
    ),
    platformFullReductionSpuId: paidBy(1)[0]?.id,
  }
}

/** The demo user's flowers have a number of their own, so that their order is found. */
export const subscriptionNumber = 900

/** The appointments that the demo user's orders have paid for. */
export const bookedVisits = [id('appointment', 1), id('appointment', 2)] as const

/** For measurements: so many finished orders more. */
const longHistory = Number(process.env.SANDBOX_ORDERS ?? 0)

/** What the demo user has bought so far: something for every tab of every list. Times count back from `now`. */
export function history(now: number): { purchases: Purchase[]; afterSales: AfterSales[] } {
  // purchasesOf compares user ids, so this history shows up only for a user with the same id as
  // the one made here.
  const user = newUser('13800138000')
  const [home] = demoAddresses(user)
  const purchases: Purchase[] = []
  const afterSales: AfterSales[] = []

  // Places a purchase `ago` milliseconds before `now`. Whatever `more` holds replaces the
  // defaults, such as the number or the payment deadline, and a marketId in it applies to all the
  // goods.
  function buy(ago: number, bought: Bought[], more: Partial<Details> & { marketId?: string } = {}): Purchase {
    const forPoints = more.orderMarketType === '4'
    const deliveryWay = more.deliveryWay ?? '1'
    const lines = basketOf(
      bought.map(([name, num = 1, variant = 0]) => {
        const spu = goods.find((one) => one.name === name)!
        return { spuId: spu.id, skuId: spu.skus[variant]!.id, num, marketId: more.marketId }
      }),
      forPoints,
    )
    // With no coupons, points or labour to spend, only activities lower the price; the area codes
    // matter for far freight.
    const buyer = {
      coupons: [],
      point: 0,
      labour: { gold: 0, sliver: 0, copper: 0 },
      areaCodes: home!.areaCodes,
    }
    const at = now - ago
    const purchase = purchaseOf(lines, price(lines, { ...activitiesOf(lines), deliveryWay }, buyer), {
      userId: user.id,
      number: purchases.length + 1,
      at,
      payBy: at + hour / 2,
      address: deliveryWay === '2' ? null : home,
      buyersPhone: deliveryWay === '2' ? user.phone : '',
      ...more,
      deliveryWay,
    })
    purchases.unshift(purchase)
    return purchase
  }

  /** Paid, and then nothing happens by itself for a while. */
  function paid(purchase: Purchase, way = '1') {
    pay(purchase, way, purchase.createdAt + 40_000)
    // Replaces the due time that paying has set, so that the order keeps its status for a day
    // after the world starts.
    for (const order of purchase.orders) order.next = now + day
    return purchase
  }
  const sent = (purchase: Purchase, later?: string[]) => {
    for (const order of purchase.orders) send(purchase, order, purchase.createdAt + 3 * hour, later)
    return purchase
  }
  // `after` counts from the purchase, not from the sending, so it should be longer than the 3
  // hours that sending takes and shorter than the purchase's age.
  const received = (purchase: Purchase, appraisesStatus: '0' | '1', after = 2 * day) => {
    for (const order of sent(paid(purchase)).orders) {
      receive(order, purchase.createdAt + after)
      order.appraisesStatus = appraisesStatus
    }
    return purchase
  }

  /** A request on the first line of an order. */
  function complain(order: Order, ago: number, about: Partial<Application>): AfterSales {
    // Asks for one piece unless `about` says otherwise.
    const [item] = order.items
    const record = apply(
      order,
      {
        items: [{ itemId: item!.id, num: 1 }],
        type: 1,
        applyAmount: '',
        freightAmount: '',
        reason: '个人原因',
        remark: '',
        photos: [],
        goesBack: false,
        ...about,
      },
      id('afterSales', afterSales.length + 1),
      now - ago,
    )
    afterSales.unshift(record)
    return record
  }
  // By default time moves just to the moment the record is waiting for. The default is read anew
  // at each call, so a second call can take the next step. The result of passAfterSales is
  // dropped, so no refund is booked.
  const answered = (record: AfterSales, at = record.next) => {
    passAfterSales(record, at)
    return record
  }

  /** Flowers every Saturday, some of which have come. */
  function subscribe(ago: number, { cycleMarketPkgs, spuId }: Cycle) {
    const [, pack] = cycleMarketPkgs
    const purchase = paid(
      buy(ago, [[goods.find((spu) => spu.id === spuId)!.name]], {
        number: subscriptionNumber,
        marketId: pack!.id,
        deliveries: deliveriesOf(pack!.id, now - ago, 6),
        userMessage: '花请放在门口的木架上',
      }),
    )
    const [order] = purchase.orders
    // The dates ascend, so those already past are the first ones, and each parcel gets the same
    // index as its delivery. deliveryState relies on that match. Each parcel is dated a day before
    // its delivery.
    for (const { at } of purchase.deliveries.filter((one) => one.at < now))
      order!.parcels.push(parcelOf(order!, [order!.items[0]!.id], at - day))
    // Due only ten days after the last delivery, so the order doesn't finish by itself while
    // flowers are still to come.
    Object.assign(order!, { status: '2', next: purchase.deliveries.at(-1)!.at + 10 * day })
  }

  // The oldest first.
  for (let number = longHistory; number > 0; number--)
    received(buy((100 + number) * day, [[goods[number % 60]!.name]]), '1')
  received(buy(96 * day, [['长绒棉浴巾三件套'], ['大豆蜡香薰蜡烛 200g', 2, 1]]), '1')
  received(buy(61 * day, [['明前龙井 2026 春茶', 2]]), '1')
  // A service is received without being sent, here a week after the purchase.
  paid(buy(45 * day, [['手部护理与修甲']], { deliveryWay: '2' })).orders.forEach((order) =>
    receive(order, now - 38 * day),
  )
  const chair = received(buy(33 * day, [['白蜡木单人休闲椅']]), '1').orders[0]!
  // passAfterSales sees the remark 驳回 (rejected); the buyer's words replace it only after the
  // answer, so the two steps can't be swapped.
  answered(complain(chair, 30 * day, { remark: '驳回' })).remark = '坐垫颜色比照片深，想换一张'
  giveUp(buy(21 * day, [['启蒙图形积木 30 块']]), now - 21 * day + hour)

  const towels = received(
    buy(12 * day, [
      ['燕麦身体乳 400ml', 2],
      ['滋润护手霜 60g', 2],
    ]),
    '0',
    3 * day,
  ).orders[0]!
  const back = answered(
    complain(towels, 8 * day, { type: 2, goesBack: true, reason: '供应商原因', remark: '泵头漏液' }),
  )
  sendBack(back, { company: '顺丰速运', no: 'SF1399206041877' }, now - 7 * day)
  // The second answer, after the goods have gone back. The lamp's request below gets only the
  // first one and stops before the return.
  answered(back)

  const lamp = received(buy(6 * day, [['蘑菇台灯 三档暖光'], ['布面方格手账本 A5', 2]]), '0').orders[0]!
  answered(complain(lamp, 2 * day, { type: 2, goesBack: true, remark: '灯罩有一道划痕' }))
  received(buy(5 * day, [['手绘缠枝盖碗 150ml']]), '0')

  paid(buy(4 * day, [['木棉徽章 三枚装']], { orderMarketType: '4' }), '')
  sent(paid(buy(3 * day, [['采购优选 静音壁钟']])))
  const parcels = paid(
    buy(2 * day, [['粗陶马克杯 350ml 双色釉', 2], ['青釉饭碗对装 配木筷'], ['珐琅铸铁锅 22cm']]),
  )
  // The pot is the third line of the first order and is held back for another parcel, which needs
  // all three goods to be in that one order.
  const [, , pot] = parcels.orders[0]!.items
  sent(parcels, [pot!.id])
  sent(paid(buy(30 * hour, [['海盐黄油卷 6 枚', 2], ['陈皮红豆饼 8 枚']], { deliveryWay: '2' })))
  sent(paid(buy(2 * hour, [['春日芍药混搭花束']], { deliveryWay: '3' })))

  const booked = { deliveryWay: '2', ext1: JSON.stringify({ isAppoint: 1 }) }
  paid(buy(26 * hour, [['深层补水护理 60 分钟']], booked)).orders[0]!.subscribeNo = bookedVisits[0]
  paid(buy(25.5 * hour, [['肩颈舒缓按摩 45 分钟']], { deliveryWay: '2' }))
  paid(buy(25 * hour, [['周末花艺体验课']], { deliveryWay: '2' }))
  const [, groupBuy] = groupBuys
  // The group id is set by hand because life's pay, unlike the one in book.ts, joins no group.
  paid(
    buy(hour, [[groupBuy!.name, 1, variantOf(groupBuy!)]], {
      marketId: groupBuy!.id,
      orderMarketType: '2',
      group: { grouponId: groupBuy!.id, groupId: id('other', 6100) },
    }),
  )
  // Paid with way '3', which refund in book.ts returns to the balance. Only the first shop's order
  // is sent, so the two parts differ in status.
  const twoShops = paid(buy(20 * hour, [['凤凰单丛 蜜兰香'], ['棉麻条纹抱枕 45×45cm', 2]]), '3')
  send(twoShops, twoShops.orders[0]!, now - 3 * hour)
  const refunding = paid(buy(18 * hour, [['厚帆布手提袋', 2]])).orders[0]!
  // Keeps the request unanswered for a day, as paid does for orders.
  complain(refunding, hour, { remark: '想换一个颜色' }).next = now + day

  const transfer = buy(5 * hour, [['街坊合伙人开店礼包']])
  review(transfer, '', now - 4 * hour)
  for (const order of transfer.orders) order.next = now + day

  // The usual half hour from the purchase would leave only ten minutes here, so the deadline is
  // counted from `now`.
  buy(20 * 60_000, [['肩颈舒缓按摩 45 分钟']], { deliveryWay: '2', payBy: now + hour })
  buy(
    12 * 60_000,
    [['榉木砧板与主厨刀'], ['小种红茶 桂圆香', 2], ['抱抱熊安抚玩偶 40cm'], ['启蒙图形积木 30 块']],
    { payBy: now + 1.5 * hour, userMessage: '乔迁用，麻烦一起送到' },
  )
  buy(3 * 60_000, [['烟酰胺透亮精华', 1, 1]], { payBy: now + hour / 2 })

  subscribe(26 * day, cycles[0]!)
  paid(buy(2.5 * hour, [['肩颈舒缓按摩 45 分钟']], booked)).orders[0]!.subscribeNo = bookedVisits[1]

  // Sorting is needed because the subscription is 26 days old but is added near the end. The
  // after-sales records aren't sorted, so the complaints above must stay oldest first.
  return { purchases: purchases.toSorted((a, b) => b.createdAt - a.createdAt), afterSales }
}

/**
 * buy wants an index, while a group buy names its variant by id. The variant has to be the right
 * one, since priceUnder gives the group price to that sku alone.
 */
const variantOf = ({ spuId, skuId }: (typeof groupBuys)[number]) =>
  goods.find(({ id }) => id === spuId)!.skus.findIndex(({ id }) => id === skuId)
