import { useRecord } from '@/components/use/useRecord'
import { onShow } from '@/platform/pages'
import { getCredits } from '@/utils/api'
import { ownFirm } from './ownFirm'

/** The credit of the user's enterprise with its current bill, read on every show. */
export function useCredit() {
  const credit = useRecord(async () => {
    const { id } = await ownFirm()
    return id ? getCredits(id) : { data: null }
  })
  onShow(credit.reload)
  return credit
}
