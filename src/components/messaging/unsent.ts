import { globalData } from '@/app/globalData'
import type { ChatMessage, Messaging } from '@/platform/messaging'

/**
 * The messages that are on their way, or have failed: the service knows nothing of them yet. They wait in their
 * conversation for the user to come back, as long as the client runs.
 */
const unsent = new Map<string, ChatMessage>()

export function keepUnsent(chat: Messaging) {
  chat.on('changed', (message) => {
    if (message.status === 'sent') unsent.delete(message.ID)
    else unsent.set(message.ID, message)
  })
}

/** Those of the signed-in user, in the order of their sending. */
export const unsentIn = (conversation: string): ChatMessage[] =>
  [...unsent.values()].filter(
    ({ conversationID, from }) => conversationID === conversation && from === globalData.userInfo?.userID,
  )
