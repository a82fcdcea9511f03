import type { UserInfo } from '@/app/session'
import { actsForFirm, AppStore } from '@/app/store'
import { tenantHas } from '@/app/tenants'
import type { DiyLink } from '@/utils/api'

/** An entry of a user-centre block. */
export interface LinkItem {
  title?: string
  imageUrl?: string
  link?: DiyLink
  /** Key of the enterprise permission that it needs. */
  code?: string | number
  /** Order block: the key of its count. */
  count?: string | number
  /** Nav card: ids of the distribution levels that see it, joined by ",". */
  legendList?: string
}

/** The page has no tabs for the identities; its blocks offer the change. */
export const blocksSwitch = tenantHas('identityInBlocks')

const permissions: Record<string, string> = {
  '1': 'mallapi:enterprise:order:afterSales:list',
  '2': 'mallapi:enterprise:order:account:dept',
  '3': 'mallapi:enterprise:order:account:emp',
  '4': 'mallapi:enterprise:order:shop:supplier',
  '5': 'mallapi:enterprise:order:account:enterprise',
}
/** The permissions that a nav card knows: the profit page's besides all others. */
export const cardPermissions = { ...permissions, '6': 'mallapi:enterprise:profit:index' }

/** Acting for an enterprise, the user sees what its permission codes allow; everything else is open. */
export function permitted({ code }: LinkItem, known: Record<string, string> = permissions): boolean {
  if (!code || !actsForFirm()) return true
  return AppStore.firm_code.includes(known[String(code)] ?? '')
}

export const mayListOrders = () =>
  !actsForFirm() || AppStore.firm_code.includes('mallapi:enterprise:order:list')

const isAgent = (user: UserInfo | undefined) => String(user?.disType) === '3'

/** An agent's way to the upgrade page leads to the agency centre instead. */
export const labelKey = (item: LinkItem, user: UserInfo | undefined) =>
  item.link?.wap_url === '/pages/upgrade/upgradeSkip' && isAgent(user) ? 'userCenter.agencyCenter' : undefined

/** Roles: 1 everyone but agents, 2 agents, 3 everyone. */
export const hasRole = (roles: number[] | undefined, user: UserInfo | undefined) =>
  Boolean(roles?.includes(3) || roles?.includes(isAgent(user) ? 2 : 1))

export const hasLevel = ({ legendList }: LinkItem, user: UserInfo | undefined) =>
  !legendList || legendList.split(',').includes(String(user?.disLevelId))

/** The current family archive of the pregnancy edition. */
export interface FamilyArchive {
  /** 1 preparing, 2 pregnant, 3 child born. */
  status?: number
  week_array?: { current?: number; birth_week?: number }[]
  month_array?: { current?: number; birth_month?: number }[]
  introduction?: string
}

export function archiveStatus(archive: FamilyArchive | '' | null): string {
  const { status, week_array: weeks = [], month_array: months = [], introduction = '' } = archive || {}
  if (Number(status) === 1) return '备孕中'
  if (Number(status) === 2) return `怀孕中: ${weeks.findIndex(({ current }) => Number(current) === 1) + 1}周`
  if (Number(status) !== 3) return ''
  const label = [
    ...weeks.map(({ current, birth_week }) => ({ current, label: `${birth_week}周` })),
    ...months.map(({ current, birth_month = 0 }) => ({
      current,
      label: `${Math.floor(birth_month / 12) + 1}周岁${birth_month % 12}月`,
    })),
  ].find(({ current }) => Number(current) === 1)?.label
  return `${introduction} ${label ?? ''}`
}
