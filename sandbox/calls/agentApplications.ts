/*
 * Takes applications to become an agent and tells how they stand. Each user has one entry, which
 * begins as pending with a time for the decision. No timer runs: the first status call after that
 * time decides, and on success also changes the user.
 */
import type { Calls } from '../index.ts'
import { pace } from '../orders/life.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import type { User } from '../tenant/users.ts'
import { part } from '../world.ts'
import { isCode } from './user.ts'

interface Application {
  type: string | number
  phone: string
  contactName: string
  code: string
  remark: string
  /** Shopkeepers tell more of themselves. */
  status?: string
  idCard?: string
  address?: string
  /** The addresses of pictures, as JSON. */
  attachment?: string
}

/** The last application of each user. */
const applications = part(
  () => new Map<string, { status: 0 | 1 | 2; remark: string; isWanted: boolean; next: number }>(),
)

/**
 * Sent to the client as the choice of levels and used again to check the type applied for.
 */
const levels = [
  { name: '街坊合伙人', type: '1' },
  { name: '社区代理', type: '2' },
  { name: '城市代理', type: '3' },
]

const calls: Calls = (app) => {
  app.get('/dis/admin/site/level', (c) => c.json({ msg: '', data: { agent: levels } }))

  app.get(
    '/mallapi/useragentapplyrecord',
    forUser((c, user: User) => {
      const application = applications(c).get(user.id)
      if (!application) return ok(c)
      // An application with 驳回 in its remark is refused.
      if (application.status === 0 && Date.now() >= application.next) {
        // Happens once, since a status other than 0 skips the block from then on. `disType`
        // changes here too, so it stays as it was until the applicant asks for the status.
        application.status = application.isWanted ? 1 : 2
        if (application.isWanted) user.disType = 3
        else application.remark = '联系方式无法核实，请补充后重新申请'
      }
      return ok(c, { status: application.status, remark: application.remark })
    }),
  )
  app.post(
    '/mallapi/useragentapplyrecord',
    forUser(async (c, user) => {
      const application = await c.req.json<Application>()
      const { type, phone, contactName, code, remark = '', idCard, address, attachment = '[]' } = application
      // Just a pending application blocks a new one; one that has been decided is replaced by the
      // `set` below.
      if (applications(c).get(user.id)?.status === 0) return refuse(c, '您的申请正在审核中，请勿重复提交')
      // The type may come as a number or as text, so 2 and "2" both match.
      if (!levels.some((level) => level.type === String(type))) return refuse(c, '该代理等级不存在')
      if (!phone || !contactName) return refuse(c, '请填写联系人信息')
      if (!isCode(code)) return refuse(c, '验证码错误')
      // A `status` in the request marks a shopkeeper, who must also give an identity number, an
      // address and at least one picture.
      if (application.status && !(idCard && address)) return refuse(c, '请填写身份证号码和联系地址')
      if (application.status && !(JSON.parse(attachment) as string[]).length)
        return refuse(c, '请上传微信群截图')
      // The wish for refusal is read from the remark now, and the stored remark is filled in later
      // if it comes to that.
      applications(c).set(user.id, {
        status: 0,
        remark: '',
        isWanted: !remark.includes('驳回'),
        next: Date.now() + pace.review,
      })
      return ok(c, true)
    }),
  )
}
export default calls
