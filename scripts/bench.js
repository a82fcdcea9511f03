// The client's speed in one run: Chromium slowed four times, every server call answered after 60 ms.
import { spawn } from 'node:child_process'
import { readdirSync, readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import { findChromium, installPackages, root, run } from './steps.js'

installPackages()
const executablePath = findChromium()
/**
 * Loaded only now because static imports would be resolved before `installPackages` had run.
 */
const { chromium, devices } = await import('@playwright/test')
const { runnerImport } = await import('vite')

if (await run('npx', ['vite', 'build', '--mode', 'bench', '--logLevel', 'warn'])) process.exit(1)
/**
 * The sizes are read from here later, by the pathnames of the scripts that the browser requested.
 */
const built = `${root}node_modules/.cache/client/bench`
const port = process.env.PORT || '4193'
const base = `http://127.0.0.1:${port}`
/**
 * `--strictPort` makes Vite fail instead of moving to another port, as `base` is already fixed.
 * The counts of goods and videos are those that `scrollList` waits for below.
 */
const server = spawn(
  process.execPath,
  [
    'node_modules/vite/bin/vite.js',
    'preview',
    '--mode',
    'bench',
    '--port',
    port,
    '--strictPort',
    '--logLevel',
    'warn',
  ],
  {
    cwd: root,
    stdio: 'inherit',
    env: { ...process.env, SANDBOX_DELAY: '60', SANDBOX_GOODS: '1000', SANDBOX_VIDEOS: '300' },
  },
)
// Also covers a run that ends early by an error; otherwise the server would go on holding the
// port.
process.on('exit', () => server.kill())
// Waits about ten seconds at most. A refused connection counts as not ready, an answer of whatever
// status as ready.
for (let tries = 0; tries < 50; tries++) {
  if (await fetch(base).catch(() => undefined)) break
  await new Promise((done) => setTimeout(done, 200))
}

const browser = await chromium.launch({
  executablePath,
  args: ['--disable-background-networking', '--disable-sync'],
})
const rounds = Number(process.env.ROUNDS ?? 5)
/**
 * Of five values the third smallest, of four also the third, the upper of the middle two.
 * `toSorted` leaves the measured order as it was.
 */
const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]
const frame = (route) => `[data-route="${route}"]`

const { module: users } = await runnerImport(`${root}sandbox/tenant/users.ts`)
const customer = users.newUser('13800138000')

/** A phone that has been used before: its language and theme are known, its browser cache is empty. */
async function phone(user) {
  const context = await browser.newContext({ ...devices['Pixel 7'], locale: 'zh-CN' })
  // Runs before the page's own scripts in each document. The function is sent to the browser as
  // text, so the user has to be passed as an argument.
  await context.addInitScript((user) => {
    if (user) {
      localStorage.setItem('third_session', '"demo"')
      localStorage.setItem('user_info', JSON.stringify(user))
    }
    localStorage.setItem('noShowGuide', 'true')
    localStorage.setItem('lang', '"zh-CN"')
    localStorage.setItem(
      'languageConfigArr',
      '[{"lan":"zh-CN","name":"简体中文","currency":"￥","isDefault":true}]',
    )
    /** The time at which something of the selector, with the text, is first drawn. */
    window.firstDrawn = (selector, text) =>
      new Promise((resolve) => {
        // Looks once per frame. Elements without height don't count, so text that is present but
        // hidden doesn't end the wait.
        const look = () => {
          const found = [...document.querySelectorAll(selector)].some(
            (element) => element.offsetHeight && element.textContent.includes(text),
          )
          // A frame callback runs before its frame is painted; the timeout set inside it runs
          // afterwards, so the time includes the drawing.
          if (found) requestAnimationFrame(() => setTimeout(() => resolve(performance.now())))
          else requestAnimationFrame(look)
        }
        look()
      })
  }, user)
  const page = await context.newPage()
  const client = await context.newCDPSession(page)
  // Set before the caller navigates, so that loading and starting the client are slowed too.
  await client.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return page
}

/**
 * Opens a route on a fresh phone. The times count from the start of the page's navigation. The
 * page stays open, and the caller closes its context.
 */
async function start(route, text, query = '', user) {
  const page = await phone(user)
  await page.goto(`${base}/#/${route}${query}`, { waitUntil: 'commit' })
  const content = await page.evaluate(
    ([selector, words]) => window.firstDrawn(selector, words),
    [frame(route), text],
  )
  const drawing = await page.evaluate(
    () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? performance.now(),
  )
  // Read once the content is drawn, so scripts that are fetched later are left out.
  const scripts = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter((entry) => entry.name.endsWith('.js'))
      .map((entry) => new URL(entry.name).pathname),
  )
  return { page, content, drawing, scripts }
}

/**
 * One round after the other, so that the rounds don't compete for the processor.
 */
async function several(measure) {
  const results = []
  for (let round = 0; round < rounds; round++) results.push(await measure())
  return results
}

const home = 'pages/index/index'
const words = '家居生活'
const figures = []
/**
 * A figure without a limit is only printed, never marked as too slow.
 */
const figure = (name, value, unit, limit) => figures.push({ name, value, unit, limit })

const plain = await several(async () => {
  const { page, content } = await start('dev/plain', words)
  await page.context().close()
  return content
})
const homes = await several(async () => {
  const result = await start(home, words)
  await result.page.context().close()
  return result
})
figure('first drawing', median(homes.map((one) => one.drawing)), 'ms', 900)
figure('first content of home', median(homes.map((one) => one.content)), 'ms', 1650)
figure('the same written by hand', median(plain), 'ms')
// 1500 ms against 1000 ms gives 1.5, which still passes: only a value above the limit is marked.
figure('home / by hand', median(homes.map((one) => one.content)) / median(plain), '×', 1.5)

/**
 * Each file is compressed by itself, and a kilobyte is 1000 bytes. The pathnames begin with a
 * slash and so can be appended to `built`.
 */
const kilobytes = (paths) =>
  paths.reduce((sum, path) => sum + gzipSync(readFileSync(`${built}${path}`)).length, 0) / 1000
figure('compressed script before home', kilobytes(homes[0].scripts), 'kB', 140)

const openGoods = async (user) => {
  const query = '?id=1714000000000000002'
  const result = await start('shopPackage/pages/goods/goods-detail/index', '蘑菇台灯', query, user)
  // With what it fetches ahead.
  await result.page.waitForTimeout(3000)
  // The one added is the document itself, which is not among the resource entries.
  const requests = await result.page.evaluate(() => performance.getEntriesByType('resource').length + 1)
  await result.page.context().close()
  return { ...result, requests }
}
/**
 * `several` calls it without arguments, so no user is stored and the visitor is not signed in.
 */
const linked = await several(openGoods)
const linkedForUser = await several(() => openGoods(customer))
figure('first content of goods opened by a link', median(linked.map((one) => one.content)), 'ms', 2000)
figure('compressed script before them', kilobytes(linked[0].scripts), 'kB', 180)
figure('requests of their page', median(linked.map((one) => one.requests)), '', 50)
figure('the same for a signed-in user', median(linkedForUser.map((one) => one.requests)), '', 50)

/** Script that runs in the page: scrolls to the end by a finger's speed and gives the times between frames. */
const scrollDown = (selector) =>
  new Promise((resolve) => {
    const scroller = document.querySelector(`${selector} .page-scroller`)
    const frames = []
    let last = performance.now()
    const step = (now) => {
      frames.push(now - last)
      last = now
      const before = scroller.scrollTop
      scroller.scrollTop += 60
      // Ends after 401 frames, about 24,000 pixels, or when the position no longer changes. A
      // short page still gives at least 31 times.
      if (frames.length > 400 || (scroller.scrollTop === before && frames.length > 30)) resolve(frames)
      else requestAnimationFrame(step)
    }
    requestAnimationFrame(step)
  })
/**
 * The 95th percentile: of 30 values the one at index 28, the second slowest, so a single outlier
 * doesn't decide.
 */
const slowest = (frames) => frames.toSorted((a, b) => a - b)[Math.floor(frames.length * 0.95)]

{
  const { page } = await start(home, words)
  await page.waitForTimeout(3000)
  figure('frame while scrolling home (95 %)', slowest(await page.evaluate(scrollDown, frame(home))), 'ms', 34)

  const list = 'pages/microPage/microPage'
  /** From the call until the page stands and is drawn. */
  const change = (step, ...args) =>
    page.evaluate(
      async ([name, values]) => {
        // The clock runs inside the page, so the way between this script and the browser is not
        // counted.
        const from = performance.now()
        await window.halvenne[name](...values)
        await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))
        return performance.now() - from
      },
      [step, args],
    )
  const open = () => change('push', `/${list}?id=demo-flow`)
  const back = () => change('back')
  // One visit ahead of the rounds, so that the page's first loading isn't among the measured
  // pushes.
  await open()
  await page.waitForTimeout(1500)
  await back()
  await page.waitForTimeout(500)
  const pushes = []
  const returns = []
  for (let round = 0; round < rounds; round++) {
    pushes.push(await open())
    await page.waitForTimeout(1200)
    returns.push(await back())
    await page.waitForTimeout(800)
  }
  figure('a page pushed', median(pushes), 'ms', 120)
  figure('back', median(returns), 'ms', 200)

  /** Scrolls through the front page's list, once all of it is there. */
  const scrollList = async (route, records, selector, expected) => {
    await page.waitForTimeout(1500)
    const scrollTo = (end) =>
      page.evaluate(
        ([list, toEnd]) => {
          const scroller = document.querySelector(`${list} .page-scroller`)
          scroller.scrollTop = toEnd ? scroller.scrollHeight : 0
        },
        [frame(route), end],
      )
    const count = () => page.locator(`${frame(route)} ${selector}`).count()
    // Jumps to the end again and again until enough records are there, 150 times at most. The
    // figure's name carries the count reached, so a shorter list shows in the report.
    for (let tries = 0; tries < 150 && (await count()) < expected; tries++) {
      await scrollTo(true)
      await page.waitForTimeout(120)
    }
    // `scrollDown` starts from the current position, so the list has to be at its top again.
    await scrollTo(false)
    await page.waitForTimeout(500)
    figure(
      `frame while scrolling ${await count()} ${records} (95 %)`,
      slowest(await page.evaluate(scrollDown, frame(route))),
      'ms',
      34,
    )
  }
  await open()
  await scrollList(list, 'goods', '.goods-card', 1000)
  const returnsToList = []
  // The filled list stays beneath the pushed page, so `back` measures the return to all its
  // records.
  for (let round = 0; round < rounds; round++) {
    await change('push', '/dev/widgets?part=choosers')
    await page.waitForTimeout(800)
    returnsToList.push(await back())
    await page.waitForTimeout(500)
  }
  figure('back to them', median(returnsToList), 'ms', 200)
  const videos = 'videoPackage/pages/list/index'
  await change('push', `/${videos}`)
  await scrollList(videos, 'videos', '.video-tile', 300)

  await change('push', '/dev/widgets?part=choosers')
  await page.getByText('两百个规格').click()
  await page.waitForTimeout(1500)
  /** From the tap on a value of the specification chooser until its answer is drawn. */
  const tap = (turn) =>
    page.evaluate(async (at) => {
      const values = document.querySelectorAll('[role=dialog] [role=group] button:not(:disabled)')
      const from = performance.now()
      // Steps of seven spread the taps over the groups: with 20 enabled buttons, turn 3 takes
      // index 1. They are looked up anew each turn, as a choice may disable others.
      values[(at * 7) % values.length].click()
      await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))
      return performance.now() - from
    }, turn)
  const taps = []
  for (let turn = 0; turn < 30; turn++) {
    taps.push(await tap(turn))
    await page.waitForTimeout(100)
  }
  figure('a tap among 200 variants (95 %)', slowest(taps), 'ms', 50)
}
await browser.close()
// A running child process keeps Node alive, so without this the exit handler above would not be
// reached.
server.kill()

console.log(
  `\n${readdirSync(`${built}/assets`).length} built files, ${rounds} rounds, processor slowed 4 times\n`,
)
// The limit is compared with the unrounded value: 900.4 against 900 prints as 900 and is still
// marked.
for (const { name, value, unit, limit } of figures)
  console.log(
    `${name.padEnd(44)} ${value.toFixed(unit === '×' ? 2 : 0).padStart(6)} ${unit.padEnd(3)}${limit ? ` (limit ${limit})${value > limit ? '  too slow' : ''}` : ''}`,
  )
