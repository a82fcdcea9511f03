import { allMatters, openMatters } from '@/app/ledger'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { money } from '@/common/money'
import { isDoubtful, unreadPurchases } from '@/components/payment/purchases'
import {
  countOf,
  getActivityList,
  getCommissionSummary,
  getMyRechargeCardList,
  getMyVipInfo,
  getPackListPage,
  getWithdrawalRecords,
  inBackground,
  listOf,
  mayBeAnswered,
  userwithdrawRecordPage,
  type ActivityRecord,
} from '@/utils/api'

/** Kinds of the ledger under which nothing is owed; `purchases` are asked for their money. */
const notOwed = [
  'purchases',
  'unansweredRequests',
  'ratedRiders',
  'riderDeposits',
  'workOrderFees',
  'offeredShares',
  'examAnswers',
  'fillingSituation',
]

/** Something was paid for or given away, and has reached nobody yet. */
const isOwedMore = () =>
  unreadPurchases().some(({ data }) => isDoubtful(data.outTradeNo ?? '')) ||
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
  const [commission, payouts, commissions, cards, packages, membership, activities] = await Promise.all([
    ask(getCommissionSummary),
    ask(() => getWithdrawalRecords(id, '0', 1, 1)),
    ask(() => userwithdrawRecordPage({ current: 1, size: 10, descs: 'create_time' })),
    ask(() => getMyRechargeCardList(one)),
    ask(() => getPackListPage({ ...one, userId: id, status: 0 })),
    ask(() => getMyVipInfo()),
    ask(() => getActivityList({ current: 1, size: 50, userId: id, myActivity: 1 })),
  ])
  if (!isTold) return undefined
  const isPaidOut =
    countOf(payouts?.data) > 0 || listOf(commissions?.data?.records).some(({ status }) => isCode(status, 0))
  const { status, levelName } = membership?.data ?? {}
  const isEnded = ({ activityStatus }: ActivityRecord) => isCode(activityStatus, 4)
  const places = listOf(activities?.data?.records).filter((one) => Number(one.amount) > 0 && !isEnded(one))
  return [
    balance > 0 && `${t('userCenter.balance')} ${money(balance)}`,
    isPaidOut && t('logout.payouts'),
    Number(commission?.withdrawable) > 0 && t('logout.earnings'),
    countOf(cards?.data) > 0 && t('logout.rechargeCards'),
    countOf(packages?.data) > 0 && t('logout.packageCards'),
    isCode(status, 1, 2) && t('logout.membership', { name: levelName ?? '' }),
    places.length > 0 &&
      t('logout.places', { names: places.map(({ activityName }) => activityName).join('、') }),
    isOwedMore() && t('logout.undelivered'),
  ].filter((name) => name !== false)
}
