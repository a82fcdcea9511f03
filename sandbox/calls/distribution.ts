/*
 * Registers the routes through which a signed-in user reads what promoting others has earned them
 * and asks for withdrawals. The handlers keep no state of their own: they pass the request context
 * and the user from forUser to the distribution module, then filter and reshape what comes back.
 * The ranking is the one route registered without forUser. Lists leave through paged, single
 * values through ok.
 */
import {
  consumptionOf,
  distributorRecord,
  earningsOf,
  frozenOf,
  promotedBy,
  ranking,
  withdraw,
  withdrawalsOf,
  type Level,
  type WithdrawalForm,
} from '../distribution.ts'
import type { Calls } from '../index.ts'
import { yuan } from '../orders/money.ts'
import { found } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { forUser } from '../session.ts'

/**
 * Anything but the exact text "2", a missing parameter included, counts as level 1, so a request
 * can't fail over its level.
 */
const levelOf = (text: string | undefined): Level => (text === '2' ? 2 : 1)

const calls: Calls = (app) => {
  app.get(
    '/mallapi/distributionuser',
    forUser((c, user) => ok(c, distributorRecord(c, user))),
  )
  app.get(
    '/mallapi/userrecord',
    forUser((c, user) => ok(c, { userId: user.id, totalAmount: consumptionOf(c, user) })),
  )
  app.get('/mallapi/distributionuser/page', (c) => paged(c, ranking(c)))

  app.get(
    '/mallapi/distributionorder/frozenAmount',
    forUser((c, user) => ok(c, yuan(frozenOf(c, user)))),
  )
  app.get(
    '/mallapi/distributionorder/page',
    forUser((c, user) => {
      const { level, orderId = '' } = c.req.query()
      // A missing orderId becomes the empty string, which every order number includes, so the
      // whole list then stays.
      const earnings = earningsOf(c, user, levelOf(level)).filter(({ order }) =>
        order.orderNo.includes(orderId),
      )
      return paged(
        c,
        earnings.map(({ order, friend, at, commission, isFrozen }) => ({
          id: order.id,
          commission: yuan(commission),
          commissionStatus: isFrozen ? '0' : '1',
          createTime: at,
          orderInfo: { id: order.id, orderNo: order.orderNo },
          userInfo: { nickName: friend.nickName, headimgUrl: friend.headimgUrl },
        })),
      )
    }),
  )
  app.get(
    '/mallapi/userinfo/page',
    forUser((c, user) => {
      const { level, nickName = '' } = c.req.query()
      return paged(
        c,
        promotedBy(c, user, levelOf(level)).filter((friend) => friend.nickName.includes(nickName)),
      )
    }),
  )

  app.get(
    '/mallapi/userwithdrawrecord/page',
    forUser((c, user) => paged(c, withdrawalsOf(c, user))),
  )
  // Has to stay below the /page route, since Hono tries routes in the order of registration and
  // would take "page" for an id here. The search runs over the user's own withdrawals, so somebody
  // else's id ends like an unknown one.
  app.get(
    '/mallapi/userwithdrawrecord/:id',
    forUser((c, user) =>
      ok(
        c,
        found(
          withdrawalsOf(c, user).find(({ id }) => id === c.req.param('id')),
          '提现记录不存在',
        ),
      ),
    ),
  )
  app.on(
    ['POST', 'PUT'],
    '/mallapi/userwithdrawrecord',
    forUser(async (c, user) => ok(c, withdraw(c, user, await c.req.json<WithdrawalForm>()))),
  )
}
export default calls
