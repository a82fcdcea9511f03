/*
 * Opens the detail page of goods in different situations and checks what it shows and what a
 * purchase sends. named() picks goods from the sandbox by their exact name and open() puts a query
 * behind the page's hash route. Many tests bend the traffic: requests are held back, aborted, or
 * answered with altered data, always by a route set before the page opens or the button is tapped.
 * Two tests also replace the browser's clock, so that minutes pass at once.
 */
import type { Page } from '@playwright/test'
import { cycles } from '../sandbox/tenant/cycles.ts'
import { goods } from '../sandbox/tenant/goods.ts'
import { timeText } from '../sandbox/tenant/time.ts'
import { expect, frame, test } from './kit.ts'

const route = 'shopPackage/pages/goods/goods-detail/index'
const named = (name: string) => goods.find((spu) => spu.name === name)!
const open = (page: Page, query: string) => page.goto(`/#/${route}?${query}`)

test('picture and price stand as soon as the goods are known', async ({ page }) => {
  const lamp = named('蘑菇台灯 三档暖光')
  await page.route(/\/mallapi\//, async (call) => {
    const address = call.request().url()
    // Calls that match neither condition are left hanging, neither continued nor aborted, as with
    // a very slow server. The page must show picture and price without them.
    const waitedFor = /i18n|indexmode|tenant\/config|thememobile/.test(address) || address.endsWith(lamp.id)
    if (waitedFor) await call.continue()
  })
  await open(page, `id=${lamp.id}`)
  const detail = frame(page, route)
  await expect(detail.getByRole('heading', { name: lamp.name })).toBeVisible()
  await expect(detail.getByText('距活动结束还剩')).toBeVisible()
  await expect(detail.getByRole('img', { name: lamp.name }).first()).toBeVisible()
  // The loading mask would cover them.
  await page.waitForTimeout(300)
  // A count of 0 is met at once if the mask hasn't come up yet, hence the pause before it.
  await expect(page.getByText('加载中')).toHaveCount(0)
})

test.describe('what is bought', () => {
  test.use({ signedIn: true })
  const [tea, fan] = [named('秋茶预订 凤凰单丛'), named('循环扇 九档风')]
  // Both addresses carry an activityId, so the page can't go by that alone: the tea's activity
  // hasn't begun, and its marketId must be empty and its price the ordinary 198.
  for (const [offer, spu, notice, price, marketId] of [
    ['an activity to come gives', tea, '特价活动即将在', 198, ''],
    ['a running activity gives', fan, '百元补贴', 299, fan.offer!.id],
  ] as const)
    test(`${offer} the cart its ${marketId ? 'id and price' : 'ordinary price alone'}`, async ({ page }) => {
      await open(page, `id=${spu.id}&activityId=${spu.offer!.id}`)
      await expect(frame(page, route).getByText(notice)).toBeVisible()
      await page.getByRole('button', { name: '加入购物车' }).tap()
      // Waiting starts before the tap and is awaited after it, so a fast request isn't missed.
      const adding = page.waitForRequest(
        (call) => call.method() === 'POST' && call.url().endsWith('/shoppingcart'),
      )
      await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
      expect((await adding).postDataJSON()).toMatchObject({ marketId, addPrice: price })
    })
})

test('an activity that begins under the open sheet sells no more than its limit', async ({ page }) => {
  const fan = named('循环扇 九档风')
  // The route reads this at each call, so changing it later changes the next answer for the goods.
  let state = 1
  const beginTime = timeText(Date.now() + 60_000)
  // Has to happen before the page loads, or its timers would run on the real clock.
  await page.clock.install()
  await page.route(`**/goodsspu/${fan.id}`, async (call) => {
    const response = await call.fetch()
    const json = await response.json()
    Object.assign(json.data.marketBaseRule, { state, beginTime })
    await call.fulfill({ response, json })
  })
  await open(page, `id=${fan.id}`)
  await page.getByRole('button', { name: '提交订单' }).tap()
  const quantity = page.getByRole('dialog').getByRole('textbox')
  await quantity.fill('9')
  await quantity.blur()
  // Before the activity begins its limit doesn't apply, so 9 is accepted.
  await expect(quantity).toHaveValue('9')
  state = 2
  // Passes the start, 60 seconds ahead, by one second. State was switched beforehand, so goods
  // fetched during the run are already in the running activity.
  await page.clock.runFor(61_000)
  await expect(page.getByText('最大限购：5')).toBeVisible()
  await expect(quantity).toHaveValue('5')
})

test.describe('the cart', () => {
  test.use({ signedIn: true })
  test('takes the same again after a lost answer only if the buyer wants it twice', async ({ page }) => {
    await open(page, `id=${named('粗陶马克杯 350ml 双色釉').id}`)
    const adding = /\/shoppingcart$/
    // The server adds the goods, but the page is told that the request failed.
    await page.route(adding, async (call) => void (await call.fetch(), await call.abort()), { times: 1 })
    await page.getByRole('button', { name: '加入购物车' }).tap()
    const add = page.getByRole('dialog').getByRole('button', { name: '确定' })
    const message = page.getByRole('alertdialog')
    await add.tap()
    await message.getByRole('button', { name: '确认' }).tap()
    // The same goods again: the page must ask first instead of sending.
    await add.tap()
    await expect(message).toContainText('可能已经成功')
    await message.getByRole('button', { name: '取消' }).tap()
    await page.goto('/#/pages/shopping-cart/index')
    // A quantity of 1 shows that the lost request did count and that the cancelled one was never
    // sent.
    await expect(frame(page, 'pages/shopping-cart/index').getByRole('textbox')).toHaveValue('1')
  })
})

test.describe('goods that make their buyer an agent', () => {
  test.use({ signedIn: true })
  test('are bought in the name of who stands in the field, and of nobody else', async ({ page }) => {
    await open(page, `id=${named('街坊合伙人开店礼包').id}`)
    const referrer = page.getByLabel('代理推荐人')
    const buy = async () => {
      await page.getByRole('button', { name: '提交订单' }).tap()
      await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
    }
    await referrer.fill('6688')
    await referrer.blur()
    await expect(page.getByText('何姑娘')).toBeVisible()
    // The name found for the old code must not be used once the field is empty.
    await referrer.fill('')
    await buy()
    await expect(page.getByText('请输入正确的手机号码或邀请码')).toBeVisible()
    await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap()
    // Buying follows the entry directly, without waiting for a name, so the purchase itself has to
    // see to the lookup.
    await referrer.fill('6688')
    await buy()
    await expect(page).toHaveURL(/agent_userid=\d+$/)
  })
})

test('a package is sold at its own price while its goods are in a seckill', async ({ page }) => {
  // Picks a package whose goods have a seckill offer; goods without an offer are passed over.
  const bouquets = cycles.find(
    ({ spuId }) => goods.find(({ id }) => id === spuId)?.offer?.kind === 'seckill',
  )!
  await open(page, `id=${bouquets.spuId}&packageId=${bouquets.id}`)
  const detail = frame(page, route)
  await expect(detail.getByText(String(bouquets.lowestPrice))).toBeVisible()
  await expect(detail.locator('.actions button')).toHaveText(['提交订单'])
})

test('goods that did not come are asked for again', async ({ page }) => {
  const { id, name } = goods[0]!
  let offline = true
  await page.route(`**/goodsspu/${id}`, (call) => (offline ? call.abort() : call.continue()))
  // The extra parameter decodes to "{broken", which isn't valid JSON and must not keep the page
  // from working.
  await open(page, `id=${id}&MicroShopInfo=%7Bbroken`)
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  // Read at each request, so the retry gets through.
  offline = false
  await page.getByRole('button', { name: '重试' }).tap()
  await expect(page.getByRole('heading', { name, level: 1 })).toBeVisible()
})

test('while a video plays, the pictures wait', async ({ page }) => {
  await page.clock.install()
  await open(page, `id=${named('制茶记录片同款 手炒绿茶').id}`)
  const slides = frame(page, route).locator('.carousel-slide')
  await slides.first().getByRole('button', { name: '播放' }).tap()
  // Playback starts some time after the tap, so the state is polled before the clock is moved.
  await expect
    .poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused))
    .toBe(false)
  await page.clock.runFor(6000)
  // A first slide that isn't inert is taken as the sign that the carousel hasn't moved on during
  // the six seconds.
  await expect(slides.first()).not.toHaveAttribute('inert')
})
