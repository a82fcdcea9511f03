import { accAdd, withPoint } from '@/common/decimal'
import { listIn } from '@/common/parsed'
import { showModal, showToast } from '@/platform/dialogs'
import { attempt, listOf, type Id } from '@/utils/api'
import type { MemberGroup } from '@/utils/api/crowdProject'
import { checkUsers, inviteUsers } from '@/utils/api/investment'

/** Somebody to be asked to found a project: their phone number and the share they are offered, in percent, as typed. */
export interface InvitationRow {
  invite_user_id: string
  equity_profit: string
}

export const emptyRow = (): InvitationRow => ({ invite_user_id: '', equity_profit: '' })

const isEmpty = (row: InvitationRow) => !row.invite_user_id.trim() && !row.equity_profit.trim()

/** The rows that a project keeps in a text; one empty row when it keeps none. */
export function rowsIn(text: string | null | undefined): InvitationRow[] {
  const rows = listIn<Partial<Record<keyof InvitationRow, Id | null>>>(text)
  return rows.length
    ? rows.map(({ invite_user_id, equity_profit }) => ({
        invite_user_id: String(invite_user_id ?? ''),
        equity_profit: String(equity_profit ?? ''),
      }))
    : [emptyRow()]
}

/** The rows of those who have been asked already; nothing when there is nobody. */
export function rowsOf(groups: MemberGroup[] | null | undefined): InvitationRow[] | undefined {
  const members = groups?.[0]?.userList
  return members?.length
    ? members.map(({ userInfo, equity_profit }) => ({
        invite_user_id: userInfo?.phone ?? '',
        equity_profit: String(equity_profit ?? ''),
      }))
    : undefined
}

/** What is wrong with the rows: the founders share ten percent at most. */
export function faultIn(rows: InvitationRow[]): string | undefined {
  let total = 0
  for (const { invite_user_id, equity_profit } of rows) {
    if (!invite_user_id.trim() || !equity_profit.trim()) return '请填写完整成员信息'
    const share = Number(withPoint(equity_profit))
    total = accAdd(total, share)
    if (!(share > 0) || total > 10) return '所有人比例相加不能大于10%'
  }
  return undefined
}

/**
 * Asks the people of the rows to found a project, and gives whether the service has taken it. The user is told what is in
 * the way. Where `nobody` is allowed, rows that are all empty ask nobody.
 */
export async function invite(
  project_id: Id,
  rows: InvitationRow[],
  { nobody = false } = {},
): Promise<boolean> {
  const asked = nobody && rows.every(isEmpty) ? [] : rows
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

/** The users behind the phone numbers, with their shares; nothing when one of them can't be asked. */
async function usersOf(rows: InvitationRow[]) {
  const reply = await attempt(checkUsers({ phone: rows.map((row) => row.invite_user_id.trim()).join() }))
  if (!reply) return undefined
  const users = listOf(reply.data)
  const missing = rows.findIndex((_, at) => {
    const user = users[at]
    return Number(user?.exist) !== 1 || Number(user?.status) !== 1 || !user?.userInfo?.id
  })
  if (missing >= 0) {
    const content = users[missing]?.phone || rows[missing]!.invite_user_id
    void showModal({ title: '该用户当前不可用', content, showCancel: false })
    return undefined
  }
  return rows.map((row, at) => ({
    invite_user_id: users[at]!.userInfo!.id,
    equity_profit: withPoint(row.equity_profit),
  }))
}
