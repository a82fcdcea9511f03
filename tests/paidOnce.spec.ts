/*
 * Buys everything in `purchases` while something goes wrong with the payment, and checks that the
 * money goes once unless the user knows of the first payment. `begin` walks to the last button,
 * `hold` lets the server take the money but keeps its answer, a mishap decides what the page
 * learns, and `begin` runs again to see whether the user is told. The server's own list of
 * payments is the measure throughout. Later groups reuse the same purchases for cancelled orders,
 * risen prices, carts on two phones and unpaid orders.
 */
import type { Locator, Page, Request } from '@playwright/test'
import { groupBuys } from '../sandbox/groupBuys.ts'
import { advisers } from '../sandbox/tenant/advisers.ts'
import { courseId } from '../sandbox/tenant/courses.ts'
import { cycles } from '../sandbox/tenant/cycles.ts'
import { foodShops } from '../sandbox/tenant/food.ts'
import { goods } from '../sandbox/tenant/goods.ts'
import { homeServices } from '../sandbox/tenant/homeServices.ts'
import { id } from '../sandbox/tenant/ids.ts'
import { boxes, type Box } from '../sandbox/tenant/lotteries.ts'
import { shops } from '../sandbox/tenant/shops.ts'
import type { Booking, Profile } from '../sandbox/world.ts'
import {
  amend,
  answerFor,
  expect,
  frame,
  goByPhone,
  hasRead,
  holdBack,
  matters,
  test,
  turn,
  untold,
} from './kit.ts'

// Everything that is sold, against everything that may happen while it is paid for: whoever buys the same again has been
// told of the first payment, or is asked, before their money goes a second time.

/** How the money goes. */
type Way = '余额支付' | '微信支付'

/**
 * Steps get the way of paying because some choose it; the others take the page alone and fit the
 * type all the same.
 */
type Step = (page: Page, way: Way) => Promise<unknown>

/**
 * What the loops need to know of something that is sold. `from` and `steps` can be walked several
 * times in a test, and `pay` and `takes` are kept apart because the button and the call that moves
 * the money differ by cashier. The flags leave out mishaps that can't occur or are shown by
 * another row.
 */
interface Purchase {
  /** What the user has done long before. */
  earlier?: (page: Page) => Promise<unknown>
  /** Where the user begins, each time. */
  from: string
  /** What they do until all that is left is to pay. */
  steps: Step[]
  /** The button that takes the money. */
  pay: (page: Page, way: Way) => Locator
  /** The call that does. */
  takes: (call: Request) => boolean
  /** What shows besides that the user has it already. */
  gone?: (page: Page) => Locator
  /** What they do with it before they buy another. */
  use?: (page: Page) => Promise<unknown>
  /** It is ordered and paid as goods are, or as another row: one mishap shows the rest. */
  isLikeGoods?: true
  /** The phone itself can't pay for it. */
  withoutWallet?: true
  /** Nobody can have it twice, or before they have used the first. */
  isSingle?: true
  /**
   * Without one the tests run with `mall`.
   */
  profile?: Profile
  /**
   * Without one it is `normal`.
   */
  booking?: Booking
  /** Who buys, instead of the demo user. */
  buyer?: string
}

/**
 * A plain search within the address, so `/pay/doGo` fits whatever comes before or after it.
 */
const url = (end: string) => (call: Request) => call.url().includes(end)
const byProvider = url('/sandbox/provider/')
/**
 * For calls that share one address and name their operation in the body. A request without a body
 * gives false.
 */
const operation = (method: string) => (call: Request) => Boolean(call.postData()?.includes(method))
/**
 * Pages of the same route can lie on top of each other, so the last frame is the one in front. Of
 * buttons with the same name the first is tapped.
 */
const at = (route: string, name: string | RegExp) => (page: Page) =>
  frame(page, route).last().getByRole('button', { name }).first().tap()
/**
 * Here the last button of the topmost visible dialog is meant, as sheets keep their action at the
 * end.
 */
const inSheet = (name: string | RegExp) => (page: Page) =>
  page.getByRole('dialog').filter({ visible: true }).last().getByRole('button', { name }).last().tap()
/**
 * Earlier cashiers may still be in the document; visible and last picks the one in front.
 */
const chosenWay = (page: Page, way: Way) =>
  page.getByRole('radio', { name: way }).filter({ visible: true }).last().tap()
/**
 * The beginning of the name is enough. A name that fits nothing throws at once while the file
 * loads, not in the middle of a test.
 */
const spu = (name: string) => goods.find((one) => one.name.startsWith(name))!.id

const detail = 'shopPackage/pages/goods/goods-detail/index'
const confirm = 'shopPackage/pages/order/order-confirm/index'
const points = 'shopPackage/pages/integral/integralGoodsDetail/integralGoodsDetail'
const joining = 'shopPackage/pages/plus-vip-join/plus-vip-join'
const card = 'assetPackage/pages/rechargeCardDetail/rechargeCardDetail'
const recharge = 'assetPackage/pages/userBalance/recharge'
const morePoints = 'assetPackage/pages/userIntegral/rechargeIntegral'
const people = 'skinPackage/pages/aiDetection/index'
const course = 'microClass/pages/seriesCourseDetail/seriesCourseDetail'
const signUp = 'microClass/pages/offlineLession/offlineSubmit'
const tickets = 'appointPackage/pages/buyticket/buyticket'
const project = 'appointPackage/pages/appointProject/appointProject'
const visit = 'appointPackage/pages/comfirmOrder/comfirmOrder'
const lessons = 'appointPackage/pages/course/arrangement/index'
const work = 'workOrderPackage/pages/'
const service = `${work}servicesDetail/servicesDetail`
const menu = 'shopPackage/pages/productDdetails/index'
const adviser = 'consultPackage/pages/techniciandetails/techniciandetails'
const bills = 'firmPackage/pages/credits/creditsSum/index'
const counter = 'shopPackage/pages/shop/pay/pay'
const [groupBuy] = groupBuys

/**
 * Each tap adds one, so two dishes need two steps.
 */
const addDish = (name: string) => (page: Page) =>
  frame(page, menu).last().locator('.dish-row', { hasText: name }).getByLabel('增加').tap()
/**
 * In these dialogs the button of the way pays at once, so no radio has to be chosen before.
 */
const wayInSheet = (page: Page, way: Way) =>
  page.getByRole('dialog').filter({ visible: true }).getByRole('button', { name: way })
/**
 * The simulated wallet's own button. `pay` compares a purchase's `pay` with this very function to
 * know whether the wallet is already the last step, so entries have to name it and not wrap it.
 */
const onPhone = (page: Page) =>
  page
    .getByRole('alertdialog')
    .filter({ hasText: '模拟支付' })
    .getByRole('button', { name: '支付', exact: true })

/** An order of the demo user's, by the end of its number. */
const workOrder = (number: string, name: string) => (page: Page) =>
  frame(page, `${work}myWorkList/myWorkList`)
    .last()
    .getByRole('article')
    .filter({ hasText: number })
    .getByRole('button', { name })
    .tap()

const draws = 'activePackage/pages/blind-shop/'
/**
 * Uses up a paid draw: goes to the goods page, opens the draw from there and waits until no
 * `paidDraws` is pending. The wait for the `extract` response starts together with the tap, or a
 * quick answer would be missed.
 */
const drawn = (box: Box | undefined, shop: string) => async (page: Page) => {
  await page.goto(`/#/${detail}?id=${box!.spuId}`)
  await at(detail, shop)(page)
  await Promise.all([page.waitForResponse(/extract/), at(`${draws}index`, '去开奖')(page)])
  // They are opened one by one, and seen.
  await expect.poll(async () => (await matters(page)).map(({ kind }) => kind)).not.toContain('paidDraws')
}

/**
 * The first slot counts where a time is listed more than once.
 */
const timeOf = (page: Page, time: string | RegExp) =>
  frame(page, project).last().locator('.slot-times button', { hasText: time }).first()
/**
 * Takes the earlier of the two times that still has a number in brackets. Once 10:30 no longer
 * shows one, a second purchase gets 11:30. `visitAt` finds this step by its identity, so
 * `appointment` must use this constant.
 */
const chosenTime: Step = (page) => timeOf(page, /(10:30|11:30).*\(\d/s).tap()

/**
 * Spread into an entry first; a `pay` or `takes` that follows replaces these, as in `course`,
 * which is charged through another call.
 */
const cashier = {
  pay: (page: Page) => page.locator('.bottom-bar button').filter({ visible: true }).last(),
  takes: url('/pay/doGo'),
}
/** Other cashiers. */
const payAt = (route: string) => (page: Page) =>
  frame(page, route).last().locator('.bottom-bar button').last()
/**
 * Shared by the purchases and by the lists of differing orders further down.
 */
const submit = at(confirm, '提交订单')

/**
 * Fills the form up to its button. The shape can be chosen, so that two orders can differ in one
 * answer.
 */
async function fillWorkshop(page: Page, shape = '花瓶') {
  const form = frame(page, 'pages/microPage/microPage').last()
  const field = (name: string) => form.locator('.remark-field').filter({ hasText: name })
  const done = () => page.getByRole('button', { name: '确定' }).filter({ visible: true }).last().tap()
  await form.getByLabel('怎么称呼您').fill('陈小满')
  await field('想来的时间').getByRole('button').tap()
  await page.getByRole('dialog').getByText('9:00-10:00').tap()
  await done()
  // The field has two buttons, and each opens a picker of its own that must be confirmed.
  for (const at of [0, 1]) {
    await field('方便联系的日子').getByRole('button').nth(at).tap()
    await done()
  }
  await field('想做什么').getByRole('button').tap()
  await form.getByLabel(shape).check()
  await form.getByLabel('苔绿').check()
}

/**
 * The key names the tests and is looked up again by `cancelled`, `prices` and `differences`, so a
 * renamed entry has to be renamed there too.
 */
const purchases: Record<string, Purchase> = {
  goods: {
    ...cashier,
    from: `${detail}?id=${spu('粗陶马克杯')}`,
    steps: [at(detail, '提交订单'), inSheet('确定'), submit, chosenWay],
  },
  'a shop’s bill': {
    ...cashier,
    from: `${counter}?shopId=${shops[1]!.id}`,
    steps: [
      (page) => frame(page, counter).last().getByPlaceholder('请输入金额').fill('88.50'),
      (page) => expect(frame(page, counter).last().getByText('待生成')).toBeHidden(),
      at(counter, '确认支付'),
      chosenWay,
    ],
  },
  'form with goods': {
    from: 'pages/microPage/microPage?id=demo-workshop',
    steps: [(page) => fillWorkshop(page), at('pages/microPage/microPage', '报名并支付')],
    pay: onPhone,
    takes: byProvider,
  },
  flowers: {
    isLikeGoods: true,
    ...cashier,
    from: `${detail}?id=${cycles[0]!.spuId}&packageId=${cycles[0]!.id}`,
    steps: [at(detail, '提交订单'), inSheet('提交订单'), submit, chosenWay],
  },
  'equity card': {
    isLikeGoods: true,
    ...cashier,
    from: `${detail}?id=${spu('素白四季护理卡')}`,
    steps: [
      at(detail, '提交订单'),
      inSheet('确定'),
      submit,
      // The balance is too low.
      (page) => chosenWay(page, '微信支付'),
      (page) => cashier.pay(page).tap(),
    ],
    pay: onPhone,
    takes: byProvider,
  },
  'coupon pack': {
    isLikeGoods: true,
    ...cashier,
    from: `${detail}?id=${spu('街坊券包')}`,
    steps: [at(detail, '提交订单'), inSheet('确定'), submit, chosenWay],
  },
  'group buy': {
    ...cashier,
    from: `${detail}?id=${groupBuy!.spuId}&doughId=${groupBuy!.id}`,
    steps: [at(detail, '发起拼团'), submit, chosenWay],
  },
  'goods for points': {
    ...cashier,
    from: `${points}?id=${spu('岭南窑随手杯')}`,
    steps: [at(points, /立即兑换/), inSheet('陶土橘'), inSheet('确定'), submit, chosenWay],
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
      (page) => page.getByRole('dialog').getByRole('button', { name: '微信支付' }).tap(),
    ],
    pay: onPhone,
    takes: byProvider,
  },
  points: {
    isLikeGoods: true,
    from: morePoints,
    steps: [
      (page) => frame(page, morePoints).last().getByRole('textbox').fill('100'),
      (page) => frame(page, morePoints).last().locator('.bottom-bar button').tap(),
      (page) => page.getByRole('dialog').getByRole('button', { name: '微信支付' }).tap(),
    ],
    pay: onPhone,
    takes: byProvider,
  },
  course: {
    isSingle: true,
    ...cashier,
    from: `${course}?id=${courseId(1002)}`,
    steps: [at(course, '立即报名'), at('microClass/pages/order/order-confirm/index', '提交订单'), chosenWay],
    takes: url('/unifiedOrder'),
  },
  'lesson in person': {
    isLikeGoods: true,
    ...cashier,
    from: `${signUp}?lession_id=${courseId(2001)}&lesson_list=${courseId(20_010)}`,
    steps: [at(signUp, '提交订单'), chosenWay],
  },
  ticket: {
    ...cashier,
    from: `${detail}?id=${spu('深层补水护理')}`,
    steps: [
      at(detail, '确认预约'),
      inSheet('确定'),
      async (page) => {
        // The page must have drawn its days before the clock is replaced.
        await expect(frame(page, tickets).last().getByRole('radio', { name: '明天' })).toBeVisible()
        // Starts from the page's own time, so the days on offer stay the same.
        await page.clock.install({ time: await page.evaluate(() => Date.now()) })
        // Timers move on by five seconds at once, before the agreement is tapped.
        await page.clock.fastForward(5000)
      },
      at(tickets, '我已阅读协议并同意'),
      (page) => frame(page, tickets).last().getByRole('radio', { name: '明天' }).tap(),
      (page) => frame(page, tickets).last().getByText('阅读并同意').tap(),
      at(tickets, '确定约票'),
      chosenWay,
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
      chosenTime,
      at(project, '付费预约'),
      (page) => frame(page, visit).last().getByPlaceholder('联系人称呼').fill('陈小满'),
      (page) => frame(page, visit).last().getByPlaceholder('请输入手机号码').fill('13800138000'),
      at(visit, '提交预约'),
      chosenWay,
    ],
    // The time that was bought now reads as full, which tells the user as well as a message would.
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
      chosenWay,
    ],
    pay: payAt('appointPackage/pages/pay/appointmentPay'),
    takes: operation('getChargingPayParam'),
  },
  'home service': {
    ...cashier,
    from: `${service}?id=${homeServices.find(({ goodsName }) => goodsName === '油烟机拆洗')!.id}`,
    steps: [at(service, '去下单'), at(`${work}cart/confirmPay`, '提交工单'), chosenWay],
  },
  hiring: {
    isSingle: true,
    ...cashier,
    from: `${work}myWorkList/myWorkList`,
    steps: [
      workOrder('0004', '选择雇佣'),
      (page) =>
        frame(page, `${work}selectEmployment/selectEmployment`)
          .last()
          .locator('section')
          .filter({ hasText: '许婉仪' })
          .getByRole('button', { name: '选择TA' })
          .tap(),
      chosenWay,
    ],
    // The number and the state stand in different parts of the row, and `s` lets the pattern cross
    // the lines between them.
    gone: (page) => page.getByRole('article').filter({ hasText: /0004.*待服务/s }),
  },
  'door fee': {
    isSingle: true,
    ...cashier,
    from: `${work}myWorkList/myWorkList`,
    steps: [
      workOrder('0003', '选择雇佣'),
      at(`${work}selectEmployment/selectEmployment`, '拒绝报价'),
      chosenWay,
    ],
    // Refusing the offers ends the order, so a cancelled row is the sign that the fee is paid.
    gone: (page) => page.getByRole('article').filter({ hasText: /0003.*已取消/s }),
  },
  'extra work': {
    isSingle: true,
    ...cashier,
    from: `${work}myWorkList/myWorkList`,
    steps: [
      workOrder('0002', '审批补款'),
      at(`${work}myWorkList/approvalSupplementaryPayment`, '支付'),
      chosenWay,
    ],
    // Looks for the row without its button: `(?!.*审批补款)` fails as long as the approval is still
    // offered after the number.
    gone: (page) => page.getByRole('article').filter({ hasText: /0002(?!.*审批补款)/s }),
  },
  takeaway: {
    withoutWallet: true,
    from: `${menu}?id=${foodShops[0]!.id}`,
    steps: [
      addDish('炸酱捞面'),
      addDish('白灼菜心'),
      at(menu, '去结算'),
      at('shopPackage/pages/submitOrder/index', '立即结算'),
      chosenWay,
    ],
    // This cashier has a button of its own name, and the call it makes places the order and pays
    // for it together.
    pay: (page) => page.getByRole('button', { name: '确定支付' }),
    takes: url('/unifiedOrder'),
    // The list of takeaway orders is where a paid one leads to.
    gone: (page) => frame(page, 'shopPackage/pages/order/order-list/takeawayOrderList'),
  },
  'blind box': {
    use: drawn(boxes[0], '盲盒抽奖'),
    from: `${detail}?id=${boxes[0]!.spuId}`,
    steps: [at(detail, '盲盒抽奖'), at(`${draws}index`, '39元单抽'), inSheet('购买'), chosenWay],
    pay: payAt(`${draws}pay`),
    takes: url('/unifiedOrder3'),
    // Whoever stands on the result of the draw has seen that it was paid.
    gone: (page) => frame(page, `${draws}result`),
  },
  raffle: {
    use: drawn(boxes[1], '一元购'),
    from: `${detail}?id=${boxes[1]!.spuId}`,
    steps: [at(detail, '一元购'), at(`${draws}index`, '4.5元5连抽'), inSheet('购买'), chosenWay],
    pay: payAt(`${draws}pay`),
    takes: url('/pay/doGo'),
    gone: (page) => frame(page, `${draws}result`),
  },
  'place in an activity': {
    isSingle: true,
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
      chosenWay,
    ],
  },
  'paid test': {
    isSingle: true,
    // Two are free.
    earlier: async (page) => {
      // Eight equal answers joined by bars, as one finished test.
      const answers = Array<string>(8).fill('没有').join('|')
      const data = { method: 'HealthManage.CorporeityResult', files_id: 1, answers }
      const headers = { 'third-session': 'demo' }
      // Counts 2, 1 and stops at 0, so both free tests are used up and the next one costs money.
      for (let free = 2; free; free--) await page.request.post('/php/router/rest', { headers, data })
    },
    from: people,
    steps: [at(people, '陈建华'), (page) => page.getByRole('button', { name: '立即测验(19.9元每次)' }).tap()],
    pay: wayInSheet,
    takes: url('/pay/doGo'),
    // Being let in to the questions shows that the test is paid.
    gone: (page) => frame(page, 'skinPackage/pages/aiDetection/dataGatherApp'),
  },
  consulting: {
    ...cashier,
    from: `${adviser}?appoint_id=${advisers[2]!.appointId}`,
    steps: [at(adviser, '立即咨询'), chosenWay],
  },
  repayment: {
    isSingle: true,
    from: bills,
    steps: [at(bills, '立即还款'), chosenWay],
    // The page beneath may keep a button of the same name, hence the visible and last one.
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
    '(支付|预约|报名|报名活动|还款|充值)成功',
    '(还没有|尚未)得到确认|可能已经|已经到账|没有取到结果',
    // Where a purchase leads to.
    '请描述您需要咨询的问题|恭喜中奖|当前进度|快去邀请他人参加',
  ].join('|'),
)
/**
 * Joins the messages with what `gone` finds and takes the first that is visible, since waiting on
 * several matches at once would throw.
 */
const heardOf = (page: Page, { gone }: Pick<Purchase, 'gone'>) => {
  const said = page.getByText(news)
  return (gone ? said.or(gone(page)) : said).filter({ visible: true }).first()
}

/** Leaves whatever is open. */
async function toCart(page: Page) {
  // The cart serves as neutral ground: a page without news of payments, and one that a step back
  // can lead to.
  await page.goto('/#/pages/shopping-cart/index')
  await expect(frame(page, 'pages/shopping-cart/index')).toBeVisible()
}

/** Buys until all that is left is to pay. False when the user has heard of an earlier payment by then. */
async function begin(
  page: Page,
  { from, steps, gone }: Pick<Purchase, 'from' | 'steps' | 'gone'>,
  way: Way = '余额支付',
): Promise<boolean> {
  // Starts from the address each time, so the same walk works from whatever page was open.
  await page.goto(`/#/${from}`)
  for (const step of steps) {
    // Races each step against news of an earlier payment. When no news comes within eight seconds
    // the promise stays open instead of failing, so a slow step can still win; an error of the
    // step itself does end the walk.
    const heard = heardOf(page, { gone })
      .waitFor({ timeout: 8000 })
      .then(
        () => true,
        () => new Promise<true>(() => {}),
      )
    // A finished step gives false and the loop goes on. News gives true, and the caller learns
    // with `false` that the user was stopped.
    if (await Promise.race([heard, step(page, way).then(() => false)])) return false
  }
  // The walk ends before the payment, so money is moved by the caller and not here.
  return true
}

/**
 * The money is taken; the answer is kept back until `tell` is called, gets lost with `lose`, lies with `deny`, or with `fail`
 * says that the server has failed.
 */
async function hold(page: Page, takes: Purchase['takes']) {
  // Counts the calls that were let through to the server; a second one would be a second charge.
  let calls = 0
  let isOver = false
  type How = 'tell' | 'lose' | 'deny' | 'fail'
  let end: (how: How) => void
  // One promise serves all held calls. It settles once: after `lose`, a later `tell` changes
  // nothing, and further calls get the same end at once.
  const ended = new Promise<How>((resolve) => (end = resolve))
  // Resolves when the server has answered, so whoever awaits it knows that the money is gone while
  // the page still waits.
  const taken = new Promise<void>((resolve) => {
    // Set on the context, so that a page opened later in the same client is held as well.
    void page.context().route('**/*', async (route) => {
      // Other requests pass, and so does everything once `stop` was called.
      if (isOver || !takes(route.request())) return route.fallback()
      calls++
      // The charge happens here, before anything is decided about the answer.
      const response = await route.fetch()
      resolve()
      const how = await ended
      // `fulfill` hands over the real reply, `abort` cuts the connection, and the last two replace
      // it by a false one. The entries are functions, so just the chosen one runs.
      const answer = {
        tell: () => route.fulfill({ response }),
        lose: () => route.abort(),
        deny: () => route.fulfill({ json: { paid: false } }),
        fail: () => route.fulfill({ json: { code: 500, msg: 'Read timed out' } }),
      }
      // Whoever asks in vain is a page that is gone.
      await answer[how]().catch(() => {})
    })
  })
  // The four endings are plain calls without arguments, which lets a mishap take the ones it needs
  // out of the object.
  return {
    taken,
    calls: () => calls,
    stop: () => (isOver = true),
    tell: () => end('tell'),
    lose: () => end('lose'),
    deny: () => end('deny'),
    fail: () => end('fail'),
  }
}
type Held = Awaited<ReturnType<typeof hold>>

async function nextDay(page: Page, { lose }: Held) {
  // A new page in the same context keeps what the client has stored, while what the old page held
  // in memory is lost.
  const next = await page.context().newPage()
  await goByPhone(next)
  // 25 hours ahead, or 90,000,000 ms, which is past a full day. The clock is set before the first
  // load, so the client starts with the later time.
  await next.clock.install({ time: Date.now() + 25 * 60 * 60 * 1000 })
  // A call that still waited for its answer would go out once more.
  await Promise.all([page.waitForEvent('requestfailed'), lose()])
  // Closed after the held call has failed, and before the new page loads, so the two don't run
  // side by side.
  await page.close()
  await next.goto('/')
  return next
}

/**
 * These three are constants because the loop over the tests compares names with them to skip or
 * add steps.
 */
const left = 'went back before the answer'
const between = 'left between the answer and the next page'
const afterwards = 'heard from the wallet after they had read that it is paid'
/** What happens once the money has gone, after a double tap each time. Gives the page on which the user goes on. */
const mishaps: Record<string, (page: Page, held: Held, bought: Purchase) => Promise<Page | void>> = {
  'never got the answer': async (_, { lose }) => lose(),
  // The user is on the page before when the answer arrives, so it has to reach them there.
  [left]: async (page, { tell }) => {
    await page.goBack()
    tell()
  },
  'got the answer late': async (page) => void (await page.goBack()),
  'loaded the page again': async (page, { tell }) => {
    // The reload drops the waiting call. What the page knows afterwards must come from its storage
    // or from the server.
    await page.reload()
    tell()
  },
  'closed the client until the next day': nextDay,
  'was told by the wallet that nothing is paid': async (_, { deny }) => deny(),
  'read that the server had failed': async (_, { fail }) => fail(),
  'used another app while the answer came': async (page, { tell }) => {
    // The answer arrives while the page counts as hidden.
    await turn(page, 'hidden')
    // Listens before `tell`, or the finished request could slip by.
    const answered = page.waitForEvent('requestfinished')
    tell()
    await answered
    // What runs out meanwhile is read by nobody.
    await page.waitForTimeout(2500)
    await turn(page, 'visible')
  },
  'went back as soon as they could read that it is paid': async (page, { tell }, bought) => {
    // Here the news is shown first, and the step back follows at once.
    tell()
    await heardOf(page, bought).waitFor()
    await page.goBack()
  },
  'came back from a wallet that never answers': async (page) => {
    // Hidden and visible again without an ending: the wallet's answer stays out, and the page has
    // to ask for itself.
    await turn(page, 'hidden')
    await turn(page, 'visible')
  },
  [afterwards]: async (page, { tell }) => {
    // The user learns of the payment from a dialog and closes it. The wallet's answer comes after
    // that and must not count as a new payment.
    await page.goBack()
    await page.getByRole('alertdialog').filter({ hasText: news }).getByRole('button').first().tap()
    tell()
  },
  [between]: async (page, { tell }) => {
    // Together with the code that is held back for this case, this puts the step back after the
    // answer and before the next page is drawn.
    const answered = page.waitForEvent('requestfinished')
    tell()
    await answered
    // The first step gives up the page that is on its way.
    for (const _ of [1, 2]) await page.goBack()
  },
}

/** The numbers of all that has been paid for. */
async function paid(page: Page) {
  // Asks the sandbox directly and not through the page, so routes that spoil the page's answers
  // don't touch this. Duplicates stay in the list and show a double charge.
  const reply = await page.context().request.get('/sandbox/paid')
  return ((await reply.json()) as { no: string }[]).map(({ no }) => no)
}

/** Takes the money, with the way that `begin` has chosen. */
async function pay(page: Page, purchase: Purchase, way: Way) {
  // A double tap, as an impatient user makes. The number of calls that `hold` has counted shows
  // whether both went through.
  await purchase.pay(page, way).dblclick()
  // When the purchase ends at a cashier the wallet opens after it and needs its own tap. When
  // `pay` is the wallet itself, that tap has been made.
  if (way === '微信支付' && purchase.pay !== onPhone) await onPhone(page).tap()
}

/** Whoever has read that it is paid wants the same once more. */
async function buyAnother(page: Page, purchase: Purchase) {
  // Shows that the guard doesn't stand in the way of somebody who knows: the second purchase has
  // to go through without a question.
  const { from, steps, use, withoutWallet } = purchase
  // Dialogs may follow one another, so they are closed again and again until none is left and
  // `untold` gives an empty list. Only then has the user been told of everything.
  await expect(async () => {
    const said = page.getByRole('alertdialog')
    if (await said.count()) await said.last().getByRole('button').first().tap({ timeout: 1000 })
    await expect(said).toHaveCount(0, { timeout: 1000 })
    expect(await untold(page)).toEqual([])
  }).toPass()
  await toCart(page)
  // `begin` would take a message left on the screen for news and stop.
  await expect(heardOf(page, {})).toHaveCount(0)
  // Some things must be used before they can be bought again, such as a draw that is paid and not
  // yet opened.
  await use?.(page)
  await hasRead(page)
  const way = withoutWallet ? '余额支付' : '微信支付'
  // `gone` is left out, as signs of the first purchase are right to be there and must not stop the
  // second.
  expect(await begin(page, { from, steps }, way)).toBe(true)
  await pay(page, purchase, way)
  // The set waits for two different numbers, and the length below then rules out a repeated one:
  // A, B, B would pass here and fail there.
  await expect.poll(async () => new Set(await paid(page)).size).toBe(2)
  expect(await paid(page)).toHaveLength(2)
}

for (const [kind, purchase] of Object.entries(purchases))
  test.describe(kind, () => {
    // The defaults for entries that name nothing else.
    const { profile = 'mall', booking = 'normal', buyer = '13800138000' } = purchase
    // Another buyer gets a phone of their own further down, so the demo user isn't signed in for
    // them.
    test.use({ actionTimeout: 8000, signedIn: buyer === '13800138000', profile, booking })
    for (const [name, happen] of Object.entries(mishaps)) {
      // Decided by the word in the name, so a new mishap that needs the wallet must say so in its
      // title.
      const byWallet = name.includes('wallet')
      // What is ordered like goods is tried with one mishap, the step back before the answer.
      if ((byWallet && purchase.withoutWallet) || (name !== left && purchase.isLikeGoods)) continue
      // These tests end in a second purchase, which can't be made of something that is single.
      if (name === afterwards && purchase.isSingle) continue
      test(`whoever ${name} isn't charged for a second one unasked`, async ({ page, otherPhone }) => {
        const phone = buyer === '13800138000' ? page : await otherPhone(buyer)
        await purchase.earlier?.(phone)
        // What the way back leads to.
        await toCart(phone)
        const way = byWallet ? '微信支付' : '余额支付'
        // If this is false the user has met news before anything was paid, and the test would
        // prove nothing.
        expect(await begin(phone, purchase, way)).toBe(true)
        // Installed after the steps, so that it holds the payment and nothing before it. With the
        // wallet, the call to the provider is the one that takes the money.
        const held = await hold(phone, byWallet ? byProvider : purchase.takes)
        // Slows the scripts of the next page for the case that happens between the answer and that
        // page.
        const letCodeCome = name === between ? await holdBack(phone, /\.js$/) : () => {}
        await pay(phone, purchase, way)
        await held.taken
        // One number before the mishap begins; it is compared again at the end.
        const once = await paid(phone)
        expect(once).toHaveLength(1)
        // A mishap that returns a page, like the next day's, moves the user there. Otherwise they
        // stay on their phone.
        const next = (await happen(phone, held, purchase)) ?? phone
        letCodeCome()
        const heard = (timeout: number) => heardOf(next, purchase).waitFor({ timeout })
        // Whoever reads that it is paid doesn't read besides that something went wrong.
        const isClear = () =>
          expect(next.getByRole('alertdialog').filter({ hasText: /Read timed out|开小差/ })).toHaveCount(0)
        // News within three seconds is enough. If none comes, the second function plays a user who
        // tries to buy again. It doesn't catch a failure of `isClear`, as both are given to the
        // same `then`.
        await heard(3000).then(isClear, async () => {
          // Messages that say nothing of the payment are put aside.
          const message = next
            .getByRole('alertdialog')
            .filter({ hasNotText: news })
            .filter({ hasNotText: '模拟支付' })
          // The short timeout keeps a dialog that closes by itself from holding up the test.
          const close = () => message.getByRole('button').last().tap({ timeout: 1000 })
          // A tap on one that is fading would fall through.
          if (await message.count()) await close()
          await expect(message).toHaveCount(0)
          // Further messages of that kind may come up during the walk; they are closed whenever
          // they get in the way of a step.
          await next.addLocatorHandler(message, () => close().catch(() => {}), { noWaitAfter: true })
          // The tap on the payment is added as a last step, so the user goes as far as the money
          // if nobody stops them.
          const steps = [...purchase.steps, (page: Page, way: Way) => purchase.pay(page, way).tap()]
          // False means that they were told on the way. Otherwise the news has to follow the last
          // tap within ten seconds.
          if (await begin(next, { ...purchase, steps })) await heard(10_000)
        })
        // Lets go a call that still waits. Where the mishap has chosen an ending already this does
        // nothing.
        held.tell()
        // The same single number as before and one call: neither the double tap nor the second
        // walk has taken money.
        expect([await paid(next), held.calls()]).toEqual([once, 1])
        // Buying another is tried after two mishaps only, one where the news came by itself and
        // one where it was read before the wallet answered.
        if (![left, afterwards].includes(name) || purchase.isSingle) return
        // Without this the second payment would be counted and given the old reply.
        held.stop()
        await buyAnother(next, purchase)
      })
    }
  })

/** How another phone cancels an order that this one's cashier shows. */
const orderId = (page: Page) => /[?&]orderId=([^&]+)/.exec(page.url())![1]!
const headers = { 'third-session': 'demo' }
/**
 * Each returns something truthy, which the test checks before it goes on to pay. The keys have to
 * be keys of `purchases`.
 */
const cancelled: Record<string, (page: Page) => Promise<unknown>> = {
  goods: (page) => page.request.put(`/mallapi/orderinfo/cancel/${orderId(page)}`, { headers }),
  appointment: (page) => page.request.put(`/mallapi/orderinfo/cancel/${orderId(page)}`, { headers }),
  'home service': (page) =>
    page.request.post('/workorder/api/workOrder/cmd', {
      headers,
      data: { cmd: 'CancelWork', orderNo: orderId(page) },
    }),
  // It waits a quarter of an hour for its payment.
  'rented room': async (page) => {
    // This cashier names its order `order_no` in the address.
    const no = /order_no=(\w+)/.exec(page.url())![1]!
    // The server isn't told of a cancelling here; the reply about this order is changed on its
    // way. Calls for other operations or orders pass as they are.
    await page.route('**/router/rest*', async (route) => {
      const asked = route.request().postData() ?? ''
      if (!asked.includes('chargingOrderDetail') || !asked.includes(no)) return route.fallback()
      const response = await route.fetch()
      const reply = (await response.json()) as { list: object }
      // The copy keeps the rest of the reply and replaces the one field.
      await route.fulfill({ json: { ...reply, list: { ...reply.list, fee_status: -1 } } })
    })
    // The number serves as the truthy result.
    return no
  },
}

test.describe('money that reaches an order which was cancelled while the wallet was open:', () => {
  test.use({ signedIn: true, actionTimeout: 8000 })
  for (const [kind, cancel] of Object.entries(cancelled))
    test(kind, async ({ page }) => {
      const purchase = purchases[kind]!
      const { from, steps } = purchase
      await toCart(page)
      await begin(page, purchase, '微信支付')
      await purchase.pay(page, '微信支付').tap()
      // The wallet must be open before the order is cancelled, or the cashier could refuse the
      // payment first.
      await expect(onPhone(page)).toBeVisible()
      expect((await cancel(page)) as object).toBeTruthy()
      await onPhone(page).tap()
      const news = page.getByRole('alertdialog', { name: '订单已取消，付款已到账' })
      await expect(news).toBeVisible()
      // The dialog tells of the cancelling, so no word of success may stand beside it.
      await expect(page.getByText(/(支付|预约)成功/)).toHaveCount(0)
      await news.getByRole('button', { name: '联系客服' }).tap()
      await expect(
        frame(page, 'shopPackage/pages/customer-service/customer-service-list/index'),
      ).toBeVisible()
      // The payment did go through, and that is why the shop has to be spoken to.
      expect(await paid(page)).toHaveLength(1)
      // They know: the same again is another one.
      await toCart(page)
      // The user has read the news, so they are led to the cashier without a question.
      expect(await begin(page, { from, steps })).toBe(true)
    })

  test('by an order that is marked as paid all the same', async ({ page }) => {
    const purchase = purchases.appointment!
    await begin(page, purchase, '微信支付')
    await purchase.pay(page, '微信支付').tap()
    await expect(onPhone(page)).toBeVisible()
    await cancelled.appointment!(page)
    // Sets the order's mark of payment in the replies, whether they carry it under `order` or
    // directly. The client must still see that the order was cancelled.
    await amend<{ order?: object }>(page, new RegExp(`/mallapi/order(info)?/${orderId(page)}$`), (data) =>
      Object.assign(data.order ?? data, { isPay: '1' }),
    )
    await onPhone(page).tap()
    const news = page.getByRole('alertdialog', { name: '订单已取消，付款已到账' })
    await news.getByRole('button', { name: '确定' }).tap()
    await expect(frame(page, 'shopPackage/pages/pay/index')).toContainText('订单已取消，付款已到账')
    await expect(page.getByText(/(支付|预约)成功/)).toHaveCount(0)
  })

  test('whoever has gone is asked before they buy the same again', async ({ page }) => {
    const purchase = purchases.goods!
    await toCart(page)
    await begin(page, purchase, '微信支付')
    await purchase.pay(page, '微信支付').tap()
    await expect(onPhone(page)).toBeVisible()
    await cancelled.goods!(page)
    // The question whether it is paid gets a no, so the user leaves without having heard that the
    // money arrived.
    const unknown = await answerFor(page, '**/pay/doQuery/*', (route) =>
      route.fulfill({ json: { code: 0, ok: true, data: false } }),
    )
    await onPhone(page).tap()
    await toCart(page)
    // False: on the way to the same goods the user is stopped by the question about the first
    // payment.
    expect(await begin(page, purchase)).toBe(false)
    // The real answers return before the choice is made, so that the fate of the first payment can
    // now be found out.
    unknown()
    await page.getByRole('alertdialog').getByRole('button', { name: '再次购买' }).tap()
    await expect(page.getByRole('alertdialog', { name: '订单已取消，付款已到账' })).toContainText(
      '这笔钱需要由商家退还给您',
    )
  })
})

/** What tells the price that stands on the page, by which replies, and what its buyer does once more after a refusal. */
const prices: Record<
  string,
  { replies: RegExp; asked?: string; lower: (data: never) => void; again?: true }
> = {
  course: {
    replies: /\/mallapi\/order(info)?\/\d+$/,
    // Lowers what the page shows, so the true price looks like a rise: a true 30 would be read as
    // 20.
    lower: ({ order }: { order: { paymentPrice: number } }) => (order.paymentPrice -= 10),
  },
  'rented room': {
    replies: /\/router\/rest/,
    asked: 'chargingOrderDetail',
    // This price is a string and has to stay one; `Number` is needed for the subtraction.
    lower: (room: { package_fee: string }) => (room.package_fee = String(Number(room.package_fee) - 10)),
  },
  membership: {
    replies: /userinfolevel\/page/,
    // Lowers each period of each grade, whichever of them the steps will choose.
    lower: ({ records }: { records: { upgradeConfig: { price: number }[] }[] }) =>
      records.forEach(({ upgradeConfig }) => upgradeConfig.forEach((period) => (period.price -= 1))),
    again: true,
  },
  'extra work': {
    replies: /getWorkSupInfo/,
    // Changes every row of the extra work, so the sum is lower by 10 for each.
    lower: ({ workOrderSup }: { workOrderSup: { workAmount: number }[] }) =>
      workOrderSup.forEach((one) => (one.workAmount -= 10)),
  },
  'recharge card': {
    replies: /rechargecard\/\d+$/,
    lower: (card: { amount: number }) => (card.amount -= 10),
    again: true,
  },
}

test.describe('a price that has risen since is read before it is paid:', () => {
  test.use({ signedIn: true, actionTimeout: 8000 })
  for (const [kind, { replies, asked, lower, again }] of Object.entries(prices))
    test.describe(kind, () => {
      // The same walk and button as above, with the balance as the way.
      const purchase = purchases[kind]!
      test.use({ profile: purchase.profile ?? 'mall' })
      test('by its payer', async ({ page }) => {
        // As long as this is true, matching replies show the lower price.
        let isOld = true
        await page.route(replies, async (route) => {
          // `asked` narrows replies that share one address by what the request's body names.
          if (!isOld || (asked && !route.request().postData()?.includes(asked))) return route.fallback()
          const response = await route.fetch()
          const reply = (await response.json()) as Record<'data' | 'list', never>
          // The reply is changed in place; its content lies under `data` or, where there is none,
          // under `list`.
          lower(reply.data ?? reply.list)
          await route.fulfill({ json: reply })
        })
        await begin(page, purchase)
        // From here on the page gets the true price, so the next look at it finds the difference.
        isOld = false
        await purchase.pay(page, '余额支付').tap()
        await expect(page.getByText(/价格有变|支付金额与订单不符/)).toBeVisible()
        // The first tap has only brought the news of the price; no money has gone.
        expect(await paid(page)).toEqual([])
        const refusal = page.getByRole('alertdialog')
        // Some cashiers say it in a dialog that must be closed, others on the page itself.
        if (await refusal.count()) await refusal.getByRole('button').last().tap()
        // For those marked `again` the refusal ends the choice, and the steps are gone through
        // once more on the page that is open.
        if (again) for (const step of purchase.steps) await step(page, '余额支付')
        await purchase.pay(page, '余额支付').tap()
        // The second tap is made with the new price in view and is charged once.
        await expect.poll(() => paid(page)).toHaveLength(1)
      })
    })
})

/** The orders that a phone sends from now on. */
function placedBy(page: Page) {
  // Counts from the moment it is called and keeps filling, so orders placed before don't show.
  const orders: string[] = []
  page.on('request', (call) => {
    // Three of the four endings are tied to the end of the address. A payment alone fits none of
    // them and isn't counted.
    if (/orderinfo\/(new|createOrder)$|offline\/submit$|submitOrder$/.test(call.url()))
      orders.push(call.url())
  })
  return orders
}

/** What the same user has in the cart on two phones: the way to the last look at it, to its order, and what follows. */
const carts: Record<string, Pick<Purchase, 'earlier' | 'from' | 'steps'> & { order: Step[]; next: string }> =
  {
    goods: {
      earlier: (page) => {
        // The first variant and its price are sent, as the cart stores both.
        const { id: spuId, skus } = goods.find(({ name }) => name.startsWith('粗陶马克杯'))!
        const data = { spuId, skuId: skus[0]!.id, quantity: 1, addPrice: skus[0]!.salesPrice }
        return page.request.post('/mallapi/shoppingcart', { headers: { 'third-session': 'demo' }, data })
      },
      from: 'pages/shopping-cart/index',
      steps: [
        (page) => page.getByRole('checkbox', { name: /粗陶马克杯/ }).tap(),
        at('pages/shopping-cart/index', '提交订单'),
      ],
      order: [submit],
      next: 'shopPackage/pages/pay/index',
    },
    takeaway: {
      earlier: async (page) => {
        await page.goto(`/#/${purchases.takeaway!.from}`)
        for (const dish of ['炸酱捞面', '白灼菜心']) await addDish(dish)(page)
        // Both dishes must be in the cart before the page is left.
        await expect(frame(page, menu).locator('.cart-mark b')).toHaveText('2')
        await toCart(page)
      },
      from: purchases.takeaway!.from,
      steps: [at(menu, '去结算')],
      // It is placed with its payment.
      order: [
        ...purchases.takeaway!.steps.slice(-2),
        (page, way) => purchases.takeaway!.pay(page, way).tap(),
      ],
      next: 'shopPackage/pages/order/order-list/takeawayOrderList',
    },
    'home services': {
      from: `${work}cart/cart`,
      steps: [
        (page) => page.getByRole('checkbox', { name: '家具拼装' }).tap(),
        at(`${work}cart/cart`, '提交订单'),
      ],
      order: [at(`${work}cart/confirmPay`, '提交工单')],
      next: `${work}cart/pay/index`,
    },
  }

test.describe('whoever has ordered the same cart on another phone', () => {
  test.use({ signedIn: true, actionTimeout: 8000 })
  for (const [kind, { earlier, from, steps, order, next }] of Object.entries(carts))
    test(`is asked: ${kind}`, async ({ page, otherPhone }) => {
      // Takes the steps as they are, without the watch for news that `begin` keeps.
      const take = async (phone: Page, steps: Step[]) => {
        for (const step of steps) await step(phone, '余额支付')
      }
      await earlier?.(page)
      const other = await otherPhone('13800138000')
      // Both phones look at the cart before either orders. The first phone therefore holds a view
      // that the other's order makes old.
      for (const phone of [page, other]) {
        await phone.goto(`/#/${from}`)
        await take(phone, steps)
      }
      await take(other, order)
      // The other order has to be through before this phone tries.
      await expect(frame(other, next)).toBeVisible()
      const orders = placedBy(page)
      await take(page, order)
      await expect(page.getByText(/已不在购物车中|购物车已在别处/)).toBeVisible()
      // The warning has to come instead of an order and not after one.
      expect(orders).toEqual([])
    })
})

/**
 * The choices are made between opening the sheet and confirming it, so two orders differ in just
 * what is passed in.
 */
const mug = (...choice: Step[]): Step[] => [at(detail, '提交订单'), ...choice, inSheet('确定'), submit]
/**
 * As for the mug, but this sheet is confirmed by a button of another name.
 */
const bouquets = (...choice: Step[]): Step[] => [
  at(detail, '提交订单'),
  ...choice,
  inSheet('提交订单'),
  submit,
]
/**
 * Goes before `submit`, which is why the lists below cut off the last step and add it again.
 */
const collected: Step = (page) => frame(page, confirm).last().getByRole('radio', { name: '上门自提' }).tap()
/**
 * Opens the address in use and picks one in another district.
 */
const elsewhere: Step = async (page) => {
  await at(confirm, '越秀区')(page)
  await at('shopPackage/pages/user/user-address/list/index', '荔湾区')(page)
}
/**
 * The first step of the bill is replaced by one with this sum. The last is dropped, as no way of
 * paying is to be chosen here.
 */
const bill = (sum: string): Step[] => [
  (page) => frame(page, counter).last().getByPlaceholder('请输入金额').fill(sum),
  ...purchases['a shop’s bill']!.steps.slice(1, -1),
]
/** Of an appointment's steps one chooses the time. */
const visitAt = (time: string) =>
  purchases
    .appointment!.steps.slice(0, -1)
    .map((step) => (step === chosenTime ? (page: Page) => timeOf(page, time).tap() : step))
/**
 * Ends when the form is sent; the wallet that opens is the sign that the order stands.
 */
const workshop = (shape: string): Step[] => [
  (page) => fillWorkshop(page, shape),
  at('pages/microPage/microPage', '报名并支付'),
]

/** Two orders that differ in one point, each up to its cashier. `held`: what is ordered can't be chosen again. */
const differences: Record<string, [from: string, one: Step[], other: Step[], held?: 'held']> = {
  'its variant': [purchases.goods!.from, mug(), mug(inSheet('雾蓝'))],
  'its number': [
    purchases.goods!.from,
    mug(),
    mug((page) => page.getByRole('dialog').getByLabel('增加').tap()),
  ],
  'that it is collected': [purchases.goods!.from, mug(), [...mug().slice(0, -1), collected, submit]],
  'where it is sent': [purchases.goods!.from, mug(), [...mug().slice(0, -1), elsewhere, submit]],
  'the package of flowers': [purchases.flowers!.from, bouquets(), bouquets(inSheet('十二周'))],
  'the day of flowers': [purchases.flowers!.from, bouquets(), bouquets(inSheet('周六'))],
  'that nobody joins': [
    purchases['group buy']!.from,
    [at(detail, '发起拼团'), submit],
    [at(detail, '原价购买'), submit],
  ],
  'the time of a visit': [purchases.appointment!.from, visitAt('10:30'), visitAt('11:30'), 'held'],
  'a form’s answers': [purchases['form with goods']!.from, workshop('花瓶'), workshop('马克杯')],
  'the sum of a bill': [purchases['a shop’s bill']!.from, bill('88.50'), bill('90')],
}

test.describe('an unpaid order', () => {
  test.use({ signedIn: true, actionTimeout: 8000 })
  for (const [point, [from, one, other, held]] of Object.entries(differences))
    test(`is taken for the same, and not for what differs in ${point}`, async ({ page }) => {
      // Listens before the first round, so all rounds are counted together.
      const orders = placedBy(page)
      // The same order twice and then the other one: the counts are 1, 1 and 2, as the repetition
      // goes on with the unpaid order. With `held` the middle round is left out.
      for (const [steps, count] of [[one, 1], ...(held ? [] : [[one, 1] as const]), [other, 2]] as const) {
        // Leaves the cashier without paying, so the order stays open.
        await toCart(page)
        expect(await begin(page, { from, steps })).toBe(true)
        // A form leads straight to the wallet, the others to a cashier with its choice of ways.
        await expect(
          onPhone(page)
            .or(page.getByRole('radio', { name: '余额支付' }))
            .first(),
        ).toBeVisible()
        // Checked once the cashier or wallet is there, when an order that was needed has been
        // sent.
        expect(orders).toHaveLength(count)
      }
    })
})
