import { ref, shallowRef } from 'vue'
import { usePagedList } from '@/components/use/usePagedList'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { push } from '@/platform/pages'
import { attempt, getNearbyShops, type Params, type TakeawayShop } from '@/utils/api'
import { usualOrder } from './shopSearch'

/**
 * The shops that deliver to a place, and what they are sorted by or narrowed to: one of the two, never both. `own` gives
 * what the page adds to every question, the place above all. A `ShopSorts` changes the list, `NearbyMerchants` draws it.
 */
export function useNearbyShops(own: () => Params) {
  const Search = shallowRef<Params>({})
  /** What the panel of sorts marks. */
  const order = ref<number>(usualOrder)
  /** What the list is sorted by instead. */
  const otherOrder = ref<number>()

  const list = usePagedList<TakeawayShop>({
    load: async (page) => {
      const { data } = await getNearbyShops({ ...Search.value, ...page, ...own() })
      return { data: { records: data } }
    },
  })
  /** A new list by one control of the bar. */
  const search = (query: Params) => {
    Search.value = query
    return list.restart()
  }
  /** A new list as the server likes it, as for another place. */
  const begin = () => {
    order.value = usualOrder
    otherOrder.value = undefined
    return search({})
  }

  return { ...list, order, otherOrder, search, begin }
}
export type NearbyShops = ReturnType<typeof useNearbyShops>

/** Opens a shop's menu, once for any number of taps. */
export function useShopMenu() {
  const { submit } = useSubmitGuard((id: string) =>
    attempt(push('/shopPackage/pages/productDdetails/index', { id })),
  )
  return submit
}
