import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { setFirmCode, setFirmInfo, setTabsNum } from './store'

/** The signed-in user as the server describes it. */
export interface UserInfo {
  id?: string
  userCode?: string
  nickName?: string
  headimgUrl?: string
  phone?: string
  /** 3: agent. */
  disType?: string | number
  enterpriseId?: string
  thirdSession?: string
  token?: string
  user_token_list?: Record<string, string>
  [field: string]: unknown
}

export const getUser = (): UserInfo => getStorage<UserInfo | null>('user_info') || {}

export const getSession = (): string => getStorage<string | null>('third_session') || ''

/**
 * Stores the signed-in user. What belongs to the former user's enterprise must not go out with another user's
 * requests, so it goes when the user changes.
 */
export function setUser(user: UserInfo) {
  if (getUser().id !== user.id) forgetEnterprise()
  setStorage('user_info', user)
}

export const setSession = (token: string) => setStorage('third_session', token)

/** Forgets the user and the session of this device. */
export function forgetUser() {
  removeStorage('user_info')
  removeStorage('third_session')
  forgetEnterprise()
}

function forgetEnterprise() {
  setTabsNum(0)
  setFirmInfo(null)
  setFirmCode([])
}
