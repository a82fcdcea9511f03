import { priceIn } from '@/common/decimal'
import type { NewOrder, PayRequest, SpuRecord } from '@/utils/api'
import { listOf } from '@/common/parsed'

/** A variant with the amounts that its promotions leave, as far as the server sends them. */
interface PricedSku {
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

/** A form is for one piece of its goods at the one price they have, however many variants the order names. */
export const amountOf = ({ priceUp }: FormGoods) => priceIn(priceUp)

/** The order that belongs to a form: it names every variant, and is fetched at the shop. */
export function orderOf(goods: FormGoods) {
  return {
    deliveryWay: '2',
    enableLabour: false,
    enablePoint: false,
    paymentPrice: amountOf(goods),
    platformAmount: 0,
    platformFullDecrement: 0,
    shopFullDecrement: 0,
    platformCouponId: '',
    userPlatformFreightCouponId: '',
    userMessage: '',
    userShopCouponId: [],
    userShopFreightCouponId: [],
    userAddressId: null,
    skus: listOf(goods.skus).map((sku) => ({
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

/** An order costs what its goods did when it was placed. */
export interface FormOrder extends NewOrder {
  amount: number
}

export const payRequestOf = (order: FormOrder, goods: FormGoods): PayRequest => ({
  amount: order.amount,
  body: goods.name,
  outTradeNo: order.orderNo ?? '',
  payType: '1',
  relationId: '',
  scene: 'ORDER',
  subScene: '',
  tradeType: 'JSAPI',
})
