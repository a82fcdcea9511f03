/*
 * Takes orders through what comes after buying: following parcels, changing the address, rating
 * the goods and adding to a rating. `operate` is the way in from the order list, and the list must
 * be showing when it is called. The tests then check that a refusal leaves the user able to try
 * again and that a repeated tap or submission sends nothing twice. Results are read back from the
 * pages where others, or the user, would see them.
 */
import type { Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { answerFor, expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const orders = 'shopPackage/pages/order/order-list/index'
const logistics = 'shopPackage/pages/order/order-logistics/index'
const address = 'shopPackage/pages/order/order-update-address/index'
const form = 'shopPackage/pages/appraises/form/index'
const ofGoods = 'shopPackage/pages/appraises/list/index'
const own = 'shopPackage/pages/user/user-appraises/index'

/** Presses a button of the order that holds the goods; the list loads on until it is there. */
async function operate(page: Page, name: string, button: string) {
  const order = frame(page, orders).locator('article', { hasText: name })
  // Scrolling to the last order makes the list load more, and the whole block is repeated until
  // the wanted one shows. The short limit of 100 ms keeps a single round from waiting long for an
  // order that isn't loaded yet.
  await expect(async () => {
    await frame(page, orders).locator('article').last().scrollIntoViewIfNeeded()
    await expect(order).toBeVisible({ timeout: 100 })
  }).toPass()
  await order.getByRole('button', { name: button, exact: true }).tap()
}

test('an order is followed and sent elsewhere', async ({ page }) => {
  await page.goto(`/#/${orders}`)
  await operate(page, '珐琅铸铁锅', '查看物流')
  const parcels = frame(page, logistics)
  await expect(parcels).toContainText('商品3件，共1个包裹')
  await expect(parcels).toContainText('未发货')
  await parcels.getByRole('button', { name: '查看详细' }).tap()
  const trace = page.getByRole('dialog', { name: '物流状态' })
  await expect(trace.getByRole('listitem').last()).toContainText('商家已发货')
  // The first step back closes the dialog, the second leaves the page of parcels.
  await page.goBack()
  await page.goBack()

  await operate(page, '烟酰胺透亮精华', '修改地址')
  const change = frame(page, address)
  await expect(change).toContainText('宜安广场')
  const submit = page.getByRole('button', { name: '提交修改' })
  await submit.tap()
  await expect(page.getByText('请选择地址', { exact: true })).toBeVisible()
  await change.getByRole('radio', { name: '恩宁路' }).tap()
  let sent = 0
  // `Number` turns the comparison into 1 or 0, so the sum counts the matching requests. The double
  // click below must leave it at 1.
  page.on('request', (request) => (sent += Number(request.url().endsWith('/orderLogisticsSave'))))
  await submit.dblclick()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(change).toHaveCount(0)
  expect(sent).toBe(1)
  // Opened afresh, the form must name the new address as the present one.
  await operate(page, '烟酰胺透亮精华', '修改地址')
  await expect(change.locator('section', { hasText: '原地址' })).toContainText('恩宁路')
})

test('parcels of the outside platform are asked for first; a refusal says so and leads back', async ({
  page,
}) => {
  await page.goto(`/#/${orders}`)
  // Refuses the tracking call until `restore()`. The same button then has to work, so a failure
  // must not be remembered.
  const restore = await answerFor(page, '**/php/router/service?method=GoodsMarket.OrderTrack', (route) =>
    route.fulfill({ json: { code: 500, msg: '' } }),
  )
  await operate(page, '静音壁钟', '查看物流')
  await expect(page.getByText('服务异常,请联系客服')).toBeVisible()
  await expect(frame(page, logistics)).toHaveCount(0)
  restore()
  await operate(page, '静音壁钟', '查看物流')
  await expect(frame(page, logistics)).toContainText('静音壁钟')
})

test('a rating that is refused first is found with its picture, and gets an addition', async ({ page }) => {
  const name = '手绘缠枝盖碗 150ml'
  const words = '釉色很润，盖子贴合，泡单丛正好。'
  await page.goto(`/#/${orders}`)
  await operate(page, name, '评价')
  const rating = frame(page, form)
  const submit = page.getByRole('button', { name: '确认并提交' })
  const confirm = page.getByRole('alertdialog').getByRole('button', { name: '确定' })
  // `nth` counts from 0, so this gives 4 of 5 stars, which the list of ratings later shows as
  // `4/5`.
  await rating.getByRole('radiogroup', { name: '商品评分' }).getByRole('radio').nth(3).tap()
  await rating.getByRole('radiogroup', { name: '服务评分' }).getByRole('radio').nth(4).tap()
  // The rating for logistics is still open, so this attempt is refused and must send the user back
  // to the form.
  await submit.tap()
  await expect(page.getByText('请给商品打分')).toBeVisible()
  await rating.getByRole('radiogroup', { name: '物流评分' }).getByRole('radio').nth(4).tap()
  await rating.getByRole('textbox').fill(words)
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), rating.getByLabel('添加图片').tap()])
  await chooser.setFiles('public/static/public/logo.png')
  await expect(rating.getByLabel('删除')).toBeVisible()

  // The course that belongs to the goods takes the comment, then the mall refuses.
  const sent: string[] = []
  // Notes the last part of each address, cut at dots and slashes, to show the order in which the
  // two services are called.
  page.on('request', (request) => {
    if (request.method() === 'POST' && /userDiscussLesson|goodsappraises/.test(request.url()))
      sent.push(request.url().split(/[./]/).pop()!)
  })
  // Refuses the first attempt alone; the second one gets through.
  await page.route(
    '**/mallapi/goodsappraises',
    (route) => route.fulfill({ json: { code: 1, msg: '请稍后' } }),
    {
      times: 1,
    },
  )
  await submit.tap()
  await confirm.tap()
  const refusal = page.getByRole('alertdialog', { name: '提示' })
  await expect(refusal).toContainText('请稍后')
  await refusal.getByRole('button').last().tap()
  await submit.tap()
  await confirm.tap()
  await expect(rating).toHaveCount(0)
  // The comment on the course goes out once and the rating twice. The second submission must not
  // repeat the part that was already taken.
  expect(sent).toEqual(['discuss_userDiscussLesson', 'goodsappraises', 'goodsappraises'])
  const order = frame(page, orders).locator('article', { hasText: name })
  await expect(order.getByRole('button', { name: '评价' })).toHaveCount(0)

  await page.goto(`/#/${ofGoods}?spuId=${goods.find((spu) => spu.name === name)!.id}`)
  const seen = frame(page, ofGoods).locator('article').first()
  await expect(seen).toContainText(words)
  await expect(seen.getByLabel('4/5')).toBeVisible()
  // The picture was added once, before the refusal. It must have survived that, and not be doubled
  // by the second attempt.
  await expect(seen.getByRole('button', { name: '查看图片' })).toHaveCount(1)

  await page.goto(`/#/${own}`)
  const mine = frame(page, own).locator('article').first()
  await expect(mine).toContainText(words)
  await mine.getByRole('button', { name: '写追评' }).tap()
  // An addition consists of words only: there are no stars to give, and an empty text is refused.
  await expect(rating.getByRole('radiogroup')).toHaveCount(0)
  await submit.tap()
  await expect(page.getByText('请输入你的评语')).toBeVisible()
  await rating.getByRole('textbox').fill('用了一周，没有磕碰。')
  await submit.tap()
  await confirm.tap()
  await expect(mine).toContainText('用了一周，没有磕碰。')
  // Once there is an addition, the button for writing one is gone.
  await expect(mine.getByRole('button', { name: '写追评' })).toHaveCount(0)
})
