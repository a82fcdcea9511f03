import { shallowRef } from 'vue'
import { holdBackKey } from '../backKey'
import type { OpenedPage } from './types'

/** How a page comes: above the front page, in its place, in the place of all pages, or as a tab. */
export type Way = 'push' | 'replace' | 'relaunch' | 'switchTab'

/** A page that was asked for and whose code isn't there yet. */
export interface Coming {
  way: Way
  url: string
  /** Aborted when the page needn't come any more. */
  control: AbortController
}

/** The pages on their way, in the order in which they were asked for. */
let coming: Coming[] = []

let turn: Promise<unknown> = Promise.resolve()

/** The page asked for last, as long as it doesn't stand and no other change follows it. */
let latest: { way: Way; url: string; page: Promise<OpenedPage> } | undefined

/** Changes of the stack take turns: one begins when the one before it stands. */
export function inTurn<T>(change: () => Promise<T>): Promise<T> {
  latest = undefined
  const result = turn.then(change)
  turn = result.catch(() => {})
  return result
}

/** Resolves when the changes asked for so far stand. */
export const turnsTaken = () => turn

export const isComing = () => coming.length > 0

/** From here on the page stands up, whatever else is wanted. */
export const hasCome = (page: Coming) => void (coming = coming.filter((other) => other !== page))

function giveUp(page: Coming) {
  hasCome(page)
  latest = undefined
  page.control.abort()
}

/** A text, as of a call that failed: nobody need be told. */
const givenUp = ({ way }: Coming) => `${way}:fail given up`

/** Fails if the page has been given up. */
export function checkWanted(page: Coming) {
  if (page.control.signal.aborted) throw givenUp(page)
}

/** Gives up what is on its way, because something else is wanted. Gives the way in which the next page was coming. */
export function giveUpComing(): Way | undefined {
  const next = coming[0]?.way
  coming.forEach(giveUp)
  return next
}

const startsAnew = (way?: Way) => way === 'relaunch' || way === 'switchTab'

/**
 * Gives up the pages on their way that going back so many steps would close again, and gives the number of steps that
 * took. `standing`: how many pages stand.
 */
export function giveUpAbove(steps: number, standing: number): number {
  let taken = 0
  for (let last = coming.at(-1); last && taken < steps; last = coming.at(-1)) {
    const pages =
      (startsAnew(coming[0]!.way) ? 1 : standing) + coming.filter(({ way }) => way === 'push').length
    if (last.way === 'push') taken++
    // The page that it was to replace is closed in its stead, unless that is the last one.
    else if (last.way !== 'replace' || pages < 2) break
    giveUp(last)
  }
  return taken
}

/**
 * Opens a page in its turn. The same change asked for again while the page is on its way, by a second tap on its link
 * or by several calls that all lead to the login page, doesn't open it twice.
 */
export function openInTurn(
  way: Way,
  url: string,
  open: (page: Coming) => Promise<OpenedPage>,
): Promise<OpenedPage> {
  if (latest?.way === way && latest.url === url) return latest.page
  // These would close what comes before them.
  if (startsAnew(way)) giveUpComing()
  const asked: Coming = { way, url, control: new AbortController() }
  const page = inTurn(async () => {
    checkWanted(asked)
    return open(asked)
  })
  coming = [...coming, asked]
  latest = { way, url, page }
  const settled = () => {
    hasCome(asked)
    if (latest?.page === page) latest = undefined
  }
  page.then(settled, settled)
  return page
}

/** Fails when the page is given up. */
export const aborted = (page: Coming) =>
  new Promise<never>((_, reject) =>
    page.control.signal.addEventListener('abort', () => reject(givenUp(page))),
  )

/** A page is on its way for so long that the phone shows it. */
export const isSlow = shallowRef(false)

/**
 * Shows after a moment that a page is on its way, until the returned function is called. From then on the back key
 * means that page; the first page of all has nothing to go back to, and a little more time.
 */
export function showWait(onBack?: () => unknown): () => void {
  let release = () => {}
  const show = () => {
    isSlow.value = true
    if (onBack) release = holdBackKey(() => void onBack())
  }
  const timer = setTimeout(show, onBack ? 200 : 1000)
  return () => {
    clearTimeout(timer)
    isSlow.value = false
    release()
  }
}
