/*
 * Finds out which checkout lines of source 8 can't be bought for the chosen address, and tells the
 * buyer. checkOutSku sends one request for those lines, keeps the pending promise in
 * checkout.supplierCheck and later writes the refused lines to checkout.noPassJDGoods, from which
 * sayRefused builds its dialog. Without such lines, a full address or a shop, nothing is sent.
 */
import { appConfig } from '@/app/config'
import { t } from '@/app/translator'
import { requestPHP, type LegacyReply } from '@/common/util'
import { showModal, showToast } from '@/platform/dialogs'
import { back, canGoBack, switchTab, usePage } from '@/platform/pages'
import { attempt, type OrderConfirmLine, type UserAddress } from '@/utils/api'
import { hasCode } from '@/utils/hasCode'
import { urlConstants } from '@/utils/urlConstants'
import type { Checkout } from './checkout'

const areaOf = ({ provinceName, cityName, countyName }: Partial<UserAddress>) =>
  provinceName && cityName && countyName ? [provinceName, cityName, countyName].join(',') : ''

type Answer = LegacyReply<{ spec_uuid: string; canPurchase: boolean }[] | null>

/**
 * The promise never rejects on a failed request: it resolves to undefined, so the one handler in
 * checkOutSku covers failure as well.
 */
const ask = (shop_id: string, areaCode: string, lines: OrderConfirmLine[]) =>
  new Promise<Answer | undefined>((resolve) =>
    requestPHP<Answer>(
      urlConstants.GET_SALE_STATE_AND_STOCK,
      {
        shop_id,
        tenant_id: appConfig.tenantId,
        goodsParamList: lines.map(({ skuId, quantity, salesPrice }) => ({
          spec_uuid: skuId,
          quantity,
          price: salesPrice,
        })),
        areaCode,
      },
      'GET',
      resolve,
      () => resolve(undefined),
    ),
  )

/** Asks the outside procurement platform whether it brings its goods to the address. */
export function checkOutSku(checkout: Checkout) {
  const lines = checkout.listTwo.value.filter(({ fromSource }) => Number(fromSource) === 8)
  const shopId = lines[0]?.shopId
  if (!lines.length) return
  const areaCode = areaOf(checkout.userAddress.value)
  if (!areaCode) return showToast('请选择地址')
  if (!shopId) return
  const question = ask(shopId, areaCode, lines).then((reply) => {
    // A newer check replaces supplierCheck, so a late answer about an earlier address is dropped
    // here. The handler runs after the assignment below, even for a quick reply.
    if (checkout.supplierCheck.value !== question || !hasCode(reply, 0)) return
    const refused = (reply!.data ?? []).filter(({ canPurchase }) => !canPurchase)
    checkout.noPassJDGoods.value = lines.filter(({ skuId }) =>
      refused.some(({ spec_uuid }) => String(spec_uuid) === skuId),
    )
    // Not awaited, so that whoever waits for supplierCheck isn't held up until the dialog is
    // closed.
    if (checkout.noPassJDGoods.value.length) void sayRefused(checkout)
  })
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
  // The buyer may have left while the dialog was open; then another page must not be sent back.
  if (!confirm || usePage() !== page) return
  await attempt<unknown>(canGoBack() ? back() : switchTab('/pages/index/index'))
}
