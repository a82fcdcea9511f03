/** The first record of each key; records without one are dropped. */
export function reduceArr<T extends object>(list: T[], key: Extract<keyof T, string> | 'id' = 'id'): T[] {
  const seen = new Set<string>()
  return list.filter((record) => {
    const value = (record as Record<string, unknown>)[key]
    const text = String(value)
    if (!value || seen.has(text)) return false
    seen.add(text)
    return true
  })
}
