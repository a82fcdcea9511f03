import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser, signIn, signOut } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { demoAddresses, type Address, type User } from '../tenant/users.ts'
import { part } from '../world.ts'

/** Every code that was "sent", and every password. */
const secret = '123456'

interface SignInForm {
  phone?: string
  code?: string
  password?: string
}

const withForm = (key: 'code' | 'password', refusal: string) => async (c: Context) => {
  const form = await c.req.json<SignInForm>()
  const phone = String(form.phone ?? '')
  if (!/^1[3-9]\d{9}$/.test(phone)) return refuse(c, '请输入正确的手机号')
  if (form[key] !== secret) return refuse(c, refusal)
  return ok(c, signIn(c, phone))
}

const books = part(() => ({ byUser: new Map<string, Address[]>(), count: 10 }))

function addressesOf(c: Context, user: User): Address[] {
  const { byUser } = books(c)
  if (!byUser.has(user.id)) byUser.set(user.id, demoAddresses(user))
  return byUser.get(user.id)!
}

const calls: Calls = (app) => {
  app.get('/mallapi/phone/code', (c) => ok(c, true))
  app.post('/mallapi/login/code', withForm('code', '验证码错误'))
  app.post('/mallapi/login/password', withForm('password', '手机号或密码错误'))
  app.post('/mallapi/register', withForm('code', '验证码错误'))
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
      const { id: _, phone: __, ...changes } = await c.req.json<Partial<User>>()
      Object.assign(user, changes)
      return ok(c, user)
    }),
  )

  app.get(
    '/mallapi/useraddress/page',
    forUser((c, user) => {
      const { isDefault } = c.req.query()
      return paged(
        c,
        addressesOf(c, user).filter((one) => !isDefault || one.isDefault === isDefault),
      )
    }),
  )
  app.post(
    '/mallapi/useraddress',
    forUser(async (c, user) => {
      const saved = await c.req.json<Partial<Address>>()
      const book = addressesOf(c, user)
      const known = book.find((one) => one.id === saved.id)
      if (saved.id && !known) return refuse(c, '该地址不存在')
      if (saved.isDefault === '1') for (const one of book) one.isDefault = '0'
      if (known) Object.assign(known, saved)
      else
        book.unshift({
          ...(saved as Address),
          id: id('address', ++books(c).count),
          isDefault: book.length ? (saved.isDefault ?? '0') : '1',
        })
      return ok(c, true)
    }),
  )
  app.delete(
    '/mallapi/useraddress/:id',
    forUser((c, user) => {
      const book = addressesOf(c, user)
      const at = book.findIndex((one) => one.id === c.req.param('id'))
      if (at < 0) return refuse(c, '该地址不存在')
      book.splice(at, 1)
      return ok(c, true)
    }),
  )
}
export default calls
