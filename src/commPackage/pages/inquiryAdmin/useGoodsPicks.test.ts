/*
 * Takes the goods picker through restoring, picking and removing, with the page hooks and both
 * catalogue calls replaced.
 */
import { expect, test, vi } from 'vitest'
import type { SpuRecord } from '@/utils/api'
import { useGoodsPicks } from './useGoodsPicks'

vi.mock('@/platform/pages', async (original) => ({
  ...(await original<object>()),
  usePage: () => ({}),
  onShow: () => {},
  onHide: () => {},
  onUnanswered: () => {},
}))
vi.mock('@/utils/api', async (original) => ({
  ...(await original<object>()),
  // A total of 20 says that more categories follow these two, so "far" is one not loaded yet.
  goodscategoryPage: () =>
    Promise.resolve({ data: { records: [{ id: 'near' }, { id: 'next' }], total: 20 } }),
  goodsPage: () => Promise.resolve({ data: { records: [{ id: 'cup' }, { id: 'lamp' }] } }),
}))

test('a restored form keeps goods whose category the list has not reached yet', async () => {
  const { picks, taken, open, found, pick, remove, take } = useGoodsPicks()
  const vase = { id: 'vase' } as SpuRecord
  picks.value = { far: [vase] }
  await open()
  const [cup] = found.records.value
  pick(cup!)
  take()
  // The cup comes first: its category, "near", is listed, and unlisted ones follow.
  expect(taken.value).toEqual([cup, vase])
  remove(vase)
  take()
  expect(taken.value).toEqual([cup])
})
