/*
 * Takes the ledger of sent orders through one sequence: two sent, one answered and begun to be
 * paid, then refusals. The steps share that ledger, so each expectation rests on the calls before
 * it.
 */
import { expect, test } from 'vitest'
import { noteBegun } from '@/components/payment/begunPayments'
import type { OrderConfirmLine } from '@/utils/api'
import { maybePlaced, noteSent } from './unansweredOrder'

const lines = (...goods: [string, number][]) =>
  goods.map(([skuId, quantity]) => ({ skuId, quantity })) as OrderConfirmLine[]
const mug = lines(['mug', 1], ['tea', 2])
const lamp = lines(['lamp', 1])

test('each order without an answer is remembered, whatever is ordered after it', () => {
  noteSent(mug)
  const second = noteSent(lamp)
  // Sorted, both line orders give the key mugx1,teax2; the mug alone gives mugx1, which was never
  // noted.
  expect([maybePlaced(lines(['tea', 2], ['mug', 1])), maybePlaced(lines(['mug', 1]))]).toEqual([
    'placed',
    undefined,
  ])
  second.taken('N2')
  expect(maybePlaced(lamp)).toBeUndefined()
  noteBegun({ outTradeNo: 'N2' })
  expect(maybePlaced(lamp)).toBe('paid')

  // The user wants it once more, and is refused: the first may still have been taken.
  noteSent(mug).refused()
  // A refusal puts back the entry found before this sending, so the lamp is tied to N2 again.
  noteSent(lamp).refused()
  expect([maybePlaced(mug), maybePlaced(lamp)]).toEqual(['placed', 'paid'])
  const books = lines(['book', 1])
  noteSent(books).refused()
  expect(maybePlaced(books)).toBeUndefined()
})
