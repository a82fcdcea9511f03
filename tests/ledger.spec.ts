/*
 * Checks that something paid for is handed over exactly once, and to the payer, when the shop
 * hears of the money late. The helpers sign users in and out, pay for an activity place and open
 * the pages where purchases show. Interceptions make the shop deny the payment until the test
 * lifts them, and a sign-in or a new launch afterwards has to complete the delivery. Calls or
 * successful answers are collected meanwhile, so a second delivery would be noticed.
 */
import type { Page } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import { boxes, type Box } from '../sandbox/tenant/lotteries.ts'
import { answerFor, expect, frame, hasRead, test } from './kit.ts'

test.use({ signedIn: true })

const centre = 'pages/user/user-center/dragindex'
const shop = 'activePackage/pages/blind-shop'
const activities = 'activePackage/pages/activity'
const joined = `${activities}/myActivity/list`
/**
 * The cast tells the compiler that there is a first box, so `box` is not possibly undefined below.
 */
const [box] = boxes as [Box]

async function signOut(page: Page) {
  await page.goto(`/#/${centre}`)
  await frame(page, centre).getByRole('button', { name: '退出登录' }).tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
}

async function signIn(page: Page, phone: string) {
  await page.goto('/#/shopPackage/pages/login/index')
  const login = frame(page, 'shopPackage/pages/login/index')
  await login.getByRole('button', { name: '账号密码登录' }).tap()
  await login.getByPlaceholder('请输入手机号').fill(phone)
  await login.getByPlaceholder('请输入密码').fill('123456')
  await login.getByRole('checkbox').check()
  // The name must match exactly, because 账号密码登录 contains 登录 too.
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
}

/**
 * Opens the box's page and gives the locator of its 去开奖 button, which stands for a paid draw not
 * yet opened. Waiting for 抽奖动态 first matters to callers that expect no button, as a blank page has
 * none either.
 */
const draws = async (page: Page) => {
  await page.goto(`/#/${shop}/index?type=blind&blindId=${box.spuId}`)
  await expect(frame(page, `${shop}/index`).getByText('抽奖动态')).toBeVisible()
  return frame(page, `${shop}/index`).getByRole('button', { name: '去开奖' })
}
const tickets = async (page: Page) => {
  await page.goto(`/#/${joined}`)
  return frame(page, joined)
}

/** Has the shop know nothing of the money for an order until the function that this gives is called. */
async function keepMoneyBack(page: Page) {
  // Two answers have to agree: the payment query says `false`, and the order itself, fetched from
  // the server, is shown as unpaid.
  const unpaid = await answerFor(page, '**/pay/doQuery/*', (route) =>
    route.fulfill({ json: { code: 0, data: false } }),
  )
  const open = await answerFor(page, /\/mallapi\/order(info)?\/\d+$/, async (route) => {
    const response = await route.fetch()
    const { data } = (await response.json()) as { data: { order?: object } }
    // The order may come wrapped as `{ order: {...} }` or be the data itself, and both are read.
    // The spread comes first, so the unpaid values replace the real ones.
    const order = { ...(data.order ?? data), isPay: '0', status: '0', outTime: 1200 }
    await route.fulfill({ json: { code: 0, data: { order } } })
  })
  // Lifts both interceptions together, so that the query and the order do not contradict each
  // other.
  return () => {
    unpaid()
    open()
  }
}

/** Pays for a place in an activity, and learns nothing of it. */
async function payForPlace(page: Page) {
  await page.goto(`/#/${activities}/activityList/detail?id=${id('activity', 702)}`)
  await page.getByRole('button', { name: '立即报名' }).tap()
  const form = page.getByRole('dialog', { name: '填写报名信息' })
  await form.getByRole('textbox', { name: '姓名' }).fill('何美玲')
  await form.getByRole('textbox', { name: '手机号' }).fill('13711112222')
  await form.getByRole('button', { name: '确认报名' }).tap()
  await frame(page, 'shopPackage/pages/pay/index').locator('.bottom-bar button').tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '支付' }).tap()
  // Returns while the app is still asking for the result, so the place is paid for but not yet
  // handed over.
  await expect(page.getByText('查询支付结果')).toBeVisible()
}

test('what money has arrived for late is delivered once, to the user who paid and to nobody else', async ({
  page,
}) => {
  // Triples the time limit, as the test goes through two purchases and several sign-ins.
  test.slow()
  const delivered: string[] = []
  // Notes each successful delivery in the order of the answers. Reads and refusals with another
  // `code` are left out, so the failed attempt at the box does not count.
  page.on('response', async (answer) => {
    // The lookahead accepts the name at the end of the address or followed by two numbers, and
    // leaves those out of the match: `extract/12/34` gives `extract`.
    const name = /(extract|amActivityCount)(?=\/\d+\/\d+$|$)/.exec(answer.url())
    if (name && answer.request().method() !== 'GET' && (await answer.json()).code === 0)
      delivered.push(name[0])
  })
  const orderMoney = await keepMoneyBack(page)
  const boxMoney = await answerFor(page, '**/blindBox/extract/**', (route) =>
    route.fulfill({ json: { code: 1, msg: '付款还没有到账' } }),
  )

  await draws(page)
  await frame(page, `${shop}/index`).getByRole('button', { name: '39元单抽' }).tap()
  await page.getByRole('dialog', { name: '当前选择' }).getByRole('button', { name: '购买' }).tap()
  await frame(page, `${shop}/pay`).getByRole('radio', { name: '余额支付' }).tap()
  await frame(page, `${shop}/pay`)
    .getByRole('button', { name: /立即付款/ })
    .tap()
  await expect(page.getByText('付款还没有到账')).toBeVisible()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()

  await payForPlace(page)

  // The client is closed.
  await page.reload()
  await signOut(page)
  await signIn(page, '13900139007')
  // The second user is checked in the same browser, where traces of the first user's purchases
  // could still lie.
  await expect(await draws(page)).toHaveCount(0)
  await expect((await tickets(page)).getByText('还没有报名任何活动')).toBeVisible()
  await signOut(page)

  // The money arrives while nobody is signed in. The next sign-in of the payer then has to bring
  // the activity place without any further tap.
  orderMoney()
  boxMoney()
  await signIn(page, '13800138000')
  await expect(page.getByText('报名活动成功')).toBeVisible()
  await page.getByRole('alertdialog', { name: '支付成功' }).getByRole('button').tap()
  await expect((await tickets(page)).getByRole('article')).toContainText('周末手作花束工作坊')
  await (await draws(page)).tap()
  await expect(frame(page, `${shop}/result`).getByRole('button', { name: '继续单抽' })).toBeVisible()
  await hasRead(page)
  await page.goBack()
  await expect(frame(page, `${shop}/index`).getByText('抽奖动态')).toBeVisible()
  await expect(frame(page, `${shop}/index`).getByRole('button', { name: '去开奖' })).toHaveCount(0)
  // The box was bought first but comes last, since its draw is opened only by the tap on 去开奖.
  // Comparing the whole list rules out a repeat of either.
  expect(delivered).toEqual(['amActivityCount', 'extract'])
})

test('it is delivered after the next launch, and once though two tabs are opened', async ({
  page,
  context,
}) => {
  const arrive = await keepMoneyBack(page)
  await payForPlace(page)
  await page.goto('/#/pages/index/index')
  arrive()

  const posts: string[] = []
  // Listening on the context covers both tabs. Requests are counted here rather than successful
  // answers, so even a refused second attempt would fail the test.
  context.on('request', (call) => {
    if (call.url().endsWith('amActivityCount') && call.method() === 'POST') posts.push(call.url())
  })
  const other = await context.newPage()
  // The tabs share one context and therefore the same storage, and loading them together lets both
  // find the open purchase at the same time.
  await Promise.all([page.reload(), other.goto('/')])
  await expect.poll(() => posts.length).toBe(1)
  for (const tab of [page, other]) await expect((await tickets(tab)).getByRole('article')).toBeVisible()
  // The poll above is content as soon as one request was sent. This check comes after both tabs
  // have shown the ticket, when a late second request would have been recorded.
  expect(posts).toHaveLength(1)
})
