import { $onLaunched } from '@/app/launch'
import { AppStore } from '@/app/store'
import { useRecord } from '@/components/use/useRecord'
import { onShow } from '@/platform/pages'
import { getCredits } from '@/utils/api'

/** The enterprise that the user acts for. */
export const ownFirmId = () => AppStore.firm_info?.id ?? ''

/** The credit of the user's enterprise with its current bill, read on every show. */
export function useCredit() {
  const credit = useRecord(async () => {
    await $onLaunched
    const id = ownFirmId()
    return id ? getCredits(id) : { data: null }
  })
  onShow(credit.reload)
  return credit
}
