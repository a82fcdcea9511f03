import { AppStore } from '@/app/store'
import { tenantHas } from '@/app/tenants'
import { openShop } from '@/components/goods/openGoods'
import { push } from '@/platform/pages'
import { removeStorage } from '@/platform/storage'
import { showShop } from '@/utils'
import { attempt, type ShopRecord } from '@/utils/api'

/**
 * Opens the shop that sells the goods. Where the client shows one shop at a time it becomes that shop; a micro shop
 * always has a page of its own.
 */
export async function changeShopIndex(shop: ShopRecord | null): Promise<void> {
  if (!shop) return
  const isOnePerClient = AppStore.shop_mode === 2 && Number(shop.type) !== 4
  if (isOnePerClient) {
    removeStorage('shareShopData')
    await showShop(shop)
  } else if (tenantHas('appointmentsOfGoodsShop'))
    await attempt(push('/appointPackage/pages/storeDetail/storeDetail', { shop_id: shop.id }))
  else openShop(shop.id)
}
