/*
 * Table tests for three decisions about an order: which operations it offers, what its sum is
 * called and which picture a line shows. A row gives the input and the exact result expected.
 * Configuration and translator are replaced by small fakes; the tenant in the fake configuration
 * is shared state that is set again before each test, so a test that changes it doesn't affect the
 * next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { appConfig } from '@/app/config'
import type { OrderInfo, OrderItem } from '@/utils/api'
import { linePicture } from './linePicture'
import { operationsOf, type Standing } from './operations'
import { sumName } from './sumName'

// Vitest hoists this above the imports, so the modules under test receive the same `appConfig`
// object that the tests change.
vi.mock('@/app/config', () => ({ appConfig: { tenantId: '' } }))
// Gives the last part of a key, so `orderList.due` becomes `due`: the words expected below are
// tails of keys, not translations.
vi.mock('@/app/translator', () => ({ t: (key: string) => key.split('.').pop() }))

beforeEach(() => void Object.assign(appConfig, { tenantId: '1' }))

const unpaid: Partial<OrderInfo> = { status: '0', isPay: '0' }
const sent: Partial<OrderInfo> = { status: '2', isPay: '1' }
const done: Partial<OrderInfo> = { status: '3', isPay: '1', appraisesStatus: '0' }
/**
 * The tag matters below: with 0 the code is shown, with '1' the service is booked, and a
 * `subscribeNo` leads to the appointment instead.
 */
const toServe: Partial<OrderInfo> = { status: '11', isPay: '1', serviceOrderTag: 0 }

const card: Standing = { stutas: 1 }
const detail: Standing = { stutas: 2 }
const courses: Standing = { stutas: 1, isCourse: true }
const services: Standing = { stutas: 1, isVirtual: true, canCancel: true }

/**
 * The row is spread last, so its fields win over the defaults: `deliveryWay: '2'` replaces '1'.
 * Joining the texts makes a row check the order of the operations as well as their presence.
 */
const offered = (order: Partial<OrderInfo>, standing: Standing) =>
  operationsOf({ id: '1', orderNo: 'N1', paymentPrice: 1, deliveryWay: '1', ...order } as OrderInfo, standing)
    .map(({ text }) => text)
    .join(' ')

// Codes come as text or as numbers, but not everywhere alike: `allowAfterSales: 2` offers a
// return, while the text '1' offers nothing beyond contact. Broken JSON in `ext1` must not throw;
// that order is treated like a service without flags.
test.each<[string, Partial<OrderInfo>, Standing, string]>([
  ['unpaid in a list', unpaid, card, 'cancelOrder modifyAddress instantlyRepayment'],
  ['unpaid for a rider', { ...unpaid, deliveryWay: 3 }, card, 'cancelOrder instantlyRepayment'],
  ['unpaid and collected', { ...unpaid, deliveryWay: '2' }, card, 'cancelOrder instantlyRepayment'],
  ['unpaid on its page', unpaid, detail, 'contact cancelOrder modifyAddress instantlyRepayment'],
  ['sent in a list', { ...sent, allowAfterSales: 1 }, card, 'seeLogistics confirmReceipt'],
  ['collected in a list', { ...sent, deliveryWay: '2' }, card, 'confirmReceipt'],
  ['sent on its page', { ...sent, allowAfterSales: 2 }, detail, 'contact applyReturnRefund'],
  ['with after-sales as a text', { ...sent, allowAfterSales: '1' }, detail, 'contact'],
  ['not rated', done, card, 'seeLogistics evaluate'],
  ['rated', { ...done, appraisesStatus: '1' }, card, 'seeLogistics'],
  ['done on its page', { ...done, allowAfterSales: 1 }, detail, 'contact applyRefund'],
  ['given up', { status: '5', isPay: '0' }, card, 'delOrder'],
  ['an unpaid service', unpaid, services, 'cancelOrder instantlyRepayment contactSeller'],
  ['an unpaid course', unpaid, courses, 'cancelOrder instantlyRepayment'],
  ['a course', { ...done, deliveryWay: '2' }, courses, 'toLessons evaluate'],
  ['a service with a code', toServe, services, 'contactSeller showCode'],
  ['a service to be booked', { ...toServe, serviceOrderTag: '1' }, services, 'contactSeller book'],
  [
    'a booked service',
    { ...toServe, subscribeNo: 'Y1' },
    services,
    'cancelreservation contactSeller toAppointment',
  ],
  [
    'a booked service that is being refunded',
    { ...toServe, subscribeNo: 'Y1', listOrderItem: [{ status: '1' } as OrderItem] },
    services,
    'contactSeller toAppointment',
  ],
  [
    'an appointment',
    { ...toServe, status: '4', deliveryWay: '2', parentId: '9', ext1: '{"isAppoint":1}' },
    services,
    'contactSeller toAppointment',
  ],
  ['with unreadable flags', { ...toServe, parentId: '9', ext1: '{' }, services, 'contactSeller showCode'],
])('an order %s offers its operations', (_, order, standing, texts) => {
  expect(offered(order, standing)).toBe(texts)
})

test('one tenant keeps the address of an order', () => {
  // The tenant changes after the modules were loaded, so this passes only if it is read when the
  // operations are worked out, not once at import.
  Object.assign(appConfig, { tenantId: '1644212539023953920' })
  expect(offered(unpaid, card)).toBe('cancelOrder instantlyRepayment')
})

// Evidence of payment is checked before the status: status 5 with a payment time is
// `disbursements`, but with `isPay: '0'` it is `unpaid`. An order without any fields counts as
// due.
test.each<[string, Parameters<typeof sumName>[0], string]>([
  ['that waits for its payment', { status: '0', isPay: '0' }, 'due'],
  ['for food that does', {}, 'due'],
  ['whose transfer is looked at', { status: '9', isPay: '0' }, 'due'],
  ['on its way', { status: '2', isPay: '1' }, 'disbursements'],
  ['for food on its way', { status: '2' }, 'disbursements'],
  ['refunded', { status: '6', isPay: '1' }, 'disbursements'],
  ['for food that is refunded', { status: '5', paymentTime: '2026-03-05 12:00:00' }, 'disbursements'],
  ['that its buyer gave up unpaid', { status: '5', isPay: '0' }, 'unpaid'],
  ['for food that came to nothing', { status: '6', paymentTime: null }, 'unpaid'],
])('the sum of an order %s has its name', (_, order, name) => {
  expect(sumName(order)).toBe(name)
})

/**
 * The picture of type 1 comes first although it stands second here, then the first entry of type
 * 3. Type 2 holds text and gives no picture.
 */
const designs: OrderItem['subSpecInfo'] = [
  { name: '贴纸', valueType: '3', value: ['sticker', 'other'] },
  { name: '效果图', valueType: 1, value: 'whole' },
  { name: '刻字', valueType: 2, value: 'Mei' },
]
test.each<[OrderItem['subSpecInfo'], string[]]>([
  [undefined, ['goods', 'goods', 'goods']],
  [designs, ['whole', 'sticker', 'goods']],
  [designs.slice(2), ['goods', 'goods', 'goods']],
  [[{ name: '效果图', valueType: 2, value: 'x' }], ['goods', 'goods', 'goods']],
])('the lines of %j show their pictures', (subSpecInfo, pictures) => {
  // Index 2 lies beyond the two design pictures, so it must fall back to `picUrl`.
  expect([0, 1, 2].map((index) => linePicture({ subSpecInfo, picUrl: 'goods' }, index))).toEqual(pictures)
})
