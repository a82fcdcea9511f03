/*
 * Drives two kinds of paid draw, blind boxes and raffle shares, from choosing an option through
 * payment to the prizes and the records. choose brings a test to the pay page; from there the
 * tests delay or drop the server's answers, reload or go back, and count the requests that follow.
 * Much of this guards one rule: a purchase is paid once and drawn once, whatever happens to the
 * answers. Tests that use unveiled install the page clock before the first navigation, because it
 * moves that clock forward.
 */
import type { Locator, Page } from '@playwright/test'
import { boxes, type Box } from '../sandbox/tenant/lotteries.ts'
import { amend, expect, frame, hasRead, knowFirst, test } from './kit.ts'

test.use({ signedIn: true })

/**
 * Relies on the order in the sandbox: the first entry is used as the blind box, the second as the
 * raffle.
 */
const [blindBox, raffle] = boxes as [Box, Box]
const at = (name: string) => `activePackage/pages/blind-shop/${name}`

interface Answer {
  /**
   * An entry is null for a share that won nothing; the raffle test expects 未中奖 in its place.
   */
  data: ({ name: string } | null)[]
}

/** Chooses an option in the shop that the goods lead to, so many times over. */
async function choose(page: Page, { spuId }: Box, action: string, option: string, more = 0) {
  await page.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${spuId}`)
  await page.getByRole('button', { name: action }).click()
  await page.getByRole('button', { name: option }).click()
  const choice = page.getByRole('dialog', { name: '当前选择' })
  // One is chosen already, so `more` counts extra clicks: with 1, two at 39 make 78.00 and two at
  // 4.5 make 9.
  for (let one = 0; one < more; one++) await choice.getByRole('button', { name: '增加' }).click()
  await choice.getByRole('button', { name: '购买' }).dblclick()
  return frame(page, at('pay'))
}

/** Has the server do what it is asked, and keeps its answers until the function given is called. */
async function held(page: Page, url: string) {
  let tell = () => {}
  // The executor runs at once, so `tell` is already the real resolver when held returns. Once it
  // has been called the promise stays resolved, and later requests to the URL are no longer held.
  const told = new Promise<void>((resolve) => (tell = resolve))
  await page.route(url, async (call) => {
    const response = await call.fetch()
    await told
    await call.fulfill({ response })
  })
  return tell
}

/** Lets the animation end that begins with the server's answer, and the user look at what was drawn. */
async function unveiled(page: Page, prize: Locator) {
  // The answer may come after the first fast-forward, when there is no animation yet to skip, so
  // each attempt moves the clock another 5000 ms and looks for only 300 ms before trying again.
  await expect(async () => {
    await page.clock.fastForward(5000)
    await expect(prize).toBeVisible({ timeout: 300 })
  }).toPass()
  await page.clock.fastForward(1000)
}

test('boxes are paid once, opened once, and hold what the server has put in', async ({ page }) => {
  const calls: string[] = []
  let isDown = true
  page.on('request', (call) => void (call.url().includes('unifiedOrder3') && calls.push(call.postData()!)))
  await page.clock.install()
  await page.route('**/blindBox/extract/**', (call) => (isDown ? call.abort() : call.continue()))
  const pay = await choose(page, blindBox, '盲盒抽奖', '39元单抽', 1)
  await pay.getByRole('radio', { name: '余额支付' }).click()
  const button = pay.getByRole('button', { name: /立即付款/ })
  await expect(button).toHaveText(/￥78\.00$/)
  await button.dblclick()

  // The draw fails after the payment: it can be asked for again.
  await page.getByRole('alertdialog').getByRole('button').last().click()
  isDown = false
  const answer = page.waitForResponse(/extract/)
  const result = frame(page, at('result'))
  await result.getByRole('button', { name: '重试' }).click()
  const { data } = (await (await answer).json()) as Answer
  await unveiled(page, result.getByRole('listitem').first())
  await expect(result.getByRole('listitem')).toHaveText(data.map((prize) => prize!.name))
  expect(data).toHaveLength(2)
  expect(calls.map((body) => JSON.parse(body).outTime)).toEqual(['1'])

  // The same again costs the same.
  await result.getByRole('button', { name: '继续2连' }).click()
  await expect(pay).toContainText('盲盒1连抽支付')
  await expect(button).toHaveText(/￥78\.00$/)
  await page.goBack()
  await expect(frame(page, at('index')).getByText('抽奖动态')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('draws that are paid for wait for a user who went back, and stay what they were', async ({ page }) => {
  await page.clock.install()
  const arrive = await held(page, '**/unifiedOrder3')
  const tell = await held(page, '**/extract/**')
  let draws = 0
  page.on('request', (call) => void (call.url().includes('/extract/') && draws++))
  const pay = await choose(page, blindBox, '盲盒抽奖', '185元5连抽')
  await pay.getByRole('radio', { name: '余额支付' }).click()
  const paid = page.waitForRequest('**/unifiedOrder3')
  await pay.getByRole('button', { name: /立即付款/ }).click()
  // Going back before the payment request has left would test something else: a purchase that may
  // never have been sent.
  await paid
  await page.goBack()
  arrive()
  await page
    .getByRole('alertdialog')
    .filter({ hasText: '支付成功' })
    .getByRole('button', { name: '确定' })
    .click()

  // They go back once more, before the boxes are open.
  const answer = page.waitForResponse(/extract/)
  const open = frame(page, at('index')).getByRole('button', { name: '去开奖' })
  const drawing = page.waitForRequest(/extract/)
  await open.click()
  await drawing
  await page.goBack()
  // The first draw is still held here, so opening again must wait for that one; a second request
  // would make draws 2.
  await open.click()
  tell()
  const { data } = (await (await answer).json()) as Answer
  const prizes = frame(page, at('result')).getByRole('listitem')
  await unveiled(page, prizes.first())
  await page.reload()
  await expect(prizes).toHaveText(data.map((prize) => prize!.name))
  await frame(page, at('result')).getByRole('button', { name: '返回' }).last().click()
  await expect(page.getByText('抽奖动态')).toBeVisible()
  await expect(page.getByRole('button', { name: '去开奖' })).toHaveCount(0)
  expect(draws).toBe(1)
})

test('what was drawn while the answer got lost is found among the prizes', async ({ page }) => {
  let draws = 0
  await page.route('**/blindBox/extract/**', async (call) => {
    draws++
    await call.fetch()
    await call.abort()
  })
  const pay = await choose(page, blindBox, '盲盒抽奖', '185元5连抽')
  await pay.getByRole('radio', { name: '余额支付' }).click()
  await pay.getByRole('button', { name: /立即付款/ }).click()
  await page.getByRole('alertdialog').getByRole('button').last().click()
  const result = frame(page, at('result'))
  // The server drew at the first request, so the retry must find the five prizes some other way:
  // draws stays at 1 below.
  await result.getByRole('button', { name: '重试' }).click()
  const prizes = result.getByRole('listitem')
  await expect(prizes).toHaveCount(5)
  // allInnerTexts does not wait, so the count of five is checked first. The names are later
  // compared with the records place by place.
  const drawn = await prizes.allInnerTexts()
  expect(draws).toBe(1)
  await hasRead(page)
  await page.goBack()
  await expect(page.getByText('抽奖动态')).toBeVisible()
  await expect(page.getByRole('button', { name: '去开奖' })).toHaveCount(0)
  await page.getByRole('button', { name: '查看我的中奖记录' }).click()
  const records = frame(page, at('records')).getByRole('listitem')
  for (const [place, name] of drawn.entries()) await expect(records.nth(place)).toContainText(name.trim())
})

test('draws that may be paid for are not paid again unasked, nor after a reload', async ({ page }) => {
  await page.clock.install()
  const taken: Promise<unknown>[] = []
  // The server takes the payment, but the route is never fulfilled or aborted, so the page is left
  // without an answer.
  await page.route('**/unifiedOrder3', (call) => void taken.push(call.fetch()))
  const pay = await choose(page, blindBox, '盲盒抽奖', '39元单抽')
  const payFromBalance = async () => {
    await pay.getByRole('radio', { name: '余额支付' }).click()
    await pay.getByRole('button', { name: /立即付款/ }).click()
  }
  await payFromBalance()
  await expect.poll(() => taken.length).toBe(1)
  // Waits until the server has finished, so that the reload falls after the payment and not in the
  // middle of it.
  await taken[0]
  await page.reload()
  const question = page.getByRole('alertdialog')
  await payFromBalance()
  await expect(question).toBeVisible()
  // Whoever closes the question has chosen neither.
  await page.goBack()
  await expect(question).toHaveCount(0)
  await payFromBalance()
  await question.getByRole('button', { name: '去开奖' }).click()
  await unveiled(page, frame(page, at('result')).getByText('恭喜中奖'))
  // Pay was pressed three times and only the first press sent a payment; the other two led to the
  // question.
  expect(taken).toHaveLength(1)
})

test('shares of a raffle are ordered once, however often the payment is tried', async ({ page }) => {
  const orders: string[] = []
  page.on('request', (call) => {
    if (/createOrder|doGo/.test(call.url())) orders.push(call.postData()!)
  })
  await page.clock.install()
  const pay = await choose(page, raffle, '一元购', '4.5元5连抽', 1)
  const button = pay.getByRole('button', { name: '立即付款 ￥9' })
  const agree = (name: string) => page.getByRole('alertdialog').getByRole('button', { name }).click()
  await button.click()
  await agree('取消')
  await page.reload()
  await button.click()
  const answer = page.waitForResponse(/extract/)
  await agree('支付')
  const { data } = (await (await answer).json()) as Answer
  const prizes = page.getByRole('dialog').getByRole('listitem')
  await unveiled(page, prizes.first())
  await expect(prizes).toHaveText(data.map((prize) => prize?.name ?? '未中奖'))
  // Bodies were gathered in the order sent: the order first, then one payment from the cancelled
  // try and one after the reload. Both payments must carry the same outTradeNo, so that the retry
  // belongs to the order already made.
  const [order, ...payments] = orders.map((body) => JSON.parse(body))
  expect(order).toMatchObject({ paymentPrice: 9, orderTag: 80, items: [{ payAmount: 4.5, num: 2 }] })
  expect(payments.map(({ amount }) => amount)).toEqual([9, 9])
  expect(new Set(payments.map(({ outTradeNo }) => outTradeNo)).size).toBe(1)
  await page.getByRole('button', { name: '好的' }).click()
  await expect(page).toHaveURL(new RegExp(at('index')))
})

// Runs both tests for both kinds. `sold` matches the request whose answer holds the notifyUrl that
// the second test needs; `as const` keeps the rows as tuples, so the destructured names have exact
// types.
for (const [kind, box, action, option, sold] of [
  ['boxes', blindBox, '盲盒抽奖', '39元单抽', '**/unifiedOrder3'],
  ['shares of a raffle', raffle, '一元购', '4.5元5连抽', '**/pay/doGo'],
] as const) {
  test(`${kind} are drawn once the server has the money, which the phone may know earlier`, async ({
    page,
  }) => {
    const tellServer = await knowFirst(page)
    const pay = await choose(page, box, action, option)
    await pay.getByRole('button', { name: /立即付款/ }).click()
    await page.getByRole('alertdialog').getByRole('button', { name: '支付' }).click()
    // Until tellServer is called the page must say that it is still checking and stay on the pay
    // page; the prizes are looked for only afterwards.
    await expect(page.getByText('查询支付结果')).toBeVisible()
    await expect(pay).toBeVisible()
    await tellServer()
    await expect(page.getByText(/恭喜中奖|恭喜你获得/)).toBeVisible()
  })

  test(`${kind} that a wallet takes money for after it said "cancelled" are opened`, async ({ page }) => {
    await page.clock.install()
    const pay = await choose(page, box, action, option)
    const button = pay.getByRole('button', { name: /立即付款/ })
    const question = page.getByRole('alertdialog')
    const takeLate = async () => {
      const reply = page.waitForResponse(sold)
      await button.click()
      const { data } = (await (await reply).json()) as { data: { notifyUrl: string } }
      await question.getByRole('button', { name: '取消' }).click()
      await expect(question).toHaveCount(0)
      // Posting to notifyUrl after the dialog was cancelled tells the server of a payment that the
      // page has seen given up.
      await page.request.post(data.notifyUrl)
    }
    let payments = 0
    page.on('request', (call) => void (/unifiedOrder3|doGo/.test(call.url()) && payments++))
    await takeLate()
    // No click on the pay button here: moving the clock on lets the page's own timers run, and the
    // page must bring up the message by itself.
    await page.clock.fastForward(2000)
    await question.filter({ hasText: '支付成功' }).getByRole('button', { name: '去开奖' }).click()
    const prizes = page.getByText(/恭喜中奖|恭喜你获得/)
    await unveiled(page, prizes)

    // The same again is another purchase. Whoever pays once more at once is asked first.
    await choose(page, box, action, option)
    await takeLate()
    // No clock jump this time, so the press comes right after the late payment; it must raise the
    // question and not a third payment, hence the count of 2.
    await button.click()
    await question.getByRole('button', { name: '去开奖' }).click()
    await unveiled(page, prizes)
    expect(payments).toBe(2)
  })
}

test('a box is paid for at no other price than the one that was read', async ({ page }) => {
  const pay = await choose(page, blindBox, '盲盒抽奖', '39元单抽')
  const button = pay.getByRole('button', { name: /立即付款/ })
  await expect(button).toHaveText(/￥39\.00$/)
  // Changed after the page has read 39, so the page holds an old price. The first click must only
  // update the label to 49.00; the second one pays.
  await amend<{ prizeCouponId?: string }[]>(page, '**/blindBox/prize/*', ([main]) => {
    main!.prizeCouponId = main!.prizeCouponId!.replace('39', '49')
  })
  let payments = 0
  page.on('request', (call) => void (call.url().includes('unifiedOrder3') && payments++))
  await button.click()
  await expect(button).toHaveText(/￥49\.00$/)
  expect(payments).toBe(0)
  await button.click()
  await expect.poll(() => payments).toBe(1)
})

test('after a claim the list is read as far as it was, and goes on from there', async ({ page }) => {
  const pages: string[] = []
  page.on('request', (call) => {
    const { pathname, searchParams } = new URL(call.url())
    if (pathname.endsWith('blindBoxUser/list'))
      pages.push(`${searchParams.get('current')} of ${searchParams.get('size')}`)
  })
  await page.goto(`/#/${at('records')}?type=blind`)
  const records = frame(page, at('records'))
  const cards = records.getByRole('listitem')
  await expect(cards).toHaveCount(10)
  await cards.last().scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(20)
  await records.getByRole('button', { name: '我要领奖' }).first().click()
  await frame(page, at('address')).getByRole('button', { name: '提交' }).click()
  await expect(cards.first()).toContainText('待发货')
  await expect(cards).toHaveCount(20)
  await cards.last().scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(23)
  // Two pages of 10 are read, then the claim rereads those 20 rows in one request of size 20. The
  // next scroll asks for page 3 of size 10, which adds rows 21 to 23; going on from page 1 would
  // fetch rows 11 to 20 again.
  expect(pages).toEqual(['1 of 10', '2 of 10', '1 of 20', '3 of 10'])
})
