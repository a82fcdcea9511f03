import { computed, ref, shallowRef } from 'vue'
import { frameDrawn } from '@/platform/idle'
import { bottomInSight, onReachBottom, onShow, onUnanswered, pageOverflows, usePage } from '@/platform/pages'
import { inBackground, listOf, withoutMask } from '@/utils/api'
import { isObject } from '@/utils/isObject'
import { afterAbsence } from './afterAbsence'

/** What a list reads of a page: the replies of the gateway and of the routers fit as they are. */
export interface ListPage<T> {
  data?: {
    records?: T[] | null
    total?: number
    pages?: number
    /** Whether this is the last page, from servers that say so. It holds, however few records came. */
    end?: boolean
    /** The routers' names for records, total and pages. */
    list?: T[] | null
    count?: number | string | null
    pageCount?: number | string | null
  } | null
}

export type ListStatus = 'more' | 'loading' | 'noMore' | 'failed'

export interface PagedListOptions<T> {
  load: (query: { current: number; size: number }) => Promise<ListPage<T>>
  size?: number
  /** What tells the records apart: their `id`, unless it is named. Null where they have nothing of the kind. */
  key?: Extract<keyof T, string> | null
  /**
   * False for a list that doesn't grow with its page: one in a sheet, or one that waits hidden behind a tab. "fill":
   * it only fills the page, and the host tells when its bottom is reached.
   */
  followPage?: boolean | 'fill'
  /** `reload` asks for all that is there in one go: for servers that give pages of any size. */
  reloadsAtOnce?: boolean
}

/** So many pages in a row without anything new end a list, whatever the server counts. */
const patience = 3

/** So many pages are asked for at a time when a list is read again. */
const lanes = 3

/** A server that refuses to tell what follows a short page has nothing there. What got lost stays so. */
const nothing = (failure: unknown) => (isObject(failure) ? {} : Promise.reject(failure))

const sameText = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** Each record once, at its first place. Those without a key all stay. */
function eachOnce<T>(records: T[], key: string): T[] {
  const seen = new Set<string>()
  return records.filter((record) => {
    const value = (record as Record<string, unknown> | null)?.[key]
    const known = String(value)
    if (value && seen.has(known)) return false
    seen.add(known)
    return true
  })
}

function pagedList<T>({
  load,
  size = 10,
  key = 'id' as Extract<keyof T, string>,
  followPage = true,
  reloadsAtOnce = false,
}: PagedListOptions<T>) {
  const page = usePage()
  const records = shallowRef<T[]>([])
  const status = ref<ListStatus>('more')
  /** True once an answer has come, so that "nothing there" isn't said too early. */
  const loaded = ref(false)
  /** How many records the server has. A list that it doesn't count has as many as are there. */
  const total = ref(0)
  /**
   * Nothing follows. A short page without a count only looks like the last, for servers drop rows after they have cut a
   * page: such a list shows its end, and asks once more without a word.
   */
  let ended = false
  const looksWhole = () => status.value === 'noMore' && !ended
  let next = 1
  /** How many records came before each page's. */
  const before = [0]
  let turn = 0
  /** The turn whose question is open. */
  let open = 0
  /** What the list shows again when it can't be read anew, however many have tried at once. */
  let shown: ListStatus = 'more'

  async function ask(): Promise<void> {
    const mine = (open = ++turn)
    const current = next
    const page = () => load({ current, size })
    const quietly = looksWhole()
    if (!quietly) {
      status.value = 'loading'
      shown = 'more'
    }
    let reply: ListPage<T> | undefined
    try {
      // The line at the list's end tells of every further page.
      reply = await (quietly
        ? inBackground(() => page().catch(nothing))
        : current === 1
          ? page()
          : withoutMask(page))
    } catch (failure) {
      if (mine === turn) status.value = 'failed'
      // Refusals have been shown by the call; only a fault of the client goes on.
      if (failure instanceof Error) throw failure
      return
    } finally {
      if (mine === open) open = 0
    }
    if (mine !== turn) return
    // What looked like the end may not be it, and a page that can't be scrolled has no other way on.
    if (!reply) return void (status.value = 'failed')
    const former = records.value.slice(0, before[current - 1])
    records.value = put(reply, current, former)
    // At the end of a list that hasn't grown, no further scrolling would ask for more.
    if (!ended && records.value.length === former.length) return ask()
    loaded.value = true
    await fill(current === 1)
  }

  /** What came before a page, with what is new on it. */
  function put({ data }: ListPage<T>, current: number, former: T[]): T[] {
    const { end } = data ?? {}
    const pages = Number(data?.pages ?? data?.pageCount ?? 0)
    const count = Number(data?.total ?? data?.count ?? 0)
    const isCounted = Boolean(count || pages || end !== undefined)
    const got = listOf(data?.records ?? data?.list)
    // Some servers give their last page again for whatever lies beyond. Records without a key would come twice.
    const isSamePage = !isCounted && current > 1 && sameText(got, former.slice(before[current - 2]))
    const joined = isSamePage ? former : [...former, ...got]
    const whole = key ? eachOnce(joined, key) : joined
    total.value = count || whole.length
    before[current] = whole.length
    next = current + 1
    const isStale = whole.length === former.length
    // Lists that aren't counted come with a total and a page count of 0.
    const isLast = () => {
      if (count && whole.length >= count) return true
      if (pages) return current >= pages
      // Nothing new, though the pages had room for all, and for what this one repeats.
      return isStale && (!count || current * size >= count + got.length)
    }
    ended = whole.length === before[current - patience] || (end ?? isLast())
    status.value = ended || (!isCounted && got.length < size) ? 'noMore' : 'more'
    return whole
  }

  /**
   * A list that ends above the bottom of the page can't be scrolled, so nothing else would ask for more. Nor would it for
   * whoever has come to the bottom while the list was read `again`.
   */
  async function fill(again = false) {
    const mayGrow = () => loaded.value && !open && (status.value === 'more' || looksWhole())
    if (!mayGrow()) return
    // Nor would anything in a sheet where less than a page is left of the first.
    if (!followPage) return void (looksWhole() && records.value.length < size && ask())
    // Measured when the page has been laid out anyway.
    await frameDrawn()
    if (!mayGrow() || (again ? !bottomInSight(page) : pageOverflows(page))) return
    // Nobody waits for what most likely isn't there.
    if (looksWhole()) void ask()
    else await ask()
  }

  /** The next page, or the one that failed. */
  const more = async () => {
    if (!open && (loaded.value ? !ended : status.value === 'failed')) await ask()
  }

  /** Asks for the first page again; what is there stays until the answer comes. */
  const refresh = () => {
    next = 1
    ended = false
    status.value = 'loading'
    return ask()
  }

  /** The first pages, as one long page that is cut up. */
  async function firstPages(count: number): Promise<ListPage<T>[]> {
    const { data } = await load({ current: 1, size: count * size })
    const pages = data?.pages === 1 ? count : undefined
    const all = listOf(data?.records)
    return Array.from({ length: count }, (_, at) => ({
      data: { ...data, pages, records: all.slice(at * size, (at + 1) * size) },
    }))
  }

  /**
   * The first pages: one alone, by whose answer `load` may ask for the others, and those few at a time. What got lost is
   * missing; who loses one asks for no other.
   */
  async function pageByPage(count: number, isWanted: () => boolean): Promise<(ListPage<T> | undefined)[]> {
    const replies = Array.from<ListPage<T> | undefined>({ length: count })
    let asked = 0
    async function lane(end: number) {
      while (asked < end && isWanted()) {
        const at = asked++
        replies[at] = await withoutMask(() => load({ current: at + 1, size }))
      }
    }
    const first = await Promise.allSettled([lane(1)])
    const others = await Promise.allSettled(Array.from({ length: lanes }, () => lane(count)))
    for (const outcome of [...first, ...others])
      if (outcome.status === 'rejected' && outcome.reason instanceof Error) throw outcome.reason
    return replies
  }

  /**
   * Asks again for every page that is there, so that the user keeps their place. A record that hasn't changed stays the
   * same, and isn't drawn anew; a page that fails stays as it was.
   */
  async function reload(): Promise<void> {
    if (!loaded.value || next === 1) return refresh()
    const mine = (open = ++turn)
    const former = { ended, records: records.value, before: [...before] }
    if (status.value !== 'loading') shown = status.value
    status.value = 'loading'
    let count = next - 1
    // The question that found the end.
    while (count > 1 && before[count] === before[count - 1]) count--
    let replies: (ListPage<T> | undefined)[]
    try {
      replies = await (reloadsAtOnce
        ? withoutMask(() => firstPages(count))
        : pageByPage(count, () => mine === turn))
    } catch (failure) {
      if (failure instanceof Error) {
        if (mine === turn) status.value = shown
        throw failure
      }
      replies = []
    } finally {
      if (mine === open) open = 0
    }
    if (mine !== turn) return
    if (!replies.some(Boolean)) {
      status.value = shown
      return fill(true)
    }
    const nameOf = (record: T) => (key && record?.[key] ? String(record[key]) : JSON.stringify(record))
    const come = new Set(
      replies.flatMap((reply) => listOf(reply?.data?.records ?? reply?.data?.list).map(nameOf)),
    )
    let fresh: T[] = []
    for (const [at, reply] of replies.entries()) {
      if (reply) {
        fresh = put(reply, at + 1, fresh)
        if (ended) break
      } else {
        // Newer ones may have moved some of the page before onto it.
        const upToHere = former.records.slice(0, former.before[at + 1])
        const stays = upToHere.filter((record) => !come.has(nameOf(record))).slice(-size)
        for (const record of stays) come.add(nameOf(record))
        fresh = [...fresh, ...stays]
        before[at + 1] = fresh.length
        next = at + 2
        status.value = 'more'
      }
    }
    // What has ended before and hasn't grown needn't be asked for its end again.
    if (former.ended && looksWhole() && fresh.length <= former.records.length) ended = true
    const known = new Map(records.value.map((record) => [JSON.stringify(record), record]))
    records.value = fresh.map((record) => known.get(JSON.stringify(record)) ?? record)
    await fill(true)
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
    if (ended && !open) return
    while (before[next - 1]! > records.value.length) next--
    await withoutMask(ask)
  }

  if (followPage === true) onReachBottom(more)
  if (followPage) onShow(() => fill())
  // Unless the page itself has just begun to.
  const renew = async () => {
    if (loaded.value && status.value !== 'loading') await reload()
  }
  afterAbsence(renew)
  onUnanswered(() => inBackground(renew))

  return {
    records,
    status,
    loaded,
    total,
    empty: computed(() => loaded.value && !records.value.length),
    more,
    refresh,
    reload,
    restart,
    remove,
  }
}

export type PagedList<T> = ReturnType<typeof pagedList<T>>

/**
 * A list that the server gives page by page. Nothing is asked for before the first `refresh()` or `restart()`; after
 * that it grows when its page reaches the bottom, and until it fills the page.
 *
 * Each record stands there once, however the pages overlap. A list that the server counts goes on until it holds as
 * many, any other until a page brings nothing new. Records that declare no `id` need a `key`.
 */
export const usePagedList: {
  <T extends { id?: unknown }>(options: PagedListOptions<T>): PagedList<T>
  <T>(options: PagedListOptions<T> & Required<Pick<PagedListOptions<T>, 'key'>>): PagedList<T>
} = pagedList
