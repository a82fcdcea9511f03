/*
 * Runs `setCare` against a fake bridge on the window and checks the order of its two calls and
 * each way they can end.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { isCareConnected, setCare, type CareBridge } from './careDevice'

// Without this the browser test at the end would still find the device of an earlier one.
afterEach(() => vi.unstubAllGlobals())

const link = (changes: Partial<CareBridge> = {}) => {
  const device = {
    isConnected: () => true,
    setMode: vi.fn<CareBridge['setMode']>(changes.setMode ?? (async () => {})),
    setTime: vi.fn<CareBridge['setTime']>(changes.setTime ?? (async () => {})),
    ...(changes.isConnected && { isConnected: changes.isConnected }),
  }
  // The bridge counts only in a native container, so both globals are needed.
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => 'android' })
  vi.stubGlobal('HalvenneCare', device)
  return device
}
const refuse = async () => {
  throw new Error('out of reach')
}

test('a connected device gets the intensity, then the time', async () => {
  const device = link()
  expect(isCareConnected()).toBe(true)
  expect(await setCare(2, 45)).toBe('set')
  expect([device.setMode.mock.lastCall, device.setTime.mock.lastCall]).toEqual([[2], [45, 1]])
})

test.each<[string, Partial<CareBridge>]>([
  ['notConnected', { isConnected: () => false }],
  ['modeFailed', { setMode: refuse }],
  ['timeFailed', { setTime: refuse }],
])('%s', async (outcome, changes) => {
  const device = link(changes)
  expect(await setCare(1, 30)).toBe(outcome)
  // `setCare` stops at the first failure, so the time is sent only once the intensity has been
  // taken.
  if (outcome !== 'timeFailed') expect(device.setTime).not.toHaveBeenCalled()
})

test('a browser has no device', async () => {
  expect(await setCare(1, 30)).toBe('notConnected')
})
