/*
 * Checks what survives when time passes or the user changes: choices and typed text should wait
 * for their owner, prices should be fresh, and nothing should pass to another user. Most tests
 * fill something in, end the session in the storage while the page stays open, sign in again
 * through the login page and look at what is left. The later ones move a fake clock, hide the
 * page, or sign in from a second tab.
 */
import type { Page } from '@playwright/test'
import { foodShops, menuOf } from '../sandbox/tenant/food.ts'
import { goods } from '../sandbox/tenant/goods.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import { videos } from '../sandbox/tenant/videos.ts'
import { amend, answerFor, expect, frame, holdBack, test, turn } from './kit.ts'

// Users who come back after hours: to a session that has ended, to yesterday's prices, to a tab that is another's.

const detail = 'shopPackage/pages/goods/goods-detail/index'
const confirm = 'shopPackage/pages/order/order-confirm/index'
const feedback = 'shopPackage/pages/feedback/feedback'
const login = 'shopPackage/pages/login/index'

/**
 * Swaps the stored session for one that isn't valid, in quotes because the value is kept as JSON.
 * The page isn't reloaded, so what the user has typed is still there when a request gets refused.
 */
const endSession = (page: Page) => page.evaluate(() => localStorage.setItem('third_session', '"gone"'))

/**
 * Signs in by password on the login page that the app has opened. It doesn't wait for the result,
 * so each caller goes on with what should appear afterwards. Another phone number stands for
 * another user.
 */
async function signInAgain(page: Page, phone = '13800138000') {
  const form = frame(page, login)
  await form.getByRole('button', { name: '账号密码登录' }).tap()
  await form.getByPlaceholder('请输入手机号').fill(phone)
  await form.getByPlaceholder('请输入密码').fill('123456')
  await form.getByRole('checkbox').check()
  await form.getByRole('button', { name: '登录', exact: true }).tap()
}

test('a guest who signs in to buy finds the variant and the quantity that they had chosen', async ({
  page,
}) => {
  const { id } = goods.find(({ name }) => name.startsWith('粗陶马克杯'))!
  await page.goto(`/#/${detail}?id=${id}`)
  await page.getByRole('button', { name: '提交订单' }).tap()
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('button', { name: '雾蓝' }).tap()
  // One tap takes the quantity from 1 to 2, which the order line must show as x2 after the
  // sign-in.
  await sheet.getByLabel('增加').tap()
  await sheet.getByRole('button', { name: '确定' }).tap()
  await page.getByRole('alertdialog').getByRole('button').last().tap()
  await signInAgain(page)
  await page.getByRole('button', { name: '提交订单' }).tap()
  // The variant isn't picked a second time, so its name can only come from the choice made as a
  // guest.
  await expect(sheet.getByText('雾蓝').first()).toBeVisible()
  await sheet.getByRole('button', { name: '确定' }).tap()
  const line = frame(page, confirm).locator('.confirm-line')
  await expect(line).toContainText('雾蓝')
  await expect(line).toContainText('x2')
})

test.describe('a session that has ended overnight', () => {
  test.use({ signedIn: true })

  test('leaves checkout as the buyer had it', async ({ page }) => {
    await page.goto(`/#/${detail}?id=${goods.find(({ name }) => name.startsWith('粗陶马克杯'))!.id}`)
    await page.getByRole('button', { name: '提交订单' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
    const checkout = frame(page, confirm)
    // Way of delivery, phone and remark are each set by hand, so that a checkout built anew after
    // the sign-in would be noticed.
    await checkout.getByRole('radio', { name: '上门自提' }).tap()
    await checkout.getByLabel('联系方式').fill('13925087766')
    await checkout.getByPlaceholder('请输入备注').fill('六点来拿')

    await endSession(page)
    await page.locator('.submit-bar').getByRole('button', { name: '提交订单' }).tap()
    await signInAgain(page)
    await expect(checkout.getByRole('radio', { name: '上门自提' })).toBeChecked()
    // Begun only after the sign-in, so that a request from the first, refused attempt can't be
    // taken for this one, and before the tap, so that it isn't missed.
    const placing = page.waitForRequest('**/orderinfo/new')
    await page.locator('.submit-bar').getByRole('button', { name: '提交订单' }).tap()
    expect((await placing).postDataJSON()).toMatchObject({
      deliveryWay: '2',
      buyersPhone: '13925087766',
      userMessage: '六点来拿',
    })
  })

  test("leaves an unpaid meal to the orders, and not in the next one's place", async ({ page }) => {
    const menu = frame(page, 'shopPackage/pages/productDdetails/index')
    const order = frame(page, 'shopPackage/pages/submitOrder/index')
    const shopId = foodShops[0]!.id
    const [dish] = menuOf(shopId)[0]!.dishes
    // Puts pieces into the cart straight through the server, one request for each. The session
    // goes along in the header, so this also works while the page's own session has ended.
    const fill = (pieces: number) =>
      Promise.all(
        Array.from({ length: pieces }, () =>
          page.request.post('/mallapi/shopCart/add', {
            headers: { 'third-session': 'demo' },
            data: { shopId, skuId: dish!.skus[0]!.id, type: '1' },
          }),
        ),
      )
    const pay = page.getByRole('dialog').getByRole('button', { name: '确定支付' })
    await fill(1)
    await page.goto(`/#/shopPackage/pages/productDdetails/index?id=${shopId}`)
    await menu.getByRole('button', { name: '去结算' }).tap()
    await order.getByRole('button', { name: '立即结算' }).tap()
    // Ends the session just as the payment is asked for and answers with the code for an expired
    // login, so the first meal stays unpaid.
    const over = await answerFor(page, '**/unifiedOrder2', async (route) => {
      await endSession(page)
      await route.fulfill({ json: { code: 60001, msg: '登录已过期，请重新登录' } })
    })
    await pay.tap()
    await expect(frame(page, login)).toBeVisible()
    // Only after the login page shows, when the refusal has done its work.
    over()

    // Two pieces this time, so that the second meal can be told from the first by its quantity.
    await fill(2)
    // Not back by the way that the login page offers.
    await expect(async () => {
      // Going home in between makes every try a new visit to the menu, and the short timeout below
      // lets the next try start soon.
      await page.goto('/#/pages/index/index')
      await page.goto(`/#/shopPackage/pages/productDdetails/index?id=${shopId}`)
      await expect(frame(page, login)).toBeVisible({ timeout: 1000 })
    }).toPass()
    await signInAgain(page)
    await menu.getByRole('button', { name: '去结算' }).tap()
    await order.getByRole('button', { name: '立即结算' }).tap()
    const placing = page.waitForRequest('**/orderinfo/new')
    await pay.tap()
    // The 2 is the second meal alone; 1 would be the unpaid order again, and 3 both together.
    expect((await placing).postDataJSON()).toMatchObject({ skus: [{ quantity: 2 }] })
  })

  test('is offered anew in the cart', async ({ page }) => {
    const cart = frame(page, 'pages/shopping-cart/index')
    await page.goto('/#/pages/index/index')
    // Ended while the home page is open, so the cart first meets the dead session when it is
    // visited.
    await endSession(page)
    await page.goto('/#/pages/shopping-cart/index')
    // This is the cart's own button, which must lead to the login page and back to a cart that
    // loads.
    await cart.getByRole('button', { name: '登录', exact: true }).tap()
    await signInAgain(page)
    await expect(cart.getByRole('button', { name: '去逛逛' })).toBeVisible()
  })

  test('leaves a form to its user, and to nobody else', async ({ page }) => {
    const form = frame(page, feedback)
    // The form has several fields with this hint; the last is the one that takes the words.
    const words = form.getByPlaceholder('请输入').last()
    await page.goto(`/#/${feedback}`)
    await words.fill('杯子裂了')
    await endSession(page)
    await page.getByRole('button', { name: '提交信息' }).tap()
    await signInAgain(page)
    // The same user is back, so the words must be too.
    await expect(words).toHaveValue('杯子裂了')

    await endSession(page)
    // Shortly after a refusal another one leads nowhere.
    await expect(async () => {
      await page.getByRole('button', { name: '提交信息' }).tap()
      await expect(frame(page, login)).toBeVisible({ timeout: 1000 })
    }).toPass()
    // Now somebody else signs in on the same device, and must find the field empty.
    await signInAgain(page, '13900139000')
    await expect(words).toHaveValue('')
  })
})

test('a guest who writes a comment finds it again after the sign-in', async ({ page }) => {
  const video = 'videoPackage/pages/detail/index'
  await page.goto(`/#/${video}?id=${videos[0]!.id}`)
  await frame(page, video)
    .getByRole('button', { name: /评论\.\.\.$/ })
    .tap()
  const words = page.getByRole('dialog').getByRole('textbox')
  await words.fill('茶汤真好看')
  await page.getByRole('dialog').getByRole('button', { name: '发布' }).tap()
  await signInAgain(page)
  // The sign-in brings the words back but doesn't publish them, so the button is tapped a second
  // time below.
  await expect(words).toHaveValue('茶汤真好看')
  await page.getByRole('dialog').getByRole('button', { name: '发布' }).tap()
  await expect(frame(page, video).getByText('茶汤真好看')).toBeVisible()
})

// With no title the decoration stays as it was and only the prices change; with one, the home must
// take over both without losing the user's place.
for (const [home, title] of [
  ['an unchanged home', undefined],
  ['a home that was decorated anew', '早安'],
])
  test(`after a long absence ${home} shows the prices of now, where the user left it`, async ({ page }) => {
    // Both handlers below read this whenever an answer arrives, so turning it changes what the app
    // gets from then on.
    let isMorning = false
    await amend<{ records: { skus: { activityPrice: number }[] }[] }>(
      page,
      '**/marketSpu/page?**',
      (data) => {
        // Gives the first variant of every goods the same price, 7700 in the evening and 8800 in
        // the morning, so either price tells which answer is on the screen.
        for (const { skus } of data.records) skus[0]!.activityPrice = isMorning ? 8800 : 7700
      },
    )
    await amend<{ pageComponent: { global: { title?: string } } }>(page, '**/pagedevise/diy?**', (data) => {
      if (isMorning && title) data.pageComponent.global.title = title
    })
    const offer = (price: string) =>
      frame(page, 'pages/index/index').getByText(price, { exact: true }).first()
    const scroller = page.locator('.page-scroller:visible')
    const top = () => scroller.evaluate(({ scrollTop }) => scrollTop)

    // Has to come before the page opens, so that the app's timers run on the fake clock from the
    // start.
    await page.clock.install()
    await page.goto('/#/pages/index/index')
    await expect(offer('7700')).toBeVisible()
    // Lets the timers of the first seconds run out before the page is scrolled.
    await page.clock.runFor(5000)
    await scroller.evaluate((element) => (element.scrollTop = 1500))
    const before = await top()
    // A browser cuts scrollTop down to what the content allows, so this makes sure that the page
    // was long enough to reach 1500.
    expect(before).toBe(1500)

    isMorning = true
    await turn(page, 'hidden')
    // Jumps nine hours while the page is hidden, as when a phone lies unused overnight.
    await page.clock.fastForward('09:00:00')
    await turn(page, 'visible')
    await expect(offer('8800')).toBeVisible()
    if (title) await expect(page.locator('.home-bar')).toHaveText(title)
    // Five more seconds give a late redraw the chance to move the page before the position is
    // compared.
    await page.clock.runFor(5000)
    expect(await top()).toBe(before)
  })

test.describe('a form whose photo got lost, and that is answered on a locked phone,', () => {
  test.use({ signedIn: true })
  test('goes whole, says so to whoever comes back, and then closes', async ({ page }) => {
    await page.goto(`/#/${feedback}`)
    const form = frame(page, feedback)
    await form.getByPlaceholder('请输入').first().fill('杯子裂了')
    await form.getByPlaceholder('请输入').last().fill('见照片')

    // The photo gets lost, which nobody can overlook.
    const connect = await answerFor(page, '**/file/upload', (route) => route.abort())
    // Waiting starts before the tap, since the chooser opens at once.
    const choosing = page.waitForEvent('filechooser')
    await form.getByRole('button', { name: '添加图片' }).tap()
    // A small piece of the page itself serves as a real PNG.
    const picture = await page.screenshot({ clip: { x: 0, y: 0, width: 20, height: 20 } })
    await (await choosing).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: picture })
    await page.getByRole('alertdialog').getByRole('button', { name: '取消' }).tap()
    // From here on uploads go through, so the retry can succeed where the first try was cut off.
    connect()
    await form.getByRole('button', { name: '重新上传' }).tap()
    await expect(form.getByRole('button', { name: '查看图片' })).toBeVisible()

    const sent = page.waitForRequest('**/userComplaint')
    // Keeps the answer back until release is called, so that it can arrive while the page is
    // hidden.
    const release = await holdBack(page, '**/userComplaint')
    await form.getByRole('button', { name: '提交信息' }).tap()
    // Exactly one picture, given as a string: the photo that was lost at first goes along with the
    // form.
    expect((await sent).postDataJSON()).toMatchObject({ pictures: [expect.any(String)] })
    await turn(page, 'hidden')
    release()
    const word = page.getByText('提交成功')
    await expect(word).toBeVisible()
    // Real time, not a fake clock: the message must not use up its showing time while nobody can
    // see it.
    await page.waitForTimeout(2500)
    await turn(page, 'visible')
    // A second after the return both the message and the form are still there; only then does the
    // form give way to the record of complaints.
    await page.waitForTimeout(1000)
    await expect(word).toBeVisible()
    await expect(form).toBeVisible()
    await expect(frame(page, 'assetPackage/pages/complaintRecord/index')).toContainText('杯子裂了')
  })
})

test.describe('two tabs', () => {
  test.use({ signedIn: true })
  test('when another user signs in in one, the other starts afresh', async ({ page, context }) => {
    await page.goto(`/#/${feedback}`)
    const words = frame(page, feedback).getByPlaceholder('请输入').last()
    await words.fill('杯子裂了')
    // Opened in the same context, so both tabs share one localStorage, and a change made in one is
    // announced to the other.
    const other = await context.newPage()
    await other.goto('/')
    async function signInThere(number: string) {
      // Listening has to start before the storage changes, or the reload of the first tab could be
      // over already.
      const reloaded = page.waitForEvent('load')
      await other.evaluate(
        ({ number, user }) => {
          localStorage.removeItem('user_info')
          localStorage.setItem('third_session', `"sandbox-${number}"`)
          localStorage.setItem('user_info', JSON.stringify(user))
        },
        { number, user: newUser(number) },
      )
      // Returns only after the first tab has loaded anew, so the checks that follow don't see the
      // old page.
      await reloaded
    }
    await signInThere('13900139000')
    await expect(words).toHaveValue('')

    // Nor does an address tell whom it was about.
    const person = 'skinPackage/pages/aiDetection/dataGatherApp'
    // The address itself carries a name and a phone number, which a plain reload would keep.
    await page.goto(
      `/#/${person}?info=${encodeURIComponent('{"nick_name":"陈小满","mobile":"13800138000"}')}`,
    )
    await expect(frame(page, person)).toBeVisible()
    await signInThere('13800138001')
    // The pattern ends right after the path, so no part of the old query may be left.
    await expect(page).toHaveURL(/#\/pages\/index\/index$/)
  })
})
