/*
 * Checks the helpers behind the goods blocks: their queries, the content of cards, the time of a
 * hall and the sold share. The first test sets store values that no hook resets; later tests don't
 * look at the shop id, so they don't depend on it.
 */
import { afterEach, beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { setStoreValue } from '@/app/store'
import { timeOf } from '@/common/date'
import { clockOf } from '@/components/countDownParts'
import { setStorage } from '@/platform/storage'
import type { DiyGoodsRecord } from '@/utils/api'
import { flowCard, flowQuery } from './flow'
import { cardOf, goodsQuery } from './goodsList'
import { hallTime, soldShare } from './seckill'

// Cards put translated texts into their fields, so the messages must be there before the first
// test runs.
beforeAll(() => loadMessages())

afterEach(() => localStorage.clear())

test.each([
  ['the platform', 1, '', -1, -1],
  ['a client of one shop', 2, '', 'home', 'home'],
  ['a client of one shop in a shop of type 4', 2, 4, 'home', 'open'],
  ['the same type as a text', 2, '4', 'home', 'open'],
  ['shops by place', 3, '', 'open', 'open'],
])('%s asks for its shop', (_, mode, shopType, ofList, ofFlow) => {
  // Home shop and open shop get different ids unless the mode is 1, so that the expected value
  // tells which of the two was asked for.
  setStoreValue('shop_mode', mode)
  setStoreValue('shop_id', mode === 1 ? -1 : 'home')
  setStoreValue('current_shop_id', mode === 1 ? -1 : 'open')
  setStorage('shopType', shopType)
  expect(goodsQuery({}, {}, 0).diyShopId).toBe(ofList)
  expect(flowQuery({}, {}, 0, 1, 10).diyShopId).toBe(ofFlow)
})

test('hand-picked goods are all asked for, goods of a tab by its category', () => {
  const goodsList = [{ id: '7' }, { id: '8' }]
  // `goodsCount` is 1 but two goods are picked: the number of picks wins, or the second one would
  // be left out.
  expect(goodsQuery({ sources: 'diy', goodsList, goodsCount: 1 }, {}, 0)).toMatchObject({
    diyIds: ['7', '8'],
    diySize: 2,
  })
  const cateList = [{ id: 'a' }, { id: 'b' }]
  // Tab 1 is the second category, "b". The last argument is what adds `goods_cate_type`.
  expect(goodsQuery({ sources: 'category', cateList }, { goodsDataSourceType: 2 }, 1, true)).toMatchObject({
    diyCategoryIds: ['b'],
    goods_cate_type: 4,
    shopType: 2,
  })
})

const all = {
  isShowGoodsTitle: true,
  isShowGoodsPrice: true,
  isShowGoodsMarketPrice: true,
  isShowGoodsButton: true,
  addBtnStyle: 'cart',
}
const goods: DiyGoodsRecord = {
  id: '1',
  name: 'mug',
  price: 99.5,
  marketPrice: 120,
  marketId: '5',
  marketType: '2',
  marketBaseRulePrice: 80,
  specType: 0,
  skus: [{ id: '2', shoppingCartCount: 2 }],
}

// The asked price is 99.5. A base price of 80 gives a drop of 19.5 and can't be struck out, so 120
// is; a base price of 110 is higher, comes before 120 and leaves no drop.
test.each([
  ['two', goods, { drop: 19.5, market: 120, inCart: 2 }],
  ['two', { ...goods, marketBaseRulePrice: 110 }, { drop: 0, market: 110 }],
  ['two', { ...goods, specType: '1' }, { inCart: undefined }],
  ['two', { ...goods, skus: [{ id: '2' }, { id: '3' }] }, { inCart: undefined }],
  ['row', goods, { offer: '特价', drop: 19.5 }],
  ['row', { ...goods, marketPrice: 0 }, { offer: undefined, market: undefined }],
  ['free', goods, { market: 120, inCart: undefined }],
] as const)('a card of kind %s shows what it may', (kind, shown, expected) => {
  expect(cardOf(shown as DiyGoodsRecord, all, kind)).toMatchObject(expected)
})

test('the flow rounds what is saved', () => {
  expect(flowCard(goods, { isShowAddcartBtn: true })).toMatchObject({ drop: 20, inCart: 2 })
  expect(flowCard(goods, {})).toMatchObject({ inCart: undefined, sold: undefined })
})

// Before nine the time runs to the beginning, from nine on to the end, so nine sharp shows a full
// hour. Four days and five hours ahead show as 101 hours, not as days.
test.each([
  ['2027-01-01 07:30:00', '01:30:00'],
  ['2027-01-01 09:00:00', '01:00:00'],
  ['2027-01-01 11:00:00', '00:00:00'],
  ['2026-12-28 04:00:00', '101:00:00'],
])('at %s the hall from 9 to 10 shows %s', (now, clock) => {
  const hall = { id: '1', beginTime: '2027-01-01 09:00:00', endTime: '2027-01-01 10:00:00' }
  expect(clockOf(hallTime(hall, timeOf(now))).join(':')).toBe(clock)
})

test('a sold share is a whole percentage', () => {
  const share = (activeSales: number, allInventory: number) =>
    soldShare({ id: '', spuId: '', activityId: '', skus: [{ activeSales, allInventory }] })
  // 29 of 100 catches a share that is cut instead of rounded: 0.29 * 100 is slightly below 29 in
  // floating point. Without stock the share is 100.
  expect([share(3, 10), share(29, 100), share(0, 0)]).toEqual([30, 29, 100])
})
