/*
 * Sets up the checkout for a page and hands out the functions by which other pages change it.
 * Loading starts at once but isn't awaited, so the checkout is returned before it is filled.
 */
import type { AddressTaker } from '@/components/address/pickAddress'
import { withoutMask, type RemarkAnswer } from '@/utils/api'
import { provideCheckout } from './checkout'
import { openCheckout, orderConfirmDo } from './loads'
import { setPriceComputer } from './pricing'

/** Called by each page that confirms orders, which exposes `handedBack` to the pages above it. */
export function useConfirmation() {
  const checkout = provideCheckout()
  void withoutMask(() => openCheckout(checkout))

  const handedBack: AddressTaker & { setFormData: (answers: RemarkAnswer[]) => void } = {
    setUserAddress(address) {
      checkout.userAddress.value = address
      // The price is computed from the checkout alone, so the address must be written first.
      void setPriceComputer(checkout)
    },
    orderConfirmDo: () => orderConfirmDo(checkout),
    setFormData: (answers) => void (checkout.goodsRemarkData.value = answers),
  }
  return { checkout, handedBack }
}
