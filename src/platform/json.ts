/** A text or a number. */
const token = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g

/** True for an integer that a number holds to its last digit. */
const fits = (digits: string) => Number.isSafeInteger(Number(digits))

/** What servers write wrongly leaves one of these in the text. */
const slips = /[[,]\s*null\b|"0"\s*:/

type Parts = Record<string, unknown>

/** Keys that are whole numbers come first and in order, whatever the text had. */
function isPlaced(record: Parts) {
  let place = 0
  for (const key in record) if (key !== String(place++)) return false
  return place > 0
}

/** The value with its lists as lists, and without the holes in them. What is right stays the same object. */
function mended(value: unknown, keepsNull: boolean): unknown {
  if (typeof value !== 'object' || !value) return value
  const parts = value as Parts
  for (const key in parts) {
    const part = parts[key]
    const better = mended(part, keepsNull)
    if (better !== part) parts[key] = better
  }
  const list = Array.isArray(value)
    ? (value as unknown[])
    : isPlaced(parts)
      ? Object.values(parts)
      : undefined
  if (!list) return value
  return keepsNull || !list.includes(null) ? list : list.filter((entry) => entry !== null)
}

export interface JsonTraits {
  /** Which of the long integers are numbers: ids of up to 19 digits come as bare integers. */
  asNumber?: (digits: string) => boolean
  /** A `null` in a list says something, or holds the place of its entry. */
  keepsNull?: boolean
}

/**
 * Reads a server's JSON. Long integers that `asNumber` refuses arrive as texts, with every digit. A record whose keys
 * are 0, 1 and so on is a list, and what is `null` in a list is no entry.
 */
export function readJson(text: string, { asNumber = fits, keepsNull = false }: JsonTraits = {}): unknown {
  const exact = /[:[,]\s*-?\d{15}/.test(text)
    ? text.replace(token, (part) => (/^-?\d{15,}$/.test(part) && !asNumber(part) ? `"${part}"` : part))
    : text
  const value: unknown = JSON.parse(exact)
  return slips.test(text) ? mended(value, keepsNull) : value
}
