import { log } from '@/platform/log'
type PageRequest = (
  page: number,
  limit: number,
  resolve: (records: unknown[]) => void,
  reject: (failure?: unknown) => void,
) => unknown

export interface PagingerOptions {
  /** The page's record whose fields are filled. */
  context: object
  /** Its field for the records. */
  listName: string
  /** Its field that tells that the list has ended. */
  endName?: string
  page?: number
  /** Without it the list never ends. */
  limit?: number
  request: PageRequest
}

/** Fills a page's list page by page. */
export class Paginger {
  context: Record<string, unknown>
  listName: string
  endName?: string
  page: number
  limit: number
  request: PageRequest
  isEnd = false
  /** Pages that failed; `next` asks for them again before it goes on. */
  private missed: number[] = []
  /** Counts the reloads: what was asked for before the last one belongs to a list that is gone. */
  private round = 0

  constructor({ context, listName, endName, page = 1, limit = NaN, request }: PagingerOptions) {
    this.context = context as Record<string, unknown>
    this.listName = listName
    this.endName = endName
    this.page = page
    this.limit = limit
    this.request = request
  }

  load(page?: number): Promise<void> {
    if (page) this.page = page
    return this.fetch(this.page)
  }

  reload(page?: number): Promise<void> {
    this.round++
    this.missed = []
    this.context[this.listName] = []
    return this.load(page || 1)
  }

  /** False at the end of the list. */
  next(): boolean {
    const missed = this.missed[0]
    if (missed === undefined && this.isEnd) return false
    void this.fetch(missed ?? ++this.page)
    return true
  }

  private async fetch(page: number) {
    const { round } = this
    this.missed = this.missed.filter((other) => other !== page)
    try {
      const records = await new Promise<unknown[]>((resolve, reject) => {
        // A request function may also fail by its own promise.
        void Promise.resolve(this.request(page, this.limit, resolve, reject)).catch(reject)
      })
      if (round === this.round) this.append(records)
    } catch (failure) {
      if (round !== this.round) return
      this.missed = [...this.missed, page].sort((a, b) => a - b)
      log.warn('page of a list not loaded', page, failure)
    }
  }

  private append(records: unknown[]) {
    const list = this.context[this.listName]
    if (Array.isArray(list)) this.context[this.listName] = [...list, ...records]
    else log.warn('no list to extend', this.listName)
    this.isEnd = records.length < this.limit
    if (this.endName) this.context[this.endName] = this.isEnd
  }
}
