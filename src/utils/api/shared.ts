// What several modules of calls need.
import { AppStore } from '@/app/store'
import { getStorage } from '@/platform/storage'
import { request, type Params } from './request'

export type Id = string | number

/**
 * A call that sends the one record it is given: a GET as the query, the others as the body. `Data` is the
 * usual type of the reply's `data`.
 */
/* @__NO_SIDE_EFFECTS__ */
export function call<Data = unknown>(
  url: string,
  method: string,
  showLoading = false,
  headers: Record<string, string> = {},
  showModal = true,
) {
  return <T = Data>(params?: Params) => request<T>(url, method, params, showLoading, headers, showModal)
}

/** A call that changes something, though the server takes it as a GET: it isn't one to be asked again. */
/* @__NO_SIDE_EFFECTS__ */
export function changingGet<Data = unknown>(url: string, showLoading = false) {
  return <T = Data>(params?: Params) =>
    request<T>(url, 'get', params, showLoading, {}, true, { changes: true })
}

/** A value as it may stand in a path or in a query written by hand. */
export const path = (value: Id) => encodeURIComponent(value)

/** A list that is the whole body. */
export const listBody = (list: unknown[]) => list as unknown as Params

export const formEncoded = { 'Content-Type': 'application/x-www-form-urlencoded' }

/** A client of one shop asks for that shop's records unless the caller names another. */
export const shopScope = (): Params => (AppStore.shop_mode === 2 ? { shopId: AppStore.shop_id } : {})

/** The group leader and the pick-up point whose code brought the user here. */
export const groupLeaderHeaders = () => ({
  h: getStorage<string>('headGroup'),
  s: getStorage<string>('qrCodeMicroShopId'),
})
