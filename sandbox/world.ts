import type { Context, MiddlewareHandler } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import './tenant/time.ts'

/**
 * The profiles by their shop mode. `mall`: the platform's home. `shop`: a shop of the user's own. `place`: the
 * platform's home with the user's address. `code`: the same, users are bound to a shop by its code. `pickup`: the
 * nearest pick-up point.
 */
export const shopModes = { mall: 1, shop: 2, place: 3, code: 4, pickup: 5 }
export type Profile = keyof typeof shopModes

/**
 * How services are booked. `normal`: with a technician of the shop. `multiShop`: in any shop of a chain. `share`:
 * technicians work for several shops. `baby`: visits are sold as tickets. `unpaid`: without an order of the mall.
 */
const bookings = ['normal', 'multiShop', 'share', 'baby', 'unpaid'] as const
export type Booking = (typeof bookings)[number]

export interface World {
  profile: Profile
  booking: Booking
  parts: Map<symbol, unknown>
}

/**
 * Every browser session has a world of its own: its users, carts and orders. The cookie `sandbox` names it and may
 * choose the tenant's profile, and how services are booked: "<any name>.shop", "<any name>.mall.share".
 * SANDBOX_PROFILE chooses the profile for everybody else. The client itself looks for the word `wechat`.
 */
const known = new Map<string, World>()

const isProfile = (text: string | undefined): text is Profile => Object.hasOwn(shopModes, text ?? '')

export const worlds: MiddlewareHandler = async (c, next) => {
  let name = getCookie(c, 'sandbox')
  if (!name) {
    name = crypto.randomUUID()
    setCookie(c, 'sandbox', name, { path: '/', sameSite: 'Lax' })
  }
  let world = known.get(name)
  if (!world) {
    const [, ...wanted] = name.split('.')
    world = {
      profile: [...wanted, process.env.SANDBOX_PROFILE].find(isProfile) ?? 'mall',
      booking: bookings.find((booking) => wanted.includes(booking)) ?? 'normal',
      parts: new Map(),
    }
    known.set(name, world)
    if (known.size > 500) known.delete(known.keys().next().value!)
  }
  c.set('world', world)
  await next()
}

export const worldOf = (c: Context): World => c.get('world') as World

/**
 * A part of each world that a module keeps: `const carts = part(() => ({ lines: [] }))`, read and changed as
 * `carts(c).lines`.
 */
export function part<T extends object>(create: (world: World) => T): (c: Context) => T {
  const key = Symbol('part')
  return (c) => {
    const world = worldOf(c)
    if (!world.parts.has(key)) world.parts.set(key, create(world))
    return world.parts.get(key) as T
  }
}
