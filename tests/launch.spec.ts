/*
 * Starts the app under different conditions and checks which page ends up in front: first run,
 * advert, dead or slow servers, lost code or pictures, expired session, old browser. Requests are
 * aborted, held by a promise or cut off by taking the context offline, and then let through to see
 * whether the app recovers by itself. Interceptions are set before the step that triggers the
 * requests, and where a page must lose only its own code, the home page is first left to finish
 * loading.
 */
import { theme } from '../sandbox/tenant/settings.ts'
import { answerFor, breakOff, expect, frame, openAnew, test } from './kit.ts'

const home = 'pages/index/index'
const entry = 'pages/init/index'

test.describe('the first run', () => {
  test.use({ firstRun: true })

  test('shows the guide, whose last picture leads home', async ({ page }) => {
    await page.goto('/')
    const guide = frame(page, entry)
    await expect(guide.locator('img').first()).toBeVisible()
    const start = guide.getByRole('button', { name: '立即体验' })
    // The mouse takes the first step, a finger the second.
    const next = guide.getByRole('button', { name: '下一张' })
    await next.click()
    // The box can be asserted non-null because the carousel's button has just been clicked, so the
    // carousel is laid out.
    const box = (await guide.locator('.carousel').boundingBox())!
    // The swipe is sent as raw touch input over the DevTools protocol, which ties this test to
    // Chromium.
    const client = await page.context().newCDPSession(page)
    // Turns a fraction of the carousel's width into a touch point at half its height. With a box
    // at x = 20 and a width of 400, 0.9 gives 380 and 0.1 gives 60, a swipe to the left.
    const at = (x: number) => [{ x: box.x + box.width * x, y: box.y + box.height / 2 }]
    // The whole swipe is repeated until the last picture's button is in view, since one swipe may
    // come too early or not reach the end. The short timeout inside keeps a failed attempt brief.
    await expect(async () => {
      await client.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0.9) })
      for (const x of [0.7, 0.5, 0.3, 0.1])
        await client.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(x) })
      // A `touchEnd` carries no points, as the finger has left the screen.
      await client.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
      await expect(start).toBeInViewport({ timeout: 700 })
    }).toPass()
    await start.click()
    await expect(frame(page, home)).toBeVisible()
    await expect(guide).toHaveCount(0)
    expect(await page.evaluate(() => localStorage.getItem('noShowGuide'))).toBe('true')
  })
})

test('later runs count an advert down and go home', async ({ page }) => {
  // `commit` returns as soon as the navigation has begun to deliver the document. Waiting for the
  // load event could use up part of the short countdown.
  await page.goto('/', { waitUntil: 'commit' })
  await expect(frame(page, entry).getByText(/[1-3]s/)).toBeVisible()
  await expect(frame(page, home)).toBeVisible({ timeout: 8000 })
})

test('a page that is still on its way when the advert ends comes all the same', async ({ page, context }) => {
  let arrive = () => {}
  const comes = new Promise<void>((resolve) => (arrive = resolve))
  // Holds the code of the widgets page until `arrive` is called, so the advert can run out while
  // that page is still loading.
  await context.route(/assets\/widgets/, async (route) => {
    await comes
    await route.continue()
  })
  await page.goto('/', { waitUntil: 'commit' })
  // Zero is allowed here, unlike in the test above, because the same locator has to match once the
  // count has ended.
  const rest = frame(page, entry).getByText(/[0-3]s/)
  await expect(rest).toBeVisible()
  // Changing only the hash keeps the document, and with it the running countdown.
  await page.evaluate(() => (location.hash = '#/dev/widgets'))
  // The advert must have reached its end before the code is released, or the test would not cover
  // the case it is about.
  await expect(rest).toHaveText('0s')
  arrive()
  await expect(frame(page, 'dev/widgets')).toBeVisible()
})

test('a page opened over the advert stays, and home comes after it', async ({ page }) => {
  const article = 'shopPackage/pages/article/article-list/index'
  await page.goto('/', { waitUntil: 'commit' })
  await expect(frame(page, entry).getByText(/[1-3]s/)).toBeVisible()
  await page.evaluate((url) => (location.hash = `#/${url}`), article)
  await expect(frame(page, article)).toBeVisible()
  // The count stood at 1s to 3s when the article was opened, so three and a half seconds take it
  // past its end. The article must still be in front then.
  await page.waitForTimeout(3500)
  await expect(frame(page, article)).toBeVisible()
  // Home was never seen so far, yet it has to be what lies behind the article.
  await page.goBack()
  await expect(frame(page, home)).toBeVisible()
})

test('without any server the client says so once, and catches up when they answer', async ({
  page,
  context,
}) => {
  const servers = /\/(mallapi|payapi|upms|socialhub)\//
  const connect = await answerFor(context, servers, (route) => route.abort())
  await page.goto('/')
  const message = page.getByRole('alertdialog').filter({ hasText: '网络正在开小差' })
  // Many calls fail together, and their failures must share a single dialog.
  await expect(message).toHaveCount(1)
  await expect(frame(page, home).getByText('页面没有加载成功')).toBeVisible()
  await message.getByRole('button', { name: '确认' }).click()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)

  // The servers are reachable again before `breakOff` is called, so that whatever the app asks for
  // afterwards gets an answer.
  connect()
  await breakOff(context)
  await expect(frame(page, home).getByRole('button', { name: '首页', exact: true })).toBeVisible()
  // The colour comes from the tenant's settings, so this shows that the settings were caught up on
  // as well as the page's content.
  await expect(page.locator('.phone')).toHaveCSS('--theme-color', theme.themeColorValue)
})

test('nobody looks at a skeleton for as long as servers take, and a late answer still counts', async ({
  page,
  context,
}) => {
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  await context.route(/\/(mallapi|payapi|upms|socialhub)\//, async (route) => {
    await answered
    // By the time of release the page may have given up a request, and continuing it then rejects.
    // The rejection is swallowed, as it would otherwise fail the test.
    await route.continue().catch(() => {})
  })
  // The clock is replaced before the page loads, so that the timers the app sets while starting
  // are under the test's control.
  await page.clock.install()
  await page.goto(`/#/${home}`)
  const message = page.getByRole('alertdialog').filter({ hasText: '网络正在开小差' })
  await expect(async () => {
    // Each attempt moves the page's time on by three seconds, and the attempts stop once both the
    // dialog and the page's error text are there.
    await page.clock.runFor(3000)
    await expect(message).toBeVisible({ timeout: 100 })
    await expect(frame(page, home).getByText('页面没有加载成功')).toBeVisible({ timeout: 100 })
  }).toPass()
  // The installed clock drives `performance.now` too, so the limit is in the page's time, not the
  // test's. Eight steps make 24 000 ms and still fit, while a ninth would reach 27 000.
  expect(await page.evaluate(() => performance.now())).toBeLessThan(25_000)

  // The answers are let go only after the app has given up on them, and the page must still fill
  // itself without a retry.
  answer()
  await message.getByRole('button', { name: '确认' }).click()
  await expect(frame(page, home).getByText('家居生活').first()).toBeVisible()
  await expect(page.locator('.phone')).toHaveCSS('--theme-color', theme.themeColorValue)
})

test('a page whose code is long in coming gives way to a tab and to the back button', async ({
  page,
  context,
}) => {
  await page.goto(`/#/${home}`)
  // Home has to be complete before the route below is set, so that only the code of the page
  // opened next is held up.
  await page.waitForLoadState('networkidle')
  // The handler's promise never settles, so the request stays open and the spinner cannot end
  // through an answer or an error.
  await context.route(/assets\/widgets/, () => new Promise(() => {}))
  const open = () =>
    page.evaluate(() => {
      const { halvenne } = window as unknown as { halvenne: { push: (url: string) => Promise<unknown> } }
      // The result of `push` is dropped on purpose: its promise may stay open as long as the code
      // is missing, and returning it would make `evaluate` wait too.
      void halvenne.push('/dev/widgets').catch(() => {})
    })
  const waits = page.locator('.dialog-spinner')
  await open()
  await expect(waits).toBeVisible()
  await page.goBack()
  await expect(waits).toHaveCount(0)
  // Going back gives up the page that was on its way and does not leave home itself.
  await expect(page).toHaveURL(new RegExp(`#/${home}$`))
  await open()
  await expect(waits).toBeVisible()
  await frame(page, home).getByRole('button', { name: '我的' }).click()
  await expect(frame(page, 'pages/user/user-center/dragindex')).toBeVisible()
  // The tab wins for good: the abandoned page must not appear over it.
  await expect(frame(page, 'dev/widgets')).toHaveCount(0)
})

test('a page whose code got lost comes when the site can be reached again', async ({ page, context }) => {
  await page.goto(`/#/${home}`)
  await page.waitForLoadState('networkidle')
  // Going offline only after the home page has settled makes the widgets page's code the one thing
  // that gets lost.
  await context.setOffline(true)
  await page.evaluate(() => (location.hash = '#/dev/widgets'))
  await expect(frame(page, 'dev/widgets').getByRole('button', { name: '重试' })).toBeVisible()
  await context.setOffline(false)
  // The retry button is not touched. The return of the connection alone has to bring the page.
  await expect(frame(page, 'dev/widgets').getByText('数量与倒计时')).toBeVisible()
})

test('pictures that got lost come when the phone is online again', async ({ page, context }) => {
  const connect = await answerFor(context, /\/sandbox\/picture\//, (route) => route.abort())
  await page.goto(`/#/${home}`)
  await expect(frame(page, home).getByText('限时秒杀')).toBeVisible()
  await page.waitForLoadState('networkidle')
  // Counts pictures that start less than 500 pixels from the top, take up width on the screen and
  // have no image data. Hidden ones have an `offsetWidth` of 0 and drop out, and those further
  // down are left aside.
  const missing = () =>
    frame(page, home).evaluate((home) => {
      const shown = [...home.querySelectorAll('img')].filter((one) => one.getBoundingClientRect().top < 500)
      return shown.filter((one) => !one.naturalWidth && one.offsetWidth).length
    })
  // Shows that the loss took hold. Otherwise the final poll for zero could pass without anything
  // having been recovered.
  expect(await missing()).toBeGreaterThan(10)
  connect()
  // Switching offline and on again makes the browser report that it is online. The pictures are
  // reachable by then, because `connect` was called first.
  await context.setOffline(true)
  await context.setOffline(false)
  await expect.poll(missing).toBe(0)
})

test.describe('a member', () => {
  test.use({ signedIn: true })

  test('isn’t told of what only decorates and got lost', async ({ page }) => {
    const lost: string[] = []
    await page.route(
      /shoppingcart\/count|getMarketHalls|config\/pic|mallapi\/userinfo$|assets\/tips/,
      (call) => {
        // Keeps the last part of the path without its query, so `/mallapi/userinfo` becomes
        // `userinfo`. Repeated calls give the same name and do not raise the size of the set
        // below.
        lost.push(call.request().url().split('/').at(-1)!.split('?')[0]!)
        return call.abort()
      },
    )
    await page.goto(`/#/${home}`)
    await expect.poll(() => new Set(lost).size).toBe(5)
    await page.waitForLoadState('networkidle')
    await expect(frame(page, home).getByText('家居生活').first()).toBeVisible()
    // An absent dialog means something only once the calls have failed, the network is quiet and
    // the page is drawn, hence its place at the end.
    await expect(page.getByRole('alertdialog')).toHaveCount(0)
  })
})

test.describe('an expired session', () => {
  test.use({ signedIn: true })

  test('leads to the login page, and back from there leads home', async ({ page }) => {
    await page.goto(`/#/${home}`)
    await page.getByRole('button', { name: '春日焕新' }).click()
    const article = frame(page, 'pages/microPage/microPage')
    const add = article.getByRole('button', { name: '加入购物车' }).first()
    // The session is spoilt and the button clicked in one go inside the page, so no other request
    // can meet the bad session in between.
    await add.evaluate((button: HTMLElement) => {
      localStorage.setItem('third_session', '"expired"')
      button.click()
    })
    await expect(frame(page, 'shopPackage/pages/login/index')).toBeVisible()
    // The article has to leave the history as the login page comes, so that going back ends at
    // home and not at the article.
    await expect(article).toHaveCount(0)
    await page.goBack()
    await expect(frame(page, home).getByRole('button', { name: '春日焕新' })).toBeVisible()
  })
})

test('a page opened by its address stands straight away; the back button closes what is open, then the page', async ({
  page,
}) => {
  const brands = 'shopPackage/pages/brand/brand-list'
  const list = 'shopPackage/pages/article/article-list/index'
  await page.goto(`/#/${list}?x=1`)
  await expect(frame(page, list)).toBeVisible()
  await page.evaluate((route) => (location.hash = `#/${route}`), brands)
  await expect(frame(page, brands)).toBeVisible()
  await page.goBack()
  await expect(frame(page, list)).toBeVisible()
  // The first page must come back with its query, not just with its route.
  await expect(page).toHaveURL(/article-list\/index\?x=1$/)
})

test('the oldest web views find what they lack; one that is older still reads what to do', async ({
  page,
}) => {
  const shown = frame(page, home)
  // Init scripts run before the page's own scripts, so the app finds these methods missing from
  // its first line on.
  await page.addInitScript(() => {
    Reflect.deleteProperty(Object, 'hasOwn')
    for (const name of ['findLast', 'findLastIndex']) Reflect.deleteProperty(Array.prototype, name)
  })
  await page.goto(`/#/${home}`)
  await expect(shown.getByText('限时秒杀')).toBeVisible()

  // Init scripts add up, so the next load lacks `at` as well as the three methods removed above.
  // They run only when a document is loaded, so the app has to be opened anew.
  await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'at'))
  await openAnew(page, `/#/${home}`)
  await expect(page.getByText('请更新手机系统')).toBeVisible()
  await expect(shown).toHaveCount(0)
})
