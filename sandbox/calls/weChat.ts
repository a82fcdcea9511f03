/*
 * Signs a user in by the phone number that the platform hands over, and copies their platform
 * profile into the account. The first call ties an openId to the user; the second needs a
 * signed-in user and changes the name, picture and sex.
 */
import { noteSharer } from '../distribution.ts'
import type { Calls } from '../index.ts'
import { ok, refuse } from '../reply.ts'
import { forUser, signIn, userByPhone } from '../session.ts'
import { frozenPhone } from '../tenant/users.ts'

/** What the platform says of a user, by their leave. */
const calls: Calls = (app) => {
  app.post('/mallapi/login/phone', async (c) => {
    const { encryptedData = '', sharerUserCode } = await c.req.json<Partial<Record<string, string>>>()
    // Buffer skips characters that aren't Base64 instead of throwing, so junk or an empty field is
    // caught by the pattern below.
    const phone = Buffer.from(encryptedData, 'base64').toString()
    if (!/^1[3-9]\d{9}$/.test(phone)) return refuse(c, '获取手机号失败，请重试')
    if (phone === frozenPhone) return refuse(c, '该账号已被冻结，请联系客服')
    const session = signIn(c, phone)
    if (session.justNowRegister) noteSharer(c, session.id, sharerUserCode)
    const openId = `wx-${phone}`
    // The user must exist by now because signIn has just run; the openId goes on the user and,
    // separately, into the answer.
    Object.assign(userByPhone(c, phone)!, { openId })
    return ok(c, { ...session, openId })
  })
  app.put(
    '/mallapi/userinfo/ma',
    forUser(async (c, user) => {
      const { userInfo } = await c.req.json<{
        userInfo?: { nickName?: string; avatarUrl?: string; gender?: number }
      }>()
      if (!userInfo?.nickName) return refuse(c, '授权失败，请重试')
      const { nickName, avatarUrl = user.headimgUrl, gender } = userInfo
      // A gender of 0 or none spreads to nothing and leaves sex as it was; a missing picture keeps
      // the present one.
      Object.assign(user, { nickName, headimgUrl: avatarUrl, ...(gender && { sex: gender }) })
      return ok(c, user)
    }),
  )
}
export default calls
