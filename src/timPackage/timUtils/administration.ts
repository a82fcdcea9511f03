import { appConfig, settings } from '@/app/config'
import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { httpRequest, queryText } from '@/platform/http'
import { hasCode } from '@/common/isCode'

/** Marks what the user has written to somebody as read on their side. Nobody waits for it, and a failure is silent. */
export async function sendRead(peer: string): Promise<void> {
  const { url, appId, identifier, userSig } = settings.messagingAdmin
  const me = globalData.userInfo?.userID
  if (!url || !me) return
  const query = queryText({
    sdkappid: appId,
    identifier,
    usersig: userSig,
    random: 1037896929,
    contenttype: 'json',
  })
  await httpRequest({
    url: `${url}/admin_set_msg_read?${query}`,
    method: 'POST',
    data: { Report_Account: peer, Peer_Account: me },
  }).catch(() => {})
}

/** The assistant's answer to a customer's text; nothing when it has none. */
export async function aiChat(text: string): Promise<string | undefined> {
  const { url, token } = settings.chatAssistant
  if (!url) return
  const reply = await httpRequest<{ code?: unknown; data?: unknown } | undefined>({
    url: `${url}/im-service/ai/chat`,
    method: 'POST',
    bearer: token,
    data: { text, user: `${appConfig.tenantId}${getUser().id}` },
  }).catch(() => undefined)
  const { data } = reply?.data ?? {}
  return hasCode(reply?.data, 0) && typeof data === 'string' && data ? data : undefined
}
