/*
 * Connects browsers to the sandbox chat. A phone signs in, holds an event stream open and posts
 * operations with its token; phones are looked up in what `chats` returns for the request. Events
 * travel one way, from a phone's stored list to its stream, while operations reply directly with
 * `answer` or `refused`. The other routes let the shop's side send messages, mark them read and
 * look up users.
 */
import { setCookie } from 'hono/cookie'
import { streamSSE } from 'hono/streaming'
import { cuidOf, neighbours } from '../messaging/people.ts'
import { operations as chatOperations, signIn } from '../messaging/operations.ts'
import { hangUp } from '../messaging/phoneCalls.ts'
import { ChatRefused } from '../messaging/refused.ts'
import { chats, deliver, markRead, roomOf } from '../messaging/rooms.ts'
import type { Calls, Operations } from '../modules.ts'
import { ok, paged, refuse, routerOk } from '../reply.ts'
import { forUser, userByPhone } from '../session.ts'
import type { ChatIdentity } from '../../src/platform/messaging/types.ts'

type Operation = (...args: unknown[]) => unknown

const calls: Calls = (app) => {
  // Two browsers that open this address with the same name meet in one world.
  app.get('/sandbox/together/:name', (c) => {
    setCookie(c, 'sandbox', c.req.param('name'), { path: '/', sameSite: 'Lax' })
    return c.redirect('/')
  })

  // Registered above `:operation`, which would refuse a sign-in for lack of a token.
  app.post('/sandbox/messaging/signIn', async (c) => {
    const [identity] = await c.req.json<[ChatIdentity]>()
    return c.json({ answer: signIn(c, identity) })
  })

  app.get('/sandbox/messaging/events', (c) => {
    // The token is in the query because a browser's EventSource can't set headers of its own.
    const phone = chats(c).phones.get(c.req.query('token') ?? '')
    // A phone that is told so doesn't ask again by itself.
    if (!phone) return c.body(null, 204)
    return streamSSE(c, async (stream) => {
      // Event ids are positions counted from 1, so the last id equals the number already received:
      // after 5 the stream goes on with `events[5]`.
      let sent = Number(c.req.header('last-event-id') ?? 0)
      const closed = new Promise<void>((resolve) => stream.onAbort(resolve))
      const send = () => {
        // `sent` moves on before the write ends, so a second call meanwhile can't repeat an event.
        // Entries must keep their places in `events`, or a resumed stream would skip or repeat
        // some.
        while (sent < phone.events.length) {
          const id = String(sent + 1)
          void stream.writeSSE({ id, data: phone.events[sent++]! })
        }
      }
      phone.send = send
      // The retry of 500 ms is shorter than the 1500 ms waited below, so a brief break can mend
      // before the phone is hung up.
      await stream.writeSSE({ event: 'ready', data: '', retry: 500 })
      send()
      // Returning would end the stream, so the handler waits here until the browser leaves.
      await closed
      // A newer stream of the same phone has put its own `send` here, and this older one must not
      // remove it.
      if (phone.send !== send) return
      phone.send = undefined
      // Nobody sits there any more, unless the phone asks again at once.
      setTimeout(() => !phone.send && hangUp(c, phone), 1500)
    })
  })

  app.post('/sandbox/messaging/:operation', async (c) => {
    const name = c.req.param('operation')
    const phone = chats(c).phones.get(c.req.header('chat-token') ?? '')
    if (!phone) return c.json({ refused: { code: 6014, message: '请重新登录' } })
    // Only own keys count, so inherited names such as toString aren't taken for operations.
    if (!Object.hasOwn(chatOperations, name)) return c.notFound()
    try {
      const operation = chatOperations[name as keyof typeof chatOperations] as Operation
      // The body is an array of the arguments after `c` and `phone`. JSON drops undefined, so null
      // keeps `answer` present.
      return c.json({ answer: operation(c, phone, ...(await c.req.json<unknown[]>())) ?? null })
    } catch (error) {
      if (error instanceof ChatRefused)
        return c.json({ refused: { code: error.code, message: error.message } })
      throw error
    }
  })

  // What the shop's administration says in somebody's name.
  app.post(
    '/mallapi/tim/sendMsg',
    forUser(async (c) => {
      const { To_Account, From_Account, MsgBody } = await c.req.json<{
        To_Account: string
        From_Account: string
        MsgBody: { MsgContent: { Text: string } }[]
      }>()
      // The room is looked up from the receiver's side, with the sender as the other party. Each
      // part of the body then becomes a message of its own.
      const room = roomOf(c, To_Account, `C2C${From_Account}`)
      if (!room) return refuse(c, '用户不存在')
      for (const { MsgContent } of MsgBody)
        deliver(c, room, From_Account, { kind: 'text', text: MsgContent.Text })
      return ok(c, true)
    }),
  )
  app.post('/v4/openim/admin_set_msg_read', async (c) => {
    const { Report_Account, Peer_Account } = await c.req.json<Record<string, string>>()
    markRead(c, Report_Account!, `C2C${Peer_Account}`)
    return c.json({ ActionStatus: 'OK', ErrorInfo: '', ErrorCode: 0 })
  })
  app.post('/im-service/ai/chat', async (c) => {
    const { text = '' } = await c.req.json<{ text?: string }>()
    return c.json({
      code: 0,
      data: text.includes('?') || text.includes('？') ? '小助手：稍后会有客服为您解答。' : '',
    })
  })
  app.post(
    '/message/message/publish',
    forUser((c) => ok(c, true)),
  )

  app.get(
    '/mallapi/userinfo/getByPhone/:phone',
    forUser((c) => ok(c, userByPhone(c, c.req.param('phone')!) ?? null)),
  )
  app.get('/socialhub/client/commUser/page', (c) => {
    const user = userByPhone(c, c.req.query('phone') ?? '')
    return paged(
      c,
      user
        ? [
            {
              cuid: cuidOf(user),
              cuserId: user.id,
              nickname: user.nickName,
              avatar: user.headimgUrl,
              phone: user.phone,
            },
          ]
        : [],
    )
  })
}
export default calls

export const operations: Operations = {
  work: {
    'OrderMatching.worker_getWorkerInfo': (c, asked) => {
      const { user_id } = asked as { user_id?: string }
      // `find` doesn't narrow the type, so the test for workerId is repeated before it is read.
      const worker = neighbours.find((one) => one.userID === user_id && 'workerId' in one)
      return routerOk(c, worker && 'workerId' in worker ? { id: worker.workerId } : null)
    },
  },
}
