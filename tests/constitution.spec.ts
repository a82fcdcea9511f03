/*
 * Takes constitution tests from the choice of a person through camera and questions to the report,
 * in three variants of the flow. The pages follow one another within a test, and `pageOf` narrows
 * the locators to whichever is due. The two variants with a camera share `shoot`, which relies on
 * the fake video stream set up at launch. A request whose body contains `CorporeityResult` stands
 * for the making of a result: one test reads its answers, another proves that none is sent.
 */
import type { Page, Request } from '@playwright/test'
import { answerFor, expect, frame, openAnew, test } from './kit.ts'

test.use({
  signedIn: true,
  permissions: ['camera'],
  // Adds to the arguments already configured instead of replacing them. The first flag supplies a
  // synthetic picture in place of a camera, the second answers the browser's permission prompt.
  // Launch options belong to the worker, so this has to stay at the top level of the file and
  // cannot move into a `describe`.
  launchOptions: async ({ launchOptions }, use) => {
    const fakes = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']
    await use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...fakes] })
  },
})

const root = 'skinPackage/pages/'
const pageOf = (page: Page, name: string) => frame(page, root + name)

/** Takes the photo of the face, then that of the tongue. */
async function shoot(page: Page, camera: string) {
  const shutter = pageOf(page, camera).getByRole('button', { name: '拍照' })
  await shutter.tap()
  // The new prompt shows that the first photo has been taken. Without this wait both taps could
  // fall on the step for the face.
  await expect(pageOf(page, camera)).toContainText('请将舌苔放置拍照区域内')
  await shutter.tap()
}

test('who is tested, two photos, questions, and the picture of the report', async ({ page }) => {
  await page.goto('/#/pages/microPage/microPage?id=1721000000000000007')
  await page.getByText('体质检测', { exact: true }).tap()
  const entry = pageOf(page, 'constitutionTest/constitutionTest')
  const start = entry.getByRole('button', { name: '开始评测' })
  await entry.getByRole('tab', { name: '帮TA测' }).tap()
  await entry.getByPlaceholder('输入您的姓名').fill('陈建华')
  // 126 lies one above the upper limit and brings the message about the range. With 61 the form
  // gets one check further, to the consent that has not been ticked.
  await entry.getByPlaceholder('输入您的年龄').fill('126')
  await entry.getByPlaceholder('输入您的手机号码').fill('13800138008')
  await start.tap()
  await expect(entry).toContainText('年龄不能小于5岁，且不能大于125岁')
  await entry.getByPlaceholder('输入您的年龄').fill('61')
  await start.tap()
  await expect(page.getByText('请勾选阅读《知情同意书》')).toBeVisible()
  await entry.getByRole('checkbox').tap()
  await start.tap()
  await pageOf(page, 'constitutionTest/ready/ready').getByRole('button', { name: '开始评测' }).tap()
  await shoot(page, 'constitutionTest/takePhoto/takePhoto')

  const questions = pageOf(page, 'constitutionTest/questionnaire/questionnaire')
  const next = questions.getByRole('button', { name: '下一题' })
  const choose = (name: string) => questions.getByRole('radio', { name }).tap()
  await next.tap()
  await expect(page.getByText('请选择一项')).toBeVisible()
  await choose('总是')
  await next.tap()
  await choose('有时')
  // Going back has to find the first answer kept. The 有时 given to the second question is replaced
  // in the loop below.
  await questions.getByRole('button', { name: '返回上一页' }).tap()
  await expect(questions.getByRole('radio', { name: '总是' })).toBeChecked()
  // Seven rounds: `at` 1 leads from question 1 to question 2, and `at` 7 ends on question 8, the
  // last one, where the button to submit is.
  for (let at = 1; at < 8; at++) {
    await next.tap()
    await choose('很少')
  }
  // Started before the tap, so that the request cannot slip by. Requests without a body give
  // undefined here, which `Boolean` turns into a plain no.
  const sent = page.waitForRequest((request) => Boolean(request.postData()?.includes('CorporeityResult')))
  await questions.getByRole('button', { name: '点击提交，进行分析' }).tap()
  // Eight answers joined by `|`, 总是 followed by seven times 很少. A leftover 有时 would show here.
  expect((await sent).postDataJSON()).toMatchObject({
    mobile: '13800138008',
    answers: ['总是', ...Array<string>(7).fill('很少')].join('|'),
  })

  const site = pageOf(page, 'constitutionTest/report/reportWeb')
  // Again the wait comes first, since saving the picture inside the iframe is what sets off the
  // download.
  const download = page.waitForEvent('download')
  await site.frameLocator('iframe').getByRole('button', { name: '保存报告图片' }).tap()
  await download
  await expect(page.getByText('保存成功')).toBeVisible()
  // The web report has to leave the document, not merely be covered, as the page with the picture
  // takes its place.
  await expect(site).toHaveCount(0)
  await expect(pageOf(page, 'constitutionTest/report/report').getByAltText('体质检测报告')).toBeVisible()

  await page.goto(`/#/${root}constitutionTest/history/history`)
  const reports = pageOf(page, 'constitutionTest/history/history').getByRole('article')
  await expect(reports).toHaveCount(3)
  await reports.first().tap()
  await expect(site).toBeVisible()
  await site.getByRole('button', { name: '返回' }).tap()
  // Back from a stored report the list is unchanged, and no page with a picture has been opened on
  // the way.
  await expect(reports).toHaveCount(3)
  await expect(pageOf(page, 'constitutionTest/report/report')).toHaveCount(0)
})

test('a test of somebody with a health file, free at first and paid for later', async ({ page }) => {
  const people = pageOf(page, 'aiDetection/index')
  // Hides the imported `test` within this body: from here on the name means opening the page and
  // choosing the person.
  const test = async () => {
    await page.goto(`/#/${root}aiDetection/index`)
    await people.getByRole('button', { name: '陈建华' }).tap()
  }
  const detect = async () => {
    await shoot(page, 'aiDetection/dataGatherApp')
    await pageOf(page, 'aiDetection/imageConfirm').getByRole('button', { name: '下一步' }).tap()
    const questions = pageOf(page, 'aiDetection/questionnaire')
    // Choosing an answer moves on by itself. The counter is awaited in each round so that a tap
    // cannot land on the question before. The one 总是, at question 4, decides for 痰湿质.
    for (let at = 1; at <= 8; at++) {
      await expect(questions).toContainText(`第 ${at} 题 / 共 8 题`)
      await questions.getByRole('radio', { name: at === 4 ? '总是' : '没有' }).tap()
    }
    await expect(pageOf(page, 'aiDetection/reportDetail')).toContainText('你的体质辨识结果：痰湿质')
  }
  // Two rounds, with `free` at 2 and 1, use up the free tests; the next attempt is asked to pay.
  for (let free = 2; free; free--) {
    await test()
    await detect()
  }
  // The way back leads to the questions: answered again, they show the report that stands.
  let made = 0
  // Attached after the free rounds, so their results are not counted and `made` has to stay 0.
  page.on('request', (request) => void (request.postData()?.includes('CorporeityResult') && made++))
  await page.goBack()
  await pageOf(page, 'aiDetection/questionnaire').getByRole('radio', { name: '总是' }).tap()
  await expect(pageOf(page, 'aiDetection/reportDetail')).toContainText('你的体质辨识结果：痰湿质')
  expect(made).toBe(0)

  const isCheck = (request: Request) => Boolean(request.postData()?.includes('HealthManage.SkinCheck'))
  // Catches the answer given before the payment, to be replayed afterwards as if the server had
  // not yet heard of it.
  const asked = page.waitForResponse((response) => isCheck(response.request()))
  await test()
  const json: unknown = await (await asked).json()
  await page.getByRole('button', { name: '立即测验(19.9元每次)' }).tap()
  await page.getByRole('dialog').getByText('余额支付').tap()
  await expect(page.getByText('支付成功')).toBeVisible()
  // The server is slow to learn of the payment.
  await answerFor(page, '**/php/router/rest', (route) =>
    isCheck(route.request()) ? route.fulfill({ json }) : route.fallback(),
  )
  // The replayed answer still knows nothing of the payment, yet the test has to begin without
  // asking for money again.
  await test()
  await detect()
  const report = pageOf(page, 'aiDetection/reportDetail')
  await report.getByRole('button', { name: '饮食调理' }).tap()
  await expect(report).toContainText('薏米赤小豆水')
  // Advice of another kind must not appear along with the chosen one.
  await expect(report).not.toContainText('每天快走')
  await report.getByText('首页').tap()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
})

test('many questions wait for whoever leaves them', async ({ page }) => {
  const questions = pageOf(page, 'physicalQuestion/physicalQuestion')
  const groups = questions.getByRole('radiogroup')
  await page.goto(`/#/${root}physicalQuestion/physicalQuestion`)
  // One answer is given and the page is left without submitting; the answer has to survive until
  // the page is opened anew.
  await groups.first().getByRole('radio', { name: '经常' }).tap()
  await page.goto(`/#/${root}aiDetection/report`)
  await expect(pageOf(page, 'aiDetection/report')).toContainText('陈小满的体质报告')
  await openAnew(page, `/#/${root}physicalQuestion/physicalQuestion`)
  await page.getByRole('button', { name: '继续填写' }).tap()
  await expect(groups.first().getByRole('radio', { name: '经常' })).toBeChecked()

  // The questions come in portions, and scrolling to the last one brings the next. The count is
  // awaited first, so that no scroll is spent before its portion is there.
  for (const count of [20, 40, 45]) {
    await expect(groups).toHaveCount(count)
    await groups.last().scrollIntoViewIfNeeded()
    await page.mouse.wheel(0, 5000)
  }
  const submit = questions.getByRole('button', { name: '提交测试' })
  // Just the restored first question is answered, so the second is the first one missing.
  await submit.tap()
  await expect(page.getByText('第2 题尚未作答')).toBeVisible()
  // Every ninth question is about the same constitution.
  for (let at = 1; at < 45; at++)
    await groups
      .nth(at)
      .getByRole('radio', { name: at % 9 === 2 ? '总是' : '没有' })
      .dispatchEvent('click')
  // By now all are answered: index 0 was restored with 经常, and the loop gave 总是 to the indexes 2,
  // 11, 20, 29 and 38 and 没有 to the rest. These five lead to 阳虚质.
  await submit.tap()
  const report = pageOf(page, 'aiDetection/reportDetail')
  await expect(report).toContainText('你的体质辨识结果：阳虚质')
  // The report opens on the tab of its own result; the other tabs have to bring their own advice.
  await expect(report.getByRole('tab', { name: '阳虚质' })).toHaveAttribute('aria-selected', 'true')
  await expect(report).toContainText('陈皮生姜茶')
  await report.getByRole('tab', { name: '平和质' }).tap()
  await expect(report).toContainText('五谷饭')
})
