import { ref, shallowRef, watch } from 'vue'
import { getIndexLocation, getUserLocationInterval } from '@/common/location'
import { whileFailed } from '@/components/use/untilAnswered'
import { usePagedList } from '@/components/use/usePagedList'
import { getStorage } from '@/platform/storage'
import { attempt, getDiyShopList, getNearShopList, listOf, type ShopRecord } from '@/utils/api'
import type { BlockHost } from '../blockHost'
import type { PagePlace } from '../place'
import { positionOf, samePosition, type Position } from '@/components/shops/position'

export interface StoreListSettings {
  /** "1": the chosen shops; "2": those near a place; without it only a search lists any. */
  dataType?: string | number
  storeList?: { id: string }[]
  /** Around the phone, whatever place the page has. */
  showAllShops?: boolean
  /** "2": tapping a shop opens nothing. */
  isJump?: string | number
  storeValue?: { inputBox?: boolean }
  storeText?: { inputBoxText?: string }
  marginTop?: number | string
  paddingLeft?: number | string
}

/**
 * The shops of a decorated store list. The place that it lists around belongs to the page: the list proposes one and
 * loads when the page hands it back, as it does for one chosen in another block.
 */
export function useStoreList(
  value: () => StoreListSettings,
  host: Pick<BlockHost, 'place' | 'takePlace' | 'lowerCount' | 'isLast'>,
) {
  const chosen = () => String(value().dataType) === '1'
  const nearby = () => String(value().dataType) === '2'
  /** Lists around the phone's position instead of the page's place. */
  const aroundPhone = () => nearby() && Boolean(value().showAllShops)

  const keyword = ref('')
  /** The name that the list shown was searched by. */
  const searched = ref('')
  const placeName = ref('')
  const position = shallowRef<Position>()

  const list = usePagedList<ShopRecord>({
    // It grows only while it is the page's last block.
    followPage: false,
    async load({ current, size }) {
      if (!nearby() && !searched.value) {
        const ids = chosen() ? listOf(value().storeList).map(({ id }) => id) : []
        const records = ids.length ? (await getDiyShopList(ids)).data : []
        return { data: { records, total: records?.length, pages: 1 } }
      }
      return getNearShopList({
        size,
        current,
        ...(searched.value && { name: searched.value }),
        ...position.value,
      })
    },
  })
  whileFailed(() => list.status.value === 'failed' && !list.loaded.value, list.more)

  const asked = () => list.loaded.value || list.status.value !== 'more'

  function searchStore() {
    searched.value = keyword.value.trim()
    return list.restart()
  }

  /** Emptying the search field brings back what was listed before the search. */
  function clearInput() {
    if (searched.value && !keyword.value.trim()) void searchStore()
  }

  function follow(place: PagePlace) {
    if (place.name) placeName.value = place.name
    const next = positionOf(place)
    if (chosen() && !searched.value) {
      if (next) position.value = next
      // The server tells the distances from the user's position, which has just been taken.
      return void list.refresh()
    }
    const isStill = aroundPhone() || !(nearby() || searched.value)
    if (isStill || !next) return
    if (samePosition(next, position.value) && asked()) return
    position.value = next
    void list.restart()
  }

  watch(
    () => host.place,
    (place) => follow(place),
  )
  watch(value, () => asked() && list.refresh())
  watch(
    () => host.lowerCount,
    () => {
      if (host.isLast(value())) void list.more()
    },
  )

  async function start() {
    if (chosen()) void list.restart()
    const located = await attempt(getUserLocationInterval())
    if (!located) return
    if (!position.value) position.value = positionOf(located)
    if (aroundPhone()) return list.restart()
    // Another block may have brought the page its place already.
    const known = host.place.name ? host.place : getStorage<PagePlace>('index-location')
    const place = known && known.name ? known : await attempt(getIndexLocation())
    // A copy: the page tells its blocks of a new place only.
    if (place?.name) host.takePlace({ ...place })
  }
  void start()

  return { ...list, keyword, searched, placeName, searchStore, clearInput }
}
