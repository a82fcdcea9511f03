/*
 * Builds the record that a list can draw before anything is uploaded: a picked file's own path
 * serves as its address, and the status starts as 'sending'. newMessage puts a fresh ID, the
 * sender and the time in whole seconds around it.
 */
import type { ChatIdentity, ChatMessage, ChatProfile, MessageContent, MessageDraft } from './types'

/** What a message shows while its file is on its way: the file itself. */
function contentOf(draft: MessageDraft): MessageContent {
  switch (draft.kind) {
    case 'image': {
      const { path, width, height } = draft
      return { kind: 'image', url: path, preview: path, width, height }
    }
    case 'voice':
      return { kind: 'voice', url: draft.path, seconds: draft.seconds }
    case 'video': {
      // A video draft may lack its length and sizes, but the content needs numbers: a missing one
      // becomes 0.
      const { path, seconds = 0, width = 0, height = 0 } = draft
      return { kind: 'video', url: path, cover: '', seconds, width, height }
    }
    default:
      return draft
  }
}

export const newMessage = (
  conversationID: string,
  draft: MessageDraft,
  me: ChatIdentity | undefined,
  { nick, avatar }: Pick<ChatProfile, 'nick' | 'avatar'>,
): ChatMessage => ({
  ID: crypto.randomUUID(),
  conversationID,
  isMine: true,
  from: me?.userID ?? '',
  nick,
  avatar,
  time: Math.floor(Date.now() / 1000),
  status: 'sending',
  isPeerRead: false,
  content: contentOf(draft),
})
