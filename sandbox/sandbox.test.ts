// @vitest-environment node
import { expect, test } from 'vitest'
import { runtimeConfig } from '../src/app/pageSource/index.ts'
import { scenes } from './drawings/scenes.ts'
import { categories } from './tenant/categories.ts'
import { goods } from './tenant/goods.ts'

const decorated = import.meta.glob('./decorated/*.ts', { eager: true, import: 'default' })

/** Every text of the records, however deep. */
const texts = (value: unknown): string[] =>
  typeof value === 'string'
    ? [value]
    : value && typeof value === 'object'
      ? Object.values(value).flatMap(texts)
      : []

const all = texts([decorated, categories, goods])

test('what the tenant links to is a page, and what it shows can be drawn', () => {
  const links = all.filter((text) => /^\/(pages|\w+Package|microClass)\//.test(text))
  const routes = new Set(links.map((link) => link.slice(1).split('?')[0]!))
  expect(routes.size).toBeGreaterThan(10)
  expect([...routes].filter((route) => !runtimeConfig.pages.includes(route))).toEqual([])

  const drawings = new Set(all.flatMap((text) => /^\/sandbox\/picture\/(\w+)/.exec(text)?.[1] ?? []))
  expect(drawings.size).toBeGreaterThan(30)
  expect([...drawings].filter((drawing) => !(drawing in scenes))).toEqual([])
})

test('goods have exact prices, and an offer below them', () => {
  expect(goods.length).toBeGreaterThan(60)
  const prices = goods.flatMap(({ skus }) => skus.map(({ salesPrice }) => salesPrice))
  expect(prices.filter((price) => price !== Number(price.toFixed(2)))).toEqual([])
  expect(
    goods.filter(({ offer, priceDown }) => offer && !(offer.price > 0 && offer.price < priceDown)),
  ).toEqual([])
})
