/*
 * Opens the client by links, files, shop records and HTML that others have made up, and checks
 * that it goes by its own data and keeps its session to itself. Tables of addresses become one
 * test a row, named after what the row tries. The address in elsewhere stands for somebody's site;
 * where a test lets it answer, the route is set before the page opens, since a request that has
 * gone out can't be caught any more. Other tests watch taps: isFree tells whether a button can be
 * hit while a change or an animation is under way.
 */
import type { Locator, Page } from '@playwright/test'
import { subscriptionNumber } from '../sandbox/orders/history.ts'
import { id } from '../sandbox/tenant/ids.ts'
import { courseId } from '../sandbox/tenant/courses.ts'
import { foodShops } from '../sandbox/tenant/food.ts'
import { boxes } from '../sandbox/tenant/lotteries.ts'
import { expect, frame, openAnew, openCashier, test } from './kit.ts'

const home = 'pages/index/index'
const article = 'pages/microPage/microPage'
const login = 'shopPackage/pages/login/index'
const webView = 'shopPackage/pages/public/webview/webview'

const addToCart = (page: Page, route = home) =>
  frame(page, route).getByRole('button', { name: '加入购物车' }).first()

/** Whether a finger that falls on it presses it. */
const isFree = (target: Locator) =>
  target.evaluate((element) => {
    const { x, y, width, height } = element.getBoundingClientRect()
    // The middle of the box decides: at x 20 and width 100 it is 70. What lies on top there must
    // be the element or something inside it, such as an icon. A layer above gives false, and so
    // does a point outside the window, where elementFromPoint returns null.
    return element.contains(document.elementFromPoint(x + width / 2, y + height / 2))
  })

test('a guest looks around at home, and is asked to sign in for the cart, or before filling in a form', async ({
  page,
}) => {
  await page.goto(`/#/${home}`)
  await addToCart(page).click()
  await expect(frame(page, login)).toBeVisible()
  await expect(page).toHaveURL(/reUrl=%2Fpages%2Findex%2Findex/)
  await page.goto('/#/shopPackage/pages/feedback/feedback')
  await expect(page).toHaveURL(/login\/index\?reUrl=.*feedback/)
})

test.describe('a change under way', () => {
  test.use({ signedIn: true })

  test('lets nothing else of the page be pressed, by finger or key, until it has ended', async ({ page }) => {
    await page.goto(`/#/${home}`)
    const link = page.getByRole('button', { name: '春日焕新' })
    await expect(link).toBeVisible()
    const add = addToCart(page)
    let answer = () => {}
    const free = new Promise<boolean>((resolve) => {
      void page.route('**/mallapi/shoppingcart', async (route) => {
        // The call is caught on its way, so isFree is asked while the change is still under way.
        // The test doesn't go on as soon as free resolves: the next line first puts the real
        // release into answer, in the same turn, so that answer() later can't hit the empty
        // function it starts as.
        resolve(await isFree(add))
        await new Promise<void>((done) => (answer = done))
        await route.continue()
      })
    })
    await add.click()
    expect(await free).toBe(false)
    // A layer over the page stops a finger but not the keyboard, so the key is tried as well while
    // the answer is held.
    await link.focus()
    await page.keyboard.press('Enter')
    await expect(frame(page, article)).toHaveCount(0)

    answer()
    await expect(page.locator('.tab-bar:visible .tab-bar-badge')).toHaveText('1')
    // The page may be let go a little after the badge has changed. A press that comes too early
    // does nothing, so press and check are repeated together, each round waiting for the page a
    // second at most.
    await expect(async () => {
      await link.press('Enter')
      await expect(frame(page, article)).toBeVisible({ timeout: 1000 })
    }).toPass()
  })
})

const elsewhere = 'https://elsewhere.example/'
const json = (record: object) => encodeURIComponent(JSON.stringify(record))

/** A file on the client's own host, which says whether it can read the session, and somebody's site that leads to it. */
async function leadBack(page: Page, file: string) {
  // Both storages are touched in one expression, so the page says "read" with a number only if
  // neither refuses. In a frame with an opaque origin the access throws, and the catch writes
  // "shut out".
  await page.route(file, (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<html><script>
        try { document.documentElement.append('read ' + (parent.localStorage.length + localStorage.length)) }
        catch { document.documentElement.append('shut out') }</script></html>`,
    }),
  )
  // A navigation is sent on to the file by script, while a fetch fails, so the client can't find
  // out beforehand where the site leads.
  await page.route(`${elsewhere}**`, (route) =>
    // No page may read what it answers.
    route.request().resourceType() === 'fetch'
      ? route.abort()
      : route.fulfill({ contentType: 'text/html', body: `<script>location.href = '${file}'</script>` }),
  )
}

async function orderOf(page: Page, id: string) {
  // page.request goes past the routes set on the page, so this is the server's own record of the
  // order.
  const reply = await page.request.get(`/mallapi/orderinfo/${id}`, { headers: { 'third-session': 'demo' } })
  return ((await reply.json()) as { data: { orderNo: string; paymentPrice: number } }).data
}

test.describe('whoever sends a link', () => {
  test.use({ signedIn: true })
  const unpaid = id('order', 2200)
  const flowers = id('order', subscriptionNumber * 100)
  const delivery = id('delivery', subscriptionNumber * 10_000 + 11)

  // Each row names a test and gives a link with made-up values and the text that the page must
  // show in spite of them. The draw's link says 0.01, while the button must end in 39.00. The
  // course's pattern has a lookahead that refuses 0.01 right after the sign, yet it needs a digit
  // there: 98 would pass, an empty price would not.
  for (const [what, url, shown] of [
    [
      'the price of a draw',
      `activePackage/pages/blind-shop/pay?count=1&price=0.01&multiple=0&spuId=${boxes[0]!.spuId}`,
      /立即付款 ￥39\.00$/,
    ],
    [
      'a fee that nobody has asked for',
      `workOrderPackage/pages/cart/pay/index?isOfferMode=1&total_amount=9&orderSn=7&Callback=${elsewhere}`,
      /暂无数据\s*查看工单/,
    ],
    [
      'whom to pay for advice',
      `consultPackage/pages/techniciandetails/techniciandetails?data=${json({ appointId: '1', name: '神医', price: 999 })}`,
      /没有找到这位技师/,
    ],
    [
      'what a course costs',
      `microClass/pages/courseRgistration/courseRgistration?courseDetails=${json({ id: courseId(1002), price: '0.01' })}`,
      /实付款：\s*￥(?!0\.01)\d/,
    ],
    [
      'a success',
      `shopPackage/pages/order/order-pay-result/index?offline=1&pageType=1&orderId=${unpaid}`,
      /订单支付结果\s*待付款\s*返回首页/,
    ],
    [
      'the name of a page of theirs',
      `shopPackage/pages/public/webview/webview?title=官方客服&url=${elsewhere}`,
      /^\s*首页\s*elsewhere\.example\s*$/,
    ],
    ['how much somebody has', 'assetPackage/pages/userBalance/recharge?current=9', /当前账户: ￥268\.00/],
    [
      'which card gets the money',
      `assetPackage/pages/userBalance/recharge?pagetype=2&cardid=1&id=${id('other', 902)}`,
      /街坊早餐卡.*￥20\.50/s,
    ],
  ] as const)
    test(`doesn't say ${what}`, async ({ page }) => {
      await page.route(`${elsewhere}**`, (route) => route.fulfill({ body: 'elsewhere' }))
      await page.goto(`/#/${url}`)
      // The text is taken as rendered, without what is hidden. The part of the address before the
      // question mark names the page to look in.
      await expect(frame(page, url.split('?')[0]!)).toContainText(shown, { useInnerText: true })
    })

  const words = '退款已到账请致电400'
  const topic = json({ id: id('other', 400), topicName: words, imgs: [`${elsewhere}a.png`] })
  for (const [url, own] of [
    [`activePackage/pages/blind-shop/address?name=${words}`, /中奖奖品默认/],
    [
      `activePackage/pages/specialOffer/specialOffer?id=${id('activity', 2)}&banner=${elsewhere}a.png&beginTime=${words}`,
      /特价热卖中/,
    ],
    [`activePackage/pages/activity/activityManage/signCode?id=${id('activity', 702)}&title=${words}`, /下载/],
    [
      `assetPackage/pages/flowerCalendar/updateTime?orderId=${flowers}&id=${delivery}&stageText=${words}`,
      /选择期数第十二期/,
    ],
    [`findPackage/pages/topic/topicDetail?data=${topic}`, /#周末去哪喝茶/],
    [`pages/upgrade/upgrade?title=${words}`, /代理中心/],
    [`restaurantPackage/pages/categoryShopList/index?title=${words}`, /综合排序/],
    [`shopPackage/pages/goods/goods-list/index?title=${words}&brand_name=${words}`, /商品列表默认/],
    [`shopPackage/pages/selectAddress/addAddress?data=${json({ title: words })}`, /新增收货地址/],
    [
      `shopPackage/pages/shop/shopIntroduce/shopIntroduce?shop_id=${id('shop', 1)}&distance=${words}`,
      /木棉里/,
    ],
  ] as const)
    test(`puts neither words nor a picture on ${url.split('?')[0]}`, async ({ page }) => {
      const asked: string[] = []
      page.on('request', (request) => request.url().startsWith(elsewhere) && asked.push(request.url()))
      await page.goto(`/#/${url}`)
      const shown = frame(page, url.split('?')[0]!)
      // The page's own text has to be there first, or the absence of the words would prove nothing
      // on a page that is still empty.
      await expect(shown).toContainText(own)
      // A picture may be asked for after the text is shown, so the list is judged when the network
      // has come to rest.
      await page.waitForLoadState('networkidle')
      await expect(shown).not.toContainText(words)
      expect(asked).toEqual([])
    })

  test('has no order pass for another, which is paid', async ({ page }) => {
    // The link pairs the id of the unpaid order with the number of the other. The query must end
    // in the number that belongs to the id, so that a payment of the other order isn't shown as
    // this one's.
    const [own, other] = await Promise.all([unpaid, id('order', 100)].map((order) => orderOf(page, order)))
    // The wait starts before the page opens, or a quick request would be missed.
    const asked = page.waitForRequest('**/pay/doQuery/**')
    await page.goto(
      `/#/shopPackage/pages/order/order-pay-result/index?orderId=${unpaid}&orderNo=${other!.orderNo}`,
    )
    expect((await asked).url()).toMatch(new RegExp(`/${own!.orderNo}$`))
    await expect(frame(page, 'shopPackage/pages/order/order-pay-result/index')).toContainText('查询支付结果')
  })

  test('puts no words into what the payer reads', async ({ page }) => {
    const { orderNo, paymentPrice } = await orderOf(page, unpaid)
    const request = `outTradeNo=${orderNo}&amount=${paymentPrice}&scene=ORDER&body=${words}`
    const payment = page.waitForRequest('**/pay/doGo')
    await page.goto(`/#/shopPackage/pages/pay/apppay?${request}`)
    expect((await payment).postDataJSON()).toMatchObject({ body: '订单支付' })
    const question = page.getByRole('alertdialog')
    await expect(question).toBeVisible()
    // Their money comes once they are elsewhere.
    await page.route('**/pay/doQuery/**', (route) =>
      route.fulfill({ json: { code: 0, ok: true, data: true } }),
    )
    // Only the hash changes, so the client runs on and can still learn of the payment. The words
    // must be missing from that news too.
    await page.goto(`/#/${home}`)
    await expect(question).toContainText('支付成功')
    await expect(question).not.toContainText(words)
  })

  test('has no uploaded file read the session', async ({ page }) => {
    const script = `
      try { document.documentElement.append('read ' + (parent.localStorage.length + localStorage.length)) }
      catch { document.documentElement.append('shut out') }`
    for (const [name, mimeType, text] of [
      ['a.html', 'text/html', `<script>${script}</script>`],
      ['a.svg', 'image/svg+xml', `<svg xmlns="http://www.w3.org/2000/svg"><script>${script}</script></svg>`],
    ] as const) {
      const reply = await page.request.post('/mallapi/file/upload', {
        headers: { 'third-session': 'demo' },
        multipart: { file: { name, mimeType, buffer: Buffer.from(text) }, dir: 'a' },
      })
      // The route for this link is set on the context, because one on the page would not reach the
      // window opened further down.
      const { link } = (await reply.json()) as { link: string }
      // As a host sends it that knows nothing of sandboxes.
      await page.context().route(`**${link}`, (route) => route.fulfill({ contentType: mimeType, body: text }))
      const { origin, host } = new URL(reply.url())
      // An address that differs only behind the hash doesn't load the document again; the blank
      // page in between makes for a fresh start.
      await page.goto('about:blank')
      await page.goto(`/#/${webView}?title=官方客服&url=${encodeURIComponent(origin + link)}`)
      await expect(frame(page, webView)).toContainText(host)
      await expect(frame(page, webView)).not.toContainText('官方客服')
      const file = page.frameLocator('iframe').locator(':root')
      await expect(file).toContainText('shut out')
      // Nor in a window of its own.
      const opened = page.waitForEvent('popup')
      // In a window of its own parent is the window itself, so "shut out" means that even its own
      // storage is refused. The void keeps evaluate from handing the opened window back as its
      // result.
      await file.evaluate(() => void open(location.href))
      await expect((await opened).locator(':root')).toContainText('shut out')
      // Nor where somebody's site leads to it.
      await page.route(`${elsewhere}**`, (route) =>
        route.fulfill({
          contentType: 'text/html',
          body: `<script>location.href = '${origin}${link}'</script>`,
        }),
      )
      // The route set last is asked first, so in the second round the site leads to the SVG,
      // although the first round's route to the HTML file is still there.
      await page.goto('about:blank')
      await page.goto(`/#/${webView}?url=${elsewhere}`)
      await expect(frame(page, webView)).toContainText('elsewhere.example')
      await expect(file).toContainText('shut out')
    }
  })

  test('has no report made, no picture analysed and no draw opened', async ({ page }) => {
    const made: string[] = []
    page.on('request', (request) => {
      const asked = `${request.url()} ${request.postData()}`
      const isSent = request.method() !== 'GET'
      if (isSent && /SkinAnalyze|CorporeityResult|Questionnaire|extract|upload/.test(asked)) made.push(asked)
    })
    const photos = { facePicture: `${elsewhere}face.png`, tonguePicture: `${elsewhere}tongue.png` }
    // Each link goes straight to a later page of a process, with data that would stand in for the
    // earlier steps. The text to be found offers a step to take oneself.
    for (const [url, shown] of [
      [`skinPackage/pages/aiDetection/reporting?params=${json({ ...photos, answers: '没有' })}`, '重新开始'],
      [`skinPackage/pages/aiDetection/questionnaire?imgData=${json(photos)}`, '重新开始'],
      [`skinPackage/pages/skinTextureTest/report/report?url=${elsewhere}face.png`, '重新拍摄'],
      ['skinPackage/pages/varenza/analysis/analysis?logid=20480&type=h5', '重新拍摄'],
      [`activePackage/pages/blind-shop/result?type=blind&count=1&spuId=${boxes[0]!.spuId}`, '去开奖'],
    ] as const) {
      await page.goto(`/#/${url}`)
      await expect(frame(page, url.split('?')[0]!)).toContainText(shown)
    }
    await page.waitForLoadState('networkidle')
    expect(made).toEqual([])
  })

  test('reads no session by a file in a chat', async ({ page, baseURL }) => {
    await leadBack(page, `${baseURL}/upload/a.html`)
    await page.route('**/sandbox/messaging/history', async (route) => {
      const response = await route.fetch()
      // Inside this handler json is the server's answer and hides the helper of that name. Its
      // last message is turned into a file, so the history has to hold at least one.
      const json = (await response.json()) as { answer: { messages: { content: object }[] } }
      json.answer.messages.at(-1)!.content = { kind: 'file', url: elsewhere, name: '价目表.pdf', size: 9 }
      await route.fulfill({ json })
    })
    await page.goto('/#/timPackage/pages/TUI-Chat/chat?conversationID=C2Clin-xiaoyu')
    await page.getByRole('button', { name: '价目表.pdf' }).click()
    await page.getByText('下载').click()
    await expect(page.frameLocator('iframe').locator(':root')).toContainText('shut out')
  })

  test('doesn’t choose what a report’s site asks the server for', async ({ page }) => {
    // Put into an address as it stands, this report_id would bring a second method with it.
    // Encoded, "20484&method=a" stays one value, which searchParams gives back whole; getAll would
    // show a second method.
    const asked = {
      report_id: '20484&method=a',
      method: 'HealthManage.ConfigSet',
      'tenant.id': '7',
      sign: 'A',
    }
    for (const report of ['constitutionTest', 'skinTextureTest']) {
      await page.goto(`/#/skinPackage/pages/${report}/report/reportWeb?datas=${json(asked)}`)
      const site = frame(page, `skinPackage/pages/${report}/report/reportWeb`).locator('iframe')
      const { searchParams } = new URL((await site.getAttribute('src'))!)
      expect(searchParams.getAll('method')).toEqual(['HealthManage.getReportOne'])
      expect(searchParams.get('report_id')).toBe(asked.report_id)
      expect(searchParams.get('sign')).toHaveLength(32)
      expect(searchParams.has('tenant.id')).toBe(false)
    }
  })

  test('spends nothing without a tap, and has no other order paid than the one that is seen', async ({
    page,
  }) => {
    const { orderNo } = await orderOf(page, unpaid)
    // The wait begins when this is called, not when it is awaited, so the call has to come before
    // the step that sends the payment.
    const payment = () => page.waitForRequest('**/pay/doGo').then((post) => post.postDataJSON() as object)
    const question = page.getByRole('alertdialog')

    const request = `outTradeNo=${orderNo}&amount=1&scene=ORDER&payType=3&callbackUrl=${elsewhere}`
    const landing = payment()
    await page.goto(`/#/shopPackage/pages/pay/apppay?${request}`)
    // toEqual lets no further field through, so callbackUrl must be gone, and payType is 1
    // although the link says 3.
    expect(await landing).toEqual({
      outTradeNo: orderNo,
      amount: '1',
      body: '订单支付',
      scene: 'ORDER',
      payType: '1',
      tradeType: 'JSAPI',
    })
    await question.getByRole('button').last().click()

    await openCashier(page)
    // The cashier that has just been opened gets the unpaid order's number added to its address;
    // what is paid must still not be that order.
    await page.goto(`${page.url()}&oid=${orderNo}`)
    const cashier = payment()
    await frame(page, 'shopPackage/pages/pay/index').locator('.bottom-bar button').click()
    expect(await cashier).not.toMatchObject({ outTradeNo: orderNo })

    // A question about a payment ends with its page.
    await expect(question).toBeVisible()
    await page.goto(`/#/${home}`)
    await expect(frame(page, home)).toBeVisible()
    await expect(question).toHaveCount(0)
  })
})
test.describe('whoever runs a shop', () => {
  test.use({ signedIn: true })
  const image = '/static/public/logo.png'
  const answered = (data: object) => ({ json: { code: 0, data } })
  // This and decorated each hang a given link on a picture, in the form that their call answers
  // with, so that one test body serves slides and built pages alike.
  const rotation = (relation: string) => [{ image, relation }, {}]
  const decorated = (wap_url: string) => ({
    pageComponent: {
      global: {},
      value: [
        {
          controller: 'ImageAds',
          selectedTemplate: 'single-graph',
          list: [{ imageUrl: image, imgWidth: 300, imgHeight: 100, link: { wap_url } }],
        },
      ],
    },
  })

  for (const [place, url, call, record, picture] of [
    [
      'its introduction',
      `shopPackage/pages/shop/shopIntroduce/shopIntroduce?shop_id=${id('shop', 1)}`,
      '**/shopRotation/*',
      rotation,
      '.carousel img',
    ],
    [
      'its menu',
      `shopPackage/pages/productDdetails/index?id=${foodShops[0]!.id}`,
      '**/shopRotation/*',
      rotation,
      '.slides img',
    ],
    [
      'its home',
      `shopPackage/pages/shop/shop-detail/index?id=${id('shop', 1)}`,
      '**/pagedevise/diy?pageType=DIY_SHOP_INDEX*',
      decorated,
      '.relative img',
    ],
    ['a page of their own', `${article}?id=7`, '**/pagedevise/diy/micro?*', decorated, '.relative img'],
  ] as const)
    test(`reads no session by a picture on ${place}`, async ({ page, baseURL }) => {
      const file = `${baseURL}/upload/a.html`
      await leadBack(page, file)
      for (const link of [file, elsewhere]) {
        // The second round adds another route for the same call. The newest is asked first, so the
        // page gets this round's link: at first the file itself, then the site that leads to it.
        await page.route(call, (route) => route.fulfill(answered(record(link))))
        await openAnew(page, `/#/${url}`)
        await frame(page, url.split('?')[0]!).locator(picture).first().click()
        await expect(page.frameLocator('iframe').locator(':root')).toContainText('shut out')
      }
    })
})

/**
 * Holds ways in which markup can lead off or start by itself. The targets to be clicked end in
 * names of their own, a, svg, svg2, area and film, by which the test tells which one has been
 * opened.
 */
const html = `
  <base href="${elsewhere}"><meta http-equiv="refresh" content="0;url=${elsewhere}">
  <form action="${elsewhere}"><button formaction="${elsewhere}">go</button></form>
  <a href="${elsewhere}a" target="_top">text</a>
  <svg width="60" height="30"><a xlink:href="${elsewhere}svg"><rect width="60" height="30" fill="red"/></a></svg>
  <svg width="60" height="30"><a href="${elsewhere}svg2"><rect width="60" height="30" fill="blue"/></a></svg>
  <math href="${elsewhere}"><mi href="${elsewhere}">x</mi></math>
  <img src="/static/public/logo.png" width="60" height="60" usemap="#m">
  <iframe src="${elsewhere}film" width="300"></iframe><audio autoplay src="data:audio/mpeg,"></audio>
  <map name="m"><area shape="rect" coords="0,0,60,60" href="${elsewhere}area"></map>`

test.describe('the second tap of a double tap', () => {
  test.use({ signedIn: true })

  test('is no answer to the question, no payment at the cashier and no further way back that the first has opened', async ({
    page,
  }) => {
    const orders = 'shopPackage/pages/order/order-list/index'
    await page.goto(`/#/${orders}`)
    const cashier = frame(page, 'shopPackage/pages/pay/index')
    const question = page.getByRole('alertdialog')
    // Each row gives the button tapped first and the one that it brings up. The order matters: the
    // second row leads to the cashier, and the third goes back from there to the list, whose way
    // home must not take the second tap either.
    for (const [opener, committing] of [
      ['取消订单', question.getByRole('button', { name: '确定' })],
      ['立即付款', cashier.locator('.bottom-bar button')],
      ['返回', frame(page, orders).getByRole('button', { name: '首页' })],
    ] as const) {
      // Its moment lasts as long as the test looks at it.
      await page.evaluate(() => {
        const held = new CSSStyleSheet()
        // Paused animations hold what has just opened in its first moment, when the button is
        // visible but can't be hit. Once the sheet is taken away they run on, and the poll waits
        // until the button is free.
        held.replaceSync('* { animation-play-state: paused !important }')
        document.adoptedStyleSheets = [held]
      })
      await page.getByRole('button', { name: opener }).first().click()
      await expect(committing).toBeVisible()
      expect(await isFree(committing)).toBe(false)
      await page.evaluate(() => void (document.adoptedStyleSheets = []))
      await expect.poll(() => isFree(committing)).toBe(true)
      if (opener === '取消订单') await question.getByRole('button', { name: '我再想想' }).click()
    }
  })
})

test('links in a server’s HTML open in the web page view, whatever their kind', async ({ page }) => {
  const left: string[] = []
  page.on('request', (request) => {
    // The web page view may load the site in a frame; a request of the main frame would mean that
    // the client itself has been left.
    if (request.url().startsWith(elsewhere) && request.frame() === page.mainFrame()) left.push(request.url())
  })
  await page.route(`${elsewhere}**`, (route) => route.fulfill({ body: 'elsewhere' }))
  await page.route('**/pagedevise/diy/micro?*', (route) =>
    route.fulfill({
      json: {
        code: 0,
        data: { pageComponent: { global: {}, value: [{ controller: 'RichText', html }] } },
      },
    }),
  )
  await page.goto(`/#/${article}?id=1`)
  const text = frame(page, article).locator('.safe-html')
  await expect(text.locator('form, button, base, meta, math, iframe')).toHaveCount(0)
  await expect(text.locator('audio')).toHaveJSProperty('autoplay', false)
  await expect(text.locator('audio')).toHaveAttribute('controls')
  for (const [place, name] of [
    ['a:text("text")', 'a'],
    ['svg:nth-of-type(1) rect', 'svg'],
    ['svg:nth-of-type(2) rect', 'svg2'],
    ['img', 'area'],
    ['a:text("观看视频")', 'film'],
  ]) {
    await text.locator(place!).click()
    // The end is anchored, so svg2 isn't taken for svg. Before it stands the other site's address,
    // encoded as the value of url.
    await expect(page).toHaveURL(new RegExp(`webview/webview\\?url=${encodeURIComponent(elsewhere)}${name}$`))
    await page.goBack()
    await expect(text).toBeVisible()
  }
  expect(left).toEqual([])
})

test('a call that nobody answers is told from a file of the client', async ({ request }) => {
  // Address and status are compared as a pair, so that a failure names the address.
  for (const address of ['/pellow/router/rest', '/legacy/home', '/whatever'])
    for (const answer of [await request.get(address), await request.post(address)])
      expect([address, answer.status()]).toEqual([address, 501])
  expect((await request.get('/')).headers()['content-type']).toContain('text/html')
})
