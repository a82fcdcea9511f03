import type { Context } from 'hono'
import { userOf } from './session.ts'
import { id } from './tenant/ids.ts'
import { part } from './world.ts'

/** Type "1" is a goods item, "2" a shop, "3" an article. */
export interface Favourite {
  id: string
  type: string
  relationId: string
  createTime: string
}

const kept = part(() => ({ byUser: new Map<string, Favourite[]>(), count: 0 }))

/** What the signed-in user has marked, newest first; a guest has nothing. */
export function favourites(c: Context): Favourite[] {
  const user = userOf(c)
  if (!user) return []
  const { byUser } = kept(c)
  if (!byUser.has(user.id)) byUser.set(user.id, [])
  return byUser.get(user.id)!
}

export const favouriteOf = (c: Context, type: string, relationId: string) =>
  favourites(c).find((one) => one.type === type && one.relationId === relationId)

export function addFavourite(c: Context, type: string, relationId: string, createTime: string) {
  const known = favouriteOf(c, type, relationId)
  if (known) return known
  const added = { id: id('other', 5000 + ++kept(c).count), type, relationId, createTime }
  favourites(c).unshift(added)
  return added
}
