/*
 * Covers how users get an account and get back into one: registering with an invitation, by phone
 * or by e-mail, setting a password anew, and binding a shop by its code. The tests fill the real
 * forms and watch the requests through sentTo, which has to be called before the action that it
 * records. What the app has kept about the user is read with storedUser.
 */
import type { Page } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import { shops } from '../sandbox/tenant/shops.ts'
import { expect, frame, test } from './kit.ts'

const home = 'pages/index/index'
const login = 'shopPackage/pages/login/index'
const register = 'shopPackage/pages/login/register'
const face = 'shopPackage/pages/user/user-perfect-avatar-name/index'

/**
 * Held in memory, so the upload needs no file on disk.
 */
const picture = {
  name: 'face.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
}

/** The bodies that are sent to a road of the server from now on. */
function sentTo(page: Page, road: string, method = 'POST') {
  // Returned while still empty and filled by the listener later, so callers read it only after the
  // page has shown the outcome.
  const bodies: unknown[] = []
  page.on('request', (request) => {
    // Compares the path alone, so a query doesn't matter. A GET has no body and adds null, which
    // still counts as one request.
    if (request.method() === method && new URL(request.url()).pathname === road)
      bodies.push(request.postDataJSON())
  })
  return bodies
}

/**
 * Gives an empty object when nobody is stored, so a missing user shows up as undefined fields and
 * not as an error.
 */
const storedUser = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('user_info') ?? '{}') as Record<string, unknown>)

test('an invited friend registers, and is signed in with a face and a name', async ({ page }) => {
  // An older code is in the storage before the app starts; the one in the address must win over
  // it.
  await page.addInitScript(() => localStorage.setItem('sharer_user_code', '"OLDER"'))
  await page.goto(`/#/${register}?register=1&hidetab=1&sharer_user_code=U138000`)
  const form = frame(page, register)
  await expect(form.getByLabel('邀请码')).toHaveValue('U138000')

  const codes = sentTo(page, '/mallapi/phone/code', 'GET')
  await form.getByPlaceholder('请输入手机号').fill('13900139001')
  await form.getByRole('button', { name: '发送验证码' }).dblclick()
  // Matches 50s to 59s, the start of the countdown that keeps the button disabled.
  await expect(form.getByRole('button', { name: /^5\ds$/ })).toBeDisabled()
  // The double click must have asked for only one code.
  expect(codes).toHaveLength(1)

  const registered = sentTo(page, '/mallapi/register')
  const submit = form.getByRole('button', { name: '注册' })
  await form.getByPlaceholder('请输入验证码').fill('123456')
  await form.getByPlaceholder('请输入密码').fill('open-sesame')
  // One letter short, so that the two passwords differ.
  await form.getByPlaceholder('确认密码').fill('open-sesam')
  await submit.tap()
  await expect(page.getByText('两次密码不一致')).toBeVisible()
  await form.getByPlaceholder('确认密码').fill('open-sesame')
  await submit.dblclick()
  await expect(page.getByText('恭喜您注册成功')).toBeVisible()
  // The list has been filling since before the mismatch, so a single entry shows that the wrong
  // pair was never sent and that the double click registered once.
  expect(registered).toEqual([
    { sharerUserCode: 'U138000', phone: '13900139001', code: '123456', password: 'open-sesame' },
  ])
  await page.getByRole('button', { name: '取消' }).tap()

  const profile = frame(page, face)
  await expect(profile).toBeVisible()
  // Kept to show later that the update changes the same user and doesn't make another.
  const before = await storedUser(page)
  // The wait for the file chooser has to start together with the tap, or the event could pass
  // unheard.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    profile.getByRole('button', { name: '更换头像' }).tap(),
  ])
  await chooser.setFiles(picture)
  await expect(profile.locator('img[src*="/sandbox/file/"]')).toBeVisible()

  // Recording starts before the blank name is tried, so the one PUT at the end also proves that
  // three spaces were stopped in the page.
  const updates = sentTo(page, '/mallapi/userinfo', 'PUT')
  const update = profile.getByRole('button', { name: '提交更新' })
  await profile.getByLabel('昵称').fill('   ')
  await update.tap()
  await expect(page.getByText('请完善信息')).toBeVisible()
  await profile.getByLabel('昵称').fill('小棉')
  await update.dblclick()
  await expect(frame(page, home)).toBeVisible()
  expect(updates).toHaveLength(1)
  const { nickName, headimgUrl, id } = await storedUser(page)
  expect({ nickName, id }).toEqual({ nickName: '小棉', id: before.id })
  expect(headimgUrl).toContain('/sandbox/file/')
})

// Each row gives the way, the hint of the account field, the account, and the path that the
// registration is posted to: by e-mail that is the login path.
for (const [way, hint, account, road] of [
  ['phone', '请输入手机号', '13900139002', '/mallapi/register'],
  ['e-mail', '邮箱地址', 'xiaomian@example.com', '/mallapi/login'],
] as const)
  test(`a friend registers by ${way} for a gift, and for whoever has shown them goods before`, async ({
    page,
  }) => {
    const goods = 'shopPackage/pages/goods/goods-detail/index'
    const cards = 'assetPackage/pages/rechargeCardList/rechargeCardList'
    // E-mail accounts have to be allowed by the configuration, so its answer is replaced for both
    // ways.
    await page.route('**/sysconfig/obj?key=mall.user', (call) =>
      call.fulfill({ json: { code: 0, data: { allowEmailAccount: true } } }),
    )
    // The sharer's code appears only in this address, not in the gift's below.
    await page.goto(`/#/${goods}?id=${id('goods', 2)}&sharer_user_code=U138000`)
    await expect(frame(page, goods)).toContainText('￥')
    await page.goto(`/#/${home}`)
    // Restarts the app, so the code must have been kept somewhere that outlives the page.
    await page.reload()
    await page.goto(`/#/${cards}?pagetype=2&typeidx=2&give_card_id=${id('other', 990)}`)
    await frame(page, login).getByRole('button', { name: '注册' }).tap()

    const registered = sentTo(page, road)
    const form = frame(page, register)
    if (way === 'e-mail') await form.getByRole('button', { name: '邮箱地址' }).tap()
    await form.getByPlaceholder(hint).fill(account)
    await form.getByPlaceholder('请输入验证码').fill('123456')
    await form.getByPlaceholder('请输入密码').fill('open-sesame')
    await form.getByPlaceholder('确认密码').fill('open-sesame')
    await form.getByRole('button', { name: '注册' }).tap()
    // Only the registration by phone asks for a confirmation before the gift is shown.
    if (way === 'phone') await page.getByRole('button', { name: '确定' }).tap()
    await page.getByRole('button', { name: '领取' }).tap()
    await expect(page.getByText('领取成功')).toBeVisible()
    // An array here must also match in length, so this means exactly one registration, credited to
    // the sharer of the goods.
    expect(registered).toMatchObject([{ sharerUserCode: 'U138000' }])
  })

test('a forgotten password is set anew, and then signs in', async ({ page }) => {
  await page.goto(`/#/${register}?type=reset`)
  const form = frame(page, register)
  await form.getByPlaceholder('请输入手机号').fill('13800138000')
  // A wrong code comes first: it must be refused and leave the form usable, so that only the code
  // needs filling in again.
  await form.getByPlaceholder('请输入验证码').fill('000000')
  await form.getByPlaceholder('请输入密码').fill('new-secret')
  await form.getByPlaceholder('确认密码').fill('new-secret')
  const submit = form.getByRole('button', { name: '重置', exact: true })
  await submit.tap()
  await expect(page.getByText('验证码错误')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).tap()
  await form.getByPlaceholder('请输入验证码').fill('123456')
  await submit.tap()
  await expect(page.getByText('恭喜您重置成功')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).tap()

  const panel = frame(page, login)
  await panel.getByText('账号密码登录').tap()
  await panel.getByPlaceholder('请输入手机号').fill('13800138000')
  await panel.getByRole('checkbox').tap()
  const signIn = panel.getByRole('button', { name: '登录', exact: true })
  // The old password must fail now; otherwise the new one working would not show that it has
  // replaced it.
  await panel.getByPlaceholder('请输入密码').fill('123456')
  await signIn.tap()
  await expect(page.getByText('账号或密码错误')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).tap()
  await panel.getByPlaceholder('请输入密码').fill('new-secret')
  await signIn.tap()
  await expect(frame(page, home)).toBeVisible()
  expect((await storedUser(page)).phone).toBe('13800138000')
})

test.describe('in a client of one shop', () => {
  test.use({ profile: 'shop', signedIn: true })

  test("a shop's invitation code makes it the user's", async ({ page }) => {
    // The code and the expected name come from the same shop, so the home bar shows that the code
    // led to the right one.
    const shop = shops[2]!
    await page.goto(`/#/shopPackage/pages/login/bindShopErr`)
    const binding = frame(page, 'shopPackage/pages/login/bindShopErr')
    await binding.getByRole('textbox').fill(shop.shopCode)
    await binding.getByRole('button', { name: '确定' }).tap()
    await expect(frame(page, home).locator('.home-bar')).toHaveText(shop.name)
  })
})
