import { AppStore, type ShopId } from '@/app/store'
import { getStorage } from '@/platform/storage'

/** A client of one shop lists that shop's own goods, unless the shop it has opened is of type 4. */
export const ownShop = (heedsType = true): ShopId | undefined =>
  AppStore.shop_mode === 2 && !(heedsType && Number(getStorage('shopType')) === 4)
    ? AppStore.shop_id
    : undefined

/** The shop whose goods a block asks for. A block of hand-set goods heeds no type. */
export const shopOfGoods = (heedsType = true): ShopId => ownShop(heedsType) ?? AppStore.current_shop_id
