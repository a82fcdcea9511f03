import { mapSdkConfig, settings } from '@/app/config'
import { httpRequest } from '@/platform/http'

interface MapPoint {
  lat: number
  lng: number
}

/** The map service's envelope; `status` 0 is success. */
export interface MapReply<T> {
  status: number
  message?: string
  result: T
}

export interface AddressComponent {
  nation: string
  province: string
  city: string
  district: string
  street: string
  street_number: string
}

export interface AdministrativeInfo {
  nation?: string
  province: string
  city: string
  district: string
  city_code: string
  adcode: string | number
}

export interface MapPlace {
  id: string
  title: string
  address: string
  location: MapPoint
  /** m from the position asked for. */
  distance?: number
}

export interface AddressResult {
  address: string
  formatted_addresses?: { rough: string; recommend?: string }
  address_component: AddressComponent
  ad_info: AdministrativeInfo
  address_reference?: { town?: { title: string } }
  /** Nearby places, when they were asked for. */
  pois?: MapPlace[]
}

export interface PositionResult {
  title?: string
  location: MapPoint
  ad_info: { adcode: string | number }
  address_component?: AddressComponent
}

export interface Coordinates {
  latitude: number
  longitude: number
}

export interface DistanceOptions {
  mode?: 'driving' | 'walking' | 'bicycling' | 'straight'
  from: Coordinates
  to: Coordinates[]
}

export interface DistanceResult {
  /** m and s, in the order of the destinations. */
  elements: { from: MapPoint; to: MapPoint; distance: number; duration: number }[]
}

async function ask<T>(path: string, fields: Record<string, string | number>): Promise<MapReply<T>> {
  const { data } = await httpRequest<MapReply<T>>({
    url: `${settings.mapServiceUrl}/${path}`,
    data: { ...fields, key: mapSdkConfig.map_global_key },
  })
  return data
}

const text = ({ latitude, longitude }: Coordinates) => `${latitude},${longitude}`

/** The client of the map service. Each call settles with the service's reply, whatever its `status`. */
export const mapService = {
  reverseGeocoder: ({ location }: { location: Coordinates & { get_poi?: 0 | 1 } }) =>
    ask<AddressResult>('geocoder', { location: text(location), get_poi: location.get_poi ?? 0 }),
  geocoder: ({ address, region = '' }: { address: string; region?: string }) =>
    ask<PositionResult>('geocoder', { address, region }),
  calculateDistance: ({ mode = 'driving', from, to }: DistanceOptions) =>
    ask<DistanceResult>('distance', { mode, from: text(from), to: to.map(text).join(';') }),
}
