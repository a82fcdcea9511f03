// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sandbox } from '../index.ts'
import { groupBuys } from '../groupBuys.ts'
import { cycles } from '../tenant/cycles.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { pace } from './life.ts'
import type { Price } from './pricing.ts'
import type { orderRecord } from './records.ts'

/**
 * Goes into the sandbox cookie, so that each test calls under a name of its own and doesn't build
 * on the orders of the one before.
 */
let world = 0
beforeEach(() => {
  world++
  // Fakes nothing but the date. Real timers keep running, so awaited requests still finish, while
  // the clock stands still until `pass` moves it.
  vi.useFakeTimers({ toFake: ['Date'] })
})
afterEach(() => void vi.useRealTimers())

/**
 * Moves the clock without firing anything; a test has to ask the server again to see what the time
 * has changed.
 */
const pass = (ms: number) => vi.setSystemTime(Date.now() + ms)

/**
 * The tests expect code 0 for what was done and 1 for what was refused, with the reason in `msg`.
 */
interface Reply<T> {
  code: number
  msg: string
  data: T
}

/**
 * Goes straight to the app, with no server listening. The session says who asks and the cookie in
 * which sandbox, so a test can be a stranger in the same world.
 */
async function call<T>(method: string, path: string, body?: unknown, session = 'demo'): Promise<Reply<T>> {
  const reply = await sandbox.request(path, {
    method,
    headers: { 'third-session': session, cookie: `sandbox=unit${world}`, 'content-type': 'application/json' },
    body: body === undefined ? undefined : JSON.stringify(body),
  })
  // A cast and no check: a wrong `T` shows up only when an expectation fails.
  return (await reply.json()) as Reply<T>
}
const get = <T>(path: string, session?: string) => call<T>('GET', `/mallapi/${path}`, undefined, session)
const post = <T>(path: string, body?: unknown, session?: string) =>
  call<T>('POST', `/mallapi/${path}`, body, session)

/**
 * Taken from the function that builds the record, so a field renamed there breaks these tests when
 * types are checked.
 */
type Order = ReturnType<typeof orderRecord>
/**
 * Asks for 50 on a page, so that the sums and searches below see more than a short first page.
 */
const ordersIn = async (query: string) =>
  (await get<{ records: Order[] }>(`orderinfo/page?size=50&${query}`)).data.records
const orderNow = async (orderId: string) => (await get<Order>(`orderinfo/${orderId}`)).data
/**
 * In yuan, and outside `/mallapi/`, which is why it doesn't use `get`.
 */
const balance = async () =>
  (await call<{ current: number }>('GET', `/das/${id('user', 13800138000)}/yue/summary`)).data.current

const spuNamed = (name: string) => goods.find((spu) => spu.name === name)!

/**
 * Spread before a test's own choices, so any of them can replace the delivery or the address.
 */
const home = { deliveryWay: '1', userAddressId: id('address', 1) }
function askPrice(
  name: string,
  num: number,
  choices: Record<string, unknown> & { marketId?: string; skuId?: string } = {},
) {
  const { id: spuId, skus } = spuNamed(name)
  // Takes the first variant unless the test names one, as the group buy does.
  const { marketId, skuId = skus[0]!.id } = choices
  return post<Price>('orderinfo/computePrice', {
    ...home,
    ...choices,
    skuItems: [{ spuId, skuId, num, marketId }],
  })
}

/** What the confirmation page sends: the server's priced items under the order's names. */
async function placeOrder(name: string, num: number, more = {}) {
  // Prices first, because an order is refused unless it repeats the server's amounts. A test that
  // expects a refusal from placing must therefore still get through pricing.
  const { data } = await askPrice(name, num, more)
  // `more` comes last and can override even the total, which is how a changed price is tested.
  return post<{ id: string; orderNo: string; isPay: string }>('orderinfo/new', {
    skus: data.skuItems.map((item) => ({ ...item, quantity: item.num, paymentPrice: item.payAmount })),
    paymentPrice: data.payAmount,
    platformCouponId: data.userPlatformCouponId,
    ...home,
    ...more,
  })
}

/**
 * Pays an order by phone unless `more` says otherwise; payType '3' draws on the balance instead.
 */
const payRequest = (outTradeNo: string, amount: number, more = {}) => ({
  outTradeNo,
  amount,
  payType: '1',
  tradeType: 'APP',
  scene: 'ORDER',
  subScene: '',
  ...more,
})
const isPaid = async (orderNo: string) => (await post<boolean>(`pay/doQuery/${orderNo}`)).data

/** The phone's part: the user agrees, and the provider hears of it. */
async function payByPhone(orderNo: string, amount: number, more = {}) {
  // Gives true or false for what the notification reported, or the message if the payment couldn't
  // even start. Callers compare with the exact value, since a message is truthy too.
  const { data, msg } = await post<{ notifyUrl: string }>('pay/doGo', payRequest(orderNo, amount, more))
  if (!data) return msg
  // The provider calls without a user's session; the cookie alone leads it to the right sandbox.
  const reply = await sandbox.request(data.notifyUrl, {
    method: 'POST',
    headers: { cookie: `sandbox=unit${world}` },
  })
  return ((await reply.json()) as { paid: boolean }).paid
}

test('the demo user has something under every tab, and all amounts add up', async () => {
  const tabs = [
    'status=0',
    'status=9',
    'status=1',
    'status=2',
    'status=3&appraisesStatus=0',
    'status=3',
    'status=6',
  ]
  // The tab is passed as the message, so a failure names the one that is empty.
  for (const tab of tabs) expect((await ordersIn(tab)).length, tab).toBeGreaterThan(0)
  for (const status of ['0', '11', '3'])
    expect(
      (await get<{ records: [] }>(`orderinfo/virtualOrder/page?status=${status}`)).data.records.length,
    ).toBeGreaterThan(0)
  for (const type of [1, 2])
    expect(
      (await get<{ records: [] }>(`afterSales/order?afterSalesType=${type}`)).data.records.length,
    ).toBeGreaterThan(0)

  const orders = await ordersIn('')
  const kinds = orders.map(({ orderMarketType }) => orderMarketType)
  // Group buys are '2' and orders for points '4', the same marks that the orders placed below
  // carry.
  expect(kinds).toEqual(expect.arrayContaining(['2', '4']))
  const parents = orders.map(({ parentId }) => parentId).filter(Boolean)
  // The first parent found must have exactly three orders, which shows a purchase that was split.
  expect(parents.filter((one) => one === parents[0])).toHaveLength(3)

  for (const order of orders) {
    const off =
      order.paymentCouponPrice +
      order.shopFullDecrement +
      order.platformDiscountAmount +
      order.platformFullDecrement +
      order.paymentPointsPrice
    // Compared to five decimals, because amounts in yuan are floats and their sums may be off by a
    // trace.
    expect(order.salesPrice + order.freightPrice - off).toBeCloseTo(order.paymentPrice, 5)
    const lines = order.listOrderItem.reduce((all, { paymentPrice }) => all + paymentPrice, 0)
    // The lines carry their share of every reduction but not the freight, so that is added back.
    expect(lines + order.freightPrice).toBeCloseTo(order.paymentPrice, 5)
  }
})

test('an order is priced, paid once, sent, received and rated', async () => {
  // Asks for coupons that fit these goods and takes the first; the amounts below depend on its
  // being worth 30 yuan.
  const { records } = (
    await post<{ records: { couponUser: { id: string } }[] }>('couponinfonew/beforeorder/list', {
      belongFlag: 1,
      spus: [{ spuId: spuNamed('珐琅铸铁锅 22cm').id }],
    })
  ).data
  const coupon = { userPlatformCouponId: records[0]!.couponUser.id }
  const { data } = await placeOrder('珐琅铸铁锅 22cm', 1, coupon)
  // Placing the order has already used the coupon up, before anything is paid.
  expect((await askPrice('珐琅铸铁锅 22cm', 1, coupon)).msg).toMatch('已使用')

  // Paying 1 yuan towards 339 is refused outright and must leave the order unpaid.
  expect((await post('pay/doGo', payRequest(data.orderNo, 1))).msg).toBe('支付金额与订单不符')
  expect(await isPaid(data.orderNo)).toBe(false)
  // 369 for the pot less 30 by the coupon.
  expect(await payByPhone(data.orderNo, 339)).toBe(true)
  expect(await isPaid(data.orderNo)).toBe(true)
  expect(await payByPhone(data.orderNo, 339)).toBe('订单已支付，请勿重复付款')

  expect((await orderNow(data.id)).status).toBe('1')
  // Can't be received while it still waits to be sent.
  expect((await call('PUT', `/mallapi/orderinfo/receive/${data.id}`)).code).toBe(1)
  // Exactly the time due is enough, as `passTime` waits only while `now` is less than `next`.
  pass(pace.send)
  const { status, logisticsIds } = await orderNow(data.id)
  expect([status, logisticsIds.length]).toEqual(['2', 1])
  await call('PUT', `/mallapi/orderinfo/receive/${data.id}`)
  const [item] = (await orderNow(data.id)).listOrderItem
  const rating = [
    { orderItemId: item!.id, goodsScore: 5, serviceScore: 5, logisticsScore: 4, content: '好用' },
  ]
  expect((await post('goodsappraises', rating)).code).toBe(0)
  // The same rating again is refused, so an item is rated once.
  expect((await post('goodsappraises', rating)).code).toBe(1)
  expect(await orderNow(data.id)).toMatchObject({ status: '3', appraisesStatus: '1' })
})

/**
 * A number where `home` has a string, so the table also covers clients that send one. The
 * undefined address is dropped from the JSON.
 */
const collected = { deliveryWay: 2, userAddressId: undefined }
const forPoints = { isIntegralOrder: true, orderMarketType: '4' }
const [groupBuy] = groupBuys
const [weekly] = cycles
/**
 * One empty answer will do: the order is checked for the right form and for having any answers,
 * not for what they say.
 */
const engraved = { remarkGroupId: id('other', 8001), remarkItems: [{}] }

// `price` is the amount to pay or, for an order that is refused, the message expected; such rows
// have no statuses. `status` is expected once paid and `later` after the time it takes to send. A
// group also fills in 30 seconds, so the group buy has only got to '1' by then, while goods are at
// '2'. Services and cards stay where payment put them.
test.each<
  [what: string, name: string, more: object, price: number | string, status?: string, later?: string]
>([
  ['goods for points', '木棉徽章 三枚装', forPoints, 0, '1', '2'],
  ['goods for points and cash', '随行茶杯 便携装', forPoints, 19.9, '1', '2'],
  ['a service', '手部护理与修甲', collected, 88, '11', '11'],
  ['a service by post', '手部护理与修甲', {}, '服务与卡券请到店使用，无需配送'],
  ['a card', '素白四季护理卡', collected, 688, '3', '3'],
  [
    'a group buy',
    groupBuy!.name,
    { marketId: groupBuy!.id, skuId: groupBuy!.skuId, orderMarketType: 2, relationId: '' },
    groupBuy!.grouponPrice,
    '13',
    '1',
  ],
  [
    'a package of deliveries',
    '每周一束 鲜花订阅',
    { marketId: weekly!.cycleMarketPkgs[1]!.id, orderTag: 7, selectedDeliveryTime: 2 },
    555,
    '1',
    '2',
  ],
  ['goods with a form', '刻字马克杯 一只起订', engraved, 89, '1', '2'],
  ['goods with an empty form', '刻字马克杯 一只起订', {}, '请先填写表单'],
  [
    'too little',
    '招牌吐司 一口价',
    { ...collected, buyersPhone: '1', marketId: id('activity', 23) },
    '订单金额不可低于 10 元',
  ],
])('%s', async (_, name, more, price, status, later) => {
  const { data, msg } = await placeOrder(name, 1, more)
  // A refusal has no data, and the test ends with its message.
  if (!data) return expect(msg).toBe(price)
  const placed = await orderNow(data.id)
  // What costs no cash must come back as paid already, without a call to the payments.
  expect([placed.paymentPrice, data.isPay]).toEqual([price, price ? '0' : '1'])
  if (price) expect(await payByPhone(data.orderNo, Number(price))).toBe(true)
  expect((await orderNow(data.id)).status).toBe(status)
  pass(pace.send)
  expect((await orderNow(data.id)).status).toBe(later)
})

test('a payment fails, comes late, or finds the order paid, as the buyer’s message says', async () => {
  // The phone's part runs to its end, but the provider reports that the payment failed, and the
  // order stays open.
  const failing = (await placeOrder('胖圆闹钟 静音走时', 1, { userMessage: '支付失败' })).data
  expect(await payByPhone(failing.orderNo, 79)).toBe(false)
  expect(await isPaid(failing.orderNo)).toBe(false)

  const late = (await placeOrder('胖圆闹钟 静音走时', 1, { userMessage: '稍后到账' })).data
  expect(await payByPhone(late.orderNo, 79)).toBe(true)
  // The notification was accepted, yet the money isn't there until `pace.late` has passed.
  expect(await isPaid(late.orderNo)).toBe(false)
  // Meanwhile the balance pays; what comes then goes back.
  const before = await balance()
  expect((await post('pay/doGo', payRequest(late.orderNo, 79, { payType: '3' }))).data).toBe(true)
  pass(pace.late)
  expect(await isPaid(late.orderNo)).toBe(true)
  // Down by 79 once: the late payment neither pays the order a second time nor ends up in the
  // balance.
  expect(await balance()).toBe(before - 79)
})

test('a short balance is filled up and pays for all', async () => {
  const { orderNo } = (await placeOrder('珐琅铸铁锅 22cm', 1)).data
  // Relies on the demo user's balance being below 369 at the start.
  expect((await post('pay/doGo', payRequest(orderNo, 369, { payType: '3' }))).msg).toBe('余额不足')
  // Nor is it an enterprise's.
  expect((await post('pay/doGo', payRequest(orderNo, 369, { payType: '10' }))).msg).toContain('个人订单')
  // Only the shortfall is paid by phone. The scene says that it tops up the balance, and the
  // order's number says what to pay with it, so the balance ends at 0.
  const missing = 369 - (await balance())
  expect(await payByPhone(orderNo, missing, { scene: 'INVEST', subScene: 'ORDER' })).toBe(true)
  expect([await isPaid(orderNo), await balance()]).toEqual([true, 0])
})

test('an unpaid order runs out of time and gives back what it took', async () => {
  // Read from the page of the goods, as a client would see it.
  const stock = async () =>
    (await get<{ skus: { stock: number }[] }>(`goodsspu/${spuNamed('胖圆闹钟 静音走时').id}`)).data.skus[0]!
      .stock
  const before = await stock()
  const { id: orderId, orderNo } = (await placeOrder('胖圆闹钟 静音走时', 2)).data
  // Stock is taken on placing, not on paying.
  expect(await stock()).toBe(before - 2)
  // The deadline itself already counts as too late.
  pass(pace.toPay)
  expect(await orderNow(orderId)).toMatchObject({ status: '5', isPay: '0', outTime: 0 })
  expect(await stock()).toBe(before)
  // 158 is the right sum for two at 79, so the refusal comes from the cancelling and not from the
  // amount.
  expect(await payByPhone(orderNo, 158)).toBe('订单已取消，请重新下单')
  expect((await call('DELETE', `/mallapi/orderinfo/${orderId}`)).code).toBe(0)
  // Deleting takes the order off the user's list.
  expect((await ordersIn('')).some(({ id }) => id === orderId)).toBe(false)
})

test('orders with another total, too many pieces or another’s address are refused, and strangers see none', async () => {
  // The cast leaves out the case of an empty list; the first test makes sure that the demo user
  // has an order to be sent.
  const [{ id: orderId }] = (await ordersIn('status=1')) as [Order]
  expect((await get('orderinfo/' + orderId, 'sandbox-13900000000')).data).toBeNull()
  // A stranger hears that the order doesn't exist, not that it belongs to somebody else.
  expect(
    (await call('PUT', `/mallapi/orderinfo/cancel/${orderId}`, undefined, 'sandbox-13900000000')).msg,
  ).toBe('订单不存在')

  // The 1 replaces the total that the server had just given, so the two no longer agree.
  expect((await placeOrder('胖圆闹钟 静音走时', 1, { paymentPrice: 1 })).msg).toBe(
    '订单金额有变化，请重新确认',
  )
  expect((await placeOrder('胖圆闹钟 静音走时', 500)).msg).toMatch('库存不足')
  // The second address lies where this cake isn't delivered; the goods and the price are in order.
  expect((await placeOrder('草莓奶油蛋糕', 1, { userAddressId: id('address', 2) })).msg).toBe(
    '当前区域不支持配送',
  )
})

test('all pieces together give back what was paid, and none twice', async () => {
  // The message has the order sent on payment, so no time needs to pass before asking for a
  // refund.
  const { id: orderId, orderNo } = (await placeOrder('海盐黄油卷 6 枚', 3, { userMessage: '马上发货' })).data
  // Three rolls at 28 and 6 for freight.
  await payByPhone(orderNo, 90)
  const { listOrderItem, allowAfterSales } = await orderNow(orderId)
  const itemId = listOrderItem[0]!.id
  // What could still be asked back for so many pieces; asking changes nothing.
  const limits = async (num: number) =>
    (await post('afterSales/computeRefundAmount', { orderId, items: [{ itemId, num }] })).data
  // `allowAfterSales` from the order serves as the type, so the request is for what the order
  // offers. The amounts are left open unless `more` fills them in.
  const ask = (num: number, more = {}) =>
    post('afterSales', {
      orderId,
      orderItems: [{ orderItemId: itemId, num }],
      afterSalesType: allowAfterSales,
      applyAmount: '',
      refundsFreightAmount: '',
      afterReason: '个人原因',
      ...more,
    })
  // Freight isn't given back while other pieces stay with the buyer.
  expect(await limits(1)).toEqual({ maxRefundAmount: 28, maxRefundFreightAmount: 0 })
  // One fen above the limit is already too much, and less than nothing is refused as well.
  expect((await ask(1, { applyAmount: 28.01 })).code).toBe(1)
  expect((await ask(1, { applyAmount: -1 })).code).toBe(1)
  expect((await ask(1)).code).toBe(0)
  // One piece has been asked back, so only two of the three are left.
  expect((await ask(3)).code).toBe(1)
  // These are the last pieces and bring the freight with them: 28 + 56 + 6 makes the 90 that was
  // paid.
  expect(await limits(2)).toEqual({ maxRefundAmount: 56, maxRefundFreightAmount: 6 })
  expect((await ask(2)).code).toBe(0)
  pass(pace.return)
  // With everything given back the order counts as refunded, and nothing more is offered.
  expect(await orderNow(orderId)).toMatchObject({ status: '6', allowAfterSales: 0 })
})
