import { getUser, renewUser, type UserInfo } from '@/app/session'
import { actsForFirm, AppStore, setFirmCode, setFirmInfo, setStoreValue, setTabsNum } from '@/app/store'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { currentCause, stillInFront } from '@/platform/cause'
import { showModal, showToast } from '@/platform/dialogs'
import { setStorage } from '@/platform/storage'
import {
  attempt,
  getDefaultImg as readDefaultImg,
  getfirm,
  getUserCode,
  inBackground,
  listOf,
  userInfoGet,
} from './api'

/** Whether the user may do what the permission code guards. A refusal has been shown. */
export function isCodeFun(code: string): boolean {
  const { firm_code } = AppStore
  // An enterprise doesn't rule what its buyers order for themselves.
  if (!actsForFirm() || !firm_code.length || firm_code.includes(code)) return true
  showToast({ title: '无该权限', icon: 'error', duration: 2000 })
  return false
}

let ownOrders = 0

/** Makes the order that follows the user's own and not the enterprise's, whatever an earlier question still brings. */
export function orderForOneself() {
  ownOrders++
  setFirmInfo(null)
}

/**
 * Reloads the user, and with it the enterprise that they may act for. Gives no user, whom `getUser()` has, but `false`
 * when the server doesn't tell.
 */
export async function getUserInfo(): Promise<boolean> {
  const { id } = getUser()
  if (!id) return true
  // Answers that come after the user has signed out, or in anew, are another user's.
  const stillSignedIn = () => getUser().id === id
  const ordersBefore = ownOrders

  const reply = await attempt(userInfoGet())
  if (!reply?.data) return false
  if (!renewUser(reply.data)) return true

  const answer = reply.data.enterpriseId ? await attempt(getfirm()) : undefined
  if (reply.data.enterpriseId && !answer) return false
  if (!stillSignedIn()) return true
  setStoreValue('knowsFirm', true)
  if (!answer || ownOrders !== ordersBefore) return true
  if (answer.data && isCode(answer.data.auditStatus, 1)) {
    setFirmInfo(answer.data)
    setTabsNum(1)
    void loadCodes(stillSignedIn)
  } else setTabsNum(0)
  return true
}

/**
 * Whether it is known for whom the user buys. An answer that got lost at the sign-in would make an enterprise's buyer a
 * private one, so it is asked for again. Where the server won't tell, as of an enterprise that was closed, the user does,
 * unless their own record names none.
 */
export async function knowsBuyer(): Promise<boolean> {
  if (AppStore.knowsFirm || (await getUserInfo()) || !getUser().enterpriseId) return true
  if (!stillInFront(currentCause())) return false
  const { confirm } = await showModal({ content: t('goodsDetail.buysForOneself') })
  if (confirm) setStoreValue('knowsFirm', true)
  return confirm
}

/** The signed-in user as the server knows them now; nothing when the call fails, which has been shown. */
export const getUserRole = async (): Promise<UserInfo | undefined> =>
  (await attempt(userInfoGet()))?.data ?? undefined

async function loadCodes(wanted: () => boolean) {
  const reply = await attempt(getUserCode())
  if (reply && wanted()) setFirmCode(listOf(reply.data).map(({ code }) => code))
}

/** Keeps the tenant's default pictures. */
export async function getDefaultImg(): Promise<void> {
  if (!getUser().id) return
  const reply = await inBackground(() => readDefaultImg())
  if (reply && Number(reply.code) === 0 && reply.data) setStorage('default_img', JSON.stringify(reply.data))
}
