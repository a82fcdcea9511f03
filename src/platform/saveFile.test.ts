import { beforeEach, expect, test, vi } from 'vitest'
import { offerFile } from './files'
import { httpDownload } from './transfer'
import { saveFile } from './saveFile'

vi.mock('./files', async (original) => ({
  ...(await original<typeof import('./files')>()),
  offerFile: vi.fn(),
  releaseFile: vi.fn(),
}))
vi.mock('./transfer', () => ({ httpDownload: vi.fn() }))

beforeEach(() => void vi.resetAllMocks())

test.each([
  ['价目表.pdf', '价目表.pdf'],
  ['../../databases/user.db', 'user.db'],
  ['..\\..', 'file'],
  ['.profile', 'profile'],
])('a file that its sender calls %s is kept as %s', async (name, kept) => {
  vi.mocked(httpDownload).mockResolvedValue({ status: 200, data: 'data:,text', headers: new Headers() })
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('text')))
  await saveFile('https://files.test/1', name)
  expect(offerFile).toHaveBeenLastCalledWith(expect.any(File), kept)
})

test('what can’t be fetched from the client’s own host isn’t opened there as a page', async () => {
  const opened = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  vi.mocked(httpDownload).mockRejectedValue('offline')
  await saveFile('https://files.test/a.html', 'a')
  expect(opened).toHaveBeenCalledOnce()
  await expect(saveFile(`${location.origin}/a.html`, 'a')).rejects.toBe('saveFile:fail no answer')
  expect(opened).toHaveBeenCalledOnce()
})

test('an address that is a script opens nowhere', async () => {
  await expect(saveFile('javascript:alert(1)', 'a')).rejects.toBe('saveFile:fail no web address')
  expect(httpDownload).not.toHaveBeenCalled()
})
