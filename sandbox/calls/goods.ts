/*
 * Answers the catalogue's calls from one list of goods: searches, a goods' detail, its attributes,
 * guarantees and appraisals, and a feed of recommendations. Both search routes go through chosen,
 * which turns the query into tests, a price range and an order. Appraisals are computed from a
 * goods' own numbers, so asking again gives the same authors and texts without storing them. The
 * feed works on a list that mixes the shops, and can repeat it to look longer.
 */
import type { Context } from 'hono'
import { addFootprint } from '../footprints.ts'
import { appraisalsOn } from '../appraisals.ts'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok, paged, refuse } from '../reply.ts'
import { categoryById } from '../tenant/categories.ts'
import { countsFor, coupons } from '../tenant/coupons.ts'
import { goods, goodsById, type Spu } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { diyGoods, spuDetail, spuRecord } from '../tenant/records.ts'
import { shelvesOf } from '../tenant/shops.ts'
import { daysAgo } from '../tenant/time.ts'

/**
 * Empty parts are dropped, so "a,,b" gives a and b. The filters may assert a result because they
 * are built only for a value that isn't empty.
 */
const list = (text: string | undefined) => (text ? text.split(',').filter(Boolean) : undefined)

/**
 * The text that a name search looks through. All three categories of a goods must exist, or
 * reading their names throws.
 */
const words = (spu: Spu) =>
  [spu.name, spu.sellPoint, spu.brandName]
    .concat([spu.categoryFirst, spu.categorySecond, spu.categoryThird].map((one) => categoryById(one)!.name))
    .join(' ')
    .toLowerCase()

/**
 * A category counts at whichever level it stands, which lets one test serve the differently named
 * category filters.
 */
const inCategory = (category: string) => (spu: Spu) =>
  [spu.categoryFirst, spu.categorySecond, spu.categoryThird].includes(category)

/** One test for each filter that the query may carry. */
const filters: Record<string, (value: string) => (spu: Spu) => boolean> = {
  // The words may be found in different places and in any order: one in the brand, another in a
  // category's name. Parts of words match too.
  name: (value) => (spu) =>
    value
      .toLowerCase()
      .split(/\s+/)
      .every((word) => words(spu).includes(word)),
  // A value of -1 switches this filter off.
  shopId: (value) => (spu) => value === '-1' || spu.shopId === shelvesOf(value),
  brandId: (value) => (spu) => spu.brandId === value,
  goodsType: (value) => (spu) => String(spu.goodsType) === value,
  categoryFirst: inCategory,
  categorySecond: inCategory,
  categoryThird: inCategory,
  categoryCascadeId: inCategory,
  categoryId: inCategory,
  goodsSpuShopCategoryId: inCategory,
  categoryShopFirst: inCategory,
  categoryShopSecond: inCategory,
  ids: (value) => (spu) => list(value)!.includes(spu.id),
  spuIds: (value) => (spu) => list(value)!.includes(spu.id),
  // The coupon is looked up once for the whole search, not once per goods. An unknown coupon
  // matches nothing.
  couponId: (value) => {
    const coupon = coupons.find(({ id }) => id === value)
    return (spu) => Boolean(coupon && countsFor(coupon, spu))
  },
  // Here 0 switches the filter off, while other values keep the goods whose pointsBuyType is above
  // zero.
  pointsBuyType: (value) => (spu) => value === '0' || spu.pointsBuyType > 0,
  // This works both ways: "true" keeps templates of type 2, and another value such as "false"
  // keeps just the rest.
  freeShipping: (value) => (spu) => (spu.freightTemplat.type === '2') === (value === 'true'),
}

const orders: Record<string, (spu: Spu) => number | string> = {
  price_down: (spu) => spu.priceDown,
  sale_num: (spu) => spu.saleNum,
  create_time: (spu) => spu.createTime,
}

function chosen(c: Context) {
  const query = c.req.query()
  const tests = Object.entries(filters)
    .filter(([key]) => query[key])
    .map(([key, test]) => test(query[key]!))
  // The range is tested against a goods' priceDown alone. Two bounds in the wrong order are
  // swapped, so 200 and 50 search from 50 to 200; a single upper bound of 50 searches from 0 to
  // 50. Text that isn't a number becomes NaN, which no price satisfies.
  const bounds = [query.priceDown, query.priceUp].map((text) => (text ? Number(text) : undefined))
  const [low = 0, high = Infinity] =
    bounds[0] !== undefined && bounds[1] !== undefined ? bounds.toSorted((a, b) => a! - b!) : bounds
  const found = goods.filter(
    (spu) => tests.every((test) => test(spu)) && spu.priceDown >= low && spu.priceDown <= high,
  )
  // Empty parameters must fall through to the next one, hence || and not ??. A field that orders
  // doesn't know leaves the catalogue's order.
  const by = orders[query.orderByFiled || query.descs || query.ascs || '']
  if (!by) return found
  // Without a direction the newest and the most sold come first.
  const up = query.orderByType ? query.orderByType === 'asc' : Boolean(query.ascs)
  // Comparing with < and > serves numbers and text alike. toSorted copies, so the shared goods
  // list keeps its order, and equal goods stay in that order in both directions.
  return found.toSorted((a, b) => (by(a) < by(b) ? -1 : by(a) > by(b) ? 1 : 0) * (up ? 1 : -1))
}

const appraisers = ['林小姐', '阿May', '老周', '黄太', 'Echo', '小鱼干', '陈生', '西关小妹']
const opinions = [
  '比图片还好看，放在家里很有质感，同事来都问链接。',
  '包装很用心，里面还有一张手写的小卡片。',
  '第二次买了，送给妈妈，她很喜欢。',
  '当天下单当天就到，师傅还帮忙拎上楼，好评。',
  '用了两周来评价，细节处理得很好，没有异味。',
  '价格公道，客服回复很快，颜色和图片一致。',
]

/**
 * A goods gets 4 to 12 appraisals: a saleNum of 20 leaves 2 when divided by 9, which makes 6.
 */
export const appraisalsOf = (spu: Spu) =>
  Array.from({ length: 4 + (spu.saleNum % 9) }, (_, at) => {
    // The seed goes up by 3 per appraisal. With eight names, an author returns only after eight
    // appraisals; with six opinions, a goods alternates between two texts. A saleNum of 20 starts
    // at name index 4 and opinion index 2.
    const seed = spu.saleNum + at * 3
    const sku = spu.skus[seed % spu.skus.length]!
    // Ids leave room for 100 appraisals per goods: an id ending in 0042 gives 4200, 4201 and so
    // on. Follow-ups add 800,000, which keeps them apart while those last four digits stay below
    // 8000. The ages keep events in order: for the second appraisal they are 3.3 days, 2.7 for its
    // reply, 2.3 for the follow-up and 1.8 for the reply to that.
    return {
      id: id('appraisal', Number(spu.id.slice(-4)) * 100 + at),
      spuId: spu.id,
      shopId: spu.shopId,
      nickName: appraisers[seed % appraisers.length]!,
      headimgUrl: picture('avatar', appraisers[seed % appraisers.length]!, { w: 120, h: 120 }),
      content: opinions[seed % opinions.length]!,
      picUrls: at % 3 === 0 ? [spu.picUrls[1]!, spu.picUrls[3]!] : [],
      goodsScore: at % 5 === 4 ? 4 : 5,
      specInfo: sku.specs.map(({ specValueName }) => specValueName).join(';'),
      createTime: daysAgo(at * 2.3 + 1),
      sellerReply: at % 4 === 1 ? '谢谢您的喜欢，下次到店请您喝茶。' : null,
      replyTime: at % 4 === 1 ? daysAgo(at * 2.3 + 0.4) : null,
      listGoodsAppraises:
        at % 5 === 1
          ? [
              {
                id: id('appraisal', 800_000 + Number(spu.id.slice(-4)) * 100 + at),
                createTime: daysAgo(at * 2.3),
                content: '用了一阵再来说一句：越用越顺手。',
                picUrls: [spu.picUrls[2]!],
                sellerReply: '收到您的追评，整个店都很开心！',
                replyTime: daysAgo(at * 2.3 - 0.5),
              },
            ]
          : [],
    }
  })

const guarantees = [
  ['七天无理由', '签收后七天内，不影响二次销售即可退货；鲜花、蛋糕等鲜活商品除外。'],
  ['破损包赔', '收到时有破损，拍照联系客服，当天补发或退款。'],
  ['同城当日达', '广州市区 16:00 前下单，当天送到。'],
]

/** What is used up at the shop isn't sent back. */
const serviceGuarantees = [
  ['随时退', '没用过的次数随时可退，原路退回。'],
  ['过期退', '过了有效期没用完，三天内自动退款。'],
]

const calls: Calls = (app) => {
  app.get('/mallapi/goodsspu/page', (c) =>
    paged(
      c,
      chosen(c).map((spu) => spuRecord(c, spu)),
    ),
  )
  // The same search as the page call, with the matches in one answer.
  app.get('/mallapi/goodsspu/getSpusByCategory', (c) =>
    ok(
      c,
      chosen(c).map((spu) => spuRecord(c, spu)),
    ),
  )
  app.get('/mallapi/goodsspu/getAllShopSpu/:shop', (c) =>
    ok(
      c,
      goods.filter((spu) => spu.shopId === c.req.param('shop')).map((spu) => spuRecord(c, spu)),
    ),
  )
  // The digits-only pattern keeps this route from catching named paths beside it, such as page.
  app.get('/mallapi/goodsspu/:id{\\d+}', (c) => {
    const spu = goodsById(c.req.param('id'))
    if (!spu) return refuse(c, '该商品不存在或已下架')
    // Noted only after the goods was found, so a refused id leaves no footprint.
    addFootprint(c, spu.id)
    return ok(c, spuDetail(c, spu))
  })

  app.get('/mallapi/goodsspuspec/tree', (c) => ok(c, goodsById(c.req.query('spuId') ?? '')?.spec ?? []))
  app.get('/mallapi/goodssku/getSkuBySpec', (c) => ok(c, goodsById(c.req.query('spuId') ?? '')?.skus ?? []))
  app.get('/mallapi/goodsattributegroup/info', (c) => {
    const spu = goodsById(c.req.query('spuId') ?? '')
    if (!spu) return ok(c, [])
    const attributes = [
      ['品牌', spu.brandName],
      ['分类', categoryById(spu.categoryThird)!.name],
      ['发货地', spu.deliveryPlace.place],
    ]
    return ok(
      c,
      attributes.map(([attributeName, optionName]) => ({
        attributeName,
        optionName,
        goodsAttributeOptionList: [{ optionName, checked: true }],
      })),
    )
  })
  // Goods of a type other than 1 get the service guarantees, and so does an unknown spuId. Ids
  // come from the position, so both lists use the same ones.
  app.get('/mallapi/ensuregoods/listEnsureBySpuId', (c) =>
    ok(
      c,
      (goodsById(c.req.query('spuId') ?? '')?.goodsType === 1 ? guarantees : serviceGuarantees).map(
        ([name, detail], at) => ({ id: id('other', 100 + at), name, detail }),
      ),
    ),
  )
  app.get('/mallapi/goodsappraises/page', (c) => {
    const { spuId, shopId } = c.req.query()
    // When both are sent, spuId wins over shopId. The same test picks the stored appraisals and
    // the goods whose appraisals are computed, and the stored ones come first.
    const isOf = (one: { spuId: string; shopId: string }) =>
      spuId ? one.spuId === spuId : one.shopId === shopId
    const others = goods.filter((spu) => isOf({ spuId: spu.id, shopId: spu.shopId })).flatMap(appraisalsOf)
    return paged(c, [...appraisalsOn(c, isOf), ...others])
  })

  app.post('/mallapi/diy/spu/recommond', async (c) => {
    const asked = await c.req.json<{
      diyPage?: number
      diySize?: number
      diyShopId?: string | number
      diyIds?: string[]
      diyCategoryId?: string[]
      diyCategoryIds?: string[]
    }>()
    const shop = shelvesOf(String(asked.diyShopId ?? '-1'))
    const categories = [...(asked.diyCategoryId ?? []), ...(asked.diyCategoryIds ?? [])].filter(Boolean)
    // Ids that are asked for win over shop and categories; they keep the order of the request, and
    // unknown ones are left out.
    const picked = asked.diyIds?.length
      ? asked.diyIds.map((one) => goodsById(String(one))).filter((spu) => spu !== undefined)
      : mixed.filter(
          (spu) =>
            (shop === '-1' || spu.shopId === shop) &&
            (!categories.length || categories.some((one) => inCategory(String(one))(spu))),
        )
    const [page, size] = [Number(asked.diyPage ?? 1), Number(asked.diySize ?? 10)]
    // Without ids the feed may be stretched to longFeed, but to no more than 100 rounds: 30 goods
    // and a longFeed of 500 give 500, 3 goods give 300. No goods give 0, so the remainder below
    // never divides by zero.
    const total = asked.diyIds?.length
      ? picked.length
      : Math.max(picked.length, Math.min(longFeed, picked.length * 100))
    // The last page is cut short: a total of 23 in pages of 10 leaves 3 for page 3 and none for
    // page 4.
    const list = Array.from({ length: Math.max(0, Math.min(size, total - (page - 1) * size)) }, (_, at) => {
      // Places past the end start over. With 30 goods, place 31 shows the one at index 1 with
      // "-31" added to its id, so that repeats don't share an id.
      const place = (page - 1) * size + at
      const goods = diyGoods(c, picked[place % picked.length]!)
      return place < picked.length ? goods : { ...goods, id: `${goods.id}-${place}` }
    })
    return ok(c, { list, total })
  })
}
export default calls

/** For measurements: how many goods a feed has, by showing the same ones again and again. */
const longFeed = Number(process.env.SANDBOX_GOODS ?? 0)

/** All shops' goods in turns, as a feed shows them. */
const mixed = goods.toSorted((a, b) => rank(a) - rank(b))

/**
 * The place within the shop counts in tens and the shop's last digit breaks the tie: first goods
 * rank 1, 2, 3, second ones 11, 12, 13. Shops need different last digits for that. Being a hoisted
 * function, it can already be called by mixed above while the module loads.
 */
function rank(spu: Spu) {
  return goods.filter((one) => one.shopId === spu.shopId).indexOf(spu) * 10 + Number(spu.shopId.slice(-1))
}
