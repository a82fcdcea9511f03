/*
 * Fills a cart over the server's interface, opens its page and checks that sums, activities and
 * the order handed over follow the latest choice. Prices come from the computePrice answers, so
 * the tests watch, delay or read those calls. Where the order of two answers matters, a request is
 * held or made to wait for another, and the page is checked only after the late answer has
 * arrived.
 */
import type { Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { newcomersId } from '../sandbox/tenant/market.ts'
import { amend, expect, frame, holdBack, test } from './kit.ts'

const route = 'pages/shopping-cart/index'
/**
 * An unknown name gives undefined in spite of the mark at the end, and the error then shows up
 * only where the goods are used.
 */
const named = (name: string) => goods.find((spu) => spu.name === name)!
const mug = named('粗陶马克杯 350ml 双色釉')
const lamp = named('蘑菇台灯 三档暖光')
const tea = named('凤凰单丛 蜜兰香')

interface CartLine {
  quantity: number
  goodsSpu: { marketActivities: object[] }
}

/**
 * Puts in the first variant of each of the goods, one piece each, one after the other so that they
 * are added in the given order. Without goods it merely opens the page, as the guest's test and
 * the one with its own line need.
 */
async function open(page: Page, ...cart: { id: string; skus: { id: string; salesPrice: number }[] }[]) {
  for (const { id, skus } of cart)
    await page.request.post('/mallapi/shoppingcart', {
      headers: { 'third-session': 'demo' },
      data: { spuId: id, skuId: skus[0]!.id, quantity: 1, addPrice: skus[0]!.salesPrice },
    })
  await page.goto(`/#/${route}`)
  return frame(page, route)
}

test.describe('with a cart', () => {
  test.use({ signedIn: true })

  test('chosen, counted, handed over and thrown away', async ({ page }) => {
    // Collects the amount of each answer from before the cart opens, so that an extra question
    // would show up in the list.
    const priced: number[] = []
    page.on('response', async (reply) => {
      if (reply.url().endsWith('/computePrice')) priced.push((await reply.json()).data.payAmount)
    })
    const cart = await open(page, tea, lamp, mug)
    const sum = cart.locator('.cart-sum .price')
    const row = cart.locator('.cart-row', { hasText: lamp.name })

    // Every change is one question, and what the server answers is what stands there.
    await cart.getByRole('checkbox', { name: lamp.name }).tap()
    // One lamp: 239 less 20 makes 219.
    await expect(cart.getByText('已满239.00元，已减20.00元')).toBeVisible()
    await row.getByLabel('增加').tap()
    // Two lamps: 478 less 50 makes 428. Those two amounts are the whole list checked below.
    await expect(cart.getByText('已满478.00元，已减50.00元')).toBeVisible()
    await expect(sum).toHaveText('￥428.00')
    expect(priced).toEqual([219, 428])
    await cart.getByRole('button', { name: '查看优惠' }).tap()
    await expect(page.getByRole('dialog').getByText('已减￥50.00')).toBeVisible()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()

    // A variant that isn't confirmed leaves the line alone.
    await row.getByRole('button', { name: '蜂蜜黄' }).tap()
    // The amount is changed in the sheet only, which is then closed, so the line must still hold
    // 2.
    await page.getByRole('dialog').getByLabel('增加').tap()
    await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap()
    await expect(row.getByRole('textbox')).toHaveValue('2')

    await page.getByRole('button', { name: '分类' }).tap()
    await page.getByRole('button', { name: '购物车' }).tap()
    await expect(sum).toHaveText('￥428.00')
    await expect(cart.getByRole('checkbox', { name: lamp.name })).toBeChecked()

    await cart.getByRole('button', { name: '提交订单' }).tap()
    await expect(frame(page, 'shopPackage/pages/order/order-confirm/index')).toBeVisible()
    const stored = await page.evaluate(() => sessionStorage.getItem('tab.param-orderConfirm'))
    // The list must have exactly one entry, so the tea and the mug, which weren't chosen, are not
    // handed over. Further fields of the entry are allowed.
    expect(JSON.parse(stored!)).toMatchObject([{ spuId: lamp.id, quantity: 2, noGoodsType: true }])

    await page.goBack()
    await cart.getByRole('button', { name: '管理' }).tap()
    await cart.getByRole('checkbox', { name: '全选' }).tap()
    await cart.getByRole('button', { name: '删除' }).tap()
    await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
    await expect(cart.getByText('购物车空空如也')).toBeVisible()
    await expect(sum).toHaveText('￥0.00')
  })

  test('a line stays in its activity with another variant', async ({ page }) => {
    // Posted here because the helper sends no activity. The price of 33 belongs to the line's
    // activity, and the sheet and the line must go on showing it for another variant.
    await page.request.post('/mallapi/shoppingcart', {
      headers: { 'third-session': 'demo' },
      data: { spuId: mug.id, skuId: mug.skus[0]!.id, quantity: 1, addPrice: 33, marketId: newcomersId },
    })
    const row = (await open(page)).locator('.cart-row')
    await row.getByRole('button', { name: '陶土橘' }).tap()
    const sheet = page.getByRole('dialog')
    await expect(sheet.locator('.price')).toHaveText('￥33')
    await sheet.getByRole('button', { name: '雾蓝' }).tap()
    await sheet.getByRole('button', { name: '确定' }).tap()
    await expect(row.getByRole('button', { name: '雾蓝' })).toBeVisible()
    await expect(row.locator('.price')).toHaveText('￥33')
  })

  test('a line joins the activity that is chosen while the cart is read again', async ({ page }) => {
    let reads = 0
    await amend<{ records: CartLine[] }>(page, /shoppingcart\/page/, ({ records: [line] }) => {
      // The quantity is the number of the reading, so a 2 in the field proves that the second
      // answer has reached the page. The added activity is a copy of the first under another id,
      // which gives the sheet something to choose.
      line!.quantity = ++reads
      line!.goodsSpu.marketActivities.push({ ...line!.goodsSpu.marketActivities[0], id: 'other' })
    })
    const cart = await open(page, lamp)
    const activity = cart.locator('.cart-activity')
    await expect(activity).toBeVisible()
    // Set after the first reading, so only the one caused by coming back to the tab is held.
    const tell = await holdBack(page, /shoppingcart\/page/)
    const reading = page.waitForRequest(/shoppingcart\/page/)
    await page.getByRole('button', { name: '分类' }).tap()
    await page.getByRole('button', { name: '购物车' }).tap()
    await reading
    await activity.tap()
    const sheet = page.getByRole('dialog')
    await sheet.getByRole('radio').last().tap()
    // The answer arrives while the sheet is open and a choice is made but not confirmed.
    // Confirming must then act on the line as newly read, which the price request below shows by
    // the id it sends.
    tell()
    await expect(cart.getByRole('textbox')).toHaveValue('2')
    await sheet.getByRole('button', { name: '确定' }).tap()
    await expect(sheet).toHaveCount(0)

    const pricing = page.waitForRequest('**/computePrice')
    await cart.getByRole('checkbox', { name: lamp.name }).tap()
    const { shopFullReductionSpu } = (await pricing).postDataJSON() as Record<string, unknown>
    expect(shopFullReductionSpu).toMatchObject([{ fullReductionId: 'other' }])
    await expect(activity).toHaveCount(1)
  })

  test('a late price never stands for a newer choice', async ({ page }) => {
    let first = true
    await page.route('**/computePrice', async (call) => {
      // Noted before anything is awaited, since the second call may come in while the first is
      // still being fetched.
      const late = first
      first = false
      const response = await call.fetch()
      // The first answer is kept until the second one has been received, so the older price
      // arrives last.
      if (late) await page.waitForResponse((reply) => reply.url().endsWith('/computePrice'))
      await call.fulfill({ response })
    })
    const cart = await open(page, mug, tea)
    const earlier = page.waitForRequest('**/computePrice')
    await cart.getByRole('checkbox', { name: mug.name }).tap()
    await cart.getByRole('checkbox', { name: tea.name }).tap()
    await (await earlier).response()
    // A timer and then a frame give the page time to handle the late answer and draw it. Checked
    // sooner, the sum could be right only because the old price wasn't in yet.
    await page.evaluate(() => new Promise((drawn) => setTimeout(() => requestAnimationFrame(drawn))))
    const both = mug.skus[0]!.salesPrice + tea.skus[0]!.salesPrice
    await expect(cart.locator('.cart-sum .price')).toHaveText(`￥${both}.00`)
  })
})

test('a guest stays on the cart', async ({ page }) => {
  // Registered before the visit and awaited after it, so the login button is tapped when the
  // server has already answered the guest.
  const refused = page.waitForResponse(/shoppingcart\/page/)
  const cart = await open(page)
  await refused
  await cart.getByRole('button', { name: '登录' }).tap()
  await expect(frame(page, 'shopPackage/pages/login/index')).toBeVisible()
})
