/*
 * Hands out forms, accepts their answers and turns the order that follows an accepted form into a
 * purchase of one piece. Accepting a form sets a flag in desk, and the order route steps in only
 * while that flag is set and the lines look like a form's. Other orders go on through next(), so
 * this route has to be registered before the handler that is to take them.
 */
import type { Calls } from '../index.ts'
import { place, type OrderLine, type OrderRequest } from '../orders/placing.ts'
import { ok, refuse } from '../reply.ts'
import { expired, forUser, userOf } from '../session.ts'
import { goodsById } from '../tenant/goods.ts'
import { homeForms } from '../tenant/homeServices.ts'
import { formFields } from '../tenant/formFields.ts'
import { id } from '../tenant/ids.ts'
import { skinForm } from '../tenant/skinForm.ts'
import { part } from '../world.ts'

/**
 * The goods that a form's order is for. It names each variant once, without a price, and costs what one piece does;
 * every other order is the checkout's affair.
 */
function goodsOfForm(lines: OrderLine[]) {
  // The first line picks the goods. Equal lengths plus a line for each variant rule out doubles
  // and strangers: with variants A, B and C, the lines A, B, B fail for want of C.
  const goods = goodsById(lines[0]?.spuId ?? '')
  const isWhole =
    goods?.skus.length === lines.length &&
    lines.every(({ paymentPrice }) => paymentPrice === undefined) &&
    goods.skus.every((sku) => lines.some(({ skuId, quantity }) => skuId === sku.id && quantity === 1))
  return isWhole ? goods : undefined
}

/** `sent`: a form was accepted, and its order may follow, again if its answer got lost. `count`: how many. */
const desk = part(() => ({ sent: false, count: 0 }))

const field = formFields(600)

const workshop = {
  id: id('other', 600),
  name: '周末陶艺课报名',
  goodsRemarkList: [
    field(1, 2, '怎么称呼您', { required: 1, prompt: '姓名' }),
    field(2, 1, '想来的时间', { required: 1, prompt: '选择日期和时段', value: ['yyyy-MM-dd-HH-mm-ss'] }),
    field(3, 1, '孩子的生日', { value: ['yyyy-MM-dd'] }),
    field(4, 1, '方便联系的日子', { required: 1, value: ['select-yyyy-MM-dd'] }),
    field(5, 4, '想做什么', {
      required: 1,
      value: [
        { key: '器型', value: ['马克杯', '花瓶', '小碟'] },
        { key: '釉色', value: ['米白', '苔绿', '雾蓝'] },
      ],
    }),
    field(6, 5, '还需要什么', { value: [{ key: '加购', value: ['围裙', '礼盒包装', '邮寄到家'] }] }),
    field(7, 6, '参考图', { maxNumber: 2, maxSize: 5 }),
    field(8, 7, '自己画的图纸', { maxNumber: 1, maxSize: 5 }),
    field(9, 3, '想对老师说的话', { prompt: '过敏、左撇子，或者任何想法' }),
  ],
}

const short = {
  id: id('other', 620),
  name: '到店提醒',
  goodsRemarkList: [field(21, 2, '手机号', { required: 1, prompt: '开课前一天提醒您' })],
}

const forms = new Map([workshop, short, skinForm, ...homeForms].map((form) => [form.id, form]))

const calls: Calls = (app) => {
  app.get('/mallapi/remarkGroup/one', (c) => ok(c, forms.get(c.req.query('remarkGroupId') ?? '') ?? null))
  app.post(
    '/mallapi/remarkGroup/activity',
    forUser(async (c) => {
      const { groupId, remarkItems } = await c.req.json<{ groupId: string; remarkItems: unknown[] }>()
      if (!forms.has(groupId) || !remarkItems.length) return refuse(c, '表单不存在')
      desk(c).sent = true
      // The count goes up before it is used, so the first accepted form is numbered 8501 and the
      // next 8502.
      return ok(c, id('other', 8500 + ++desk(c).count))
    }),
  )

  app.post('/mallapi/orderinfo/new', async (c, next) => {
    // Hono keeps the body it has read, so a later handler can still parse it after next().
    const order = await c.req.json<OrderRequest>()
    const goods = desk(c).sent && goodsOfForm(order.skus ?? [])
    if (!goods) return next()
    // The session is checked only now, so that orders which aren't a form's reach their own
    // handler without being refused here.
    const user = userOf(c)
    if (!user) return expired(c)
    // One piece of the variant priced at priceUp is bought: with priceUp 120 and variants at 80
    // and 120, the second. Some variant must have exactly that price, or reading sku.id throws.
    const sku = goods.skus.find(({ salesPrice }) => salesPrice === goods.priceUp)!
    const line = { spuId: goods.id, skuId: sku.id, quantity: 1, paymentPrice: order.paymentPrice }
    // The single line replaces the form's list of variants, and the user's own phone overrides one
    // sent with the order.
    const purchase = place(c, user, { ...order, skus: [line], buyersPhone: user.phone })
    return ok(c, { id: purchase.id, orderNo: purchase.orderNo, isPay: '0' })
  })
}
export default calls
