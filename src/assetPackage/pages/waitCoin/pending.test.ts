import { expect, test, vi } from 'vitest'
import type { PendingReward } from '@/utils/api'
import { pendingOf } from './pending'

const rewards = (assetType: unknown) => [{ assetType }] as PendingReward[]

test('a search that nobody waits for any more stops, however many pages there are', async () => {
  const read = vi.fn(async (_page: number) => ({ data: { records: rewards(2), end: false } }))
  const found = await pendingOf(3, read, () => read.mock.calls.length < 4)()
  expect(found.data?.records).toEqual([])
  expect(read.mock.calls.map(([page]) => page)).toEqual([1, 2, 3, 4])
})

test('an asset counts as a number and as its text', async () => {
  const read = async () => ({ data: { records: [...rewards('3'), ...rewards(3), ...rewards(1)], end: true } })
  expect((await pendingOf(3, read, () => true)()).data?.records).toHaveLength(2)
})
