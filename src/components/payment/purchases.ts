import { ledger, type Entry } from '@/app/ledger'
import { serverTime } from '@/platform/clock'
import { isSessionRefused, uniqueId, type ApiReply } from '@/utils/api'
import { md5Text } from '@/utils/md5'
import type { FillUp } from './fillUps'

/**
 * What somebody is buying, from the moment its order leaves the phone until they have read how it ended: whoever goes
 * back, loads the page again, has it open twice or comes back tomorrow pays for it once. Only an order and an attempt to
 * pay make an entry; all that happens afterwards changes one that is there, or nothing.
 */
const purchases = ledger<Purchase>('purchases', { days: 30 })

/** Gives `data: true` once the server has the money. */
export type Question = () => Promise<ApiReply>

/** Who knows whether the money for a number has arrived: see `questions`. */
export type Knowing = 'cashier' | 'workOrders' | 'investments' | 'rental' | 'fillUps'

/** A time that was booked with an order. */
export interface Visit {
  schedulingId: string
  /** The service. */
  projectId?: string | number
  /** Its appointment; missing while the server hasn't answered. */
  id?: string
  /** It needs no order: the appointment stands here by its own id. */
  withoutOrder?: true
}

/** What money is paid for, as its payer knows it. */
export interface Bought {
  name?: string | null
  /** Yuan. */
  price?: number | string | null
  /** By which the payer tells it from another order of the same. */
  orderNo?: string | null
}

/** How money is asked about, and where its payer stands. */
export interface Payable {
  /** The number that the money goes by. */
  outTradeNo: string
  /**
   * What else might be the same purchase: whoever doesn't know yet whether one is paid is asked before they buy another.
   * Pages that sell by a new number each time name themselves.
   */
  about?: string
  bought?: Bought
  /** Who knows whether the money is there; the shop's cashier, if none is named. `knownAs` is their number for it. */
  asked?: Knowing
  knownAs?: string
  /** The money fills up the payer's own purse first. */
  fillsUp?: FillUp
  /** The id of the order that it is for, wherever that was placed. */
  ofOrder?: string
  /** The address of the page that waits for the payment. */
  url?: string
  /** Where the payer goes on once it is paid, with the word for it. */
  onward?: { route: string; query: Record<string, string>; word: string }
  /** Of the order no more than what pays it, or what the payment gives. */
  order?: unknown
  /** Something else has to follow the payment: until then the same again is this purchase. */
  isOwed?: boolean
}

export interface Purchase<Order = unknown> extends Partial<Payable> {
  order?: Order
  /** What it is in its buyer's eyes, as `nameOf` writes it. Missing for what was ordered elsewhere. */
  wanted?: string
  /** The enterprise that it was ordered for; '' for what its buyer has ordered for themselves. */
  firm?: string
  /** As long as the server hasn't named it, an order may have been placed or not. */
  orderId?: string
  /** The time that is the buyer's: nobody books it twice by mistake, also once it is paid. */
  visit?: Visit
  /** ms; when its payer has tried to pay last. */
  begunAt?: number
  /** Attempts to pay that may have taken money. `cancelled`: not by the phone's word, which isn't the last. */
  attempts?: Record<string, 'begun' | 'cancelled'>
  /** Who says that the money is there. Its payer hasn't read that yet. */
  arrived?: 'server' | 'phone'
  /** The money pays for nothing: its order had been cancelled by then, and the shop has to return it, */
  isOver?: boolean
  /** unless this says where it is. */
  news?: string
  /** Its payer has read that it is paid, by the phone's word. The server may still offer the same for payment. */
  isTold?: true
}

/** Names what is bought without telling what it is, which stays with the server. */
export const nameOf = (wanted: object) => md5Text(JSON.stringify(wanted))

/**
 * Where a purchase stands, as far as this phone knows:
 * - `ordering`: its order has left the phone, and no answer has come;
 * - `unpaid`: its order is there;
 * - `doubtful`: its payer may have paid;
 * - `denied`: the phone or its payer says that nothing was paid. A wallet may have taken the money all the same;
 * - `paid`: the money is there, which its payer has yet to read;
 * - `stranded`: the same, but its order had been cancelled: the shop has to return the money;
 * - `told`: its payer has read that it is paid, by the phone's word alone;
 * - `ended`: its payer has read how it ended, or there never was any. The same again is another one.
 */
export type Stage = 'ordering' | 'unpaid' | 'doubtful' | 'denied' | 'paid' | 'stranded' | 'told' | 'ended'

function stageOf(purchase: Purchase | undefined): Stage {
  if (!purchase) return 'ended'
  const attempts = Object.values(purchase.attempts ?? {})
  if (purchase.isTold) return attempts.length ? 'told' : 'ended'
  if (purchase.isOver) return 'stranded'
  if (purchase.arrived) return 'paid'
  if (attempts.length) return attempts.includes('begun') ? 'doubtful' : 'denied'
  return purchase.orderId ? 'unpaid' : 'ordering'
}

const unread: Stage[] = ['doubtful', 'denied', 'paid', 'stranded']

const isKnownAs = (number: string) => (entry: Entry<Purchase>) =>
  Boolean(number) &&
  [entry.data.outTradeNo, entry.data.orderId, entry.data.ofOrder, entry.data.knownAs].includes(number)

const entryBy = (number: string) => purchases.open().findLast(isKnownAs(number))

/** A purchase by the number of its order or payment. */
export const purchaseBy = <Order>(number: string) => entryBy(number)?.data as Purchase<Order> | undefined

/** The stage of a purchase, by the number of its order or payment. */
export const stageBy = (number: string) => stageOf(purchaseBy(number))

/** Whether its payer may have paid, and hasn't read how that ended. */
export const isUnread = (number: string) => unread.includes(stageBy(number))

/** The same, unless nothing was paid as far as they know. */
export const isDoubtful = (number: string) => isUnread(number) && stageBy(number) !== 'denied'

/** Whether money may have gone for a number, whatever its payer knows: the server is asked before they pay it. */
export const mayHaveMoney = (number: string) => isUnread(number) || stageBy(number) === 'told'

/** All that may have been paid without its payer having read how that ended, the newest last. */
export const unreadPurchases = () => purchases.open().filter(({ data }) => unread.includes(stageOf(data)))

/** The same that somebody was buying last, of whose end they haven't heard. */
export const lastWanted = <Order>(wanted: string) =>
  purchases.open().findLast(({ data }) => data.wanted === wanted && (!data.isTold || data.isOwed)) as
    Entry<Purchase<Order>> | undefined

/** What is open of one matter, the newest last. */
export const purchasesAbout = <Order>(about: string) =>
  purchases
    .open()
    .flatMap(({ data }) =>
      data.about === about && (!data.isTold || data.isOwed) ? (data as Purchase<Order>) : [],
    )

/** The last number of one matter that its payer may have paid, no longer than so many ms ago, if there is one. */
export const lastBegunBy = (about: string, within = Infinity) =>
  purchasesAbout(about).findLast(
    ({ outTradeNo = '', begunAt = 0 }) => isDoubtful(outTradeNo) && serverTime() - begunAt < within,
  )?.outTradeNo ?? ''

/** ms; for so long a page waits by itself for what it has begun. Before another payment it asks about all of them. */
export const awaited = 15 * 60 * 1000

/** Changes what is known of a purchase, in whichever tab it is, unless it has ended. */
function amend(id: string, change: (purchase: Purchase) => Partial<Purchase>) {
  const purchase = purchases.find(id)
  if (!purchase) return
  const changed = { ...purchase, ...change(purchase) }
  // What was ordered elsewhere is known by its attempts alone.
  if (changed.wanted || changed.orderId || Object.keys(changed.attempts ?? {}).length)
    purchases.note(id, changed)
  else purchases.settle(id)
}

/** The same by the number of its order or payment. */
function amendBy(number: string, change: Parameters<typeof amend>[1]) {
  const entry = entryBy(number)
  if (entry) amend(entry.id, change)
}

/** Notes an order that is about to be sent, and gives what there is to do with the server's answer. */
export function beginPurchase(purchase: Purchase) {
  const id = uniqueId()
  purchases.note(id, purchase)
  return {
    /**
     * The order is there. Nobody is asked any more about one that got lost before it. An order that stood already brings
     * along what is known of it: money may be on its way.
     */
    placed: (order: Partial<Purchase>) => {
      const former = entryBy(order.orderId ?? '')
      for (const { id: other, data } of purchases.open())
        if (other === former?.id || (other !== id && data.wanted === purchase.wanted && !data.orderId))
          purchases.settle(other)
      amend(id, (own) => ({ ...former?.data, ...own, ...order }))
    },
    /** It isn't, and no money can have gone. */
    refused: () => purchases.settle(id),
  }
}

/** One attempt to pay. */
export interface Attempt {
  /** No money can have gone. */
  refused: () => void
  /** The phone says that none has. Its wallet may have taken it all the same. */
  cancelled: () => void
  /** The phone says that it has, whatever its payer has said meanwhile. */
  made: () => void
}

/** Notes an attempt to pay a purchase. What has no number can't be recognised again. */
export function beginPayment(payable: Payable): Attempt {
  if (!payable.outTradeNo) return { refused: () => {}, cancelled: () => {}, made: () => {} }
  const attempt = uniqueId()
  const former = entryBy(payable.outTradeNo)
  const id = former?.id ?? uniqueId()
  const { attempts, bought } = former?.data ?? {}
  // What this page doesn't say is known from where it was ordered.
  const said = Object.fromEntries(Object.entries(payable).filter(([, value]) => value !== undefined))
  purchases.note(id, {
    ...former?.data,
    ...said,
    bought: { ...bought, ...payable.bought },
    attempts: { ...attempts, [attempt]: 'begun' },
    begunAt: serverTime(),
    arrived: undefined,
    isTold: undefined,
  })
  const become = (how: 'begun' | 'cancelled') => () =>
    amend(id, ({ attempts }) => ({ attempts: { ...attempts, [attempt]: how } }))
  return {
    refused: () =>
      amend(id, ({ attempts }) => {
        const { [attempt]: _, ...others } = attempts ?? {}
        return { attempts: others }
      }),
    cancelled: become('cancelled'),
    made: become('begun'),
  }
}

/** The payer says that none of the attempts to pay a number was made: only the server is asked about them any more. */
export const denyPayments = (number: string) =>
  amendBy(number, ({ attempts = {} }) => ({
    attempts: Object.fromEntries(Object.keys(attempts).map((attempt) => [attempt, 'cancelled' as const])),
  }))

/**
 * Ends a purchase, by the number of its order or payment. What is owed besides ends with its delivery, and the time that
 * was booked stays known for a day.
 */
function end(number: string, isDelivered = false) {
  for (const { id, data } of purchases.open().filter(isKnownAs(number)))
    if (data.isOwed && !isDelivered) purchases.note(id, { ...data, attempts: {}, isTold: true })
    else if (data.visit) purchases.note(id, { orderId: data.orderId, visit: data.visit, isTold: true }, 1)
    else purchases.settle(id)
}

/** The money is there: until its payer has read that, they count as somebody who has left. */
export const noteArrived = (
  number: string,
  known: Pick<Purchase, 'arrived' | 'isOver' | 'onward' | 'news'> = { arrived: 'server' },
) => amendBy(number, () => known)

/**
 * Its payer has read that the money is there: only `sayPaid` and dialogs that were answered say so. If only the phone has
 * said it, the server is asked before the same is paid again.
 */
export function noteRead(number: string) {
  const { arrived, isOver } = purchaseBy(number) ?? {}
  if (arrived === 'phone') amendBy(number, () => ({ isTold: true }))
  else if (arrived) end(number, isOver)
}

/** What was owed for it is there. The same again is another purchase, even if its payer has yet to read that it is paid. */
export function noteDelivered(number: string) {
  if (mayHaveMoney(number)) amendBy(number, () => ({ wanted: undefined, isOwed: undefined }))
  else end(number, true)
}

/** Its order is cancelled. Money may be on its way all the same: then its payer is asked before they buy the same again. */
export function noteCancelled(number: string | undefined) {
  if (number && !mayHaveMoney(number)) end(number, true)
}

/** It can't be paid any more. If it may have been, its payer is told, but the same again is another one. */
export function letGo(number: string) {
  denyPayments(number)
  noteDelivered(number)
}

/** Nothing about it has to be asked or told any more: its payer has what they paid for, or somebody looks after it. */
export const forgetPurchase = (number: string | undefined) => end(number ?? '', true)

/** Where an order doesn't come with the number that it is paid by, its cashier learns it: they are one purchase. */
export const noteNumber = (orderId: string, outTradeNo: string) =>
  amendBy(orderId, (known) => ({ outTradeNo: known.outTradeNo || outTradeNo }))

/** Notes the time that an order is for, or that it has none. */
export function noteVisit(orderId: string, visit: Visit | undefined) {
  const entry = entryBy(orderId)
  if (entry) amend(entry.id, () => ({ visit }))
  else if (visit) purchases.note(uniqueId(), { orderId, visit })
}

/** The times that were booked lately, by the orders that pay for them. */
export const bookedVisits = () =>
  purchases.open().flatMap(({ data: { orderId, visit } }) => (orderId && visit ? { orderId, visit } : []))

/** Whether the server has the money. Nothing when the user has to sign in first, to which they are led. */
export async function hasArrived(ask: Question): Promise<boolean | undefined> {
  try {
    return (await ask()).data === true
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return isSessionRefused(failure) ? undefined : false
  }
}
