/*
 * Takes orders for home services from submission and payment through the worker's visit to
 * acceptance and after-sales. `go` puts an order into a status and notes when the next step comes
 * by itself, if one does. No timer runs: `ordersNow` catches up when orders are read, taking in
 * payments first, then giving up unpaid orders and doing the steps that are due. Payments act
 * through functions left with the cashier by `awaitMoney`, and what is paid is noted in the mall
 * by `noteInMall`, which refunds go by. An order should therefore be fetched through
 * `workOrdersOf` or `workOrderBy` before it is changed, so that its status is up to date.
 */
import type { Context } from 'hono'
import { addressesOf } from './addresses.ts'
import { couponsOf } from './coupons.ts'
import * as shop from './orders/book.ts'
import { fen, yuan } from './orders/money.ts'
import { awaitPayment, receivePayments } from './payments.ts'
import { picture } from './pictures.ts'
import { found, Refusal } from './refusal.ts'
import { coupons } from './tenant/coupons.ts'
import { homeServices, type HomeService } from './tenant/homeServices.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { workers, type HomeWorker } from './tenant/workers.ts'
import { part } from './world.ts'

const second = 1000
const minute = 60 * second
const hour = 60 * minute
const day = 24 * hour

/** Workers are quick here: whoever tries the client wants to see somebody come. */
const pace = { toPay: 30 * minute, accept: 20 * second, work: minute, review: 10 * minute }

interface Extra {
  name: string
  price: number
}
interface Line {
  service: HomeService
  quantity: number
  extras: Extra[]
}

interface Supplement {
  id: string
  workAmount: number
  remark: string
  /**
   * 0 waits for the user, 1 is paid, -1 is refused. Paying and refusing both ask for a 0.
   */
  status: 0 | 1 | -1
}

interface Dynamic {
  id: string
  addTime: string
  imgUrl: string
  videoUrl: string
  goodsList: { name: string }[]
  audioUrl: string
  audioDuration: number
  comment: string
  describe: string
  address: string
}

export interface WorkOrder {
  id: string
  orderNo: string
  /** What it is paid by. */
  orderSn: string
  user: User
  /**
   * Holds at least one line: the first decides the flow, the door fee, the name of the order's
   * type and what the mall shows.
   */
  lines: Line[]
  /**
   * One of the keys of `texts`.
   */
  status: number
  /** When the next step comes by itself, and which. */
  next?: { at: number; status: number }
  placedAt: number
  paidAt?: number
  way?: string
  visit: [date: string, time: string]
  /**
   * In yuan, so it is turned into fen before it is taken off a price.
   */
  discount: number
  remark: string
  worker?: HomeWorker
  /** The mall's order behind it, once it is paid. */
  thirdOrderId: string
  doorFee: number
  /**
   * 0 without after-sales, 1 while they are under way, 2 when they are over and 3 when they were
   * refused.
   */
  isSales: number
  /** Since when after-sales are under way, and the step that waits for their end. */
  sales?: { since: number; next: WorkOrder['next'] }
  rated: boolean
  supplements: Supplement[]
  dynamics: Dynamic[]
  /**
   * The worker's plan, with its price in yuan. `refused` holds the user's reason, and `isPaid`
   * makes the price count in the mall's order.
   */
  programme?: { id: string; amount: number; refused?: string; isPaid?: true }
  offers: { id: string; price: number; memo: string; worker: HomeWorker }[]
  /** Yuan: what the hired one wants, where workers name their prices. */
  agreed?: number
  offersUntil?: number
}

/** 0 is an order that was given up. */
const texts: Record<number, string> = {
  0: '已取消',
  11: '待提交',
  12: '待付款',
  31: '待接单',
  32: '待提交方案',
  33: '待确认需求',
  34: '待确认方案',
  35: '等待报价',
  36: '待选择师傅',
  37: '待支付报价',
  38: '方案报价中',
  51: '待服务',
  52: '服务中',
  71: '待验收',
  72: '平台复核中',
  73: '已结算',
  300: '暂无师傅接单',
  301: '待平台派单',
}
export const processStatuses = Object.entries(texts).map(([status, status_txt]) => ({
  status: Number(status),
  status_txt,
}))

/** The phase that lists are filtered by; some steps stand in none. */
const phaseOf = ({ status }: WorkOrder) =>
  status < 11 || status === 38 || status >= 300 ? 0 : status < 31 ? 1 : status < 51 ? 2 : status < 71 ? 3 : 4

/**
 * In fen and before the discount. Extras count once for a line, whatever its quantity: two of a
 * service at 100 yuan with one extra at 30 make 23,000 fen. `agreed` adds the price of the hired
 * worker, and counts as 0 until there is one.
 */
const priceOf = ({ lines, agreed = 0 }: Pick<WorkOrder, 'lines' | 'agreed'>) =>
  fen(agreed) +
  lines.reduce(
    (sum, { service, quantity, extras }) =>
      sum + fen(service.price) * quantity + extras.reduce((all, { price }) => all + fen(price), 0),
    0,
  )
/** For a visit that no job follows. */
const doorFeeOf = ([line]: Line[]) => Number(line?.service.workModel.doorFee) || 0

/**
 * The orders stay undefined until `ordersNow` first needs them, because making the history takes
 * the context for its ids, payments and mall orders. The count works without them.
 */
const desk = part(() => ({ orders: undefined as WorkOrder[] | undefined, count: 100 }))
/**
 * The first id is number 60,101. The seeded orders take theirs from 59,000 and 59,500 on, so the
 * series stay apart.
 */
const next = (c: Context) => id('other', 60_000 + ++desk(c).count)

/**
 * Without `then` the next step is cleared, so giving up an order or stopping for the user's answer
 * also cancels what was due. The waiting time counts from the moment of the call.
 */
const go = (order: WorkOrder, status: number, then?: [ms: number, status: number]) =>
  Object.assign(order, { status, next: then && { at: Date.now() + then[0], status: then[1] } })

const parts = [{ name: '滤网' }, { name: '密封圈' }]
const note = (c: Context, at: number, comment: string, more: Partial<Dynamic> = {}): Dynamic => ({
  id: next(c),
  addTime: timeText(at),
  imgUrl: '',
  videoUrl: '',
  goodsList: [],
  audioUrl: '',
  audioDuration: 0,
  comment,
  describe: '',
  address: '广东省广州市越秀区建设六马路 33 号',
  ...more,
})

/** What several workers want for the job. */
const offersFor = (c: Context) =>
  [
    { worker: workers[7]!, price: 280, memo: '含砂纸、补土和两遍清漆，做完当天可以坐' },
    { worker: workers[2]!, price: 320, memo: '换布面另算，旧布带走' },
    { worker: workers[12]!, price: 265, memo: '' },
  ].map((offer) => ({ ...offer, id: next(c) }))

/** The mall keeps an order of its own for all that is paid, a plan too, and takes the money back by it. */
function noteInMall(c: Context, order: WorkOrder) {
  const [{ service }] = order.lines as [Line]
  // A plan adds to the amount only after it is paid, so the payment has to set `isPaid` before it
  // calls this function.
  const plan = order.programme?.isPaid ? fen(order.programme.amount) : 0
  const amount = yuan(priceOf(order) + plan - fen(order.discount))
  // The first payment opens an order in the mall. A later one, such as for a plan, finds it by
  // `thirdOrderId` and raises its amount, so that a single order covers the whole sum.
  const purchase =
    (order.thirdOrderId && shop.purchaseBy(c, order.user, order.thirdOrderId)) ||
    shop.openCounter(c, order.user, '', amount, '')
  const { placedAt: createdAt, paidAt, way: paymentType } = order
  const amounts = { ...purchase.amounts, salesPrice: amount, paymentPrice: amount }
  Object.assign(purchase, { deliveryWay: '2', createdAt, paidAt, paymentType, amounts })
  shop.noteService(c, purchase, {
    id: service.id,
    shopId: service.shopId,
    name: service.goodsName,
    picUrl: service.images.split(',')[0]!,
  })
  order.thirdOrderId = purchase.id
}

function begin(c: Context, order: WorkOrder) {
  noteInMall(c, order)
  const [{ service }] = order.lines as [Line]
  // The service's flow decides what follows payment. With 35 in it, offers are gathered and shown
  // 20 seconds later; with 34, a worker draws up a plan; otherwise somebody takes the order and it
  // goes on to 51.
  const flow = service.workModel.flowPath
  if (flow.includes(35)) {
    order.offersUntil = Date.now() + hour
    go(order, 35, [pace.accept, 36])
  } else if (flow.includes(34)) go(order, 32, [pace.accept, 34])
  else go(order, 31, [pace.accept, 51])
  // A worker chosen at submission needs no waiting for somebody to accept, so the order skips 31.
  if (order.worker && order.status === 31) go(order, 51, [pace.work, 52])
}

/** Has the cashier take what an order still costs: the order itself, and whatever its worker asks for. */
function awaitMoney(c: Context, order: WorkOrder) {
  // Payments are registered for what the order holds at this moment, so this has to be called
  // again once offers or a plan have been added.
  const { user, remark: message } = order
  if (order.status === 12)
    awaitPayment(c, user, {
      no: order.orderSn,
      amount: yuan(priceOf(order) - fen(order.discount)),
      message,
      // The same limit as in `ordersNow`, so an order stops taking money at the moment when it is
      // due to be given up. The seeded one was placed 6 minutes ago and has 24 left.
      isOpen: () => order.status === 12 && Date.now() < order.placedAt + pace.toPay,
      paid: (way) => {
        Object.assign(order, { paidAt: Date.now(), way })
        begin(c, order)
      },
    })
  for (const supplement of order.supplements)
    awaitPayment(c, user, {
      no: supplement.id,
      amount: supplement.workAmount,
      isOpen: () => supplement.status === 0,
      paid: () => (supplement.status = 1),
    })
  const { programme } = order
  if (programme)
    awaitPayment(c, user, {
      no: programme.id,
      amount: programme.amount,
      // Registered when the plan arrives, but open only after the user has agreed to it and the
      // order stands at 37.
      isOpen: () => order.status === 37,
      paid: (way) => {
        // Comes before `noteInMall`, which would otherwise leave the plan's price out.
        programme.isPaid = true
        Object.assign(order, { paidAt: Date.now(), way })
        noteInMall(c, order)
        go(order, 51, [pace.work, 52])
      },
    })
  for (const offer of order.offers)
    awaitPayment(c, user, {
      no: offer.id,
      amount: offer.price,
      // Paying for one offer moves the order to 51, which closes the others.
      isOpen: () => order.status === 36,
      paid: (way) => {
        // Hires the worker by paying. `agreed` has to be set before the mall is told, as `priceOf`
        // reads it from the order.
        Object.assign(order, { worker: offer.worker, agreed: offer.price, paidAt: Date.now(), way })
        noteInMall(c, order)
        go(order, 51, [pace.work, 52])
      },
    })
}

/** One order of the demo user in each state: its service by name, and how many hours ago it was placed. */
const seeds: [status: number, service: string, hoursAgo: number, more?: Partial<WorkOrder>][] = [
  [12, '空调深度清洗', 0.1],
  [51, '油烟机拆洗', 20],
  [36, '旧家具翻新', 5],
  [36, '旧家具翻新', 4, { doorFee: 0 }],
  [34, '阳台改造', 30],
  [71, '全屋日常保洁', 50],
  [31, '家具拼装', 2],
  [52, '灯具安装', 26],
  [37, '阳台改造', 60],
  [35, '旧家具翻新', 1],
  [72, '窗帘拆洗', 90],
  [32, '阳台改造', 8],
  [33, '阳台改造', 12],
  [38, '阳台改造', 40],
  [73, '绿植养护上门', 200],
  [73, '用电安全检查', 400, { rated: true }],
  [51, '空调深度清洗', 44, { isSales: 1 }],
  [73, '油烟机拆洗', 700, { isSales: 2, rated: true }],
  [52, '家具拼装', 70, { isSales: 3 }],
  [300, '灯具安装', 15],
  [301, '家具拼装', 16],
  [11, '窗帘拆洗', 18],
  [0, '绿植养护上门', 320],
]

function history(c: Context): WorkOrder[] {
  const user = newUser('13800138000')
  const now = Date.now()
  return seeds.map(([status, name, hoursAgo, more], at) => {
    const service = homeServices.find(({ goodsName }) => goodsName === name)!
    const placedAt = now - hoursAgo * hour
    // Orders that gather offers are left without a payment here, since their money comes with the
    // chosen offer.
    const isPaid = status > 12 && !(status === 35 || status === 36)
    // The upper limit keeps out 300 and 301, for which no worker has come.
    const hasBegun = status >= 52 && status < 300
    /** When the worker came, or is to come. */
    const visitAt = hasBegun ? Math.min(placedAt + day, now - 2 * hour) : placedAt + 1.5 * day
    // `more` is spread last, so a seed can replace a default: the second order with offers sets
    // `doorFee` to 0, and `DoorFeePay` then refuses it.
    const order: WorkOrder = {
      id: id('other', 59_000 + at),
      orderNo: `GD2027010100${String(at + 1).padStart(4, '0')}`,
      orderSn: id('other', 59_500 + at),
      user,
      lines: [{ service, quantity: 1, extras: service.addedGoods.map(({ addedGoods }) => addedGoods[0]!) }],
      status,
      placedAt,
      paidAt: isPaid ? placedAt + minute : undefined,
      way: isPaid ? (at % 2 ? '1' : '3') : undefined,
      visit: [
        timeText(visitAt).slice(0, 10),
        `${hasBegun ? timeText(visitAt).slice(11, 13) : 10 + (at % 8)}:00:00`,
      ],
      discount: 0,
      remark: '',
      worker: (status >= 33 && status <= 34) || (status >= 37 && status < 300) ? workers[at % 6] : undefined,
      thirdOrderId: '',
      doorFee: doorFeeOf([{ service, quantity: 1, extras: [] }]),
      isSales: 0,
      rated: false,
      supplements: [],
      dynamics: [],
      offers: status === 36 ? offersFor(c) : [],
      offersUntil: status === 35 || status === 36 ? now + hour : undefined,
      programme: [33, 34, 37, 38].includes(status) ? { id: next(c), amount: 2680 } : undefined,
      ...more,
    }
    // One request in each state: to be paid, paid and refused.
    if (status === 51 || status === 52)
      order.supplements = [
        { id: next(c), workAmount: 45, remark: '叶轮老化，换一只新的', status: 0 },
        { id: next(c), workAmount: 20, remark: '', status: 1 },
        { id: next(c), workAmount: 60, remark: '加装止逆阀', status: -1 },
      ]
    if (status === 51) order.dynamics = [note(c, placedAt + hour, '时间约好了，会带齐工具过来。')]
    if (hasBegun)
      order.dynamics = [
        note(c, visitAt, '到了，先铺好垫布。', {
          imgUrl: [picture('basket', 'sage'), picture('towel', 'blush')].join(','),
        }),
        note(c, visitAt + hour, '', {
          describe: '拆下来泡洗，顺便换了两个小件。',
          goodsList: parts,
          audioUrl: '/sandbox/sound/work.wav',
          audioDuration: 12,
        }),
      ]
    // What can be paid back.
    if ([31, 32, 51, 300, 301].includes(status)) noteInMall(c, order)
    // Has to follow the supplements and offers above, since it registers payments for those it
    // finds.
    awaitMoney(c, order)
    return order
  })
}

/** What the mall has decided about a refund; an appeal is heard within the time of a review. */
function endSales(c: Context, order: WorkOrder, { since, next }: NonNullable<WorkOrder['sales']>) {
  // `next` is here the step that was put by, not the function that makes ids. An order without a
  // request in the mall is under appeal, which ends after ten minutes.
  const asked = shop.afterSalesOf(c, order.user).find(({ orderId }) => orderId === order.thirdOrderId)
  const isRefused = asked && [12, 212].includes(asked.status)
  const isDone = asked ? [11, 211].includes(asked.status) : Date.now() >= since + pace.review
  if (!isRefused && !isDone) return
  // Puts back the step that after-sales had held up. If its time has passed meanwhile, the loop in
  // `ordersNow` does it straight away; after a refund, `go` below clears it again.
  Object.assign(order, { isSales: isRefused ? 3 : 2, sales: undefined, next })
  // Nobody comes for what has been paid back.
  if (asked && isDone) go(order, 0)
}

/** Everything by now: time passes, and money arrives. */
function ordersNow(c: Context): WorkOrder[] {
  // Made once and kept. This comes before the payments are received, because making the orders is
  // what registers the functions that take them.
  const orders = (desk(c).orders ??= history(c))
  // Comes before the check for unpaid orders, so that money which has arrived counts before an
  // order is given up.
  receivePayments(c)
  const now = Date.now()
  for (const order of orders) {
    if (order.status === 12 && now >= order.placedAt + pace.toPay) go(order, 0)
    if (order.sales) endSales(c, order, order.sales)
    // `go` sets the following step from the present, so a long absence does not run through all
    // steps at once: an order whose visit was due hours ago goes to 52 now and to 71 a minute
    // later.
    while (order.next && now >= order.next.at) {
      const { status } = order.next
      order.next = undefined
      // At 36 the user has yet to choose among the offers, so nobody is assigned. At other steps
      // the first worker takes an order that has none.
      order.worker ??= status === 36 ? undefined : workers[0]
      if (status === 36) order.offers = offersFor(c)
      // A fresh plan with a new id each time, so after a refusal the old one and its reason are
      // replaced.
      if (status === 34) order.programme = { id: next(c), amount: 2680 }
      // 51 leads to 52 and 52 to 71, a minute apart, and 72 to 73 after ten. Other steps get no
      // successor and wait for the user.
      go(
        order,
        status,
        status === 51
          ? [pace.work, 52]
          : status === 52
            ? [pace.work, 71]
            : status === 72
              ? [pace.review, 73]
              : undefined,
      )
      // Offers and plans made just above can be paid for only once they are registered here.
      awaitMoney(c, order)
    }
  }
  return orders
}
export const workOrdersOf = (c: Context, user: User) =>
  ordersNow(c).filter((order) => order.user.id === user.id)

/** By its id or its number. */
export const workOrderBy = (c: Context, user: User, key: string | undefined) =>
  found(
    workOrdersOf(c, user).find(({ id, orderNo }) => key && (id === key || orderNo === key)),
    '工单不存在',
  )

/**
 * Without a phase the list is returned whole. Phase "0" is a filter like the others and picks the
 * steps that stand in no phase.
 */
export const ofPhase = (orders: WorkOrder[], phase: string | undefined) =>
  phase ? orders.filter((order) => String(phaseOf(order)) === phase) : orders

/**
 * Some values go out under two names, such as `userId` and `user_id`; both have to stay the same.
 */
const workerRecord = (worker: HomeWorker) => ({
  id: worker.id,
  userId: worker.userId,
  user_id: worker.userId,
  name: worker.name,
  picUrl: worker.picUrl,
  levelName: worker.levelName,
  score: worker.score,
  totalOrderCount: worker.served,
  serviceCount: worker.served,
})
const paths = {
  order: '/api/workOrder/payCallback',
  fee: '/api/workOrder/feeCallback',
  programme: '/workorder/api/workOrder/programmeCallback',
}

/** `WorkOrderRecord`, as lists have it. */
export function workOrderRecord(order: WorkOrder) {
  const { worker, programme } = order
  const price = yuan(priceOf(order))
  // What is to be paid, after the discount, while `price` is the sum before it. A paid plan is in
  // neither, as it has an amount of its own.
  const total = yuan(priceOf(order) - fen(order.discount))
  // Amounts and times that there are none of go out as empty text. `endOfferTime` is in seconds
  // and stops at 0: with 90,400 milliseconds left it says 90.
  return {
    id: order.id,
    orderNo: order.orderNo,
    status: String(order.status),
    statusText: texts[order.status],
    orderTypeName: order.lines[0]!.service.workModel.name,
    goods: order.lines.map(({ service, quantity, extras }) => ({
      goodsName: service.goodsName,
      quantity,
      salesPrice: service.price || order.agreed || 0,
      picUrl: service.images.split(',')[0],
      addedGoods: extras,
    })),
    appointmentDate: order.visit[0],
    appointmentTime: order.visit[1],
    createTime: timeText(order.placedAt),
    paymentTime: order.paidAt ? timeText(order.paidAt) : '',
    paymentType: order.way ? Number(order.way) : null,
    salesPrice: price,
    platformDiscountAmount: order.discount || '',
    totalAmount: total,
    paymentPrice: total,
    workerName: worker?.name ?? '',
    workerPhoneMob: worker ? '138****6021' : '',
    workerUserId: worker?.userId ?? '',
    onlineComm: worker ? 1 : 0,
    orderProgramme: programme && {
      id: programme.id,
      amount: programme.amount,
      Callback: paths.programme,
    },
    endOfferTime: order.offersUntil ? Math.max(0, Math.round((order.offersUntil - Date.now()) / 1000)) : 0,
    doorFee: order.doorFee || '',
    increaseType: order.supplements.some(({ status }) => status === 0) ? 1 : 0,
    isSales: order.isSales,
    appraisesStatus: order.rated ? 1 : 0,
    thirdOutTradeNo: order.orderSn,
    thirdOrderId: order.thirdOrderId,
  }
}

/** The same with all that one order knows. */
export const wholeWorkOrder = (order: WorkOrder) => ({
  ...workOrderRecord(order),
  worker: order.worker ? workerRecord(order.worker) : { name: '' },
  offer: order.offers.map(({ id, price, memo, worker }) => ({
    id,
    price,
    memo,
    serviceScore: worker.score,
    serviceCount: worker.served,
    callback: paths.fee,
    workerUser: workerRecord(worker),
  })),
})

/**
 * Hands out the order's own list, so a refused or paid request shows with its new status.
 */
export const supplementsOf = (order: WorkOrder) => ({
  workOrderSup: order.supplements,
  callback: paths.fee,
  workerUser: { serviceCount: order.worker?.served ?? 0 },
})

/**
 * The id and price are the order's; the text and drawing are the same for all plans. Without a
 * plan the list is empty.
 */
export const programmesOf = ({ programme }: WorkOrder) =>
  programme
    ? [
        {
          id: programme.id,
          amount: programme.amount,
          comment: '防腐木地台加一面种植墙，洗衣机移到左侧，留出一张小桌的位置。',
          title: '阳台改造方案.jpg',
          wordUrl: `${picture('plant', 'sage', { w: 900, h: 1200 })}#.jpg`,
        },
      ]
    : []

/** `WorkCheckInfo` */
export const checkOf = (order: WorkOrder) =>
  order.status >= 71 && order.status < 300
    ? {
        dispatch: {
          memo: '旧件已经带走，建议半年后再清一次。',
          goodsList: parts.map((one) => ({ ...one, quantity: 1 })),
          completeTime: timeText(order.placedAt + 1.6 * day),
          describe: '按约定的内容做完，试过没有问题。',
          imgUrl: [picture('basket', 'sage'), picture('towel', 'mist')],
        },
      }
    : null

interface Command {
  cmd?: string
  id?: string
  supId?: string
  remark?: string
  checkStatus?: number | string
  score?: number
}

/**
 * Commands call this before they change something, so an order that has moved on since the user
 * last saw it is left as it is.
 */
const open = (order: WorkOrder, ...statuses: number[]) => {
  if (!statuses.includes(order.status)) throw new Refusal('工单状态已变化，请刷新')
}

/** What changes an order. */
export const commands: Record<string, (c: Context, user: User, order: WorkOrder, asked: Command) => unknown> =
  {
    CancelWork: (c, user, order) => {
      open(order, 12, 35, 36, 300, 301)
      // A mall order exists once something has been paid and noted, so this tells whether there is
      // money to give back. An order still at 12 has none and is just closed.
      if (order.thirdOrderId) {
        const paid = shop.orderBy(c, user, order.thirdOrderId)
        shop.refundWhole(c, user, paid.order, { remark: '取消工单' })
      }
      go(order, 0)
    },
    SupRefuse: (_c, _user, order, { supId, remark }) => {
      if (!remark) throw new Refusal('请输入拒绝补款原因')
      const supplement = found(
        order.supplements.find((one) => one.id === supId && one.status === 0),
        '补款申请已处理',
      )
      // Also closes the payment for it, which is open while the status is 0.
      supplement.status = -1
    },
    BuyerCheck: (_c, _user, order, { checkStatus }) => {
      open(order, 71)
      // The answer may come as a number or a text. 1 accepts the work, and the order is settled
      // after ten minutes; another answer sends the worker back, and the work is up for acceptance
      // again a minute later.
      if (Number(checkStatus) === 1) go(order, 72, [pace.review, 73])
      else go(order, 52, [pace.work, 71])
    },
    UserComment: (_c, _user, order) => {
      open(order, 71, 72, 73)
      if (order.rated) throw new Refusal('您已经评价过了')
      order.rated = true
    },
    DoorFeePay: (c, user, order) => {
      open(order, 36)
      if (!order.doorFee) throw new Refusal('该工单没有上门费')
      // The door fee ends the order: the user takes none of the offers, and paying closes it at 0.
      // The payment is open as long as the order stands at 36.
      const fee = { id: next(c), price: order.doorFee, callback: paths.fee }
      awaitPayment(c, user, {
        no: fee.id,
        amount: fee.price,
        isOpen: () => order.status === 36,
        paid: () => go(order, 0),
      })
      return fee
    },
  }

/** The user's word on a worker's plan. */
export function answerProgramme(order: WorkOrder, status: string, remarks = '', amount?: number | string) {
  // A plan can be answered only while it waits at 34. "-1" refuses it and needs a reason; another
  // status accepts it.
  open(order, 34)
  const programme = found(order.programme, '方案不存在')
  if (status === '-1') {
    if (!remarks) throw new Refusal('请输入拒绝方案原因')
    programme.refused = remarks
    // The worker draws up another plan, which arrives after 20 seconds.
    go(order, 32, [pace.accept, 34])
  } else {
    // Compared in fen, since the amount may arrive as a text. It makes sure that the user agrees
    // to the price that will be charged.
    if (fen(amount) !== fen(programme.amount)) throw new Refusal('方案价格已变化，请刷新')
    // Opens the payment that was registered when the plan came; nothing goes on until it is paid.
    go(order, 37)
  }
}

/** `WorkOrderSubmitRequest`, as far as it is read. */
export interface WorkOrderRequest {
  appointmentDate: string
  appointmentTime: string
  goodsList?: { goodsId: string; quantity: number | string; addedGoods?: Extra[] | null }[]
  fromId?: string
  addressId?: string
  remark?: string
  platformCouponId?: string
  platformDiscountAmount?: number | string
  payAmount: number | string
  workerId?: string
}

const lineOf = ({
  goodsId,
  quantity,
  addedGoods,
}: NonNullable<WorkOrderRequest['goodsList']>[number]): Line => {
  const service = found(
    homeServices.find(({ id }) => id === goodsId),
    '服务已下架',
  )
  const groups = service.addedGoods
  const extras = addedGoods ?? []
  // One extra is needed from each group, in the order of the groups, and its name and price must
  // both match. With two groups, an extra of the second sent in first place is refused. A service
  // without groups passes with no extras.
  const isWhole =
    extras.length === groups.length &&
    groups.every((group, at) =>
      group.addedGoods.some(
        ({ name, price }) => name === extras[at]!.name && price === Number(extras[at]!.price),
      ),
    )
  if (!isWhole) throw new Refusal('请重新选择服务选项')
  // A quantity that is 0 or cannot be read as a number counts as 1.
  return { service, quantity: Number(quantity) || 1, extras }
}

/** What a coupon takes off, and the function that uses it up. */
function discountOf(c: Context, user: User, price: number, couponId?: string) {
  if (!couponId) return { discount: 0, use: () => {} }
  const coupon = coupons.find((one) => one.id === couponId)
  // The user has to hold the coupon itself, still unused, which is status "0".
  const own = couponsOf(c, user).find((one) => one.couponId === couponId && one.status === '0')
  if (!coupon || !own || price < fen(coupon.premiseAmount)) throw new Refusal('优惠券不可用')
  // Type "1" takes off a fixed sum, but no more than the price. Otherwise `discount` says how many
  // tenths are still to be paid: 8.5 on 20,000 fen leaves 17,000 and takes off 3,000.
  const discount =
    coupon.type === '1'
      ? Math.min(price, fen(own.reduceAmount))
      : price - Math.round((price * Number(coupon.discount)) / 10)
  // Using it up is left to the caller, who still has to compare the price.
  return { discount, use: () => void (own.status = '1') }
}

/**
 * `placed` is spread last and so replaces the defaults. The order starts at 12, with half an hour
 * to pay.
 */
function enter(c: Context, user: User, placed: Partial<WorkOrder> & Pick<WorkOrder, 'lines' | 'visit'>) {
  const { count } = desk(c)
  const order: WorkOrder = {
    id: next(c),
    orderNo: `GD${Date.now()}${count}`,
    orderSn: next(c),
    user,
    status: 12,
    placedAt: Date.now(),
    discount: 0,
    remark: '',
    thirdOrderId: '',
    doorFee: doorFeeOf(placed.lines),
    isSales: 0,
    rated: false,
    supplements: [],
    dynamics: [],
    offers: [],
    ...placed,
  }
  // Going through `ordersNow` makes the history first if it is not there yet. The newest order
  // stands in front.
  ordersNow(c).unshift(order)
  awaitMoney(c, order)
  return order
}

export function submitWorkOrder(c: Context, user: User, asked: WorkOrderRequest) {
  const lines = (asked.goodsList ?? []).map(lineOf)
  if (!lines.length) throw new Refusal('请选择服务')
  found(
    addressesOf(c, user).find((one) => one.id === asked.addressId),
    '请选择上门地址',
  )
  // A form is required if at least one service has one, and turned down if none does.
  if (lines.some(({ service }) => service.formId) && !asked.fromId) throw new Refusal('请先填写服务需求')
  if (lines.every(({ service }) => !service.formId) && asked.fromId) throw new Refusal('该服务不需要表单')
  // A date and time without a zone are read as local time, which `time.ts` sets to Shanghai. A
  // date that cannot be read gives NaN, and the negated check below refuses that too.
  const visit = new Date(`${asked.appointmentDate}T${asked.appointmentTime}`).getTime()
  // The user has proposed it some minutes ago.
  if (!(visit > Date.now() + hour - 15 * minute)) throw new Refusal('预约时间要在1h后')
  const price = priceOf({ lines })
  const { discount, use } = discountOf(c, user, price, asked.platformCouponId)
  // The client sends the amounts it has shown, and both must agree with those reckoned here, in
  // fen. For 298 yuan with 20 off, these are 20 and 278.
  if (fen(asked.platformDiscountAmount) !== discount || fen(asked.payAmount) !== price - discount)
    throw new Refusal('服务价格已变化，请刷新')
  // Only now, with all checks passed, is the coupon spent; a request refused above leaves it
  // usable.
  use()
  const order = enter(c, user, {
    lines,
    visit: [asked.appointmentDate, asked.appointmentTime],
    discount: yuan(discount),
    remark: asked.remark ?? '',
    worker: workers.find((one) => one.id === asked.workerId),
  })
  return {
    ...workOrderRecord(order),
    goodsName: lines.map(({ service }) => service.goodsName).join('、'),
    orderSn: order.orderSn,
    callback: paths.order,
  }
}

/** The deposit for a service whose form stands on its page. */
export function orderDeposit(c: Context, user: User, goodsId: string, quantity: number) {
  const service = found(
    homeServices.find(({ id }) => id === goodsId),
    '服务已下架',
  )
  // No time is asked for here, so the visit is set for nine o'clock on the day after.
  const visit = timeText(Date.now() + day)
  const order = enter(c, user, {
    lines: [{ service, quantity, extras: [] }],
    visit: [visit.slice(0, 10), '09:00:00'],
  })
  return { orderInfo: { order_no: order.orderNo }, orderSn: order.orderSn }
}

/** The mall's after-sales, and appeals, keep an order from going on. */
export const askForAfterSales = (order: WorkOrder) =>
  Object.assign(order, { isSales: 1, sales: { since: Date.now(), next: order.next }, next: undefined })

/**
 * Orders that were not paid have an empty `thirdOrderId`. Without the first test, an empty key
 * would find one of them.
 */
export const byMallOrder = (c: Context, user: User, thirdOrderId: string) =>
  workOrdersOf(c, user).find((one) => thirdOrderId && one.thirdOrderId === thirdOrderId)

/**
 * Counts phases 1 to 3; finished orders and those in no phase are left out.
 */
export const phaseCounts = (orders: WorkOrder[]) =>
  Object.fromEntries([1, 2, 3].map((phase) => [phase, ofPhase(orders, String(phase)).length]))
