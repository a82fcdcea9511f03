/*
 * Plays permission requests against a mocked phone under fake timers, and checks the result, the
 * card on display and whether the settings open. The hoisted phone object is the shared state:
 * tests write the platform, brand, states and coming answer into it, and the mocks read it at each
 * call. Time moves just when a test advances it, so a request is started first, the clock is
 * moved, and then the promise is awaited.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { PermissionState } from './system'

const phone = vi.hoisted(() => ({
  platform: 'android',
  brand: 'xiaomi',
  states: {} as Record<string, string>,
  /** What the user answers, and after how many ms. */
  answer: 'authorized',
  answerAfter: 1000,
  tapped: false,
  asked: [] as string[],
  modal: vi.fn(),
  settings: vi.fn(),
}))
vi.mock('../device', () => ({
  isAndroid: () => phone.platform === 'android',
  isIos: () => phone.platform === 'ios',
  isNative: () => true,
  systemInfo: () => phone,
  phoneElement: () => document.body,
}))
// The same object serves as the cause, which is read for `tapped`.
vi.mock('../cause', () => ({ currentCause: () => phone }))
vi.mock('../dialogs', () => ({ showModal: phone.modal }))
vi.mock('../settingsPages', () => ({ openAppSettings: phone.settings }))
vi.mock('./system', () => {
  // Reduces a full name to its kind, so "android.permission.CAMERA" gives "CAMERA"; a name without
  // a match gives "".
  const kindOf = (name: string) => (/CAMERA|STORAGE|AUDIO|LOCATION/.exec(name) ?? [''])[0]
  return {
    kindOf,
    // A kind without an entry counts as undetermined, so with empty states the system gets asked.
    permissionState: (name: string) => Promise.resolve(phone.states[kindOf(name)] ?? 'undetermined'),
    askSystem: async (name: string) => {
      phone.asked.push(kindOf(name))
      await new Promise((resolve) => setTimeout(resolve, phone.answerAfter))
      // The answer is stored as the new state, so that a later request finds it.
      return (phone.states[kindOf(name)] = phone.answer)
    },
  }
})

import { allowed, premissionCheck, showPermissionSpecification } from '.'
import { checkPermiss } from './tips'

const notice = () => document.querySelector('.permission-notice')?.textContent ?? ''

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  vi.spyOn(console, 'debug').mockReturnValue()
  // Has to follow the reset above, which clears the modal's answer. Confirming is what leads on to
  // the settings.
  phone.modal.mockResolvedValue({ confirm: true })
  Object.assign(phone, { platform: 'android', brand: 'xiaomi', states: {}, asked: [], answer: 'authorized' })
  phone.answerAfter = 1000
})

// A denied state isn't asked about again: askFor returns as soon as nothing is undetermined, and
// the caller gets undefined.
test.each<{ platform?: string; state: PermissionState; result: string | undefined }>([
  { platform: 'ios', state: 'undetermined', result: 'ios不进行判断' },
  { state: 'authorized', result: 'authorized' },
  { state: 'denied', result: undefined },
])(
  'nothing is asked on $platform when the state is $state',
  async ({ platform = 'android', state, result }) => {
    Object.assign(phone, { platform, states: { LOCATION: state } })
    expect(await showPermissionSpecification({ permissionKey: 'LOCATION' })).toBe(result)
    expect(phone.asked).toEqual([])
  },
)

test.each([
  { answer: 'authorized', result: 1, settings: 0 },
  { answer: 'undetermined', result: 0, settings: 0 },
  { answer: 'denied', result: -1, settings: 1 },
])('a request answered with $answer', async ({ answer, result, settings }) => {
  phone.answer = answer
  const check = premissionCheck('CAMERA')
  // The explanation waits 200 ms: nothing is there at 199, and the card is there one ms later. The
  // 800 ms after that reach the answer at 1000.
  await vi.advanceTimersByTimeAsync(199)
  expect(notice()).toBe('')
  await vi.advanceTimersByTimeAsync(1)
  expect(notice()).toContain('相机权限说明便于您使用该功能拍照')
  await vi.advanceTimersByTimeAsync(800)
  expect(await check).toBe(result)
  expect(notice()).toBe('')
  expect(phone.settings).toHaveBeenCalledTimes(settings)
  // For 120 ms after an answer no explanation may appear. Running that out here lets the next case
  // see its card.
  await vi.advanceTimersByTimeAsync(200)
})

// The result is -1 in both cases; the tap decides just whether the settings are offered.
test.each([
  { tapped: false, settings: 0 },
  { tapped: true, settings: 1 },
])('a position refused after a tap ($tapped) leads to the settings', async ({ tapped, settings }) => {
  Object.assign(phone, { tapped, answer: 'denied' })
  const check = premissionCheck('LOCATION')
  // Kinds are asked one after the other, so this leaves time for three answers of 1000 ms.
  await vi.advanceTimersByTimeAsync(3200)
  expect(await check).toBe(-1)
  expect(phone.settings).toHaveBeenCalledTimes(settings)
})

test.each([40, 150])('an answer after %i ms leaves no explanation behind', async (answerAfter) => {
  phone.answerAfter = answerAfter
  const check = premissionCheck('RECORD')
  // Runs well past the 200 ms delay, so a timer that the answer failed to clear would show its
  // card.
  await vi.advanceTimersByTimeAsync(1000)
  expect(await check).toBe(1)
  expect(notice()).toBe('')
})

test.each([
  { brand: 'HUAWEI', again: '' },
  { brand: 'xiaomi', again: '正在读取相机权限' },
  { brand: '', again: '正在读取相机权限' },
])('after a refusal on "$brand" the next request shows "$again"', async ({ brand, again }) => {
  // The refusal leaves the state undetermined, so the second request reaches the system again.
  Object.assign(phone, { brand, answer: 'undetermined' })
  const stop = checkPermiss()
  const ask = async () => {
    const request = allowed('android.permission.CAMERA')
    // Halfway to the answer at 1000 ms, while the tip is still up.
    await vi.advanceTimersByTimeAsync(500)
    const shown = notice()
    await vi.advanceTimersByTimeAsync(500)
    expect(await request).toBe(false)
    return shown
  }
  expect(await ask()).toContain('正在读取相机权限')
  // An empty `again` is compared exactly, because stringContaining('') would match any text.
  expect(await ask()).toEqual(again && expect.stringContaining(again))
  stop()
})
