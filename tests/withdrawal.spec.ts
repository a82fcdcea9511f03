/*
 * Follows money out of the account: the balance, the chosen income entries, and the bank account
 * and identity it is paid to. Requests are caught on their way to lose their answer, to be held
 * back or to be read, and the pages are then compared with what was booked. The central rule is
 * that a withdrawal whose answer is missing may have arrived, so it isn't sent again without a
 * question. Amounts carry over from step to step within a test, so its lines can't be reordered.
 */
import { expect, frame, holdBack, test } from './kit.ts'

const folder = 'assetPackage/pages'
const form = `${folder}/Withdrawal/Withdrawal`
const account = `${folder}/cashInfo/inputInfo`

test.use({ signedIn: true })

test('a withdrawal of the balance goes out once, also after one that nobody answered', async ({ page }) => {
  const balance = frame(page, `${folder}/userBalance/userBalance`)
  const withdrawal = frame(page, form)
  await page.goto(`/#/${folder}/userBalance/userBalance`)
  await balance.getByRole('button', { name: '余额提现' }).click()

  const amount = withdrawal.getByPlaceholder('请输入提现金额')
  await amount.fill('900')
  // More than the balance can't be asked for: 900 becomes 268, all there is.
  await expect(amount).toHaveValue('268')
  await amount.fill('10.5')
  // The fee is 1% of 10.5, which is 0.105 and is rounded to 0.11; 10.39 is left to be paid out.
  await expect(withdrawal.getByText('￥10.39')).toBeVisible()
  await withdrawal.getByRole('button', { name: '个人用户提现将收取' }).click()
  await expect(page.getByText('个人用户提现将收取1%的提现手续费,本次提现收取共0.11元')).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).click()

  const apply = withdrawal.locator('.bottom-bar button')
  const phone = withdrawal.getByLabel('联系方式')
  await apply.click()
  await expect(page.getByText('请输入联系方式', { exact: true })).toBeVisible()
  await phone.fill('12800138000')
  await apply.click()
  await expect(page.getByText('请输入正确的手机号')).toBeVisible()
  await phone.fill('13800138000')

  const sent: unknown[] = []
  await page.route('**/das/front/withdraw/yue/request', async (route) => {
    sent.push(route.request().postDataJSON())
    // The first request, with the empty amount, passes and is refused by the server. The second is
    // carried out there but its answer is dropped. From the third on they pass again. The body is
    // noted before this line, so `sent` counts the lost request too.
    if (sent.length !== 2) return route.continue()
    await route.fetch()
    return route.abort()
  })
  // What was refused can be sent again; what wasn't answered may have arrived.
  await amount.fill('')
  await apply.click()
  await expect(page.getByText('提现金额有误')).toBeVisible()
  await amount.fill('10.5')
  await apply.click()
  await expect(page.getByText('未知错误')).toBeVisible()
  // 268 − 10.5 = 257.5: the page has read the balance again and shows that the lost withdrawal did
  // go through.
  await expect(withdrawal.getByText('可提金额')).toContainText('257.5')
  await apply.click()
  const question = page.getByRole('alertdialog')
  await question.getByRole('button', { name: '取消' }).click()
  expect(sent).toHaveLength(2)
  await withdrawal.getByRole('button', { name: '返回' }).click()
  await expect(balance.getByText('257.5')).toBeVisible()
  await page.reload()
  await balance.getByRole('button', { name: '余额提现' }).click()
  await amount.fill('10.5')
  await phone.fill('13800138000')
  await apply.click()
  // The doubt has outlived the reload: the same question comes before a third request may go.
  await question.getByRole('button', { name: '仍要继续' }).click()
  await expect(page.getByText('已提交')).toBeVisible()
  // The page may have gone by now.
  await apply.evaluateAll((buttons: HTMLElement[]) => buttons.forEach((button) => button.click()))
  await expect(withdrawal).toHaveCount(0)
  await expect(balance.getByText('247.00')).toBeVisible()
  // Pressing again after the success added no request. `evaluateAll` also accepts that no button
  // is left, where `click` would wait for one.
  expect(sent).toHaveLength(3)
  expect(sent[2]).toEqual({
    value: 10.5,
    uname: '陈小满',
    detail: '',
    bankAccount: '招商银行广州东山支行 (6225882012345678)',
  })
})

test('a withdrawal that is answered after the user has gone back shows there', async ({ page }) => {
  const balance = frame(page, `${folder}/userBalance/userBalance`)
  const withdrawal = frame(page, form)
  await page.goto(`/#/${folder}/userBalance/userBalance`)
  await balance.getByRole('button', { name: '余额提现' }).click()
  await withdrawal.getByPlaceholder('请输入提现金额').fill('100')
  await withdrawal.getByLabel('联系方式').fill('13800138000')
  // Held back before the press, so the withdrawal is surely still open when the user leaves.
  const send = await holdBack(page, '**/das/front/withdraw/yue/request')
  const asked = page.waitForRequest('**/das/front/withdraw/yue/request')
  await withdrawal.locator('.bottom-bar button').click()
  await asked
  const shown = page.waitForResponse('**/yue/summary*')
  await page.goBack()
  await shown
  // This balance was read while the withdrawal was waiting, hence the old 268. Waiting for the
  // summary first makes sure that the later change to 168 comes from the answer and not from a
  // slow first read.
  await expect(balance.getByText('268.00 元')).toBeVisible()
  send()
  await expect(balance.getByText('168.00 元')).toBeVisible()
})

test('nothing goes to the former account when the new one can’t be read', async ({ page }) => {
  const withdrawal = frame(page, form)
  await page.goto(`/#/${form}?withdrawal=1`)
  await withdrawal.getByRole('button', { name: /提现账户 622\*{10}678/ }).click()
  await frame(page, account).getByLabel('银行卡号').fill('6225880000000001')
  let isSaved = false
  await page.route('**/user/verified', (route) => {
    const isRead = route.request().method() === 'GET'
    // Turns true with the first request that isn't a read, and stays so. Reads before saving
    // succeed, the save itself passes, and reads after it fail: the page knows that there is a new
    // account but can't get it.
    isSaved ||= !isRead
    return isRead && isSaved ? route.abort() : route.continue()
  })
  await page.getByRole('button', { name: '点击保存' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
  await withdrawal.getByLabel('联系方式').fill('13800138000')
  await withdrawal.locator('.bottom-bar button').click()
  // Sending is stopped rather than falling back on the account shown before.
  await expect(page.getByText('提现账户不能为空')).toBeVisible()
})

test('all income is chosen, also what loads later, and is gone when it is withdrawn', async ({ page }) => {
  const commission = frame(page, `${folder}/releaseDetail/releaseDetail`)
  const list = frame(page, `${folder}/applyCashout/applyCashout`)
  const withdrawal = frame(page, form)
  await page.goto(`/#/${folder}/releaseDetail/releaseDetail?type=2`)
  await commission.getByRole('button', { name: '申请提现' }).click()
  const entries = list.getByRole('listitem')
  await expect(entries).toHaveCount(20)
  await list.getByRole('checkbox', { name: '全选' }).click()
  await entries.last().scrollIntoViewIfNeeded()
  await expect(entries).toHaveCount(26)
  // The choice was made with 20 entries loaded; the six that came by scrolling are chosen as well.
  // Taking one out leaves 25.
  await expect(list.locator('li [aria-checked=true]')).toHaveCount(26)
  await entries.first().getByRole('checkbox').click()

  await list.getByRole('button', { name: '申请提现' }).click()
  // A mere look leaves the choice as it is.
  await withdrawal.getByRole('button', { name: '返回' }).click()
  await expect(list.locator('li [aria-checked=true]')).toHaveCount(25)
  await list.getByRole('button', { name: '申请提现' }).click()
  await withdrawal.getByLabel('联系方式').fill('13800138000')
  // The ending keeps out withdrawals of the balance, whose address ends in `yue/request`.
  const [request] = await Promise.all([
    page.waitForRequest((one) => one.method() === 'POST' && one.url().endsWith('/front/withdraw/request')),
    withdrawal.locator('.bottom-bar button').click(),
  ])
  expect((request.postDataJSON() as { ids: string[] }).ids).toHaveLength(25)
  await expect(withdrawal).toHaveCount(0)
  await expect(entries).toHaveCount(1)
  await expect(entries.getByRole('checkbox')).not.toBeChecked()
  // Keeps digits and the point only, so `￥12.50` would become `12.50`. The entry taken out of the
  // choice is the one that remains, so its price must equal the whole income that can still be
  // withdrawn.
  const left = (await entries.locator('.price').innerText()).replace(/[^\d.]/g, '')
  await list.getByRole('button', { name: '返回' }).click()
  await expect(commission.locator('.wallet')).toHaveText(`可提现总收益 ${left} 元`)

  await page.goto(`/#/${folder}/cashoutList/cashoutList`)
  const records = frame(page, `${folder}/cashoutList/cashoutList`)
  await records.getByRole('tab', { name: '审核中' }).click()
  await expect(records.getByRole('listitem')).toHaveCount(1)
})

test('a refused account is put right, and goes back whole', async ({ page }) => {
  // Hides the outer `form`: here it is the account page.
  const form = frame(page, account)
  await page.goto(`/#/${account}`)
  await expect(form.getByText('银行卡即将到期')).toBeVisible()
  const save = page.getByRole('button', { name: '点击保存' })
  const number = form.getByLabel('身份证号码')
  await number.fill('44010419940520')
  await save.click()
  await expect(form.getByRole('alert')).toHaveText(['身份证号码不正确'])
  await number.fill('440104199405201220')
  await expect(form.getByRole('alert')).toHaveCount(0)
  // Typed in groups of four; the request must carry the number without spaces.
  await form.getByLabel('银行卡号').fill('6225 8800 0000 0001')
  // The sheet begins with the region that is there.
  await form.getByRole('button', { name: /所在地区/ }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await form.getByRole('button', { name: /有效期起始日期/ }).click()
  await page.getByRole('button', { name: '确定' }).click()
  const [request] = await Promise.all([
    page.waitForRequest((one) => one.method() === 'POST' && one.url().endsWith('/user/verified')),
    save.click(),
  ])
  // `id` wasn't typed but has to go along, and the region and the date are those the sheets opened
  // with, confirmed unchanged.
  expect(request.postDataJSON()).toMatchObject({
    id: '8301',
    cardNum: '6225880000000001',
    certBeginDate: '20170612',
    bankArea: '越秀区',
  })
  // Both storages in one string, so the card and identity numbers would be found under whatever
  // key they were kept.
  const stored = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }))
  expect(stored).not.toMatch(/6225880000000001|440104199405201220/)
})

test('with Allinpay the user proves who they are, binds a phone and signs the contract', async ({ page }) => {
  // Has to be in place before a page asks for the tenant's payment configuration; this answer
  // brings in the extra steps.
  await page.route('**/getTenantPayConfig/**', (route) =>
    route.fulfill({ json: { code: 0, data: 'tonglian-business', msg: '' } }),
  )
  const realName = frame(page, `${folder}/authentication/authentication`)
  const payout = frame(page, account)
  const signing = frame(page, `${folder}/authentication/tonglianSignContract`)
  const confirming = frame(page, `${folder}/authentication/tonglianSignConfirm`)

  await page.goto(`/#/${folder}/authentication/authentication`)
  await realName.getByLabel('身份证号码').fill('440104199405201220')
  await realName.getByLabel('真实姓名').fill(' ')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(realName.getByRole('alert')).toHaveText('真实姓名不能为空')
  await realName.getByLabel('真实姓名').fill('陈满')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(realName).toHaveCount(0)

  // Turning back from the signing page leads to the account, which shows the proved name.
  await page.goto(`/#/${account}`)
  await signing.getByRole('button', { name: '返回' }).click()
  await expect(payout.getByLabel('真实姓名')).toHaveValue('陈满')
  await expect(payout.getByLabel('真实姓名')).not.toBeEditable()
  await page.getByRole('button', { name: '点击保存' }).click()
  // Nothing can be saved any more: there is another way to what was left.
  await signing.getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('button', { name: '点击保存' })).toHaveCount(0)
  await payout.getByRole('button', { name: '前往签约' }).click()

  await signing.getByLabel('手机号码').fill('13800138000')
  await signing.getByRole('button', { name: '发送验证码' }).click()
  // While the countdown runs the button is named by the seconds left, such as `58s`, and pressing
  // it only brings a message.
  await signing.getByRole('button', { name: /^\d\ds$/ }).click()
  await expect(page.getByText('倒计时结束后再发送')).toBeVisible()
  await signing.getByLabel('验证码', { exact: true }).fill('12a4')
  await page.getByRole('button', { name: '提交,前往签约' }).click()
  await expect(signing.getByRole('alert')).toHaveText('验证码只能为数字')
  await signing.getByLabel('验证码', { exact: true }).fill('1234')
  await page.getByRole('button', { name: '提交,前往签约' }).click()

  // The contract's whole address arrives, and an unsigned one is asked about.
  const web = frame(page, 'shopPackage/pages/public/webview/webview')
  // The address has an `&` of its own. Passed on unescaped it would be cut there, and `lang` would
  // be lost.
  await expect(web.locator('iframe')).toHaveAttribute('src', /\?member=\d+&lang=zh-CN$/)
  await web.getByRole('button', { name: '返回' }).click()
  // Claiming to have signed isn't believed before the contract in the frame has been signed.
  await confirming.getByRole('button', { name: '我已签约完成' }).click()
  await expect(page.getByText('请前往签约')).toBeVisible()
  await confirming.getByRole('button', { name: '前往签约' }).click()
  await web.frameLocator('iframe').getByRole('button', { name: '同意并签署' }).click()
  await expect(web.frameLocator('iframe').getByText('签约完成')).toBeVisible()
  await web.getByRole('button', { name: '返回' }).click()
  await expect(payout).toBeVisible()
  await expect(page.getByRole('button', { name: '点击保存' })).toHaveCount(0)
})
