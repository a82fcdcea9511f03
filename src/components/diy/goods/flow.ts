/*
 * Turns the settings of a goods flow into a query and a goods record into the content of a card.
 * `flowQuery` and `pointsQuery` take the same arguments but name their parameters differently, so
 * their results can't be exchanged. `flowCard` leaves a field undefined when its setting is off.
 */
import { t } from '@/app/translator'
import { memberSaving, offerName, priceDrop } from '@/components/goods/offers'
import { firstPicture } from '@/components/goods/pictures'
import { piecesInCart } from '@/components/goods/quickAdd'
import { listOf, type DiyGoodsRecord, type PageGlobal, type Params } from '@/utils/api'
import { shopOfGoods } from '@/components/goods/shopOfGoods'

export interface FlowSettings {
  controller?: string
  id?: string
  /** "goods" or "integral". */
  sourcesType?: string
  sources?: string
  categoryName?: string
  cateList?: { id: string; title?: string }[]
  idsList?: { id: string }[]
  goodsDataSourceType?: number | string
  navColor?: string
  activeColor?: string
  marginTop?: number | string
  paddingLeft?: number | string
  backgroundColor?: string
  isShowGoodSaleNum?: boolean
  isShowGoodsMarketPrice?: boolean
  isShowAddcartBtn?: boolean
}

/**
 * `tab` counts only when `sources` is "catenav"; with other sources the tab's index changes
 * nothing.
 */
export function flowQuery(
  value: FlowSettings,
  global: PageGlobal,
  tab: number,
  page: number,
  size: number,
): Params {
  const query: Params = { diyPage: page, diySize: size, diyShopId: shopOfGoods() }
  if (global.goodsDataSourceType) query.shopType = global.goodsDataSourceType
  // The setting holds the ids in one text: "a,b" is sent as ["a", "b"]. A missing name gives a
  // list with one empty text, not an empty list.
  if (value.sources === 'category') query.diyCategoryId = (value.categoryName ?? '').split(',')
  if (value.sources === 'catenav') query.diyCategoryIds = [value.cateList?.[tab]?.id ?? '']
  if (value.goodsDataSourceType) query.goodsType = value.goodsDataSourceType
  return query
}

export function pointsQuery(
  value: FlowSettings,
  global: PageGlobal,
  tab: number,
  page: number,
  size: number,
): Params {
  // The page number is called `current` here and `diyPage` in `flowQuery`; no shop id is sent.
  const query: Params = { current: page, size, pointsBuyType: 10 }
  if (global.goodsDataSourceType) query.shopType = global.goodsDataSourceType
  // A single id, where `flowQuery` sends a list. Without a category at this index it stays
  // undefined, while `flowQuery` sends an empty text.
  if (value.sources === 'catenav') query.categoryId = value.cateList?.[tab]?.id
  if (value.sources === 'diy')
    query.spuIds = listOf(value.idsList)
      .map(({ id }) => id)
      .join(',')
  return query
}

/** What a card of the flow shows. Savings are rounded to whole yuan here. */
export const flowCard = (goods: DiyGoodsRecord, value: FlowSettings) => ({
  picture: firstPicture(goods.mainPicture),
  freeShape: true,
  name: goods.name,
  offer: offerName(goods),
  memberSaving: memberSaving(goods.price, goods, true),
  market: value.isShowGoodsMarketPrice ? goods.marketPrice : undefined,
  sold: value.isShowGoodSaleNum
    ? `${t('diyGoodsList.Sold')}${goods.virtualSaleNum ?? 0}${goods.unit || t('goodsDetail.piece')}`
    : undefined,
  price: goods.price,
  drop: priceDrop(goods.price, goods, true),
  inCart: value.isShowAddcartBtn ? piecesInCart(goods) : undefined,
  reward: goods.disAwardPrice,
})
