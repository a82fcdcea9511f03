/*
 * Drives the pop window through a sequence of descriptions with fake timers. Each step builds on
 * the state that earlier ones left in storage.
 */
import { effectScope, shallowRef } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import type { PageComponent } from '@/utils/api'
import { usePopWindow } from './popWindow'

const pageWith = (count: number, imageUrl = 'a.png'): PageComponent => ({
  global: { popWindow: { imageUrl, count, link: {} } },
  value: [],
})

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
  return () => vi.useRealTimers()
})

it('returns until it is closed, and again after a window that always opens', () => {
  const page = shallowRef<PageComponent | null>(null)
  const { open, offer, close } = effectScope().run(() => usePopWindow(page, () => true))!
  const opens = (count: number, imageUrl?: string) => {
    page.value = pageWith(count, imageUrl)
    offer()
    // The window is decided 500 ms after the offer, so an earlier look would see the old state.
    vi.advanceTimersByTime(500)
    return open.value
  }

  // Neither a count of -1 nor an empty picture makes a rule, so nothing opens.
  expect([opens(-1), opens(1, ''), opens(1), opens(1)]).toEqual([false, false, true, true])
  close()
  expect([opens(1), opens(0)]).toEqual([false, true])
  expect(opens(1), 'the window that always opens has lifted the ban').toBe(true)
  page.value = { global: {}, value: [] }
  expect(open.value, 'a page without a window shows none').toBe(false)
})
