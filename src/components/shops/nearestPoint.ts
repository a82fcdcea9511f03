import { AppStore, setStoreValue, type MicroShopInfo } from '@/app/store'
import { GetLocation } from '@/common/location'
import { attempt, getMicroShop, withoutMask } from '@/utils/api'

/**
 * Finds the pick-up point next to the phone, and makes it the one that the user buys from, unless they have chosen one
 * meanwhile.
 */
async function nearestPoint(): Promise<MicroShopInfo | undefined> {
  const position = await attempt(GetLocation())
  if (!position) return undefined
  const reply = await attempt(
    withoutMask(() =>
      getMicroShop({
        longitude: Number(position.longitude),
        latitude: Number(position.latitude),
      }),
    ),
  )
  if (AppStore.MicroShopInfo.id) return AppStore.MicroShopInfo
  const point = reply?.data?.[0]
  if (point) setStoreValue('MicroShopInfo', point)
  return point
}

/** The pick-up point that the user buys from: the nearest until they choose one. */
export const ownPoint = async (): Promise<MicroShopInfo | undefined> =>
  AppStore.MicroShopInfo.id ? AppStore.MicroShopInfo : nearestPoint()

/** The shop whose goods a pick-up point sells. */
export const shopOfPoint = ({ generalShopIds }: MicroShopInfo): string | undefined =>
  (generalShopIds ?? [])[0]
