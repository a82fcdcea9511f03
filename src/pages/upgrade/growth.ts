import type { AgentSummary } from '@/utils/api'

const whole = (value: unknown) => Math.trunc(parseFloat(String(value))) || 0

/** How much of the way to the next level is done, in percent. Without a next level, anything is all of it. */
export function growthPercent({ current, nextLevelGrowth }: NonNullable<AgentSummary['growthInfo']>) {
  const [done, target] = [whole(current), whole(nextLevelGrowth)]
  if (target <= 0) return done > 0 ? 100 : 0
  return Math.max(0, Math.min(100, Math.trunc((done * 100) / target)))
}
