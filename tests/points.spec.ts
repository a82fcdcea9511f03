/*
 * Walks through the points mall in a browser: earning points, spending them on goods, browsing by
 * price and collecting help from friends. The route constants serve both to open a page and to
 * find it again through `frame(page, route)`. Within the first test the balance is carried from
 * page to page, so a sum read late must follow from what an earlier step earned or spent. The
 * friends' test passes a shared link on to other phones, one after another.
 */
import type { Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const centre = 'shopPackage/pages/signrecord/signrecord-info/index'
const signIns = 'shopPackage/pages/signrecord/signrecord-list/index'
const records = 'shopPackage/pages/user/user-points-record/index'
const list = 'shopPackage/pages/integral/integralGoods/integralGoods'
const detail = 'shopPackage/pages/integral/integralGoodsDetail/integralGoodsDetail'
const confirm = 'shopPackage/pages/order/order-confirm/index'
const orders = 'shopPackage/pages/order/order-list/index'

/**
 * The pattern is not anchored, because the button's text carries the balance as well.
 */
const redeem = (page: Page) => frame(page, detail).getByRole('button', { name: /立即兑换/ })

test('points that a sign-in earns buy goods, and every page tells the same sum', async ({ page }) => {
  await page.goto(`/#/${signIns}`)
  const days = frame(page, signIns)
  await expect(days.locator('header').last()).toHaveText(/连续签到\s*6\s*天/)
  /** At the till of a shop. */
  const signIn = () =>
    page.evaluate(async () => {
      const headers = { 'third-session': 'demo' }
      return (
        (await (await fetch('/mallapi/signrecord/user', { method: 'POST', headers })).json()) as {
          msg: string
        }
      ).msg
    })
  // The first call counts; the second must be turned down. So the streak goes from 6 to 7 days,
  // not to 8.
  await signIn()
  expect(await signIn()).toBe('今天已经签到过了')
  await page.reload()
  await expect(days.locator('header').last()).toHaveText(/连续签到\s*7\s*天/)
  await expect(days.locator('li').first()).toHaveText(/连续签到七天.*\+50/s)

  await page.goto(`/#/${centre}`)
  const rating = frame(page, centre).locator('li').filter({ hasText: '订单评价积分 +20' })
  await expect(rating.getByRole('button', { name: '去完成' })).toBeVisible()
  await frame(page, centre).getByText('岭南窑随手杯 积分版').click()
  await expect(redeem(page)).toContainText('当前积分:1335')
  await redeem(page).click()
  const chooser = page.getByRole('dialog')
  await chooser.getByRole('button', { name: '陶土橘' }).click()
  await chooser.getByRole('button', { name: '确定' }).click()
  await expect(frame(page, confirm).getByText('陶土橘')).toBeVisible()
  const bar = page.locator('.submit-bar')
  await expect(bar).toContainText('+600积分')
  const placing = page.waitForRequest('**/orderinfo/new')
  await bar.getByRole('button', { name: '提交订单' }).click()
  expect((await placing).postDataJSON()).toMatchObject({ orderMarketType: '4', paymentPrice: 12.9 })
  // The list of orders is opened only after the answer, otherwise it could be loaded before the
  // order exists.
  await (await placing).response()
  await page.goto(`/#/${orders}`)
  // A piece costs 49 where no points are given for it.
  await expect(frame(page, orders).locator('.order-line').first()).toContainText('￥12.90+600积分')

  await page.goto(`/#/${records}`)
  // 1335 points less the 600 of the order leave 735.
  await expect(frame(page, records).locator('header').last()).toHaveText(/当前\s*735\s*个积分/)
  await expect(frame(page, records).locator('li').first()).toContainText(/积分兑换.*-600/s)
  // `scene` holds a small query of its own. Encoding turns its `&` into `%26`, so `from=poster`
  // stays inside `scene` instead of becoming a parameter of the route.
  await page.goto(`/#/${detail}?scene=${encodeURIComponent(`${goods.at(-1)!.id}&from=poster`)}`)
  await expect(frame(page, detail).getByRole('heading', { name: goods.at(-1)!.name })).toBeVisible()
  await expect(redeem(page)).toContainText('当前积分:735')
})

test('goods that are gone are said to be once, and lead one page back', async ({ page }) => {
  // Opening the centre first puts it beneath the list. If the message led back twice, the centre
  // would show and the last check would fail.
  await page.goto(`/#/${centre}`)
  await page.goto(`/#/${list}`)
  await page.route('**/mallapi/goodsspu/17*', (route) => route.fulfill({ json: { code: 1, msg: '已下架' } }))
  await frame(page, list).getByText('木棉徽章 三枚装').click()
  const message = page.getByRole('alertdialog')
  await expect(message).toContainText('该商品不存在或已删除')
  await message.getByRole('button').click()
  await expect(message).toHaveCount(0)
  await expect(frame(page, detail)).toHaveCount(0)
  await expect(frame(page, list)).toBeVisible()
})

test.describe('a client of one shop', () => {
  test.use({ profile: 'shop' })
  test('groups its goods by what they cost', async ({ page }) => {
    await page.goto(`/#/${list}`)
    const shown = frame(page, list).locator('.goods-card')
    await expect(shown).toHaveCount(4)
    // Requests without `min` are passed over, so the list's first load can't be taken for the one
    // the tab causes.
    const asking = page.waitForRequest(/pointsinfo\/spus\?.*min=/)
    await frame(page, list).getByRole('tab', { name: '1000-2000' }).click()
    expect(new URL((await asking).url()).searchParams.toString()).toContain('min=1000&max=2000')
    await expect(shown).toHaveCount(1)
    await expect(shown).toContainText('阅读小夜灯')
  })
})

test('friends help a user to goods, each of them once', async ({ page, otherPhone }) => {
  const { id, name } = goods.find(({ assistNum }) => assistNum)!
  // Runs before the page's own scripts on each load, so it must be registered before `goto`.
  // Sharing then keeps the address in `shared` instead of opening the system's dialog; a reload
  // starts with an empty list.
  await page.addInitScript(() => {
    const shared: string[] = []
    Object.assign(window, { shared })
    Object.assign(navigator, {
      canShare: () => true,
      share: ({ url }: { url: string }) => Promise.resolve(void shared.push(url)),
    })
  })
  await page.goto(`/#/${detail}?id=${id}`)
  await frame(page, detail).getByRole('button', { name: '分享寻求助力' }).click()
  const shared = () => page.evaluate(() => (window as unknown as { shared: string[] }).shared[0])
  await expect.poll(shared).toContain('pointsId=')
  // Keeps just the route after `#`, so that friends open it under the test's own base address.
  const link = `/#${(await shared())!.split('#')[1]}`

  // Each row is what a friend sees before helping. Three are needed, so the two numbers add up to
  // 3 each time.
  for (const [number, text] of [
    ['13800138001', '已有0人助力，还差3人'],
    ['13900139001', '已有1人助力，还差2人'],
    ['13900139002', '已有2人助力，还差1人'],
  ] as const) {
    const friend = await otherPhone(number)
    await friend.goto(link)
    await expect(frame(friend, detail).getByRole('heading', { name })).toBeVisible()
    await expect(frame(friend, detail)).toContainText(text)
    await frame(friend, detail).getByRole('button', { name: '帮TA助力' }).click()
    // Waiting here lets this help be counted before the next friend reads the sum.
    await expect(frame(friend, detail).getByRole('button', { name: '已助力' })).toBeDisabled()
  }
  const late = await otherPhone('13900139003')
  await late.goto(link)
  await expect(frame(late, detail).getByRole('button', { name: '帮TA助力' })).toBeDisabled()
  await page.reload()
  await expect(frame(page, detail)).toContainText('已有3人助力')
})
