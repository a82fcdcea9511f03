import { apiText } from '@/utils/api/apiRequestMessages'
import { getSession, getUser, renewUser, type UserInfo } from '@/app/session'
import { AppStore, setFirmCode, setFirmInfo, setStoreValue, setTabsNum, type FirmInfo } from '@/app/store'
import { isCode } from '@/common/isCode'
import { accSub } from '@/common/decimal'
import { attempt, getCredits, getfirm, getUserCode, listOf, userInfoGet } from '@/utils/api'

/** Reloads the signed-in user. Without a session there is none; nothing comes while the server doesn't tell. */
export async function reloadUser(): Promise<UserInfo | undefined> {
  const session = getSession()
  try {
    const { data } = await userInfoGet()
    if (!data) return undefined
    // Who has signed out meanwhile doesn't come back with the answer.
    if (getSession() === session) renewUser(data)
    return getUser()
  } catch (failure) {
    if (failure instanceof Error) throw failure
    const noSession = [apiText('api.expirationSession'), apiText('api.loginMall')].includes(String(failure))
    return noSession ? {} : undefined
  }
}

/**
 * The enterprise that the user may act for, with its credit and the user's permission codes; null when there is none,
 * nothing when an answer is missing. Not everybody may ask for the credit, and nobody needs it to act for the enterprise.
 */
async function approvedFirm(): Promise<{ firm: FirmInfo; codes: string[] } | null | undefined> {
  const reply = await attempt(getfirm())
  if (!reply) return undefined
  const firm = reply.data
  if (!firm?.id || !isCode(firm.auditStatus, 1)) return null
  const [codes, credits] = await Promise.all([attempt(getUserCode()), attempt(getCredits(firm.id))])
  if (!codes) return undefined
  const { amount, waitRepayAmount } = credits?.data ?? {}
  return {
    firm: { ...firm, creditsSum: credits ? accSub(amount, waitRepayAmount) : AppStore.firm_info?.creditsSum },
    codes: listOf(codes.data).map(({ code }) => code),
  }
}

/**
 * Decides for whom the user acts: for the enterprise once it is approved, unless the user has chosen to act for
 * themselves since. What is known stays until the server says otherwise.
 */
export async function settleIdentity(user: UserInfo): Promise<void> {
  const approved = user.enterpriseId ? await approvedFirm() : null
  // The user may have signed out meanwhile, or somebody else in.
  if (user.id && user.id !== getUser().id) return
  if (approved === undefined) return
  setStoreValue('knowsFirm', true)
  if (!approved) {
    setFirmInfo(null)
    setTabsNum(0)
    return
  }
  const choseThemselves = AppStore.firm_info !== null && AppStore.TabsNum === 0
  setFirmCode(approved.codes)
  setFirmInfo(approved.firm)
  if (!choseThemselves) setTabsNum(1)
}

export const centrePage = () =>
  AppStore.firm_info && AppStore.TabsNum === 1 ? 'DIY_E_CENTER' : 'DIY_HOME_CENTER'
