/*
 * Runs the chat history in an effect scope of its own against a hand-made session, so that each
 * test decides when a page arrives or an event fires. The first page loads by itself once the
 * status is ready. Stopping the scope ends the watcher.
 */
import { effectScope, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import type { ChatMessage } from '@/platform/messaging'
import { useChatHistory } from './useChatHistory'
import type { MessagingSession, MessagingStatus } from './useMessaging'

// The callback never runs, so nothing counts as shown and the fake chat needs no `markRead`.
vi.mock('@/platform/pages', async (original) => ({ ...(await original<object>()), whileShown: () => {} }))

const message = (ID: string) => ({ ID, conversationID: 'C2Ca' }) as ChatMessage

test('an older page that is on its way while the session is renewed still comes', async () => {
  let answer: (page: object) => void = () => {}
  const older = new Promise<object>((resolve) => (answer = resolve))
  const newest = { messages: [message('2')], next: '2', isComplete: false }
  // Only a call with a cursor waits; the first load and the catch-up pass none.
  const history = vi.fn((_: string, next?: string) => (next ? older : Promise.resolve(newest)))
  const status = ref<MessagingStatus>('ready')
  const session = { status, chat: async () => ({ history }), on: () => {} } as unknown as MessagingSession
  const scope = effectScope()
  const chat = scope.run(() => useChatHistory(session, 'C2Ca'))!
  await vi.waitFor(() => expect(chat.status.value).toBe('more'))

  const asked = chat.older()
  await vi.waitFor(() => expect(history).toHaveBeenCalledTimes(2))
  // Message 2 is still in the page, so the catch-up merges 3 and leaves `turn` alone; without that
  // overlap the older page would be dropped.
  newest.messages.push(message('3'))
  status.value = 'starting'
  // Lets the watcher see 'starting'; back at 'ready' within one tick, it would notice no change.
  await Promise.resolve()
  status.value = 'ready'
  await vi.waitFor(() => expect(chat.messages.value).toHaveLength(2))
  answer({ messages: [message('1')], next: '', isComplete: true })
  await asked
  expect(chat.messages.value.map(({ ID }) => ID)).toEqual(['1', '2', '3'])
  expect(chat.status.value).toBe('noMore')
  scope.stop()
})

test('what is taken back leaves the chat', async () => {
  const listeners: Record<string, (news: object[]) => void> = {}
  const page = { messages: [message('1'), message('2')], next: '', isComplete: true }
  const session = {
    status: ref('ready'),
    chat: async () => ({ history: async () => page }),
    on: (event: string, listener: (news: object[]) => void) => (listeners[event] = listener),
  } as unknown as MessagingSession
  const scope = effectScope()
  const chat = scope.run(() => useChatHistory(session, 'C2Ca'))!
  await vi.waitFor(() => expect(chat.messages.value).toHaveLength(2))
  // Message 2 stays: its ID matches, but the conversation doesn't.
  listeners.revoked!([message('1'), { ID: '2', conversationID: 'C2Cb' }])
  expect(chat.messages.value).toEqual([message('2')])
  scope.stop()
})
