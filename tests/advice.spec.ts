/*
 * Plays through paid advice, child archives and the application to work as a technician, checking
 * both what the user sees and what goes out. The tests share route paths, one picture and the
 * helpers of kit.ts; frame() is given the path of the page to look in. Within a test the order of
 * steps counts, as a later one relies on the order, question or archive that an earlier one made.
 * Lost or odd replies are set up before the tap that asks for them.
 */
import type { Page } from '@playwright/test'
import { amend, answerFor, expect, frame, hasRead, test } from './kit.ts'

test.use({ signedIn: true })

const list = 'consultPackage/pages/consultationlist/consultationlist'
const technician = 'consultPackage/pages/techniciandetails/techniciandetails'
const question = 'consultPackage/pages/graphicconsultation/graphicconsultation'
const orders = 'consultPackage/pages/orderconsult/orderconsult'
const order = 'consultPackage/pages/orderconsult/orderconsultdatail'
const evaluation = 'consultPackage/pages/serviceevaluation/serviceevaluation'
const cashier = 'shopPackage/pages/pay/index'

test('advice is bought, asked for, read and evaluated', async ({ page }) => {
  const placed: string[] = []
  // Listening starts before the first navigation, so that no order call slips by. It hears this
  // page alone: what the second page below sends isn't in `placed`.
  page.on('request', (request) => {
    if (/placeOrder|createOrder/.test(request.url())) placed.push(request.url())
  })
  await page.goto(`/#/${list}`)
  // The free one comes with the second page.
  await frame(page, list).getByText('上拉加载更多').scrollIntoViewIfNeeded()
  await expect(frame(page, list)).toContainText('0.01')
  await frame(page, list).getByRole('button', { name: '梁启明' }).tap()
  const buy = frame(page, technician).getByRole('button', { name: '立即咨询' })
  await buy.dblclick()
  await expect(frame(page, cashier)).toContainText('58')
  // Cuts the address off where `&Micro` begins: `index?a=1&Micro…` becomes `index?a=1`. The second
  // page has to get along with what is left.
  const bill = page.url().replace(/&Micro.*/, '')
  await page.goBack()
  await expect(frame(page, cashier)).toHaveCount(0)
  // From elsewhere it is paid in the same way: the technician has to hear of it.
  const elsewhere = await page.context().newPage()
  await elsewhere.goto(bill)
  await frame(elsewhere, cashier).getByRole('radio', { name: '余额支付' }).tap()
  // The wait begins before the tap, since a request that has already gone out wouldn't be noticed.
  // The reply set up next refuses the payment with code 1, so the order is still unpaid when the
  // first page comes to pay it.
  const payment = elsewhere.waitForRequest('**/mallapi/pay/doGo')
  await elsewhere.route('**/mallapi/pay/doGo', (route) =>
    route.fulfill({ json: { code: 1, msg: '余额不足', data: null } }),
  )
  await frame(elsewhere, cashier).locator('.bottom-bar button').tap()
  expect((await payment).postDataJSON()).toMatchObject({ callbackUrl: expect.stringContaining('technician') })
  await expect(elsewhere.getByText('余额不足')).toBeVisible()
  await elsewhere.close()
  // Whoever turns back and buys again pays the same order.
  await buy.tap()
  await frame(page, cashier).getByRole('radio', { name: '余额支付' }).tap()
  await frame(page, cashier).locator('.bottom-bar button').tap()

  const form = frame(page, question)
  await expect(form).toContainText('梁启明')
  await hasRead(page)
  // Two order calls in all, counted over the double tap, the way back and the second purchase. A
  // double tap that ordered twice would raise the number.
  expect(placed).toHaveLength(2)
  await form.getByRole('button', { name: '下一步' }).tap()
  await expect(page.getByText('请描述您的问题！')).toBeVisible()
  await form.getByRole('textbox').fill('驳回')
  await form.getByRole('button', { name: '下一步' }).tap()
  await expect(page.getByText('内容未通过审核')).toBeVisible()
  await form.getByRole('textbox').fill('手脚一直冰凉，晚上泡脚合适吗？')
  await form.getByRole('button', { name: '下一步' }).tap()

  const own = frame(page, orders)
  await own.getByRole('article').first().getByRole('button', { name: '追问' }).tap()
  const detail = frame(page, order)
  // Each pair holds a follow-up and the number of chances the sheet names before it is sent. The
  // first question and these two make three: 2 left, then 1, then the third is shown and the
  // button to go on is gone.
  for (const [text, left] of [
    ['水温多少度？', 2],
    ['要泡多久？', 1],
  ] as const) {
    await detail.getByRole('button', { name: '继续提问' }).tap()
    const sheet = page.getByRole('dialog')
    await expect(sheet).toContainText(`还有${left}次追问机会`)
    await sheet.getByRole('textbox').fill(text)
    await sheet.getByRole('button', { name: '提交' }).tap()
    await expect(detail).toContainText(text)
  }
  await expect(detail.getByRole('article').first()).toContainText('第3次提问')
  await expect(detail.getByRole('button', { name: '继续提问' })).toHaveCount(0)

  await page.goBack()
  await own.getByRole('article').first().getByRole('button', { name: '评价' }).tap()
  await frame(page, evaluation).getByRole('textbox').fill('说得很清楚')
  await frame(page, evaluation).getByRole('button', { name: '提交' }).tap()
  await own.getByRole('article').first().getByRole('button', { name: '已评价' }).tap()
  await expect(frame(page, evaluation).getByRole('textbox')).toHaveValue('说得很清楚')
  await expect(frame(page, evaluation).getByRole('button', { name: '提交' })).toHaveCount(0)
})

test('an order that comes without its number leads to no cashier, and isn’t made anew unasked', async ({
  page,
}) => {
  await page.goto(`/#/${list}`)
  await frame(page, list).getByRole('button', { name: '梁启明' }).tap()
  const buy = frame(page, technician).getByRole('button', { name: '立即咨询' })
  // Code 0 reports success, but the data is empty, so there is no number to take to the cashier.
  // After recover() the next tap asks first, and the cashier opens once the user insists.
  const recover = await answerFor(page, '**/orderinfo/createOrder', (route) =>
    route.fulfill({ json: { code: 0, data: {} } }),
  )
  await buy.tap()
  const dialog = page.getByRole('alertdialog')
  await dialog.getByRole('button', { name: '确认' }).tap()
  recover()
  await buy.tap()
  await dialog.getByRole('button', { name: '仍要继续' }).tap()
  await expect(frame(page, cashier)).toContainText('58')
})

test('a question whose answer got lost isn’t spent again, and another one only when the user says so', async ({
  page,
}) => {
  await page.goto(`/#/${orders}`)
  await frame(page, orders).getByRole('article').first().getByRole('button', { name: '追问' }).tap()
  await frame(page, order).getByRole('button', { name: '继续提问' }).tap()
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('textbox').fill('洗脸后可以马上涂面霜吗？')
  // Other calls may use this address too, so the body decides: without `publish` the call falls
  // through to the next handler. For the question itself, fetch() lets the server take it and
  // abort() keeps the answer from the page.
  const recover = await answerFor(page, '**/php/router/rest', async (route) => {
    if (!route.request().postData()?.includes('publish')) return route.fallback()
    await route.fetch()
    await route.abort()
  })
  await sheet.getByRole('button', { name: '提交' }).tap()
  await page.getByRole('alertdialog').getByRole('button').last().tap()
  recover()
  // The same question in other words. The first one did arrive and used one of the two follow-ups,
  // so the dialog says that 1 is left; declining closes the sheet as well.
  await sheet.getByRole('textbox').fill('洗脸后马上涂面霜，可以吗？')
  await sheet.getByRole('button', { name: '提交' }).tap()
  const asked = page.getByRole('alertdialog')
  await expect(asked).toContainText('已经送达，还可以提问 1 次')
  await asked.getByRole('button', { name: '取消' }).tap()
  await expect(sheet).toHaveCount(0)
  await frame(page, order).getByRole('button', { name: '继续提问' }).tap()
  // Word for word the question that got lost: the sheet closes as if it had been sent, yet one
  // chance is still left afterwards, so it wasn't counted twice.
  await sheet.getByRole('textbox').fill('洗脸后可以马上涂面霜吗？')
  await sheet.getByRole('button', { name: '提交' }).tap()
  await expect(sheet).toHaveCount(0)
  await frame(page, order).getByRole('button', { name: '继续提问' }).tap()
  await expect(sheet).toContainText('还有1次追问机会')
  // With a picture it is another one.
  await sheet.getByRole('textbox').fill('洗脸后可以马上涂面霜吗？')
  // The chooser opens during the tap, so the wait for it has to start first. `photo` is declared
  // further down, which works because a test body runs after the whole module has been evaluated.
  const chooser = page.waitForEvent('filechooser')
  await sheet.getByRole('button', { name: '添加图片' }).tap()
  await (await chooser).setFiles(photo)
  await expect(sheet.getByRole('button', { name: '查看图片' })).toBeVisible()
  await sheet.getByRole('button', { name: '提交' }).tap()
  await expect(frame(page, order).getByText('第3次')).toBeVisible()
  await expect(frame(page, order).getByRole('button', { name: '继续提问' })).toHaveCount(0)
})

const archives = 'babyPackage/pages/babyInfo/babyInfo'
const form = 'babyPackage/pages/datamprovement/datamprovement'

test('an archive is made once, whatever goes wrong, and becomes the default one', async ({ page }) => {
  let made = 0
  // Counts by a word in the body. The empty form and the refused name must not get that far, so
  // after three taps on save the count is 1.
  page.on('request', (request) => {
    if (request.postData()?.includes('User.userInfoExtend')) made++
  })
  await page.goto(`/#/${archives}`)
  const own = frame(page, archives)
  await expect(own.getByRole('article')).toHaveCount(1)
  await page.getByRole('button', { name: '添加怀孕状态或小孩子' }).tap()
  await page.getByRole('radio', { name: '添加小孩子' }).tap()

  const fields = frame(page, form)
  const save = fields.getByRole('button', { name: '开始使用' })
  await save.tap()
  // One alert for each thing filled in below: name, birthday, sex, weight and height make 5.
  await expect(fields.getByRole('alert')).toHaveCount(5)
  await fields.getByLabel('宝宝姓名').fill('驳回')
  await fields.getByRole('button', { name: '宝宝生日' }).tap()
  await page.locator('.van-picker__confirm').tap()
  await fields.getByRole('button', { name: '宝宝性别' }).tap()
  await page.getByRole('radio', { name: '女' }).tap()
  await fields.getByLabel('出生体重').fill('3.1')
  await fields.getByLabel('出生身高').fill('49')
  await save.tap()
  await expect(page.getByText('姓名未通过审核')).toBeVisible()
  await fields.getByLabel('宝宝姓名').fill('小满')
  await save.tap()
  await expect(own.getByRole('article')).toHaveCount(2)
  expect(made).toBe(1)

  const fresh = own.getByRole('article').last()
  await fresh.getByRole('button', { name: '设置默认' }).tap()
  await expect(fresh.getByRole('img', { name: '默认' })).toBeVisible()
  await expect(own.getByRole('img', { name: '默认' })).toHaveCount(1)
  await fresh.getByRole('button', { name: '编辑' }).tap()
  await expect(fields.getByLabel('宝宝姓名')).toHaveValue('小满')
  await expect(fields.getByRole('button', { name: '宝宝性别' })).toContainText('女')
  await page.goBack()

  // A child grows past the age of a new archive.
  await amend<{ birthday?: string } | null>(page, '**/pellow/router/rest*', (data) => {
    if (data?.birthday) data.birthday = '2019-05-20'
  })
  await fresh.getByRole('button', { name: '编辑' }).tap()
  await fields.getByLabel('宝宝姓名').fill('小满儿')
  await save.tap()
  await expect(fresh).toContainText('小满儿')
  await fresh.getByRole('button', { name: '删除' }).tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
  await expect(own.getByRole('article')).toHaveCount(1)
})

test('home shows the archive that is picked, until it is deleted', async ({ page }) => {
  await page.goto('/#/pages/index/index')
  await expect(frame(page, 'pages/index/index')).toContainText('木棉里')
  // Opens the archives from inside the running app, so that home is still there when they close,
  // which the checks below depend on. The function runs in the browser and can't see the constants
  // of the test, so the address is handed over as an argument.
  const openArchives = () =>
    page.evaluate(
      (url) => (window as never as { halvenne: { push: Function } }).halvenne.push(url),
      `/${archives}`,
    )
  await openArchives()
  await frame(page, archives).getByRole('button', { name: /豆豆/ }).tap()
  await expect(frame(page, archives)).toHaveCount(0)
  await expect(frame(page, 'pages/index/index')).toContainText('先有花')
  await expect(frame(page, 'pages/index/index')).toContainText('豆豆')

  await openArchives()
  // The server deletes the archive, but the page doesn't get the answer. Once the notice is
  // confirmed the list has to be empty all the same, and home has to show again what it showed at
  // first.
  await answerFor(page, '**/pellow/router/rest', async (route) => {
    if (!route.request().postData()?.includes('delArchiveInfo')) return route.fallback()
    await route.fetch()
    await route.abort()
  })
  await frame(page, archives).getByRole('button', { name: '删除' }).tap()
  await expect(page.getByRole('alertdialog')).toContainText('豆豆')
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
  await page.getByRole('alertdialog', { name: '提示' }).getByRole('button', { name: '确认' }).tap()
  await expect(frame(page, archives).getByRole('article')).toHaveCount(0)
  await page.goBack()
  await expect(frame(page, 'pages/index/index')).toContainText('木棉里')
  await expect(frame(page, 'pages/index/index')).not.toContainText('豆豆')
})

const application = 'consultPackage/pages/Individualsettlement/Individualsettlement'
const photo = {
  name: 'photo.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
}

async function upload(page: Page, at: number) {
  // `at` counts the places that still offer an upload. When a filled one drops out, the later ones
  // move up, so the same number can mean another place in the next call.
  const chooser = page.waitForEvent('filechooser')
  await frame(page, application).locator('.upload-add').nth(at).tap()
  await (await chooser).setFiles(photo)
}

test('somebody applies to work as a technician', async ({ page }) => {
  await page.goto(`/#/${application}`)
  const form = frame(page, application)
  const send = form.getByRole('button', { name: '提交审核' })
  const told = (text: string) => expect(page.getByText(text, { exact: true })).toBeVisible()
  await send.tap()
  await told('请上传个人正面照！')
  await upload(page, 0)
  // The portrait takes the place of its tile.
  await expect(form.locator('.upload-add')).toHaveCount(2)
  // Index 0 again, but another place: the check before this waits until the portrait's tile is
  // gone, or this picture could land on the portrait.
  await upload(page, 0)
  await upload(page, 1)
  await expect(form.locator('.upload-tile')).toHaveCount(3)
  await form.getByLabel('年龄').fill('32')
  await form.getByRole('button', { name: '所在地区' }).tap()
  await page.locator('.van-picker__confirm').tap()
  await expect(form).toContainText('广东省广州市')
  await form.getByPlaceholder('请输入手机号码').fill('13820086601')
  await form.getByLabel('真实姓名').fill('陈小满')
  // Seventeen digits, one short, so the number is refused. The one filled in next has eighteen and
  // passes.
  await form.getByLabel('身份证号码').fill('44010619940520002')
  await send.tap()
  await told('请输入正确的身份证号码')
  await form.getByLabel('身份证号码').fill('440106199405200022')
  await form.getByLabel('登录密码').fill('secret')
  await send.tap()
  await told('请先勾选入驻协议')
  await form.getByRole('checkbox').tap()
  await send.tap()
  await told('账号已经申请过')
  await form.getByPlaceholder('请输入手机号码').fill('13800138000')
  await send.tap()
  await told('提交成功，请等待审核')
  await send.tap()
  await told('已经提交过记录')
})
