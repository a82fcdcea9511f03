/*
 * Drives the lottery wheel from drawing and buying draws to claiming a prize and looking up its
 * parcel. `posted` collects the writing calls beneath `lucky/draw/`, which lets a test prove that
 * a double click cost one call and no more. Prize names and counts are taken from the tenant's
 * `wheels` and not written out here, so they follow a change of that data.
 */
import type { Page } from '@playwright/test'
import { wheels } from '../sandbox/tenant/lotteries.ts'
import { answerFor, expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const route = 'activePackage/pages/turntable/turntable'
/**
 * The order in `wheels` matters: the first must be running and the second over. The cast only
 * removes `undefined` from the types and checks nothing.
 */
const [running, over] = wheels as [(typeof wheels)[0], (typeof wheels)[0]]

/** The calls to the wheel's server that change something. */
function posted(page: Page) {
  const posts: string[] = []
  page.on('request', (call) => {
    // A POST to `…/lucky/draw/turntable/…` is kept as `turntable`, and reads are left out. The
    // array goes on filling after it was returned, so `posted` has to be called before the first
    // press.
    const asked = /lucky\/draw\/(\w+)/.exec(call.url())
    if (asked && call.method() === 'POST') posts.push(asked[1]!)
  })
  return posts
}

test('the wheel gives what the server has drawn, for as many draws as there are', async ({ page }) => {
  const posts = posted(page)
  await page.clock.install()
  await page.goto(`/#/${route}?id=${running.id}`)
  const content = frame(page, route)
  const left = content.getByText('当前剩余抽奖次数')
  const press = content.getByRole('button', { name: '抽奖', exact: true })
  const prize = page.getByRole('dialog')
  await expect(left).toContainText('3')

  // There are three draws at the start, so the counts shown are 2, 1 and 0. A double click must
  // cost just one.
  for (const count of [2, 1, 0]) {
    const answer = page.waitForResponse(/draw\/turntable/)
    await press.dblclick()
    const { data } = (await (await answer).json()) as { data: number }
    await expect(left).toContainText(String(count))
    // The count has dropped but the wheel still turns: the prize stays untold until the clock
    // jumps ahead five seconds. `data` is the drawn prize's index in `running.prizes`.
    await expect(prize).toBeHidden()
    await page.clock.fastForward(5000)
    await expect(prize).toContainText(running.prizes[data]!.name)
    await prize.getByRole('button', { name: '好的' }).click()
  }
  await press.click()
  const message = page.getByRole('alertdialog')
  await expect(message).toContainText('已用尽抽奖次数')
  await page.clock.fastForward(500)
  await message.getByRole('button', { name: '确定' }).click()
  // The press with no draws left sent nothing, so three calls remain.
  expect(posts).toEqual(['turntable', 'turntable', 'turntable'])

  await content.getByRole('button', { name: '兑换次数' }).click()
  const exchange = page.getByRole('dialog')
  // What was typed can't be bought, and nothing else is in its place.
  const wanted = exchange.getByRole('textbox')
  for (const typed of ['0', '']) {
    await wanted.fill(typed)
    await exchange.getByRole('button', { name: '确定' }).click()
    await expect(wanted).toHaveValue('1')
  }
  // One step up from 1 asks for two draws: 0 becomes 2, and the double click buys once. `slice(3)`
  // below skips the three draws made above.
  await exchange.getByRole('button', { name: '增加' }).click()
  await exchange.getByRole('button', { name: '确定' }).dblclick()
  await expect(left).toContainText('2')
  expect(posts.slice(3)).toEqual(['exchange'])

  // The points are gone, but the answer gets lost: the draws are there all the same.
  await page.route('**/exchange/**', async (call) => {
    await call.fetch()
    await call.abort()
  })
  await content.getByRole('button', { name: '兑换次数' }).click()
  await exchange.getByRole('button', { name: '确定' }).click()
  await expect(left).toContainText('4')
  await message.getByRole('button').last().click()

  // So is a prize that nobody was told of.
  await page.route('**/draw/turntable/**', async (call) => {
    await call.fetch()
    await call.abort()
  })
  await page.clock.fastForward(2500)
  await press.click()
  await expect(message).toHaveText(/抽奖已完成，奖品请在“我的奖品”中查看/)
  // 4 becomes 3: the server counted the draw although its answer was dropped.
  await expect(left).toContainText('3')
})

test('a wheel that didn’t come promises no prizes until it is there', async ({ page }) => {
  const connect = await answerFor(page, '**/lucky/draw/activity/*', (call) => call.abort())
  await page.goto(`/#/${route}?id=${running.id}`)
  const content = frame(page, route)
  const prizes = content.locator('.turn-plate .label')
  await page.getByRole('alertdialog').getByRole('button').last().click()
  await expect(prizes).toHaveCount(0)
  // The failing answer has to end before the retry, or that would fail as well.
  connect()
  await content.getByRole('button', { name: '重试' }).click()
  await expect(prizes).toHaveCount(running.prizes.length)
})

test('a prize is claimed once, and its list tells so on the way back', async ({ page }) => {
  const posts = posted(page)
  await page.goto(`/#/${route}?id=${running.id}`)
  await page.getByRole('button', { name: '我的奖品' }).click()
  const records = frame(page, 'activePackage/pages/turntable/records')
  await records.getByRole('tab', { name: '待领奖' }).click()
  const claim = records.getByRole('button', { name: '我要领奖' })
  await expect(claim).toHaveCount(2)
  await claim.first().click()
  const form = frame(page, 'activePackage/pages/blind-shop/address')
  await form.getByRole('button', { name: '陈小满' }).click()
  await frame(page, 'shopPackage/pages/user/user-address/list/index').getByText('陈建华').click()
  await expect(form).toContainText('陈建华')
  await form.getByRole('button', { name: '提交' }).dblclick()
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(form).toHaveCount(0)
  await expect(claim).toHaveCount(1)
  // Two presses on submit, one claim sent.
  expect(posts).toEqual(['pickUp'])

  await records.getByRole('tab', { name: '已领奖' }).click()
  await records.getByRole('button', { name: '查看物流' }).first().click()
  await expect(page.getByRole('dialog', { name: '物流状态' })).toContainText('顺丰速运')
})

test('an activity that is over says so and leaves', async ({ page }) => {
  await page.goto('/#/pages/user/user-center/dragindex')
  await expect(page.getByText('我的订单')).toBeVisible()
  // Pushing inside the running app keeps the user centre behind the wheel, so there is a page to
  // return to when the wheel closes.
  await page.evaluate((url) => void Reflect.get(window, 'halvenne').push(url), `/${route}?id=${over.id}`)
  await page.getByRole('alertdialog').getByRole('button').last().click()
  await frame(page, route).getByRole('button', { name: '抽奖', exact: true }).click()
  await expect(page.getByRole('status').getByText('活动已结束')).toBeVisible()
  await expect(frame(page, route)).toHaveCount(0)
})
