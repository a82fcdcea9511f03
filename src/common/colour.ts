/** Red, green and blue of a colour text, from 0 to 255; an empty list for a name other than white. */
export function channelsOf(colour: string): number[] {
  if (/^white$/i.test(colour)) return [255, 255, 255]
  if (/^rgba?\(/i.test(colour)) return (colour.match(/[\d.]+/g) ?? []).map(Number)
  const digits = /^#([\da-f]{3}|[\da-f]{6})$/i.exec(colour)?.[1] ?? ''
  const parts = digits.match(digits.length === 3 ? /./g : /../g) ?? []
  return parts.map((part) => parseInt(part.length === 1 ? part + part : part, 16))
}

/** How light a colour may be for white on it, and for itself on white: a contrast of 3. */
const lightest = 0.3
/** How light texts may be on a tinted or grey ground: a contrast of 4.5. */
const lightestInk = 0.14

/** The tenant's colour as it is, or as dark as it must be; it keeps its hue. */
function darkened(colour: string, limit: number): string {
  const [red = 0, green = 0, blue = 0] = channelsOf(colour)
  const light = 0.2126 * (red / 255) ** 2.2 + 0.7152 * (green / 255) ** 2.2 + 0.0722 * (blue / 255) ** 2.2
  if (light < limit) return colour
  const part = (limit / light) ** (1 / 2.2)
  return `rgb(${[red, green, blue].map((channel) => Math.round(channel * part)).join()})`
}

/** Lighter themes, as yellow ones, swallow white text, and are swallowed by white themselves. */
export const besideWhite = (colour: string) => darkened(colour, lightest)

/** The theme's colour for texts, where the plain one is hard to read. */
export const inkOf = (colour: string) => darkened(colour, lightestInk)
