import { positionOf } from '@/components/shops/position'
import { takeAddress } from '@/components/takeaway/foodAddress'
import { getStorage } from '@/platform/storage'

/** Where the shops are looked for. */
export interface DeliveryPlace {
  latitude: number | string
  longitude: number | string
  address?: string
}

type Found = { [Field in keyof DeliveryPlace]?: DeliveryPlace[Field] | null }

const placeOf = (found: Found | '' | undefined): DeliveryPlace | undefined => {
  const position = found && positionOf(found as Partial<DeliveryPlace>)
  return position ? { ...position, address: (found && found.address) || '' } : undefined
}

/** The place that the client knows last. */
export const knownPlace = () => placeOf(getStorage<Found>('user_location'))

/** What the user has picked on the address page, once. */
export const pickedPlace = () => placeOf(takeAddress())
