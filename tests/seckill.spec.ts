/*
 * Takes goods on seckill from the zone to the paid order, and checks what a buyer sees when they
 * are sold out, not yet on sale or over. The first three tests take the zone as the server gives
 * it. The last one sets state and period in the server's answer itself and moves the page's clock,
 * so that beginning and end come while the page is open.
 */
import type { Page } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import { timeText } from '../sandbox/tenant/time.ts'
import { expect, frame, goByPhone, test } from './kit.ts'

test.use({ signedIn: true })

const zone = 'shopPackage/pages/newborn/seckill'
const detail = 'shopPackage/pages/goods/goods-detail/index'
const cashier = 'shopPackage/pages/pay/index'

const cardOf = (page: Page, name: string) => frame(page, zone).getByRole('article').filter({ hasText: name })

test('from the zone to the paid order, at the price of the seckill', async ({ page }) => {
  await page.goto(`/#/${zone}`)
  await expect(frame(page, zone).getByRole('tab', { selected: true })).toContainText('热卖中')
  const card = cardOf(page, '梅子青提梁茶壶')
  await expect(card.locator('.price')).toHaveText('￥208')
  await card.getByRole('button', { name: '去抢购' }).click()
  // The address holds ids and no price, so the 208 on the next pages has to be looked up from
  // them.
  await expect(page).toHaveURL(/goods-detail\/index\?id=\d+&activityId=\d+$/)
  await page.getByRole('button', { name: '立即秒杀' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.locator('.submit-bar .price')).toHaveText('￥208.00')
  await page.getByRole('button', { name: '提交订单' }).click()
  const paying = frame(page, cashier)
  await paying.getByRole('radio', { name: '余额支付' }).click()
  await paying.getByRole('button', { name: '立即付款￥208' }).click()
  await expect(frame(page, 'shopPackage/pages/order/order-pay-result/index')).toContainText('支付成功')
})

test('what is sold out says so, and can be seen but not bought', async ({ page }) => {
  await page.goto(`/#/${zone}`)
  await cardOf(page, '手部护理与修甲').getByRole('button', { name: '已售罄' }).click()
  await frame(page, detail).getByRole('button', { name: '立即秒杀' }).click()
  const chooser = page.getByRole('dialog')
  await expect(chooser).toContainText('库存 0')
  await expect(chooser.getByRole('button', { name: '确定' })).toBeDisabled()
})

test('a hall that begins later shows its own goods, at their ordinary price until then', async ({ page }) => {
  await page.goto(`/#/${zone}`)
  const hall = frame(page, zone).getByRole('tab').last()
  await expect(hall).toContainText('即将开始')
  await hall.click()
  await expect(cardOf(page, '梅子青提梁茶壶')).toHaveCount(0)
  const first = frame(page, zone).getByRole('article').first()
  // Both prices are read here because the goods page, opened below, is checked against them.
  const [own, price] = await Promise.all([
    first.locator('del').textContent(),
    first.locator('.price').textContent(),
  ])
  await first.getByRole('button', { name: '提醒我' }).click()
  await expect(first.getByRole('button', { name: '取消提醒' })).toBeVisible()
  // The button lies on a card that leads to the goods; tapping it must set the reminder without
  // opening them.
  await expect(page).toHaveURL(new RegExp(`${zone}$`))
  await first.getByRole('heading').click()
  const goods = frame(page, detail)
  await expect(goods).toContainText(new RegExp(`特价活动即将在 .+ 开始，${price} 起`))
  // The crossed-out price is written with a space in the zone, so "￥ 99" is compared as "￥99".
  await expect(goods.locator('.plain-price .price').first()).toHaveText(own!.replace(' ', ''))
  await expect(goods.getByRole('button', { name: '立即秒杀' })).toHaveCount(0)
})

test('the goods page turns when the seckill begins and when it ends', async ({ page }) => {
  const minute = 60_000
  const goodsId = id('goods', 75)
  const begin = Date.now() + 10 * minute
  // The route below reads this at each call, so a new value shows in the next answer that the page
  // asks for.
  let state = 1
  await goByPhone(page)
  // Installed before the page opens, so that the timers it sets obey the clock moved below.
  await page.clock.install()
  await page.route(`**/goodsspu/${goodsId}`, async (call) => {
    const reply = (await (await call.fetch()).json()) as { data: { marketBaseRule: object } }
    const period = { beginTime: timeText(begin), endTime: timeText(begin + 60 * minute) }
    Object.assign(reply.data.marketBaseRule, { state, ...period })
    await call.fulfill({ json: reply })
  })
  await page.goto(`/#/${detail}?id=${goodsId}`)
  const goods = frame(page, detail)
  await goods.getByRole('button', { name: '订阅提醒', exact: true }).click()
  await expect(goods.getByRole('button', { name: '取消订阅提醒' })).toBeVisible()

  // The phone is a little ahead of the server.
  const asked = page.waitForResponse(`**/goodsspu/${goodsId}`)
  // The clock reaches the beginning while state is still 1, so the page asks, learns that nothing
  // has begun and has to keep its preview. It must ask again by itself to find state 2.
  await page.clock.fastForward(10 * minute)
  await asked
  await expect(goods.getByText('秒杀预告')).toBeVisible()
  state = 2
  const buy = goods.getByRole('button', { name: '立即秒杀' })
  await expect(buy).toBeVisible()
  await expect(goods.locator('.band .price').first()).toHaveText('￥128')

  // Nothing is sold any more, not even to who is choosing.
  await buy.click()
  await expect(page.getByRole('dialog')).toBeVisible()
  state = 3
  // Where the server has told its time meanwhile, the phone's lead no longer counts.
  await page.clock.fastForward(75 * minute)
  await expect(goods.getByRole('button', { name: '活动已结束' })).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
})
