import { ref } from 'vue'
import { useShopsAround } from '@/components/shops/useShopsAround'
import { filterForm } from '@/utils'
import { getShopListMode } from '@/utils/api'

/** The shops of the map pages, searched by a name once the user has finished it. */
export function useMapShops(options?: { followPage?: boolean }) {
  /** What stands in the search field. */
  const search = ref('')
  const name = ref('')

  const list = useShopsAround(
    (page) => getShopListMode({ ...page, ...filterForm({ type: 2, name: name.value }) }),
    options,
  )
  void list.start()

  async function inputShop() {
    name.value = search.value.trim()
    if (list.around.value.latitude) await list.restart()
  }

  return { ...list, search, name, inputShop }
}
