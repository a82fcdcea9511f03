import { beforeEach, describe, expect, test, vi } from 'vitest'
import { showToast } from '@/platform/dialogs'
import { localFile } from '@/platform/files'
import { fakeServer, outcome } from '@/utils/testing'
import * as util from './index'

vi.mock('@/platform/dialogs', async (original) => ({
  ...(await original<typeof import('@/platform/dialogs')>()),
  showToast: vi.fn(),
}))

let server: ReturnType<typeof fakeServer>

beforeEach(() => {
  server = fakeServer()
  localStorage.clear()
  vi.clearAllMocks()
})

test.each<[string, typeof util.requestDisApi, number]>([
  ['requestDisApi', util.requestDisApi, 0],
  ['requestDisApiAfter', util.requestDisApiAfter, 0],
  ['requestApiPost', (path, data, _, onData, onFail) => util.requestApiPost(path, data, onData, onFail), 1],
])('%s to a service that is away', async (_name, ask, toasts) => {
  server.goAway()
  const gone = ['fail', { errMsg: 'request:fail Failed to fetch' }]
  expect(await outcome((onData, onFail) => ask('/x', {}, 'GET', onData, onFail))).toEqual(gone)
  expect(showToast).toHaveBeenCalledTimes(toasts)
})

describe('older services', () => {
  test('requestJava takes the number 0 only', async () => {
    const ask = () => outcome((onData, onFail) => util.requestJava('/x', {}, 'POST', onData, onFail))
    server.answer({ code: 0, data: 5 })
    expect(await ask()).toEqual(['data', 5])
    server.answer({ code: '0', msg: 'no' })
    expect(await ask()).toEqual(['fail', 'no'])
  })

  test('uploads', async () => {
    const path = localFile(new Blob(['file'], { type: 'image/png' }), 'a.png')
    const upload = () => outcome((onData, onFail) => util.uploadImg(path, onData, onFail))
    const result = { data: { image_url: 'http://x/a.png' } }
    server.answer({ resulet: JSON.stringify(result) })
    expect(await upload()).toEqual(['data', result])
    expect(Object.keys(server.last().body)).toEqual(['newSas', 't', 'sign', 'image_file_storeImageUpload'])
    for (const [body, status] of [
      ['<h1>413</h1>', 413],
      ['{"code":1}', 500],
      ['', 200],
    ] as const) {
      server.answer(body, status)
      expect((await upload())[0]).toBe('fail')
    }
  })
})

describe('small helpers', () => {
  test.each([
    ['/a?id=5&name=%u5E97', 'name', '店'],
    ['/a?id=5&id=6=7', 'id', '6=7'],
    ['/a?id=5', 'name', null],
    ['/a', 'id', null],
  ])('getQueryString(%s, %s)', (address, name, value) => {
    expect(util.getQueryString(address, name)).toBe(value)
  })

  test('texts', async () => {
    expect(util.getStoreName()).toBe('Brantel服务')
    expect(util.getRichText('<p class="a">1 &lt; 2&NBSP;</p>')).toBe('1 &lt; 2')
    expect([util.isObejct([]), util.isObejct(null), util.isObejct({})]).toEqual([false, false, true])
    expect(util.randomFileName(0)).toBe('')
    const letters = new Set(util.randomFileName(5000))
    expect(letters.size).toBe(62)
  })

  test('registration and article search', async () => {
    server.answer({ status: 0, data: { cash_coin: { val: 3, name: '金币' } } })
    const record = {}
    await util.getRegistInfo(record)
    expect(record).toEqual({ cash_coin: 3, cash_coin_txt: '金币' })
    server.answer({ status: 1, msg: '没有文章' })
    await util.getRegistInfo(record)
    expect(record).toEqual({ cash_coin: 0, cash_coin_txt: '' })
    await expect(util.getArticle4Vague('提现协议')).rejects.toBe('没有文章')
  })
})
