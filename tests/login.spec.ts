/*
 * Follows the ways to sign in, by code, password or e-mail address, and checks where the user
 * lands and as whom they then buy. Most tests begin on a page that needs an account, are led to
 * the login page and expect to return to the address they came from. Others delay, drop or falsify
 * a single answer around the sign-in, to see that an enterprise's buyer or an existing account is
 * not mistaken for something else.
 */
import type { Page, Route } from '@playwright/test'
import { firm, firmPhone } from '../sandbox/tenant/firm.ts'
import { goods } from '../sandbox/tenant/goods.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import { expect, frame, test } from './kit.ts'

const goodsPage = 'shopPackage/pages/goods/goods-detail/index'
const loginPage = 'shopPackage/pages/login/index'
/** A page whose query a second decoding would tear apart. */
const address = `/#/${goodsPage}?id=${goods[0]!.id}&from=a%26b%3D%2525`

const favourite = (page: Page) => frame(page, goodsPage).getByRole('button', { name: '收藏' })
/**
 * An exact match is needed, as 账号密码登录 and 验证码登录 contain the same word.
 */
const enter = (page: Page) => page.getByRole('button', { name: '登录', exact: true }).tap()

test('a guest signs in by code, corrects it, and is back where they were', async ({ page }) => {
  await page.goto(address)
  await favourite(page).tap()
  const login = frame(page, loginPage)
  // The number is too short and the box unticked. The sign-in asks for the agreement first, and
  // the number is objected to when a code is requested.
  await login.getByPlaceholder('请输入手机号').fill('23456')
  await enter(page)
  await expect(page.getByText('请勾选同意 用户协议 和 隐私政策')).toBeVisible()
  await login.getByRole('checkbox').check()
  await login.getByRole('button', { name: '发送验证码' }).tap()
  await expect(page.getByText('请输入正确的手机号码')).toBeVisible()

  await login.getByPlaceholder('请输入手机号').fill('13900139000')
  await login.getByRole('button', { name: '发送验证码' }).tap()
  // Matches 50s to 59s, so the count must have started only seconds ago.
  await expect(login.getByRole('button', { name: /^5\ds$/ })).toBeDisabled()
  // The code goes on counting behind the password.
  await login.getByRole('button', { name: '账号密码登录' }).tap()
  await login.getByRole('button', { name: '验证码登录' }).tap()
  await expect(login.getByRole('button', { name: /^5\ds$/ })).toBeDisabled()

  await login.getByPlaceholder('请输入验证码').fill('000000')
  await enter(page)
  await expect(page.getByRole('alertdialog')).toContainText('验证码错误')
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  // A wrong code must leave no user behind in the storage.
  expect(await page.evaluate(() => localStorage.getItem('user_info'))).toBeNull()
  await login.getByPlaceholder('请输入验证码').fill('123456')
  await enter(page)
  await expect(frame(page, goodsPage)).toBeVisible()
  await expect(page).toHaveURL(address)
  await favourite(page).tap()
  await expect(page.getByText('收藏成功')).toBeVisible()
})

test('a session that has expired is renewed with a password, for a number abroad too', async ({ page }) => {
  // Plants a user with a worthless session before the app starts, so the app takes them for signed
  // in until the server refuses. The script would run again on a full load and overwrite the
  // renewed session.
  await page.addInitScript((user) => {
    localStorage.setItem('third_session', '"long gone"')
    localStorage.setItem('user_info', JSON.stringify(user))
  }, newUser('852-51234567'))
  await page.goto(address)
  await favourite(page).tap()
  const login = frame(page, loginPage)
  await login.getByRole('button', { name: '中国大陆 +86' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '中國香港' }).tap()
  await login.getByRole('button', { name: '账号密码登录' }).tap()
  // Only what follows the `#` is sent as the phone number, and the area code chosen in the dialog
  // travels in a field of its own, as the request checked below shows.
  await login.getByPlaceholder('请输入手机号').fill('公司#51234567')
  await login.getByPlaceholder('请输入密码').fill('123456')
  await login.getByRole('checkbox').check()
  const sent = page.waitForRequest('**/login/password')
  await enter(page)
  expect((await sent).postDataJSON()).toEqual({ phone: '51234567', areaCode: '852', password: '123456' })
  await expect(page).toHaveURL(address)
})

test('an e-mail address signs in where the tenant allows it, however late it says so', async ({ page }) => {
  let speak = () => {}
  const spoken = new Promise<void>((resolve) => (speak = resolve))
  // Holds back the tenant's settings until `speak` is called, so the login page first has to
  // manage without them.
  await page.route('**/sysconfig/obj?key=mall.user', async (call) => {
    await spoken
    await call.fulfill({ json: { code: 0, data: { allowEmailAccount: true, loginTypes: ['password'] } } })
  })
  await page.goto(`/#/${loginPage}`)
  const login = frame(page, loginPage)
  await expect(login.getByPlaceholder('请输入验证码')).toBeVisible()
  // Before the settings arrive the form asks for a code and offers no e-mail. The answer must
  // change a page that is already standing.
  await expect(login.getByRole('button', { name: '邮箱' })).toHaveCount(0)
  speak()
  // The settings name `password` as the only login type, and the e-mail form opens with it. The
  // code remains available through its own button.
  await login.getByRole('button', { name: '邮箱' }).tap()
  await expect(login.getByPlaceholder('请输入密码')).toBeVisible()

  await login.getByRole('button', { name: '验证码登录' }).tap()
  await login.getByPlaceholder('请填写收件邮箱').fill('xiaoman@example.com')
  await login.getByRole('button', { name: '发送验证码' }).tap()
  await expect(page.getByText('验证码发送成功')).toBeVisible()
  await login.getByPlaceholder('请输入验证码').fill('123456')
  await login.getByRole('checkbox').check()
  await enter(page)
  await expect(frame(page, 'shopPackage/pages/user/user-info/index')).toBeVisible()
})

// In the first row there is no `code`, so the call is aborted, and only once: a second call
// reaches the server. In the second, `code` is 1 and `times` is undefined, so each call is told
// that the enterprise is closed.
for (const [who, code, times, next] of [
  ['an enterprise’s buyer stays one though an answer gets lost', undefined, 1, '请选择下单账号'],
  ['whose enterprise was closed still buys for themselves', 1, undefined, '是否以个人身份下单'],
] as const)
  test(`${who} as they sign in`, async ({ page }) => {
    await page.goto(address)
    await favourite(page).tap()
    const login = frame(page, loginPage)
    await login.getByPlaceholder('请输入手机号').fill(firmPhone)
    await login.getByPlaceholder('请输入验证码').fill('123456')
    await login.getByRole('checkbox').check()
    const answer = (call: Route) =>
      code ? call.fulfill({ json: { code, msg: '企业已停用' } }) : call.abort()
    // Set just before the sign-in, so that the limited failure is spent on the call that the
    // sign-in sets off.
    await page.route('**/enterprise/info', answer, { times })
    await enter(page)
    await frame(page, goodsPage).getByRole('button', { name: '提交订单' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
    // The choice of account and the question about a personal order may have different roles, so
    // either is accepted and the expected text decides.
    const question = page.getByRole('dialog').or(page.getByRole('alertdialog')).filter({ hasText: next })
    await expect(question).toBeVisible()
    // With the lost answer, being offered the choice of account is proof enough. Only the closed
    // enterprise goes on to confirm the personal order.
    if (!code) return
    await question.getByRole('button', { name: '确定' }).tap()
    await expect(frame(page, 'shopPackage/pages/order/order-confirm/index')).toBeVisible()
  })

test('an order that waited for the sign-in is the enterprise’s, though an answer gets lost', async ({
  page,
}) => {
  const { id: spuId, shopId, skus } = goods[0]!
  const line = {
    spuId,
    skuId: skus[0]!.id,
    salesPrice: skus[0]!.salesPrice,
    quantity: 1,
    shopInfo: { id: shopId },
  }
  // Puts the order line into the tab's storage before the app starts, as though the user had come
  // from a goods page. The guest is then sent to sign in with the order waiting.
  await page.addInitScript(
    (lines) => sessionStorage.setItem('tab.param-orderConfirm', lines),
    JSON.stringify([line]),
  )
  const order = 'shopPackage/pages/order/order-confirm/index'
  await page.goto(`/#/${order}`)
  const login = frame(page, loginPage)
  await login.getByPlaceholder('请输入手机号').fill(firmPhone)
  await login.getByPlaceholder('请输入验证码').fill('123456')
  await login.getByRole('checkbox').check()
  // Only the first request for the enterprise is lost, so a later one can still supply it before
  // the order is placed.
  await page.route('**/enterprise/info', (call) => call.abort(), { times: 1 })
  await enter(page)
  await frame(page, order).getByRole('radio', { name: '上门自提' }).tap()
  const placing = page.waitForRequest('**/orderinfo/new')
  await frame(page, order).getByRole('button', { name: '提交订单' }).tap()
  // `toMatchObject` looks at the enterprise alone and lets the order's other fields be what they
  // are.
  expect((await placing).postDataJSON()).toMatchObject({ enterpriseId: firm.id })
})

test('a busy server makes nobody register who has an account', async ({ page }) => {
  const route = 'shopPackage/pages/login/pellow-loginComponent/pellow-login'
  await page.goto(`/#/${route}`)
  const login = frame(page, route)
  await login.getByPlaceholder('请输入手机号码').fill('13800138000')
  await login.getByPlaceholder('请输入短信验证码').fill('123456')
  await login.getByRole('checkbox').check()
  // Only the first check of the account is refused. The busy message must appear instead of a
  // registration, and the second tap, with the form unchanged, has to sign the user in.
  await page.route(
    '**/userinfo/checkUser?*',
    (call) => call.fulfill({ json: { code: 1, msg: '系统繁忙' } }),
    {
      times: 1,
    },
  )
  await login.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await login.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
})
