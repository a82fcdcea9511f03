export interface Position {
  latitude: number | string
  longitude: number | string
}

/** Where a place lies; nothing for one that lacks a coordinate. */
export const positionOf = (place: Partial<Position> | '' | null | undefined): Position | undefined =>
  place && place.latitude && place.longitude
    ? { latitude: place.latitude, longitude: place.longitude }
    : undefined

/** Positions come as numbers or as texts. */
export const samePosition = (a?: Position, b?: Position) =>
  String(a?.latitude) === String(b?.latitude) && String(a?.longitude) === String(b?.longitude)
