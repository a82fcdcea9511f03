/*
 * Pins down what callers may rely on when `localStorage` refuses a write, and when a tab holds a
 * value of its own beside the shared one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import {
  clearStorage,
  getStorage,
  removeStorage,
  replaceStorage,
  setStorage,
  storedKeys,
  storeForTab,
} from './storage'

afterEach(clearStorage)

test('what a full store has no room for lasts for the run, and is stored once there is room', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  setStorage('known', 1)
  setStorage('owner', 'a')
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  setStorage('known', 2)
  setStorage('new', 3)
  // A failed `setStorage` leaves the old 1 stored under `known`, while a failed `replaceStorage`
  // leaves nothing under `owner`; both new values are still readable in this run.
  replaceStorage('owner', 'b')
  expect(['known', 'new', 'owner'].map((key) => getStorage(key))).toEqual([2, 3, 'b'])
  expect(storedKeys().sort()).toEqual(['known', 'new', 'owner'])
  // The next run takes nobody for the former owner.
  expect([localStorage.getItem('known'), localStorage.getItem('owner')]).toEqual(['1', null])

  full.mockRestore()
  // Removing a key is what gets the waiting values written here, as JSON: hence `"b"` with its
  // quotes.
  removeStorage('known')
  expect(getStorage('known')).toBe('')
  expect([localStorage.getItem('new'), localStorage.getItem('owner')]).toEqual(['3', '"b"'])
})

test('what a page hands on is this tab’s own, until it is written for all', () => {
  setStorage('lines', 'older')
  storeForTab('lines', 'mine')
  // Written past the module, as another tab would do it; this tab still reads `mine`.
  localStorage.setItem('lines', '"another tab’s"')
  expect([getStorage('lines'), storedKeys()]).toEqual(['mine', ['lines']])
  setStorage('lines', 'all')
  expect(getStorage('lines')).toBe('all')
  storeForTab('lines', 'mine')
  removeStorage('lines')
  expect([getStorage('lines'), storedKeys()]).toEqual(['', []])
})
