import { ref } from 'vue'
import { actsForFirm, AppStore } from '@/app/store'
import { t } from '@/app/translator'
import type { AppointSettings } from '@/common/util/appoint'
import { showModal, showToast } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { storeForTab } from '@/platform/storage'
import {
  attempt,
  shoppingCartAdd,
  shoppingCartUpdate,
  type ShopRecord,
  type SkuRecord,
  type SpecGroup,
  type SpuRecord,
} from '@/utils/api'
import { knowsBuyer } from '@/utils/globalFun'
import { isSignedInToBuy } from '../../askLogin'
import { useSubmitGuard } from '../../use/useSubmitGuard'
import { goodsRulesTitle } from './activityTitles'
import { lineOf, skuLine } from './orderLine'
import { isBookable, isService, needsReferrer, purchaseRoute, type Referrer } from './purchaseRoute'

/** What the page of a specification chooser knows of the purchase. */
export interface Purchase {
  shopInfo?: Partial<ShopRecord> | null
  goodsSpu?: Partial<SpuRecord> | null
  /** The groups with the id of their chosen value as `checked`. */
  goodsSpecData: SpecGroup[]
  /** The chosen variant, an empty record while there is none. */
  goodsSku: Partial<SkuRecord>
  cartNum: number
  /** The cart line that is changed. */
  shoppingCartId?: string | null
  /** The package card that pays for a booking. */
  appointIdWithpage?: string
  /** Collected at a pick-up point. */
  Micro?: boolean
  /** The goods are a package card. */
  card?: boolean
  /** The goods are a course. */
  isClassOrder?: boolean
  /** The activity that the goods are bought under. */
  newbornId: string
  agentUpgradeInfo?: Referrer | null
  appointConfig: AppointSettings
  /** The page's query. */
  options?: { appointId?: string }
}

const known = <T extends { id?: string }>(record: T | null | undefined): record is T & { id: string } =>
  Boolean(record?.id)

/** Puts what is chosen into the cart or buys it; `inCart` is called when the cart has changed. */
export function usePurchase(purchase: Readonly<Purchase>, inCart: () => void) {
  /** The choice between the enterprise's account and the user's own, and where it leads. */
  const selectPOP = ref(false)
  const toPageUrl = ref('')

  /** Says what is missing first: without a whole choice nobody can tell what is in stock. */
  function isComplete(type: string, goods: SpuRecord): boolean {
    const { goodsSpecData, goodsSku, cartNum } = purchase
    const open = goodsSpecData.find(({ checked }) => !checked)
    const least = goods.startSaleNum ?? 0
    if (open) showToast(t('appointProject.Pleaseselect') + open.value)
    // Of a sold-out variant no quantity can be chosen, so this comes before the quantity.
    else if ((goodsSku.stock ?? 0) <= 0 && !AppStore.order_allowOutOfStock)
      void showModal({
        title: t('skinTextureTestNewReport.Tips'),
        content: t('goodssku.activeinventory'),
        showCancel: false,
        confirmText: t('goodsDetail.determines'),
        once: true,
      })
    else if (cartNum < 1 && type !== '1') showToast(`${t('goodssku.Quantity')}0`)
    else if (cartNum < least && !isService(goods)) showToast(t('goodssku.Quantity') + least)
    else return true
    return false
  }

  const { busy, submit: toCart } = useSubmitGuard(async (goods: SpuRecord, sku: SkuRecord) => {
    const { goodsSpecData, cartNum, newbornId, shoppingCartId } = purchase
    const line = {
      ...lineOf(goods, sku, goodsSpecData),
      quantity: cartNum,
      addPrice: sku.salesPrice,
      marketId: newbornId,
    }
    const reply = await attempt(
      shoppingCartId
        ? shoppingCartUpdate({ id: shoppingCartId, ...line })
        : shoppingCartAdd({ ...line, shopId: goods.shopId }),
    )
    if (!reply) return
    const text = shoppingCartId
      ? t('selectAddressAdd.Modificationsucceeded')
      : t('selectAddressAdd.Successfullyadded')
    showToast({ title: text, icon: 'success', duration: 5000 })
    inCart()
  })

  async function buy(goods: SpuRecord, sku: SkuRecord) {
    const { shopInfo, agentUpgradeInfo, goodsSpecData, cartNum, newbornId } = purchase
    if (!shopInfo?.id) return showToast(t('goodsDetail.networkBusy'))
    const line = skuLine({
      goods: goodsRulesTitle(goods),
      sku,
      groups: goodsSpecData,
      quantity: cartNum,
      shopInfo,
      newbornId,
      Micro: purchase.Micro,
    })
    storeForTab('param-orderConfirm', [line])
    if (!purchase.isClassOrder && isService(goods) && !isBookable(goods))
      showToast(t('goodsDetail.notBookable'))
    if (needsReferrer(goods) && !agentUpgradeInfo)
      return showToast(t('goodsDetail.mobilePhoneNumberOrInvitationCode'))
    toPageUrl.value = purchaseRoute({
      goods,
      sku,
      shopInfo,
      appointConfig: purchase.appointConfig,
      Micro: purchase.Micro,
      card: purchase.card,
      isClassOrder: purchase.isClassOrder,
      appointId: purchase.options?.appointId,
      appointIdWithpage: purchase.appointIdWithpage,
      referrer: agentUpgradeInfo,
    })
    if (!(await knowsBuyer())) return
    if (actsForFirm()) selectPOP.value = true
    else await attempt(push(toPageUrl.value))
  }

  /** What a button of the type does: "1" the cart, any other buys. */
  async function toDo(type = '2') {
    const { goodsSpu, goodsSku, goodsSpecData } = purchase
    if (!isSignedInToBuy()) return
    // Until the groups are there nobody can tell which variant is meant, or whether it is sold out.
    if (!known(goodsSpu) || (!known(goodsSku) && !goodsSpecData.length))
      return showToast(t('goodsDetail.networkBusy'))
    if (!isComplete(type, goodsSpu)) return
    if (!known(goodsSku)) return showToast(t('goodsDetail.networkBusy'))
    await (type === '1' ? toCart(goodsSpu, goodsSku) : buy(goodsSpu, goodsSku))
  }

  return { busy, selectPOP, toPageUrl, toDo }
}
