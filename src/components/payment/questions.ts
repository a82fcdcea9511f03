import { codeFor } from '@/platform/lateCode'
import { getInvestPayStatus, getOrderstatus, type ApiReply } from '@/utils/api'
import { purchaseBy, type Knowing, type Payable, type Question } from './purchases'

/** A purchase keeps their name beyond a restart. */
const knowing: Record<Knowing, (number: string) => Promise<ApiReply>> = {
  cashier: (number) => getOrderstatus(number),
  investments: (number) => getInvestPayStatus(number),
  rental: async (number) =>
    (await codeFor(() => import('@/components/rental/hasArrived'))).hasArrived(number),
}

/** Asks whether the money for a purchase is there. */
export const question =
  ({ outTradeNo = '', knownAs, asked = 'cashier' }: Partial<Payable>): Question =>
  () =>
    knowing[asked](knownAs ?? outTradeNo)

/** The same by the number that it is paid by. */
export const questionOf = (outTradeNo: string): Question => question(purchaseBy(outTradeNo) ?? { outTradeNo })
