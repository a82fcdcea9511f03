import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { doubtAbout, linesOf, waitInFront } from './leftPayments'
import { endPurchase, hasArrived, isDoubtful, purchaseBy } from './purchases'
import { noteMoney, questionOf } from './questions'

const ask = (content: string, title = t('shopDetail.Tips')) =>
  showModal({ title, content, confirmText: t('pay.another') })

/** Tells a buyer what became of the money for what they were buying before, and asks whether they want another. */
export async function mayBuyBesides(number: string, former = purchaseBy(number)?.bought): Promise<boolean> {
  const isAnswered = waitInFront(purchaseBy(number)?.outTradeNo ?? number)
  const isPaid = await noteMoney(number)
  const news = [...linesOf(former), t(isPaid ? 'pay.arrived' : 'pay.toReturn')].join('\n')
  const { confirm, cancel } = await ask(news, isPaid ? undefined : t('pay.over')).finally(isAnswered)
  // An address that is opened meanwhile closes it unread.
  if (confirm || cancel) endPurchase(number)
  return confirm
}

/** Asks whoever doesn't know yet whether they have paid an order or number before they order another. */
export async function mayBuyAnother(known: string): Promise<boolean> {
  if (!isDoubtful(known)) return true
  const number = purchaseBy(known)!.outTradeNo!
  const isAnswered = waitInFront(number)
  try {
    let arrived = await hasArrived(questionOf(number))
    if (arrived === false) {
      if (!(await ask(doubtAbout(purchaseBy(known)))).confirm) return false
      arrived = await hasArrived(questionOf(number))
    }
    if (!arrived) return arrived === false
    return await mayBuyBesides(number)
  } finally {
    isAnswered()
  }
}
