/*
 * Asks for money back and sends goods back, starting from the order list, from a fresh payment or
 * from the list of returns, and checks the amounts, the requests that leave and the page the user
 * ends on. The tests reach the form through an order's detail page, where the goods are ticked
 * first. Replies are altered on their way to the page, to play a failed calculation, a parcel that
 * leaves meanwhile or a second return. Such a change has to be in place before the page asks.
 */
import { amend, answerFor, expect, frame, openCashier, payAtCashier, test } from './kit.ts'

test.use({ signedIn: true })

const orders = 'shopPackage/pages/order/order-list/index'
const detail = 'shopPackage/pages/order/order-detail/index'
const request = 'shopPackage/pages/order/order-refunds/submitRefund/submitRefund'
const records = 'shopPackage/pages/order/order-refundsList/index'
const sendBack = 'shopPackage/pages/order/order-refunds/returnGoods/returnGoods'

const name = '布面方格手账本 A5'

test('money back for a part of an order, asked for once however often it is tapped', async ({ page }) => {
  await page.goto(`/#/${orders}?status=3`)
  await frame(page, orders).getByText(name).tap()
  await frame(page, detail).getByRole('checkbox', { name }).tap()
  // `times: 1` lets the first calculation fail and the next one through, so the retry button gets
  // a real amount.
  await page.route('**/afterSales/computeRefundAmount', (route) => route.abort(), { times: 1 })
  await page.getByRole('button', { name: '申请退货退款' }).tap()

  // Nothing goes out before the shop has said how much it can be.
  const form = frame(page, request)
  const dialog = page.getByRole('alertdialog')
  const submit = page.locator('.bottom-bar:visible').getByRole('button', { name: '申请退货退款' })
  await dialog.getByRole('button').last().tap()
  await expect(submit).toBeDisabled()
  await form.getByRole('button', { name: '重试' }).tap()
  const amount = form.getByLabel('退款金额')
  await expect(amount).toHaveValue('73.08')

  const reason = form.getByRole('radio', { name: '供应商原因' })
  await reason.check({ force: true })
  await form.getByRole('button', { name: '减少' }).tap()
  // One piece instead of two: half of 73.08 is 36.54. Changing the number also clears the reason
  // chosen before, which is why it is picked again further down.
  await expect(amount).toHaveValue('36.54')
  await expect(reason).not.toBeChecked()

  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), form.getByLabel('添加图片').tap()])
  await chooser.setFiles('public/static/public/logo.png')
  await expect(form.getByLabel('删除')).toBeVisible()
  for (const answer of ['已收到货', '不需要退货', '供应商原因'])
    await form.getByRole('radio', { name: answer, exact: true }).check({ force: true })
  await form.getByLabel('备注原因').fill('封面有折痕')

  const sent: Record<string, unknown>[] = []
  // Keeps the body, lets the server answer, and rewrites a code of 0 to 200, while a refusal keeps
  // its own code. The form has to take 200 as success, too.
  await page.route('**/mallapi/afterSales', async (route) => {
    sent.push(route.request().postDataJSON() as Record<string, unknown>)
    const response = await route.fetch()
    const reply = (await response.json()) as { code: number }
    // Some servers say 200 where others say 0.
    await route.fulfill({ response, json: { ...reply, code: reply.code || 200 } })
  })
  await amount.fill('-5')
  await submit.tap()
  await expect(page.getByText('请输入正确的退款金额')).toBeVisible()
  await amount.fill('100')
  await expect(amount).toHaveValue('73.08')
  // The field cuts 100 down to 73.08, the price of both pieces, but one piece allows 36.54 and the
  // server refuses. This is the first entry in `sent`; the -5 before it was stopped in the form
  // and isn't there.
  await submit.tap()
  await expect(dialog).toContainText('最多可退 36.54 元')
  await dialog.getByRole('button').last().tap()
  await amount.fill('10,5')
  // The comma in 10,5 is read as a decimal point, so 10.5 is sent. Two taps must add one entry,
  // which makes `sent[1]` the request that is looked at below.
  await submit.dblclick()
  await expect(page.getByText('已提交')).toBeVisible()
  // The page may have gone by now.
  const buttons = page.locator('.bottom-bar:visible button')
  // Clicks inside the page, without Playwright's waiting, and does nothing if no button is left.
  // An ordinary tap would wait for a button that may be gone.
  await buttons.evaluateAll((all: HTMLElement[]) => all.forEach((button) => button.click()))
  await expect(frame(page, orders)).toBeVisible()
  expect(sent).toHaveLength(2)
  expect(sent[1]).toMatchObject({
    applyAmount: 10.5,
    refundsFreightAmount: 0,
    afterReason: '供应商原因',
    orderItems: [{ num: 1 }],
    received: '1',
    returnOrNot: false,
    afterSalesPhoto: [expect.stringMatching(/\w/)],
  })

  // Some servers write codes as texts.
  await amend<{ records: { orderItems: { refundStatus: unknown }[] }[] }>(
    page,
    '**/afterSales/order?*',
    (found) => {
      for (const item of found.records.flatMap(({ orderItems }) => orderItems))
        item.refundStatus = String(item.refundStatus)
    },
  )
  await page.goto(`/#/${records}`)
  await page.getByRole('tab', { name: '退货订单' }).tap()
  const asked = frame(page, records).getByRole('link').filter({ hasText: name })
  await expect(asked).toContainText('封面有折痕')
  await expect(asked).toContainText('申请退款金额')
})

test('whoever wants their money back right after paying comes back to the order', async ({ page }) => {
  await openCashier(page)
  await payAtCashier(page)
  await page.getByRole('button', { name: '查看订单' }).tap()
  await frame(page, detail).getByRole('checkbox', { name: '粗陶马克杯' }).tap()
  await page.getByRole('button', { name: '申请退款' }).tap()
  const form = frame(page, request)
  await form.getByRole('radio', { name: '个人原因' }).check({ force: true })
  await page.locator('.bottom-bar:visible').getByRole('button', { name: '申请退款' }).tap()
  await expect(form).toHaveCount(0)
  await expect(frame(page, detail)).toBeVisible()
})

test('when the parcel leaves while the form is open, it asks about the goods, too', async ({ page }) => {
  // The order was read before.
  const leave = await answerFor(page, /\/orderinfo\/\d+$/, async (route) => {
    // Until leave() is called, the order is read with `allowAfterSales` set to 1, and the detail
    // page offers money back without a return. Submitting afterwards meets the real state, so the
    // form stays open, asks two more questions and keeps the remark.
    const response = await route.fetch()
    const reply = (await response.json()) as { data: { allowAfterSales: number } }
    reply.data.allowAfterSales = 1
    await route.fulfill({ json: reply })
  })
  await page.goto(`/#/${orders}?status=3`)
  await frame(page, orders).getByText(name).tap()
  await frame(page, detail).getByRole('checkbox', { name }).tap()
  await page.getByRole('button', { name: '申请退款' }).tap()
  const form = frame(page, request)
  await form.getByRole('radio', { name: '个人原因' }).check({ force: true })
  await form.getByLabel('备注原因').fill('买错了')
  leave()
  const submit = page.locator('.bottom-bar:visible button')
  await submit.tap()
  await expect(page.getByText('商品已经发出')).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  // `exact` matters here: 需要退货 is also the end of 不需要退货, and a loose match would find both
  // answers.
  for (const answer of ['未收到货', '需要退货'])
    await form.getByRole('radio', { name: answer, exact: true }).check({ force: true })
  await expect(form.getByLabel('备注原因')).toHaveValue('买错了')
  await submit.tap()
  await expect(page.getByText('已提交')).toBeVisible()
})

test('a request that a sign-in has cut off never turns up on another order', async ({ page }) => {
  const toForm = async (goods: string) => {
    await page.goto(`/#/${orders}?status=1`)
    await frame(page, orders).getByText(goods).tap()
    await frame(page, detail).getByRole('checkbox', { name: goods }).tap()
    await page.getByRole('button', { name: '申请退款' }).tap()
    await expect(frame(page, request).getByLabel('退款金额')).not.toHaveValue('')
  }
  const form = frame(page, request)
  await toForm('厚帆布手提袋')
  await form.getByLabel('备注原因').fill('带子太短')
  await form.getByRole('radio', { name: '个人原因' }).check({ force: true })
  // The user is put aside before the session is spoilt and written back together with a working
  // one. The session values carry inner quotation marks because they are stored as JSON texts.
  const user = await page.evaluate(() => localStorage.getItem('user_info')!)
  await page.evaluate(() => localStorage.setItem('third_session', '"gone"'))
  await page.locator('.bottom-bar:visible').getByRole('button', { name: '申请退款' }).tap()
  await expect(frame(page, 'shopPackage/pages/login/index')).toBeVisible()

  await page.evaluate((user) => {
    localStorage.setItem('third_session', '"demo"')
    localStorage.setItem('user_info', user)
  }, user)
  await toForm('棉麻条纹抱枕')
  await expect(form.getByRole('listitem')).toContainText('棉麻条纹抱枕')
  await expect(form.getByLabel('备注原因')).toHaveValue('')
})

test('goods are sent back', async ({ page }) => {
  // Another return of the same order waits for its own parcel.
  await amend<{ records: { id: string; afterSalesStatus: number; orderItems: object[] }[] }>(
    page,
    '**/afterSales/order?afterSalesType=2*',
    ({ records }) => {
      // Copies the waiting return under another id and with other goods, and puts it in front. The
      // order then has two parcels, the notebook first and the lamp second, so `last()` below
      // means the real one.
      const waiting = records.find(({ afterSalesStatus }) => afterSalesStatus === 20)
      if (waiting) records.unshift({ ...waiting, id: '1', orderItems: [{ spuName: '布面方格手账本' }] })
    },
  )
  await page.goto(`/#/${records}`)
  await page.getByRole('tab', { name: '退货订单' }).tap()
  await frame(page, records).getByRole('link').filter({ hasText: '待退货' }).last().tap()
  const parcels = frame(page, detail).locator('section').filter({ hasText: '操作退货' })
  await expect(parcels).toHaveText([/待退货.*布面方格手账本/, /待退货.*蘑菇台灯/])
  await parcels.last().getByRole('button').tap()
  const form = frame(page, sendBack)
  await expect(form.getByText('庙前西街')).toBeVisible()
  const submit = page.getByRole('button', { name: '提交' })
  const company = form.getByLabel('快递公司', { exact: true })
  await company.fill('顺丰')
  // The number is asked for first. With that filled in, the company is still refused, because
  // typing its name isn't choosing it; Enter brings up the list to pick from.
  await submit.tap()
  await expect(form.getByText('快递单号不能为空')).toBeVisible()
  await form.getByLabel('快递单号').fill('SF1399206041900')
  await submit.tap()
  await expect(page.getByText('请选择快递公司', { exact: true })).toBeVisible()
  await company.press('Enter')
  await page.getByRole('dialog').getByRole('button', { name: '顺丰速运' }).tap()

  let calls = 0
  // A matching address adds 1 and another adds 0, so after the double tap the sum is the number of
  // parcels sent.
  page.on('request', (sent) => (calls += Number(sent.url().endsWith('/sendGoods'))))
  await submit.dblclick()
  await expect(form).toHaveCount(0)
  expect(calls).toBe(1)
  await expect(frame(page, detail)).toContainText('退货/退款中')
})
