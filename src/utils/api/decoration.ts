// Decorated pages, their recommendations, pop-up adverts.
import type { BargainRecord, GrouponInfo } from './bargain'
import type { GoodsOffer, SkuRecord } from './goods'
import { request, type Params } from './request'
import { call, path, type Id } from './shared'

// Records

/** A link that the tenant configures: the route to open, with its query. */
export interface DiyLink {
  wap_url?: string
  type?: number
  /** Kind of customer-service link; 3 with `type` 10 is an enterprise chat, which the client can't open. */
  kefuType?: number
  site_id?: number | string
}

export interface PopWindow {
  imageUrl?: string
  /** 1: until the user closes it once; 0: on every load; any other: never. */
  count?: number
  link?: DiyLink
}

/** The settings of a decorated page as a whole. */
export interface PageGlobal {
  title?: string
  navStyle?: number
  textNavColor?: string
  topNavColor?: string
  topNavbg?: boolean
  topNavImg?: string
  replaceLogo?: boolean
  textImgPosLink?: string
  moreLink?: DiyLink
  bgColor?: string
  bgUrl?: string
  bgHeight?: number
  bgHeigthTwo?: number
  topBgImgUrl?: string
  paddingHor?: number
  shareTitle?: string
  shareLogo?: string
  popWindow?: PopWindow
  officeWidow?: { count?: number }
  openBottomNav?: boolean
  titleFontSize?: number
  titleColor?: string
  describeFontSize?: number
  describeColor?: string
  priceFontSize?: number
  priceColor?: string
  goodsDataSourceType?: number
}

/** One component of a decorated page: the type key that chooses its renderer, and its settings. */
export interface DiyComponent {
  controller: string
  [setting: string]: unknown
}

export interface PageComponent {
  global: PageGlobal
  /** Missing: no page at all. */
  value?: DiyComponent[]
}

export interface DecoratedPageReply {
  pageComponent?: PageComponent | null
}

/** One goods item as decorated lists get it. Prices in yuan. */
export interface DiyGoodsRecord extends GoodsOffer {
  id: string
  name?: string
  /** Addresses with "," between them. */
  mainPicture?: string | null
  price?: number | string | null
  marketPrice?: number | string | null
  virtualSaleNum?: number | null
  unit?: string | null
  disAwardPrice?: number | string | null
  specType?: number | string | null
  skus?: SkuRecord[] | null
  quotationId?: string | null
  shop_id?: string | null
  /** 4: wholesale. */
  promotion_type?: number | string | null
}

/** The advert that covers home until the user closes it. */
export interface PopUpAdvert {
  id: string
  adUrl?: string
  jumpLink?: string
}

// Calls

export const getShopMode = call<{ pageType: string; shopId: number }, { indexMode?: number } | null>(
  '/mallapi/pagedevise/diy/indexmode',
  'get',
  { headers: { 'client-type': 'APP' } },
)
/** What a page is described by depends on its type: that of the tab bar has entries of its own. */
export const getDiyPageData = <T = DecoratedPageReply | null>(asked: { pageType: string; shopId?: Id }) =>
  request<T>('/mallapi/pagedevise/diy', 'get', asked, false, { 'client-type': 'APP' })
export const getMicroPageData = call<{ id: Id }, DecoratedPageReply | null>(
  '/mallapi/pagedevise/diy/micro',
  'get',
)
export const getDiyGoodsList4Recommend = call<Params, { list?: DiyGoodsRecord[] | null } | null>(
  '/mallapi/diy/spu/recommond',
  'post',
)
export const getDefaultImg = call('/mallapi/diy/config/pic', 'get')
export const bargainRecommond = call<Params, BargainRecord[] | null>('/mallapi/diy/bargain/index2', 'post')
export const groupInfoDoughRecommond = call<Params, GrouponInfo[] | null>(
  '/mallapi/diy/grouponinfo/recommond',
  'post',
)
export const getValidAd = call<{ adType: number }, PopUpAdvert | null>('/mallapi/cPopUpAd/validAd', 'get', {
  mask: true,
})
export const showValidAd = (id: Id) =>
  request(`/mallapi/cPopUpAd/record/show/${path(id)}`, 'post', undefined, true)
export const openValidAd = (id: Id) =>
  request(`/mallapi/cPopUpAd/record/open/${path(id)}`, 'post', undefined, true)
