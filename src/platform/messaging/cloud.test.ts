/*
 * Runs `cloudMessaging` with the real chat library on top of a fake `WebSocket`, so that sign-in,
 * lists, sending and pushed news take the library's own path. A request is answered from the
 * `answers` table by the last part of its command, and a test can hold one back to choose the
 * order in which things happen. One service is shared by the tests, which is why each is followed
 * by a sign-out. The tests change the shared lists and table, so what they leave there counts for
 * the next one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { failureOf } from '@/utils/testing'
import { cloudMessaging } from './cloud'
import { runningClient } from './runningClient'
import type { ChatMessage } from './types'

/**
 * A stand-in for the messaging service, which its own library talks to. What it is asked for waits while it is held
 * back.
 */
const heldBack = new Map<string, Promise<void>>()
/**
 * One entry per request, the command and who asked: `sendmsg u2` shows in whose name a message
 * went out.
 */
const heard: string[] = []
const friends: string[] = []
let members: object[] = []

const nick = (to: string) => [{ Tag: 'Tag_Profile_IM_Nick', Value: `name of ${to}` }]
/**
 * The keys are the last part of a command's name. A row is laid over a plain OK, so it holds just
 * what differs, and a test can replace a row to make the service refuse.
 */
const answers: Record<string, (who: string, asked: Record<string, never[]>) => object> = {
  wslogin: (who) => ({ TinyId: who, A2Key: 'key', HelloInterval: 120, InstId: 1, TimeStamp: 1 }),
  portrait_get_all: (_, { UserItem = [] }) => ({
    UserProfileItem: UserItem.map(({ To_Account }) => ({ To_Account, ProfileItem: nick(To_Account) })),
  }),
  friend_get: () => ({
    CompleteFlag: 1,
    UserDataItem: friends.map((to) => ({ To_Account: to, ValueItem: nick(to) })),
  }),
  page_get: () => ({ CompleteFlag: 1 }),
  black_list_get: () => ({ StartIndex: 0 }),
  get_joined_group_list: () => ({ TotalCount: 1, GroupIdList: [{ GroupId: 'g1', Type: 'Private' }] }),
  add_group_member: () => ({ MemberList: members }),
  sendmsg: () => ({ MsgTime: 100 }),
}

class Socket {
  static newest: Socket
  onopen?: () => void
  onmessage?: (event: { data: ArrayBuffer }) => void
  constructor() {
    Socket.newest = this
    // Opens in a later task, because `onopen` can't be set before the constructor has returned.
    // With fake timers it opens when the clock is moved on.
    setTimeout(() => this.onopen?.())
  }
  tell(head: object, body: object) {
    this.onmessage?.({ data: new TextEncoder().encode(JSON.stringify({ head, body })).buffer })
  }
  /**
   * The request's own head goes back with the answer, so that the library can tell which request
   * it belongs to.
   */
  async send(data: Uint8Array) {
    const { head, body } = JSON.parse(new TextDecoder().decode(data))
    const name = head.servcmd.split('.').at(-1)
    const who = head.identifier ?? head.tinyid
    heard.push(`${name} ${who}`)
    // A command that isn't held back finds nothing here and goes on at once.
    await heldBack.get(name)
    this.tell(head, { ActionStatus: 'OK', ErrorCode: 0, ...answers[name]?.(who, body) })
  }
  close() {}
}

/** Keeps the service from answering until the function that it gives is called. */
function holdBack(name: string) {
  let release = () => {}
  // The promise runs its function immediately, so `release` is the real one before `holdBack`
  // returns.
  heldBack.set(name, new Promise((resolve) => (release = resolve)))
  return () => {
    // Taken out first, so that requests after the release are no longer held back.
    heldBack.delete(name)
    release()
  }
}

vi.stubGlobal('WebSocket', Socket)
const service = cloudMessaging(1400000001)
const signIn = (userID: string) => service.signIn({ userID, userSig: 'signature' })
const say = (text: string) => service.send(service.createMessage('C2Cpeer', { kind: 'text', text }))
const records = () => Object.keys(localStorage).filter((key) => key.startsWith('TIM_'))

beforeEach(() => {
  vi.stubGlobal('WebSocket', Socket)
  vi.spyOn(console, 'log').mockImplementation(() => {})
  // The library asks for its texts and tells how it fares.
  vi.stubGlobal(
    'XMLHttpRequest',
    class {
      open() {}
      setRequestHeader() {}
      send() {}
      abort() {}
    },
  )
  // Emptied in place: the socket and the `friend_get` answer hold on to these very arrays.
  heard.length = 0
  friends.length = 0
})
afterEach(async () => {
  // The real clock comes back first, or a timer set during the sign-out would wait for somebody to
  // move the fake one.
  vi.useRealTimers()
  await service.signOut()
})

test.each(['after it was given up', 'after a sign-out'])(
  'a sign-in that succeeds %s lets nobody into the next user’s chats',
  async (when) => {
    vi.useFakeTimers()
    const answerLate = holdBack('wslogin')
    const first = failureOf(signIn('u1'))
    // 21 s is past the 20 s that `signIn` waits, so it has given up by itself; after 1 s it is
    // still waiting and the sign-out interrupts it.
    await vi.advanceTimersByTimeAsync(when.endsWith('up') ? 21_000 : 1000)
    if (when.endsWith('up')) expect(await first).toMatchObject({ code: -1 })
    else await service.signOut()
    // Lets the second login through. The first request already waits for its own promise and stays
    // held until `answerLate`.
    heldBack.clear()

    const second = signIn('u2')
    answerLate()
    await vi.advanceTimersByTimeAsync(100)
    await second
    // Time for the late answer to u1 to do its harm, if it could, before u2's session is looked
    // at.
    await vi.advanceTimersByTimeAsync(30_000)
    expect(await service.ownProfile()).toMatchObject({ userID: 'u2', nick: 'name of u2' })
    const saying = say('hello')
    await vi.advanceTimersByTimeAsync(100)
    expect(await saying).toMatchObject({ status: 'sent', from: 'u2' })
    expect(heard).toContain('sendmsg u2')
    expect(runningClient.value?.getLoginUser()).toBe('u2')
  },
)

test('the library’s records go with the user', async () => {
  await signIn('u1')
  expect(records()).not.toEqual([])
  await service.signOut()
  expect([records(), runningClient.value]).toEqual([[], undefined])
})

test('friends are told of once their list has come', async () => {
  friends.push('f1')
  // Held back until `friends()` has been called, so the call has to wait for the list instead of
  // answering with nobody.
  const answer = holdBack('friend_get')
  await signIn('u1')
  const known = service.friends()
  answer()
  expect(await known).toMatchObject([{ userID: 'f1', profile: { nick: 'name of f1' } }])
})

test('what is taken back goes from the chat and from the list of chats', async () => {
  await signIn('u1')
  const push = (event: object) =>
    Socket.newest.tell({ servcmd: 'im_open_push.msg_push', seq: 1 }, { EventArray: [event] })
  const message = { From_Account: 'u2', To_Account: 'u1', MsgSeq: 5, MsgRandom: 7, MsgTimeStamp: 9 }
  const received = new Promise<ChatMessage[]>((resolve) => service.on('received', resolve))
  push({
    Event: 1,
    C2cMsgArray: [{ ...message, MsgBody: [{ MsgType: 'TIMTextElem', MsgContent: { Text: 'secret' } }] }],
  })
  const [first] = await received
  expect(first?.content).toEqual({ kind: 'text', text: 'secret' })
  expect((await service.conversations())[0]?.lastMessage).toMatchObject({ text: 'secret' })

  const revoked = new Promise((resolve) => service.on('revoked', resolve))
  push({ Event: 10, C2cNotifyMsgArray: [{ WithdrawC2cMsgNotify: { C2cWithdrawInfoArray: [message] } }] })
  // The ID must be the one under which the message was received, or the chat couldn't find what to
  // remove.
  expect(await revoked).toEqual([{ ID: first?.ID, conversationID: 'C2Cu2' }])
  expect((await service.conversations())[0]?.lastMessage).toMatchObject({ text: '', isRevoked: true })
})

test('an invitation tells whom it didn’t bring in', async () => {
  await signIn('u1')
  // The results 0 and 4 have to come out as left out, 1 and 2 as brought in.
  members = [0, 1, 2, 4].map((Result) => ({ Member_Account: `m${Result}`, Result }))
  expect(await service.addMembers('g1', ['m0', 'm1', 'm2', 'm4'])).toEqual(['m0', 'm4'])
})

test('a text that failed is sent again by the next session', async () => {
  await signIn('u1')
  const message = service.createMessage('C2Cpeer', { kind: 'text', text: 'hello' })
  // 20012 lies outside the codes that `refusalOf` takes for a dead network, so it reaches the
  // caller unchanged.
  answers.sendmsg = () => ({ ErrorCode: 20012, ErrorInfo: 'muted' })
  expect(await failureOf(service.send(message))).toMatchObject({ code: 20012 })
  answers.sendmsg = () => ({ MsgTime: 100 })
  // Makes a new client, so the message is sent again by another one than the one that made it. It
  // must still keep its ID.
  await signIn('u1')
  expect(await service.send(message)).toMatchObject({ ID: message.ID, status: 'sent' })
})
