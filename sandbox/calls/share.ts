import type { Calls } from '../index.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { goodsById } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { part } from '../world.ts'

/** Who recommended which goods; whoever buys through the link gets the sharer a gift. */
const recommendations = part(() => ({ list: [] as { id: string; userId: string; spuId: string }[] }))

const calls: Calls = (app) => {
  app.get('/weixin/wxapp/listBak', (c) => ok(c, [{ id: '1', name: 'Halvenne', weixinSign: 'gh_sandbox' }]))

  app.post(
    '/mallapi/cRecomHasGift/recommend/:spu',
    forUser((c, user) => {
      const spuId = c.req.param('spu')!
      if (!goodsById(spuId)) return refuse(c, '该商品不存在或已下架')
      const { list } = recommendations(c)
      list.push({ id: id('other', 7000 + list.length), userId: user.id, spuId })
      return ok(c, list.at(-1)!.id)
    }),
  )
  app.post(
    '/mallapi/cRecomHasGift/receive',
    forUser((c) => ok(c, true)),
  )
}
export default calls
