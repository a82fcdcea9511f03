import { shallowRef } from 'vue'
import type { Conversation } from '@/platform/messaging'
import { useMessaging } from './useMessaging'

/** All conversations of the user, kept up to date. `session` is for a `ChatGate`. */
export function useConversations() {
  const conversations = shallowRef<Conversation[]>([])
  const session = useMessaging(async (chat) => {
    conversations.value = await chat.conversations()
  })
  session.on('conversations', (list) => (conversations.value = list))
  return { conversations, session }
}
