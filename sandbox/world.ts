import type { Context, MiddlewareHandler } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'

/** `mall`: shop mode 1, the platform's home. `shop`: shop mode 2, a shop of the user's own. */
export const profiles = ['mall', 'shop'] as const
export type Profile = (typeof profiles)[number]

export interface World {
  profile: Profile
  parts: Map<symbol, unknown>
}

/**
 * Every browser session has a world of its own: its users, carts and orders. The cookie `sandbox` names it and may
 * choose the tenant's profile: "<any name>.shop". SANDBOX_PROFILE chooses it for everybody else.
 */
const known = new Map<string, World>()

const isProfile = (text: string | undefined): text is Profile => profiles.includes(text as Profile)

export const worlds: MiddlewareHandler = async (c, next) => {
  let name = getCookie(c, 'sandbox')
  if (!name) {
    name = crypto.randomUUID()
    setCookie(c, 'sandbox', name, { path: '/', sameSite: 'Lax' })
  }
  let world = known.get(name)
  if (!world) {
    const wanted = [name.split('.').pop(), process.env.SANDBOX_PROFILE].find(isProfile)
    world = { profile: wanted ?? 'mall', parts: new Map() }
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
