/*
 * Turns an order request into a purchase. `place` builds the lines, has them checked one rule
 * after another, works out the price itself and compares it with what the page had shown. Each
 * broken rule throws a `Refusal` with the message for the buyer, and those thrown here all come
 * before `enter` takes the purchase over. Then follow the payment of orders that cost points alone
 * and the clearing of the cart, so a refused order leaves the cart as it was.
 */
import type { Context } from 'hono'
import { addressesOf } from '../addresses.ts'
import { bargainById, buyableBargaining } from '../bargains.ts'
import { cartOf } from '../carts.ts'
import { couponsOf } from '../coupons.ts'
import { groupBuyById, groupOf, openGroups } from '../groupBuys.ts'
import { payerBy } from '../packageCards.ts'
import { found, Refusal } from '../refusal.ts'
import { isRunning, seckillById, seckillPlace } from '../seckills.ts'
import { homeCity } from '../tenant/freight.ts'
import { settings } from '../tenant/settings.ts'
import { shopById } from '../tenant/shops.ts'
import type { Address, User } from '../tenant/users.ts'
import { walletOf } from '../wallet.ts'
import { basketOf, type Asked, type Line } from './basket.ts'
import { enter, firmIn, nextNumber, pay } from './book.ts'
import { deliveriesOf } from './deliveries.ts'
import { pace, steered } from './life.ts'
import { fen } from './money.ts'
import { ownPrices } from './ownPrices.ts'
import { price, type Buyer, type Choices, type Price } from './pricing.ts'
import { purchaseOf, type Purchase } from './purchase.ts'
import { stockOf, takenOf } from './stock.ts'

/**
 * As the client names things; `place` turns `quantity` into the `num` that the basket works with.
 */
export interface OrderLine extends Omit<Asked, 'num'> {
  quantity: number
  paymentPrice?: number
  subSpecInfo?: unknown
  /** The card that pays for the service. */
  packageId?: string
}

export interface OrderRequest extends Omit<Choices, 'deliveryWay'> {
  deliveryWay: string | number
  skus: OrderLine[]
  userAddressId?: string | null
  platformCouponId?: string
  /**
   * In yuan, as the page showed it. It is only compared with the server's own price, never
   * charged.
   */
  paymentPrice: number
  userMessage?: string
  orderMarketType?: string | number
  /**
   * Its meaning depends on `orderMarketType`: the user's bargain for 1, the group to join for 2,
   * the place in a seckill hall for 3.
   */
  relationId?: string
  marketId?: string
  enterpriseId?: string
  afhalenId?: string
  buyersPhone?: string
  orderTag?: number
  selectedDeliveryTime?: number
  remarkGroupId?: string
  remarkItems?: unknown[]
  ext1?: string
  ext3?: string
}

export function buyerOf(c: Context, user: User, addressId?: string | null): Buyer {
  // An unknown or missing address isn't refused here; the price is then worked out without area
  // codes.
  const address = addressesOf(c, user).find(({ id }) => id === addressId)
  return {
    coupons: couponsOf(c, user),
    point: user.point,
    labour: walletOf(c, user.id).labour,
    areaCodes: address?.areaCodes,
  }
}

function checkGoods(c: Context, lines: Line[]) {
  for (const { spu, sku, num, special } of lines) {
    const { name, startSaleNum, maxBuyNum } = spu
    // The special price's own limit replaces that of the goods. A limit of 0 means none, as the
    // check below skips it.
    const most = special?.purchaseLimit ?? maxBuyNum
    if (spu.shelf !== '1' || sku.enable !== '1') throw new Refusal(`「${name}」已下架`)
    if (num < startSaleNum) throw new Refusal(`「${name}」${startSaleNum} 件起售`)
    if (most && num > most) throw new Refusal(`「${name}」每单限购 ${most} 件`)
    // Lines of the same variant draw on one stock, so they are counted together: two lines of 3
    // are refused when 5 are left, though each would fit alone.
    const pieces = lines.filter((one) => one.sku === sku).reduce((all, one) => all + one.num, 0)
    if (special && pieces > special.inventory - takenOf(c, sku.id))
      throw new Refusal(`「${name}」活动库存不足`)
    if (pieces > stockOf(c, sku)) throw new Refusal(`「${name}」库存不足`)
  }
}

/** Where the goods go. Nobody is sent services, and nobody needs an address for what they fetch. */
function destination(c: Context, user: User, lines: Line[], order: OrderRequest): Address | null {
  const way = String(order.deliveryWay)
  // One service or card among the lines is enough to rule out delivery for the whole order.
  const services = lines.some(({ spu }) => spu.goodsType !== 1)
  if (order.afhalenId && !shopById(order.afhalenId)) throw new Refusal('该自提点不存在')
  if (way === '4' && !order.afhalenId) throw new Refusal('请选择自提点')
  if (way === '2' || way === '4') {
    // A course may come with goods, and asks for no number.
    if (!services && order.orderTag !== 4 && !order.buyersPhone) throw new Refusal('请输入您的手机号')
    return null
  }
  if (services) throw new Refusal('服务与卡券请到店使用，无需配送')
  if (!lines.every(({ spu }) => spu.logisticsWay.includes(way))) throw new Refusal('商品不支持所选的配送方式')
  const address = found(
    addressesOf(c, user).find(({ id }) => id === order.userAddressId),
    '请选择收货地址',
  )
  // A template's areas shut an address out only where `isSendGood` is off.
  const isExcluded = ({ spu: { freightTemplat } }: Line) =>
    !freightTemplat.config.isSendGood && freightTemplat.areas.some((code) => address.areaCodes.includes(code))
  // Way 3 serves the home city alone and doesn't look at the templates; they count for the other
  // deliveries.
  if (way === '3' ? !address.areaCodes.includes(homeCity) : lines.some(isExcluded))
    throw new Refusal('当前区域不支持配送')
  return address
}

/** What some goods ask of the buyer before they can be made. */
function checkAnswers(
  [first]: Line[],
  { remarkGroupId, remarkItems, ext3, orderTag, ...order }: OrderRequest,
) {
  const { remarkGroup, extras } = first!.spu
  if (remarkGroup && (remarkGroupId !== remarkGroup.id || !remarkItems?.length))
    throw new Refusal('请先填写表单')
  if (extras?.isCollectionDocument && !ext3) throw new Refusal('请选择档案')
  // Leaving the time out is allowed. The negated comparison also refuses null and text that is no
  // number, which `< 1` would not do for all of them.
  if (orderTag === 7 && order.selectedDeliveryTime !== undefined && !(order.selectedDeliveryTime >= 1))
    throw new Refusal('请选择配送时间')
}

/** A promotion's price holds for the order that names the promotion. */
function checkMarks({ orderMarketType, marketId }: OrderRequest, lines: Line[]) {
  // Gives the `orderMarketType` that an order with this promotion must carry. Other activities
  // give undefined and need no mark.
  const kindOf = (id: string) =>
    (bargainById(id) && '1') || (groupBuyById(id) && '2') || (seckillById(id) && '3') || undefined
  for (const line of lines) {
    const kind = line.marketId && kindOf(line.marketId)
    // Type and id must both fit, and a line may hold only one piece. A group buy's price under an
    // order of type 3, say, is refused.
    if (kind && (String(orderMarketType) !== kind || marketId !== line.marketId || line.num > 1))
      throw new Refusal('活动信息有误，请返回重新下单')
  }
}

/** The user's bargain that the order uses up. */
const bargainingFor = (c: Context, user: User, order: OrderRequest) =>
  String(order.orderMarketType) === '1'
    ? buyableBargaining(c, user, order.relationId ?? '', order.marketId ?? '').id
    : null

/** An order in a seckill names the hall that sells the goods at that hour. */
function checkHour({ orderMarketType, relationId = '', marketId }: OrderRequest) {
  if (String(orderMarketType) !== '3') return
  const place = seckillPlace(relationId)
  if (place?.seckill.id !== marketId || !isRunning(place!.hall)) throw new Refusal('当前时间不能发起秒杀！')
}

function groupFor(c: Context, user: User, order: OrderRequest): Purchase['group'] {
  if (String(order.orderMarketType) !== '2') return null
  const { marketId: grouponId = '', relationId: groupId = '' } = order
  // Refuses an unknown group buy even when no group is named; the two checks below apply only to
  // joining one.
  found(groupBuyById(grouponId), '该拼团不存在或已结束')
  if (groupId && !openGroups(c, grouponId).some(({ id }) => id === groupId))
    throw new Refusal('该团已满员，请重新开团')
  if (groupId && groupOf(c, groupId).some(({ userId }) => userId === user.id))
    throw new Refusal('您已在该团中')
  return { grouponId, groupId }
}

/** The page must have shown the price that holds, in all and for each line. */
function checkPrice(lines: Line[], order: OrderRequest, priced: Price) {
  // Compared in fen, so float traces in yuan don't count as a change. A missing price is never the
  // same.
  const isSame = (given: number | undefined, own: number) => given !== undefined && fen(given) === fen(own)
  if (
    !isSame(order.paymentPrice, priced.payAmount) ||
    !order.skus.every(({ paymentPrice }, at) => isSame(paymentPrice, priced.skuItems[at]!.payAmount))
  )
    throw new Refusal('订单金额有变化，请重新确认')
  // Single lessons cost less.
  const isCourse = lines.every(({ spu }) => spu.goodsType === 5)
  // An order for nothing is exempt from the minimum, or goods for points alone could never be
  // placed.
  const least = isCourse ? 0 : Number(settings.craete_order_limit_amount?.value ?? 0)
  if (priced.payAmount > 0 && priced.payAmount < least) throw new Refusal(`订单金额不可低于 ${least} 元`)
}

/** The visit has been paid for with the card. */
function makeFree({ orders, amounts }: Purchase) {
  // Cleared at all three levels, so that purchase, orders and items still add up.
  amounts.paymentPrice = 0
  for (const order of orders) {
    order.amounts.paymentPrice = 0
    for (const item of order.items) item.paymentPrice = 0
  }
}

export function place(c: Context, user: User, order: OrderRequest): Purchase {
  if (!order.skus?.length) throw new Refusal('请选择商品')
  if (order.enterpriseId && order.enterpriseId !== user.enterpriseId)
    throw new Refusal('您不是该企业的采购员')
  // Compared as text, because clients send this mark as a number or a string.
  const forPoints = String(order.orderMarketType) === '4'
  const lines = basketOf(
    order.skus.map((line) => ({ ...line, num: line.quantity })),
    forPoints,
    ownPrices(c, user),
  )
  checkGoods(c, lines)
  checkMarks(order, lines)
  checkHour(order)
  const address = destination(c, user, lines, order)
  checkAnswers(lines, order)
  const group = groupFor(c, user, order)
  const bargainUserId = bargainingFor(c, user, order)
  // The coupon goes by either name; `platformCouponId` wins if it is filled in.
  const priced = price(
    lines,
    { ...order, userPlatformCouponId: order.platformCouponId || order.userPlatformCouponId },
    buyerOf(c, user, address?.id),
  )
  checkPrice(lines, order, priced)
  // A price can be right and still ask for more points than the user has: 500 needed with 420 in
  // hand is refused as 80 short.
  if (priced.paymentPoints > user.point)
    throw new Refusal(`积分不足，还差 ${priced.paymentPoints - user.point} 积分`)

  const [{ spuId, packageId }] = order.skus as [OrderLine]
  const card = packageId ? payerBy(c, user, spuId, packageId).use : null
  // Read once, so that the deadline and the deliveries count from the same moment.
  const at = Date.now()
  // Lines at a seckill price mark the order as '3' when the client sent no mark; a mark that was
  // sent is kept.
  const isSeckill = lines.some(({ special }) => special?.type === 2)
  const purchase = purchaseOf(lines, priced, {
    userId: user.id,
    number: nextNumber(c),
    at,
    payBy: at + (steered(order.userMessage ?? '').soonOver ? 10_000 : pace.toPay),
    deliveryWay: String(order.deliveryWay),
    address,
    buyersPhone: order.buyersPhone,
    pointId: order.afhalenId,
    firmId: order.enterpriseId || firmIn(c),
    userMessage: order.userMessage,
    orderMarketType: order.orderMarketType ? String(order.orderMarketType) : isSeckill ? '3' : null,
    group,
    deliveries: order.orderTag === 7 ? deliveriesOf(lines[0]!.marketId, at, order.selectedDeliveryTime) : [],
    bargainUserId,
    subSpecInfo: order.skus[0]!.subSpecInfo,
    card,
    ext1: order.ext1,
  })
  // Has to come before `enter`, so that the purchase is handed over with nothing left to pay.
  if (card) makeFree(purchase)
  enter(c, user, purchase)
  // Goods that points pay for whole are bought with that.
  if (forPoints && !priced.payAmount) pay(c, user, purchase, '')
  leaveCart(c, lines)
  return purchase
}

/** What was ordered as it lay in the cart has been ordered from there. */
function leaveCart(c: Context, lines: Line[]) {
  const cart = cartOf(c)
  for (const { sku, num, marketId } of lines) {
    // The quantity must be equal too: ordering 1 leaves a cart line of 2 alone. A cart line
    // without an activity fits whichever one the order used.
    const at = cart.findIndex(
      (line) =>
        line.skuId === sku.id && line.quantity === num && (!line.marketId || line.marketId === marketId),
    )
    // Removes one cart line at most for each line ordered, in the cart itself, so two equal lines
    // ordered take out two.
    if (at >= 0) cart.splice(at, 1)
  }
}
