/*
 * Keeps the wishes of customers for new goods, starting from one sample entry. Listing, reading
 * and adding share the state behind demands(c), and both reading routes show a user only their own
 * entries.
 */
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { found } from '../refusal.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { daysAgo, timeText } from '../tenant/time.ts'
import { newUser } from '../tenant/users.ts'
import { part } from '../world.ts'

/** What customers would like the shop to carry. */
interface Demand {
  id: string
  userId: string
  name: string
  remark: string
  productList: { name: string; num: string | number }[]
  image: string[]
  userName: string
  userPhone: string
  address: string
  createTime: string
}

const demands = part(() => ({
  list: [
    {
      id: id('other', 7701),
      userId: newUser('13800138000').id,
      name: '露营季小物清单',
      remark: '想在周末带孩子去流溪河露营，希望店里能有轻便又耐用的小件，颜色素一点更好。',
      productList: [
        { name: '折叠月亮椅', num: '4' },
        { name: '搪瓷露营杯 350ml', num: '6' },
        { name: '可充电氛围灯', num: '2' },
      ],
      image: [picture('mug', 'moss', { w: 400, h: 400 }), picture('lamp', 'honey', { w: 400, h: 400 })],
      userName: '陈小满',
      userPhone: '13800138000',
      address: '广东省广州市越秀区',
      createTime: daysAgo(9),
    },
  ] as Demand[],
  count: 0,
}))

const calls: Calls = (app) => {
  app.get(
    '/mallapi/newProductDemand/list',
    forUser((c, user) =>
      ok(
        c,
        demands(c).list.filter(({ userId }) => userId === user.id),
      ),
    ),
  )
  // Has to stay after the list route: Hono tries routes in the order they were added, so this one
  // would otherwise take "list" for an id.
  app.get(
    '/mallapi/newProductDemand/:id',
    forUser((c, user) =>
      ok(
        c,
        found(
          demands(c).list.find((one) => one.id === c.req.param('id') && one.userId === user.id),
          '该需求不存在',
        ),
      ),
    ),
  )
  app.post(
    '/mallapi/newProductDemand',
    forUser(async (c, user) => {
      const demand = await c.req.json<Omit<Demand, 'id' | 'createTime'>>()
      if (!demand.name || !demand.remark || !demand.userName || !demand.userPhone)
        return refuse(c, '请填写完整的需求信息')
      if (!demand.productList?.[0]?.name) return refuse(c, '至少添加一个商品')
      // A missing image list passes, because undefined > 5 is false.
      if (demand.image?.length > 5) return refuse(c, '最多上传5张图片')
      const { list } = demands(c)
      // The fields after the spread replace whatever the client sent under the same names, so it
      // cannot choose the owner or the time. Numbers start at 7710, clear of the sample's 7701,
      // and the counter makes the next one 7711. The newest entry goes to the front.
      list.unshift({
        ...demand,
        id: id('other', 7710 + demands(c).count++),
        userId: user.id,
        createTime: timeText(Date.now()),
      })
      return ok(c, true)
    }),
  )
}
export default calls
