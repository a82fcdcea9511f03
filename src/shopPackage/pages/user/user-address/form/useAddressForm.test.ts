/*
 * Signing in again in the middle of an edit is replayed on bare pages: a name is typed, all pages
 * are relaunched, and the form is opened once more. The typed name may return only for the address
 * it belonged to.
 */
import { beforeAll, expect, test } from 'vitest'
import { defineComponent, h } from 'vue'
import { setUser } from '@/app/session'
import { editAddress } from '@/components/address/pickAddress'
import { installPages, relaunch } from '@/platform/pages'
import { mount } from '@/platform/pages/testing'
import { fakeServer } from '@/utils/testing'
import { useAddressForm } from './useAddressForm'

const login = '/shopPackage/pages/login/index'
const addressForm = '/shopPackage/pages/user/user-address/form/index'

let opened: ReturnType<typeof useAddressForm>
beforeAll(async () => {
  fakeServer()
  setUser({ id: '1' })
  const page = defineComponent(() => {
    // Each opening of the form overwrites `opened`, so the last expectation reads the new form and
    // not the one cut off.
    opened = useAddressForm()
    return () => h('p')
  })
  installPages({
    routes: [login, addressForm].map((path) => ({ path, meta: {}, window: {} })),
    load: async (route) => (addressForm.endsWith(route) ? page : defineComponent(() => () => h('p'))),
  })
  await mount()
})

const home = { id: 'home', userName: '林木', telNum: '13800138000' }

test.each([
  ['its own address', home, '林木木'],
  ['no other', { id: 'office', userName: '前台', telNum: '13800138001' }, '前台'],
  ['no new one', undefined, ''],
])('what a sign-in has cut off comes back to %s', async (_, next, name) => {
  await editAddress(home)
  // This is never saved, so only a draft can bring it back.
  opened.form.userName = '林木木'
  await relaunch(login)
  await editAddress(next)
  expect(opened.form.userName).toBe(name)
})
