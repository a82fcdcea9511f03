import { getInvestPayStatus, getOrderstatus, type ApiReply } from '@/utils/api'

/** Gives `data: true` once the server has the money. */
export type Question = () => Promise<ApiReply>

/** Who knows whether the money for a number has arrived, by the name that an attempt keeps beyond a restart. */
const knowing = {
  cashier: (number: string): Promise<ApiReply> => getOrderstatus(number),
  investments: (number: string): Promise<ApiReply> => getInvestPayStatus(number),
  rental: async (number: string): Promise<ApiReply> =>
    (await import('@/components/rental/hasArrived')).hasArrived(number),
}
export type Knowing = keyof typeof knowing

export const questionOf =
  (outTradeNo: string, who: Knowing = 'cashier'): Question =>
  () =>
    knowing[who](outTradeNo)
