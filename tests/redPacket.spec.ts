/*
 * Follows red packets from the sender to the friend. The first test makes packets from an order,
 * reads the link off the clipboard, and opens it as a guest who has to sign in; the second starts
 * from packets that exist already. Both get their link through handOut.
 */
import type { Page } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import { expect, frame, test } from './kit.ts'

// handOut reads the clipboard back, which needs the read permission besides the write one.
test.use({ signedIn: true, permissions: ['clipboard-read', 'clipboard-write'] })

const route = 'shopPackage/pages/redPacket/sendRedpacket'
const friend = '13900139000'

/** Hands a packet out, and gives the link that the friend gets. */
async function handOut(page: Page): Promise<string> {
  await frame(page, route).getByRole('button', { name: '发红包给好友' }).click()
  // The message has to show first, or the clipboard might be read before the link is in it.
  await expect(page.getByText('链接已复制')).toBeVisible()
  return page.evaluate(() => navigator.clipboard.readText())
}

test('an order’s packets are handed out by a link, and a friend opens one once', async ({ page }) => {
  // The handler looks at this flag on each call, so the first request fails and the retry passes
  // through.
  let refuses = true
  await page.route('**/red/addRedPaper', (call) => (refuses ? call.abort() : call.continue()))
  await page.goto(`/#/${route}?order_id=${id('order', 700)}`)
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByRole('button', { name: '发红包给好友' })).toBeHidden()
  refuses = false
  await page.getByRole('button', { name: '重试' }).click()
  const link = await handOut(page)
  expect(link).toMatch(new RegExp(`/#/${route}\\?paperId=\\d{19}&`))

  // Drops the sender's stored session, so that the link is opened by a guest.
  await page.evaluate(() => localStorage.clear())
  await page.goto(link)
  // The link may differ from the current address only after the #, which loads no new document;
  // the reload starts the app without the sender's state.
  await page.reload()
  const open = frame(page, route).getByRole('button', { name: '拆红包' })
  await open.click()
  const login = frame(page, 'shopPackage/pages/login/index')
  await login.getByPlaceholder('请输入手机号').fill(friend)
  await login.getByPlaceholder('请输入验证码').fill('123456')
  await login.getByRole('checkbox').check()
  await login.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page).toHaveURL(new RegExp(`${route}\\?paperId=`))

  const draws: string[] = []
  page.on('request', (call) => void (call.url().endsWith('drawRedPaper') && draws.push(call.postData()!)))
  // Two quick clicks must lead to one draw, hence a list with exactly one body.
  await open.dblclick()
  await expect(frame(page, route).getByRole('heading', { name: '领取成功！' })).toBeVisible()
  expect(draws).toEqual([expect.stringMatching(/^paperId=\d{19}$/)])
  await page.reload()
  await open.click()
  await expect(page.getByText('您已领取过该红包')).toBeVisible()
  const { data } = await (await page.request.get(`/das/${newUser(friend).id}/yue/summary`)).json()
  // The second opening was refused, so the balance holds one draw.
  expect(data.current).toBe(10)
})

test('packets chosen among the user’s own are those that the link leads to', async ({ page }) => {
  const made: string[] = []
  page.on('request', (call) => void (call.url().endsWith('addRedPaper') && made.push(call.url())))
  await page.goto('/#/shopPackage/pages/redPacket/index')
  await page.getByRole('button', { name: '发红包' }).first().click()
  await expect(page).toHaveURL(/redpack_id=\d+/)
  // The packet's id in the address must come back as the paperId of the link, and no addRedPaper
  // call may have made a new one.
  const batch = /redpack_id=(\d+)/.exec(page.url())![1]
  expect(await handOut(page)).toContain(`paperId=${batch}`)
  expect(made).toEqual([])
})
