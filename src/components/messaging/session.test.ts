import { beforeEach, expect, test, vi } from 'vitest'
import { globalData } from '@/app/globalData'
import { setUser } from '@/app/session'
import { messagingRuns, signOutOfMessaging } from '@/common/messaging'
import type { ChatIdentity, Messaging, MessagingEvents } from '@/platform/messaging'
import { setStorage } from '@/platform/storage'
import { failureOf, fakeServer } from '@/utils/testing'

/** What the service hears, in its order; each sign-in and sign-out takes until it is let go on. */
const heard: string[] = []
let waiting: (() => void)[] = []
let isHeldBack = false
let refuses = false
let end: (news: MessagingEvents['ended']) => void = () => {}

const passes = async () => {
  if (isHeldBack) await new Promise<void>((resolve) => waiting.push(resolve))
}
const service = {
  async signIn({ userID }: ChatIdentity) {
    heard.push(`in ${userID}`)
    await passes()
    if (refuses) throw { code: 1, message: '' }
    heard.push(`is ${userID}`)
  },
  async signOut() {
    heard.push('out')
    await passes()
  },
  on: (_: string, listener: typeof end) => void (end = listener),
} as unknown as Messaging

vi.mock('@/platform/messaging', async (original) => ({
  ...(await original<typeof import('@/platform/messaging')>()),
  openMessaging: () => Promise.resolve(service),
}))

const { startMessaging } = await import('./session')

async function letGoOn() {
  await vi.waitFor(() => expect(waiting).not.toEqual([]))
  waiting.shift()!()
}
const signInAs = (id: string, cuid = `c${id}`) => {
  setUser({ id })
  setStorage('commUser', { cuid })
}

let server: ReturnType<typeof fakeServer>
beforeEach(async () => {
  server = fakeServer()
  refuses = false
  isHeldBack = false
  await signOutOfMessaging()
  isHeldBack = true
  heard.length = 0
  waiting = []
  localStorage.clear()
})

test('the next user’s sign-in waits for the former one’s sign-out, and outlasts it', async () => {
  signInAs('1')
  const first = startMessaging()
  expect(startMessaging()).toBe(first)
  await letGoOn()
  await first

  const out = signOutOfMessaging()
  signInAs('2')
  const second = startMessaging()
  await letGoOn()
  await letGoOn()
  await Promise.all([out, second])
  expect(heard).toEqual(['in c1', 'is c1', 'out', 'in c2', 'is c2'])
  expect(globalData.userInfo?.userID).toBe('c2')
})

test('who signs out while the sign-in is on its way is signed out in the end', async () => {
  signInAs('1')
  const failure = failureOf(startMessaging())
  await vi.waitFor(() => expect(heard).toEqual(['in c1']))
  const out = signOutOfMessaging()
  await letGoOn()
  await letGoOn()
  await out
  expect(await failure).toMatchObject({ message: '' })
  expect(heard.at(-1)).toBe('out')
  expect([globalData.userInfo, messagingRuns()]).toEqual([null, false])
})

test('a refused sign-in is tried again by the next who asks', async () => {
  signInAs('1')
  refuses = true
  const failure = failureOf(startMessaging())
  await letGoOn()
  expect(await failure).toMatchObject({ code: 1 })
  expect(messagingRuns()).toBe(false)
  refuses = false
  const again = startMessaging()
  await letGoOn()
  expect(await again).toBe(service)
  end({ isExpired: false })
  expect([globalData.userInfo, messagingRuns()]).toEqual([null, false])
})

test('a sign-out reaches the service also after a sign-in that failed', async () => {
  signInAs('1')
  refuses = true
  const failure = failureOf(startMessaging())
  await letGoOn()
  await failure
  const out = signOutOfMessaging()
  await letGoOn()
  await out
  expect(heard).toEqual(['in c1', 'out'])
})

test('messaging never starts under the mall’s id: it asks for the community’s first', async () => {
  setUser({ id: '1' })
  // A server that answers nonsense to everything.
  server.answer({ code: 0, data: null })
  expect(await failureOf(startMessaging())).toMatchObject({ code: -1 })
  expect(heard).toEqual([])

  server.answer({ code: 0, data: { id: '1', cuid: 'c1' } })
  const started = startMessaging()
  await letGoOn()
  await started
  expect(heard).toEqual(['in c1', 'is c1'])
})
