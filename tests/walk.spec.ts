/*
 * Opens each route listed in `pages` and checks that it shows words or pictures, no missing text,
 * no failure and, unless the entry says otherwise, no empty list. The flags of an entry decide
 * which tests are made for it: one with its records, a second one as a guest, or a place in the
 * last test, which expects the login page. `open` brings a page to rest before `expectWords` reads
 * it.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Locator, Page } from '@playwright/test'
import { expect, frame, test, watchRequests } from './kit.ts'
import { pages } from './pages.ts'

/** The first segments of all message keys: such a word with a dot and a name behind it is a text that's missing. */
const tables = resolve(import.meta.dirname, '../src/app/messages/zh-CN')
/**
 * A key such as `order.title` would give `order`. The tables are read while the tests are being
 * collected, so a file in that folder that isn't JSON stops the whole spec.
 */
const namespaces = new Set(
  readdirSync(tables).flatMap((file) =>
    Object.keys(JSON.parse(readFileSync(resolve(tables, file), 'utf8')) as object)
      .filter((key) => key.includes('.'))
      .map((key) => key.split('.')[0]!),
  ),
)
const faulty = new RegExp(
  `\\bundefined\\b|\\bNaN\\b|\\[object |\\b(?:${[...namespaces].join('|')})\\.[A-Za-z]\\w+`,
)

/** The page says something, and says it in words. */
async function expectWords(content: Locator) {
  const text = await content.innerText()
  // A page made of pictures alone doesn't count as empty.
  const pictures = await content.locator('img, svg, canvas, video').count()
  expect(text.trim().length + pictures, 'an empty page').toBeGreaterThan(0)
  // Comparing the match itself, not a boolean, puts the faulty text into the failure message.
  expect(text.match(faulty)?.[0], 'a text that is none').toBeUndefined()
  await expect(content.locator('.page-failure')).toHaveCount(0)
}

const nothingShown =
  'shows no records: tests/records has to name a query or a user who has some, or say `isEmpty`'

// A tab of its own for each page would take longer than the page.
test.use({ reuseContext: true })

async function open(page: Page, route: string, query: string) {
  const settled = watchRequests(page)
  // The clock has to be installed before the page loads; otherwise `runFor` couldn't fire the
  // timers the page sets.
  await page.clock.install()
  await page.goto(`/#/${route}${query && `?${query}`}`)
  // Any route will do here, since some pages move on to another.
  await expect(page.locator('[data-route]')).not.toHaveCount(0)
  await settled()
  // What the page puts off for a moment belongs to it too.
  await page.clock.runFor(800)
  await settled()
}

for (const { route, query, signedIn, profile, movesOn, isEmpty, mark } of pages) {
  test.describe(route, () => {
    test.use({ signedIn, profile })
    test('stands with its records', async ({ page }) => {
      await open(page, route, query)
      const content = frame(page, route)
      if (process.env.SCREENS) await page.screenshot({ path: `.screens/${route}.png` })
      // `isVisible` doesn't wait, so this relies on `open` having let the page settle. A page that
      // has moved on passes without further checks.
      if (movesOn && !(await content.isVisible())) return
      await expect(content, 'the page has left by itself').toBeVisible()
      await expectWords(content)
      if (!isEmpty) expect(await content.locator('.empty:visible').allInnerTexts(), nothingShown).toEqual([])
    })
  })
  // Entries that aren't signed in were already visited as a guest above, and those marked `signIn`
  // belong to the last test.
  if (!signedIn || mark === 'signIn') continue
  test.describe(route, () => {
    test.use({ profile })
    test('receives a guest', async ({ page }) => {
      await open(page, route, query)
      if (mark && !movesOn) await expect(frame(page, route)).toBeVisible()
      // The guest may have landed on another route, so the page that is visible gets read.
      // `innerText` is strict: two visible pages would fail here.
      await expectWords(page.locator('[data-route]:visible'))
    })
  })
}

test('guests sign in before they see a page that needs a user', async ({ page }) => {
  await page.goto('/#/pages/index/index')
  for (const { route, query } of pages.filter(({ mark }) => mark === 'signIn')) {
    const url = `/${route}?${query || 'id=1'}`
    // The function runs in the browser and can't see the test's variables, so the address is
    // handed over as an argument.
    const shown = await page.evaluate(async (url) => {
      const { halvenne } = window as unknown as {
        halvenne: { relaunch: (url: string) => Promise<{ route: string; query: Record<string, string> }> }
      }
      const { route, query } = await halvenne.relaunch(url)
      return [route, decodeURIComponent(query.reUrl ?? '')]
    }, url)
    // Both sides are decoded, so that differences in escaping don't matter.
    expect(shown).toEqual(['shopPackage/pages/login/index', decodeURIComponent(url)])
  }
})
