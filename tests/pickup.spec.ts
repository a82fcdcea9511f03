/*
 * Checks how a shop with pick-up points finds, changes and keeps the chosen point, and what
 * happens when the position or the city stays unknown. Each test opens a page at a fixed position,
 * picks a point through `choose`, and goes from the goods to the checkout with `buy`. `order`
 * submits and returns the body of the request, so the tests can compare what is really sent with
 * what the page shows.
 */
import type { Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { expect, frame, payAtCashier, test } from './kit.ts'

test.use({
  signedIn: true,
  permissions: ['geolocation'],
  geolocation: { latitude: 23.129, longitude: 113.27 },
})

const detail = 'shopPackage/pages/goods/goods-detail/index'
const confirm = 'shopPackage/pages/order/order-confirm/index'
const points = 'commPackage/pages/MicroShopList/index'

async function choose(page: Page, name: string) {
  const card = frame(page, points).getByRole('listitem').filter({ hasText: name })
  await card.getByRole('button', { name: '选择' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  // The list has to be gone before the caller goes on, as the choice is complete only when the
  // page behind it is back.
  await expect(frame(page, points)).toHaveCount(0)
}

async function buy(page: Page) {
  await page.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.locator('.submit-bar .price')).toBeVisible()
}

async function order(page: Page) {
  // The wait starts before the click, because the request may leave at once. Awaiting it
  // afterwards gives the body without waiting for the server's answer.
  const placing = page.waitForRequest((call) => call.url().endsWith('/orderinfo/new'))
  await page.locator('.submit-bar').getByRole('button', { name: '提交订单' }).click()
  return (await placing).postDataJSON() as Record<string, unknown>
}

/**
 * Looked up when the module loads; if the goods lose this name, the tests fail on reading `id`.
 */
const cream = goods.find(({ name }) => name === '角鲨烷滋润晚霜 50g')!

test.describe('a client of pick-up points', () => {
  test.use({ profile: 'pickup' })
  test('the point changes at home and again at the checkout, and the order is paid', async ({ page }) => {
    await page.goto('/#/pages/index/index')
    const home = frame(page, 'pages/index/index')
    await home.locator('.home-place').click()
    await choose(page, '半日闲茶舍')
    await expect(home.locator('.home-place')).toHaveText('半日闲茶舍')

    // A change of hash keeps the document, and with it the point that was just chosen at home.
    await page.evaluate((route) => (location.hash = route), `/${detail}?id=${cream.id}`)
    await buy(page)
    const checkout = frame(page, confirm)
    await checkout.locator('.point-name').click()
    await expect(frame(page, points).getByText('当前自提点')).toBeVisible()
    await choose(page, '山野花房')
    await expect(checkout.locator('.point-name')).toContainText('山野花房')
    await checkout.getByPlaceholder('请输入您的手机号码').fill('13800138000')
    expect(await order(page)).toMatchObject({ deliveryWay: '4', orderTag: 6, buyersPhone: '13800138000' })
    await payAtCashier(page)
    await page.getByRole('button', { name: '查看订单' }).click()
    const shown = frame(page, 'shopPackage/pages/order/order-detail/index')
    await expect(shown.locator('.receiver')).toContainText('山野花房')
  })
})

test.describe('a phone that takes long to find its place', () => {
  test.use({ profile: 'pickup' })
  test('leaves the point that the user has chosen meanwhile', async ({ page }) => {
    await page.addInitScript(() => {
      const { geolocation } = navigator
      // Bound to its object, since the browser's method fails when it is called without it. The
      // replacement asks for the position only when the test sends `located`, so the test decides
      // how late the place is found.
      const ask = geolocation.getCurrentPosition.bind(geolocation)
      geolocation.getCurrentPosition = (...asked) => addEventListener('located', () => ask(...asked))
    })
    await page.goto('/#/pages/index/index')
    const place = frame(page, 'pages/index/index').locator('.home-place')
    await expect(place).toHaveText('定位中')
    await place.click()
    await frame(page, points).getByRole('button', { name: '选择城市' }).click()
    await page.getByRole('dialog').getByText('确定').click()
    await choose(page, '素白护肤·体育东店')
    await expect(place).toHaveText('素白护肤·体育东店')
    // Listened for before the event is sent. Once the answer with the nearest point is there, the
    // name must still be the chosen one.
    const located = page.waitForResponse(/getRecentMicroShop/)
    await page.evaluate(() => dispatchEvent(new Event('located')))
    await located
    await expect(frame(page, 'pages/index/index').locator('.home-content')).toBeVisible()
    await expect(place).toHaveText('素白护肤·体育东店')
  })
})

test('a web view that never answers for the position opens the map for an address all the same', async ({
  page,
}) => {
  await page.clock.install()
  await page.addInitScript(() => {
    // Calls neither the success nor the error callback, so only a time limit in the page can end
    // the wait.
    navigator.geolocation.getCurrentPosition = () => {}
    navigator.permissions.query = () => Promise.reject(new Error('unknown'))
  })
  const form = 'shopPackage/pages/user/user-address/form/index'
  await page.goto(`/#/${form}`)
  await frame(page, form)
    .getByRole('button', { name: /所在地区|选择地区/ })
    .tap()
  // After one second the explanation is visible; ten more seconds end the wait, and the map opens
  // without it.
  await page.clock.runFor(1000)
  await expect(page.getByText('位置权限说明')).toBeVisible()
  await page.clock.runFor(10_000)
  await expect(page.locator('.map-view')).toBeVisible()
  await expect(page.getByText('位置权限说明')).toHaveCount(0)
})

test('goods of a pick-up point wait until a point is chosen, also while no map tells the city', async ({
  page,
}) => {
  // The geocoder's answer holds a status and no place, so the city has to be picked by hand
  // further down.
  await page.route('**/map-service/geocoder?location=*', (route) => route.fulfill({ json: { status: 121 } }))
  await page.goto(`/#/${detail}?id=${cream.id}&Micro=1`)
  await buy(page)
  const checkout = frame(page, confirm)
  await checkout.getByPlaceholder('请输入您的手机号码').fill('13800138000')
  // Submitting without a point must open the choice instead of sending an order.
  await page.locator('.submit-bar').getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('选择自提点', { exact: true })).toBeVisible()

  await checkout.locator('.point-name').click()
  await frame(page, points).getByRole('button', { name: '选择城市' }).click()
  await page.getByRole('dialog').getByText('广东省').click()
  await page.getByRole('dialog').getByText('确定').click()
  await choose(page, '半日闲茶舍')
  // The point's number has nineteen digits, more than a JavaScript number holds exactly, so it has
  // to be sent as a string.
  expect(await order(page)).toMatchObject({ deliveryWay: '2', afhalenId: expect.stringMatching(/^\d{19}$/) })
})
