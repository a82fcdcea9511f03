import { watchEffect } from 'vue'
import { usePage } from '@/platform/pages'
import { noteArrived } from './purchases'
import { sayPaid, waitInFront } from './telling'

/**
 * For a page on which payers read that something is paid, by the number of its order or payment. A page that asks the
 * server itself tells by `isSaid` when it can be read: until then nobody else tells a payer who looks on.
 */
export function usePaidNews(number: () => string | undefined, isSaid?: () => boolean) {
  const page = usePage()
  watchEffect((onCleanup) => {
    const paid = number()
    if (!paid) return
    if (isSaid && !isSaid()) return onCleanup(waitInFront(paid, page))
    if (isSaid) noteArrived(paid)
    onCleanup(sayPaid(page, paid))
  })
}
