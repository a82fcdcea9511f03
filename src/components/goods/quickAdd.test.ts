/*
 * Checks `canQuickAdd` row by row: each refused row changes one field of goods with a single
 * variant and `specType` "0", so a failure points at the condition that broke.
 */
import { expect, test } from 'vitest'
import { canQuickAdd, type QuickGoods } from './quickAdd'

test.each<[string, Partial<QuickGoods>, boolean]>([
  ['one variant', { agentUpgrade: '0', remarkGroupId: null, extras: null }, true],
  ['a choice of variants', { specType: 1 }, false],
  ['a referrer to name', { agentUpgrade: 1 }, false],
  ['a form to fill', { remarkGroupId: '8' }, false],
  ['a document to hand in', { extras: { isCollectionDocument: 1 } }, false],
])('goods with %s go into the cart from their card: %s', (_, more, can) => {
  expect(canQuickAdd({ id: '1', specType: '0', skus: [{ id: '2' }], ...more })).toBe(can)
})
