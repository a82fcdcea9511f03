/*
 * Drives the takeaway pages in a browser, from finding a shop and picking an address to paying
 * for, cancelling, rating and repeating an order. The tests open a page by its hash route and then
 * work inside the frame that belongs to that route, while orders and carts are also prepared or
 * read straight over `/mallapi`. Shop and dish ids are looked up in the sandbox data, so they need
 * no copies here. Within a test the steps build on one another: the place, address or order that
 * one step leaves is what a later one relies on.
 */
import type { Page, Route } from '@playwright/test'
import { foodShops, menuOf } from '../sandbox/tenant/food.ts'
import { id } from '../sandbox/tenant/ids.ts'
import { answerFor, expect, frame, hasRead, test } from './kit.ts'

test.use({ signedIn: true })

const centre = 'pages/user/user-center/dragindex'
const home = 'restaurantPackage/pages/takeawayIndex/takeawayIndex'
const category = 'restaurantPackage/pages/categoryShopList/index'
const found = 'restaurantPackage/pages/searchResult/index'
const store = 'restaurantPackage/pages/storeDetails/storeDetails'
const menu = 'shopPackage/pages/productDdetails/index'
const chooser = 'shopPackage/pages/selectAddress/index'
const orders = 'shopPackage/pages/order/order-list/takeawayOrderList'
const detail = 'restaurantPackage/pages/orderDetails/orderDetails'
const review = 'restaurantPackage/pages/evaluate/evaluate'

/** What the next search for shops asks for, beside its place and its page. */
async function searched(page: Page, act: () => Promise<unknown>) {
  // The list before may still ask for more.
  const asking = page.waitForRequest(/searchShop.*[?&]current=1(&|$)/)
  // The wait is set up before the act, because a request sent during the tap would otherwise be
  // missed. `current=1` has to end there or at an `&`, so page 10 does not pass for page 1.
  await act()
  // Place and paging are split off so that `toEqual` can judge all the rest: a filter sent by
  // mistake fails the test just as a missing one does. A query with a latitude, a longitude,
  // `current=1`, a size and `order=8` leaves `{ order: '8' }`, with the value as text.
  const {
    latitude: _,
    longitude: __,
    current: ___,
    size: ____,
    ...asked
  } = Object.fromEntries(new URL((await asking).url()).searchParams)
  return asked
}

test('shops are found around the user, sorted and narrowed', async ({ page, context }) => {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 23.1291, longitude: 113.2894 })
  await page.goto(`/#/${centre}`)
  await frame(page, centre).getByRole('button', { name: '点外卖' }).tap()
  const shops = frame(page, home)
  await expect(shops).toContainText('广东省东莞市')
  // The permission alone must not move the user: the default city shows and no location is stored
  // until the button is tapped.
  expect(await page.evaluate(() => localStorage.getItem('user_location'))).toBeNull()
  await shops.getByRole('button', { name: '开启定位' }).tap()
  await expect(shops).toContainText('越秀区')
  await expect(shops).not.toContainText('定位服务未开启')

  // Names match by substring unless `exact` is set, so a longer label containing the same words
  // could be hit as well.
  const bar = (name: string) => shops.getByRole('button', { name, exact: true })
  expect(await searched(page, () => bar('销量高').tap())).toEqual({ order: '8' })
  await expect(shops.getByRole('heading', { level: 3 }).first()).toHaveText('街坊大食堂')
  await bar('筛选').tap()
  await bar('新商家').tap()
  await bar('20元以下').tap()
  // Sorting and filters replace each other here. `order` 8 from the step before is gone once the
  // filters are applied, and both filters are gone again when the next step sorts by distance.
  expect(await searched(page, () => bar('完成').tap())).toEqual({ newShop: '1', topPrice: '20' })
  await bar('综合排序').tap()
  expect(await searched(page, () => bar('距离近').tap())).toEqual({ order: '2' })

  await shops.getByText('全部商家').tap()
  const ofCategory = frame(page, category)
  await ofCategory.getByRole('searchbox').fill('面')
  await ofCategory.getByRole('button', { name: '搜索' }).tap()
  // In the category list the keyword has to survive a change of sorting, so it is expected beside
  // the new `order`.
  expect(await searched(page, () => ofCategory.getByRole('button', { name: '销量高' }).tap())).toEqual({
    order: '8',
    majorId: '',
    keyword: '面',
  })
  await ofCategory.getByText('建六面家').tap()
  await expect(frame(page, menu)).toBeVisible()
  // The place is known from now on.
  await page.goto(`/#/${home}`)
  await expect(frame(page, home)).toContainText('越秀区')
  await expect(frame(page, home)).not.toContainText('定位服务未开启')
})

test('a dish is looked for, then all shops around another address', async ({ page }) => {
  await page.goto(`/#/${found}?name=${encodeURIComponent('红豆沙')}`)
  const shops = frame(page, found)
  await expect(shops).toContainText('阿婆糖水')
  await expect(shops).not.toContainText('恩宁烧腊')
  await shops.getByRole('button', { name: '请选择收货地址' }).tap()
  await frame(page, chooser).getByText('陈小满').first().tap()
  // The dot asks for at least one character after the colon, so a label without an address would
  // not pass.
  await expect(shops.getByRole('button', { name: /送至：./ })).toBeVisible()
  // This shop was absent while only the dish counted; picking the address is what brings it in.
  await expect(shops).toContainText('恩宁烧腊')

  // Whoever keeps their position to themselves keeps the address that they have picked.
  await page.goto(`/#/${home}`)
  await frame(page, home).getByRole('button', { name: '广东省东莞市' }).tap()
  await frame(page, chooser).getByText('花城汇').tap()
  await frame(page, home).getByRole('button', { name: '开启定位' }).tap()
  // The refusal is awaited before the address is checked. The other way round, the check could
  // pass before the refusal had any chance to replace the address.
  await expect(page.getByText('访问位置被拒绝')).toBeVisible()
  await expect(frame(page, home)).toContainText('花城汇')

  await page.goto(`/#/${store}?id=${foodShops[0]!.id}`)
  await expect(frame(page, store)).toContainText('出餐时间15约分钟')
  await expect(frame(page, store)).toContainText('外卖配送 /门店自提 /打包带走 /')
})

test('an order is paid later, called off, followed and rated', async ({ page }) => {
  // The ids come from the sandbox by the name of the dish, and the `!` means that the test breaks
  // off here or soon after if the dish is no longer in the first section of the second shop's
  // menu.
  const dish = menuOf(foodShops[1]!.id)[0]!.dishes.find(({ name }) => name === '双拼饭')!
  const [sku] = dish.skus
  const userAddressId = id('address', 5000)
  // Both calls share one address and one order tag, so the price asked for belongs to the very
  // order that is placed. `data` is spread last and could override either.
  const ask = async <T>(call: string, data: object) => {
    const reply = await page.request.post(`/mallapi/orderinfo/${call}`, {
      headers: { 'third-session': 'demo' },
      data: { orderTag: 3, userAddressId, ...data },
    })
    return ((await reply.json()) as { data: T }).data
  }
  // The price is asked for first and handed back as `paymentPrice` with the order; the payment
  // dialog further down must show the same amount.
  const { payAmount } = await ask<{ payAmount: number }>('computePrice', {
    skuItems: [{ skuId: sku!.id, num: 1 }],
  })
  await ask('new', {
    skus: [{ skuId: sku!.id, quantity: 1 }],
    paymentPrice: payAmount,
    userMessage: '晚点接单',
  })

  await page.goto(`/#/${orders}`)
  const list = frame(page, orders)
  // A locator is looked up anew at each use, so `newest` is whichever article stands first at that
  // moment. After a cancellation or a change of tab it can be another order.
  const newest = list.getByRole('article').first()
  await expect(newest).toContainText('待付款')
  await newest.getByText('双拼饭').tap()
  const order = frame(page, detail)
  // The order is only seconds old, so the countdown is in its fifth minute: 00:04:59 down to
  // 00:04:00 all match.
  await expect(order.getByRole('timer')).toHaveText(/00:04:\d\d/)
  await page.getByRole('button', { name: '立即付款' }).tap()
  const ways = page.getByRole('dialog', { name: '支付方式' })
  await expect(ways).toContainText(String(payAmount))
  await ways.getByRole('radio', { name: '支付宝' }).tap()
  await ways.getByRole('button', { name: '确定支付' }).tap()
  const bank = frame(page, 'shopPackage/pages/public/webview/webview')
  // The payment page is a site in an iframe inside the app's web view. Its buttons are reached
  // through `contentFrame()`, whereas the button that leads back belongs to the web view around
  // it.
  await bank.locator('iframe').contentFrame().getByRole('button', { name: '付款', exact: true }).tap()
  await expect(bank.locator('iframe').contentFrame().getByText('请返回商城查看订单')).toBeVisible()
  await bank.getByRole('button', { name: '返回' }).tap()
  await expect(order).toContainText('商家待接单')
  await hasRead(page)
  await page.getByRole('button', { name: '取消订单' }).tap()
  // The page and the dialog have a button of the same name, so this one is looked for within the
  // dialog.
  await page.getByRole('alertdialog').getByRole('button', { name: '取消订单' }).tap()
  await expect(newest).toContainText('退款中')

  await list.getByText('骑手配送中').waitFor()
  await list.getByText('萝卜牛腩汤粉').first().tap()
  await expect(order.locator('.map-view')).toContainText('骑手')
  await expect(order).toContainText('罗师傅')
  await page.goBack()

  await list.getByRole('tab', { name: '待评价' }).tap()
  await expect(newest).toContainText('恩宁烧腊')
  await newest.getByRole('button', { name: '去评价' }).tap()
  const form = frame(page, review)
  await form.getByRole('button', { name: '快速准时' }).tap()
  // Counted from zero, this is the fifth choice, the one that reads 非常满意.
  await form.getByRole('radio').nth(4).tap()
  await expect(form).toContainText('非常满意')
  await page.getByRole('button', { name: '立即评价' }).tap()
  await expect(page.getByText('评价成功', { exact: true })).toBeVisible()
  await expect(newest).not.toContainText('恩宁烧腊')

  // The same once more: no payment of before is in its way. As long as the shop refuses, the cart is as it was.
  await list.getByRole('tab', { name: '全部订单' }).tap()
  const eaten = list.getByRole('article').filter({ hasText: '已评价' }).first()
  const headers = { 'third-session': 'demo' }
  const shopId = foodShops.find(({ name }) => name === '恩宁烧腊')!.id
  const data = { shopId, skuId: menuOf(shopId)[0]!.dishes[0]!.skus[0]!.id, type: '1' }
  // The same dish is added twice, one after the other, which makes one line with quantity 2, as
  // `asItWas` has it.
  for (const _ of [1, 2]) await page.request.post('/mallapi/shopCart/add', { headers, data })
  const cart = async () =>
    (await (await page.request.get(`/mallapi/shopCart/get?shopId=${shopId}`, { headers })).json()) as object
  // `toMatchObject` ignores further fields but compares the length of the array, so a second line
  // in the cart would fail.
  const asItWas = { data: { foodShopCartItemList: [{ skuId: data.skuId, quantity: 2 }] } }
  const answers = [
    ['**/shopCart/another', (route: Route) => route.fulfill({ json: { code: 1, msg: '商家休息中' } })],
    // It is emptied, and nobody hears of it.
    ['**/shopCart/clear*', (route: Route) => route.fetch().then(() => route.abort())],
  ] as const
  // The first round refuses the repeat itself. In the second the server does empty the cart, but
  // the page sees a failed request, so the two portions have to be put back. Each failure ends in
  // a dialog that is closed by its last button.
  for (const [call, answer] of answers) {
    const over = await answerFor(page, call, answer)
    await eaten.getByRole('button', { name: '再来一单' }).tap()
    await page.getByRole('alertdialog').getByRole('button').last().tap()
    over()
    // Polled, because what the tap has set off may still be under way when the cart is first read.
    await expect.poll(cart).toMatchObject(asItWas)
  }
  // With nothing in its way now, the same button leads to the menu without a dialog to answer.
  await eaten.getByRole('button', { name: '再来一单' }).tap()
  await expect(frame(page, menu).locator('.bottom-bar')).toContainText('预估配送费￥3')
  await frame(page, menu).getByRole('button', { name: '去结算' }).tap()
  await expect(frame(page, 'shopPackage/pages/submitOrder/index')).toContainText('宜安广场')
})
