import type { SpuRecord } from '@/utils/api'

/** What a button of the bar does. `cart` and `buy` open a chooser. */
export type GoodsAction =
  | 'cart'
  | 'buy'
  | 'callAgentPhone'
  | 'toSubscribe'
  | 'diSubscribe'
  | 'tobuy'
  | 'toGroupon'
  | 'gotoBlindShop'
  | 'gotoRaffleShop'

export interface ActionButton {
  text: string
  does: GoodsAction
  /** The one of the goods' buttons that completes the purchase. */
  strong?: boolean
}

/** How the goods are sold on this page; see `GoodsDetail`. */
export interface GoodsSale {
  contactAgent: boolean
  isCollect: boolean
  isShowCart: 0 | 1 | 2
  priceTitle_type: number
  packageId: string
  Micro: boolean
  goodsSpu: Pick<
    SpuRecord,
    'marketBaseRule' | 'marketRemind' | 'goodsType' | 'agentUpgrade' | 'boxId' | 'rafflePurchaseId'
  >
}

const book: ActionButton = { text: 'goodsDetail.Confirmappointment', does: 'buy' }

function seckillButtons({ goodsSpu }: GoodsSale, forCart: boolean): ActionButton[] | undefined {
  const { marketBaseRule, marketRemind } = goodsSpu
  if (Number(marketBaseRule?.type) !== 2) return undefined
  switch (Number(marketBaseRule?.state)) {
    case 1:
      return marketRemind
        ? [{ text: 'goodsDeatil.cancelNotifierPortable', does: 'diSubscribe' }]
        : [{ text: 'goodsDeatil.NotifierPortable', does: 'toSubscribe' }]
    case 2: {
      const buy: ActionButton = { text: 'goodsDeatil.InstantKill', does: 'buy', strong: true }
      return forCart ? [{ text: 'goodsDetail.addToCart', does: 'cart' }, buy] : [buy]
    }
    case 3:
      return [{ text: 'goodsDeatil.ActivityEnded', does: 'diSubscribe' }]
  }
}

/** The buttons of the goods, from left to right: the first rule that holds decides. */
export function actionButtons(sale: GoodsSale): ActionButton[] {
  const { contactAgent, isCollect, isShowCart, priceTitle_type, packageId, Micro, goodsSpu } = sale
  if (contactAgent) return [{ text: 'goodsDetail.contactRegionalAgents', does: 'callAgentPhone' }]
  // In a group buy the chooser would sell at another price than the page shows.
  const inGroupBuy = priceTitle_type === 2 && isShowCart === 0
  if (isCollect && !inGroupBuy) return [isShowCart === 1 ? book : { text: 'goodsDetail.buyNow', does: 'buy' }]
  if (isShowCart === 1) return [book]
  if (isShowCart === 2) return []

  // What is collected at a pick-up point is bought at once.
  const forCart = !Micro && ![2, 3].includes(Number(goodsSpu.goodsType))
  const seckill = seckillButtons(sale, forCart)
  if (seckill) return seckill
  if (inGroupBuy)
    return [
      { text: 'grouponDetail.originalpricebuy', does: 'tobuy' },
      { text: 'grouponDetail.title', does: 'toGroupon', strong: true },
    ]

  const { agentUpgrade, boxId, rafflePurchaseId } = goodsSpu
  const buttons: ActionButton[] = []
  if (!packageId && forCart && !agentUpgrade) buttons.push({ text: 'newborn.addtocart', does: 'cart' })
  if (!boxId && !rafflePurchaseId)
    buttons.push({ text: 'orderConfirm.placeOrder', does: 'buy', strong: !packageId })
  if (boxId && !rafflePurchaseId)
    buttons.push({ text: 'goodsDetail.Blindbox', does: 'gotoBlindShop', strong: true })
  if (rafflePurchaseId && !boxId)
    buttons.push({ text: 'goodsDetail.oneYuan', does: 'gotoRaffleShop', strong: true })
  return buttons
}
