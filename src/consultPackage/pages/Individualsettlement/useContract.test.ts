/*
 * Runs useContract against mocked dialogs, pages and servers, from refused details to a recorded
 * signature. Returning to the page is played by calling `show`, the hook that the mocked onShow
 * caught. The session and openWebPage are real, so the opened page is seen through `push`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setUser } from '@/app/session'
import { showToast } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { signContract } from '@/utils/api'
import { getSignUrl, querySigning } from '@/utils/api/signing'
import { useContract } from './useContract'

/**
 * Each useContract call registers its hook anew, so `show` belongs to the latest one. It must not
 * be called before the first.
 */
let show: () => unknown
vi.mock('@/platform/dialogs', () => ({ showToast: vi.fn(), hideToast: vi.fn() }))
vi.mock('@/platform/pages', () => ({
  push: vi.fn(async () => {}),
  onShow: (hook: () => unknown) => (show = hook),
}))
vi.mock('@/utils/api', () => ({
  // A rejection becomes undefined, which is how the code under test recognises a failed call.
  attempt: <T>(call: Promise<T>) => call.catch(() => undefined),
  hasCode: ({ code }: { code: unknown }, ok: number) => Number(code) === ok,
  getRichText: vi.fn(async () => ({ code: 0, data: [{ id: 'A2', pdfUrl: 'https://a.example/2.pdf' }] })),
  signContract: vi.fn(async () => ({ code: 0 })),
}))
vi.mock('@/utils/api/signing', () => ({ getSignUrl: vi.fn(), querySigning: vi.fn() }))

const signer = { phone_tel: '13800138000', real_name: '陈小满', identity_card: '440106199405200022' }

beforeEach(() => {
  // Clears the recorded calls, so that toHaveBeenCalledTimes and mock.calls[0] count within one
  // test.
  vi.clearAllMocks()
  // The 900 milliseconds show that the time is rounded down: the flow id below starts with
  // 1760000000, not 1760000001.
  vi.useFakeTimers({ now: 1_760_000_000_900 })
  setUser({ id: '1722000013800138000' })
  vi.mocked(getSignUrl).mockResolvedValue({
    code: 0,
    data: { signUrl: 'https://sign.example/1', signToken: 'T', id: 'F1' },
  })
})

// Each case spoils one field of an otherwise valid signer, so the message can come from that field
// alone.
test.each([
  [{ phone_tel: '1380013800' }, '请输入正确的手机号码'],
  [{ real_name: '' }, '请输入真实姓名'],
  [{ identity_card: '4401' }, '请输入正确的身份证号码'],
])('nobody signs with %o', async (wrong, text) => {
  await useContract().sign({ ...signer, ...wrong })
  expect(vi.mocked(showToast).mock.calls[0]![0]).toMatchObject({ title: text })
  expect(getSignUrl).not.toHaveBeenCalled()
})

test('a signature is looked for on return, and recorded once', async () => {
  const { sign, signResult } = useContract()
  // Nothing has been begun yet, so returning to the page must not ask the signing service.
  await show()
  expect(querySigning).not.toHaveBeenCalled()

  await sign(signer)
  expect(vi.mocked(getSignUrl).mock.calls[0]![0]).toMatchObject({
    signFlowId: '17600000001722000013800138000',
    fileUrl: 'https://a.example/2.pdf',
  })
  expect(push).toHaveBeenCalledWith(
    expect.stringContaining('webview'),
    expect.objectContaining({ url: 'https://sign.example/1' }),
  )

  // 100 stands for any result but 200: the signing stays open and nothing is recorded.
  vi.mocked(querySigning).mockResolvedValueOnce({ code: 0, data: { resultCode: 100 } })
  await show()
  expect(signResult.value).toBe('待签约')
  expect(signContract).not.toHaveBeenCalled()

  vi.mocked(querySigning).mockResolvedValue({ code: 0, data: { resultCode: 200 } })
  const record = { userId: '1722000013800138000', agreementId: 'A2', signFile: 'https://a.example/2.pdf' }
  // Signed, but the first attempt to record it fails, so the state must stay at waiting and the
  // flow must be kept.
  vi.mocked(signContract).mockRejectedValueOnce('no network')
  await show()
  expect(signResult.value).toBe('待签约')
  // Nobody signs twice for that.
  await sign(signer)
  // The sign call before this already recorded the signature and dropped the flow, so this return
  // adds no third record.
  await show()
  expect(signResult.value).toBe('已签约')
  // One signing address, but two attempts with the same record: the failed one and its repeat.
  expect(getSignUrl).toHaveBeenCalledTimes(1)
  expect(vi.mocked(signContract).mock.calls).toEqual([[record], [record]])
})
