import { listOf } from '@/utils/api'
import { usePagedList } from './usePagedList'

/** A list that the server gives whole, however long it is. It is drawn piece by piece as the page is scrolled. */
export function useWholeList<T>(ask: () => Promise<T[] | null | undefined>) {
  let whole: Promise<T[] | null | undefined>
  return usePagedList<T>({
    key: null,
    size: 50,
    load: async ({ current, size }) => {
      if (current === 1) whole = ask()
      const all = listOf(await whole)
      const end = current * size
      return { data: { records: all.slice(end - size, end), end: end >= all.length } }
    },
  })
}
