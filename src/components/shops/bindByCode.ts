import { takeDefault } from '@/app/launch/mode'
import { AppStore, setCurrentShop, setStoreValue } from '@/app/store'
import { attempt, bindUserToShop } from '@/utils/api'

/**
 * Binds the user to the shop of an invitation code and makes it the current one. When the code isn't taken, the
 * tenant's default shop comes in its place, if there is one. A code that was waiting for this has had its turn.
 */
export async function bindByCode(code: string): Promise<'bound' | 'default' | undefined> {
  const reply = await attempt(bindUserToShop(code))
  setStoreValue('bindShopCode', '')
  if (reply?.data) {
    setCurrentShop(reply.data.shopId ?? '', reply.data.name ?? '')
    return 'bound'
  }
  const rules = AppStore.bindShop_data
  if (!rules.switchDefaultShop || !rules.defaultShopId) return undefined
  takeDefault(rules)
  return 'default'
}
