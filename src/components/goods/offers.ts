import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { accSub, type Numeric } from '@/common/decimal'
import type { GoodsOffer, SpuRecord } from '@/utils/api'

type PricedGoods = Pick<SpuRecord, 'priceDown'>

/** The names of activities by the code of their kind; the first is a special price. */
export const offerNames = () => t('goodsCard.offers').split(',')

const members = ({ marketType }: GoodsOffer) => String(marketType) === '4'

/** The activity before a goods name; none for goods outside of activities, empty for an unknown one. */
export const offerName = ({ marketId, marketType }: GoodsOffer, otherwise = '') =>
  marketId ? (offerNames()[Number(marketType ?? -1)] ?? otherwise) : undefined

/** What a card asks for the goods: the price of the activity that they are in, else their own. */
export const cardPrice = ({ priceDown, marketId, marketBaseRulePrice }: GoodsOffer & PricedGoods) =>
  (marketId && marketBaseRulePrice) || priceDown

/** How far the activity's price lies below the ordinary one: in yuan and cents, or rounded to whole yuan. */
function less(price: Numeric, { marketBaseRulePrice }: GoodsOffer, whole: boolean): number {
  // Without a price of its own an activity would seem to spare the whole one.
  if (!Number(marketBaseRulePrice)) return 0
  const saved = accSub(price, marketBaseRulePrice)
  return Math.max(0, whole ? Math.round(saved) : saved)
}

/** What everybody saves in the activity that the goods are in. */
export const priceDrop = (price: Numeric, offer: GoodsOffer, whole = false) =>
  offer.marketId && !members(offer) ? less(price, offer, whole) : 0

/** What a user who is no member yet would save as one. */
export const memberSaving = (price: Numeric, offer: GoodsOffer, whole = false) =>
  !offer.marketId && members(offer) && !getUser().userLevelId ? less(price, offer, whole) : 0
