/*
 * Follows the trading side of the app: price inquiries, contracts, applications for shops, goods
 * at a pick-up point and approvals. The helpers fill fields by label, attach files and open a
 * route from inside the running app; the tests combine them with answers that are refused, lost,
 * held back or altered. Much of what is checked is that a double tap, a failed answer or a step
 * back neither sends an application twice nor loses what was entered. Most tests depend on the
 * order of their steps, since each form reveals its next complaint only after the last is settled.
 */
import type { Page } from '@playwright/test'
import { amend, answerFor, expect, frame, holdBack, test } from './kit.ts'

const inquiries = 'commPackage/pages/inquiryAdmin'
const store = 'firmPackage/pages/enterpriseStore'
const centre = 'pages/user/user-center/dragindex'

/** Fills the fields of a form by their labels. */
async function fill(page: Page, route: string, values: Record<string, string>) {
  // The fields are filled one after another in the order given. Labels must match in full, so 手机号
  // cannot hit a longer label that contains it.
  for (const [label, value] of Object.entries(values))
    await frame(page, route).getByLabel(label, { exact: true }).fill(value)
}

/**
 * Navigates through the app's own `push` on `window`, so the app has to be loaded first. The
 * callback runs in the page and sees nothing of the test, which is why `url` is passed in as an
 * argument.
 */
const push = (page: Page, url: string) =>
  page.evaluate(
    (url) => (window as unknown as { halvenne: { push: (url: string) => unknown } }).halvenne.push(url),
    url,
  )

/** Puts a picture into a field that waits for one. */
async function attach(
  page: Page,
  tap: () => Promise<unknown>,
  file: string | { name: string; mimeType: string; buffer: Buffer },
) {
  // The chooser is awaited before the tap that opens it, or the event could pass unheard.
  const choosing = page.waitForEvent('filechooser')
  await tap()
  await (await choosing).setFiles(file)
}

/** Picks what the sheet with province, city and district begins with. */
async function chooseRegion(page: Page, route: string, row: string) {
  await frame(page, route).getByRole('button', { name: row }).tap()
  await page.getByRole('dialog').getByText('确定').tap()
}

test.describe('a user', () => {
  test.use({ signedIn: true })

  test('a buyer asks for prices of picked goods, publishes later, and reads an offer', async ({ page }) => {
    await page.goto(`/#/${inquiries}/index`)
    const list = frame(page, `${inquiries}/index`)
    await list.getByRole('button', { name: '发起询价' }).tap()
    const route = `${inquiries}/form`
    const form = frame(page, route)
    await form.getByRole('button', { name: '立即发布' }).tap()
    // Six are missing: the five text fields filled next and the region chosen after them.
    await expect(form.getByRole('alert')).toHaveCount(6)
    await fill(page, route, {
      '主营类目:': '花店',
      '经营范围:': '鲜花与花器',
      '详细地址:': '恩宁路 28 号',
      '采购联系人:': '陈小满',
      '联系人电话:': '13800138000',
    })
    await chooseRegion(page, route, '经营地址')

    // The file exists only in memory. Its extension matters, because both the form and the request
    // must still show `.xlsx` after the upload.
    const sheet = { name: '清单.xlsx', mimeType: 'application/vnd.ms-excel', buffer: Buffer.from('list') }
    await attach(page, () => form.getByRole('button', { name: '添加清单' }).tap(), sheet)
    await expect(form.getByRole('listitem')).toContainText('.xlsx')

    await form.getByText('选择询价产品').tap()
    await form.getByRole('button', { name: '+添加产品' }).tap()
    const picker = form.getByRole('dialog', { name: '添加商品' })
    const rows = picker.getByRole('checkbox')
    // Kept so that the request can be checked against the product that was really ticked.
    const first = (await rows.first().getAttribute('aria-label'))!
    // A refused list is said in place: the usual message would close the form.
    const answerAgain = await answerFor(page, '**/mallapi/goodsspu/page?**', (route) =>
      route.fulfill({ json: { code: 1, data: null, msg: '系统繁忙' } }),
    )
    await rows.first().tap()
    // The second page is the one that gets the refusal. The product ticked on the first page must
    // survive it.
    await picker.getByRole('navigation').getByRole('button').nth(1).tap()
    await expect(picker.getByRole('button', { name: '重试' })).toBeVisible()
    await expect(page.getByRole('alertdialog')).toHaveCount(0)
    answerAgain()
    await picker.getByRole('navigation').getByRole('button').nth(2).tap()
    // The double tap must count as one choice, since a second toggle would take it back. Together
    // with the tick from the first page that makes the two shown in 已选（2）.
    await rows.nth(1).dblclick()
    await picker.getByRole('button', { name: '已选（2）' }).tap()
    await expect(form.locator('form .sheet-goods')).toHaveCount(2)
    await form.getByLabel('意向采购单价(元):').first().fill('45.5')
    await form.getByLabel('月采购需求规模:').first().fill('30')
    // The price and the quantity went into the first product and the second is removed, so the
    // request may carry just the one, with its own values.
    await form.locator('form .sheet-goods').nth(1).getByRole('button', { name: '删除' }).tap()

    // The method is checked too, because reading the sheets may use an address with the same
    // ending.
    const sending = page.waitForRequest(
      (call) => call.method() === 'POST' && call.url().endsWith('/inquirySheets'),
    )
    // `waitForRequest` sees only the first request of the double tap. The exact count of entries
    // in the list afterwards is what a second sheet would upset.
    await form.getByRole('button', { name: '保持待发布' }).dblclick()
    expect((await sending).postDataJSON()).toMatchObject({
      state: 0,
      cooperateThink: 1,
      inquiryWay: 2,
      majorProvince: expect.any(String),
      materialFile: [expect.stringContaining('.xlsx')],
      spuItemList: [
        { spuName: first, featurePrice: '45.5', remark: '30', skuId: expect.any(String), unit: '件' },
      ],
    })
    // The form has to be gone before the list is used, which also shows that saving closes it.
    await expect(form).toHaveCount(0)
    await expect(list.locator('main > button')).toHaveCount(5)

    await list.locator('main > button').first().tap()
    const detail = frame(page, `${inquiries}/detail`)
    await expect(detail).toContainText('花店')
    await detail.getByRole('button', { name: '发布' }).tap()
    await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
    await expect(detail).toHaveCount(0)
    await expect(list.locator('main > button').first()).toContainText('待报价')

    await list.getByRole('tab', { name: '已报价' }).tap()
    await expect(list.locator('main > button')).toHaveCount(1)
    // The offer is held back so that 下载中 stays long enough to be seen; `release` then lets it
    // through and the dialog moves on to 下载成功.
    const release = await holdBack(page, '**/sandbox/offers/**')
    await list.locator('main > button').tap()
    const offer = detail.getByRole('dialog')
    await expect(offer).toContainText('下载中')
    release()
    await expect(offer).toContainText('下载成功')
    // The download is awaited before the tap for the same reason as a request, and its name is
    // what the user would find on the disk.
    const saved = page.waitForEvent('download')
    await offer.getByRole('button', { name: '立即查看' }).tap()
    expect((await saved).suggestedFilename()).toBe('木棉里报价单.csv')
    await offer.getByRole('button', { name: '关闭' }).tap()
    await expect(detail.getByRole('button', { name: '作废' })).toBeVisible()
  })

  test('a contract is signed once the signing service knows who the user is', async ({ page, context }) => {
    // The link is read back from the clipboard below, which the browser allows only with this
    // permission.
    await context.grantPermissions(['clipboard-read', 'clipboard-write'])
    const route = 'contractPackage/pages/contractList/index'
    // The first registration gets lost: the tap on the way to the real name asks again.
    const answerAgain = await answerFor(page, '**/signing/router/rest', (call) =>
      call.request().postData()?.includes('registerAccount') ? call.abort() : call.fallback(),
    )
    await page.goto(`/#/${route}`)
    const contracts = frame(page, route)
    const framework = contracts.getByRole('article').filter({ hasText: '社群店主合作协议' })
    await expect(framework).toContainText('待签署')
    // Lifted once the page shows the contract. Any earlier, the first registration might get
    // through and the repeat on the tap would go untested.
    answerAgain()
    await framework.getByRole('button', { name: '前往实名' }).tap()
    // Looked up at each use, so the same locator serves the pages for the real name, for signing
    // and for viewing, one after another.
    const site = page.frameLocator('iframe')
    /** Beside the steps that the site in the frame has taken. */
    const back = () =>
      frame(page, 'contractPackage/pages/webView/webview').getByRole('button', { name: '返回' }).tap()
    await site.getByRole('button', { name: '确认实名' }).tap()
    await expect(site.getByRole('heading')).toHaveText('实名认证成功')
    await back()
    // This button takes the place of 前往实名 once the name is confirmed, so the steps cannot change
    // places.
    await framework.getByRole('button', { name: '前往签约' }).tap()
    await site.getByRole('button', { name: '签署合同' }).tap()
    await expect(site.getByRole('heading')).toHaveText('签署完成')
    await back()
    await framework.getByRole('button', { name: '电子版下载' }).tap()
    await expect(page.getByText('链接已经复制，请打开浏览器下载')).toBeVisible()
    expect(await page.evaluate(() => navigator.clipboard.readText())).toContain(
      '/sandbox/signing/contract/0?download=1',
    )
    await framework.getByRole('button', { name: '电子版查看' }).tap()
    await expect(site.getByText('已签署')).toBeVisible()
  })

  test('a shop of the user’s own is applied for once, after all that it needs', async ({ page }) => {
    const route = 'firmPackage/pages/IndividualShop/index'
    await page.goto(`/#/${route}`)
    const form = frame(page, route)
    const submit = form.getByRole('button', { name: '提交申请' })
    // Submits the form as it stands and expects one message. The picture, the bound shop, the
    // industry and the agreement are complained of one at a time in that order, so each call below
    // is followed by the step that settles it.
    const says = async (word: string) => {
      await submit.tap()
      await expect(page.locator('.dialog-toast').getByText(word, { exact: true })).toBeVisible()
    }
    // The dialog bears the name of the row that opens it, and `choice` counts from zero.
    const pick = async (row: string, choice: number) => {
      await form.getByRole('button', { name: row }).tap()
      await form.getByRole('dialog', { name: row }).getByRole('radio').nth(choice).tap()
    }
    await says('请上传店铺头像！')
    await attach(page, () => form.getByRole('button', { name: '点击上传店铺头像' }).tap(), 'docs/client.png')
    await expect(form.locator('.shop-picture img')).toBeVisible()
    await says('请选择绑定门店')
    await pick('绑定门店', 1)
    await says('请选择行业')
    await pick('选择行业', 2)
    await says('请勾选协议！')
    await form.getByRole('checkbox').tap()
    await submit.tap()
    // Only after those four come the fields, all together. Given an array, `toHaveText` also
    // checks the number of alerts and their order.
    await expect(form.getByRole('alert')).toHaveText([
      '请输入店铺名称',
      '请选择地区',
      '请选择定位',
      '请输入真实姓名',
      '请输入身份证号',
      '请输入密码',
    ])
    await fill(page, route, {
      店铺名称: '小满花铺',
      真实姓名: '陈小满',
      身份证号: '440104199405200022',
      密码: 'a1b2c3',
    })
    await chooseRegion(page, route, '所在地区')
    await form.getByRole('button', { name: '定位信息' }).tap()
    await page
      .getByRole('button', { name: /确定|完成|确认/ })
      .last()
      .tap()
    await form.getByRole('button', { name: '至' }).tap()
    await page.getByRole('dialog').getByText('确定').tap()
    const sent: unknown[] = []
    // A listener keeps every matching request, whereas `waitForRequest` would stop at the first.
    // That is what lets the double tap below be counted.
    page.on('request', (call) => call.url().endsWith('/inside/addShop') && sent.push(call.postDataJSON()))
    await submit.dblclick()
    await expect(page.getByText('保存成功')).toBeVisible()
    // One entry in the array means that one application was sent for two taps. The success message
    // is awaited first, so the list is not read before the request has gone out.
    expect(sent).toEqual([
      expect.objectContaining({
        openTime: '09:00',
        endTime: '',
        enable: '1',
        shopCategoryCode: '3',
        phone: '13800138000',
      }),
    ])
  })
})

test('an enterprise is filed once, and its shop leads back to where both began', async ({ page }) => {
  // The app starts on its home page and the form is pushed on top, which gives it a place to
  // return to at the end.
  await page.goto(`/#/pages/index/index`)
  await push(page, `/${store}/index?type=2`)
  const first = frame(page, `${store}/index`)
  const next = first.getByRole('button', { name: '下一步' })
  await next.tap()
  await expect(page.getByText('请上传营业执照')).toBeVisible()
  const licence = first.locator('.firm-picture').filter({ hasText: '营业执照' }).getByRole('button')
  await attach(page, () => licence.tap(), 'docs/client.png')
  await expect(first.locator('.upload-tile')).toHaveCount(1)
  await first.getByRole('button', { name: '年交易额' }).tap()
  await first.getByRole('radio', { name: '500-1000万' }).tap()
  await first.getByRole('radio', { name: '极简模式' }).tap()
  await fill(page, `${store}/index`, {
    企业名称: '驳回商行',
    信用代码: '91440101MA5TEST00X',
    法人姓名: '梁嘉明',
    身份证号: '440104198001010011',
  })
  // The sandbox refuses this name. Only the name is entered again below, so the other fields and
  // the picture must outlast the refusal.
  await next.tap()
  await expect(page.getByRole('alertdialog')).toContainText('该企业名称不能使用')
  await page.getByRole('alertdialog').getByRole('button').tap()
  await fill(page, `${store}/index`, { 企业名称: '木棉里花行' })

  // A gateway's error says nothing of the application, which may have been taken; nor does an answer without its number.
  const dialog = page.getByRole('alertdialog')
  const answerAgain = await answerFor(page, '**/mall/enterprise', (call) =>
    call.fulfill({ status: 502, body: '<h1>Bad Gateway</h1>' }),
  )
  await next.tap()
  await dialog.getByRole('button', { name: '确定' }).tap()
  answerAgain()
  // The second attempt is answered with success but without a number. Since the outcome of the 502
  // is unknown, the page first asks whether to go on, then reports the missing number.
  const tellNumber = await answerFor(page, '**/mall/enterprise', (call) =>
    call.fulfill({ json: { code: 0, data: null } }),
  )
  await next.tap()
  await dialog.getByRole('button', { name: '仍要继续' }).tap()
  await dialog.getByRole('button', { name: /确定|确认/ }).tap()
  tellNumber()

  // Recording starts after the disturbed attempts, so only what follows counts. The `$` keeps out
  // longer addresses such as those that ask for a status.
  const filed: { url: string; body: unknown }[] = []
  page.on('request', (call) => {
    if (/\/mall\/(enterprise|shopapply)$/.test(call.url()))
      filed.push({ url: call.url(), body: call.postDataJSON() })
  })
  await next.tap()
  // The answer without a number has left the outcome open as well, so the question comes once
  // more.
  await page.getByRole('alertdialog').getByRole('button', { name: '仍要继续' }).tap()
  const second = frame(page, `${store}/enterpriseStore`)
  await expect(second).toBeVisible()
  // Goes back from the second step and forward again. The enterprise is already filed by then, so
  // no further request for it may turn up in `filed`.
  await page.evaluate(() => history.back())
  await expect(second).toHaveCount(0)
  await next.tap()
  await fill(page, `${store}/enterpriseStore`, {
    店铺名称: '木棉里花行',
    店铺介绍: '鲜花',
    财务联系人: '梁嘉明',
    联系方式: '020-81234567',
    开户银行: '工商银行',
    所在支行: '荔湾支行',
    开户人姓名: '梁嘉明',
    开户银行账户: '3602000109200123456',
    登录账号: 'flowers',
    登录密码: 'a1b2c3',
    手机号: '1380013',
  })
  const submit = second.getByRole('button', { name: '提交申请' })
  await submit.tap()
  // The agreement is asked for before the fields are checked, so the faulty number shows up only
  // after the box is ticked.
  await expect(page.getByText('请勾选协议！')).toBeVisible()
  await second.getByRole('checkbox').tap()
  await submit.tap()
  // The number has seven digits. A locator compared with a single text must match a single
  // element, so this also shows that no other field is at fault.
  await expect(second.getByRole('alert')).toHaveText('请输入手机号')
  await fill(page, `${store}/enterpriseStore`, { 手机号: '13800138000' })
  await submit.dblclick()
  await expect(page.getByText('申请成功')).toBeVisible()
  // Success leads past both steps of the form to the home page from which it was opened.
  await expect(frame(page, 'pages/index/index')).toBeVisible()
  // Two entries in this order: one enterprise despite the detour, and one shop despite the double
  // tap. The number of 19 digits must be sent as text, because a JavaScript number is exact only
  // up to 9007199254740991, which has 16, and would round it.
  expect(filed).toEqual([
    {
      url: expect.stringContaining('/mall/enterprise'),
      body: expect.objectContaining({
        transactionAmount: '500-1000万',
        license: expect.stringMatching(/png$/),
      }),
    },
    {
      url: expect.stringContaining('/mall/shopapply'),
      body: expect.objectContaining({
        type: '2',
        enterpriseId: expect.stringMatching(/^\d{19}$/),
        mainCategory: [],
      }),
    },
  ])
})

test('what is entered for one enterprise’s shop never stands in another’s, and no password stays', async ({
  page,
}) => {
  const route = `${store}/enterpriseStore`
  const shop = frame(page, route)
  const field = (label: string) => shop.getByLabel(label, { exact: true })
  // Opens the form for one enterprise and waits for a field, so nothing is typed or compared
  // before it is there.
  const enter = async (id: string) => {
    await push(page, `/${route}?id=${id}`)
    await expect(field('店铺名称')).toBeVisible()
  }
  // Waits until the form is gone; otherwise `shop` could still find the old form after the next
  // `enter`.
  const leave = async () => {
    await shop.getByRole('button', { name: '返回' }).tap()
    await expect(shop).toHaveCount(0)
  }
  await page.goto('/#/pages/index/index')
  await enter('1')
  await fill(page, route, { 店铺名称: '木棉里花行', 开户银行账户: '3602000109200123456', 登录密码: 'a1b2c3' })
  await leave()
  // What was typed for enterprise 1 must not show under 2, yet it must be back when 1 is opened
  // again. The app is not reloaded in between, so nothing is said here of entries outliving a
  // reload.
  await enter('2')
  await expect(field('店铺名称')).toHaveValue('')
  await expect(field('开户银行账户')).toHaveValue('')
  await leave()
  await enter('1')
  await expect(field('开户银行账户')).toHaveValue('3602000109200123456')
  // The password was typed together with the account number, which did come back; it alone must be
  // dropped.
  await expect(field('登录密码')).toHaveValue('')
})

test('an enterprise applies for a shop on the hosted form and sees how it stands', async ({ page }) => {
  // An init script runs before the page's own scripts on each load, so the session is there at the
  // first request and again after the reload below. The inner quotes make the stored value a JSON
  // string.
  await page.addInitScript(() => localStorage.setItem('third_session', '"sandbox-13800138001"'))
  await page.goto(`/#/${centre}`)
  await frame(page, centre).getByText('申请开店', { exact: true }).tap()
  const shop = frame(page, 'firmPackage/pages/OpenShop/ShopSelect/index')
  await shop.getByRole('button', { name: '申请入驻为供应商' }).tap()
  const agreement = frame(page, 'firmPackage/pages/richText/index')
  const apply = agreement.getByRole('button', { name: '申请开通' })
  await expect(agreement).toContainText('供应商商入驻协议')
  // Tapping without the tick must only bring the reminder; the hosted form opens at the second
  // tap.
  await apply.tap()
  await expect(page.getByText('确定阅读协议')).toBeVisible()
  await agreement.getByRole('checkbox').tap()
  await apply.tap()
  const site = page.frameLocator('iframe')
  await site.getByLabel('店铺名称').fill('木棉里供应')
  await site.getByRole('button', { name: '提交申请' }).tap()
  await expect(site.getByText('申请已提交')).toBeVisible()
  // The form was reached through the agreement, so two pages have to be left before the shop
  // selection shows the new state.
  await frame(page, 'firmPackage/pages/OpenShop/ShopStart/index').getByRole('button', { name: '返回' }).tap()
  await agreement.getByRole('button', { name: '返回' }).tap()
  await expect(shop).toContainText('木棉里供应')
  await expect(shop).toContainText('审核中')

  // The answer is altered before the reload that fetches it. Status 2 is shown as 审核不通过, and the
  // button then offers to apply again, starting from the agreement.
  await amend<{ status: number } | null>(page, '**/enterprise/status/*?type=2', (record) => {
    record!.status = 2
  })
  await page.reload()
  await shop.getByRole('button', { name: /重新申请\s*审核不通过/ }).tap()
  await expect(agreement).toContainText('供应商商入驻协议')
})

test.describe('near a pick-up point', () => {
  // Set as options of the context, the position and its permission are there before the page first
  // asks.
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 23.129, longitude: 113.27 } })
  test('its shop leads to goods that are collected there; a category that fails is left out', async ({
    page,
  }) => {
    const home = frame(page, 'commPackage/pages/home/index')
    await page.goto('/#/commPackage/pages/home/index')
    // `allInnerTexts` does not wait and would return an empty list on a page still loading, so a
    // first tab is awaited here.
    await expect(home.getByRole('tab')).not.toHaveCount(0)
    const names = await home.getByRole('tab').allInnerTexts()
    // One category is about to fail, so at least two are needed for the shop to have anything left
    // to show.
    expect(names.length).toBeGreaterThan(1)

    const asked: string[] = []
    await page.route('**/getSpusByCategory?**', async (call) => {
      asked.push(new URL(call.request().url()).searchParams.get('categoryId')!)
      // The first category asked for is refused and the later ones go through to the sandbox. With
      // tabs A, B and C the navigation then shows B and C, without an error dialog.
      if (asked.length === 1) return call.fulfill({ json: { code: 1, data: null, msg: '系统繁忙' } })
      await call.fallback()
    })
    await home.getByRole('button', { name: '查看更多' }).tap()
    const shop = frame(page, 'commPackage/pages/classifyShop/index')
    await expect(shop.getByRole('navigation').getByRole('button')).toHaveText(names.slice(1))
    await expect(page.getByRole('alertdialog')).toHaveCount(0)
    await shop.locator('.point-goods').first().tap()
    await expect(page).toHaveURL(/goods-detail\/index\?id=\d+&Micro=1/)
    // No category was asked for twice, not even the one that failed. This has to be checked before
    // the reload, which asks for them again.
    expect(new Set(asked).size).toBe(asked.length)
    await page.goBack()
    await page.reload()
    // By now more than one request has been counted, so none is refused any more and the full list
    // appears.
    await expect(shop.getByRole('navigation').getByRole('button')).toHaveText(names)
    await page.goBack()
    await home.getByRole('button', { name: names.at(-1) }).tap()
    await expect(shop.getByRole('heading', { name: names.at(-1) })).toBeVisible()
  })
})

test('approvals keep the filter of each tab', async ({ page }) => {
  // The session is put in place before the app starts, as for the application above, because the
  // approvals belong to that user.
  await page.addInitScript(() => localStorage.setItem('third_session', '"sandbox-13800138001"'))
  await page.goto(`/#/${centre}`)
  await frame(page, centre).getByText('我的审批', { exact: true }).tap()
  const approvals = frame(page, 'firmPackage/pages/examine/my/examine')
  await approvals.getByRole('radio', { name: '审批通过(1)' }).tap()
  await approvals.getByRole('tab', { name: '我审批的' }).tap()
  // The second tab has a choice of its own and must not take over the one made in the first, which
  // has to be found unchanged on return.
  await expect(approvals.getByRole('radio', { name: '我要审批的' })).toBeChecked()
  await approvals.getByRole('tab', { name: '我发起的' }).tap()
  await expect(approvals.getByRole('radio', { name: '审批通过(1)' })).toBeChecked()
})
