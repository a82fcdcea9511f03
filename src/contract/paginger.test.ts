/*
 * Checks how the pager orders, repeats and drops requests. A helper builds a pager whose requests
 * stay open until the test settles them by index, in whichever order it likes. The tests then
 * compare the pages asked for with the list and the end mark in the context.
 */
import { expect, test, vi } from 'vitest'
import { Paginger } from './paginger'

/** A list page whose server answers, or fails, when the test says so. */
function listPage(limit = 2) {
  const context = { list: [] as unknown[], ended: false }
  const asked: number[] = []
  const answers: { resolve: (records: unknown[]) => void; reject: (failure: unknown) => void }[] = []
  const paginger = new Paginger({
    context,
    listName: 'list',
    endName: 'ended',
    limit,
    request: (page, _limit, resolve, reject) => {
      asked.push(page)
      answers.push({ resolve, reject })
    },
  })
  // The index counts requests, not pages: a page asked for again has a new one. Without records
  // the request fails.
  const settle = async (index: number, records?: unknown[]) => {
    if (records) answers[index]!.resolve(records)
    else answers[index]!.reject('no net')
    // A timer fires after the waiting promise callbacks, so the pager has taken in the answer by
    // then.
    await new Promise((resolve) => setTimeout(resolve))
  }
  return { context, asked, paginger, settle }
}

test('a page shorter than the limit ends the list', async () => {
  const { context, asked, paginger, settle } = listPage()
  void paginger.load()
  await settle(0, ['a', 'b'])
  // Two records fill the limit of 2, so the end isn't known until the empty second page.
  expect(paginger.next()).toBe(true)
  await settle(1, [])
  expect(paginger.next()).toBe(false)
  expect(asked).toEqual([1, 2])
  expect(context).toEqual({ list: ['a', 'b'], ended: true })
})

test('a failed page is asked for again, also after later ones have come', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { context, asked, paginger, settle } = listPage()
  void paginger.load()
  await settle(0, ['a', 'b'])
  paginger.next()
  paginger.next()
  await settle(1)
  await settle(2, ['e'])
  // Page 3 had one record and marked the end, yet the missed page 2 still has to be fetched.
  expect(paginger.next()).toBe(true)
  await settle(3)
  expect(paginger.next()).toBe(true)
  await settle(4, ['c', 'd'])
  paginger.next()
  // Page 2 fails twice and then brings two records, which clears the end mark, so the last call
  // goes on to page 4.
  expect(asked).toEqual([1, 2, 3, 2, 2, 4])
  // A late page is appended where it arrives, not sorted into its place.
  expect(context.list).toEqual(['a', 'b', 'e', 'c', 'd'])
})

test('records asked for before a reload stay out of the new list', async () => {
  const { context, paginger, settle } = listPage()
  void paginger.load()
  void paginger.reload()
  await settle(1, ['new'])
  // The old answer comes last on purpose: taken in, its two records would also set the end mark
  // back to false.
  await settle(0, ['old', 'older'])
  expect(context).toEqual({ list: ['new'], ended: true })
})
