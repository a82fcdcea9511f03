/*
 * Checks the goods whose fromSource is 8 against the delivery address and tells the buyer which of
 * them can't be had. checkOutSku asks in the background and leaves its promise in supplierCheck;
 * an answer counts only while that same promise is still there. Refused lines go to noPassJDGoods,
 * from which sayRefused takes the names for its message.
 */
import { t } from '@/app/translator'
import { showModal, showToast } from '@/platform/dialogs'
import { back, frontPage } from '@/platform/pages'
import {
  attempt,
  inBackground,
  listOf,
  operation,
  type OrderConfirmLine,
  type UserAddress,
} from '@/utils/api'
import type { Checkout } from './checkout'

/**
 * All three names are needed: if just the county is missing the result is empty, and checkOutSku
 * asks for an address.
 */
const areaOf = ({ provinceName, cityName, countyName }: Partial<UserAddress>) =>
  provinceName && cityName && countyName ? [provinceName, cityName, countyName].join(',') : ''

const checkSkuSaleStateAndStock = operation<
  {
    shop_id: string
    goodsParamList: { spec_uuid: string; quantity: number; price: OrderConfirmLine['salesPrice'] }[]
    areaCode: string
  },
  { spec_uuid: string; canPurchase: boolean }[] | null
>('community', 'GoodsMarket.checkSkuSaleStateAndStock', { method: 'GET' })

/** Asks the outside procurement platform whether it brings its goods to the address. */
export function checkOutSku(checkout: Checkout) {
  const lines = checkout.listTwo.value.filter(({ fromSource }) => Number(fromSource) === 8)
  const shopId = lines[0]?.shopId
  if (!lines.length) return
  const areaCode = areaOf(checkout.userAddress.value)
  if (!areaCode) return showToast(t('orderConfirm.addressMissing'))
  if (!shopId) return
  const goodsParamList = lines.map(({ skuId, quantity, salesPrice }) => ({
    spec_uuid: skuId,
    quantity,
    price: salesPrice,
  }))
  const question = inBackground(() =>
    checkSkuSaleStateAndStock({ shop_id: shopId, goodsParamList, areaCode }),
  ).then((reply) => {
    // Another promise or undefined in supplierCheck means that nobody waits for this answer any
    // more.
    if (checkout.supplierCheck.value !== question || !reply) return
    const refused = listOf(reply.data).filter(({ canPurchase }) => !canPurchase)
    // Goods that the answer doesn't mention pass: only a variant it names as not purchasable is
    // refused.
    checkout.noPassJDGoods.value = lines.filter(({ skuId }) =>
      refused.some(({ spec_uuid }) => String(spec_uuid) === skuId),
    )
    if (checkout.noPassJDGoods.value.length) void sayRefused(checkout)
  })
  // This runs before the callback above, which has to find its own promise here.
  checkout.supplierCheck.value = question
}

/** Names the goods that can't be had; then there is nothing left to do on the page. */
export async function sayRefused({ noPassJDGoods, page }: Checkout) {
  const names = noPassJDGoods.value.map(({ specInfo, spuName }) => specInfo || spuName)
  const { confirm } = await showModal({
    title: t('shopDetail.Tips'),
    content: names.join(';') + t('showModal.goodsError'),
    showCancel: false,
    confirmText: t('title.back'),
    once: true,
  })
  // The buyer may have moved to another page meanwhile, and going back would then leave that one.
  if (!confirm || frontPage() !== page) return
  await attempt(back())
}
