import { expect, test, vi } from 'vitest'
import { showModal } from '@/platform/dialogs'
import { useApplication } from './useApplication'

vi.mock('@/platform/dialogs')
vi.mock('@/platform/pages', async (load) => ({
  ...(await load<typeof import('@/platform/pages')>()),
  usePage: () => ({ url: '/refund' }),
}))

test('after a request without an answer the next one goes out only if the user wants it', async () => {
  const answer = (confirm: boolean) =>
    vi.mocked(showModal).mockResolvedValueOnce({ confirm, cancel: !confirm, content: '' })
  const apply = useApplication()
  const send = vi.fn().mockRejectedValueOnce({ code: 1, msg: '已申请' }).mockRejectedValueOnce('timeout')

  expect(await apply(send)).toBe(false)
  expect(await apply(send)).toBe(false)
  expect(showModal, 'a refusal is an answer').not.toHaveBeenCalled()
  answer(false)
  expect(await apply(send)).toBe(false)
  expect(send).toHaveBeenCalledTimes(2)
  answer(true)
  expect(await apply(send)).toBe(true)
  expect(send).toHaveBeenCalledTimes(3)
})
