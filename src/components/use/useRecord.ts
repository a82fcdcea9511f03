import { ref, shallowRef, type Ref } from 'vue'
import { keepCause } from '@/platform/cause'
import { withoutMask } from '@/utils/api'
import { isObject } from '@/utils/isObject'
import { saysGone } from '@/utils/saysGone'

export type RecordStatus = 'loading' | 'failed' | 'none' | 'there'

/** What `LoadState` reads: a record, and what has become of it. */
export interface RecordState<T> {
  record: Ref<T | undefined>
  status: Ref<RecordStatus>
  /** There is none by a refusal's words alone: whoever doubts it may ask again. */
  doubtful?: Ref<boolean>
  reload: () => unknown
}

/** What a call brings: the gateway's replies fit as they are. */
type ReplyOf<T> = { data?: T } | null | undefined
type Reply = ReplyOf<unknown>
type RecordOf<R> = R extends { data?: infer T } ? NonNullable<T> : never

const isNothing = (data: unknown) =>
  data === undefined ||
  data === null ||
  data === '' ||
  (typeof data === 'object' && !Object.keys(data).length)

/** Some servers send a page of a list where the list itself belongs. */
const inPage = (data: unknown) =>
  isObject(data) && Array.isArray(data.records) && 'total' in data ? data.records : data

export interface RecordOptions<T> {
  /** Gets each record that has come. */
  use?: (record: T) => unknown
  /** The server refuses to tell of what it no longer has, and says so. */
  mayBeGone?: boolean
  /** A page of a list is wanted, with its figures, and not the list alone. */
  isPage?: boolean
  /** The call brings a text or a figure. Otherwise such an answer isn't what was asked for, and counts as lost. */
  plain?: boolean
}

interface FollowedRecord<T> extends RecordState<T> {
  reload: () => Promise<void>
  restart: () => Promise<void>
}

/**
 * One record of a page, or a short list that comes whole; a reply without data says that there is none. Nothing is asked
 * for before the first `reload()`.
 */
export function useRecord<R extends ReplyOf<object | null>>(
  load: () => Promise<R>,
  options?: RecordOptions<RecordOf<R>> & { plain?: false },
): FollowedRecord<RecordOf<R>>
export function useRecord<R extends Reply>(
  load: () => Promise<R>,
  options: RecordOptions<RecordOf<R>> & { plain: true },
): FollowedRecord<RecordOf<R>>
export function useRecord<R extends Reply>(
  load: () => Promise<R>,
  { use, mayBeGone = false, isPage = false, plain = false }: RecordOptions<RecordOf<R>> = {},
) {
  const record = shallowRef<RecordOf<R>>()
  const status = ref<RecordStatus>('loading')
  const doubtful = ref(false)
  let turn = 0
  let newest = Promise.resolve()
  const followed = () => keepCause(() => newest)

  /**
   * Asks again. What is there stays until the answer comes, and also when none comes. Only the newest answer counts: whoever
   * has asked before gets that, too.
   */
  const reload = () => (newest = ask(++turn))

  async function ask(mine: number): Promise<void> {
    if (status.value === 'failed' || doubtful.value) status.value = 'loading'
    doubtful.value = false
    let reply: R
    try {
      // The page shows in its own way that something is coming.
      reply = await withoutMask(load)
    } catch (failure) {
      if (mine === turn && status.value === 'loading') {
        doubtful.value = mayBeGone && saysGone(failure)
        status.value = doubtful.value ? 'none' : 'failed'
      }
      // Refusals have been shown by the call; only a fault of the client goes on.
      if (failure instanceof Error) throw failure
      return mine === turn ? undefined : followed()
    }
    if (mine !== turn) return followed()
    const sent = isPage ? reply?.data : inPage(reply?.data)
    const found = isNothing(sent) ? undefined : (sent as RecordOf<R>)
    if (found !== undefined && !plain && typeof found !== 'object') {
      if (status.value === 'loading') status.value = 'failed'
      return
    }
    record.value = found
    status.value = found === undefined ? 'none' : 'there'
    if (found !== undefined) await use?.(found)
  }

  /** Asks for another record: the former one goes at once. */
  const restart = () => {
    record.value = undefined
    status.value = 'loading'
    return reload()
  }

  return { record, status, doubtful, reload, restart }
}
