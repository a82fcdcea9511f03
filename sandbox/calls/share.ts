import type { Calls } from '../index.ts'
import { ok } from '../reply.ts'

const calls: Calls = (app) => {
  app.get('/weixin/wxapp/listBak', (c) => ok(c, [{ id: '1', name: 'Halvenne', weixinSign: 'gh_sandbox' }]))
}
export default calls
