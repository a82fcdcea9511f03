import { onUnmounted } from 'vue'
import type { AddressTaker } from '@/components/address/pickAddress'
import { goodsOf } from '@/components/checkout/unansweredOrder'
import { useDraft } from '@/components/use/useDraft'
import { withoutMask, type RemarkAnswer } from '@/utils/api'
import { provideCheckout } from './checkout'
import { handedOver, openCheckout, orderConfirmDo } from './loads'
import { setPriceComputer } from './pricing'

/**
 * Called by each page that confirms orders, which exposes `handedBack` to the pages above it. `orderTag` names orders of
 * a kind that the page alone places.
 */
export function useConfirmation(cashier?: string, orderTag?: string) {
  const checkout = provideCheckout(cashier, orderTag)
  const { chosenWay, userAddress, buyersPhone, userMessage, goodsRemarkData, reportId, reportName } = checkout
  const { coupons, isSelectPoint, enableLabour, labourTyped } = checkout
  const said = { chosenWay, userAddress, buyersPhone, userMessage, goodsRemarkData, reportId, reportName }
  useDraft({ ...said, coupons, isSelectPoint, enableLabour, labourTyped }, goodsOf(handedOver()))
  void withoutMask(() => openCheckout(checkout))
  // Nobody is told of undeliverable goods who has left them.
  onUnmounted(() => (checkout.supplierCheck.value = undefined))

  const handedBack: AddressTaker & { setFormData: (answers: RemarkAnswer[]) => void } = {
    setUserAddress(address) {
      checkout.userAddress.value = address
      void setPriceComputer(checkout)
    },
    orderConfirmDo: () => orderConfirmDo(checkout),
    setFormData: (answers) => void (checkout.goodsRemarkData.value = answers),
  }
  return { checkout, handedBack }
}
