import { expect, test, vi } from 'vitest'
import { pendingOf } from './pending'

test('a search that nobody waits for any more stops, however many pages there are', async () => {
  const read = vi.fn(async (_page: number) => ({ data: { records: [{ assetType: 2 }], end: false } }))
  const found = await pendingOf(3, read, () => read.mock.calls.length < 4)()
  expect(found.data?.records).toEqual([])
  expect(read.mock.calls.map(([page]) => page)).toEqual([1, 2, 3, 4])
})
