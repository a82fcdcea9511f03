/*
 * Reports the user's points and labour balances as a list of typed assets.
 */
import type { Calls } from '../index.ts'
import { ok } from '../reply.ts'
import { forUser } from '../session.ts'
import { walletOf } from '../wallet.ts'

const calls: Calls = (app) => {
  app.get(
    '/mallapi/userinfo/das/asset',
    forUser((c, user) => {
      const { gold, sliver, copper } = walletOf(c, user.id).labour
      const assets = [
        { assetType: 3, total: user.point, current: user.point },
        { assetType: 50, total: gold, current: gold },
        { assetType: 51, total: sliver, current: sliver },
        { assetType: 52, total: copper, current: copper },
      ]
      // Only points, type 3, are returned unless assetTypes asks otherwise. For '50,3' the reply
      // still has 3 first, as the order is that of assets.
      const asked = (c.req.query('assetTypes') ?? '3').split(',')
      return ok(
        c,
        assets.filter(({ assetType }) => asked.includes(String(assetType))),
      )
    }),
  )
}
export default calls
