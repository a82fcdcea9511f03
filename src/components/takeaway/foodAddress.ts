import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { push, type QueryValues } from '@/platform/pages'
import { getStorage, removeStorage, storeForTab } from '@/platform/storage'
import { attempt, type FoodUserAddress } from '@/utils/api'

// Where food is brought to: chosen on a page of its own, which hands the choice to whichever page is shown next and
// asks for it.

/** Where food is brought: with an `id` one of the user's own addresses, without one a place nearby. */
export type DeliveryPoint = Partial<FoodUserAddress>

const key = 'addressInfo'

export const handOverAddress = (point: DeliveryPoint) => storeForTab(key, point)

/** What was chosen since this was last asked, if anything was: to be called each time the page is shown. */
export function takeAddress(): DeliveryPoint | undefined {
  const point = getStorage<DeliveryPoint>(key)
  if (!point) return undefined
  removeStorage(key)
  return point
}

/** `isGo`: only the user's own addresses can be chosen. With the shop's position and `scope` they have to be in reach. */
export const chooseFoodAddress = (query?: QueryValues) =>
  attempt(push('/shopPackage/pages/selectAddress/index', query))

export const honorific = (gender: FoodUserAddress['gender']) =>
  t(isCode(gender, 1) ? 'selectAddressAdd.sir' : 'selectAddressAdd.lady')
