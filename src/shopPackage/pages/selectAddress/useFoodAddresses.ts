import { useRecord } from '@/components/use/useRecord'
import { isCode } from '@/common/isCode'
import { onShow } from '@/platform/pages'
import {
  attempt,
  getMyAddressDetail,
  getMyAddressList,
  saveOrUpdateAddress,
  type FoodUserAddress,
} from '@/utils/api'

/** The user's own addresses for food, read anew whenever the page is shown. */
export function useFoodAddresses() {
  const list = useRecord(() => getMyAddressList())
  onShow(list.reload)

  /** Makes an address the usual one, or no longer. The server takes it whole, and has the newer one. */
  async function toggleDefault(address: FoodUserAddress) {
    const isDefault = isCode(address.isDefault, 1) ? '0' : '1'
    list.record.value = list.record.value?.map((one) => ({
      ...one,
      isDefault: one.id === address.id ? isDefault : '0',
    }))
    const now = (await attempt(getMyAddressDetail({ id: address.id })))?.data
    if (now) await attempt(saveOrUpdateAddress({ ...now, isDefault }))
    await list.reload()
  }

  return { list, toggleDefault }
}
