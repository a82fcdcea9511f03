import type { Calls } from '../index.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { shopById } from '../tenant/shops.ts'
import { part } from '../world.ts'

interface Payment {
  id: string
  shopId: string
  amount: number
  remark: string
  isPay: '0' | '1'
}

/** What customers have agreed at the counter and not paid for yet. */
const counter = part(() => ({ payments: [] as Payment[] }))

const most = 50_000
const isAmount = (text: string) => /^\d+(\.\d{1,2})?$/.test(text) && Number(text) >= 0.01

const calls: Calls = (app) => {
  app.get('/mallapi/offline/getShopInfo/:id', (c) => {
    const shop = shopById(c.req.param('id'))
    return shop
      ? ok(c, { id: shop.id, shopName: shop.name, shopImage: shop.imgUrl })
      : refuse(c, '该店铺不存在')
  })
  app.get('/mallapi/offline/query/integral', (c) => {
    const amount = Number(c.req.query('amount'))
    if (amount > most) return refuse(c, `单笔金额不能超过${most}元`)
    return ok(c, Math.floor(amount / 10))
  })
  app.post(
    '/mallapi/offline/submit',
    forUser(async (c) => {
      const {
        shopId = '',
        amount = '',
        remark = '',
      } = await c.req.json<Partial<Record<keyof Payment, string>>>()
      if (!shopById(shopId)) return refuse(c, '该店铺不存在')
      if (!isAmount(String(amount)) || Number(amount) > most) return refuse(c, '金额有误')
      const { payments } = counter(c)
      const payment: Payment = {
        id: id('other', 800 + payments.length),
        shopId,
        amount: Number(amount),
        remark,
        isPay: '0',
      }
      payments.push(payment)
      return ok(c, { id: payment.id, isPay: payment.isPay })
    }),
  )
}
export default calls
