import { isObject } from './isObject'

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
