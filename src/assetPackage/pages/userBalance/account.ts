import { t } from '@/app/translator'
import { accDiv } from '@/common/decimal'
import {
  getAssetChanges,
  getAssetSummary,
  getBalanceChanges,
  getBalanceSummary,
  type AssetSummary,
  type BalanceChange,
  type ChangeDirection,
} from '@/utils/api'
import { listOf } from '@/common/parsed'

/** What there is now, and all that was ever paid in: nothing where the server doesn't say. */
export type BalanceFigures = Pick<AssetSummary, 'current' | 'total'>

/** Money of a user's that the balance page shows, in yuan. */
export interface Account {
  summary: () => Promise<BalanceFigures>
  changes: (
    type: ChangeDirection,
    page: number,
  ) => Promise<{ data: { records: BalanceChange[]; end: boolean } }>
}

export const balanceOf = (userId: string): Account => ({
  summary: async () => (await getBalanceSummary(userId)) ?? {},
  changes: (type, page) => getBalanceChanges(userId, type, page),
})

const yuan = (fen: AssetSummary['current']) => fen && accDiv(fen, 100)

/** The money on a recharge card, which the service counts in fen. */
export const cardOf = (userId: string, cardId: string): Account => ({
  summary: async () => {
    const card = await getAssetSummary(userId, cardId)
    // It leaves out the total of a card that nothing was ever paid in to.
    return card ? { current: yuan(card.current), total: yuan(card.total ?? 0) } : {}
  },
  changes: async (type, page) => {
    const { data } = await getAssetChanges(userId, cardId, type, page)
    const records = listOf(data.records).map((entry) => ({
      type: entry.utype,
      delta: accDiv(entry.delta, 100),
      desc: entry.detail ?? '',
      oldAmount: accDiv(entry.current, 100),
      time: entry.createdTime,
    }))
    return { data: { ...data, records } }
  },
})

const types: Record<number, string> = {
  1: 'userBalance.byUser',
  2: 'userBalance.byStaff',
  3: 'userBalance.commission',
  4: 'userBalance.refund',
  101: 'userBalance.forOrder',
  102: 'userBalance.withdrawn',
}
export const switchType = (type: BalanceChange['type']) => t(types[Number(type)] ?? 'userBalance.other')
