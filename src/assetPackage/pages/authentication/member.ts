import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { showToast } from '@/platform/dialogs'
import { replace } from '@/platform/pages'
import { attempt, getPayUserInfo, tonglianSignContract } from '@/utils/api'
import { openWebPage } from '@/utils/links'

/** Whom every call to Allinpay is about. */
export const member = () => ({ userId: getUser().id, tenantId: appConfig.tenantId })

/** Where the signed contract leads: a page of the client's web site. */
const webUrl = `${appConfig.h5HostUrl}/#/assetPackage/pages/authentication/signSuccess`

/** How far the user has come with Allinpay; nothing when that can't be told. */
export async function readMember() {
  const reply = await attempt(getPayUserInfo(member()))
  return (
    reply && {
      status: Number(reply.data?.status ?? -1),
      isSigned: reply.data?.bankUserInfo?.isSignContract === true,
    }
  )
}

/** Puts the contract in the place of the page, or says why there is none. */
export async function openContract() {
  const reply = await attempt(tonglianSignContract({ ...member(), webUrl }))
  if (!reply) return
  const { signUrl: url, bizMsg } = reply.data ?? {}
  if (!url) return showToast(bizMsg || '发生错误')
  await attempt(openWebPage(url, { tonglian_sign: 1 }, replace))
}
