/*
 * Follows a user from the record of what they paid to an invoice for several orders. The first
 * test narrows the record by time, price and kind and compares the request bodies that this
 * causes; the second picks orders, fills in the application and checks that it is sent once. The
 * invoice pages open on top of one another, so buttons are looked up within the frame of their
 * route.
 */
import type { Page } from '@playwright/test'
import { expect, frame, goByPhone, test } from './kit.ts'

test.use({ signedIn: true })

const consumption = 'assetPackage/pages/consumptionRecords/consumptionRecords'
const invoices = 'assetPackage/pages/invoiceManager/invoiceManager'
const orders = 'assetPackage/pages/request_ticket/request_ticket'
const application = 'assetPackage/pages/invoiceApply/index'

const submit = (page: Page, route: string) => frame(page, route).locator('.bottom-bar button')

test('what was paid is narrowed to months, prices and kinds', async ({ page }) => {
  await goByPhone(page)
  // Months count from zero, so this is noon on 31 March 2026. The date is chosen for its edge, and
  // it has to be set before the page loads.
  await page.clock.install({ time: new Date(2026, 2, 31, 12) })
  const asked: unknown[] = []
  page.on('request', (request) => {
    if (request.url().includes('/order-record')) asked.push(request.postDataJSON())
  })
  await page.goto(`/#/${consumption}`)
  const list = frame(page, consumption)
  await expect(list.locator('.card').first()).toContainText('微信支付')
  await list.getByRole('button', { name: '近一月' }).click()
  await expect(list).toContainText('暂无数据')
  // A month before 31 March would be 31 February; as February 2026 has 28 days, the date rolls
  // over to 3 March.
  expect(asked.at(-1)).toEqual({ timesRange: ['2026-03-03', '2026-03-31'] })
  await list.getByRole('button', { name: '全部' }).click()
  await expect(list.locator('.card').first()).toBeVisible()
  expect(asked.at(-1)).toEqual({})

  const before = asked.length
  const panel = page.getByRole('dialog', { name: '筛选消费记录' })
  await list.getByRole('button', { name: '筛选' }).click()
  await panel.getByRole('button', { name: '普通商品' }).click()
  // A lowest price without a highest is no range, so the panel refuses it and stays open.
  await panel.getByPlaceholder('自定最低价').fill('100')
  await panel.getByRole('button', { name: '确认筛选' }).click()
  await expect(page.getByText('请选择价格范围')).toBeVisible()
  await panel.getByRole('button', { name: '取消' }).click()
  await expect(panel).toBeHidden()

  await list.getByRole('button', { name: '筛选' }).click()
  // Cancelling drops the draft: the price is gone, and the kind chosen then is missing from the
  // request below, too.
  await expect(panel.getByPlaceholder('自定最低价')).toHaveValue('')
  await panel.getByRole('button', { name: '服务商品' }).click()
  await panel.locator('.days').click()
  const days = page.getByRole('dialog', { name: '时间范围' })
  await days.getByText('5', { exact: true }).click()
  await days.getByText('20', { exact: true }).click()
  await days.getByRole('button', { name: '确定' }).click()
  // Neither the refused filter, the cancelled one nor the picked days may send anything; only
  // confirming does.
  expect(asked).toHaveLength(before)
  await panel.getByRole('button', { name: '确认筛选' }).click()
  await expect(list).toContainText('暂无数据')
  expect(asked.at(-1)).toEqual({ orderTypes: [12], timesRange: ['2026-03-05', '2026-03-20'] })

  await list.getByRole('button', { name: '全部' }).click()
  const lesson = list.getByRole('listitem').filter({ hasText: '周末花艺体验课' })
  await lesson.getByRole('button', { name: '查看' }).click()
  await expect(frame(page, 'shopPackage/pages/order/order-detail/index')).toContainText('周末花艺体验课')
})

test('one invoice is asked for on several orders, once', async ({ page }) => {
  await page.goto(`/#/${invoices}`)
  await submit(page, invoices).click()
  const list = frame(page, orders)
  // With nothing chosen the page shows an alert instead of opening the application.
  await submit(page, orders).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await list.getByRole('checkbox', { name: '春日芍药混搭花束' }).click()
  await list.getByRole('checkbox', { name: '凤凰单丛' }).click()
  await expect(list.locator('.bottom-bar')).toContainText('318')
  await submit(page, orders).click()

  const form = frame(page, application)
  await form.getByRole('button', { name: '返回' }).click()
  await expect(list.locator('.bottom-bar')).toContainText('318')
  await submit(page, orders).click()
  // Submits and waits for the message about the first thing still missing. Earlier messages may
  // linger in the document, so the last match counts.
  const says = async (text: string) => {
    await submit(page, application).click()
    await expect(page.getByText(text, { exact: true }).last()).toBeVisible()
  }
  await says('请填写收件人手机号或者邮箱')
  await form.getByLabel('收件邮箱').fill('hello@example.com')
  await says('请填写发票抬头')
  await form.getByRole('tab', { name: '企业' }).click()
  await form.getByRole('button', { name: '发票类型' }).click()
  await page.getByText('增值税专用发票').click()
  await form.getByLabel('发票抬头').fill('木棉里')
  await form.getByLabel('税号').fill('91440101')
  await says('请填写注册地址')
  // Going back to a personal invoice lifts the demand for a registered address, and the body
  // compared below must hold none of the company's fields.
  await form.getByRole('tab', { name: '个人' }).click()
  await form.getByLabel('发票抬头').fill('林小满')

  const sent: unknown[] = []
  await page.route('**/mallapi/invoice', async (route) => {
    if (route.request().method() === 'POST') {
      sent.push(route.request().postDataJSON())
      // The delay keeps the first request under way while the second click of the double click
      // lands; an instant answer could hide a form that sends twice.
      await new Promise((resolve) => setTimeout(resolve, 400))
    }
    await route.continue()
  })
  await submit(page, application).dblclick()
  await expect(page.getByText('申请成功')).toBeVisible()
  // Compared in full, so a second request, a leftover tax number or a third order would fail here.
  expect(sent).toEqual([
    {
      invoiceTitle: '林小满',
      ownerType: 1,
      invoiceType: 1,
      invoiceContent: '商品明细',
      userPhone: '',
      email: 'hello@example.com',
      orderIds: [expect.any(String), expect.any(String)],
    },
  ])
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await expect(form).toHaveCount(0)
  // The list must have been read anew: the invoiced bouquet is gone, another order remains, and
  // the sum is back to zero.
  await expect(list.getByRole('checkbox', { name: '厚帆布手提袋' })).toBeVisible()
  await expect(list.getByRole('checkbox', { name: '春日芍药混搭花束' })).toHaveCount(0)
  await expect(list.locator('.bottom-bar')).toContainText('0.00')
  await list.getByText('返回').click()
  // The `s` flag lets the dots cross line breaks between status, title and amount.
  await expect(frame(page, invoices).locator('.card').first()).toContainText(/待处理.*林小满.*318/s)
})
