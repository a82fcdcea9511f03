/*
 * Puts the app into moments where an answer arrives too late or is a bare refusal, and checks what
 * the user then sees. Late answers hang on a function that the test calls itself, so they arrive
 * only after the user has gone back, signed out or begun something else. Refusals are put in place
 * of the server's answer for one address and taken away again when a retry should succeed. All
 * tests start signed in.
 */
import type { Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { amend, answerFor, expect, frame, holdBack, test } from './kit.ts'

// Answers that come when the user is elsewhere, or is somebody else by now, and those that say no more than "no".

test.use({ signedIn: true })

const centre = 'pages/user/user-center/dragindex'
const detail = 'shopPackage/pages/goods/goods-detail/index'
const feedback = 'shopPackage/pages/feedback/feedback'
const mug = goods.find(({ name }) => name.startsWith('粗陶马克杯'))!

/**
 * Goes through the router that the app puts on `window`, so the page beneath stays in the same
 * document. If `push` returns a promise, `evaluate` waits for it.
 */
const open = (page: Page, route: string) =>
  page.evaluate(
    (url) => (window as unknown as { halvenne: { push: (url: string) => unknown } }).halvenne.push(url),
    `/${route}`,
  )

test('a change that is answered late disturbs nobody who is busy on the page beneath', async ({ page }) => {
  const meals = 'shopPackage/pages/order/order-list/takeawayOrderList'
  const visits = 'appointPackage/pages/appointList/appointList'
  // Only the first record is changed. The first round below then looks for 去付款 on that list and
  // taps it.
  await amend<{ records: { status: string }[] }>(page, '**/foodorder/page*', ({ records }) => {
    records[0]!.status = '0'
  })
  // Each row holds the page beneath, the text to tap there, and a check that the tap took effect.
  // The check runs before and after the late answer, so the same state has to survive it.
  for (const [route, begin, isBusy] of [
    [meals, '去付款', () => expect(page.getByRole('dialog').getByText('确定支付')).toBeVisible()],
    [
      visits,
      '已取消',
      () =>
        expect(frame(page, visits).getByRole('tab', { name: '已取消' })).toHaveAttribute(
          'aria-selected',
          'true',
        ),
    ],
  ] as const) {
    await page.goto(`/#/${route}`)
    const beneath = frame(page, route)
    await expect(beneath.getByText(begin).first()).toBeVisible()
    await open(page, feedback)
    const form = frame(page, feedback)
    await form.getByRole('textbox').first().fill('太慢')
    await form.getByRole('textbox').last().fill('答复太慢')
    // The hold has to be in place before the button is tapped, and so has the wait for the
    // request, which sees only requests sent after it was set up.
    const answer = await holdBack(page, /complaint/i)
    const sent = page.waitForRequest(/complaint/i)
    await form.locator('.bottom-bar button').tap()
    await sent
    await page.goBack()
    await beneath.getByText(begin).first().tap()
    await isBusy()
    // The late answer is expected to make the list beneath read its data again. The wait is
    // created before the release, since a quick response would otherwise be missed.
    const read = page.waitForResponse(/foodorder\/page|appointOrder/i)
    answer()
    await read
    // The page gets half a second to redraw from what it read. Without the pause the second check
    // could pass before any disturbance had a chance to show.
    await page.waitForTimeout(500)
    await isBusy()
  }
})

test('whoever signs in next sees no class that the former user had asked for', async ({ page }) => {
  const asked = '**/*getStudentTeamList*'
  let answer = () => {}
  const released = new Promise<void>((resolve) => (answer = resolve))
  await page.route(asked, async (route) => {
    // The server is asked at once and only its answer is kept waiting, so the response belongs to
    // the former user's session. Waiting first would send the request after the sign-out.
    const response = await route.fetch()
    await released
    await route.fulfill({ response })
  })
  const asking = page.waitForRequest(asked)
  await page.goto(`/#/${centre}`)
  await asking
  await frame(page, centre).getByRole('button', { name: '退出登录' }).tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
  const answered = page.waitForResponse(asked)
  answer()
  await answered

  await page.goto('/#/shopPackage/pages/login/index')
  const login = frame(page, 'shopPackage/pages/login/index')
  await login.getByRole('button', { name: '账号密码登录' }).tap()
  await login.getByPlaceholder('请输入手机号').fill('13700137000')
  await login.getByPlaceholder('请输入密码').fill('123456')
  await login.getByRole('checkbox').check()
  await login.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
  await page.goto(`/#/${centre}`)
  // This positive check comes first because a count of zero would also be met by a page that has
  // not been drawn yet.
  await expect(frame(page, centre)).toContainText('我的课堂')
  await expect(frame(page, centre).getByText('当前班级')).toHaveCount(0)
})

test('only goods that are gone are called so; those whose activity is over are sold as ever', async ({
  page,
}) => {
  // The refusal arrives with HTTP status 200 and says no only by `code: 1`. The returned function
  // ends it.
  const say = (msg: string) =>
    answerFor(page, '**/goodsspu/*', (route) => route.fulfill({ json: { code: 1, msg } }))
  const shown = frame(page, detail)
  const busy = await say('系统繁忙')
  await page.goto(`/#/${detail}?id=${mug.id}`)
  const message = page.getByRole('alertdialog')
  // Several calls fail, and what the first of them offers differs.
  await message.getByRole('button').first().tap()
  await expect(shown.getByText('加载失败')).toBeVisible()
  // The refusal ends before the retry, which can then load the mug's data.
  busy()
  await shown.getByRole('button', { name: '重试' }).tap()
  await expect(shown).toContainText(mug.name)

  await answerFor(page, '**/marketSpu/get*', (route) =>
    route.fulfill({ json: { code: 1, msg: '活动已结束' } }),
  )
  await page.goto(`/#/${detail}?id=${mug.id}&activityId=1`)
  // The same route has been opened twice by now, so more than one frame may match and the last one
  // is taken.
  await expect(shown.last()).toContainText(mug.name)
  await expect(message).toHaveCount(0)

  // Here the refusal is an HTTP 400 with 商品已下架, and the page must call the goods gone. The 200
  // with 系统繁忙 above led to 加载失败 and a retry instead.
  await answerFor(page, '**/goodsspu/*', (route) =>
    route.fulfill({ status: 400, json: { msg: '商品已下架' } }),
  )
  await page.reload()
  await expect(shown).toContainText('该商品不存在或已删除')
})
