/*
 * Follows a user near the tenant's shops as one is looked up, chosen and paid, and checks where
 * taps and late answers lead. The tests share the routes and the second shop of the tenant data,
 * while the session, the position and the shop profile are set for the whole file. Requests are
 * noted, changed or held back before the step that sends them, since a listener added later would
 * miss them.
 */
import { goods } from '../sandbox/tenant/goods.ts'
import { shops } from '../sandbox/tenant/shops.ts'
import { expect, frame, test } from './kit.ts'

const home = 'pages/index/index'
const list = 'shopPackage/pages/shop/shop-list/index'
const pay = 'shopPackage/pages/shop/pay/pay'
const detail = 'shopPackage/pages/goods/goods-detail/index'
const appraisals = 'shopPackage/pages/appraises/list/index'
const tea = shops[1]!

test.use({
  profile: 'shop',
  signedIn: true,
  permissions: ['geolocation'],
  geolocation: { latitude: 23.129, longitude: 113.27 },
})

test('a shop is found, chosen and paid once', async ({ page }) => {
  await page.goto(`/#/${home}`)
  await frame(page, home).getByText(shops[0]!.name).first().click()

  const shopList = frame(page, list)
  const cards = shopList.locator('.shop-card')
  await expect(cards).toHaveCount(10)
  // The first ten cards are one portion; bringing the last into view asks for the next, which
  // arrives later and is therefore polled for.
  await cards.last().scrollIntoViewIfNeeded()
  await expect.poll(() => cards.count()).toBeGreaterThan(10)
  const card = cards.filter({ hasText: tea.address })
  await expect(card).toContainText('距您3.5km')
  await card.click()
  await expect(frame(page, home).locator('.home-bar')).toHaveText(tea.name)
  await expect(frame(page, home).getByText(`搜一搜${tea.name}`)).toBeVisible()

  const submitted: unknown[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/mallapi/offline/submit')) submitted.push(request.postDataJSON())
  })
  await page.goto(`/#/${pay}?shopId=${tea.id}`)
  const counter = frame(page, pay)
  await expect(counter.getByText(tea.name)).toBeVisible()
  const button = counter.getByRole('button', { name: '确认支付' })
  // A sum of 0 is answered with a message to confirm, and the single entry expected in submitted
  // shows that nothing was sent for it.
  await counter.getByPlaceholder('请输入金额').fill('0')
  await button.click()
  await page.getByRole('button', { name: '确定' }).click()
  await counter.getByPlaceholder('请输入金额').fill('88.50')
  await expect(counter.getByText('待生成')).toBeHidden()
  // Both clicks must end in one order, as must the later click after going back.
  await button.dblclick()
  await expect(page).toHaveURL(/pages\/pay\/index\?isPay=0&orderId=\d+&isShopPay=1/)

  // Whoever comes back and pays the same bill pays the order that is there: the first payment may be on its way.
  const cashier = page.url()
  await page.goBack()
  await button.click()
  await expect(page).toHaveURL(cashier)
  expect(submitted).toEqual([{ amount: '88.50', remark: '', shopId: tea.id }])
  await page.getByRole('radio', { name: '余额支付' }).click()
  await page.getByRole('button', { name: /立即付款/ }).click()
  await expect(page.getByText('支付成功').last()).toBeVisible()
})

test('the name of a shop opens it, however close the buttons below are', async ({ page }) => {
  await page.goto(`/#/${list}`)
  const card = frame(page, list).locator('.shop-card').filter({ hasText: tea.address })
  // A name five times as long makes the heading reach further, so it comes close to the buttons
  // below.
  await card.locator('h3').evaluate((name) => (name.textContent = name.textContent!.repeat(5)))
  // Measured after the name has grown, as the longer text can move the button.
  const button = (await card.getByRole('button', { name: '咨询' }).boundingBox())!
  // Still within the reach of the button.
  await page.touchscreen.tap(button.x + 20, button.y - 7)
  await expect(frame(page, home).locator('.home-bar')).toHaveText(tea.name)
})

test('who is locked to shops leaves the goods of another one, but no page that they have gone on to', async ({
  page,
}) => {
  // Takes the real configuration and allows the first shop only, so the second one's goods count
  // as foreign. It has to be in place before the page loads.
  await page.route('**/tenant/config?*', async (call) => {
    const response = await call.fetch()
    const json = (await response.json()) as { data: object }
    Object.assign(json.data, { availableShops: [{ id: shops[0]!.id, shopId: shops[0]!.id }] })
    await call.fulfill({ response, json })
  })
  // The promise hands over its resolve function at once, so answer() later opens the gate at which
  // the shop calls wait.
  let answer = () => {}
  const asked = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/shopinfo/simple/*', async (call) => {
    await asked
    await call.continue()
  })
  const foreign = goods.find(({ shopId }) => shopId === tea.id)!
  await page.goto(`/#/${detail}?id=${foreign.id}`)
  await frame(page, detail).getByRole('button', { name: '查看更多' }).first().click()
  await expect(page).toHaveURL(/appraises\/list/)
  // Listening starts before the gate opens, and finished() waits for the whole body, so the checks
  // below come after the late answer and not before it.
  const answered = page.waitForResponse('**/shopinfo/simple/*')
  answer()
  await (await answered).finished()
  await expect(frame(page, appraisals).getByRole('article').first()).toBeVisible()
  await expect(page).toHaveURL(/appraises\/list/)
  // The goods page was left behind the reviews, so going back ends at the home page instead of at
  // the foreign goods.
  await page.goBack()
  await expect(page).toHaveURL(new RegExp(home))
})
