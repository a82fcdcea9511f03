/*
 * Checks when keptMoney speaks up about money that was paid in but bought nothing. Each row sets
 * what the mocked card holds and how the mocked order stands, then matches the news or expects
 * none. The money counts as arrived once the card's total reaches 100 + 219.50 yuan, which is
 * 31,950 fen.
 */
import { expect, test, vi } from 'vitest'
import { keptMoney } from './fillUps'

const purse = vi.hoisted(() => ({ current: 0, total: 0 }))
const order = vi.hoisted(() => ({ isPay: '0', status: '0', paymentPrice: 319.5 }))
vi.mock('@/app/translator', () => ({ t: (key: string, words?: object) => `${key} ${JSON.stringify(words)}` }))
vi.mock('@/common/money', () => ({ money: (sum: number) => String(sum) }))
vi.mock('@/utils/api', () => ({
  listOf: (list: unknown) => list ?? [],
  orderNoPayGet: () => Promise.resolve({ data: order }),
}))
// Cards are counted in fen.
vi.mock('@/utils/api/assets', () => ({ getAssetSummary: () => Promise.resolve(purse) }))

/** 100 lay on the card, of which all had been paid in; 219.50 were missing. */
const filled = { card: '7', sum: 219.5, before: 100 }

test.each<[string, Partial<typeof purse>, Partial<typeof order>, RegExp | undefined]>([
  ['money that hasn’t come is not spoken of', { current: 10_000, total: 10_000 }, {}, undefined],
  ['an order is about to be paid from it', { current: 31_950, total: 31_950 }, {}, undefined],
  ['an order has been paid from it', { current: 0, total: 31_950 }, { isPay: '1', status: '1' }, undefined],
  ['its order was cancelled', { current: 31_950, total: 31_950 }, { status: '5' }, /keptOver.*219\.5/],
  ['some was spent meanwhile', { current: 26_950, total: 31_950 }, {}, /keptShort.*"missing":"50"/],
])('%s', async (_, sums, state, news) => {
  Object.assign(purse, sums)
  // The defaults go in first because the rows share one order: the isPay of '1' from the paid row
  // would otherwise last into the cancelled one.
  Object.assign(order, { isPay: '0', status: '0' }, state)
  const kept = await keptMoney(filled, '1')
  if (news) expect(kept?.news).toMatch(news)
  else expect(kept).toBeUndefined()
})
