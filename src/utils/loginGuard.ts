import { AppStore } from '@/app/store'
import { tenantHas } from '@/app/tenants'
import { firstPageStands, pageStack, readUrl, relaunch } from '@/platform/pages'

/** The tenant's login page. */
export const loginPage = () =>
  tenantHas('pregnancyEdition')
    ? '/shopPackage/pages/login/pellow-loginComponent/pellow-login'
    : '/shopPackage/pages/login/index'

/** The query that leads from the login page to an address, to which values may be added there. */
const wayBack = (url: string) => ({ reUrl: url.includes('?') ? url : `${url}?` })

/** The address of the login page with the way back to another. */
export const loginFor = (url: string) => readUrl(loginPage(), wayBack(url)).url

/**
 * Sends the user to the login page, with the way back to the current page. Acts only while login redirects are
 * allowed, or when forced, and gives whether it did. A session that expires before the first page stands waits for
 * that page, which may not allow them.
 */
export async function backLoginPage({ forceLogin = false } = {}): Promise<boolean> {
  await firstPageStands()
  if (!AppStore.isLogin && !forceLogin) return false
  const current = pageStack().at(-1)
  // The login page's own calls may be refused as well; opening it anew would only clear its fields.
  if (!current || `/${current.route}` === loginPage()) return false
  await relaunch(loginPage(), wayBack(current.url))
  return true
}

/** Opens the login page for the current page, whatever the store says of redirects. */
export const toLogin = () => backLoginPage({ forceLogin: true })
