/*
 * Drives the purchase sheets of a developer page and checks what comes out of them: a cart
 * request, a stored order line, or a message asking for a missing choice. Every test enters
 * through `open`, which picks a sheet by its button and returns the dialog to which later steps
 * are scoped. Where buying is tested, `storedLine` reads session storage, which proves both that a
 * refusal left nothing behind and what a success stored. The tests run signed in, save for the
 * guest block at the end.
 */
import type { Page } from '@playwright/test'
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

/**
 * `exact` keeps `which` from matching a longer button name. The wait for focus means callers get a
 * sheet that is already open.
 */
async function open(page: Page, which: string) {
  await page.goto('/#/dev/widgets?part=choosers')
  await page.getByRole('button', { name: which, exact: true }).tap()
  const sheet = page.getByRole('dialog')
  await expect(sheet).toBeFocused()
  return sheet
}
/**
 * With no entry under the key, `'null'` is parsed to null and `?.[0]` gives undefined, so "nothing
 * stored" is checked with `toBeUndefined`. An empty array would read the same.
 */
const storedLine = (page: Page) =>
  page.evaluate(() => JSON.parse(sessionStorage.getItem('tab.param-orderConfirm') ?? 'null')?.[0])

test('hasty taps put the chosen variant into the cart once', async ({ page }) => {
  const sent: Record<string, unknown>[] = []
  // The body is noted before the 100 ms delay, so the second tap comes while the first request is
  // still unanswered, and a duplicate would show up in `sent`.
  await page.route('**/mallapi/shoppingcart', async (route) => {
    sent.push(route.request().postDataJSON())
    await new Promise((resolve) => setTimeout(resolve, 100))
    await route.continue()
  })
  const sheet = await open(page, '两组规格')
  await sheet.getByRole('button', { name: '豆沙粉' }).tap()
  await sheet.getByLabel('增加').tap()
  const button = sheet.getByRole('button', { name: '加入购物车' })
  // Read while the sheet is still open: the late click below goes by coordinates, because a
  // locator would wait for the button to be ready for it.
  const { x, y } = (await button.boundingBox())!
  // One more falls on the sheet as it closes, slowly here.
  await page.evaluate(() => document.documentElement.style.setProperty('--van-duration-base', '1s'))
  await button.dblclick()
  await page.getByText('添加成功').waitFor()
  await page.mouse.click(x + 20, y + 10)
  await expect(sheet).toBeHidden()
  // One cart line with quantity 2 still shows 1 here.
  await expect(page.locator('[data-test=in-cart]')).toHaveText('1')
  // Matching against an array also checks its length, so a second request fails the test. The
  // quantity is the initial 1 plus one tap on 增加.
  expect(sent).toMatchObject([{ specInfo: '豆沙粉;160ml', quantity: 2 }])
})

test('an open sheet has the focus again when its page is back', async ({ page }) => {
  const sheet = await open(page, '两组规格')
  // Moves on inside the running app, without a reload, so that going back can bring the old page
  // up again. The empty `then` drops the router's result, which `evaluate` would otherwise try to
  // hand back to the test.
  await page.evaluate(() => {
    const { halvenne } = window as unknown as { halvenne: { push: (url: string) => Promise<unknown> } }
    return halvenne.push('/dev/plain').then(() => {})
  })
  await expect(sheet).toBeHidden()
  await page.goBack()
  await expect(sheet).toBeFocused()
})

test("in an activity the chosen variant's own limit holds", async ({ page }) => {
  const sheet = await open(page, '限购')
  const quantity = sheet.getByRole('textbox')
  await quantity.fill('9')
  await quantity.blur()
  // The first variant cuts 9 down to 4. Choosing 300ml must then lower the 4 already in the field
  // to 2, without anything being typed.
  await expect(quantity).toHaveValue('4')
  await sheet.getByRole('button', { name: '300ml' }).tap()
  await expect(quantity).toHaveValue('2')
  await expect(sheet.getByText('最大限购：2')).toBeVisible()
  await expect(sheet.getByLabel('增加')).toBeDisabled()
})

test('a cart line is changed from its own values on', async ({ page }) => {
  const sheet = await open(page, '改购物车')
  // An array of texts demands exactly these pressed buttons, in this order.
  await expect(sheet.getByRole('button', { pressed: true })).toHaveText(['豆沙粉', '300ml'])
})

test('buying asks for every value, then hands the line over', async ({ page }) => {
  const sheet = await open(page, '立即购买')
  await sheet.getByRole('button', { name: '240ml' }).tap()
  // The second tap takes the choice back, so the sheet has to ask for the capacity and store
  // nothing.
  await sheet.getByRole('button', { name: '240ml' }).tap()
  await sheet.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('请选择容量')).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  expect(await storedLine(page)).toBeUndefined()
  await sheet.getByRole('button', { name: '240ml' }).tap()
  await sheet.getByRole('button', { name: '确定' }).tap()
  await expect(frame(page, 'shopPackage/pages/order/order-confirm/index')).toBeVisible()
  // 雾蓝 was not tapped in this test: it comes from the sheet's own preselection.
  expect(await storedLine(page)).toMatchObject({ specInfo: '雾蓝;240ml', quantity: 1 })
})

test('an enterprise user first says for whom he buys', async ({ page }) => {
  // Must be registered before `open`, as it runs ahead of the page's scripts on every load. A
  // reload later in the test would write the firm again and spoil the last check.
  await page.addInitScript(() => {
    localStorage.setItem('store.firm_info', '{"value":{"id":"F1"}}')
    localStorage.setItem('store.TabsNum', '{"value":1}')
  })
  const sheet = await open(page, '立即购买')
  await sheet.getByRole('button', { name: '确定' }).tap()
  const accounts = page.getByRole('dialog', { name: '请选择下单账号' })
  await accounts.getByRole('button', { name: '个人下单' }).tap()
  await accounts.getByRole('button', { name: '下一步' }).tap()
  await expect(frame(page, 'shopPackage/pages/order/order-confirm/index')).toBeVisible()
  // Choosing 个人下单 has to clear the stored firm, not just pass it over for this order.
  expect(await page.evaluate(() => localStorage.getItem('store.firm_info'))).toBe('{"value":null}')
})

test('a package with any day waits for the day', async ({ page }) => {
  const sheet = await open(page, '每月配送')
  await sheet.getByRole('button', { name: '提交订单' }).tap()
  await expect(page.getByText('请选择配送日期')).toBeVisible()
  expect(await storedLine(page)).toBeUndefined()
  await sheet.getByRole('button', { name: '15号' }).tap()
  await sheet.getByRole('button', { name: '提交订单' }).tap()
  // The day travels twice: as a parameter of the address and as the last part of `specInfo`.
  await expect(page).toHaveURL(/selectedDeliveryTime=15/)
  expect(await storedLine(page)).toMatchObject({ specInfo: '四周 4 束;15号' })
})

test.describe('a guest', () => {
  test.use({ signedIn: false })
  test('is asked to sign in before anything else', async ({ page }) => {
    const sheet = await open(page, '两组规格')
    await sheet.getByRole('button', { name: '立即购买' }).tap()
    await expect(page.getByText('您还未登录，请先登录后再进行购买哦~')).toBeVisible()
    expect(await storedLine(page)).toBeUndefined()
  })
})
