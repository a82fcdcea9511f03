import { isAndroid, isIos, openOutside } from '@/platform/device'
import { openView } from '@/platform/views'
import { holdBackKey } from '@/platform/backKey'

export interface NamedPosition {
  latitude: number | string
  longitude: number | string
  name?: string | null
  address?: string | null
}

/** Shows a position in the phone's map app; where there is none, on a map of our own. */
export async function openPosition({ latitude, longitude, name, address }: NamedPosition): Promise<void> {
  const point = `${Number(latitude)},${Number(longitude)}`
  const label = encodeURIComponent(name || address || '')
  if (isIos()) return openOutside(`https://maps.apple.com/?ll=${point}&q=${label}`)
  if (isAndroid()) return openOutside(`geo:${point}?q=${point}(${label})`)
  const { default: PositionView } = await import('./PositionView.vue')
  const leave = () => {
    release()
    close()
  }
  const release = holdBackKey(leave)
  const close = openView(PositionView, {
    latitude: Number(latitude),
    longitude: Number(longitude),
    name: name ?? '',
    address: address ?? '',
    onClose: leave,
  })
}
