import { getUser } from '@/app/session'
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { sumText } from '@/common/decimal'
import { changedElsewhere } from '@/platform/cause'
import { isForeground } from '@/platform/device'
import { showModal } from '@/platform/dialogs'
import { frontPage } from '@/platform/pages'
import { inBackground } from '@/utils/api'
import { isUntold, noteEnded, openAttempts, type Attempt, type Bought } from './begunPayments'
import { deliverOpen } from './deliveries'
import { noteTold } from './keptOrders'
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

const read = ({ name, price }: Bought) =>
  showModal({
    title: t('orderPayResult.Paymentsucceeded'),
    content: [name, Number(price) > 0 && `${globalData.currencySymbol}${sumText(price)}`]
      .filter(Boolean)
      .join('\n'),
    showCancel: false,
    confirmText: t('goodsDetail.determines'),
  })

const telling = new Set<string>()

/**
 * Says that the money has arrived, over whatever the payer looks at. The attempt ends once they have read it: until then
 * the same is asked about before it is paid again.
 */
export async function tellPayer({ outTradeNo, bought = {}, orderId }: Attempt) {
  if (telling.has(outTradeNo)) return
  const { id } = getUser()
  // What it has paid for may be waiting for it, as places in an activity do.
  void deliverOpen()
  if (outTradeNo) telling.add(outTradeNo)
  try {
    // An address that is opened meanwhile closes it unread.
    while (getUser().id === id && !(await read(bought)).confirm);
  } finally {
    telling.delete(outTradeNo)
  }
  if (getUser().id !== id) return
  noteEnded(outTradeNo)
  if (orderId) noteTold(orderId)
}

const followed = new Set<string>()
/** A quarter of an hour. It isn't told by the clock, which goes on while the phone sleeps. */
const questions = 40
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Asks what becomes of a payment that nobody waits for any more, less and less often, and tells its payer. */
export async function follow(attempt: Attempt, ask = question(attempt), patience = 0) {
  const { outTradeNo } = attempt
  if (!outTradeNo || followed.has(outTradeNo)) return
  followed.add(outTradeNo)
  // Of two tabs the one that is seen tells.
  const isLeft = () => isUntold(outTradeNo) && !isAwaitedInFront(outTradeNo) && isForeground()
  try {
    if (patience) await pause(patience)
    let ms = 700
    for (let open = questions; open > 0 && isUntold(outTradeNo); ms = Math.min(ms * 1.5, 30_000)) {
      if (isLeft()) {
        open--
        const arrived = (await inBackground(ask))?.data === true
        if (arrived && isLeft()) {
          // It may show what has been paid for as unpaid.
          changedElsewhere()
          return void tellPayer(attempt)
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
  // The page that waited for it may stand again, and tell of it itself.
  for (const attempt of openAttempts()) void follow(attempt, undefined, attempt.url === front ? 4000 : 0)
}
