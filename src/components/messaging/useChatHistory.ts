import { ref, shallowRef, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { whileShown } from '@/platform/pages'
import type { ChatMessage } from '@/platform/messaging'
import { attempt } from '@/utils/api'
import type { ListStatus } from '../use/usePagedList'
import { unsentIn } from './unsent'
import type { MessagingSession } from './useMessaging'

/**
 * The messages of one conversation, oldest first, kept up to date: what arrives, what the user sends, what the other
 * has read or taken back. The newest page loads as soon as there is a conversation and the session stands. What arrives while the page
 * is shown counts as read.
 */
export function useChatHistory(
  session: MessagingSession,
  conversation: MaybeRefOrGetter<string | undefined>,
) {
  const messages = shallowRef<ChatMessage[]>([])
  const status = ref<ListStatus>('more')
  /** True once the newest page has come. */
  const loaded = ref(false)
  let next: string | undefined
  /** Changes with each list that begins anew: pages of the former one no longer count. */
  let turn = 0
  /** s, up to which the other one has read: the mark may come before a message is known to have arrived. */
  let readUpTo = 0

  const isHere = ({ conversationID }: { conversationID: string }) => conversationID === toValue(conversation)

  /** Messages that are there already change in their place; new ones follow. */
  function put(news: ChatMessage[]) {
    const byId = new Map(news.map((message) => [message.ID, message]))
    const list = messages.value.map((message) => {
      const changed = byId.get(message.ID)
      byId.delete(message.ID)
      return changed ?? message
    })
    messages.value = [...list, ...byId.values()]
  }

  /** Loads the next older page, or the one that failed. */
  async function older(): Promise<void> {
    const id = toValue(conversation)
    if (!id || status.value === 'loading' || status.value === 'noMore') return
    const mine = turn
    status.value = 'loading'
    try {
      const page = await (await session.chat()).history(id, next)
      if (mine !== turn) return
      const known = new Set(messages.value.map(({ ID }) => ID))
      messages.value = [...page.messages.filter(({ ID }) => !known.has(ID)), ...messages.value]
      next = page.next
      if (!loaded.value) put(unsentIn(id))
      loaded.value = true
      status.value = page.isComplete ? 'noMore' : 'more'
    } catch (failure) {
      if (mine === turn) status.value = 'failed'
      if (failure instanceof Error) throw failure
    }
  }

  /** After a lost session: what has come meanwhile. What no longer joins on to the list takes its place. */
  async function catchUp(id: string): Promise<void> {
    const mine = turn
    const page = await attempt(session.chat().then((chat) => chat.history(id)))
    if (!page || mine !== turn) return
    const known = new Set(messages.value.map(({ ID }) => ID))
    if (page.messages.some(({ ID }) => known.has(ID))) return put(page.messages)
    turn++
    messages.value = page.messages
    put(unsentIn(id))
    next = page.next
    status.value = page.isComplete ? 'noMore' : 'more'
  }

  watch(
    [() => toValue(conversation), session.status] as const,
    ([id, state], [formerId]) => {
      if (id !== formerId) {
        turn++
        messages.value = []
        next = undefined
        loaded.value = false
        readUpTo = 0
        status.value = 'more'
      }
      if (!id || state !== 'ready') return
      void (loaded.value ? catchUp(id) : older())
    },
    { immediate: true },
  )

  let isShown = false
  const markRead = async () => {
    const id = toValue(conversation)
    if (id) await attempt(session.chat().then((chat) => chat.markRead(id)))
  }
  whileShown(() => {
    isShown = true
    if (loaded.value) void markRead()
    return () => (isShown = false)
  })

  session.on('received', (received) => {
    const own = received.filter(isHere)
    if (!own.length) return
    put(own)
    if (isShown) void markRead()
  })
  const marked = (message: ChatMessage) =>
    message.isMine && !message.isPeerRead && message.status === 'sent' && message.time <= readUpTo
      ? { ...message, isPeerRead: true }
      : message
  session.on('changed', (message) => isHere(message) && put([marked(message)]))
  session.on('revoked', (revoked) => {
    const gone = new Set(revoked.filter(isHere).map(({ ID }) => ID))
    if (gone.size) messages.value = messages.value.filter(({ ID }) => !gone.has(ID))
  })
  session.on('readByPeer', (marks) => {
    const mark = marks.find(isHere)
    if (!mark) return
    readUpTo = mark.time
    messages.value = messages.value.map(marked)
  })

  return {
    messages,
    status,
    loaded,
    older,
    /** Shows a message of `createMessage` before it is sent. */
    add: (message: ChatMessage) => put([message]),
  }
}
