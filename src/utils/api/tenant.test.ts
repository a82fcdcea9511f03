/*
 * Pins down how tenantRequest treats replies, headers and lost connections, against a fake server
 * and mocked dialogs. The table runs one request per row and checks both what the caller gets and
 * what the user is shown. The last test follows one request's headers and log, then a second path,
 * then a server that can't be reached.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { appConfig, settings } from '@/app/config'
import { showModal, showToast } from '@/platform/dialogs'
import { failureOf, fakeServer } from '../testing'
import { tenantRequest } from './tenant'

vi.mock('@/platform/dialogs', () => ({
  showModal: vi.fn(),
  showToast: vi.fn(),
  showLoading: vi.fn(),
  hideLoading: vi.fn(),
}))

let server: ReturnType<typeof fakeServer>
// The tests read the first recorded call of each dialog, so calls left over from an earlier test
// would be mistaken for their own.
beforeEach(() => {
  server = fakeServer()
  vi.clearAllMocks()
  Object.assign(settings, { tenantClientCredential: 'dXNlcjpzZWNyZXQ=' })
})

const notLoaded = '加载失败，请检查手机网络或重新加载'
const refusal = { code: 1, msg: '未授权', data: null }

// Columns are name, body, HTTP status, outcome, modal text and toast text. A missing text is an
// assertion too: with no call recorded, the optional chain yields undefined, so the 401 row proves
// that no modal opens.
test.each<[string, unknown, number, unknown, string?, string?]>([
  ['a refusal', refusal, 200, 'succeeded'],
  ['with 404', refusal, 404, refusal, '未授权'],
  ['with 401', refusal, 401, refusal, undefined, '未授权'],
  ['with another status', refusal, 500, refusal, '未授权'],
  ['404', '', 404, undefined, notLoaded],
  ['an error page', '<h1>Bad Gateway</h1>', 502, undefined, notLoaded],
  ['a page in place of the reply', '<h1>Welcome</h1>', 200, undefined, notLoaded],
])('%s', async (_name, body, status, outcome, modal, toast) => {
  server.answer(body, status)
  expect(await failureOf(tenantRequest('/mall/enterprise', 'post', {}))).toEqual(outcome)
  expect(vi.mocked(showModal).mock.calls[0]?.[0].content).toBe(modal)
  expect(vi.mocked(showToast).mock.calls[0]?.[0]).toBe(toast)
})

test('speaks as the client application, without the session, and keeps the credential to itself', async () => {
  // A session has to be stored first, or the check below that no session header is sent would
  // prove nothing.
  localStorage.setItem('third_session', '"session"')
  await tenantRequest('/mall/phone/token', 'post', { name: '店', password: 'secret' })
  expect(server.last()).toMatchObject({
    url: `${appConfig.basePath}/mall/phone/token`,
    headers: { Authorization: 'Basic dXNlcjpzZWNyZXQ=', auto_register: '1', tenant_id: appConfig.tenantId },
    body: { name: '店', password: 'secret' },
  })
  expect(server.last().headers).not.toHaveProperty('third-session')
  expect(JSON.stringify(vi.mocked(console.debug).mock.calls)).not.toMatch(/secret|dXNl/)

  await tenantRequest('/mall/shopapply', 'post', {})
  expect(server.last().headers).not.toHaveProperty('auto_register')

  server.goAway()
  expect(await failureOf(tenantRequest('/x', 'get'))).toEqual({ errMsg: 'request:fail Failed to fetch' })
  expect(showModal).toHaveBeenCalledWith(
    expect.objectContaining({ title: '提示', content: '当前无网络，请刷新重试或者检查网络链接' }),
  )
})
