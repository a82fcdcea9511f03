import { ref, watchEffect } from 'vue'
import { whileShown } from '@/platform/pages'
import { waitInFront } from './leftPayments'
import { endPurchase, noteRead, purchaseBy } from './purchases'

/**
 * For a page on which payers read that something is paid, by the number of its order or payment: that ends the purchase.
 * A page that asks the server itself tells by `isSaid` when it can be read: until then nobody else tells a payer who looks
 * on.
 */
export function usePaidNews(number: () => string | undefined, isSaid?: () => boolean) {
  const isShown = ref(false)
  whileShown(() => {
    isShown.value = true
    return () => void (isShown.value = false)
  })
  watchEffect((onCleanup) => {
    const paid = number()
    if (!paid || !isShown.value) return
    if (!isSaid) noteRead(paid)
    else if (isSaid()) endPurchase(paid)
    else onCleanup(waitInFront(purchaseBy(paid)?.outTradeNo ?? paid))
  })
}
