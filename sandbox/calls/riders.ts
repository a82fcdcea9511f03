import { foodOrderOfRider, riderPlace } from '../foodOrders.ts'
import type { Calls } from '../index.ts'
import { awaitPayment, payableBy, startPayment } from '../payments.ts'
import { picture } from '../pictures.ts'
import { newUser } from '../tenant/users.ts'
import { part } from '../world.ts'

/** The meals whose riders have been rated. */
const ratings = part(() => new Set<string>())

/** The WeChat accounts of riders, by their numbers. */
const riders = part(() => new Map<string, string>())

/** The service that sends out riders: each answer holds its result as a text. */
const calls: Calls = (app) => {
  const service = '/rider-service/api/motorman'
  app.post(`${service}/bindWinxin`, async (c) => {
    const { motorman_sn = '', openid } = await c.req.json<{ motorman_sn?: string; openid?: string | null }>()
    if (openid) riders(c).set(motorman_sn, openid)
    return c.json({ resulet: JSON.stringify({ code: openid ? 0 : 1 }) })
  })
  /** It takes the money as often as it is asked. */
  app.post(`${service}/payDeposit`, async (c) => {
    const { motorman_sn = '' } = await c.req.json<{ motorman_sn?: string }>()
    const openid = riders(c).get(motorman_sn)
    if (!openid) return c.json({ resulet: JSON.stringify({ code: 1 }) })
    const no = `YJ${crypto.randomUUID()}`
    const amount = 200
    awaitPayment(c, newUser(openid.replace('wx-', '')), { no, amount })
    const parameters = startPayment(c, payableBy(c, no)!, { amount, payType: '1', tradeType: 'JSAPI' })
    const pay_info = JSON.stringify({ ...(parameters as object), package: `deposit=${motorman_sn}` })
    return c.json({ resulet: JSON.stringify({ code: 0, data: { pay_info, amount } }) })
  })

  /** A form, which the service takes once for each order. */
  app.post('/rider-service/api/External/comment', async (c) => {
    const { order_sn, score } = await c.req.parseBody<{ order_sn?: string; score?: string }>()
    const meal = foodOrderOfRider(c, order_sn)
    const taken = meal && ['1', '5'].includes(score ?? '') && !ratings(c).has(meal.id)
    if (taken) ratings(c).add(meal.id)
    return c.json({ resulet: JSON.stringify({ status: taken ? 0 : 1 }) })
  })

  /** Who brings an order, and where they are by now. */
  app.get('/rider-service/api/external/getMotormanInfo', (c) => {
    const number = c.req.query('order_sn')
    if (number) {
      const meal = foodOrderOfRider(c, number)
      const place = meal && riderPlace(meal)
      const avatar = picture('avatar', '罗师傅', { w: 120, h: 120 })
      const data = place && { user_name: '罗师傅', phone: '13900001111', score: 4.5, avatar, ...place }
      return c.json({ resulet: JSON.stringify({ status: data ? 0 : 1, data }) })
    }
    const data = { user_name: '罗师傅', phone: '13900001111', lat: '23.1282', lng: '113.3012' }
    return c.json({ resulet: JSON.stringify({ status: 0, data }) })
  })
}
export default calls
