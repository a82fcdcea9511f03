/*
 * Checks the request helper against a fake server, and two of the page helpers directly.
 */
import { expect, test } from 'vitest'
import { setStoreValue } from '@/app/store'
import { failureOf, fakeServer } from '@/utils/testing'
import { $req, $util } from './members'

test('$req gives the data of code 200 and settles otherwise', async () => {
  const server = fakeServer()
  setStoreValue('sm_store_id', '5')
  server.answer({ code: 200, data: 1 })
  expect(await $req.sendRequest({ url: '/a', data: { x: 1 } })).toBe(1)
  // The store's id is added to the caller's data, and the query carries numbers as text.
  expect(server.last().query).toEqual({ x: '1', tenantId: '5' })
  server.answer({ code: 1 })
  // The rejection is the whole reply, so a caller can read its code.
  expect(await failureOf($req.sendRequest({ url: '/a', data: {} }))).toEqual({ code: 1 })
})

test('$util', () => {
  expect($util.inArray('2', ['1', '2'])).toBe(1)
  expect(() => $util.diyRedirectTo(undefined)).not.toThrow()
})
