/*
 * Raw cart records go through `readCart`, and the lines it accepts go on to `deliveredApart`,
 * `orderLines` and `fullReductions`. `record` builds one valid record that each case alters in a
 * few fields, and `entries` hands back just the lines that can be bought. The tests share no cart
 * data, so their order doesn't matter.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { fullReductions } from '@/components/checkout/promotions'
import type { CartLine, SkuRecord, SpuRecord } from '@/utils/api'
import { readCart, type CartEntry } from './cartLines'
import { deliveredApart, orderLines } from './handOver'

beforeAll(() => loadMessages())

interface Parts {
  line?: Partial<CartLine>
  goods?: Partial<SpuRecord>
  sku?: Partial<SkuRecord>
}

/**
 * Quantity 2 against a stock of 5 makes the plain record orderable. `line` is spread last, so its
 * `goodsSku: null` replaces the whole variant, whatever `sku` holds.
 */
const record = (id: string, { line, goods, sku }: Parts = {}): CartLine => ({
  id,
  spuId: `g${id}`,
  skuId: `s${id}`,
  shopId: '7',
  quantity: 2,
  goodsSpu: { id: `g${id}`, name: '茶杯', shelf: '1', picUrls: ['goods.jpg'], ...goods },
  goodsSku: { id: `s${id}`, stock: 5, enable: '1', salesPrice: 59, ...sku },
  shopInfo: { id: '7', name: '茶铺' },
  ...line,
})

// A withdrawn variant still counts as a cart line: `readCart` looks at the shelf and the shop,
// while `enable` is checked later by `isOnSale`.
test.each<[string, Parts, boolean]>([
  ['on the shelf', {}, true],
  ['with a withdrawn variant', { sku: { enable: '0' } }, true],
  ['off the shelf', { goods: { shelf: '0' } }, false],
  ['off the shelf by number', { goods: { shelf: 0 } }, false],
  ['without its variant', { line: { goodsSku: null } }, false],
  ['without its goods', { line: { goodsSpu: null } }, false],
  ['of a closed shop', { line: { shopInfo: { id: '7', enable: '0' } } }, false],
])('a line %s', (_, parts, valid) => {
  const { lines, invalid, shops } = readCart([record('1', parts)])
  expect([lines.length, invalid.length, shops.length]).toEqual(valid ? [1, 0, 1] : [0, 1, 0])
})

// The third record repeats the goods and variant of the first, so a list keyed by either would
// lose one of them.
test('shops stand in the order of their first lines, and draw every one of them', () => {
  const other = { shopInfo: { id: '8', name: '花店' } }
  const twin = { line: { skuId: 's1', spuId: 'g1' } }
  const { lines, shops } = readCart([record('1'), record('2', { line: other }), record('3', twin)])
  const drawn = shops.map(({ info, newCartData }) => [
    info.name,
    ...newCartData.flatMap(({ list }) => list.map(({ id }) => id)),
  ])
  expect(drawn).toEqual([
    ['茶铺', '3', '1'],
    ['花店', '2'],
  ])
  // One record serves both.
  expect(shops[0]!.newCartData[0]!.list[1]).toBe(lines[0])
})

type Ways = SpuRecord['logisticsWay']
/**
 * Ids come from the position in the arguments, so the fifth part gives `s4` even if an earlier one
 * is dropped.
 */
const entries = (...parts: Parts[]): CartEntry[] =>
  readCart(parts.map((one, at) => record(String(at), one))).lines
const delivered = (...ways: Ways[]) => entries(...ways.map((logisticsWay) => ({ goods: { logisticsWay } })))

// Ways are compared as sorted numbers: `['1', '2']` and `[2, 1]` both become "1,2". In `[1]`,
// undefined, `[2]` neither pair of neighbours differs, which gives false.
test.each<[Ways[], boolean]>([
  [[[1, 2]], false],
  [
    [
      [1, 2],
      [2, 1],
    ],
    false,
  ],
  [
    [
      ['1', '2'],
      [2, 1],
    ],
    false,
  ],
  [[[1], [1, 2]], true],
  [[[1], undefined, [2]], false],
  [[[1], [1], [2]], true],
])('goods delivered by %j are apart: %s', (ways, apart) => {
  expect(deliveredApart(delivered(...ways))).toBe(apart)
})

// Just `s0` and `s4` pass. `s1` is disabled, `s3` wants 2 of a stock of 1, and `s2` has shelf '2',
// which `readCart` lets through because it isn't '0' but `isOnSale` refuses because it isn't '1'.
test('the order gets what is on sale and in stock', () => {
  const lines = entries(
    { goods: { halfPrices: [{ id: 'h', name: '第二件半价' }], freightTemplatId: 'f', isPresent: '0' } },
    { sku: { enable: 0 } },
    { goods: { shelf: '2' } },
    { sku: { stock: 1 } },
    {
      sku: { enable: 1, picUrl: 'variant.jpg' },
      line: { marketId: 'sale' },
      goods: { logisticsWay: ['2', '1'] },
    },
  )
  // Without a full reduction the half price supplies `marketId`, here 'h'. The record's own
  // `marketId` 'sale' comes out as `newbornId` instead.
  expect(orderLines(lines, false)).toMatchObject([
    {
      skuId: 's0',
      shopId: '7',
      salesPrice: 59,
      picUrl: 'goods.jpg',
      freightTemplat: { id: 'f' },
      marketId: 'h',
      marketTitle: '第二件半价',
      newbornId: '',
      goodsSpuPresent: null,
      noGoodsType: true,
      fromSource: 0,
    },
    { skuId: 's4', picUrl: 'variant.jpg', marketId: '', newbornId: 'sale', logisticsWay: [1, 2] },
  ])
  // Allowing lines beyond the stock brings back `s3` alone, with `noGoodsType` false; being off
  // sale still excludes `s1` and `s2`.
  const beyondStock = orderLines(lines, true).map(({ skuId, noGoodsType }) => [skuId, noGoodsType])
  expect(beyondStock).toEqual([
    ['s0', true],
    ['s3', false],
    ['s4', true],
  ])
})

test('what is ordered counts towards the activities that the cart was priced with', () => {
  const marketActivities = [{ id: 'full', name: '满减', type: 1, condition: 1, costType: 2, rules: [] }]
  const halfPrices = [{ id: 'half', name: '第二件半价' }]
  const lines = entries({ goods: { marketActivities, halfPrices } }, { goods: { halfPrices } }, {})
  const asked = fullReductions(lines)
  expect(asked.shopFullReductionSpu.map(({ fullReductionId }) => fullReductionId)).toEqual(['full', 'half'])
  // Order lines carry one `marketId` in place of the separate half-price list, yet must lead to
  // the same pricing question, or the order could cost something else than the cart showed.
  expect(fullReductions(orderLines(lines, false))).toEqual(asked)
})
