/*
 * Follows home service orders in the browser, from the form and the choice of a worker to payment,
 * acceptance, appeal and cancelling. Much of it is about answers that get lost: the sandbox
 * carries out a payment or a command while the page hears nothing, and the page must neither send
 * it twice nor let another decision overtake it. sentTo records the requests, and the tests
 * compare that list with the few they expect. Orders are picked by the end of their number, and
 * some serve several tests, so each test needs the sandbox in its initial state.
 */
import type { Page } from '@playwright/test'
import { homeServices } from '../sandbox/tenant/homeServices.ts'
import { workers } from '../sandbox/tenant/workers.ts'
import { amend, answerFor, expect, frame, hasRead, test, turn } from './kit.ts'

test.use({
  signedIn: true,
  permissions: ['microphone'],
  // Adds to the launch arguments that are already set instead of replacing them. With these two,
  // Chromium provides an artificial microphone and answers the permission prompt itself, so
  // recording works on a machine without one.
  launchOptions: async ({ launchOptions }, use) => {
    const fakes = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']
    await use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...fakes] })
  },
})

const at = (page: Page, route: string) => frame(page, `workOrderPackage/pages/${route}`)
const list = 'myWorkList/myWorkList'
const openList = (page: Page) => page.goto(`/#/workOrderPackage/pages/${list}`)
/** An order of the demo user's, by the end of its number. */
const card = (page: Page, number: string) => at(page, list).getByRole('article').filter({ hasText: number })
/**
 * The last match is the one on top when an earlier page or a card has a button of the same name,
 * as with 确认方案. The name must match in full if it is a string; a pattern is matched as it is.
 */
const tap = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().tap()

/** What is sent to an address, as records. */
function sentTo(page: Page, address: string) {
  // This array is handed out at once and goes on filling, so a test can look at it several times.
  // Requests sent before the call aren't in it, so it has to be called before the action.
  const sent: Record<string, unknown>[] = []
  page.on('request', (request) => {
    if (request.url().includes(address)) sent.push(request.postDataJSON() as Record<string, unknown>)
  })
  return sent
}

/** The next of these calls arrives, its answer doesn't. */
const loseAnswer = (page: Page, calls: string) =>
  page.route(calls, (route) => route.fetch().then(() => route.abort()), { times: 1 })

/** Pays at the cashier from the balance; the answer gets lost, and the servers know of the money only later. */
async function payUnheard(page: Page) {
  // Set up before paying: as long as this holds, asking about the payment yields false, so the
  // page can't learn of the money that way. The returned function ends it.
  const hear = await answerFor(page, '**/pay/doQuery/**', (route) =>
    route.fulfill({ json: { code: 0, data: false } }),
  )
  await at(page, 'cart/pay/index').getByRole('radio', { name: '余额支付' }).tap()
  // Has to be in place before the tap. The payment itself goes through in the sandbox, and just
  // its answer is dropped.
  await loseAnswer(page, '**/pay/doGo')
  await tap(page, /立即付款/)
  await page.getByRole('alertdialog').getByRole('button').last().tap()
  // The caller chooses when the confirmation may arrive, or leaves the payment unconfirmed by not
  // calling this.
  return hear
}

test('a plan is refused with a reason, or agreed to and paid', async ({ page }) => {
  const answers = sentTo(page, 'programmeCmd')
  await openList(page)
  await card(page, '0005').getByRole('button', { name: '确认方案' }).tap()
  await expect(at(page, 'myWorkList/programmeProgress')).toContainText('防腐木地台')
  await tap(page, '拒绝方案')
  await tap(page, '确认')
  await expect(page.getByText('请输入拒绝方案原因')).toBeVisible()
  // Refusing without a reason must stay on the page; nothing has been sent so far.
  expect(answers).toEqual([])
  await tap(page, '取消')
  // The agreement takes effect while the page sees an error. The card must move on to the payment
  // all the same.
  await loseAnswer(page, '**/programmeCmd')
  await tap(page, '确认方案')
  await expect(card(page, '0005')).toContainText('待支付报价')
  // An array is matched with its length, so a second sending after the lost answer would fail
  // here.
  expect(answers).toMatchObject([{ cmd: 'save', status: 1, amount: 2680 }])

  const payments = sentTo(page, '/pay/doGo')
  const quotation = card(page, '0005').getByText('方案报价:￥2680.00')
  await expect(quotation).toBeVisible()
  await card(page, '0005').getByRole('button', { name: '支付报价' }).tap()
  // The full match matters: 支付报价 on the card contains this name too.
  await tap(page, '支付')
  await expect(card(page, '0005')).toContainText('待服务')
  await expect(quotation).toBeVisible()
  expect(payments).toMatchObject([{ amount: 2680, scene: 'OTHER', body: '支付报价' }])
})

test('an order hires one worker: while one payment may be on its way, no other begins', async ({ page }) => {
  const payments = sentTo(page, '/pay/doGo')
  await openList(page)
  await card(page, '0004').getByRole('button', { name: '选择雇佣' }).tap()
  const offers = at(page, 'selectEmployment/selectEmployment')
  // The button doesn't name its worker, so it is looked for inside the section that does.
  const choose = (name: string) =>
    offers.locator('section').filter({ hasText: name }).getByRole('button', { name: '选择TA' }).tap()
  const cashier = at(page, 'cart/pay/index')

  await choose('许婉仪')
  await expect(cashier).toContainText('265')
  // Two sources could tell the page that the money has arrived, the payment query and the order
  // itself, and both are kept back. The second passes on the sandbox's real answer and replaces
  // just the status, so the offers stay as they are.
  const late = [
    await payUnheard(page),
    await answerFor(page, '**/workOrder/cmd', async (route) => {
      const reply = (await (await route.fetch()).json()) as { data: { status: string } }
      await route.fulfill({ json: { ...reply, data: { ...reply.data, status: '36' } } })
    }),
  ]
  await page.goBack()
  // Choosing somebody else must be stopped here, as the first payment may already have been taken.
  await choose('梁志强')
  await expect(page.getByText('上一次付款还没有得到确认')).toBeVisible()
  // Both are lifted before the page is told to wait, so that its next questions get the real
  // answers and the waiting can end.
  late.forEach((arrives) => arrives())
  await tap(page, '等待确认')
  await expect(offers).toContainText('待服务')
  await expect(offers.getByRole('button', { name: '选择TA' })).toHaveCount(0)
  await openList(page)
  await expect(card(page, '0004')).toContainText('许婉仪')
  // One payment, over the 265 of the first choice. The second choice has sent none.
  expect(payments).toMatchObject([{ amount: 265, scene: 'OTHER' }])
})

test('nobody pays for an offer that is gone, or another price than they saw', async ({ page }) => {
  await openList(page)
  await card(page, '0004').getByRole('button', { name: '选择雇佣' }).tap()
  const offers = at(page, 'selectEmployment/selectEmployment')
  const choose = offers.getByRole('button', { name: '选择TA' })
  // All three offers must be on the page before the answers are changed, or the user would not
  // have seen the one that disappears.
  await expect(choose).toHaveCount(3)
  // From now on the first offer is missing from the order and the one after it costs 350. The page
  // still shows three, so tapping the first button asks for an offer that is gone.
  await amend<{ offer: { price: number }[] }>(page, '**/workOrder/cmd', (order) => {
    order.offer = order.offer.slice(1)
    order.offer[0]!.price = 350
  })
  await choose.first().tap()
  await expect(page.getByText('这份报价已撤回')).toBeVisible()
  await expect(choose).toHaveCount(2)
  // Lets running handlers finish, then removes the change. The page last heard of 350 while the
  // sandbox says 320, so the next tap meets a price that differs from the one shown, and the
  // dialog has to name the real one before the cashier opens.
  await page.unrouteAll({ behavior: 'wait' })
  await choose.first().tap()
  await expect(page.getByRole('alertdialog')).toContainText('320')
  await tap(page, '确定')
  await expect(at(page, 'cart/pay/index')).toContainText('320')
  // The balance is short or not: nobody asked for another way than the first.
  await expect(at(page, 'cart/pay/index').getByRole('radio', { checked: true })).toHaveCount(1)
})

test('nobody refuses or cancels what their money is on its way to', async ({ page }) => {
  const commands = sentTo(page, '/workOrder/cmd')
  const unconfirmed = page.getByText('上一次付款还没有得到确认')
  await openList(page)
  await card(page, '0008').getByRole('button', { name: '审批补款' }).tap()
  const requests = at(page, 'myWorkList/approvalSupplementaryPayment')
  await requests.getByRole('button', { name: '支付', exact: true }).tap()
  // The returned function isn't kept, so queries about payments go on being answered with false
  // for the rest of the test.
  await payUnheard(page)
  // The sandbox has the money by now. With the status set back to 0 in the answer the page still
  // offers to refuse, which is the moment that has to be caught.
  await amend<{ workOrderSup: { status: number }[] }>(page, '**/getWorkSupInfo*', ({ workOrderSup }) => {
    workOrderSup[0]!.status = 0
  })
  await page.goBack()
  await requests.getByRole('button', { name: '拒绝' }).tap()
  await expect(unconfirmed).toBeVisible()

  await openList(page)
  await expect(card(page, '0004')).toBeVisible()
  await page.reload()
  await card(page, '0004').getByRole('button', { name: '选择雇佣' }).tap()
  await tap(page, '选择TA')
  await at(page, 'cart/pay/index').getByRole('radio', { name: '微信支付' }).tap()
  await tap(page, /立即付款/)
  await tap(page, '支付')
  await expect(at(page, 'cart/paySuccess')).toBeVisible()
  await hasRead(page)
  // Makes the list lag behind the payment: the paid order comes with a status for which its card
  // still offers to cancel.
  await amend<{ records: { orderNo: string; status: string }[] }>(page, '**/workOrder/page*', ({ records }) =>
    records.filter(({ orderNo }) => orderNo.endsWith('0004')).forEach((order) => (order.status = '36')),
  )
  await openList(page)
  await expect(card(page, '0004')).toBeVisible()
  // Drops what the page had in memory, so its knowledge of the payment must have outlasted a
  // reload to stop the cancelling below.
  await page.reload()
  await card(page, '0004').getByRole('button', { name: '取消工单' }).tap()
  await tap(page, '确认')
  await expect(unconfirmed).toBeVisible()
  // Apart from SeeWork no command may have gone out: both the refusal and the cancelling were
  // stopped in the page, before they reached the sandbox.
  expect(commands.filter(({ cmd }) => cmd !== 'SeeWork')).toEqual([])
})

test('more money is paid or refused, each request for itself', async ({ page }) => {
  await openList(page)
  await card(page, '0002').getByRole('button', { name: '审批补款' }).tap()
  const requests = at(page, 'myWorkList/approvalSupplementaryPayment')
  await requests.getByRole('button', { name: '支付', exact: true }).tap()
  const cashier = at(page, 'cart/pay/index')
  await expect(cashier).toContainText('45')
  await cashier.getByRole('radio', { name: '余额支付' }).tap()
  // Kept before paying, while the cashier is open. Opened again later, the same address has to
  // lead to the order and not to a second payment.
  const address = page.url()
  await tap(page, /立即付款/)
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(card(page, '0002')).toContainText('待服务')
  await expect(card(page, '0002').getByRole('button', { name: '审批补款' })).toHaveCount(0)
  // Its address doesn't take the money again.
  await page.goto(address)
  await expect(cashier.getByRole('button', { name: '查看工单' })).toBeVisible()
  await cashier.getByRole('button', { name: '查看工单' }).tap()

  await card(page, '0008').getByRole('button', { name: '审批补款' }).tap()
  await requests.getByRole('button', { name: '拒绝' }).tap()
  await page.getByPlaceholder('请输入不通过的原因').fill('说好包工包料')
  // The refusal is carried out without the page hearing of it, and yet the card must stop offering
  // the approval.
  await loseAnswer(page, '**/workOrder/cmd')
  await tap(page, '确认')
  await expect(card(page, '0008').getByRole('button', { name: '审批补款' })).toHaveCount(0)
})

test('finished work is seen, accepted, rated and appealed against', async ({ page }) => {
  const commands = sentTo(page, '/workOrder/cmd')
  await openList(page)
  await at(page, list).getByRole('tab', { name: '已完成' }).tap()
  await card(page, '0006').getByText('服务内容').tap()
  const detail = at(page, 'myWorkList/workOrderDetail')
  await expect(detail).toContainText('旧件已经带走')
  await expect(detail).toContainText('滤网* 1个')
  await detail.getByRole('button', { name: /动态信息/ }).tap()
  await expect(at(page, 'myWorkList/completeSituation')).toContainText('更新了滤网配件')
  // Two steps, from the situation to the detail and from there to the list, whose tab of finished
  // orders must still be open for the card to be found.
  await page.goBack()
  await page.goBack()

  await card(page, '0006').getByRole('button', { name: '待验收' }).tap()
  await at(page, 'myWorkList/acceptanceReview').getByText('满意', { exact: true }).tap()
  // Accepting takes effect although its answer is lost; the list below shows that it was sent
  // once.
  await loseAnswer(page, '**/workOrder/cmd')
  await tap(page, '确认完成')
  await expect(card(page, '0006')).toContainText('平台复核中')
  await card(page, '0006').getByRole('button', { name: '评价' }).tap()
  // Counting starts at zero, so this is the fourth choice and goes out as score 4. The other two
  // ratings aren't touched and are sent as 5.
  await at(page, 'myWorkList/evaluateWorkOrder').getByRole('radio').nth(3).tap()
  await tap(page, '提交评价')
  await expect(card(page, '0006').getByRole('button', { name: '评价' })).toHaveCount(0)
  // Commands that begin with See are set aside. The match covers number and order of the rest: one
  // acceptance, then one rating.
  expect(commands.filter(({ cmd }) => !String(cmd).startsWith('See'))).toMatchObject([
    { cmd: 'BuyerCheck', checkStatus: 1, opinion: 2, comment: '' },
    { cmd: 'UserComment', score: 4, qualityScore: 5, serviceScore: 5 },
  ])

  await card(page, '0006').getByRole('button', { name: '售后申诉' }).tap()
  const appeal = at(page, 'afterSalesAppeal/afterSalesAppeal')
  await appeal.getByPlaceholder('您可以输入一句话表达具体原因').fill('水渍没有擦')
  await tap(page, '提交申诉')
  await expect(page.getByText('请选择申诉原因').last()).toBeVisible()
  await appeal.getByRole('button', { name: /申诉原因/ }).tap()
  await page.getByRole('radio', { name: '申诉质量问题' }).tap()
  await tap(page, '提交申诉')
  await expect(card(page, '0006')).toContainText('申请售后中')
  // Nothing else can be done with it meanwhile.
  await expect(card(page, '0006').getByRole('button')).toHaveCount(2)
  await expect(card(page, '0006').getByRole('button', { name: '联系客服' })).toBeVisible()
})

test('a paid order that is cancelled names its money, and gives it back', async ({ page }) => {
  // Goes to the balance page on each call and takes the first text made of digits and dots alone,
  // so the caller has to open its own page again afterwards.
  const balance = async () => {
    await page.goto('/#/assetPackage/pages/userBalance/userBalance')
    return Number(
      await page
        .getByText(/^[\d.]+$/)
        .first()
        .textContent(),
    )
  }
  const before = await balance()
  await openList(page)
  const order = card(page, '0021')
  // The order isn't expected among the cards loaded first. Each round scrolls to the last card,
  // which lets the list go on, and then looks for half a second, until the order appears.
  await expect(async () => {
    await page.locator('article').last().scrollIntoViewIfNeeded()
    await expect(order).toBeVisible({ timeout: 500 })
  }).toPass()
  await order.getByRole('button', { name: '取消工单' }).tap()
  await expect(page.getByRole('alertdialog')).toContainText('已支付￥80.00，取消后将原路退回')
  await tap(page, '确认')
  await expect(order).toContainText('已取消')
  await expect(order.getByRole('button', { name: '联系客服' })).toBeVisible()
  // The 80 is the sum that the dialog named, and must be back in full.
  expect(await balance()).toBe(before + 80)
})

test('a refused deposit can be tried again, and pays its own order', async ({ page }) => {
  const forms = sentTo(page, '/remarkGroup/activity')
  const short = homeServices.find(({ goodsMode }) => goodsMode === 2)!
  // Different calls share this address, so the body decides: the payment order is refused,
  // anything else goes its normal way.
  const heal = await answerFor(page, '**/work/router/rest', (route) =>
    route.request().postData()?.includes('order_PayOrder')
      ? route.fulfill({ json: { code: -1, msg: '今天约满了' } })
      : route.fallback(),
  )
  await page.goto(`/#/workOrderPackage/pages/servicesDetail/servicesDetail?id=${short.id}`)
  await page.getByPlaceholder('例如 3 扇').fill('2 扇')
  await at(page, 'servicesDetail/servicesDetail').getByRole('button', { name: '请选择' }).tap()
  await tap(page, '确定')
  await tap(page, '提交')
  await expect(page.getByText('今天约满了')).toBeVisible()
  // The page was not left, so the second attempt starts from the same filled form.
  heal()
  await tap(page, '提交')
  await expect(at(page, 'cart/pay/index')).toContainText(String(short.price))
  // Two submissions, but one form: the second attempt must reuse what the first had already stored
  // instead of sending it again.
  expect(forms).toHaveLength(1)

  // Nobody gets back to the form that has been paid for.
  await at(page, 'cart/pay/index').getByRole('radio', { name: '余额支付' }).tap()
  await tap(page, /立即付款/)
  await expect(at(page, 'cart/paySuccess')).toBeVisible()
  await page.goBack()
  await expect(at(page, list)).toContainText(short.goodsName)
  await expect(at(page, 'servicesDetail/servicesDetail')).toHaveCount(0)
})

test('a worker is found by level, and does the service that is chosen on their page', async ({ page }) => {
  await page.goto('/#/workOrderPackage/pages/worker/workerList/workerList')
  const found = at(page, 'worker/workerList/workerList')
  await found.getByRole('button', { name: '等级筛选' }).tap()
  await page.getByRole('radio', { name: '初级师傅' }).tap()
  await expect(found.getByRole('listitem')).toHaveCount(2)
  await found.getByRole('button', { name: /邓丽珊/ }).tap()
  const worker = at(page, 'worker/workerDetail/workerDetail')
  await expect(worker).toContainText('商品橱窗')
  await worker.getByRole('button', { name: /全屋日常保洁/ }).tap()
  await expect(at(page, 'servicesDetail/servicesDetail')).toContainText('全屋日常保洁')
  const { id } = workers.find(({ name }) => name === '邓丽珊')!
  // The address has to carry the worker along, or the service page would no longer know who was
  // chosen.
  await expect(page).toHaveURL(new RegExp(`workerId=${id}`))
})

test('a voice is recorded for a form, and one that was deleted is not sent', async ({ page }) => {
  const forms = sentTo(page, '/remarkGroup/activity')
  const cleaning = homeServices.find(({ goodsName }) => goodsName === '全屋日常保洁')!
  await page.goto(`/#/workOrderPackage/pages/servicesDetail/servicesDetail?id=${cleaning.id}`)
  await tap(page, '去下单')
  const form = at(page, 'improveInformation/improveInformation')
  // The label carries the length in seconds, which is compared with the sent one at the end.
  const playing = form.getByRole('button', { name: /点击播放 \d+s/ })
  const record = async () => {
    await form.getByRole('button', { name: '按住说话' }).hover()
    // The button records while it is held, so pressing and releasing are separate steps. The
    // countdown is matched from 59 down to 10 seconds, which shows that recording is under way
    // before the button is let go.
    await page.mouse.down()
    // A busy machine may hold the button for longer than the one second that is waited for.
    await expect(page.getByText(/剩余：[1-5]\ds/)).toBeVisible()
    await page.mouse.up()
    await expect(playing).toBeVisible()
  }
  await form.getByRole('button', { name: '按住说话' }).hover()
  await page.mouse.down()
  await expect(page.getByText(/剩余：[1-5]\ds/)).toBeVisible()
  // The page goes into the background and returns while the button is still held. That has to
  // break the recording off with a message; the mouse is released after it, so that the next
  // recording can press anew.
  await turn(page, 'hidden')
  await turn(page, 'visible')
  await expect(page.getByText('录音中断了')).toBeVisible()
  await page.mouse.up()

  // This recording is deleted again, so the first form sent must have an empty list in its place.
  await record()
  await form.getByRole('button', { name: '删除' }).tap()
  await tap(page, '确定')
  await expect(form.getByRole('button', { name: '按住说话' })).toBeVisible()

  for (const name of ['四小时', '母婴可用']) await form.getByRole('radio', { name }).tap()
  await form.getByPlaceholder('例如 86 平米').fill('90 平米')
  await form.getByText('家里的情况').tap()
  await form.getByText('两房').tap()
  await form.getByText('有猫').tap()
  // Reads the newest form at each call: first the one without a voice, later the one with it. The
  // recording is the item of type 8.
  const voiceIn = () =>
    (forms.at(-1)!.remarkItems as { type: number; value: unknown }[]).find(({ type }) => type === 8)
  await tap(page, '立即下单')
  await expect(at(page, 'cart/confirmPay')).toBeVisible()
  expect(voiceIn()!.value).toEqual([])
  // Back in the form just a voice is added before it is sent again, so the other answers must
  // still be filled in.
  await page.goBack()
  await record()
  // Read from the label and not fixed, as a slow machine records for longer. A label with 3s gives
  // 3, and the form must then send the same 3 as times.
  const seconds = Number(/\d+/.exec(await playing.innerText())![0])
  expect(seconds).toBeGreaterThan(0)
  await tap(page, '立即下单')
  await expect(at(page, 'cart/confirmPay')).toBeVisible()
  expect(voiceIn()!.value).toEqual([{ url: expect.stringMatching(/\.mp3$/), times: seconds }])
})
