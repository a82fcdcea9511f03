import { bargains } from '../bargains.ts'
import { groupBuys } from '../groupBuys.ts'
import type { Calls, Operations } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok, paged, routerOk, routerPage } from '../reply.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { spuRecord } from '../tenant/records.ts'
import { isShelfOf } from '../tenant/shops.ts'
import { technicians } from '../tenant/technicians.ts'

const wanted = (ids: string[] | undefined, activity: string) => !ids?.length || ids.includes(activity)

const rents = [
  ['折叠露营椅', 'chair.moss', '铝合金骨架，收起来只有一把伞大', 12],
  ['复古投影灯', 'lamp.honey', '周末聚会与求婚都用得上', 28],
  ['儿童平衡车', 'bike.mist', '两岁半到六岁，附头盔与护膝', 15],
] as const

const homeServices = [
  ['空调深度清洗', 'clock.mist', '拆机清洗加除菌，两小时完成', 1864, 99],
  ['全屋日常保洁', 'basket.sage', '自带工具，三小时起', 3271, 138],
  ['灯具安装', 'lamp.honey', '吸顶灯、吊灯、壁灯都可以', 942, 45],
  ['家具拼装', 'chair.clay', '看得懂说明书的师傅上门', 715, 80],
  ['绿植养护上门', 'plant.clay', '换盆、修剪、驱虫', 386, 68],
  ['窗帘拆洗', 'towel.blush', '当天取，次日装回', 527, 128],
] as const

const masters = [
  ['陈国伟', '广州市', '持证空调工，十二年上门经验，先报价再动手。', 2186, 4.9],
  ['何秀兰', '广州市', '细心整理与深度保洁，自带分区抹布。', 1742, 4.8],
  ['梁志强', '', '木作与家具拼装，修得好就不劝你换新的。', 963, 4.7],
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

  app.get('/mallapi/goodsspu/service/page', (c) =>
    paged(
      c,
      goods
        .filter(({ goodsType, shopId }) => goodsType === 2 && isShelfOf(shopId, c.req.query('shopId')))
        .filter((spu) => [undefined, '', spu.categorySecond].includes(c.req.query('categorySecond')))
        .map((spu) => spuRecord(c, spu)),
    ),
  )

  app.get('/workorder/api/workGoods/page', (c) => {
    const first = Number(c.req.query('cateId')) % homeServices.length
    const ofCategory = [...homeServices.slice(first), ...homeServices.slice(0, first)]
    return paged(
      c,
      ofCategory.map(([goodsName, drawn, introduction, sales, price]) => ({
        id: id('other', 400 + homeServices.findIndex(([name]) => name === goodsName)),
        goodsName,
        images: picture(drawn.split('.')[0]!, drawn.split('.')[1]!),
        introduction,
        sales,
        price,
      })),
    )
  })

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
  work: {
    'OrderMatching.worker_WorkerList': (c, asked) => {
      const list = masters.map(([real_name, city, skill_description, service_count, score], at) => ({
        id: id('other', 500 + at),
        pic_url: picture('avatar', real_name, { w: 240, h: 240 }),
        real_name,
        city,
        skill_description,
        service_count,
        score,
      }))
      return routerOk(c, { list: routerPage(list, asked), count: list.length })
    },
  },
}
