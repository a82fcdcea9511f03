/*
 * Walks the bargaining pages in a browser: starting a bargain, helping with a friend's, buying at
 * the price reached and starting an expired one again. The bodies gathered by sentTo are compared
 * after the page has acted, which shows whether a double click or a refusal led to an extra call.
 * Recorders and routes are set up before the page acts, since neither sees requests that have
 * already gone out.
 */
import type { Page } from '@playwright/test'
import { bargains } from '../sandbox/bargains.ts'
import { id } from '../sandbox/tenant/ids.ts'
import { expect, frame, payAtCashier, test } from './kit.ts'

test.use({ signedIn: true })

const detail = 'shopPackage/pages/bargain/bargain-detail/index'
const [lamp] = bargains

/** The bodies that a call was sent with. */
function sentTo(page: Page, path: string) {
  const bodies: Record<string, unknown>[] = []
  page.on('request', (call) => {
    if (call.method() === 'POST' && call.url().endsWith(path)) bodies.push(call.postDataJSON())
  })
  return bodies
}

test('a bargain is started, cut down by friends, and bought at the price reached', async ({ page }) => {
  const starts = sentTo(page, '/bargainuser')
  const orders = sentTo(page, '/orderinfo/new')
  // The handler reads this flag anew for each request, so setting it to false lets the next one
  // through to the server without removing the route.
  let refuses = true
  await page.route('**/mallapi/bargainuser', (call) =>
    refuses ? call.fulfill({ json: { code: 1, msg: '活动太火爆了', data: null } }) : call.continue(),
  )

  await page.goto('/#/shopPackage/pages/bargain/bargain-list/index?shopId=-1')
  await page
    .getByRole('article')
    .filter({ hasText: lamp!.name })
    .getByRole('button', { name: '前去砍价' })
    .click()
  const bargain = frame(page, detail)
  const start = bargain.getByRole('button', { name: '发起砍价' })
  await start.click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
  // A refusal leaves the way open.
  refuses = false
  await start.dblclick()
  await expect(bargain.getByText('25.00%')).toBeVisible()
  // One body is from the refused try and one from the double click: a refused request still
  // counts, as the event fires when the page sends it.
  expect(starts).toEqual([{ bargainId: lamp!.id }, { bargainId: lamp!.id }])

  const buy = bargain.getByRole('button', { name: '砍价后购买' })
  // Takes the first number from the label, so ￥12.50 would become 12.5; toFixed(2) below turns it
  // back into 12.50 for the text comparison.
  const price = Number(/[\d.]+/.exec(await buy.innerText())![0])
  expect(price).toBeLessThan(lamp!.salesPrice)
  await buy.dblclick()
  const confirmation = frame(page, 'shopPackage/pages/order/order-confirm/index')
  await expect(confirmation.locator('.submit-bar .price')).toHaveText(`￥${price.toFixed(2)}`)
  await confirmation.getByRole('button', { name: '提交订单' }).click()
  await payAtCashier(page)
  expect(orders).toEqual([
    expect.objectContaining({
      orderMarketType: 1,
      marketId: lamp!.id,
      relationId: expect.stringMatching(/^\d+$/),
      paymentPrice: price,
      skus: [expect.objectContaining({ marketId: lamp!.id, skuId: lamp!.skuId, quantity: 1 })],
    }),
  ])

  await page.goto('/#/shopPackage/pages/bargain/bargain-user-list/index')
  const own = frame(page, 'shopPackage/pages/bargain/bargain-user-list/index')
  await own
    .getByRole('article')
    .filter({ hasText: lamp!.name })
    .getByRole('button', { name: '查看详情' })
    .click()
  await expect(frame(page, detail).last().getByText('恭喜您已经砍价成功')).toBeVisible()
})

test('a bargain that begins anew says so in the user’s list', async ({ page }) => {
  const list = 'shopPackage/pages/bargain/bargain-user-list/index'
  await page.goto(`/#/${list}`)
  const own = frame(page, list).getByRole('article')
  // The locator is evaluated afresh at each use, so the same `own` counts one running bargain now
  // and two after the expired one is started again.
  await expect(own.filter({ hasText: '进行中' })).toHaveCount(1)
  await own.filter({ hasText: '已过期' }).getByRole('button', { name: '查看详情' }).click()
  await frame(page, detail).getByRole('button', { name: '重新发起砍价' }).click()
  await expect(frame(page, detail).getByRole('button', { name: '邀请好友帮砍' })).toBeVisible()
  await page.goBack()
  await expect(own.filter({ hasText: '进行中' })).toHaveCount(2)
})

test('a friend who scans the poster helps once, and sees who else did', async ({ page }) => {
  const cuts = sentTo(page, '/bargaincut')
  const asked = id('other', 7000)
  // Encoded twice because reading the query undoes one layer: & becomes %26 and then %2526, and
  // one decoding leaves %26, which cannot be taken for a separator.
  const scene = encodeURIComponent(encodeURIComponent(`${asked}&U1`))
  await page.goto(`/#/${detail}?scene=${scene}&bargainUserId=1&id=2`)
  const bargain = frame(page, detail)
  const friends = bargain.locator('section').filter({ hasText: '砍价亲友团' }).getByRole('listitem')
  await expect(friends).toHaveCount(10)
  await bargain.getByRole('button', { name: '帮砍一刀' }).dblclick()
  const thanks = page.getByRole('alertdialog')
  await expect(thanks).toContainText(/恭喜为好友砍下\d+\.\d\d元/)
  await thanks.getByRole('button', { name: '确定' }).click()
  await expect(bargain.getByText('已经砍过了')).toBeVisible()
  await expect(friends.first()).toContainText('陈小满')
  await bargain.getByRole('button', { name: '加载更多' }).click()
  await expect(friends).toHaveCount(11)
  // The id from the scene must win over the bargainUserId=1 that stands in the same address, and
  // the double click must send one cut.
  expect(cuts).toEqual([{ bargainUserId: asked }])
})

test('a cut whose answer got lost shows as made', async ({ page }) => {
  await page.route('**/mallapi/bargaincut', async (call) => {
    // Awaiting the fetch first makes the server carry out the cut; only then is the page's request
    // aborted, so the page sees a failure for something that was done.
    await call.fetch()
    await call.abort()
  })
  await page.goto(`/#/${detail}?bargainUserId=${id('other', 7000)}`)
  await frame(page, detail).getByRole('button', { name: '帮砍一刀' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
  await expect(frame(page, detail).getByText('已经砍过了')).toBeVisible()
})
