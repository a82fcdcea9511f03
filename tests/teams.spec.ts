/*
 * Checks the pages on which a user follows their agents, their team and their rewards. Two tests
 * replace the answers of the `das` service with made-up ones whose values tell which request they
 * belong to, so the text on the page shows which answer won. The others use the sandbox as it is,
 * or break a single request and let the repeat through. Waits for requests are set up before the
 * tap that sends them.
 */
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const subAgent = 'assetPackage/pages/subAgent/subAgent'
const fans = 'assetPackage/pages/fansCount/fansCount'
const team = 'assetPackage/pages/teamAchievement/teamAchievement'
const waiting = 'assetPackage/pages/waitCoin/waitCoin'
const rewards = 'assetPackage/pages/historyPerformance/historyPerformance'

/**
 * Gives the options for `route.fulfill`, with the payload wrapped in the envelope of `message` and
 * `data`.
 */
const das = (data: unknown) => ({ json: { message: '', data } })

test('an agent’s agents lead to their own, and to whom those have brought', async ({ page }) => {
  await page.goto(`/#/${subAgent}`)
  const list = frame(page, subAgent)
  const card = (name: string) => list.locator('.member').filter({ hasText: name })
  await card('阿May').getByRole('button', { name: '推广会员' }).click()
  await expect(frame(page, fans).getByRole('tab')).toHaveCount(2)
  await frame(page, fans).getByText('返回').click()

  const asked = page.waitForRequest('**/das/perf/*/agent')
  await card('小鱼干').getByRole('button', { name: '推广代理' }).click()
  // The list must be asked for by the chosen agent; `me` in the path would bring the user's own
  // agents again.
  expect((await asked).url()).not.toContain('/me/')
  await expect(list.locator('.member')).toHaveCount(1)
  await expect(card('李生').getByRole('button', { name: '推广代理' })).toBeDisabled()
})

test('a team of a thousand comes in pieces, and a late month never wins', async ({ page }) => {
  let asked = 0
  await page.route('**/das/perf/me/stat/*', async (route) => {
    // Opening the page is turn 1, the second tab turn 2 and the third tab turn 3. The turn goes
    // into the amount and the names, so 3.00 and `3-0` can only come from the last request.
    const turn = ++asked
    // The answer for the first month that is chosen comes last.
    if (turn === 2) await new Promise((resolve) => setTimeout(resolve, 1500))
    await route.fulfill(
      das({
        self: { performance: { teamAmount: turn } },
        details: Array.from({ length: 1000 }, (_, at) => ({
          user: { member: { uid: String(at), name: `${turn}-${at}` } },
        })),
      }),
    )
  })
  await page.goto(`/#/${team}`)
  const content = frame(page, team)
  // The made-up names all contain a hyphen, which leaves out a card that has none.
  const members = content.locator('.member').filter({ hasText: '-' })
  // Out of 1000 members, 50 are drawn at first and 50 more once the end of the list is scrolled
  // to.
  await expect(members).toHaveCount(50)
  await content.getByRole('tab').nth(1).click()
  // Taps in quick succession count once.
  await page.waitForTimeout(350)
  await content.getByRole('tab').nth(2).click()
  await expect(content.locator('.figure')).toContainText('3.00 元')
  // The delay of turn 2 began before this wait, so its answer is due by the end of it. Without the
  // wait the second check would run too early to catch an overwritten figure.
  await page.waitForTimeout(1500)
  await expect(content.locator('.figure')).toContainText('3.00 元')
  await expect(members.first()).toContainText('3-0')
  await content.locator('.load-more').scrollIntoViewIfNeeded()
  await expect(members).toHaveCount(100)
})

test('what is on its way is found behind pages of other assets', async ({ page }) => {
  await page.route('**/das/front/reward/new/details?page=*', (route) => {
    // The page number is read after the last `=`, which works as long as `page` is the last
    // parameter.
    const number = Number(route.request().url().split('=').at(-1))
    // Only page 4 holds a record of type 3. The tab must read past pages 1 to 3, which have
    // nothing for it, and since the value is the page number, its one row shows +4.
    const assetType = number === 4 ? 3 : 2
    return route.fulfill(
      das({ records: [{ assetType, value: number, rewardType: 7, orderUname: '老周' }], end: number === 5 }),
    )
  })
  await page.goto(`/#/${waiting}`)
  const content = frame(page, waiting)
  await expect(content.getByRole('tab', { name: '余额(268.00)' })).toBeVisible()
  await content.getByRole('tab', { name: '积分' }).click()
  await expect(content.locator('.change')).toHaveCount(1)
  // The `s` flag lets `.*` run across line breaks between the parts of the row.
  await expect(content.locator('.change')).toContainText(/老周.*\+4.*余额来源.*签到/s)
  await expect(content).toContainText('没有更多了')
})

test('rewards are narrowed to a type, and a sum that failed is asked for again', async ({ page }) => {
  // `times: 1` breaks the first request only, so the tap on 重试 gets a real sum.
  await page.route('**/das/reward/me/total?*', (route) => route.abort(), { times: 1 })
  await page.goto(`/#/${rewards}`)
  const content = frame(page, rewards)
  await expect(content.locator('.figure')).toContainText('累计获得:--')
  await content.getByRole('button', { name: '重试' }).click()
  await expect(content.locator('.figure')).toContainText(/累计获得:￥\d/)
  await expect(content.getByRole('button', { name: '重试' })).toHaveCount(0)

  await content.getByRole('button', { name: '奖励类型' }).click()
  // Its number is 0.
  const asked = page.waitForRequest('**/das/reward/me/details/*type=0&page=1')
  await page.getByRole('menuitem', { name: '推荐奖' }).click()
  // A 0 must not be taken for no type at all: were the parameter left out, this wait would time
  // out.
  await asked
  await expect(content.getByRole('button', { name: '推荐奖' })).toBeVisible()
  await expect(content.locator('.change').first()).toContainText('推荐奖')
  await expect(content.locator('.change').filter({ hasText: '管理奖' })).toHaveCount(0)
})
