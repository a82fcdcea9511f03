import { getStorage, replaceStorage } from '@/platform/storage'

const key = 'paidAs'

interface PaidAs {
  orderId: string
  outTradeNo: string
}

/**
 * Has the cashier pay an order by another number than its own, as consultations are paid. The page that opens the
 * cashier says so before: by its address anybody could have one order shown and another one paid.
 */
export const payAs = (orderId: string, outTradeNo: string) => replaceStorage(key, { orderId, outTradeNo })

/** The number that an order is paid by in place of its own. */
export function paidAs(orderId: string | undefined): string {
  const last = getStorage<PaidAs>(key)
  return last && last.orderId === orderId ? last.outTradeNo : ''
}
