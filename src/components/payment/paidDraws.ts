import { ledger } from '@/app/ledger'
import { serverTime } from '@/platform/clock'
import { getStorage, setStorage } from '@/platform/storage'
import { inBackground, isUnanswered, type BlindPrize } from '@/utils/api'
import { isDoubtful, noteDelivered, type Payable } from './purchases'
import { question } from './questions'

/** A purchase of draws, as the page of the results is opened with it. */
export interface DrawPurchase {
  /** Tells it from the same purchase made again. */
  purchase: string
  type: string
  spuId: string
  blindId: string
  price: string
  /** All draws of the purchase. */
  count: number
  multiple: string
  goods_name: string
}

interface Kept extends DrawPurchase {
  /** What its payment is known by. Without it only the draw tells whether the money is there. */
  payment?: Pick<Payable, 'outTradeNo' | 'asked'>
  isPaid?: true
  /** What was drawn, until its payer has seen it. */
  drawn?: Draws
  /** When the draws were asked for without an answer, by the server's clock: they may have been made then. */
  lost?: [from: number, to: number]
}

/**
 * Purchases whose draws are paid for, or may be, until the server has made the draws: the user may go back while the
 * money is on its way, or lose the connection before the boxes are open.
 */
const paidDraws = ledger<Kept>('paidDraws', { days: 365 })
/** A payment that hasn't arrived by then was never made. */
const patience = 24 * 60 * 60 * 1000

export type Draws = (BlindPrize | null)[]

/** As long as nobody knows that it is paid, it is kept for a month. */
const keep = (kept: Kept) => void paidDraws.note(kept.purchase, kept, kept.isPaid ? undefined : 30)

export const keepPurchase = (purchase: DrawPurchase, payment?: Kept['payment']) =>
  keep({ ...purchase, payment })

export function notePaid(id: string) {
  const kept = paidDraws.find(id)
  if (kept) keep({ ...kept, isPaid: true })
}

export const forgetPurchase = paidDraws.settle

/** Asks whether the money is there, whatever the phone has said: its wallet may take it after a "cancelled". */
export async function deliver(id: string) {
  const { payment, isPaid } = paidDraws.find(id) ?? {}
  if (payment && !isPaid && (await question(payment)()).data === true) notePaid(id)
}

/** Whether the user has paid for it here, or may have. */
export const isKept = (purchase: string) => Boolean(paidDraws.find(purchase))

const keptOf = (type: string, spuId?: string) =>
  paidDraws.open().filter(({ data }) => data.type === type && data.spuId === spuId)

/** The purchases of the goods that still have to be opened, the oldest first. What was cancelled isn't offered. */
export const unopened = (type: string, spuId?: string): DrawPurchase[] =>
  keptOf(type, spuId)
    .filter(({ data: { payment, isPaid } }) => !payment || isPaid || isDoubtful(payment.outTradeNo))
    .map(({ data }) => {
      const { lost: _, payment: __, isPaid: ___, drawn: ____, ...purchase } = data
      return purchase
    })

/** The same once the server has been asked about what was cancelled. */
export async function findUnopened(type: string, spuId?: string) {
  for (const { id } of keptOf(type, spuId)) await inBackground(() => deliver(id))
  return unopened(type, spuId)
}

/** The number that a purchase is paid by, if it can be asked about. */
export const numberOf = (id: string) => paidDraws.find(id)?.payment?.outTradeNo ?? ''

export const isPaid = (id: string) => Boolean(paidDraws.find(id)?.isPaid)

/** The last purchase that was opened stays on the phone, so that its page can be loaded again. */
const key = 'openedDraws'

/** What the server has drawn for a purchase; nothing when it has yet to. */
export function drawnFor(purchase: string): Draws | undefined {
  const unseen = paidDraws.find(purchase)?.drawn
  if (unseen) return unseen
  const last = getStorage<{ purchase: string; drawn: Draws }>(key)
  return last && last.purchase === purchase ? last.drawn : undefined
}

async function drawFor(kept: Kept, draw: () => Promise<Draws>) {
  // What was drawn before then, if anything, is another purchase's.
  const from = serverTime()
  try {
    return await draw()
  } catch (failure) {
    if (isUnanswered(failure)) keep({ ...kept, lost: [from, serverTime()] })
    throw failure
  }
}

/**
 * Has a purchase drawn once: whoever went back before the answer and opens it again gets the same one. After an answer
 * that got lost, `recall` looks for what was drawn in that time; asking again would take another purchase's draws.
 */
export async function drawOnce(
  purchase: string,
  draw: () => Promise<Draws>,
  recall: (from: number, to: number) => Promise<Draws | undefined>,
): Promise<Draws> {
  const opened = await paidDraws.deliver(purchase, async (kept) => {
    const drawn = kept.drawn ?? (kept.lost && (await recall(...kept.lost))) ?? (await drawFor(kept, draw))
    setStorage(key, { purchase, drawn })
    noteDelivered(kept.payment?.outTradeNo ?? '')
    return { ...kept, drawn }
  })
  if (opened) keep(opened)
  // What a full store couldn't keep is known to the server.
  return opened?.drawn ?? drawnFor(purchase) ?? draw()
}

/** Its payer has seen what was drawn. */
export const noteSeen = (purchase: string) => paidDraws.settle(purchase)

/** The server knows of no draws: either the payment is still on its way, or there was none. */
export function noteRefused(purchase: string) {
  const kept = paidDraws.open().find(({ id }) => id === purchase)
  if (kept && !kept.data.isPaid && serverTime() - kept.at >= patience) paidDraws.settle(purchase)
}
