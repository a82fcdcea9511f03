import type { Context } from 'hono'
import { picture } from './pictures.ts'
import { found } from './refusal.ts'
import { districts, founders, impressions, industries, labels, seeds } from './tenant/projects.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

interface Person {
  id: string
  user_name: string
  headimage: string
  position: string
  company: string
  phone: string
}

interface Member {
  person: Person
  /** 1 core partner, 2 initiator, 3 investor. */
  in_project: number
  equity_profit: number
}

export interface Project {
  id: number
  project_name: string
  certifi_status: number
  action_status: number
  industry_ids: number[]
  label_ids: number[]
  bg_budget: number
  end_budget: number
  nature: number
  is_prove: number
  expect_info: string
  target: string
  target_image: string[]
  qualify_image: string[]
  budget: string
  achievement: string
  members: Member[]
  evaluations: string[]
  discussing: number
  joining: number
  add_time: string
}

export interface Invitation {
  id: number
  project: Project
  /** Who is asked. */
  userId: string
  equity_profit: number
  by: string
  add_time: string
}

export const personOf = ({ id, nickName, headimgUrl, phone }: User): Person => ({
  id,
  user_name: nickName,
  headimage: headimgUrl,
  position: nickName === '陈小满' ? '社区营造者' : '',
  company: nickName === '陈小满' ? '木棉里生活' : '',
  phone,
})

const people: Person[] = founders.map(({ name, position, company }, at) => {
  const { id, phone } = newUser(`1390020000${at}`)
  return { id, phone, position, company, user_name: name, headimage: picture('avatar', name) }
})
const demo = personOf(newUser('13800138000'))
/** Has been asked to found a project. */
const invited = newUser('13800138006')

const budgetOf = (total: number) =>
  JSON.stringify([
    { name: '场地', money: String(total * 0.4) },
    { name: '设备与材料', money: String(total * 0.45) },
    { name: '开放日', money: String(total * 0.15) },
  ])

function projectAt(at: number): Project {
  const [name, drawing, industry, target] = seeds[at % seeds.length]!
  const again = at >= seeds.length
  const own = at < 3
  const initiator = own ? demo : people[at % people.length]!
  const partner = people[(at + 1) % people.length]!
  const total = (8 + ((at * 7) % 23)) * 5000
  const [thing, tone] = drawing.split('.')
  return {
    id: 5001 + at,
    project_name: again ? `${name}·${districts[at % 2]}` : name,
    certifi_status: at % 5 === 4 ? -1 : at % 3 === 1 ? 2 : 1,
    action_status: 1 + (Math.floor(at / 3) % 3),
    industry_ids: [industry, ...(at % 4 === 0 ? [(industry % industries.length) + 1] : [])],
    label_ids: [1 + (at % labels.length), 1 + ((at + 2) % labels.length)],
    bg_budget: total * 0.8,
    end_budget: total,
    nature: at % 4 === 2 ? 2 : 1,
    is_prove: at % 3 ? 1 : 0,
    expect_info: `${target}${at % 2 ? '我们希望你每周能来半天，会不会手艺都不要紧，愿意学就好。加入后先跟着走一个月，觉得合适再谈份额；账目每月公布，谁都可以问。' : '欢迎有空的街坊一起来。'}`,
    target,
    // The service writes "null" where there is none.
    target_image:
      at % 9 === 8
        ? []
        : [
            picture(thing!, tone!),
            picture(thing!, tone!, { view: 'home' }),
            picture(thing!, tone!, { view: 'pair' }),
          ],
    qualify_image: [picture('front', name, { w: 900, h: 600 })],
    budget: budgetOf(total),
    achievement: own ? '已办过两次开放日，来了六十多位街坊。' : '',
    members: [
      { person: initiator, in_project: 2, equity_profit: 40 },
      { person: partner, in_project: 1, equity_profit: 4 },
      ...(at > 2 && at < 7 ? [{ person: demo, in_project: at % 2 ? 1 : 3, equity_profit: 2 }] : []),
    ],
    evaluations: at % 4 === 3 ? [] : impressions.slice(at % 3),
    discussing: (at * 13) % 90,
    joining: (at * 5) % 17,
    add_time: daysAgo(at * 9 + 2),
  }
}

export const projects = part(() => {
  const list = Array.from({ length: 40 }, (_, at) => projectAt(at))
  const asked = (at: number): Invitation => ({
    id: 800 + at,
    project: list[at]!,
    userId: invited.id,
    equity_profit: 2 + at,
    by: list[at]!.members[0]!.person.user_name,
    add_time: daysAgo(at + 1),
  })
  return {
    list,
    invitations: [asked(0), asked(3)],
    news: new Map<number, { id: number; add_user_name: string; cate_name: string; info: string }[]>(),
  }
})

export const projectOf = (c: Context, id: unknown) =>
  found(
    projects(c).list.find((one) => one.id === Number(id)),
    '项目不存在',
  )

const listed = (text: string | undefined) => (text ?? '').split(',').filter(Boolean)

export interface Basics {
  project_name?: string
  industry_ids?: string
  label_ids?: string
  bg_budget?: string
  end_budget?: string
  nature?: string
  expect_info?: string
  qualify_image?: string
}

/** Writes what the first step of a project sends. */
export const describe = (project: Project, basics: Basics) =>
  void Object.assign(project, {
    project_name: basics.project_name ?? project.project_name,
    industry_ids: listed(basics.industry_ids).map(Number),
    label_ids: listed(basics.label_ids).map(Number),
    bg_budget: Number(basics.bg_budget),
    end_budget: Number(basics.end_budget),
    nature: Number(basics.nature),
    expect_info: basics.expect_info ?? '',
    qualify_image: listed(basics.qualify_image),
  })

/** A project that a user begins; it waits for its review. */
export function addProject(c: Context, user: User, basics: Basics): Project {
  const { list } = projects(c)
  const project: Project = {
    ...projectAt(0),
    id: 5001 + list.length,
    certifi_status: -1,
    target: '',
    target_image: [],
    budget: '',
    achievement: '',
    members: [{ person: personOf(user), in_project: 2, equity_profit: 40 }],
    evaluations: [],
    discussing: 0,
    joining: 0,
    add_time: timeText(Date.now()),
  }
  describe(project, basics)
  list.unshift(project)
  return project
}

/** Asks a user to found a project with a share. Whoever is asked again, or takes part already, is asked once. */
export function inviteUser(c: Context, project: Project, userId: string, equity_profit: number, by: string) {
  const { invitations } = projects(c)
  const asked = invitations.find((one) => one.project === project && one.userId === userId)
  if (asked) asked.equity_profit = equity_profit
  if (asked || isMember(project, userId)) return
  invitations.push({
    id: 1 + Math.max(900, ...invitations.map(({ id }) => id)),
    project,
    userId,
    equity_profit,
    by,
    add_time: timeText(Date.now()),
  })
}

/** The founders' shares, and those that are offered. */
export const promisedShares = (c: Context, project: Project) => [
  ...project.members
    .filter(({ in_project }) => in_project === 1)
    .map(({ person, equity_profit }) => ({ userId: person.id, equity_profit })),
  ...projects(c).invitations.filter((one) => one.project === project),
]

export const isInitiator = ({ members }: Project, userId?: string) =>
  members.some(({ person, in_project }) => in_project === 2 && person.id === userId)

export const isMember = ({ members }: Project, userId?: string) =>
  members.some(({ person }) => person.id === userId)

const stages: Record<number, string> = { 1: '筹备中', 2: '筹备完成', [-1]: '未开始筹备' }
const phases = ['', '初创期', '发展期', '成熟期']

/** What lists and the project itself have in common. */
function shared(project: Project) {
  const { industry_ids, label_ids, members, evaluations, target, target_image } = project
  const { id, project_name, certifi_status, action_status, bg_budget, end_budget, nature, is_prove } = project
  return {
    id,
    project_name,
    certifi_status,
    certifi_status_txt: stages[certifi_status],
    action_status,
    action_status_txt: phases[action_status],
    industry_id_list: industries.filter((one) => industry_ids.includes(one.id)),
    label_list: labels.filter((one) => label_ids.includes(one.id)),
    bg_budget,
    end_budget,
    nature,
    is_prove,
    expect_info: project.expect_info,
    target_list: { info: target, image: target_image.length ? JSON.stringify(target_image) : 'null' },
    userCount: members.length,
    evaluateList: evaluations.map((msg) => ({ msg })),
    create_user_info: members[0]!.person,
    introduce: target,
    status_txt: stages[certifi_status],
  }
}

export const listRecord = (project: Project) => ({
  ...shared(project),
  budget_list: JSON.parse(project.budget || '[]') as { name: string; money: string }[],
  kernelMemberList: project.members.filter(({ in_project }) => in_project < 3).map(({ person }) => person),
  discussion_count: project.discussing,
  proba_join_count: project.joining,
})

export const wholeRecord = (c: Context, project: Project) => ({
  ...shared(project),
  budget: project.budget,
  qualify_image_list: project.qualify_image,
  discussUserCount: project.discussing,
  participationUserCount: project.joining,
  // Whoever hasn't answered yet.
  invite_user_list: JSON.stringify(
    projects(c)
      .invitations.filter((one) => one.project === project)
      .map(({ userId, equity_profit }) => ({ invite_user_id: userId, equity_profit })),
  ),
})

const roles = [
  [2, '发起人'],
  [1, '核心创始人'],
  [3, '投资人'],
] as const

/** The members by their role, as the service groups them. */
export const groupsOf = ({ id, members }: Project, inProject?: number) =>
  roles
    .filter(([role]) => !inProject || role === inProject)
    .map(([role, name]) => ({ role, name, own: members.filter((one) => one.in_project === role) }))
    .filter(({ own }) => own.length)
    .map(({ role, name, own }) => ({
      id: id * 10 + role,
      name,
      profit: role === 2 ? 60 : role === 1 ? 10 : 30,
      userList: own.map(({ person, equity_profit }, at) => ({
        id: id * 100 + role * 10 + at,
        user_id: person.id,
        user_name: person.user_name,
        userInfo: person,
        is_affirm_profit: at ? 0 : 1,
        equity_profit,
      })),
    }))
