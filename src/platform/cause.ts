import { watch } from 'vue'
import { onForeground } from './device'
import { frontPage, runHooks, stack } from './pages/stack'
import type { Page } from './pages/types'

/** What set off a piece of work. */
export interface Cause {
  /** The page that stood in front. */
  page: Page | undefined
  /** The user asked for it by a tap, a key or a choice; everything else the client does by itself. */
  tapped: boolean
  /** When the user's last tap before it was, in ms. */
  at: number
  /** Who was signed in: what this work notes is theirs, whoever is there by then. Missing for a guest. */
  user?: string
  /** What its calls keep from the user: the loading mask, the message that they failed. */
  withoutMask?: boolean
  withoutMessage?: boolean
  /** The phone has been taken up again: the page reads anew what stands on it. */
  takenUp?: boolean
}

/**
 * The cause of what runs right now. It holds for the handlers of a tap with all that they await within the same turn
 * of the browser, and returns with the reply of each server call.
 */
let running: Cause | undefined

let whose: () => string | undefined = () => undefined
/** Tells who is signed in. */
export const askWhose = (ask: typeof whose) => void (whose = ask)

function begin(cause: Cause) {
  running = cause
  setTimeout(() => {
    if (running === cause) running = undefined
  })
}

/** Work that comes back from elsewhere, from a timer or with code that had to load, is the last tap's for so long, ms. */
const lasting = 2000
let tap: { page: Page | undefined; at: number } | undefined

/** Somebody has signed in or out: the work that had them do so goes on for whoever is there now. */
export function passOn() {
  if (running) begin({ ...running, user: whose() })
}

for (const kind of ['click', 'keydown', 'change'])
  addEventListener(
    kind,
    () => {
      tap = { page: frontPage(), at: Date.now() }
      begin({ ...tap, tapped: true, user: whose() })
    },
    true,
  )

let takenUp = false

// What a page does when it comes to the front is its own affair, though a tap has brought it there.
const forget = () => (running = undefined)
watch(stack, forget, { flush: 'sync' })
onForeground(
  () => {
    forget()
    tap = undefined
    takenUp = true
    setTimeout(() => (takenUp = false))
  },
  () => {},
)

export function currentCause(): Cause {
  if (running) return running
  const page = frontPage()
  const at = tap?.at ?? 0
  return { page, tapped: tap?.page === page && Date.now() - at < lasting, at, user: whose(), takenUp }
}

/** Whether the page that stood in front when the work began still does. Start-up's work belongs to none. */
export const stillInFront = ({ page }: Cause) => !page || page === frontPage()

/**
 * Something that the user asked for on a page has been changed. Whoever has left that page meanwhile may have found the
 * next one as it was before: it is told as if it had just come to the front.
 */
export function changed({ page, tapped }: Cause) {
  if (tapped && page && frontPage() !== page) changedElsewhere()
}

/** The same for what has been changed without an answer to a call of this client's. */
export function changedElsewhere() {
  const front = frontPage()
  if (!front?.shown) return
  // Whoever made the change notes it first.
  setTimeout(() => {
    if (front === frontPage() && front.shown) runHooks(front, 'show')
  })
}

let inDoubt: Page | undefined

/** The same for a page where the user still is, when nobody knows whether that has been done. It hears of it once. */
export function maybeChanged({ page, tapped }: Cause) {
  if (!tapped || !page || inDoubt === page) return
  inDoubt = page
  setTimeout(() => {
    inDoubt = undefined
    // Also behind another app, or on a locked phone: that is what most answers get lost by.
    if (page === frontPage()) runHooks(page, 'unanswered')
  })
}

/**
 * Awaits what comes from outside, so that the work goes on with the cause that it began with. The answer belongs to whoever
 * is signed in when it is asked for.
 */
export async function keepCause<T>(outside: () => Promise<T>): Promise<T> {
  const cause = { ...currentCause(), user: whose() }
  try {
    return await outside()
  } finally {
    begin(cause)
  }
}

/** Does a piece of work with another cause than the work around it. */
export async function withCause<T>(changes: Partial<Cause>, work: () => Promise<T>): Promise<T> {
  const around = currentCause()
  begin({ ...around, ...changes })
  let result: Promise<T>
  try {
    result = work()
  } finally {
    begin(around)
  }
  try {
    return await result
  } finally {
    begin(around)
  }
}
