import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, reactive, ref, type Ref } from 'vue'
import { mount } from '@/platform/pages/testing'

let pages: typeof import('@/platform/pages')
let session: typeof import('@/app/session')

const home = '/pages/index/index'
const login = '/shopPackage/pages/login/index'
const form = '/pack/pages/form'
let fields: { text: Ref<string>; more: { phone: string } }
let found: boolean
let countAsUntouched: typeof import('./useDraft').countAsUntouched
let leaveLater: (ms: number, leave: () => Promise<unknown>) => Promise<void>

/** Begins a run. */
async function start() {
  vi.resetModules()
  pages = await import('@/platform/pages')
  session = await import('@/app/session')
  const drafts = await import('./useDraft')
  countAsUntouched = drafts.countAsUntouched
  const { useLeaveLater } = await import('./useLeaveLater')
  const Form = defineComponent({
    setup() {
      fields = { text: ref(''), more: reactive({ phone: '' }) }
      found = drafts.useDraft(fields)
      leaveLater = useLeaveLater()
      return () => h('p')
    },
  })
  pages.installPages({
    routes: [home, login, form].map((path) => ({ path, meta: {}, window: {} })),
    load: async (route) => (`/${route}` === form ? Form : defineComponent(() => () => h('p'))),
  })
  await mount()
}
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  return start()
})

const signIn = (id: string) => session.setUser({ id })
async function fillIn() {
  await pages.relaunch(form, { id: 1 })
  fields.text.value = 'a word'
  fields.more.phone = '138'
}

test.each<[string, string | undefined, () => Promise<unknown>, string, string]>([
  ['the same user finds it', 'a', () => pages.relaunch(login), 'a', 'a word'],
  ['so does who was a guest', undefined, () => pages.relaunch(login), 'a', 'a word'],
  ['nobody else does', 'a', () => pages.relaunch(login), 'b', ''],
  ['nor after the page was left', 'a', () => pages.relaunch(home), 'a', ''],
  ['a login page above counts', 'a', () => pages.push(login), 'a', 'a word'],
])('what was filled in when the login page came: %s', async (_, before, leave, after, text) => {
  if (before) signIn(before)
  await fillIn()
  await leave()
  signIn(after)
  await pages.relaunch(form, { id: 1, justNowRegister: 'false' })
  expect([found, fields.text.value, fields.more.phone]).toEqual([Boolean(text), text, text && '138'])
})

test('it is given back once, and only to the page of that address', async () => {
  signIn('a')
  await fillIn()
  await pages.relaunch(login)
  await pages.relaunch(form, { id: 2 })
  expect(found).toBe(false)
  await pages.relaunch(form, { id: 1 })
  expect(found).toBe(true)
  await pages.relaunch(form, { id: 1 })
  expect(found).toBe(false)
})

test('it waits for its user while somebody else looks at the page', async () => {
  signIn('a')
  await fillIn()
  for (const [user, finds] of [
    ['b', false],
    ['a', true],
  ] as const) {
    await pages.relaunch(login)
    signIn(user)
    await pages.relaunch(form, { id: 1 })
    expect(found).toBe(finds)
  }
})

test('a page that nobody has touched keeps nothing', async () => {
  signIn('a')
  await pages.relaunch(form)
  await pages.relaunch(login)
  await pages.relaunch(form)
  expect(found).toBe(false)
})

const end = () => dispatchEvent(new Event('pagehide'))
function turn(state: 'hidden' | 'visible') {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
  document.dispatchEvent(new Event('visibilitychange'))
}

test.each<[string, () => unknown, string]>([
  ['started again', end, 'a word'],
  ['ended by the phone while nobody looks', () => turn('hidden'), 'a word'],
  ['taken up again, and may send the form', () => (turn('hidden'), turn('visible')), ''],
  ['started again just after the form has arrived', () => (void leaveLater(1e6, async () => {}), end()), ''],
  ['started again by another user', () => (signIn('b'), end()), ''],
  ['started again, when a record has filled the form', () => (countAsUntouched(fields.more), end()), ''],
])('what is filled in when the client is %s', async (_, happens, text) => {
  signIn('a')
  await fillIn()
  happens()
  await start()
  await pages.relaunch(form, { id: 1 })
  expect([found, fields.text.value]).toEqual([Boolean(text), text])
})
