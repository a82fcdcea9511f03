import { getUser } from '@/app/session'
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { sumText } from '@/common/decimal'
import { changedElsewhere } from '@/platform/cause'
import { serverTime } from '@/platform/clock'
import { isForeground } from '@/platform/device'
import { showModal } from '@/platform/dialogs'
import { frontPage, push } from '@/platform/pages'
import { attempt, inBackground } from '@/utils/api'
import { deliverOpen } from './deliveries'
import { begunPurchases, endPurchase, hasBegun, purchaseBy, type Bought, type Purchase } from './purchases'
import { question } from './questions'

// Payments whose page is gone before they have ended: their payers learn of them wherever they are.

const shownWaits = new Set<{ outTradeNo: string }>()
const isAwaitedInFront = (outTradeNo: string) =>
  [...shownWaits].some((wait) => wait.outTradeNo === outTradeNo)

/** A page in front waits for this number, or asks about it, and tells of it itself until the given function is called. */
export function waitInFront(outTradeNo: string): () => void {
  const wait = { outTradeNo }
  shownWaits.add(wait)
  return () => void shownWaits.delete(wait)
}

let cashiers = 0
/** The page in front takes payments until the given function is called. */
export function standAtCashier(): () => void {
  cashiers++
  return () => void cashiers--
}

/** What has been paid for, line by line. */
export function linesOf({ name, price, orderNo }: Bought = {}) {
  const sum = Number(price) > 0 && `${globalData.currencySymbol}${sumText(price)}`
  return [name, sum, orderNo && t('pay.ofOrder', { no: orderNo })].filter(Boolean)
}

/** Over another cashier it has to be clear that it isn't that one's payment. */
function read({ bought, onward, url }: Partial<Purchase>) {
  const isAnother = cashiers > 0 && url !== frontPage()?.url
  return showModal({
    title: t('orderPayResult.Paymentsucceeded'),
    content: [...linesOf(bought), ...(isAnother ? [t('pay.notThisOne')] : [])].join('\n'),
    showCancel: Boolean(onward),
    cancelText: t('goodsDetail.determines'),
    confirmText: onward?.word ?? t('goodsDetail.determines'),
  })
}

/** What follows once the payer has read it: `noteHeard` as long as only the phone says so. */
export type Settle = (outTradeNo: string) => void

const telling = new Set<string>()

/**
 * Says that the money has arrived, over whatever the payer looks at. The purchase ends once they have read it: until then
 * the same is asked about before it is paid again.
 */
export async function tellPayer(purchase: Partial<Purchase>, settle: Settle = endPurchase) {
  const { outTradeNo = '', onward } = purchase
  if (telling.has(outTradeNo)) return
  // Another cashier of the same order may have been opened meanwhile.
  if (isAwaitedInFront(outTradeNo)) return void follow(outTradeNo)
  const { id } = getUser()
  // What it has paid for may be waiting for it, as places in an activity do.
  void deliverOpen()
  if (outTradeNo) telling.add(outTradeNo)
  let answer: Awaited<ReturnType<typeof read>>
  try {
    // An address that is opened meanwhile closes it unread.
    do answer = await read(purchase)
    while (getUser().id === id && !answer.confirm && !answer.cancel)
  } finally {
    telling.delete(outTradeNo)
  }
  if (getUser().id !== id) return
  settle(outTradeNo)
  if (onward && answer.confirm) await attempt(push(onward.route, onward.query))
}

const followed = new Set<string>()
/** A quarter of an hour. It isn't told by the clock, which goes on while the phone sleeps. */
const questions = 40
const day = 24 * 60 * 60 * 1000
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Whether somebody may have paid who hasn't heard of it. */
const isOpen = (outTradeNo: string) => hasBegun(outTradeNo) && !purchaseBy(outTradeNo)?.isTold

/** Asks what becomes of a payment that nobody waits for any more, less and less often, and tells its payer. */
export async function follow(
  outTradeNo: string,
  { ask = question(purchaseBy(outTradeNo) ?? { outTradeNo }), patience = 0, times = questions } = {},
) {
  if (!outTradeNo || followed.has(outTradeNo)) return
  followed.add(outTradeNo)
  // Of two tabs the one that is seen tells.
  const isLeft = () => isOpen(outTradeNo) && !isAwaitedInFront(outTradeNo) && isForeground()
  try {
    if (patience) await pause(patience)
    let ms = 700
    for (let open = times; open > 0 && isOpen(outTradeNo); ms = Math.min(ms * 1.5, 30_000)) {
      if (isLeft()) {
        open--
        const arrived = (await inBackground(ask))?.data === true
        if (arrived && isLeft()) {
          // It may show what has been paid for as unpaid.
          changedElsewhere()
          // Its own cashier reads it too, and goes on to say so.
          if (purchaseBy(outTradeNo)?.url === frontPage()?.url) await pause(2000)
          if (isLeft()) return void tellPayer(purchaseBy(outTradeNo)!)
        }
      }
      await pause(ms)
    }
  } finally {
    followed.delete(outTradeNo)
  }
}

/** After a start or a sign-in, or when a page that takes payments has gone: they may not have ended before. */
export function followOpen() {
  const front = frontPage()?.url
  for (const { data, at } of begunPurchases())
    void follow(data.outTradeNo!, {
      // The page that waited for it may stand again, and tell of it itself.
      patience: data.url === front ? 4000 : 0,
      // Money that hasn't come in a day hardly comes now.
      times: serverTime() - at < day ? questions : 1,
    })
}
