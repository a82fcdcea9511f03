import { shallowRef } from 'vue'
import type { Conversation } from '@/platform/messaging'
import { useMessaging } from './useMessaging'

/** All conversations of the user, kept up to date. `session` is for a `ChatGate`. */
export function useConversations() {
  const conversations = shallowRef<Conversation[]>([])

  /** A record that says what it said before stays the same one: lists draw only what is new. */
  function show(list: Conversation[]) {
    const known = new Map(conversations.value.map((one) => [one.conversationID, one]))
    conversations.value = list.map((one) => {
      const former = known.get(one.conversationID)
      return former && JSON.stringify(former) === JSON.stringify(one) ? former : one
    })
  }

  const session = useMessaging(async (chat) => show(await chat.conversations()))
  session.on('conversations', show)
  return { conversations, session }
}
