/*
 * Plays the enterprise part of the app through in a browser, once as somebody without an
 * enterprise and once as a manager. Pages are found by their route with `frame`, whose result is
 * looked up anew at each use, so a test can name a page before it opens and use it again after a
 * reload. The first group gets its session from the `signedIn` option, the second puts one into
 * local storage before the app starts. Where two people are involved, `otherPhone` gives a second
 * page, and the test goes back and forth between the two. Lost replies are made with routes that
 * act once and have to be in place before the click that sends the request.
 */
import type { Locator, Page } from '@playwright/test'
import { decodeQR } from 'qr/decode.js'
import { firm, firmPhone } from '../sandbox/tenant/firm.ts'
import { amend, expect, frame, knowFirst, test } from './kit.ts'

/**
 * These strings serve both as the route behind `/#/` and as the key for `frame`, so they carry no
 * leading slash.
 */
const folder = 'firmPackage/pages'
const entry = `${folder}/registerFirm/RegistryEntry/index`
const bills = `${folder}/credits/creditsSum/index`
/**
 * The bytes are only the word "photo", not a picture that could be decoded. A test that needs two
 * different files replaces the buffer and keeps the rest.
 */
const photo = { name: 'photo.png', mimeType: 'image/png', buffer: Buffer.from('photo') }

/** Opens a service of the enterprise's centre. */
async function openService(page: Page, name: string) {
  // Only the part behind the # changes when the app is already open, so the document isn't loaded
  // again and what it holds in memory stays. Tests call this in mid-course to get from one service
  // to the next.
  await page.goto('/#/pages/user/user-center/dragindex')
  await frame(page, 'pages/user/user-center/dragindex').getByText(name, { exact: true }).click()
}

/** What a camera reads from a picture of a code. */
async function readCode(picture: Locator) {
  const [width, height, data] = await picture.evaluate(async (element: HTMLImageElement) => {
    // Waits until the picture's pixels are there; drawn earlier, the canvas could stay blank.
    await element.decode()
    const { naturalWidth: width, naturalHeight: height } = element
    // The canvas gets the picture's natural size, not the size it is laid out in, so no module of
    // the code is blurred by scaling.
    const drawing = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
    drawing.drawImage(element, 0, 0)
    // Four numbers per pixel (red, green, blue, alpha), so 100 by 100 pixels give 40,000. They are
    // spread into a plain array for the way out of the browser and become bytes again for the
    // decoder.
    return [width, height, [...drawing.getImageData(0, 0, width, height).data]] as const
  })
  return decodeQR({ width, height, data: Uint8Array.from(data) })
}

/** Answers the phone's file picker when `open` asks for it. */
async function give(page: Page, open: () => Promise<unknown>, files: object | object[] = photo) {
  // The wait is listed before `open()` so that it is already listening when the click happens.
  // Clicking first could let the event pass unseen, and the test would hang.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), open()])
  await chooser.setFiles(files as never)
}
/** Looks in until the review has ended. */
const reviewed = (page: Page, state: string) =>
  expect(async () => {
    // A round is a reload and a short look of 1.5 seconds. Without the short timeout a round would
    // spend its time on a status that was read once, instead of failing soon so that `toPass` can
    // load the page anew.
    await page.reload()
    await expect(frame(page, entry).getByText(state)).toBeVisible({ timeout: 1500 })
  }).toPass()
/**
 * Options are looked for in the whole page, not in one frame, and only visible ones count, so an
 * option of the same name in a closed picker isn't hit.
 */
const pick = (page: Page, name: string) =>
  page.getByRole('radio', { name, exact: true }).filter({ visible: true }).click()

test.describe('who has no enterprise', () => {
  test.use({ signedIn: true })

  test('registers one, has it certified, and acts for it', async ({ page }) => {
    await page.goto('/#/pages/user/user-center/dragindex')
    const centre = frame(page, 'pages/user/user-center/dragindex')
    await centre.getByText('企业认证', { exact: true }).click()
    const door = frame(page, entry)
    await door.getByRole('button', { name: '申请入驻为企业' }).click()

    const form = frame(page, `${folder}/registerFirm/addFirm/index`)
    const submit = form.getByRole('button', { name: '提交', exact: true })
    await submit.click()
    // The empty form is refused field by field, with eight alerts. They have to be down to zero
    // before the submission gets as far as asking for the picture.
    await expect(form.getByRole('alert')).toHaveCount(8)
    // Both & and # mean something in an address. A name handed on without encoding would be cut
    // off there, and the certification page further down has to show it whole.
    await form.getByLabel('企业名称').fill('小满 & 街坊 #1 花店')
    await form.getByRole('button', { name: /所在地区/ }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await form.getByRole('button', { name: /定位信息/ }).click()
    // The wording of the picker's button is left open, and of several visible matches the last in
    // the document is taken.
    await page
      .getByRole('button', { name: /确定|确认|完成/ })
      .filter({ visible: true })
      .last()
      .click()
    await expect(form.getByText('已选择地址')).toBeVisible()
    // Choosing a place fills in the address as well. Waiting for that first keeps a late prefill
    // from overwriting what is typed next.
    await expect(form.getByLabel('详细地址')).not.toHaveValue('')
    await form.getByLabel('详细地址').fill('建设六马路 33 号')
    await form.getByRole('button', { name: /行业归属/ }).click()
    await pick(page, '批发零售')
    await form.getByLabel('手机号码').fill('13800138000')
    await form.getByLabel('开户行账号').fill('招商银行')
    await form.getByLabel('身份证号码').fill('6225880000000001')
    await expect(form.getByRole('alert')).toHaveCount(0)
    await submit.click()
    // The missing picture is told in a message on the page, not as an alert of the form, whose
    // alerts are at zero by now.
    await expect(page.getByText('请上传企业头像')).toBeVisible()
    await give(page, () => form.getByRole('button', { name: '点击上传企业头像' }).click())
    // Two files in one go, which Playwright refuses unless the input takes several. Their bytes
    // differ, so they are two pictures and not one chosen twice.
    await give(page, () => form.getByRole('button', { name: '添加图片' }).first().click(), [
      photo,
      { ...photo, buffer: Buffer.from('other') },
    ])
    await expect(form.locator('.upload-tile')).toHaveCount(2)
    await submit.click()
    await expect(page.getByText('确认阅读条款')).toBeVisible()
    await form.getByRole('checkbox').click()
    // `endsWith` keeps out longer addresses that merely begin alike, and the wait starts before
    // the click that sends the request.
    const [request] = await Promise.all([
      page.waitForRequest((one) => one.method() === 'POST' && one.url().endsWith('/mallapi/enterprise')),
      submit.click(),
    ])
    const sent = request.postDataJSON() as Record<string, unknown>
    // The industry goes out as a code in a string, not as its label. Fields nobody filled in are
    // sent empty rather than left out, and a first registration has no id yet.
    expect(sent).toMatchObject({ companyIndustry: '1', taxpayer: '', qualification: [], factoryArea: '' })
    expect(sent.photos).toHaveLength(2)
    expect(sent).not.toHaveProperty('id')

    await expect(door.getByText('审核中')).toBeVisible()
    await reviewed(page, '待认证')
    await door.getByRole('button', { name: '前往认证' }).click()
    const proof = frame(page, `${folder}/registerFirm/authFirm/index`)
    await expect(proof.getByText('小满 & 街坊 #1 花店')).toBeVisible()
    const certify = proof.getByRole('button', { name: '提交资料，完成企业认证' })
    await certify.click()
    await expect(proof.getByRole('alert')).toHaveCount(11)
    // The last name is listed twice on purpose of the check: the second round uploads over a
    // picture that is already there, which needs the button to keep its name after an upload.
    for (const name of ['营业执照上传', '身份证人像面', '身份证国徽面', '身份证国徽面'])
      await give(page, () => proof.getByRole('button', { name }).click())
    await proof.getByLabel('营业执照编号').fill('91440101MA5MMLXX0K')
    await proof.getByLabel('真实姓名').fill('阿依古丽·买买提')
    await proof.getByLabel('实名认证').fill('440104199405201220')
    for (const group of await proof.getByRole('radiogroup').all())
      await group.getByRole('radio', { name: '长期', exact: true }).click()
    // `all()` doesn't wait; it counts the buttons present now and addresses them by position.
    // Their names must therefore go on matching after a date is set, or the positions would shift.
    for (const day of await proof.getByRole('button', { name: /有效期起始日期/ }).all()) {
      await day.click()
      await page.getByRole('button', { name: '确定' }).filter({ visible: true }).click()
    }
    // Every group was set to 长期 above, and with that no end date may be asked for.
    await expect(proof.getByRole('button', { name: /有效期结束日期/ })).toHaveCount(0)
    await certify.click()
    await expect(door.getByText('审核中')).toBeVisible()
    await reviewed(page, '已通过')
    await page.goto('/#/pages/user/user-center/dragindex')
    await expect(centre.getByText('企业服务')).toBeVisible()
  })

  // The applicant's page and the manager's page take turns here: the application has to be sent
  // before the manager opens the list, and the decision made before the applicant reloads.
  test('asks to join one, and is let in there', async ({ page, otherPhone }) => {
    await page.goto(`/#/${entry}`)
    await frame(page, entry).getByRole('button', { name: '加入企业' }).click()
    const form = frame(page, `${folder}/registerFirm/joinFirm/index`)
    const name = form.getByLabel('企业名称')
    // Typed key by key, as a user would, so that the suggestions come up from a part of the name.
    await name.pressSequentially('木棉里')
    await form.getByRole('button', { name: firm.name }).click()
    // Another name is another enterprise.
    await name.press('End')
    await name.press('Backspace')
    // The shortened name no longer stands for the enterprise chosen before. Instead of going
    // through, the submission brings the suggestion back, and the form stays open for the next
    // try.
    await form.getByRole('button', { name: '提交审核' }).click()
    await expect(form.getByRole('button', { name: firm.name })).toBeVisible()
    // The whole name will do.
    await name.fill(firm.name)
    await form.getByLabel('我的岗位').fill('花艺师')
    await form.getByRole('button', { name: '提交审核' }).click()
    // The form closing is the sign that the application went through; the manager must not look
    // before that.
    await expect(form).toHaveCount(0)

    const manager = await otherPhone(firmPhone)
    await openService(manager, '员工管理')
    const staff = frame(manager, `${folder}/employees/employessList/index`)
    await staff.getByRole('button', { name: /陈小满.*待审核/ }).click()
    const applicant = frame(manager, `${folder}/employees/employessAdd/index`)
    await expect(applicant.getByLabel('当前岗位')).toHaveValue('花艺师')
    // Letting somebody in without a department is refused with a message. Once one is chosen, the
    // same button leads to a confirmation.
    await applicant.getByRole('button', { name: '通过' }).click()
    await expect(manager.getByText('请选择部门角色')).toBeVisible()
    await applicant.getByRole('button', { name: /部门角色/ }).click()
    await pick(manager, '采购部')
    await applicant.getByRole('button', { name: '通过' }).click()
    await manager.getByRole('button', { name: '确定' }).click()
    await expect(staff.getByRole('button', { name: /陈小满 \(采购部\).*生效中/ })).toBeVisible()

    await page.reload()
    await expect(frame(page, entry).getByText('已通过')).toBeVisible()
  })
})

test.describe('who manages an enterprise', () => {
  // Init scripts run before the page's own at every load, so the session is there when the app
  // starts and again after a reload. The value has quotes inside because it is stored as JSON; the
  // request header further down carries the same token without them.
  test.beforeEach(({ page }) =>
    page.addInitScript(() => localStorage.setItem('third_session', '"sandbox-13800138001"')),
  )

  test('moves employees, also without a picture, and hands the administration over', async ({ page }) => {
    await openService(page, '员工管理')
    const staff = frame(page, `${folder}/employees/employessList/index`)
    // The list comes in portions: ten at first, and all 18 once the tenth is scrolled into view.
    await expect(staff.getByRole('listitem')).toHaveCount(10)
    await staff.getByRole('listitem').last().scrollIntoViewIfNeeded()
    await expect(staff.getByRole('listitem')).toHaveCount(18)
    await staff.getByPlaceholder('搜索输入名字').fill('吴海珊')
    await staff.getByRole('button', { name: '筛选' }).click()
    await staff.getByRole('button', { name: /吴海珊 \(采购部\)/ }).click()
    const form = frame(page, `${folder}/employees/employessAdd/index`)
    await form.getByRole('button', { name: /部门角色/ }).click()
    await pick(page, '行政部')
    await form.getByRole('button', { name: '提交' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(staff.getByRole('button', { name: /吴海珊 \(行政部\)/ })).toBeVisible()

    await openService(page, '账号设置')
    const settings = frame(page, `${folder}/setFirm/setFirmList/index`)
    // The number is shown with its first three and last four digits, so 13800138001 becomes
    // 138****8001.
    await expect(settings.getByText('梁嘉明(138****8001)')).toBeVisible()
    await settings.getByRole('button', { name: '修改' }).click()
    const admin = frame(page, `${folder}/setFirm/setAdminForm/index`)
    await admin.getByRole('button', { name: '发送验证码' }).click()
    await expect(admin.getByRole('button', { name: /^\d\d秒后可重发$/ })).toBeVisible()
    await admin.getByRole('button', { name: '保存' }).click()
    // Given an array, `toHaveText` checks number and order too: exactly these two alerts, the
    // code's first.
    await expect(admin.getByRole('alert')).toHaveText(['请输入验证码', '请选择更改管理人'])
    await admin.getByPlaceholder('请输入验证码').fill('1234')
    await admin.getByRole('button', { name: /修改管理员/ }).click()
    await pick(page, '黄婉仪')
    await admin.getByRole('button', { name: '保存' }).click()
    await expect(settings.getByText('黄婉仪(138****8040)')).toBeVisible()
  })

  test('changes a department, which goes back whole, and never an empty one', async ({ page }) => {
    await openService(page, '部门管理')
    const list = frame(page, `${folder}/Department/DepartmentList/index`)
    const form = frame(page, `${folder}/Department/DepartmentAdd/index`)
    // Fails the first load of a single department. The pattern wants digits at the end, so the
    // list and the later PUT, which has no id in its address, get through.
    await page.route(/enterpriseDepartment\/\d+$/, (route) => route.abort(), { times: 1 })
    await list.getByRole('button', { name: /采购部 二级职位（5项权限）/ }).click()
    await page.getByRole('button', { name: /确定|确认/ }).click()
    // Either label will do for trying again; the department is then loaded by the second request.
    await form
      .getByRole('button', { name: '重新加载' })
      .or(form.getByRole('button', { name: '重试' }))
      .click()
    await form.getByLabel('部门名称').fill('采购中心')
    await form.getByRole('button', { name: '保存并设置权限' }).click()
    await page.getByRole('checkbox', { name: '企业店铺' }).click()
    await expect(page.getByRole('button', { name: '申请供应商' })).toHaveCount(0)
    await page.getByRole('button', { name: '提交订单' }).click()
    const [request] = await Promise.all([
      page.waitForRequest((one) => one.method() === 'PUT' && one.url().endsWith('/enterpriseDepartment')),
      page.getByRole('button', { name: '确定' }).click(),
    ])
    // Level and description were never touched in the form, yet they have to be in the request:
    // the department is sent back whole, not just its changed name.
    expect(request.postDataJSON()).toMatchObject({
      deptName: '采购中心',
      level: 2,
      description: '办公用品与节日礼品采购',
    })
    await expect(list.getByRole('button', { name: /采购中心 二级职位（6项权限）/ })).toBeVisible()
  })

  test('changes a department’s name, and what another manager has withdrawn stays so', async ({ page }) => {
    await openService(page, '部门管理')
    const list = frame(page, `${folder}/Department/DepartmentList/index`)
    // Starts listening before the click and is awaited after it, so the test gets the very answer
    // the form was filled from.
    const read = page.waitForResponse(/enterpriseDepartment\/\d+$/)
    await list.getByRole('button', { name: /采购部/ }).click()
    const { data: department } = (await (await read).json()) as { data: object }
    const form = frame(page, `${folder}/Department/DepartmentAdd/index`)
    await form.getByLabel('部门名称').fill('采购中心')
    // Another manager's change, made while the form is open with the older state. `page.request`
    // knows nothing of local storage, so the session goes along as a header.
    await page.request.put('/mallapi/enterpriseDepartment', {
      headers: { 'third-session': 'sandbox-13800138001' },
      data: { ...department, permissionIds: [] },
    })
    await form.getByRole('button', { name: '保存并设置权限' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    // The new name is saved, but the permissions read before the other change don't come back with
    // it: the count is 0, not the former number.
    await expect(list.getByRole('button', { name: /采购中心 二级职位（0项权限）/ })).toBeVisible()
  })

  test('invites by a code, whose reader asks to be let in under that enterprise’s own name', async ({
    page,
    otherPhone,
  }) => {
    const invitation = `${folder}/examine/qrCode`
    await openService(page, '员工管理')
    const staff = frame(page, `${folder}/employees/employessList/index`)
    await staff.getByRole('button', { name: '二维码邀请' }).click()
    const code = frame(page, `${invitation}/showQrCode`).getByRole('img', { name: '二维码' })
    const link = await readCode(code)
    expect(link).toContain(`/#/${invitation}/qrCodeInvite?id=`)

    const guest = await otherPhone('13800138009')
    // Another enterprise's name on the way into this one.
    await guest.goto(link.replace(/name=[^&]*/, `name=${encodeURIComponent('别家公司')}`))
    const form = frame(guest, `${invitation}/qrCodeInvite`)
    // The id in the address is still right; a name that doesn't belong to it is enough to be
    // turned away.
    await expect(form.getByText('没有找到这个企业')).toBeVisible()
    await guest.goto(link)
    // The two links differ only behind the #, which `goto` follows without loading the document.
    // The reload makes the page start over with the right name.
    await guest.reload()
    await form.getByLabel('用户昵称').fill('新同事')
    await form.getByLabel('我的部门').fill('行政部')
    const sent: unknown[] = []
    guest.on(
      'request',
      (call) => call.url().endsWith('/enterpriseStaff/add') && sent.push(call.postDataJSON()),
    )
    // Two quick clicks may send one request only. `toEqual` with a single entry checks the number
    // along with the contents.
    await form.getByRole('button', { name: '确认加入' }).dblclick()
    await expect(guest.getByText('提交成功')).toBeVisible()
    expect(sent).toEqual([
      expect.objectContaining({ nickName: '新同事', deptName: '行政部', enterpriseId: firm.id }),
    ])

    // Goes back from the code to the list, which has to show the newcomer without being reloaded
    // by the test.
    await page.evaluate(() => history.back())
    await expect(staff.getByText('新同事')).toBeVisible()
  })

  test('repays a bill once, whatever gets lost on the way', async ({ page }) => {
    const paid: unknown[] = []
    // Counts attempts, not successes: the event fires when the page sends a request, even if a
    // route then aborts it.
    page.on('request', (request) => {
      if (request.url().endsWith('/repaymentPayRecord/pay')) paid.push(request.postDataJSON())
    })
    await openService(page, '企业额度')
    await frame(page, `${folder}/credits/creditsHome/index`)
      .getByRole('button', { name: /本次账期/ })
      .click()
    const list = frame(page, bills)
    await expect(list.getByRole('button', { name: /待入账金额.*1386.80元/ })).toBeVisible()
    // Looked up at each use, so this is the payment sheet of whichever bill is open. Messages have
    // the role `alertdialog` and aren't matched.
    const sheet = page.getByRole('dialog').filter({ visible: true })
    const pay = sheet.getByRole('button', { name: /立即付款/ })

    // The money is gone, the answer too; then the bill can't be marked, and the page is loaded again.
    await list.getByRole('button', { name: '立即还款' }).click()
    await pay.click()
    await expect(page.getByText('请选择支付工具').last()).toBeVisible()
    await expect(sheet.getByRole('radio', { name: /企业信用额|线下转账/ })).toHaveCount(0)
    await sheet.getByRole('radio', { name: /余额支付/ }).click()
    await page.route(
      '**/repaymentPayRecord/pay',
      async (route) => {
        // The order matters: the fetch lets the server carry out the payment, and the abort then
        // keeps its answer from the page.
        await route.fetch()
        await route.abort()
      },
      { times: 1 },
    )
    await pay.click()
    await page
      .getByRole('alertdialog')
      .getByRole('button', { name: /确定|确认/ })
      .click()
    // On the second try the page sends no further payment and goes on to mark the bill, and this
    // is the call that now fails.
    await page.route('**/duration/repayment/*', (route) => route.abort(), { times: 1 })
    await pay.click()
    await page
      .getByRole('alertdialog')
      .getByRole('button', { name: /确定|确认/ })
      .click()
    expect(paid).toHaveLength(1)
    expect(paid[0]).toMatchObject({ paymentType: '3', amount: 1268.4 })
    await page.reload()
    // After the reload the bill is settled without another click on paying, and the number of
    // payments is still one.
    await expect(list.getByRole('button', { name: '立即还款' })).toHaveCount(0)
    expect(paid).toHaveLength(1)

    // What is left doesn't pay the next one; the phone does, after a first try that was cancelled.
    await list.getByRole('button', { name: '部分还款' }).click()
    await expect(sheet.getByRole('radio', { name: /余额支付/ })).toBeDisabled()
    await sheet.getByRole('radio', { name: /微信支付/ }).click()
    // Anchored at the end so that the amount is the last thing on the button: 2050.20 with both
    // decimals.
    await expect(pay).toHaveText(/2050\.20$/)
    await pay.click()
    const provider = page.getByRole('alertdialog')
    await provider.getByRole('button', { name: '取消' }).click()
    await pay.click()
    await provider.getByRole('button', { name: '再次付款' }).click()
    // From here on the phone learns of the payment before the server does. The page has to show
    // that it is checking; `tellServer` is called only then, and success is looked for after that.
    const tellServer = await knowFirst(page)
    await provider.getByRole('button').last().click()
    await expect(page.getByText('查询支付结果')).toBeVisible()
    await tellServer()
    await expect(page.getByText('还款成功')).toBeVisible()
    await expect(list.getByRole('button', { name: '部分还款' })).toHaveCount(0)
    // One payment from the balance and two by phone, the cancelled try and the one that went
    // through.
    expect(paid).toHaveLength(3)
  })

  test('sees a bill by its orders, and another period of it', async ({ page }) => {
    // Puts a refund on the first order; 12.5 has to appear as 12.50. The condition leaves answers
    // without any orders as they are.
    await amend<{ records: { refundAmount: number }[] }>(page, /duration\/order\//, ({ records }) => {
      if (records[0]) records[0].refundAmount = 12.5
    })
    await openService(page, '企业额度')
    await frame(page, `${folder}/credits/creditsHome/index`)
      .getByRole('button', { name: /本次账期/ })
      .click()
    await frame(page, bills)
      .getByRole('button', { name: /当前账单/ })
      .click()
    const bill = frame(page, `${folder}/credits/creditsDetail/index`)
    await expect(bill.getByText('已退款金额12.50元')).toBeVisible()
    await bill.getByRole('listitem').last().scrollIntoViewIfNeeded()
    await expect(bill.getByRole('listitem')).toHaveCount(13)
    await bill.getByRole('button', { name: /筛选月份/ }).click()
    // `nth` counts from zero, so this is the fourth period on offer.
    await page.getByRole('radio').filter({ visible: true }).nth(3).click()
    await expect(bill.getByText('860.00元')).toBeVisible()
    await expect(bill.getByText('逾期')).toHaveCount(0)
  })
})
