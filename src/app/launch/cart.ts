import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { setStoreValue } from '@/app/store'
import { getStorage } from '@/platform/storage'
import { addBindGroupLeader, attempt, inBackground, shoppingCartCount as countCart } from '@/utils/api'

const userCentreTab = 3

/** Counts the cart for the tab badge; a failed count changes nothing, nor does one that comes for a former user. */
export async function shoppingCartCount(): Promise<void> {
  const { id } = getUser()
  const reply = await inBackground(() => countCart<number | string | undefined>())
  if (reply && getUser().id === id) setCartCount(reply.data ?? 0)
}

export function setCartCount(count: number | string) {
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
