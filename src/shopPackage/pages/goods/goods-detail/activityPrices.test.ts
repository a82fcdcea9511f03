/*
 * Checks how an activity changes the goods that the page shows, when it counts as begun, and how
 * its rules read as a title. Small builders make variants, activity terms and goods with clearly
 * different numbers, so that a result tells which side each value came from.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import type { MarketActivity } from '@/utils/api'
import { activityTitle, hasBegun, underActivity } from './activityPrices'
import type { ShownGoods } from './goodsDetail'

// The titles at the end are compared as finished sentences, so the messages have to be there
// before the tests run.
beforeAll(() => loadMessages())

/**
 * Stock 99 and no limit differ from the 5 and 2 of the activity's terms, which shows whether those
 * were applied.
 */
const sku = (id: string, salesPrice: number) => ({ id, salesPrice, stock: 99, maxBuyNum: null })
const term = (skuId: string, activityPrice: number) => ({
  skuId,
  activityPrice,
  activeInventory: 5,
  purchaseLimit: 2,
})
/**
 * Has no state, so it is neither announced nor over, and rows that don't override it count as in
 * force.
 */
const rule = { id: 'rule', type: 0, beginTime: '', endTime: '' }
/**
 * The range 10 to 12 is what must reappear as newborn_priceDown and newborn_priceUp once an
 * activity sets its own.
 */
const goods = (more: Partial<ShownGoods>): ShownGoods => ({
  id: '1',
  priceDown: 10,
  priceUp: 12,
  marketBaseRule: rule,
  ...more,
})

// Terms are matched by skuId, not by position: b is listed first, yet a still gets 8 and b gets 9.
// With a single variant the id doesn't matter: the goods take 7 from the terms of another one,
// while the variant itself stays at 10.
test.each<[string, Partial<ShownGoods>, Partial<ShownGoods> | undefined]>([
  [
    'variants at their own terms',
    { skus: [sku('a', 10), sku('b', 12)], marketSkus: [term('b', 9), term('a', 8)] },
    {
      priceDown: 8,
      priceUp: 9,
      newborn_priceDown: 10,
      newborn_priceUp: 12,
      marketId: 'rule',
      skus: [
        { id: 'a', salesPrice: 8, stock: 5, maxBuyNum: 2 },
        { id: 'b', salesPrice: 9, stock: 5, maxBuyNum: 2 },
      ],
    },
  ],
  [
    'a single variant takes the first terms as the goods’ own',
    { skus: [sku('a', 10)], marketSkus: [term('other', 7)] },
    { priceDown: 7, priceUp: 7, stock: 5, maxBuyNum: 2, skus: [sku('a', 10)] },
  ],
  [
    'an activity of other variants',
    { skus: [sku('a', 10), sku('b', 12)], marketSkus: [term('c', 1)] },
    undefined,
  ],
  [
    'a seckill to come is announced, and the goods keep their terms',
    {
      skus: [sku('a', 10)],
      marketSkus: [term('a', 8)],
      marketBaseRule: { ...rule, type: '2', state: 1 },
    },
    { priceDown: 8, newborn_priceDown: 10, skus: [sku('a', 10)] },
  ],
  [
    'an activity that is over',
    { skus: [sku('a', 10)], marketSkus: [term('a', 8)], marketBaseRule: { ...rule, state: '3' } },
    undefined,
  ],
  ['a rule without terms', { skus: [sku('a', 10)], marketSkus: [] }, undefined],
])('%s', (_, given, expected) => {
  const result = underActivity(goods(given))
  // Fields that a row leaves out are not checked, but arrays such as skus must have the same
  // length.
  if (expected) expect(result).toMatchObject(expected)
  else expect(result).toBeUndefined()
})

test('by a phone whose clock is behind, an activity runs when the server says so', () => {
  const beginTime = '2999-01-01 00:00:00'
  // The start lies far ahead of any clock, so the state of 2 alone must decide.
  expect(hasBegun({ ...rule, beginTime, state: 2 })).toBe(true)
  // State 1 doesn't settle it, and the comparison with the server's time then says no.
  expect(hasBegun({ ...rule, beginTime, state: 1 })).toBe(false)
})

// Types come as numbers and as strings, and both must work. Type 3 has a rule but is neither a
// reduction nor a discount, so it gets undefined, not an empty title.
test.each<[Partial<MarketActivity>, string | undefined]>([
  [
    {
      type: 1,
      condition: 1,
      rules: [
        { condition: 100, value: 10 },
        { condition: 200, value: 30 },
      ],
    },
    '满100元减10元；满200元减30元；',
  ],
  [{ type: '2', condition: 2, ruleWay: 1, rules: [{ condition: 2, value: 8.5 }] }, '每满2件打8.5折；'],
  [{ type: 3, rules: [{ condition: 1, value: 1 }] }, undefined],
])('%j reads %s', (activity, title) => {
  expect(activityTitle({ id: '1', ...activity } as MarketActivity)).toBe(title)
})
