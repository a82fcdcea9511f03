// @vitest-environment node
import { expect, test } from 'vitest'
import { scenes } from './drawings/scenes.ts'
import { categories } from './tenant/categories.ts'
import { goods } from './tenant/goods.ts'

/**
 * Eager loading gives the default exports themselves instead of functions that load them, so texts
 * can walk through them.
 */
const decorated = import.meta.glob('./decorated/*.ts', { eager: true, import: 'default' })

/** Every text of the records, however deep. */
const texts = (value: unknown): string[] =>
  typeof value === 'string'
    ? [value]
    : value && typeof value === 'object'
      ? Object.values(value).flatMap(texts)
      : []

const all = texts([decorated, categories, goods])

test('what the tenant shows can be drawn', () => {
  // Takes only the word after the picture path; the set drops repeated names.
  const drawings = new Set(all.flatMap((text) => /^\/sandbox\/picture\/(\w+)/.exec(text)?.[1] ?? []))
  // Guards the next check, which would pass if no picture were found at all.
  expect(drawings.size).toBeGreaterThan(30)
  expect([...drawings].filter((drawing) => !(drawing in scenes))).toEqual([])
})

test('goods have exact prices, and an offer below them', () => {
  expect(goods.length).toBeGreaterThan(60)
  const prices = goods.flatMap(({ skus }) => skus.map(({ salesPrice }) => salesPrice))
  // A price of 19.9 survives rounding to two places, while 19.999 becomes 20 and is listed as a
  // failure.
  expect(prices.filter((price) => price !== Number(price.toFixed(2)))).toEqual([])
  expect(
    goods.filter(({ offer, priceDown }) => offer && !(offer.price > 0 && offer.price < priceDown)),
  ).toEqual([])
})
