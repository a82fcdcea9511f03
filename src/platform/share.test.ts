/*
 * Follows `shareToSystem` in a browser whose first attempt comes too late after the tap, through
 * the question to the user and on to either answer.
 */
import { expect, test, vi } from 'vitest'
import { copyText } from './device'
import { showModal } from './dialogs'
import { shareToSystem } from './share'

vi.mock('./device', () => ({ isNative: () => false, copyText: vi.fn() }))
vi.mock('./dialogs', () => ({ showModal: vi.fn() }))

test.each([
  [true, 'shared'],
  [false, 'cancelled'],
])('a phone that shares only right after a tap gets another one: %s', async (confirm, outcome) => {
  let tapped = false
  const share = vi.fn(async () => {
    if (!tapped) throw new DOMException('not allowed', 'NotAllowedError')
  })
  vi.stubGlobal('navigator', { canShare: () => true, share })
  // The clipboard has to fail too: otherwise `shareBy` would settle with `copied` and the user
  // would never be asked.
  vi.mocked(copyText).mockRejectedValue('setClipboardData:fail')
  vi.mocked(showModal).mockImplementation(async () => {
    tapped = confirm
    return { confirm, cancel: !confirm, content: '' }
  })
  expect(await shareToSystem({ title: '马克杯', url: 'https://shop.example/1' })).toBe(outcome)
  expect(share).toHaveBeenCalledTimes(confirm ? 2 : 1)
})
