/*
 * Adds chosen passwords to accounts that other handlers create and sign in. Registration and
 * sign-in by code call next() first and store the password only once the account is known. These
 * routes must therefore be registered before the handlers they pass on to.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { ok, refuse } from '../reply.ts'
import { isKnown, signIn } from '../session.ts'
import { part } from '../world.ts'
import { isCode } from './user.ts'

interface Form {
  phone?: string
  email?: string
  code?: string
  password?: string
}

/** The passwords that were chosen here, by account. All others are the one that every account begins with. */
const passwords = part(() => new Map<string, string>())

/**
 * The e-mail address wins when both are sent. The result is the key of the passwords map.
 */
const accountOf = ({ email, phone }: Form) => email || phone || ''

/**
 * Serves the phone and the e-mail route alike; account and code are checked before anything is
 * stored.
 */
const setPassword = async (c: Context) => {
  const form = await c.req.json<Form>()
  const account = accountOf(form)
  if (!isKnown(c, account)) return refuse(c, '该账号未注册')
  if (!isCode(form.code)) return refuse(c, '验证码错误')
  passwords(c).set(account, form.password ?? '')
  return ok(c, true)
}

const calls: Calls = (app) => {
  app.get('/mallapi/userinfo/checkUser', (c) =>
    isKnown(c, c.req.query('phone') ?? '') ? ok(c, true) : refuse(c, '该手机号未注册'),
  )
  app.post('/mallapi/userinfo/change/password', setPassword)
  app.post('/mallapi/userinfo/change/passwordByEmail', setPassword)

  // The sign-ins answer the rest.
  app.post('/mallapi/register', async (c, next) => {
    const { phone = '', password = '' } = await c.req.json<Form>()
    // Checked before passing on, so registering again can't replace an existing account's
    // password.
    if (isKnown(c, phone)) return refuse(c, '该手机号已注册，请直接登录')
    await next()
    if (isKnown(c, phone)) passwords(c).set(phone, password)
  })
  app.on('POST', ['/mallapi/login', '/mallapi/login/password'], async (c, next) => {
    const form = await c.req.json<Form>()
    const account = accountOf(form)
    const chosen = passwords(c).get(account)
    if (form.code) {
      await next()
      // With an e-mail address this is how one registers.
      if (form.password && isCode(form.code) && isKnown(c, account)) passwords(c).set(account, form.password)
      // Returning nothing keeps the response that the later handler has already set.
      return
    }
    // Without a password chosen here, the later handler decides.
    if (!chosen) return next()
    return form.password === chosen ? ok(c, signIn(c, account)) : refuse(c, '账号或密码错误')
  })
}
export default calls
