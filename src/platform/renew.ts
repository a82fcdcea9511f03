import { backKeyHeld } from './backKey'
import { hasLostImport } from './codeFiles'
import { showModal } from './dialogs'
import { stack } from './pages/stack'
import { isComing } from './pages/turns'
import { isAnythingHeard } from './sound'
import { texts } from './texts'

/**
 * Whether the browser is new enough, and the client's style sheet has come. Nothing could be used without them: then the
 * document's own word stays, which says what to do.
 */
export function canStart(): boolean {
  const can =
    'at' in Array.prototype && getComputedStyle(document.documentElement).getPropertyValue('--rpx') !== ''
  if (!can) document.querySelector('.start-lost')?.classList.add('now')
  return can
}

/** The file that this build begins with: each build has another. */
const entry = document.querySelector('script[type=module][src]')?.getAttribute('src')

const key = 'renewed'
/** The builds that this tab has started anew. What is still missing then is missing for good, and no start helps. */
const renewed = () => sessionStorage.getItem(key) ?? ''

type Build = 'same' | 'other' | undefined

async function askSite(): Promise<Build> {
  const site = await fetch(location.pathname, { cache: 'no-store' }).then(
    (reply) => (reply.ok ? reply.text() : ''),
    () => '',
  )
  if (!entry || !site.includes('id="app"')) return undefined
  return site.includes(entry) ? 'same' : 'other'
}

let asking: Promise<Build> | undefined

/**
 * Whether the site still has the build that runs here; nothing if it doesn't answer. Another build may have taken this
 * one's files away. Much gets lost at once: one question is enough for all.
 */
const siteNow = () => (asking ??= askSite().finally(() => (asking = undefined)))

// Also what is typed and taken back: the user is busy there. Some fields lie over all pages.
addEventListener(
  'input',
  ({ target }) =>
    target instanceof Element && (target.closest('.page') ?? target).toggleAttribute('data-typed', true),
  true,
)

let keepsWords = () => false
/** Tells whether something is kept that was typed on a page that may be closed by now. */
export const askForWords = (ask: typeof keepsWords) => void (keepsWords = ask)

/**
 * Tabs are drawn again as they were, but for what is open, ticked or playing there, and for the page that a tap there has
 * asked for. All other pages hold what the user has done.
 */
const losesNothing = () =>
  !isComing() &&
  !keepsWords() &&
  !backKeyHeld() &&
  !isAnythingHeard() &&
  !document.querySelector('[data-typed], [aria-checked=true]') &&
  stack.value.every(({ meta, failure }) => meta.isTabBar || failure.value === 'loading')

function restart() {
  sessionStorage.setItem(key, `${renewed()} ${entry}`)
  location.reload()
}

/** What the user has asked for in vain. */
const missed = new Set<string>()

/**
 * For code that got lost. Where the site has been built anew it is gone for good, as is an import that has failed, and
 * only a new start helps: that comes without a question where the user loses nothing by it. Elsewhere they are offered it
 * if they have `asked` for that code; so they are when it fails once more though the site answers.
 */
export async function renewIfLost(asked?: string): Promise<void> {
  const isFree = () => losesNothing() && !renewed().includes(String(entry))
  if (!asked && !isFree()) return
  const site = await siteNow()
  if (!site) return
  const isGone = site === 'other' || hasLostImport()
  if (isGone && isFree()) return restart()
  if (!asked) return
  if (isGone || missed.has(asked)) {
    const { confirm } = await showModal({ content: texts.startAgain, confirmText: texts.restart, once: true })
    if (confirm) restart()
  }
  missed.add(asked)
}

/** Begins a new run at once, at the same address or at another page: nothing of this one may go on. */
export function startAgain(url?: string) {
  if (url) history.replaceState(history.state, '', `#${url}`)
  location.reload()
}
