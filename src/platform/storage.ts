import { log } from './log'

/** What a full store has no room for, as texts by key: it lasts for the run. */
const held = new Map<string, string>()

/** How the keys of what this tab alone keeps begin in its own store. */
const ofTab = 'tab.'

/**
 * The phone's key-value store: one JSON text a key, read and written at once. A key that was never written reads as
 * the empty text, and so does one whose text no longer parses.
 */
export function getStorage<T = unknown>(key: string): T | '' {
  const text = held.get(key) ?? sessionStorage.getItem(ofTab + key) ?? localStorage.getItem(key)
  if (text === null) return ''
  try {
    return JSON.parse(text) as T
  } catch {
    return ''
  }
}

/** Writes a text into the store. False when there is no room for it. */
function write(key: string, text: string): boolean {
  try {
    localStorage.setItem(key, text)
  } catch {
    return false
  }
  held.delete(key)
  return true
}

/** What doesn't fit into a full store is held for the run; the next one finds the former value. */
export function setStorage(key: string, value: unknown) {
  if (value === undefined) return removeStorage(key)
  sessionStorage.removeItem(ofTab + key)
  const text = JSON.stringify(value)
  if (write(key, text)) return
  held.set(key, text)
  log.warn('storage full, held for this run:', key)
}

/**
 * For what belongs to another user than before: the former value must not pass for this one, not even in the next run
 * after a full store.
 */
export function replaceStorage(key: string, value: unknown) {
  removeStorage(key)
  setStorage(key, value)
}

/**
 * For what one page hands to the next, and finds again after a reload: another tab may be in the middle of another
 * purchase. `getStorage` reads it, and nothing former passes for it.
 */
export function storeForTab(key: string, value: unknown) {
  removeStorage(key)
  try {
    sessionStorage.setItem(ofTab + key, JSON.stringify(value))
  } catch {
    setStorage(key, value)
  }
}

export function removeStorage(key: string) {
  held.delete(key)
  sessionStorage.removeItem(ofTab + key)
  localStorage.removeItem(key)
  // There may be room now.
  for (const [other, text] of held) write(other, text)
}

const keysOfTab = () =>
  Object.keys(sessionStorage).flatMap((key) => (key.startsWith(ofTab) ? key.slice(ofTab.length) : []))
export const storedKeys = () => [...new Set([...Object.keys(localStorage), ...held.keys(), ...keysOfTab()])]

/** Forgets what pages of this tab have handed on. */
export function clearForTab() {
  for (const key of keysOfTab()) sessionStorage.removeItem(ofTab + key)
}

export function clearStorage() {
  held.clear()
  clearForTab()
  localStorage.clear()
}

/** Runs when another tab has written or removed a key. */
export const onStoredElsewhere = (key: string, hook: () => void) =>
  addEventListener('storage', (event) => (event.key === key || event.key === null) && hook())

/** What belongs to the addresses that one tab has been at: it lasts for as long as they do. */
export function keepForTab(key: string, text: string) {
  try {
    sessionStorage.setItem(key, text)
  } catch {
    // A full store: the former text must not pass for this one.
    sessionStorage.removeItem(key)
  }
}
export const keptForTab = (key: string) => sessionStorage.getItem(key) ?? ''
