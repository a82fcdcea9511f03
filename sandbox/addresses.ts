/*
 * Keeps a list of addresses for each user, filled with the demo addresses when first asked for,
 * and numbers new ones.
 */
import type { Context } from 'hono'
import { id } from './tenant/ids.ts'
import { demoAddresses, type Address, type User } from './tenant/users.ts'
import { part } from './world.ts'

const books = part(() => ({ byUser: new Map<string, Address[]>(), count: 10 }))

/** The user's delivery addresses, newest first. */
export function addressesOf(c: Context, user: User): Address[] {
  const { byUser } = books(c)
  if (!byUser.has(user.id)) byUser.set(user.id, demoAddresses(user))
  // Hands out the kept array itself, so a caller's change to it stays.
  return byUser.get(user.id)!
}

/** The id of a new one. */
export const nextAddress = (c: Context) => id('address', ++books(c).count)

export const wholeAddress = ({ provinceName, cityName, countyName, detailInfo }: Address) =>
  [provinceName, cityName, countyName, detailInfo.replaceAll('--', ' ')].join('')
