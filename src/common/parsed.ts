import { readJson } from '@/platform/json'
import { isObject } from '@/utils/isObject'

const isPlace = (key: string) => /^\d+$/.test(key)

/**
 * The list that a server was asked for. Some send an object where a list belongs: one with places for keys holds the
 * entries all the same, and so does a page of them; any other means that there are none.
 */
export function listOf<T>(sent: readonly T[] | null | undefined): T[] {
  if (Array.isArray(sent)) return sent as T[]
  const given: unknown = sent
  if (isObject(given) && Array.isArray(given.records)) return given.records as T[]
  return isObject(given) && Object.keys(given).every(isPlace) ? (Object.values(given) as T[]) : []
}

/** How many records the list has that a page is of. Some servers count 0 beside those that they send. */
export const countOf = (page: { total?: unknown; records?: readonly unknown[] | null } | null | undefined) =>
  Number(page?.total) || listOf(page?.records).length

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
    return listOf<T>(readJson(text || '[]') as T[])
  } catch {
    return []
  }
}
