/*
 * Checks where useReturnRoute leads after a payment and which callback address it gives. Pages,
 * the delay and the server calls are mocked, while the store is the real one, so what an opener
 * leaves there passes through the same code as in use. It has to be stored before useReturnRoute
 * is called, which takes it at once; the page beneath is looked up only on leaving.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { shallowRef } from 'vue'
import { appConfig } from '@/app/config'
import { keepEnrolment } from '@/components/payment/enrolments'
import { back, onUnload, pageBeneath, relaunch, replace } from '@/platform/pages'
import { clearStorage, getStorage, setStorage } from '@/platform/storage'
import { enrollActivity, type EnrolRequest, type OrderInfo } from '@/utils/api'
import { useReturnRoute } from './returnRoute'

/**
 * Hoisted because vi.mock factories move above the imports and would not find an ordinary
 * constant.
 */
const open = vi.hoisted(() => (name: string) => vi.fn((url: string) => Promise.resolve(`${name} ${url}`)))
vi.mock('@/platform/pages', () => ({
  back: vi.fn(() => Promise.resolve()),
  relaunch: open('relaunch'),
  replace: open('replace'),
  pageBeneath: vi.fn(),
  onUnload: vi.fn(),
  // Both name the same page, since backRoute does nothing when another page is in front.
  usePage: () => 'cashier',
  frontPage: () => 'cashier',
}))
// Leaves at once, so no test waits out the second that follows an enrolment.
vi.mock('@/components/use/useLeaveLater', () => ({
  useLeaveLater: () => (_: number, leave: () => Promise<unknown>) => leave(),
}))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call.catch(() => undefined),
  enrollActivity: vi.fn(() => Promise.resolve({ code: 0 })),
  hasCode: (reply?: { code: number }, ...codes: number[]) => codes.some((code) => code === reply?.code),
  // Only a string counts as a lost answer here. The objects with a code that the tests reject with
  // are therefore answered refusals, after which the enrolment is simply sent again.
  isUnanswered: (failure: unknown) => typeof failure === 'string',
}))

/**
 * Grouped by way, not by time. A call without an address, as back has, appears as "back".
 */
const opened = () =>
  [back, replace, relaunch].flatMap((way) => vi.mocked(way).mock.calls.map(([url]) => url ?? 'back'))
const beneath = (route: string, methods = {}) =>
  vi.mocked(pageBeneath).mockReturnValue({ route, url: '', query: {}, methods })

const order = shallowRef({ orderNo: 'N1' } as OrderInfo)
const result = '/shopPackage/pages/order/order-pay-result/index'
const record = 'microClass/pages/offlineLession/classPurchaseRecord'
const appointed = '/appointPackage/pages/appointSuccess/appointSuccess'

beforeEach(() => {
  vi.clearAllMocks()
  // clearAllMocks forgets the calls but keeps a set return value, so the page beneath would carry
  // over to the next test.
  vi.mocked(pageBeneath).mockReset()
  clearStorage()
})

// Each row gives the situation and the one address expected. The first lesson also has is_appoint
// "1", which shows that a lesson goes before an appointment; a constitution test leads back only
// with type 2.
test.each<[string, { query?: object; below?: string; stored?: Record<string, object> }, unknown]>([
  ['an order', {}, result],
  ['an appointment', { query: { is_appoint: '1' } }, appointed],
  ['an appointment below', { below: 'appointPackage/pages/comfirmOrder/interComfirmOrder' }, appointed],
  [
    'a consultation',
    { below: 'consultPackage/pages/techniciandetails/techniciandetails', query: { oid: '7' } },
    '/consultPackage/pages/graphicconsultation/graphicconsultation',
  ],
  ['a lesson', { stored: { offlineLession: {} }, query: { is_appoint: '1' } }, `/${record}`],
  ['a lesson below', { stored: { offlineLession: {} }, below: record }, 'back'],
  ['a constitution test', { stored: { constitutionInfo: { type: 2 } } }, 'back'],
  ['another test', { stored: { constitutionInfo: { type: 1 } } }, result],
])('%s leads on once, and leaves nothing for the next', async (_, { query, below, stored = {} }, goal) => {
  if (below) beneath(below)
  for (const [key, value] of Object.entries(stored)) setStorage(key, value)
  const { backRoute } = useReturnRoute({ orderId: '1', ...query }, order)
  // Two callers find out at the same time, yet one address is opened, because backRoute marks
  // itself gone before it waits.
  await Promise.all([backRoute(), backRoute()])
  expect(opened()).toEqual([goal])
  // What was taken from the store is removed on unload, so the handlers are run by hand before the
  // store is looked at.
  for (const [unload] of vi.mocked(onUnload).mock.calls) unload()
  expect(Object.keys(stored).map((key) => getStorage(key))).toEqual(Object.keys(stored).map(() => ''))
})

test('the purchase record below is told which order was paid', async () => {
  // The key must exist beforehand: the number is written only into a page that already has it.
  const methods = { chnageOrderId: '' }
  beneath(record, methods)
  setStorage('offlineLession', { callbackUrl: '/lesson' })
  const { backRoute, callbackUrl } = useReturnRoute({ orderId: '1' }, order)
  await backRoute()
  expect([methods.chnageOrderId, callbackUrl()]).toEqual(['1', '/lesson'])
})

test('a lesson hears of its payment after a reload too, and of no other order', async () => {
  setStorage('offlineLession', { callbackUrl: '/told' })
  useReturnRoute({ orderId: '1' }, order)
  // The first call has stamped the record with order 1. A second call for 1 still gets it, while
  // order 2 is turned away and leads to the ordinary result page.
  expect(useReturnRoute({ orderId: '1' }, order).callbackUrl()).toBe('/told')
  const { backRoute, callbackUrl } = useReturnRoute({ orderId: '2' }, order)
  await backRoute()
  expect([callbackUrl(), opened()]).toEqual([undefined, [result]])
})

test('who hears of a payment goes by its order, not by the one that was at a cashier before', () => {
  const visit = shallowRef({ orderNo: 'N2', orderType: '2' } as OrderInfo)
  // The address is worked out from the order given: an appointment gets the configured one, even
  // without an own address, and another order just what its cashier passes.
  const told = (of: typeof order, own?: string) => useReturnRoute({ orderId: '1' }, of, own).callbackUrl()
  expect([told(visit), told(order, '/consultation'), told(order)]).toEqual([
    appConfig.appointCallbackUrl,
    '/consultation',
    undefined,
  ])
})

test('an order enrols the people it has paid for, once', async () => {
  const ownList = '/activePackage/pages/activity/myActivity/list'
  const places = (orderId: string) =>
    ({ orderId, acvitityId: '5', data: [{ remark: orderId }] }) as EnrolRequest
  keepEnrolment(places('1'))
  keepEnrolment(places('2'))
  // Two refusals, used up by backRoute and the first enrol; later calls fall back to the default
  // answer with code 0.
  vi.mocked(enrollActivity)
    .mockRejectedValueOnce({ code: 1 })
    .mockResolvedValueOnce({ code: 200, data: null })
  // Paid from the list of orders.
  const { backRoute, enrolment, enrol } = useReturnRoute({ orderId: '1' }, order)
  await backRoute()
  await enrol()
  expect([enrolment.value, opened()]).toEqual(['refused', []])
  await Promise.all([enrol(), enrol()])
  expect(opened()).toContain(ownList)
  // After a reload.
  await useReturnRoute({ orderId: '1', isActivity: '1' }, order).backRoute()
  // Three requests in all: two refused and one accepted. The pair of simultaneous calls sent one,
  // the reload none, and the places of order 2 were left alone.
  expect(vi.mocked(enrollActivity).mock.calls).toEqual([[places('1')], [places('1')], [places('1')]])

  // Nothing is kept for order 3, so isActivity leads to a refusal without a request.
  const unknown = useReturnRoute({ orderId: '3', isActivity: '1' }, order)
  await unknown.backRoute()
  expect(unknown.enrolment.value).toBe('refused')
  expect(enrollActivity).toHaveBeenCalledTimes(3)
})
