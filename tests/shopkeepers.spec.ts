/*
 * Walks through an application to become a shopkeeper, then through the store of materials, both
 * as a signed-in user. The application passes three pages in a row, and each step is tried with
 * something missing before it is filled in. What leaves the browser counts as the result: the
 * posted record in the first test, the clipboard and a download in the second.
 */
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const folder = 'assetPackage/pages'
/**
 * The cast to a tuple tells the compiler that all three routes are there, as map yields only an
 * array of unknown length.
 */
const [reasons, agreement, person] = ['index', 'agreement', 'form'].map(
  (name) => `${folder}/applyShopkeeper/${name}`,
) as [string, string, string]

test('an application to become a shopkeeper goes out once, and is then under review', async ({ page }) => {
  await page.goto(`/#/${reasons}`)
  const first = frame(page, reasons)
  const next = first.getByRole('button', { name: '下一步' })
  await first.getByRole('tab', { name: '消费升级' }).click()
  // The s flag lets the dot cross line breaks between the percentage and the sum.
  await expect(first).toContainText(/已完成\d\d%.*\/6000元/s)
  await expect(next).toBeDisabled()
  await first.getByRole('tab', { name: '建群升级' }).click()
  await next.click()
  await expect(page.getByText('请填写申请理由')).toBeVisible()
  await first.getByRole('textbox', { name: '申请理由' }).fill('街坊群已经有八十人')
  await next.click()
  await expect(page.getByText('请上传截图')).toBeVisible()
  // The wait has to begin before the tap, or the event could pass unheard.
  const choosing = page.waitForEvent('filechooser')
  await first.getByRole('button', { name: '添加图片' }).click()
  await (await choosing).setFiles('docs/client.png')
  await expect(first).toContainText('1/5')
  await next.click()
  await expect(frame(page, agreement)).toContainText('店主的权益')
  await frame(page, agreement).getByRole('button', { name: '同意店主协议' }).click()

  const form = frame(page, person)
  const sent: unknown[] = []
  await page.route('**/mallapi/useragentapplyrecord', async (route) => {
    if (route.request().method() === 'POST') {
      // Only a POST is noted; other calls to this address pass through uncounted.
      sent.push(route.request().postDataJSON())
      // Holds the first record for 400 ms, so that the second click of the double click below
      // falls while it is still on its way.
      await new Promise((resolve) => setTimeout(resolve, 400))
    }
    await route.continue()
  })
  await form.getByLabel('真实姓名').fill('陈小满')
  await form.getByLabel('手机号').fill('13800')
  await form.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('请输入正确的手机号码')).toBeVisible()
  await form.getByLabel('手机号').fill('13800138000')
  await form.getByRole('button', { name: '获取验证码' }).click()
  await expect(form.getByRole('button', { name: /\d+s后重试/ })).toBeVisible()
  await form.getByLabel('验证码', { exact: true }).fill('1234')
  const submit = form.getByRole('button', { name: '确认提交' })
  await submit.click()
  // The exact list shows that the fields filled in above raise no complaint.
  await expect(form.getByRole('alert')).toHaveText(['请输入身份证号码', '请输入联系地址'])
  await form.getByLabel('身份证号').fill('440104199405200022')
  await form.getByLabel('联系地址').fill('恩宁路 28 号')
  await submit.dblclick()
  await expect(form.getByRole('dialog')).toContainText('提交成功，请耐心等待审核')
  // The attachment is a string of JSON holding a list with one name, such as ["a.png"], not a list
  // itself.
  expect(sent).toEqual([
    {
      contactName: '陈小满',
      phone: '13800138000',
      code: '1234',
      idCard: '440104199405200022',
      address: '恩宁路 28 号',
      attachment: expect.stringMatching(/^\["[^"]+\.png"\]$/),
      remark: '街坊群已经有八十人',
      type: 3,
      status: '0',
    },
  ])

  await form.getByRole('dialog').getByRole('button').click()
  await submit.click()
  await expect(page.getByRole('alertdialog')).toContainText('申请审核中')
  expect(sent).toHaveLength(1)
  await page.getByRole('button', { name: '我知道了' }).click()

  // Entering again at the first page shows that the pending application is noticed there too,
  // before anything is filled in.
  await page.goto('/#/pages/index/index')
  await page.goto(`/#/${reasons}`)
  await expect(page.getByRole('alertdialog')).toContainText('申请审核中')
})

test('a material is copied as plain text, its pictures saved, and the list ends', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const store = `${folder}/materialStore/materialStore`
  await page.goto(`/#/${store}`)
  const list = frame(page, store)
  const saved = page.waitForEvent('download')
  await list.getByRole('button', { name: '保存素材' }).nth(2).click()
  await expect(page.getByText('复制成功')).toBeVisible()
  await saved
  // Reading the clipboard needs the permission granted above; the line breaks must come through as
  // plain characters.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    '回南天喝什么？一壶单丛，慢慢来\n凤凰山上的老丛，蜜兰香。\n水开、温杯、投茶，三分钟就有满屋子的香。',
  )

  await list.getByRole('tab', { name: '街坊故事' }).click()
  await expect(list.locator('.card')).toHaveCount(8)
  // Reaching the end of the list is what brings up its closing words.
  await list.locator('.load-more').scrollIntoViewIfNeeded()
  await expect(list).toContainText('没有更多了')
  await list.getByRole('searchbox').fill('没有这个人')
  await list.getByRole('button', { name: '搜索' }).click()
  await expect(list).toContainText('没有找到“没有这个人”')
})
