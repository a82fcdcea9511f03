import { ref, watch } from 'vue'
import { useShopsAround } from '@/components/shops/useShopsAround'
import { filterForm } from '@/utils'
import { getShopListMode } from '@/utils/api'

/** The shops of the map pages, searched by a name once the user has finished it. */
export function useMapShops(options?: { followPage?: boolean }) {
  const name = ref('')

  const list = useShopsAround(
    (page) => getShopListMode({ ...page, ...filterForm({ type: 2, name: name.value.trim() }) }),
    options,
  )
  void list.start()

  watch(name, async () => {
    if (list.around.value.latitude) await list.restart()
  })

  return { ...list, name }
}
