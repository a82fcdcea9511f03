/*
 * Serves the shop's promotions: halls, special offers with reminders, the newcomers' rule,
 * activity goods and repeat deliveries. Most handlers filter the shared goods or cycles, shape the
 * hits into records and send them through `ok`, `paged` or `refuse`. Setting and cancelling a
 * reminder needs a user, so both go through `forUser`. Fixed paths are registered before those
 * with a parameter in the same place, since Hono tries routes in that order.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { takenOf } from '../orders/stock.ts'
import { picture } from '../pictures.ts'
import { isReminded, setReminder } from '../reminders.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { goods, goodsById, type Spu } from '../tenant/goods.ts'
import { cycles } from '../tenant/cycles.ts'
import { halls, marketRecord, newcomersId, specialOffers } from '../tenant/market.ts'
import { spuDetail, spuRecord } from '../tenant/records.ts'
import { shelvesOf } from '../tenant/shops.ts'

/**
 * No shop or '-1' lets all goods through. Otherwise goods are compared with what `shelvesOf` gives
 * for the shop, not with the id that was sent.
 */
const ofShop = (shopId = '') => {
  const all = !shopId || shopId === '-1'
  return (spu: Spu) => all || spu.shopId === shelvesOf(shopId)
}

/** A page of a list that is sent bare. */
function listed<T>(c: Context, list: T[]) {
  // Pages count from 1: page 2 of size 10 is slice(10, 20), and a page past the end is an empty
  // list.
  const { current = 1, size = 10 } = c.req.query()
  return ok(c, list.slice((Number(current) - 1) * Number(size), Number(current) * Number(size)))
}

/**
 * The keys are values of `orderByFiled`; without a matching one the goods keep their own order.
 */
const sorts: Record<string, (spu: Spu) => number | string> = {
  price_down: ({ priceDown }) => priceDown,
  sale_num: ({ saleNum }) => saleNum,
  create_time: ({ createTime }) => createTime,
}

const calls: Calls = (app) => {
  app.get('/mallapi/marketBaseRule/getMarketHalls', (c) => ok(c, halls()))

  // `first` only serves the banner and is left out of the answer. The picture's last folder and
  // file name become its key, so a path ending in /mug/clay.svg gives mug.clay; a path that
  // doesn't fit the pattern throws.
  app.get('/mallapi/marketBaseRule/page', (c) =>
    paged(
      c,
      specialOffers(c.req.query('start') === '1').map(({ first, ...activity }) => ({
        ...activity,
        start: Number(c.req.query('start')),
        img: picture('banner', /\/(\w+)\/(\w+)\.svg/.exec(first.picUrls[0]!)!.slice(1).join('.'), {
          w: 1035,
          h: 552,
          text: activity.name,
          sub: `${first.name.split(' ')[0]}等你来挑`,
        }),
      })),
    ),
  )
  app.get('/mallapi/marketBaseRule/spus', (c) => {
    const { id, shopId } = c.req.query()
    return listed(
      c,
      goods
        .filter(({ offer }) => offer?.kind === 'special' && offer.id === id)
        .filter(ofShop(shopId))
        .map(({ id, name, picUrls, offer, priceDown }) => ({
          id,
          name,
          mainPicture: picUrls[0],
          marketPrice: offer!.price,
          priceDown,
        })),
    )
  })
  app.post(
    '/mallapi/marketBaseRule/activityRemind',
    forUser(async (c) => {
      setReminder(c, await c.req.json<Record<string, string>>(), true)
      return ok(c, true)
    }),
  )
  // Must stay above the `:type` route, which would otherwise take cancelRemind for a type and
  // answer null.
  app.get(
    '/mallapi/marketBaseRule/cancelRemind',
    forUser((c) => {
      setReminder(c, c.req.query(), false)
      return ok(c, true)
    }),
  )
  /** The rule of a kind: 1 is the newcomers'. */
  app.get('/mallapi/marketBaseRule/:type', (c) =>
    ok(
      c,
      c.req.param('type') === '1'
        ? {
            id: newcomersId,
            limitMax: 3,
            img: picture('banner', 'gift.clay', {
              w: 1125,
              h: 450,
              text: '初次见面，请多关照',
              sub: '新街坊专享价',
            }),
            activityRules: [
              '一、每位新街坊可在本专区购买 3 件商品，每种商品的限购数量见商品卡片。',
              '二、在木棉里还没有付过款的账号即为新街坊，下单后取消不影响资格。',
              '三、专享价不与其他单品活动叠加，可以使用优惠券和积分。',
              '四、鲜花与食品限广州市区配送。',
            ].join('\n'),
            activityProfile: '木棉里的见面礼，第一单低至五折',
          }
        : null,
    ),
  )

  // Goods for which `marketRecord` has nothing drop out through the empty array. An empty
  // `activityId` is passed on as undefined, the same as a missing one.
  app.get('/mallapi/marketSpu/page', (c) => {
    const { shopId, activityId } = c.req.query()
    const taken = (skuId: string) => takenOf(c, skuId)
    return paged(
      c,
      goods
        .filter(ofShop(shopId))
        .flatMap((spu) => marketRecord(spu, activityId || undefined, taken) ?? [])
        .map((offer) => ({ ...offer, marketRemind: isReminded(c, offer.activityId, offer.spuId) })),
    )
  })

  app.get('/mallapi/marketSpu/get', (c) => {
    const { spuId = '', activityId } = c.req.query()
    const spu = goodsById(spuId)
    return spu ? ok(c, spuDetail(c, spu, activityId)) : refuse(c, '该商品不存在或已下架')
  })

  /** The goods that count towards a full reduction, or of which the second piece costs less. */
  app.get('/mallapi/marketActivity/get', (c) => {
    const { id, orderByFiled = '', orderByType } = c.req.query()
    const counted = goods.filter(({ marketActivities, halfPrices }) =>
      [...marketActivities, ...halfPrices].some((activity) => activity.id === id),
    )
    const by = sorts[orderByFiled]
    // `toSorted` and `toReversed` work on copies. Descending order reverses the whole list, so
    // goods with equal values swap too, and without a sort field the plain order is turned round.
    const sorted = by ? counted.toSorted((a, b) => (by(a) < by(b) ? -1 : by(a) > by(b) ? 1 : 0)) : counted
    return listed(
      c,
      (orderByType === 'desc' ? sorted.toReversed() : sorted).map((spu) => spuRecord(c, spu)),
    )
  })

  /** Flowers alone: what else is brought again and again is found among its shop's goods. */
  app.get('/mallapi/cycleMarket/sku/page', (c) =>
    paged(
      c,
      cycles
        .filter(({ goodsImage }) => /bouquet|tulips/.test(goodsImage))
        .map((one) => ({
          ...one,
          goodsImage: picture('banner', /\/(\w+)\/(\w+)\.svg/.exec(one.goodsImage)!.slice(1).join('.'), {
            w: 1035,
            h: 480,
            text: one.title,
            sub: one.introduction,
          }),
        })),
    ),
  )
  // Stands below the page route, or "page" would be looked up as an id.
  app.get('/mallapi/cycleMarket/sku/:id', (c) => {
    const cycle = cycles.find(({ id }) => id === c.req.param('id'))
    return cycle ? ok(c, cycle) : refuse(c, '该周期购活动不存在或已结束')
  })

  // The body isn't read; the caller only gets an acknowledgement.
  app.post('/mallapi/marketStatistics', (c) => ok(c, true))
}
export default calls
