/*
 * Drives two skin tests, one with a live camera and one with a chosen file, through questions,
 * photos, payment and reports. Most tests first use up the free analyses by calling the service
 * directly, then break or delay a certain answer and look at what the client makes of it. The
 * helpers from the kit return a function that ends the disturbance, so the order in which these
 * are called is part of each scenario. A reload stands for a client that is closed and opened
 * again.
 */
import type { Page } from '@playwright/test'
import { answerFor, expect, frame, holdBack, test } from './kit.ts'

test.use({
  signedIn: true,
  permissions: ['camera'],
  // Adds to the browser's own arguments instead of replacing them. The first switch supplies an
  // artificial video stream, the second answers the camera prompt without a user.
  launchOptions: async ({ launchOptions }, use) => {
    const fakes = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']
    await use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...fakes] })
  },
})

const root = 'skinPackage/pages/'
const brand = (page: Page, name: string) => frame(page, `${root}varenza/${name}`)
/**
 * Held in memory, so a file chooser can be given it without a file on disk.
 */
const face = {
  name: 'face.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAoAAAAKCAIAAAACUFjqAAAAEklEQVR4nGP4//8/HsQwKl0fAPoAx0nFRj8lAAAAAElFTkSuQmCC',
    'base64',
  ),
}

/** Analyses so many photos of the user's beforehand. */
async function analyse(page: Page, count: number) {
  // One call after another, each awaited, so that the server has counted them when the test goes
  // on. Two are enough to make the next photo cost money.
  for (let at = 0; at < count; at++)
    await page.request.post('/php/router/rest', {
      headers: { 'third-session': 'demo' },
      data: { method: 'HealthManage.SkinAnalyze', picture: '/face.png', new: 1 },
    })
}

/**
 * Needs the camera page to be open: one tap takes the photo, the other confirms it on the preview
 * page.
 */
async function shoot(page: Page) {
  await brand(page, 'camera/cameraApp').getByRole('button', { name: '拍照' }).tap()
  await brand(page, 'showphoto/showphoto').getByRole('button', { name: '确认' }).tap()
}

test('questions, a photo, the report', async ({ page }) => {
  await page.goto('/#/pages/microPage/microPage?id=1721000000000000007')
  await page.getByText('肌肤检测').tap()
  const home = brand(page, 'index/index')
  await page.getByRole('button', { name: '同意' }).tap()
  await expect(home).toContainText('已经过了 9 天')
  await home.getByRole('button', { name: '开始测肤' }).tap()
  await page.getByRole('button', { name: '填写问卷' }).tap()

  const questions = brand(page, 'question/question')
  // Going on without an answer must be refused, and the user stays on the same step.
  await questions.getByRole('button', { name: '下一步' }).tap()
  await expect(page.getByText('请先回答问题')).toBeVisible()
  await questions.getByRole('radio', { name: '紧绷发干' }).tap()
  await questions.getByRole('radio', { name: '十一点前' }).tap()
  await questions.getByRole('checkbox', { name: '痘痘闭口' }).tap()
  await questions.getByRole('checkbox', { name: '毛孔黑头' }).tap()
  await questions.getByRole('button', { name: '下一步' }).tap()
  await questions.getByRole('radio', { name: '每天都涂' }).tap()
  const sent = page.waitForRequest('**/mallapi/remarkGroup/activity')
  await questions.getByRole('button', { name: '提交' }).tap()
  const { remarkItems } = (await sent).postDataJSON() as { remarkItems: { value: { value: string[] }[] }[] }
  // Three levels deep: a step of the form, a question in it, the answers chosen. The first step
  // has two questions with one answer each, the second has one question with two answers.
  expect(remarkItems.map(({ value }) => value.map((group) => group.value))).toEqual([
    [['紧绷发干'], ['十一点前']],
    [['痘痘闭口', '毛孔黑头']],
    [['每天都涂']],
  ])

  await shoot(page)
  const report = brand(page, 'detail/detail')
  await expect(report).toContainText('总得分')
  await report.getByRole('button', { name: '查看红区图' }).tap()
  await page.getByRole('button', { name: '左脸' }).tap()
  await page.getByRole('button', { name: '关闭' }).tap()
  await report.getByRole('tab', { name: '推荐商品' }).tap()
  await report.getByRole('tab', { name: '茶与食' }).tap()
  await report.getByRole('button', { name: '八年新会陈皮' }).tap()
  await expect(frame(page, 'shopPackage/pages/goods/goods-detail/index')).toContainText('八年新会陈皮')
})

test('a paid test is there until it has led to a report', async ({ page }) => {
  // These two use up the free tests, so the photo taken below asks for payment.
  await analyse(page, 2)
  // The server is slow to learn of the payment.
  let kept: unknown
  const learn = await answerFor(page, '**/php/router/rest', async (route) => {
    const asked = route.request().postDataJSON() as { method: string }
    // Other methods share this address; fallback hands them on to the handlers registered earlier
    // or to the server.
    if (asked.method !== 'HealthManage.SkinCheck') return route.fallback()
    const reply = (await (await route.fetch()).json()) as { data: unknown }
    // Only the first reply is kept. Later checks get the same one, so the client goes on hearing
    // that the test is unpaid even when the server knows better.
    kept ??= reply.data
    await route.fulfill({ json: { code: 5, msg: '', data: kept } })
  })
  await page.goto(`/#/${root}varenza/camera/camera`)
  await shoot(page)
  await expect(page.getByText('您的免费检测次数已用完')).toBeVisible()
  await expect(page.getByRole('dialog')).toContainText('9.9')
  await page.getByRole('button', { name: '确认支付' }).tap()
  // The client is closed before it hears that the money has arrived.
  const hear = await answerFor(page, '**/pay/doQuery/**', (route) => route.abort())
  // The reload below must not come before the payment was started and asked about, and this
  // request is the sign of it.
  const queried = page.waitForRequest('**/pay/doQuery/**')
  await page.getByRole('button', { name: '支付', exact: true }).tap()
  await queried

  // The tests' service doesn't believe in the payment at first.
  const believe = await answerFor(page, '**/php/router/rest', (route) =>
    route.request().postData()?.includes('SkinAnalyze')
      ? route.fulfill({ json: { code: -1, msg: '请先完成支付', data: null } })
      : route.fallback(),
  )
  await page.reload()
  // Once the query gets through again, the reopened client finds the payment by itself and reports
  // it.
  hear()
  const told = page.getByRole('alertdialog').filter({ hasText: '支付成功' })
  await expect(told).toContainText('9.9')
  await told.getByRole('button').tap()
  await page.goto(`/#/${root}varenza/camera/camera`)
  await shoot(page)
  await expect(brand(page, 'analysis/analysis')).toBeVisible()
  // The refused analysis closes its page. Waiting for that keeps the next shot from tapping a
  // camera that is still covered.
  await expect(brand(page, 'analysis/analysis')).toHaveCount(0)
  believe()
  // No payment is asked for between the two shots: the refusal hasn't used up the paid test.
  await shoot(page)
  await expect(brand(page, 'detail/detail')).toContainText('总得分')
  learn()
  await page.goto(`/#/${root}varenza/history/history`)
  // Two analyses made beforehand and the paid one. The refused attempt has left no entry.
  await expect(brand(page, 'history/history').getByRole('button', { name: '档案ID' })).toHaveCount(3)
})

test('a test whose money is on its way isn’t paid again, though it is asked for by another number', async ({
  page,
}) => {
  await analyse(page, 2)
  const payments: string[] = []
  // Registered before the first payment, so each start of a payment is counted; void drops the
  // value of the expression.
  page.on('request', (call) => void (call.url().endsWith('/pay/doGo') && payments.push(call.url())))
  let asked = 0
  let fee: { id: number } | undefined
  await page.route('**/php/router/rest', async (route) => {
    if (!route.request().postData()?.includes('SkinCheck')) return route.fallback()
    const { data } = (await (await route.fetch()).json()) as { data: { id: number } }
    // The fee of the first check stays the basis, so only its numbers differ from one check to the
    // next.
    fee ??= data
    // With a fee of id 7 the checks answer 7, 1007, 2007 and so on, and the trade numbers T17,
    // T11007, T12007. The client therefore can't recognise the open payment by either number.
    const id = fee.id + 1000 * asked++
    await route.fulfill({ json: { code: 5, msg: '', data: { ...fee, id, outTradeNo: `T1${id}` } } })
  })
  // Goes as far as the confirmation of the fee. The first time a payment page follows, the second
  // time a question.
  const pay = async () => {
    await page.goto(`/#/${root}varenza/camera/camera`)
    await shoot(page)
    await page.getByRole('button', { name: '确认支付' }).tap()
  }
  // The query is answered, but says that the money isn't there yet; that differs from a query that
  // fails.
  const arrive = await answerFor(page, '**/pay/doQuery/**', (route) =>
    route.fulfill({ json: { code: 0, ok: true, data: false } }),
  )
  await pay()
  const queried = page.waitForRequest('**/pay/doQuery/**')
  await page.getByRole('button', { name: '支付', exact: true }).tap()
  await queried
  await page.reload()
  await pay()
  await expect(page.getByRole('alertdialog')).toContainText('上一次付款还没有得到确认')
  // The answer has to turn real before the user chooses to wait, as that choice leads to the
  // report.
  arrive()
  await page.getByRole('button', { name: '等待确认' }).tap()
  await expect(brand(page, 'detail/detail')).toContainText('总得分')
  // One payment was started in all, although the fee was confirmed twice.
  expect(payments).toHaveLength(1)
})

test('a paid test whose report stands is used up, though its answer got lost', async ({ page }) => {
  await analyse(page, 2)
  await page.goto(`/#/${root}varenza/camera/camera`)
  await shoot(page)
  await page.getByRole('button', { name: '确认支付' }).tap()
  const heal = await answerFor(page, '**/php/router/rest', async (route) => {
    if (!route.request().postData()?.includes('SkinAnalyze')) return route.fallback()
    // The server carries out the analysis, and only then is its answer thrown away. An abort alone
    // would leave the paid test unused.
    await route.fetch()
    await route.abort()
  })
  await page.getByRole('button', { name: '支付', exact: true }).tap()
  await expect(brand(page, 'analysis/analysis')).toContainText('暂时没有收到结果')
  heal()
  await page.goto(`/#/${root}varenza/camera/camera`)
  await shoot(page)
  // The report exists on the server, so another photo is again one to be paid for.
  await expect(page.getByText('您的免费检测次数已用完')).toBeVisible()
})

test('a photo without a face leads to another one; nobody is moved who has left', async ({ page }) => {
  // Three entries beforehand make the report of the held photo the fourth in the history.
  await analyse(page, 3)
  const take = frame(page, `${root}skinTextureTest/takePhoto/takePhoto`)
  const report = frame(page, `${root}skinTextureTest/newReport/newReport`)
  // After a while the system opens its picker only on another tap.
  await page.addInitScript(() =>
    Object.defineProperty(navigator.userActivation, 'isActive', { get: () => false }),
  )
  // The tap on the menu entry gives the browser a fresh gesture; listening for the chooser starts
  // before it.
  const choose = async () => {
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('menuitem', { name: '选择文件' }).tap()
    await (await chooser).setFiles(face)
  }
  await page.goto(`/#/${root}skinTextureTest/takePhoto/takePhoto`)
  await choose()
  await expect(page.getByText('未识别到人脸，请重试')).toBeVisible()
  await expect(take).toBeVisible()

  // From here the analysis hangs, which leaves time to move away while the report is being made.
  const release = await holdBack(page, '**/php/router/rest')
  await choose()
  await page.getByText('正在生成报告').waitFor()
  const history = `${root}skinTextureTest/history/history`
  // Moves through the client's own navigation, so the document and its waiting request live on. A
  // reload would end them.
  await page.evaluate(
    (route) =>
      (window as unknown as { halvenne: { relaunch(to: string): unknown } }).halvenne.relaunch(route),
    `/${history}`,
  )
  release()
  // Counting starts at 0, so this waits for a fourth entry: the held analysis has come to its end.
  await frame(page, history).getByRole('button', { name: '档案ID' }).nth(3).waitFor()
  // Checked after that entry has appeared, when the late report could have pushed itself in front
  // of the history.
  await expect(report).toHaveCount(0)

  await frame(page, history).getByRole('button', { name: '档案ID' }).first().tap()
  await report.getByRole('button', { name: '报告详情' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '斑点' }).tap()
  await expect(page.locator('img[src^="blob:"]')).toBeVisible()
})

test('without the camera there is the album', async ({ page }) => {
  // Must run before the page's code. The refusal is set up here because the file otherwise grants
  // the camera.
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('no', 'NotAllowedError'))
  })
  await page.goto(`/#/${root}varenza/camera/camera`)
  const camera = brand(page, 'camera/cameraApp')
  await expect(camera).toContainText('没有相机权限')
  await camera.getByRole('button', { name: '拍照' }).tap()
  await expect(page.getByText('你没有授权使用相机')).toBeVisible()
  const chooser = page.waitForEvent('filechooser')
  await camera.getByRole('button', { name: '从相册选择' }).tap()
  await (await chooser).setFiles(face)
  await expect(brand(page, 'showphoto/showphoto').getByRole('button', { name: '确认' })).toBeVisible()
})

test('the care that a report’s site offers needs a device', async ({ page }) => {
  // The JSON has to be encoded, as its quotes, braces and colon would otherwise stand raw in the
  // address.
  await page.goto(`/#/${root}skinTextureTest/report/reportWeb?age=28&datas=${encodeURIComponent('{"id":7}')}`)
  const site = page.frameLocator('iframe')
  await site.getByRole('button', { name: '去护理' }).tap()
  await expect(page.getByText('暂未连接设备')).toBeVisible()
  // Frame 0 is the page itself, so 1 is the embedded site. Its id comes out of datas, its age from
  // the page's address, and isConnected says that no device is there.
  expect(new URL(page.frames()[1]!.url()).search).toBe(
    '?app=route&oproot=fuzhi_brisdane&html=skin&id=7&age=28&isConnected=false',
  )
})
