import { beforeEach, expect, test, vi } from 'vitest'
import { usePagedList, type ListPage } from './usePagedList'

const page = vi.hoisted(() => ({ overflows: true }))
vi.mock('@/platform/pages', () => ({
  usePage: () => ({}),
  onReachBottom: () => {},
  onShow: () => {},
  onHide: () => {},
  pageOverflows: () => page.overflows,
}))
beforeEach(() => void (page.overflows = true))

const upTo = (from: number, count: number) => Array.from({ length: count }, (_, at) => from + at)

test.each<[string, ListPage<number>['data'], string]>([
  ['a short page', { records: [1], total: 0, pages: 0 }, 'noMore'],
  ['the last page', { records: [1, 2], total: 0, pages: 1 }, 'noMore'],
  ['the whole total', { records: [1, 2], total: 2 }, 'noMore'],
  ['an uncounted full page', { records: [1, 2], total: 0, pages: 0 }, 'more'],
  ['a full page of several', { records: [1, 2], total: 5, pages: 3 }, 'more'],
  ['no records at all', { records: null }, 'noMore'],
])('after %s', async (_, data, status) => {
  const list = usePagedList({ size: 2, load: () => Promise.resolve({ data }) })
  await list.refresh()
  expect([list.status.value, list.empty.value]).toEqual([status, !data?.records])
})

test('a failed page is asked for again, and a list that ended asks for nothing', async () => {
  const load = vi.fn(({ current, size }: { current: number; size: number }) =>
    load.mock.calls.length === 2
      ? Promise.reject('offline')
      : Promise.resolve({ data: { records: upTo((current - 1) * size, current === 3 ? 1 : size) } }),
  )
  const list = usePagedList({ size: 2, load })
  await list.more()
  expect(load).not.toHaveBeenCalled()
  await list.refresh()
  await list.more()
  expect([list.status.value, list.records.value]).toEqual(['failed', [0, 1]])
  await list.more()
  await list.more()
  await list.more()
  expect(list.records.value).toEqual([0, 1, 2, 3, 4])
  expect(load.mock.calls.map(([query]) => query.current)).toEqual([1, 2, 2, 3])
})

test.each<[string, number[][], number, number]>([
  ['overlap', [[1, 2], [2, 3], [4]], 4, 3],
  ['are short in the middle', [[1], [2, 3]], 3, 2],
  ['bring nothing new, whatever is counted', [[1, 2], [1, 2], [3]], 9, 2],
  ['are not counted', [[1, 2], [], [3]], 0, 2],
])('pages that %s: each record once, until all are there', async (_, pages, count, asked) => {
  const load = vi.fn(({ current }: { current: number }) =>
    Promise.resolve({ data: { list: pages[current - 1]!.map((id) => ({ id })), count } }),
  )
  const list = usePagedList({ size: 2, load, distinct: true })
  await list.refresh()
  for (let more = 0; more < 3; more++) await list.more()
  const there = new Set(pages.slice(0, asked).flat())
  expect(list.records.value.map(({ id }) => id)).toEqual([...there])
  expect([load.mock.calls.length, list.status.value]).toEqual([asked, 'noMore'])
})

test('an answer that a later refresh has overtaken is dropped', async () => {
  const answers: ((records: string[]) => void)[] = []
  const list = usePagedList<string>({
    size: 1,
    load: () => new Promise((resolve) => answers.push((records) => resolve({ data: { records } }))),
  })
  const [old, fresh] = [list.refresh(), list.restart()]
  answers[1]!(['new'])
  await fresh
  answers[0]!(['old'])
  await old
  expect([list.records.value, list.status.value]).toEqual([['new'], 'more'])
})

test('it loads on until the page is filled', async () => {
  page.overflows = false
  const list = usePagedList({
    size: 2,
    load: ({ current }) => {
      page.overflows = current === 3
      return Promise.resolve({ data: { records: [current, current] } })
    },
  })
  await list.refresh()
  expect(list.records.value).toEqual([1, 1, 2, 2, 3, 3])
})

test.each([
  [[12], [2]],
  [
    [0, 1],
    [2, 2],
  ],
  // With more than a page gone, the one before it has moved up as well.
  [upTo(5, 11), [...upTo(0, 10).map(() => 2), 1]],
])('without the records %j nothing is skipped', async (gone, asked) => {
  let kept = upTo(0, 35)
  const load = vi.fn(({ current, size }: { current: number; size: number }) =>
    Promise.resolve({ data: { records: kept.slice((current - 1) * size, current * size) } }),
  )
  const list = usePagedList({ load })
  await list.refresh()
  await list.more()
  load.mockClear()
  // They go one after the other, faster than the server answers.
  await Promise.all(
    gone.map((one) => {
      kept = kept.filter((other) => other !== one)
      return list.remove((record) => record === one)
    }),
  )
  expect(load.mock.calls.map(([{ current }]) => current)).toEqual(asked)
  while (list.status.value === 'more') await list.more()
  expect(list.records.value).toEqual(kept)
})

test.each([
  ['page by page', false, [1, 2, 3]],
  ['at once', true, [1]],
])('a list that is read again %s keeps every page, and what has not changed', async (_, atOnce, asked) => {
  let kept = upTo(0, 7).map((id) => ({ id, state: 'old' }))
  const load = vi.fn(({ current, size }: { current: number; size: number }) =>
    Promise.resolve({ data: { records: structuredClone(kept.slice((current - 1) * size, current * size)) } }),
  )
  const list = usePagedList({ size: 2, load, reloadsAtOnce: atOnce })
  await list.reload()
  await list.more()
  await list.more()
  const [first] = list.records.value
  load.mockClear()

  kept = kept.map((record) => (record.id === 3 ? { id: 3, state: 'new' } : record))
  await list.reload()
  expect(load.mock.calls.map(([{ current }]) => current)).toEqual(asked)
  expect(list.records.value).toEqual(kept.slice(0, 6))
  expect(list.records.value[0]).toBe(first)

  load.mockRejectedValueOnce('offline')
  await list.reload()
  expect([list.records.value.length, list.status.value]).toEqual([6, 'more'])
  await list.more()
  expect(list.records.value).toEqual(kept)
})
