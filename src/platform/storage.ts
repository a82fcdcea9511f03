/**
 * The phone's key-value store: one JSON text a key, read and written at once. A key that was never written reads as
 * the empty text, and so does one whose text no longer parses.
 */
export function getStorage<T = unknown>(key: string): T | '' {
  const text = localStorage.getItem(key)
  if (text === null) return ''
  try {
    return JSON.parse(text) as T
  } catch {
    return ''
  }
}

/** When the store is full, the key is left empty: a former value must not pass for this one. */
export function setStorage(key: string, value: unknown) {
  if (value === undefined) return localStorage.removeItem(key)
  try {
    localStorage.setItem(key, JSON.stringify(value))
  } catch {
    localStorage.removeItem(key)
    console.warn('storage full, not kept:', key)
  }
}

export const removeStorage = (key: string) => localStorage.removeItem(key)

export const clearStorage = () => localStorage.clear()
