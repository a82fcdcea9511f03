/*
 * Walks three long ways through the client by tapping, so that pages are reached from the ones
 * before them. The shared helpers carry the steps that recur: from goes by the bar at the foot to
 * an entry of the page shown, and say fills in the chat's box and sends it. Each way begins at
 * home, where that bar is. Locators are looked up at each use, so one made early finds its target
 * again after the pages have changed.
 */
import type { Page } from '@playwright/test'
import { expect, frame, hasRead, payAtCashier, test } from './kit.ts'

test.use({ signedIn: true })

const chat = 'timPackage/pages/TUI-Chat/chat'
const order = 'shopPackage/pages/order/order-detail/index'

/** A tab of the bar at the foot, and what is tapped there. */
async function from(page: Page, tab: string, entry: string) {
  // The :visible filter keeps a page that is still in the document but hidden from answering to
  // the same name.
  await page.locator('[data-route]:visible .tab-bar').getByRole('button', { name: tab }).tap()
  await page.locator('[data-route]:visible').getByText(entry, { exact: true }).first().tap()
}
/**
 * Filling in and tapping are chained into one promise, so awaiting say covers both; whether the
 * words arrive is left to the caller to check.
 */
const say = (page: Page, text: string) =>
  frame(page, chat)
    .getByRole('textbox', { name: '说点什么呢~' })
    .fill(text)
    .then(() => frame(page, chat).getByRole('button', { name: '发送', exact: true }).tap())

test('a buyer shows the shop their order in the chat, and finds it there unpaid and paid', async ({
  page,
}) => {
  await page.goto('/#/pages/index/index')
  await page.getByText('粗陶马克杯').first().tap()
  await frame(page, 'shopPackage/pages/goods/goods-detail/index').getByRole('button', { name: '客服' }).tap()
  await page.getByRole('button', { name: '阿晴' }).tap()

  // The goods that they come from lie ready.
  const talk = frame(page, chat)
  await talk.getByRole('button', { name: '发送', exact: true }).tap()
  await talk.getByRole('button', { name: '发送订单' }).tap()
  await page.getByRole('dialog', { name: '选择订单' }).getByRole('button', { name: '发送' }).first().tap()
  const card = talk.getByRole('log').getByRole('button', { name: '订单号:' })
  // Read off the card before it is tapped, since the order's page is checked against it both
  // times: "订单号:MM12" would give "MM12". Without a match the test stops here.
  const number = /MM\d+/.exec(await card.innerText())![0]
  await card.tap()
  await expect(frame(page, order)).toContainText(number)
  await frame(page, order).getByRole('button', { name: '立即付款' }).tap()
  await payAtCashier(page)

  await page.getByRole('button', { name: '返回首页' }).tap()
  await from(page, '我的', '我的消息')
  await page.getByText('木棉里·阿晴').tap()
  await card.tap()
  // The same card now leads to a paid order, so it stands for the order and not for its state when
  // it was sent.
  await expect(frame(page, order)).toContainText('付款时间')
  await expect(frame(page, order)).toContainText(number)
})

test('whoever waits for a worker or a meal, or likes a project, writes to the people', async ({ page }) => {
  await page.goto('/#/pages/index/index')
  await from(page, '我的', '我的工单')
  await page.getByRole('button', { name: '联系师傅' }).first().tap()
  await expect(frame(page, chat)).toContainText('何秀兰')
  await say(page, '滤网也要一起换吗？')
  await expect(frame(page, chat).getByRole('log')).toContainText('滤网也要一起换吗？')

  await page.goto('/#/pages/index/index')
  await from(page, '我的', '项目撮合')
  await page.getByRole('button', { name: '需求大厅' }).tap()
  await page.getByRole('button', { name: '我想聊聊' }).first().tap()
  await expect(frame(page, chat)).toContainText('沈清和')
  await say(page, '车停在哪里？')

  await page.goto('/#/pages/index/index')
  await from(page, '我的', '外卖订单')
  await page.getByRole('button', { name: '去沟通' }).first().tap()
  await say(page, '放门口就好')
  // The test doesn't send these words, so they must come from the other side.
  await expect(frame(page, chat).getByRole('log')).toContainText('在的')

  // All of them are among the conversations.
  await page.goto('/#/pages/index/index')
  await from(page, '我的', '我的消息')
  await expect(page.getByText('滤网也要一起换吗？')).toBeVisible()
  await expect(page.getByText('车停在哪里？')).toBeVisible()
})

test('what an enterprise buys on credit stands on its bill', async ({ otherPhone }) => {
  const page = await otherPhone('13800138001')
  const due = frame(page, 'firmPackage/pages/credits/creditsSum/index').getByRole('button', {
    name: '待入账金额',
  })
  const openBills = async () => {
    await from(page, '我的', '企业额度')
    await page.getByRole('button', { name: '累计使用' }).tap()
    // The group leaves out the unit, so "120.50元" becomes 120.5.
    return Number(/([\d.]+)元/.exec(await due.innerText())![1])
  }
  await page.goto('/#/pages/index/index')
  // Read first, so that the check rests on the difference and not on what the account has used
  // already.
  const before = await openBills()

  await page.goto('/#/pages/index/index')
  await page.getByText('粗陶马克杯').first().tap()
  await page.getByRole('button', { name: '提交订单' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await page.getByRole('button', { name: '企业账户采购' }).tap()
  await page.getByRole('button', { name: '下一步' }).tap()
  const confirmation = frame(page, 'shopPackage/pages/order/order-confirm/index')
  await confirmation.getByText('上门自提').tap()
  await confirmation.getByRole('button', { name: '提交订单' }).tap()
  const cashier = frame(page, 'shopPackage/pages/pay/index')
  await cashier.getByRole('radio', { name: '企业信用额' }).tap()
  await cashier.locator('.bottom-bar button').tap()
  await expect(frame(page, 'shopPackage/pages/order/order-pay-result/index')).toContainText('支付成功')
  await hasRead(page)
  await page.getByRole('button', { name: '返回首页' }).tap()

  // A sum of decimals can be off in its last digits; toBeCloseTo grants less than 0.005.
  expect(await openBills()).toBeCloseTo(before + 59)
  await due.tap()
  await expect(frame(page, 'firmPackage/pages/credits/creditsNo/index')).toContainText(/粗陶马克杯.*59.00元/)
})
