import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { findListed } from '@/components/use/findListed'
import { showToast } from '@/platform/dialogs'
import { inBackground, userAddressPage, type UserAddress } from '@/utils/api'
import { receiverIn } from './addressText'

/** One of the user's addresses as it stands: the server takes it whole, and what a page shows may be older. */
export const readAddress = (id = '') =>
  findListed<UserAddress>(
    (page) => userAddressPage({ searchCount: false, ...page }),
    (address) => isCode(address.id, id),
  )

/**
 * Whether somebody may be sent to the address that a page shows. Where it was corrected or deleted on another phone, the
 * page takes what holds now, and the user looks once more. Without an answer what is shown goes.
 */
export async function addressHolds(
  shown: Partial<UserAddress>,
  take: (now: Partial<UserAddress>) => unknown,
): Promise<boolean> {
  if (!shown.id) return true
  const reply = await inBackground(() => readAddress(shown.id))
  if (!reply) return true
  const now: Partial<UserAddress> = reply.data ?? {}
  if (JSON.stringify(receiverIn(now)) === JSON.stringify(receiverIn(shown))) return true
  take(now)
  showToast(t(now.id ? 'orderConfirm.addressChanged' : 'orderConfirm.addressGone'))
  return false
}
