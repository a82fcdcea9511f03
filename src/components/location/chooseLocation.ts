import { GetLocation, type IndexLocation } from '@/common/location'
import { withCause } from '@/platform/cause'
import { codeForTap } from '@/platform/lateCode'
import { frontPage } from '@/platform/pages'
import { getStorage } from '@/platform/storage'
import { chooseInView } from '@/platform/views'

export type Place = IndexLocation

interface Position {
  latitude: number | string
  longitude: number | string
}

/** Where a map begins that is opened by a tap: whoever has refused the position chooses there all the same. */
export const mapStart = () => withCause({ tapped: false }, GetLocation)

let isOpen = false

/**
 * Lets the user choose a place on a map, starting at the given position or the phone's own. Fails with a text when
 * none was chosen, and for a second tap while the map is on its way.
 */
export async function chooseLocation(start?: Position): Promise<Place> {
  if (isOpen) return Promise.reject('chooseLocation:fail already open')
  isOpen = true
  const page = frontPage()
  try {
    const known = start ?? (getStorage<Position>('user_location') || (await mapStart()))
    const { default: LocationChooser } = await codeForTap(() => import('./LocationChooser.vue'))
    if (frontPage() !== page) return Promise.reject('chooseLocation:fail page left')
    return await chooseInView<Place>('chooseLocation', LocationChooser, {
      latitude: Number(known.latitude),
      longitude: Number(known.longitude),
    })
  } finally {
    isOpen = false
  }
}
