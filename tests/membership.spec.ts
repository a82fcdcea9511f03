/*
 * Buys memberships in the browser and compares what the user sees with the calls that reached the
 * server. `atMemberships` leads from the user centre to the offer and hands back the button, the
 * dialog of payment ways and a growing list of posts. The tests then go through a purchase with
 * renewal, a balance that is too low, a cancelled payment and one whose answer got lost. Counting
 * the posts is what shows that nothing was ordered or paid twice.
 */
import type { Page } from '@playwright/test'
import { answerFor, expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const centre = 'pages/user/user-center/dragindex'
const joining = 'shopPackage/pages/plus-vip-join/plus-vip-join'

const advert = (page: Page) => frame(page, centre).locator('img[src*="banner"]').first()

/** Opens the memberships from the user centre. `posts` are the orders and payments that the server was asked for. */
async function atMemberships(page: Page) {
  const posts: string[] = []
  page.on('request', (call) => {
    // The capture keeps just the end of the address, so an order followed by its payment reads
    // `userinfolevel/buy`, `pay/doGo`.
    const asked = /(userinfolevel\/buy|pay\/doGo)$/.exec(call.url())
    if (asked) posts.push(asked[1]!)
  })
  await page.goto(`/#/${centre}`)
  await advert(page).click()
  const content = frame(page, joining)
  await content.getByRole('tab', { name: '木棉会员' }).click()
  const join = content.locator('.option', { hasText: '49元/90天' }).getByRole('button', { name: '立即开通' })
  // The name must hold a price after the grade, which tells this dialog from others. It is looked
  // up anew at each use, so it also serves for the renewal.
  const ways = page.getByRole('dialog', { name: /^木棉会员 ￥\d+/ })
  return { posts, join, ways }
}

test('a membership is bought once from the balance, and shows where the user looks for it', async ({
  page,
}) => {
  const { posts, join, ways } = await atMemberships(page)
  // Both taps are doubled on purpose; the comparison of `posts` below fails if the second click of
  // either got through.
  await join.dblclick()
  await ways.getByRole('button', { name: '余额支付' }).dblclick()
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(frame(page, joining)).toHaveCount(0)
  expect(posts).toEqual(['userinfolevel/buy', 'pay/doGo'])

  // The advert leads to the user's own membership once the page knows of it, so the tap is
  // repeated. The short timeout within lets a failed try end soon enough for another.
  await expect(async () => {
    await advert(page).click()
    await expect(page).toHaveURL(/pagetype=2/, { timeout: 1000 })
  }).toPass()
  const own = frame(page, joining)
  const until = own.getByText('持续到')
  // The text is read now, while `until` stays a live locator; that makes the comparison after the
  // renewal one of old against new.
  const first = await until.innerText()
  // A longer one shows at once on the way back.
  await own.getByRole('button', { name: '续期费用' }).click()
  // Two pages of the same route are open here, the user's own beneath and the renewal above it,
  // hence `last`.
  const renewal = frame(page, joining).last()
  await expect(renewal.getByRole('tab', { selected: true })).toHaveText('木棉会员')
  await renewal.getByRole('button', { name: '立即开通' }).first().click()
  await ways.getByRole('button', { name: '余额支付' }).click()
  // A count of one says that the renewal has closed and the page beneath it is left.
  await expect(frame(page, joining)).toHaveCount(1)
  await expect(until).not.toHaveText(first)

  // One of another grade would end it.
  await own.getByRole('button', { name: '续期费用' }).click()
  await renewal.getByRole('tab', { name: '尝鲜卡' }).click()
  await renewal.getByRole('button', { name: '立即开通' }).click()
  const question = page.getByRole('alertdialog', { name: '提示' })
  await expect(question).toContainText(/您的木棉会员.*开通尝鲜卡/)
  await question.getByRole('button', { name: '取消' }).click()
  await expect(question).toHaveCount(0)
  // The first purchase and the renewal make two orders. The question that was answered with cancel
  // must not add a third.
  expect(posts.filter((post) => post.endsWith('buy'))).toHaveLength(2)
})

test('a balance that is too small can’t be chosen', async ({ page }) => {
  await page.goto(`/#/${joining}`)
  await frame(page, joining).getByRole('tab', { name: '木棉金卡' }).click()
  await frame(page, joining).getByRole('button', { name: '立即开通' }).last().click()
  const ways = page.getByRole('dialog', { name: '木棉金卡 ￥328.00' })
  await expect(ways.getByRole('button', { name: '余额支付' })).toBeDisabled()
  await expect(ways.getByRole('button', { name: '微信支付' })).toBeEnabled()
})

test('a cancelled payment leaves the choice open; one by phone gives the members’ prices', async ({
  page,
}) => {
  const { posts, join, ways } = await atMemberships(page)
  // Answers the open alert dialog by the name of its button, here the simulated wallet's cancel or
  // pay.
  const answer = (name: string) => page.getByRole('alertdialog').getByRole('button', { name }).click()
  const payByPhone = async () => {
    await join.click()
    await ways.getByRole('button', { name: '微信支付' }).click()
  }
  await payByPhone()
  await answer('取消')
  await expect(page.getByText('充值失败')).toBeVisible()
  await payByPhone()
  await answer('支付')
  await expect(frame(page, joining)).toHaveCount(0)
  // Two tries of two calls each: the cancelled one has placed its order and asked for a payment
  // too.
  expect(posts).toHaveLength(4)
  // Read from the stored user and polled below, since the level may be written after the page has
  // closed.
  const level = () =>
    page.evaluate(() => JSON.parse(localStorage.getItem('user_info')!).userLevelId as string)
  await expect.poll(level).toMatch(/^\d+$/)

  await page.goto('/#/shopPackage/pages/goods/goods-list/index?name=玻尿酸')
  const goods = frame(page, 'shopPackage/pages/goods/goods-list/index').getByRole('article')
  await expect(goods).toContainText('会员价')
  await expect(goods.locator('.price')).toHaveText('￥128')
})

test('a payment that nobody answered isn’t made again after a reload', async ({ page }) => {
  const { posts, join, ways } = await atMemberships(page)
  // The request is passed to the server before the page's connection is cut, so the money goes
  // while the page learns nothing.
  const isOff = await answerFor(page, '**/pay/**', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await join.click()
  await ways.getByRole('button', { name: '余额支付' }).click()
  await expect(page.getByText('查询支付结果')).toBeVisible()
  // From here on answers come through again, so the reloaded page can find out how the payment
  // ended.
  isOff()
  await page.reload()
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(frame(page, joining)).toContainText('持续到')
  // Still one order and one payment: the reload has asked for the result and not paid again.
  expect(posts).toEqual(['userinfolevel/buy', 'pay/doGo'])
})
