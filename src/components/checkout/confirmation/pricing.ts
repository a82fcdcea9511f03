import { piecePrice } from '@/components/checkout/promotions'
import { attempt, computePrice } from '@/utils/api'
import { listOf } from '@/common/parsed'
import type { Checkout } from './checkout'
import { priceRequest, type Choices } from './priceRequest'

const choicesOf = (checkout: Checkout): Choices => ({
  listTwo: checkout.listTwo.value,
  promotions: checkout.promotions.value,
  deliveryWay: checkout.deliveryWay.value,
  userAddress: checkout.userAddress.value,
  coupons: checkout.coupons.value,
  isSelectPoint: checkout.isSelectPoint.value,
  enableLabour: checkout.enableLabour.value,
  labourGiven: checkout.labourGiven.value,
  coin: checkout.purchase.value.coin,
  isCycle: checkout.purchase.value.isCycle,
})

/** The newest question for a price, by page. */
const newest = new WeakMap<Checkout, symbol>()

/** Whatever has been asked no longer counts: another question follows. */
export function expectPrice(checkout: Checkout): () => boolean {
  const question = Symbol('price')
  newest.set(checkout, question)
  checkout.isPricing.value = true
  return () => newest.get(checkout) === question
}

/** True, with the points shown, when the buyer gives more points of work than the order takes. */
export function judgeAble({ enableLabour, labourTooMuch, showLabor }: Checkout): boolean {
  if (!enableLabour.value || !labourTooMuch.value.length) return false
  showLabor.value = true
  return true
}

/**
 * Asks the server what the order costs now. Changes made in one go are asked about once, and only the newest answer
 * counts; until it is there nothing can be ordered.
 */
export async function setPriceComputer(checkout: Checkout): Promise<void> {
  if (judgeAble(checkout)) {
    newest.delete(checkout)
    checkout.isPricing.value = false
    return
  }
  const isNewest = expectPrice(checkout)
  await Promise.resolve()
  if (!isNewest()) return
  const priced = (await attempt(computePrice(priceRequest(choicesOf(checkout)))))?.data
  if (!isNewest()) return
  checkout.isPricing.value = false
  // What is ordered are the priced goods: without them there is nothing to place.
  const skuItems = listOf(priced?.skuItems)
  checkout.canPlaceOrders.value = skuItems.length > 0
  if (!priced || !skuItems.length) return
  if (!checkout.computerObj.value) checkout.firstPrice.value = priced.payAmount
  const reply = { ...priced, skuItems }
  checkout.computerObj.value = reply
  // The lines say what is paid now. Of goods sold for points they tell a price of another kind.
  if (checkout.purchase.value.coin) return
  const lines = checkout.listTwo.value
  const renewed = lines.map((line) => {
    const salesPrice = piecePrice(reply, line)
    return Number(salesPrice) === Number(line.salesPrice) ? line : { ...line, salesPrice }
  })
  if (renewed.some((line, at) => line !== lines[at])) checkout.listTwo.value = renewed
}
