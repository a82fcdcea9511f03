/*
 * Checks when useApplication asks before it sends again. The mocked dialog stands for the user's
 * choice, and the number of calls to send shows whether a request really went out.
 */
import { expect, test, vi } from 'vitest'
import { showModal } from '@/platform/dialogs'
import { useApplication } from './useApplication'

vi.mock('@/platform/dialogs')

test('after a request without an answer the next one goes out only if the user wants it', async () => {
  const answer = (confirm: boolean) =>
    vi.mocked(showModal).mockResolvedValueOnce({ confirm, cancel: !confirm, content: '' })
  const apply = useApplication('1')
  // The object with a code is a refusal by the server; the bare 'timeout' leaves the outcome open.
  const send = vi.fn().mockRejectedValueOnce({ code: 1, msg: '已申请' }).mockRejectedValueOnce('timeout')

  expect(await apply(send)).toBe(false)
  expect(await apply(send)).toBe(false)
  expect(showModal, 'a refusal is an answer').not.toHaveBeenCalled()
  answer(false)
  expect(await apply(send)).toBe(false)
  expect(await useApplication('2')(() => Promise.resolve()), 'another order').toBe(true)
  expect(send).toHaveBeenCalledTimes(2)
  answer(true)
  expect(await apply(send)).toBe(true)
  expect(send).toHaveBeenCalledTimes(3)
})
