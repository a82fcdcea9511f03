/*
 * Serves the contacts of a shop and the complaints of users. Both complaint routes go through
 * complaintsOf, which fills a user's list on first use and afterwards returns that same array, so
 * a new complaint shows up in the next page. Users may read only the list under their own id.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { contactsOf } from '../messaging/people.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { daysAgo, timeText } from '../tenant/time.ts'
import { isDemo, type User } from '../tenant/users.ts'
import { part } from '../world.ts'

interface Complaint {
  id: string
  title: string
  content: string
  pictures: string[]
  type: number
  createTime: string
  answer: string | null
}

/**
 * The lists are kept by user id, while count runs across all users to number new complaints.
 */
const desk = part(() => ({ byUser: new Map<string, Complaint[]>(), count: 0 }))

/**
 * An entry without a fifth item is still unanswered and gets null as its answer.
 */
const demoComplaints: [title: string, content: string, type: number, daysAgo: number, answer?: string][] = [
  ['花束少了一枝尤加利', '昨天收到的春日花束，图片上有三枝尤加利，实际只有两枝。', 1, 3.2],
  [
    '希望增加夜间配送',
    '下班到家都八点多了，能不能多一个 20:00 到 22:00 的时段？',
    2,
    12.5,
    '谢谢您的建议，下月起越秀、天河两区开放夜间时段，欢迎试试。',
  ],
  [
    '发票抬头写错了',
    '订单发票的抬头少了“有限公司”四个字，麻烦重新开具。',
    3,
    33.1,
    '已经重新开具，请在订单详情里查看。',
  ],
]

function complaintsOf(c: Context, user: User): Complaint[] {
  const { byUser } = desk(c)
  // Asks whether the list exists, not whether it has entries, so an ordinary user's empty list is
  // created once too. Filling it again would drop what the user has added.
  if (!byUser.has(user.id))
    byUser.set(
      user.id,
      (isDemo(user) ? demoComplaints : []).map(([title, content, type, days, answer = null], at) => ({
        id: id('other', 9000 + at),
        title,
        content,
        pictures: [],
        type,
        createTime: daysAgo(days),
        answer,
      })),
    )
  // Hands out the stored array itself; posting relies on this when it adds to it.
  return byUser.get(user.id)!
}

const calls: Calls = (app) => {
  app.get('/mallapi/customerservice/list/:shop', (c) => ok(c, contactsOf(c.req.param('shop'))))

  app.get(
    '/mallapi/userComplaint/page',
    forUser((c, user) =>
      c.req.query('userId') === user.id ? paged(c, complaintsOf(c, user)) : refuse(c, '无权查看'),
    ),
  )
  app.post(
    '/mallapi/userComplaint',
    forUser(async (c, user) => {
      const { title, content, pictures, type } = await c.req.json<Complaint>()
      if (![1, 2, 3].includes(type)) return refuse(c, '请选择问题类型')
      // Pictures must be an array even when there are none; up to three pass.
      if (!Array.isArray(pictures) || pictures.length > 3) return refuse(c, '最多上传三张图片')
      // The newest goes to the front. Its number is raised before use, so the first is 9101, clear
      // of the demo entries from 9000 on.
      complaintsOf(c, user).unshift({
        id: id('other', 9100 + ++desk(c).count),
        title,
        content,
        pictures,
        type,
        createTime: timeText(Date.now()),
        answer: null,
      })
      return ok(c, true)
    }),
  )
}
export default calls
