/*
 * Checks the helpers for sale halls with fixed samples: which tabs remain at a given hour, what is
 * sold and left over all variants, and what the button says.
 */
import { expect, test } from 'vitest'
import type { MarketHall } from '@/utils/api'
import { hallTabs, saleButton, salesOf, shownTabs } from './halls'

/**
 * The hour goes into both the start time and hallTime, so the two agree: hall(8) starts at
 * 08:00:00.
 */
const hall = (hour: number, state = 1): MarketHall => ({
  id: `h${hour}`,
  beginTime: `2027-03-08 ${String(hour).padStart(2, '0')}:00:00`,
  endTime: '2027-03-09 00:00:00',
  state,
  marketHall: { hallTime: hour },
})
const day = [hall(8), hall(12), hall(20)]

// The hall of 12 stays at 12 and is gone at 13, but the last hall remains at 21 although its hour
// has passed.
test.each<[string, MarketHall[], hour: number, labels: string]>([
  ['no halls', [], 9, ''],
  ['records that are none', [{ ...hall(9), marketHall: null }], 9, '热卖中'],
  ['midnight', [hall(0)], 0, '热卖中 00:00'],
  ['the hour that has just begun', day, 12, '热卖中 12:00 20:00'],
  ['earlier hours', day, 13, '热卖中 20:00'],
  ['the last hall stays', day, 21, '热卖中 20:00'],
])('%s', (_, halls, hour, labels) => {
  expect(
    shownTabs(hallTabs(halls), hour)
      .map(({ label }) => label)
      .join(' '),
  ).toBe(labels)
})

// The percent is what is left: 8 sold of 20 leaves 60, and 1 sold of the 4 that stand in leaves
// 75. Overselling gives 0 rather than a negative figure, and 1 piece of 300 still counts as 1
// percent.
test.each<[string, Parameters<typeof salesOf>[0]['skus'], sold: number, percent: number]>([
  [
    'all variants count',
    [
      { activeSales: 3, allInventory: 10 },
      { activeSales: '5', allInventory: '10' },
    ],
    8,
    60,
  ],
  [
    'the stock at hand stands in for a total',
    [{ activeSales: 1, allInventory: 0, activeInventory: 4 }],
    1,
    75,
  ],
  ['more sold than there was', [{ activeSales: 12, allInventory: 10 }], 12, 0],
  ['the last piece of many', [{ activeSales: 299, allInventory: 300 }], 299, 1],
  ['no figures', [{}], 0, 0],
  ['no variants', null, 0, 0],
])('stock: %s', (_, skus, sold, percent) => {
  expect(salesOf({ skus })).toEqual({ sold, percent })
})

test('the button follows the hall, and sold out comes first', () => {
  // Each pair is one state with 0 and then 5 percent left, so sold out is expected first in all
  // three.
  const texts = [1, 2, 3].map((state) => [0, 5].map((percent) => saleButton(percent, state).text))
  expect(texts).toEqual([
    ['已售罄', '提醒我'],
    ['已售罄', '去抢购'],
    ['已售罄', '已结束'],
  ])
  expect(saleButton(5, 1, true).text).toBe('取消提醒')
})
