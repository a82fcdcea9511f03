/*
 * Runs the upload list against a faked picker and file service, while the dialogs and the flag for
 * the pages behind stay real. Each test sets up a list, mostly through `listOf`, and compares its
 * entries, `full` or `lost` with what should be left. The usual answers are set again before each
 * test, so a test that needs another one has to set it before it calls `add`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { globalData } from '@/app/globalData'
import { modals } from '@/platform/dialogs'
import { chooseFile, chooseImage, chooseVideo } from '@/platform/media'
import { uploadFile } from '@/utils/api'
import { useUploadList, type UploadOptions } from './useUploadList'

vi.mock('@/platform/media')
vi.mock('@/utils/api', () => ({
  uploadFile: vi.fn(),
  // A rejection turns into undefined, which `add` takes for no files picked instead of failing
  // itself.
  attempt: (call: Promise<unknown>) => call.catch(() => undefined),
}))

const file = (size: number) => [{ path: 'blob:1', name: 'a.pdf', size, type: 'application/pdf' }]
/**
 * The size is text here, which `store` has to turn into a number before it compares.
 */
const listOf = (options: Partial<UploadOptions> = {}) =>
  useUploadList(() => ({ type: 'img', count: 2, size: '5', ...options }))

beforeEach(() => {
  vi.useFakeTimers()
  // Far more than 5 MB, yet it passes: only documents are measured.
  vi.mocked(chooseImage).mockResolvedValue(file(9e9))
  // Exactly the limit, 5242880 bytes, which still passes since only a larger size is refused.
  vi.mocked(chooseFile).mockResolvedValue(file(5 * 1024 * 1024))
  vi.mocked(uploadFile).mockResolvedValue({ code: 0, data: '/new', link: '/new' })
})
afterEach(() => vi.useRealTimers())

test('pictures start from those given, so that the host removes the one that was meant', async () => {
  const list = listOf({ fileList: [{ url: '/old' }] })
  expect(await list.add()).toEqual({ url: '/new' })
  expect([list.entries.value.map(({ url }) => url), list.full.value]).toEqual([['/old', '/new'], true])
  // Two entries with a count of 2 leave no room, so this call ends before the picker; the single
  // upload expected below proves it.
  expect(await list.add()).toBeUndefined()
  list.remove(0)
  expect([list.entries.value, list.full.value]).toEqual([[{ url: '/new' }], false])
  expect(uploadFile).toHaveBeenCalledExactlyOnceWith(
    { file: 'blob:1' },
    { fileType: 'image', dir: 'diyForm-img' },
    true,
    {},
  )
})

test('a document keeps its record, with the address as its path', async () => {
  const entry = { path: '/new', name: 'a.pdf', size: 5 * 1024 * 1024, type: 'application/pdf' }
  expect(await listOf({ type: 'file', fileList: '' }).add()).toEqual(entry)
})

test.each([
  [
    'a picker closed without a choice',
    () => vi.mocked(chooseFile).mockRejectedValue('chooseFile:fail cancel'),
  ],
  ['a file over the limit', () => vi.mocked(chooseFile).mockResolvedValue(file(5 * 1024 * 1024 + 1))],
  ['an upload that failed', () => vi.mocked(uploadFile).mockRejectedValue('offline')],
])('%s adds nothing and frees the pages behind', async (_, prepare) => {
  prepare()
  const list = listOf({ type: 'file' })
  const adding = list.add()
  // Read before anything is awaited: the flag has to be up as soon as `add` is called.
  expect(globalData.isUploading).toBe(true)
  expect(await adding).toBeUndefined()
  // The flag is read only after pending timers have run, so that a release by timer counts too.
  vi.runAllTimers()
  expect([list.entries.value, globalData.isUploading]).toEqual([[], false])
})

test('the list follows its owner, who may know addresses only', async () => {
  const fileList = ref<UploadOptions['fileList']>('/a,/b')
  const list = useUploadList(() => ({ type: 'img', count: 5, size: 2, fileList: fileList.value }))
  const addresses = () => list.entries.value.map(({ url }) => url)
  expect(addresses()).toEqual(['/a', '/b'])
  await list.add()
  // The same addresses in another form: joined they are still "/a,/b", so the watcher stays quiet
  // and "/new" is kept.
  fileList.value = ['/a', '/b']
  await nextTick()
  expect(addresses()).toEqual(['/a', '/b', '/new'])
  // Now the joined addresses differ, so the given list replaces all entries, the uploaded one
  // included.
  fileList.value = ['/b']
  await nextTick()
  expect(addresses()).toEqual(['/b'])
})

test('videos are limited neither in number nor in size', async () => {
  vi.mocked(chooseVideo).mockResolvedValue({ ...file(9e9)[0]!, duration: 1, width: 1, height: 1 })
  // Three entries are already more than the count of 2, and the video is far over 5 MB.
  const list = listOf({ type: 'video', fileList: '/a,/b,/c' })
  expect(await list.add()).toMatchObject({ path: '/new' })
})

test('what broke off waits for another try, once its user has read so', async () => {
  vi.mocked(uploadFile).mockRejectedValueOnce({ errMsg: 'uploadFile:fail timeout' })
  const list = listOf()
  const adding = list.add()
  await vi.waitUntil(() => modals.value.length)
  modals.value[0]!.answer('cancel')
  expect([await adding, list.lost.value.length]).toEqual([undefined, 1])
  // The rejection was for one call only, so this upload gets the usual answer and the file moves
  // from `lost` to the entries.
  await list.sendAgain(list.lost.value[0]!)
  expect([list.entries.value, list.lost.value]).toEqual([[{ url: '/new' }], []])
})
