/*
 * Checks which platform `systemInfo` makes of a user agent and a number of touch points.
 */
import { expect, test, vi } from 'vitest'
import { systemInfo } from './device'

const safari = (system: string) =>
  `Mozilla/5.0 (${system}) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.0 Safari/605.1.15`

// The iPad and the Mac send the same agent, so only their 5 and 0 touch points tell them apart;
// the laptop's 10 change nothing without `Macintosh`.
test.each([
  ['an iPhone', safari('iPhone; CPU iPhone OS 18_0 like Mac OS X'), 5, 'ios'],
  ['an iPad', safari('Macintosh; Intel Mac OS X 10_15_7'), 5, 'ios'],
  ['a Mac', safari('Macintosh; Intel Mac OS X 10_15_7'), 0, 'web'],
  [
    'an Android phone',
    'Mozilla/5.0 (Linux; Android 15; Pixel 7) Chrome/130.0 Mobile Safari/537.36',
    5,
    'android',
  ],
  ['a laptop with a touch screen', 'Mozilla/5.0 (Windows NT 10.0; Win64; x64) Chrome/130.0', 10, 'web'],
])('%s is known', (_, userAgent, maxTouchPoints, platform) => {
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints, language: 'zh-CN' })
  expect(systemInfo().platform).toBe(platform)
})
