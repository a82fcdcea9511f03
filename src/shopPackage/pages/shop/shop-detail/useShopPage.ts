/*
 * Loads and holds the state of a shop's page. `open` waits for the launch, marks the shop as
 * visited or the point as in use, and starts the reads, which fill their refs independently of
 * each other. For the page of a pick-up point, `getMicroInfo` runs on each show, moves `shopId` to
 * the point found and loads the decorated page again. Unloading undoes the mark and stops both
 * functions from going on after their waits.
 */
import { ref, shallowRef } from 'vue'
import { visitShop } from '@/app/currentShop'
import { $onLaunched } from '@/app/launch'
import { AppStore, setStoreValue, type MicroShopInfo } from '@/app/store'
import { t } from '@/app/translator'
import { useDecoratedPage } from '@/components/diy/decoratedPage'
import { ownPoint, shopOfPoint } from '@/components/shops/nearestPoint'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { onShow, onUnload } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import {
  attempt,
  couponInfoPage,
  getDiyPageData,
  goodsPage,
  inBackground,
  listOf,
  shopInfoGet,
  userCollectAdd,
  userCollectDel,
  type CouponRecord,
  type ShopRecord,
  type SpuRecord,
} from '@/utils/api'

/** What a shop's page shows; as the page of the user's pick-up point it follows the point that is chosen. */
export function useShopPage(id: string, ofPoint: boolean) {
  const host = useDecoratedPage()
  const shopInfo = shallowRef<Partial<ShopRecord>>({ collectCount: 0 })
  const couponInfoList = shallowRef<CouponRecord[]>([])
  const goodsListHot = shallowRef<SpuRecord[]>([])
  const MicroInfo = shallowRef<MicroShopInfo>({})
  /** The shop whose page and goods are shown. */
  const shopId = ref(id)

  const loadDataDivPage = () =>
    host.load(() => getDiyPageData({ pageType: 'DIY_SHOP_INDEX', shopId: shopId.value }), 'others', {
      keep: true,
    })

  async function readShop() {
    // Without data the former record stays; as long as it has no id, `retry` asks for it again.
    const reply = await attempt(shopInfoGet(shopId.value))
    if (!reply?.data) return
    shopInfo.value = reply.data
    setStorage('shopType', reply.data.type)
  }
  async function readCoupons() {
    const newest = { descs: 'create_time', orderByFiled: 'create_time', orderByType: 'desc' }
    const reply = await inBackground(() => couponInfoPage({ current: 1, size: 50, ...newest, shopId: id }))
    couponInfoList.value = listOf(reply?.data?.records)
  }
  async function goodsHot() {
    const reply = await inBackground(() =>
      goodsPage({ searchCount: false, current: 1, size: 6, descs: 'sale_num', shopId: id }),
    )
    goodsListHot.value = listOf(reply?.data?.records)
  }

  /** After a page that didn't come: mostly the shop's record is missing too, or the point was never found. */
  function retry() {
    if (id && !shopInfo.value.id) void readShop()
    // `getMicroInfo` loads the page itself once it has the point, so only one of the two is
    // needed.
    return ofPoint && !MicroInfo.value.id ? getMicroInfo() : loadDataDivPage()
  }

  // Undoes what `open` has set for the whole app; unset until `open` gets that far.
  let leave: (() => void) | undefined
  let closed = false
  onUnload(() => {
    closed = true
    leave?.()
  })

  async function open() {
    await $onLaunched
    // The page may be unloaded during the launch. `leave` was still unset then, so anything set
    // from here on would never be undone.
    if (closed) return
    if (ofPoint) {
      setStoreValue('isMicro', 1)
      leave = () => setStoreValue('isMicro', 0)
      // Its own page comes with the point.
      if (AppStore.MicroShopInfo.id) shopId.value = String(AppStore.MicroShopInfo.id)
    } else if (id) leave = visitShop(id)
    if (!id) return
    void readShop()
    void readCoupons()
    void goodsHot()
    // While the store knows no point, the page is left to `getMicroInfo`, which first has to find
    // out whose page to load.
    if (!ofPoint || !AppStore.MicroShopInfo.id) void loadDataDivPage()
  }
  void open()

  async function getMicroInfo() {
    await $onLaunched
    const point = await ownPoint()
    if (closed) return
    if (!point) {
      // Without a shop of its own the page has nothing else to show.
      if (!id) host.outcome.value = 'failed'
      return
    }
    MicroInfo.value = point
    shopId.value = String(point.id)
    // `shopId` follows the point itself, while the app's current shop becomes the one that
    // `shopOfPoint` gives for it, if there is one.
    const general = shopOfPoint(point)
    if (general) setStoreValue('current_shop_id', general)
    await loadDataDivPage()
  }
  if (ofPoint) onShow(getMicroInfo)

  const { submit: userCollect } = useSubmitGuard(async () => {
    const { collectId, collectCount } = shopInfo.value
    const reply = await attempt(
      collectId ? userCollectDel(collectId) : userCollectAdd({ type: '2', relationIds: [id] }),
    )
    if (!reply) return
    // A new object, since a `shallowRef` doesn't notice changes within its value. The id from the
    // reply lets the next tap remove the favourite, and null makes it add one again. The count
    // never falls below 0.
    shopInfo.value = {
      ...shopInfo.value,
      collectId: collectId ? null : (reply.data as { id: string }[] | null)?.[0]?.id,
      collectCount: Math.max(0, Number(collectCount ?? 0) + (collectId ? -1 : 1)),
    }
    showToast({
      title: t(collectId ? 'shopDetail.Collectioncanceled' : 'shopDetail.Collectionsucceeded'),
      icon: 'success',
    })
  })

  return { host, shopId, shopInfo, couponInfoList, goodsListHot, MicroInfo, retry, userCollect }
}
