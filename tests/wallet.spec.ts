/*
 * Follows money and points from the form through the choice of a payment way to the sums shown
 * afterwards. The usual path is `submit`, `payBy` and `agree`: press the button at the bottom,
 * pick a way in the dialog, then answer the alert. Several tests disturb that path by aborting,
 * delaying or replacing the answers about orders, payments and prices, and check that a late or
 * lost answer isn't credited to the wrong purchase. Such routes and waits have to be set up before
 * the step that triggers the request.
 */
import type { Page } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import { answerFor, expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const balance = 'assetPackage/pages/userBalance/userBalance'
const recharge = 'assetPackage/pages/userBalance/recharge'
const points = 'assetPackage/pages/userIntegral/userIntegral'
const details = 'assetPackage/pages/userIntegral/integralDetails'
const buyPoints = 'assetPackage/pages/userIntegral/rechargeIntegral'
const orders = 'shopPackage/pages/order/order-list/index'
const cashier = 'shopPackage/pages/pay/index'

/**
 * Returns the button without pressing it, so that tests can also check its text or its absence.
 * The two helpers below do click.
 */
const submit = (page: Page, route: string) => frame(page, route).locator('.bottom-bar button')
const payBy = (page: Page, way: string) => page.getByRole('dialog').getByRole('button', { name: way }).click()
/**
 * Presses whichever button is named, so with `取消` it declines the payment.
 */
const agree = (page: Page, name = '支付') =>
  page.getByRole('alertdialog').getByRole('button', { name }).click()

test('money topped up once shows on every page', async ({ page }) => {
  await page.goto(`/#/${balance}`)
  const purse = frame(page, balance).locator('.purse')
  await expect(purse).toContainText('268.00 元')
  // A list that fails meanwhile doesn't keep the old sum.
  await page.route('**/yue/details?type=2*', (route) => route.abort(), { times: 1 })
  await frame(page, balance).getByRole('tab', { name: '余额消费' }).click()
  await expect(frame(page, balance)).toContainText('加载失败')
  await purse.getByRole('button', { name: '充值' }).click()

  const form = frame(page, recharge)
  // Submitting too early shows the order of the checks: first a sum has to be chosen, then the
  // agreement ticked.
  await submit(page, recharge).click()
  await expect(page.getByText('请选择充值金额')).toBeVisible()
  await form.getByRole('radio', { name: /^300/ }).click()
  await submit(page, recharge).click()
  await expect(page.getByText('请勾选充值协议')).toBeVisible()
  await form.getByRole('checkbox').click()
  await submit(page, recharge).click()
  await expect(page.getByRole('dialog').locator('.pay-way')).toContainText(['微信支付', '支付宝', '网银支付'])
  await payBy(page, '微信支付')
  await agree(page, '取消')
  await expect(page.getByText('充值失败')).toBeVisible()

  // The cancelled attempt must leave the form as it was, since neither the sum nor the checkbox is
  // touched again. Waiting from here on skips the first order and catches the second.
  const ordering = page.waitForRequest('**/invest/submit')
  await submit(page, recharge).click()
  await payBy(page, '支付宝')
  // A fixed option is ordered by its id, and the amount stays empty.
  expect((await ordering).postDataJSON()).toMatchObject({ amount: '', optionId: 'invest-300' })
  await agree(page)
  await expect(form).toHaveCount(0)
  // 268.00 and the 300.00 paid make 568.00; another 10.00, which has a row of its own below, makes
  // 578.00.
  await expect(purse).toContainText('578.00 元')
  await expect(frame(page, balance).locator('.change').first()).toContainText(/用于订单支付\s*-58\.8/)
  await frame(page, balance).getByRole('tab', { name: '增加余额' }).click()
  await expect(frame(page, balance).locator('.change').first()).toContainText(
    /后台充值\s*\+ 10\.00.*￥578\.00/s,
  )
  await page.goto(`/#/${points}`)
  await expect(frame(page, points).locator('.points-card')).toContainText('1480 分')

  // More than there was before.
  await page.goto(`/#/${orders}?status=0`)
  await frame(page, orders).getByRole('button', { name: '立即付款' }).nth(1).click()
  // 565.40 is more than the 268.00 from the start, so the balance covers it only if the cashier
  // knows of the top-up. What remains is 578.00 - 565.40 = 12.60.
  await expect(frame(page, cashier)).toContainText('565.4')
  await frame(page, cashier).getByRole('radio', { name: '余额支付' }).click()
  await frame(page, cashier).getByRole('button', { name: '立即付款' }).click()
  await expect(page.getByText('支付成功')).toBeVisible()
  await page.goto(`/#/${balance}`)
  await expect(purse).toContainText('12.60 元')
})

test('a bank that takes its time is waited for, and only there', async ({ page }) => {
  const card = id('other', 902)
  await page.goto(`/#/${balance}?pagetype=2&cardid=${card}`)
  const purse = frame(page, balance).locator('.purse')
  await expect(purse).toContainText('20.50 元')
  await expect(purse.getByRole('button', { name: '充值' })).toHaveCount(0)

  // The card's purse has no button for topping up, so the form is opened by its address.
  await page.goto(`/#/${recharge}?pagetype=2&cardid=${card}&id=${card}`)
  const form = frame(page, recharge)
  await form.getByRole('textbox').fill('12.3')
  await form.getByRole('checkbox').click()
  await submit(page, recharge).click()
  await payBy(page, '网银支付')
  const bank = page.frameLocator('iframe')
  await bank.getByRole('button', { name: '付款，稍后到账' }).click()
  await expect(bank.getByText('付款完成')).toBeVisible()
  let asked = 0
  // Adds 1 for each query about the payment and 0 for other requests. Counting starts once the
  // bank has reported the payment, while its page is still open.
  page.on('request', (request) => (asked += Number(request.url().includes('/pay/doQuery/'))))
  // That nothing is sent can't be waited for, hence the fixed second.
  await page.waitForTimeout(1000)
  expect(asked).toBe(0)
  await frame(page, 'shopPackage/pages/public/webview/webview').getByText('返回').click()
  // The money arrives later, so this gets more time. The card then holds 20.50 + 12.30 = 32.80.
  await expect(page.getByText('充值成功')).toBeVisible({ timeout: 15_000 })
  await expect(form).toHaveCount(0)
  await expect(purse).toContainText('32.80 元')
})

test('money that arrived while the user was away doesn’t pass for what they buy now', async ({ page }) => {
  await page.goto(`/#/${recharge}`)
  const form = frame(page, recharge)
  const buy = async (option: RegExp) => {
    await form.getByRole('radio', { name: option }).click()
    // `check` leaves a ticked box alone, where a click would untick it, so `buy` works whatever
    // state the form is in.
    await form.getByRole('checkbox').check()
    await submit(page, recharge).click()
    await payBy(page, '微信支付')
  }
  // As long as these queries fail, the page can't learn that the 50 was paid.
  const hear = await answerFor(page, '**/pay/doQuery/**', (route) => route.abort())
  await buy(/^50元/)
  const queried = page.waitForRequest('**/pay/doQuery/**')
  await agree(page)
  // The purchase has to be asked about at least once before its stored record is changed.
  await queried
  // Sixteen minutes later.
  await page.evaluate(() => {
    // The purchase under way is kept in localStorage, which survives the reload. Moving `begunAt`
    // back by 16 * 60,000 = 960,000 ms ages it without a real wait.
    const key = Object.keys(localStorage).find((one) => one.includes('.purchases.'))!
    const kept = JSON.parse(localStorage.getItem(key)!) as { data: { begunAt: number } }
    kept.data.begunAt -= 16 * 60_000
    localStorage.setItem(key, JSON.stringify(kept))
  })
  await page.reload()
  hear()
  await expect(page.getByRole('alertdialog')).toContainText(/支付成功.*50/s)
  await agree(page, '确定')
  // Set up only after the old payment has been acknowledged, so the order caught here is the new
  // one. It has to be for 300, not the 50 that came in late.
  const ordering = page.waitForRequest('**/invest/submit')
  await buy(/^300/)
  expect((await ordering).postDataJSON()).toMatchObject({ optionId: 'invest-300' })
  await agree(page)
  await expect(page.getByText('充值成功')).toBeVisible()
})

test('a small sum that arrives after all doesn’t pass for the large one that is chosen now', async ({
  page,
}) => {
  await page.goto(`/#/${recharge}`)
  const form = frame(page, recharge)
  const hear = await answerFor(page, '**/pay/doQuery/**', (route) => route.abort())
  // The response is needed, not just the request, because it carries the `notifyUrl` used below.
  const ordering = page.waitForResponse('**/invest/submit')
  await form.getByRole('radio', { name: /^50元/ }).click()
  await form.getByRole('checkbox').click()
  await submit(page, recharge).click()
  await payBy(page, '微信支付')
  const { data } = (await (await ordering).json()) as { data: { notifyUrl: string } }
  await agree(page, '取消')
  await form.getByRole('radio', { name: /^300/ }).click()
  await submit(page, recharge).click()
  // Reports the 50 as paid after the user has cancelled it. Queries are let through only
  // afterwards, so the first answer the page gets already says that the money is there.
  await page.request.post(data.notifyUrl)
  hear()
  await payBy(page, '微信支付')
  await expect(page.getByRole('alertdialog')).toContainText(/50\.00.*已经到账/s)
  // The arrived 50 must not complete the purchase of 300. The user is asked first, and only buying
  // again leads to the second `agree`, which pays the large sum.
  await agree(page, '再次购买')
  await agree(page)
  await expect(page.getByText('充值成功')).toBeVisible()
})

test('a web payment opens only for who still waits for it', async ({ page }) => {
  const way = { id: 'web', paymentTypeName: '网页支付', paymentTypeValue: 'soepay' }
  await page.route('**/payType/getPayType**', (route) => route.fulfill({ json: { code: 0, data: [way] } }))
  let answer = () => {}
  await page.route('**/invest/submit', async (route) => {
    // Each order waits until the test calls `answer`, which belongs to the latest order.
    await new Promise<void>((resolve) => (answer = resolve))
    await route.fulfill({ json: { code: 0, data: { orderNo: 'W1', payUrl: 'https://pay.test/' } } })
  })
  await page.goto(`/#/${balance}`)
  const form = frame(page, recharge)
  const order = async () => {
    await frame(page, balance).getByRole('button', { name: '充值' }).click()
    await form.getByRole('radio', { name: /^50元/ }).click()
    await form.getByRole('checkbox').click()
    await submit(page, recharge).click()
    // Both run together so that the request isn't missed, and the order is on its way before the
    // test goes on.
    await Promise.all([page.waitForRequest('**/invest/submit'), payBy(page, '网页支付')])
  }
  await order()
  await page.goBack()
  await expect(form).toHaveCount(0)
  answer()
  // Leaves a wrong redirect time to happen; the address has to stay that of the balance page.
  await page.waitForTimeout(500)
  await expect(page).toHaveURL(/userBalance\/userBalance/)

  // The counterpart: the same answer does open the payment page while the form is still there.
  await order()
  answer()
  await expect(page).toHaveURL(/webview/)
})

test('options that fail to load are asked for again', async ({ page }) => {
  await page.route(
    '**/invest/option/list',
    (route) => route.fulfill({ json: { code: 1, msg: '稍后再试' } }),
    {
      times: 1,
    },
  )
  await page.goto(`/#/${recharge}`)
  await agree(page, '确认')
  // Without options there is nothing to submit, so the button is missing until the retry. The
  // route fails just once, and the second request gets the real list.
  await expect(submit(page, recharge)).toHaveCount(0)
  await frame(page, recharge).getByRole('button', { name: '重试' }).click()
  await expect(frame(page, recharge).getByRole('radio')).toHaveCount(6)
})

test('points are paid at the price of what stands there', async ({ page }) => {
  const prices: string[] = []
  await page.route('**/pointsconfig/recharge/*', async (route) => {
    // The last part of the path is the number of points whose price is asked for.
    const asked = route.request().url().split('/').at(-1)!
    prices.push(asked)
    // The first answer comes last.
    if (asked === '50') await new Promise((resolve) => setTimeout(resolve, 1500))
    await route.continue()
  })
  await page.goto(`/#/${buyPoints}`)
  const entry = frame(page, buyPoints).getByRole('textbox')
  const button = submit(page, buyPoints)
  await expect(button).toHaveText('确认充值(￥ 0 )')
  await entry.fill('50')
  // Typing goes on only after the price of 50 has been requested, so that two requests are under
  // way at once.
  await expect.poll(() => prices).toEqual(['50'])
  await entry.pressSequentially('00')
  await expect(button).toHaveText('确认充值(￥ 500 )')
  // Gives the delayed price of 50 time to come in; it must not replace the price of the 5000 that
  // stands there now.
  await page.waitForTimeout(1200)
  await expect(button).toHaveText('确认充值(￥ 500 )')
  // 500 stood in the field for a moment between the two zeros, and no price is asked for it.
  expect(prices).toEqual(['50', '5000'])

  await entry.fill('100')
  await button.click()
  await payBy(page, '微信支付')
  await agree(page)
  await expect(page.getByText('充值成功')).toBeVisible()
  // The entry is kept after the purchase, so the button again shows the price of 100 points.
  await expect(button).toHaveText('确认充值(￥ 10 )')

  await page.goto(`/#/${points}`)
  await expect(frame(page, points).locator('.points-card')).toContainText('1390 分')
  await frame(page, points).getByRole('button', { name: '已使用积分' }).click()
  const list = frame(page, details)
  // The link for used points has to open the details with the matching tab already chosen.
  await expect(list.getByRole('tab', { name: '积分消耗' })).toHaveAttribute('aria-selected', 'true')
  await list.getByRole('tab', { name: '奖励积分' }).click()
  await expect(list.locator('.change').first()).toContainText(/充值赠送.*\+10/s)
  await list.locator('.load-more').scrollIntoViewIfNeeded()
  // `nth` counts from zero, so at least nine rows have to be there once the end of the list has
  // been scrolled to.
  await expect(list.locator('.change').nth(8)).toBeAttached()
})
