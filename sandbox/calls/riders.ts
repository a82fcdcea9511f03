import type { Calls } from '../index.ts'

/** The service that sends out riders: each answer holds its result as a text. */
const calls: Calls = (app) => {
  const service = '/rider-service/api/motorman'
  app.post(`${service}/bindWinxin`, (c) => c.json({ resulet: JSON.stringify({ code: 0 }) }))
  app.post(`${service}/payDeposit`, async (c) => {
    const { motorman_sn } = await c.req.json<{ motorman_sn?: string }>()
    const pay_info = JSON.stringify({ sandbox: true, package: `deposit=${motorman_sn}` })
    return c.json({ resulet: JSON.stringify({ code: 0, data: { pay_info } }) })
  })

  /** Who brings an order, and where they are by now. */
  app.get('/rider-service/api/external/getMotormanInfo', (c) => {
    const data = { user_name: '罗师傅', phone: '13900001111', lat: '23.1282', lng: '113.3012' }
    return c.json({ resulet: JSON.stringify({ status: 0, data }) })
  })
}
export default calls
