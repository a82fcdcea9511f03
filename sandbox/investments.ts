import type { Context } from 'hono'
import { fen, sum, yuan } from './orders/money.ts'
import { projectOf, type Project } from './projects.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { newUser } from './tenant/users.ts'
import { part } from './world.ts'

/** What projects take in and spend, what they earn, and on which terms they give rights away. */

export const identities = [
  { id: '1', name: '核心发起人' },
  { id: '2', name: '参与人' },
  { id: '3', name: '投资人' },
]

interface Line {
  /** 1 came in, -1 went out. */
  type: 1 | -1
  who: string
  info: string
  income: number
  add_time: string
}

const monthOf = (time: string) => time.slice(0, 7)

const firstLines = (): Line[] => [
  { type: 1, who: '陈小满', info: '首期启动资金', income: 60000, add_time: daysAgo(95) },
  { type: -1, who: '林知夏', info: '场地押金和首月租金', income: 18600, add_time: daysAgo(92) },
  { type: 1, who: '周以安', info: '追加投入', income: 20000, add_time: daysAgo(64) },
  { type: -1, who: '林知夏', info: '陶泥与釉料', income: 4380.5, add_time: daysAgo(61) },
  { type: -1, who: '陈小满', info: '电窑安装', income: 12800, add_time: daysAgo(58) },
  { type: -1, who: '周以安', info: '开放日布置', income: 960.8, add_time: daysAgo(31) },
]

export const ledgers = part(() => ({
  lines: new Map<string, Line[]>(),
  /** By project and name. */
  settings: new Map<string, string>(),
  switches: new Map<string, number>(),
  /** What is offered for sale and under review, in percent: by project and user. */
  offered: new Map<string, number>(),
  rights: new Map<number, { id: number; name: string; owner_name: string; profit: number }[]>(),
}))

function linesOf(c: Context, project: string) {
  const { lines } = ledgers(c)
  if (!lines.has(project)) lines.set(project, firstLines())
  return lines.get(project)!
}

const sumOf = (lines: Line[], type: 1 | -1) =>
  sum(lines.filter((line) => line.type === type).map(({ income }) => fen(income)))

/** Each month's bill, the newest first; it begins with what the one before left. */
export function billsOf(c: Context, project: string) {
  const lines = linesOf(c, project).toSorted((a, b) => a.add_time.localeCompare(b.add_time))
  const months = [...new Set(lines.map(({ add_time }) => monthOf(add_time)))]
  let rest = 0
  return months
    .map((month) => {
      const own = lines.filter(({ add_time }) => monthOf(add_time) === month)
      const [came, went, before] = [sumOf(own, 1), sumOf(own, -1), rest]
      rest += came - went
      return {
        info: {
          id: month.replace('-', ''),
          mon_date: month,
          prior_residue_money: yuan(before),
          in_money: yuan(came),
          expense_money: yuan(went),
          this_residue_money: yuan(rest),
        },
        lines: own,
      }
    })
    .toReversed()
}

export const addLine = (c: Context, project: string, line: Omit<Line, 'add_time'>) =>
  void linesOf(c, project).push({ ...line, add_time: timeText(Date.now()) })

/** How a project's income is divided at first. */
export const rightsOf = (c: Context, project: Project) => {
  const { rights } = ledgers(c)
  if (!rights.has(project.id))
    rights.set(project.id, [
      { id: project.id * 10 + 1, name: '核心收益权', owner_name: '核心发起人', profit: 60 },
      { id: project.id * 10 + 2, name: '参与收益权', owner_name: '参与人', profit: 10 },
      { id: project.id * 10 + 3, name: '投资收益权', owner_name: '投资人', profit: 30 },
    ])
  return rights.get(project.id)!
}

interface Application {
  id: number
  userId: string
  project: Project
  /** -1 waits, 1 is completed, -2 void. */
  status: number
}

/** Who has applied to start projects: the sandbox's reviewers approve at once. */
export const initiators = part(() => ({ approved: new Set<string>() }))

/** Who would invest in what. The demo user has done so before. */
const applications = part(() => ({ list: undefined as Application[] | undefined }))
export function applicationsOf(c: Context): Application[] {
  const own = applications(c)
  own.list ??= [
    [5004, -1],
    [5009, -1],
    [5006, 1],
    [5012, -2],
  ].map(([project, status], at) => ({
    id: 300 + at,
    userId: newUser('13800138000').id,
    project: projectOf(c, project),
    status: status!,
  }))
  return own.list
}

/** So many months in which the project has earned something. */
export const incomeMonths = Array.from({ length: 18 }, (_, at) => {
  const total = 1280 + ((at * 37) % 11) * 145.5
  return { mon_date: monthOf(daysAgo(30 * (at + 1))), total_income: total.toFixed(2) }
})
