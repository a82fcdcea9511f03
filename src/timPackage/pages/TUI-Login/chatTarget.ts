import { decodeScene } from '@/components/entryId'
import { readUrl, type PageQuery } from '@/platform/pages'

/**
 * The page that the door to the chats leads on to. A page that was named by its address counts only where messaging had
 * to be started first.
 */
export function chatTarget(query: Partial<PageQuery>, isFreshStart: boolean): string {
  const { conversationID, i, shopId = '', isTeacher = 'false', toUrl, data = '', url, type } = query
  // Some openers encode the address once more than the page runtime decodes it.
  if (isFreshStart && url) return readUrl(url.startsWith('/') ? url : decodeScene(url), { type }).url
  if (toUrl === '1')
    return readUrl('/timPackage/pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile', { data }).url
  if (!conversationID) return '/timPackage/pages/TUI-Conversation/create-conversation/create'
  return readUrl('/timPackage/pages/TUI-Chat/chat', {
    conversationID: i === '3' ? `GROUP${conversationID}` : conversationID,
    shopId,
    isTeacher,
  }).url
}
