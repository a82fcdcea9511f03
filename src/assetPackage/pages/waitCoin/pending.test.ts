/*
 * Runs the search for one asset's rewards against fake page readers. The tests look at which pages
 * were asked for and which records came back, since the page counter itself is hidden inside
 * pendingOf.
 */
import { expect, test, vi } from 'vitest'
import type { PendingReward } from '@/utils/api'
import { pendingOf } from './pending'

const rewards = (assetType: unknown) => [{ assetType }] as PendingReward[]

// Nothing matches asset 3, so the search reads on until the fourth read, when 4 < 4 turns false
// and ends it.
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

// The page number rises only after an answer: the failed second call leaves it at 2, the third
// reads page 2 again and the fourth gets 3.
test('pages that are asked for at once follow one another, and a lost one is asked for again', async () => {
  let isLost = true
  const read = async (page: number) => {
    await Promise.resolve()
    if (page === 2 && isLost) {
      isLost = false
      throw 'offline' as unknown
    }
    return { data: { records: rewards('2').map((one) => ({ ...one, value: page })), end: page === 4 } }
  }
  const next = pendingOf(2, read, () => true)
  const found = await Promise.all([next(), next().catch(() => undefined), next(), next()])
  expect(found.map((page) => page?.data?.records)).toEqual(
    [1, undefined, 2, 3].map((value) => value && [{ assetType: '2', value }]),
  )
})
