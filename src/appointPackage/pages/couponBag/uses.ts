import { isCode } from '@/common/isCode'
import type { PackageCardItem } from '@/utils/api'

/** Whether a service can be used as often as the user likes. */
export const isUnlimited = ({ count }: PackageCardItem) => isCode(count, -1)
export const isUsable = (item: PackageCardItem) => isUnlimited(item) || Number(item.count) >= 1

/** The uses that are left of all services together; nothing when none of them is counted. */
export function usesLeft(items: PackageCardItem[]): number | undefined {
  const counted = items.filter((item) => !isUnlimited(item))
  if (items.length && !counted.length) return undefined
  return counted.reduce((sum, { count }) => sum + (Number(count) || 0), 0)
}
