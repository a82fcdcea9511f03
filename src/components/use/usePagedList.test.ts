/*
 * Runs usePagedList against small fake servers, arrays cut into pages or promises answered by
 * hand, and checks both what the list shows and which pages it asks for. The platform's page is
 * replaced by one shared switch, `page.overflows`, which decides whether the list loads on by
 * itself or waits. Scrolling and showing the page never fire here, so tests call `more()`,
 * `reload()` and the rest directly. Failures are rejected with a plain string, since the list
 * rethrows an Error but turns a string into a status.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { usePagedList, type ListPage } from './usePagedList'

/**
 * `vi.mock` runs ahead of the imports, so the state that its factory refers to is created by
 * `vi.hoisted`, which runs as early.
 */
const page = vi.hoisted(() => ({ overflows: true }))
// The two measures are exact opposites: with `overflows` false, `fill()` passes its check after a
// first page or a reload, which looks at `bottomInSight`, as well as after a further page, which
// looks at `pageOverflows`.
vi.mock('@/platform/pages', () => ({
  usePage: () => ({}),
  onReachBottom: () => {},
  onShow: () => {},
  onHide: () => {},
  onUnanswered: () => {},
  pageOverflows: () => page.overflows,
  bottomInSight: () => !page.overflows,
}))
// The switch is shared by all tests. Back at true, it stops `fill()`, so that a test counts only
// the calls it causes itself.
beforeEach(() => void (page.overflows = true))

/**
 * The second argument is a count, not an end: `upTo(5, 3)` gives 5, 6, 7.
 */
const upTo = (from: number, count: number) => Array.from({ length: count }, (_, at) => from + at)

/** Pages by their records' ids: "0" has none, "-" is an empty page. Beyond them the server has nothing. */
const pagesOf = (text: string) =>
  text.split(' ').map((page) => [...page.replace('-', '')].map((id) => ({ id: Number(id) })))

// Each row gives a name, the server's pages, the counts sent with each of them, the ids expected
// in the end and the number of calls. With "12 3" and a total of 99, pages 3, 4 and 5 bring
// nothing, and three such pages in a row end the list after 5 calls. With a total of 4, page 3 is
// enough: 3 pages of 2 had room for all 4.
test.each<[string, string, NonNullable<ListPage<never>['data']>, string, number]>([
  ['short pages, uncounted', '12 3 4', {}, '1234', 4],
  ['a short page for ever, uncounted', '00 0 0 0 0', {}, '000', 3],
  ['the same page again, uncounted', '12 12 3', {}, '12', 2],
  ['not counted in so many words', '12 3', { total: 0, pages: 0 }, '123', 3],
  ['all that are counted', '12 34', { total: 4 }, '1234', 2],
  ['all that a router counts', '12 34', { count: '4' }, '1234', 2],
  ['short pages in the middle', '1 2 34 5', { total: 5 }, '12345', 4],
  ['empty pages in the middle', '- 12 - 3', { total: 7 }, '123', 5],
  ['pages that overlap', '12 23 4', { total: 4 }, '1234', 3],
  ['a page of repeats in the middle', '12 21 3', { total: 3 }, '123', 3],
  ['a count that is too high', '12 3', { total: 4 }, '123', 3],
  ['a count that is far too high', '12 3', { total: 99 }, '123', 5],
  ['the last page for ever', '12 34 5 5 5 5', { total: 6 }, '12345', 4],
  ['the same page for ever', '12 12 12 12 12 12', { total: 99 }, '12', 4],
  ['a number of pages', '1 23 4', { total: 9, pages: 2 }, '123', 2],
  ['an end that the server tells', '12 3', { total: 9, end: true }, '12', 1],
  ['an end that it never tells', '1', { end: false }, '1', 4],
  ['records without an id', '00 01', { total: 4 }, '0001', 2],
  ['nothing at all', '-', {}, '', 1],
])('%s', async (_, pages, counts, there, asked) => {
  const load = vi.fn(async ({ current }: { current: number }) => ({
    data: { ...counts, records: pagesOf(pages)[current - 1] ?? null },
  }))
  const list = usePagedList({ size: 2, load })
  await list.refresh()
  // Goes on until a `more()` causes no call, which shows that the list has really ended and
  // doesn't merely look so. One step may cause several calls, as an empty page in the middle makes
  // the list ask for the next at once.
  for (let length = 0, calls = 0; load.mock.calls.length > calls; await list.more()) {
    // What brings nothing new asks on by itself: nobody could scroll any further.
    if (list.status.value === 'more') expect(list.records.value.length).toBeGreaterThan(length)
    length = list.records.value.length
    calls = load.mock.calls.length
  }
  expect(list.records.value.map(({ id }) => id).join('')).toBe(there)
  expect([load.mock.calls.length, list.empty.value]).toEqual([asked, !there])
})

// All three rows share the id 1, so the default key would leave just one. By `order` the second
// "a" counts as a repeat; with null nothing is compared and all stay.
test.each([
  ['order', 'ab'],
  [null, 'aab'],
] as const)('rows whose id is not their own, told apart by %s', async (key, there) => {
  const rows = [...'aab'].map((order) => ({ order, id: 1 }))
  const list = usePagedList<(typeof rows)[number]>({ key, load: async () => ({ data: { records: rows } }) })
  await list.refresh()
  expect(list.records.value.map(({ order }) => order).join('')).toBe(there)
})

test('while others write and delete, each record that is there comes once', async () => {
  let kept = upTo(1, 9).map((id) => ({ id }))
  const list = usePagedList({
    size: 3,
    load: async ({ current, size }) => ({
      data: { records: kept.slice((current - 1) * size, current * size), total: kept.length },
    }),
  })
  const ids = () => list.records.value.map(({ id }) => id)
  await list.refresh()
  // The new record pushes 3 onto page 2, which now holds 3, 4, 5: the repeated 3 is dropped and
  // five records remain.
  kept = [{ id: 0 }, ...kept]
  await list.more()
  expect(ids()).toEqual([1, 2, 3, 4, 5])
  kept = kept.filter(({ id }) => id !== 2)
  // Four records are left, fewer than the five counted up to page 2, so page 2 is asked for again.
  // It now holds 4, 5, 6 and is joined to 1, 3, 4.
  await list.remove(({ id }) => id === 2)
  while (list.status.value === 'more') await list.more()
  expect(ids()).toEqual([1, 3, 4, 5, 6, 7, 8, 9])
  // Record 0 stands on page 1, which only a new reading from the start can bring.
  await list.reload()
  expect(ids()).toEqual([0, 1, 3, 4, 5, 6, 7, 8, 9])
})

test('a failed page is asked for again, and a list that ended asks for nothing', async () => {
  // The mock has already recorded the running call when this is evaluated, so it is the second
  // call that fails.
  const load = vi.fn(({ current, size }: { current: number; size: number }) =>
    load.mock.calls.length === 2
      ? Promise.reject('offline')
      : Promise.resolve({ data: { records: upTo(0, 5).slice((current - 1) * size, current * size) } }),
  )
  const list = usePagedList({ key: null, size: 2, load })
  // Before the first `refresh()` nothing is loaded and nothing has failed, so `more()` has nothing
  // to continue.
  await list.more()
  expect(load).not.toHaveBeenCalled()
  await list.refresh()
  await list.more()
  expect([list.status.value, list.records.value]).toEqual(['failed', [0, 1]])
  await list.more()
  await list.more()
  await list.more()
  expect(list.records.value).toEqual([0, 1, 2, 3, 4])
  // Page 2 comes twice because a failure leaves the position where it was. Page 4 is asked for
  // because the single record on page 3 only looks like the end; the empty answer confirms it.
  expect(load.mock.calls.map(([query]) => query.current)).toEqual([1, 2, 2, 3, 4])

  load.mockRejectedValueOnce('offline')
  await list.refresh()
  expect([list.status.value, list.records.value.length]).toEqual(['failed', 5])
  // The failed refresh had already gone back to page 1, so this asks for that page and its two
  // records replace the five.
  await list.more()
  expect([list.status.value, list.records.value.length]).toEqual(['more', 2])
})

test.each([
  ['on a page', true],
  ['in a sheet', false],
])('a short list %s looks whole, and asks for more without a word', async (_, followPage) => {
  page.overflows = false
  const answers: ((records: { id: number }[]) => void)[] = []
  const load = vi.fn(
    () =>
      new Promise<ListPage<{ id: number }>>((resolve, reject) => {
        // No records stand for a lost connection. The string matters: an object would pass for a
        // refusal, which a quiet question takes as an empty page.
        answers.push((records) => (records.length ? resolve({ data: { records } }) : reject('offline')))
      }),
  )
  const list = usePagedList({ load, followPage })
  const seen: unknown[] = []
  const answer = async (...ids: number[]) => {
    answers.at(-1)!(ids.map((id) => ({ id })))
    // Leaves time for the answer to be taken in and for the next quiet question to go out before
    // the state is noted.
    await new Promise((resolve) => setTimeout(resolve, 50))
    seen.push([list.records.value.length, list.status.value, load.mock.calls.length])
  }
  void list.refresh()
  await answer(1)
  await answer(2)
  await answer()
  void list.more()
  await answer(2)
  await list.more()
  // The status stays "noMore" while pages 2 and 3 are asked for quietly. The last answer repeats
  // page 2, which ends the list, so the final `more()` adds no call.
  expect(seen).toEqual([
    [1, 'noMore', 2],
    [2, 'noMore', 3],
    [2, 'failed', 3],
    [2, 'noMore', 4],
  ])
  expect(load).toHaveBeenCalledTimes(4)
})

test.each([
  ['is read again', true],
  ['is lost', false],
])('whoever comes to the end of a list while it %s gets the next page', async (_, isAnswered) => {
  const answer = async ({ current, size }: { current: number; size: number }) => ({
    data: { records: upTo(current * size, size).map((id) => ({ id })) },
  })
  const load = vi.fn(answer)
  const list = usePagedList({ size: 2, load })
  await list.refresh()
  if (!isAnswered) load.mockRejectedValueOnce('offline')
  const read = list.reload()
  page.overflows = false
  load.mockImplementation(async (query) => {
    // Once page 2 is asked for the page overflows again; otherwise filling would go on to page 3.
    page.overflows = query.current > 1
    return answer(query)
  })
  // The reading is still open, so this call asks for nothing. Page 2 comes from the `fill(true)`
  // that ends the reload, because the bottom is in sight.
  await list.more()
  await read
  expect(list.records.value.map(({ id }) => id)).toEqual([2, 3, 4, 5])
})

test('what had ended still has when two readings at once get lost', async () => {
  const load = vi.fn(async () => ({ data: { records: [{ id: 1 }], total: 1 } }))
  const list = usePagedList({ load })
  await list.refresh()
  page.overflows = false
  load.mockRejectedValue('offline')
  // The second reload starts while the status is "loading". It must not remember that as the state
  // to return to, or the list would stay loading for good.
  await Promise.all([list.reload(), list.reload()])
  expect([list.status.value, load.mock.calls.length]).toEqual(['noMore', 3])
})

test('pages that go by what the first one tells are read again after it', async () => {
  let pages = 1
  const list = usePagedList({
    size: 2,
    load: async ({ current, size }) => {
      // Asking for page 1 sets the server back to one page until its answer is ready. Pages 2 and
      // 3, asked for alongside it, would come back empty and the list would shrink to 2.
      if (current === 1) pages = 1
      const records = current > pages ? [] : upTo(current * size, size).map((id) => ({ id }))
      await Promise.resolve()
      pages = 3
      return { data: { records, pages } }
    },
  })
  await list.refresh()
  await list.more()
  await list.more()
  await list.reload()
  expect([list.records.value.length, list.status.value]).toEqual([6, 'noMore'])
})

test('an answer that a later refresh has overtaken is dropped', async () => {
  const answers: ((records: string[]) => void)[] = []
  const list = usePagedList<string>({
    key: null,
    size: 1,
    load: () => new Promise((resolve) => answers.push((records) => resolve({ data: { records } }))),
  })
  const [old, fresh] = [list.refresh(), list.restart()]
  // The later question is answered first; the earlier answer then finds that its turn has passed
  // and changes nothing.
  answers[1]!(['new'])
  await fresh
  answers[0]!(['old'])
  await old
  expect([list.records.value, list.status.value]).toEqual([['new'], 'more'])
})

test('it loads on until the page is filled', async () => {
  page.overflows = false
  const list = usePagedList({
    key: null,
    size: 2,
    load: ({ current }) => {
      page.overflows = current === 3
      return Promise.resolve({ data: { records: [current, current] } })
    },
  })
  // One awaited call covers three pages, since `fill()` waits for each question that it asks.
  await list.refresh()
  expect(list.records.value).toEqual([1, 1, 2, 2, 3, 3])
})

// Twenty records are loaded in pages of 10. Without 5 to 15, the first ten removals leave at least
// 10 records, so page 2 is asked for each time; the eleventh leaves 9, fewer than page 1 held, and
// page 1 is asked for.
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
  const list = usePagedList({ key: null, load })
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
  // The clone makes every answer a new object, as a real server would, so the identity check below
  // can only hold if the list keeps its own record.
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
  // Page by page, only page 1 is lost and its former records fill the gap; at once, the whole
  // reading is lost and the list stays as it was. Either way page 4 is next.
  expect([list.records.value.length, list.status.value]).toEqual([6, 'more'])
  await list.more()
  expect(list.records.value).toEqual(kept)
})

test('a long list is read again few pages at a time, and keeps what got lost', async () => {
  let state = 'old'
  let open = 0
  let most = 0
  const list = usePagedList({
    size: 2,
    load: async ({ current, size }) => {
      // Counts the questions open at the same time; the timer below keeps each open long enough to
      // overlap with others.
      most = Math.max(most, ++open)
      await new Promise((resolve) => setTimeout(resolve))
      open--
      if (state === 'new' && current === 2) return Promise.reject('offline')
      // One that is new has moved all others on.
      const all = upTo(state === 'new' ? 0 : 1, 20).map((id) => ({ id, state }))
      return { data: { records: all.slice((current - 1) * size, current * size) } }
    },
  })
  await list.refresh()
  while (list.records.value.length < 16) await list.more()
  state = 'new'
  await list.reload()
  expect(most).toBe(3)
  // Page 2 would have brought 2 and 3. Of the former records up to there, 1 to 4, the other pages
  // have brought 1 and 4 anew, so just 2 and 3 stay in their old state.
  expect(list.records.value.map(({ id, state }) => `${id}${state}`).join(' ')).toBe(
    ['0new 1new 2old 3old', ...upTo(4, 12).map((id) => `${id}new`)].join(' '),
  )
})
