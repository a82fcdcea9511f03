// Crowd projects: found, read, created and changed, with their plan, news and impressions. Who takes part stands in
// `projectPeople`, what they earn and invest in `projectMoney`.
import { creating } from './creating'
import { operation } from './operation'
import type { Id } from './shared'

// Records

export interface OfProject {
  project_id: Id
}

export interface Listed<T> {
  count?: number | string | null
  list?: T[] | null
}

export interface Industry {
  id: Id
  industry_name: string
}

export interface ProjectLabel {
  id: Id
  label_name: string
}

/** Somebody as the project service knows them. */
export interface ProjectPerson {
  id?: Id
  headimage?: string | null
  user_name?: string | null
  position?: string | null
  company?: string | null
  phone?: string | null
}

/** What something in the plan costs, in yuan as typed. */
export interface BudgetRow {
  name: string
  money: string
}

export interface ProjectRecord {
  id: Id
  project_name?: string
  /** 1 in preparation, 2 a formal project, -1 not begun. */
  certifi_status?: number
  certifi_status_txt?: string | null
  /** Of a formal project: 1 start-up, 2 development, 3 mature. */
  action_status?: number
  action_status_txt?: string | null
  status_txt?: string | null
  industry_id_list?: Industry[] | null
  label_list?: ProjectLabel[] | null
  /** Yuan. */
  bg_budget?: number | string | null
  end_budget?: number | string | null
  /** A JSON text of `BudgetRow`s. */
  budget?: string | null
  /** The same rows, in lists. */
  budget_list?: BudgetRow[] | null
  /** 1 private, 2 a company's. It goes back as a text. */
  nature?: number | null
  is_prove?: number | null
  /** What the initiators expect of those who join. */
  expect_info?: string | null
  /** `image` is a JSON text of addresses; `picturesOf` reads it. */
  target_list?: { info?: string | null; image?: string | null } | null
  qualify_image_list?: string[] | null
  kernelMemberList?: ProjectPerson[] | null
  evaluateList?: { msg?: string | null }[] | null
  /** Who discusses the project and who has decided to join, by the names that lists have for it. */
  discussion_count?: number | null
  proba_join_count?: number | null
  /** The same, by the names of a single project. */
  discussUserCount?: number | null
  participationUserCount?: number | null
  userCount?: number | null
  create_user_info?: ProjectPerson | null
  introduce?: string | null
  /** A JSON text of `{ invite_user_id, equity_profit }`. */
  invite_user_list?: string | null
}

export interface ProjectQuery {
  certifi_status?: number
  action_status?: number
  industry_id?: Id
  /** "10" or "50" at most, "0" for any size. */
  max_people?: string
  /** Days without leading zeros. */
  bg_date?: string
  end_date?: string
  sort?: 'host' | 'add_time'
  orderBy?: 'asc' | 'desc'
  /** Whose projects: taken part in, started, and a third kind. */
  user_id?: string
  c_user_id?: string
  m_user_id?: string
}

/** A kind of the user's own projects. */
export interface ProjectNumberEntry {
  number: number
  owner_name: string
}

export interface ProjectNewsEntry {
  id: Id
  add_user_name?: string | null
  cate_name?: string | null
  info?: string | null
}

export interface NewsCategory {
  id: Id
  cate_name: string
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

/** What the second step sends, always together. */
export interface ProjectPlan {
  target: string
  /** Addresses joined by ",". */
  target_image: string
  /** A JSON text of `BudgetRow`s. */
  budget: string
}

// Calls

export const getIndustries = operation<void, Industry[] | null>('project', 'project.getIndustryList', {
  answer: 'data.list',
})
export const getProjectLabels = operation<{ page: number }, ProjectLabel[] | null>(
  'project',
  'project.getLabelList',
  { answer: 'data.list' },
)

/** With the user's id in `user_id` only that user's projects would come, so it goes along only where it is asked for. */
export const getProjects = operation<
  ProjectQuery & { page: number; limit: number },
  Listed<ProjectRecord> | null
>('project', 'project.projectList', { user: false })
export const getProject = operation<OfProject, ProjectRecord | null>('project', 'project.projectInfo', {
  user: false,
  answer: 'data.info',
})
export const getProjectNumbers = operation<void, ProjectNumberEntry[] | null>(
  'project',
  'project.getUserProjectNumber',
  { answer: 'data.list' },
)

export const createProject = creating(
  'project',
  operation<ProjectBasics, { new_id?: Id } | null>('project', 'project.createProject', { mask: '提交中' }),
)
/** Changes a project: either of its steps, whole. */
export const saveProject = operation<OfProject & (ProjectBasics | ProjectPlan)>(
  'project',
  'project.createProjectSecond',
  { mask: '提交中' },
)
/** What the project has reached so far. */
export const saveAchievement = operation<OfProject & { achievement: string }>(
  'project',
  'project.editProject',
)

export const getBudget = operation<OfProject, BudgetRow[] | null>('project', 'project.budgetInfo', {
  answer: 'data.list',
})

export const getImpressions = operation<
  OfProject & { page: number; limit: number; type: number },
  Listed<{ msg?: string | null }> | null
>('project', 'project.evaluateList', { user: false })
export const addImpression = creating(
  'project impression',
  operation<OfProject & { msg: string; type: number }>('project', 'project.addEvaluate'),
)

export const getProjectNews = operation<
  OfProject & { page: number; limit: number },
  Listed<ProjectNewsEntry> | null
>('project', 'project.dynamicList', { user: false })
/** With type 3 those of news. */
export const getNewsCategories = operation<{ type: number }, NewsCategory[] | null>(
  'project',
  'project.getCateList',
  { answer: 'data.list' },
)
export const addProjectNews = creating(
  'project news',
  operation<OfProject & { info: string; cate_id: Id }>('project', 'project.addProjectDynamic'),
)
