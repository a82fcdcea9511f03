import { watch } from 'vue'
import { $onLaunched } from '@/app/launch'
import { AppStore, setStoreValue } from '@/app/store'
import { soon } from '@/common/location'
import { ownPoint, shopOfPoint } from '@/components/shops/nearestPoint'
import { useRecord } from '@/components/use/useRecord'
import { push } from '@/platform/pages'
import { attempt } from '@/utils/api'

/**
 * What a page shows of the shop behind the user's pick-up point, which becomes the current one. Without a point there is
 * nothing: the user can choose one, or it comes late.
 */
export function usePointShop<T extends object>(
  read: (shopId: string) => Promise<T | null>,
  use: (shown: T) => unknown,
) {
  const shop = useRecord(
    async (): Promise<{ data: T | null }> => {
      await $onLaunched
      const point = await soon(ownPoint())
      const id = point && shopOfPoint(point)
      if (!id) return { data: null }
      setStoreValue('current_shop_id', id)
      return { data: await read(id) }
    },
    { use },
  )
  watch(
    () => AppStore.MicroShopInfo.id,
    (id) => id && shop.status.value === 'none' && shop.restart(),
  )
  const choosePoint = () => attempt(push('/commPackage/pages/MicroShopList/index'))
  return { shop, choosePoint }
}
