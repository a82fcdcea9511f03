import { getInvestPayStatus, getOrderstatus, type ApiReply } from '@/utils/api'
import type { Attempt, Knowing, Question } from './begunPayments'

/** An attempt to pay keeps their name beyond a restart. */
const knowing: Record<Knowing, (number: string) => Promise<ApiReply>> = {
  cashier: (number) => getOrderstatus(number),
  investments: (number) => getInvestPayStatus(number),
  rental: async (number) => (await import('@/components/rental/hasArrived')).hasArrived(number),
}

export const questionOf =
  (outTradeNo: string, who: Knowing = 'cashier'): Question =>
  () =>
    knowing[who](outTradeNo)

/** Asks whether the money of an attempt is there. */
export const question = ({ outTradeNo, knownAs, asked }: Attempt) => questionOf(knownAs ?? outTradeNo, asked)
