import { appConfig } from '@/app/config'
import { toCashier } from '@/components/payment/cashier/toCashier'
import type { push, replace } from '@/platform/pages'
import { storeForTab } from '@/platform/storage'
import type { MallOrderOfLessons } from '@/utils/api/lesson'

/** The addresses that one text names. */
export const picturesOf = (record: { image_list?: string | null } | null | undefined) =>
  (record?.image_list ?? '').split(',').filter(Boolean)

/** Where the education service hears of a payment. */
export const callbackOf = (notifyUrl: string | null | undefined) => `${appConfig.basePath}/${notifyUrl ?? ''}`

/** Opens the cashier for the mall's order of lessons. It leads on to the list of orders. */
export function openCashier(
  { isPay, orderId, orderInfos }: MallOrderOfLessons,
  callbackUrl: string,
  open: typeof push | typeof replace,
) {
  storeForTab('offlineLession', {
    is_offline_lession: 1,
    orderId: String(orderId),
    callbackUrl,
  })
  return toCashier({ id: orderId, isPay }, { orderNo: orderInfos?.[0]?.orderNo }, { open })
}
