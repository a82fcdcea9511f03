import { allMatters, openMatters } from '@/app/ledger'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { money } from '@/common/money'
import { begunPurchases, isDoubtful } from '@/components/payment/purchases'
import {
  countOf,
  getCommissionSummary,
  getMyRechargeCardList,
  getPackListPage,
  getWithdrawalRecords,
  inBackground,
  listOf,
  mayBeAnswered,
  userwithdrawRecordPage,
} from '@/utils/api'

/** Kinds of the ledger under which nothing is owed; `purchases` are asked for their money. */
const notOwed = [
  'purchases',
  'unansweredRequests',
  'ratedRiders',
  'riderDeposits',
  'workOrderFees',
  'examAnswers',
  'fillingSituation',
]

/** Something was paid for or given away, and has reached nobody yet. */
const isOwedMore = () =>
  begunPurchases().some(({ data }) => isDoubtful(data.outTradeNo ?? '')) ||
  // Some of it may have expired, which `openMatters` leaves out.
  allMatters().some(({ kind }) => !notOwed.includes(kind) && openMatters(kind).length > 0)

/** What would be lost with the account, by name; nothing as long as the server doesn't tell. */
export async function holdings(balance: number): Promise<string[] | undefined> {
  const { id = '' } = getUser()
  const one = { current: 1, size: 1 }
  let isTold = true
  /** Not every tenant has such things: a refusal means none. */
  const ask = <T>(question: () => Promise<T>) =>
    inBackground(() =>
      question().catch((failure: unknown) => {
        if (mayBeAnswered(failure)) isTold = false
        throw failure
      }),
    )
  const [commission, payouts, commissions, cards, packages] = await Promise.all([
    ask(getCommissionSummary),
    ask(() => getWithdrawalRecords(id, '0', 1, 1)),
    ask(() => userwithdrawRecordPage({ current: 1, size: 10, descs: 'create_time' })),
    ask(() => getMyRechargeCardList(one)),
    ask(() => getPackListPage({ ...one, userId: id, status: 0 })),
  ])
  if (!isTold) return undefined
  const isPaidOut =
    countOf(payouts?.data) > 0 || listOf(commissions?.data?.records).some(({ status }) => isCode(status, 0))
  return [
    balance > 0 && `${t('userCenter.balance')} ${money(balance)}`,
    isPaidOut && t('logout.payouts'),
    Number(commission?.withdrawable) > 0 && t('logout.earnings'),
    countOf(cards?.data) > 0 && t('logout.rechargeCards'),
    countOf(packages?.data) > 0 && t('logout.packageCards'),
    isOwedMore() && t('logout.undelivered'),
  ].filter((name) => name !== false)
}
