/*
 * Follows orders through the list, the detail page, the cashier and the booked services, and
 * checks that each view shows the state the server has. Several tests spoil an answer by routing
 * it: the server does its work, but the page hears nothing, hears late, or comes second. The
 * queries of the list are recorded as well, to show that filters are sent as chosen and nothing is
 * loaded without need. Waits for a request or response are set up before the tap that causes it.
 */
import type { Locator, Page, Route } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import { answerFor, expect, frame, hasRead, holdBack, placeOf, test } from './kit.ts'

test.use({ signedIn: true })

const orderList = 'shopPackage/pages/order/order-list/index'
const orderDetail = 'shopPackage/pages/order/order-detail/index'
const cashier = 'shopPackage/pages/pay/index'
const payResult = 'shopPackage/pages/order/order-pay-result/index'

/** The queries that the list has sent so far. */
function queriesOf(page: Page) {
  // The array is returned at once and keeps filling, so it has to be asked for before the page is
  // opened.
  const queries: Record<string, string>[] = []
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith('/orderinfo/page')) queries.push(Object.fromEntries(searchParams))
  })
  return queries
}

const confirm = (page: Page) => page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()

test('an order is given up and deleted, another is paid, and a third received', async ({ page }) => {
  const queries = queriesOf(page)
  await page.goto(`/#/${orderList}?status=0`)
  const list = frame(page, orderList)
  const cards = list.locator('.order-card')
  const card = (name: string) => cards.filter({ hasText: name })
  const tab = (name: string) => list.getByRole('tab', { name }).tap()

  // The parts of a purchase are paid or given up together, and deleted.
  await expect(cards).toHaveCount(4)
  // Three of the four cards belong to one purchase. Cancelling one of them therefore takes the
  // count from 4 to 1.
  await expect(list.getByText('一起付款')).toHaveCount(3)
  // The `s` flag lets the pattern run across the line breaks between price, number and sum due.
  await expect(card('小种红茶')).toContainText(/￥108\.00\s*x2.*应付\s*￥194\.40/s)
  // Begun before the taps, as a request that is already out can't be waited for any more.
  const cancelled = page.waitForRequest(/\/orderinfo\/cancel\//)
  await card('小种红茶').getByRole('button', { name: '取消订单' }).tap()
  await confirm(page)
  expect((await cancelled).url()).toContain(id('order', 2200))
  await expect(cards).toHaveCount(1)
  await tab('已取消')
  // The three parts that were just cancelled join one that was there before. Deleting one part
  // removes all three, which leaves 1.
  await expect(cards).toHaveCount(4)
  await card('小种红茶').getByRole('button', { name: '删除订单' }).tap()
  await confirm(page)
  await expect(cards).toHaveCount(1)
  await tab('待付款')

  await card('烟酰胺透亮精华').getByRole('link').tap()
  const detail = frame(page, orderDetail)
  // The minutes and seconds change while the test runs, so only their shape is checked.
  await expect(detail).toContainText(/请在\d\d:\d\d内付款/)
  await detail.getByRole('button', { name: '立即付款' }).tap()
  await frame(page, cashier).getByRole('radio', { name: '余额支付' }).tap()
  await frame(page, cashier).locator('.bottom-bar button').tap()
  await expect(frame(page, payResult)).toContainText('￥169.00')
  await frame(page, payResult).getByRole('button', { name: '查看订单' }).tap()
  await expect(detail).toContainText('待发货')
  await hasRead(page)

  await page.goto(`/#/${orderList}`)
  await tab('待发货')
  await expect(card('烟酰胺透亮精华')).toContainText('待发货')
  await tab('待收货')
  const clock = card('静音壁钟')
  await clock.getByRole('button', { name: '确认收货' }).tap()
  await confirm(page)
  await expect(clock).toHaveCount(0)
  await tab('待评价')
  await expect(clock.getByRole('button', { name: '评价' })).toBeVisible()
  // The last query belongs to the tab just opened: it shares status 3 with the finished orders and
  // differs by `appraisesStatus`.
  expect(queries.at(-1)).toEqual({
    orderTypes: '7',
    status: '3',
    appraisesStatus: '0',
    current: '1',
    size: '10',
    searchCount: 'false',
    ascs: '',
    descs: 'create_time',
  })
})

test('a list keeps its filter, its place and every page', async ({ page }) => {
  const queries = queriesOf(page)
  await page.goto(`/#/${orderList}?status=3`)
  const list = frame(page, orderList)
  const cards = list.locator('.order-card')
  const tab = list.getByRole('tab', { name: '已完成' })
  await expect(tab).toHaveAttribute('aria-selected', 'true')
  await expect(cards.first()).toBeVisible()
  // The tab is chosen already, so the tap must not load again; the count of queries stays at one.
  await tab.tap()
  expect(queries).toHaveLength(1)
  expect(queries[0]).toMatchObject({ status: '3', orderTypes: '7' })
  // With the field present the list would be narrowed to orders that wait for a review.
  expect(queries[0]).not.toHaveProperty('appraisesStatus')

  const secondPage = /\/orderinfo\/page\?.*current=2/
  // The second page fails until `connect` is called, which brings up the button to try again.
  const connect = await answerFor(page, secondPage, (route) => route.abort())
  await list.getByRole('tab', { name: '全部订单' }).tap()
  await expect(cards).toHaveCount(10)
  /** Scrolls until something is seen. Cards take their height when they are drawn, so the end moves on. */
  const toEnd = (seen: Locator) =>
    expect(async () => {
      // Going to the first card and then to the end makes a real movement on every try, even when
      // the end was in sight already.
      await cards.first().scrollIntoViewIfNeeded()
      await list.locator('.load-more').scrollIntoViewIfNeeded()
      await expect(seen).toBeVisible({ timeout: 500 })
    }).toPass()
  await toEnd(list.getByRole('button', { name: '重试' }))
  connect()
  await toEnd(list.getByText('没有更多了'))
  await page.getByRole('alertdialog').getByRole('button').last().tap()
  const count = await cards.count()
  // Equal sizes mean that no heading occurs twice, so no order was loaded into two pages.
  expect(new Set(await cards.locator('h2').allTextContents()).size).toBe(count)
  // With ten to a page, more than 20 cards need a third page.
  expect(count).toBeGreaterThan(20)

  // Index 14 is the fifteenth card and lies on the second page, so its place can only be kept if
  // that page is there again.
  const order = cards.nth(14)
  const place = await placeOf(order)
  await order.getByRole('link').first().tap()
  await expect(frame(page, orderDetail)).toContainText('订单信息')
  // Waiting starts before the step back; otherwise the position could be read before the list has
  // been renewed.
  const again = page.waitForResponse(secondPage)
  await page.goBack()
  await again
  await expect(cards).toHaveCount(count)
  await expect.poll(() => order.boundingBox()).toEqual(place)
})

test.describe('an order that has gone on', () => {
  const cancelling = '**/orderinfo/cancel/*'
  // Both have the server cancel the order first. In one case the page gets no answer; in the other
  // its own call is sent on afterwards and meets an order that is cancelled already.
  for (const [how, meet] of [
    ['without an answer', (route: Route) => route.fetch().then(() => route.abort())],
    ['elsewhere', async (route: Route) => void (await route.fetch(), await route.fallback())],
  ] as const)
    test(`${how} is shown as it is now, in the list and on its page`, async ({ page }) => {
      await page.goto(`/#/${orderList}?status=0`)
      const cards = frame(page, orderList).locator('.order-card')
      await expect(cards).toHaveCount(4)
      for (const place of ['list', 'page']) {
        // Spoils one call for each place, so the second round needs a new route.
        await page.route(cancelling, meet, { times: 1 })
        if (place === 'page') await cards.filter({ hasText: '烟酰胺透亮精华' }).getByRole('link').tap()
        // The two rounds use different orders, as the one from the list can't be cancelled again.
        const held = place === 'page' ? frame(page, orderDetail) : cards.filter({ hasText: '小种红茶' })
        await held.getByRole('button', { name: '取消订单' }).tap()
        await confirm(page)
        // The second dialog tells how things stand; the first one only asked whether to cancel.
        await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
        await expect(held.getByRole('button', { name: '取消订单' })).toHaveCount(0)
      }
      await expect(frame(page, orderDetail)).toContainText('已取消')
    })
})

test('a paid service that is cancelled stays among all orders', async ({ page }) => {
  const services = 'shopPackage/pages/order/virtualOrder/virtualOrder'
  await page.goto(`/#/${services}`)
  const held = frame(page, services)
    .locator('article')
    .filter({ has: page.getByRole('button', { name: '取消预约' }) })
  // The number is read before the cancelling. `held` looks for the cancel button and would no
  // longer find this row once the button is gone.
  const number = /\d{8,}/.exec((await held.first().textContent())!)![0]
  // It is done, though its answer gets lost.
  await page.route('**/orderinfo/service/cancel', (route) => route.fetch().then(() => route.abort()), {
    times: 1,
  })
  await held.first().getByRole('button', { name: '取消预约' }).tap()
  await page.getByRole('alertdialog').getByRole('button').last().tap()
  await expect(page.getByText('已取消，款项会原路退回')).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await expect(frame(page, services).locator('article', { hasText: number })).toContainText('已退款')
})

test('nobody is asked over the next page what a slow answer was needed for', async ({ page }) => {
  const services = 'shopPackage/pages/order/virtualOrder/virtualOrder'
  await page.goto(`/#/${services}?status=11`)
  // Holds the answer about the cost until `tell`, so that the user can leave the page in between.
  const tell = await holdBack(page, /calculateCancelCost/)
  const asked = page.waitForRequest(/calculateCancelCost/)
  await frame(page, services).getByRole('button', { name: '取消预约' }).first().tap()
  await asked
  await frame(page, services).getByRole('button', { name: '首页' }).tap()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
  const told = page.waitForResponse(/calculateCancelCost/)
  tell()
  await (await told).finished()
  // A count of zero holds at once, so the pause gives a late dialog the time to appear and be
  // caught.
  await page.waitForTimeout(300)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
})
