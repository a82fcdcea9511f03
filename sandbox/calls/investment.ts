/*
 * Handles the calls about shared projects: creating and editing them, rights, invitations,
 * applications, bills, income and the transfer of shares. An operation gets the request context
 * and the data asked, and on success answers with data through routerOk or with a message through
 * done. Edits of a project, its rights, invitations and settings go through ownProject, which
 * admits its initiator alone. Applications go through applied, which throws on a bad form before
 * anything is recorded. Switches, settings and offered shares live in ledgers(c) under keys from
 * keyOf, where later reads find them.
 */
import type { Context } from 'hono'
import {
  addLine,
  applicationsOf,
  billsOf,
  identities,
  incomeMonths,
  initiators,
  ledgers,
  rightsOf,
} from '../investments.ts'
import type { Operations } from '../modules.ts'
import { fen, sum, yuan } from '../orders/money.ts'
import { picture } from '../pictures.ts'
import {
  addProject,
  inviteUser,
  isInitiator,
  listRecord,
  projectOf,
  promisedShares,
  type Project,
} from '../projects.ts'
import { found, Refusal } from '../refusal.ts'
import { refuse, routerOk, routerPage } from '../reply.ts'
import { userById, userByPhone, userOf } from '../session.ts'
import { labels } from '../tenant/projects.ts'
import { daysAgo } from '../tenant/time.ts'
import { newUser } from '../tenant/users.ts'

interface OfProject {
  project_id?: string | number
}
type Setting = OfProject & { setting_name?: string; val?: string }

const done = (c: Context, msg: string, data: unknown = null) => c.json({ code: 0, data, msg })
/**
 * Project 12 and the name invite give the key '12 invite'. A numeric and a textual id give the
 * same key, so a value saved with one can be read with the other.
 */
const keyOf = ({ project_id }: OfProject, name: string) => `${project_id} ${name}`

/** Whatever speaks of a refusal is refused. */
const applied = (c: Context, asked: object, wanted: string[]) => {
  const given = asked as Record<string, unknown>
  // Falsy values count as missing, so 0 and the empty string are refused as well. The check after
  // this one reads every value sent, not just the wanted ones.
  if (wanted.some((name) => !given[name])) throw new Refusal('请填写完整的申请信息')
  if (Object.values(given).some((value) => String(value).includes('驳回')))
    throw new Refusal('申请未通过，请修改后再提交')
  return done(c, '申请已提交，请等待审核')
}

const people = ['陈小满', '林知夏', '周以安', '沈清和', '许言']
const changes = Array.from({ length: 19 }, (_, at) => {
  // The second person sits two places further on, so nobody deals with themselves. Row 3 pairs the
  // fourth person with the first, as a sale with action -1 and a share of 2, 13 days back.
  const [name, other] = [people[at % 5]!, people[(at + 2) % 5]!]
  const isSold = at % 3 === 0
  return {
    id: 900 + at,
    userInfo: { headimage: picture('avatar', name), user_name: name },
    action: at % 4 === 3 ? -1 : 1,
    share_profit: ((at % 5) + 1) / 2,
    share_type: isSold ? 2 : 1,
    shareUserInfo: isSold ? { user_name: other } : null,
    msg: isSold ? '协商转让' : '按贡献划拨',
    add_time: daysAgo(at * 4 + 1),
  }
})
/**
 * The keys are equity ids as text. The second list reuses rows 3 to 6 of the first; an id without
 * an entry is answered with an empty list.
 */
const changesOf = { '1': changes, '2': changes.slice(3, 7), '3': [] } as Record<string, typeof changes>

const offers = [
  {
    name: '沈清和',
    position: '产品设计师',
    company: '半山设计',
    right: '核心收益权',
    of: 40,
    share: 2,
    sum: 12000,
  },
  { name: '许言', position: '', company: '南岸咖啡', right: '参与收益权', of: 30, share: 0.5, sum: 2800 },
]

const turned = (name: string) => (c: Context, asked: OfProject & { open?: number }) => {
  // Comes before the write, so a user who is not the initiator changes no switch.
  ownProject(c, asked)
  ledgers(c).switches.set(keyOf(asked, name), Number(asked.open))
  return done(c, Number(asked.open) ? '已开启' : '已关闭')
}
/**
 * A switch that has never been set counts as on. The ?? keeps a stored 0, which || would turn back
 * into 1.
 */
const standing = (name: string) => (c: Context, asked: OfProject) =>
  routerOk(c, { value: ledgers(c).switches.get(keyOf(asked, name)) ?? 1 })

/** What a project offers investors until its initiator says otherwise. */
const firstTerms = ({ end_budget }: Project) =>
  JSON.stringify({
    min: '5',
    max: '5',
    people_num: '8',
    money: String(end_budget),
    msg: '资金用于场地的装修和设备。',
  })

const signedIn = (c: Context) => found(userOf(c), '请先登录')
/**
 * Checks and fetches in one step. It throws for a user who is not the initiator, so callers must
 * run it before they write.
 */
function ownProject(c: Context, { project_id }: OfProject) {
  const project = projectOf(c, project_id)
  if (!isInitiator(project, signedIn(c).id)) throw new Refusal('只有发起人可以修改项目')
  return project
}

interface Invited {
  invite_user_id?: string
  equity_profit?: string
}

export const operations: Operations = {
  course: {
    'project.getLabelList': (c) => routerOk(c, { list: labels }),
    'project.createProject': (c, asked: { project_name?: string }) => {
      if (!asked.project_name || asked.project_name.includes('驳回')) return refuse(c, '项目名称未通过审核')
      const { id } = addProject(c, signedIn(c), asked)
      return done(c, '创建成功', { new_id: id })
    },
    'project.editProject': (c, asked: OfProject & { achievement?: string }) => {
      ownProject(c, asked).achievement = asked.achievement ?? ''
      return done(c, '保存成功')
    },
    'project.getProjectEquity': (c, { project_id }: OfProject) =>
      routerOk(c, { list: rightsOf(c, projectOf(c, project_id)) }),
    'project.editEquity': (c, asked: OfProject & { postVal?: string }) => {
      const own = rightsOf(c, ownProject(c, asked))
      const rows = JSON.parse(asked.postVal ?? '[]') as { id: number; name: string; profit: string }[]
      // The sum is in hundredths of a percent, so 10,000 stands for 100%: rows of 33.33, 33.33 and
      // 33.34 just pass. The check runs before the first row is changed.
      if (sum(rows.map(({ profit }) => fen(profit))) > 10_000) return refuse(c, '比例相加不能大于100%')
      for (const { id, name, profit } of rows)
        Object.assign(
          found(
            own.find((one) => one.id === id),
            '收益权不存在',
          ),
          { name, profit: Number(profit) },
        )
      return done(c, '保存成功')
    },
    'project.checkUserExist': (c, { phone = '' }: { phone?: string }) =>
      routerOk(
        c,
        phone.split(',').map((one) => {
          // Whoever has a number of the neighbourhood is a user; those that end in 0000 are closed.
          const user = userByPhone(c, one) ?? (/^13[89]\d{8}$/.test(one) ? newUser(one) : undefined)
          return {
            phone: one,
            exist: user ? 1 : 0,
            status: user && !one.endsWith('0000') ? 1 : 0,
            userInfo: { id: user?.id },
          }
        }),
      ),
    'project.inviteUser': (c, asked: OfProject & { invite_user_list?: string }) => {
      const project = ownProject(c, asked)
      const invited = JSON.parse(asked.invite_user_list ?? '[]') as Invited[]
      // Shares already promised to people in this request are left out, since the new figure takes
      // the place of the old. With A at 3 and B at 6, asking 4 for A makes 400 + 600 = 1000, which
      // passes; counting A's old share too would give 1300. Ids are compared as text because the
      // parsed JSON may hold numbers.
      const others = promisedShares(c, project).filter(
        ({ userId }) => !invited.some(({ invite_user_id }) => String(invite_user_id) === userId),
      )
      if (sum([...invited, ...others].map(({ equity_profit }) => fen(equity_profit))) > 1000)
        return refuse(c, '所有人比例相加不能大于10%')
      for (const { invite_user_id = '', equity_profit } of invited)
        inviteUser(c, project, invite_user_id, Number(equity_profit), signedIn(c).nickName)
      return done(c, invited.length ? '邀请已发出' : '已提交审核')
    },
    'project.projectStarter': (c, asked) => {
      const { id } = signedIn(c)
      const reply = applied(c, asked, ['industry_ids', 'industry_info', 'explain', 'certification_image'])
      // Approval is noted after applied has let the form through; a refused form throws first and
      // adds nobody.
      initiators(c).approved.add(id)
      return reply
    },
    'project.applyActorEquity': (c) => routerOk(c, { list: identities }),
    'project.applyActor': (c, asked) =>
      applied(c, asked, ['project_id', 'equity_id', 'type', 'msg', 'linkman', 'phone']),

    'project.investorApply': (c, asked: OfProject) => {
      // Runs first, so an incomplete form adds nothing to the list. A new application goes to the
      // front with status -1, which getSpecialUserList shows as awaiting approval.
      const reply = applied(c, asked, ['project_id', 'real_name', 'phone'])
      const list = applicationsOf(c)
      const project = projectOf(c, asked.project_id)
      list.unshift({ id: 300 + list.length, userId: signedIn(c).id, project, status: -1 })
      return reply
    },
    'project.getSpecialUserList': (c, asked: { user_id?: string; status?: number; page?: number }) => {
      const own = applicationsOf(c).filter(
        ({ userId, status }) => userId === userOf(c)?.id && status === Number(asked.status),
      )
      // The count is taken before paging, so it covers the user's matches beyond the 15 on this
      // page.
      return routerOk(c, {
        count: own.length,
        list: routerPage(own, { page: asked.page, limit: 15 }).map(({ id, project, status }) => ({
          id,
          status_txt: status === 1 ? '已完成' : status === -1 ? '等待审核' : '已作废',
          projectInfo: listRecord(project),
        })),
      })
    },

    'project.findProjectInvestConfig': standing('invest'),
    'project.editInvestConfig': turned('invest'),
    'project.findProjectGiftConfi': standing('gift'),
    'project.editGiftConfig': turned('gift'),
    'project.getSettingChildVal': (c, asked: Setting) => {
      const { setting_name = '' } = asked
      // Just open_invest has first terms; other settings start as an empty string. A saved value
      // wins even when it is empty, because ?? passes over null and undefined alone.
      const first = setting_name === 'open_invest' ? firstTerms(projectOf(c, asked.project_id)) : ''
      const val = ledgers(c).settings.get(keyOf(asked, setting_name)) ?? first
      return done(c, '', { val })
    },
    'project.editSettingChildVal': (c, asked: Setting) => {
      ownProject(c, asked)
      ledgers(c).settings.set(keyOf(asked, asked.setting_name ?? ''), asked.val ?? '')
      return done(c, '保存成功')
    },

    'project.projectShareList': (
      c,
      asked: OfProject & { equity_id?: string; page?: number; limit?: number },
    ) => {
      const list = changesOf[String(asked.equity_id)] ?? []
      return routerOk(c, { count: list.length, list: routerPage(list, asked) })
    },

    'project.getBillList': (c, { project_id }: OfProject) =>
      routerOk(c, { list: billsOf(c, String(project_id)).map(({ info }) => info) }),
    'project.getBillByMon': (c, { project_id, id }: OfProject & { id?: string }) => {
      const { info, lines } = found(
        billsOf(c, String(project_id)).find(({ info }) => info.id === String(id)),
        '没有这个月的账单',
      )
      // Type 1 marks spending and -1 income, the same signs addExpenditure stores.
      const linesOf = (wanted: number) =>
        lines
          .filter(({ type }) => type === wanted)
          .map(({ who, info, income, add_time }) => ({
            userInfo: { user_name: who },
            info,
            income,
            add_time,
          }))
      return routerOk(c, { info, expenseList: linesOf(1), incomeList: linesOf(-1) })
    },
    'project.addExpenditure': (
      c,
      asked: OfProject & { ex_user_id?: string; type?: string; info?: string; income?: string },
    ) => {
      const income = Number(asked.income)
      // Written as a negation so that NaN, from a missing or unreadable amount, is refused along
      // with zero and negative amounts.
      if (!(income > 0)) return refuse(c, '金额有误')
      addLine(c, String(asked.project_id), {
        type: asked.type === '-1' ? -1 : 1,
        who: userById(c, String(asked.ex_user_id))?.nickName ?? '项目成员',
        info: asked.info ?? '',
        income,
      })
      return done(c, '账单已添加')
    },
    'project.getIncomeList': (c, asked: { page?: number; limit?: number }) =>
      routerOk(c, {
        count: incomeMonths.length,
        list: routerPage(incomeMonths, asked),
        total_income: '36280.50',
      }),
    'project.incomeByMon': (c, { mon_date }: { mon_date?: string }) => {
      const total = fen(incomeMonths.find((one) => one.mon_date === mon_date)?.total_income)
      // The second part is what remains after the first, so rounding loses nothing: 1001 fen
      // become 601 and 400.
      const first = Math.round(total * 0.6)
      return routerOk(
        c,
        [first, total - first].map((income, at) => ({
          income_user_info: { user_name: people[at] },
          income_type_txt: at ? '参与收益' : '核心收益',
          income: yuan(income).toFixed(2),
          add_time: `${mon_date}-28`,
        })),
      )
    },

    'project.getProjectStock': (c) =>
      routerOk(c, {
        list: offers.map(({ name, position, company, right, of, share, sum }, at) => ({
          id: 700 + at,
          headimage: picture('avatar', name),
          user_name: name,
          position,
          company,
          equityInfo: { name: right, profit: of },
          equity_profit: share,
          moeny: sum,
          add_time: daysAgo(at * 6 + 2).slice(0, 10),
        })),
      }),
    'project.userApplyTransformStock': (
      c,
      asked: OfProject & { user_id?: string; name?: string; phone?: string },
    ) => {
      const own = projectOf(c, asked.project_id).members.filter(({ person }) => person.id === asked.user_id)
      // If a user is listed more than once among the members, the largest share counts; someone
      // who is not a member has 0.
      const owned = own.reduce((most, { equity_profit }) => most + equity_profit, 0)
      const { offered } = ledgers(c)
      const key = keyOf(asked, String(asked.user_id))
      const underReview = offered.get(key) ?? 0
      // The share to hand over comes in phone, and shares offered earlier count against the
      // holding. With 5 owned and 2 under review, asking 4 compares 600 with 500 and is refused,
      // naming 3% as the most.
      if (fen(asked.phone) + fen(underReview) > fen(owned))
        throw new Refusal(`最多可转让 ${yuan(fen(owned) - fen(underReview))}%`)
      const reply = applied(c, asked, ['project_id', 'name', 'phone'])
      // Stored after applied, which may throw, so a refused form uses up none of the holding.
      // Requests add up: 2 under review and 1 more make 3.
      offered.set(key, yuan(fen(underReview) + fen(asked.phone)))
      return reply
    },
  },
}
