import { beforeEach, expect, test, vi } from 'vitest'
import { globalData } from '@/app/globalData'
import { tenantHas } from '@/app/tenants'
import { setStorage } from '@/platform/storage'
import { adminSendMsg, messagePushList } from '@/utils/api'
import { aiChat, sendRead } from './administration'
import { answerAs, greetAs, pushTo } from './answers'

vi.mock('@/app/tenants', () => ({ tenantHas: vi.fn() }))
vi.mock('./administration', () => ({ aiChat: vi.fn(), sendRead: vi.fn() }))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call.catch(() => undefined),
  inBackground: (work: () => unknown) => work(),
  adminSendMsg: vi.fn(),
  messagePushList: vi.fn(),
}))

beforeEach(() => {
  vi.resetAllMocks()
  localStorage.clear()
  globalData.userInfo = { userID: 'c1', userSig: '' }
  vi.mocked(adminSendMsg).mockResolvedValue({ code: 0, data: true } as never)
})

test.each([
  ['never', undefined, true, 't1', 1],
  ['eleven minutes ago', 660_000, true, 't1', 1],
  ['nine minutes ago', 540_000, true, 't1', 0],
  ['never, by somebody else than the user’s tutor', undefined, true, 't3', 0],
  ['never, with another tenant', undefined, false, 't1', 0],
])('greeted %s', async (_, ago, greets, tutor, greetings) => {
  vi.mocked(tenantHas).mockReturnValue(greets)
  setStorage('nearTeacher', tutor)
  if (ago) setStorage('lastDate', Date.now() - ago)
  await greetAs('t1')
  await greetAs('t1')
  expect(adminSendMsg).toHaveBeenCalledTimes(greetings)
  expect(sendRead).toHaveBeenCalledTimes(greetings)
})

test('an answer is said in the other one’s name, and read only if it could be said', async () => {
  vi.mocked(aiChat).mockResolvedValueOnce(undefined).mockResolvedValue('在的')
  await answerAs('w1', '？')
  expect(adminSendMsg).not.toHaveBeenCalled()
  await answerAs('w1', '在吗？')
  expect(adminSendMsg).toHaveBeenCalledWith({
    To_Account: 'c1',
    From_Account: 'w1',
    MsgBody: [{ MsgType: 'TIMTextElem', MsgContent: { Text: '在的' } }],
    SyncOtherMachine: 1,
    MsgLifeTime: 100,
  })
  expect(sendRead).toHaveBeenCalledExactlyOnceWith('w1')
  vi.mocked(adminSendMsg).mockRejectedValue('refused')
  await answerAs('w1', '在吗？')
  expect(sendRead).toHaveBeenCalledTimes(1)
})

test('an answer doesn’t reach whoever has signed in meanwhile', async () => {
  vi.mocked(aiChat).mockImplementation(async () => {
    globalData.userInfo = { userID: 'c2', userSig: '' }
    return '您的订单已发出'
  })
  await answerAs('w1', '我的订单呢？')
  expect(adminSendMsg).not.toHaveBeenCalled()
})

test('only one tenant has messages pushed', async () => {
  await pushTo('w1')
  vi.mocked(tenantHas).mockReturnValue(true)
  await pushTo('w2')
  expect(messagePushList).toHaveBeenCalledExactlyOnceWith({
    userId: ['w2'],
    eventCode: 'new_message_alert',
    extras: { enabledJPush: true },
  })
})
