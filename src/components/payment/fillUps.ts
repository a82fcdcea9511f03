import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { accAdd, accDiv, accSub } from '@/common/decimal'
import { money } from '@/common/money'
import { isGivenUp, isPaid, orderIn } from '@/components/orders/codes'
import { attempt, inBackground, orderNoPayGet } from '@/utils/api'
import { getAssetSummary, getBalanceSummary } from '@/utils/api/assets'

/** A payment that fills up the balance, or a recharge card, from which the server then takes the price of an order. */
export interface FillUp {
  card?: string
  /** Yuan. */
  sum: number
  /** All that had been paid in before it. */
  before: number
}

async function purse(card?: string) {
  const { id = '' } = getUser()
  const { current, total } = (await (card ? getAssetSummary(id, card) : getBalanceSummary(id))) ?? {}
  // Cards are counted in fen.
  const [left, paidIn] = [current, total].map((sum) => (card ? accDiv(sum, 100) : Number(sum) || 0))
  return { left: left!, paidIn: paidIn! }
}

/** What tells later whether the money has come; nothing when that can't be read. */
export async function fillUp(sum: number, card?: string): Promise<FillUp | undefined> {
  const before = (await attempt(inBackground(() => purse(card))))?.paidIn
  return before === undefined ? undefined : { card, sum, before }
}

export interface KeptMoney {
  /** What its payer reads. */
  news: string
  onward?: { route: string; query: Record<string, string>; word: string }
}

/**
 * Where the money has come and pays for nothing: its order was cancelled meanwhile, or some of the purse was spent
 * elsewhere. It is its payer's. Nothing as long as the order may yet be paid from it.
 */
export async function keptMoney(
  { card, sum, before }: FillUp,
  orderId: string,
): Promise<KeptMoney | undefined> {
  const { left, paidIn } = await purse(card)
  if (paidIn < accAdd(before, sum)) return undefined
  const order = orderIn((await orderNoPayGet(orderId)).data)
  if (!order || isPaid(order)) return undefined
  const words = { sum: money(sum), purse: t(card ? 'pay.card' : 'pay.balance'), left: money(left) }
  if (isGivenUp(order)) return { news: t('pay.keptOver', words) }
  const missing = accSub(order.paymentPrice, left)
  if (missing <= 0) return undefined
  return {
    news: t('pay.keptShort', { ...words, missing: money(missing) }),
    onward: {
      route: '/shopPackage/pages/pay/index',
      query: { isPay: '0', orderId },
      word: t('pay.payment'),
    },
  }
}
