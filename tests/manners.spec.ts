/*
 * Opens the listed pages one after another against servers that answer wrongly, and fails when one
 * doesn't open, throws or shows its failure. The pages are grouped by user and profile, and one
 * test per manner and group walks its pages within a single browser page. `watchCalls` has to be
 * installed before the first load, because `openBare` asks the `isQuiet` it leaves on the window.
 * What went wrong is gathered by route and compared at the end, so one bad page doesn't hide the
 * rest.
 */
import type { Manner } from '../sandbox/manners.ts'
import { expect, test } from './kit.ts'
import { pages } from './pages.ts'

test.use({ trace: 'off' })

/** Counts what is asked, to tell when a page has all that it wants. */
function watchCalls() {
  // The real `fetch` is kept before it is replaced, or the wrapper would call itself.
  const { fetch } = window
  let open = 0
  let last = 0
  window.fetch = async (...asked) => {
    open++
    try {
      return await fetch(...asked)
    } finally {
      open--
      last = performance.now()
    }
  }
  // A gap of 40 ms after the last answer leaves room for a call that follows from it.
  Object.assign(window, { isQuiet: () => !open && performance.now() - last > 40 })
}

/** Opens a page beneath which there is none, and says what became of it. */
async function openBare(url: string) {
  const { halvenne, isQuiet } = window as unknown as {
    halvenne: { relaunch: (url: string) => Promise<unknown> }
    isQuiet: () => boolean
  }
  const pause = (ms: number) => new Promise((done) => setTimeout(done, ms))
  // Whichever comes first counts: an empty list for success, the reason of a refusal, or a
  // complaint after ten seconds.
  const outcome = await Promise.race([
    halvenne.relaunch(url).then(
      () => [],
      (reason: unknown) => [`it doesn't open: ${String(reason)}`],
    ),
    pause(10_000).then(() => ["it doesn't open"]),
  ])
  const end = performance.now() + 5000
  // The pause comes first, so a page has time to begin its calls. After five seconds the wait ends
  // even when it isn't quiet.
  do await pause(40)
  while (!isQuiet() && performance.now() < end)
  return document.querySelector('.page-failure') ? [...outcome, 'the page has failed'] : outcome
}

/** How servers write wrongly. `MANNERS=paged,numbers,unset,hollow,lacking,gone` has the pages meet others. */
const manners = (process.env.MANNERS ?? 'placed,holes').split(',') as Manner[]
const groups = new Map<string, typeof pages>()
for (const page of pages) {
  const mates = pages.filter(
    ({ signedIn, profile }) => signedIn === page.signedIn && profile === page.profile,
  )
  // Parts hold at most 40 pages: the mate at index 39 falls into part 0, the one at 40 into part
  // 1.
  const part = Math.floor(mates.indexOf(page) / 40)
  const name = `${page.profile}, ${page.signedIn === true ? 'user' : page.signedIn || 'guest'}, ${part}`
  groups.set(name, [...(groups.get(name) ?? []), page])
}

for (const manner of manners)
  for (const [name, some] of groups)
    test.describe(`${manner} servers: ${name}`, () => {
      const { signedIn, profile } = some[0]!
      test.use({ manner, signedIn, profile })
      test('end no page', async ({ page, context }) => {
        test.setTimeout(180_000)
        const browser = await context.newCDPSession(page)
        await browser.send('Network.enable')
        await browser.send('Network.setBlockedURLs', { urls: ['*/sandbox/picture/*'] })
        const faults: string[] = []
        page.on('pageerror', ({ stack = '' }) => faults.push(stack.split('\n').slice(0, 4).join('\n')))
        await page.addInitScript(watchCalls)
        await page.goto('/#/pages/index/index')
        await page.waitForFunction(() => 'halvenne' in window)
        const fallen: Record<string, string[]> = {}
        for (const { route, query } of some) {
          const found = await page.evaluate(openBare, `/${route}${query && `?${query}`}`)
          // `splice(0)` empties the list, so an error is charged to the page that was open and not
          // to the next one as well.
          found.push(...new Set(faults.splice(0)))
          if (found.length) fallen[route] = found
        }
        expect(fallen).toEqual({})
      })
    })
