import { computed, ref, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { frameDrawn } from '@/platform/idle'
import { onReachBottom, onShow, pageOverflows, usePage } from '@/platform/pages'
import { withoutMask } from '@/utils/api'

/** What a list reads of a page: the gateway's replies fit as they are. */
export interface ListPage<T> {
  data?: { records?: T[] | null; total?: number; pages?: number } | null
}

export type ListStatus = 'more' | 'loading' | 'noMore' | 'failed'

export interface PagedListOptions<T> {
  load: (query: { current: number; size: number }) => Promise<ListPage<T>>
  size?: number
  /** For servers that give short pages in the middle: only an empty page ends the list. */
  untilEmpty?: MaybeRefOrGetter<boolean>
  /**
   * False for a list that doesn't grow with its page: one in a sheet, or one that waits hidden behind a tab. "fill":
   * it only fills the page, and the host tells when its bottom is reached.
   */
  followPage?: boolean | 'fill'
}

/**
 * A list that the server gives page by page. Nothing is asked for before the first `refresh()` or `restart()`; after
 * that it grows when its page reaches the bottom, and until it fills the page.
 */
export function usePagedList<T>({
  load,
  size = 10,
  untilEmpty = false,
  followPage = true,
}: PagedListOptions<T>) {
  const page = usePage()
  const records = shallowRef<T[]>([])
  const status = ref<ListStatus>('more')
  /** True once an answer has come, so that "nothing there" isn't said too early. */
  const loaded = ref(false)
  let next = 1
  /** How many records came before each page's. */
  const before = [0]
  let turn = 0

  async function ask(): Promise<void> {
    const mine = ++turn
    const current = next
    status.value = 'loading'
    let reply: ListPage<T>
    try {
      // The line at the list's end tells of every further page.
      reply = await (current === 1 ? load({ current, size }) : withoutMask(() => load({ current, size })))
    } catch (failure) {
      if (mine === turn) status.value = 'failed'
      // Refusals have been shown by the call; only a fault of the client goes on.
      if (failure instanceof Error) throw failure
      return
    }
    if (mine !== turn) return
    const { records: fresh, total, pages } = reply.data ?? {}
    const got = fresh ?? []
    records.value = [...records.value.slice(0, before[current - 1]), ...got]
    before[current] = records.value.length
    loaded.value = true
    next = current + 1
    // Lists that aren't counted come with a total and a page count of 0.
    const ended = toValue(untilEmpty)
      ? !got.length
      : got.length < size || (pages && current >= pages) || (total && records.value.length >= total)
    status.value = ended ? 'noMore' : 'more'
    await fill()
  }

  /** A list that ends above the bottom of the page can't be scrolled, so nothing else would ask for more. */
  async function fill() {
    if (!followPage || status.value !== 'more' || !loaded.value) return
    // Measured when the page has been laid out anyway.
    await frameDrawn()
    if (status.value === 'more' && !pageOverflows(page)) await ask()
  }

  /** The next page, or the one that failed. */
  const more = async () => {
    if (loaded.value ? status.value !== 'loading' && status.value !== 'noMore' : status.value === 'failed')
      await ask()
  }

  /** Asks for the first page again; what is there stays until the answer comes. */
  const refresh = () => {
    next = 1
    return ask()
  }

  /** Begins an empty list, as after a change of its filter. */
  const restart = () => {
    records.value = []
    loaded.value = false
    return refresh()
  }

  /**
   * Takes out what the server no longer has. All that follows has moved up there, so the last page is asked for again:
   * the next one would leave a gap.
   */
  const remove = async (isGone: (record: T) => boolean) => {
    records.value = records.value.filter((record) => !isGone(record))
    if (status.value === 'noMore') return
    while (before[next - 1]! > records.value.length) next--
    await withoutMask(ask)
  }

  if (followPage === true) onReachBottom(more)
  if (followPage) onShow(fill)

  return {
    records,
    status,
    loaded,
    empty: computed(() => loaded.value && !records.value.length),
    more,
    refresh,
    restart,
    remove,
  }
}
