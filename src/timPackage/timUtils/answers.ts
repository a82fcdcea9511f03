import { globalData } from '@/app/globalData'
import { phoneTime } from '@/platform/clock'
import { getStorage, setStorage } from '@/platform/storage'
import { tenantHas } from '@/app/tenants'
import { adminSendMsg, attempt, inBackground, messagePushList } from '@/utils/api'
import { aiChat, sendRead } from './administration'

/** Says something in somebody's name, in their chat with the user, who has read it then. */
async function sayAs(peer: string, text: string, SyncOtherMachine: 1 | 2) {
  const sent = await attempt(
    adminSendMsg({
      To_Account: globalData.userInfo?.userID,
      From_Account: peer,
      MsgBody: [{ MsgType: 'TIMTextElem', MsgContent: { Text: text } }],
      SyncOtherMachine,
      MsgLifeTime: 100,
    }),
  )
  if (sent) await sendRead(peer)
}

/** ms in which one greeting is enough, whoever the teacher is. */
const greeted = 600_000

/** Only the tutor whom the service has found for the user says anything by themselves: a link can name anybody. */
export async function greetAs(teacher: string) {
  if (teacher !== getStorage('nearTeacher')) return
  if (!tenantHas('teachersGreet') || phoneTime() - Number(getStorage('lastDate') || 0) <= greeted) return
  setStorage('lastDate', phoneTime())
  await sayAs(teacher, '我是您的专属Tavrin导师，很高兴为您服务~', 2)
}

/** Lets the assistant answer a text in the other one's place. */
export async function answerAs(peer: string, text: string) {
  const asking = globalData.userInfo?.userID
  const answer = await aiChat(text)
  // Whoever has signed in meanwhile didn't ask.
  if (answer && globalData.userInfo?.userID === asking) await sayAs(peer, answer, 1)
}

export async function pushTo(peer: string) {
  if (!tenantHas('pushesMessages')) return
  await inBackground(() =>
    messagePushList({ userId: [peer], eventCode: 'new_message_alert', extras: { enabledJPush: true } }),
  )
}
