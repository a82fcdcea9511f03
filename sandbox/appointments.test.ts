// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sandbox } from './index.ts'
import type { plainPlan, shopPlan } from './schedules.ts'
import { goods } from './tenant/goods.ts'
import { technicians } from './tenant/technicians.ts'

/**
 * The cookie names the world, so a fresh name gives each test bookings of its own. A suffix such
 * as '.unpaid' or '.baby' chooses how that world books.
 */
let world = ''
let count = 0
beforeEach(() => void (world = `booking${++count}`))

afterEach(() => void vi.useRealTimers())

/**
 * Resolves for refusals too: the body is returned whatever its `code`, and the tests look at
 * `code` or `msg`.
 */
async function call<T>(method: string, path: string, body?: unknown, session = 'demo') {
  const reply = await sandbox.request(path, {
    method,
    headers: { 'third-session': session, cookie: `sandbox=${world}`, 'content-type': 'application/json' },
    body: body === undefined ? undefined : JSON.stringify(body),
  })
  return (await reply.json()) as { code: number; msg: string; data: T }
}

const care = goods.find(({ name }) => name.startsWith('深层补水护理'))!
const [worker] = technicians as [(typeof technicians)[number]]
const { shopId, appointId, staffId } = worker

/**
 * Day 3 of the plan, where today is day 0, so none of its times has begun. `shopTimes` looks at
 * the same day unless told otherwise, and its slots have the same ids.
 */
const plan = async () =>
  (
    await call<ReturnType<typeof plainPlan>>(
      'GET',
      `/workorder/api/appointment/appointPlanTime?staffId=${staffId}&appointId=${appointId}&shopId=${shopId}`,
    )
  ).data[3]!.timeListResponses
const shopTimes = async (day = 3) =>
  (
    await call<{ appoint_time: ReturnType<typeof shopPlan> }>(
      'GET',
      `/php/router/rest?method=Appoint.getShopPlanTime&shop_id=${shopId}`,
    )
  ).data.appoint_time[day]!.time_list

async function order(packageId?: string, session?: string) {
  const { data } = await call<{ id: string; orderNo: string; orders: { id: string }[] }>(
    'POST',
    '/mallapi/orderinfo/new',
    {
      deliveryWay: '2',
      paymentPrice: care.priceDown,
      ext1: '{"isAppoint":1}',
      skus: [
        { spuId: care.id, skuId: care.skus[0]!.id, quantity: 1, paymentPrice: care.priceDown, packageId },
      ],
    },
    session,
  )
  return data
}
/**
 * `more` comes last and can replace the defaults. A `serviceTime` of 60 takes two slots of half an
 * hour.
 */
const book = (schedulingId: string, orderNo?: string, more: object = {}, session?: string) =>
  call<string>(
    'POST',
    '/workorder/api/appointOrder/placeOrder',
    { shopId, schedulingId, orderNo, appointId, staffId, serviceTime: '60', project: care.name, ...more },
    session,
  )
const statusOf = async (orderId: string) =>
  (
    await call<{ records: { status: number }[] }>(
      'GET',
      `/workorder/api/appointOrder/page?orderId=${orderId}`,
    )
  ).data.records[0]!.status

/** Two slots in a row that nobody has taken. */
async function freeRun() {
  const slots = await plan()
  // The next slot must exist as well: past the end `?.` gives undefined, which is not 0, so the
  // last slot is not chosen.
  const at = slots.findIndex(
    (slot, n) =>
      !slot.alreadyAppointNum && slots[n + 1]?.alreadyAppointNum === 0 && slot.timeFrame.startTime > '14:00',
  )
  return [slots[at]!.id, slots[at + 1]!.id]
}

test('a time is taken once, by an order that pays for one visit, and is free again when that is cancelled', async () => {
  const ids = await freeRun()
  const run = ids.join()
  const taken = async () =>
    (await plan()).filter((slot) => ids.includes(slot.id)).map(({ alreadyAppointNum }) => alreadyAppointNum)

  const first = await order()
  // Refused for want of an order number, which this world asks for.
  expect(await book(run)).toMatchObject({ msg: '请先下单' })
  expect(await book(ids[0]!, first.orderNo)).toMatchObject({ msg: '预约时长不足' })
  const { data: visit } = await book(run, first.orderNo)
  expect(await taken()).toEqual([1, 1])
  expect((await shopTimes()).filter((slot) => ids.includes(slot.id) && slot.leave_appoint_num)).toEqual([])

  // The second guest has an order of their own, so the refusal can come from the places alone.
  const other = await order(undefined, 'sandbox-13800138001')
  expect(await book(run, other.orderNo, {}, 'sandbox-13800138001')).toMatchObject({
    msg: '该时段已被预约，请重新选择时间',
  })
  // The order is checked before the places, so this message comes although the times are taken
  // too.
  expect(await book(run, first.orderNo)).toMatchObject({ msg: '该订单已经预约过了' })

  expect(await statusOf(visit)).toBe(0)
  await call('POST', '/mallapi/pay/doGo', {
    outTradeNo: first.orderNo,
    amount: care.priceDown,
    payType: '3',
  })
  // Nothing pushes the payment to the appointment; it is noticed when the appointment is read
  // again.
  expect(await statusOf(visit)).toBe(1)
  const { data: refundAmount } = await call<number>(
    'GET',
    `/workorder/api/appointOrder/calculateCancelCost?orderId=${visit}&cost=${care.priceDown}`,
  )
  // The visit is three days ahead, more than the two hours that matter, so all of it comes back.
  expect(refundAmount).toBe(care.priceDown)
  // The order is cancelled here, not the appointment, which follows at its next reading and gives
  // back both places.
  await call('PUT', '/mallapi/orderinfo/service/cancel', { orderId: first.orders[0]!.id, refundAmount })
  expect(await statusOf(visit)).toBe(5)
  expect(await taken()).toEqual([0, 0])
})

test('a package card pays for the visit, and has its use back when that is cancelled', async () => {
  const cards = async () =>
    (
      await call<{ id: string; packageName: string }[]>(
        'GET',
        `/mallapi/rechargecard/user/available?spuId=${care.id}`,
      )
    ).data
  const [card] = await cards()
  expect(card!.packageName).toContain('剩 2 次')
  const { id, orderNo } = await order(card!.id)
  // The use is taken by the order, before a time is booked.
  expect((await cards())[0]!.packageName).toContain('剩 1 次')
  const reply = await call<{ order: { paymentPrice: number } }>('GET', `/mallapi/order/${id}`)
  expect(reply.data.order.paymentPrice).toBe(0)
  await book((await freeRun()).join(), orderNo)
  await call('PUT', `/mallapi/orderinfo/cancel/${id}`)
  expect((await cards())[0]!.packageName).toContain('剩 2 次')
})

test('the shop finds somebody who is free, and sells tickets until a period is full', async () => {
  // In this world an appointment needs no order, so `book` gets no number.
  world += '.unpaid'
  const slots = (await shopTimes()).filter(({ time_frame }) => ['15:00', '15:30'].includes(time_frame))
  // Replaces the technician in `book` by the plans among which the shop may choose.
  const everybody = {
    appointId: '',
    shopPlanId: slots.map(({ plan_id }) => plan_id).join(),
  }
  const all = slots.map(({ id }) => id).join()
  const answers = []
  for (let guest = 0; guest < 4; guest++) answers.push((await book(all, undefined, everybody)).code)
  expect(answers).toContain(0)
  // How many succeed is left open; by the fourth guest nobody is free for both slots.
  expect(answers.at(-1)).toBe(1)

  world = world.replace('unpaid', 'baby')
  const [period] = (await shopTimes()).filter(({ time_type }) => time_type === 3)
  const sold = []
  // Each guest brings a new order, as one order pays for one visit. The eighth ticket is sold and
  // the ninth refused, so a period holds eight.
  for (let guest = 0; guest < 9; guest++)
    sold.push((await book(period!.id, (await order()).orderNo, { orderType: 3 })).msg)
  expect(sold.slice(-2)).toEqual(['success', '当前时间段票已售罄！'])
})

test.each([
  ['begun', 13, 'success'],
  ['over', 18, '当前时段不可预约'],
])('tickets for an afternoon that has %s', async (_, hour, answer) => {
  world += '.baby'
  // Only the date is faked, so that timers still run while requests are awaited. It is 13:30 or
  // 18:30 today.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date().setHours(hour, 30) })
  const afternoon = (await shopTimes(0)).filter(({ time_type }) => time_type === 2)
  const all = afternoon.map(({ id }) => id).join()
  expect(await book(all, (await order()).orderNo, { orderType: 3 })).toMatchObject({ msg: answer })
})
