import { getUser } from '@/app/session'
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { formatDate } from '@/common/date'
import { sumText } from '@/common/decimal'
import { changedElsewhere, currentCause } from '@/platform/cause'
import { serverTime } from '@/platform/clock'
import { showModal } from '@/platform/dialogs'
import { afterSeen, isForeground, onForeground } from '@/platform/device'
import { frontPage, isPageComing, push, type Page } from '@/platform/pages'
import { attempt, inBackground } from '@/utils/api'
import { deliverOpen } from './deliveries'
import { isUnread, noteRead, purchaseBy, unreadPurchases, type Bought, type Purchase } from './purchases'
import { noteMoney, questionOf } from './questions'

// How payers learn that something is paid: from the page that says so, or else wherever they are.

/** Pages that wait for a number or ask about it, and tell of it themselves as long as they are in front. */
const waits = new Set<{ page: Page | undefined; number: () => string }>()
const isAwaitedInFront = (outTradeNo: string) =>
  [...waits].some(({ page, number }) => page === frontPage() && number() === outTradeNo)

/** Keeps a payer from being told elsewhere by the number of an order or payment, until the given function is called. */
export function waitInFront(of: string | (() => string), page = frontPage()): () => void {
  const known = typeof of === 'string' ? (purchaseBy(of)?.outTradeNo ?? of) : ''
  const wait = { page, number: typeof of === 'string' ? () => known : of }
  waits.add(wait)
  return () => void waits.delete(wait)
}

/** Pages that take payments. */
const cashiers = new WeakSet<Page>()
export const standAtCashier = (page: Page) => void cashiers.add(page)

/** ms in which a word of one line is read. */
const glance = 800

/**
 * Calls `read` once what a page says has stood before its user for a moment without a break, or `left` if they go on
 * earlier. Gives the function that takes the word back.
 */
export function whenRead(page: Page, read: () => void, left = () => {}): () => void {
  let stop = () => {}
  function end() {
    stop()
    page.hooks.hide.delete(leave)
  }
  function leave() {
    // Whoever comes back from another app finds the words where they were.
    if (!isForeground()) return
    end()
    left()
  }
  page.hooks.hide.add(leave)
  const begin = () => {
    if (page.hooks.hide.has(leave)) stop = afterSeen(glance, () => (end(), read()))
  }
  void page.stands.then(begin)
  return end
}

/**
 * For a page that says that something is paid, by the number of its order or payment. The purchase ends when its payer has
 * read that; whoever goes on earlier is told elsewhere. Gives the function that takes the word back.
 */
export function sayPaid(page: Page, number = ''): () => void {
  // Whoever has gone already is told elsewhere.
  if (!isUnread(number) || frontPage() !== page) return () => {}
  const outTradeNo = purchaseBy(number)?.outTradeNo ?? number
  const isHeard = waitInFront(outTradeNo, page)
  const end = whenRead(
    page,
    () => {
      isHeard()
      noteRead(number)
    },
    () => {
      isHeard()
      void follow(outTradeNo)
    },
  )
  return () => {
    isHeard()
    end()
  }
}

/** What has been paid for, line by line. */
export function linesOf({ name, price, orderNo }: Bought = {}) {
  const sum = Number(price) > 0 && `${globalData.currencySymbol}${sumText(price)}`
  return [name, sum, orderNo && t('pay.ofOrder', { no: orderNo })].filter(Boolean)
}

/** Asks about a payment that may have been made: what it was for, and when. */
export const doubtAbout = ({ bought, begunAt }: Partial<Purchase> = {}) =>
  [
    ...linesOf(bought),
    ...(begunAt ? [formatDate('YYYY-mm-dd HH:MM', begunAt)] : []),
    t('pay.unconfirmed'),
  ].join('\n')

/** Over another cashier it has to be clear that it isn't that one's payment. */
function read({ bought, onward, url, isOver, news }: Partial<Purchase>) {
  const front = frontPage()
  const isAnother = front && cashiers.has(front) && url !== front.url
  return showModal({
    title: t(news ? 'pay.kept' : isOver ? 'pay.over' : 'orderPayResult.Paymentsucceeded'),
    content: [
      ...linesOf(bought),
      ...(isOver ? [news ?? t('pay.toReturn')] : []),
      ...(isAnother ? [t('pay.notThisOne')] : []),
    ].join('\n'),
    showCancel: Boolean(onward),
    cancelText: t('goodsDetail.determines'),
    confirmText: onward?.word ?? t('goodsDetail.determines'),
  })
}

const telling = new Set<string>()

/**
 * Says what became of the money, over whatever its payer looks at. The purchase ends once they have read it: until then
 * the same is asked about before it is paid again.
 */
export async function tellPayer(purchase: Partial<Purchase>) {
  const { outTradeNo = '', onward } = purchase
  if (telling.has(outTradeNo)) return
  const { id } = getUser()
  // An answer that came after its payer had signed out is told when they are back.
  if (currentCause().user !== id) return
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
  noteRead(outTradeNo)
  if (onward && answer.confirm) await attempt(push(onward.route, onward.query))
}

/** Those whose end is asked about, with the function that has it asked at once. */
const followed = new Map<string, () => void>()
/** A quarter of an hour. It isn't told by the clock, which goes on while the phone sleeps. */
const questions = 40
const day = 24 * 60 * 60 * 1000
/** ms; the first pause between two questions. */
const moment = 700

/**
 * Whether somebody may have paid who hasn't read how it ended, and no page tells them. Of two tabs the one that is seen
 * does. A page that says so itself may be on its way, or just standing up.
 */
export const hasLeft = (outTradeNo: string) =>
  isUnread(outTradeNo) && !isAwaitedInFront(outTradeNo) && !isPageComing() && Boolean(frontPage()?.shown)

/**
 * Sees to it that a payer hears of their money where no page waits for it or says that it is there. The server is asked
 * less and less often.
 */
export async function follow(outTradeNo: string, { patience = 0, times = questions } = {}) {
  if (!outTradeNo) return
  const former = followed.get(outTradeNo)
  if (former) return former()
  let ms = moment
  let goOn = () => {}
  const pause = (length: number) =>
    new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, length)
      goOn = () => {
        clearTimeout(timer)
        setTimeout(resolve, moment)
      }
    })
  followed.set(outTradeNo, () => {
    ms = moment
    goOn()
  })
  const isLeft = () => hasLeft(outTradeNo)
  /** Who says that the money is there. The phone may have said so before the server does. */
  const heard = async () =>
    (await inBackground(questionOf(outTradeNo)))?.data === true ? 'server' : purchaseBy(outTradeNo)?.arrived
  try {
    if (patience) await pause(patience)
    for (let open = times; open > 0 && isUnread(outTradeNo); ms = Math.min(ms * 1.5, 30_000)) {
      if (isLeft()) {
        open--
        const arrived = await heard()
        if (arrived && isLeft()) {
          await noteMoney(outTradeNo, arrived)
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
export function followOpen(most = questions) {
  const front = frontPage()?.url
  for (const { data, at } of unreadPurchases())
    void follow(data.outTradeNo!, {
      // The page that waited for it may stand again, and tell of it itself.
      patience: data.url === front ? 4000 : 0,
      // Money that hasn't come in a day hardly comes now.
      times: serverTime() - at < day ? most : 1,
    })
}

// Money may come when nobody asks about it any more: its payer hears of it when they take up their phone again.
onForeground(
  () => followOpen(1),
  () => {},
)
