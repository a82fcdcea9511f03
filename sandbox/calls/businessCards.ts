/*
 * Serves business cards: those of the shops' staff, built once when the module loads, and those
 * that users create for themselves. The operations look through both kinds together, with the
 * users' own first. Likes are kept apart from the cards, by card id, so they work the same for
 * either kind. Staff cards also start with a fixed number of likes and views.
 */
import type { Context } from 'hono'
import type { Operations } from '../index.ts'
import { picture } from '../pictures.ts'
import { found, Refusal } from '../refusal.ts'
import { routerOk, routerPage } from '../reply.ts'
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
const staffCards = [...shops, ...shops].map((shop, at) => {
  // Steps of five through six entries visit 0, 5, 4, 3, 2, 1 before repeating, so neighbouring
  // shops get different people.
  const [name, shop_role] = staff[(at * 5) % staff.length]!
  // The second round over the shops makes the assistants, who keep only the first character of the
  // name and leave address, message and pictures empty.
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

type Card = (typeof staffCards)[number]
/** Of users who have applied for one, by their ids. */
const ownCards = part(() => ({ byUser: new Map<string, Card>() }))
const cardsOf = (c: Context): Card[] => [...ownCards(c).byUser.values(), ...staffCards]

const likes = part(() => ({ byCard: new Map<string, { user_id: string; avatar: string }[]>() }))

interface Asked {
  id?: string
  user_id?: string
  card_id?: string
  shop_id?: string
  avatar?: string
  page?: number
  limit?: number
}

/**
 * For a card without likes this is a fresh array that isn't stored, so a change has to go through
 * byCard.set.
 */
const likesOf = (c: Context, card = '') => likes(c).byCard.get(card) ?? []

export const operations: Operations = {
  php: {
    'education.card_cardList': (c, asked: Asked) => {
      // The list is filtered before routerPage cuts it, and count tells the size of the whole
      // filtered list.
      const list = cardsOf(c).filter((card) => !asked.shop_id || card.shop_id === asked.shop_id)
      return routerOk(c, { list: routerPage(list, asked), count: list.length })
    },
    'education.card_showCard': (c, asked: Asked) => {
      // An id searches all the cards; without one, user_id finds the card that this user created.
      const card = found(
        asked.id ? cardsOf(c).find(({ id }) => id === asked.id) : ownCards(c).byUser.get(asked.user_id ?? ''),
        '名片不存在',
      )
      // Staff cards are recognised by object identity, which holds because cardsOf passes the same
      // objects on. The 18 added to their likes matches the 18 avatars that card_getLikeList
      // appends: with 2 real likes both give 20.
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
        likeCount: likesOf(c, card.id).length + (staffCards.includes(card) ? 18 : 0),
        viewCount: staffCards.includes(card) ? 326 : 1,
      })
    },
    'education.card_createCard': (c, { user_id, ...sent }: Asked & Partial<Card>) => {
      // A user gets one card and none is ever removed, so the size of the map gives each new card
      // a fresh number: 8200, then 8201. The id comes after the spread so that an id in the
      // request can't replace it, and user_id is split off so that it isn't stored in the card.
      const { byUser } = ownCards(c)
      if (!user_id) throw new Refusal('请先登录')
      if (!sent.name || !sent.phone) throw new Refusal('名片资料不完整')
      if (byUser.has(user_id)) throw new Refusal('您已经有名片了')
      byUser.set(user_id, { ...sent, id: id('other', 8200 + byUser.size) } as Card)
      return routerOk(c, null)
    },
    'education.card_getLikeCount': (c, { card_id, user_id }: Asked) =>
      routerOk(c, { count: likesOf(c, card_id).filter((like) => like.user_id === user_id).length }),
    'education.card_getLikeList': (c, { card_id }: Asked) =>
      routerOk(c, {
        list: [
          ...likesOf(c, card_id),
          ...Array.from({ length: staffCards.some(({ id }) => id === card_id) ? 18 : 0 }, (_, at) => ({
            avatar: picture('avatar', `街坊${at}`),
          })),
        ],
      }),
    'education.card_likeCard': (c, { card_id = '', user_id, avatar = '' }: Asked) => {
      if (!user_id) throw new Refusal('请先登录')
      // Newest likes come first. The check keeps it to one per user and card, so
      // card_getLikeCount, which counts only the asking user's likes, gives 0 or 1.
      const given = likesOf(c, card_id)
      if (given.some((like) => like.user_id === user_id)) throw new Refusal('您已经点过赞了')
      likes(c).byCard.set(card_id, [{ user_id, avatar }, ...given])
      return c.json({ code: 0, data: null, msg: '点赞成功' })
    },
  },
}
