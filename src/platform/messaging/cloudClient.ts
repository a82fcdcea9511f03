import TencentCloudChat, { type ChatSDK } from '@tencentcloud/chat'
import TIMUploadPlugin from 'tim-upload-plugin'
import { removeStorage, storedKeys } from '../storage'

const { EVENT } = TencentCloudChat

/** The library's client for one sign-in. */
export interface CloudClient {
  chat: ChatSDK
  /** The service takes calls. */
  ready: Promise<void>
  /** What the library reads by itself after the sign-in: until then it answers that there is nobody. */
  friends: Promise<void>
  requests: Promise<void>
}

export function openClient(appId: number): CloudClient {
  const chat = TencentCloudChat.create({ SDKAppID: appId })
  // It would write what people say into the console.
  chat.setLogLevel(4)
  chat.registerPlugin({ 'tim-upload-plugin': TIMUploadPlugin })
  const heard = (event: string) => new Promise<void>((resolve) => chat.on(event, () => resolve()))
  return {
    chat,
    ready: heard(EVENT.SDK_READY),
    friends: heard(EVENT.FRIEND_LIST_UPDATED),
    requests: heard(EVENT.FRIEND_APPLICATION_LIST_UPDATED),
  }
}

/**
 * Signs out. A sign-in that was given up ends with its client, too: the library would go on and let that user in later,
 * in the next one's place.
 */
export async function closeClient({ chat }: CloudClient): Promise<void> {
  // Refuses where nobody was signed in, after the same work.
  await chat.destroy().catch(() => {})
  forgetRecords()
}

/** The library stores chats and names in the clear, the last of them while it signs out. */
function forgetRecords() {
  for (const key of storedKeys()) if (/^(TIM_|im-ssolog-)/.test(key)) removeStorage(key)
}
