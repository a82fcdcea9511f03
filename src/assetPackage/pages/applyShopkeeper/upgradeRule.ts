import { attempt, getSysconfig } from '@/utils/api'

/** What the tenant asks of its future shopkeepers. */
export interface UpgradeRule {
  /** Rich text. */
  guides?: string | null
  /** How much they have to have bought for, in yuan. */
  growthTo?: number | string | null
  /** A picture: the QR code of the tenant's chat account. */
  wxworkQr?: string | null
}

export async function loadUpgradeRule(): Promise<UpgradeRule> {
  const reply = await attempt(getSysconfig<{ upgradeRule?: UpgradeRule | null } | null>({ key: 'dis' }))
  return reply?.data?.upgradeRule ?? {}
}

/** How much of the target is reached, in whole percent; nothing when there is no target. */
export function percentageOf(current: unknown, { growthTo }: UpgradeRule): number | undefined {
  const [reached, target] = [current, growthTo].map((value) => Math.trunc(Number(value) || 0)) as [
    number,
    number,
  ]
  return target > 0 ? Math.trunc((reached * 100) / target) : undefined
}
