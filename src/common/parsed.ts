import { readJson } from '@/platform/json'
import { isObject } from '@/utils/isObject'

/** The record in a JSON text of a server; an empty one when there is none. */
export function recordIn<T extends object>(text: string | null | undefined): Partial<T> {
  try {
    const value = readJson(text || '{}')
    return isObject(value) ? (value as Partial<T>) : {}
  } catch {
    return {}
  }
}

/** The same for a list. The older services write one with gaps as a record: `{"0":…,"2":…}`. */
export function listIn<T>(text: string | null | undefined): T[] {
  try {
    const value = readJson(text || '[]')
    if (Array.isArray(value)) return value as T[]
    const isGappy = isObject(value) && Object.keys(value).every((place) => /^\d+$/.test(place))
    return isGappy ? (Object.values(value) as T[]) : []
  } catch {
    return []
  }
}
