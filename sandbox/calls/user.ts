/*
 * Signs users in and out and lets them read or change their own profile. The sign-in roads share
 * one handler: it turns the form into a single account string, checks the code or password, and
 * only then calls signIn, so a refused form never opens a session. The code-sending calls reuse
 * the same account check but send nothing.
 */
import type { Context } from 'hono'
import { noteSharer } from '../distribution.ts'
import type { Calls } from '../index.ts'
import { ok, refuse } from '../reply.ts'
import { forUser, signIn, signOut } from '../session.ts'
import { frozenPhone, type User } from '../tenant/users.ts'

/** Every password, and every code that was "sent": some fields take four characters of it. */
const secret = '123456'
export const isCode = (text?: string) => text === secret || text === secret.slice(0, 4)

interface SignInForm {
  phone?: string
  areaCode?: string | number
  email?: string
  code?: string
  password?: string
  /** What a new user wants to be called. */
  nickName?: string
  /** By whose code a new user has come. */
  sharerUserCode?: string | null
}

/** The account that the form names; nothing when it can be nobody's. */
function accountOf({ phone = '', areaCode = '', email }: SignInForm): string | undefined {
  // An email wins over a phone given with it, and a bad email is not rescued by a good phone.
  if (email) return email.includes('@') ? email : undefined
  // Number() lets 86, '86' and '+86' fall through to the mainland pattern below, while 852 with
  // 91234567 gives '852-91234567'.
  if (areaCode && Number(areaCode) !== 86)
    return /^\d{5,12}$/.test(phone) ? `${areaCode}-${phone}` : undefined
  return /^1[3-9]\d{9}$/.test(phone) ? phone : undefined
}

const answerSignIn = async (c: Context) => {
  const form = await c.req.json<SignInForm>()
  const account = accountOf(form)
  if (!account) return refuse(c, form.email ? '请输入正确的邮箱' : '请输入正确的手机号')
  if (account === frozenPhone) return refuse(c, '该账号已被冻结，请联系客服')
  // A code, once given, decides alone and the password is not looked at. Without one the password
  // must be the whole word; its first four characters do only as a code.
  if (form.code ? !isCode(form.code) : form.password !== secret)
    return refuse(c, form.code ? '验证码错误' : '账号或密码错误')
  const user = signIn(c, account, form.nickName)
  // Only a first sign-in credits the sharer; later ones ignore the code in the form.
  if (user.justNowRegister) noteSharer(c, user.id, form.sharerUserCode)
  return ok(c, user)
}

const calls: Calls = (app) => {
  app.get('/mallapi/phone/code', (c) =>
    accountOf(c.req.query()) ? ok(c, true) : refuse(c, '请输入正确的手机号'),
  )
  app.post('/mallapi/email/sendEmail', (c) =>
    accountOf({ email: c.req.query('email') }) ? ok(c, true) : refuse(c, '请输入正确的邮箱'),
  )
  for (const road of ['login', 'login/code', 'login/password', 'register'])
    app.post(`/mallapi/${road}`, answerSignIn)
  app.post('/mallapi/userinfo/logout', (c) => {
    signOut(c)
    return ok(c)
  })

  app.get(
    '/mallapi/userinfo',
    forUser((c, user) => ok(c, user)),
  )
  app.put(
    '/mallapi/userinfo',
    forUser(async (c, user) => {
      // The id and phone are taken out of the body so that neither can be overwritten here. Fields
      // that the body leaves out keep their values.
      const { id: _, phone: __, ...changes } = await c.req.json<Partial<User>>()
      Object.assign(user, changes)
      return ok(c, user)
    }),
  )
}
export default calls
