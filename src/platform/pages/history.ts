import { backKeyHeld, closerOfOpen, offerBackKey, onBackKeyHeld } from '../backKey'
import { isNative } from '../device'
import { closerOfModals } from '../dialogs'
import { watch } from 'vue'
import { back, canGoBack, goHome, relaunch, stack, turnBack } from './stack'
import { turnsTaken } from './turns'
import type { Page } from './types'
import { readUrl, writeUrl } from './url'

/**
 * The browser's history follows the page stack: one entry a page, one more while a sheet or dialog is open, so that
 * the back button closes it first. The hash names the front page.
 */

/** Where the lowest page's entry stands; entries below it belong to an earlier load of the site. */
let base = 0
/** Where the browser stands. */
let index = 0
let moved: (() => void) | undefined
/** The page that the address opened: below it lies what the browser showed before. */
let addressed = ''

const hashOf = (url: string) => `#${url}`
const state = () => history.state as { index?: number } | null

/** A page that the application put in the place of all others, such as the login page: back leads home. */
const isAlone = ([lowest, ...others]: Page[]) =>
  !others.length && !lowest!.meta.isQuit && lowest!.url !== addressed

function wanted() {
  const pages = stack.value
  const top = pages.length - 1 + (backKeyHeld() || isAlone(pages) ? 1 : 0)
  return {
    index: base + top,
    hash: (at: number) => hashOf(pages[Math.min(at - base, pages.length - 1)]!.url),
  }
}

/** The places of our entries among all that the browser has, by their index. */
const places: number[] = []
/** Web pages have been shown in frames, and may have left entries of their own among ours. */
let framed = false

/** An entry that is pushed stands last, and so tells how far away the others are. */
function stepByPlace(steps: number) {
  const goal = index + steps
  const place = places[goal] ?? places[goal + 1]! - 1
  history.pushState(history.state, '')
  history.go(Number.isNaN(place) ? steps - 1 : Math.min(place + 1 - history.length, -1))
}

/** A plain step could end on an entry of a frame, and so nowhere: these are passed over. */
function step(steps: number) {
  if (!steps || (framed && !window.navigation)) return stepByPlace(steps)
  const entries = window.navigation?.entries() ?? []
  const goal = entries[(window.navigation?.currentEntry?.index ?? 0) + steps]
  if (!goal) return history.go(steps)
  const { committed, finished } = window.navigation.traverseTo(goal.key)
  // Another move may take its place.
  for (const end of [committed, finished]) end?.catch(() => {})
}

/** Moves within the history; resolves when the browser has arrived. */
const travel = (steps: number) =>
  new Promise<void>((resolve) => {
    const arrived = () => {
      clearTimeout(timer)
      moved = undefined
      resolve()
    }
    const timer = setTimeout(arrived, 500)
    moved = arrived
    step(steps)
  })

let following = false

async function follow() {
  // Asked while the page that is left still has its frame.
  let leavesFrame = window.length > 0
  framed ||= leavesFrame
  if (following || !stack.value.length) return
  following = true
  try {
    for (;;) {
      const goal = wanted()
      if (index > goal.index) {
        await travel(goal.index - index)
        index = goal.index
      } else if (index < goal.index) {
        index++
        history.pushState({ index }, '', goal.hash(index))
        places[index] = history.length - 1
      } else if (location.hash === goal.hash(index)) return
      else if (leavesFrame && places[index]! < history.length - 1) {
        // The links that were followed in the frame lead nowhere any more: the next page takes the place below them.
        leavesFrame = false
        await travel(0)
      } else {
        history.replaceState({ index }, '', goal.hash(index))
        return
      }
    }
  } finally {
    following = false
  }
}

/** Takes a value out of a page's address: whoever loads the page again isn't asked again about what it has brought. */
export function dropFromAddress(page: Page, name: string) {
  const { [name]: _, ...query } = readUrl(page.url).query
  const url = writeUrl(page.route, query)
  if (addressed === page.url) addressed = url
  page.url = url
  void follow()
}

/** The back key: what is open closes first, then the page. False where it leaves the application. */
export function pressBack(times = 1): boolean {
  // What is open closes with its next drawing, so it is asked once, however far the browser has gone.
  const left = offerBackKey() ? times - 1 : times
  if (!left || turnBack()) return true
  if (!canGoBack()) return goHome()
  void back(left)
  return true
}

function onTravelled() {
  if (moved) return moved()
  const at = state()?.index
  if (at === undefined) {
    // An address typed or followed by hand.
    base = index = index + 1
    places[index] = history.length - 1
    history.replaceState({ index }, '')
    openAddress()
  } else if (at < base) {
    base = index = at
    openAddress()
  } else {
    const steps = index - at
    index = at
    if (steps > 0) pressBack(steps)
    void turnsTaken().then(follow)
  }
}

/** The page that the address names, the empty text for none. */
export const urlOfHash = () => (location.hash.startsWith('#/') ? location.hash.slice(1) : '')

function openAddress() {
  addressed = readUrl(urlOfHash()).url
  // What the former page has asked or shown above itself ends with it.
  const closers = [closerOfModals(), closerOfOpen()]
  void relaunch(urlOfHash()).then(
    () => closers.forEach((close) => close()),
    () => follow(),
  )
}

export async function followHistory() {
  base = index = state()?.index ?? 0
  if (!state()) places[index] = history.length - 1
  addressed = readUrl(urlOfHash()).url
  history.replaceState({ index }, '')
  addEventListener('popstate', onTravelled)
  addEventListener('keydown', ({ key }) => void (key === 'Escape' && offerBackKey()))
  watch(stack, follow)
  onBackKeyHeld(follow)
  if (!isNative()) return
  const { App } = await import('@capacitor/app')
  await App.addListener('backButton', () => {
    if (!pressBack()) void App.exitApp()
  })
}
