/*
 * Takes exams, practice levels and lesson purchases through lost replies, reloads and early exits,
 * and checks that answers survive and that nothing is handed in or ordered twice. `begin` opens an
 * exam from the list and `choose` taps its answers, while `callsOf` gathers request bodies from
 * the moment it is called. It, the routes and `amend` therefore have to come before the step they
 * are meant for. What the page shows is then compared with the number of calls that went out.
 */
import type { Page } from '@playwright/test'
import { courseId } from '../sandbox/tenant/courses.ts'
import { challengeSets, exams, papersOfPoint, points } from '../sandbox/tenant/exams.ts'
import { timeText } from '../sandbox/tenant/time.ts'
import { amend, expect, frame, test, turn } from './kit.ts'

test.use({
  signedIn: true,
  permissions: ['microphone'],
  // Adds a made-up microphone and an automatic yes to the permission prompt, and keeps the
  // arguments already configured. Playwright starts a new worker for launch options, so this has
  // to stay at the top level; inside a `describe` it is refused.
  launchOptions: async ({ launchOptions }, use) => {
    const fakes = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']
    await use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...fakes] })
  },
})

const pages = 'microClass/pages'
/**
 * The two pages have the same name in different folders: this one is for exams, the next for
 * practice levels and papers of knowledge points.
 */
const exam = `${pages}/examination/questionMaking/questionMaking`
const exercise = `${pages}/exerciseChallenge/questionMaking/questionMaking`

/**
 * A string also matches a part of a label, so '确认' finds '确认，进入下一题' too. Taking the last match
 * picks the button of a message that comes later in the document than the page beneath it.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last()
const choose = async (page: Page, ...labels: string[]) => {
  // The number of labels decides the role: one means a radio button, several mean checkboxes. A
  // multiple choice question with a single tick can't be answered through this.
  for (const label of labels)
    await page.getByRole(labels.length > 1 ? 'checkbox' : 'radio', { name: new RegExp(`^${label}:`) }).tap()
}

async function begin(page: Page, name: string) {
  const list = `${pages}/examination/examinationQuestions/examinationQuestions`
  await page.goto(`/#/${list}`)
  // Only the end of the button's label is fixed, so an exam can be begun again in the same test
  // even if the button is then worded differently.
  await frame(page, list).locator('li').filter({ hasText: name }).getByRole('button', { name: /考试$/ }).tap()
  await button(page, '确认开始').tap()
}

/** The bodies of an operation's calls. */
function callsOf(page: Page, operation: string) {
  // The array is returned at once and grows as requests go out, including those that are aborted
  // later. Calls made before this one are missing from it.
  const calls: Record<string, string>[] = []
  page.on('request', (request) => {
    if (request.url().includes(operation)) calls.push(request.postDataJSON() as Record<string, string>)
  })
  return calls
}

test('an answer outlives a lost reply, a refusal and a reload, and the exam is handed in once', async ({
  page,
}) => {
  // A phone whose clock is fast doesn't end the exam.
  await page.addInitScript(() => {
    // The real function is kept first, as the new one would otherwise call itself without end. The
    // clock is 7,200,000 ms, or two hours, ahead, longer than the whole exam.
    const { now } = Date
    Date.now = () => now() + 7_200_000
  })
  const handIns = callsOf(page, 'exam_submitExamSn')
  const goOn = () => button(page, '确认，进入下一题').tap()
  // A reply that tells nothing doesn't pass for an exam without open questions, to be handed in.
  await page.route(
    '**/*exam_getExamSnNotPushExercisesList',
    (route) => route.fulfill({ json: { code: 0, msg: '', data: null } }),
    { times: 1 },
  )
  await begin(page, exams[0]!.name)
  // The empty reply was good for one request, so the retry gets the real list of open questions.
  await button(page, '重试').tap()
  const question = frame(page, exam)
  // About 45 minutes are left in spite of the fast clock. The seconds are left open because they
  // run on.
  await expect(question.getByRole('timer')).toContainText('00:44:')
  await goOn()
  await expect(page.getByText('请选择您的答案')).toBeVisible()

  await choose(page, 'B')
  // The server gets the answer, but the page never hears of it. Sending it a second time must be
  // accepted and lead on to question 2.
  await page.route(
    '**/*exam_pushAnswer',
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  await goOn()
  await button(page, '确认').tap()
  await goOn()
  await expect(question).toContainText('2/ 5 题')
  await choose(page, 'D', 'A', 'C')
  await goOn()
  await expect(question).toContainText('3/ 5 题')
  await choose(page, 'A')
  await goOn()
  await expect(question).toContainText('4/ 5 题')
  await choose(page, 'B')
  await goOn()

  const text = question.getByPlaceholder('请输入')
  await text.fill('先发一条广告')
  await button(page, '提交').tap()
  // A refused answer leaves the user on the question with the text still in the field, to be
  // changed and sent again.
  await expect(page.getByText('答案含有敏感词')).toBeVisible()
  await expect(text).toHaveValue('先发一条广告')
  await text.fill('先缩短时间')
  // The one question that is left doesn't come: nobody hands in what they haven't seen.
  await page.route('**/*exam_getExamExercises', (route) => route.abort(), { times: 1 })
  await page.reload()
  await button(page, '确认').tap()
  await expect(button(page, '重试')).toBeVisible()
  // With the question not loaded there must be no way to hand in, only to try again.
  await expect(button(page, '提交')).toHaveCount(0)
  await button(page, '重试').tap()
  // This text was never sent before the reload, so it can only come from what the phone itself has
  // kept.
  await expect(text).toHaveValue('先缩短时间')
  await button(page, '提交').tap()

  const result = frame(page, `${pages}/examination/examinationResults/examinationResults`)
  await expect(result).toContainText('60.00分')
  expect(handIns).toHaveLength(1)
  await button(page, '错题解析').tap()
  // The exam's own page also shows the mistakes, so `question` still finds it; it now counts only
  // the questions gone over.
  await expect(question).toContainText('1/ 1 题')
  await expect(question).toContainText('盖、碗、托三件合称盖碗')
})

test('a question that another phone has answered doesn’t hold the exam up', async ({ page, otherPhone }) => {
  const [next, second] = ['确认，进入下一题', '哪几种属于乌龙茶']
  await begin(page, exams[0]!.name)
  // The answer is chosen here but not sent. The other phone sends its own first, so this page's
  // attempt comes for a question that is already answered and still has to lead to the second one.
  await choose(page, 'B')
  const other = await otherPhone('13800138000')
  await begin(other, exams[0]!.name)
  await choose(other, 'B')
  await button(other, next).tap()
  await expect(frame(other, exam)).toContainText(second)
  await button(page, next).tap()
  await expect(frame(page, exam)).toContainText(second)
})

test('an exam that ends by itself takes the answer that stands on the page', async ({ page }) => {
  const result = frame(page, `${pages}/examination/examinationResults/examinationResults`)
  // Question 1 marked as right proves that the chosen answer was handed in, since neither part of
  // the test taps the button that sends it.
  const isRight = result.getByRole('button', { name: '1 正确' })

  // Left once too often.
  await begin(page, '一分钟识茶')
  await choose(page, 'B')
  // Both rounds expect 0: the first leave uses up what was allowed, and on the one too many the
  // count doesn't drop below zero.
  for (const left of [0, 0]) {
    await turn(page, 'hidden')
    await turn(page, 'visible')
    await expect(page.getByRole('alertdialog')).toContainText(`还剩余 ${left} 次`)
    await button(page, '我知道了').tap()
  }
  await expect(isRight).toBeVisible()

  // Out of time, while the user is asked something.
  const soon = timeText(Date.now() + 6000)
  // The end time was worked out once, before this call. Computed in here, it would move on with
  // each answer and the exam might not run out.
  await amend<{ end_time: string }>(page, '**/*exam_getExamExercises', (data) => {
    data.end_time = soon
  })
  await begin(page, '一分钟识茶')
  await choose(page, 'B')
  await page.goBack()
  await expect(page.getByText('退出将会视为交卷')).toBeVisible()
  // Nobody answers the question about leaving. The six seconds run out behind it, the exam is
  // handed in, and the message has to disappear as well.
  await expect(isRight).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
})

test('an exam whose time is over from the start is handed in only if the user says so', async ({ page }) => {
  const handIns = callsOf(page, 'exam_submitExamSn')
  await amend<{ end_time: string }>(page, '**/*exam_getExamExercises', (data) => {
    // One hour ago (3,600,000 ms), so the time is over whenever the exam is loaded.
    data.end_time = timeText(Date.now() - 3_600_000)
  })
  await begin(page, exams[0]!.name)
  await expect(page.getByText('这场考试的时间已经结束')).toBeVisible()
  // Declining leaves the exam open: answers are still taken, and nothing has been handed in up to
  // the reload, which brings the question up again.
  await button(page, '再考虑下').tap()
  await choose(page, 'B')
  await button(page, '确认，进入下一题').tap()
  await expect(frame(page, exam)).toContainText('2/ 5 题')
  expect(handIns).toEqual([])
  await page.reload()
  await button(page, '确认提交').tap()
  const result = frame(page, `${pages}/examination/examinationResults/examinationResults`)
  // One right answer was given before handing in, and it is worth 20 points.
  await expect(result).toContainText('20.00分')
})

test('pictures, recordings and videos are answers', async ({ page }) => {
  await begin(page, '茶席作品考')
  const pick = async (name: string, file: string) => {
    // The promise is kept without awaiting it, so that it listens before the tap and is settled
    // after it. The files' paths are relative to the directory the tests are run from.
    const chooser = page.waitForEvent('filechooser')
    await button(page, name).tap()
    await (await chooser).setFiles(file)
  }
  const answers = callsOf(page, 'exam_pushAnswer')
  await pick('添加图片', 'docs/client.png')
  // The button for deleting appears once the picture is in place; moving on earlier could send the
  // answer without it.
  await expect(button(page, '删除')).toBeVisible()
  await button(page, '确认，进入下一题').tap()

  const talk = button(page, '按住说话')
  // `mouse.down` presses wherever the pointer is, so it has to be moved onto the button first. The
  // button is held until the countdown shows that recording is under way, and letting go ends it.
  await talk.hover()
  await page.mouse.down()
  await expect(page.getByText('剩余：59s')).toBeVisible()
  await page.mouse.up()
  await expect(button(page, '点击播放')).toBeVisible()
  await button(page, '确认，进入下一题').tap()

  await expect(frame(page, exam)).toContainText('3/ 3 题')
  // A film that doesn't arrive isn't given up.
  await page.route('**/upms/file/upload**', (route) => route.abort(), { times: 1 })
  await pick('点击上传', 'sandbox/media/tea.webm')
  // No file is chosen again here: the film picked before has to be still at hand for the second
  // upload.
  await button(page, '重新上传').tap()
  await expect(button(page, '删除')).toBeVisible()
  await button(page, '提交').tap()
  await expect(page.getByText('答题分析')).toBeVisible()
  // One call for each question, in order, told apart by the file's ending. An address with
  // anything behind the ending would give undefined and fail.
  expect(answers.map(({ file_answer_url }) => /\.\w+$/.exec(file_answer_url!)?.[0])).toEqual([
    '.png',
    '.mp3',
    '.webm',
  ])
})

test('levels tell at once what was right, and the next one counts for the set too', async ({ page }) => {
  const group = `${pages}/exerciseChallenge/exerciseGroup/exerciseGroup`
  await page.goto(`/#/${group}?id=${challengeSets[1]!.id}`)
  const question = frame(page, exercise)
  await frame(page, group).getByRole('button', { name: '开始做题' }).first().tap()
  await choose(page, 'A')
  await expect(question).toContainText('回答错误')
  await button(page, '确认，进入下一题').tap()
  await choose(page, 'A', 'B', 'D')
  // Leaving keeps the attempt, with what hasn't been sent yet.
  await button(page, '返回').tap()
  await button(page, '确认提交').tap()
  await button(page, '继续做题').tap()
  // The three ticks were never sent before leaving, and they have to be there again when the
  // attempt is gone on with.
  await expect(question.getByRole('checkbox', { checked: true })).toHaveCount(3)
  await button(page, '确认，进入下一题').tap()

  await button(page, '开始下一个练习').tap()
  await choose(page, 'C')
  await expect(question).toContainText('回答正确')
  await button(page, '确认，进入下一题').tap()
  await choose(page, 'B')
  await button(page, '完成答题').tap()
  await button(page, '开始下一个练习').tap()
  await expect(page.getByText('已完成所有练习')).toBeVisible()
  await button(page, '返回习题组').tap()
  // The second level was reached from the end of the first, not from this page, and still counts
  // as done in the group.
  await expect(frame(page, group).getByRole('button', { name: '再试一次' })).toHaveCount(2)
})

test('a paper of a knowledge point that is left is handed in', async ({ page }) => {
  const handIns = callsOf(page, 'exam_submitExamSn')
  const list = `${pages}/exerciseChallenge/knowledgePointExercises/knowledgePointExercises`
  await page.goto(`/#/${list}`)
  await button(page, '筛选单元').tap()
  await page.getByRole('radio', { name: '茶席' }).tap()
  // Waits for the filter to take effect. `button` takes the last match, so with more entries left
  // it would open some other paper.
  await expect(frame(page, list).locator('li')).toHaveCount(1)
  await button(page, '开始练习').tap()
  await button(page, '开始考试').tap()
  await expect(frame(page, exercise)).toContainText('题目：')
  // Going back hands this paper in without a question, unlike the paper in the next test, which
  // belongs to a series.
  await page.goBack()
  await expect(button(page, '重新考试')).toBeVisible()
  expect(handIns).toHaveLength(1)
})

test('whoever leaves the next paper of a knowledge point is asked, and hands nothing in', async ({
  page,
}) => {
  const handIns = callsOf(page, 'exam_submitExamSn')
  const results = `${pages}/exerciseChallenge/exerciseResults/exerciseResults`
  const exerciseList = [exams[0]!, papersOfPoint(points[0]!.id)[0]!].map(({ id }) => ({ id }))
  // The function runs in the browser and can't see the test's variables, so the series is passed
  // as an argument. Index 0 is the paper whose results are shown, which makes the second entry the
  // next one.
  await page.addInitScript(
    (series) => sessionStorage.setItem('tab.currentExerciseData', JSON.stringify(series)),
    {
      exerciseList,
      index: 0,
    },
  )
  await page.goto(`/#/${results}?origin=knowPoints&snId=${courseId(700_001)}`)
  await button(page, '开始下一个练习').tap()
  await expect(frame(page, exercise)).toContainText('题目：')
  await frame(page, exercise)
    .getByRole('button', { name: /返回|首页/ })
    .first()
    .tap()
  await expect(page.getByRole('alertdialog')).toContainText('下次可继续作答')
  // Being asked is all that happens: the attempt can be continued later, so nothing may have been
  // handed in.
  expect(handIns).toHaveLength(0)
})

test('somebody new signs a student up for lessons and pays once', async ({ otherPhone }) => {
  const page = await otherPhone('13800138077')
  const orders = callsOf(page, 'order_lessonOrder')
  await page.goto(`/#/${pages}/offlineLession/offlineLessionDetail?lession_id=${courseId(2001)}`)
  await button(page, '报名').tap()
  await page.getByRole('checkbox', { name: /一期/ }).tap()
  await button(page, '确认选择').tap()
  await button(page, '提交订单').tap()
  // An order needs a student's details first, and this number has none yet.
  await expect(page.getByText('请先完善学员资料')).toBeVisible()

  await button(page, /^学员信息/).tap()
  const fields = {
    姓名: '林小鱼',
    昵称: '小鱼',
    学员编号: 'MM2026-031',
    手机号码: '13800138077',
    身份证号: '440104201804012212',
  }
  // The keys above are the labels of the fields. `exact` keeps a short label from also matching a
  // longer one that contains it.
  for (const [label, value] of Object.entries(fields))
    await page.getByLabel(label, { exact: true }).fill(value)
  await button(page, '提交').tap()
  // All but the birthday is filled in, so exactly one alert is expected.
  await expect(page.getByRole('alert')).toHaveText('请选择生日')
  await button(page, /^生日/).tap()
  await button(page, '确定').tap()
  await button(page, '提交').tap()
  await expect(page.getByText('新增成功')).toBeVisible()
  // The same form is sent again without being left. Now that the student exists, this has to be an
  // edit and not a second entry.
  await button(page, '提交').tap()
  await expect(page.getByText('编辑成功')).toBeVisible()
  await button(page, '返回').tap()
  await expect(button(page, /^学员信息/)).toContainText('林小鱼 (13800138077)')

  // The mall's answer gets lost: the same order is gone on with.
  await page.route('**/*order_getOutOrderSn', (route) => route.abort(), { times: 1 })
  // The order is submitted twice, as the first time the mall's answer is lost, but only one lesson
  // order may come of it.
  await button(page, '提交订单').tap()
  await button(page, '确认').tap()
  await button(page, '提交订单').tap()
  await frame(page, 'shopPackage/pages/pay/index').locator('.bottom-bar button').tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '支付' }).tap()
  const record = frame(page, `${pages}/offlineLession/classPurchaseRecord`)
  await expect(record.locator('article')).toHaveCount(1)
  await expect(record.locator('article')).toContainText('已付款')
  // Calls whose `action` is zero or missing aren't counted. The values are strings, and "0" would
  // count as true without `Number`.
  expect(orders.filter(({ action }) => Number(action))).toHaveLength(1)

  // Paid lessons can be given back by their order.
  await page.reload()
  await record.getByRole('button', { name: '查看订单' }).tap()
  await frame(page, 'shopPackage/pages/order/order-detail/index')
    .getByRole('button', { name: '申请退款' })
    .tap()
  await expect(frame(page, 'shopPackage/pages/order/order-refunds/submitRefund/submitRefund')).toContainText(
    '最高可退款1088',
  )
})

test('lessons are paid for from wherever their order is opened, and bought again once that is known', async ({
  page,
}) => {
  const orders = callsOf(page, 'order_lessonOrder')
  const cashier = frame(page, 'shopPackage/pages/pay/index')
  const message = page.getByRole('alertdialog')
  // Runs twice in this test and ends at the cashier, so the second run also shows that the same
  // lessons can be bought again.
  const order = async () => {
    await page.goto(`/#/${pages}/offlineLession/offlineLessionDetail?lession_id=${courseId(2001)}`)
    await button(page, '报名').tap()
    await page.getByRole('checkbox', { name: /一期/ }).tap()
    await button(page, '确认选择').tap()
    await button(page, '提交订单').tap()
    await expect(cashier).toContainText('1088')
  }
  await order()
  // The parameters stand behind the #, where `URL` doesn't read them as a query. Without "/#", an
  // address ending in `/#/a?orderId=7` ends in `/a?orderId=7`, and 7 is found.
  const id = new URL(page.url().replace('/#', '')).searchParams.get('orderId')
  await page.goto('/#/pages/user/user-center/dragindex')
  // The order is opened by its id alone, with the page it was made on already left.
  await page.goto(`/#/shopPackage/pages/pay/index?isPay=0&orderId=${id}`)
  const asked = page.waitForResponse('**/pay/doGo')
  await cashier.locator('.bottom-bar button').tap()
  const answer = await asked
  // The school has to hear of it.
  expect(answer.request().postDataJSON()).toMatchObject({
    callbackUrl: expect.stringContaining('lesson/paid'),
  })
  const { data } = (await answer.json()) as { data: { notifyUrl: string } }
  await message.getByRole('button', { name: '取消' }).tap()
  await page.goto('/#/pages/user/user-center/dragindex')
  // The payment is reported to the server only after the user has cancelled and gone elsewhere.
  // The message of success has to reach them on that other page.
  await page.request.post(data.notifyUrl)
  await message.filter({ hasText: '支付成功' }).getByRole('button').tap()
  await order()
  // Two orders, since the first is known to be paid: the second purchase must not pick it up
  // again.
  expect(orders.filter(({ action }) => Number(action))).toHaveLength(2)
})
