import { getUser } from '@/app/session'
import { accAdd } from '@/common/decimal'
import { listOf, type Id } from '@/utils/api'
import { getProjectMembers } from '@/utils/api/projectPeople'

/** What the user holds of a project's income in one role. */
export interface OwnShare {
  id: Id
  /** The role, as the service names it. */
  name: string
  /** Percent. */
  share: number | string
}

export async function ownSharesIn(project_id: Id): Promise<OwnShare[]> {
  const { data } = await getProjectMembers({ project_id, page: 1, limit: 100 })
  const { id: own } = getUser()
  return listOf(data?.list).flatMap(({ name, userList }) =>
    listOf(userList)
      .filter(({ user_id, userInfo }) => String(user_id ?? userInfo?.id) === own)
      .map(({ id, equity_profit }) => ({ id, name: name ?? '', share: equity_profit ?? 0 })),
  )
}

/** The user's shares in all roles together, in percent. */
export const wholeShare = (shares: OwnShare[]) => shares.reduce((sum, { share }) => accAdd(sum, share), 0)
