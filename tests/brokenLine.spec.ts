/*
 * Takes scripts, the style sheet or the whole connection away from the client, then checks what
 * the page shows, that typed text stays, and how the gap is filled later. A route handler is set
 * before the step that needs the file, the failure text is awaited, and the function that came
 * with the handler is called before a break of the line or another tap makes the client ask again.
 * Whether the document was replaced meanwhile is read from a mark on its window or from counted
 * load events.
 */
import type { BrowserContext, Locator, Page } from '@playwright/test'
import { answerFor, breakOff, expect, frame, openAnew, test } from './kit.ts'

const home = 'pages/index/index'
const own = 'pages/user/user-center/dragindex'
const form = 'shopPackage/pages/user/user-address/form/index'

/**
 * Only the source of the pattern is used, so flags on it would be lost. It is matched against the
 * beginning of the file name: /GoodsMore/ blocks /assets/GoodsMore, then anything, then .js.
 * Callers keep the function they get and call it before they expect the script to arrive.
 */
const loseCode = (context: BrowserContext, name: RegExp) =>
  answerFor(context, new RegExp(`/assets/${name.source}.*\\.js$`), (route) => route.abort())

/**
 * Goes through the client's own push, so the page opened before stays beneath the new one. The
 * route constants have no leading slash, so it is added here.
 */
const open = (page: Page, route: string) =>
  page.evaluate((url) => {
    const { halvenne } = window as unknown as { halvenne: { push: (url: string) => Promise<unknown> } }
    // The empty callback drops what push resolves to, because evaluate would otherwise try to
    // carry that value over to the test. The wait for push itself remains.
    return halvenne.push(`/${url}`).then(() => {})
  }, route)

/** Whether the run is still the one in which this was first asked. */
const isSameRun = (page: Page) =>
  page.evaluate(() => {
    // The mark lives on window, so a new document starts without it. The first call therefore
    // gives false and sets it, and a later call gives true only if no reload came between. Tests
    // make that first call before the step that might restart the client, and ignore its result.
    const run = window as { isKnown?: boolean }
    const before = run.isKnown
    run.isKnown = true
    return Boolean(before)
  })

test('home is whole after a break', async ({ page, context }) => {
  await page.goto(`/#/${home}`, { waitUntil: 'commit' })
  // The navigation returns at commit, early enough for this wait to catch the answer. The line is
  // cut right after it, so texts from that answer can be shown while requests that follow it fail.
  await page.waitForResponse(/pagedevise\/diy/)
  await context.setOffline(true)
  const shown = frame(page, home)
  await expect(shown.getByText('家居生活').first()).toBeVisible()
  await expect(shown.getByText('加载失败').first()).toBeVisible()
  await context.setOffline(false)
  await expect(shown.getByText('限时秒杀')).toBeVisible()
  await expect(shown.getByText('为你挑选').first()).toBeAttached()
  await expect(shown.getByText('加载失败')).toHaveCount(0)
  // Counts pictures in sight that have no image data or are not yet fully opaque. One at opacity
  // 0.4 in the middle of a fade still counts, which is why the number is polled down to 0.
  // Pictures without width, or starting below or right of the window, are left out.
  const unseen = () =>
    shown.evaluate(
      (page) =>
        [...page.querySelectorAll('img')].filter((picture) => {
          const { top, left, width } = picture.getBoundingClientRect()
          const isInSight = width && top < innerHeight && left < innerWidth
          return isInSight && (!picture.naturalWidth || getComputedStyle(picture).opacity !== '1')
        }).length,
    )
  await expect.poll(unseen).toBe(0)
})

test.describe('a member', () => {
  test.use({ signedIn: true })

  test('fills in an address while a block of the page beneath is lost', async ({ page, context }) => {
    const connect = await loseCode(context, /DiyCenterOrder/)
    await page.goto(`/#/${own}`)
    const centre = frame(page, own)
    await expect(centre.getByText('我的资产'), 'it keeps its place, and no other').toBeVisible()
    await expect(centre.getByText('加载失败')).toBeVisible()
    await isSameRun(page)

    await open(page, form)
    const name = frame(page, form).locator('input').first()
    await name.fill('陈小满')
    // The handler has to let requests through before the break, or what the client asks for
    // afterwards would fail again.
    connect()
    await breakOff(context)
    // Attached is enough here, since the form lies on top of this page.
    await expect(centre.getByText('待付款')).toBeAttached()
    await expect(name).toHaveValue('陈小满')
    expect(await isSameRun(page)).toBe(true)
  })

  test('keeps what is typed where the site has been built anew, and gets the new build afterwards', async ({
    page,
    context,
  }) => {
    // The files of the former build are gone.
    await context.route(/\/assets\/DiyCenterOrder.*\.js$/, (route) => route.fulfill({ status: 404 }))
    await page.goto(`/#/${own}`)
    await expect(frame(page, own).getByText('加载失败')).toBeVisible()
    await open(page, form)
    const name = frame(page, form).locator('input').first()
    await name.fill('陈小满')
    await isSameRun(page)
    // Registered before the break so that the reply can't be missed, and awaited only at the very
    // end. The first load of the document is already over and doesn't count.
    const asks = page.waitForResponse((reply) => new URL(reply.url()).pathname === '/')
    await context.route(
      ({ pathname }) => pathname === '/',
      async (route) => {
        // A real navigation gets the true document, so a restart works. Any other request for it
        // gets changed script names: assets/index-abc.js reads assets/new-abc.js, as if another
        // build were now in place.
        if (route.request().isNavigationRequest()) return route.fallback()
        const reply = await route.fetch()
        await route.fulfill({
          response: reply,
          body: (await reply.text()).replaceAll('assets/index-', 'assets/new-'),
        })
      },
    )
    await breakOff(context)
    expect(await isSameRun(page)).toBe(true)

    // From here the code for the video page is gone as well, so opening it can't succeed within
    // this run. Cancelling the offer to reopen must still lead back to the form with its text.
    await context.route(/\/assets\/videoPackage-/, (route) => route.fulfill({ status: 404 }))
    await open(page, 'videoPackage/pages/list/index')
    await expect(page.getByRole('button', { name: '重新打开' }), 'no word helps but this one').toBeVisible()
    await page.getByRole('button', { name: '取消' }).tap()
    await page.goBack()
    await expect(name).toHaveValue('陈小满')

    // A change of the hash alone fires no load event, so this one proves that leaving the form
    // brought a new document. The wait has to exist before going back.
    const startsAgain = page.waitForEvent('load')
    await page.goBack()
    await startsAgain
    await asks
  })

  test('gets code that the browser would never ask for again by a new start', async ({ page, context }) => {
    // The script itself arrives, but what it imports doesn't, so the module fails as a whole. The
    // handler for the script serves one request only, and the next request for it gets the real
    // file.
    const lacksPart = { contentType: 'text/javascript', body: 'import "/assets/part.js"' }
    await context.route(/DiyCenterOrder.*\.js$/, (route) => route.fulfill(lacksPart), { times: 1 })
    await context.route(/part\.js$/, (route) => route.abort())
    await page.goto(`/#/${own}`)
    await expect(frame(page, own).getByText('待付款')).toBeVisible()
  })

  test('sees the client start anew but once for code that never comes', async ({ page, context }) => {
    // The clock has to be replaced before the page loads, so that the client's timers can be moved
    // on ten minutes at a time below.
    await page.clock.install()
    let starts = 0
    page.on('load', () => starts++)
    // The answer is a success, but HTML in place of a script, which the browser refuses to run as
    // a module.
    await context.route(/DiyCenterOrder.*\.js$/, (route) =>
      route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }),
    )
    await page.goto(`/#/${own}`)
    // One load is the visit itself, the second is the client's own restart.
    await expect.poll(() => starts).toBe(2)
    for (let looks = 0; looks < 3; looks++) {
      await expect(frame(page, own).getByText('加载失败')).toBeVisible()
      await page.clock.fastForward('10:00')
      // Awaiting some reply after each break shows that the client did ask again, so a count that
      // is still 2 after three rounds is not just a client that stayed idle.
      const asked = page.waitForResponse(/./)
      await breakOff(context)
      await asked
    }
    expect(starts).toBe(2)
  })

  test('is told when the code for a tap gets lost, and the next tap asks anew', async ({ page, context }) => {
    const goods = 'shopPackage/pages/goods/goods-detail/index'
    // Each entry holds the name of the step, the address, the control to tap, the script that
    // control needs, and what appears once the script is there.
    const taps: [string, string, (page: Locator) => Locator, RegExp, (page: Page) => Locator][] = [
      [
        'a country',
        form,
        (form) => form.getByRole('button', { name: /\+86/ }),
        /countries/,
        (page) => page.getByText('Austria'),
      ],
      [
        'a place',
        form,
        (form) => form.getByRole('button', { name: /所在地区|选择地区/ }),
        /LocationChooser/,
        (page) => page.locator('.map-view'),
      ],
      [
        'a picture',
        `${goods}?id=1714000000000000002`,
        (goods) => goods.locator('.carousel img').first(),
        /PictureViewer/,
        (page) => page.locator('.viewer img').first(),
      ],
    ]
    for (const [what, url, control, code, found] of taps)
      await test.step(what, async () => {
        const connect = await loseCode(context, code)
        await openAnew(page, `/#/${url}`)
        // A frame is found by its route alone, so the query is cut off: goods-detail/index?id=1
        // becomes goods-detail/index.
        const tapped = control(frame(page, url.split('?')[0]!))
        await tapped.tap()
        await expect(page.getByText('没有加载成功')).toBeVisible()
        // No break of the line follows here, so it is the second tap itself that has to ask for
        // the script.
        connect()
        await tapped.tap()
        await expect(found(page)).toBeVisible()
      })
  })

  test('finds a sheet that did not come closed, until the next tap on it', async ({ page, context }) => {
    const goods = 'shopPackage/pages/goods/goods-detail/index'
    const connect = await loseCode(context, /GoodsMore/)
    await page.goto(`/#/${goods}?id=1714000000000000002`)
    const shown = frame(page, goods)
    const choose = shown.getByRole('button', { name: '加入购物车' })
    await choose.tap()
    await expect(page.getByText('没有加载成功')).toBeVisible()
    connect()
    await shown.getByRole('button', { name: '收藏' }).tap()
    await expect(page.getByText('收藏成功')).toBeVisible()
    await breakOff(context)
    // The distance is far beyond the end, and the browser stops at the bottom.
    await shown.locator('.page-scroller').evaluate((scroller) => scroller.scrollTo(0, 1e6))
    // This has to come first. Without it, the missing dialog could merely mean that the code was
    // still on its way.
    await expect(shown.getByText('顾客评价'), 'its code has come').toBeAttached()
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await choose.tap()
    await expect(page.getByRole('dialog')).toBeVisible()
  })
})

for (const [what, file] of [
  ['script', /\/assets\/index-.*\.js$/],
  ['look', /\/assets\/index-.*\.css$/],
] as const)
  test(`a start without its ${what} leads on`, async ({ page, context }) => {
    // Only the first request fails, so the retry gets the file.
    await context.route(file, (route) => route.abort(), { times: 1 })
    await page.goto(`/#/${own}`)
    await expect(page.getByText('页面没有加载成功')).toBeVisible()
    await page.getByRole('button', { name: '重试' }).click()
    await expect(frame(page, own).getByText('我的订单')).toBeVisible()
  })
