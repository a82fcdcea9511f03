/*
 * Checks what survives a sign-in, a change of user, a renewal and a sign-out, in storage as well
 * as in the shared state. The tests run on one storage and one store, so each sets the user it
 * starts from.
 */
import { expect, test, vi } from 'vitest'
import { getStorage, setStorage, storeForTab } from '@/platform/storage'
import { globalData } from './globalData'
import { forgetUser, getSession, getUser, renewUser, setSession, setUser } from './session'
import { AppStore, setCurrentShop, setFirmInfo, setStoreValue } from './store'

/**
 * Leaves traces of both kinds: the first four keys go with the user, `lang` and `noShowGuide` stay
 * with the device.
 */
function use() {
  for (const key of [
    'user_location',
    'param-orderConfirm',
    'searchHistory',
    'commUser',
    'lang',
    'noShowGuide',
  ])
    setStorage(key, key)
  setFirmInfo({ id: 'f' })
  globalData.listOrderItem = { list: [1] }
}
/**
 * Store fields are left out, as they are persisted under `store.` and reset by value, not removed.
 */
const kept = () =>
  Object.keys(localStorage)
    .filter((key) => !key.startsWith('store.'))
    .sort()

test('what a user leaves behind goes with the sign-out, or with the next user; the device keeps its own', () => {
  use()
  setUser({ id: '1' })
  // A guest became user 1, so what the guest had begun is still there.
  expect(getStorage('param-orderConfirm')).toBeTruthy()
  use()
  // The session is set before the user, and must outlive the clearing that the change from 1 to 2
  // sets off.
  setSession('second')
  setUser({ id: '2' })
  expect([kept(), getSession()]).toEqual([['lang', 'noShowGuide', 'third_session', 'user_info'], 'second'])

  use()
  setUser({ id: '2', nickName: 'new' })
  // The same id again is a renewal and clears nothing.
  expect(getStorage('commUser')).toBeTruthy()
  forgetUser()
  expect(kept()).toEqual(['lang', 'noShowGuide'])
  expect([AppStore.firm_info, globalData.listOrderItem]).toEqual([null, {}])
})

test.each([
  ['who is locked to a shop takes it along', 1, [-1, 'DIY_INDEX']],
  ['a shop that anybody may choose stays', 0, ['7', 'DIY_SHOP_INDEX']],
])('%s', (_, switchShopType, shop) => {
  setStoreValue('shop_mode', 2)
  setStoreValue('bindShop_data', { switchShopType })
  // Signing in first makes any clearing happen before the shop is chosen.
  setUser({ id: '1' })
  setCurrentShop('7', 'Seven')
  setUser({ id: '1', nickName: 'new' })
  // A renewal leaves the shop alone under either rule.
  expect(AppStore.current_shop_id).toBe('7')
  setUser({ id: '2' })
  expect([AppStore.current_shop_id, AppStore.page_type]).toEqual(shop)
})

test('a record without the id of the user, or with another, changes neither them nor what is theirs', () => {
  setUser({ id: '1', nickName: 'one' })
  use()
  // None of these has the id `1`; even `{ id: '2' }` is refused instead of switching the user.
  for (const told of [undefined, null, {}, { nickName: 'new' }, { id: '2' }])
    expect(renewUser(told)).toBe(false)
  expect(getUser().nickName).toBe('one')
  expect(getStorage('param-orderConfirm')).toBeTruthy()
  // The number 1 matches the stored text, and the text is what is kept, so the next comparison
  // finds no other user.
  expect(renewUser({ id: 1 as unknown as string, nickName: 'new' })).toBe(true)
  expect(getUser()).toEqual({ id: '1', nickName: 'new' })
  expect(getStorage('param-orderConfirm')).toBeTruthy()
  forgetUser()
  // After the sign-out there is no session either, so a record alone signs nobody in.
  expect(renewUser({ id: '1' })).toBe(false)
})

// Each row gives the tab's user, the user then in storage, and what is found; the last is a guest
// who signed in elsewhere and keeps what was begun.
test.each([
  ['1', '1', 'lines'],
  // Another tab has signed them out, or somebody else in, while this one slept.
  ['1', undefined, ''],
  ['1', '2', ''],
  [undefined, '1', 'lines'],
])('what the tab of user %s has handed on, for user %s: %j', async (former, id, found) => {
  setUser({ id: former })
  storeForTab('lines', 'lines')
  // Written past `setUser`, as another tab would, so this tab still has the former owner noted.
  localStorage.setItem('user_info', JSON.stringify({ id }))
  // The owner is compared while the module loads, so it has to be loaded afresh.
  vi.resetModules()
  await import('./session')
  expect(getStorage('lines')).toBe(found)
})
