/*
 * Lets a user pay a shop directly, without picking goods. The client looks up the shop, asks how
 * many points an amount would bring, and submits; submitting opens an unpaid purchase whose id is
 * then used to pay.
 */
import type { Calls } from '../index.ts'
import { openCounter } from '../orders/book.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { shopById } from '../tenant/shops.ts'

const most = 50_000
/**
 * Takes plain decimals with at most two places and from 0.01 up: '12.5' passes, while '12.505',
 * '.5' and '0.00' do not.
 */
const isAmount = (text: string) => /^\d+(\.\d{1,2})?$/.test(text) && Number(text) >= 0.01

const calls: Calls = (app) => {
  app.get('/mallapi/offline/getShopInfo/:id', (c) => {
    const shop = shopById(c.req.param('id'))
    return shop
      ? ok(c, { id: shop.id, shopName: shop.name, shopImage: shop.imgUrl, shopLevelValue: shop.score })
      : refuse(c, '该店铺不存在')
  })
  app.get('/mallapi/offline/query/integral', (c) => {
    const amount = Number(c.req.query('amount'))
    if (amount > most) return refuse(c, `单笔金额不能超过${most}元`)
    // One point for each full 10, rounded down: 259 gives 25.
    return ok(c, Math.floor(amount / 10))
  })
  app.post(
    '/mallapi/offline/submit',
    forUser(async (c, user) => {
      const {
        shopId = '',
        amount = '',
        remark = '',
      } = await c.req.json<Partial<Record<'shopId' | 'amount' | 'remark', string>>>()
      const shop = shopById(shopId)
      if (!shop) return refuse(c, '该店铺不存在')
      // `String` lets an amount sent as a number go through the same test as text. The form is
      // checked first, so the limit is only compared with a real number.
      if (!isAmount(String(amount)) || Number(amount) > most) return refuse(c, '金额有误')
      const purchase = openCounter(c, user, shop.name, Number(amount), remark)
      return ok(c, { id: purchase.id, isPay: '0' })
    }),
  )
}
export default calls
