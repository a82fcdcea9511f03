// Crowd projects: applications to start, join and invest in them, what they earn and spend, rights that change hands.
import type { ProjectRecord } from './crowdProject'
import { operation } from './operation'
import type { Id } from './shared'
import { creating } from './creating'

// Records

interface OfProject {
  project_id: Id
}

export interface ProjectLabel {
  id: Id
  label_name: string
}

/** What the first step of a project holds. Ids and addresses are joined by ",". */
export interface ProjectBasics {
  project_name: string
  industry_ids: string
  label_ids: string
  bg_budget: string
  end_budget: string
  /** "1" private, "2" a company's. */
  nature: string
  expect_info: string
  qualify_image: string
}

/** A part of a project's income, and whom it belongs to. */
export interface IncomeRight {
  id: Id
  name?: string | null
  owner_name?: string | null
  /** Percent. */
  profit?: number | string | null
}

/** Whether somebody with this phone can be invited: both are 1 then. */
export interface UserCheck {
  phone?: string | null
  exist?: number | string | null
  status?: number | string | null
  userInfo?: { id?: Id | null } | null
}

/** What somebody can be in a project. */
export interface ProjectIdentity {
  id: Id
  name?: string | null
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

/** Somebody's wish to invest in a project. */
export interface InvestApplication {
  id: Id
  status_txt?: string | null
  projectInfo?: ProjectRecord | null
}

interface SettingName extends OfProject {
  setting_name: 'open_invest' | 'open_gift'
}

// Calls

export const getProjectLabels = operation<{ page: number }, ProjectLabel[] | null>(
  'project',
  'project.getLabelList',
  { answer: 'data.list' },
)
export const createProject = creating(
  'project',
  operation<ProjectBasics, { new_id?: Id } | null>('project', 'project.createProject', { mask: '提交中' }),
)
/** What the project has reached so far. */
export const saveAchievement = operation<OfProject & { achievement: string }>(
  'project',
  'project.editProject',
)

export const getIncomeRights = operation<OfProject, IncomeRight[] | null>(
  'project',
  'project.getProjectEquity',
  { answer: 'data.list' },
)
/** `postVal`: the rights with their ids, names and ratios, as JSON. */
export const saveIncomeRights = operation<OfProject & { postVal: string }>('project', 'project.editEquity', {
  mask: '编辑中',
})

/** Phones, joined by ",": the answers come in their order. */
/** One answer for each number, in their order. */
export const checkUsers = operation<{ phone: string }, (UserCheck | null)[] | null>(
  'project',
  'project.checkUserExist',
  { keepsNull: true },
)
/** `invite_user_list`: ids of users with the shares they are offered, as JSON. */
export const inviteUsers = creating(
  'invitation',
  operation<OfProject & { invite_user_list: string }>('project', 'project.inviteUser'),
)

export const applyAsInitiator = creating(
  'initiator',
  operation<{
    industry_ids: string
    industry_info: string
    explain: string
    real_name: string
    phone: string
    certification_image: string
  }>('project', 'project.projectStarter', { mask: '正在提交申请' }),
  { by: [] },
)

export const getProjectIdentities = operation<OfProject, ProjectIdentity[] | null>(
  'project',
  'project.applyActorEquity',
  { answer: 'data.list' },
)
export const applyToJoin = creating(
  'project member',
  operation<OfProject & { equity_id: Id; type: string; msg: string; linkman: string; phone: string }>(
    'project',
    'project.applyActor',
    { mask: '正在提交申请' },
  ),
  { by: ['project_id'] },
)

export const applyToInvest = creating(
  'investor',
  operation<OfProject & { real_name: string; phone: string; certification_image: string }>(
    'project',
    'project.investorApply',
    { mask: '正在提交申请' },
  ),
  { by: ['project_id'] },
)

/** Status -1 waits, 1 is completed, -2 void. The service decides on the length of a page. */
export const getInvestApplications = operation<
  { user_id?: string; page: number; in_project: number; status: number },
  { count?: number | string | null; list?: InvestApplication[] | null } | null
>('project', 'project.getSpecialUserList', { user: false })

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

export const getShareChanges = operation<
  OfProject & { equity_id: Id; page: number; limit: number },
  { count?: number | string | null; list?: ShareChange[] | null } | null
>('project', 'project.projectShareList')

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
  { count?: number | string | null; list?: IncomeMonth[] | null; total_income?: Yuan } | null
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
/** Gives nothing; refuses those who take no part in the project. */
export const checkMembership = operation<OfProject>('project', 'project.findUserProjectInfo', {
  method: 'GET',
})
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
