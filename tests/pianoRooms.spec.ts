/*
 * Walks through renting a piano room: picking a room, a partner and a time, confirming, and
 * paying. The helpers bring a page to the timetable and take the first free slot two days ahead;
 * the tests then go on through the confirmation and the cashier, some with a second phone
 * competing for the slot or opening the same order. `count` gathers the calls of one operation and
 * has to be set up before the steps it watches. The last test covers the application to become a
 * partner.
 */
import type { Page, Request } from '@playwright/test'
import { answerFor, expect, frame, hasRead, sleepOver, test } from './kit.ts'

test.use({ signedIn: true })

const at = {
  points: 'appointPackage/pages/appointmentSparring/appointmentSparring',
  device: 'appointPackage/pages/course/deviceDetail/deviceDetail',
  lessons: 'appointPackage/pages/course/arrangement/index',
  partners: 'appointPackage/pages/Sparring/sparringSearch/sparringSearch',
  confirm: 'appointPackage/pages/order/order-confirm/submitAppointment',
  cashier: 'appointPackage/pages/pay/appointmentPay',
  done: 'shopPackage/pages/order/applicationSuccess/applicationSuccess',
  orders: 'shopPackage/pages/order/order-book-piano/index',
  order: 'shopPackage/pages/order/order-book-detail/index',
}

/**
 * The operation may be named in the body or in the address. A request without a body gives null,
 * which the optional chaining passes on to the search parameters; if neither names one, the result
 * is null and matches no operation.
 */
const methodOf = (request: Request) =>
  (request.postDataJSON() as { method?: string } | null)?.method ??
  new URL(request.url()).searchParams.get('method')

/** How often an operation of the rental service is asked for. */
function count(page: Page, method: string) {
  // An array instead of a number, because the caller keeps the reference and sees it grow after
  // this function has returned.
  const asked: string[] = []
  page.on('request', (request) => {
    if (request.url().includes('/php/router/rest') && methodOf(request) === method) asked.push(method)
  })
  return asked
}

/** From the user centre to the lessons of a room. */
async function openRoom(page: Page) {
  await page.goto('/#/pages/user/user-center/dragindex')
  await page.getByText('预约琴房', { exact: true }).click()
  await expect(frame(page, at.points).getByText('木棉里·二楼琴房')).toBeVisible()
  // Nobody has told where the user is.
  await expect(frame(page, at.points)).not.toContainText('km')
  await frame(page, at.points).getByText('木棉里·二楼琴房').click()
  await frame(page, at.device).getByRole('button', { name: '预约琴房' }).click()
}

/** Takes the first time that is free the day after tomorrow, and gives it with its end. */
async function chooseTime(page: Page) {
  const lessons = frame(page, at.lessons)
  await lessons.getByRole('tab', { name: '后天' }).click()
  await lessons.getByRole('button', { name: '可预约' }).first().click()
  // Reading the text doesn't wait for a particular content, so the pattern below guards against a
  // bar that holds no complete time yet.
  const time = await lessons.locator('.bottom-bar b').innerText()
  expect(time).toMatch(/^\d\d:\d\d - \d\d:\d\d$/)
  return time
}

test('a room is rented with a partner, ordered once, and paid from the balance', async ({ page }) => {
  const orders = count(page, 'rent.chargingOrderConfirm')
  const payments = count(page, 'rent.getChargingPayParam')
  await openRoom(page)
  const lessons = frame(page, at.lessons)
  const confirm = frame(page, at.confirm)
  const cashier = frame(page, at.cashier)

  await chooseTime(page)
  // Without a partner or the choice to practise alone the booking must be refused, although a time
  // is already chosen.
  await lessons.getByRole('button', { name: '立即预约' }).click()
  await expect(page.getByText('请先选择陪练官')).toBeVisible()
  await lessons.getByRole('button', { name: '选择陪练' }).click()
  await frame(page, at.partners).getByRole('button', { name: '何以安' }).click()
  await expect(lessons.getByRole('button', { name: '何以安' })).toContainText('60元')
  // The time is chosen again now that a partner is set, and this one is kept for the check at the
  // end.
  const time = await chooseTime(page)
  // The phone lies there overnight: the day is called otherwise, and stays the same.
  const date = await lessons.locator('.bottom-bar p').innerText()
  await sleepOver(page)
  // After the night the chosen day has moved from 后天 to 明天. The date must be the same as before,
  // or the user would book another day than the one they picked.
  await expect(lessons.getByRole('tab', { name: '明天' })).toHaveAttribute('aria-selected', 'true')
  expect(await lessons.locator('.bottom-bar p').innerText()).toBe(date)
  await lessons.getByRole('button', { name: '立即预约' }).click()

  await expect(confirm).toContainText(date.replace(/\s+/, ' '))
  // The partner costs 60, and a room alone costs 30 in the test with two phones: 30 + 60 = 90.
  await expect(confirm.locator('.bottom-bar')).toContainText('90')
  await confirm.getByRole('button', { name: '提交预约' }).dblclick()
  await expect(cashier.getByRole('radio', { name: '微信支付' })).toBeChecked()
  await expect(cashier).toContainText('90.00')
  // Whoever turns back and orders the same again pays the same order.
  await page.goBack()
  await confirm.getByRole('button', { name: '提交预约' }).click()
  await cashier.getByRole('radio', { name: '余额支付' }).click()
  await cashier.getByRole('button', { name: '立即支付' }).dblclick()
  await expect(frame(page, at.done)).toBeVisible()
  await hasRead(page)
  await frame(page, at.done).getByRole('button', { name: '查看订单' }).click()
  // One each, despite a double click and a second submission of the order, and a double click on
  // the payment.
  expect([orders.length, payments.length]).toEqual([1, 1])

  const own = frame(page, at.orders).getByRole('listitem').first()
  await expect(own).toContainText('在生效')
  await expect(own).toContainText('琴房用琴费')
  await own.click()
  await expect(frame(page, at.order)).toContainText('何以安')
  await expect(frame(page, at.order)).toContainText('木棉里·二楼琴房')

  // The time is gone for everybody else.
  await openRoom(page)
  await lessons.getByRole('radio', { name: '自己练琴' }).click()
  await lessons.getByRole('tab', { name: '后天' }).click()
  // Only the start of the kept time identifies the slot: '14:00 - 15:00' gives '14:00'.
  await expect(lessons.getByRole('button', { name: new RegExp(`^${time.slice(0, 5)}`) })).toHaveText(
    /被预约$/,
  )
})

test('nobody pays for a room that they haven’t got', async ({ page, otherPhone }) => {
  const payments = count(page, 'rent.getChargingPayParam')
  await openRoom(page)
  await frame(page, at.lessons).getByRole('radio', { name: '自己练琴' }).click()
  await chooseTime(page)
  await frame(page, at.lessons).getByRole('button', { name: '立即预约' }).click()
  const refusal = '该时段已被预约，请重新选择时间'
  // The booking is refused from here until `letPlace` is called. The order itself is created
  // nevertheless, which is why it can be paid from the list below.
  const letPlace = await answerFor(page, '**/appointOrder/placeOrder', (route) =>
    route.fulfill({ json: { code: 1, msg: refusal, data: null } }),
  )
  const confirm = frame(page, at.confirm)
  const told = page.getByRole('alertdialog').filter({ hasText: refusal })
  await confirm.getByRole('button', { name: '提交预约' }).click()
  await told.getByRole('button', { name: '确认' }).click()
  await expect(confirm).toBeVisible()

  // The order waits in the list all the same.
  await page.goto(`/#/${at.orders}`)
  await frame(page, at.orders).getByRole('button', { name: '立即付款' }).click()
  const cashier = frame(page, at.cashier)
  await cashier.getByRole('button', { name: '立即支付' }).click()
  await told.getByRole('button', { name: '确认' }).click()
  // The refusal has to come before the payment is asked for, both after submitting and when paying
  // from the list.
  expect(payments).toEqual([])

  // Their other phone knows nothing of the refusal.
  const second = await otherPhone('13800138000')
  // Each page has listeners of its own, so the second phone needs a separate count. The refusal
  // above was set on the first page alone; this phone has to learn from the server that there is
  // no booking.
  const paidThere = count(second, 'rent.getChargingPayParam')
  await second.goto(`/#/${at.orders}`)
  await frame(second, at.orders).getByRole('button', { name: '立即付款' }).click()
  await frame(second, at.cashier).getByRole('button', { name: '立即支付' }).click()
  await expect(second.getByRole('alertdialog')).toContainText('没有预约成功')
  expect(paidThere).toEqual([])

  // Once the time is theirs, the phone pays; a booking whose answer got lost isn't made twice.
  letPlace()
  // Now the booking is made but its answer is lost. After `letAnswer` the next attempt meets a
  // time that this order already holds, and must go on to the payment.
  const letAnswer = await answerFor(page, '**/appointOrder/placeOrder', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await cashier.getByRole('button', { name: '立即支付' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
  letAnswer()
  await cashier.getByRole('button', { name: '立即支付' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '支付' }).click()
  await expect(frame(page, at.done)).toContainText('预约成功')
})

test('a time that somebody else was quicker to take is no choice any more', async ({ page, otherPhone }) => {
  const quicker = await otherPhone('13800138003')
  const [first, second] = [quicker, page].map((phone) => frame(phone, at.confirm))
  // Both phones pick their time before either submits, so both believe the same slot to be free.
  for (const phone of [quicker, page]) {
    await phone.goto(`/#/${at.points}`)
    await frame(phone, at.points).getByText('木棉里·二楼琴房').click()
    await frame(phone, at.device).getByRole('button', { name: '预约琴房' }).click()
    await frame(phone, at.lessons).getByRole('radio', { name: '自己练琴' }).click()
    await chooseTime(phone)
    await frame(phone, at.lessons).getByRole('button', { name: '立即预约' }).click()
  }
  await first!.getByRole('button', { name: '提交预约' }).click()
  await expect(frame(quicker, at.cashier)).toContainText('30.00')
  await second!.getByRole('button', { name: '提交预约' }).click()
  await expect(page.getByText('该时段已被预约')).toBeVisible()
  // Back in the timetable the lost slot may no longer be selected, and the page asks for a time
  // again.
  await page.goBack()
  await expect(frame(page, at.lessons).getByText('请选择时间')).toBeVisible()
})

test('somebody applies as a partner, and waits for the answer', async ({ page }) => {
  const form = 'appointPackage/pages/Sparring/application/application'
  await page.goto('/#/pages/user/user-center/dragindex')
  await page.getByText('申请陪练官', { exact: true }).click()
  await frame(page, form).getByLabel('真实姓名').fill('陈小满')
  // This number is refused because of its beginning: the one accepted below differs from it only
  // in the second digit.
  await frame(page, form).getByLabel('手机号码').fill('12800138000')
  const send = frame(page, form).getByRole('button', { name: '提交申请' })
  await send.click()
  await expect(page.getByText('请输入正确的手机号码')).toBeVisible()
  await frame(page, form).getByLabel('手机号码').fill('13800138000')
  for (const field of [0, 1, 2]) {
    // The promise is made before the click and awaited after it, so the chooser can't open
    // unnoticed.
    const chooser = page.waitForEvent('filechooser')
    await frame(page, form).getByRole('button', { name: '添加图片' }).nth(field).click()
    await (
      await chooser
    ).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from(pixel, 'base64') })
    // Waiting for the new tile keeps the uploads in step: one after the first field, two after the
    // second, three after the third.
    await expect(frame(page, form).locator('.upload-tile')).toHaveCount(field + 1)
  }
  await send.click()
  await page.getByRole('alertdialog', { name: '申请审核中' }).getByRole('button').click()
  await expect(frame(page, form)).toHaveCount(0)
  await page.getByText('申请陪练官', { exact: true }).click()
  await expect(page.getByRole('alertdialog', { name: '申请审核中' })).toBeVisible()
})
/**
 * Declared below the test that reads it, which works because the test's callback runs only after
 * the whole module has been evaluated.
 */
const pixel =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
