import type { Context } from 'hono'
import { userOf } from './session.ts'
import { part } from './world.ts'

/** A cart line as the server keeps it; the calls add the goods, the variant and the shop. */
export interface CartLine {
  id: string
  spuId: string
  skuId: string
  shopId: string
  quantity: number
  addPrice: number
  spuName: string
  specInfo: string
  picUrl: string
  marketId: string
  quotationId: string
  createTime: string
}

const carts = part(() => ({ byUser: new Map<string, CartLine[]>(), count: 0 }))

/** The signed-in user's cart, newest line first; a guest has none. */
export function cartOf(c: Context): CartLine[] {
  const user = userOf(c)
  if (!user) return []
  const { byUser } = carts(c)
  if (!byUser.has(user.id)) byUser.set(user.id, [])
  return byUser.get(user.id)!
}

export const nextLine = (c: Context) => ++carts(c).count
