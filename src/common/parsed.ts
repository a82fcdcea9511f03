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

/** The same for a list. */
export function listIn<T>(text: string | null | undefined): T[] {
  try {
    const value = readJson(text || '[]')
    return Array.isArray(value) ? (value as T[]) : []
  } catch {
    return []
  }
}
