import { accAdd } from '@/common/decimal'
import type { SpuRecord } from '@/utils/api'

/** A variant with the amounts that its promotions leave, as far as the server sends them. */
export interface PricedSku {
  id: string
  shopId?: string
  salesPrice?: number | string | null
  payAmount?: number | string | null
  paymentPointPrice?: number
  paymentPoints?: number
  shopDiscountAmount?: number
  platformDiscountAmount?: number
  freightTemplateId?: string
  freightPrice?: number
  orderMaterials?: unknown
  shopFullDecrement?: number
  platformFullDecrement?: number
}

export interface FormGoods extends Omit<SpuRecord, 'skus'> {
  skus?: PricedSku[] | null
}

export interface NewOrder {
  id?: string
  orderNo?: string
  /** The amount to pay, where the server tells it. */
  paymentPrice?: number | string | null
}

const priceOf = ({ payAmount, salesPrice }: PricedSku) => payAmount ?? salesPrice

/** What the order's lines cost together. */
const totalOf = ({ skus, priceUp }: FormGoods) =>
  skus?.length ? skus.reduce((sum, sku) => accAdd(sum, priceOf(sku)), 0) : Number(priceUp) || 0

/** An order of one piece of every variant, to be fetched at the shop. */
export function orderOf(goods: FormGoods) {
  return {
    deliveryWay: '2',
    enableLabour: false,
    enablePoint: false,
    paymentPrice: totalOf(goods),
    platformAmount: 0,
    platformFullDecrement: 0,
    shopFullDecrement: 0,
    platformCouponId: '',
    userPlatformFreightCouponId: '',
    userMessage: '',
    userShopCouponId: [],
    userShopFreightCouponId: [],
    userAddressId: null,
    skus: (goods.skus ?? []).map((sku) => ({
      spuId: goods.id,
      skuId: sku.id,
      shopId: sku.shopId,
      salesPrice: sku.salesPrice,
      quantity: 1,
      paymentPointsPrice: sku.paymentPointPrice,
      paymentPoints: sku.paymentPoints,
      paymentCouponPrice: sku.shopDiscountAmount,
      platformAmount: sku.platformDiscountAmount,
      freightTemplateId: sku.freightTemplateId,
      freightPrice: sku.freightPrice,
      paymentPrice: sku.payAmount,
      orderMaterials: sku.orderMaterials,
      shopFullDecrement: sku.shopFullDecrement,
      platformFullDecrement: sku.platformFullDecrement,
    })),
  }
}

/** The order's own amount, never that of a single variant. */
export const amountOf = (order: NewOrder, goods: FormGoods) =>
  order.paymentPrice === undefined || order.paymentPrice === null || order.paymentPrice === ''
    ? totalOf(goods)
    : Number(order.paymentPrice)

export const payRequestOf = (order: NewOrder, goods: FormGoods) => ({
  amount: amountOf(order, goods),
  body: goods.name,
  outTradeNo: order.orderNo,
  payType: '1',
  relationId: '',
  scene: 'ORDER',
  subScene: '',
  tradeType: 'JSAPI',
})
