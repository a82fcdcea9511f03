import type { Calls } from '../index.ts'
import { ok, paged, routerOk } from '../reply.ts'
import { forUser } from '../session.ts'
import { firm, firmCodes } from '../tenant/firm.ts'

const calls: Calls = (app) => {
  app.get(
    '/mallapi/userfootprint/page',
    forUser((c) =>
      paged(
        c,
        Array.from({ length: 26 }, (_, n) => ({ id: String(n) })),
      ),
    ),
  )
  app.get(
    '/mallapi/userinfo/das/asset',
    forUser((c, user) => ok(c, [{ assetType: 3, total: user.point }])),
  )
  app.get(
    '/mallapi/orderinfo/countAll',
    forUser((c, user) => ok(c, user.couponNum ? { 0: 1, 1: 2, 2: 1, 3: 0, 4: 3 } : {})),
  )
  app.get('/das/reward/me/summary', (c) => c.json({ message: '', data: { withdrawable: 36.8 } }))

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
    forUser((c) => ok(c, { amount: 50000, waitRepayAmount: 12680.5 })),
  )

  app.post('/work/router/rest', async (c, next) => {
    const { method } = await c.req.json<{ method?: string }>()
    if (method !== 'OrderMatching.order_GetWorkOrderStatusInfo') return next()
    return routerOk(c, { 1: 1, 2: 0, 3: 2 })
  })
  app.post('/php/router/service', (c, next) =>
    c.req.query('method') === 'education.sign_studentSignIn'
      ? Promise.resolve(c.json({ code: 0, data: null, msg: '签到成功' }))
      : next(),
  )
}
export default calls
