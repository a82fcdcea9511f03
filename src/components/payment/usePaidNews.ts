import { ref, watchEffect } from 'vue'
import { usePage, whileShown } from '@/platform/pages'
import { noteArrived, purchaseBy } from './purchases'
import { sayPaid, waitInFront } from './telling'

/**
 * For a page on which payers read that something is paid, by the number of its order or payment. A page that asks the
 * server itself tells by `isSaid` when it can be read: until then nobody else tells a payer who looks on.
 */
export function usePaidNews(number: () => string | undefined, isSaid?: () => boolean) {
  const page = usePage()
  const isShown = ref(false)
  whileShown(() => {
    isShown.value = true
    return () => void (isShown.value = false)
  })
  watchEffect((onCleanup) => {
    const paid = number()
    if (!paid || !isShown.value) return
    if (isSaid && !isSaid()) return onCleanup(waitInFront(purchaseBy(paid)?.outTradeNo ?? paid))
    if (isSaid) noteArrived(paid)
    onCleanup(sayPaid(page, paid))
  })
}
