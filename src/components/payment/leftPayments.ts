import { getUser } from '@/app/session'
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { sumText } from '@/common/decimal'
import { showModal } from '@/platform/dialogs'
import { frontPage } from '@/platform/pages'
import { inBackground } from '@/utils/api'
import { awaited, hasBegun, noteEnded, openAttempts, type Attempt, type Bought } from './begunPayments'
import { deliverOpen } from './deliveries'
import { noteTold } from './keptOrders'
import { question } from './questions'

// Payments whose page is gone before they have ended: their payers learn of them wherever they are.

/** Numbers that a page in front waits for: it tells of them itself. */
export const shownWaits = new Set<string>()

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
    await read(bought)
  } finally {
    telling.delete(outTradeNo)
  }
  if (getUser().id !== id) return
  noteEnded(outTradeNo)
  if (orderId) noteTold(orderId)
}

const followed = new Set<string>()
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Asks what becomes of a payment that nobody waits for any more, less and less often, and tells its payer. */
export async function follow(attempt: Attempt, ask = question(attempt), patience = 0) {
  const { outTradeNo } = attempt
  if (!outTradeNo || followed.has(outTradeNo)) return
  followed.add(outTradeNo)
  const isLeft = () => hasBegun(outTradeNo) && !shownWaits.has(outTradeNo)
  const until = Date.now() + awaited
  try {
    if (patience) await pause(patience)
    for (let ms = 700; Date.now() < until && hasBegun(outTradeNo); ms = Math.min(ms * 1.5, 30_000)) {
      const arrived = isLeft() && (await inBackground(ask))?.data === true
      if (arrived && isLeft()) return void tellPayer(attempt)
      await pause(ms)
    }
  } finally {
    followed.delete(outTradeNo)
  }
}

/** After a start or a sign-in: the client was closed, or its session ended, before the payment had. */
export function followOpen() {
  const front = frontPage()?.url
  // The page that waited for it may stand again, and tell of it itself.
  for (const attempt of openAttempts()) void follow(attempt, undefined, attempt.url === front ? 4000 : 0)
}
