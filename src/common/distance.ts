/**
 * Works out the great-circle distance by the haversine formula, from degrees given as numbers or
 * texts.
 */
type Degrees = number | string

/** The distance between two positions in kilometres. */
export function getDistance(
  latitude1: Degrees,
  longitude1: Degrees,
  latitude2: Degrees,
  longitude2: Degrees,
) {
  const radians = (degrees: Degrees) => (Number(degrees) * Math.PI) / 180
  const [from, to] = [radians(latitude1), radians(latitude2)]
  const across = radians(longitude1) - radians(longitude2)
  const chord = Math.sin((from - to) / 2) ** 2 + Math.cos(from) * Math.cos(to) * Math.sin(across / 2) ** 2
  // Rounding may lift the root just above 1 for opposite points, where asin would give NaN.
  return 2 * Math.asin(Math.min(1, Math.sqrt(chord))) * 6378.137
}
