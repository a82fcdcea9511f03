import type { Locator, Page, Request } from '@playwright/test'
import { groupBuys } from '../sandbox/groupBuys.ts'
import { advisers } from '../sandbox/tenant/advisers.ts'
import { courseId } from '../sandbox/tenant/courses.ts'
import { foodShops } from '../sandbox/tenant/food.ts'
import { goods } from '../sandbox/tenant/goods.ts'
import { homeServices } from '../sandbox/tenant/homeServices.ts'
import { id } from '../sandbox/tenant/ids.ts'
import { boxes } from '../sandbox/tenant/lotteries.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import type { Booking, Profile } from '../sandbox/world.ts'
import { expect, frame, test } from './kit.ts'

// Everything that is sold, against everything that may happen while it is paid for: whoever buys the same again has been
// told of the first payment, or is asked, before their money goes a second time.

interface Purchase {
  /** What the user has done long before. */
  earlier?: (page: Page) => Promise<unknown>
  /** Where the user begins, each time. */
  from: string
  /** What they do until all that is left is to pay. */
  steps: ((page: Page) => Promise<unknown>)[]
  /** The button that takes the money. */
  pay: (page: Page) => Locator
  /** The call that does. */
  takes: (call: Request) => boolean
  /** What shows besides that the user has it already. */
  gone?: (page: Page) => Locator
  profile?: Profile
  booking?: Booking
  /** Who buys, instead of the demo user. */
  buyer?: string
}

const url = (end: string) => (call: Request) => call.url().includes(end)
const operation = (method: string) => (call: Request) => Boolean(call.postData()?.includes(method))
const at = (route: string, name: string | RegExp) => (page: Page) =>
  frame(page, route).last().getByRole('button', { name }).first().tap()
const inSheet = (name: string | RegExp) => (page: Page) =>
  page.getByRole('dialog').filter({ visible: true }).last().getByRole('button', { name }).last().tap()
const byBalance = (page: Page) =>
  page
    .getByRole('radio', { name: /余额支付/ })
    .filter({ visible: true })
    .last()
    .tap()
const spu = (name: string) => goods.find((one) => one.name.startsWith(name))!.id

const detail = 'shopPackage/pages/goods/goods-detail/index'
const confirm = 'shopPackage/pages/order/order-confirm/index'
const points = 'shopPackage/pages/integral/integralGoodsDetail/integralGoodsDetail'
const joining = 'shopPackage/pages/plus-vip-join/plus-vip-join'
const card = 'assetPackage/pages/rechargeCardDetail/rechargeCardDetail'
const recharge = 'assetPackage/pages/userBalance/recharge'
const people = 'skinPackage/pages/aiDetection/index'
const course = 'microClass/pages/seriesCourseDetail/seriesCourseDetail'
const tickets = 'appointPackage/pages/buyticket/buyticket'
const project = 'appointPackage/pages/appointProject/appointProject'
const visit = 'appointPackage/pages/comfirmOrder/comfirmOrder'
const lessons = 'appointPackage/pages/course/arrangement/index'
const work = 'workOrderPackage/pages/'
const service = `${work}servicesDetail/servicesDetail`
const menu = 'shopPackage/pages/productDdetails/index'
const adviser = 'consultPackage/pages/techniciandetails/techniciandetails'
const bills = 'firmPackage/pages/credits/creditsSum/index'
const [groupBuy] = groupBuys

const addDish = (name: string) => (page: Page) =>
  frame(page, menu).last().locator('.dish-row', { hasText: name }).getByLabel('增加').tap()
const wayInSheet = (page: Page) =>
  page
    .getByRole('dialog')
    .filter({ visible: true })
    .getByRole('radio', { name: /余额支付/ })

const cashier = {
  pay: (page: Page) => page.locator('.bottom-bar button').filter({ visible: true }).last(),
  takes: url('/pay/doGo'),
}
const submit = at(confirm, '提交订单')

const purchases: Record<string, Purchase> = {
  goods: {
    ...cashier,
    from: `${detail}?id=${spu('粗陶马克杯')}`,
    steps: [at(detail, '提交订单'), inSheet('确定'), submit, byBalance],
  },
  'group buy': {
    ...cashier,
    from: `${detail}?id=${groupBuy!.spuId}&doughId=${groupBuy!.id}`,
    steps: [at(detail, '发起拼团'), submit, byBalance],
  },
  'goods for points': {
    ...cashier,
    from: `${points}?id=${spu('岭南窑随手杯')}`,
    steps: [at(points, /立即兑换/), inSheet('陶土橘'), inSheet('确定'), submit, byBalance],
  },
  membership: {
    from: joining,
    steps: [at(joining, '立即开通')],
    pay: wayInSheet,
    takes: url('/pay/doGo'),
  },
  'recharge card': {
    from: `${card}?id=${id('other', 1001)}`,
    steps: [(page) => frame(page, card).locator('.bottom-bar button').tap()],
    pay: wayInSheet,
    takes: url('/pay/doGo'),
    profile: 'shop',
  },
  'top-up': {
    from: recharge,
    steps: [
      (page) => frame(page, recharge).last().getByRole('radio', { name: /^50元/ }).tap(),
      (page) => frame(page, recharge).last().getByRole('checkbox').tap(),
      (page) => frame(page, recharge).last().locator('.bottom-bar button').tap(),
      (page) => page.getByRole('dialog').getByRole('radio', { name: '微信支付' }).tap(),
    ],
    pay: (page) => page.getByRole('alertdialog').getByRole('button', { name: '支付', exact: true }),
    takes: url('/sandbox/provider/'),
  },
  course: {
    ...cashier,
    from: `${course}?id=${courseId(1002)}`,
    steps: [at(course, '立即报名'), at('microClass/pages/order/order-confirm/index', '提交订单'), byBalance],
    takes: url('/unifiedOrder'),
  },
  ticket: {
    ...cashier,
    from: `${detail}?id=${spu('深层补水护理')}`,
    steps: [
      at(detail, '确认预约'),
      inSheet('确定'),
      async (page) => {
        await expect(frame(page, tickets).last().getByRole('radio', { name: '明天' })).toBeVisible()
        await page.clock.install()
        await page.clock.fastForward(5000)
      },
      at(tickets, '我已阅读协议并同意'),
      (page) => frame(page, tickets).last().getByRole('radio', { name: '明天' }).tap(),
      (page) => frame(page, tickets).last().getByText('阅读并同意').tap(),
      at(tickets, '确定约票'),
      byBalance,
    ],
    booking: 'baby',
  },
  appointment: {
    ...cashier,
    from: `${detail}?id=${spu('深层补水护理')}`,
    steps: [
      at(detail, '确认预约'),
      inSheet('确定'),
      at(project, '预约店员'),
      (page) => page.getByRole('radio', { name: '林美仪' }).last().tap(),
      (page) => frame(page, project).last().getByRole('tab', { name: '后天' }).tap(),
      (page) => frame(page, project).last().locator('.slot-times button', { hasText: '10:30' }).first().tap(),
      at(project, '付费预约'),
      (page) => frame(page, visit).last().getByPlaceholder('联系人称呼').fill('陈小满'),
      (page) => frame(page, visit).last().getByPlaceholder('请输入手机号码').fill('13800138000'),
      at(visit, '提交预约'),
      byBalance,
    ],
    gone: (page) => page.locator('.slot-times button', { hasText: /10:30.*已约满/ }),
  },
  'rented room': {
    from: 'appointPackage/pages/appointmentSparring/appointmentSparring',
    steps: [
      (page) => page.getByText('木棉里·二楼琴房').filter({ visible: true }).last().tap(),
      at('appointPackage/pages/course/deviceDetail/deviceDetail', '预约琴房'),
      (page) => frame(page, lessons).last().getByRole('radio', { name: '自己练琴' }).tap(),
      (page) => frame(page, lessons).last().getByRole('tab', { name: '后天' }).tap(),
      at(lessons, '可预约'),
      at(lessons, '立即预约'),
      at('appointPackage/pages/order/order-confirm/submitAppointment', '提交预约'),
      byBalance,
    ],
    pay: cashier.pay,
    takes: operation('getChargingPayParam'),
  },
  'home service': {
    ...cashier,
    from: `${service}?id=${homeServices.find(({ goodsName }) => goodsName === '油烟机拆洗')!.id}`,
    steps: [at(service, '去下单'), at(`${work}cart/confirmPay`, '提交工单'), byBalance],
  },
  hiring: {
    ...cashier,
    from: `${work}myWorkList/myWorkList`,
    steps: [
      (page) =>
        frame(page, `${work}myWorkList/myWorkList`)
          .last()
          .getByRole('article')
          .filter({ hasText: '0004' })
          .getByRole('button', { name: '选择雇佣' })
          .tap(),
      (page) =>
        frame(page, `${work}selectEmployment/selectEmployment`)
          .last()
          .locator('section')
          .filter({ hasText: '许婉仪' })
          .getByRole('button', { name: '选择TA' })
          .tap(),
      byBalance,
    ],
    gone: (page) => page.getByRole('article').filter({ hasText: /0004.*待服务/s }),
  },
  takeaway: {
    from: `${menu}?id=${foodShops[0]!.id}`,
    steps: [
      addDish('炸酱捞面'),
      addDish('白灼菜心'),
      at(menu, '去结算'),
      at('shopPackage/pages/submitOrder/index', '立即结算'),
      byBalance,
    ],
    pay: (page) => page.getByRole('button', { name: '确定支付' }),
    takes: url('/unifiedOrder'),
    gone: (page) => frame(page, 'shopPackage/pages/order/order-list/takeawayOrderList'),
  },
  'blind box': {
    from: `${detail}?id=${boxes[0]!.spuId}`,
    steps: [
      at(detail, '盲盒抽奖'),
      at('activePackage/pages/blind-shop/index', '39元单抽'),
      inSheet('购买'),
      byBalance,
    ],
    pay: cashier.pay,
    takes: url('/unifiedOrder3'),
    gone: (page) => frame(page, 'activePackage/pages/blind-shop/result'),
  },
  'place in an activity': {
    ...cashier,
    from: 'activePackage/pages/activity/activityList/list',
    steps: [
      (page) => page.getByRole('tab', { name: '进行中' }).filter({ visible: true }).last().tap(),
      (page) =>
        page.getByRole('button', { name: '周末手作花束工作坊' }).filter({ visible: true }).last().tap(),
      at('activePackage/pages/activity/activityList/detail', '立即报名'),
      (page) => page.getByRole('textbox', { name: '姓名' }).last().fill('陈小满'),
      (page) => page.getByRole('textbox', { name: '手机号' }).last().fill('13800138000'),
      inSheet('确认报名'),
      byBalance,
    ],
  },
  'paid test': {
    // Two are free.
    earlier: async (page) => {
      const answers = Array<string>(8).fill('没有').join('|')
      const data = { method: 'HealthManage.CorporeityResult', files_id: 1, answers }
      const headers = { 'third-session': 'demo' }
      for (let free = 2; free; free--) await page.request.post('/php/router/rest', { headers, data })
    },
    from: people,
    steps: [at(people, '陈建华'), (page) => page.getByRole('button', { name: '立即测验(19.9元每次)' }).tap()],
    pay: wayInSheet,
    takes: url('/pay/doGo'),
    gone: (page) => frame(page, 'skinPackage/pages/aiDetection/dataGatherApp'),
  },
  consulting: {
    ...cashier,
    from: `${adviser}?appoint_id=${advisers[2]!.appointId}`,
    steps: [at(adviser, '立即咨询'), byBalance],
  },
  repayment: {
    from: bills,
    steps: [at(bills, '立即还款'), byBalance],
    pay: (page) =>
      page
        .getByRole('button', { name: /立即付款/ })
        .filter({ visible: true })
        .last(),
    takes: url('/repaymentPayRecord/pay'),
    buyer: '13800138001',
  },
}

/** That it is paid, or may be. */
const news = new RegExp(
  [
    '(支付|预约|报名活动|还款|充值)成功',
    '(还没有|尚未)得到确认|可能已经|已经到账|没有取到结果',
    // Where a purchase leads to.
    '请描述您需要咨询的问题|恭喜中奖|当前进度|快去邀请他人参加',
  ].join('|'),
)
const heardOf = (page: Page, { gone }: Purchase) => {
  const said = page.getByText(news)
  return (gone ? said.or(gone(page)) : said).filter({ visible: true }).first()
}

/** Buys until all that is left is to pay. False when the user has heard of an earlier payment by then. */
async function begin(page: Page, purchase: Purchase): Promise<boolean> {
  const { from, steps } = purchase
  await page.goto(`/#/${from}`)
  for (const step of steps) {
    const heard = heardOf(page, purchase)
      .waitFor({ timeout: 8000 })
      .then(
        () => true,
        () => new Promise<true>(() => {}),
      )
    if (await Promise.race([heard, step(page).then(() => false)])) return false
  }
  return true
}

/** The server takes the money; its answer is kept back until `tell` is called, or gets lost with `lose`. */
async function hold(page: Page, { takes }: Purchase) {
  let calls = 0
  let tell = () => {}
  let lose = () => {}
  const told = new Promise<'told' | 'lost'>((resolve) => {
    tell = () => resolve('told')
    lose = () => resolve('lost')
  })
  const taken = new Promise<void>((resolve) => {
    void page.context().route('**/*', async (route) => {
      if (!takes(route.request())) return route.fallback()
      calls++
      const response = await route.fetch()
      resolve()
      // Whoever asks in vain is a page that is gone.
      await ((await told) === 'told' ? route.fulfill({ response }) : route.abort()).catch(() => {})
    })
  })
  return { taken, calls: () => calls, tell: () => tell(), lose: () => lose() }
}
type Held = Awaited<ReturnType<typeof hold>>

/** What happens once the money has gone, after a double tap each time. Gives the page on which the user goes on. */
const mishaps: Record<string, (page: Page, held: Held) => Promise<Page | void>> = {
  'never got the answer': async (_, { lose }) => lose(),
  'went back before the answer': async (page, { tell }) => {
    await page.goBack()
    tell()
  },
  'got the answer late': async (page) => void (await page.goBack()),
  'loaded the page again': async (page, { tell }) => {
    await page.reload()
    tell()
  },
  'closed the client': async (page, { lose }) => {
    const next = await page.context().newPage()
    // A call that still waited for its answer would go out once more.
    await Promise.all([page.waitForEvent('requestfailed'), lose()])
    await page.close()
    await next.goto('/')
    return next
  },
}

for (const [kind, purchase] of Object.entries(purchases))
  test.describe(kind, () => {
    const { profile = 'mall', booking = 'normal', buyer = '13800138000' } = purchase
    test.use({ actionTimeout: 8000, signedIn: buyer === '13800138000', profile, booking })
    for (const [name, happen] of Object.entries(mishaps))
      test(`whoever ${name} isn't charged for a second one unasked`, async ({ page, otherPhone }) => {
        const phone = buyer === '13800138000' ? page : await otherPhone(buyer)
        const balance = async () => {
          const reply = await page.context().request.get(`/das/${newUser(buyer).id}/yue/summary`)
          return ((await reply.json()) as { data: { current: number } }).data.current
        }
        await purchase.earlier?.(phone)
        const before = await balance()
        // What the way back leads to.
        await phone.goto('/#/pages/shopping-cart/index')
        expect(await begin(phone, purchase)).toBe(true)
        const held = await hold(phone, purchase)
        await purchase.pay(phone).dblclick()
        await held.taken
        const once = await balance()
        expect(once).not.toBe(before)
        const next = (await happen(phone, held)) ?? phone
        const heard = (timeout: number) => heardOf(next, purchase).waitFor({ timeout })
        await heard(3000).catch(async () => {
          // Messages that say nothing of the payment are put aside.
          const message = next.getByRole('alertdialog').filter({ hasNotText: news })
          const close = () => message.getByRole('button').last().tap({ timeout: 1000 })
          await next.addLocatorHandler(message, () => close().catch(() => {}), { noWaitAfter: true })
          if (await begin(next, purchase)) await purchase.pay(next).tap()
          await heard(10_000)
        })
        held.tell()
        expect([await balance(), held.calls()]).toEqual([once, 1])
      })
  })
