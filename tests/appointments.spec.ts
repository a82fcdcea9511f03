/*
 * Books visits and tickets from the goods page to the cashier and on to cancelling, writing off
 * and rating, under several ways of booking that `booking` switches between. A test usually
 * chooses goods, a technician and a time, fills in the contact and submits. Many compare booked()
 * before and after, so that a repeated tap, a lost answer or a second try shows up as one order or
 * visit too many. Held or lost replies have to be set up before the tap that sends the call.
 */
import type { Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { amend, answerFor, expect, frame, hasRead, holdBack, openAnew, sleepOver, test } from './kit.ts'

test.use({ signedIn: true })

const project = 'appointPackage/pages/appointProject/appointProject'
const confirm = 'appointPackage/pages/comfirmOrder/comfirmOrder'
const cashier = 'shopPackage/pages/pay/index'
const success = 'appointPackage/pages/appointSuccess/appointSuccess'
const list = 'appointPackage/pages/appointList/appointList'
const detail = 'appointPackage/pages/appointDetail/appointDetail'

const care = goods.find(({ name }) => name.startsWith('深层补水护理'))!
const other = goods.find(({ name }) => name.startsWith('肩颈舒缓'))!
/**
 * Asks the server directly, with the session in a header. Requests made through `page.request`
 * don't pass the handlers of page.route, so a reply that a test spoils for the page doesn't spoil
 * the count.
 */
const answerOf = async <T>(page: Page, path: string) =>
  ((await (await page.request.get(path, { headers: { 'third-session': 'demo' } })).json()) as { data: T })
    .data

/** What the world holds of one service: orders by their state, and who has booked when. */
async function booked(page: Page) {
  const { records: orders } = await answerOf<{
    records: { status: string }[]
  }>(page, '/mallapi/orderinfo/virtualOrder/page?size=50')
  const { records: visits } = await answerOf<{ records: { orderId: string; status: number }[] }>(
    page,
    '/workorder/api/appointOrder/page?size=50',
  )
  // Order states are texts and visit states are numbers, so the comparisons differ. Visits with
  // state 5 don't count, and a cancelled visit brings the numbers back to where they were. At most
  // 50 of each are read, so tests compare two counts and don't expect fixed totals.
  return {
    open: orders.filter(({ status }) => status === '0').length,
    toServe: orders.filter(({ status }) => status === '11').length,
    visits: visits.filter(({ status }) => status !== 5).length,
  }
}

/** The next of these calls arrives, its answer doesn't. */
const loseAnswer = (page: Page, calls: string) =>
  page.route(calls, (route) => route.fetch().then(() => route.abort()), { times: 1 })

/**
 * Takes the whole goods entry and uses its `id`; without one it is the service `care`. Ends where
 * the time, or for tickets the day, is chosen.
 */
async function toGoods(page: Page, { id } = care) {
  await page.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${id}`)
  await page.getByRole('button', { name: '确认预约' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
}

const timeAt = (page: Page, clock: string) => page.locator('.slot-times button', { hasText: clock }).first()

/** Chooses a technician and a time the day after tomorrow. */
async function chooseTime(page: Page, clock: string) {
  const booking = frame(page, project)
  await booking.getByRole('button', { name: '预约店员' }).tap()
  await page.getByRole('radio', { name: '林美仪' }).tap()
  // The day is opened before the time is tapped, since timeAt() finds a button by its clock text
  // alone and would take the one of whichever day is shown.
  await booking.getByRole('tab', { name: '后天' }).tap()
  await timeAt(page, clock).tap()
}

const submitOf = (page: Page) => frame(page, confirm).getByRole('button', { name: '提交预约' })

async function fillContact(page: Page) {
  await page.getByPlaceholder('联系人称呼').fill('陈小满')
  await page.getByPlaceholder('请输入手机号码').fill('13800138000')
}

/**
 * Expects the cashier to be open already. It returns after the success page has said that the
 * booking went through, so counts taken afterwards include it.
 */
async function pay(page: Page) {
  const desk = frame(page, cashier)
  await desk.getByRole('radio', { name: '余额支付' }).tap()
  await desk.locator('.bottom-bar button').tap()
  await expect(frame(page, success)).toContainText('预约成功')
  await hasRead(page)
}

test('a visit is booked, paid, cancelled and paid back', async ({ page }) => {
  const before = await booked(page)
  await toGoods(page)
  await chooseTime(page, '12:00')
  // An hour doesn't fit in before the rest; what was chosen before stays.
  await expect(page.getByText('服务时长需60分钟')).toBeVisible()
  // Sixty minutes take two times of half an hour, 10:30 and 11:00. Tapping 12:00 again is refused
  // and must leave exactly these two pressed.
  await timeAt(page, '10:30').tap()
  await timeAt(page, '12:00').tap()
  await expect(page.locator('.slot-times [aria-pressed="true"]')).toHaveText([/10:30/, /11:00/])
  await page.getByRole('button', { name: '付费预约' }).tap()

  await expect(frame(page, confirm)).toContainText('10:30-11:30')
  await submitOf(page).tap()
  await expect(page.getByText('请输入联系人称呼')).toBeVisible()
  await fillContact(page)
  // Whoever turns back before the answer stays there.
  const answer = await holdBack(page, '**/appointOrder/placeOrder')
  // The wait is set up before the double tap and awaited before going back. Otherwise the page
  // could be left before the request is out, and there would be no answer to hold.
  const placing = page.waitForRequest('**/appointOrder/placeOrder')
  await submitOf(page).dblclick()
  await placing
  await page.goBack()
  await expect(frame(page, confirm)).toHaveCount(0)
  answer()
  await expect(page.getByText('时间已为您保留')).toBeVisible()
  // Another service is looked at in a second tab.
  const tab = await page.context().newPage()
  // Both tabs belong to one context and so share its storage. The first one must still confirm
  // `care` afterwards, not the service chosen here.
  await tab.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${other.id}`)
  await tab.getByRole('button', { name: '确认预约' }).tap()
  await tab.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(frame(tab, project)).toContainText(other.name)
  await tab.close()
  await page.getByRole('button', { name: '付费预约' }).tap()
  await expect(frame(page, confirm)).toContainText(care.name)
  await submitOf(page).dblclick()
  await expect(frame(page, cashier)).toContainText('198.00')

  // Whoever turns back and books the same time again pays the same order.
  await page.goBack()
  await page.getByRole('button', { name: '付费预约' }).tap()
  await expect(page.getByPlaceholder('联系人称呼')).toHaveValue('陈小满')
  await submitOf(page).tap()
  await expect(frame(page, cashier)).toContainText('198.00')
  // The time was submitted more than once by now, with double taps among them, and still there is
  // one open order more than at the start.
  expect(await booked(page)).toEqual({ ...before, open: before.open + 1 })

  // Whoever changes something gets it, and no second order.
  await page.goBack()
  await page.getByRole('button', { name: '付费预约' }).tap()
  await page.getByPlaceholder('请输入手机号码').fill('13900139000')
  await submitOf(page).tap()
  await pay(page)
  await expect(frame(page, success)).toContainText('13900139000')
  // The open order has become the paid one: `open` is back at its first value, while `toServe` and
  // `visits` each rise by one. A second order made for the new phone number would show in `open`.
  expect(await booked(page)).toEqual({ ...before, toServe: before.toServe + 1, visits: before.visits + 1 })

  await page.getByRole('button', { name: '查看预约记录' }).tap()
  const own = frame(page, detail)
  await expect(own).toContainText('10:30 ~ 11:30')
  await expect(own.getByRole('img', { name: '服务核销码' })).toBeVisible()
  await own.getByRole('button', { name: '取消预约' }).tap()
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('198')
  // The cancellation reaches the server, but its answer doesn't reach the page. The page has to
  // find out by itself that the visit is cancelled, and say so.
  await loseAnswer(page, '**/orderinfo/service/cancel')
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('已取消')).toBeVisible()
  // Nothing tells any more that it is booked.
  await expect(frame(page, list)).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  expect(await booked(page)).toEqual(before)

  // What was paid back pays for no other visit, and keeps nobody from one.
  await toGoods(page)
  await chooseTime(page, '10:30')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await expect(page.getByPlaceholder('请输入手机号码')).toHaveValue('13900139000')
  await submitOf(page).tap()
  await expect(frame(page, cashier)).toContainText('198.00')
})

test('a visit that was bought cheaper is cancelled by what was paid', async ({ page }) => {
  await toGoods(page, other)
  await chooseTime(page, '16:00')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await fillContact(page)
  await submitOf(page).tap()
  await expect(frame(page, cashier)).toContainText('128.00')
  await pay(page)
  // The tenant has no terms, and money comes back.
  await amend<{ description: string }>(page, '**/appointSettings/list', (terms) => (terms.description = ''))
  await page.getByRole('button', { name: '查看预约记录' }).tap()
  await frame(page, detail).getByRole('button', { name: '取消预约' }).tap()
  const question = page.getByRole('alertdialog')
  // The question has to name the 128.00 that was paid. With the terms emptied it mustn't claim
  // that the money can't be returned.
  await expect(question).toContainText('￥128.00')
  await expect(question).not.toContainText('无法退回')
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('款项会原路退回')).toBeVisible()
})

test('whoever turns back before the answer and takes another time pays for that one', async ({ page }) => {
  await toGoods(page)
  await chooseTime(page, '10:30')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await fillContact(page)
  const answer = await holdBack(page, '**/appointOrder/placeOrder')
  const placing = page.waitForRequest('**/appointOrder/placeOrder')
  await submitOf(page).tap()
  await placing
  await page.goBack()
  await timeAt(page, '16:00').tap()
  await page.getByRole('button', { name: '付费预约' }).tap()
  // Looks for something that shouldn't happen: if no second request leaves within 1.5 seconds, the
  // wait fails and the catch turns that into undefined. The catch is attached at once, so the
  // failure doesn't end the test while the button is being tapped.
  const second = page.waitForRequest('**/appointOrder/placeOrder', { timeout: 1500 }).catch(() => undefined)
  await submitOf(page).tap()
  expect(await second).toBeUndefined()
  // With the first answer in, the second submission may go on. The success page must show 16:00 to
  // 17:00, the time chosen last.
  answer()
  await pay(page)
  await expect(frame(page, success)).toContainText('16:00 ~ 17:00')
})

test('whoever comes back to an unpaid visit keeps its time and its coupon', async ({ page }) => {
  await toGoods(page)
  await chooseTime(page, '10:30')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await fillContact(page)
  await frame(page, confirm).getByRole('button', { name: '优惠券' }).tap()
  await page.getByRole('radio', { name: '新街坊见面礼' }).tap()
  await submitOf(page).tap()
  // The coupon takes 10 off: 198.00 becomes 188.00.
  await expect(frame(page, cashier)).toContainText('188.00')
  await page.goBack()
  await page.getByRole('button', { name: '付费预约' }).tap()
  // Submitted this time without choosing the coupon again. The open order still has it, so the
  // question names 188.00 and offers to pay that order.
  await submitOf(page).tap()
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('188.00')
  await question.getByRole('button', { name: '付原订单' }).tap()
  await expect(frame(page, cashier)).toContainText('188.00')

  // The client is closed meanwhile.
  await page.reload()
  await toGoods(page)
  await chooseTime(page, '10:30')
  await expect(page.getByText('时间已为您保留')).toBeVisible()
})

test('a time stays on its day overnight, and can’t be had any more once that has passed', async ({
  page,
}) => {
  await toGoods(page)
  await chooseTime(page, '10:30')
  // The small text in the selected tab is the date. It is read now because the word beside it
  // changes overnight while the date has to stay.
  const day = frame(page, project).locator('[role=tab][aria-selected=true] small')
  const date = await day.innerText()
  // One night later the day after tomorrow has become tomorrow. The selection has to follow the
  // date and not the position of the tab, and the time stays pressed.
  await sleepOver(page)
  await expect(frame(page, project).getByRole('tab', { name: '明天' })).toHaveAttribute(
    'aria-selected',
    'true',
  )
  await expect(day).toHaveText(date)
  await expect(timeAt(page, '10:30')).toHaveAttribute('aria-pressed', 'true')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await expect(frame(page, confirm)).toContainText(`${date} 10:30-11:30`)
  await page.goBack()
  // Three more nights make four, and the chosen day was two ahead, so it is over. The time is
  // dropped with a message, and going on asks for a new one.
  await sleepOver(page, 3)
  await expect(page.getByText('您选择的时间已不可预约')).toBeVisible()
  await page.getByRole('button', { name: '付费预约' }).tap()
  await expect(page.getByText('请选择预约时间')).toBeVisible()
})

test('a visit that may be paid isn’t paid again unasked under another name', async ({ page }) => {
  await toGoods(page)
  await chooseTime(page, '10:30')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await fillContact(page)
  await submitOf(page).tap()
  // With these calls failing, the page can't learn whether the payment went through. The order is
  // then neither surely paid nor surely open, which is the state the rest of the test needs.
  await page.route('**/sandbox/provider/*', (route) => route.abort())
  const desk = frame(page, cashier)
  const question = page.getByRole('alertdialog')
  await desk.getByRole('radio', { name: '微信支付' }).tap()
  await desk.locator('.bottom-bar button').tap()
  // `exact` keeps this to the button that says 支付 and nothing more; a loose match would also take
  // any name that contains the word.
  await question.getByRole('button', { name: '支付', exact: true }).tap()
  await expect(page.getByText('查询支付结果')).toBeVisible()
  await page.goBack()
  await page.getByRole('button', { name: '付费预约' }).tap()
  await page.getByPlaceholder('联系人称呼').fill('陈小明')
  await submitOf(page).tap()
  await expect(question).toContainText('还没有得到确认')
  await question.getByRole('button', { name: '再次购买' }).tap()
  // The cashier doesn't ask the same again.
  await pay(page)
})

test('an appointment whose number didn’t come is found by its order', async ({ page }) => {
  await toGoods(page)
  await chooseTime(page, '10:30')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await fillContact(page)
  // The server books the visit, but the page gets a success without data and so without a number.
  // Paying must still end on the success page with the right time.
  await page.route('**/appointOrder/placeOrder', async (route) => {
    await route.fetch()
    await route.fulfill({ json: { code: 0, data: null } })
  })
  await submitOf(page).tap()
  await pay(page)
  await expect(frame(page, success)).toContainText('10:30 ~ 11:30')
})

test('a time that is paid isn’t booked again by whoever turns back', async ({ page }) => {
  await toGoods(page)
  await chooseTime(page, '10:30')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await fillContact(page)
  // Kept before submitting, while the confirmation is still the open page, so that it can be
  // opened once more after the payment.
  const address = page.url()
  await submitOf(page).tap()
  await pay(page)
  await page.goBack()
  await expect(timeAt(page, '10:30')).toContainText('已约满')
  await expect(page.locator('.slot-times [aria-pressed="true"]')).toHaveCount(0)

  // Nor from the confirmation, opened once more.
  const before = await booked(page)
  await openAnew(page, address)
  await fillContact(page)
  await submitOf(page).tap()
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('已经预约过这个时间')
  await question.getByRole('button', { name: '取消' }).tap()
  expect(await booked(page)).toEqual(before)
})

test('a booking that is loaded again stays with its own service and shop', async ({ page }) => {
  await toGoods(page)
  await expect(frame(page, project)).toContainText(care.name)
  // Another service is looked at in a second tab.
  const tab = await page.context().newPage()
  await tab.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${other.id}`)
  await tab.getByRole('button', { name: '确认预约' }).tap()
  await tab.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(frame(tab, project)).toContainText(other.name)

  // By now the other tab has chosen its own service in the same storage. After a reload each tab
  // has to come back with its own, and the later reloads check this for the confirmation and the
  // second tab.
  await page.reload()
  await chooseTime(page, '10:30')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await expect(frame(page, confirm)).toContainText('10:30-11:30')
  await tab.reload()
  await expect(frame(tab, project)).toContainText(other.name)
  await page.reload()
  await fillContact(page)
  // One tap leads to both calls, so both waits stand ready before it. Waiting for the second after
  // the first had been looked at could miss it.
  const ordering = page.waitForRequest('**/orderinfo/new')
  const placing = page.waitForRequest('**/appointOrder/placeOrder')
  await submitOf(page).tap()
  expect((await ordering).postDataJSON()).toMatchObject({ skus: [{ spuId: care.id }] })
  expect((await placing).postDataJSON()).toMatchObject({ projectId: care.id, serviceTime: '60' })
})

test('an answer that gets lost books and orders nothing twice', async ({ page }) => {
  const before = await booked(page)
  await toGoods(page)
  await chooseTime(page, '16:00')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await fillContact(page)
  // The visit is booked, but the page sees a failed call. The handler is taken back before the
  // page is loaded again, so the second try gets its answer.
  const recover = await answerFor(page, '**/appointOrder/placeOrder', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await submitOf(page).tap()
  await expect(page.getByRole('alertdialog')).toBeVisible()
  recover()

  // The client is closed meanwhile.
  await page.reload()
  // The contact isn't filled in again after the reload, so it has to have been kept. The count
  // below allows one order and one visit for both tries together.
  await submitOf(page).tap()
  await pay(page)
  expect(await booked(page)).toEqual({ ...before, toServe: before.toServe + 1, visits: before.visits + 1 })

  // An order whose answer got lost may have been taken: the buyer is asked.
  await toGoods(page)
  await chooseTime(page, '18:00')
  await page.getByRole('button', { name: '付费预约' }).tap()
  const ordering = await answerFor(page, '**/orderinfo/new', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await submitOf(page).tap()
  await page.getByRole('alertdialog').getByRole('button').last().tap()
  ordering()
  // Here the order call itself lost its answer, so the page has no order to go on with. Trying
  // again must bring a question that points to the user's orders, not a second order unasked.
  await submitOf(page).tap()
  await expect(page.getByRole('alertdialog')).toContainText('我的订单')
})

test('a time that somebody else has taken meanwhile leads to another one for the same order', async ({
  page,
  otherPhone,
}) => {
  const before = await booked(page)
  // This `other` is a second phone and hides the service of the same name for the rest of the
  // test. Both phones reach the confirmation with the same time before either submits, or the
  // later one couldn't have chosen it.
  const other = await otherPhone('13800138001')
  for (const phone of [other, page]) {
    await toGoods(phone)
    await chooseTime(phone, '14:00')
    await phone.getByRole('button', { name: '付费预约' }).tap()
    await fillContact(phone)
  }
  await submitOf(other).tap()
  await expect(frame(other, cashier)).toBeVisible()

  await submitOf(page).tap()
  const refusal = page.getByRole('alertdialog')
  await expect(refusal).toContainText('该时段已被预约')
  await refusal.getByRole('button', { name: '确认' }).tap()
  await page.goBack()
  await expect(timeAt(page, '14:00')).toContainText('已约满')
  await page.getByRole('button', { name: '付费预约' }).tap()
  await expect(page.getByText('请选择预约时间')).toBeVisible()
  await timeAt(page, '16:30').tap()
  await page.getByRole('button', { name: '付费预约' }).tap()
  await submitOf(page).tap()
  await pay(page)
  // The order made for the refused time has to carry the new one. Had another been made, `open`
  // would be one higher than before.
  expect(await booked(page)).toEqual({ ...before, toServe: before.toServe + 1, visits: before.visits + 1 })
})

test('a package card pays for a visit, and a paid order for its own', async ({ page }) => {
  await toGoods(page)
  await chooseTime(page, '10:00')
  await page.getByRole('button', { name: '卡项预约' }).tap()
  // The card still has two uses, so the visit costs 0.00 and a double tap leads straight to the
  // success page, without the cashier.
  await expect(frame(page, confirm)).toContainText('剩 2 次')
  await expect(frame(page, confirm).locator('.bottom-bar')).toContainText('0.00')
  await fillContact(page)
  await submitOf(page).dblclick()
  await expect(frame(page, success)).toContainText('林美仪')
  await hasRead(page)
  await page.getByRole('button', { name: '查看预约记录' }).tap()
  await frame(page, detail).getByRole('button', { name: '取消预约' }).tap()
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('使用的套餐卡次数会退回卡中')
  await expect(question).not.toContainText('退款')
  await question.getByRole('button', { name: '取消' }).tap()

  // The service has got variants meanwhile.
  await amend<{ specType: number }>(page, `**/goodsspu/${other.id}`, (spu) => (spu.specType = 1))
  await page.goto('/#/shopPackage/pages/order/virtualOrder/virtualOrder')
  await page.getByRole('button', { name: '我要预约' }).first().tap()
  await chooseTime(page, '18:00')
  await expect(page.getByRole('button', { name: '卡项预约' })).toHaveCount(0)
  await page.getByRole('button', { name: '付费预约' }).tap()
  await expect(frame(page, confirm).locator('.bottom-bar')).toContainText('0.00')
  // Counted here, since the visit paid with the card is still booked: its cancellation was
  // declined above. The order is already paid, so submitting adds a visit and changes nothing
  // among the orders.
  const before = await booked(page)
  await submitOf(page).tap()
  await expect(frame(page, success)).toContainText('肩颈舒缓')
  expect(await booked(page)).toEqual({ ...before, visits: before.visits + 1 })
})

test('the shop writes a visit off, and the user rates it', async ({ page, otherPhone }) => {
  await page.goto('/#/pages/user/user-center/dragindex')
  await page.getByText('我的预约', { exact: true }).tap()
  const visits = frame(page, list)
  await visits.getByRole('tab', { name: '待服务' }).tap()
  await visits.getByRole('button', { name: '展示核销码' }).tap()
  await expect(page.getByRole('img', { name: '服务核销码' })).toBeVisible()
  await page.keyboard.press('Escape')
  await visits.getByText('1733000000000000001').tap()
  const own = frame(page, detail)
  await expect(own.getByRole('img', { name: '服务核销码' })).toBeVisible()

  const staff = await otherPhone('13800138001')
  await staff.goto(`/#/${detail}?order_id=1733000000000000001&isSult=true`)
  // The first try is refused with a status of 500 and a message of its own. The staff must see
  // that text, and the visit mustn't count as written off.
  const recover = await answerFor(staff, '**/appointOrder/update', (route) =>
    route.fulfill({ status: 500, json: { code: 1, msg: '今天不能核销' } }),
  )
  await staff.getByRole('button', { name: '核销预约' }).tap()
  await expect(staff.getByRole('status').filter({ hasText: '今天不能核销' })).toBeVisible()
  await staff.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  recover()
  // Now the server does write the visit off, but the answer is lost. The page still has to report
  // success, as it really happened.
  await loseAnswer(staff, '**/appointOrder/update')
  await staff.getByRole('button', { name: '核销预约' }).tap()
  await expect(staff.getByText('核销成功')).toBeVisible()
  // The code is shown once more.
  await staff.goto(`/#/${detail}?order_id=1733000000000000001&isSult=true`)
  await staff.getByRole('button', { name: '核销预约' }).tap()
  await expect(staff.getByText('该预约服务中，不能核销')).toBeVisible()

  // Nobody gives back what they have had.
  await own.getByRole('button', { name: '取消预约' }).tap()
  await expect(page.getByText('该预约服务中，不能再取消')).toBeVisible()
  await expect(own.getByRole('heading', { name: '服务中' })).toBeVisible()
  await expect(own.getByRole('img', { name: '服务核销码' })).toHaveCount(0)
  await page.goBack()
  await visits.getByRole('tab', { name: '服务中' }).tap()
  await expect(visits).toContainText('1733000000000000001')

  await visits.getByRole('tab', { name: '服务完成' }).tap()
  await visits.getByRole('button', { name: '服务评价' }).tap()
  const rating = frame(page, 'appointPackage/pages/serverEval/serverEval')
  await rating.getByRole('button', { name: '提交评价' }).tap()
  await expect(page.getByText('请输入评价')).toBeVisible()
  await rating.getByRole('textbox').fill('手很轻，皮肤舒服多了')
  await loseAnswer(page, '**/appointComment/save')
  await rating.getByRole('button', { name: '提交评价' }).dblclick()
  await expect(rating).toHaveCount(0)
  await visits.getByRole('tab', { name: '服务完成' }).tap()
  // The rating was saved although its answer got lost. Both finished visits now offer to book
  // again, and neither can be rated a second time.
  await expect(visits.getByRole('button', { name: '再次预约' })).toHaveCount(2)
  await expect(visits.getByRole('button', { name: '服务评价' })).toHaveCount(0)
})

test.describe('technicians whom shops share', () => {
  test.use({ booking: 'share' })
  // These two replace frame(page, confirm) and submitOf() in this group, because technician, time
  // and contact are chosen on one page here.
  const booking = (page: Page) => frame(page, 'appointPackage/pages/comfirmOrder/interComfirmOrder')
  const submit = (page: Page) => booking(page).getByRole('button', { name: '提交预约' })
  async function chooseAnybody(page: Page) {
    await booking(page).getByRole('button', { name: '预约技师' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '随机指派' }).tap()
    await booking(page).getByRole('button', { name: '预约时间' }).tap()
    await page.getByRole('tab', { name: '后天' }).tap()
    await timeAt(page, '16:00').tap()
    await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap()
    await expect(booking(page)).toContainText('后天 16:00')
    await fillContact(page)
  }

  test('the shop picks one', async ({ page }) => {
    // On a phone whose clock is days fast no time is over that isn't.
    await page.addInitScript(() => {
      const { now } = Date
      // Puts the phone's clock seven days ahead. The original function is taken out first, since
      // the replacement calls it and would otherwise call itself. The day after tomorrow must
      // still be bookable.
      Date.now = () => now() + 7 * 24 * 3_600_000
    })
    await toGoods(page)
    await submit(page).tap()
    await expect(page.getByText('请先选择技师')).toBeVisible()
    await chooseAnybody(page)
    const sent = page.waitForRequest('**/appointOrder/placeOrder*')
    await submit(page).tap()
    expect((await sent).postDataJSON()).toMatchObject({ staffId: '', appointId: '' })
    await pay(page)
  })

  test('the same service again is the same visit, another one a second', async ({ page }) => {
    const before = await booked(page)
    const question = page.getByRole('alertdialog')
    await toGoods(page, other)
    await chooseAnybody(page)
    await booking(page).getByRole('button', { name: '优惠券' }).tap()
    await page.getByRole('radio', { name: '新街坊见面礼' }).tap()
    await submit(page).tap()
    // 128.00 less the 10 of the coupon. When the same service is booked again without it, the
    // order offered for payment still comes to 118.00.
    await expect(frame(page, cashier)).toContainText('118.00')
    // One technician less is free at that time.
    await toGoods(page, other)
    await chooseAnybody(page)
    await submit(page).tap()
    await question.getByRole('button', { name: '付原订单' }).tap()
    await expect(frame(page, cashier)).toContainText('118.00')

    await toGoods(page)
    await chooseAnybody(page)
    await submit(page).tap()
    await expect(frame(page, cashier)).toContainText('198.00')
    // Three submissions, two orders: the repeated one went back to the first order, and the one
    // for another service made its own.
    expect(await booked(page)).toEqual({ ...before, open: before.open + 2 })
  })
})

test.describe('tickets', () => {
  test.use({ booking: 'baby' })
  test('are sold for a part of a day', async ({ page }) => {
    // Installed before the page is opened, so that the page's timers run on this clock.
    // runFor(5000) then passes the five seconds until the terms can be accepted, without a real
    // wait.
    await page.clock.install()
    await toGoods(page)
    const tickets = frame(page, 'appointPackage/pages/buyticket/buyticket')
    const read = page.getByRole('button', { name: '我已阅读协议并同意' })
    await expect(read).toBeDisabled()
    await page.clock.runFor(5000)
    await read.tap()
    await expect(read).toHaveCount(0)
    await tickets.getByRole('radio', { name: '明天' }).tap()
    await expect(tickets.getByRole('radio', { name: '明天' })).toBeChecked()
    // 47 left now and 46 after the way back from the cashier: one ticket is held by the order,
    // although it isn't paid.
    await expect(tickets.getByRole('radio', { name: '下午' })).toContainText('剩余47张')
    await tickets.getByRole('radio', { name: '下午' }).tap()
    const buy = tickets.getByRole('button', { name: '确定约票' })
    await buy.tap()
    await expect(page.getByText('请先勾选购票须知')).toBeVisible()
    await tickets.getByText('阅读并同意').tap()
    // Tomorrow comes.
    const chosen = tickets.getByRole('radio', { checked: true })
    // Day and part of the day are both checked, and first() is the day. Its small text is the
    // date, which has to stand beside 今天 after one night, so the ticket keeps its date and not its
    // word.
    const tomorrow = await chosen.first().locator('small').innerText()
    await sleepOver(page)
    await expect(chosen.first()).toHaveText(`今天${tomorrow}`)
    await buy.tap()
    await expect(frame(page, cashier)).toContainText('198.00')
    await page.goBack()
    await expect(tickets.getByRole('radio', { name: '下午' })).toContainText('剩余46张')
    // It passes, and no other day takes its place.
    await sleepOver(page, 2)
    await expect(page.getByText('您选择的时间已不可预约')).toBeVisible()
    // With the day gone this tap must not lead to the cashier. The page asks for a new date and
    // doesn't move on to the next one by itself.
    await buy.tap()
    await expect(frame(page, cashier)).toHaveCount(0)
    await expect(tickets).toContainText('请重新选择日期')
  })

  test('aren’t sold for what a card holds', async ({ page }) => {
    const cards = await answerOf<{ id: string; packageName: string }[]>(
      page,
      `/mallapi/rechargecard/user/available?spuId=${care.id}`,
    )
    // The `!` relies on there being at least one card for this service; the last one is taken. Its
    // name has to appear on the confirmation, so that this card and no other pays.
    const { id, packageName } = cards.at(-1)!
    await page.goto(`/#/assetPackage/pages/rechargeCardContent/rechargeCardContent?id=${id}`)
    await page.getByRole('button', { name: '预约使用' }).first().tap()
    await chooseTime(page, '18:00')
    await page.getByRole('button', { name: '卡项预约' }).tap()
    await expect(frame(page, confirm)).toContainText(packageName)
    await fillContact(page)
    await submitOf(page).tap()
    await expect(frame(page, success)).toContainText('预约成功')
  })

  test('need a phone number, which another sign-in wouldn’t bring', async ({ page }) => {
    let phone: string | null = null
    await page.addInitScript(() => {
      const user = JSON.parse(localStorage.getItem('user_info')!) as object
      localStorage.setItem('user_info', JSON.stringify({ ...user, phone: null }))
    })
    // The function reads `phone` whenever a reply passes, not when it is set up. The profile
    // therefore has no number until the variable is changed further down, and has one from then
    // on.
    await amend<{ phone: string | null }>(page, '**/mallapi/userinfo', (user) => (user.phone = phone))
    await page.clock.install()
    await toGoods(page)
    const tickets = frame(page, 'appointPackage/pages/buyticket/buyticket')
    const tomorrow = tickets.getByRole('radio', { name: '明天' })
    await expect(tomorrow).toBeVisible()
    await page.clock.runFor(5000)
    await page.getByRole('button', { name: '我已阅读协议并同意' }).tap()
    await tomorrow.tap()
    await tickets.getByText('阅读并同意').tap()
    const buy = tickets.getByRole('button', { name: '确定约票' })
    await buy.tap()
    await expect(page.getByText('请输入您的手机号')).toBeVisible()
    await page.clock.runFor(1000)
    await page.getByRole('button', { name: '手机号' }).tap()
    const number = page.getByRole('dialog', { name: '修改手机号' })
    await number.getByLabel('新号码').fill('13900139002')
    await number.getByRole('button', { name: '发送验证码' }).tap()
    await number.getByLabel('验证码').fill('1234')
    // Set before the form is submitted, so that a profile read as a result of it already contains
    // the new number.
    phone = '13900139002'
    await number.getByRole('button', { name: '提交' }).tap()
    await expect(page.getByRole('button', { name: '手机号' })).toContainText(phone)
    await page.goBack()
    await buy.tap()
    await expect(frame(page, cashier)).toContainText('198.00')
  })

  test('cost nothing more for an order that is paid', async ({ page }) => {
    const before = await booked(page)
    await page.clock.install()
    await page.goto('/#/shopPackage/pages/order/virtualOrder/virtualOrder')
    await page.getByRole('button', { name: '我要预约' }).first().tap()
    const tickets = frame(page, 'appointPackage/pages/buyticket/buyticket')
    await expect(tickets.getByRole('radio', { name: '明天' })).toBeVisible()
    await page.clock.runFor(5000)
    await page.getByRole('button', { name: '我已阅读协议并同意' }).tap()
    await tickets.getByRole('radio', { name: '明天' }).tap()
    await tickets.getByText('阅读并同意').tap()
    await tickets.getByRole('button', { name: '确定约票' }).tap()
    await expect(frame(page, success)).toContainText('预约成功')
    // A visit more and no other change: the order was paid before, and the way led to the success
    // page without the cashier.
    expect(await booked(page)).toEqual({ ...before, visits: before.visits + 1 })
  })
})

test.describe('without orders', () => {
  test.use({ booking: 'unpaid' })
  test('a visit is booked at once, and cancelled', async ({ page }) => {
    const before = await booked(page)
    await toGoods(page)
    await chooseTime(page, '16:00')
    await page.getByRole('button', { name: '提交预约' }).tap()
    await fillContact(page)
    await submitOf(page).dblclick()
    await expect(frame(page, success)).toContainText('预约成功')
    expect(await booked(page)).toEqual({ ...before, visits: before.visits + 1 })

    await page.goto(`/#/${list}`)
    const visits = frame(page, list)
    await visits.getByRole('button', { name: '取消预约' }).first().tap()
    await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
    // Asks again until the numbers match, because nothing else here waits for the cancellation to
    // reach the server. A single look could come too early.
    await expect.poll(() => booked(page)).toEqual(before)

    // Whose answer got lost, and who finds the time taken, by themselves, isn't booked for another one unasked.
    await toGoods(page)
    await chooseTime(page, '16:00')
    await page.getByRole('button', { name: '提交预约' }).tap()
    await loseAnswer(page, '**/appointOrder/placeOrder')
    await submitOf(page).tap()
    await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
    await page.goBack()
    await timeAt(page, '18:00').tap()
    await page.getByRole('button', { name: '提交预约' }).tap()
    await submitOf(page).tap()
    await expect(page.getByRole('alertdialog')).toContainText('可能已经预约成功')
    // One visit, the one at 16:00 whose answer got lost. The attempt for 18:00 stops at the
    // question, so no second one is added.
    expect(await booked(page)).toEqual({ ...before, visits: before.visits + 1 })
  })
})
