import { $onLaunched } from '@/app/launch'
import { AppStore, type FirmInfo } from '@/app/store'
import { getUserInfo } from '@/utils/globalFun'

/** The enterprise that the user acts for, as far as it is known. */
export const ownFirmId = () => AppStore.firm_info?.id ?? ''

/**
 * The same, read first where it isn't known: after a link, or an order that the user has begun for themselves. It fails
 * when the server doesn't say.
 */
export async function ownFirm(): Promise<FirmInfo> {
  await $onLaunched
  if (!AppStore.firm_info && !(await getUserInfo())) return Promise.reject('not known')
  return AppStore.firm_info ?? {}
}
