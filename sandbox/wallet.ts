import type { Context } from 'hono'
import { id } from './tenant/ids.ts'
import { newUser } from './tenant/users.ts'
import { part } from './world.ts'

/** What users have besides their points and coupons. Sums in fen. */
export interface Wallet {
  balance: number
  /** Points earned by work. */
  labour: { gold: number; sliver: number; copper: number }
  cards: RechargeCard[]
}

export interface RechargeCard {
  id: string
  name: string
  left: number
  endTime: string
}

const wallets = part(() => ({
  byUser: new Map<string, Wallet>([
    [
      newUser('13800138000').id,
      {
        balance: 26_800,
        labour: { gold: 120, sliver: 60, copper: 15 },
        cards: [
          { id: id('other', 901), name: '木棉里储值卡', left: 36_850, endTime: '2027-12-31 23:59:59' },
          { id: id('other', 902), name: '街坊早餐卡', left: 2_050, endTime: '2027-06-30 23:59:59' },
        ],
      },
    ],
  ]),
}))

export function walletOf(c: Context, userId: string): Wallet {
  const { byUser } = wallets(c)
  const wallet = byUser.get(userId) ?? { balance: 0, labour: { gold: 0, sliver: 0, copper: 0 }, cards: [] }
  byUser.set(userId, wallet)
  return wallet
}

/** What the enterprise may owe: `billAmount` is on its bill, `pendingAmount` not yet. Yuan. */
export const firmCredit = part(() => ({
  amount: 50_000,
  waitRepayAmount: 12_680.5,
  billAmount: 12_680.5,
  pendingAmount: 0,
}))
