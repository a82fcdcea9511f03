import { t } from '@/app/translator'
import { showModal, showToast, type ModalAnswer } from '@/platform/dialogs'
import { frontPage } from '@/platform/pages'
import {
  denyPayments,
  hasArrived,
  isDoubtful,
  mayHaveMoney,
  noteRead,
  purchaseBy,
  stageBy,
} from './purchases'
import { noteMoney, questionOf } from './questions'
import { doubtAbout, linesOf, sayPaid, tellPayer, waitInFront } from './telling'

// Whoever may have paid for something is asked before they pay, buy or cancel it.

/**
 * What became of the money for a number. `waits`: its payer expects it to arrive. `left`: they haven't said, or have to
 * sign in first.
 */
export type Outcome = 'paid' | 'unpaid' | 'waits' | 'left'

type Answer = Pick<ModalAnswer, 'confirm' | 'cancel'>

/** Whoever wants to pay or buy again says that nothing has been paid: no other page asks them. */
const askPayer = async (number: string, title: string, content: string, words: object): Promise<Answer> => {
  // The order may turn out to be paid before it is answered.
  const answer = await showModal({ title, content, ...words, once: true })
  if (answer.confirm) denyPayments(number)
  return answer
}

const askWhetherToPay = (number: string) =>
  askPayer(number, t('shopDetail.Tips'), doubtAbout(purchaseBy(number)), {
    confirmText: t('pay.again'),
    cancelText: t('pay.wait'),
  })

/** What the server says of an earlier payment, or else its payer, whom `ask` has decide whether to go on without it. */
export async function outcomeOf(number: string, ask = askWhetherToPay): Promise<Outcome> {
  if (!mayHaveMoney(number)) return 'unpaid'
  const page = frontPage()
  const isAnswered = waitInFront(number)
  const hear = async (): Promise<Outcome> => {
    const arrived = await hasArrived(questionOf(number))
    return arrived ? 'paid' : arrived === undefined ? 'left' : 'unpaid'
  }
  try {
    const heard = await hear()
    // They have cancelled it, as far as they know.
    if (heard !== 'unpaid' || stageBy(number) === 'denied') return heard
    // Whoever has left isn't asked over the next page.
    if (frontPage() !== page) return 'left'
    const { confirm, cancel } = await ask(number)
    return confirm ? await hear() : cancel ? 'waits' : 'left'
  } finally {
    isAnswered()
  }
}

/** Tells a buyer what became of the money for what they were buying before, and asks whether they want another. */
export async function mayBuyBesides(number: string, former = purchaseBy(number)?.bought): Promise<boolean> {
  const isAnswered = waitInFront(number)
  const isPaid = await noteMoney(number)
  const news = purchaseBy(number)?.news
  const { confirm, cancel } = await showModal({
    title: t(isPaid ? 'shopDetail.Tips' : news ? 'pay.kept' : 'pay.over'),
    content: [...linesOf(former), news ?? t(isPaid ? 'pay.arrived' : 'pay.toReturn')].join('\n'),
    confirmText: t('pay.another'),
  }).finally(isAnswered)
  // An address that is opened meanwhile closes it unread.
  if (confirm || cancel) noteRead(number)
  return confirm
}

/** Asks whoever doesn't know yet whether they have paid an order or number before they order another. */
export async function mayBuyAnother(known: string): Promise<boolean> {
  if (!isDoubtful(known)) return true
  const outcome = await outcomeOf(known, (number) =>
    askPayer(number, t('shopDetail.Tips'), doubtAbout(purchaseBy(number)), { confirmText: t('pay.another') }),
  )
  return outcome === 'paid' ? mayBuyBesides(known) : outcome === 'unpaid'
}

/**
 * Whether an order is cancelled whose payment may be on its way. `ask` puts the question, with the doubt if there is
 * one. What is settled after all stays, of which `paid` hears, as does what belongs to somebody who has to sign in first.
 */
export async function mayCancel(
  number: string,
  ask: (doubt?: string) => Promise<boolean> = () => Promise.resolve(true),
  paid = () => {},
): Promise<boolean> {
  const page = frontPage()
  let isAgreed = false
  const agree = async (doubt?: string) => ({ confirm: (isAgreed = await ask(doubt)), cancel: false })
  let outcome = await outcomeOf(number, () => agree(t('orderOperate.maybePaid')))
  if (outcome === 'unpaid' && !isAgreed)
    outcome = (await agree()).confirm ? await outcomeOf(number, () => agree()) : 'left'
  if (outcome !== 'paid') return outcome === 'unpaid'
  if (await noteMoney(number)) {
    showToast({ title: t('orderPayResult.Paymentsucceeded'), icon: 'success' })
    if (page) sayPaid(page, number)
  } else void tellPayer(purchaseBy(number)!)
  paid()
  return false
}
