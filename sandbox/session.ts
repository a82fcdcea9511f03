import type { Context } from 'hono'
import { refuse } from './reply.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

const people = part(() => ({ users: new Map<string, User>(), ended: new Set<string>() }))

/** A session names its user's account, so that it outlives a restart of the sandbox. */
const prefix = 'sandbox-'
const tokenOf = (name: string) => prefix + encodeURIComponent(name)
const demo = '13800138000'

function userOfAccount(c: Context, name: string): User {
  const { users } = people(c)
  const known = users.get(name) ?? newUser(name)
  users.set(name, known)
  return known
}

/** The user whose session the call carries; "demo" is always the demo user's. */
export function userOf(c: Context): User | undefined {
  const token = c.req.header('third-session') ?? ''
  if (people(c).ended.has(token)) return
  if (token === 'demo') return userOfAccount(c, demo)
  if (token.startsWith(prefix)) return userOfAccount(c, decodeURIComponent(token.slice(prefix.length)))
}

/** Everybody who has an account, whether they have called yet or not. */
const everybody = (c: Context) => [userOfAccount(c, demo), ...people(c).users.values()]

/** For services that are told who calls, but have no session. */
export const userById = (c: Context, id: string) => everybody(c).find((one) => one.id === id)

export const userByPhone = (c: Context, phone: string) =>
  phone ? everybody(c).find((one) => one.phone === phone) : undefined

/** By the code that stands in what the user shares. */
export const userByCode = (c: Context, code: string) => everybody(c).find(({ userCode }) => userCode === code)

/** Whether anybody has the account already. */
export const isKnown = (c: Context, name: string) => name === demo || people(c).users.has(name)

/** Signs the owner of the account in, and gives the record that a sign-in answers with. */
export function signIn(c: Context, name: string, nickName?: string) {
  const justNowRegister = !isKnown(c, name)
  const thirdSession = tokenOf(name)
  people(c).ended.delete(thirdSession)
  const user = userOfAccount(c, name)
  if (justNowRegister && nickName) user.nickName = nickName
  return { ...user, thirdSession, justNowRegister }
}

export const signOut = (c: Context) => {
  const token = c.req.header('third-session') ?? ''
  if (token !== 'demo') people(c).ended.add(token)
}

/** The new number signs the user in as well; the session goes on under the name that it began with. */
export function setPhone(c: Context, user: User, phone: string) {
  user.phone = phone
  people(c).users.set(phone, user)
}

/** Forgets the account, and ends each of its sessions. */
export function removeUser(c: Context, user: User) {
  const { users, ended } = people(c)
  ended.add(c.req.header('third-session') ?? '')
  for (const [name, one] of users) {
    if (one !== user) continue
    users.delete(name)
    ended.add(tokenOf(name))
  }
}

export const expired = (c: Context) => refuse(c, '登录已过期，请重新登录', 60001)

/** A call that only a signed-in user may make. */
export const forUser =
  (answer: (c: Context, user: User) => Response | Promise<Response>) =>
  (c: Context): Response | Promise<Response> => {
    const user = userOf(c)
    return user ? answer(c, user) : expired(c)
  }
