/*
 * Follows series of taps through nextSort and writes each outcome as field and direction with a
 * space between, so a lone space means unsorted.
 */
import { expect, test } from 'vitest'
import { nextSort, unsorted, type Sort } from './goodsSort'

const newest: Sort = { field: 'create_time', direction: '' }
/**
 * The field is set but the direction is empty, so the first tap on it starts at the first step.
 */
const bestSelling: Sort = { field: 'sale_num', direction: '' }

test.each<[string, Sort, Parameters<typeof nextSort>[1][], string[]]>([
  [
    'three taps on the price end unsorted',
    unsorted,
    ['price_down', 'price_down', 'price_down'],
    ['price_down asc', 'price_down desc', ' '],
  ],
  [
    'sales begin with the most sold, whatever stood before',
    newest,
    ['price_down', 'sale_num', 'sale_num', 'sale_num'],
    ['price_down asc', 'sale_num desc', 'sale_num asc', ' '],
  ],
  ['a preset order is no tap', bestSelling, ['sale_num'], ['sale_num desc']],
])('%s', (_, from, taps, expected) => {
  let sort = from
  // The outcome of one tap is the start of the next.
  const taken = taps.map((by) => {
    sort = nextSort(sort, by)
    return `${sort.field} ${sort.direction}`
  })
  expect(taken).toEqual(expected)
})
