// What the distribution service pays out: of the balance, and of the income from sales.
import { askDas, askDasPage } from '@/common/util/distribution'
import { dasPathConstants } from '../urlConstants'
import { path, type Id } from './shared'
import { complete } from './complete'
import { creating } from './creating'

// Records

type Amount = number | string | null

/** 1: the balance; 2: income. */
export type WithdrawalKind = 1 | 2

export interface WithdrawalFee {
  /** What arrives. */
  finalResult?: Amount
  /** The rate, as a fraction. */
  fee?: Amount
}

/** Income that can be withdrawn. */
export interface IncomeEntry {
  id: Id
  orderId?: Id | null
  detail?: string | null
  /** The buyer's name. */
  uname?: string | null
  value?: Amount
}

export interface WithdrawalRecord {
  id?: Id
  value?: Amount
  fee?: Amount
  /** 0 under review, 1 passed, others failed; 2 with the reviewer's remark. */
  status?: number | string | null
  bankAccount?: string | null
  detail?: string | null
  approveMemo?: string | null
  updateTime?: string | null
  createdTime?: string | null
}

/** Whom and what for. */
interface Payee {
  uname: string
  detail: string
  bankAccount: string
}
export interface BalanceWithdrawal extends Payee {
  value: number
}
export interface IncomeWithdrawal extends Payee {
  ids?: string[]
  uid?: Id
}

// Calls

export const getYueInfo = complete(
  () => askDas<{ withdraw?: Amount } | null>(dasPathConstants.GET_YUE_CASHOUT_INFO, {}),
  (info) => info?.withdraw,
)
export const getWithdrawalFee = (kind: WithdrawalKind, amount: number) =>
  askDas<WithdrawalFee | null>(`${dasPathConstants.CALC_WITHDRAW_FEE}/${kind}/${amount}`, {})
export const withdrawBalance = creating(
  'balance',
  (request: BalanceWithdrawal) => askDas(dasPathConstants.POST_YUE_CASHOUT, request, 'POST'),
  { by: [], question: 'distributionWithdraw.maybeSent' },
)
export const withdrawIncome = creating(
  'income',
  (request: IncomeWithdrawal) => askDas(dasPathConstants.POST_CASHOUT, request, 'POST'),
  { by: ['ids'], question: 'distributionWithdraw.maybeSent' },
)

/** The user's commission that can be withdrawn. */
export const getIncomeEntries = (page: number, pageSize: number) =>
  askDasPage<IncomeEntry>(dasPathConstants.POST_CASHOUT, { assetType: 2, page, pageSize })
export const getWithdrawalRecords = (user: Id, status: string, page: number, pageSize: number) =>
  askDasPage<WithdrawalRecord>(`${dasPathConstants.GET_CASHOUT_RECORE}/${path(user)}`, {
    status,
    page,
    pageSize,
  })
