import { t } from '@/app/translator'
import type { Conversation } from '@/platform/messaging'

export function conversationTitle({ type, remark, userProfile, groupProfile }: Conversation): string {
  if (type === 'C2C') return remark || userProfile?.nick || userProfile?.userID || ''
  if (type !== 'GROUP') return t('chatPage.system')
  const { name, groupID, memberCount } = groupProfile ?? {}
  return `${name || groupID}(${memberCount})`
}
