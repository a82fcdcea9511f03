/*
 * Opens a single map view at a time. A flag shared by all calls is set before the view's code
 * loads and cleared when loading fails or the view is left; calls in between do nothing.
 */
import { holdBackKey } from '@/platform/backKey'
import { codeForTap } from '@/platform/lateCode'
import { openView } from '@/platform/views'

export interface NamedPosition {
  latitude: number | string
  longitude: number | string
  name?: string | null
  address?: string | null
}

let isOpen = false

/** Shows a position on a map, from which the phone's map app leads there. */
export async function openPosition({ latitude, longitude, name, address }: NamedPosition): Promise<void> {
  if (isOpen) return
  isOpen = true
  const view = await codeForTap(() => import('./PositionView.vue')).catch((error: unknown) => {
    isOpen = false
    throw error
  })
  // Uses `release` and `close`, which get their values further down, so it must not run before
  // both are set.
  const leave = () => {
    isOpen = false
    release()
    close()
  }
  const release = holdBackKey(leave)
  const close = openView(view.default, {
    latitude: Number(latitude),
    longitude: Number(longitude),
    name: name ?? '',
    address: address ?? '',
    onClose: leave,
  })
}
