/*
 * Covers the tab pages for a purchaser, for a guest after an outage and for a pull with the
 * finger. The first test changes identity and signs out within a single document, the second
 * controls the order in which a retry and a refusal arrive, and the third records which pages are
 * asked for again.
 */
import type { Page } from '@playwright/test'
import { answerFor, expect, frame, holdBack, test } from './kit.ts'

/**
 * Limited to the bar in sight, so that one belonging to a page that is kept but hidden isn't
 * tapped.
 */
const tab = (page: Page, name: string) => page.locator('.tab-bar:visible').getByRole('button', { name })

test('a purchaser goes round the tabs, changes identity and signs out', async ({ page }) => {
  // Runs before the client's scripts at every load, and the stored value is JSON, hence the inner
  // quotes. A reload after signing out would sign the user in again, so the test goes on without
  // one.
  await page.addInitScript(() => localStorage.setItem('third_session', '"sandbox-13800138001"'))
  await page.goto('/#/pages/user/user-center/dragindex')

  // An approved enterprise makes its purchaser act for it, until they choose otherwise.
  const centre = frame(page, 'pages/user/user-center/dragindex')
  await expect(centre.getByText('企业服务')).toBeVisible()
  await expect(centre.getByText('供货管理')).toHaveCount(0)
  await centre.getByRole('tab', { name: '个人' }).click()
  await expect(centre.getByText('常用服务')).toBeVisible()

  await tab(page, '逛逛').click()
  const micro = frame(page, 'pages/microPage/microPage')
  await expect(tab(page, '逛逛')).toHaveAttribute('aria-current', 'page')
  await micro.getByRole('tab', { name: '喝茶指南' }).click()
  await expect(micro.getByText('水先烧开')).toBeVisible()

  await tab(page, '首页').click()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
  await expect(tab(page, '首页')).toHaveAttribute('aria-current', 'page')
  await tab(page, '我的').click()
  await expect(centre.getByText('常用服务')).toBeVisible()

  await centre.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
  await tab(page, '我的').click()
  await expect(centre.getByText('请登录')).toBeVisible()
  await expect(centre.getByText('常用服务')).toBeVisible()
  await expect(centre.getByRole('button', { name: '退出登录' })).toHaveCount(0)
})

test('a guest who asks once more for the page of an outage gets it, and not the login page', async ({
  page,
}) => {
  const connect = await answerFor(page, /pageType=DIY_HOME_CENTER/, (route) => route.abort())
  await page.goto('/#/pages/user/user-center/dragindex')
  await page.getByRole('button', { name: '确认', exact: true }).click()
  const centre = frame(page, 'pages/user/user-center/dragindex')
  // The answer about the user is kept until the retried page is shown, so it comes in late, when
  // it could still send the guest elsewhere.
  const refuse = await holdBack(page, '**/mallapi/userinfo')
  const retry = centre.getByRole('button', { name: '重试' })
  await retry.hover()
  connect()
  await retry.click()
  await expect(centre.getByText('常用服务')).toBeVisible()
  const refused = page.waitForResponse('**/mallapi/userinfo')
  refuse()
  // Waits for the whole answer, not just its beginning. The tap that follows works only if the
  // guest is still on this page.
  await (await refused).finished()
  await centre.getByRole('button', { name: '用户协议' }).click()
  await expect(frame(page, 'shopPackage/pages/article/article-info/index')).toBeVisible()
})

test('pulling a page of tabs down renews what the tab shows', async ({ page }) => {
  await page.goto('/#/pages/microPage/microPage?id=1721000000000000003&tab=1')
  const micro = frame(page, 'pages/microPage/microPage')
  await micro.getByRole('tab', { name: '喝茶指南' }).click()
  await expect(micro.getByText('水先烧开')).toBeVisible()
  const asked: (string | null)[] = []
  page.on('request', (request) => {
    const url = new URL(request.url())
    if (url.pathname.endsWith('/diy/micro')) asked.push(url.searchParams.get('id'))
  })
  // Playwright's own touchscreen can only tap, so the drag is sent through Chromium's protocol.
  const client = await page.context().newCDPSession(page)
  // Called without a height, it sends an empty list of points, which is what the end of a touch
  // requires.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...y: number[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints: y.map((y) => ({ x: 200, y })) })
  await touch('touchStart', 300)
  // The finger goes from 300 to 500 in three steps, as a pull of 200 pixels.
  for (const y of [360, 430, 500]) await touch('touchMove', y)
  await touch('touchEnd')
  // The page that holds the tabs is asked for first, then the one the open tab shows, each once.
  await expect.poll(() => asked).toEqual(['1721000000000000003', '1721000000000000002'])
})
