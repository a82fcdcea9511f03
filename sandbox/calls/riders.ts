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
}
export default calls
