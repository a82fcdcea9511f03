/*
 * Serves the package card pages: listing cards, opening one, handing uses to somebody else, and
 * telling what can pay for a booking. Each handler finds the user, reads the query or body and
 * leaves the counting of uses to the functions of the package card module. The handlers keep no
 * state of their own; cards pass through one shared shaping function on the way out, so the list
 * and the single card look the same.
 */
import type { Calls } from '../index.ts'
import {
  giveUses,
  isOver,
  packageCardsOf,
  payersFor,
  receiveUses,
  takeBackUses,
  type PackageCard,
} from '../packageCards.ts'
import { found } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { forUser, userOf } from '../session.ts'
import { shopById } from '../tenant/shops.ts'
import { timeText } from '../tenant/time.ts'

/** `PackageCard`, as both pages read it. */
function cardRecord({ id, name, picUrl, until, shopIds, items }: PackageCard) {
  // One entry for each item of the card; `left` goes out as `count` and `all` as `allCount`. The
  // text of the code is encoded as a whole because its `=` and `&` have to stay within one path
  // segment.
  const details = items.map((item) => ({
    id: item.id,
    spuId: item.spu.id,
    spuName: item.spu.name,
    count: item.left,
    allCount: item.all,
    qrcode: `/sandbox/code/${encodeURIComponent(`type=package&item_id=${item.id}`)}.svg`,
  }))
  // A card without shop ids counts as good everywhere, so `isAllShop` is 1 exactly when `shopIds`
  // is empty. A card without an end gets an empty `expiration`.
  return {
    id,
    name,
    picUrl,
    description: '到店出示核销码，或提前预约',
    expiration: until ? timeText(until) : '',
    isAllShop: shopIds.length ? 0 : 1,
    shopIds,
    suitableShopInfo: shopIds.map((shopId) => ({ id: shopId, name: shopById(shopId)?.name })),
    details,
    goodsPackageDetailVos: details,
  }
}

/** The tabs of the list: what can be used, what is over, what was given away. */
const statusOf = (card: PackageCard) => (card.isGift ? '2' : isOver(card) ? '3' : '0')

/**
 * The bodies of launch, receive and reduce. Counts may come as text or number, so the handlers
 * convert them before passing them on.
 */
interface Given {
  goodsPackageDetailId: string
  giveNum?: number | string
  reduceCount?: number | string
}

const calls: Calls = (app) => {
  // A missing or empty `status` means tab '0'. Being a gift is tested before being over, so a gift
  // that has run out stays under '2' and does not move to '3'.
  app.get(
    '/mallapi/goodspackage/page',
    forUser((c, user) =>
      paged(
        c,
        packageCardsOf(c, user)
          .filter((card) => statusOf(card) === (c.req.query('status') || '0'))
          .map(cardRecord),
      ),
    ),
  )
  // Looks only among the user's own cards, so an id of somebody else's card ends in the same
  // refusal as an unknown one.
  app.get(
    '/mallapi/goodspackage/get',
    forUser((c, user) =>
      ok(
        c,
        cardRecord(
          found(
            packageCardsOf(c, user).find(({ id }) => id === c.req.query('id')),
            '套餐卡不存在',
          ),
        ),
      ),
    ),
  )
  // Launch answers with what `giveUses` returns, unlike receive and reduce, which send a fixed
  // answer once their call has come back.
  app.post(
    '/mallapi/goodspackage/launch',
    forUser(async (c, user) => {
      const { goodsPackageDetailId, giveNum } = await c.req.json<Given>()
      return ok(c, giveUses(c, user, goodsPackageDetailId, Number(giveNum)))
    }),
  )
  app.post(
    '/mallapi/goodspackage/receive',
    forUser(async (c, user) => {
      const { goodsPackageDetailId, giveNum } = await c.req.json<Given>()
      receiveUses(c, user, goodsPackageDetailId, Number(giveNum))
      return ok(c, '领取成功，记得在有效期内使用')
    }),
  )
  app.post(
    '/mallapi/goodspackagedetail/reduce',
    forUser(async (c, user) => {
      const { goodsPackageDetailId, reduceCount } = await c.req.json<Given>()
      takeBackUses(c, user, goodsPackageDetailId, Number(reduceCount))
      return ok(c, true)
    }),
  )

  // What can pay for a booking.
  app.get('/mallapi/rechargecard/user/canreserve', (c) => {
    // This route answers visitors too: without a user the result is false instead of a demand to
    // sign in.
    const user = userOf(c)
    return ok(c, Boolean(user && payersFor(c, user, c.req.query('spuId') ?? '').length))
  })
  app.get(
    '/mallapi/rechargecard/user/available',
    forUser((c, user) =>
      ok(
        c,
        payersFor(c, user, c.req.query('spuId') ?? '').map(({ id, packageName }) => ({ id, packageName })),
      ),
    ),
  )
}
export default calls
