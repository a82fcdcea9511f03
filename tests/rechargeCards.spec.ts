/*
 * Browser tests drive the card pages as a signed-in user, first in a client with the shop profile,
 * then in the mall with a fixed location. Several of them intercept a request through answerFor,
 * hold back or drop its answer while the server may already have acted, and call the returned
 * function once that stretch is over. What the page shows afterwards, often after a reload, must
 * agree with what the server did.
 */
import type { Page } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import { answerFor, expect, frame, openCashier, test } from './kit.ts'

const list = 'assetPackage/pages/rechargeCardList/rechargeCardList'
const detail = 'assetPackage/pages/rechargeCardDetail/rechargeCardDetail'
const content = 'assetPackage/pages/rechargeCardContent/rechargeCardContent'
const equity = 'assetPackage/pages/myEquity/myEquity'

/**
 * The exact name keeps a short label such as 取消 from matching a longer one.
 */
const answer = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click()
/**
 * Matches by part of the name, so a button that carries more text than the way is still found.
 */
const payBy = (page: Page, way: string) => page.getByRole('dialog').getByRole('button', { name: way }).click()

test.describe('in a client of one shop', () => {
  test.use({ signedIn: true, profile: 'shop' })

  test('a card is bought once, though the answer is lost, and pays at the cashier', async ({ page }) => {
    await page.goto(`/#/${list}?typeidx=0`)
    await frame(page, list).getByRole('button', { name: '木棉里小额卡' }).click()
    // A locator is looked up anew at each use, so this one also serves after the detail page has
    // been left and opened again.
    const button = frame(page, detail).locator('.bottom-bar button')
    // The second tap falls on the ways, and must choose none.
    await button.dblclick()
    // The listed ways must appear in this order; others may stand between them.
    await expect(page.getByRole('dialog').locator('.pay-way')).toContainText([
      '微信支付',
      '支付宝',
      '余额支付',
      '网银支付',
    ])
    await payBy(page, '微信支付')
    await answer(page, '取消')
    await expect(page.getByText('充值失败')).toBeVisible()

    const payments: unknown[] = []
    // The payment is really sent on by fetch, and only its answer is dropped by abort, so the
    // server has charged while the page sees a failure.
    const letPay = await answerFor(page, '**/pay/doGo', async (route) => {
      payments.push(route.request().postDataJSON())
      await route.fetch()
      await route.abort()
    })
    // Who turns back before the order stands isn't charged.
    const letOrder = await answerFor(page, '**/rechargecard/user', async (route) => {
      // The order is made first, then the user leaves, and only when the detail page is gone does
      // the answer arrive.
      const response = await route.fetch()
      await page.goBack()
      await expect(frame(page, detail)).toHaveCount(0)
      await route.fulfill({ response })
    })
    await button.click()
    // Waiting starts before the tap that sends the order, or a quick answer could be missed.
    const ordered = page.waitForResponse('**/rechargecard/user')
    await payBy(page, '余额支付')
    await (await ordered).finished()
    letOrder()
    await frame(page, list).getByRole('button', { name: '木棉里小额卡' }).click()

    // With the query cut as well, the page can't learn the outcome by asking.
    const letQuery = await answerFor(page, '**/pay/doQuery/**', (route) => route.abort())
    await button.click()
    // Queries fail too, so the event is narrowed down to the payment itself.
    const lost = page.waitForEvent('requestfailed', (call) => call.url().endsWith('/pay/doGo'))
    await payBy(page, '余额支付')
    await lost
    await page.reload()
    letQuery()
    await expect(frame(page, 'pages/index/index')).toBeVisible()
    // Exactly one body may have been collected: a charge for the abandoned order, or a second one
    // after the reload, would make the list longer.
    expect(payments).toEqual([
      expect.objectContaining({ amount: 99.5, body: '木棉里小额卡', payType: '3', scene: 'RECHARGEABLE' }),
    ])
    letPay()

    const paymentPrice = await openCashier(page)
    const cashier = frame(page, 'shopPackage/pages/pay/index')
    // The card counts for 100 here, though 99.5 was paid for it.
    await expect(cashier.getByRole('button', { name: /木棉里小额卡.*100/ })).toBeVisible()
    await cashier.getByRole('checkbox', { name: '是否勾选' }).click()
    await answer(page, '确认')
    await expect(frame(page, 'shopPackage/pages/order/order-pay-result/index')).toContainText('支付成功')

    await page.goto(`/#/${list}?pagetype=2&typeidx=0`)
    await frame(page, list).getByRole('button', { name: '木棉里小额卡' }).first().click()
    // Works for whole prices only, as the decimals are fixed text: a price of 30 gives 70.00.
    await expect(frame(page, content)).toContainText(`${100 - paymentPrice}.00可用余额`)
  })
})

test.describe('in the mall', () => {
  // The browser hands out the coordinates only with the permission granted.
  test.use({
    signedIn: true,
    permissions: ['geolocation'],
    geolocation: { latitude: 23.129, longitude: 113.27 },
  })

  test('cards are sold by a shop that the user chooses', async ({ page }) => {
    await page.goto(`/#/${list}`)
    // Without a shop in the address, the list leads to the choice of one first.
    await frame(page, 'shopPackage/pages/shop/shop-list/index').getByText('木棉里·东山口店').click()
    const cards = frame(page, list)
    await expect(cards.getByRole('tab', { name: '周期卡' })).toHaveAttribute('aria-selected', 'true')
    // An array asks for exactly these two items in this order.
    await expect(cards.locator('li')).toHaveText([/木棉里月卡/, /木棉里季卡/])
  })

  test('a card is given away, and another taken from its link', async ({ page }) => {
    await page.goto(`/#/${list}?pagetype=2&typeidx=2`)
    const cards = frame(page, list)
    const give = cards.getByRole('button', { name: '转赠' })
    await expect(give).toBeVisible()
    // The answer gets lost, and with it the list that would tell; then the page.
    const connect = await answerFor(page, /rechargecard\/user\//, async (route) => {
      // Only the gift reaches the server; every matching request, the gift included, fails in the
      // page.
      if (route.request().url().includes('giveCard')) await route.fetch()
      await route.abort()
    })
    await give.click()
    await answer(page, '发送给好友')
    await expect(cards.getByText('可能已赠出，还没有得到确认')).toBeVisible()
    connect()
    await page.reload()
    await expect(cards.getByText('暂无卡项')).toBeVisible()
    // The list is empty, yet the gift can still be sent on from here.
    await cards.getByRole('button', { name: '发送给好友' }).click()
    await answer(page, '发送给好友')
    await expect(cards.getByRole('button', { name: '发送给好友' })).toBeHidden()

    // A neighbour's.
    await page.goto(`/#/${list}?pagetype=2&typeidx=2&give_card_id=${id('other', 990)}`)
    await answer(page, '领取')
    await expect(page.getByText('领取成功')).toBeVisible()
    // Whoever loads the page again isn't asked again.
    await expect(page).not.toHaveURL(/give_card_id/)
    // The given one stays until its giver puts it away: nobody knows whether it has reached somebody.
    await expect(cards.locator('li')).toHaveText([/素白护肤五次卡已发送给好友/, /山野花房五次卡/])
    await cards.getByRole('button', { name: '移除' }).tap()
    await answer(page, '移除')
    await expect(cards.locator('li')).toHaveText([/山野花房五次卡/])
  })

  for (const [kind, link] of [
    ['recharge', `${list}?pagetype=2&typeidx=2&give_card_id=${id('other', 990)}`],
    ['equity', `assetPackage/pages/myEquity/equity?benefitCardId=${id('other', 3030)}`],
  ])
    test(`a friend who never got the answer has the ${kind} card all the same`, async ({ page }) => {
      // Counts the claims that the server accepted: ok() gives 1 when true, 0 when false.
      let taken = 0
      const connect = await answerFor(page, /rechargecard\/user\/|benefitCard\//, async (route) => {
        if (/receive/.test(route.request().url())) taken += Number((await route.fetch()).ok())
        await route.abort()
      })
      await page.goto(`/#/${link}`)
      await answer(page, '领取')
      // The count changes outside the page, so it's polled; going on sooner could restore the
      // connection before the claim is booked.
      await expect.poll(() => taken).toBe(1)
      connect()
      await page.reload()
      await answer(page, '领取')
      await expect(page.getByText('领取成功')).toBeVisible()
      // A count of zero holds at once on a page that hasn't answered yet, so this check has to
      // follow the success message.
      await expect(page.getByText('已被领取')).toHaveCount(0)
    })

  test('an equity card is activated by its code, or given and taken back', async ({ page }) => {
    await page.goto(`/#/${equity}`)
    const cards = frame(page, equity)
    // Found by place, so both rely on the cards keeping their order after activation.
    const [first, second] = [cards.locator('li.benefit').nth(0), cards.locator('li.benefit').nth(1)]
    await expect(first).toContainText('剩余5次/共 5 次')
    const code = /MML\d+/.exec(await first.innerText())![0]
    await first.getByRole('button', { name: '立即激活' }).click()
    const entry = page.getByRole('textbox', { name: '请输入卡密' })
    await entry.fill('MML')
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
    await expect(page.getByText('卡密不正确')).toBeVisible()
    await answer(page, '确认')
    // Replaces the wrong entry as a whole, so the refused text doesn't stay in front of the code.
    await entry.fill(code)
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
    await expect(first).toContainText('未使用')

    await second.getByRole('button', { name: '转赠' }).click()
    await expect(page.getByText('当前权益卡已扣减')).toBeVisible()
    await answer(page, '取消')
    // The first card is active by now, so the one left is the second, back after the cancelled
    // gift.
    await expect(cards.locator('li.benefit', { hasText: '未激活' })).toHaveCount(1)
    await cards.getByRole('tab', { name: '转增记录' }).click()
    await expect(cards.locator('li.benefit').first()).toContainText('已取消')
  })
})
