import type { Ref } from 'vue'
import { globalData } from '@/app/globalData'
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { push, switchTab } from '@/platform/pages'
import { attempt, userCollectAdd, userCollectDel, type ShopRecord, type SpuRecord } from '@/utils/api'
import { goCustomer } from '@/utils/goCustomer'

const cart = '/pages/shopping-cart/index'

interface ShownGoods<Goods extends SpuRecord> {
  id: Readonly<Ref<string>>
  goodsSpu: Ref<Goods>
  shopInfo: Readonly<Ref<ShopRecord | null>>
}

/** The ways beside buying that every goods page has: into the favourites, to the shop's service, to the cart. */
export function useGoodsWays<Goods extends SpuRecord>({ id, goodsSpu, shopInfo }: ShownGoods<Goods>) {
  const { submit: userCollect } = useSubmitGuard(async () => {
    // Until the goods are there nobody can tell whether they are a favourite.
    if (!goodsSpu.value.id) return
    const { collectId } = goodsSpu.value
    const mark = (favourite: string | null, title: string) => {
      goodsSpu.value = { ...goodsSpu.value, collectId: favourite }
      showToast({ title, icon: 'success', duration: 2000 })
    }
    if (collectId) {
      if (await attempt(userCollectDel(collectId))) mark(null, t('goodsDetail.Collectioncanceled'))
      return
    }
    const reply = await attempt(userCollectAdd({ type: '1', relationIds: [id.value] }))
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

  return { userCollect, toCustomer, toShoppiingCart }
}
