/*
 * Checks the agent pages when replies fail, come late or leave things out: the centre with its
 * level and growth, the income with its ranking, and the list of people. Replies are made to fail
 * or are held behind a promise, and let go at a chosen moment. What must hold is that known
 * figures stay, a late reply doesn't overwrite the open tab, and a search starts no second
 * request.
 */
import { answerFor, expect, frame, test } from './kit.ts'

const centre = 'pages/upgrade/upgrade'
const income = 'assetPackage/pages/income'

test.use({ signedIn: true })

test('an agent is led to the centre, which keeps what a later reply leaves out', async ({ page }) => {
  await page.addInitScript(() => {
    const user = JSON.parse(localStorage.getItem('user_info')!) as object
    localStorage.setItem('user_info', JSON.stringify({ ...user, disType: '3' }))
  })
  // Two replies fail and are restored one after the other. With the summary back but the names
  // still failing, the level has the general name 普通代理; the next retry brings its own.
  const nameLevels = await answerFor(page, '**/dis/setting/site/level', (route) => route.abort())
  const summarize = await answerFor(page, '**/das/agent/me/summary', (route) => route.abort())
  await page.goto('/#/pages/upgrade/upgradeSkip')
  const agent = frame(page, centre)
  const growth = agent.getByRole('progressbar')
  await expect(agent.getByRole('button', { name: /重试/ })).toBeVisible()
  await expect(growth).toHaveAttribute('aria-valuenow', '0')
  summarize()
  await agent.getByRole('button', { name: /重试/ }).click()
  await expect(agent.getByText('普通代理')).toBeVisible()
  nameLevels()
  await agent.getByRole('button', { name: /重试/ }).click()
  await expect(agent.getByText('社区代理')).toBeVisible()
  await expect(agent.getByText('共购买10笔订单, 消费￥1864.5')).toBeVisible()
  await expect(agent.getByText('120/ 500, 距离晋升只剩 380 成长值')).toBeVisible()
  // 120 of 500 is 24 percent, and 500 − 120 leaves the 380 in the line above.
  await expect(growth).toHaveAttribute('aria-valuenow', '24')

  await page.route('**/das/agent/me/summary', (route) =>
    route.fulfill({ json: { message: '', data: { info: { level: '2', name: '新名字' } } } }),
  )
  const connect = await answerFor(page, '**/das/reward/me/summary?*', (route) => route.abort())
  await agent.getByRole('button', { name: '数据看板' }).click()
  await expect(frame(page, 'skinPackage/pages/dataBoard/index')).toContainText('收益曲线')
  await page.goBack()
  // A text is no number: the level has no name.
  await expect(agent.getByRole('heading', { name: /新名字\s*普通代理/ })).toBeVisible()
  await expect(agent.getByText('共购买10笔订单, 消费￥1864.5')).toBeVisible()
  await expect(agent.getByText('0/ 0, 距离晋升只剩 0 成长值')).toBeVisible()
  await expect(agent.getByText('￥133.08')).toBeVisible()
  connect()
  await agent.getByRole('button', { name: /重试/ }).click()
  await expect(agent.getByRole('button', { name: /重试/ })).toHaveCount(0)
})

test('the income reminds of what is missing, and the board shows the tab that is open', async ({ page }) => {
  await page.goto(`/#/${income}/index`)
  const overview = frame(page, `${income}/index`)
  const known = page.getByRole('button', { name: '知道了' })
  await expect(page.getByText('再消费513.50元即可提现噢~')).toBeVisible()
  await expect(known).toHaveCount(2)
  await known.first().click()
  await known.click()
  await expect(known).toHaveCount(0)

  await overview.getByRole('button', { name: '团队管理(龙虎榜)' }).click()
  const board = frame(page, `${income}/views/workTeam`)
  await expect(board.getByText('何姑娘')).toBeVisible()
  let release = () => {}
  // The function given to a promise runs at once, so `release` is already the real one when the
  // next line is reached.
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/rank/tenant/individual', async (route) => {
    await held
    await route.fulfill({ json: { message: '', data: [{ name: '迟到的人', reward: 1 }] } })
  })
  await board.getByRole('tab', { name: '事业股东业绩' }).click()
  await board.getByRole('tab', { name: '直推业绩' }).click()
  await expect(board.getByRole('listitem')).toHaveCount(2)
  const late = page.waitForResponse('**/rank/tenant/individual')
  release()
  // Waits until the late reply has arrived completely. Checked earlier, the name would be missing
  // simply because nothing had come yet.
  await (await late).finished()
  await expect(board.getByText('迟到的人')).toHaveCount(0)
  await expect(board.getByRole('listitem')).toHaveCount(2)
})

test('an agent’s people are asked for once, also when somebody searches before they are there', async ({
  page,
}) => {
  let asked = 0
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/das/perf/me/fans', async (route) => {
    asked++
    await held
    // `asked` is read after the hold. Had typing sent a second request, it would be 2 by now,
    // nothing would fail and no retry would be offered. So 2 at the end means the first request
    // and the retry.
    await (asked === 1 ? route.abort() : route.continue())
  })
  await page.goto(`/#/${income}/views/belowAgent`)
  const people = frame(page, `${income}/views/belowAgent`)
  await people.getByPlaceholder('请输入').pressSequentially('echo')
  release()
  await people.getByRole('button', { name: /重试/ }).click()
  await expect(people.locator('.member')).toHaveText([/Echo/])
  expect(asked).toBe(2)
})
