/** A text or a number. */
const token = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g

/** True for an integer that a number holds to its last digit. */
const fits = (digits: string) => Number.isSafeInteger(Number(digits))

/** What servers write wrongly leaves one of these in the text. */
const slips = /[[,]\s*null\b|"0"\s*:|"records"\s*:/

type Parts = Record<string, unknown>

/** Keys that are whole numbers come first and in order, whatever the text had. */
function isPlaced(record: Parts) {
  let place = 0
  for (const key in record) if (key !== String(place++)) return false
  return place > 0
}

const isPage = ({ records, total }: Parts) => Array.isArray(records) && total !== undefined

/**
 * The value with its lists as lists, and without the holes in them. What is right stays the same object. A reply and its
 * data may be a page of a list; a record's field, which is deeper than that, may not.
 */
function mended(value: unknown, traits: JsonTraits, depth = 0): unknown {
  if (typeof value !== 'object' || !value) return value
  const parts = value as Parts
  const isList = Array.isArray(value)
  for (const key in parts) {
    const part = parts[key]
    const better = mended(part, traits, isList ? 1 : depth + 1)
    if (better !== part) parts[key] = better
  }
  if (!isList && depth > 1 && !traits.keepsPages && isPage(parts)) return parts.records
  const list = isList ? (value as unknown[]) : isPlaced(parts) ? Object.values(parts) : undefined
  if (!list) return value
  return traits.keepsNull || !list.includes(null) ? list : list.filter((entry) => entry !== null)
}

export interface JsonTraits {
  /** Which of the long integers are numbers: ids of up to 19 digits come as bare integers. */
  asNumber?: (digits: string) => boolean
  /** A `null` in a list says something, or holds the place of its entry. */
  keepsNull?: boolean
  /** A record's field holds one page of a list, of which there are more. */
  keepsPages?: boolean
}

/**
 * Reads a server's JSON. Long integers that `asNumber` refuses arrive as texts, with every digit. A record whose keys
 * are 0, 1 and so on is a list, as is a page of one in a record's field, and what is `null` in a list is no entry.
 */
export function readJson(text: string, traits: JsonTraits = {}): unknown {
  const { asNumber = fits } = traits
  const exact = /[:[,]\s*-?\d{15}/.test(text)
    ? text.replace(token, (part) => (/^-?\d{15,}$/.test(part) && !asNumber(part) ? `"${part}"` : part))
    : text
  const value: unknown = JSON.parse(exact)
  return slips.test(text) ? mended(value, traits) : value
}
