/*
 * Plays the first lottery marked bare from its list to one spin and then to the ended state. The
 * calls are gathered before the page opens, and its clock is installed before any of its timers
 * start, so the test can skip the wheel's delay.
 */
import { shopLotteries } from '../sandbox/tenant/shopLotteries.ts'
import { expect, frame, test } from './kit.ts'

const folder = 'activePackage/pages/dunmoTurntable'
const bare = shopLotteries.find(({ isBare }) => isBare)!

test('a lottery has the blocks that are switched on, and its wheel turns once', async ({ page }) => {
  const asked = new Set<string>()
  page.on('request', (call) => {
    const name = /\/raffleActivity\w+\/(\w+)\/\d+/.exec(call.url())
    if (name) asked.add(name[1]!)
  })
  await page.clock.install()
  await page.goto(`/#/${folder}/turntableList`)
  await page.getByRole('button', { name: bare.name }).click()
  const content = frame(page, `${folder}/turntable`)
  await expect(content.getByText('一等奖')).toBeVisible()
  await expect(content.getByRole('heading')).toHaveText(['幸运大转盘', '幸运大转盘', '活动详情'])
  // The set drops repeated calls and the sort drops their order of arrival, so a call for a
  // further block would fail here.
  expect([...asked].sort()).toEqual(['bigWheel', 'detail', 'shareInfo', 'showConfig'])

  await content.getByRole('button', { name: '点击 抽奖' }).click()
  const code = page.getByRole('dialog', { name: '抽奖口令' })
  await code.getByRole('button', { name: '参与抽奖' }).click()
  await expect(page.getByText('抽奖口令已被使用')).toBeVisible()
  const win = page.getByRole('dialog', { name: '恭喜你中奖啦!' })
  await expect(win).toBeHidden()
  // The win must still be hidden before this jump and be there after it.
  await page.clock.fastForward(3000)
  await win.getByRole('button', { name: '关闭' }).click()
  await code.getByRole('button', { name: '关闭' }).click()

  await content.getByRole('button', { name: '点击 抽奖' }).click()
  await code.getByRole('button', { name: '关闭' }).click()
  await expect(content.getByRole('button', { name: '活动 已结束' })).toBeVisible()
  await page.clock.fastForward(3000)
  await expect(win).toBeHidden()
})
