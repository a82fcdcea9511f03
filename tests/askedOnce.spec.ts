/*
 * Builds most of its tests from two tables. Each entry of `requests` holds the way to one last
 * tap; `ask` walks it, gives a chosen answer to the first call that `takes` matches, and returns a
 * counter, by which the tests see whether another call got out. The middle block takes three of
 * those entries up again, with a reply whose figure is missing. Each entry of `gifts` then goes
 * through one long test: given away, taken back, given again and accepted on a second phone, with
 * one counter for each direction.
 */
import type { Locator, Page, Request, Route } from '@playwright/test'
import { id } from '../sandbox/tenant/ids.ts'
import { expect, frame, openAnew, test } from './kit.ts'

// Everything that is asked of a server and can't be asked back, against every answer: the user reads what is true, and what
// they ask for again leaves once.

interface Asked {
  /** Where the user begins. */
  from: string
  /** What they do until one tap is left. */
  steps: ((page: Page) => Promise<unknown>)[]
  send: (page: Page) => Locator
  /** What they say to the question that comes with the tap. */
  confirm?: string
  /** The call that the tap makes. */
  takes: (call: Request) => boolean
  /** What shows, at the latest after a look at it, that the server has taken it. */
  taken: (page: Page) => Locator
  /** The page reads by itself what has become of it, so that nobody asks again. */
  isRead?: true
}

/**
 * Compares the end of the address, so a call with a query string doesn't match, and
 * `/das/front/withdraw/yue/request` isn't mistaken for `/das/front/withdraw/request`.
 */
const posts = (end: string) => (call: Request) => call.method() === 'POST' && call.url().endsWith(end)
const at = (route: string, name: string | RegExp) => (page: Page) =>
  frame(page, route).last().getByRole('button', { name }).first().tap()
/**
 * Keys may be labels or placeholders. `or` can match both at once, and `first` keeps Playwright's
 * strict mode from failing on two elements.
 */
const fill = (route: string, fields: Record<string, string>) => async (page: Page) => {
  for (const [name, value] of Object.entries(fields))
    await frame(page, route)
      .getByLabel(name)
      .or(frame(page, route).getByPlaceholder(name))
      .first()
      .fill(value)
}
const inBar = (page: Page) => page.locator('.bottom-bar:visible button').last()
const says = (text: string | RegExp) => (page: Page) => page.getByText(text).filter({ visible: true }).first()

const orders = 'shopPackage/pages/order/order-list/index'
const order = 'shopPackage/pages/order/order-detail/index'
const services = 'shopPackage/pages/order/virtualOrder/virtualOrder'
const refund = 'shopPackage/pages/order/order-refunds/submitRefund/submitRefund'
const withdrawal = 'assetPackage/pages/Withdrawal/Withdrawal'
const income = 'assetPackage/pages/applyCashout/applyCashout'
const commission = 'shopPackage/pages/distribution/distribution-withdraw/index'
const invoiced = 'assetPackage/pages/request_ticket/request_ticket'
const invoice = 'assetPackage/pages/invoiceApply/index'
const transfer = 'projectPackage/pages/myInvestList/applyTransfer'
const agent = 'shopPackage/pages/user/applyAgent/applyAgent'

const shop = 'firmPackage/pages/enterpriseStore/enterpriseStore'

/**
 * The keys become the names of the test groups. Three of them are also looked up by name in the
 * block on missing figures, so renaming one means changing it there too.
 */
const requests: Record<string, Asked> = {
  refund: {
    from: `${orders}?status=1`,
    steps: [
      (page) => frame(page, orders).getByText('厚帆布手提袋').tap(),
      (page) => frame(page, order).getByRole('checkbox', { name: '厚帆布手提袋' }).tap(),
      at(order, '申请退款'),
      (page) => frame(page, refund).getByRole('radio', { name: '个人原因' }).check({ force: true }),
    ],
    send: inBar,
    takes: posts('/mallapi/afterSales'),
    taken: says('已提交'),
  },
  'cancelled order': {
    from: `${orders}?status=0`,
    steps: [],
    send: (page) =>
      frame(page, orders)
        .locator('.order-card')
        .filter({ hasText: '小种红茶' })
        .getByRole('button', { name: '取消订单' }),
    confirm: '确定',
    takes: (call) => call.url().includes('/orderinfo/cancel/'),
    // The other order has to be there as well. Without `hasText`, a list that is still empty would
    // pass for one from which the order is gone.
    taken: (page) => frame(page, orders).filter({ hasText: '烟酰胺透亮精华', hasNotText: '小种红茶' }),
    isRead: true,
  },
  'cancelled visit': {
    from: `${services}?status=11`,
    steps: [],
    send: (page) => frame(page, services).getByRole('button', { name: '取消预约' }).first(),
    confirm: '确定',
    takes: (call) => call.url().includes('/orderinfo/service/cancel'),
    // Once the visit is cancelled, this course has moved up to be the first article of the list.
    taken: (page) => frame(page, services).locator('article').first().filter({ hasText: '周末花艺体验课' }),
    isRead: true,
  },
  'withdrawal of the balance': {
    from: `${withdrawal}?withdrawal=1`,
    steps: [fill(withdrawal, { 请输入提现金额: '10.5', 联系方式: '13800138000' })],
    send: inBar,
    takes: posts('/das/front/withdraw/yue/request'),
    taken: says('已提交'),
  },
  'withdrawal of income': {
    from: income,
    steps: [
      (page) => frame(page, income).getByRole('listitem').first().getByRole('checkbox').tap(),
      at(income, '申请提现'),
      fill(withdrawal, { 联系方式: '13800138000' }),
    ],
    send: inBar,
    takes: posts('/das/front/withdraw/request'),
    taken: says('已提交'),
  },
  'withdrawal of commission': {
    from: commission,
    steps: [fill(commission, { 账号信息: '招商银行 陈小满 6225 8820', 请输入提现金额: '20' })],
    send: inBar,
    takes: posts('/mallapi/userwithdrawrecord'),
    taken: says('审核中'),
  },
  transfer: {
    from: `${transfer}?id=5001`,
    steps: [fill(transfer, { 当前比例: '2', 转让比例: '0.5', 交易金额: '3000' })],
    send: inBar,
    // Told by its body and not by its address. `postData` is null for a call without a body, which
    // `?.` and `Boolean` turn into false.
    takes: (call) => Boolean(call.postData()?.includes('userApplyTransformStock')),
    taken: says('申请已提交'),
  },
  invoice: {
    from: invoiced,
    steps: [
      (page) => frame(page, invoiced).getByRole('checkbox', { name: '凤凰单丛' }).tap(),
      (page) => inBar(page).tap(),
      fill(invoice, { 收件邮箱: 'hello@example.com', 发票抬头: '林小满' }),
    ],
    send: inBar,
    takes: posts('/mallapi/invoice'),
    taken: says('成功'),
  },
  'application as an agent': {
    from: agent,
    steps: [
      at(agent, /代理等级/),
      (page) => page.getByText('社区代理', { exact: true }).tap(),
      fill(agent, { 请输入真实姓名: '陈小满', 请填写手机号码: '19800138000', 请输入验证码: '1234' }),
    ],
    send: inBar,
    takes: posts('/mallapi/useragentapplyrecord'),
    taken: says('申请成功'),
  },
  'application for a shop': {
    from: `${shop}?type=2`,
    steps: [
      fill(shop, {
        店铺名称: '木棉里花行',
        店铺介绍: '鲜花',
        财务联系人: '梁嘉明',
        联系方式: '020-81234567',
        开户银行: '工商银行',
        所在支行: '荔湾支行',
        开户人姓名: '梁嘉明',
        开户银行账户: '3602000109200123456',
        登录账号: 'flowers',
        登录密码: 'a1b2c3',
        手机号: '13800138000',
      }),
      (page) => frame(page, shop).getByRole('checkbox').tap(),
    ],
    send: inBar,
    takes: posts('/mall/shopapply'),
    taken: says('申请成功'),
  },
}

const refusal = '今天办理的人太多，请明天再来'
/**
 * The first carries `data` in spite of its code 1, so a page that takes any data for success fails
 * here. The second has no code, and the HTTP status alone marks it as refused.
 */
const refused = [
  ['by its code', { code: 1, msg: refusal, data: { id: 1 } }, 200],
  ['by an HTTP error', { msg: refusal }, 400],
] as const

/** The second is what a server answers that has failed itself, in whatever words. */
const lost: [how: string, answer?: { body?: string; json?: object }][] = [
  ['got lost'],
  ['has the code 500', { json: { code: 500, msg: 'Read timed out' } }],
  ['is another’s page', { body: '<h1>WLAN</h1>' }],
]

const dialog = (page: Page) => page.getByRole('alertdialog')
/** What is found out meanwhile takes a message away by itself. */
const closeMessages = async (page: Page) => {
  // The messages are counted once and closed from the last to the first. If one goes by itself,
  // the tap times out after 3 seconds, and the `catch` accepts that only when no dialog is left.
  for (let open = await dialog(page).count(); open; open--)
    await dialog(page)
      .last()
      .getByRole('button')
      .last()
      .tap({ timeout: 3000 })
      .catch(() => expect(dialog(page)).toHaveCount(0))
}

async function tap(page: Page, { send, confirm }: Asked) {
  // Two clicks in a row have to let out one call, so a refused round and a second one come to 2
  // calls, not 4.
  await send(page).dblclick()
  if (confirm) await dialog(page).getByRole('button', { name: confirm }).tap()
}

/** Asks, and has `answer` given to it. Tells how many such calls have left the phone. */
async function ask(page: Page, asked: Asked, answer: (route: Route) => Promise<unknown>) {
  let calls = 0
  await page.route('**/*', (route) => {
    if (!asked.takes(route.request())) return route.fallback()
    // `calls++` gives 0 for the first match, which gets `answer`. Later ones give 1 or more and
    // pass through, but are counted all the same.
    return calls++ ? route.fallback() : answer(route)
  })
  await page.goto(`/#/${asked.from}`)
  for (const step of asked.steps) await step(page)
  await tap(page, asked)
  // A function and not a number, because the count can still rise after `ask` has returned.
  return () => calls
}

for (const [kind, asked] of Object.entries(requests))
  test.describe(kind, () => {
    test.use({ signedIn: true, actionTimeout: 8000 })

    for (const [how, json, status] of refused)
      test(`refused ${how}: the user reads why, and asks again unhindered`, async ({ page }) => {
        // Nothing is fetched, so the server doesn't hear of the first call, and the second is the
        // one it carries out.
        const calls = await ask(page, asked, (route) => route.fulfill({ json, status }))
        await expect(page.getByText(refusal)).toBeVisible()
        await expect(asked.taken(page)).toHaveCount(0)
        await closeMessages(page)
        await tap(page, asked)
        await expect(asked.taken(page)).toBeVisible()
        expect(calls()).toBe(2)
      })

    for (const [how, answer] of asked.isRead ? lost : lost.slice(0, 2))
      test(`taken, but the answer ${how}: it doesn’t leave again unasked`, async ({ page }) => {
        const calls = await ask(page, asked, (route) =>
          route.fetch().then(() => (answer ? route.fulfill(answer) : route.abort())),
        )
        await expect(
          dialog(page)
            // Or it is found out at once that it is done.
            .or(page.getByText(/未知错误|Read timed out|款项会原路退回/))
            .first(),
        ).toBeVisible()
        await closeMessages(page)
        if (asked.isRead) await expect(asked.taken(page)).toBeVisible()
        else {
          // The second tap must lead to a question and not to a call. Answering 取消 keeps the count
          // at 1.
          await tap(page, asked)
          const question = dialog(page).filter({ hasText: '可能已经' })
          await question.getByRole('button', { name: '取消' }).tap()
          await expect(question).toHaveCount(0)
        }
        expect(calls()).toBe(1)
      })

    test('taken without data: that is a success', async ({ page }) => {
      const calls = await ask(page, asked, async (route) => {
        const response = await route.fetch()
        // Keeps the code and the rest of the server's reply and empties `data` alone, so a page
        // that needs data to see success would show no sign of it.
        await route.fulfill({ json: { ...((await response.json()) as object), data: null } })
      })
      await expect(asked.taken(page)).toBeVisible()
      expect(calls()).toBe(1)
    })
  })

test.describe('nobody is told 0 where a figure is missing, or acts by it:', () => {
  test.use({ signedIn: true, actionTimeout: 8000 })
  for (const [kind, figure] of [
    ['refund', '**/computeRefundAmount'],
    ['cancelled visit', '**/calculateCancelCost*'],
    ['withdrawal of the balance', '**/withdraw/yue/info'],
  ] as const)
    test(kind, async ({ page }) => {
      const { from, steps, send, takes } = requests[kind]!
      const sent: string[] = []
      page.on('request', (call) => void (takes(call) && sent.push(call.url())))
      await page.route(figure, (route) => route.fulfill({ json: { code: 0, message: '', data: null } }))
      await page.goto(`/#/${from}`)
      // All but what is entered, for which there is no form.
      for (const step of steps.slice(0, -1)) await step(page)
      // The cancelled visit has no steps, so the tap itself brings up its message. The other two
      // show theirs without it: the refund stops before a reason is chosen, the withdrawal before
      // its form is filled.
      if (kind === 'cancelled visit') await send(page).tap()
      await expect(dialog(page)).toContainText('请稍后再试')
      // Matches a label followed by 0, with or without a ￥, as in 退款金额 ￥0.00. The wait for the
      // dialog comes first, so the page has dealt with the empty reply by then.
      await expect(page.getByText(/(可退款|退款金额|可提金额)\s*￥?\s*0/)).toHaveCount(0)
      expect(sent).toEqual([])
    })

  test('overviews', async ({ page }) => {
    await page.route(/\/reward\/|das\/asset/, (route) =>
      route.fulfill({ json: { code: 0, message: '', data: null } }),
    )
    for (const [route, name] of [
      ['assetPackage/pages/income/index', '可提现'],
      ['pages/user/user-center/dragindex', '积分'],
    ] as const) {
      await page.goto(`/#/${route}`)
      const figure = frame(page, route).getByText(name).first().locator('..')
      // Accepts the dashes before the name or after it, as in `--积分` and `可提现 --`.
      await expect(figure).toHaveText(new RegExp(`^--${name}|${name}\\s*--$`))
    }
  })
})

// What is given away, or taken back, is in the hands of its owner or of a friend, whatever the server answers to either.

interface Given {
  from: string
  /** The thing, as long as it is its owner's. */
  held: (page: Page) => Locator
  /** What the user does to have it leave. */
  steps: ((page: Page) => Promise<unknown>)[]
  /**
   * The names `leaves` and `returns` are also the keys of the counters in the test, which looks
   * the matchers up by them.
   */
  leaves: (call: Request) => boolean
  returns: (call: Request) => boolean
  /** What they do to have it back before it is sent, and what they do when that was refused. */
  takeBack: ((page: Page) => Promise<unknown>)[]
  again: ((page: Page) => Promise<unknown>)[]
}

const uses = 'appointPackage/pages/couponBag/bagDetail/bagDetail'
const coupons = 'appointPackage/pages/couponBag/couponList/couponList'
const cards = 'assetPackage/pages/rechargeCardList/rechargeCardList'
const equity = 'assetPackage/pages/myEquity/myEquity'
/**
 * `exact` keeps 转赠 from matching a longer name such as 转赠他人.
 */
const answer = (name: string) => (page: Page) => dialog(page).getByRole('button', { name, exact: true }).tap()

const unsent = (page: Page) => page.getByRole('listitem').filter({ hasText: /赠出，还没有|已发送给好友/ })
const sendUnsent = (page: Page) => unsent(page).getByRole('button', { name: '发送给好友' }).tap()
/** Opens the link that was copied last. */
const openLink = async (page: Page, friend = page) => {
  // Waits for the message first, because the clipboard may still hold something older until then.
  await expect(page.getByText('链接已复制').last()).toBeVisible()
  const link = await page.evaluate(() => navigator.clipboard.readText())
  // Keeps the part from `/#` on, so Playwright puts its own base address in front. Without a
  // `friend`, the owner's page opens the link.
  await friend.goto(link.slice(link.indexOf('/#')))
}
/**
 * After the giving call a dialog offers to send the link, and 取消 there takes the gift back. When
 * that was refused, the dialog has to be opened again from the list before it can be cancelled
 * once more.
 */
const unsentBack = { takeBack: [answer('取消')], again: [sendUnsent, answer('取消')] }

const card: Omit<Given, 'takeBack' | 'again'> = {
  from: `${cards}?pagetype=2&typeidx=2`,
  held: (page) => frame(page, cards).getByRole('button', { name: '转赠' }),
  steps: [(page) => frame(page, cards).getByRole('button', { name: '转赠' }).tap(), answer('发送给好友')],
  leaves: (call) => call.url().includes('/giveCard'),
  returns: (call) => call.url().includes('/receiveCard'),
}
const fetchBack = (page: Page) => unsent(page).getByRole('button', { name: '收回' }).tap()

const gifts: Record<string, Given> = {
  'a use of a package card': {
    from: `${uses}?id=${id('packageCard', 1)}`,
    // The count stands for the use being with its owner: with one given away the page no longer
    // reads 2/4.
    held: (page) => page.getByText('剩余次数：2/4'),
    steps: [
      (page) => frame(page, uses).getByRole('button', { name: '转赠他人' }).first().tap(),
      (page) => page.getByRole('dialog').getByRole('button', { name: '转赠' }).tap(),
    ],
    leaves: posts('/goodspackage/launch'),
    returns: posts('/goodspackagedetail/reduce'),
    ...unsentBack,
  },
  'a coupon': {
    from: coupons,
    held: (page) => frame(page, coupons).locator('article', { hasText: '满 299 元可用' }),
    steps: [
      (page) =>
        frame(page, coupons)
          .locator('article', { hasText: '满 299 元可用' })
          .locator('..')
          .getByText('转赠他人')
          .tap(),
      answer('转赠'),
    ],
    leaves: posts('/couponUserNew/launch'),
    returns: posts('/couponUserNew/cancel'),
    ...unsentBack,
  },
  'an equity card': {
    from: equity,
    held: (page) => frame(page, equity).locator('li.benefit', { hasText: '永久有效' }).getByText('未激活'),
    steps: [
      (page) =>
        frame(page, equity)
          .locator('li.benefit', { hasText: '永久有效' })
          .getByRole('button', { name: '转赠' })
          .tap(),
    ],
    leaves: posts('/benefitCard/launch'),
    returns: posts('/benefitCard/cancelLaunch'),
    ...unsentBack,
  },
  'a recharge card with its own link': {
    ...card,
    takeBack: [answer('发送给好友'), openLink, answer('领取')],
    again: [answer('领取')],
  },
  'a recharge card whose link is lost': {
    ...card,
    takeBack: [
      answer('发送给好友'),
      (page) => page.evaluate(() => navigator.clipboard.writeText('')),
      (page) => unsent(page).getByRole('button', { name: '再次发送' }).tap(),
      fetchBack,
    ],
    again: [fetchBack],
  },
}

/**
 * An entry without `reply` means that the connection breaks after the server has done its part.
 */
const answers: { how: string; reply?: { json: object; status?: number }; isRefused?: boolean }[] = [
  ...refused.map(([how, json, status]) => ({
    how: `refused ${how}`,
    reply: { json, status },
    isRefused: true,
  })),
  { how: 'done without data', reply: { json: { code: 0, data: null } } },
  { how: 'done, but the network is gone' },
]

for (const [kind, gift] of Object.entries(gifts))
  test.describe(`${kind}, given away and taken back:`, () => {
    test.use({ signedIn: true, actionTimeout: 8000, permissions: ['clipboard-read', 'clipboard-write'] })
    for (const { how, reply, isRefused } of answers)
      test(how, async ({ page, otherPhone }) => {
        // One counter for each direction, so that giving and taking back both meet the prepared
        // answer on their first call.
        const calls = { leaves: 0, returns: 0 }
        let isOffline = false
        await page.route('**/mallapi/**', async (route) => {
          if (isOffline) return route.abort()
          const call = (['leaves', 'returns'] as const).find((one) => gift[one](route.request()))
          // For a call that is neither, `||` ends before a counter is touched. A second or later
          // one is counted and goes through.
          if (!call || calls[call]++) return route.fallback()
          // A refused call isn't passed on, so on the server the thing stays where it was and the
          // next attempt is carried out.
          if (!isRefused) await route.fetch()
          if (reply) return route.fulfill(reply)
          // From here each further call to this API fails too, not just this one, until `comeBack`
          // clears the flag.
          isOffline = true
          return route.abort()
        })
        const does = async (steps: Given['steps']) => {
          for (const step of steps) await step(page)
        }
        const comeBack = async () => {
          // The flag has to be cleared first, or the calls of the reopened page would be stopped
          // as well.
          isOffline = false
          await openAnew(page, `/#/${gift.from}`)
        }
        const readRefusal = async () => {
          await expect(dialog(page)).toContainText(refusal)
          await answer('确认')(page)
        }

        await page.goto(`/#/${gift.from}`)
        await does(gift.steps)
        if (isRefused) {
          await readRefusal()
          await does(gift.steps)
        } else if (!reply) {
          await expect(unsent(page)).toContainText('可能已赠出')
          await does(gift.steps)
          await comeBack()
          await expect(unsent(page)).toContainText('已赠出，还没有发送给好友')
          await sendUnsent(page)
        }
        await expect(gift.held(page)).toHaveCount(0)
        // Refused once and then done makes 2. Otherwise the first call has done it, even where the
        // steps were gone through twice.
        expect(calls.leaves).toBe(isRefused ? 2 : 1)

        await does(gift.takeBack)
        if (isRefused) {
          await readRefusal()
          await expect(gift.held(page)).toHaveCount(0)
          await does(gift.again)
        } else if (!reply) {
          // Waits until the return call has reached the server and cut the connection. Reopening
          // earlier could end the page before the call has left.
          await expect.poll(() => isOffline).toBe(true)
          await comeBack()
        }
        await expect(gift.held(page)).toBeVisible()
        await expect(unsent(page)).toHaveCount(0)

        // Both counters are past 0 by now, so this round reaches the server without prepared
        // answers.
        await does([...gift.steps, answer('发送给好友')])
        const friend = await otherPhone('13800138001')
        await openLink(page, friend)
        await answer('领取')(friend)
        await expect(friend.getByText('领取成功')).toBeVisible()
        await expect(gift.held(page)).toHaveCount(0)
      })
  })
