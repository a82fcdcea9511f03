import { accSub } from '@/common/decimal'
import type { PurchaseRebate } from '@/utils/api'

/** What the user still has to spend before the rebate can be withdrawn: with two decimals, or "0". */
export function remainingOf({ current, required }: PurchaseRebate): string {
  const rest = accSub(required, current)
  return rest > 0 ? rest.toFixed(2) : '0'
}

/** How far the target is reached, in percent. Without one, anything reaches it. */
export function reachedOf({ current, required }: PurchaseRebate): number {
  const [now, target] = [Number(current) || 0, Number(required) || 0]
  if (target <= 0) return now > 0 ? 100 : 0
  return Math.max(0, Math.min(100, Math.round((now * 100) / target)))
}
