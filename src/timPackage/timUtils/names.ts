import { t } from '@/app/translator'
import type { Conversation, Group } from '@/platform/messaging'

export function conversationName({ type, remark, userProfile, groupProfile }: Conversation): string {
  if (type === 'C2C') return remark || userProfile?.nick || userProfile?.userID || ''
  if (type === 'GROUP') return groupProfile?.name || groupProfile?.groupID || ''
  return t('chatPage.system')
}

export const groupTitle = ({ name, groupID, memberCount }: Group) => `${name || groupID}(${memberCount})`
