/*
 * Plays the life of an activity in a browser: it's launched, joined, paid for at the cashier,
 * signed in to by code and given up. A place is ordered, then paid, then enrolled, by
 * `createOrder`, `doGo` and `amActivityCount`; several tests break this chain at one link and
 * count the calls, to see that nobody pays or enrols twice. `orderPlace` ends with the form sent;
 * paying is left to the tests. Listeners and routes are put up before the step whose calls they
 * catch.
 */
import type { Page } from '@playwright/test'
import { amend, answerFor, expect, frame, hasRead, test } from './kit.ts'

test.use({
  signedIn: true,
  permissions: ['geolocation', 'camera'],
  geolocation: { latitude: 23.129, longitude: 113.27 },
})

const folder = 'activePackage/pages/activity'

/** Orders a place in the activity that the page shows. */
async function orderPlace(page: Page, name = '陈小满') {
  // `last` takes the page on top, should the stack hold several details.
  await frame(page, `${folder}/activityList/detail`).last().getByRole('button', { name: '立即报名' }).click()
  const sheet = page.getByRole('dialog', { name: '填写报名信息' })
  await sheet.getByRole('textbox', { name: '姓名' }).fill(name)
  await sheet.getByRole('textbox', { name: '手机号' }).fill('13800138000')
  await sheet.getByRole('button', { name: '确认报名' }).click()
}

test('an activity is launched, and others find it', async ({ page }) => {
  await page.goto(`/#/${folder}/activityManage/list`)
  const own = frame(page, `${folder}/activityManage/list`)
  await own.getByRole('button', { name: '发起活动' }).click()
  const form = frame(page, `${folder}/launchActivity`)
  const save = form.getByRole('button', { name: '保存活动' })
  await save.click()
  await expect(page.getByText('请输入活动标题')).toBeVisible()
  // A space, `&` and `=` mean something in a query string, so a title that isn't encoded on its
  // way could arrive cut or changed, and not be found in the list below.
  await form.getByLabel('活动标题').fill('骑楼 & 午茶=半日')
  await form.getByLabel('报名费用').fill('19.9')
  const confirmTime = async () => {
    await page.getByRole('button', { name: '下一步' }).click()
    await page.getByRole('button', { name: '确定' }).click()
  }
  await form.getByRole('button', { name: '开始日期' }).click()
  await confirmTime()
  await form.getByRole('button', { name: '结束日期' }).click()
  await confirmTime()
  await form.getByRole('button', { name: '活动地点' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await form.getByRole('button', { name: '详细地址' }).click()
  const map = page.getByRole('dialog', { name: '选择位置' })
  await map.getByRole('button', { name: '广州塔' }).click()
  await map.getByRole('button', { name: '确定' }).click()
  await save.dblclick()
  await expect(form).toHaveCount(0)

  await page.goto(`/#/${folder}/activityList/list`)
  await page.getByRole('tab', { name: '进行中' }).click()
  // A click fails when two buttons fit, so this also shows that the double click on 保存活动 has
  // launched one activity.
  await page.getByRole('button', { name: '骑楼 & 午茶=半日' }).click()
  await expect(frame(page, `${folder}/activityList/detail`)).toContainText('报名费用：￥19.9')

  // Nobody finds one that its organiser has kept back, which its state would hide.
  await amend<{ records: { status: number }[] }>(page, '**/amActivityManage/page?*', ({ records }) => {
    records[0]!.status = 2
  })
  await page.goto(`/#/${folder}/activityManage/list`)
  await expect(own.getByRole('article').first()).toContainText('未发布')
})

test('two people join and pay once, and are let in by their code', async ({ page }) => {
  const own = frame(page, `${folder}/activityManage/list`)
  const orders: Record<string, unknown>[] = []
  // Listens from before the first step and through both double clicks, on 确认报名 and at the cashier.
  // One order of 136 for the two people is all that may have been noted by the end.
  page.on('request', (call) => {
    if (call.url().endsWith('/createOrder')) orders.push(call.postDataJSON())
  })

  await page.goto(`/#/${folder}/activityList/list`)
  await page.getByRole('tab', { name: '进行中' }).click()
  await page.getByRole('button', { name: '周末手作花束工作坊' }).click()
  const detail = frame(page, `${folder}/activityList/detail`)
  await detail.getByRole('button', { name: '立即报名' }).click()
  const enrol = page.getByRole('dialog', { name: '填写报名信息' })
  await enrol.getByRole('textbox', { name: '姓名' }).fill('何美玲')
  await enrol.getByRole('button', { name: '增加' }).click()
  const confirm = enrol.getByRole('button', { name: '确认报名' })
  await confirm.click()
  await expect(page.getByText('请填写手机号')).toBeVisible()
  await enrol.getByRole('textbox', { name: '姓名' }).last().fill('周志强')
  for (const field of await enrol.getByRole('textbox', { name: '手机号' }).all())
    await field.fill('13711112222')
  await confirm.dblclick()

  const cashier = frame(page, 'shopPackage/pages/pay/index')
  await cashier.getByRole('radio', { name: '余额支付' }).click()
  // Nobody would look at its voucher.
  await expect(cashier.getByRole('radio', { name: '线下转账' })).toHaveCount(0)
  await cashier.locator('.bottom-bar button').dblclick()
  const joined = frame(page, `${folder}/myActivity/list`)
  const ticket = joined.getByRole('article').filter({ hasText: '周末手作花束工作坊' })
  await expect(ticket).toBeVisible()
  expect(orders).toEqual([expect.objectContaining({ paymentPrice: 136, orderTypeName: '活动订单' })])

  await ticket.getByRole('button', { name: '签到二维码' }).click()
  const code = page.getByRole('dialog', { name: '签到码' }).getByRole('img', { name: '签到码' })
  await expect(code).toHaveClass(/drawn/)
  // The toast lies over it.
  await expect(page.getByText('报名活动成功')).toBeHidden()
  // These bytes are what the organiser scans below, so the code is read from what was really
  // drawn. Taken before the drawing is done or under the toast, the picture could be unreadable.
  const picture = await code.screenshot()
  await page.getByRole('dialog', { name: '签到码' }).getByRole('button', { name: '关闭' }).click()
  await ticket.getByRole('button', { name: '周末手作花束' }).click()
  const ticketPage = frame(page, `${folder}/myActivity/detail`)
  await expect(ticketPage).toContainText('周志强')
  await expect(ticketPage.getByRole('button', { name: '取消预约' })).toBeVisible()

  await page.goto(`/#/${folder}/activityManage/list`)
  // The click on 相册 opens the file chooser, so both are awaited together; awaiting the click first
  // could miss the event.
  const scan = async () => {
    await own.getByRole('button', { name: '扫码核销' }).click()
    const [chooser] = await Promise.all([
      page.waitForEvent('filechooser'),
      page.getByRole('button', { name: '相册' }).click(),
    ])
    await chooser.setFiles({ name: 'code.png', mimeType: 'image/png', buffer: picture })
  }
  await scan()
  await expect(page.getByText('签到成功')).toBeVisible()
  // As on iPhones with iOS 15.
  await page.addInitScript(() => Reflect.deleteProperty(window, 'WebAssembly'))
  // The init script works on new documents, hence the reload. The same code, read without
  // WebAssembly, now gives 已经签到: the reading has another way, and a ticket signs in once.
  await page.reload()
  await scan()
  await expect(page.getByText('已经签到')).toBeVisible()

  await own
    .last()
    .getByRole('article')
    .filter({ hasText: '周末手作花束' })
    .getByRole('button', { name: '查看报名' })
    .click()
  const members = frame(page, `${folder}/activityManage/enrollment`)
  await expect(members.getByRole('listitem').first()).toContainText('报名人数：2')
})

test('the code at the entrance signs in; an enrolment is given up only after a question', async ({
  page,
}) => {
  await page.goto(`/#/${folder}/activityList/list`)
  await page.getByRole('tab', { name: '进行中' }).click()
  await page.getByRole('button', { name: '东山口老街速写' }).click()
  const detail = frame(page, `${folder}/activityList/detail`)
  // Numbers are nobody else's business.
  await expect(detail.getByText('手机号：137****2202')).toBeVisible()
  // The query lies behind the `#`, where `searchParams` doesn't look. With `/#` taken out,
  // `/#/list?id=7` becomes `/list?id=7`, and the id, 7, can be read.
  const id = new URL(page.url().replace('/#', '')).searchParams.get('id')!
  const enrol = async () => {
    await orderPlace(page)
    await frame(page, 'shopPackage/pages/pay/index').locator('.bottom-bar button').click()
  }
  await enrol()
  const joined = frame(page, `${folder}/myActivity/list`)
  const cancel = joined.getByRole('button', { name: '取消预约' })
  await cancel.click()
  const question = page.getByRole('alertdialog')
  await question.getByRole('button', { name: '取消' }).click()
  await expect(cancel).toBeVisible()
  await cancel.click()
  await question.getByRole('button', { name: '确定' }).click()
  await expect(joined.getByText('还没有报名任何活动')).toBeVisible()

  await page.goto(`/#/${folder}/activityList/detail?id=${id}`)
  await enrol()
  await expect(joined.last().getByRole('article')).toBeVisible()
  // The code brings one parameter, `scene`, with a query of its own inside. For id 7 that is
  // `id%3D7%26isSign%3D1`; left bare, the `&` would end `scene` and make `isSign` a parameter of
  // the page.
  await page.goto(`/#/${folder}/activityList/detail?scene=${encodeURIComponent(`id=${id}&isSign=1`)}`)
  await expect(page.getByText('签到成功')).toBeVisible()
})

test('whoever leaves the cashier right after paying is enrolled all the same', async ({ page }) => {
  const sent: string[] = []
  page.on('request', (call) => {
    // The `$` belongs to the last word alone: it leaves out longer addresses such as
    // `amActivityCount/7`, by which an enrolment is given up. Mere reading is kept out by the
    // method.
    const name = /createOrder|doGo|amActivityCount$/.exec(call.url())
    if (name && call.method() === 'POST') sent.push(name[0])
  })
  await page.goto(`/#/${folder}/activityList/list`)
  await page.getByRole('tab', { name: '进行中' }).click()
  await page.getByRole('button', { name: '工夫茶体验课' }).click()
  const detail = frame(page, `${folder}/activityList/detail`)
  await orderPlace(page)
  const cashier = frame(page, 'shopPackage/pages/pay/index')
  await cashier.getByRole('radio', { name: '余额支付' }).click()
  // The handler below sends the payment to the server but never answers the page, so the cashier
  // stays without a reply. The promises tell the test when the server is done.
  const payments: Promise<unknown>[] = []
  await page.route('**/pay/doGo', (call) => void payments.push(call.fetch()))
  await cashier.locator('.bottom-bar button').click()
  await expect.poll(() => payments.length).toBe(1)
  // The server has to be done with the payment before the user leaves, or this would be a test of
  // leaving an unpaid order.
  await payments[0]
  await page.goBack()
  await page.getByRole('alertdialog', { name: '支付成功' }).getByRole('button').click()
  await expect(detail.getByText('请到活动地点进行扫码签到')).toBeVisible()
  // One of each, in this order: on return the payment is found and the enrolment made up for,
  // without a second `doGo`.
  expect(sent).toEqual(['createOrder', 'doGo', 'amActivityCount'])

  // A place that was given up has to be ordered anew. It is gone although the answer gets lost.
  const link = page.url()
  await page.goto(`/#/${folder}/myActivity/list`)
  const joined = frame(page, `${folder}/myActivity/list`)
  // Just addresses that end in a number fit. The server gives the place up, then its answer is
  // dropped, until `connect` ends that.
  const connect = await answerFor(page, /amActivityCount\/\d+$/, async (call) => {
    await call.fetch()
    await call.abort()
  })
  await joined.getByRole('button', { name: '取消预约' }).click()
  await expect(page.getByRole('alertdialog')).toContainText('报名费￥19.90已经支付')
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await expect(joined.getByText('还没有报名任何活动')).toBeVisible()
  await page.getByRole('alertdialog').getByRole('button').last().click()
  connect()
  // Its number is all that its organiser finds the money by.
  await page.reload()
  await expect(joined.getByText('报名号', { exact: true })).toBeVisible()
  await joined.getByRole('button', { name: '联系主办方' }).click()
  await expect(frame(page, 'shopPackage/pages/customer-service/customer-service-list/index')).toBeVisible()
  await page.goto(link)
  await orderPlace(page)
  await expect(cashier.last().getByRole('radio', { name: '余额支付' })).toBeVisible()
  // The first three calls were checked above. What's new is an order and no payment: the money for
  // the place given up doesn't pay for this one.
  expect(sent.slice(3)).toEqual(['createOrder'])
})

test('an enrolment whose answer got lost is found, not sent again', async ({ page }) => {
  let sent = 0
  // This route has no limit, so a second enrolment would be counted and lost as well. 重新报名 must
  // find the first one, and the count stays at 1.
  await page.route(/amActivityCount$/, async (call) => {
    sent++
    await call.fetch()
    await call.abort()
  })
  await page.goto(`/#/${folder}/activityList/list`)
  await page.getByRole('tab', { name: '进行中' }).click()
  await page.getByRole('button', { name: '工夫茶体验课' }).click()
  await orderPlace(page)
  const cashier = frame(page, 'shopPackage/pages/pay/index')
  await cashier.getByRole('radio', { name: '余额支付' }).click()
  await cashier.locator('.bottom-bar button').click()
  await page.getByRole('alertdialog').getByRole('button').last().click()
  await cashier.getByRole('button', { name: '重新报名' }).click()
  await expect(frame(page, `${folder}/myActivity/list`).getByRole('article')).toBeVisible()
  expect(sent).toBe(1)
})

test('a form that is refused after the payment can be corrected without another', async ({ page }) => {
  const sent: string[] = []
  page.on('request', (call) => {
    const name = /createOrder|doGo/.exec(call.url())
    if (name) sent.push(name[0])
  })
  // The quotes in `"小满"` make the whole name count: 陈小满, with which the form is sent again,
  // doesn't fit and goes on to the server. The refusal comes with HTTP success and code 200, so it
  // shows in the body alone.
  await page.route(/amActivityCount$/, (call) =>
    call.request().postData()?.includes('"小满"')
      ? call.fulfill({ json: { code: 200, msg: '请填写全名' } })
      : call.fallback(),
  )
  await page.goto(`/#/${folder}/activityList/list`)
  await page.getByRole('tab', { name: '进行中' }).click()
  await page.getByRole('button', { name: '工夫茶体验课' }).click()
  await orderPlace(page, '小满')
  const cashier = frame(page, 'shopPackage/pages/pay/index')
  await cashier.getByRole('radio', { name: '余额支付' }).click()
  await cashier.locator('.bottom-bar button').click()
  await expect(cashier.getByText('已经付款，但报名还没有完成')).toBeVisible()
  await hasRead(page)
  await page.goBack()
  // No cashier this time: the earlier payment stands, and the corrected form leads straight to the
  // list of enrolments.
  await orderPlace(page)
  await expect(frame(page, `${folder}/myActivity/list`).getByRole('article')).toBeVisible()
  expect(sent).toEqual(['createOrder', 'doGo'])
})

test('whoever is refused after they have left the cashier learns of it, and can enrol again', async ({
  page,
}) => {
  // The route reads this on each call, so clearing it later lets the next try through without
  // taking the route away.
  let isRefused = true
  await page.route(/amActivityCount$/, (call) =>
    isRefused ? call.fulfill({ json: { code: 1, msg: '手机号已报名' } }) : call.fallback(),
  )
  await page.goto(`/#/${folder}/activityList/list`)
  await page.getByRole('tab', { name: '进行中' }).click()
  await page.getByRole('button', { name: '工夫茶体验课' }).click()
  await orderPlace(page)
  // Awaited from before the click: this answer holds the address by which a payment is reported,
  // which the test calls itself after the user has left.
  const asked = page.waitForResponse('**/pay/doGo')
  await frame(page, 'shopPackage/pages/pay/index').locator('.bottom-bar button').click()
  const { data } = (await (await asked).json()) as { data: { notifyUrl: string } }
  // The wallet takes the money all the same.
  const message = page.getByRole('alertdialog')
  await message.getByRole('button', { name: '取消' }).click()
  await page.goto('/#/pages/user/user-center/dragindex')
  await page.request.post(data.notifyUrl)
  await message.filter({ hasText: '支付成功' }).getByRole('button').click()
  isRefused = false
  await message.filter({ hasText: '报名还没有完成' }).getByRole('button', { name: '重新报名' }).click()
  await expect(page.getByText('请到活动地点进行扫码签到')).toBeVisible()
})

test('whoever has enrolled on another phone meanwhile is asked before they pay again', async ({
  page,
  otherPhone,
}) => {
  const other = await otherPhone('13800138000')
  // Both phones, signed in with one number, stand at the cashier before either pays, so the second
  // cashier was opened when there was no enrolment yet.
  for (const phone of [page, other]) {
    await phone.goto(`/#/${folder}/activityList/list`)
    await phone.getByRole('tab', { name: '进行中' }).click()
    await phone.getByRole('button', { name: '工夫茶体验课' }).click()
    await orderPlace(phone)
  }
  const pay = async (phone: Page) => {
    const cashier = frame(phone, 'shopPackage/pages/pay/index')
    await cashier.getByRole('radio', { name: '余额支付' }).click()
    await cashier.locator('.bottom-bar button').click()
  }
  await pay(other)
  await expect(frame(other, `${folder}/myActivity/list`).getByRole('article')).toBeVisible()
  let payments = 0
  // Listens to the first phone alone, and from after the other has paid. `Number` turns the
  // comparison into 1 or 0.
  page.on('request', (call) => void (payments += Number(call.url().endsWith('/pay/doGo'))))
  await pay(page)
  const question = page.getByRole('alertdialog').filter({ hasText: '已经报名' })
  await question.getByRole('button', { name: '取消' }).click()
  expect(payments).toBe(0)
})
