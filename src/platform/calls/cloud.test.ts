/*
 * Runs `cloudCalls` against a fake client and a fake engine, then compares what the watcher heard
 * with what the engine was asked to do. Signals enter through `hear` or the client's listeners,
 * engine events through the handlers that `cloudCalls` registers. Opening calls again overwrites
 * those entries, so a test reaches the calls it opened last.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { ChatSDK } from '@tencentcloud/chat'

type Hear = (news: object) => void

/** The service's client: what listens to its signals, by their names. */
const ears = new Map<string, Hear>()
const client = {
  addSignalingListener: (name: string, hear: Hear) => void ears.set(name, hear),
} as unknown as ChatSDK

/** The service's engine, which hears of invitations through the client. Its answers wait until they are let go. */
const engine = {
  asked: [] as string[],
  events: new Map<string, Hear>(),
  // Replaced by `call` and `accept`, so it settles whichever of them was asked last.
  letGo: () => {},
  on: (event: string, heard: Hear) => void engine.events.set(event, heard),
  setLogLevel() {},
  login: () => Promise.resolve(),
  call: () => new Promise((resolve) => (engine.letGo = () => resolve({ code: 0 }))),
  accept: () => new Promise<void>((resolve) => (engine.letGo = resolve)),
  hangup: () => Promise.resolve(engine.asked.push('hangup')),
  reject: () => Promise.resolve(engine.asked.push('reject')),
}
vi.mock('tuicall-engine-webrtc', () => ({
  default: {
    TUICallEngine: {
      createInstance({ tim }: { tim: ChatSDK }) {
        // Looked up only when it rings, as `cloudCalls` registers its handlers after the engine is
        // created.
        const ring = ({ data }: { data: object }) => engine.events.get('onCallReceived')!(data)
        // `tim` is the wrapped client, so `ring` runs only for invitations that pass the checks
        // for repeated and crossing calls.
        tim.addSignalingListener('newInvitationReceived', ring, engine)
        return engine
      },
    },
  },
}))
const { cloudCalls } = await import('./cloud')

const heard: unknown[][] = []
const noted =
  (what: string) =>
  (...news: unknown[]) =>
    void heard.push([what, ...news])
const open = () =>
  cloudCalls(
    client,
    { appId: 1, userID: 'me', userSig: '' },
    {
      rings: noted('rings'),
      begins: noted('begins'),
      showsPicture: noted('picture'),
      ends: noted('ends'),
    },
  )

const signal = (name: string, inviteID: string) => ({
  name,
  data: { inviteID, callerId: 'you', callMediaType: 2 },
})
const invitation = (id: string) => signal('newInvitationReceived', id)

beforeEach(() => {
  heard.length = engine.asked.length = 0
})

test('a call that came before the engine rings once, unless it was taken back meanwhile', async () => {
  const calls = open()
  calls.hear(invitation('1'))
  calls.hear(invitation('2'))
  // Counts at once, while both invitations still wait for the login; so '2' is known before its
  // turn comes.
  calls.hear(signal('ts_invitation_cancelled', '2'))
  await vi.waitFor(() => expect(heard).toEqual([['rings', 'you', true]]))
  // Both ears hear what comes later.
  calls.hear(invitation('1'))
  ears.get('newInvitationReceived')!(invitation('1'))
  // `hear` passes an invitation on in a microtask; a second ring would show only after this.
  await Promise.resolve()
  expect(heard).toHaveLength(1)
  await calls.end()
  expect(engine.asked).toEqual(['reject'])
})

test.each([
  ['reject', 'refused'],
  ['busyline', 'busy'],
  ['timeout', 'missed'],
  ['normal', 'cancelled'],
  [undefined, 'elsewhere'],
])('an end for the reason %s', async (reason, why) => {
  open()
  engine.events.get('onCallReceived')!({ callerId: 'you', callMediaType: 1 })
  engine.events.get('onCallCanceled')!({ reason })
  expect(heard).toEqual([
    ['rings', 'you', false],
    ['ends', why],
  ])
})

test('a call that is taken back before it was sent is taken back once it is', async () => {
  const calls = open()
  const called = calls.call('you', false)
  // Lets `call` get past the login, so that `letGo` belongs to its request.
  await Promise.resolve()
  await calls.end()
  // Drops the hangup that `end` asked for at once; only the one after the engine's answer counts
  // below.
  engine.asked.length = 0
  engine.letGo()
  await called
  expect(engine.asked).toEqual(['hangup'])
  expect(heard).toEqual([['ends', 'ended']])
})

// The greater user ID gives way: 'me' < 'yo', so the user's call stands and nothing rings; 'me' >
// 'ann', so it is hung up and ann's rings.
test.each([
  ['yo', [], []],
  ['ann', ['hangup'], [['rings', 'ann', false]]],
])('of two calls that cross, the one to %s', async (them, asked, news) => {
  const calls = open()
  const called = calls.call(them, false)
  await Promise.resolve()
  const data = { inviteID: `from ${them}`, inviter: them, callerId: them, callMediaType: 1 }
  ears.get('newInvitationReceived')!({
    name: 'newInvitationReceived',
    data: { ...data, data: '{"data":{"cmd":"audioCall"}}' },
  })
  // Giving way waits for the engine's answer to the user's own call.
  expect(heard).toEqual([])
  engine.letGo()
  await called
  await vi.waitFor(() => expect(heard).toEqual(news))
  expect(engine.asked).toEqual(asked)
})

test('a call that is hung up while the engine takes it ends there as well', async () => {
  const calls = open()
  engine.events.get('onCallReceived')!({ callerId: 'you', callMediaType: 1 })
  const taken = calls.accept()
  // Not taken yet, so this rejects; once `accept` resolves and finds no call, it hangs up too.
  await calls.end()
  engine.letGo()
  await taken
  expect(engine.asked).toEqual(['reject', 'hangup'])
  expect(heard).toEqual([
    ['rings', 'you', false],
    ['ends', 'ended'],
  ])
})
