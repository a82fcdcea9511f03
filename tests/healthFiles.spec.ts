/*
 * Walks through health files in the browser: making and deleting them, editing, the diary,
 * remarks, and choosing a person for an order. Several checks read the stored file with kept
 * instead of looking at the form, because a form can look right while another record was written.
 * The tests of slow or lost answers share a pattern: a call is held back or answered differently,
 * the page moves on meanwhile, and the function that was handed back then lets the real answers
 * through. What is typed in between must be neither lost nor silently written over something
 * newer.
 */
import type { Locator, Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { id } from '../sandbox/tenant/ids.ts'
import { answerFor, expect, frame, goByPhone, holdBack, test } from './kit.ts'

test.use({ signedIn: true })

const detail = 'healthPackage/pages/file/fileDetail/index'
const edit = 'healthPackage/pages/file/editReport/index'
/**
 * Both files are needed to show that a save reaches the file that was opened and leaves the other
 * as it was.
 */
const [father, own] = [id('health', 1), id('health', 2)]
const picture = 'public/static/public/logo.png'

async function upload(page: Page, control: Locator) {
  // The wait for the chooser and the tap start together; if the tap were awaited first, the event
  // could be over before anyone listens.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), control.tap()])
  await chooser.setFiles(picture)
}

/** What the sandbox keeps in a file. */
const kept = (page: Page, file: string) =>
  page.evaluate(async (file) => {
    // This function runs inside the page, so the address is relative to the shop's own and the
    // file's id has to be handed in as an argument.
    const headers = { 'third-session': 'demo' }
    const reply = await fetch(`/health-service/api/customerFile/detail/${file}`, { headers })
    // Height and weight are strings, which is why the tests compare with '166' and not with 166.
    const { data } = (await reply.json()) as {
      data: { height: string; weight: string; realName: string; fileCombos: unknown[] }
    }
    return data
  }, file)

test('a file for somebody in the family is made from the user centre, and deleted', async ({ page }) => {
  await page.goto('/#/pages/user/user-center/dragindex')
  await page.getByText('家人档案').tap()
  await page.getByRole('button', { name: '建立档案' }).tap()
  const step = frame(page, 'healthPackage/pages/addProfile/step')
  await step.getByText('基础健康档案').tap()
  await step.getByRole('button', { name: '下一步' }).tap()
  await expect(page.getByText('为本人建档')).toHaveCount(0)
  await upload(page, page.getByRole('button', { name: '上传头像' }))
  // The choice for somebody else has to be pressed before going on; it arrives in the request as
  // self: 0.
  await page.getByRole('button', { name: '为他人建档', pressed: true }).waitFor()
  await page.getByRole('dialog').getByRole('button', { name: '下一步' }).tap()

  await step.getByLabel('姓名').fill('陈阿婆')
  // What the shop fills in, and the file that has no field, aren't asked for.
  await expect(step.getByText('评估意见')).toHaveCount(0)
  // Tapped again and again while something is missing: each attempt names the next gap, first the
  // allergies, then the bedtime, then the birthday.
  const save = step.getByRole('button', { name: '提交完成' })
  await save.tap()
  await expect(page.getByText('请输入过敏史')).toBeVisible()
  await step.getByLabel('过敏史').fill('无')
  await save.tap()
  await expect(page.getByText('请选择几点入睡')).toBeVisible()
  await step.getByRole('button', { name: '请选择' }).first().tap()
  await page.getByRole('radio', { name: '22 点前' }).tap()
  await save.tap()
  await expect(page.getByText('请选择您的生日')).toBeVisible()
  await step.getByRole('button', { name: '用于计算年龄' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  // Set up once the form is complete, and before the double tap that sends it. The test never
  // picks a sex, so the match also covers a value that goes out without being asked for.
  const created = page.waitForRequest('**/createFile')
  await save.dblclick()
  expect((await created).postDataJSON()).toMatchObject({ self: 0, sex: '2', enable: false })
  await step.getByRole('button', { name: '前往查看档案' }).tap()
  await expect(frame(page, detail)).toContainText('陈阿婆')

  await page.goBack()
  await page.getByRole('button', { name: '管理' }).tap()
  await page.getByRole('checkbox', { name: '陈阿婆' }).tap()
  // The number in the label must be 1: with a wider selection the button isn't found, and nothing
  // gets deleted.
  await page.getByRole('button', { name: '删除选中成员（1）' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(page.getByText('陈阿婆')).toHaveCount(0)
})

test('what is changed in one file never lands in another', async ({ page, context }) => {
  await page.goto(`/#/${detail}?id=${own}`)
  await frame(page, detail).getByRole('button', { name: '修改' }).tap()
  const form = frame(page, edit)
  await expect(form.getByLabel('姓名')).toHaveValue('陈小满')

  // A second tab leaves the father's file for its own editing page.
  const other = await context.newPage()
  await other.goto(`/#/${detail}?id=${father}`)
  await expect(frame(other, detail)).toContainText('陈建华')
  await other.close()

  // Both tabs belong to one browser context and share its local storage. The reload drops what
  // this page had in memory, so the form has to find its own file again, although the other one
  // was opened last.
  await page.reload()
  await expect(form.getByLabel('姓名')).toHaveValue('陈小满')
  await form.getByLabel('身高').fill('166')
  await form.getByRole('button', { name: '临时保存' }).tap()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(frame(page, detail)).toBeVisible()
  expect(await kept(page, own)).toMatchObject({ realName: '陈小满', height: '166' })
  // The father's height stays 171 although 166 has just been saved.
  expect(await kept(page, father)).toMatchObject({ realName: '陈建华', height: '171' })
})

test('a form that was opened too early takes what is newer, or asks before it undoes that', async ({
  page,
}) => {
  await page.goto(`/#/${detail}?id=${own}`)
  // Read before the first save, as a measure for later: the old weight must stay stored until the
  // overwriting is confirmed, and the number of fileCombos must be the same at the end.
  const { fileCombos, weight } = await kept(page, own)
  const change = frame(page, detail).getByRole('button', { name: '修改' })
  const form = frame(page, edit)
  // Locators look for their element at each use, so these two also serve the forms that are opened
  // later.
  const [height, save] = [form.getByLabel('身高'), form.getByRole('button', { name: '临时保存' })]
  /** Saves a height, and opens the form again before the answer. */
  async function saveLate(value: string) {
    // The answer is held back before the save is tapped, or it could arrive before the form is
    // open again. Waiting for the request makes sure that the save has really left the page before
    // going back.
    const release = await holdBack(page, '**/modifyFile')
    await height.fill(value)
    const sent = page.waitForRequest('**/modifyFile')
    await save.tap()
    await sent
    await page.goBack()
    await change.tap()
    // The form still has the older height, so it was filled before the save was answered. That is
    // the state both halves of this test begin with.
    await expect(height).not.toHaveValue(value)
    // The caller decides what else happens in the form before the answer comes.
    return release
  }
  await change.tap()
  const first = await saveLate('166')
  // Nothing has been typed into the reopened form, so the newer 166 may simply take the place of
  // the old value.
  first()
  await expect(height).toHaveValue('166')

  // Now the reopened form is edited, to 60 and 168, while 167 is still on its way. Taking over the
  // newer file would lose the typing, and saving would undo the 167, so the user has to be asked.
  const second = await saveLate('167')
  await form.getByLabel('体重').fill('60')
  await height.fill('168')
  // Both waits are set up before the answer is released. The form learns of the newer file from
  // the second one, the fresh read, so saving any earlier would not test the question.
  const answered = page.waitForResponse('**/modifyFile')
  const read = page.waitForResponse(`**/customerFile/detail/${own}`)
  second()
  await answered
  await read
  await save.tap()
  // Cancelling leaves both sides alone: the form keeps the typed 60, the store keeps 167 and the
  // old weight.
  await page.getByRole('alertdialog').getByRole('button', { name: '取消' }).tap()
  await expect(form.getByLabel('体重')).toHaveValue('60')
  expect(await kept(page, own)).toMatchObject({ height: '167', weight })

  await save.tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '仍要保存' }).tap()
  // The tap is over before the store has changed, so the file is read repeatedly until both values
  // are there.
  await expect.poll(() => kept(page, own)).toMatchObject({ height: '168', weight: '60' })
  expect((await kept(page, own)).fileCombos).toHaveLength(fileCombos.length)
})

test('a day of the diary that cannot be read is not taken for an empty one', async ({ page }) => {
  // The diary was left open the evening before.
  await goByPhone(page)
  // The page's clock starts a day back and has to be installed before the page is opened, so that
  // the diary begins with yesterday.
  await page.clock.install({ time: Date.now() - 24 * 60 * 60 * 1000 })
  await page.goto(`/#/${detail}?id=${own}`)
  await page.getByRole('tab', { name: '健康日记' }).tap()
  await page.getByRole('button', { name: '修改' }).tap()
  await frame(page, edit).getByLabel('姓名').waitFor()
  await page.clock.fastForward('24:00:00')
  // This runs in the test's own process, whose clock isn't moved, so it is the real today. The
  // Swedish locale writes it as year-month-day, the form that the request's address uses.
  const today = new Date().toLocaleDateString('sv')
  // Coming back after midnight has to ask for the new day; showing yesterday's answer again would
  // send no such request.
  await Promise.all([
    page.waitForRequest((request) => request.url().includes(`reportTimeStart=${today}`)),
    page.goBack(),
  ])
  const sleep = page.getByRole('button', { name: /睡眠与饮水/ })
  await sleep.filter({ hasText: '待填写' }).tap()
  const form = frame(page, edit)
  await form.getByLabel('睡眠时长').fill('8')
  await form.getByRole('button', { name: '临时保存' }).tap()
  await expect(page.getByText('提交成功')).toBeVisible()

  // The draft is stored, but reading it now fails. Empty fields would invite the user to report
  // over the 8 hours, so the form must show no field and offer to try again.
  const recover = await answerFor(page, '**/inspectionReport/detail/**', (route) => route.abort())
  await sleep.filter({ hasText: '待上报' }).tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  await expect(form.getByText('睡眠时长')).toHaveCount(0)
  // Comes before the retry, which would otherwise be aborted as well.
  recover()
  await form.getByRole('button', { name: '重试' }).tap()
  await expect(form.getByLabel('睡眠时长')).toHaveValue('8')
  // A temporary save can still be changed; after this final one the report is only shown, without
  // a button to submit it.
  await form.getByRole('button', { name: '提交完成' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await sleep.filter({ hasText: '已上报' }).tap()
  await expect(form.getByText('睡眠时长')).toBeVisible()
  await expect(form.getByRole('button', { name: '提交完成' })).toHaveCount(0)
})

test('a day that may have been reported is not reported twice', async ({ page }) => {
  await page.goto(`/#/${detail}?id=${own}`)
  await page.getByRole('tab', { name: '健康日记' }).tap()
  const sleep = page.getByRole('button', { name: /睡眠与饮水/ })
  await sleep.tap()
  const form = frame(page, edit)
  const [hours, save] = [form.getByLabel('睡眠时长'), form.getByRole('button', { name: '临时保存' })]
  await hours.fill('8')
  const recover = await answerFor(page, '**/collect/submit', async (route) => {
    // The sandbox receives the report and answers, then the page sees a broken connection. From
    // the page's side this can't be told from a report that never arrived.
    await route.fetch()
    await route.abort()
  })
  await save.tap()
  // The report is read back after the dialog, and the test waits for that before it types the next
  // value.
  const read = page.waitForResponse('**/inspectionReport/detail/**')
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  recover()
  await read

  // Now it is a change of that report, and the next form knows it.
  await hours.fill('7')
  // The final report of 7 is on its way while the form is opened anew. It shows 8, the last value
  // that was answered, and a 5 is typed over it. Once the answer is released the day is closed: 7
  // is shown, and the 5 can't be saved any more.
  const release = await holdBack(page, '**/collect/submit')
  await form.getByRole('button', { name: '提交完成' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await page.goBack()
  await sleep.tap()
  await expect(hours).toHaveValue('8')
  await hours.fill('5')
  release()
  await expect(save).toHaveCount(0)
  await expect(form).toContainText('7')
})

test('remarks are added with pictures and answered', async ({ page }) => {
  await page.goto(`/#/${detail}?id=${own}`)
  const log = frame(page, detail)
  await log.getByRole('tab', { name: '报告日记' }).tap()
  await log.getByText('共14条回复').tap()
  await expect(log.getByText('收起')).toBeVisible()
  // Each reply is counted by its full-width colon, and the count has to match the 14 that the
  // label announced.
  await expect(log.locator('li').first().getByText('：')).toHaveCount(14)

  await log.getByLabel('添加备注').tap()
  await log.getByLabel('备注').fill('今天开始喝温水')
  await upload(page, log.getByLabel('添加图片'))
  // The picture has to be in the form before the remark is submitted; its delete button shows that
  // it is.
  await expect(log.getByLabel('删除')).toBeVisible()
  // Tapped twice in a row, and yet the remark may be there just once.
  await log.getByRole('button', { name: '提交备注' }).dblclick()
  await expect(log.getByText('今天开始喝温水')).toHaveCount(1)
  await log.getByText('今天开始喝温水').tap()
  await page.getByPlaceholder('添加评论...').fill('坚持住')
  await page.getByLabel('发送').tap()
  await expect(log.locator('li').first()).toContainText('共1条回复')
  await expect(log.locator('li').first()).toContainText('坚持住')
})

test('the own records are filled in from a template, and get notes', async ({ otherPhone }) => {
  const page = await otherPhone('13800138005')
  await page.goto('/#/skinPackage/pages/healthRecords/healthRecords')
  await page.getByText('当前未完善').click()
  const form = frame(page, 'skinPackage/pages/healthRecords/newRecords')
  await form.getByText('儿童成长档案').click()
  await form.getByLabel('姓名').fill('阿远')
  await form.getByRole('radio', { name: '男' }).click()
  await form.getByRole('button', { name: '年/月/日' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await form.getByLabel('手机号').fill('13800138005')
  const save = form.getByRole('button', { name: '确认个人信息' })
  await save.click()
  await expect(page.getByRole('status').getByText('请输入喂养方式')).toBeVisible()
  await form.getByRole('button', { name: '请输入喂养方式' }).click()
  await page.getByRole('radio', { name: '混合' }).click()
  await form.getByRole('checkbox', { name: '水痘' }).click()
  await save.dblclick()
  await expect(page.getByText('创建档案成功')).toBeVisible()

  const records = frame(page, 'skinPackage/pages/healthRecords/healthRecords')
  await expect(records).toContainText('该档案还没添加过健康日志')
  // The date picker was confirmed without being turned, so the birthday is in the year it opens
  // with, 1995. In 2025 the text would be 30岁.
  await expect(records).toContainText(`${new Date().getFullYear() - 1995}岁 | 男性`)
  await records.getByLabel('添加健康日志').click()
  await page.getByPlaceholder('请输入备注说明').fill('今天量了身高')
  await page.getByRole('button', { name: '完成添加' }).dblclick()
  await expect(records.getByText('今天量了身高')).toHaveCount(1)
})

test('an order is placed for the person whose file was chosen', async ({ page }) => {
  // Found by its flag and not by an id, so the test follows the sandbox's data. Goods without
  // extras are passed over.
  const service = goods.find(({ extras }) => extras?.isCollectionDocument)!
  await page.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${service.id}`)
  await page.getByRole('button', { name: '立即购买' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await page.getByRole('button', { name: /选择档案/ }).tap()
  await page.getByRole('button', { name: /陈建华/ }).tap()
  await expect(frame(page, 'shopPackage/pages/order/order-confirm/index')).toContainText('陈建华')
})
