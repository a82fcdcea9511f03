import { push } from '@/platform/pages'
import { storeForTab } from '@/platform/storage'
import type { UserAddress } from '@/utils/api'

/** What a page offers that has an address picked: `defineExpose<AddressTaker>({ setUserAddress, orderConfirmDo })`. */
export interface AddressTaker {
  /** Without any field when the address that the page held is gone. */
  setUserAddress: (address: Partial<UserAddress>) => unknown
  /** Comes right after a picked address. */
  orderConfirmDo: () => unknown
}

/** What a page offers instead that only keeps the picked address; it opens the list with `type` 2. */
export interface AddressKeeper {
  setAddress: (address: UserAddress) => unknown
}

/**
 * Opens the user's addresses to have one picked for the page in front. With the `id` of the address that the page holds
 * now, it is told as well when the user changes that one.
 */
export const pickAddress = ({ id, type }: { id?: string; type?: 2 } = {}) =>
  push('/shopPackage/pages/user/user-address/list/index', { select: true, id, type })

/** Under this name the form finds the address that it opens with: an empty list for a new one. */
export const formRecord = 'param-userAddressForm'

/** Opens the form for a new address, or for changes of the given one. */
export function editAddress(address?: UserAddress, query: { select_id?: string; type?: 2 } = {}) {
  storeForTab(formRecord, address ?? [])
  return push('/shopPackage/pages/user/user-address/form/index', query)
}
