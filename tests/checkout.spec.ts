/*
 * Buys goods in the browser, from a goods page or the cart through the confirmation page to the
 * cashier, and checks that the buyer pays what was shown. price makes a change and waits until the
 * page shows the amount that the service answered; order then submits and compares that amount
 * with the request, the cashier's rows and the stored order. Both start listening before they act,
 * because a request that is already under way can't be waited for. The other tests disturb this
 * path with second tabs and phones, lost, late or altered answers, reloads and steps back. Pages
 * are stacked, so a locator often has to be narrowed to one frame.
 */
import type { Page, Request } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { amend, answerFor, expect, frame, holdBack, payAtCashier, test, turn } from './kit.ts'

test.use({ signedIn: true })

const detail = 'shopPackage/pages/goods/goods-detail/index'
const confirm = 'shopPackage/pages/order/order-confirm/index'
const addresses = 'shopPackage/pages/user/user-address/list/index'
const cashier = 'shopPackage/pages/pay/index'
const named = (name: string) => goods.find((spu) => spu.name === name)!

/**
 * Drops everything but digits and the point, so ￥129.00 gives 129. A minus sign is lost too, which
 * is why order looks for it separately. The text must hold a single amount, since the digits of
 * two would run together.
 */
const amountOf = (text: string) => Number(text.replace(/[^\d.]/g, ''))
/** What the page says is to be paid. */
const shown = async (page: Page) => amountOf(await page.locator('.submit-bar .price').innerText())

const submitOf = (page: Page) => page.locator('.submit-bar').getByRole('button', { name: '提交订单' })

/**
 * Compares the end of the path without the query, so the same check works whatever prefix the
 * service has.
 */
const isCall = (path: string) => (call: Request) => new URL(call.url()).pathname.endsWith(path)
/**
 * Waits for the response and unwraps data from its envelope. A request that was aborted has no
 * response, so this suits only calls that get answered.
 */
const answer = async <T>(call: Request) => ((await (await call.response())!.json()) as { data: T }).data

/** The newest price, once the page shows it. */
async function price(page: Page, change: () => Promise<unknown>) {
  // Has to be set up before the change, or a quick request would be missed and the test would wait
  // for one that never comes. The posted body is returned beside the answer, so that callers can
  // compare the ids that were priced with those ordered later.
  const asking = page.waitForRequest(isCall('/orderinfo/computePrice'))
  await change()
  const asked = await asking
  const priced = await answer<{ payAmount: number }>(asked)
  await expect.poll(() => shown(page)).toBe(priced.payAmount)
  return { asked: asked.postDataJSON() as Record<string, unknown>, priced }
}

/** Places the order, and compares what was shown with what the order is about to cost. */
async function order(page: Page) {
  const total = await shown(page)
  const placing = page.waitForRequest(isCall('/orderinfo/new'))
  // Two clicks in quick succession, as an impatient buyer makes them. The first request is the one
  // examined; that no second one goes out is counted by the test with the slow order.
  await submitOf(page).dblclick()
  const placed = await placing
  const body = placed.postDataJSON() as Record<string, unknown>
  expect(body.paymentPrice).toBe(total)
  const { id } = await answer<{ id: string }>(placed)
  await expect(frame(page, cashier)).toBeVisible()
  // The cashier takes the place of the confirmation page instead of lying above it, so going back
  // can't lead to a form that has already been submitted.
  await expect(frame(page, confirm)).toHaveCount(0)
  // What the price consists of adds up to it.
  await expect
    .poll(async () => {
      const rows = await frame(page, cashier).locator('.pay-facts dd').allInnerTexts()
      // Adds up in whole fen, as sums of decimal fractions drift. A price of 59 with a coupon of
      // -10 gives 5900 - 1000 = 4900, thus 49. The polling covers rows that appear after the page
      // does.
      const fen = rows.map((row) => Math.round(amountOf(row) * 100) * (row.includes('-') ? -1 : 1))
      return fen.reduce((sum, one) => sum + one, 0) / 100
    })
    .toBe(total)
  const kept = await page.evaluate(
    async (id) =>
      (await (await fetch(`/mallapi/orderinfo/${id}`, { headers: { 'third-session': 'demo' } })).json()).data,
    id,
  )
  expect(kept.paymentPrice).toBe(total)
  return { body, id }
}

async function toCheckout(page: Page, name: string) {
  await page.goto(`/#/${detail}?id=${named(name).id}`)
  // Opens the choice of goods and confirms it as it is preset. This stops before any price is
  // awaited, for the tests in which an outage or a choice of accounts comes first; buy adds that
  // wait.
  await page.getByRole('button', { name: '提交订单' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
}

async function buy(page: Page, name: string) {
  await toCheckout(page, name)
  await expect(page.locator('.submit-bar .price')).toBeVisible()
}

test('two tabs buy different goods, also after a reload', async ({ page, context }) => {
  const checkout = frame(page, confirm)
  await buy(page, '角鲨烷滋润晚霜 50g')
  // Tabs of one context share localStorage but have a sessionStorage each. The second purchase
  // would therefore replace the first if it were kept in the shared one, and the reload would
  // bring that to light.
  const other = await context.newPage()
  await buy(other, '粗陶马克杯 350ml 双色釉')
  await page.reload()
  await expect(checkout.getByText('角鲨烷滋润晚霜 50g')).toBeVisible()
  await expect(checkout.getByText('粗陶马克杯')).toHaveCount(0)
})

test('an address that was deleted on another phone leaves the order, which then goes to another one', async ({
  page,
}) => {
  await buy(page, '粗陶马克杯 350ml 双色釉')
  // Within this test the name hides the helper that reads the price; order still uses the helper.
  const shown = frame(page, confirm).locator('.delivery-address')
  await expect(shown).toContainText('越秀区')
  const headers = { 'third-session': 'demo' }
  const { data } = (await (await page.request.get('/mallapi/useraddress/page', { headers })).json()) as {
    data: { records: { id: string; countyName: string }[] }
  }
  const { id } = data.records.find(({ countyName }) => countyName === '越秀区')!
  // Deletes behind the page's back, as another phone would: the confirmation page still shows the
  // address and learns of the loss only when it submits.
  await page.request.delete(`/mallapi/useraddress/${id}`, { headers })
  await page.getByRole('button', { name: '提交订单' }).tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  await expect(shown).toContainText('请选择收货地址')
  await shown.tap()
  await frame(page, addresses).getByRole('button', { name: '荔湾区' }).tap()
  await order(page)
})

test('from the goods to the order, with another address, a coupon and points', async ({ page }) => {
  await buy(page, '角鲨烷滋润晚霜 50g')
  const checkout = frame(page, confirm)
  await expect(checkout.getByText('越秀区')).toBeVisible()
  // Another purchase, begun from a page above this one, leaves this one alone.
  await page.evaluate(() => sessionStorage.setItem('tab.param-orderConfirm', '[]'))

  const moved = await price(page, async () => {
    await checkout.getByRole('button', { name: '越秀区' }).tap()
    await frame(page, addresses).getByRole('button', { name: '荔湾区' }).tap()
  })
  await expect(checkout.getByText('荔湾区')).toBeVisible()

  await checkout.getByRole('button', { name: '平台优惠券' }).tap()
  const sheet = page.getByRole('dialog', { name: '平台优惠券' })
  // Anywhere on it.
  const coupon = sheet
    .getByRole('listitem')
    .filter({ has: page.getByRole('checkbox', { name: '新街坊见面礼' }) })
  // Taps near the corner of the list item instead of its checkbox, because the whole card has to
  // react. The answer must be 10 lower than the one for the new address, so both prices are taken
  // from the service rather than written down here.
  const cheaper = await price(page, () => coupon.tap({ position: { x: 30, y: 30 } }))
  expect(cheaper.priced.payAmount).toBe(moved.priced.payAmount - 10)
  await sheet.getByRole('button', { name: '确定' }).tap()
  const cheapest = await price(page, () => checkout.getByRole('checkbox', { name: '积分抵扣' }).tap())
  expect(cheapest.priced.payAmount).toBeLessThan(cheaper.priced.payAmount)
  await checkout.getByPlaceholder('请输入备注').fill('放门口就好')

  const { body } = await order(page)
  // Checks that the order carries the same choices that were priced. The coupon's id goes by
  // userPlatformCouponId in the price request and by platformCouponId in the order.
  expect(body).toMatchObject({
    deliveryWay: '1',
    userAddressId: moved.asked.userAddressId,
    platformCouponId: cheaper.asked.userPlatformCouponId,
    enablePoint: true,
    userMessage: '放门口就好',
  })
})

test('from the cart to an order that is collected at two shops', async ({ page }) => {
  await page.goto('/#/pages/shopping-cart/index')
  await page.evaluate(
    async (lines) => {
      for (const line of lines)
        await fetch('/mallapi/shoppingcart', {
          method: 'POST',
          headers: { 'third-session': 'demo', 'content-type': 'application/json' },
          body: JSON.stringify(line),
        })
    },
    ['蘑菇台灯 三档暖光', '小种红茶 桂圆香'].map((name) => {
      const { id, skus } = named(name)
      return { spuId: id, skuId: skus[0]!.id, quantity: 2 }
    }),
  )
  // The lines were added by bare requests of which the cart page knows nothing, so it has to load
  // again before they can be ticked.
  await page.reload()
  const cart = frame(page, 'pages/shopping-cart/index')
  await expect(cart.getByText('小种红茶 桂圆香')).toBeVisible()
  await page.getByRole('checkbox', { name: '全选' }).tap()
  const sum = page.locator('.cart-sum .price')
  // The sum starts at ￥0 or ￥0.00 until the ticked lines are counted. Reading it at once could
  // make 0 the total that the confirmation page is compared with.
  await expect(sum).not.toHaveText(/^￥0(\.00)?$/)
  const total = amountOf(await sum.innerText())
  await page.getByRole('button', { name: '提交订单' }).tap()

  const checkout = frame(page, confirm)
  await expect(checkout.locator('.confirm-line')).toHaveCount(2)
  // Nothing of it costs freight.
  await expect.poll(() => shown(page)).toBe(total)
  const { asked } = await price(page, () => checkout.getByRole('radio', { name: '上门自提' }).tap())
  // Who collects the goods has no delivery address, so the key must be absent altogether from the
  // price request, and below from the order as well.
  expect(asked).not.toHaveProperty('userAddressId')

  const phone = checkout.getByLabel('联系方式')
  await phone.fill('')
  await submitOf(page).tap()
  await expect(page.getByText('请输入您的手机号', { exact: true })).toBeVisible()
  await phone.fill('13925087766')
  const { body } = await order(page)
  expect(body).toMatchObject({ deliveryWay: '2', buyersPhone: '13925087766' })
  expect(body).not.toHaveProperty('userAddressId')
})

test('what another phone has bought from the cart meanwhile is ordered again only on purpose', async ({
  page,
  otherPhone,
}) => {
  const phones = [page, await otherPhone('13800138000')]
  const { id: spuId, skus } = named('小种红茶 桂圆香')
  const fromCart = async (phone: Page) => {
    await phone.goto('/#/pages/shopping-cart/index')
    // Going to an address that differs only after the # doesn't load the document anew. The reload
    // makes sure that the phone sees what is in the cart now.
    await phone.reload()
    await phone.getByRole('checkbox', { name: '全选' }).tap()
    await phone.getByRole('button', { name: '提交订单' }).tap()
    await expect(phone.locator('.submit-bar .price')).toBeVisible()
  }
  const fill = () =>
    page.request.post('/mallapi/shoppingcart', {
      headers: { 'third-session': 'demo' },
      data: { spuId, skuId: skus[0]!.id, quantity: 1 },
    })
  await fill()
  // Both phones have to stand on the confirmation page before either orders; only then does the
  // second one hold lines that the first takes out of the cart.
  for (const phone of phones) await fromCart(phone)
  await submitOf(page).tap()
  await expect(frame(page, cashier)).toBeVisible()

  const other = phones[1]!
  const orders: string[] = []
  // Records the orders of the second phone alone. None may go out while the question is open, and
  // the end expects three: the one confirmed on purpose, the one from the refilled cart and the
  // one straight from the goods page.
  other.on('request', (call) => void (isCall('/orderinfo/new')(call) && orders.push(call.url())))
  const question = other.getByRole('alertdialog').filter({ hasText: '已不在购物车中' })
  await submitOf(other).tap()
  await question.getByRole('button', { name: '查看订单' }).tap()
  await expect(frame(other, 'shopPackage/pages/order/order-list/index')).toContainText('小种红茶 桂圆香')
  expect(orders).toHaveLength(0)
  await other.goBack()
  await submitOf(other).tap()
  await question.getByRole('button', { name: '提交订单' }).tap()
  await payAtCashier(other)

  // Neither what is in the cart again, nor what never was, is asked about.
  await fill()
  await fromCart(other)
  await submitOf(other).tap()
  await payAtCashier(other)
  await buy(other, '小种红茶 桂圆香')
  await submitOf(other).tap()
  await expect(frame(other, cashier)).toBeVisible()
  expect(orders).toHaveLength(3)
})

test('a late price never wins, and nothing is ordered before the newest is there', async ({ page }) => {
  await buy(page, '角鲨烷滋润晚霜 50g')
  const held: ((payAmount: number) => Promise<void>)[] = []
  await page.route('**/orderinfo/computePrice', async (route) => {
    const reply = (await (await route.fetch()).json()) as { data: object }
    // Keeps the real answer and changes only payAmount, but sends nothing until the test calls the
    // stored function. held is in the order of the requests, which lets the test choose which
    // answer arrives first.
    held.push((payAmount) => route.fulfill({ json: { ...reply, data: { ...reply.data, payAmount } } }))
  })
  // As the list of addresses hands them back.
  const moveTo = (address: object) =>
    page.evaluate((address) => {
      type Opener = { methods: { setUserAddress: (address: object) => void; orderConfirmDo: () => void } }
      const { halvenne } = window as unknown as { halvenne: { pageStack: () => Opener[] } }
      const { methods } = halvenne.pageStack().at(-1)!
      methods.setUserAddress(address)
      methods.orderConfirmDo()
    }, address)

  await moveTo({ userName: '甲' })
  // Waits for the first request before causing the second, or held[0] might not be the older one.
  await expect.poll(() => held.length).toBe(1)
  await moveTo({ userName: '乙' })
  await expect.poll(() => held.length).toBe(2)
  const submit = submitOf(page)
  await expect(submit).toBeDisabled()
  // The outdated answer arrives while the newer is still out. It must neither enable the button
  // nor end up on display; the amounts 1 and 2 tell the two answers apart.
  await held[0]!(1)
  await expect(submit).toBeDisabled()
  await held[1]!(2)
  await expect(submit).toBeEnabled()
  expect(await shown(page)).toBe(2)
})

test('a refused order can be placed again, a slow one only once', async ({ page }) => {
  await buy(page, '草莓奶油蛋糕')
  const checkout = frame(page, confirm)
  const submit = submitOf(page)
  const dialog = page.getByRole('alertdialog')

  // Cakes don't go everywhere.
  await price(page, async () => {
    await checkout.getByRole('button', { name: '越秀区' }).tap()
    await frame(page, addresses).getByRole('button', { name: '荔湾区' }).tap()
  })
  await submit.tap()
  await expect(dialog).toContainText('当前区域不支持配送')
  await dialog.getByRole('button').tap()
  await price(page, () => checkout.getByRole('radio', { name: '极速配送' }).tap())

  let calls = 0
  await page.route('**/orderinfo/new', async (route) => {
    calls++
    // Only the first call is refused. The second is delayed by half a second so that the other
    // click of the double click in order falls into the wait, and a count of 2 then means one
    // refusal and one order.
    if (calls === 1) return route.fulfill({ json: { code: 1, msg: '库存不足' } })
    await new Promise((resolve) => setTimeout(resolve, 500))
    await route.continue()
  })
  await submit.tap()
  await expect(dialog).toContainText('库存不足')
  await dialog.getByRole('button').last().tap()
  await expect(submit).toBeEnabled()
  const { body } = await order(page)
  expect(body.deliveryWay).toBe('3')
  expect(calls).toBe(2)
})

test('another address and a reload change neither what the buyer saves nor which coupons are within reach', async ({
  page,
}) => {
  // Set before the first page is opened, so that the terms are already altered when the client
  // asks for them.
  await amend<{ canDeduct: boolean }>(page, '**/distributionconfig', (terms) => {
    terms.canDeduct = true
  })
  await page.goto(`/#/${detail}?id=${named('烟酰胺透亮精华').id}`)
  await page.getByRole('button', { name: '立即秒杀' }).tap()
  const chooser = page.getByRole('dialog')
  await chooser.getByText('30ml').tap()
  await chooser.getByRole('button', { name: '确定' }).tap()
  const checkout = frame(page, confirm)
  // It costs 129 instead of 169, from which on a coupon counts.
  const hold = async () => {
    // 3.87 is three per cent of 129; the ordinary 169 would give 5.07. The figure thus shows which
    // price the saving is worked out from, and the same check runs at first, after the new address
    // and after the reload.
    await expect(checkout.locator('.check-row', { hasText: '自购省钱' })).toContainText('减￥3.87')
    await expect(checkout.locator('.check-row', { hasText: '店铺优惠' }).first()).toContainText(
      '无可用优惠券',
    )
  }
  await hold()
  await price(page, async () => {
    await checkout.getByRole('button', { name: '越秀区' }).tap()
    await frame(page, addresses).getByRole('button', { name: '荔湾区' }).tap()
  })
  await hold()
  await page.reload()
  await hold()
})

test('what a chosen coupon takes off puts none out of reach, and no other word is waited for', async ({
  page,
}) => {
  // The function that would release the answer is dropped, so this answer stays out for the whole
  // test. The purchase must get its price and its coupons without it.
  await holdBack(page, '**/distributionconfig')
  // It costs 59, from which on the coupon counts.
  await buy(page, '粗陶马克杯 350ml 双色釉')
  const sheet = page.getByRole('dialog', { name: '平台优惠券' })
  await frame(page, confirm).getByRole('button', { name: '平台优惠券' }).tap()
  await price(page, () => sheet.getByRole('checkbox', { name: '新街坊见面礼' }).tap())
  // 59 less 10 is 49, which lies below the 59 that the coupon asks for. It has to stay ticked
  // nevertheless: the threshold is measured before the deduction, while the coupon for 299 remains
  // out of reach.
  await expect.poll(() => shown(page)).toBe(49)
  await expect(sheet.getByRole('checkbox', { name: '新街坊见面礼' })).toBeChecked()
  await expect(sheet).toContainText('订单金额未满￥299')
  await expect(sheet).not.toContainText('订单金额未满￥59')
})

test('after a night each line and the total say what is paid now', async ({ page }) => {
  // The clock must be replaced before the page loads, or timers and dates taken by then would not
  // follow the jump of nine hours.
  await page.clock.install()
  await buy(page, '草莓奶油蛋糕')
  await turn(page, 'hidden')
  await page.clock.fastForward('09:00:00')
  // Altered while the page is hidden, so only a price asked for on the return can be 321. The line
  // and the total get the same number, and a page that refreshed just one of them would fail.
  await amend<{ payAmount: number; skuItems: { salePrice: number }[] }>(page, '**/computePrice', (priced) => {
    priced.payAmount = priced.skuItems[0]!.salePrice = 321
  })
  await turn(page, 'visible')
  await expect.poll(() => shown(page)).toBe(321)
  await expect(frame(page, confirm).locator('.confirm-line .price')).toContainText('321')
})

test('one tap brings back all that an outage has kept from the page', async ({ page }) => {
  const connect = await answerFor(page, /useraddress\/page|beforeorder\/list|computePrice$/, (route) =>
    route.abort(),
  )
  // buy would wait here for a price that can't arrive, as its request is among the three that are
  // aborted.
  await toCheckout(page, '角鲨烷滋润晚霜 50g')
  await page.getByRole('alertdialog').getByRole('button').last().tap()
  const checkout = frame(page, confirm)
  await expect(checkout.getByText('请选择收货地址')).toBeVisible()
  connect()
  // A single tap has to repeat all three failed requests: the address and the coupons are checked
  // directly, and the order needs the price.
  await checkout.getByRole('button', { name: '重试' }).tap()
  await expect(checkout.getByText('越秀区')).toBeVisible()
  await expect(checkout.getByRole('button', { name: '平台优惠券' })).toContainText('有可用优惠券')
  await order(page)
})

/** The user could buy for an enterprise, and buys for themselves. */
async function buyForOneself(page: Page) {
  const firm = { id: 'F1', auditStatus: 1 }
  // Runs before the scripts of each document that this page loads, so the enterprise is stored
  // again after a reload too. The answers below must match it, which is why firm is shared between
  // them.
  await page.addInitScript((value) => {
    localStorage.setItem('store.firm_info', JSON.stringify({ value }))
    localStorage.setItem('store.TabsNum', '{"value":1}')
  }, firm)
  await answerFor(page, /enterprise\/info$/, (route) => route.fulfill({ json: { code: 0, data: firm } }))
  await answerFor(page, /mallapi\/userinfo$/, async (route) => {
    const { data } = (await (await route.fetch()).json()) as { data: object }
    // Adds the enterprise to the user's real data, so the rest of the account stays as the service
    // has it.
    await route.fulfill({ json: { code: 0, data: { ...data, enterpriseId: firm.id } } })
  })
  await toCheckout(page, '角鲨烷滋润晚霜 50g')
  const accounts = page.getByRole('dialog', { name: '请选择下单账号' })
  await accounts.getByRole('button', { name: '个人下单' }).tap()
  await accounts.getByRole('button', { name: '下一步' }).tap()
  await expect(page.locator('.submit-bar .price')).toBeVisible()
  return accounts
}

test('an order for oneself stays so while a page above it acts for the enterprise', async ({ page }) => {
  await buyForOneself(page)
  await frame(page, confirm).locator('.shop-name').tap()
  const known = page.waitForResponse(/enterprise\/info$/)
  await frame(page, 'shopPackage/pages/shop/shop-detail/index').getByText('燕麦身体乳').first().tap()
  // Only once this answer is in does the client act for the enterprise again; going back sooner
  // would test nothing. Two steps back lead over the shop to the confirmation page.
  await known
  await page.goBack()
  await page.goBack()
  const { body } = await order(page)
  expect(body).not.toHaveProperty('enterpriseId')
})

test('an order for oneself isn’t charged to the enterprise when it is paid later', async ({ page }) => {
  // Nor does it need the enterprise's leave.
  const codes = [{ code: 'mallapi:enterprise:order:add' }]
  await answerFor(page, /getPermissionCode$/, (route) => route.fulfill({ json: { code: 0, data: codes } }))
  await buyForOneself(page)
  await order(page)
  const cashier = frame(page, 'shopPackage/pages/pay/index')
  await expect(cashier.getByRole('radio', { name: '余额支付' })).toBeVisible()
  // The client acts for the enterprise again.
  const known = page.waitForResponse(/enterprise\/info$/)
  await page.goto('/#/pages/user/user-center/dragindex')
  await known
  await page.goto('/#/shopPackage/pages/order/order-list/index?status=0')
  await page
    .getByRole('article')
    .filter({ hasText: '角鲨烷' })
    .getByRole('button', { name: '立即付款' })
    .tap()
  // The cashier of the first visit may still be in the stack, hence last. Waiting for the balance
  // option first gives the following count of 0 its meaning, since a page that hasn't loaded has
  // no enterprise option either.
  await expect(cashier.last().getByRole('radio', { name: '余额支付' })).toBeVisible()
  await expect(cashier.last().getByRole('radio', { name: '企业信用额' })).toHaveCount(0)
  await cashier.last().getByRole('radio', { name: '余额支付' }).tap()
  await cashier.last().locator('.bottom-bar button').tap()
  await expect(frame(page, 'shopPackage/pages/order/order-pay-result/index')).toContainText('支付成功')
})

test('whoever turns back from an order for oneself orders for the enterprise', async ({ page }) => {
  const accounts = await buyForOneself(page)
  // Holds the enterprise's data back so that the loading state can be seen and the choice is made
  // before they are known. After the release the order must carry F1, although the same buyer had
  // first chosen to buy for themselves.
  const tell = await holdBack(page, /enterprise\/info$/)
  await page.goBack()
  await accounts.getByRole('button', { name: '企业账户采购' }).tap()
  await accounts.locator('.van-button').tap()
  await expect(accounts.locator('.van-loading')).toBeVisible()
  tell()
  const [placing] = await Promise.all([page.waitForRequest(isCall('/orderinfo/new')), submitOf(page).tap()])
  expect(placing.postDataJSON()).toMatchObject({ enterpriseId: 'F1' })
})

test('after an order that was never answered the buyer is asked before another one', async ({ page }) => {
  await buy(page, '角鲨烷滋润晚霜 50g')
  await page.route('**/orderinfo/new', (route) => route.abort(), { times: 1 })
  const submit = submitOf(page)
  const dialog = page.getByRole('alertdialog')
  await submit.tap()
  await dialog.getByRole('button').last().tap()
  // The doubt about the first order has to outlast a reload. Cancelling the question must leave
  // the button usable and the doubt in place, so the next tap asks again.
  await page.reload()
  await submit.tap()
  await expect(dialog).toContainText('订单可能已经生成')
  await dialog.getByRole('button', { name: '取消' }).tap()
  await expect(submit).toBeEnabled()
  await submit.tap()
  await dialog.getByRole('button', { name: '继续' }).tap()

  // While nobody knows whether the order is paid, the same again is this order, and isn't paid twice unasked.
  await page.route('**/pay/doGo', (route) => route.abort(), { times: 1 })
  await frame(page, cashier).getByRole('radio', { name: '余额支付' }).tap()
  await frame(page, cashier).locator('.bottom-bar button').tap()
  await dialog.getByRole('button').last().tap()
  await buy(page, '角鲨烷滋润晚霜 50g')
  await submit.tap()
  await frame(page, cashier).last().locator('.bottom-bar button').tap()
  await expect(dialog).toContainText('付款还没有得到确认')
})

test('an order that is answered after the buyer has left stays in the list, and opens nothing', async ({
  page,
}) => {
  await buy(page, '角鲨烷滋润晚霜 50g')
  const answer = await holdBack(page, '**/orderinfo/new')
  const placing = page.waitForRequest(isCall('/orderinfo/new'))
  await submitOf(page).tap()
  // The request has to be on its way before the buyer leaves, otherwise there might be no order
  // whose answer could come late.
  await placing
  await frame(page, confirm).getByRole('button', { name: '返回' }).tap()
  await expect(frame(page, confirm)).toHaveCount(0)
  answer()
  await expect(page.getByText('订单已提交')).toBeVisible()
  await expect(frame(page, detail)).toBeVisible()
})

test('a purchase that was begun from a page above, and left, never takes the place of this one', async ({
  page,
}) => {
  await buy(page, '粗陶马克杯 350ml 双色釉')
  await frame(page, confirm).locator('.shop-name').tap()
  await frame(page, 'shopPackage/pages/shop/shop-detail/index').getByText('长绒棉浴巾').first().tap()
  await page.locator('.actions:visible').getByRole('button').last().tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  // Two confirmation pages are now in the stack, and the lower one keeps its lines in the
  // document. Restricting to visible ones makes the locator follow whichever page is on top.
  const lines = frame(page, confirm).locator('.confirm-line:visible')
  await expect(lines).toContainText('长绒棉浴巾')
  // Goes back one step at a time until the first purchase shows again, so the test doesn't depend
  // on how many pages lie between. The short timeout leads quickly to the next step.
  await expect(async () => {
    await page.goBack()
    await expect(lines).toContainText('马克杯', { timeout: 500 })
  }).toPass()
  await page.reload()
  await expect(lines).toContainText('马克杯')
})

test('an unpaid order to an address that was corrected since isn’t gone on with', async ({ page }) => {
  const mug = '粗陶马克杯 350ml 双色釉'
  await buy(page, mug)
  const { id } = await order(page)
  const headers = { 'third-session': 'demo' }
  const { data } = await (await page.request.get('/mallapi/useraddress/page', { headers })).json()
  // Keeps the record's id and changes only the detail. A comparison by address id alone would find
  // the old unpaid order fitting and go on with it, so the ids of the two orders must differ.
  const corrected = { ...data.records[0], detailInfo: '宜安广场--1608 室' }
  await page.request.post('/mallapi/useraddress', { headers, data: corrected })
  await buy(page, mug)
  await expect(frame(page, confirm)).toContainText('1608')
  expect((await order(page)).id).not.toBe(id)
})

test('the order goes where the addresses say, whatever becomes of their answers', async ({ page }) => {
  await buy(page, '粗陶马克杯 350ml 双色釉')
  const checkout = frame(page, confirm)
  const list = frame(page, addresses)
  const known = list.getByRole('button', { name: '删除' })
  const dialog = page.getByRole('alertdialog')
  const remove = async () => {
    await known.first().tap()
    await dialog.getByRole('button', { name: '确定' }).tap()
  }
  await checkout.locator('.delivery-address').tap()
  await expect(known).toHaveCount(2)
  // Lets the deletion reach the service but drops its answer, once. The page sees a failure
  // although the address is gone, and must end up with one address rather than two. The digits at
  // the end keep the request for the list out of this.
  await page.route(/useraddress\/\d+$/, async (route) => void (await route.fetch(), await route.abort()), {
    times: 1,
  })
  await remove()
  await dialog.getByRole('button', { name: '确认' }).tap()
  await expect(known).toHaveCount(1)
  await remove()
  await expect(known).toHaveCount(0)
  await page.goBack()
  await expect(checkout.locator('.delivery-address')).toContainText('请选择收货地址')

  // The first address is meant for the order that it was added for.
  await checkout.locator('.delivery-address').tap()
  await page.getByRole('button', { name: '新增地址' }).tap()
  const form = frame(page, 'shopPackage/pages/user/user-address/form/index')
  await form.getByLabel('收货人').fill('小新')
  await form.getByLabel('手机号').fill('13911112222')
  await form.locator('.place').first().tap()
  await page.getByRole('dialog').getByText('宜安广场').first().tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(form.getByText('越秀区')).toBeVisible()
  await page.getByRole('button', { name: '保存' }).tap()
  await expect(list.getByText('小新')).toBeVisible()
  // Goes back without tapping the new entry in the list: saving it must have been enough to put it
  // into the waiting order.
  await page.goBack()
  await expect(checkout.locator('.delivery-address')).toContainText('小新')
  await order(page)
})
