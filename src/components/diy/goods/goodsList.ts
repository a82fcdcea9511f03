/*
 * Builds the query of a goods list and decides what its cards show. `goodsQuery` starts from the
 * common parameters and lets the source of the goods add to them or replace them. `cardOf` joins a
 * record with the settings by the rules of the card's kind, using `hasTexts` and `struckOut`;
 * undefined stands for a part that the card leaves out.
 */
import { t } from '@/app/translator'
import { accSub } from '@/common/decimal'
import { memberSaving, offerName, offerNames, priceDrop } from '@/components/goods/offers'
import { firstPicture } from '@/components/goods/pictures'
import { piecesInCart } from '@/components/goods/quickAdd'
import { listOf, type DiyGoodsRecord, type DiyLink, type PageGlobal, type Params } from '@/utils/api'
import { img } from '@/utils/links'
import { shopOfGoods } from '@/components/goods/shopOfGoods'

type Length = number | string

export interface GoodsListSettings {
  /** 1 one column, 2 two columns, 3 one row, 7 a carousel. */
  style?: Length
  /** 1 services, 2 rents, otherwise ordinary goods. */
  startServer?: Length
  sources?: string
  /**
   * Not used for hand-picked goods: there the number of picks is the size.
   */
  goodsCount?: Length
  cateList?: { id: string; title?: string }[]
  showTabTitle?: boolean
  navColor?: string
  cateHeight?: Length
  goodsList?: { id: string }[]
  isFreeHeight?: boolean
  backgroundColor?: string
  marginTop?: Length
  paddingLeft?: Length
  marginGap?: Length
  goodsBackgroundColor?: string
  marginRightGap?: Length
  paddingGap?: Length
  goodsWidth?: Length
  borderRadius?: Length
  /**
   * "default" puts a translated text in the corner, "diy" the picture of `tagImg`; with another
   * value the corner stays empty.
   */
  goodsTag?: string
  tagImg?: { imageUrl?: string }
  isShowGoodsTitle?: boolean
  isShowGoodsPrice?: boolean
  isShowGoodsMarketPrice?: boolean
  isShowGoodSaleNum?: boolean
  isShowGoodsButton?: boolean
  addBtnStyle?: string
  addBtnUrl?: string
  btnValue?: string
  btnSize?: Length
  btnRadius?: Length
  btnBorderColor?: string
  btnBackgroundColor?: string
  btnValueSize?: Length
  btnValueColor?: string
  cateUrl?: string
  cateLink?: DiyLink
}

/** What the block asks the server for, with the tab of the given index. */
export function goodsQuery(value: GoodsListSettings, global: PageGlobal, tab: number, batch = false): Params {
  // `false` makes the shop differ from that of the goods flow: for shop type 4 the tests expect
  // the home shop here and the open shop there.
  const query: Params = { diyPage: 1, diySize: value.goodsCount, diyShopId: shopOfGoods(false) }
  if (global.goodsDataSourceType) query.shopType = global.goodsDataSourceType
  if (value.sources === 'category') {
    // Only the category of the chosen tab is asked for, still as a list. Without categories an
    // empty text is sent in place of the list.
    query.diyCategoryIds = value.cateList?.length ? [value.cateList[tab]?.id] : ''
    if (batch) query.goods_cate_type = 4
  }
  if (value.sources === 'diy') {
    query.diyIds = listOf(value.goodsList).map(({ id }) => id)
    // Replaces `goodsCount`, so that all picks fit on the one page asked for: with eight picks and
    // a count of 4 the size is 8.
    query.diySize = value.goodsList?.length ?? 0
  }
  return query
}

export type CardKind = 'one' | 'two' | 'free' | 'row'

/** A card in a row may be a picture alone. */
export const hasTexts = (value: GoodsListSettings, kind: CardKind) =>
  kind !== 'row' || value.isShowGoodsTitle || value.isShowGoodsPrice || value.isShowGoodsMarketPrice

/** A lower price struck out beside the asked one would mislead, so it takes a higher one. */
const struckOut = (price: DiyGoodsRecord['price'], candidates: DiyGoodsRecord['price'][]) =>
  candidates.find((candidate) => accSub(candidate, price) > 0)

/** What a card shows of its goods: each kind of card has rules of its own. */
export function cardOf(goods: DiyGoodsRecord, value: GoodsListSettings, kind: CardKind) {
  const { price, marketPrice, marketBaseRulePrice, marketId } = goods
  // Cards of kind "two" show this text without a unit and whatever `isShowGoodSaleNum` says; "one"
  // and "free" take the next one, which heeds the setting.
  const sold = `${t('diyGoodsList.Sold')}${goods.virtualSaleNum ?? 0}`
  const soldUnits = value.isShowGoodSaleNum ? sold + (goods.unit || t('goodsDetail.piece')) : undefined
  const name = value.isShowGoodsTitle ? goods.name : undefined
  const shared = {
    picture: firstPicture(goods.mainPicture),
    corner: value.goodsTag === 'default' ? t('diyGoodsList.Expenditures') : undefined,
    cornerPicture: value.goodsTag === 'diy' ? img(value.tagImg?.imageUrl) || undefined : undefined,
    inCart:
      value.isShowGoodsButton && value.addBtnStyle === 'cart' && kind !== 'free' && hasTexts(value, kind)
        ? piecesInCart(goods)
        : undefined,
  }
  // A missing, zero or unreadable market price counts as none, since comparing NaN with 0 is false
  // too.
  const listPrice = Number(marketPrice) > 0 ? marketPrice : undefined

  // This kind shows name and price whatever the title and price settings say, and leaves before
  // any offer is worked out.
  if (kind === 'free') return { ...shared, name: goods.name, market: listPrice, sold: soldUnits, price }
  if (kind === 'row') {
    // A market id alone is not enough: without a positive market price the row shows neither offer
    // nor drop.
    const special = Boolean(marketId && listPrice)
    return {
      ...shared,
      name,
      oneLine: true,
      offer: special ? offerNames()[0] : undefined,
      price: value.isShowGoodsPrice ? price : undefined,
      drop: special && value.isShowGoodsPrice ? priceDrop(price, goods) : undefined,
      market: value.isShowGoodsMarketPrice ? listPrice : undefined,
    }
  }
  // The order matters, as the first higher price wins. At a price of 99.5, candidates 110 and 120
  // give 110, while 80 and 120 give 120.
  const market = struckOut(price, [marketBaseRulePrice, marketPrice])
  const common = { ...shared, name, offer: offerName(goods), memberSaving: memberSaving(price, goods) }
  // A card of kind "one" shows both prices regardless of their settings; "two" hides each when its
  // setting is off.
  return kind === 'one'
    ? { ...common, wide: true, price, market, sold: soldUnits }
    : {
        ...common,
        price: value.isShowGoodsPrice ? price : undefined,
        drop: priceDrop(price, goods),
        market: value.isShowGoodsMarketPrice ? market : undefined,
        sold,
      }
}
