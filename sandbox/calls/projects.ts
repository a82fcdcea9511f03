/*
 * Plays a course backend's project calls, keeping changes in the state that projects(c) returns.
 * Each operation receives the context and the request's fields, resolves the project through
 * projectOf, and replies through routerOk, done or refuse. Edits go through ownProject, which
 * admits initiators only, and both invitation answers go through answered, which uses the
 * invitation up. News is made on first access, so reads and writes must share newsOf. Lists are
 * filtered and sorted before they are cut into pages, which lets their count cover every match.
 * Two fixed fund answers are registered as plain routes.
 */
import type { Context } from 'hono'
import { initiators } from '../investments.ts'
import type { Calls, Operations } from '../modules.ts'
import {
  describe,
  groupsOf,
  isInitiator,
  isMember,
  listRecord,
  personOf,
  projectOf,
  projects,
  wholeRecord,
  type Basics,
  type Project,
} from '../projects.ts'
import { found, Refusal } from '../refusal.ts'
import { refuse, routerOk, routerPage } from '../reply.ts'
import { userOf } from '../session.ts'
import { industries } from '../tenant/projects.ts'
import { isDemo } from '../tenant/users.ts'

interface OfProject {
  project_id?: string | number
}
interface Paged {
  page?: number | string
  limit?: number | string
}
/**
 * Filters of the project list. They may arrive as numbers or as texts, and an absent one restricts
 * nothing.
 */
interface ListAsked extends Paged {
  certifi_status?: number | string
  action_status?: number | string
  industry_id?: number | string
  max_people?: string
  bg_date?: string
  end_date?: string
  sort?: string
  orderBy?: string
  user_id?: string
  c_user_id?: string
  m_user_id?: string
}

const done = (c: Context, msg: string, data: unknown = null) => c.json({ code: 0, data, msg })
const signedIn = (c: Context) => found(userOf(c), '请先登录')

/** "2027-1-5" as the dates of records stand. */
const day = (text: string) =>
  text
    .split('-')
    .map((part) => part.padStart(2, '0'))
    .join('-')

/**
 * A project passes when every filter that was given holds. For the numeric ones, absent, "", "0"
 * and text that is no number all turn falsy under Number and so switch the filter off. max_people
 * "5" keeps projects with five members or fewer. Dates are compared as text, both ends included,
 * which is why day pads them: unpadded, "2027-1-5" would sort after "2027-01-20".
 */
function matches(project: Project, asked: ListAsked) {
  const { certifi_status, action_status, industry_id, max_people, bg_date, end_date } = asked
  // The first ten characters are the date alone. With the time left on, projects added during the
  // day of end_date would compare as later and drop out.
  const added = project.add_time.slice(0, 10)
  return (
    (!Number(certifi_status) || project.certifi_status === Number(certifi_status)) &&
    (!Number(action_status) || project.action_status === Number(action_status)) &&
    (!Number(industry_id) || project.industry_ids.includes(Number(industry_id))) &&
    (!Number(max_people) || project.members.length <= Number(max_people)) &&
    (!bg_date || added >= day(bg_date)) &&
    (!end_date || added <= day(end_date)) &&
    (!asked.user_id || isMember(project, asked.user_id)) &&
    (!asked.c_user_id || isInitiator(project, asked.c_user_id)) &&
    (!asked.m_user_id || isFunded(project, asked.m_user_id))
  )
}

/**
 * Only a membership whose in_project is 3 counts here, so someone in the project in another role
 * is not matched.
 */
const isFunded = ({ members }: Project, userId: string) =>
  members.some(({ person, in_project }) => in_project === 3 && person.id === userId)

/**
 * Without a sort the list comes back as it is; otherwise toSorted makes a new array. "host"
 * compares discussing, and any other value compares add_time. The direction applies to that
 * comparison only, so ties go by ascending id either way and pages stay stable. With desc, values
 * 3 and 5 give -1 * (3 - 5) = 2, which puts the 5 first.
 */
function sorted(list: Project[], { sort, orderBy }: ListAsked) {
  if (!sort) return list
  const way = orderBy === 'desc' ? -1 : 1
  return list.toSorted(
    (a, b) =>
      way * (sort === 'host' ? a.discussing - b.discussing : a.add_time.localeCompare(b.add_time)) ||
      a.id - b.id,
  )
}

/**
 * Gate for every edit by an initiator: the project is looked up first, then the user, and a user
 * who is no initiator is refused before the caller changes anything.
 */
const ownProject = (c: Context, { project_id }: OfProject) => {
  const project = projectOf(c, project_id)
  if (!isInitiator(project, signedIn(c).id)) throw new Refusal('只有发起人可以修改项目')
  return project
}

/**
 * Ids are the position plus one, 1 to 4. The order must match the four texts in firstNews, since
 * both are picked by the same index.
 */
const newsCategories = ['进展', '招募', '活动', '财务'].map((cate_name, at) => ({ id: at + 1, cate_name }))

/**
 * Starting news depends on the id alone: a remainder of 6 after division by 7 gives none, 5001
 * gives eighteen, others three. Item ids are the project id times 100 plus the position, so 5001
 * gets 500100 to 500117. The author is the first member, so a project with news needs at least
 * one.
 */
const firstNews = (project: Project) =>
  project.id % 7 === 6
    ? []
    : Array.from({ length: project.id === 5001 ? 18 : 3 }, (_, at) => ({
        id: project.id * 100 + at,
        add_user_name: project.members[0]!.person.user_name,
        cate_name: newsCategories[at % 4]!.cate_name,
        info: [
          '场地谈妥了，下周签约。',
          '还差一位会记账的伙伴。',
          '周六下午开放日，欢迎来坐坐。',
          '上个月的账目已经公布。',
        ][at % 4]!,
      }))

/**
 * Fills the map on first access and then returns the stored array itself, not a copy. Callers that
 * unshift onto it therefore change what later requests see.
 */
function newsOf(c: Context, project: Project) {
  const { news } = projects(c)
  if (!news.has(project.id)) news.set(project.id, firstNews(project))
  return news.get(project.id)!
}

/** Takes an invitation out, once. */
function answered(c: Context, id: unknown) {
  const { invitations } = projects(c)
  const user = signedIn(c)
  // The id must match and the invitation must be addressed to the current user, so nobody can
  // answer for someone else. An invitation already answered is no longer in the list and ends in
  // the same refusal as an unknown id.
  const at = invitations.findIndex((one) => one.id === Number(id) && one.userId === user.id)
  if (at < 0) throw new Refusal('邀请已处理')
  return { user, invitation: invitations.splice(at, 1)[0]! }
}

export const operations: Operations = {
  course: {
    'project.userRegister': (c) => done(c, '同步成功'),
    'project.getIndustryList': (c) => routerOk(c, { list: industries }),

    // Projects
    'project.projectList': (c, asked: ListAsked) => {
      // Filtered and sorted in full before paging. The count is thus the number of all matches,
      // and listRecord runs only for the page that is sent.
      const list = sorted(
        projects(c).list.filter((one) => matches(one, asked)),
        asked,
      )
      return routerOk(c, { count: list.length, list: routerPage(list, asked).map(listRecord) })
    },
    'project.projectInfo': (c, { project_id }: OfProject) =>
      routerOk(c, { info: wholeRecord(c, projectOf(c, project_id)) }),
    'project.findUserProjectInfo': (c, { project_id }: OfProject) =>
      isMember(projectOf(c, project_id), userOf(c)?.id) ? routerOk(c) : refuse(c, '您还没有加入该项目', -1),
    'project.budgetInfo': (c, { project_id }: OfProject) =>
      routerOk(c, { list: JSON.parse(projectOf(c, project_id).budget || '[]') as unknown }),
    'project.projectUserList': (c, { project_id, in_project }: OfProject & { in_project?: number }) => {
      // Number turns a missing in_project into NaN before groupsOf gets it.
      const list = groupsOf(projectOf(c, project_id), Number(in_project))
      return routerOk(c, { count: list.length, list })
    },
    'project.createProjectSecond': (
      c,
      asked: OfProject & Basics & Partial<Record<'target' | 'target_image' | 'budget', string>>,
    ) => {
      // Ownership and the content check both come before the first write, so a refused request
      // leaves the project as it was.
      const project = ownProject(c, asked)
      if (Object.values(asked).some((value) => String(value).includes('驳回')))
        return refuse(c, '内容未通过审核', -1)
      // The form is saved in two halves, and the presence of project_name tells which one was
      // sent. Even an empty name selects the basics.
      if (asked.project_name !== undefined) describe(project, asked)
      else {
        // This half is replaced as a whole: a field left out is stored as empty rather than kept.
        // budgetInfo relies on its "[]" fallback to read such an empty budget.
        project.target = asked.target ?? ''
        // Images arrive as one comma-separated text. "a,,b" becomes two entries, and an empty text
        // becomes an empty list because the filter drops the blank that split leaves.
        project.target_image = (asked.target_image ?? '').split(',').filter(Boolean)
        project.budget = asked.budget ?? ''
      }
      return done(c, '保存成功')
    },

    // What people say of them
    'project.evaluateList': (c, { project_id, ...asked }: OfProject & Paged) => {
      // Evaluations are plain texts, newest first because addEvaluate puts them at the front. The
      // count is taken before paging.
      const { evaluations } = projectOf(c, project_id)
      const list = routerPage(evaluations, asked).map((msg) => ({ msg }))
      return routerOk(c, { count: evaluations.length, list })
    },
    'project.addEvaluate': (c, { project_id, msg = '' }: OfProject & { msg?: string }) => {
      // Refused before the project is looked up, so nothing is stored.
      if (msg.includes('广告')) return refuse(c, '内容含有敏感词', -1)
      projectOf(c, project_id).evaluations.unshift(msg)
      return done(c, '添加成功')
    },
    'project.dynamicList': (c, { project_id, ...asked }: OfProject & Paged) => {
      const list = newsOf(c, projectOf(c, project_id))
      return routerOk(c, { count: list.length, list: routerPage(list, asked) })
    },
    'project.getCateList': (c) => routerOk(c, { list: newsCategories }),
    'project.addProjectDynamic': (c, asked: OfProject & { info?: string; cate_id?: string }) => {
      // Initiator, category and author are all settled before the list changes. A missing cate_id
      // becomes NaN, which equals no category id.
      const project = ownProject(c, asked)
      const { cate_name } = found(
        newsCategories.find(({ id }) => id === Number(asked.cate_id)),
        '请选择动态类型',
      )
      const list = newsOf(c, project)
      const { nickName } = signedIn(c)
      // The offset of 50 keeps new ids clear of the starting ones, and the growing length keeps
      // them apart from each other. The first item added to 5001 gets 500100 + 50 + 18 = 500168.
      list.unshift({
        id: project.id * 100 + 50 + list.length,
        add_user_name: nickName,
        cate_name,
        info: asked.info ?? '',
      })
      return done(c, '添加成功')
    },

    // The user
    'project.getUserProjectNumber': (c) => {
      // Nobody signed in is no error here: each of the three counts is then 0. One project can
      // count in several of them.
      const user = userOf(c)
      const count = (belongs: (project: Project, id: string) => boolean) =>
        user ? projects(c).list.filter((one) => belongs(one, user.id)).length : 0
      return routerOk(c, {
        list: [
          { number: count(isMember), owner_name: '我参与的' },
          { number: count(isInitiator), owner_name: '我发起的' },
          { number: count(isFunded), owner_name: '我投资的' },
        ],
      })
    },
    'project.getUserApplyList': (c) => {
      // The demo user is approved for both roles. Others can be approved for role 2 only, through
      // the approved set of initiators, and role 3 stays 0 for them.
      const user = userOf(c)
      const isApproved = (role: number) =>
        user && (isDemo(user) || (role === 2 && initiators(c).approved.has(user.id)))
      return routerOk(c, {
        list: [2, 3].map((in_project) => {
          const approved = isApproved(in_project) ? 1 : 0
          return { in_project, applyStatus: approved, auditStatus: approved }
        }),
      })
    },
    'project.getInviteList': (c, asked: Paged & { invite_user_id?: string }) => {
      const user = userOf(c)
      // The invitation must belong to the session's user and that user must also be the one asked
      // for. A missing or foreign invite_user_id gives an empty list.
      const own = projects(c).invitations.filter(
        ({ userId }) => userId === user?.id && userId === asked.invite_user_id,
      )
      return routerOk(c, {
        count: own.length,
        list: routerPage(own, { limit: 15, ...asked }).map(
          ({ id, project, equity_profit, by, add_time }) => ({
            id,
            project_id: project.id,
            project_name: project.project_name,
            equity_name: '核心创始人',
            equity_profit: `${equity_profit}%`,
            invite_user_name: by,
            add_time,
          }),
        ),
      })
    },
    'project.consentInvite': (c, { id }: { id?: number }) => {
      // The invitation is taken out before the member is added, so repeating the call is refused
      // instead of adding the person twice.
      const { user, invitation } = answered(c, id)
      invitation.project.members.push({
        person: personOf(user),
        in_project: 1,
        equity_profit: invitation.equity_profit,
      })
      return done(c, '已接受邀请')
    },
    'project.rejectInvite': (c, { id }: { id?: number }) => {
      answered(c, id)
      return done(c, '已拒绝邀请')
    },
  },
}

const calls: Calls = (app) => {
  // Orders give to a fund for projects.
  app.get('/dis/admin/stakeholder', (c) => c.json({ msg: '', data: [{ tid: 71, name: '社区共创基金' }] }))
  // The pool in the path is not read, so every pool gets these same three entries.
  app.get('/dis/admin/stakeholder/logs/change/latest/:pool', (c) =>
    c.json({
      msg: '',
      data: [
        { uname: '林**', delta: '1.20' },
        { uname: '周**', delta: '0.68' },
        { uname: '陈**', delta: '2.45' },
      ],
    }),
  )
}
export default calls
