import type { AddressResult } from '@/common/mapService'
import type { UserAddress } from '@/utils/api'

/** What an address says of its place. It changes as a whole: names, codes, position and door belong together. */
export interface AddressPlace {
  /** Province, city and district, each empty when unknown. */
  region: string[]
  /** Their codes; none for a place that has none. */
  regionCode: string[]
  longLatitude: string
  detailInfo: string
  houseNumber: string
}

/** The house number follows the place behind the first "--". Joined again the text is the same, however many it has. */
export function splitDetail(text: string): { detailInfo: string; houseNumber: string } {
  const [, detailInfo = text, houseNumber = ''] = /^(.+?)--(.+)$/s.exec(text) ?? []
  return { detailInfo, houseNumber }
}

export const joinDetail = (detailInfo: string, houseNumber: string) =>
  houseNumber ? `${detailInfo}--${houseNumber}` : detailInfo

/** Six digits name a district, and within it its city and province. */
export function codesOf(adcode: unknown): string[] {
  const code = String(adcode ?? '')
  return code.length === 6 ? [`${code.slice(0, 2)}0000`, `${code.slice(0, 4)}00`, code] : []
}

/** Cities without districts have towns in their place. */
export function regionOf({ ad_info, address_reference }: AddressResult): string[] {
  const { province, city, district } = ad_info
  const area = district === city ? address_reference?.town?.title : district
  return [province, city, area || city]
}

export const placeOf = (address: Partial<UserAddress>): AddressPlace => ({
  region: [address.provinceName, address.cityName, address.countyName].map((name) => name ?? ''),
  regionCode: address.areaCodes ?? [],
  longLatitude: address.longLatitude ?? '',
  ...splitDetail(address.detailInfo ?? ''),
})

/** Where the map begins; nothing while that is unknown. */
export function positionOf({ longLatitude }: AddressPlace) {
  const [longitude, latitude] = longLatitude.split(',').map(Number)
  return longitude && latitude ? { latitude, longitude } : undefined
}
