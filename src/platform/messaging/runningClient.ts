import { shallowRef } from 'vue'
import type { ChatSDK } from '@tencentcloud/chat'

/**
 * The messaging service's own client while a user is signed in with it, for what else runs over it: voice and video
 * calls. Each sign-in has another one. The sandbox has none.
 */
export const runningClient = shallowRef<ChatSDK>()
