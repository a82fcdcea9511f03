/*
 * Serves prepaid cards from two sides: those on sale, and those in a user's wallet. Both are
 * shaped by saleRecord, which ownRecord wraps with what is left on the card and a code for each
 * service that needs no booking. Buying, giving and receiving are left to the rechargeCards
 * module, with forUser supplying the user.
 */
import type { Calls } from '../index.ts'
import { yuan } from '../orders/money.ts'
import { buyCard, givable, giveCard, ownCard, receiveCard } from '../rechargeCards.ts'
import { found } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { forUser, userOf } from '../session.ts'
import { rechargeCards, soldCard, type SoldCard } from '../tenant/rechargeCards.ts'
import { isShelfOf } from '../tenant/shops.ts'
import { walletOf, type RechargeCard } from '../wallet.ts'

/** `RechargeCardRecord` */
function saleRecord(card: SoldCard) {
  // Destructuring leaves the services out of a new object, so the shared card itself keeps them.
  const { services: _, ...record } = card
  return record
}

/** `CardUserRecord` */
const ownRecord = (card: RechargeCard) => ({
  id: card.id,
  card: { ...saleRecord(card.sold), name: card.name },
  shopName: card.sold.shopName,
  cardType: card.sold.cardType,
  amount: card.sold.amount,
  remainAmount: yuan(card.left),
  endTime: card.endTime,
  remainNum: givable(card),
  serviceRights: card.services.map(({ rightId, rightName, num, used, isReserve }) => ({
    rightId,
    rightName,
    num,
    used,
    isReserve,
    // What isn't booked is shown at the counter.
    qrcode: isReserve ? '' : `/sandbox/code/${card.id}-${rightId}.svg`,
  })),
})

const calls: Calls = (app) => {
  app.get('/mallapi/rechargecard/page', (c) => {
    const { cardType, shopId } = c.req.query()
    // Query values are texts, so cardType is compared as text. An absent or empty one keeps all
    // types.
    return paged(
      c,
      rechargeCards
        .filter((card) => !cardType || String(card.cardType) === cardType)
        .filter((card) => isShelfOf(card.shopId, shopId))
        .map(saleRecord),
    )
  })
  // Unlike the other user routes this one doesn't go through forUser: without a session it answers
  // with an empty page.
  app.get('/mallapi/rechargecard/user/page', (c) => {
    const user = userOf(c)
    const { cardType } = c.req.query()
    const cards = user ? walletOf(c, user.id).cards : []
    return paged(
      c,
      cards.filter(({ sold }) => !cardType || String(sold.cardType) === cardType).map(ownRecord),
    )
  })
  app.get(
    '/mallapi/rechargecard/user/giveCard',
    forUser((c, user) => {
      giveCard(c, user, c.req.query('cardUserRecordId'))
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/rechargecard/user/receiveCard',
    forUser((c, user) => {
      receiveCard(c, user, c.req.query('cardUserRecordId'))
      return ok(c, '领取成功')
    }),
  )
  app.post(
    '/mallapi/rechargecard/user',
    forUser(async (c, user) => {
      const { cardId } = await c.req.json<{ cardId: string }>()
      // Buying answers with a trade number, not with the card.
      return ok(c, { outTradeNo: buyCard(c, user, cardId) })
    }),
  )
  // The digits-only pattern keeps words such as "page" or "giveCard" from being taken for an id.
  // ownCard gets the user as well as the id.
  app.get(
    '/mallapi/rechargecard/user/:id{\\d+}',
    forUser((c, user) => ok(c, ownRecord(ownCard(c, user, c.req.param('id'))))),
  )
  // Digits only here too, so "page" and "user" never end up as card ids.
  app.get('/mallapi/rechargecard/:id{\\d+}', (c) =>
    ok(c, saleRecord(found(soldCard(c.req.param('id')), '该卡项不存在或已下架'))),
  )
}
export default calls
