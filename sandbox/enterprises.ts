/*
 * Keeps the enterprises with their departments and staff, and handles registering one, certifying
 * it, joining it and managing its people. `registry(c)` holds the shared list and the counter for
 * new ids. No timer ends a review: a submission stores its outcome in `next`, and `enterprises(c)`
 * writes it into the record on the first read after it is due, so look-ups go through that
 * function. Membership is kept twice, as `enterpriseId` on the user and as an entry in `staff`,
 * and letting somebody in has to set both.
 */
import type { Context } from 'hono'
import { picture } from './pictures.ts'
import { found, Refusal } from './refusal.ts'
import { userById, userByPhone } from './session.ts'
import { firm, firmCodes, firmPhone, permissions } from './tenant/firm.ts'
import { id } from './tenant/ids.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

/** 0 under review, 1 approved, 2 rejected, 3 to be certified. */
type Audit = 0 | 1 | 2 | 3

/**
 * Leaves out the id and the review status because both are set here and not by the applicant.
 */
export type Registration = Partial<Omit<typeof firm, 'id' | 'auditStatus'>>

export interface Enterprise {
  id: string
  record: Registration & { id: string; auditStatus: Audit }
  /**
   * A user's id, not that of a staff entry; `adminOf` compares it with `userId`.
   */
  adminId: string
  /** What the review comes to, and when. */
  next?: { at: number; status: Audit }
  departments: Department[]
  staff: Employee[]
}

export interface Department {
  id: string
  enterpriseId: string
  deptName: string
  description: string
  level: number
  /**
   * Empty for the department at the top.
   */
  parentId: string
  permissionIds: string[]
}

export interface Employee {
  /**
   * Names this staff entry; the account behind it is `userId`.
   */
  id: string
  userId: string
  nickName: string
  headImgUrl: string
  phone: string
  /**
   * Stays empty while a request waits; `admit` fills it in.
   */
  deptId: string
  deptName: string
  positionName: string
  /** 0 waits for approval, 1 active, 2 rejected. */
  auditStatus: 0 | 1 | 2
}

/** How long a review takes. */
const review = 4000

/**
 * The ids of all child permissions in one flat list. Its order matters, because the departments
 * below take the first five or the first three.
 */
const allowed = permissions.flatMap(({ children }) => children.map((one) => one.id))

/**
 * Number 0 is the top department and has no parent; any other number hangs under it. Number 2, for
 * example, gets the id made from 6202 and the parent made from 6200.
 */
const department = (
  number: number,
  deptName: string,
  description: string,
  level: number,
  permissionIds: string[],
): Department => ({
  id: id('other', 6200 + number),
  enterpriseId: firm.id,
  deptName,
  description,
  level,
  parentId: number ? id('other', 6200) : '',
  permissionIds,
})

/**
 * Builds new objects on each call, so edits to one registry's departments don't reach another. The
 * ids come from fixed numbers and therefore agree between calls, which `staff` relies on.
 */
const departments = () => [
  department(0, '总经办', '公司日常管理与审批', 1, allowed),
  department(1, '采购部', '办公用品与节日礼品采购', 2, allowed.slice(0, 5)),
  department(2, '行政部', '茶歇、会务与员工关怀', 3, allowed.slice(0, 3)),
]

const names =
  '黄婉仪 何志强 罗雅文 邓家豪 谭淑芬 冯启明 郭美琪 萧伟杰 温可欣 叶子轩 邱嘉慧 莫俊熙 关佩珊 简文博'.split(
    ' ',
  )

/**
 * `rest` is spread last and so beats the defaults, even with an empty picture or another review
 * status.
 */
const employee = (
  number: number,
  { id: userId, phone }: User,
  nickName: string,
  rest: Partial<Employee>,
): Employee => ({
  id: id('other', 6300 + number),
  userId,
  nickName,
  headImgUrl: picture('avatar', nickName),
  phone,
  deptId: '',
  deptName: '',
  positionName: '',
  auditStatus: 1,
  ...rest,
})

/**
 * Four hand-made entries cover the states waiting, active, without a picture and rejected. The
 * names then fill up the list: indexes 0, 3, 6 and so on go to purchasing, the others to service.
 */
function staff(): Employee[] {
  const [office, purchase, service] = departments()
  const place = ({ id: deptId, deptName }: Department, positionName: string) => ({
    deptId,
    deptName,
    positionName,
  })
  return [
    employee(0, newUser('13800138031'), '周晓彤', {
      auditStatus: 0,
      deptName: '市场部',
      positionName: '活动策划',
    }),
    employee(1, newUser(firmPhone), '梁嘉明', place(office!, '总经理')),
    // Came without a picture.
    employee(2, newUser('13800138032'), '吴海珊', { ...place(purchase!, '采购专员'), headImgUrl: '' }),
    employee(3, newUser('13800138033'), '赵立行', { auditStatus: 2, deptName: '外部顾问' }),
    ...names.map((name, index) =>
      employee(
        4 + index,
        newUser(String(13800138040 + index)),
        name,
        place(index % 3 ? service! : purchase!, '职员'),
      ),
    ),
  ]
}

const registry = part(() => ({
  count: 0,
  enterprises: [
    { id: firm.id, record: firm, adminId: newUser(firmPhone).id, departments: departments(), staff: staff() },
  ] as Enterprise[],
}))

/**
 * Enterprises, staff entries and departments draw on one counter, so their new numbers can't
 * collide. The first one is 640,001.
 */
const newId = (c: Context) => id('other', 640_000 + ++registry(c).count)

/** The enterprises by now: reviews end by themselves. */
function enterprises(c: Context): Enterprise[] {
  const { enterprises: all } = registry(c)
  for (const one of all) {
    if (!one.next || Date.now() < one.next.at) continue
    // Replaces the record instead of changing it, because the first enterprise's record is the
    // imported `firm` object itself, which a write in place would alter for all its users.
    one.record = { ...one.record, auditStatus: one.next.status }
    delete one.next
  }
  return all
}

export const enterpriseOf = (c: Context, user: User) =>
  enterprises(c).find((one) => one.id === user.enterpriseId)

/** The one that the call is about, if the user belongs to it. */
export const ownEnterprise = (c: Context, user: User, asked?: string) =>
  found(
    [enterpriseOf(c, user)].find((one) => one && (asked === undefined || one.id === asked)),
    '您不属于该企业',
  )

/**
 * Enterprises still under review, rejected or not yet certified stay out of the search.
 */
export const findEnterprises = (c: Context, name: string) =>
  enterprises(c).filter(({ record }) => record.auditStatus === 1 && record.name?.includes(name))

/** 驳回 in a name has it rejected. */
const reviewed = (name: string | undefined, otherwise: Audit) => ({
  at: Date.now() + review,
  status: name?.includes('驳回') ? (2 as const) : otherwise,
})

/**
 * Tested for truthiness, so an empty text or a zero counts as not filled in.
 */
const required = ['logo', 'name', 'area', 'longitude', 'address', 'companyIndustry', 'registerPhone'] as const

/**
 * Serves a first application and a corrected one alike. Somebody who already belongs to an
 * enterprise can only send that one's id again.
 */
export function registerEnterprise(c: Context, user: User, sent: Registration & { id?: string }) {
  if (required.some((name) => !sent[name])) throw new Refusal('请完善企业资料')
  const former = enterpriseOf(c, user)
  if (former && former.id !== sent.id) throw new Refusal('您已加入企业，请勿重复申请')
  const own = former ?? {
    id: newId(c),
    adminId: user.id,
    departments: [],
    staff: [],
    record: { id: '', auditStatus: 0 },
  }
  // The id and the status come after the sent fields so that nothing in them can override either.
  // The status goes back to 0 with each submission.
  own.record = { ...own.record, ...sent, id: own.id, auditStatus: 0 }
  // Passing this review leads to 3 and not to approval; `certify` is the step that leads on to 1.
  own.next = reviewed(sent.name, 3)
  // A former enterprise is already in the list and was changed in place, so pushing it would enter
  // it twice.
  if (former) return
  registry(c).enterprises.push(own)
  user.enterpriseId = own.id
}

export interface Proof {
  id: string
  license: string
  legalPerson: string
  legalPersonCardFront: string
  legalPersonCardBack: string
}

/**
 * The second stage of the review. Here it is the legal person's name, not the firm's, that can
 * bring about a rejection.
 */
export function certify(c: Context, user: User, proof: Proof) {
  const own = ownEnterprise(c, user, proof.id)
  if (!proof.license || !proof.legalPersonCardFront || !proof.legalPersonCardBack)
    throw new Refusal('请上传证件照片')
  own.record = { ...own.record, legalPerson: proof.legalPerson, auditStatus: 0 }
  own.next = reviewed(proof.legalPerson, 1)
}

export const codesOf = (c: Context, user: User) => (enterpriseOf(c, user) ? firmCodes : [])

/**
 * Prefers the staff entry, then the user's account. A newly registered enterprise has no staff
 * yet, so its admin is found by the second way.
 */
export const adminOf = (c: Context, { adminId, staff }: Enterprise) => ({
  nickName: staff.find(({ userId }) => userId === adminId)?.nickName ?? userById(c, adminId)?.nickName ?? '',
  phone:
    staff.find(({ userId }) => userId === adminId)?.phone ??
    userById(c, adminId)?.phone ??
    newUser(firmPhone).phone,
})

// Staff

export const employeeBy = (own: Enterprise, employeeId: string) =>
  found(
    own.staff.find((one) => one.id === employeeId),
    '员工不存在',
  )

/**
 * Also called just for its check, before a staff entry is pointed at the department.
 */
export const departmentBy = (own: Enterprise, departmentId: string) =>
  found(
    own.departments.find((one) => one.id === departmentId),
    '部门不存在',
  )

/** A user asks to be let in. */
export function askToJoin(
  c: Context,
  user: User,
  sent: { enterpriseId: string; nickName?: string; deptName: string; positionName: string },
) {
  const { enterpriseId, deptName, positionName } = sent
  if (!enterpriseId) throw new Refusal('请从搜索结果中选择企业')
  const one = found(
    enterprises(c).find((one) => one.id === enterpriseId),
    '企业不存在',
  )
  if (enterpriseOf(c, user)) throw new Refusal('您已加入企业')
  // Only a waiting request stands in the way; after a rejection the user may ask again.
  if (one.staff.some(({ userId, auditStatus }) => userId === user.id && auditStatus === 0))
    throw new Refusal('您的申请正在审核中')
  // The department name is what the applicant typed, so no id goes with it. The user's
  // `enterpriseId` stays untouched until `admit` agrees.
  one.staff.unshift({
    id: newId(c),
    userId: user.id,
    nickName: sent.nickName || user.nickName,
    headImgUrl: user.headimgUrl,
    phone: user.phone,
    deptId: '',
    deptName,
    positionName,
    auditStatus: 0,
  })
}

export function admit(c: Context, own: Enterprise, employeeId: string, agree: boolean, deptId: string) {
  const one = employeeBy(own, employeeId)
  // A request is decided once; without this a second call could turn an earlier decision round.
  if (one.auditStatus !== 0) throw new Refusal('该申请已处理')
  departmentBy(own, deptId)
  // Changes the entry inside `own.staff`, so the decision shows up there without saving anything.
  Object.assign(one, { auditStatus: agree ? 1 : 2, deptId: agree ? deptId : '' })
  const user = userById(c, one.userId)
  if (agree && user) user.enterpriseId = own.id
}

export function employ(
  c: Context,
  own: Enterprise,
  sent: Omit<Employee, 'id' | 'userId'> & { password: string },
) {
  // Takes the password out first so that it doesn't end up in the staff entry.
  const { password, ...employee } = sent
  if (!employee.phone || !password) throw new Refusal('请填写手机号和密码')
  if (own.staff.some(({ phone }) => phone === employee.phone)) throw new Refusal('该手机号已是企业员工')
  departmentBy(own, employee.deptId)
  // A phone number that has an account keeps it; only an unknown one gets a new user.
  const user = userByPhone(c, employee.phone) ?? newUser(employee.phone)
  user.enterpriseId = own.id
  own.staff.unshift({ ...employee, id: newId(c), userId: user.id })
}

export function saveDepartment(c: Context, own: Enterprise, sent: Department) {
  if (!sent.deptName || !sent.description || !sent.level) throw new Refusal('请完善部门信息')
  // An id that is sent must exist in this enterprise; only without one is a department created.
  const known = sent.id ? departmentBy(own, sent.id) : undefined
  // The level may arrive as text and is stored as a number. The enterprise is set from `own`,
  // whatever was sent.
  const record = { ...sent, level: Number(sent.level), enterpriseId: own.id }
  if (known) Object.assign(known, record)
  else own.departments.push({ ...record, id: newId(c) })
}
