/*
 * Sets up a page that confirms an order: it makes the checkout, keeps the buyer's entries as a
 * draft, starts the loading and asks for the price again after an absence. Call it during the
 * component's setup, since it registers an unmount hook. Pages above it change the checkout
 * through handedBack.
 */
import { onUnmounted } from 'vue'
import type { AddressTaker } from '@/components/address/pickAddress'
import { afterAbsence } from '@/components/use/afterAbsence'
import { useDraft } from '@/components/use/useDraft'
import { onShow } from '@/platform/pages'
import { withoutMask, type RemarkAnswer } from '@/utils/api'
import { provideCheckout, type OrderKind } from './checkout'
import { handedOver, handOverAgain, openCheckout, orderConfirmDo, priceAnew } from './loads'
import { goodsOf } from './orderRequest'
import { setPriceComputer } from './pricing'

/** Called by each page that confirms orders, which exposes `handedBack` to the pages above it. */
export function useConfirmation(kind?: OrderKind) {
  const checkout = provideCheckout(kind)
  const { chosenWay, userAddress, buyersPhone, userMessage, goodsRemarkData, reportId, reportName } = checkout
  const { coupons, isSelectPoint, enableLabour, labourTyped } = checkout
  const said = { chosenWay, userAddress, buyersPhone, userMessage, goodsRemarkData, reportId, reportName }
  useDraft({ ...said, coupons, isSelectPoint, enableLabour, labourTyped }, goodsOf(handedOver()).join())
  void withoutMask(() => openCheckout(checkout))
  onShow(() => handOverAgain(checkout))
  afterAbsence(async () => {
    // There is nothing to price before the page is ready or while it has no lines.
    if (checkout.state.value === 'ready' && checkout.listTwo.value.length) await priceAnew(checkout)
  })
  // Nobody is told of undeliverable goods who has left them.
  onUnmounted(() => (checkout.supplierCheck.value = undefined))

  const handedBack: AddressTaker & { setFormData: (answers: RemarkAnswer[]) => void } = {
    setUserAddress(address) {
      // The price request reads the address from the checkout, so it is stored there rather than
      // passed along.
      checkout.userAddress.value = address
      void setPriceComputer(checkout)
    },
    orderConfirmDo: () => orderConfirmDo(checkout),
    // Remarks are no part of the price request, so no new price is asked for.
    setFormData: (answers) => void (checkout.goodsRemarkData.value = answers),
  }
  return { checkout, handedBack }
}
