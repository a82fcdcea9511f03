import { isCode } from '@/common/isCode'
import { findListed } from '@/components/use/findListed'
import { userAddressPage, type UserAddress } from '@/utils/api'

/** One of the user's addresses as it stands: the server takes it whole, and what a page shows may be older. */
export const readAddress = (id = '') =>
  findListed<UserAddress>(
    (page) => userAddressPage({ searchCount: false, ...page }),
    (address) => isCode(address.id, id),
  )
