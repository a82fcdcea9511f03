import { computed, ref, shallowRef } from 'vue'
import { $onLaunched } from '@/app/launch'
import { getUserLocationInterval, reverseGeocoder } from '@/common/location'
import { usePagedList, type ListPage } from '@/components/use/usePagedList'
import { codeForTap } from '@/platform/lateCode'
import { attempt, type Params, type ShopRecord } from '@/utils/api'
import { positionOf, samePosition, type Position } from './position'

export interface Around extends Partial<Position> {
  /** Empty until it is known. */
  city: string
}

/** What the reverse look-up of a position without a city stands for. */
const usualCity = '广州市'

/**
 * Shops in the server's order, asked for and measured from where the user is or from a place that the user picks.
 * `load` gets the whole query of a page.
 */
export function useShopsAround(
  load: (query: Params & { current: number; size: number }) => Promise<ListPage<ShopRecord>>,
  { withCity = true, followPage = true } = {},
) {
  const around = shallowRef<Around>({ city: '' })
  const lost = ref(false)

  const list = usePagedList<ShopRecord>({
    followPage,
    load: (page) => load({ searchCount: false, ...page, ascs: '', descs: '', ...around.value }),
  })

  let turn = 0
  async function goTo(position: Position) {
    const mine = ++turn
    lost.value = false
    const { latitude, longitude } = position
    let { city } = around.value
    if (withCity && !samePosition(position, positionOf(around.value))) {
      const reply = await attempt(reverseGeocoder(Number(latitude), Number(longitude)))
      if (mine !== turn) return
      if (reply) city = reply.result.address_component?.city || usualCity
    }
    around.value = { city, latitude, longitude }
    await list.restart()
  }

  /** Begins with the phone's own position. */
  async function start() {
    await $onLaunched
    const position = await attempt(getUserLocationInterval())
    // The user may have picked a place in the meantime.
    if (positionOf(around.value)) return
    if (position) await goTo(position)
    else lost.value = true
  }

  async function chooseAddress() {
    const { chooseLocation } = await codeForTap(() => import('@/components/location/chooseLocation'))
    const place = await attempt(chooseLocation(positionOf(around.value)))
    if (place) await goTo(place)
  }

  return {
    ...list,
    around,
    /** Without a position there is nothing to ask for. */
    status: computed(() => (lost.value ? 'failed' : list.status.value)),
    /** The next page, the one that failed, or the whole way from the position on. */
    more: () => (lost.value ? start() : list.more()),
    start,
    chooseAddress,
  }
}
