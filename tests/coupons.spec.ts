/*
 * Walks a coupon through its life in the browser: received in the centre, chosen at the checkout,
 * spent, given to a friend, or refused by the server. Each step opens a hash route, and `frame`
 * narrows the queries to the view of one route. The numbers in the tab labels are part of the
 * checks. Several tests count from the same seven usable coupons although others spend one or give
 * one away, so no test may inherit the data that another has changed. Some tests also read the
 * requests, because the page alone doesn't show whether something was sent twice.
 */
import type { Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { amend, answerFor, expect, frame, openAnew, test } from './kit.ts'

test.use({ signedIn: true })

const centre = 'shopPackage/pages/coupon/coupon-list/index'
const own = 'appointPackage/pages/couponBag/couponList/couponList'
const confirm = 'shopPackage/pages/order/order-confirm/index'
const cashier = 'shopPackage/pages/pay/index'

/**
 * Coupons in the user's own list are told apart by their condition, not by their name. The text
 * may match more than one article, and a click on several matches fails, so choose a condition
 * that occurs once in the list.
 */
const ticket = (page: Page, text: string) => frame(page, own).locator('article').filter({ hasText: text })
const dialog = (page: Page) => page.getByRole('alertdialog')

/** The calls that change something, in their order. */
function changes(page: Page) {
  // The listener goes on pushing into this array after the function has returned, so the caller
  // holds a live record. Requests made before the call to `changes` are missing from it.
  const calls: string[] = []
  page.on('request', (call) => {
    // A URL that ends in `/couponUserNew` leaves the group empty and is recorded as 'take', while
    // `/couponUserNew/launch` is recorded as '/launch', with its slash. A query string or a deeper
    // path doesn't match.
    const road = /\/couponUserNew(\/\w+)?$/.exec(call.url())
    if (call.method() === 'POST' && road) calls.push(road[1] ?? 'take')
  })
  return calls
}

test('a coupon is received once, spent at the checkout and then no longer valid', async ({ page }) => {
  const calls = changes(page)
  await page.goto(`/#/${centre}`)
  const offer = frame(page, centre).locator('article').filter({ hasText: '好事成双券' })
  // The second click comes at once, so the single 'take' expected below proves that an impatient
  // user doesn't ask twice.
  await offer.getByRole('button', { name: '立即领取' }).dblclick()
  await expect(offer.getByRole('button', { name: '立即使用' })).toBeVisible()
  await expect(page.getByText('领取成功')).toBeVisible()
  // This comparison isn't retried, so it has to follow the awaited message.
  expect(calls).toEqual(['take'])

  const scent = goods.find(({ name }) => name === '雨后栀子淡香水 50ml')!
  await page.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${scent.id}`)
  await page.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await frame(page, confirm).getByRole('button', { name: '平台优惠券' }).click()
  const sheet = page.getByRole('dialog', { name: '平台优惠券' })
  await sheet.getByRole('checkbox', { name: '好事成双券' }).click()
  await sheet.getByRole('button', { name: '确定' }).click()
  const submit = page.locator('.submit-bar').getByRole('button', { name: '提交订单' })
  // The reduction has to show before the order is submitted, or the click could come before the
  // new price.
  await expect(page.locator('.submit-bar')).toContainText('已优惠 ￥22')
  await submit.click()
  await expect(frame(page, cashier)).toBeVisible()

  await page.goto(`/#/${own}`)
  // Seven to begin with, one more received and one spent make seven again. Waiting for the label
  // also shows that the list has loaded; the count of zero on the next line would be true of an
  // empty list as well.
  await expect(frame(page, own).getByRole('tab', { name: '待使用(7)' })).toBeVisible()
  await expect(ticket(page, '满 222 元可用')).toHaveCount(0)
  await frame(page, own).getByRole('tab', { name: '已失效(4)' }).click()
  await expect(ticket(page, '满 222 元可用')).toBeVisible()
})

test('a coupon that was spent further on has left the list on the way back', async ({ page }) => {
  await page.goto(`/#/${own}`)
  await expect(frame(page, own).getByRole('tab', { name: '待使用(7)' })).toBeVisible()
  await ticket(page, '满 59 元可用').getByRole('button', { name: '去使用' }).click()
  await frame(page, 'shopPackage/pages/goods/goods-list/index').getByRole('article').first().click()
  await page.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await frame(page, confirm).getByRole('button', { name: '平台优惠券' }).click()
  const sheet = page.getByRole('dialog', { name: '平台优惠券' })
  await sheet.getByRole('checkbox', { name: '新街坊见面礼' }).click()
  await sheet.getByRole('button', { name: '确定' }).click()
  await page.locator('.submit-bar').getByRole('button', { name: '提交订单' }).click()
  await expect(frame(page, cashier)).toBeVisible()
  await page.goBack()
  // The next step back closes the chooser, which is still open.
  await expect(page.getByRole('dialog')).toBeVisible()
  // Three steps back, but only two changes of page: the first shuts the chooser and stays on the
  // goods, the second reaches the list of goods, the third the coupons.
  for (const route of ['goods-detail', 'goods-list', 'couponList']) {
    await page.goBack()
    await expect(page).toHaveURL(new RegExp(route))
    await expect(page.getByRole('dialog')).toBeHidden()
  }
  // The page of coupons was opened before the order and is reached again without a new `goto`, so
  // the step from 7 to 6 shows that it doesn't keep its old list.
  await expect(frame(page, own).getByRole('tab', { name: '待使用(6)' })).toBeVisible()
  await expect(ticket(page, '满 59 元可用')).toHaveCount(0)
})

test('a coupon is the user’s although the answer got lost', async ({ page }) => {
  // `fetch` lets the server carry out the request, and `abort` then shows the page a failed
  // connection: the coupon is received, but the page gets no word of it. The glob ends at
  // `couponUserNew`, so paths below it pass through.
  await page.route('**/couponUserNew', async (call) => {
    await call.fetch()
    await call.abort()
  })
  await page.goto(`/#/${centre}`)
  const offer = frame(page, centre).locator('article').filter({ hasText: '好事成双券' })
  await offer.getByRole('button', { name: '立即领取' }).click()
  // No successful answer ever reaches the page for this click, so the button can only change if
  // the page finds out in another way.
  await expect(offer.getByRole('button', { name: '立即使用' })).toBeVisible()
})

test('a row of coupons that got lost is asked for again, whatever else has come', async ({ page }) => {
  // Only the row asked for with `belongFlag=1` fails, until `connect` is called. This must be set
  // up before the page is opened, as the rows are requested on loading.
  const connect = await answerFor(page, /belongFlag=1/, (call) => call.abort())
  await page.goto(`/#/${centre}`)
  const list = frame(page, centre)
  // Another row is there although one has failed, so a single failure mustn't empty the page.
  await expect(list.getByRole('heading', { name: '热门商家券' })).toBeVisible()
  await dialog(page).getByRole('button', { name: '确认' }).click()
  // The connection has to be back before the tap on the retry button, which would otherwise fail
  // again.
  connect()
  await list.getByRole('button', { name: '重试' }).click()
  await expect(list.locator('article').filter({ hasText: '全场满减券' })).toBeVisible()
  await expect(list.getByRole('button', { name: '重试' })).toHaveCount(0)
})

test('a coupon that is given away can be taken back, and reaches a friend who agrees', async ({
  page,
  context,
}) => {
  // The link is read from the clipboard further down, which the browser refuses without this
  // permission.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const calls = changes(page)
  await page.goto(`/#/${own}`)
  const tabs = frame(page, own).getByRole('tab')
  const gift = ticket(page, '满 299 元可用')
  // Leaves the dialog open, so that the caller can choose between taking back and sending. By then
  // the coupon has already left the list: the launch takes it away, not the sending.
  const giveAway = async () => {
    await frame(page, own)
      .locator('article', { hasText: '满 299 元可用' })
      .locator('..')
      .getByText('转赠他人')
      .click()
    await dialog(page).getByRole('button', { name: '转赠' }).click()
    await expect(dialog(page)).toContainText('将该优惠券赠送好友')
    await expect(tabs.first()).toHaveText('待使用(6)')
    await expect(gift).toHaveCount(0)
  }
  await giveAway()
  await dialog(page).getByRole('button', { name: '取消' }).click()
  await expect(gift).toBeVisible()
  await expect(tabs.first()).toHaveText('待使用(7)')

  await giveAway()
  await dialog(page).getByRole('button', { name: '发送给好友' }).click()
  await expect(page.getByText('链接已复制')).toBeVisible()
  const link = await page.evaluate(() => navigator.clipboard.readText())
  // Copying the link adds no call of its own: the second launch is the last change.
  expect(calls).toEqual(['/launch', '/cancel', '/launch'])

  // Turns the same browser into the friend's by replacing the stored session and user. Both values
  // are stored as JSON, so the session needs its quotes as well.
  await page.evaluate(async () => {
    const session = 'sandbox-13900000000'
    const reply = await fetch('/mallapi/userinfo', { headers: { 'third-session': session } })
    const { data } = (await reply.json()) as { data: object }
    localStorage.setItem('third_session', JSON.stringify(session))
    localStorage.setItem('user_info', JSON.stringify(data))
  })
  await openAnew(page, link)
  await expect(dialog(page)).toContainText('是否领取该优惠券')
  await dialog(page).getByRole('button', { name: '取消' }).click()
  await expect(tabs.first()).toHaveText('待使用(0)')
  // Declining sends nothing, so the three calls from before are still all. That is why the reload
  // can offer the coupon a second time.
  expect(calls).toHaveLength(3)
  await page.reload()
  await dialog(page).getByRole('button', { name: '领取' }).click()
  await expect(gift).toBeVisible()
  await expect(tabs.first()).toHaveText('待使用(1)')
})

test('a coupon that has gone since it was chosen is taken off the order', async ({ page }) => {
  const chair = goods.find(({ name }) => name === '云朵懒人椅 新品')!
  await page.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${chair.id}`)
  await page.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await frame(page, confirm).getByRole('button', { name: '平台优惠券' }).click()
  const sheet = page.getByRole('dialog', { name: '平台优惠券' })
  // The wait starts before the click; started afterwards, it could miss the request.
  const offered = page.waitForRequest((call) => call.url().endsWith('/computePrice'))
  await sheet.getByRole('checkbox', { name: '全场满减券' }).click()
  // The request for the price carries the id of this user's coupon, which the launch below needs.
  const { userPlatformCouponId } = (await offered).postDataJSON() as { userPlatformCouponId: string }
  await sheet.getByRole('button', { name: '确定' }).click()
  const bar = page.locator('.submit-bar')
  const total = bar.locator('.price')
  // Read once, while the coupon still counts, to compare with the total after it has been taken
  // off.
  const reduced = await total.textContent()

  // On another phone it is given to a friend.
  await page.evaluate(
    (id) =>
      fetch('/mallapi/couponUserNew/launch', {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', 'third-session': 'demo' },
        body: JSON.stringify({ id }),
      }),
    userPlatformCouponId,
  )
  // The first attempt ends in a message, not at the cashier. Once that is confirmed the total
  // changes, and only the second attempt places the order.
  await bar.getByRole('button', { name: '提交订单' }).click()
  await dialog(page).getByRole('button', { name: '确认' }).click()
  await expect(total).not.toHaveText(reduced!)
  await bar.getByRole('button', { name: '提交订单' }).click()
  await expect(frame(page, cashier)).toBeVisible()
})

test('a coupon that the server refuses is given back alone, and the order can be placed', async ({
  page,
}) => {
  // The list is older than the coupons' terms.
  await amend<{ records: { premiseAmount: number }[] }>(page, '**/beforeorder/list', ({ records }) => {
    // With a threshold of zero the page offers coupons that the order is too small for. The
    // server's own terms stay as they are, so it still refuses the one that needs 299.
    for (const coupon of records) coupon.premiseAmount = 0
  })
  const scent = goods.find(({ name }) => name === '雨后栀子淡香水 50ml')!
  await page.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${scent.id}`)
  await page.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  const checkout = frame(page, confirm)
  await checkout.getByRole('button', { name: '平台优惠券' }).click()
  const sheet = page.getByRole('dialog', { name: '平台优惠券' })
  const tick = (name: string) => sheet.getByRole('checkbox', { name })
  await tick('同城运费券').click()
  await tick('全场满减券').click()
  await expect(dialog(page)).toContainText('满 299 元可用')
  await dialog(page).getByRole('button', { name: '确认' }).click()
  // Of the two coupons only the refused one loses its tick; the one accepted before it must
  // survive.
  await expect(tick('全场满减券')).not.toBeChecked()
  await expect(tick('同城运费券')).toBeChecked()
  await sheet.getByRole('button', { name: '确定' }).click()
  await page.locator('.submit-bar').getByRole('button', { name: '提交订单' }).click()
  await expect(frame(page, cashier)).toBeVisible()
})
