import { beforeEach, expect, test } from 'vitest'
import { setStoreValue } from '@/app/store'
import { getStorage, setStorage } from '@/platform/storage'
import { fakeServer } from '@/utils/testing'
import { $api } from './http'

let server: ReturnType<typeof fakeServer>
beforeEach(() => {
  server = fakeServer()
  localStorage.clear()
  setStoreValue('base_url', 'http://decoration')
  setStoreValue('veltrix_url', 'http://veltrix')
  setStoreValue('sm_store_id', '5')
})

test('parameters and method', async () => {
  await $api.sendRequest({ url: '/a', async: false })
  const common = { app_type: 'app', app_type_name: 'APP', tenant_id: '', p_id: '', store_id: '5' }
  expect(server.last()).toMatchObject({ method: 'GET', url: 'http://decoration/a', query: common })
  expect(server.last().query).not.toHaveProperty('token')

  setStorage('token', 'secret')
  const data = { store_id: '6' }
  await $api.sendRequest({ url: '/a', async: false, veltrix: true, data })
  expect(server.last()).toMatchObject({
    method: 'POST',
    url: 'http://veltrix/a',
    body: { ...common, ...data, token: 'secret' },
  })
  await $api.sendRequest({ url: '/a', async: false, data }, 'GET')
  expect(server.last()).toMatchObject({ method: 'GET', query: data })
})

test.each([
  [{ code: 0, refreshtoken: 'new' }, 'new'],
  [{ code: 0 }, 'old'],
  [{ code: -10010 }, ''],
  [{ code: -10009, refreshtoken: 'new' }, ''],
])('%j leaves the token "%s"', async (reply, token) => {
  setStorage('token', 'old')
  server.answer(reply)
  expect(await new Promise((success) => $api.sendRequest({ url: '/a', success }))).toEqual(reply)
  expect(getStorage('token')).toBe(token)
})

test('failures call back too', async () => {
  server.answer('<h1>502</h1>', 502)
  const calls: string[] = []
  await new Promise((complete) =>
    $api.sendRequest({
      url: '/a',
      success: () => calls.push('success'),
      fail: () => calls.push('fail'),
      complete,
    }),
  )
  expect(calls).toEqual(['fail'])
})
