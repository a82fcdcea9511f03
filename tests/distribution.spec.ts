/*
 * Tests the pages for people who earn by recommending: commissions, withdrawals, an application as
 * an agent and a demand for goods. The commission needs a second user, whom `bringFriend` creates
 * and moves through direct requests while the browser stays with the demo user. Amounts are
 * compared to the cent, and the withdrawal tests hold back or drop answers to see whether a
 * request is repeated or forgotten. Banks, agents and demands are checked in tests of their own at
 * the end.
 */
import type { APIResponse, Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { amend, answerFor, expect, frame, holdBack, test } from './kit.ts'

const folder = 'shopPackage/pages/distribution'
const route = (name: string) => `${folder}/distribution-${name}/index`

test.use({ signedIn: true })

/** A friend who has registered by the demo user's code; `buy` orders a pot, `receive` fetches it. */
async function bringFriend(page: Page) {
  // Empty for the registration and filled with the friend's session right after it. `post` reads
  // the object at each call, so the later requests are made in the friend's name.
  const headers: Record<string, string> = {}
  const answerOf = async (reply: APIResponse) => {
    const { code, data, msg } = (await reply.json()) as { code: number; data: never; msg: string }
    // The server's own message is passed along, so a refusal is explained in the report of the
    // failed test.
    expect(code, msg).toBe(0)
    return data
  }
  const post = async <T>(path: string, data: object): Promise<T> =>
    answerOf(await page.request.post(`/mallapi/${path}`, { data, headers }))

  const { thirdSession } = await post<{ thirdSession: string }>('register', {
    phone: '13911112222',
    code: '123456',
    password: 'open-sesame',
    sharerUserCode: 'U138000',
  })
  headers['third-session'] = thirdSession
  // Set by `buy` and read by `receive`, so the order must be bought before it can be received. A
  // second `buy` would replace the first number.
  let id = ''
  return {
    async buy() {
      const { id: spuId, skus } = goods.find(({ name }) => name === '珐琅铸铁锅 22cm')!
      const line = { spuId, skuId: skus[0]!.id }
      const way = { deliveryWay: '2', buyersPhone: '13911112222' }
      // The server is asked for the price first, so that the order is placed with the amount it
      // expects.
      const price = await post<{ payAmount: number }>('orderinfo/computePrice', {
        ...way,
        skuItems: [{ ...line, num: 1 }],
      })
      const order = await post<{ id: string; orderNo: string }>('orderinfo/new', {
        ...way,
        userMessage: '马上发货',
        paymentPrice: price.payAmount,
        skus: [{ ...line, quantity: 1, paymentPrice: price.payAmount }],
      })
      id = order.id
      const { notifyUrl } = await post<{ notifyUrl: string }>('pay/doGo', {
        outTradeNo: order.orderNo,
        amount: price.payAmount,
        payType: '1',
        tradeType: 'APP',
        scene: 'ORDER',
      })
      // Nobody really pays here: the test itself calls the address that reports the payment.
      await page.request.post(notifyUrl)
      // Eight percent, rounded to whole cents: a price of 199 gives `Math.round(1592) / 100`,
      // which is 15.92.
      return { orderNo: order.orderNo, commission: Math.round(price.payAmount * 8) / 100 }
    },
    receive: async () => answerOf(await page.request.put(`/mallapi/orderinfo/receive/${id}`, { headers })),
  }
}

test('a friend’s order earns a commission that can be withdrawn once, to the cent', async ({ page }) => {
  // A locator looks for its element only when it is used, so all four can be made before their
  // pages are open.
  const [centre, form, records, detail] = ['center', 'withdraw', 'withdraw-list', 'withdraw-detail'].map(
    (name) => frame(page, route(name)),
  )
  // Takes the number out of the sentence on the form, so '￥6.01' becomes 6.01. If the sentence
  // reads differently, the match is null and the test stops here.
  const free = async () =>
    Number(/可提现金额为：￥([\d.]+)/.exec(await form!.getByText('当前可提现金额为').innerText())![1])
  const back = (of = form!) => of.getByRole('button', { name: '返回' }).click()
  const friend = await bringFriend(page)

  await page.goto(`/#/${route('center')}`)
  await centre!.getByRole('button', { name: '提现', exact: true }).click()
  const before = await free()
  await back()

  const { orderNo, commission } = await friend.buy()
  await centre!.getByRole('button', { name: '分销订单' }).click()
  const orders = frame(page, route('order-list'))
  await orders.getByPlaceholder('订单号').fill(orderNo)
  await orders.getByRole('button', { name: '搜索' }).click()
  await expect(orders.getByRole('tab', { name: '一级（1）' })).toBeVisible()
  // `toFixed(2)` keeps the final zero that the page shows, as in 15.90. Only visible entries are
  // compared, so one that is kept under a hidden tab doesn't disturb the check.
  await expect(orders.locator('article:visible')).toHaveText(
    new RegExp(`冻结￥${commission.toFixed(2)}.*${orderNo}`),
  )
  await expect(orders.getByText('您当前累计推广订单')).toContainText('34')
  await back(orders)

  await centre!.getByRole('button', { name: '提现', exact: true }).click()
  // While the friend hasn't received the goods the commission is frozen, and the sum that can be
  // withdrawn stays as it was.
  expect(await free()).toBe(before)
  await back()
  await friend.receive()
  await centre!.getByRole('button', { name: '提现', exact: true }).click()
  // Adding decimal fractions can leave a remainder, as 0.1 + 0.2 gives 0.30000000000000004. Two
  // decimals remove it before the sum is compared and typed.
  const all = (before + commission).toFixed(2)
  expect(await free()).toBe(Number(all))

  // Another bank leaves the name and the card number as they were typed.
  const account = form!.getByLabel('账号信息')
  await account.fill('陈小满 6225 8820')
  await expect(form!.getByRole('button', { name: /选择银行/ })).toContainText('转账到银行卡')
  await form!.getByRole('button', { name: /选择银行/ }).click()
  await page.getByText('招商银行', { exact: true }).click()
  await expect(account).toHaveValue('招商银行 陈小满 6225 8820')
  const amount = form!.getByPlaceholder('请输入提现金额')
  // A single cent more than there is has to be refused.
  await amount.fill((Number(all) + 0.01).toFixed(2))
  const confirm = page.getByRole('button', { name: '确认提现' })
  await confirm.click()
  await expect(page.getByText('申请金额不能超过可提现金额')).toBeVisible()
  // As a Chinese keyboard writes it.
  await amount.fill('')
  // Typed key by key, so that the field handles the Chinese full stop as it does at a keyboard;
  // the value must end up with an ordinary point.
  await amount.pressSequentially(all.replace('.', '。'))
  await expect(amount).toHaveValue(all)

  const sent: string[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/userwithdrawrecord')) sent.push(request.method())
  })
  // Both clicks happen in one go inside the page, without a pause in which it could disable the
  // button. That is stricter than a double click.
  await confirm.evaluate((button: HTMLElement) => [button.click(), button.click()])
  const newest = records!.getByRole('listitem').first()
  await expect(newest).toContainText('审核中')
  // `Number` drops a final zero, as the list does: 10.50 is shown as 10.5.
  await expect(newest).toContainText(`￥${Number(all)}`)
  expect(sent).toEqual(['POST'])

  // Everything is asked for, and the request can still be put right: what it asks for counts as free.
  await newest.click()
  await detail!.getByRole('button', { name: '修改' }).click()
  expect(await free()).toBe(Number(all))
  await expect(account).toHaveValue('招商银行 陈小满 6225 8820')
  await account.fill('招商银行 陈小满 6225 8821')
  await confirm.click()
  await expect(newest).toContainText('陈小满 **** 8821')
  // The correction goes out as a PUT and changes the request that exists; a second POST would have
  // been a second withdrawal.
  expect(sent).toEqual(['POST', 'PUT'])
})

test('a withdrawal that has no answer yet is not sent again unasked, and shows when it comes', async ({
  page,
}) => {
  const [centre, form] = ['center', 'withdraw'].map((name) => frame(page, route(name)))
  let sent = 0
  page.on('request', (request) => void (request.url().endsWith('/userwithdrawrecord') && sent++))
  const answer = await holdBack(page, '**/userwithdrawrecord')
  await page.goto(`/#/${route('center')}`)
  // The first round sends the request and leaves the form while the answer is held back. The
  // second fills in the same again and should meet a question instead of sending.
  for (const times of [1, 2]) {
    await centre!.getByRole('button', { name: '提现', exact: true }).click()
    await form!.getByLabel('账号信息').fill('陈小满 6225 8820')
    await form!.getByPlaceholder('请输入提现金额').fill('20')
    await page.getByRole('button', { name: '确认提现' }).click()
    if (times === 1) {
      // The request leaves some time after the click, so the counter is polled. Leaving the form
      // earlier could come before the sending.
      await expect.poll(() => sent).toBe(1)
      await form!.getByRole('button', { name: '返回' }).click()
    }
  }
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('申请可能已经提交')
  await question.getByRole('button', { name: '取消' }).click()
  expect(sent).toBe(1)

  // Waiting for this answer shows that the centre has asked again on the way back, and that 216.5
  // is no leftover.
  const shown = page.waitForResponse('**/mallapi/distributionuser')
  await form!.getByRole('button', { name: '返回' }).click()
  await shown
  await expect(centre!.getByText('216.5')).toBeVisible()
  // Lets the held request through. The sum then rises by the 20 that was asked for, from 216.5 to
  // 236.5, without anyone touching the page.
  answer()
  await expect(centre!.getByText('236.5')).toBeVisible()

  // Another one arrives without an answer: the form says what is left.
  await centre!.getByRole('button', { name: '提现', exact: true }).click()
  await form!.getByLabel('账号信息').fill('陈小满 6225 8820')
  await form!.getByPlaceholder('请输入提现金额').fill('30')
  // Applies to one request only: the server carries it out, and the page sees a broken connection.
  await page.route('**/userwithdrawrecord', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await page.getByRole('button', { name: '确认提现' }).click()
  // Both withdrawals are taken off, the unanswered one too: 56.01 less 20 and less 30 leaves 6.01.
  await expect(form!.getByText('当前可提现金额为')).toContainText('￥6.01')
})

test('a withdrawal is changed again after a change that nobody answered', async ({ page }) => {
  const [records, form] = ['withdraw-list', 'withdraw'].map((name) => frame(page, route(name)))
  const amount = form!.getByPlaceholder('请输入提现金额')
  const confirm = page.getByRole('button', { name: '确认提现' })
  await page.goto(`/#/${route('withdraw')}`)
  await form!.getByLabel('账号信息').fill('陈小满 6225 8820')
  await amount.fill('20')
  await confirm.click()
  await records!.getByRole('listitem').first().click()
  await page.getByRole('button', { name: '修改' }).click()
  await expect(amount).toHaveValue('20')
  await amount.fill('30')
  // The change to 30 reaches the server, but the page is told of a failure. As the route is used
  // up after that, the next attempt gets its answer.
  await page.route('**/userwithdrawrecord', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await confirm.click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
  // The form has to stay usable after the failure and accept the same change again.
  await confirm.click()
  await expect(records!.getByRole('listitem').first()).toContainText('￥30')
})

test('the first of many banks can be chosen', async ({ page }) => {
  const withdrawBank = Array.from({ length: 24 }, (_, at) => `第${at + 1}银行`).join(',')
  await answerFor(page, '**/distributionconfig', (route) =>
    route.fulfill({ json: { code: 0, data: { withdrawBank } } }),
  )
  await page.goto(`/#/${route('withdraw')}`)
  // The last bank is chosen first, so the second round also shows that a new choice replaces the
  // old one and isn't added to it.
  for (const bank of ['第24银行', '第1银行']) {
    await page.getByRole('button', { name: /选择银行/ }).click()
    await page.getByRole('menuitem', { name: bank, exact: true }).click()
    await expect(page.getByLabel('账号信息')).toHaveValue(bank)
  }
})

test('who applies as an agent is held back while the application is under review', async ({ page }) => {
  const apply = 'shopPackage/pages/user/applyAgent/applyAgent'
  const form = frame(page, apply)
  await page.goto(`/#/${route('center')}`)
  // Moves on inside the running app through its global object. A `goto` would not test the same
  // way in.
  const open = () =>
    page.evaluate(
      (url) => (window as never as { halvenne: { push: Function } }).halvenne.push(url),
      `/${apply}`,
    )
  await open()
  const submit = page.getByRole('button', { name: '保存提交' })
  await submit.click()
  await expect(page.getByText('请选择代理等级')).toBeVisible()
  await form.getByRole('button', { name: /代理等级/ }).click()
  await page.getByText('社区代理', { exact: true }).click()
  await form.getByPlaceholder('请输入真实姓名').fill('陈小满')

  const phone = form.getByPlaceholder('请填写手机号码')
  const code = form.getByRole('button', { name: '发送验证码' })
  await phone.fill('12800138000')
  await code.click()
  await expect(page.getByText('请输入正确的手机号码')).toBeVisible()
  await phone.fill('19800138000')
  await code.click()
  await expect(page.getByText('验证码发送成功')).toBeVisible()
  // After the sending the button shows a number of two digits and can't be pressed for another
  // code.
  await expect(form.getByRole('button', { name: /^\d\d$/ })).toBeDisabled()
  await form.getByPlaceholder('请输入验证码').fill('1234')
  await submit.click()
  await expect(page.getByText('申请成功')).toBeVisible()
  await expect(form).toHaveCount(0)

  await open()
  // The first application is still under review, so opening the form again ends in a notice, and
  // the form is closed.
  await page.getByRole('alertdialog').getByRole('button', { name: '我知道了' }).click()
  await expect(form).toHaveCount(0)

  // Approved, which nobody has told the client yet.
  await amend<{ status: number }>(page, '**/useragentapplyrecord', (record) => {
    record.status = 1
  })
  await amend<{ disType: number }>(page, '**/mallapi/userinfo', (user) => {
    user.disType = 3
  })
  await open()
  await expect(frame(page, 'pages/upgrade/upgrade')).toContainText('成长值')
  await expect(form).toHaveCount(0)
})

test('a demand is sent once, with all of its lines', async ({ page }) => {
  const list = frame(page, 'shopPackage/pages/newDemand/newDemand')
  const form = frame(page, 'shopPackage/pages/newDemand/add')
  await page.goto('/#/shopPackage/pages/newDemand/newDemand')
  await page.getByRole('button', { name: '发布需求' }).click()
  const submit = page.getByRole('button', { name: '提交申请' })
  await submit.click()
  // One alert for each of the four labelled fields that are filled in next.
  await expect(form.getByRole('alert')).toHaveCount(4)
  for (const [label, text] of [
    ['需求名称', '开学清单'],
    ['需求描述', '给新生用的'],
    ['联系人', '陈小满'],
    ['联系电话', '020-83330000'],
  ])
    await form.getByLabel(label!, { exact: true }).fill(text!)
  await form.getByPlaceholder('请输入商品名称').fill('护眼台灯')
  await submit.click()
  // A name without a quantity doesn't count as a line yet; the quantity below makes it complete.
  await expect(page.getByText('至少添加一个商品')).toBeVisible()
  await form.getByPlaceholder('请输入需求数量').fill('30')
  // Adds a second line that stays empty on purpose. It is expected in the request too, as an entry
  // with two empty strings.
  await form.getByRole('button', { name: '增加' }).click()
  await form.getByRole('button', { name: /所在城市/ }).click()
  // The choice of city is confirmed as it opens, which yields the address expected below.
  await page.getByRole('button', { name: '确定' }).click()

  // The wait stands before the click in the array and is therefore already listening when the
  // request goes out.
  const [request] = await Promise.all([
    page.waitForRequest((one) => one.method() === 'POST' && one.url().endsWith('/newProductDemand')),
    submit.click(),
  ])
  expect(request.postDataJSON()).toMatchObject({
    productList: [
      { name: '护眼台灯', num: '30' },
      { name: '', num: '' },
    ],
    image: [],
    address: '北京市北京市东城区',
  })
  await expect(form).toHaveCount(0)
  await expect(list.getByRole('article')).toHaveCount(2)
  // The new demand stands at the top of the list after the form has closed by itself.
  await expect(list.getByRole('article').first()).toContainText('开学清单')
})
