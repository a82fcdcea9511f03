import { beforeAll, beforeEach, expect, test, vi } from 'vitest'

const phone = vi.hoisted(() => ({
  system: 'android',
  state: { servicesOn: true, denied: false },
  tapped: true,
  read: vi.fn(),
  modal: vi.fn(),
  toast: vi.fn(),
  settings: vi.fn(),
  explain: vi.fn(),
  map: vi.fn(),
}))
vi.mock('@/platform/device', () => ({
  isAndroid: () => phone.system === 'android',
  isIos: () => phone.system === 'ios',
  siteOrigin: () => '',
}))
vi.mock('@/platform/cause', () => ({ currentCause: () => phone }))
vi.mock('@/platform/location', () => ({
  locationState: () => Promise.resolve(phone.state),
  currentPosition: phone.read,
}))
vi.mock('@/platform/permissions', () => ({ showPermissionSpecification: phone.explain }))
vi.mock('@/platform/settingsPages', () => ({ openLocationSettings: phone.settings }))
vi.mock('@/platform/dialogs', () => ({
  showModal: phone.modal,
  showToast: phone.toast,
}))
vi.mock('@/platform/http', () => ({ httpRequest: phone.map }))

import { loadMessages } from '@/app/translator'
import { getStorage, setStorage } from '@/platform/storage'
import { GetLocation, getIndexLocation, getUserLocationInterval } from './location'

const now = 1_700_000_000_000
const fallback = {
  latitude: 23.13534,
  longitude: 113.27143,
  timestamp: now,
}
const stored = {
  latitude: 1,
  longitude: 2,
  address: '旧地址',
  address_code: { city_code: '440100' },
  timestamp: now - 1000,
}
const reading = { latitude: 23.1, longitude: 113.3, accuracy: 20 }

beforeAll(() => loadMessages())
beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers({ now, toFake: ['Date'] })
  vi.resetAllMocks()
  Object.assign(phone, { system: 'android', state: { servicesOn: true, denied: false }, tapped: true })
  phone.read.mockResolvedValue(reading)
  phone.modal.mockResolvedValue({ confirm: true })
})

test.each([
  { age: 179_999, maxAge: undefined, fresh: false },
  { age: 180_000, maxAge: undefined, fresh: true },
  { age: 119_999, maxAge: 120_000, fresh: false },
  { age: 1, maxAge: 0, fresh: true },
  { age: undefined, maxAge: undefined, fresh: true },
])(
  'a kept position of $age ms with maximum age $maxAge is read anew: $fresh',
  async ({ age, maxAge, fresh }) => {
    setStorage('user_location', { ...stored, timestamp: age && now - age })
    expect((await getUserLocationInterval(maxAge)).latitude).toBe(fresh ? reading.latitude : stored.latitude)
  },
)

test('a reading is explained first and goes over the kept record', async () => {
  setStorage('user_location', stored)
  expect(await GetLocation()).toEqual({ ...stored, ...reading, timestamp: now })
  expect(getStorage('user_location')).toEqual({ ...stored, ...reading, timestamp: now })
  expect(phone.explain.mock.invocationCallOrder[0]).toBeLessThan(phone.read.mock.invocationCallOrder[0]!)
})

test.each([
  ['getLocation:fail auth deny', '访问位置被拒绝'],
  ['getLocation:fail timeout', '访问位置被拒绝，为了你的体验建议开启定位权限'],
])('after "%s" the fallback takes the whole record', async (errMsg, title) => {
  setStorage('user_location', stored)
  phone.read.mockRejectedValue({ errMsg })
  expect(await GetLocation()).toEqual(fallback)
  expect(getStorage('user_location')).toEqual(fallback)
  expect(phone.toast).toHaveBeenLastCalledWith(expect.objectContaining({ title }))
})

test('Android without location service leads to its settings and keeps what is stored', async () => {
  setStorage('user_location', { ...stored, timestamp: 0 })
  phone.state = { servicesOn: false, denied: false }
  await expect(getUserLocationInterval()).rejects.toBe('打开GPS')
  expect(phone.modal).toHaveBeenCalledWith(
    expect.objectContaining({ content: '请打开手机定位服务权限后重新进入', showCancel: false }),
  )
  expect(phone.settings).toHaveBeenCalledOnce()
  expect(getStorage('user_location')).toMatchObject({ latitude: stored.latitude })
})

test.each([
  { state: { servicesOn: false, denied: false }, tapped: true, confirm: true },
  { state: { servicesOn: true, denied: true }, tapped: true, confirm: false },
  { state: { servicesOn: true, denied: true }, tapped: false, confirm: undefined },
])('iOS with $state offers the settings after a tap ($tapped) only', async ({ state, tapped, confirm }) => {
  Object.assign(phone, { system: 'ios', state, tapped })
  phone.modal.mockResolvedValue({ confirm })
  expect(await GetLocation()).toEqual(fallback)
  expect(phone.read).not.toHaveBeenCalled()
  expect(phone.toast).not.toHaveBeenCalled()
  expect(phone.modal).toHaveBeenCalledTimes(tapped ? 1 : 0)
  expect(phone.settings).toHaveBeenCalledTimes(confirm ? 1 : 0)
})

test.each([
  { data: { status: 0, result: { address: '甲', formatted_addresses: { rough: '乙' } } }, name: '乙' },
  { data: { status: 0, result: { address: '甲' } }, name: undefined },
  { data: { status: 1 }, name: undefined },
  { data: '<html>', name: undefined },
])('the reply $data names the home address $name', async ({ data, name }) => {
  phone.map.mockResolvedValue({ status: 200, data })
  const call = getIndexLocation()
  if (name) {
    await call
    expect(getStorage('index-location')).toEqual({ address: '甲', latitude: 23.1, longitude: 113.3, name })
  } else {
    await expect(call).rejects.toBeDefined()
    expect(phone.toast).toHaveBeenCalledWith('解析地址失败')
    expect(getStorage('index-location')).toBe('')
  }
})
