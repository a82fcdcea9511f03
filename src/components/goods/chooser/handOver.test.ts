/*
 * Checks what the goods chooser hands over to the pages after it: activity titles, order lines,
 * delivery days and the addresses of the next page. The shared goods, variant and shop below are
 * the base, and each case spreads its own differences over them. Addresses are read back with
 * `readUrl`, so the tests compare a route and its query, whose values are all text. Messages have
 * to be loaded first, because expected and actual words both come from the translator.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { setStoreValue } from '@/app/store'
import { loadMessages, t } from '@/app/translator'
import type { AppointSettings } from '@/common/util/appoint'
import { readUrl } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import type { CycleMarketSku, MarketActivity, SpuRecord } from '@/utils/api'
import { goodsRulesTitle } from './activityTitles'
import { deliveryOptions } from './delivery'
import { packageLine, skuLine } from './orderLine'
import { packageRoute, purchaseRoute } from './purchaseRoute'

beforeAll(() => loadMessages())

// Storage is emptied because one test below stores a user, who would otherwise change the routes
// of later ones.
beforeEach(() => {
  localStorage.clear()
  setStoreValue('dis_mode', 0)
})

const money = (condition: number, value: number) => ({ type: 1, condition, value })

// Steps are joined by "；". In the last case the second rule has a condition of 0, so the
// activity's name replaces the text already built from the first.
test.each<[string, Partial<MarketActivity>, string]>([
  ['one step', { type: 1, condition: 1, rules: [money(100, 10)] }, '满100元减10元'],
  [
    'two steps',
    { type: 1, condition: 1, rules: [money(100, 10), money(200, 30)] },
    '满100元减10元；满200元减30元',
  ],
  ['every multiple', { type: 1, condition: 1, ruleWay: 1, rules: [money(100, 10)] }, '每满100元减10元'],
  ['a discount', { type: 2, condition: 2, rules: [{ type: 2, condition: 2, value: 8 }] }, '满2件打8折'],
  ['a rule without figures', { type: 1, condition: 1, rules: [money(100, 10), money(0, 5)] }, '春日活动'],
])('the title of an activity: %s', (_, activity, title) => {
  // The case may override the type, but `isPlatform` comes last, so it is the shop's title that is
  // read.
  const marketActivities = [{ id: 'a', name: '春日活动', type: 1, ...activity, isPlatform: 'N' }]
  expect(goodsRulesTitle({ id: '1', marketActivities }).marketTitle).toBe(title)
})

test('goods count towards the first activity of their shop and of the platform', () => {
  const activity = (id: string, isPlatform: string, allows: number[]) => ({
    id,
    name: id,
    type: 1,
    condition: 1,
    rules: [money(100, 10)],
    isPlatform,
    discountRule: { allows },
  })
  // The platform's activity stands first and the shop has two, so the result depends on sorting by
  // owner and then taking the first: "s", not "p" or "s2".
  const marketActivities = [activity('p', 'Y', []), activity('s', 'N', [1]), activity('s2', 'N', [2])]
  expect(goodsRulesTitle({ id: '1', marketId: 'own', marketActivities })).toMatchObject({
    marketId: 's',
    marketCouponEnable: true,
    marketPointEnable: false,
    platformItems: { id: 'p', parentTitle: '满100元减10元' },
    platformCouponEnable: false,
  })
  // Without any activity the goods keep the `marketId` they came with, and there is no title.
  expect(goodsRulesTitle({ id: '1', marketId: 'own' })).toMatchObject({
    marketId: 'own',
    marketTitle: null,
    platformItems: null,
  })
  // A half price goes before the goods' own `marketId`, but would give way to an activity of the
  // shop.
  const halfPrices = [{ id: 'half', name: '第二件半价' }]
  expect(goodsRulesTitle({ id: '1', marketId: 'own', halfPrices })).toMatchObject({
    marketId: 'half',
    marketTitle: '第二件半价',
  })
})

const goods: SpuRecord = { id: '1', name: '茶杯', goodsType: 1, shopId: '7', picUrls: ['spu.jpg'] }
/**
 * Bought with points this costs 10 in money and 200 points in place of 59.
 */
const sku = {
  id: '11',
  shopId: '7',
  salesPrice: 59,
  stock: 4,
  pointsDeductRatio: 200,
  pointsDeductAmount: 10,
}
/**
 * The name has signs that mean something in an address, so a route that carried it without
 * encoding would spoil the query read back.
 */
const shopInfo = { id: '7', name: '茶 & 器=50%' }

test('the order line of a variant, for money and for points', () => {
  const groups = [
    { id: 'g', value: '颜色', checked: 'b', leaf: [{ id: 'b', value: '蓝' }] },
    { id: 'h', value: '容量', checked: 's', leaf: [{ id: 's', value: '小' }] },
  ]
  // `more` changes the goods, and `Micro` is a separate switch because it overrules the points.
  const line = (more: Partial<SpuRecord>, Micro = false) =>
    skuLine({ goods: { ...goods, ...more }, sku, groups, quantity: 2, shopInfo, Micro })
  expect(line({})).toMatchObject({
    skuId: '11',
    specInfo: '蓝;小',
    salesPrice: 59,
    quantity: 2,
    shopId: '7',
    picUrl: 'spu.jpg',
    newbornId: '',
    goodsSpuPresent: null,
    fromSource: 0,
  })
  // `toMatchObject` lets further fields pass, so the absence of this one needs its own check.
  expect(line({})).not.toHaveProperty('coinPrice')
  expect(line({ pointsBuyType: '1' })).toMatchObject({
    salesPrice: 10,
    coinPrice: `￥10+200${t('signrecordInfo.integral')}`,
    exchangePoints: 200,
    exchangeStock: 4,
  })
  // The goods are still for points, but with `Micro` the line keeps the variant's price of 59.
  const collected = line({ pointsBuyType: '1' }, true)
  expect(collected.salesPrice).toBe(59)
  expect(collected).not.toHaveProperty('coinPrice')
})

/**
 * Both parts count: the case below with the same `goodsType` but no `serviceExp` goes to the
 * ordinary confirmation.
 */
const service = { goodsType: 2, serviceExp: { isReserve: 1, serviceTime: 60 } }
const place = { shop_id: '7', serviceTime: '60' }
const flags = { type: '2', enableShareTechnician: 'false', orderOnlyToStore: 'true' }
const upgrade = { agentUpgrade: '1' }
const confirm = 'shopPackage/pages/order/order-confirm/index'

/**
 * What a case sets besides the goods. `modes` ends up in the booking settings, the rest goes
 * straight into the purchase.
 */
interface Context {
  modes?: string[]
  Micro?: boolean
  card?: boolean
  appointIdWithpage?: string
}

// The names with "before" fix the order of precedence. `Micro` goes before points and points
// before a booking; among bookings a given `appointIdWithpage` goes before "baby", and that before
// "share".
test.each<[string, Partial<SpuRecord>, Context, string, Record<string, string>]>([
  ['ordinary goods', {}, {}, confirm, { goodsType: '1' }],
  [
    'a package card that asks for a health file',
    { extras: { isCollectionDocument: 1 } },
    { card: true },
    confirm,
    { goodsType: '1', card: '1', isCollectionDocument: '1' },
  ],
  [
    'a booking',
    service,
    { appointIdWithpage: 'c' },
    'appointPackage/pages/appointProject/appointProject',
    { ...place, modes: 'normal', appoint_id: 't', appointIdWithpage: 'c' },
  ],
  [
    'a booking of shared technicians',
    service,
    { modes: ['normal', 'share'] },
    'appointPackage/pages/comfirmOrder/interComfirmOrder',
    { ...place, ...flags, orderOnlyToTechnician: 'false' },
  ],
  [
    'tickets before shared technicians',
    service,
    { modes: ['normal', 'baby', 'share'] },
    'appointPackage/pages/buyticket/buyticket',
    { ...place, ...flags },
  ],
  [
    'a card that has paid for a visit before tickets',
    service,
    { modes: ['baby'], appointIdWithpage: 'c' },
    'appointPackage/pages/appointProject/appointProject',
    { ...place, modes: 'baby', appoint_id: 't', appointIdWithpage: 'c' },
  ],
  ['a service without a booking', { goodsType: 2 }, {}, confirm, { goodsType: '2' }],
  ['points before a booking', { ...service, pointsBuyType: 2 }, {}, confirm, { coin: '1', goodsType: '2' }],
  [
    'a pick-up point before points',
    { pointsBuyType: 1 },
    { Micro: true },
    confirm,
    { Micro: '1', goodsType: '1' },
  ],
  ['goods that make agents', upgrade, {}, confirm, { goodsType: '1', agent_userid: '9' }],
])('the route of %s', (_, more, { modes = ['normal'], ...context }, route, query) => {
  const appointConfig: AppointSettings = { modes, orderOnlyToStore: true }
  const purchase = {
    goods: { ...goods, ...more },
    sku,
    shopInfo,
    appointConfig,
    appointId: 't',
    referrer: { uid: 9 },
  }
  // Only the parameters named in a case are compared; further ones in the query don't fail it.
  expect(readUrl(purchaseRoute({ ...purchase, ...context }))).toMatchObject({ route, query })
})

// The same goods and referrer gave an `agent_userid` of 9 in the table above. Here the stored user
// has `disType` 3, and `toEqual` makes sure that the parameter is gone.
test('an agent needs nobody who brings him in', () => {
  setStorage('user_info', { id: '1', disType: '3' })
  const purchase = { goods: { ...goods, ...upgrade }, sku, shopInfo, appointConfig: { modes: [] } }
  expect(readUrl(purchaseRoute({ ...purchase, referrer: { uid: 9 } })).query).toEqual({ goodsType: '1' })
})

// Cycle 1 offers no days, whatever its options say, so the joined names are empty and become
// undefined. Cycle 2 takes the numbers as weekdays, so "1,3,5" gives 周一, 周三 and 周五; cycle 3 takes
// them as days of the month.
test.each([
  [1, '7', undefined, '四周', 'null'],
  [2, '1,3,5', '周一 周三 周五', '四周;周一', '1'],
  [3, '5,20', '5号 20号', '四周;5号', '5'],
])('packages of cycle %i', (deliveryCycle, cycleOptions, offered, specInfo, day) => {
  const cycle: CycleMarketSku = { spuId: '1', skuId: '11', title: '鲜花', deliveryCycle, cycleOptions }
  const { options, anyDay } = deliveryOptions(cycle)
  expect([options.map(({ name }) => name).join(' ') || undefined, anyDay]).toEqual([offered, false])
  // The first day offered is the chosen one. For cycle 1 there is none, which the address carries
  // as the text "null" and the order line leaves out of `specInfo`.
  const purchase = { goods, cycle, chosen: { id: 'p', pkgName: '四周', price: 199 }, delivery: options[0] }
  // The package's price of 199 replaces the variant's 59, and its id "p" is expected as
  // `newbornId` too, although "n" is passed in.
  expect(packageLine({ ...purchase, sku, shopInfo, newbornId: 'n' })).toMatchObject({
    specInfo,
    salesPrice: 199,
    quantity: 1,
    marketId: 'p',
    newbornId: 'p',
  })
  // The day travels as its number, not its name: 周一 is "1" and 5号 is "5".
  expect(readUrl(packageRoute(purchase)).query).toEqual({
    orderTag: '7',
    selectedDeliveryTime: day,
    marketId: 'p',
    deliveryCycle: String(deliveryCycle),
  })
})
