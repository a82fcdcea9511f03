import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { isUntold } from '@/components/payment/begunPayments'
import { showModal } from '@/platform/dialogs'
import type { OrderConfirmLine } from '@/utils/api'

/**
 * Orders by their goods, as long as the server hasn't answered them or nobody knows whether they are paid: the buyer may
 * leave the page or close the client meanwhile, and must not order the same again unasked.
 */
const sent = ledger<{ orderNo?: string; id?: string }>('unansweredOrder', { days: 1 })

export type Bought = Pick<OrderConfirmLine, 'skuId' | 'quantity'>

/** The key under which an order is kept: what is bought, whatever it costs. */
export const goodsOf = (lines: Bought[]) =>
  lines
    .map(({ skuId, quantity }) => `${skuId}x${quantity}`)
    .sort()
    .join()

/** Whether these goods may have been ordered already, or are ordered and may have been paid. */
export function maybePlaced(lines: Bought[]): 'placed' | 'paid' | undefined {
  const former = sent.find(goodsOf(lines))
  if (!former) return undefined
  if (!former.orderNo) return 'placed'
  return isUntold(former.orderNo) ? 'paid' : undefined
}

/** The order that these goods were last ordered with. */
export const placedFor = (lines: Bought[]) => sent.find(goodsOf(lines))?.id

/** Asks whoever may have ordered the same goods already whether they want them once more. */
export async function mayOrder(lines: Bought[]): Promise<boolean> {
  const earlier = maybePlaced(lines)
  if (!earlier) return true
  const { confirm } = await showModal({
    title: t('shopDetail.Tips'),
    content: t(earlier === 'paid' ? 'orderConfirm.maybePaid' : 'orderConfirm.maybePlaced'),
    confirmText: t('orderConfirm.placeOrder'),
  })
  return confirm
}

/** Notes an order that is about to be sent, and gives what there is to do with the server's answer. */
export function noteSent(lines: Bought[]) {
  const goods = goodsOf(lines)
  const former = sent.find(goods)
  const settle = sent.note(goods, {})
  return {
    taken: (orderNo: string, id?: string) => void sent.note(goods, { orderNo, id }),
    /** The one before it may still have been taken. */
    refused: () => void (former ? sent.note(goods, former) : settle()),
  }
}
