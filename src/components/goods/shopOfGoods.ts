import { AppStore, type ShopId } from '@/app/store'
import { getStorage } from '@/platform/storage'

/**
 * The shop whose goods a block asks for. A client of one shop asks for that shop's own, unless the shop it has opened
 * is of type 4; a block of hand-set goods heeds no type.
 */
export function shopOfGoods(heedsType = true): ShopId {
  const { shop_mode, shop_id, current_shop_id } = AppStore
  const own = shop_mode === 2 && !(heedsType && Number(getStorage('shopType')) === 4)
  return own ? shop_id : current_shop_id
}
