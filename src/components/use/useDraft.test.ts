/*
 * Runs `useDraft` inside a small form page and moves between pages as a user would: fill in,
 * leave, sign in, open the form again. Setup of the form writes `fields` and `found` anew each
 * time, so the assertions read the instance opened last. Storage and modules start afresh before
 * each test.
 */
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

beforeEach(async () => {
  // Has to precede the dynamic imports: a module imported earlier would keep its state from the
  // former test.
  vi.resetModules()
  localStorage.clear()
  pages = await import('@/platform/pages')
  session = await import('@/app/session')
  const { useDraft } = await import('./useDraft')
  const Form = defineComponent({
    setup() {
      fields = { text: ref(''), more: reactive({ phone: '' }) }
      found = useDraft(fields)
      return () => h('p')
    },
  })
  pages.installPages({
    routes: [home, login, form].map((path) => ({ path, meta: {}, window: {} })),
    // The route comes without its leading slash, while `form` has one.
    load: async (route) => (`/${route}` === form ? Form : defineComponent(() => () => h('p'))),
  })
  await mount()
})

const signIn = (id: string) => session.setUser({ id })
async function fillIn() {
  // Awaited first, since the values must go into the fields of the form just opened.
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
  // By then the address may show another record.
  ['not by another way', 'a', () => pages.relaunch(login).then(() => pages.relaunch(home)), 'a', ''],
  [
    'a name may be asked for in between',
    undefined,
    () => pages.relaunch(login).then(() => pages.relaunch(home, { reUrl: form })),
    'a',
    'a word',
  ],
])('what was filled in when the login page came: %s', async (_, before, leave, after, text) => {
  if (before) signIn(before)
  await fillIn()
  await leave()
  signIn(after)
  // The extra parameter makes the address differ from the one filled in, yet the draft must still
  // be found.
  await pages.relaunch(form, { id: 1, justNowRegister: 'false' })
  // An empty `text` expects `[false, '', '']`; 'a word' expects `[true, 'a word', '138']`.
  expect([found, fields.text.value, fields.more.phone]).toEqual([Boolean(text), text, text && '138'])
  // It is given back once.
  await pages.relaunch(form, { id: 1 })
  expect(found).toBe(false)
})

test.each([
  ['a page of another address', 2, 'a word'],
  ['a page that nobody has touched', 1, ''],
])('%s finds nothing', async (_, id, typed) => {
  signIn('a')
  await fillIn()
  // With `typed` empty, both fields return to their initial values, as if untouched.
  Object.assign(fields.more, { phone: typed && '138' })
  fields.text.value = typed
  await pages.relaunch(login)
  await pages.relaunch(form, { id })
  expect(found).toBe(false)
})
