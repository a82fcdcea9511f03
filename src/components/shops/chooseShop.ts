import { takeShop } from '@/app/currentShop'
import { globalData } from '@/app/globalData'
import { handOverForTab } from '@/app/handOver'
import { AppStore, setStoreValue } from '@/app/store'
import { shopDetail } from '@/components/goods/openGoods'
import { push, switchTab } from '@/platform/pages'
import { removeStorage } from '@/platform/storage'
import { attempt, type ShopRecord } from '@/utils/api'

/** Partners of a general shop, and shops of one industry, present themselves and sell nothing. */
const isPresentation = ({ type, shopCategoryCode, shopIndustry }: ShopRecord) =>
  (Number(type) === 4 && String(shopCategoryCode) === '2') ||
  (Number(type) === 2 && String(shopIndustry) === '11')

/** Opens the page that a shop has in every client. `distance` in km, for shops that present themselves. */
export const openShopPage = (shop: ShopRecord, distance = shop.distance) =>
  attempt(
    isPresentation(shop)
      ? push('/shopPackage/pages/shop/shopIntroduce/shopIntroduce', {
          shop_id: shop.id,
          ...handOverForTab(distance),
        })
      : push(shopDetail, { id: shop.id }),
  )

export interface ShopChoice {
  /** km, where the list has measured it itself. */
  distance?: string
  /** The user is looking for an appointment. */
  forAppointment?: boolean
  /** The user is looking for recharge cards: what their list is opened with. */
  forCards?: { typeidx: string; hidetabs: string }
  /** A shop that a shared link has named stays the one that the next start begins with. */
  keepShared?: boolean
}

/** What a tap on a shop in a list or on a map does: it opens what the user is looking for, or changes the shop. */
export async function chooseShop(shop: ShopRecord, choice: ShopChoice = {}): Promise<void> {
  const { distance, forAppointment, forCards, keepShared } = choice
  if (isPresentation(shop)) await openShopPage(shop, distance)
  else if (forAppointment)
    await attempt(push('/appointPackage/pages/storeDetail/storeDetail', { shop_id: shop.id }))
  else if (forCards && AppStore.shop_mode === 1)
    await attempt(
      push('/assetPackage/pages/rechargeCardList/rechargeCardList', { shopId: shop.id, ...forCards }),
    )
  else if (takeShop(shop)) {
    if (!keepShared) removeStorage('shareShopData')
    // Home settles the shop anew, and leaves alone one that was chosen by hand.
    globalData.needRefreshIndex = true
    setStoreValue('bindShop_data', { ...AppStore.bindShop_data, switchStore: true })
    await attempt(switchTab('/pages/index/index'))
  } else await openShopPage(shop)
}
