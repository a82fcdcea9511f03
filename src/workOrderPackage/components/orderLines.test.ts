/*
 * Checks the sums of order lines and coupons, and the actions that an order offers, as tables of
 * cases. Each row gives only the fields that matter to it, and the test fills in the ids. The last
 * table compares translated labels, so the messages are loaded before any case runs.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import type { CouponRecord, WorkOrderRecord } from '@/utils/api'
import { takenOff, totalOf, type WorkOrderGoodsLine } from './orderLines'
import { actionsOf } from './statuses'

beforeAll(loadMessages)

const line = (price: number | string, more: Partial<WorkOrderGoodsLine> = {}): WorkOrderGoodsLine => ({
  id: '1',
  price,
  addedGoods: [],
  ...more,
})

// Only the price is multiplied by the number of pieces: 2 × 99.9 + 20 + 99.9 = 319.7, where the
// add-on without a price adds nothing.
test.each<[string, WorkOrderGoodsLine[], number]>([
  ['one piece unless said otherwise', [line(99.9), line('99.9', { goodsNum: 2 })], 299.7],
  [
    'add-ons once',
    [line(99.9, { goodsNum: 2, addedGoods: [{ price: '20' }, { price: null }] }), line(99.9)],
    319.7,
  ],
  ['what is to be quoted', [line('')], 0],
])('a total counts %s', (_, lines, total) => expect(totalOf(lines)).toBe(total))

// A reduction stops at the amount, so 250 takes 199.8. A discount is the tenths still to be paid:
// 8.5 of 100 leaves 85.
test.each<[Partial<CouponRecord>, number, number]>([
  [{ type: '1', reduceAmount: 10 }, 199.8, 10],
  [{ type: 1, reduceAmount: '250' }, 199.8, 199.8],
  [{ type: '2', discount: 8.5 }, 100, 15],
  // 84.915 is left to pay: both parts are whole fen, and add up.
  [{ type: '2', discount: 8.5 }, 99.9, 14.98],
  [{ type: '3' }, 100, 0],
  [{ type: '4', freightReduceAmount: 8 }, 100, 0],
  [{ type: '1', reduceAmount: null }, 100, 0],
])('%o takes from %d', (coupon, amount, off) => expect(takenOff({ id: '1', ...coupon }, amount)).toBe(off))

// Labels follow the fixed order of the actions, not that of the status's own list. A door fee
// above 0 takes away cancelling at 35 and 36, and the refund at 301.
test.each<[string, Partial<WorkOrderRecord>, string[]]>([
  ['is paid or given up', { status: '12' }, ['去支付', '取消工单']],
  ['waits for offers', { status: 35, doorFee: '' }, ['联系师傅', '取消工单']],
  ['has cost a visit', { status: 36, doorFee: '30.00' }, ['选择雇佣']],
  ['needs more money', { status: '51', increaseType: 1 }, ['审批补款', '联系师傅', '申请退款']],
  ['is under way', { status: '51', increaseType: '0' }, ['联系师傅', '申请退款']],
  ['is in after-sales', { status: '51', isSales: 1 }, ['联系客服']],
  ['was in after-sales', { status: '51', isSales: 2 }, ['联系客服', '联系师傅']],
  ['can be rated', { status: 72, appraisesStatus: 0 }, ['评价', '售后申诉']],
  ['is rated', { status: 73, appraisesStatus: 1 }, []],
  ['can be paid back', { status: 301 }, ['申请退款', '取消工单']],
  [
    'was paid and cancelled',
    { status: 0, paymentTime: '2027-01-01 10:00:00', totalAmount: 80 },
    ['联系客服'],
  ],
  ['was cancelled unpaid', { status: 0, paymentTime: '', totalAmount: 80 }, []],
  ['stands with a door fee', { status: 301, doorFee: 30 }, ['取消工单']],
])('an order that %s', (_, order, labels) =>
  expect(
    actionsOf({ id: '1', orderNo: '1', ...order }, { showRefund: true }).map(({ label }) => label),
  ).toEqual(labels),
)
