import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { refuse, routerOk } from '../reply.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { shops } from '../tenant/shops.ts'
import { part } from '../world.ts'

const staff = [
  ['林美仪', '店长'],
  ['周子谦', '生活顾问'],
  ['何秀兰', '茶艺师'],
  ['梁志强', '门店经理'],
  ['黄嘉敏', '护肤顾问'],
  ['陈晓彤', '育儿顾问'],
] as const

/** Two people in each shop. */
const cards = [...shops, ...shops].map((shop, at) => {
  const [name, shop_role] = staff[(at * 5) % staff.length]!
  const second = at >= shops.length
  return {
    id: id('other', 8100 + at),
    shop_id: shop.id,
    name: second ? `${name.slice(0, 1)}助理` : name,
    avatar: picture('avatar', `${name}${at}`, { w: 240, h: 240 }),
    shop_name: shop.name,
    shop_role: second ? '实习顾问' : shop_role,
    phone: `1380013${String(8100 + at)}`,
    email: `card${at + 1}#mumianli.example`,
    address: second ? '' : shop.address,
    weixin_code: `mumianli_${at + 1}`,
    shop_msg: second ? '' : `${shop.detail}\n营业时间 ${shop.openTime}，电话 ${shop.phone}。\n${shop.detail}`,
    user_image: second
      ? ''
      : ['lamp', 'gaiwan']
          .map((thing) => picture('banner', `${thing}.${shop.tone}`, { w: 900, h: 560 }))
          .join(','),
  }
})

const likes = part(() => ({ byCard: new Map<string, { user_id: string; avatar: string }[]>() }))

interface Asked {
  method?: string
  id?: string
  user_id?: string
  card_id?: string
  shop_id?: string
  page?: number
  limit?: number
  avatar?: string
}

const calls: Calls = (app) => {
  app.post('/php/router/rest', async (c, next) => {
    const asked = await c.req.json<Asked>().catch((): Asked => ({}))
    const { byCard } = likes(c)
    const given = byCard.get(asked.card_id ?? '') ?? []
    switch (asked.method) {
      case 'education.card_cardList': {
        const { shop_id, page = 1, limit = 10 } = asked
        const list = cards.filter((card) => !shop_id || card.shop_id === shop_id)
        return routerOk(c, { list: list.slice((page - 1) * limit, page * limit), count: list.length })
      }
      case 'education.card_showCard': {
        const card = cards.find((one) => one.id === asked.id)
        if (!card) return refuse(c, '名片不存在', -1)
        return routerOk(c, {
          info: card,
          goods_list: goods
            .filter(({ shopId }) => shopId === card.shop_id)
            .slice(0, 3)
            .map(({ id, name, picUrls, priceDown }) => ({
              goods_id: id,
              goods_image: picUrls[0],
              goods_name: name,
              goods_price: priceDown,
            })),
          likeCount: 18 + (byCard.get(card.id)?.length ?? 0),
          viewCount: 326,
        })
      }
      case 'education.card_getLikeCount':
        return routerOk(c, { count: given.filter(({ user_id }) => user_id === asked.user_id).length })
      case 'education.card_getLikeList':
        return routerOk(c, {
          list: [
            ...given,
            ...Array.from({ length: 18 }, (_, at) => ({ avatar: picture('avatar', `街坊${at}`) })),
          ],
        })
      case 'education.card_likeCard':
        if (!asked.user_id) return refuse(c, '请先登录', -1)
        if (given.some(({ user_id }) => user_id === asked.user_id)) return refuse(c, '您已经点过赞了', -1)
        byCard.set(asked.card_id ?? '', [{ user_id: asked.user_id, avatar: asked.avatar ?? '' }, ...given])
        return c.json({ code: 0, data: null, msg: '点赞成功' })
      default:
        return next()
    }
  })
}
export default calls
