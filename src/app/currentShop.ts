import { AppStore, setCurrentShop, setStoreValue, type ShopId } from './store'

/** The shop pages that are open, the front one last. */
let visits: { id: ShopId }[] = []
let before: ShopId = -1

/**
 * While a shop's page is open, goods and orders are asked for that shop. The function that this gives ends it, and the
 * former shop is back, unless the user has chosen a shop above the page.
 */
export function visitShop(id: ShopId): () => void {
  const visit = { id }
  if (!visits.length) before = AppStore.current_shop_id
  visits = [...visits, visit]
  setStoreValue('current_shop_id', id)
  return () => {
    if (!visits.includes(visit)) return
    visits = visits.filter((other) => other !== visit)
    const otherwise = AppStore.shop_mode === 1 ? -1 : before
    setStoreValue('current_shop_id', visits.at(-1)?.id ?? otherwise)
  }
}

/**
 * In a client that shows one shop at a time, makes the chosen one that shop. False where home is the whole mall's: there
 * shops only have pages of their own.
 */
export function takeShop({ id, name }: { id: ShopId; name?: string }): boolean {
  if (AppStore.shop_mode !== 2) return false
  visits = []
  setCurrentShop(id, name ?? '')
  return true
}

/** Where the tenant locks its users to shops, the shop is the user's own: the next user has another one. */
export function forgetOwnShop() {
  if (AppStore.shop_mode !== 2 || AppStore.bindShop_data.switchShopType !== 1) return
  visits = []
  setCurrentShop(-1, '', 'DIY_INDEX')
}
