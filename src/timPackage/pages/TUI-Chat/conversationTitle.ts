import type { Conversation } from '@/platform/messaging'
import { conversationName, groupTitle } from '../../timUtils/names'

export const conversationTitle = (conversation: Conversation) =>
  conversation.groupProfile ? groupTitle(conversation.groupProfile) : conversationName(conversation)
