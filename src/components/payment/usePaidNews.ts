import { ref, watchEffect } from 'vue'
import { whileShown } from '@/platform/pages'
import { waitInFront } from './leftPayments'
import { endPurchase, noteRead, purchaseBy } from './purchases'

/**
 * For a page on which payers read that something is paid, by the number of its order or payment: that ends the purchase.
 * `isSaid`: the page asks the server itself. Nobody else tells its payer as long as they look on, until it can be read.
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
