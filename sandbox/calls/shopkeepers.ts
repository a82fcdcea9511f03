/*
 * Serves what shopkeepers see: an article looked up by its title, the growth figure of a user, and
 * a QR code drawn from the tenant's name. Growth is worked out from the order book on each
 * request, so it needs no counter of its own.
 */
import { qrCode } from '../drawings/qrCode.ts'
import type { Calls } from '../index.ts'
import { purchasesOf } from '../orders/book.ts'
import { picture } from '../pictures.ts'
import { ok } from '../reply.ts'
import { userById } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { tenantName } from '../tenant/settings.ts'

/** Articles that the client knows by their titles. */
const articles: Record<string, string> = {
  小程序海报邀请: `<p><img src="${picture('banner', 'gift.sand', { w: 690, h: 360 })}" alt=""></p><p style="line-height:1.9;color:#4a433d">把你的邀请码发给想开店的朋友。朋友扫码注册、提交店主申请，审核通过后就是你的伙伴。</p><ol style="line-height:1.9;color:#4a433d"><li>点右上角，下载你的小程序邀请码；</li><li>发到朋友圈或街坊群；</li><li>朋友开店成功，你们各得一份开店礼。</li></ol>`,
}

const calls: Calls = (app) => {
  app.get('/mallapi/articleinfo/title/:title', (c) => {
    const articleTitle = c.req.param('title')
    // The title must match a key exactly; any unknown one gives null in a successful reply.
    const articleContent = articles[articleTitle]
    return ok(c, articleContent ? { id: id('article', 950), articleTitle, articleContent } : null)
  })

  app.get('/das/reward/:user/growth', (c) => {
    const user = userById(c, c.req.param('user'))
    if (!user) return c.json({ message: '用户不存在', data: null })
    // Adds up paid purchases in whole fen, because sums of decimal yuan drift. Rounding each
    // amount matters too: 0.29 * 100 is 28.999999999999996 and becomes 29. The division at the end
    // turns the total back into yuan.
    const fen = purchasesOf(c, user)
      .filter(({ paidAt }) => paidAt)
      .reduce((sum, { amounts }) => sum + Math.round(amounts.paymentPrice * 100), 0)
    return c.json({ message: '', data: { current: fen / 100 } })
  })

  /** The tenant's chat account. */
  app.get('/sandbox/shopkeepers.svg', (c) =>
    c.body(qrCode(`${tenantName}店主`), 200, { 'Content-Type': 'image/svg+xml' }),
  )
}
export default calls
