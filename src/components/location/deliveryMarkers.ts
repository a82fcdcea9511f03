import type { MapMarker, MarkerLook } from './MapView.vue'

type Degrees = number | string | null
type Place = { latitude?: Degrees; longitude?: Degrees } | null | undefined

/** A rider often stands where the shop or the receiver is: each has a pin and a side for its word to itself. */
const kinds: Record<string, { label: string; look: MarkerLook }> = {
  receiver: {
    label: '我',
    look: { drawing: 'M4.5 11.5 12 5l7.5 6.5M6.5 10v9h11v-9', colour: 'var(--theme-color)', side: 'bottom' },
  },
  shop: {
    label: '商家',
    look: { drawing: 'M4 10l1.5-5h13L20 10zM5.5 10v9h13v-9M10 19v-5h4v5', colour: '#50565f', side: 'left' },
  },
  rider: {
    label: '骑手',
    look: {
      drawing:
        'M6 19a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5zM18 19a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5zM8.5 16.5H13l3-6.5M13 6h3l2.3 8M5 10.5h6',
      colour: '#1f6fb2',
      side: 'right',
    },
  },
}

/** Where something is brought to, where it comes from, and where it is: those of them that are known. */
export const deliveryMarkers = (places: { receiver: Place; shop: Place; rider: Place }): MapMarker[] =>
  Object.entries(places).flatMap(([kind, place], id) => {
    const [latitude, longitude] = [Number(place?.latitude), Number(place?.longitude)]
    const { label, look } = kinds[kind]!
    return latitude && longitude ? { id, latitude, longitude, title: `${label}在这里`, label, look } : []
  })
