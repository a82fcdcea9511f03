/*
 * Serves the settings for inviting and sharing, sends poster links to the registration page, and
 * records recommendations of goods. A recommendation goes into the list that part keeps, and its
 * new id is the answer. Receiving a gift answers true without touching that list. A request for
 * /index.php that carries oproot is passed on to a later handler.
 */
import { banks, withdrawMin } from '../distribution.ts'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { goodsById } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { part } from '../world.ts'

/** Who recommended which goods; whoever buys through the link gets the sharer a gift. */
const recommendations = part(() => ({ list: [] as { id: string; userId: string; spuId: string }[] }))

/**
 * Each pair is a picture name and the text drawn on it; the text starts with a comma because it
 * continues a phrase.
 */
const posters = [
  ['home', '，来木棉里逛逛'],
  ['tea', '，一起慢下来喝茶'],
  ['flower', '，送你一束春天'],
] as const

const calls: Calls = (app) => {
  app.get('/mallapi/distributionconfig', (c) =>
    ok(c, {
      canShow: true,
      canDeduct: false,
      distributionModel: 2,
      fullAmount: 500,
      withdrawMin,
      withdrawBank: banks.join(','),
      picUrls: posters.map(([name, text]) => picture('guide', name, { w: 750, h: 1389, text })),
    }),
  )
  // Where invitation posters lead. The code of who has invited stands behind the "#", which no server sees.
  app.get('/index.php', (c, next) =>
    c.req.query('oproot') ? next() : c.redirect('/#/shopPackage/pages/login/register?register=1'),
  )

  app.get('/weixin/wxapp/listBak', (c) => ok(c, [{ id: '1', name: 'Halvenne', weixinSign: 'gh_sandbox' }]))

  app.post(
    '/mallapi/cRecomHasGift/recommend/:spu',
    forUser((c, user) => {
      const spuId = c.req.param('spu')!
      if (!goodsById(spuId)) return refuse(c, '该商品不存在或已下架')
      const { list } = recommendations(c)
      // The list's length numbers the new entry before the push, so the first gets 7000 and the
      // second 7001. Ids stay distinct as long as entries are not removed.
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
