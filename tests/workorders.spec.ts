/*
 * Orders home services and pays for them, from the service page through the confirmation to the
 * cashier and the list of work orders. Helpers shorten that path: `openConfirmation` gets to the
 * last page before ordering, `hand` submits, and `pay` chooses a way at the cashier. `ordered`
 * asks the server directly, and comparing its count before and after is how the tests prove that
 * going back or a lost answer didn't place an order twice. Waits for a request are set up before
 * the tap that causes it, or a quick one could pass unseen.
 */
import type { Page } from '@playwright/test'
import { homeServices } from '../sandbox/tenant/homeServices.ts'
import { workers } from '../sandbox/tenant/workers.ts'
import { answerFor, expect, frame, hasRead, holdBack, test } from './kit.ts'

test.use({ signedIn: true })

const at = (page: Page, route: string) => frame(page, `workOrderPackage/pages/${route}`)
const service = 'servicesDetail/servicesDetail'
const confirm = 'cart/confirmPay'
const cashier = 'cart/pay/index'
const named = (name: string) => homeServices.find(({ goodsName }) => goodsName === name)!

/**
 * The fields the tests read. The server's JSON is cast to this, not checked, so a missing field is
 * `undefined` at run time.
 */
interface Ordered {
  orderNo: string
  status: string
  totalAmount: number
  paymentType: number | null
  workerName: string
  goods: { goodsName: string; quantity: number; addedGoods: { name: string }[] }[]
}
/** The user's work orders, the newest first. */
async function ordered(page: Page) {
  // Reads at most 50. Tests that compare lengths would see no growth once a user has that many
  // orders.
  const reply = await page.request.get('/workorder/api/workOrder/page?size=50', {
    headers: { 'third-session': 'demo' },
  })
  return ((await reply.json()) as { data: { records: Ordered[] } }).data.records
}

/**
 * `more` is joined to the query as it stands, so it has to begin with `&`. The wait for the
 * address at the end keeps `hand` from submitting before the page has it.
 */
async function openConfirmation(page: Page, name: string, more = '') {
  await page.goto(`/#/workOrderPackage/pages/${service}?id=${named(name).id}${more}`)
  await page.getByRole('button', { name: '去下单' }).tap()
  await expect(at(page, confirm)).toContainText('建设六马路')
}
const hand = (page: Page) => page.getByRole('button', { name: '提交工单' }).tap()
async function pay(page: Page, way: string) {
  await at(page, cashier).getByRole('radio', { name: way }).tap()
  await page.getByRole('button', { name: /立即付款/ }).tap()
}

test('a service is found, described, ordered with a coupon and paid', async ({ page }) => {
  // A phone whose clock is hours slow proposes a time that can be had all the same.
  await page.addInitScript(() => {
    // The old `now` must be taken out first, or the new one would call itself. The script runs
    // before the page's own and sets `Date.now` two hours back; `new Date()` isn't changed.
    const { now } = Date
    Date.now = () => now() - 2 * 3_600_000
  })
  await page.goto('/#/workOrderPackage/pages/categoryList/categoryList')
  const categories = at(page, 'categoryList/categoryList')
  await categories.getByRole('button', { name: '保洁', exact: true }).tap()
  await categories.getByRole('button', { name: '全屋日常保洁' }).tap()
  await page.getByRole('button', { name: '去下单' }).tap()

  const form = at(page, 'improveInformation/improveInformation')
  const order = page.getByRole('button', { name: '立即下单' })
  await form.getByRole('radio', { name: '四小时' }).tap()
  await order.tap()
  await expect(page.getByText('请完善表单')).toBeVisible()
  await form.getByPlaceholder('例如 86 平米').fill('90 平米')
  await form.getByText('家里的情况').tap()
  await form.getByText('两房').tap()
  await form.getByText('有猫').tap()
  await order.tap()
  await expect(page.getByText('请选择清洁剂')).toBeVisible()
  await form.getByRole('radio', { name: '母婴可用' }).tap()
  await order.tap()

  const last = at(page, confirm)
  await last.getByRole('button', { name: /平台优惠券/ }).tap()
  await page.getByRole('checkbox', { name: '新街坊见面礼' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  // 193 is the sum after the coupon, and the server must have the same in `totalAmount`.
  await expect(page.locator('.bottom-bar').filter({ hasText: '需付' })).toContainText('193.00')
  await hand(page)
  await pay(page, '余额支付')
  await page.getByRole('button', { name: '查看工单' }).tap()
  await expect(at(page, 'myWorkList/myWorkList')).toContainText('全屋日常保洁')

  const [placed] = await ordered(page)
  expect(placed).toMatchObject({ status: '31', totalAmount: 193, paymentType: 3 })
  expect(placed!.goods[0]!.addedGoods.map(({ name }) => name)).toEqual(['四小时', '母婴可用'])
})

test('each payment goes to its own order, and the same order is placed once', async ({ page }) => {
  const before = (await ordered(page)).length
  await openConfirmation(page, '油烟机拆洗')
  await hand(page)
  await expect(at(page, cashier)).toContainText('158')
  await page.goBack()
  await hand(page)
  await expect(at(page, cashier)).toContainText('158')
  // Handed in twice without a change, yet only one order more: the second time leads back to the
  // unpaid one.
  expect(await ordered(page)).toHaveLength(before + 1)

  // Another one is placed, and left unpaid as well; then the first is paid from the list.
  await openConfirmation(page, '家具拼装', `&workerId=${workers[1]!.id}`)
  await hand(page)
  await expect(at(page, cashier)).toContainText('80')
  await page.goto('/#/workOrderPackage/pages/myWorkList/myWorkList')
  const card = at(page, 'myWorkList/myWorkList')
    .locator('article, li, section')
    .filter({ hasText: '油烟机拆洗' })
  const asked = page.waitForRequest('**/pay/doGo')
  await card.getByRole('button', { name: '去支付' }).first().tap()
  await expect(at(page, cashier)).toContainText('158')
  await pay(page, '微信支付')
  await page.getByRole('button', { name: '支付', exact: true }).tap()
  await expect(at(page, 'cart/paySuccess')).toContainText('支付成功')
  // 158 belongs to the first order, though the one opened last costs 80: the cashier must take its
  // sum from the card that was tapped.
  expect((await asked).postDataJSON()).toMatchObject({
    amount: 158,
    scene: 'ORDER',
    callbackUrl: expect.stringMatching(/\/workorder\/api\/workOrder\/payCallback$/),
  })
  // The way back doesn't lead to the page that would order it again.
  await page.goBack()
  await expect(at(page, 'myWorkList/myWorkList')).toContainText('家具拼装')
  const [second, first] = await ordered(page)
  expect(first).toMatchObject({ totalAmount: 158, paymentType: 1 })
  expect(second).toMatchObject({ status: '12', workerName: workers[1]!.name })
})

test('a lost answer does not order twice', async ({ page }) => {
  const before = (await ordered(page)).length
  await openConfirmation(page, '空调深度清洗')
  // The order is placed on the server, and the page gets a broken connection instead of its
  // number.
  const heal = await answerFor(page, '**/workOrder/submitOrder', async (route) => {
    await route.fetch()
    await route.abort()
  })
  const dialog = page.getByRole('alertdialog')
  await hand(page)
  await dialog.getByRole('button').last().tap()
  // From here on answers arrive again, so the question that follows comes from the earlier loss
  // and not from a new failure.
  heal()
  await hand(page)
  await expect(dialog).toContainText('工单可能已经生成')
  await dialog.getByRole('button', { name: '取消' }).tap()
  expect(await ordered(page)).toHaveLength(before + 1)
})

test('an order whose number didn’t come isn’t placed again unasked', async ({ page }) => {
  const before = (await ordered(page)).length
  await openConfirmation(page, '油烟机拆洗')
  const heal = await answerFor(page, '**/workOrder/submitOrder', async (route) => {
    await route.fetch()
    // Here the answer does arrive, but it holds no order number. The page has to treat that like a
    // lost one and ask before ordering again.
    await route.fulfill({ json: { code: 0, data: {} } })
  })
  const dialog = page.getByRole('alertdialog')
  await hand(page)
  await expect(dialog).toContainText('没有返回工单号')
  await dialog.getByRole('button', { name: '取消' }).tap()
  heal()
  await hand(page)
  await expect(dialog).toContainText('工单可能已经生成')
  await dialog.getByRole('button', { name: '取消' }).tap()
  expect(await ordered(page)).toHaveLength(before + 1)
})

test('a coupon that an unpaid order holds is taken out of the next one', async ({ page }) => {
  const placed = (await ordered(page)).length
  await openConfirmation(page, '油烟机拆洗')
  const last = at(page, confirm)
  await last.getByRole('button', { name: /平台优惠券/ }).tap()
  await page.getByRole('checkbox', { name: '新街坊见面礼' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  const due = page.locator('.bottom-bar').filter({ hasText: '需付' })
  const reduced = await due.innerText()
  await hand(page)
  await expect(at(page, cashier)).toBeVisible()
  const read = page.waitForResponse('**/couponinfonew/list')
  await page.goBack()
  await read
  // The remark makes it a different order. Unchanged, it would lead back to the unpaid one, which
  // holds the coupon.
  await last.getByPlaceholder('请输入备注').fill('晚一点来')
  await hand(page)
  await expect(page.getByText('优惠券已用在另一张工单上')).toBeVisible()
  // The first run of digits in the bar's text stands for the reduced sum, such as `193` from
  // `193.00`. It must be gone, because the coupon no longer counts.
  await expect(due).not.toContainText(reduced.match(/\d+/)![0])
  expect(await ordered(page)).toHaveLength(placed + 1)
})

test('who goes back while an order is placed is told of it, and stays there', async ({ page }) => {
  await openConfirmation(page, '空调深度清洗')
  const release = await holdBack(page, '**/workOrder/submitOrder')
  const sent = page.waitForRequest('**/workOrder/submitOrder')
  await hand(page)
  // The request has to be on its way before going back, otherwise there might be no order to tell
  // of.
  await sent
  await page.goBack()
  await expect(at(page, confirm)).toHaveCount(0)
  release()
  await expect(page.getByText('工单已提交')).toBeVisible()
  await expect(at(page, cashier)).toHaveCount(0)
  await expect(at(page, service)).toBeVisible()
})

test('who has loaded the page again while it paid is told, and may order the same once more', async ({
  page,
}) => {
  await openConfirmation(page, '家具拼装')
  await hand(page)
  const paid = page.waitForRequest('**/pay/doGo')
  // The payment reaches the server, but the route is neither fulfilled nor aborted, so the page is
  // still waiting when it reloads. The `catch` takes up a fetch that fails after the page is gone.
  await answerFor(page, '**/pay/doGo', (route) => void route.fetch().catch(() => {}))
  await pay(page, '余额支付')
  await paid
  await page.reload()
  await expect(at(page, 'cart/paySuccess')).toContainText('支付成功')
  await hasRead(page)
  const placed = (await ordered(page)).length
  await openConfirmation(page, '家具拼装')
  await at(page, confirm).getByPlaceholder('请输入备注').fill('带上电钻')
  await hand(page)
  await expect(at(page, cashier)).toBeVisible()
  // A paid order doesn't stand in the way of the same service: one more is placed, and no question
  // has to be answered first.
  expect(await ordered(page)).toHaveLength(placed + 1)
})

test('what only the phone calls paid is asked about before it is paid again', async ({ page }) => {
  await openConfirmation(page, '油烟机拆洗')
  await hand(page)
  // Answers in the server's place, so the payment isn't booked there. The page believes in it,
  // while the list still offers to pay.
  await answerFor(page, '**/sandbox/provider/*', (route) => route.fulfill({ json: { paid: true } }))
  await pay(page, '微信支付')
  const dialog = page.getByRole('alertdialog')
  await dialog.getByRole('button', { name: '支付', exact: true }).tap()
  await page.getByRole('button', { name: '查看工单' }).tap()
  await at(page, 'myWorkList/myWorkList').getByRole('button', { name: '支付' }).first().tap()
  await pay(page, '余额支付')
  await expect(dialog).toContainText('还没有得到确认')
})

test('what was paid on another phone isn’t taken for a new order', async ({ page, otherPhone }) => {
  await openConfirmation(page, '油烟机拆洗')
  await hand(page)
  await expect(at(page, cashier)).toBeVisible()
  const other = await otherPhone('13800138000')
  await other.goto(page.url())
  await pay(other, '余额支付')
  await expect(at(other, 'cart/paySuccess')).toBeVisible()
  const placed = (await ordered(page)).length
  await openConfirmation(page, '油烟机拆洗')
  await hand(page)
  // The first phone still remembers this order. Now that it is paid, ordering the same needs a
  // clear yes, and then one is added.
  await page.getByRole('alertdialog').getByRole('button', { name: '再次购买' }).tap()
  await expect(at(page, cashier)).toBeVisible()
  expect(await ordered(page)).toHaveLength(placed + 1)
})

test('services are put aside, changed and ordered together', async ({ page }) => {
  await page.goto(`/#/workOrderPackage/pages/${service}?id=${named('灯具安装').id}`)
  await page.getByRole('button', { name: '去下单' }).tap()
  const form = at(page, 'improveInformation/improveInformation')
  await form.getByRole('button', { name: '加入购物车' }).tap()
  await expect(page.getByText('请完善表单')).toBeVisible()
  await form.getByPlaceholder('例如 2 盏').fill('3 盏')
  await form.getByRole('button', { name: '加入购物车' }).tap()
  await expect(page.getByText('添加购物车成功')).toBeVisible()
  await form.getByRole('button', { name: '购物车', exact: true }).tap()

  const cart = at(page, 'cart/cart')
  const line = cart.getByRole('listitem').filter({ hasText: '空调深度清洗' })
  // The last button in the line adds one; the order below ends up with three of this service.
  await line.getByRole('button').last().tap()
  await line.getByRole('checkbox').tap()
  await cart.getByRole('checkbox', { name: '家具拼装' }).tap()
  await cart.getByRole('checkbox', { name: '灯具安装' }).tap()
  await expect(cart).toContainText('422.00')
  const asked = page.waitForRequest('**/workOrder/submitOrder')
  await page.getByRole('button', { name: '提交订单' }).tap()
  await expect(at(page, confirm)).toContainText('建设六马路')
  await hand(page)
  await expect(at(page, cashier)).toContainText('422')
  expect((await asked).postDataJSON()).toMatchObject({
    shopId: named('灯具安装').shopId,
    fromId: expect.stringMatching(/./),
  })
  const [placed] = await ordered(page)
  // The services were ticked as 空调, 家具, 灯具 but come back in another order, and `toEqual` is strict
  // about it.
  expect(placed!.goods.map(({ goodsName, quantity }) => [goodsName, quantity])).toEqual([
    ['灯具安装', 1],
    ['空调深度清洗', 3],
    ['家具拼装', 1],
  ])
  await page.goBack()
  await page.goBack()
  // Back over the confirmation to the cart: the three ordered services have left it, and one that
  // wasn't ordered remains.
  await expect(cart).toContainText('共 1 件服务')
})
