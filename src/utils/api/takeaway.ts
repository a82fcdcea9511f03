// Takeaway: addresses, orders, cart, favourites.
import type { CouponRecord } from './coupon'
import type { MarketActivity, SpuRecord } from './goods'
import type { FullReductionGroup, PlacedOrder, PricedItem } from './order'
import { request, type ApiPage, type ApiReply, type PageQuery } from './request'
import { call, changingGet, path, type Id } from './shared'
import type { ShopRecord } from './shop'
import { creating } from './creating'

// Records

type Amount = number | string | null
type Code = number | string | null

/** Where food is brought to. These addresses are kept apart from those of the mall. */
export interface FoodUserAddress {
  id?: string
  /** The place chosen on the map. */
  address?: string | null
  /** Building, floor and room. */
  detailInfo?: string | null
  provinceName?: string | null
  cityName?: string | null
  countyName?: string | null
  street?: string | null
  streetNumber?: string | null
  nation?: string | null
  latitude?: Amount
  longitude?: Amount
  userName?: string | null
  /** "1" man, "2" woman. */
  gender?: Code
  telNum?: string | null
  /** 0 none, 1 home, 2 company, 3 school. */
  label?: Code
  isDefault?: Code
}

/** An extra ingredient that was chosen. */
export interface OrderMaterial {
  materialId: string
  materialName: string
  price?: Amount
}

/** An extra ingredient that a dish can have. */
export interface DishExtra {
  id: string
  name: string
  foodPrice?: Amount
}

/** A dish of a shop's menu. */
export interface Dish extends SpuRecord {
  maxMarketPrice?: Amount
  price?: Amount
  score?: Amount
  /** "1": has to be ordered, "2": isn't delivered alone. */
  foodType?: Code
  /** Yuan for a piece. */
  packagingAmount?: Amount
}

export interface MenuCategory {
  id?: string
  name?: string | null
  goodsSpuList?: Dish[] | null
}

/** Pieces of one variant of a dish with one set of extras. */
export interface TakeawayCartLine {
  spuId: string
  skuId: string
  shopId?: string
  spuName?: string | null
  picUrl?: string | null
  quantity: number
  /** Of a piece, without its extras. */
  paymentPrice?: Amount
  additionalPrice?: Amount
  specValues?: string[] | null
  orderMaterials?: OrderMaterial[] | null
  marketActivityList?: Pick<MarketActivity, 'id' | 'name'>[] | null
  freightTemplat?: { id?: string } | null
}

export interface TakeawayCart {
  /** Minutes. */
  deliveryTime?: Amount
  deliveryMoney?: Amount
  totalPackagingAmount?: Amount
  allMoney?: Amount
  foodShopCartItemList?: TakeawayCartLine[] | null
}

/** Puts one piece into the cart, or takes one out. */
export interface TakeawayCartChange extends Omit<TakeawayCartLine, 'quantity'> {
  /** "1" one more, "2" one less. */
  type: '1' | '2'
  quantity: number
  userId?: string
  /** Of a line that is there: its goods. */
  id?: string
  salesPrice?: Amount
  foodType?: Code
  packagingAmount?: Amount
  totalPackagingAmount?: Amount
}

/** How a shop delivers. */
export interface TakeOutSettings {
  /** Minutes to prepare a meal. */
  mealTime?: Amount
  /** 1 delivered, 2 collected, 3 eaten there, 4 packed to take away. */
  deliveryType?: (number | string)[] | null
  /** "10:00-14:00,17:00-21:00" */
  takeOutTime?: string | null
  /** Set: the shop delivers within `takeOutTime` only. */
  bookTime?: string | null
  notice?: string | null
  /** Yuan from which the shop delivers. */
  minPrice?: Amount
  book?: Code
  bookMaxDay?: Amount
  weeks?: (number | string)[] | null
  bookInterval?: Code
}

/** A shop that delivers food. */
export interface TakeawayShop extends ShopRecord {
  /** km around the shop. */
  scope?: Amount
  monthSales?: Amount
  minPrice?: Amount
  /** Who answers for the shop. */
  shopUserList?: unknown[] | null
  /** `isPlatform` "N": the shop's own; `type` from 1 to 5. */
  marketActivities?: { id?: string; name?: string | null; type?: Code; isPlatform?: string | null }[] | null
  /** Dishes that a search has found. */
  goodsSpuList?: SpuRecord[] | null
  takeOutSetVo?: TakeOutSettings | null
  /** `status` 0: off line. */
  baseSetVo?: { status?: Code; qualifications?: string[] | null } | null
}

/** A picture of a shop's carousel. `type` 2: `relation` names a dish behind its "=". */
export interface TakeawaySlide {
  id?: string
  image?: string | null
  type?: Code
  relation?: string | null
}

export interface TakeawayOrderLine {
  id?: string
  spuId: string
  skuId: string
  spuName?: string | null
  specInfo?: string | null
  picUrl?: string | null
  salesPrice?: Amount
  quantity: number
}

/** Codes come as texts or as numbers, and are compared by value; amounts in yuan. */
export interface TakeawayOrder {
  id: string
  /** What is paid. */
  parentId?: string | null
  orderNo: string
  name?: string | null
  shopId: string
  shopInfo?: TakeawayShop | null
  /** None while unpaid; 1 paid, 2 accepted, 3 done, 5 being refunded, 6 cancelled, 7 refunded. */
  status?: Code
  /** 1 no rider yet, 20 accepted, 21 at the shop, 30 on the way, 31 delivered. */
  deliveryStatus?: Code
  statusDesc?: string | null
  isPay?: Code
  appraisesStatus?: Code
  createTime?: string | null
  paymentTime?: string | null
  /** When it is expected, in Unix seconds. */
  userAssignTime?: Amount
  userMessage?: string | null
  deliveryWay?: Code
  /** Its number at the riders' service. */
  deliveryOrderSn?: string | null
  salesPrice?: Amount
  freightPrice?: Amount
  packagingAmount?: Amount
  paymentCouponPrice?: Amount
  platformDiscountAmount?: Amount
  paymentPrice?: Amount
  foodUserAddress?: FoodUserAddress | null
  listOrderItem?: TakeawayOrderLine[] | null
}

/** A placed order with the tag of takeaway: `id` is what is paid. */
export type NewTakeawayOrder = Pick<PlacedOrder, 'id' | 'orderNo' | 'name' | 'createTime' | 'paymentPrice'>

/** What food costs: a part of what the price of an order tells. */
export interface TakeawayPrice {
  payAmount?: Amount
  freightPrice?: Amount
  packageAmount?: Amount
  shopFullDecrement?: Amount
  shopDeductHalfPriceAmount?: Amount
  shopDiscountAmount?: Amount
  platformDiscountAmount?: Amount
  platformFullDecrement?: Amount
  userAddressId?: string | null
  userShopCouponId?: string[] | null
  userPlatformCouponId?: string | null
  skuItems?: (Partial<PricedItem> & { packageAmount?: Amount })[] | null
}

/** What a menu hands over to the page that orders. */
export interface CheckoutCart {
  shopId: string
  shopInfo: TakeawayShop
  shopTime: TakeOutSettings | ''
  mealTime: Amount
  deliveryTime: Amount
  deliveryMoney: Amount
  totalPackagingAmount: Amount
  totalPrice: Amount
  foodShopCartItemList: TakeawayCartLine[]
  /** The shop's coupons that the user holds. */
  couArr: CouponRecord[]
  shopFullReductionSpu: FullReductionGroup[]
}

// Calls

export const saveOrUpdateAddress = creating(
  'food address',
  call<FoodUserAddress, FoodUserAddress | null>('/mallapi/foodAddr/saveOrUpdate', 'post'),
)
export const getMyAddressList = () =>
  request<FoodUserAddress[] | null>('/mallapi/foodAddr/getMyAddressList', 'get')
export const getMyAddressDetail = call<{ id?: string }, FoodUserAddress | null>(
  '/mallapi/foodAddr/getDetail',
  'get',
)
export const deleteAddress = (id: Id) =>
  changingGet<void>(`/mallapi/foodAddr/delete/${path(id)}`, { mask: true })()
export const getUserDefaultAddress = () =>
  request<FoodUserAddress | null>('/mallapi/foodAddr/getUserDefault', 'get')
export const takeawayOrderPage = call<
  PageQuery & { appraisesStatus?: number; status?: string },
  ApiPage<TakeawayOrder>
>('/mallapi/foodorder/page', 'get')
export const cancel = (id: Id) => request(`/mallapi/foodorder/cancel/${path(id)}`, 'put')
export const getfoodorder = (id: Id) => request<TakeawayOrder | null>(`/mallapi/foodorder/${path(id)}`, 'get')
export const Reminder = (id: Id): Promise<ApiReply<unknown> & { ok?: boolean }> =>
  changingGet<void>(`/mallapi/foodorder/reminder/${path(id)}`)()
export const getSpuMaterialInfo = (id: Id) =>
  request<DishExtra[] | null>(`/mallapi/foodmaterial/getSpuMaterialInfo/${path(id)}`, 'get')
export const foodusercollectAdd = call<{ relationIds: string[]; type: string }>(
  '/mallapi/foodusercollect',
  'post',
)
export const foodusercollectDel = (id: Id) => request(`/mallapi/foodusercollect/${path(id)}`, 'delete')
export const getShopCart = call<
  { shopId: string; latitude?: Amount; longitude?: Amount; totalPackagingAmount?: Amount },
  TakeawayCart | null
>('/mallapi/shopCart/get', 'get')
export const clearShopCart = changingGet<{ shopId: string }>('/mallapi/shopCart/clear')
export const addShopCart = call<TakeawayCartChange>('/mallapi/shopCart/add', 'post')
export const getCartTrue = (shopId: Id) => request('/mallapi/shopCart/check', 'get', { shopId })
export const postShopCart = call<TakeawayOrder>('/mallapi/shopCart/another', 'post')
