/*
 * Walks a signed-in user through the profile, the settings, leaving and the address book in a
 * browser, finding things by role, label and text. Each test starts with a page load and goes on
 * from the state that its former steps left, so their order counts. In between, routes refuse,
 * hold back or lose single answers, to see that the pages still come to show what the server has.
 * The last test puts methods of its own on a page below the address list and reads what they were
 * told.
 */
import type { Page } from '@playwright/test'
import { demoAddresses, newUser } from '../sandbox/tenant/users.ts'
import { amend, answerFor, expect, frame, holdBack, test } from './kit.ts'

const home = 'pages/index/index'
const user = 'shopPackage/pages/user'
const setting = `${user}/setting/index`
const profile = `${user}/user-info/index`
const addresses = `${user}/user-address/list/index`
const addressForm = `${user}/user-address/form/index`

const picture = {
  name: 'face.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
}

test.use({
  signedIn: true,
  permissions: ['geolocation'],
  geolocation: { latitude: 23.129, longitude: 113.27 },
})

/**
 * Puts the page on top of those already open, by the app's own `push`. Route and query go in as an
 * argument, since the function runs in the browser and can't see the test's variables.
 */
const open = (page: Page, route: string, query?: Record<string, unknown>) =>
  page.evaluate(
    ([route, query]) =>
      (window as never as { halvenne: { push: Function } }).halvenne.push(`/${route}`, query),
    [route, query] as const,
  )

/** The server does it, and nobody hears of that. */
const loseAnswer = (page: Page, url: string | RegExp) =>
  page.route(url, (route) => route.fetch().then(() => route.abort()), { times: 1 })

async function choosePlace(page: Page, name: string) {
  const map = page.getByRole('dialog', { name: '选择位置' })
  await map.getByRole('button', { name }).first().click()
  await map.getByRole('button', { name: '确定' }).click()
}

test('home and settings follow the name, face and language that a user chooses', async ({ page }) => {
  await page.goto(`/#/${home}`)
  await expect(frame(page, home).getByText('更多').first()).toBeVisible()
  await open(page, setting)
  const settings = frame(page, setting)
  await settings.getByRole('button', { name: '基础信息' }).click()

  const form = frame(page, profile)
  await form.getByLabel('昵称').fill('小满')
  // A refusal that comes as a success leaves the face as it was.
  await page.route(
    '**/mallapi/file/upload',
    (route) => route.fulfill({ json: { code: 1, msg: '图片太大' } }),
    {
      times: 1,
    },
  )
  // The refusal is good for one request, so the first round meets it and the second reaches the
  // server. Both use the same form: a refused picture mustn't keep the user from choosing again.
  for (const outcome of ['refused', 'taken']) {
    const chooser = page.waitForEvent('filechooser')
    await form.getByRole('button', { name: '点击设置头像' }).click()
    await (await chooser).setFiles(picture)
    if (outcome === 'refused') {
      await expect(page.getByText('图片太大')).toBeVisible()
      await page.getByRole('button', { name: '确认', exact: true }).click()
      await expect(form.locator('img[src*="avatar"]')).toBeVisible()
    }
  }
  await expect(form.locator('img[src*="/sandbox/file/"]')).toBeVisible()

  // A second click mustn't close more than the form: the next step needs the settings still to be
  // there.
  await form.getByRole('button', { name: '确认修改' }).dblclick()

  await settings.getByRole('button', { name: '语言设置' }).click()
  await page.getByRole('menuitem', { name: 'English' }).click()
  await expect(settings.getByText('Account settings')).toBeVisible()
  // Awaited from before the way back, or the request could pass unseen. Its header shows that the
  // content is asked for in the new language, not just the labels changed.
  const reloaded = page.waitForRequest(/pagedevise\/diy\?pageType=DIY_INDEX/)
  await settings.getByText('Back').click()
  expect((await reloaded).headers()['accept-language']).toBe('en')
  await expect(frame(page, home).getByText('More').first()).toBeVisible()
  await expect(
    frame(page, home)
      .getByText(/^Save \d/)
      .first(),
  ).toBeVisible()

  await open(page, profile)
  await expect(form.getByLabel('Nickname')).toHaveValue('小满')
})

test('a user leaves for good, with a code to the number that they have just changed to', async ({ page }) => {
  await page.goto(`/#/${profile}`)
  const form = frame(page, profile)
  await form.getByLabel('昵称').fill('小满')
  await form.getByRole('button', { name: '手机号' }).click()
  const number = form.getByRole('dialog', { name: '修改手机号' })
  await number.getByLabel('新号码').fill('13800138000')
  await number.getByRole('button', { name: '发送验证码' }).click()
  await expect(page.getByText('输入号码与当前绑定号码相同')).toBeVisible()
  await number.getByLabel('新号码').fill('13900139002')
  await number.getByRole('button', { name: '发送验证码' }).click()
  await expect(number.getByText('秒后可重发')).toBeVisible()
  await number.getByLabel('验证码').fill('1234')
  // Only the answer gets lost: the number is bound, and can't be bound a second time.
  await loseAnswer(page, '**/userinfo/phone')
  await number.getByRole('button', { name: '提交' }).click()
  await expect(form.getByRole('button', { name: '手机号' })).toContainText('13900139002')
  // The name was typed but not saved; binding the number mustn't reset the rest of the form.
  await expect(form.getByLabel('昵称')).toHaveValue('小满')

  await form.getByRole('button', { name: '注销账号' }).click()
  const reasons = frame(page, `${user}/user-logout/logout-details/logout-details`)
  // Presses 下一步 and waits for the order query that this press sets off, then for the word. The
  // wait is set up before the click, and `last` picks the newest status should an older one still
  // be on the page.
  const next = async (text: string) => {
    // The former word may be the same, and still stand.
    const answered = page.waitForResponse('**/virtualOrder/page?*')
    await reasons.getByRole('button', { name: '下一步' }).click()
    await answered
    await expect(page.getByRole('status').filter({ hasText: text }).last()).toBeVisible()
  }
  // What is in the account would be gone with it.
  await next('你还有余额未清空，请先清空余额')
  // 0.5 gets past the check that stopped the user above, yet isn't forgotten: the closing question
  // names it as ￥0.50.
  await amend<{ current: number }>(page, '**/yue/summary?*', (balance) => (balance.current = 0.5))
  await next('请输入注销原因')
  await reasons.getByPlaceholder('请输入原因').fill('搬家了')
  await next('注销时您的账号内不能有进行中的订单')
  await amend<{ records: unknown[] }>(page, '**/orderinfo/page?*', (orders) => (orders.records = []))
  // A visit that is paid for is an order, too.
  await next('注销时您的账号内不能有进行中的订单')
  await amend<{ records: unknown[] }>(page, '**/virtualOrder/page?*', (orders) => (orders.records = []))
  // A card that was given away, and whose link nobody has got.
  await page.evaluate(() => {
    const { id } = JSON.parse(localStorage.getItem('user_info')!) as { id: string }
    const value = { at: Date.now(), until: Date.now() + 86_400_000, data: { name: '五次卡' } }
    localStorage.setItem(`ledger.${id}.givenRechargeCards.1`, JSON.stringify(value))
  })
  const holds = (address: RegExp, data: object) =>
    page.route(address, (call) => call.fulfill({ json: { code: 0, data } }))
  await holds(/userinfolevel\/record(\?|$)/, { levelName: '金卡会员', status: 1 })
  // Status 4 keeps this one out of the question: the pattern below wants a line break right after
  // 陶艺开放日, where a second name on that line would stand.
  const ended = { activityName: '去年的灯会', amount: 20, activityStatus: 4 }
  await holds(/amActivityManage\/page/, {
    records: [{ activityName: '陶艺开放日', amount: 99, activityStatus: 2 }, ended],
  })
  // What the server doesn't tell of may be there.
  await page.route('**/rechargecard/user/page?*', (call) => call.abort(), { times: 1 })
  await next('网络繁忙')
  // The failed call was good for one time, so this press gets through. It doesn't use `next`,
  // because a question comes instead of a status.
  await reasons.getByRole('button', { name: '下一步' }).click()
  const question = page
    .getByRole('alertdialog')
    .filter({ hasText: /账号里还有.*余额 ￥0\.50.*收益.*金卡会员\n.*名额：陶艺开放日\n.*还没有送达/s })
  await question.getByRole('button', { name: '确定' }).click()

  const last = frame(page, `${user}/user-logout/logout-yes/logout-yes`)
  const sent = page.waitForRequest(/mallapi\/phone\/code/)
  await last.getByRole('button', { name: '获取验证码' }).click()
  expect(new URL((await sent).url()).searchParams.get('phone')).toBe('13900139002')
  await last.getByRole('button', { name: /^\d\ds$/ }).click()
  await expect(page.getByText('验证码发送中')).toBeVisible()
  await last.getByLabel('验证码').fill('1234')
  // The account is gone though nobody has said so, and takes what the phone knows along.
  await loseAnswer(page, '**/userinfo/cancel')
  await last.getByRole('button', { name: '确定注销' }).click()
  await page.getByRole('alertdialog').getByRole('button').last().click()
  await expect(page.getByText('注销成功', { exact: true })).toBeVisible()
  await expect(frame(page, home)).toBeVisible()
  // Key and value are joined to one string, as `key,value`, so the pattern finds a trace in
  // either. 1390013 is how the new number begins, so the full number is found by it.
  const kept = await page.evaluate(() => Object.entries(localStorage).map((entry) => entry.join()))
  expect(kept.filter((entry) => /user_info|third_session|陈小满|1390013/.test(entry))).toEqual([])
})

test('addresses are added, changed, made the default and deleted', async ({ page }) => {
  await page.goto(`/#/${addresses}`)
  const list = frame(page, addresses)
  await list.getByRole('button', { name: '新增地址' }).click()
  const form = frame(page, addressForm)
  const save = form.getByRole('button', { name: '保存' })
  await form.getByLabel('收货人').fill('林木棉')
  await form.getByLabel('手机号').fill('12800138000')
  await save.click()
  await expect(page.getByText('请输入正确的手机号码')).toBeVisible()
  await form.getByRole('button', { name: '中国大陆' }).click()
  await page.getByRole('button', { name: '中國香港' }).click()
  await form.getByLabel('手机号').fill('51234567')
  await save.click()
  await expect(page.getByText('请选择所在地区')).toBeVisible()

  const pick = form.getByRole('button', { name: '详细地址' })
  await pick.click()
  await choosePlace(page, '上下九步行街')
  await expect(pick).toContainText('上下九步行街')
  // Without an answer to where that is, the former place stays whole.
  await pick.click()
  const map = page.getByRole('dialog', { name: '选择位置' })
  await expect(map.getByRole('button', { name: '广州塔' })).toBeVisible()
  // A place that was found can be confirmed once its surroundings are there: the list still shows the former ones.
  const arrive = await holdBack(page, '**/map-service/geocoder?location=*')
  await map.getByRole('searchbox').fill('广州塔')
  await map.getByRole('searchbox').press('Enter')
  const confirm = map.getByRole('button', { name: '确定' })
  await expect(confirm).toBeDisabled()
  arrive()
  await expect(confirm).toBeEnabled()
  // Set only now, as the same service has just delivered the surroundings that enable the button.
  // From here it fails until `restore`, so the pick of 广州塔 can't be resolved.
  const restore = await answerFor(page, '**/map-service/geocoder?*', (route) =>
    route.fulfill({ json: { status: 120 } }),
  )
  await choosePlace(page, '广州塔')
  await expect(page.getByText('解析地址失败')).toBeVisible()
  restore()
  // This has the `--` that also joins street and door in `detailInfo`. The form must later show `3
  // 栋--1807` whole again, so only the first `--` may part the two.
  await form.getByLabel('门牌号').fill('3 栋--1806')

  const sent = page.waitForRequest(
    (request) => request.method() === 'POST' && /useraddress/.test(request.url()),
  )
  await save.dblclick()
  // Street, district and coordinates are still those of 上下九步行街: nothing of 广州塔 has slipped in with
  // the failed lookup.
  expect((await sent).postDataJSON()).toEqual({
    userName: '林木棉',
    telNum: '51234567',
    callingCode: '852',
    provinceName: '广东省',
    cityName: '广州市',
    countyName: '荔湾区',
    areaCodes: ['440000', '440100', '440103'],
    longLatitude: '113.24824,23.11565',
    detailInfo: '上下九步行街--3 栋--1806',
    isDefault: '0',
  })

  const card = list.getByRole('listitem').filter({ hasText: '林木棉' })
  // The double click has added one address, not two: two are left once it's deleted at the end.
  await expect(list.getByRole('listitem')).toHaveCount(3)
  await page.route(
    '**/mallapi/useraddress',
    (route) => route.fulfill({ json: { code: 1, msg: '稍后再试' } }),
    {
      times: 1,
    },
  )
  await card.getByRole('radio').click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(card.getByRole('radio')).not.toBeChecked()
  /** Another phone corrects the address, which this one still shows as it was. */
  async function correctElsewhere(change: object) {
    // `page.request` isn't caught by `page.route`, and the app adds nothing to it, so the session
    // header has to be given here.
    const headers = { 'third-session': 'demo' }
    const reply = await page.request.get('/mallapi/useraddress/page', { headers })
    const { data } = (await reply.json()) as { data: { records: { userName: string }[] } }
    // Looks the address up by its former name, so this must run before the new name is saved. All
    // its fields are sent back, with the change laid over them.
    const known = data.records.find(({ userName }) => userName === '林木棉')
    await page.request.post('/mallapi/useraddress', { headers, data: { ...known, ...change } })
  }
  await correctElsewhere({ detailInfo: '上下九步行街--3 栋--1807' })
  await card.getByRole('radio').click()
  await expect(card.getByRole('radio')).toBeChecked()
  await expect(card).toContainText('3 栋 1807')
  await expect(list.getByRole('radio', { checked: true })).toHaveCount(1)

  await card.getByRole('button', { name: '编辑' }).click()
  await expect(form.getByLabel('门牌号')).toHaveValue('3 栋--1807')
  await form.getByLabel('收货人').fill('林木木')
  // The open form was filled before this change. Just the name is edited in it, so saving must
  // leave 61234567 in place, as a later look at the list checks.
  await correctElsewhere({ telNum: '61234567' })
  // What has been saved is there before a slow server lists it: another change begins with it.
  let answerList = () => {}
  await page.route(
    '**/mallapi/useraddress',
    async (route) => {
      // The hold is put up while the save is stopped here, before it goes on to the server. So the
      // list that is read after the save is sure to wait.
      answerList = await holdBack(page, '**/mallapi/useraddress/page*')
      await route.fallback()
    },
    { times: 1 },
  )
  await save.click()
  const changed = list.getByRole('listitem').filter({ hasText: '林木木' })
  await changed.getByRole('button', { name: '编辑' }).click()
  await expect(form.getByLabel('收货人')).toHaveValue('林木木')
  answerList()
  await page.goBack()
  await expect(changed).toContainText('61234567')
  await expect(changed).toContainText('广东省广州市荔湾区上下九步行街 3 栋 1807')
  // What is gone is seen to be, also when nobody has said so.
  await loseAnswer(page, /useraddress\/\d+$/)
  await changed.getByRole('button', { name: '删除' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(list.getByRole('listitem')).toHaveCount(2)
})

test('a page that holds an address gets the picked one, and the changes of the one that it holds', async ({
  page,
}) => {
  await page.goto(`/#/${setting}`)
  await expect(frame(page, setting)).toBeVisible()
  // Any page will do that offers the two methods.
  await page.evaluate(() => {
    // `told` hangs on the window because `evaluate` can't hand functions over: the methods have to
    // be made inside the page, and the test reads their notes by a later call.
    const { halvenne, told } = Object.assign(window, { told: [] as unknown[] }) as never as {
      halvenne: { pageStack: () => { methods: object }[] }
      told: unknown[]
    }
    Object.assign(halvenne.pageStack()[0]!.methods, {
      setUserAddress: ({ userName }: { userName?: string }) => told.push(userName),
      orderConfirmDo: () => told.push('reckoned'),
    })
  })
  const told = () => page.evaluate(() => (window as never as { told: unknown[] }).told)
  const list = frame(page, addresses)
  // Its id has to be that of the last entry in the list, since the test edits and deletes that
  // entry as the held address.
  const held = demoAddresses(newUser('13800138000'))[1]!
  await open(page, addresses, { select: true, id: held.id })
  await list.getByRole('button', { name: '编辑' }).last().click()
  const form = frame(page, addressForm)
  await form.getByLabel('收货人').fill('陈老师')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(list.getByText('陈老师')).toBeVisible()
  // Polled, since the calls may come after the list has changed. The holder gets the address first
  // and reckons after it.
  await expect.poll(told).toEqual(['陈老师', 'reckoned'])
  await list.getByText('陈小满').click()
  await expect(list).toHaveCount(0)
  expect(await told()).toEqual(['陈老师', 'reckoned', '陈小满', 'reckoned'])

  await open(page, addresses, { select: true, id: held.id })
  await list.getByRole('button', { name: '删除' }).last().click()
  await page.getByRole('button', { name: '确定' }).click()
  // The method takes its argument apart, so it was given an object without a name, not nothing at
  // all. No 'reckoned' follows.
  await expect.poll(told).toEqual(['陈老师', 'reckoned', '陈小满', 'reckoned', undefined])
})
