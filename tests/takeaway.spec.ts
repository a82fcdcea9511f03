/*
 * Orders food from the menu through the order page to payment, and checks that carts, prices and
 * orders stay right when answers are late, refused or lost. A test fills the cart by taps or
 * straight through the service, goes to the order page and pays from the sheet that opens there.
 * What the screen shows is compared with what the server holds, which newOrders reads by the
 * remark that a test has written on its order. Disturbed calls are set up before the tap that
 * sends them and ended by the function that the kit returns.
 */
import type { Page } from '@playwright/test'
import { foodShops, menuOf } from '../sandbox/tenant/food.ts'
import { answerFor, expect, frame, holdBack, test } from './kit.ts'

const menuRoute = 'shopPackage/pages/productDdetails/index'
const orderRoute = 'shopPackage/pages/submitOrder/index'
const listRoute = 'shopPackage/pages/order/order-list/takeawayOrderList'
const [shop] = foodShops
/**
 * The menu comes in groups; this puts the dishes of all groups into one list to search.
 */
const dishes = menuOf(shop!.id).flatMap(({ dishes }) => dishes)
/**
 * Matches the beginning of a name. A dish that isn't there passes the assertion as undefined, and
 * fails only where a property of it is read.
 */
const named = (name: string) => dishes.find((dish) => dish.name.startsWith(name))!
const [beef, plain, egg] = [named('萝卜牛腩'), named('炸酱捞面'), named('卤水鸡蛋')]

test.use({ signedIn: true })

async function openMenu(page: Page) {
  await page.goto(`/#/${menuRoute}?id=${shop!.id}`)
  // Frames and locators are looked up afresh at each use, so what is returned here stays usable
  // after reloads and visits to other pages.
  const menu = frame(page, menuRoute)
  const row = (name: string) => menu.locator('.dish-row', { hasText: name })
  // Without this wait the first tap could come before the dishes are there.
  await expect(row(plain.name)).toBeVisible()
  return { menu, row, sum: menu.locator('.bottom-bar') }
}

/** What the user has ordered since the start, with what each bowl holds. */
async function newOrders(page: Page) {
  const reply = await page.request.get('/mallapi/foodorder/page?size=100', {
    headers: { 'third-session': 'demo' },
  })
  const { data } = (await reply.json()) as {
    data: { records: { userMessage: string; isPay: string; listOrderItem: { specInfo: string }[] }[] }
  }
  // The remark tells the orders of these tests from others of the same user, so an order without
  // it isn't seen here. An unpaid order with one bowl becomes ['0', '竹升面、标准'], and a dish without
  // variants gives an empty text.
  return data.records
    .filter(({ userMessage }) => userMessage === '少辣')
    .map(({ isPay, listOrderItem }) => [isPay, ...listOrderItem.map(({ specInfo }) => specInfo)])
}

test('a newcomer is asked for an address before they pay', async ({ otherPhone }) => {
  const page = await otherPhone('13912340005')
  const { menu, row } = await openMenu(page)
  // Two plain dishes and an egg come to more than the least sum for a delivery, so the address is
  // what is missing and not the amount.
  for (const { name } of [plain, plain, egg]) await row(name).getByLabel('增加').tap()
  await menu.getByRole('button', { name: '去结算' }).tap()
  await frame(page, orderRoute).getByRole('button', { name: '立即结算' }).tap()
  await expect(page.getByText('收货地址不能为空')).toBeVisible()
  // The sheet for payment must not open behind the message.
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('a "+" answers at once, and what the server refuses is taken back', async ({ page }) => {
  const { row, sum } = await openMenu(page)
  // Holds both the lookup of the variant and the change of the cart, so the numbers checked below
  // can come from the client alone.
  const release = await holdBack(page, /getSkuBySpec|shopCart\/add/)
  const sent: string[] = []
  // Notes the type and the variant of each call, in the order in which they leave.
  page.on('request', (request) => {
    if (request.url().endsWith('/shopCart/add'))
      sent.push(`${(request.postDataJSON() as { type: string }).type} ${request.postDataJSON().skuId}`)
  })
  // The server hasn't said a word yet.
  await row(plain.name).getByLabel('增加').tap()
  await expect(row(plain.name).locator('.pieces b')).toHaveText('1')
  await row(egg.name).getByLabel('增加').tap()
  await expect(row(egg.name).locator('.pieces b')).toHaveText('1')
  // One plain dish and one egg: the mark counts pieces over all lines.
  await expect(sum.locator('.cart-mark b')).toHaveText('2')
  // A line whose variant nobody knows yet can be stepped as well.
  await sum.locator('.cart-block').tap()
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('group', { name: plain.name }).getByLabel('增加').tap()
  await expect(row(plain.name).locator('.pieces b')).toHaveText('2')
  await sheet.locator('.cart-block').tap()
  release()
  // 17 + 17 + 3, and their boxes; each call moves one piece.
  await expect(sum).toContainText('￥39.50')
  // Three taps give three calls in the order of the taps. The second plain dish is neither merged
  // with the first nor sent ahead of the egg.
  expect(sent).toEqual([plain, egg, plain].map(({ skus }) => `1 ${skus[0]!.id}`))

  const over = await answerFor(page, '**/shopCart/add', (route) =>
    route.fulfill({ json: { code: 1, msg: '该菜品已售罄' } }),
  )
  await row(egg.name).getByLabel('增加').tap()
  await page.getByRole('alertdialog', { name: '提示' }).getByRole('button', { name: '确认' }).tap()
  // The number had gone up with the tap; after the refusal it is back at the one piece that the
  // server has.
  await expect(row(egg.name).locator('.pieces b')).toHaveText('1')
  over()
  await row(egg.name).getByLabel('减少').tap()
  await expect(row(egg.name).locator('.pieces b')).toHaveCount(0)
  // From 39.50 go 3 for the egg and 0.50 for its box. Two dishes at 17 with 1 each for the box
  // remain.
  await expect(sum).toContainText('￥36.00')
})

test('two bowls keep their extras, from the menu to the paid order', async ({ page }) => {
  const { menu, row, sum } = await openMenu(page)
  const sheet = page.getByRole('dialog')
  await row(beef.name).getByRole('button', { name: '选规格' }).tap()
  await sheet.getByRole('button', { name: '加煎蛋' }).tap()
  // The price in the sheet follows the extras before anything is added.
  await expect(sheet.locator('.price')).toHaveText('￥28.5')
  await sheet.getByRole('button', { name: '加入购物车' }).tap()
  await expect(sheet.locator('.pieces b')).toHaveText('1')

  // Another bowl of the same variant, and one whose variant is still being looked up when it is added.
  await sheet.getByRole('button', { name: '加煎蛋' }).tap()
  // The tap before has taken the fried egg off again, so this bowl holds the greens alone.
  await sheet.getByRole('button', { name: '加青菜' }).tap()
  await page.waitForTimeout(500)
  await sheet.getByRole('button', { name: '加入购物车' }).tap()
  // One and not two: the sheet counts bowls with just these extras, though the variant is the same
  // as before.
  await expect(sheet.locator('.pieces b')).toHaveText('1')
  await page.waitForTimeout(500)
  // The noodles are changed and added while this lookup hangs. The bowl must still end up with the
  // new variant and not with the one known before.
  const release = await holdBack(page, '**/getSkuBySpec*')
  await sheet.getByRole('button', { name: '河粉' }).tap()
  await sheet.getByRole('button', { name: '加入购物车' }).tap()
  release()
  await expect(sheet.locator('.pieces b')).toHaveText('1')
  await sheet.getByRole('button', { name: '关闭' }).tap()
  // The menu has one row for the dish, so here the three different bowls are added up.
  await expect(row(beef.name).locator('.dish-choose b')).toHaveText('3')

  // 28.5 + 29 + 29, three boxes, less 6 from 40 on.
  await expect(sum).toContainText('￥83.50')
  await menu.getByRole('button', { name: '去结算' }).tap()
  const order = frame(page, orderRoute)
  // The best coupon of the platform takes 10 off, the rider gets 3.
  await expect(order.locator('.bottom-bar')).toContainText('￥76.50')
  // The 6 of the shop and the 10 of the coupon. The rider's 3 isn't set against them: 83.50 - 10 +
  // 3 gives the 76.50 above.
  await expect(order.locator('.bottom-bar')).toContainText('已优惠 ￥16.00')

  // What lies too far away can't be chosen.
  await order.getByRole('button', { name: '宜安广场' }).tap()
  const addresses = frame(page, 'shopPackage/pages/selectAddress/index')
  await addresses.getByRole('button', { name: '更多地址' }).tap()
  await addresses.getByRole('button', { name: '长隆酒店' }).tap()
  // The refusal leaves the list open, so that another address can be chosen at once.
  await expect(page.getByText('该地址超出配送范围，无法使用')).toBeVisible()
  await addresses.getByRole('button', { name: '嘉业大厦' }).tap()
  await expect(order.getByRole('button', { name: '嘉业大厦' })).toBeVisible()

  await order.getByLabel('备注').fill('少辣')
  // A phone that needs its memory closes the client; the order goes on where it was.
  await page.reload()
  // The same sum as before the reload shows that the bowls and the coupon are kept, not just the
  // page.
  await expect(order.locator('.bottom-bar')).toContainText('￥76.50')
  await expect(order.getByRole('button', { name: '嘉业大厦' })).toBeVisible()
  await expect(order.getByLabel('备注')).toHaveValue('少辣')
  await order.getByRole('button', { name: '立即结算' }).tap()
  await sheet.getByRole('radio', { name: '余额支付' }).tap()
  // The first payment is refused: the order stands, with its coupon, and the next tap pays the same one.
  const over = await answerFor(page, '**/unifiedOrder2', (route) =>
    route.fulfill({ json: { code: 1, msg: '支付通道繁忙' } }),
  )
  await sheet.getByRole('button', { name: '确定支付' }).tap()
  await page.getByRole('alertdialog', { name: '提示' }).getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('请换一种支付方式')).toBeVisible()
  // The sheet is still open after the refusal, so the next payment starts from there without
  // another order being sent off.
  over()
  // Variant first, then the extras, in the order in which the bowls were added. A mix-up of the
  // three would show here.
  const bowls = ['竹升面、标准、加煎蛋', '竹升面、标准、加青菜', '河粉、标准、加青菜']
  // The order exists although its payment was refused. After the second try the same single entry
  // must stand there with a 1, instead of a second order next to it.
  expect(await newOrders(page)).toEqual([['0', ...bowls]])
  await sheet.getByRole('button', { name: '确定支付' }).tap()
  await expect(frame(page, listRoute)).toBeVisible()
  expect(await newOrders(page)).toEqual([['1', ...bowls]])

  // What is ordered isn't offered once more, and the menu has an empty cart again.
  await page.goto(`/#/${orderRoute}`)
  // The cart was used up by the order, so opening the page directly finds nothing to order.
  await expect(order).toContainText('没有收到购物车')
  await openMenu(page)
  await expect(row(beef.name).locator('.dish-choose b')).toHaveCount(0)
})

test('a page of the bank takes the money, and leads to the orders', async ({ page }) => {
  const { menu, row } = await openMenu(page)
  await row(plain.name).getByLabel('增加').tap()
  await menu.getByRole('button', { name: '去结算' }).tap()
  // One plain dish lies below the least sum, so the menu keeps the user; the second one below
  // makes it enough.
  await expect(page.getByText('未达到起送价格')).toBeVisible()
  await page.waitForTimeout(500)
  await row(plain.name).getByLabel('增加').tap()
  // Two at 17 and 1 for each box. Going on only now makes sure that the second piece is counted.
  await expect(menu.locator('.bottom-bar')).toContainText('￥36.00')
  await menu.getByRole('button', { name: '去结算' }).tap()
  const order = frame(page, orderRoute)
  await order.getByLabel('备注').fill('少辣')
  await order.getByRole('button', { name: '立即结算' }).tap()
  await page.getByRole('dialog').getByRole('radio', { name: '支付宝' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定支付' }).tap()
  // The exact name keeps a button whose name merely contains these characters from matching.
  await page.frameLocator('iframe').getByRole('button', { name: '付款', exact: true }).tap()
  await expect(page.frameLocator('iframe').getByText('付款完成')).toBeVisible()
  // The bank's page doesn't lead on by itself; the way back is taken in the page around it.
  await frame(page, 'shopPackage/pages/public/webview/webview').getByRole('button', { name: '返回' }).tap()
  await expect(frame(page, listRoute)).toBeVisible()
  // Paid, with one line whose variant has no text, as the plain dish offers no choice.
  expect(await newOrders(page)).toEqual([['1', '']])
})

/** Two of the plain dish, up to the choice of how they are paid. */
async function orderTwo(page: Page) {
  const { menu, row } = await openMenu(page)
  await row(plain.name).getByLabel('增加').tap()
  await page.waitForTimeout(500)
  await row(plain.name).getByLabel('增加').tap()
  // Waits until both pieces are in the sum, as a checkout with one would be refused. The function
  // ends with the sheet open, and the caller picks the way to pay.
  await expect(menu.locator('.bottom-bar')).toContainText('￥36.00')
  await menu.getByRole('button', { name: '去结算' }).tap()
  const order = frame(page, orderRoute)
  await order.getByLabel('备注').fill('少辣')
  await order.getByRole('button', { name: '立即结算' }).tap()
}

test('the same food again is the order that stands unpaid', async ({ page }) => {
  // Both rounds fill the cart alike. The first leaves an unpaid order behind, which the second
  // must find again.
  for (const time of ['first', 'again']) {
    await orderTwo(page)
    await page.getByRole('dialog').getByRole('radio', { name: '支付宝' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '确定支付' }).tap()
    const bank = frame(page, 'shopPackage/pages/public/webview/webview')
    // Leaves the bank without paying. In the second round the client goes to the list of orders by
    // itself, so there is nothing to go back from.
    if (time === 'first') await bank.getByRole('button', { name: '返回' }).tap()
    await expect(frame(page, listRoute)).toBeVisible()
  }
  await expect(page.getByText('您有一笔同样的订单还没有付款')).toBeVisible()
  // One order after two rounds: the second has led to the first one's order.
  expect(await newOrders(page)).toHaveLength(1)
})

test('food is ordered for a time that the shop offers', async ({ page }) => {
  const bookable = foodShops.find(({ takeOutSetVo }) => takeOutSetVo.book === '1')!
  // The first variant of the first dish in the first group. The menu plays no part in this test,
  // so the piece is put into the cart through the service.
  const { skus } = menuOf(bookable.id)[0]!.dishes[0]!
  await page.request.post('/mallapi/shopCart/add', {
    headers: { 'third-session': 'demo' },
    data: { shopId: bookable.id, skuId: skus[0]!.id, type: '1' },
  })
  await page.goto(`/#/${menuRoute}?id=${bookable.id}`)
  await frame(page, menuRoute).getByRole('button', { name: '去结算' }).tap()
  const order = frame(page, orderRoute)
  await order.getByRole('button', { name: '送达时间 立即送出' }).tap()
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('button', { name: /^明天/ }).tap()
  await sheet.getByRole('button', { name: '01:30' }).tap()
  await sheet.getByRole('button', { name: '确定' }).tap()
  // The button is found by its new text: month and day of tomorrow instead of the words for an
  // immediate delivery.
  const chosen = order.getByRole('button', { name: /送达时间 \d\d-\d\d 01:30/ })
  await expect(chosen).toBeVisible()
  // A client that is closed doesn't forget it.
  await page.reload()
  await expect(chosen).toBeVisible()

  await order.getByRole('button', { name: '立即结算' }).tap()
  await sheet.getByRole('radio', { name: '余额支付' }).tap()
  // Listening begins before the tap, so that the body of the order can be read.
  const placing = page.waitForRequest('**/orderinfo/new')
  await sheet.getByRole('button', { name: '确定支付' }).tap()
  const { isDelayReceived, userAssignTime } = (await placing).postDataJSON() as Record<string, unknown>
  expect(isDelayReceived).toBe(true)
  const tomorrow = new Date()
  // The order carries seconds and the date gives milliseconds, hence the 1000. A day beyond the
  // end of a month rolls over: 32 January becomes 1 February. Both sides mean local time.
  expect(Number(userAssignTime) * 1000).toBe(
    new Date(tomorrow.getFullYear(), tomorrow.getMonth(), tomorrow.getDate() + 1, 1, 30).getTime(),
  )
  await expect(frame(page, listRoute).getByRole('article').first()).toContainText('商家待接单')
})

test('nobody orders or pays the same twice unasked', async ({ page }) => {
  // Runs before the page's code on each load and gives the window a WeChat bridge that reports
  // itself as installed. Launching only notes the path and succeeds, so the test can count the
  // launches.
  await page.addInitScript(() => {
    const programs: string[] = []
    Object.assign(window, {
      programs,
      HalvenneWeChat: {
        isInstalled: () => Promise.resolve(true),
        launchMiniProgram: ({ path }: { path: string }) => Promise.resolve(void programs.push(path)),
      },
    })
  })
  await orderTwo(page)
  const pay = page.getByRole('dialog').getByRole('button', { name: '确定支付' })
  const question = page.getByRole('alertdialog')

  // The order reaches the server, its answer gets lost.
  const over = await answerFor(page, '**/orderinfo/new', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await pay.tap()
  await question.getByRole('button', { name: '确认' }).tap()
  over()
  // The answer was lost, so the client can't know whether the order exists. It has to ask before
  // it sends the same one again.
  await pay.tap()
  await expect(question).toContainText('可能')
  // The first button gives up: the one order that had reached the server stays the only one.
  await question.getByRole('button').first().tap()
  expect(await newOrders(page)).toHaveLength(1)
  await pay.tap()
  // The last button orders on purpose, which makes the second order that is counted at the end.
  await question.getByRole('button').last().tap()

  // Paid in the mini program; before it is paid again the server is asked.
  const programs = () => page.evaluate(() => (window as unknown as { programs: string[] }).programs)
  // Polled, because the launch follows the answer to the new order and not the tap itself.
  await expect.poll(programs).toHaveLength(1)
  const [path] = await programs()
  // The anchors fix the order of the parameters. Name and time stand there unencoded: the pattern
  // expects the character itself and a blank between day and hour.
  expect(path).toMatch(
    /^\/orderPackage\/apppay\/apppay\?orderId=\d+&name=建.*&createTime=\d{4}-\d\d-\d\d \d.*&phone=13800138000$/,
  )
  await frame(page, orderRoute).getByRole('button', { name: '立即结算' }).tap()
  await pay.tap()
  // The launch says nothing about the money, so a further tap leads to a question and not to
  // another launch.
  await expect(question).toContainText('还没有得到确认')
  expect(await programs()).toHaveLength(1)
  expect(await newOrders(page)).toHaveLength(2)
})

test('a cart that another phone has ordered meanwhile is not ordered again', async ({ page }) => {
  // Acts for the same user past the page, as another phone would. With data it posts, without data
  // it gets.
  const ask = (call: string, data?: object) =>
    page.request.fetch(`/mallapi/shopCart/${call}`, {
      method: data ? 'post' : 'get',
      headers: { 'third-session': 'demo' },
      data,
    })
  // One call after the other, each for one piece, so the cart holds two bowls of the same variant.
  for (const type of ['1', '1']) await ask('add', { shopId: shop!.id, skuId: beef.skus[0]!.id, type })
  const { menu, row } = await openMenu(page)
  await expect(menu.locator('.bottom-bar')).toContainText('￥48.00')
  // A tap while the way to the order is still being asked for belongs to it.
  const check = await holdBack(page, '**/shopCart/check*')
  // Keeps the egg from reaching the cart, while the tap on it already counts on the screen.
  const add = await holdBack(page, '**/getSkuBySpec*')
  await menu.getByRole('button', { name: '去结算' }).tap()
  await row(egg.name).getByLabel('增加').tap()
  // The check must be answered while the egg still waits; only then is the egg released. The other
  // way round the two would never overlap.
  const checked = page.waitForResponse('**/shopCart/check*')
  check()
  await checked
  add()
  const order = frame(page, orderRoute)
  // Both dishes, in this order: the page has taken in the egg that came after the check was asked
  // for.
  await expect(order.locator('.ordered-dish')).toHaveText([/萝卜牛腩/, /卤水鸡蛋/])
  await expect(order.locator('.bottom-bar')).toContainText('已优惠')

  // Empties the cart on the server while the order page still shows the old one.
  await ask(`clear?shopId=${shop!.id}`)
  await order.getByLabel('备注').fill('少辣')
  await order.getByRole('button', { name: '立即结算' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定支付' }).tap()
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('购物车已在别处改动或下单')
  // The question comes instead of an order, so the server has none with this remark.
  expect(await newOrders(page)).toEqual([])
  await question.getByRole('button', { name: '回到菜单' }).tap()
  // The menu has read the cart anew and shows the bar of an empty one.
  await expect(menu.locator('.bottom-bar')).toContainText('预估配送费￥0')
})

test('whoever leaves while the order is on its way pays nothing, and stays where they are', async ({
  page,
}) => {
  for (const type of ['1', '1'])
    await page.request.post('/mallapi/shopCart/add', {
      headers: { 'third-session': 'demo' },
      data: { shopId: shop!.id, skuId: beef.skus[0]!.id, type },
    })
  const { menu } = await openMenu(page)
  await menu.getByRole('button', { name: '去结算' }).tap()
  const order = frame(page, orderRoute)
  await order.getByLabel('备注').fill('少辣')
  // The discount shows that the price has been worked out; only then is the order sent off.
  await expect(order.locator('.bottom-bar')).toContainText('已优惠')
  await order.getByRole('button', { name: '立即结算' }).tap()
  await page.getByRole('dialog').getByRole('radio', { name: '余额支付' }).tap()
  const release = await holdBack(page, '**/orderinfo/new')
  const sent = page.waitForRequest('**/orderinfo/new')
  await page.getByRole('dialog').getByRole('button', { name: '确定支付' }).tap()
  // The order has left the page but not reached the server, which is the moment to go away.
  await sent
  // Two steps are needed from the open sheet back to the menu.
  await page.goBack()
  await page.goBack()
  await expect(menu).toBeVisible()
  // The cart is cleared after the order has been placed. Waiting for that call keeps the check of
  // the menu from looking too early.
  const emptied = page.waitForResponse('**/shopCart/clear*')
  release()
  await emptied
  // The menu hears of it.
  await expect(menu.locator('.bottom-bar')).toContainText('预估配送费￥0')
  // The order stands but with a 0: the balance chosen in the sheet wasn't charged after the user
  // had left.
  expect(await newOrders(page)).toEqual([['0', '竹升面、标准']])
})

test("an order goes by the price that stands there, and a payment without an answer isn't called failed", async ({
  page,
}) => {
  for (const type of ['1', '1'])
    await page.request.post('/mallapi/shopCart/add', {
      headers: { 'third-session': 'demo' },
      data: { shopId: shop!.id, skuId: beef.skus[0]!.id, type },
    })
  const { menu } = await openMenu(page)
  await expect(menu.locator('.bottom-bar')).toContainText('￥48.00')
  const over = await answerFor(page, '**/computePrice', async (route) => {
    const reply = (await (await route.fetch()).json()) as { data: { payAmount: number } }
    // The page shows 5 less than the server would ask. Once over() is called, the true price is
    // back and no longer fits the one on the screen.
    reply.data.payAmount -= 5
    await route.fulfill({ json: reply })
  })
  await menu.getByRole('button', { name: '去结算' }).tap()
  const order = frame(page, orderRoute)
  const sum = order.locator('.bottom-bar')
  await expect(sum).toContainText('已优惠')
  // Kept as text, to be compared with the price after the message.
  const old = await sum.locator('.price').innerText()
  over()
  await order.getByRole('button', { name: '立即结算' }).tap()
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('radio', { name: '余额支付' }).tap()
  await sheet.getByRole('button', { name: '确定支付' }).tap()
  const message = page.getByRole('alertdialog', { name: '提示' })
  // The user is told before anything is ordered at a price that they haven't seen.
  await expect(message).toContainText('价格有变动')
  await message.getByRole('button', { name: '确认' }).tap()
  await expect(sum.locator('.price')).not.toHaveText(old)

  await answerFor(page, '**/unifiedOrder2', async (route) => {
    // The server takes the payment, then its answer is dropped. The client must find out what
    // became of it and ends at the paid order.
    await route.fetch()
    await route.abort()
  })
  await sheet.getByRole('button', { name: '确定支付' }).tap()
  await expect(frame(page, listRoute).getByRole('article').first()).toContainText('商家待接单')
  // Nor does it say so any longer that an answer got lost.
  await expect(message).toHaveCount(0)
})

test('a new address is the choice of the order that asked for it', async ({ page }) => {
  for (const type of ['1', '1'])
    await page.request.post('/mallapi/shopCart/add', {
      headers: { 'third-session': 'demo' },
      data: { shopId: shop!.id, skuId: beef.skus[0]!.id, type },
    })
  const { menu } = await openMenu(page)
  await menu.getByRole('button', { name: '更多' }).tap()
  // Collects a coupon of the shop, so that the order has two kinds of coupon to choose from.
  await page.getByRole('dialog').getByRole('button', { name: '领取' }).first().tap()
  await expect(page.getByRole('dialog').getByText('已领取')).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap()
  // Of the coupons that the page chooses by itself one doesn't suit: the order goes on with the other.
  await answerFor(page, '**/computePrice', (route) =>
    (route.request().postDataJSON() as { userPlatformCouponId?: string }).userPlatformCouponId
      ? route.fulfill({ json: { code: 1, msg: '优惠券不适用' } })
      : route.fallback(),
  )
  await menu.getByRole('button', { name: '去结算' }).tap()
  const order = frame(page, orderRoute)
  await expect(order.getByText('可选择平台红包')).toBeVisible()
  await expect(order.getByText('优惠￥3.00')).toBeVisible()
  // The two bowls cost 48.00 on the menu. The shop's coupon takes 3 off, the rider adds 3, and the
  // sum is the same again.
  await expect(order.locator('.bottom-bar')).toContainText('￥48.00')
  // The page chose the unsuitable coupon itself, so dropping it isn't worth a message to the user.
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await order.getByRole('button', { name: '宜安广场' }).tap()
  await frame(page, 'shopPackage/pages/selectAddress/index').getByText('新增收货地址').tap()
  const form = frame(page, 'shopPackage/pages/selectAddress/addAddress')
  // Saving the empty form must be refused, and the message names the place as the first thing
  // missing.
  await form.getByRole('button', { name: '保存地址' }).tap()
  await expect(page.getByText('请选择收货地址').last()).toBeVisible()
  await form.getByRole('button', { name: '收货地址' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await form.getByLabel('详细地址').fill('南塔 3 楼')
  await form.getByLabel('联系人').first().fill('林')
  await form.getByLabel('手机号').fill('13900002222')
  await form.getByRole('button', { name: '保存地址' }).tap()
  // The order page is back by itself with the new address chosen, found here by its phone number.
  await expect(order.getByRole('button', { name: '13900002222' })).toBeVisible()
  await expect(order.getByRole('button', { name: '13900002222' })).toContainText('林 先生')

  // An address that is deleted where they are managed is no longer the order's.
  await order.getByRole('button', { name: '13900002222' }).tap()
  await frame(page, 'shopPackage/pages/selectAddress/index').getByRole('button', { name: '管理' }).tap()
  const all = frame(page, 'shopPackage/pages/selectAddress/addressManagement')
  await all.getByRole('button', { name: '13900002222' }).tap()
  await form.getByRole('button', { name: '删除' }).tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
  // The form closes after the deletion. Each step back below starts only when the page before it
  // is gone, or two steps could run into one another.
  await expect(form).toHaveCount(0)
  await page.goBack()
  await expect(all).toHaveCount(0)
  await page.goBack()
  // Instead of the deleted address the order offers to add one.
  await expect(order.getByRole('button', { name: '新增收货地址' })).toBeVisible()
})

test('a dish leads to its menu, also one that is sold out', async ({ page }) => {
  const dishRoute = 'restaurantPackage/pages/shopDetails/shopDetails'
  // One of the calls behind the dish page fails outright; the dish must still be shown and be
  // added to the cart.
  await answerFor(page, '**/getByKey/*', (route) => route.fulfill({ status: 500, json: {} }))
  await page.goto(`/#/${dishRoute}?id=${beef.id}&shopId=${shop!.id}&isFaxian=1`)
  const dish = frame(page, dishRoute)
  await dish.getByRole('button', { name: '加入购物车' }).tap()
  // The extra is chosen in the sheet, where a second button of the same name does the adding.
  await page.getByRole('dialog').getByRole('button', { name: '加牛腩' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '加入购物车' }).tap()
  await expect(page.getByText('添加购物车成功')).toBeVisible()
  const menu = frame(page, menuRoute)
  // The dish page has led on to the menu of its shop, with the bowl already in the cart.
  await expect(menu.locator('.bottom-bar')).toContainText('￥39.00')

  // Swaps the last digit of the id for an 8, which leads to the dish that is sold out. No shop is
  // given in the address, so the way to the menu has to come from elsewhere.
  const gone = beef.id.slice(0, -1) + '8'
  await page.goto(`/#/${dishRoute}?id=${gone}`)
  await page.getByRole('alertdialog').getByRole('button', { name: '前往店铺' }).tap()
  await expect(menu).toBeVisible()
})
