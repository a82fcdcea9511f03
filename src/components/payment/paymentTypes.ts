import { actsForFirm } from '@/app/store'
import { isCode } from '@/common/isCode'
import { attempt, getPaymentTypes, listOf, type Params, type PaymentTypeItem } from '@/utils/api'

/** A way as a page offers it. */
export interface OfferedWay extends PaymentTypeItem {
  disabled?: boolean
}

export const isWay = ({ paymentTypeValue }: PaymentTypeItem, ...codes: (number | string)[]) =>
  isCode(paymentTypeValue, ...codes)

/**
 * The payment ways that the server offers, in its order, less those with the codes given. Only who buys for an enterprise
 * pays on its credit. Nothing when the server doesn't answer, so that a list that is there can stay.
 */
export async function offeredWays(
  query: Params,
  ...without: (number | string)[]
): Promise<PaymentTypeItem[] | undefined> {
  const reply = await attempt(getPaymentTypes(query))
  return (
    reply &&
    listOf(reply.data)
      .filter((way) => !isWay(way, ...without, ...(actsForFirm() ? [] : [10])))
      // Some come without an id: each has to be told from the others, or the first one pays for all.
      .map((way) => ({ ...way, id: way.id || `${way.paymentTypeValue} ${way.tradeType}` }))
  )
}
