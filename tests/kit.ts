import {
  test as base,
  expect,
  type BrowserContext,
  type Locator,
  type Page,
  type Request,
  type Route,
} from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import type { Manner } from '../sandbox/manners.ts'
import type { Booking, Profile } from '../sandbox/world.ts'

export { expect }

/** The frame of one page: pages beneath stay in the document. */
export const frame = (page: Page, route: string) => page.locator(`[data-route="${route}"]`)

/** Opens an address as from outside: the client starts anew, whatever it showed. */
export async function openAnew(page: Page, address: string) {
  await page.goto('about:blank')
  await page.goto(address)
}

/** Where something stands once nothing above it moves any more. */
export async function placeOf(thing: Locator) {
  let place = await thing.boundingBox()
  await expect(async () => {
    await thing.scrollIntoViewIfNeeded()
    const before = place
    place = await thing.boundingBox()
    expect(place).toEqual(before)
  }).toPass({ intervals: [200] })
  return place
}

/**
 * Gives a function that waits until the page has all that it wants: no request is on its way, and the page, once it has
 * nothing left to do, has sent no other.
 */
export function watchRequests(page: Page) {
  const open = new Set<Request>()
  let sent = 0
  let ended = () => {}
  page.on('request', (request) => {
    // Such a stream stays open as long as its page.
    if (request.resourceType() === 'eventsource') return
    sent++
    open.add(request)
  })
  const end = (request: Request) => {
    open.delete(request)
    ended()
  }
  page.on('requestfinished', end)
  page.on('requestfailed', end)
  return async () => {
    for (let before = -1; before !== sent;) {
      before = sent
      while (open.size) await new Promise<void>((resolve) => (ended = resolve))
      await page.evaluate(
        () =>
          new Promise<void>((idle) =>
            requestIdleCallback(() => requestAnimationFrame(() => requestIdleCallback(() => idle()))),
          ),
      )
    }
  }
}

/** Orders a mug, opens the cashier for it and gives its price. */
export async function openCashier(page: Page) {
  const mug = goods.find(({ name }) => name.startsWith('粗陶马克杯'))!
  const { id: skuId, salesPrice: paymentPrice } = mug.skus[0]!
  const reply = await page.request.post('/mallapi/orderinfo/new', {
    headers: { 'third-session': 'demo' },
    data: {
      deliveryWay: '2',
      buyersPhone: '13800138000',
      paymentPrice,
      skus: [{ spuId: mug.id, skuId, quantity: 1, paymentPrice }],
    },
  })
  const { data } = (await reply.json()) as { data: { id: string } }
  await page.goto(`/#/shopPackage/pages/pay/index?isPay=0&orderId=${data.id}`)
  return paymentPrice
}

/** Pays the order that the cashier shows from the user's balance. */
export async function payAtCashier(page: Page) {
  const cashier = frame(page, 'shopPackage/pages/pay/index')
  await cashier.getByRole('radio', { name: '余额支付' }).tap()
  await cashier.locator('.bottom-bar button').tap()
  await expect(frame(page, 'shopPackage/pages/order/order-pay-result/index')).toContainText('支付成功')
  await hasRead(page)
}

/**
 * Answers calls in the sandbox's place until the function that it gives is called. The route itself stays: a call on
 * its way while the last one is taken off would never be answered.
 */
export async function answerFor(
  where: Page | BrowserContext,
  url: string | RegExp,
  answer: (route: Route) => unknown,
) {
  let over = false
  await where.route(url, (route) => (over ? route.fallback() : answer(route)))
  return () => void (over = true)
}

interface Matter {
  kind: string
  data: { arrived?: string; isTold?: boolean; drawn?: unknown }
}
/** What the phone keeps open for its user. */
export const matters = (page: Page) =>
  page.evaluate(() => {
    const { halvenne } = globalThis as unknown as { halvenne: { ledger: () => Matter[] } }
    return halvenne.ledger().map(({ kind, data }) => ({ kind, data }))
  })
/** What has been paid for, or drawn, without its payer having read that. */
export const untold = async (page: Page) =>
  (await matters(page)).filter(
    ({ kind, data }) => (kind === 'purchases' && data.arrived && !data.isTold) || data.drawn,
  )
/** The payer looks on until they have read it; whoever goes earlier is told over the next page. */
export const hasRead = (page: Page) => expect.poll(() => untold(page)).toEqual([])

/** For a moment the phone has no line. */
export async function breakOff(context: BrowserContext) {
  await context.setOffline(true)
  await context.setOffline(false)
}

/** The phone calls a payment made before the server has heard of it, which the function that it gives sees to. */
export async function knowFirst(page: Page) {
  let provider = ''
  await page.route('**/sandbox/provider/*', (route) => {
    provider = route.request().url()
    return route.fulfill({ json: { paid: true } })
  })
  return () => page.request.post(provider)
}

/** The user locks the phone or looks at another app, or comes back. */
export const turn = (page: Page, state: DocumentVisibilityState) =>
  page.evaluate((state) => {
    Object.defineProperty(document, 'visibilityState', { configurable: true, value: state })
    document.dispatchEvent(new Event('visibilitychange'))
  }, state)

/** Changes what the sandbox answers with. */
export const amend = <T>(page: Page, calls: string | RegExp, change: (data: T) => void) =>
  page.route(calls, async (route) => {
    const response = await route.fetch()
    const reply = (await response.json()) as { data: T }
    change(reply.data)
    await route.fulfill({ json: reply })
  })

interface PlannedDay {
  name: string
}
type Plan = PlannedDay[] | { appointTime?: PlannedDay[]; appoint_time?: PlannedDay[] }

/** The phone lies there until tomorrow, or a later day: the plans of shops and technicians begin with it by then. */
export async function sleepOver(page: Page, ahead = 1) {
  await turn(page, 'hidden')
  await amend<Plan>(page, /appointPlanTime|getShopPlanTime/, (data) => {
    const days = Array.isArray(data) ? data : (data.appointTime ?? data.appoint_time!)
    const names = days.map(({ name }) => name)
    days.splice(0, ahead)
    for (const [at, day] of days.entries()) day.name = names[at]!
  })
  await turn(page, 'visible')
}

/** Keeps calls from the sandbox until the function that it gives is called. */
export async function holdBack(where: Page | BrowserContext, url: string | RegExp) {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await where.route(url, (route) => released.then(() => route.fallback()))
  return release
}

/** Time passes for the servers as it does on the phone, also where a test lets it pass. */
export const goByPhone = (page: Page) =>
  page.addInitScript(() => {
    const { get } = Headers.prototype
    Headers.prototype.get = function (name) {
      const { minutesFast = 0 } = globalThis as { minutesFast?: number }
      return name === 'date'
        ? new Date(Date.now() - minutesFast * 60_000).toUTCString()
        : get.call(this, name)
    }
  })

interface Options {
  /** The sandbox's profile; each has a shop mode of its own. */
  profile: Profile
  /** How its services are booked. */
  booking: Booking
  /** How its servers write: well, if none is named. */
  manner?: Manner
  /** Starts as the sandbox's signed-in demo user, or as whoever has this number. */
  signedIn: boolean | string
  /** Starts as on the very first run, with the guide. */
  firstRun: boolean
  /** Minutes by which the phone's clock is fast. */
  minutesFast: number
}

interface Fixtures {
  /** Another user's phone in the same world, by the number that they sign in with: what one does, the other sees. */
  otherPhone: (number: string) => Promise<Page>
}

let sessions = 0
const demoUser = newUser('13800138000')
const userBy = (number: string) => ({ session: `sandbox-${number}`, record: newUser(number) })

/** Runs in the phone. */
function setClock(minutesFast: number) {
  const { now } = Date
  Date.now = () => now() + minutesFast * 60_000
  const construct = (date: typeof Date, given: unknown[]) =>
    Reflect.construct(date, given.length ? given : [date.now()]) as Date
  Object.assign(globalThis, { minutesFast, Date: new Proxy(Date, { construct }) })
}

/** Gives the list that fills with what must not happen on the page. */
async function prepare(page: Page, user: { session: string; record: object } | undefined, firstRun = false) {
  const run = String(sessions++)
  await page.addInitScript(
    ({ user, firstRun, run }) => {
      // Web pages in frames are none of the client's.
      if (window !== top || location.protocol === 'about:' || sessionStorage.getItem('test-prepared') === run)
        return
      // A tab may have served another test.
      sessionStorage.clear()
      sessionStorage.setItem('test-prepared', run)
      if (!firstRun) localStorage.setItem('noShowGuide', 'true')
      if (!user) return
      localStorage.setItem('third_session', JSON.stringify(user.session))
      localStorage.setItem('user_info', JSON.stringify(user.record))
    },
    { user, firstRun, run },
  )
  await page.addInitScript(() =>
    document.addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI, sourceFile }) => {
      // The cleaner takes a server's HTML apart in a document of its own, where its <base> is refused first.
      if (effectiveDirective !== 'base-uri')
        reportError(new Error(`${effectiveDirective} refuses ${blockedURI} (${sourceFile})`))
    }),
  )
  const faults: string[] = []
  page.on('pageerror', (error) => faults.push(error.stack ?? error.message))
  page.on('response', (response) => {
    if (response.status() === 501)
      faults.push(
        `nobody answers ${response.request().method()} ${response.url()} ${response.request().postData() ?? ''}`,
      )
  })
  return faults
}

/**
 * Every test has a sandbox world of its own, and fails on an uncaught error, on something that the document's content
 * policy refuses, and on a call that nobody answers.
 */
export const test = base.extend<Options & Fixtures>({
  profile: ['mall', { option: true }],
  booking: ['normal', { option: true }],
  manner: [undefined, { option: true }],
  signedIn: [false, { option: true }],
  firstRun: [false, { option: true }],
  minutesFast: [Number(process.env.PHONE_FAST ?? 0), { option: true }],
  context: async ({ context, minutesFast }, use) => {
    if (minutesFast) await context.addInitScript(setClock, minutesFast)
    await use(context)
  },
  page: async ({ page, context, baseURL, profile, booking, manner, signedIn, firstRun }, use) => {
    await context.addCookies([
      {
        name: 'sandbox',
        value: `test-${process.pid}-${sessions++}-${Date.now()}.${profile}.${booking}.${manner ?? ''}`,
        url: baseURL!,
      },
    ])
    const user = typeof signedIn === 'string' ? userBy(signedIn) : { session: 'demo', record: demoUser }
    const faults = await prepare(page, signedIn ? user : undefined, firstRun)
    await use(page)
    expect(faults).toEqual([])
  },
  otherPhone: async ({ browser, page }, use) => {
    const faults: string[][] = []
    const contexts: BrowserContext[] = []
    await use(async (number) => {
      const context = await browser.newContext()
      contexts.push(context)
      await context.addCookies(await page.context().cookies())
      const other = await context.newPage()
      faults.push(await prepare(other, userBy(number)))
      return other
    })
    await Promise.all(contexts.map((context) => context.close()))
    expect(faults.flat()).toEqual([])
  },
})
