// The money of crowd projects: rights to income, shares and their transfer, the terms of investing, bills, fund pools.
import { appConfig } from '@/app/config'
import { askDis } from '@/common/util/distribution'
import { urlConstants } from '../urlConstants'
import { creating } from './creating'
import { operation } from './operation'
import type { Listed, OfProject } from './project'
import { path, type Id } from './shared'

// Records

/** A part of a project's income, and whom it belongs to. */
export interface IncomeRight {
  id: Id
  name?: string | null
  owner_name?: string | null
  /** Percent. */
  profit?: number | string | null
}

/** How a member's share has changed. */
export interface ShareChange {
  id: Id
  userInfo?: { headimage?: string | null; user_name?: string | null } | null
  /** 1 gained, anything else lost. */
  action?: number | string | null
  /** Percent. */
  share_profit?: number | string | null
  /** 1 from the pool of the core, 2 given or sold by another member. */
  share_type?: number | string | null
  shareUserInfo?: { user_name?: string | null } | null
  msg?: string | null
  add_time?: string | null
}

/** Yuan, as the service gives them. */
type Yuan = number | string | null

export interface BillMonth {
  id: Id
  mon_date?: string | null
  prior_residue_money?: Yuan
  in_money?: Yuan
  expense_money?: Yuan
  this_residue_money?: Yuan
}

export interface BillLine {
  userInfo?: { user_name?: string | null } | null
  info?: string | null
  income?: Yuan
  add_time?: string | null
}

export interface MonthBill {
  info?: BillMonth | null
  /** What went out, unlike its name. */
  incomeList?: BillLine[] | null
  /** What came in. */
  expenseList?: BillLine[] | null
}

export interface IncomeMonth {
  mon_date?: string | null
  total_income?: Yuan
}

export interface IncomeLine {
  income_user_info?: { user_name?: string | null } | null
  income_type_txt?: string | null
  income?: Yuan
  add_time?: string | null
}

/** A share that a member would sell. */
export interface StockOffer {
  id: Id
  headimage?: string | null
  user_name?: string | null
  position?: string | null
  company?: string | null
  equityInfo?: { name?: string | null; profit?: number | string | null } | null
  /** Percent. */
  equity_profit?: number | string | null
  /** The sum that is asked for; the service spells it so. */
  moeny?: Yuan
  add_time?: string | null
}

interface SettingName extends OfProject {
  setting_name: 'open_invest' | 'open_gift'
}

// Calls

export const getIncomeRights = operation<OfProject, IncomeRight[] | null>(
  'project',
  'project.getProjectEquity',
  { answer: 'data.list' },
)
/** `postVal`: the rights with their ids, names and ratios, as JSON. */
export const saveIncomeRights = operation<OfProject & { postVal: string }>('project', 'project.editEquity', {
  mask: '编辑中',
})
export const getShareChanges = operation<
  OfProject & { equity_id: Id; page: number; limit: number },
  Listed<ShareChange> | null
>('project', 'project.projectShareList')

/** Whether members may confirm rights by investing, or by rewarding: anything but 0 says yes. */
type Switch = { value?: number | string | null } | null
export const findInvestSwitch = operation<OfProject, Switch>('project', 'project.findProjectInvestConfig')
export const findRewardSwitch = operation<OfProject, Switch>('project', 'project.findProjectGiftConfi')
export const turnInvestSwitch = operation<OfProject & { open: 0 | 1 }>('project', 'project.editInvestConfig')
export const turnRewardSwitch = operation<OfProject & { open: 0 | 1 }>('project', 'project.editGiftConfig')

/** A project's settings are JSON. */
export const getProjectSetting = operation<SettingName, { val?: string | null } | null>(
  'project',
  'project.getSettingChildVal',
)
export const saveProjectSetting = operation<SettingName & { val: string }>(
  'project',
  'project.editSettingChildVal',
)

export const getBillMonths = operation<OfProject, BillMonth[] | null>('project', 'project.getBillList', {
  user: false,
  answer: 'data.list',
})
export const getMonthBill = operation<OfProject & { id: Id }, MonthBill | null>(
  'project',
  'project.getBillByMon',
  { user: false },
)
export const addBill = creating(
  'project bill',
  operation<
    OfProject & {
      /** Who spent it or took it in. */
      ex_user_id: Id
      /** "1" came in, "-1" went out. */
      type: string
      info: string
      income: string
      memo: string
    }
  >('project', 'project.addExpenditure', { mask: '正在提交申请' }),
)

export const getIncomeMonths = operation<
  OfProject & { page: number; limit: number },
  (Listed<IncomeMonth> & { total_income?: Yuan }) | null
>('project', 'project.getIncomeList', { user: false })
export const getMonthIncome = operation<OfProject & { mon_date: string }, IncomeLine[] | null>(
  'project',
  'project.incomeByMon',
  { user: false },
)

export const getStockOffers = operation<OfProject, StockOffer[] | null>(
  'project',
  'project.getProjectStock',
  {
    answer: 'data.list',
  },
)
export const applyToTransfer = creating(
  'transfer',
  operation<
    OfProject & {
      /** The sum that the user expects. */
      name: string
      /** The share to be sold, in percent. */
      phone: string
      imageList: string[]
      msg: string
    }
  >('project', 'project.userApplyTransformStock', { mask: '正在提交申请' }),
  { by: ['project_id'] },
)

/** What the tenant keeps for projects; orders give to it. */
export const getFundPools = () =>
  askDis<{ tid: Id; name?: string | null }[] | null>(urlConstants.GET_SITE_STAKEHOLDER, {
    site: appConfig.tenantId,
  })
export const getDonations = (pool: Id) =>
  askDis<{ uname?: string | null; delta?: number | string | null }[] | null>(
    urlConstants.GET_STAKEHOLDER_LOG_LATEST + path(pool),
  )
