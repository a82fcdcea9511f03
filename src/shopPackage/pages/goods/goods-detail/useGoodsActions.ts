import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { phoneCall } from '@/platform/device'
import { showModal, showToast } from '@/platform/dialogs'
import { push, switchTab } from '@/platform/pages'
import { attempt, userCollectAdd, userCollectDel } from '@/utils/api'
import { goCustomer } from '@/utils/links'
import { toLogin } from '@/utils/loginGuard'
import type { GoodsAction } from './actionButtons'
import { showModalSku, useGoodsDetail } from './goodsDetail'
import { useGroupBuy } from './useGroupBuy'

const cart = '/pages/shopping-cart/index'
const blindShop = '/activePackage/pages/blind-shop/index'

/** What the bar at the bottom of the goods page does. */
export function useGoodsActions() {
  const detail = useGoodsDetail()
  const { id, goodsSpu, shopInfo, tenantInfo } = detail
  const { tobuy, toGroupon } = useGroupBuy()

  const { submit: userCollect } = useSubmitGuard(async () => {
    const { collectId } = goodsSpu.value
    const mark = (favourite: string | null, title: string) => {
      goodsSpu.value = { ...goodsSpu.value, collectId: favourite }
      showToast({ title, icon: 'success', duration: 2000 })
    }
    if (collectId) {
      if (await attempt(userCollectDel(collectId))) mark(null, t('goodsDetail.Collectioncanceled'))
      return
    }
    const reply = await attempt(
      userCollectAdd<{ id: string }[] | null>({ type: '1', relationIds: [id.value] }),
    )
    if (reply) mark(reply.data?.[0]?.id ?? null, t('goodsDetail.Collectionsucceeded'))
  })

  /** The chat begins with the goods that the user asks about. */
  function toCustomer() {
    if (!shopInfo.value) return
    if (Number(AppStore.customer_service_type) !== 2) return goCustomer()
    const { name: title = '', picUrls, priceDown: price } = goodsSpu.value
    globalData.customGoods = { title, imageUrl: picUrls?.[0], price, goods_id: id.value }
    void attempt(
      push('/shopPackage/pages/customer-service/customer-service-list/index', {
        shopId: shopInfo.value.id,
        goodsSpuId: id.value,
      }),
    )
  }

  /** Tenants may have left the cart out of their tabs. */
  const toShoppiingCart = () => switchTab(cart).catch(() => attempt(push(cart, { isTabbar: 2 })))

  async function callAgentPhone() {
    const { id: userId, parentUserInfo } = getUser()
    if (!userId) return toLogin()
    const phone =
      (parentUserInfo as { phone?: string | null } | null | undefined)?.phone || tenantInfo.value?.phone
    if (!phone) return
    const { confirm } = await showModal({
      title: t('shopDetail.Tips'),
      content: `${t('showModal.phoneNumber')}：${phone}`,
      confirmText: t('showModal.callPhone'),
      cancelText: t('shareComponent.cancel'),
    })
    if (confirm) phoneCall(phone)
  }

  const run: Record<GoodsAction, () => unknown> = {
    cart: () => showModalSku(detail, '1'),
    buy: () => showModalSku(detail, '2'),
    callAgentPhone,
    // These tell how the seckill stands; there are no reminders to set.
    toSubscribe: () => {},
    diSubscribe: () => {},
    tobuy,
    toGroupon: () => toGroupon(),
    gotoBlindShop: () => attempt(push(blindShop, { blindId: id.value, type: 'blind' })),
    gotoRaffleShop: () => {
      const { commissionRules, commissionBase, handlingfeeRule } = goodsSpu.value
      return attempt(
        push(blindShop, {
          raffleId: id.value,
          type: 'raffle',
          distributionRuleId: commissionRules || undefined,
          commissionBaseAmount: commissionBase || undefined,
          handlingfeeRule: handlingfeeRule || undefined,
        }),
      )
    },
  }

  return { userCollect, toCustomer, toShoppiingCart, run }
}
