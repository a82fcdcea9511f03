/** A text or a number. */
const token = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g

/** True for an integer that a number holds to its last digit. */
const fits = (digits: string) => Number.isSafeInteger(Number(digits))

/**
 * Reads a server's JSON. Ids of up to 19 digits come as bare integers; those that `asNumber` refuses arrive as texts,
 * with every digit.
 */
export function readJson(text: string, asNumber: (digits: string) => boolean = fits): unknown {
  const exact = /[:[,]\s*-?\d{15}/.test(text)
    ? text.replace(token, (part) => (/^-?\d{15,}$/.test(part) && !asNumber(part) ? `"${part}"` : part))
    : text
  return JSON.parse(exact)
}
