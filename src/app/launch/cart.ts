import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { AppStore, setStoreValue } from '@/app/store'
import { phoneTime } from '@/platform/clock'
import { getStorage } from '@/platform/storage'
import { addBindGroupLeader, attempt, inBackground, shoppingCartCount as countCart } from '@/utils/api'

const userCentreTab = 3

/**
 * Counts the cart for the tab badge. What fails, brings no number or comes for a former user changes nothing.
 */
export async function shoppingCartCount(): Promise<void> {
  const { id } = getUser()
  const reply = await inBackground(() => countCart())
  const count = reply?.data ?? ''
  if (count !== '' && getUser().id === id) setCartCount(count)
}

/** ms; after that a page that shows the number asks for it again. */
const patience = 3000
let counted = { cart: '', at: 0 }
/** Names the cart that was counted: carts are a user's, and in a client of one shop that shop's. */
const currentCart = () => `${getUser().id} ${AppStore.shop_id}`

/** Counts the cart for a page that shows the number: the one that start-up opens has it from start-up's own count. */
export async function renewCartCount(): Promise<void> {
  if (!getUser().id) return
  if (counted.cart !== currentCart() || phoneTime() - counted.at > patience) await shoppingCartCount()
}

export function setCartCount(count: number | string) {
  counted = { cart: currentCart(), at: phoneTime() }
  globalData.shoppingCartCount = String(count)
  setStoreValue('cartNumber', Number(count) || 0)
  globalData.tabBadges = { ...globalData.tabBadges, [userCentreTab]: String(count) }
}

/** Binds the user to the group leader whose code brought them here. Always resolves. */
export async function bindGroupLeader(): Promise<void> {
  const h = getStorage<string>('headGroup')
  const s = getStorage<string>('qrCodeMicroShopId')
  if (getUser().id && h && s) await attempt(addBindGroupLeader({ h, s }))
}
