import { globalData } from '@/app/globalData'
import { takeDefault } from '@/app/launch/mode'
import type { UserInfo } from '@/app/session'
import { AppStore, setCurrentShop, type ShopId } from '@/app/store'
import { bindByCode } from '@/components/shops/bindByCode'
import { currentCause, stillInFront } from '@/platform/cause'
import { relaunch, switchTab } from '@/platform/pages'

/** Whether the tenant locks its users to shops. */
export const locksToShops = () => AppStore.bindShop_data.switchShopType === 1

/** Home, drawn anew for the shop that has just become the current one. Who has gone elsewhere finds it later. */
export async function openShopHome() {
  globalData.needRefreshIndex = true
  if (stillInFront(currentCause())) await switchTab('/pages/index/index')
}

/**
 * Opens home with the shop that a locked user belongs to: that of the invitation code that brought them, else their
 * own, else the tenant's default. Who has none of them is asked for a code.
 */
export async function openOwnShop({ belongShopId, belongShopName }: UserInfo) {
  const rules = AppStore.bindShop_data
  let found = true
  if (AppStore.bindShopCode) found = Boolean(await bindByCode(AppStore.bindShopCode))
  else if (belongShopId && Number(belongShopId) !== -1)
    setCurrentShop(belongShopId as ShopId, String(belongShopName ?? ''))
  else if (rules.switchDefaultShop && rules.defaultShopId) takeDefault(rules)
  else found = Boolean(rules.availableShops?.length)
  return found ? openShopHome() : relaunch('/shopPackage/pages/login/bindShopErr')
}
