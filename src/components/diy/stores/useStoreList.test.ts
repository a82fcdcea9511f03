/*
 * Runs the store list against a small host that plays the decorated page, with location and shop
 * requests mocked. A proposed place goes to the host, comes back through its reactive field and
 * only then makes the list load. The tests change the host or the keyword, wait until all has
 * settled, and compare the requests sent with the shops shown.
 */
import { flushPromises } from '@/platform/pages/testing'
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, shallowReactive } from 'vue'
import { getIndexLocation, getUserLocationInterval } from '@/common/location'
import { setStorage } from '@/platform/storage'
import { getDiyShopList, getNearShopList } from '@/utils/api'
import type { PagePlace } from '../place'
import { useStoreList, type StoreListSettings } from './useStoreList'

vi.mock('@/platform/pages', () => ({ usePage: () => ({}), onUnanswered: () => {} }))
vi.mock('@/components/use/afterAbsence', () => ({ afterAbsence: () => {} }))
vi.mock('@/common/location', () => ({ getUserLocationInterval: vi.fn(), getIndexLocation: vi.fn() }))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call.catch(() => undefined),
  withoutMask: <T>(ask: () => T) => ask(),
  listOf: (list: unknown) => list ?? [],
  getDiyShopList: vi.fn(),
  getNearShopList: vi.fn(),
}))

const phone = { latitude: 23.1, longitude: 113.2 }
const home: PagePlace = { name: '家', address: '', latitude: 23.5, longitude: 113.5 }
const ids = (from: number, count: number) =>
  Array.from({ length: count }, (_, at) => ({ id: String(from + at) }))

beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  vi.mocked(getUserLocationInterval).mockResolvedValue(phone)
  // With this refusal a page place can come only from storage or from the test itself.
  vi.mocked(getIndexLocation).mockRejectedValue('offline')
  vi.mocked(getDiyShopList).mockResolvedValue({ code: 0, data: ids(1, 2) })
  vi.mocked(getNearShopList).mockImplementation((query) => {
    const { current, name } = query as { current: number; name?: string }
    // Page 1 holds ids 0 to 9 and page 2 ids 9 to 13: 15 records, but 14 different shops. A search
    // finds a single shop on a single page.
    const records = name ? [{ id: 'found' }] : ids(current === 1 ? 0 : 9, current === 1 ? 10 : 5)
    return Promise.resolve({ code: 0, data: { records, total: name ? 1 : 15, pages: name ? 1 : 2 } }) as never
  })
})

/** A page with the list as its last block, which hands proposed places back. */
async function draw(value: StoreListSettings, isBottom = true) {
  // Reactive, because the list watches `place` and `lowerCount`; a plain object would never set it
  // off.
  const host = shallowReactive({
    place: {} as PagePlace,
    takePlace: (place: PagePlace) => void (host.place = place),
    lowerCount: 1,
    isLast: () => isBottom,
  })
  const list = effectScope().run(() => useStoreList(() => value, host))!
  await flushPromises()
  const settled = async (change: () => unknown) => {
    change()
    // Watchers run on the next tick, and only then is there a request whose promises can be
    // flushed.
    await nextTick()
    await flushPromises()
  }
  return { host, list, settled, shown: () => list.records.value.map(({ id }) => id) }
}
/**
 * Each request as page, name and latitude, enough to tell growing, searching and moving apart.
 */
const asked = () =>
  vi.mocked(getNearShopList).mock.calls.map(([query]) => {
    const { current, name, latitude } = query as Record<string, unknown>
    return [current, name, latitude]
  })

test('nearby shops follow the page’s place and grow at the bottom, the failed page first', async () => {
  setStorage('index-location', home)
  const { host, settled, shown } = await draw({ dataType: '2' })
  // Set after the first page has come, so the refusal hits page 2. The second raise asks for page
  // 2 again, and the third sends nothing since both pages are there.
  vi.mocked(getNearShopList).mockRejectedValueOnce('offline')
  await settled(() => host.lowerCount++)
  await settled(() => host.lowerCount++)
  await settled(() => host.lowerCount++)
  expect(asked()).toEqual([
    [1, undefined, 23.5],
    [2, undefined, 23.5],
    [2, undefined, 23.5],
  ])
  // The second page repeats the last shop of the first.
  expect(shown()).toEqual(ids(0, 14).map(({ id }) => id))

  // A new name at the same coordinates sends no request; a new latitude starts again from page 1,
  // which leaves 10 shops.
  await settled(() => (host.place = { ...home, name: '家门口' }))
  expect(asked()).toHaveLength(3)
  await settled(() => (host.place = { ...home, latitude: 24 }))
  expect(asked().at(-1)).toEqual([1, undefined, 24])
  expect(shown()).toHaveLength(10)
})

test('a cleared search brings back what was listed, instead of adding to what was found', async () => {
  for (const [value, before] of [
    [{ dataType: '2', showAllShops: true }, 10],
    [{ dataType: '1', storeList: ids(1, 2) }, 2],
  ] as const) {
    const { list, settled, shown } = await draw(value as StoreListSettings)
    expect(shown()).toHaveLength(before)
    // The blanks around the word are trimmed before it is sent.
    list.keyword.value = ' 茶 '
    await settled(list.searchStore)
    expect([shown(), asked().at(-1)![1]]).toEqual([['found'], '茶'])
    list.keyword.value = ''
    await settled(list.clearInput)
    expect(shown()).toHaveLength(before)
  }
})

test('a list above others doesn’t grow; the phone’s shops don’t mind the place; chosen shops need no position', async () => {
  const { host, settled } = await draw({ dataType: '2', showAllShops: true }, false)
  await settled(() => host.lowerCount++)
  await settled(() => (host.place = home))
  // One request, at the phone's 23.1: neither the raised count nor the new place at 23.5 adds
  // another.
  expect(asked()).toEqual([[1, undefined, 23.1]])

  // Chosen shops are asked for before the phone is located, so a failed position doesn't keep them
  // away.
  vi.mocked(getUserLocationInterval).mockRejectedValue('off')
  expect((await draw({ dataType: '1', storeList: ids(1, 2) })).shown()).toEqual(['1', '2'])
  await draw({ dataType: '1' })
  // The call belongs to the list with two ids; the one without any answers itself with an empty
  // page.
  expect(getDiyShopList).toHaveBeenCalledTimes(1)
})

test('a list of no kind shows what is searched for, and nothing else', async () => {
  // The stored place does reach the page, but a list of no kind doesn't load for it.
  setStorage('index-location', home)
  const { list, settled, shown } = await draw({})
  expect(asked()).toEqual([])
  list.keyword.value = '茶'
  await settled(list.searchStore)
  expect(shown()).toEqual(['found'])
})
