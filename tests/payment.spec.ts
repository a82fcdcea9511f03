/*
 * Drives the shop's cashiers in a browser and checks that an order is paid once, however its
 * answers are lost, delayed or refused. The tests create an order, bend single server answers with
 * `page.route`, `answerFor` or `amend`, act on the page, and compare the requests it sent with the
 * expected ones. `keepMoneyBack` makes an order look unpaid until its returned function is called,
 * so a test acts first and releases afterwards. Listeners and bent answers have to be in place
 * before the tap that sends the request. They belong to the page object and so outlast a reload.
 */
import type { Page } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import {
  amend,
  answerFor,
  expect,
  frame,
  hasRead,
  holdBack,
  openAnew,
  openCashier,
  payAtCashier,
  test,
  turn,
} from './kit.ts'

test.use({ signedIn: true })

/** Orders a mug and opens the cashier for it. `posts` are the payments that the server was asked for. */
async function atCashier(page: Page) {
  const posts: string[] = []
  // Set before the cashier opens. A payment counts when it is sent, so one whose answer is aborted
  // is in the list too. The array is handed out by reference, and later payments still appear in
  // it.
  page.on('request', (request) => {
    if (request.url().endsWith('/pay/doGo'))
      posts.push((request.postDataJSON() as { payType: string }).payType)
  })
  const paymentPrice = await openCashier(page)
  const cashier = frame(page, 'shopPackage/pages/pay/index')
  const button = cashier.locator('.bottom-bar button')
  // Waiting for the exact price, with two decimals (a price of 68 reads ￥68.00), also makes sure
  // that the cashier has loaded the order before a test taps anything.
  await expect(button).toHaveText(`立即付款￥${paymentPrice.toFixed(2)}`)
  const choose = (way: string) => cashier.getByRole('radio', { name: way }).tap()
  const answer = (name: string) => page.getByRole('alertdialog').getByRole('button', { name }).tap()
  return { posts, cashier, button, choose, answer }
}

/** The shop hears of the money only when the function that this gives is called. */
async function keepMoneyBack(page: Page, order: object = {}) {
  const query = '**/pay/doQuery/*'
  // Digits must follow directly, so `/mallapi/order/12` and `/mallapi/orderinfo/12` match while
  // `/mallapi/orderinfo/cancel/12` goes through untouched.
  const record = /\/mallapi\/order(info)?\/\d+$/
  const paid = await answerFor(page, query, (route) =>
    route.fulfill({ json: { code: 0, ok: true, data: false } }),
  )
  // The real order is fetched and only its payment fields are overwritten, so goods and price stay
  // as the server gives them.
  const known = await answerFor(page, record, async (route) => {
    const response = await route.fetch()
    const { data } = (await response.json()) as { data: { order?: object } }
    // The order may lie under `data.order` or be `data` itself. `order` is spread last and wins:
    // with `{ outTime: 0, status: '5' }` the 1200 and the '0' of `status` are replaced, while
    // `isPay` stays '0'.
    const unpaid = { ...(data.order ?? data), isPay: '0', status: '0', outTime: 1200, ...order }
    await route.fulfill({ json: { code: 0, data: { order: unpaid } } })
  })
  // Both answers have to be let go together: the query alone would report the money while the
  // order still read as unpaid.
  return () => {
    known()
    paid()
  }
}

/**
 * Gives the promise of a retrying assertion, so it must be awaited; without that a test could end
 * before the result page is checked.
 */
const succeeded = (page: Page) =>
  expect(frame(page, 'shopPackage/pages/order/order-pay-result/index')).toContainText('支付成功')

test('nothing can be paid whose price isn’t known, at whichever cashier', async ({ page }) => {
  await amend<{ order: { paymentPrice?: number } }>(
    page,
    /\/mallapi\/order\/\d+$/,
    ({ order }) => delete order.paymentPrice,
  )
  await openCashier(page)
  // The part behind the question mark names the order. It is reused so that three different
  // cashiers open the same one.
  const [, query] = page.url().split('?')
  for (const route of ['shopPackage', 'microClass', 'appointPackage'].map(
    (one) => `${one}/pages/pay/index`,
  )) {
    await page.goto(`/#/${route}?${query}`)
    // The message is awaited first. A count of zero is also true of a page that is still empty, so
    // the two checks after it mean something only once the page has settled.
    await expect(frame(page, route)).toContainText('订单金额有误')
    await expect(frame(page, route).getByRole('radio')).toHaveCount(0)
    await expect(frame(page, route).locator('.bottom-bar')).toHaveCount(0)
  }
  // Nor in a sheet, where a tap would take whatever the server thinks of.
  await amend<{ amount?: number }>(page, /rechargecard\/\d+$/, (card) => delete card.amount)
  await page.goto(`/#/assetPackage/pages/rechargeCardDetail/rechargeCardDetail?id=${id('other', 1000)}`)
  await page.getByRole('button', { name: '立即开通' }).tap()
  await expect(page.getByRole('dialog')).toContainText('订单金额有误')
  await expect(page.getByRole('dialog').locator('.pay-way')).toHaveCount(0)
})

test('a cancelled payment is made in another way, and once though its answer is lost', async ({ page }) => {
  const { posts, button, choose, answer } = await atCashier(page)
  await choose('支付宝')
  await button.tap()
  await answer('取消')
  await expect(button).toBeEnabled()
  await choose('余额支付')
  // `route.fetch` lets the server carry out the payment and `route.abort` then hides the answer
  // from the page. With `times: 1` only the next payment is hit, and a repeated one would reach
  // the server normally.
  await page.route(
    '**/pay/doGo',
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  await button.tap()
  await succeeded(page)
  // The cancelled attempt gave '2' and the one from the balance '3'. A repeat after the lost
  // answer would show as a third entry.
  expect(posts).toEqual(['2', '3'])
})

test('ways that did not come are asked for again, and a payment succeeds though its order cannot be read', async ({
  page,
}) => {
  // Set before the cashier opens, so its first request for the ways to pay already fails. The page
  // must not present that failure as there being no ways, which is what the next count checks.
  const connect = await answerFor(page, '**/payType/getPayType?*', (route) => route.abort())
  const { cashier, button, choose, answer } = await atCashier(page)
  await expect(cashier.getByText('暂无可用')).toHaveCount(0)
  await answer('确认')
  // The connection has to be back before the retry is tapped, or that request would be aborted as
  // well.
  connect()
  await cashier.getByRole('button', { name: '重试' }).tap()
  await choose('余额支付')
  // From here on the order can't be read, so the page that follows has to show its button without
  // the order's data.
  await answerFor(page, '**/mallapi/order/*', (route) => route.abort())
  await button.tap()
  await expect(page.getByRole('button', { name: '查看订单' })).toBeVisible()
})

/** Photographs what the bank says. */
async function addVoucher(page: Page) {
  const transfer = frame(page, 'shopPackage/pages/pay/underline-pay')
  // The wait for the file chooser starts together with the tap. Awaiting the tap first could miss
  // the event.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    transfer.getByRole('button', { name: '添加图片' }).tap(),
  ])
  await chooser.setFiles('docs/client.png')
  // The delete label appears once the picture is accepted, so the form isn't submitted before it
  // has one.
  await expect(transfer.getByLabel('删除')).toBeVisible()
  return transfer
}

test('whoever comes back from their bank to an order that has ended reads who returns the money', async ({
  page,
}) => {
  const { button, choose } = await atCashier(page)
  // Read while the cashier is still open, because the address changes as soon as the transfer page
  // is entered.
  const orderId = /orderId=(\w+)/.exec(page.url())![1]!
  await choose('线下转账')
  await button.tap()
  const transfer = await addVoucher(page)
  // Sent beside the page rather than through it, so the open transfer page isn't told of the
  // cancellation and finds out only when it submits.
  await page.request.put(`/mallapi/orderinfo/cancel/${orderId}`, { headers: { 'third-session': 'demo' } })
  await transfer.getByRole('button', { name: '现在提交' }).tap()
  // The `s` flag lets the dot cross line breaks, as the two phrases may stand in separate blocks.
  // Their order matters: first the cancellation, then who returns the money.
  await expect(transfer).toContainText(/订单已取消.*由商家退还/s)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await page.reload()
  await transfer.getByRole('button', { name: '联系客服' }).tap()
  await expect(frame(page, 'shopPackage/pages/customer-service/customer-service-list/index')).toBeVisible()
})

test('a transfer is handed in once though its answer is lost, and nothing else pays meanwhile', async ({
  page,
}) => {
  const { cashier, button, choose } = await atCashier(page)
  const cashierUrl = page.url()
  await choose('线下转账')
  await button.tap()
  const transfer = await addVoucher(page)
  // Expects a whole amount, a deadline between 19:00 and 19:59, and a number of `MM` with at least
  // ten digits, in this order. The check therefore depends on the time that the page goes by.
  await expect(transfer).toContainText(/￥\d+\.00\s*请在 19:\d\d 内转账.*MM\d{10}/s)
  // No `times` here: every submission reaches the server and loses its answer, so the page can't
  // learn of the success from any of them.
  await page.route('**/unifiedOrder2', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await transfer.getByRole('button', { name: '现在提交' }).tap()
  await expect(frame(page, 'shopPackage/pages/order/order-pay-result/index')).toContainText(
    '线下转账完成支付',
  )
  await expect(page.getByRole('alertdialog')).toHaveCount(0)

  // Returning to the remembered address shows whether the order, with its transfer handed in,
  // still offers a way to pay.
  await page.goto(cashierUrl)
  await expect(cashier).toContainText('管理人员正在为您进行审核')
  await expect(cashier.getByRole('radio')).toHaveCount(0)
})

test('a payment that is confirmed late is not made again, not even after a reload', async ({ page }) => {
  const { posts, button, answer } = await atCashier(page)
  const release = await keepMoneyBack(page)
  await button.tap()
  await answer('支付')
  await expect(page.getByText('查询支付结果')).toBeVisible()
  await expect(button).toBeDisabled()

  // A reload drops whatever the page held in memory, yet the held back answers stay. The question
  // that follows must rest on something that outlives the document.
  await page.reload()
  await button.tap()
  await answer('等待确认')
  await expect(button).toBeDisabled()
  release()
  await succeeded(page)
  // The button was tapped twice, before and after the reload, but only the first tap led to a
  // payment.
  expect(posts).toEqual(['1'])
})

test('whoever turns back from the way on has paid, and pays nothing again', async ({ page }) => {
  await openCashier(page)
  const { hash } = new URL(page.url())
  await page.goto('/#/pages/index/index')
  // Changing the hash switches the route without loading the document anew. The order of the first
  // cashier is thereby opened in another one.
  await page.evaluate((url) => (location.hash = url), hash.replace('shopPackage', 'microClass'))
  const cashier = frame(page, 'microClass/pages/pay/index')
  await cashier.getByRole('radio', { name: '余额支付' }).tap()
  let posts = 0
  page.on('request', (request) => void (posts += Number(request.url().endsWith('/unifiedOrder2'))))
  // The script of the next page is held back, which freezes the moment between a finished payment
  // and the page that tells of it.
  const release = await holdBack(page, /applicationSuccess.*js$/)
  const wayOn = page.waitForRequest(/applicationSuccess.*js$/)
  const button = cashier.locator('.bottom-bar button')
  await button.tap()
  await wayOn
  const waits = page.locator('.dialog-spinner')
  await expect(waits).toBeVisible()
  // Going back takes away the spinner but leaves the cashier open, since its button is tapped once
  // more below.
  await page.goBack()
  await expect(waits).toHaveCount(0)
  release()
  await button.tap()
  await expect(frame(page, 'microClass/pages/applicationSuccess/applicationSuccess')).toBeVisible()
  // The second tap only leads on: a second order request would have raised the count to 2.
  expect(posts).toBe(1)
})

/** Between the order and its money. */
const delays: Record<string, (page: Page) => Promise<unknown>> = {
  'their phone slept': (page) => page.clock.fastForward('40:00'),
  'the money came when nobody asked about it any more': (page) => page.clock.runFor('40:00'),
}
for (const [name, pass] of Object.entries(delays))
  test(`whoever has left is told once that it is paid, though ${name} and another page opens`, async ({
    page,
  }) => {
    // Installed before the page opens, so that the timers it sets are the ones that the test
    // moves.
    await page.clock.install()
    const { button, choose } = await atCashier(page)
    const { hash } = new URL(page.url())
    await choose('网银支付')
    await button.tap()
    // Kept while the bank's frame is on the screen. The page is left next, and the payment is
    // later posted to this address directly.
    const bank = await page.locator('iframe').getAttribute('src')
    await page.goto('/#/shopPackage/pages/order/order-list/index?status=0')
    const unpaid = page.locator('.order-card').filter({ hasText: '粗陶马克杯' })
    await expect(unpaid).toBeVisible()
    await pass(page)
    await page.request.post(bank!, { form: { outcome: 'paid' } })
    const message = page.getByRole('alertdialog', { name: '支付成功' })
    // An answer that is slower than the clock runs is lost.
    await expect(async () => {
      for (const state of ['hidden', 'visible'] as const) await turn(page, state)
      await page.clock.runFor('00:30')
      await expect(message).toContainText('粗陶马克杯', { timeout: 1000 })
    }).toPass()
    await expect(unpaid).toHaveCount(0)

    // The message is still unread, so it has to be there on another page too. Only after its
    // button is tapped may it stay away, which the last line checks.
    await page.goto('/#/pages/index/index')
    await expect(frame(page, 'pages/index/index')).toBeVisible()
    await expect(message).toBeVisible()
    await message.getByRole('button').tap()
    await page.evaluate((url) => (location.hash = url), hash)
    await succeeded(page)
    await expect(message).toHaveCount(0)
  })

test('a payment may arrive after the time to pay is over', async ({ page }) => {
  await page.clock.install()
  const { cashier, button, answer } = await atCashier(page)
  // The order now reads as run out (`outTime` 0, `status` '5') and unpaid, while the payment made
  // next is still unconfirmed.
  const release = await keepMoneyBack(page, { outTime: 0, status: '5' })
  await button.tap()
  await answer('支付')
  await page.clock.fastForward('21:00')
  await expect(cashier).toContainText('订单已超时取消')
  await expect(cashier.getByRole('button', { name: /立即付款/ })).toHaveCount(0)
  // The cashier has already given the order up and removed its button, and must still notice the
  // money once the query reports it.
  release()
  await succeeded(page)
})

/** What leads to the cashier with an order of its own, and how it is asked for. */
const bills: [string, string, (page: Page) => Promise<unknown>][] = [
  [
    'a bill at the counter',
    `shopPackage/pages/shop/pay/pay?shopId=${id('shop', 1)}`,
    async (page) => {
      await page.getByPlaceholder('请输入金额').fill('12.50')
      // The double click stands for an impatient user; a second bill from it would show in the
      // counted requests.
      await page.getByRole('button', { name: '确认支付' }).dblclick()
    },
  ],
  [
    'a room',
    `shopPackage/pages/blindbox/activity-form/activity-form?id=${id('goods', 87)}&shop_id=${id('shop', 2)}`,
    async (page) => {
      await page.getByPlaceholder('人数').fill('3')
      await page.getByRole('button', { name: '提交' }).dblclick()
    },
  ],
]
for (const [name, url, order] of bills)
  test(`${name} that may be paid is asked about before it is paid again, after a reload too`, async ({
    page,
  }) => {
    const posts: string[] = []
    page.on('request', (call) => {
      // The captured group names the request: either kind of order creation or the payment. An
      // order with its payment makes two entries.
      const asked = /(offline\/submit|createOrder|pay\/doGo)$/.exec(call.url())
      if (asked) posts.push(asked[1]!)
    })
    const release = await keepMoneyBack(page)
    const pay = async () => {
      await page.goto(`/#/${url}`)
      await order(page)
      const cashier = frame(page, 'shopPackage/pages/pay/index')
      await expect(cashier.getByRole('radio', { name: '余额支付' })).toBeVisible()
      // Nobody would look at its voucher.
      await expect(cashier.getByRole('radio', { name: '线下转账' })).toHaveCount(0)
      await cashier.locator('.bottom-bar button').tap()
    }
    const answer = (text: string) => page.getByRole('alertdialog').getByRole('button', { name: text }).tap()
    await pay()
    await answer('支付')
    await expect(page.getByText('查询支付结果')).toBeVisible()
    await openAnew(page, '/#/pages/user/user-center/dragindex')
    await pay()
    await answer('等待确认')
    release()
    await expect(page.getByText('支付成功').last()).toBeVisible()
    // One order and one payment, although the form was sent twice and each time with a double
    // click.
    expect(posts).toHaveLength(2)

    // Who has read that it is paid can order the same once more.
    await hasRead(page)
    await pay()
    await answer('支付')
    await expect(page.getByText('支付成功').last()).toBeVisible()
    expect(posts).toHaveLength(4)
  })

test('a service is paid for though the school doesn’t say whether it is a course', async ({ page }) => {
  const services = 'shopPackage/pages/order/virtualOrder/virtualOrder'
  // The handler does nothing, so the request neither succeeds nor fails but hangs. The payment may
  // not wait for it.
  await page.route(/lesson_findApiLessonInfo/, () => {})
  await page.goto(`/#/${services}?status=0`)
  await frame(page, services).getByRole('button', { name: '立即付款' }).first().tap()
  await payAtCashier(page)
})

test('a bill that may be there already isn’t made again unasked', async ({ page }) => {
  const [, url, order] = bills[0]!
  let posts = 0
  await page.route('**/offline/submit', async (route) => {
    // `posts++` gives the old value: 0 for the first request, which is carried out and loses its
    // answer, and 1 or more for later ones, which pass normally.
    if (posts++) return route.fallback()
    await route.fetch()
    await route.abort()
  })
  await page.goto(`/#/${url}`)
  await order(page)
  const dialog = page.getByRole('alertdialog')
  await dialog.getByRole('button', { name: '确认' }).tap()
  const pay = page.getByRole('button', { name: '确认支付' })
  await pay.tap()
  await expect(dialog).toContainText('可能已经成功')
  // Still 1 after the second tap: the question comes before the request, and only the button to go
  // on may send another.
  expect(posts).toBe(1)
  await dialog.getByRole('button', { name: '继续' }).tap()
  await expect(frame(page, 'shopPackage/pages/pay/index')).toBeVisible()
})

test('whoever may have paid for an activity is asked before they fill in its form again', async ({
  page,
}) => {
  const posts: string[] = []
  page.on('request', (call) => {
    const asked = /(createOrder|pay\/doGo|amActivityCount)$/.exec(call.url())
    // Only a POST counts, so reading from one of these addresses adds nothing.
    if (asked && call.method() === 'POST') posts.push(asked[1]!)
  })
  const release = await keepMoneyBack(page)
  const answer = (text: string) => page.getByRole('alertdialog').getByRole('button', { name: text }).tap()
  const enrol = page.getByRole('button', { name: '立即报名' })
  await page.goto(`/#/activePackage/pages/activity/activityList/detail?id=${id('activity', 702)}`)
  await enrol.tap()
  const form = page.getByRole('dialog', { name: '填写报名信息' })
  await form.getByRole('textbox', { name: '姓名' }).fill('何美玲')
  await form.getByRole('textbox', { name: '手机号' }).fill('13711112222')
  await form.getByRole('button', { name: '确认报名' }).dblclick()
  await frame(page, 'shopPackage/pages/pay/index').locator('.bottom-bar button').tap()
  await answer('支付')
  await expect(page.getByText('查询支付结果')).toBeVisible()

  await page.goBack()
  await page.reload()
  await enrol.tap()
  await answer('等待确认')
  await expect(page.getByText('查询支付结果')).toBeVisible()
  release()
  await expect(page.getByText('报名活动成功')).toBeVisible()
  // The exact order matters: the enrolment is counted last, after the payment, and nothing is
  // repeated by the second attempt to enrol.
  expect(posts).toEqual(['createOrder', 'pay/doGo', 'amActivityCount'])
})

test('a purchase whose money is on its way is not given up unasked, and not at all once it has come', async ({
  page,
}) => {
  let provider = ''
  // The page hears that the money is paid, but the provider in the sandbox was never reached. Its
  // address is kept so that the test can deliver the payment later.
  await page.route('**/sandbox/provider/*', (route) => {
    provider = route.request().url()
    return route.fulfill({ json: { paid: true } })
  })
  const cancelled: string[] = []
  page.on('request', (call) => void (call.url().includes('/orderinfo/cancel/') && cancelled.push(call.url())))
  await page.goto(`/#/shopPackage/pages/pay/index?isPay=0&orderId=${id('order', 2200)}`)
  await frame(page, 'shopPackage/pages/pay/index').locator('.bottom-bar button').tap()
  const question = page.getByRole('alertdialog')
  await question.getByRole('button', { name: '支付' }).tap()
  await expect(page.getByText('查询支付结果')).toBeVisible()

  // Its parts have numbers of their own.
  await page.goto('/#/shopPackage/pages/order/order-list/index?status=0')
  const list = frame(page, 'shopPackage/pages/order/order-list/index')
  const part = list.locator('.order-card').filter({ hasText: '小种红茶' })
  await part.getByRole('button', { name: '取消订单' }).tap()
  await expect(question).toContainText('付款还没有得到确认')
  // `page.request` isn't subject to the page's routes, so this call gets past the handler above
  // and reaches the provider. The money thus arrives while the question is still open.
  await page.request.post(provider)
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(part).toHaveCount(0)
  // Confirming the cancellation must check for the money first, so no cancel request may have left
  // the page.
  expect(cancelled).toEqual([])
})

test('a group leads on, however late its order is marked as paid', async ({ page }) => {
  await openCashier(page)
  await payAtCashier(page)
  let reads = 0
  // Set after the payment, so that reads are counted from the reload on. Reads one to four say
  // unpaid and the fifth says paid; a page that gave up sooner would never reach the goods.
  await amend<{ order: object }>(page, /\/mallapi\/order\/\d+$/, ({ order }) => {
    Object.assign(order, {
      orderMarketType: '2',
      grouponId: '8',
      groupId: '7',
      isPay: ++reads > 4 ? '1' : '0',
    })
  })
  await page.reload()
  // `grouponId` 8 arrives as `doughId=8`, and `groupId` 7 keeps its name.
  await expect(page).toHaveURL(/goods-detail\/index\?id=\d+&doughId=8&isFromPay=1&groupId=7$/)
})
