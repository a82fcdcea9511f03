/*
 * Changes the phone number of an account or closes the account, each only after a valid code. All
 * checks come before the one call that changes something, so a refusal leaves the user untouched.
 */
import type { Calls } from '../index.ts'
import { ok, refuse } from '../reply.ts'
import { forUser, isKnown, removeUser, setPhone } from '../session.ts'
import { isCode } from './user.ts'

interface Form {
  phone?: string
  code?: string
}

const calls: Calls = (app) => {
  app.post(
    '/mallapi/userinfo/phone',
    forUser(async (c, user) => {
      const { phone = '', code } = await c.req.json<Form>()
      if (!isCode(code)) return refuse(c, '验证码错误')
      if (isKnown(c, phone)) return refuse(c, '该手机号已绑定其他账号')
      setPhone(c, user, phone)
      return ok(c, true)
    }),
  )
  app.delete(
    '/mallapi/userinfo/cancel',
    forUser(async (c, user) => {
      const { phone, code } = await c.req.json<Form>()
      // Closing needs the account's present number typed in again, whereas a change names the new
      // one.
      if (phone !== user.phone) return refuse(c, '手机号与账号不符')
      if (!isCode(code)) return refuse(c, '验证码错误')
      removeUser(c, user)
      return ok(c, true)
    }),
  )
}
export default calls
