/*
 * Drives the end of a sign-in against a fake server and stub pages, and judges it by which page is
 * open, what is stored and what was sent. Pages are installed once; before each test the storage
 * is emptied, the server replaced and the login page opened, because finishSignIn watches the page
 * in front for being left. The cases go from choosing a page and checking the server's answer to
 * whole sign-ins over a former user's leftovers.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { globalData } from '@/app/globalData'
import { handedOver, handOver } from '@/app/handOver'
import { forgetUser, getSession, getUser, setSession, setUser } from '@/app/session'
import { AppStore, setFirmInfo } from '@/app/store'
import { registerMessaging } from '@/common/messaging'
import { installPages, pageStack, relaunch } from '@/platform/pages'
import { flushPromises, mount } from '@/platform/pages/testing'
import { getStorage, setStorage } from '@/platform/storage'
import type { ApiReply, SignedInUser } from '@/utils/api'
import { fakeServer } from '@/utils/testing'
import { finishSignIn, home, landNew, landOn } from './afterSignIn'
import { signedInUser } from './requests'

// They run a moment after the sign-in, when the tests may be over.
vi.mock('@/components/catchUp', () => ({ catchUp: () => {} }))

const goods = '/shopPackage/pages/goods/goods-detail/index'
const cashier = '/workOrderPackage/pages/cart/pay/index'
const login = '/shopPackage/pages/login/index'
const profile = '/shopPackage/pages/user/user-info/index'
const user = { id: '2', thirdSession: 'second', nickName: '小满', phone: '13800138002', sex: 2 }

let server: ReturnType<typeof fakeServer>
beforeAll(async () => {
  installPages({
    routes: [home, goods, cashier, login, profile].map((path) => ({ path, meta: {}, window: {} })),
    load: async (route) =>
      defineComponent((_, { expose }) => {
        // Read while the page is set up, so `given` keeps what was handed over at the moment of
        // opening, whatever is forgotten later.
        expose({ given: handedOver() })
        return () => h('p', route)
      }),
  })
  await mount()
})
beforeEach(async () => {
  localStorage.clear()
  sessionStorage.clear()
  server = fakeServer()
  await relaunch(login)
})

const opened = () => pageStack().map(({ url }) => url)
const paths = () => server.sent.map(({ url }) => url.replace(/^.*?(?=\/(mallapi|socialhub|php))/, ''))

// Values must come out encoded exactly once: `a%26b%3Dc%2526` is read as `a&b=c%26` and written
// back as it was. A lone "?" is dropped. An unknown page can't be opened, and the login page would
// only ask again, so both end at home.
test.each([
  [undefined, {}, home],
  ['', {}, home],
  [`${goods}?`, {}, goods],
  [`${goods}?id=7&name=a%26b%3Dc%2526`, {}, `${goods}?id=7&name=a%26b%3Dc%2526`],
  [`${goods}?id=7`, { justNowRegister: 'false' }, `${goods}?id=7&justNowRegister=false`],
  [home, { justNowRegister: 'false' }, `${home}?justNowRegister=false`],
  ['/no/such/page?id=7', {}, home],
  ['https://elsewhere.example/a', {}, home],
  [login, {}, home],
])('the return address %s with %j leads to %s', async (reUrl, query, page) => {
  await landOn(reUrl, query)
  expect(opened()).toEqual([page])
})

// landNew goes by whether the route is a tab. A missing address stands for home, which is one, so
// the last two rows both end at the profile.
test.each([
  ['gets what they came for', `${goods}?id=7`, `${goods}?id=7`],
  ['who came by a tab is asked about themselves', `${home}?`, profile],
  ['so is who opened the login page itself', undefined, profile],
])('somebody who has just registered %s', async (_, reUrl, page) => {
  await landNew(reUrl)
  expect(opened()).toEqual([page])
})

test.each([
  [user, user],
  [null, undefined],
  [{}, undefined],
  [{ ...user, thirdSession: '' }, undefined],
  [{ ...user, id: undefined }, undefined],
])('an answer with %j signs in %j', async (data, signedIn) => {
  expect(await signedInUser(Promise.resolve({ code: 0, data } as ApiReply<SignedInUser>))).toEqual(signedIn)
})

test('every call is the new user’s, and nothing of the former one stays, though every server refuses', async () => {
  setSession('first')
  setUser({ id: '1' })
  setStorage('commUser', { cuid: 'former' })
  setFirmInfo({ id: 'firm' })
  const logout = vi.fn(() => Promise.resolve())
  registerMessaging({ runs: () => true, init: logout, syncUserInfo: () => {}, logout })
  globalData.userInfo = { userSig: '', userID: 'former' }
  server.answer({ code: 1, msg: '系统繁忙' })
  await finishSignIn(user, {
    registerSync: true,
    community: 'commUser',
    bindLeader: true,
    land: () => landOn(goods),
  })
  expect([getSession(), getUser()]).toEqual(['second', user])
  expect([getStorage('commUser'), AppStore.firm_info, globalData.userInfo]).toEqual(['', null, null])
  expect(logout).toHaveBeenCalledOnce()
  // A call sent before keepSignedIn had stored the new session would carry 'first' and add a
  // second member to this set.
  expect(new Set(server.sent.map(({ headers }) => headers['third-session']))).toEqual(new Set(['second']))
  expect(paths()).toEqual(
    expect.arrayContaining(['/php/router/service', '/socialhub/client/commUser/sync', '/mallapi/userinfo']),
  )
  expect(opened()).toEqual([goods])
})

// The query decides whether the cashier shows something of the former user's: with an orderId it
// does, with a give_card_id or with nothing it doesn't. This matters only where the former owner's
// id differs from '2'.
test.each([
  ['who had signed in before', '2', `${cashier}?orderId=7`, `${cashier}?orderId=7`],
  ['a guest', undefined, `${cashier}?orderId=7`, `${cashier}?orderId=7`],
  ['somebody else, for everybody’s pages', '1', `${goods}?id=7`, `${goods}?id=7`],
  ['somebody else, for the former user’s', '1', `${cashier}?orderId=7`, home],
  ['somebody else, for a gift', '1', `${cashier}?give_card_id=7`, `${cashier}?give_card_id=7`],
  ['somebody else, for their own', '1', `${cashier}?`, cashier],
])('an ended session leads back %s', async (_, former, reUrl, page) => {
  if (former) setUser({ id: former })
  await finishSignIn(user, { land: () => landOn(reUrl) })
  expect(opened()).toEqual([page])
})

test('a sign-out leaves the next user nothing to go back to, nor what pages have handed over', async () => {
  setUser({ id: '1' })
  const query = handOver({ phone: '13800138001' })
  await relaunch(cashier, query)
  const read = () => pageStack()[0]!.methods.given
  expect(read()).toEqual({ phone: '13800138001' })
  forgetUser()
  // The same query as before, so getting nothing shows that forgetUser dropped the value itself,
  // not just the way to it.
  await relaunch(cashier, query)
  expect(read()).toBeUndefined()
  // The user is forgotten, but not whose the client was: '1' still differs from '2', so the
  // order's page gives way to home.
  await finishSignIn(user, { land: () => landOn(`${cashier}?orderId=7`) })
  expect(opened()).toEqual([home])
})

test('who has left the login page meanwhile stays where they are', async () => {
  // Not awaited, yet the watch on the login page is already set, as that happens before the first
  // await; the relaunch below is therefore noticed.
  const signedIn = finishSignIn(user, { land: () => landOn(goods) })
  await relaunch(home)
  await signedIn
  expect(opened()).toEqual([home])
  expect(getUser().id).toBe('2')
})

test('the services learn who has signed in, and a late answer is not kept for a guest', async () => {
  server.answer({ code: 0, data: { id: '2', cuid: 'c2' } })
  const way = { registerSync: true, land: () => landOn() }
  await finishSignIn(user, { ...way, community: 'communityUser' })
  // finishSignIn doesn't wait for the community service, so its record may be stored only during
  // this flush.
  await flushPromises()
  const body = (path: string) => server.sent.find(({ url }) => url.endsWith(path))!.body
  expect(body('/php/router/service')).toMatchObject({
    method: 'project.userRegister',
    user_name: '小满',
    phone: '13800138002',
    user_id: '2',
  })
  expect(body('/commUser/sync')).toMatchObject({ cUserId: '2', nickname: '小满', gender: 2 })
  expect(getStorage('communityUser')).toMatchObject({ cuid: 'c2' })

  const signedIn = finishSignIn(user, { ...way, community: 'communityUser' })
  // keepSignedIn has run by now, since nothing before it waits. The answer then finds no user with
  // its id, and the record of the first sign-in has to be gone as well.
  forgetUser()
  await signedIn
  await flushPromises()
  expect(getStorage('communityUser')).toBe('')
})
