import { log } from './log'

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

/** What doesn't fit into a full store leaves the former value as it was. */
export function setStorage(key: string, value: unknown) {
  if (value === undefined) return localStorage.removeItem(key)
  try {
    localStorage.setItem(key, JSON.stringify(value))
  } catch {
    log.warn('storage full, not kept:', key)
  }
}

/**
 * For what one page hands to the next, and for what belongs to another user than before: when the store is full, the
 * key is left empty, since the former value must not pass for this one.
 */
export function replaceStorage(key: string, value: unknown) {
  localStorage.removeItem(key)
  setStorage(key, value)
}

export const removeStorage = (key: string) => localStorage.removeItem(key)

export const storedKeys = () => Object.keys(localStorage)

export const clearStorage = () => localStorage.clear()
