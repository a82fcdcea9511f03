import { useRecord } from '@/components/use/useRecord'
import { isCode } from '@/common/isCode'
import { onShow } from '@/platform/pages'
import { attempt, getMyAddressList, saveOrUpdateAddress, type FoodUserAddress } from '@/utils/api'

/** The user's own addresses for food, read anew whenever the page is shown. */
export function useFoodAddresses() {
  const list = useRecord(() => getMyAddressList())
  onShow(list.reload)

  /** Makes an address the usual one, or no longer; a failure shows what the server holds. */
  async function toggleDefault(address: FoodUserAddress) {
    const isDefault = isCode(address.isDefault, 1) ? '0' : '1'
    const changed = { ...address, isDefault }
    list.record.value = list.record.value?.map((one) =>
      one.id === address.id ? changed : { ...one, isDefault: '0' },
    )
    if (!(await attempt(saveOrUpdateAddress(changed)))) await list.reload()
  }

  return { list, toggleDefault }
}
