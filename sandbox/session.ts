import type { Context } from 'hono'
import { refuse } from './reply.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

const people = part(() => ({ users: new Map<string, User>(), ended: new Set<string>() }))

/** A session names its user's phone, so that it outlives a restart of the sandbox. */
const tokenOf = (phone: string) => `sandbox-${phone}`
const demo = '13800138000'

function userOfPhone(c: Context, phone: string): User {
  const { users } = people(c)
  const known = users.get(phone) ?? newUser(phone)
  users.set(phone, known)
  return known
}

/** The user whose session the call carries; "demo" is always the demo user's. */
export function userOf(c: Context): User | undefined {
  const token = c.req.header('third-session') ?? ''
  if (people(c).ended.has(token)) return
  const phone = token === 'demo' ? demo : /^sandbox-(1\d{10})$/.exec(token)?.[1]
  return phone ? userOfPhone(c, phone) : undefined
}

/** Signs the owner of the phone number in, and gives the record that a sign-in answers with. */
export function signIn(c: Context, phone: string) {
  const justNowRegister = phone !== demo && !people(c).users.has(phone)
  const thirdSession = tokenOf(phone)
  people(c).ended.delete(thirdSession)
  return { ...userOfPhone(c, phone), thirdSession, justNowRegister }
}

export const signOut = (c: Context) => {
  const token = c.req.header('third-session') ?? ''
  if (token !== 'demo') people(c).ended.add(token)
}

export const expired = (c: Context) => refuse(c, '登录已过期，请重新登录', 60001)

/** A call that only a signed-in user may make. */
export const forUser =
  (answer: (c: Context, user: User) => Response | Promise<Response>) =>
  (c: Context): Response | Promise<Response> => {
    const user = userOf(c)
    return user ? answer(c, user) : expired(c)
  }
