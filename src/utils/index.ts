import { appConfig } from '@/app/config'
import { takeShop } from '@/app/currentShop'
import { getUser } from '@/app/session'
import type { ShopId } from '@/app/store'
import { isCode } from '@/common/isCode'
import { pageStack, push, switchTab, writeUrl, type PageQuery } from '@/platform/pages'
import { requestPayment, type PaymentResult } from '@/platform/payment'
import { attempt } from './api/request'
import type { WxAppRecord } from './api/settings'

export { toLogin } from './loginGuard'
export { reduceArr } from './reduceArr'
export type { PaymentResult }

/**
 * Runs the phone's payment for what a pay request of the server answered. Rejects when it fails or is cancelled; the
 * caller tells the user.
 */
export const payUtil = (payData: unknown, paymentType: string | number): Promise<PaymentResult> =>
  requestPayment(payData, paymentType)

/** The fields of a filter that are set. */
export const filterForm = <T extends object>(parameter: T): Partial<T> =>
  Object.fromEntries(
    Object.entries(parameter).filter(([, value]) => value !== '' && value !== null && value !== undefined),
  ) as Partial<T>

/** The web address of a page, in the user's name. It always has a query, so that callers can append to it with "&". */
export function shareUrl(route: string, query: PageQuery, app?: WxAppRecord | null): string {
  const values = { ...query }
  const { userCode } = getUser()
  if (userCode) values.sharer_user_code = userCode
  if (app && isCode(app.isComponent, 1)) values.app_id = app.id || appConfig.wxAppId
  const url = writeUrl(route, values)
  return `${appConfig.h5HostUrl}/#${url}${url.includes('?') ? '' : '?'}`
}

const home = 'pages/index/index'

/** The web address of the current page, for QR codes and shared links. */
export function setAppPlusShareUrl(componentConfig?: WxAppRecord | null): string {
  const { route, query } = pageStack().at(-1) ?? { route: home, query: {} }
  return shareUrl(route, query, componentConfig)
}

/** The same for the home page. */
export const setAppPlusHomeShareUrl = (componentConfig?: WxAppRecord | null) =>
  shareUrl(home, {}, componentConfig)

export interface ShopRecord {
  id: ShopId
  name?: string
}

/** Makes the shop the current one and shows its home, or opens its page where shops have pages of their own. */
export async function showShop(shop: ShopRecord): Promise<void> {
  if (!takeShop(shop)) {
    await attempt(push('/shopPackage/pages/shop/shop-detail/index', { id: shop.id }))
    return
  }
  const page = await attempt(switchTab(`/${home}`))
  const refresh = page?.methods.refresh
  if (typeof refresh === 'function') refresh()
}
