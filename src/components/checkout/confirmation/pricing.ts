import { accAdd } from '@/common/decimal'
import { shopAmounts } from '@/components/checkout/promotions'
import {
  computePrice,
  inBackground,
  listOf,
  refusalWords,
  type ApiReply,
  type ComputePriceReply,
} from '@/utils/api'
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

/** What is to be paid without the coupons and points that the buyer has chosen, maybe before a reload. */
const beforeChoices = (priced: ComputePriceReply) =>
  [
    priced.platformDiscountAmount,
    priced.platformFreightDiscountAmount,
    ...Object.keys(priced.totalDeductAmountMap ?? {}).map(
      (shopId) => shopAmounts(priced, shopId).shopCouponSum,
    ),
    priced.integralDiscountAmount,
    priced.goldDeductAmount,
    priced.sliverDeductAmount,
    priced.copperDeductAmount,
  ].reduce<number>(accAdd, priced.payAmount)

const ask = (checkout: Checkout, coupons = checkout.coupons.value) =>
  computePrice(priceRequest({ ...choicesOf(checkout), coupons }))

/**
 * For a price that the server has refused with its reason, which may be a coupon. It is asked again, then without one of
 * them, the last chosen first, at last without any: those that it takes stay chosen.
 */
async function withoutRefused(checkout: Checkout, isNewest: () => boolean) {
  const { coupons } = checkout
  const chosen = coupons.value
  if (!chosen.length) return undefined
  const oneLess = chosen.map((one) => chosen.filter((other) => other !== one)).reverse()
  for (const kept of [chosen, ...oneLess, []]) {
    const priced = await inBackground(() =>
      ask(checkout, kept).catch((failure: unknown) =>
        refusalWords(failure) ? ('refused' as const) : Promise.reject(failure),
      ),
    )
    // An answer that got lost speaks against no coupon.
    if (!priced || !isNewest()) return undefined
    if (priced === 'refused') continue
    coupons.value = kept
    return priced
  }
  return undefined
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
  let reply: ApiReply<ComputePriceReply> | undefined
  try {
    reply = await ask(checkout)
  } catch (failure) {
    if (failure instanceof Error) throw failure
    if (isNewest() && refusalWords(failure)) reply = await withoutRefused(checkout, isNewest)
  }
  if (!isNewest()) return
  checkout.isPricing.value = false
  // What is ordered are the priced goods: without them there is nothing to place.
  const priced = reply?.data
  const skuItems = listOf(priced?.skuItems)
  checkout.canPlaceOrders.value = skuItems.length > 0
  if (!priced || !skuItems.length) return
  if (!checkout.computerObj.value) checkout.firstPrice.value = beforeChoices(priced)
  checkout.computerObj.value = { ...priced, skuItems }
}
