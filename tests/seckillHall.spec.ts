/*
 * Buys from the running hall while the phone's clock has both day and hour wrong, so the halls
 * have to go by the server's time. The order that is sent gives the relationId with which the test
 * returns to the same seckill afterwards.
 */
import { expect, frame, payAtCashier, test } from './kit.ts'

// The phone is a day and an hour fast.
test.use({ signedIn: true, minutesFast: 25 * 60 })

const folder = 'shopPackage/pages/seckill'

test('a seckill is bought in its hour, and only then', async ({ page }) => {
  // The launch doesn't learn the server's time: the first answer has it asked again.
  await page.route('**/tenant/config*', (call) => call.abort(), { times: 1 })
  await page.goto(`/#/${folder}/seckill-list/index`)
  await page.getByRole('alertdialog').getByRole('button').last().tap()
  const list = frame(page, `${folder}/seckill-list/index`)
  const halls = list.getByRole('tab')
  await expect(halls.filter({ hasText: '正在疯抢' })).toHaveAttribute('aria-selected', 'true')
  const cheapest = list.getByRole('article').filter({ hasText: '限量' }).nth(1)
  await cheapest.getByRole('button', { name: '马上去抢' }).click()
  const seckill = frame(page, `${folder}/seckill-detail/index`)
  const buy = seckill.getByRole('button', { name: '立即购买' })
  // Taken from the button, so that the order can be held to the price that the buyer has seen.
  const price = Number(/[\d.]+/.exec(await buy.innerText())![0])
  await buy.dblclick()
  const confirmation = frame(page, `${folder}/seckill-order-confirm/index`)
  const placing = page.waitForRequest('**/orderinfo/new')
  await confirmation.getByRole('button', { name: '提交订单' }).click()
  const order = (await placing).postDataJSON() as Record<string, unknown>
  expect(order).toMatchObject({ orderMarketType: 3, relationId: expect.stringMatching(/^\d+$/) })
  // The list has exactly one entry, so the double click must not have doubled the goods, and its
  // marketId is the order's own.
  expect(order.skus).toEqual([expect.objectContaining({ marketId: order.marketId, paymentPrice: price })])
  await payAtCashier(page)

  // An hour later.
  await page.route('**/seckillinfo/*', async (call) => {
    const response = await call.fetch()
    const json = (await response.json()) as { data: { seckillHall: { hallTime: number } } }
    // The hall is moved back instead of the clock forward: one of 14 becomes one of 13, which is
    // over at 14.
    json.data.seckillHall.hallTime -= 1
    await call.fulfill({ response, json })
  })
  await page.goto(`/#/${folder}/seckill-detail/index?seckillHallInfoId=${String(order.relationId)}`)
  // The button can still be clicked when the hour is over, and then answers with the reason.
  await page.getByRole('button', { name: '已结束' }).click()
  await expect(page.getByText('当前时间不能发起秒杀！')).toBeVisible()
})
