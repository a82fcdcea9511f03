/*
 * Answers the promotional parts of a shop: bargains, group buys, service goods, people who serve
 * nearby, and things to rent. The routes filter shared lists and change nothing. The nearby search
 * handles type 4 only and passes other types on with next(), so it has to be registered ahead of
 * the handler that answers those. Rentals go out through the operations table instead of a route.
 */
import { bargains } from '../bargains.ts'
import { groupBuys } from '../groupBuys.ts'
import type { Calls, Operations } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok, paged, routerOk } from '../reply.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { spuRecord } from '../tenant/records.ts'
import { isShelfOf } from '../tenant/shops.ts'
import { technicians } from '../tenant/technicians.ts'

/**
 * No ids, or an empty list of them, means no selection was made and lets every activity through.
 */
const wanted = (ids: string[] | undefined, activity: string) => !ids?.length || ids.includes(activity)

/**
 * The second entry holds the two arguments for picture, joined by a dot: "chair.moss" becomes
 * picture('chair', 'moss'). Goods ids come from the position, starting at 300, so reordering the
 * rows changes which goods an id names.
 */
const rents = [
  ['折叠露营椅', 'chair.moss', '铝合金骨架，收起来只有一把伞大', 12],
  ['复古投影灯', 'lamp.honey', '周末聚会与求婚都用得上', 28],
  ['儿童平衡车', 'bike.mist', '两岁半到六岁，附头盔与护膝', 15],
] as const

interface Picked {
  diyIds?: string[]
}

const calls: Calls = (app) => {
  app.post('/mallapi/diy/bargain/index2', async (c) => {
    const { diyIds } = await c.req.json<Picked>()
    return ok(
      c,
      bargains.filter((one) => wanted(diyIds, one.id)),
    )
  })
  app.post('/mallapi/diy/grouponinfo/recommond', async (c) => {
    const { diyIds } = await c.req.json<Picked>()
    return ok(
      c,
      groupBuys.filter((one) => wanted(diyIds, one.id)),
    )
  })

  // Only goods with goodsType 2 are listed, on the shelf of the asked shop. A categorySecond that
  // is missing or empty matches every item, because both values stand in the list it is looked up
  // in.
  app.get('/mallapi/goodsspu/service/page', (c) =>
    paged(
      c,
      goods
        .filter(({ goodsType, shopId }) => goodsType === 2 && isShelfOf(shopId, c.req.query('shopId')))
        .filter((spu) => [undefined, '', spu.categorySecond].includes(c.req.query('categorySecond')))
        .map((spu) => spuRecord(c, spu)),
    ),
  )

  /** Type 4 are the people who serve; shops are answered elsewhere. */
  app.get('/mallapi/shopinfo/near/search', (c, next) =>
    c.req.query('type') === '4'
      ? Promise.resolve(
          paged(
            c,
            technicians.map((one, at) => ({ ...one, distance: `${[0.6, 1.2, 2.4, 3.1][at]}km` })),
          ),
        )
      : next(),
  )
}
export default calls

export const operations: Operations = {
  php: {
    'rent.appGoodsList': (c) =>
      routerOk(c, {
        list: rents.map(([goods_name, drawn, spu, period_fee_spec], at) => ({
          goods_id: id('other', 300 + at),
          goods_name,
          default_image: picture(drawn.split('.')[0]!, drawn.split('.')[1]!),
          spu,
          period_fee_spec,
        })),
      }),
  },
}
