import type { Calls, Operations } from '../index.ts'
import { ok, routerOk } from '../reply.ts'
import { forUser } from '../session.ts'
import { firm, firmCodes } from '../tenant/firm.ts'
import { firmCredit, walletOf } from '../wallet.ts'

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
      const asked = (c.req.query('assetTypes') ?? '3').split(',')
      return ok(
        c,
        assets.filter(({ assetType }) => asked.includes(String(assetType))),
      )
    }),
  )

  app.get(
    '/mallapi/enterprise/info',
    forUser((c, user) => ok(c, user.enterpriseId === firm.id ? firm : null)),
  )
  app.get(
    '/mallapi/enterpriseDepartmentPermission/getPermissionCode',
    forUser((c) =>
      ok(
        c,
        firmCodes.map((code) => ({ code })),
      ),
    ),
  )
  app.get(
    '/mallapi/enterpricecredit/duration/current/:firm',
    forUser((c) => ok(c, firmCredit(c))),
  )
}
export default calls

export const operations: Operations = {
  work: { 'OrderMatching.order_GetWorkOrderStatusInfo': (c) => routerOk(c, { 1: 1, 2: 0, 3: 2 }) },
}
