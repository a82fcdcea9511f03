import { accAdd, withPoint } from '@/common/decimal'
import { listIn } from '@/common/parsed'
import { validateMobile } from '@/common/validators'
import { showModal, showToast } from '@/platform/dialogs'
import { attempt, listOf, type Id } from '@/utils/api'
import { getProject } from '@/utils/api/project'
import { checkUsers, getProjectMembers, inviteUsers, type MemberGroup } from '@/utils/api/projectPeople'

/** Somebody to be asked to found a project: their phone number and the share they are offered, in percent, as typed. */
export interface InvitationRow {
  invite_user_id: string
  equity_profit: string
  /** Somebody who was asked before and whose number nobody tells. */
  userId?: string
}

export const emptyRow = (): InvitationRow => ({ invite_user_id: '', equity_profit: '' })

const isNamed = (row: InvitationRow) => Boolean(row.userId || row.invite_user_id.trim())
const isEmpty = (row: InvitationRow) => !isNamed(row) && !row.equity_profit.trim()

function rowOf(phone: string, user: Id | null | undefined, share: Id | null | undefined): InvitationRow {
  const row = { invite_user_id: phone, equity_profit: String(share ?? '') }
  return phone || !user ? row : { ...row, userId: String(user) }
}

/**
 * The rows of all who have been promised a share: the founders, and whoever hasn't answered yet; nothing when there is
 * nobody. Of the latter the project keeps a text with what `inviteUsers` has sent, which are ids of users; older ones may
 * be phone numbers.
 */
export function promisedRows(
  groups: MemberGroup[] | null | undefined,
  text: string | null | undefined,
): InvitationRow[] | undefined {
  const founders = listOf(groups?.[0]?.userList)
  const known = founders.flatMap(({ user_id, userInfo }) =>
    [user_id, userInfo?.id, userInfo?.phone].map(String),
  )
  const rows = founders.map(({ userInfo, user_id, equity_profit }) =>
    rowOf(String(userInfo?.phone ?? ''), user_id ?? userInfo?.id, equity_profit),
  )
  for (const row of listIn<{ invite_user_id?: Id | null; equity_profit?: Id | null }>(text)) {
    const id = String(row.invite_user_id ?? '')
    if (!known.includes(id)) rows.push(rowOf(validateMobile(id) ? id : '', id, row.equity_profit))
  }
  return rows.length ? rows : undefined
}

/** A project with all who have been promised a share of it by now. */
export async function readPromised(project_id: Id) {
  const [{ data: project }, members] = await Promise.all([
    getProject({ project_id }),
    getProjectMembers({ project_id, in_project: 1, level: 3, page: 1, limit: 15 }),
  ])
  return { project, rows: promisedRows(members.data?.list, project?.invite_user_list) ?? [] }
}

const whoIn = ({ userId, invite_user_id }: InvitationRow) => userId || invite_user_id.trim()

/** The rows with what is promised `now`: the user has changed only what differs from what they began with. */
export function renewedRows(rows: InvitationRow[], begun: InvitationRow[], now: InvitationRow[]) {
  const isSame = (one: InvitationRow) => (other: InvitationRow) =>
    JSON.stringify(one) === JSON.stringify(other)
  const changed = rows.filter((row) => !begun.some(isSame(row)))
  const removed = begun.filter((one) => !rows.some((row) => whoIn(row) === whoIn(one)))
  const decided = [...changed, ...removed].map(whoIn)
  return [...now.filter((row) => !decided.includes(whoIn(row))), ...changed]
}

/** What is wrong with the rows: the founders share ten percent at most. */
export function faultIn(rows: InvitationRow[]): string | undefined {
  let total = 0
  for (const row of rows) {
    if (!isNamed(row) || !row.equity_profit.trim()) return '请填写完整成员信息'
    const share = Number(withPoint(row.equity_profit))
    total = accAdd(total, share)
    if (!(share > 0) || total > 10) return '所有人比例相加不能大于10%'
  }
  return undefined
}

/**
 * Asks the people of the rows to found a project, and gives whether the service has taken it. The user is told what is in
 * the way. Where `nobody` is allowed, rows that are all empty ask nobody. The service takes the rows as a whole: with
 * what they have `begun` with, those that the user hasn't changed go as they stand by now.
 */
export async function invite(
  project_id: Id,
  rows: InvitationRow[],
  { nobody = false, begun }: { nobody?: boolean; begun?: InvitationRow[] } = {},
): Promise<boolean> {
  const entered = nobody && rows.every(isEmpty) ? [] : rows
  const now = begun && (await attempt(readPromised(project_id)))
  if (begun && !now) return false
  const asked = now ? renewedRows(entered, begun, now.rows) : entered
  const fault = faultIn(asked)
  if (fault) {
    showToast(fault)
    return false
  }
  const invited = asked.length ? await usersOf(asked) : []
  if (!invited) return false
  const reply = await attempt(inviteUsers({ project_id, invite_user_list: JSON.stringify(invited) }))
  if (reply?.msg) showToast(reply.msg)
  return Boolean(reply)
}

/** The users of the rows with their shares; nothing when one of them can't be asked. */
async function usersOf(rows: InvitationRow[]) {
  const phones = rows.filter(({ userId }) => !userId).map((row) => row.invite_user_id.trim())
  const found = new Map<string, Id>()
  if (phones.length) {
    const reply = await attempt(checkUsers({ phone: phones.join() }))
    if (!reply) return undefined
    const users = listOf(reply.data)
    for (const [at, phone] of phones.entries()) {
      const user = users[at]
      if (Number(user?.exist) !== 1 || Number(user?.status) !== 1 || !user?.userInfo?.id) {
        void showModal({ title: '该用户当前不可用', content: user?.phone || phone, showCancel: false })
        return undefined
      }
      found.set(phone, user.userInfo.id)
    }
  }
  return rows.map(({ userId, invite_user_id, equity_profit }) => ({
    invite_user_id: userId ?? found.get(invite_user_id.trim())!,
    equity_profit: withPoint(equity_profit),
  }))
}
