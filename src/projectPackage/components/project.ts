import { listIn } from '@/common/parsed'
import { push } from '@/platform/pages'
import { attempt, type Id } from '@/utils/api'
import type { BudgetRow, ProjectPerson, ProjectPlan, ProjectRecord } from '@/utils/api/project'
import type { UserApplyEntry } from '@/utils/api/projectPeople'

type Pictured = Pick<ProjectRecord, 'target_list'>

/**
 * The addresses of a project's pictures. The service sends them as the JSON text of a list, which may be "null" or missing.
 * It takes them joined by ",": should it give them back like that, saving the project must not lose them.
 */
export function picturesOf({ target_list }: Pictured): string[] {
  const text = String(target_list?.image ?? '').trim()
  const addresses = /^([[{]|null$)/.test(text) ? listIn<string>(text) : text.split(',')
  return addresses.filter(Boolean)
}

/** What a project is for and what it costs, as the service takes it. */
export const planOf = (project: ProjectRecord): ProjectPlan => ({
  target: project.target_list?.info ?? '',
  target_image: picturesOf(project).join(),
  budget: project.budget ?? '',
})

/** The rows of a budget, as the service keeps them in a text. */
export const budgetIn = (text: string | null | undefined): BudgetRow[] =>
  listIn<Partial<BudgetRow>>(text).map(({ name, money }) => ({
    name: String(name ?? ''),
    money: String(money ?? ''),
  }))

/** What a project is going to cost. */
export const budgetRange = ({ bg_budget, end_budget }: ProjectRecord) =>
  `${bg_budget ?? ''}--${end_budget ?? ''}元`

/** Who discusses a project and who has decided to join. Lists have other names for it than a single project. */
export function interestIn(project: ProjectRecord) {
  const discussing = project.discussion_count ?? project.discussUserCount ?? 0
  const joining = project.proba_join_count ?? project.participationUserCount ?? 0
  return `${discussing}人正参与讨论，${joining}人已决定加入`
}

/** What somebody is, and where. */
export const standingOf = ({ position, company }: ProjectPerson) =>
  [position, company].filter(Boolean).join(' | ')

export const openProject = (id: Id) => push('/projectPackage/pages/itemDetail/itemDetail', { id })

/** Opens the projects that look for investors. */
export const openDemand = () => attempt(push('/projectPackage/pages/investDemand/investDemand'))

/** Whether the user may start projects: the second role is the initiator's. */
export const isApproved = (entries: UserApplyEntry[]) =>
  entries.some(
    ({ in_project, applyStatus, auditStatus }) =>
      Number(in_project) === 2 && Number(applyStatus) !== 0 && Number(auditStatus) === 1,
  )

/** The text of a card where investors or buyers are looked for. */
export const aboutOf = ({ target_list }: ProjectRecord) =>
  target_list?.info ? `介绍说明：${target_list.info}` : ''
