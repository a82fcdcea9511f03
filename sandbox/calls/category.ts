/*
 * Answers the read-only calls about goods categories and brands, straight from the tenant's fixed
 * lists. Nothing here changes state, so results that differ from the lists are built as copies.
 */
import type { Calls } from '../index.ts'
import { ok, paged } from '../reply.ts'
import { brands } from '../tenant/brands.ts'
import { categories, categoryById } from '../tenant/categories.ts'
import { goods, goodsOfShop } from '../tenant/goods.ts'
import { spuRecord } from '../tenant/records.ts'

const calls: Calls = (app) => {
  app.get('/mallapi/goodscategory/tree', (c) => ok(c, categories))
  app.get('/mall/goodscategory/tree/open', (c) => ok(c, categories))
  app.get('/mallapi/goodscategory/page', (c) => paged(c, categories))
  app.get('/mallapi/goodscategory/children/:id', (c) =>
    ok(c, categoryById(c.req.param('id'))?.children ?? []),
  )

  /** A shop has the platform's categories that its goods stand in. */
  app.get('/mallapi/goodscategoryshop/tree', (c) => {
    const own = goodsOfShop(c.req.query('shopId') ?? '')
    // Ids of both levels share one set, which then filters the first level and the children alike.
    // A shop without goods gets an empty tree.
    const held = new Set(own.flatMap((spu) => [spu.categoryFirst, spu.categorySecond]))
    return ok(
      c,
      categories
        .filter(({ id }) => held.has(id))
        .map((first) => ({ ...first, children: first.children!.filter(({ id }) => held.has(id)) })),
    )
  })

  // Without a text every brand matches, since every name includes the empty string.
  const named = (text = '') => brands.filter(({ brandName }) => brandName.includes(text))
  app.get('/mallapi/goodsbrand/popularBrands', (c) => ok(c, named(c.req.query('brandName'))))
  app.get('/mallapi/goodsbrand/goodsBrandSort', (c) => {
    // Sorting first puts the groups in order of their initials: B, A, B becomes A with one brand
    // and B with two. Within a group the brands keep their original order.
    const sorted = named(c.req.query('brandName')).toSorted((a, b) => a.initial.localeCompare(b.initial))
    const groups: Record<string, typeof brands> = {}
    for (const brand of sorted) (groups[brand.initial] ??= []).push(brand)
    return ok(c, groups)
  })
  app.get('/mallapi/goodsbrand/brandDetails', (c) =>
    ok(c, brands.find(({ brandId }) => brandId === c.req.query('brandId')) ?? null),
  )
  app.get('/mallapi/goodsbrand/brandGoods', (c) =>
    ok(
      c,
      goods.filter(({ brandId }) => brandId === c.req.query('brandId')).map((spu) => spuRecord(c, spu)),
    ),
  )
}
export default calls
