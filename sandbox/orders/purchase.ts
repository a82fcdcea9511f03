import { id } from '../tenant/ids.ts'
import type { Address } from '../tenant/users.ts'
import { timeText } from '../tenant/time.ts'
import type { Line } from './basket.ts'
import type { Delivery } from './deliveries.ts'
import { fen, shares, sum, yuan } from './money.ts'
import type { Price } from './pricing.ts'

/** "0" to be paid, "1" to be sent, "2" on its way, "3" done, "5" given up, "6" refunded, "9" under review, "11" to be served, "13" waits for its group. */
export type Status = '0' | '1' | '2' | '3' | '5' | '6' | '9' | '11' | '13'

/** A line of an order, as it is sent. */
export interface Item {
  id: string
  orderId: string
  shopId: string
  spuId: string
  skuId: string
  spuName: string
  specInfo: string
  picUrl: string
  subSpecInfo: unknown
  salesPrice: number
  quantity: number
  /** For all pieces, without freight. */
  paymentPrice: number
  paymentPoints: number
  refundNum: number
  /** Of its after-sales. */
  status: string
  statusDesc: string | null
  isReserve: boolean
  isRefund: '0' | '1'
  createTime: string
}

export interface Parcel {
  id: string
  company: string
  no: string
  itemIds: string[]
  sentAt: number
}

/** What one shop sends. All amounts in yuan. */
export interface Order {
  id: string
  /** Set when several shops take part: the purchase is paid, given up and deleted as a whole. */
  parentId: string | null
  orderNo: string
  shopId: string
  orderType: string
  status: Status
  /** Since when, and when it goes on by itself. */
  since: number
  next: number
  items: Item[]
  parcels: Parcel[]
  receivedAt: number | null
  appraisesStatus: '0' | '1'
  thirdPlatformFrom: number
  /** The appointment that the service is booked by. */
  subscribeNo: string | null
  /** Perishable goods don't go back. */
  isFresh: boolean
  deleted: boolean
  amounts: Amounts
}

const amountNames = [
  'salesPrice',
  'freightPrice',
  'paymentPrice',
  'paymentPoints',
  'paymentCouponPrice',
  'shopFullDecrement',
  'platformDiscountAmount',
  'platformFullDecrement',
  'paymentPointsPrice',
  'goldDeductAmount',
  'sliverDeductAmount',
  'copperDeductAmount',
  'goldDeductNum',
  'sliverDeductNum',
  'copperDeductNum',
] as const
export type Amounts = Record<(typeof amountNames)[number], number>

const addAmounts = (all: Amounts[]) =>
  Object.fromEntries(
    amountNames.map((name) => [name, yuan(sum(all.map((one) => fen(one[name]))))]),
  ) as Amounts

/** What is paid at once. */
export interface Purchase {
  id: string
  orderNo: string
  userId: string
  name: string
  orders: Order[]
  amounts: Amounts
  createdAt: number
  payBy: number
  paidAt: number | null
  paymentType: string | null
  voucher: string | null
  deliveryWay: string
  address: (Address & { recordId: string }) | null
  buyersPhone: string
  pointId: string | null
  /** The enterprise that it was ordered for. */
  firmId: string | null
  userMessage: string
  /** "1" bargain, "2" group buy, "3" seckill, "4" points. */
  orderMarketType: string | null
  group: { grouponId: string; groupId: string } | null
  /** Of a package: when its portions are brought. */
  deliveries: Delivery[]
  /** The buyer's bargain. */
  bargainUserId: string | null
  /** Given back when the purchase comes to nothing. */
  spent: { coupons: string[]; point: number; labour: { gold: number; sliver: number; copper: number } }
  /** Takes a use from the card that pays for a service, or gives it back. */
  card: ((uses: 1 | -1) => void) | null
  /** What the page has noted on the order for itself. */
  ext1: string | null
}

export interface Details {
  userId: string
  /** Counts the purchases of the world. */
  number: number
  at: number
  payBy: number
  deliveryWay: string
  address?: Address | null
  buyersPhone?: string
  pointId?: string
  firmId?: string | null
  userMessage?: string
  orderMarketType?: string | null
  group?: Purchase['group']
  deliveries?: Delivery[]
  bargainUserId?: string | null
  subSpecInfo?: unknown
  card?: Purchase['card']
  ext1?: string
}

/** Services, cards and vouchers are orders of their own kind; so are things of the outside procurement platform. */
const kindOf = ({ spu }: Line) => [spu.shopId, spu.goodsType, spu.fromSource].join()

/** The perishable: flowers and food, of the last two shops. */
const isFresh = ({ spu }: Line) => ['5', '6'].includes(spu.shopId.slice(-1))

const specOf = ({ sku }: Line) => sku.specs.map(({ specValueName }) => specValueName).join(';')

export function purchaseOf(lines: Line[], price: Price, details: Details): Purchase {
  const { number, at } = details
  const kinds = [...new Set(lines.map(kindOf))]
  const { id: purchaseId, orderNo: purchaseNo } = numbersOf(details)

  // Freight coupons belong to a shop or to all; each order has its part of them.
  const freights = price.skuItems.map(({ freightPrice }) => fen(freightPrice))
  const byShop = price.skuItems.map(({ shopId }) => shopId)
  const shopOff = freights.map(() => 0)
  for (const [shopId, { totalShopFreightDiscountAmount }] of Object.entries(price.totalDeductAmountMap))
    shares(
      fen(totalShopFreightDiscountAmount),
      freights.map((freight, n) => (byShop[n] === shopId ? freight : 0)),
    ).forEach((part, n) => (shopOff[n]! += part))
  const platformOff = shares(
    fen(price.platformFreightDiscountAmount),
    freights.map((freight, n) => freight - shopOff[n]!),
  )

  const orders = kinds.map((kind, place): Order => {
    const own = lines.flatMap((line, n) =>
      kindOf(line) === kind ? [{ line, n, priced: price.skuItems[n]! }] : [],
    )
    const { spu } = own[0]!.line
    const orderId = kinds.length > 1 ? id('order', number * 100 + place + 1) : purchaseId
    const all = (amount: (one: (typeof own)[number]) => number) => yuan(sum(own.map(amount)))
    return {
      id: orderId,
      parentId: kinds.length > 1 ? purchaseId : null,
      orderNo: kinds.length > 1 ? `${purchaseNo}-${place + 1}` : purchaseNo,
      shopId: spu.shopId,
      orderType: String(spu.goodsType),
      status: '0',
      since: at,
      next: details.payBy,
      items: own.map(({ line, n, priced }) => ({
        id: id('orderItem', number * 100 + n),
        orderId,
        shopId: spu.shopId,
        spuId: line.spu.id,
        skuId: line.sku.id,
        spuName: line.spu.name,
        specInfo: specOf(line),
        picUrl: line.sku.picUrl,
        subSpecInfo: details.subSpecInfo ?? null,
        // Goods for points tell what they cost without.
        salesPrice: line.points ? line.sku.salesPrice : priced.salePrice,
        quantity: line.num,
        paymentPrice: priced.payAmount,
        paymentPoints: priced.paymentPoints,
        refundNum: 0,
        status: '0',
        statusDesc: null,
        isReserve: line.spu.serviceExp?.isReserve === 1,
        isRefund: '0',
        createTime: timeText(at),
      })),
      parcels: [],
      receivedAt: null,
      appraisesStatus: '0',
      thirdPlatformFrom: spu.fromSource,
      subscribeNo: null,
      isFresh: own.every(({ line }) => isFresh(line)),
      deleted: false,
      amounts: {
        salesPrice: all(({ line }) => line.price * line.num),
        freightPrice: all(({ n }) => freights[n]!),
        paymentPrice: all(
          ({ priced, n }) => fen(priced.payAmount) + freights[n]! - shopOff[n]! - platformOff[n]!,
        ),
        paymentPoints: sum(own.map(({ line }) => line.points * line.num)),
        paymentCouponPrice: all(({ priced, n }) => fen(priced.shopDiscountAmount) + shopOff[n]!),
        // Whatever else the shop takes off.
        shopFullDecrement: all(
          ({ line, priced }) =>
            line.price * line.num -
            fen(priced.payAmount) -
            fen(priced.shopDiscountAmount) -
            fen(priced.platformDiscountAmount) -
            Math.round(priced.platformFullDecrement * line.num * 100) -
            fen(priced.paymentPointPrice) -
            fen(priced.goldDeductAmount) -
            fen(priced.sliverDeductAmount) -
            fen(priced.copperDeductAmount),
        ),
        platformDiscountAmount: all(({ priced, n }) => fen(priced.platformDiscountAmount) + platformOff[n]!),
        platformFullDecrement: all(({ line, priced }) =>
          Math.round(priced.platformFullDecrement * line.num * 100),
        ),
        paymentPointsPrice: all(({ priced }) => fen(priced.paymentPointPrice)),
        goldDeductAmount: all(({ priced }) => fen(priced.goldDeductAmount)),
        sliverDeductAmount: all(({ priced }) => fen(priced.sliverDeductAmount)),
        copperDeductAmount: all(({ priced }) => fen(priced.copperDeductAmount)),
        goldDeductNum: sum(own.map(({ line }) => line.labour.gold)),
        sliverDeductNum: sum(own.map(({ line }) => line.labour.sliver)),
        copperDeductNum: sum(own.map(({ line }) => line.labour.copper)),
      },
    }
  })

  const [first] = lines
  return {
    ...frameOf(details),
    name: first!.spu.name + (lines.length > 1 ? ` 等 ${lines.length} 种商品` : ''),
    orders,
    amounts: addAmounts(orders.map(({ amounts }) => amounts)),
    spent: {
      coupons: [
        ...price.userShopCouponId,
        ...price.userShopFreightCouponId,
        price.userPlatformCouponId,
        price.userPlatformFreightCouponId,
      ].filter(Boolean),
      point: price.paymentPoints,
      labour: {
        gold: sum(lines.map(({ labour }) => labour.gold)),
        sliver: sum(lines.map(({ labour }) => labour.sliver)),
        copper: sum(lines.map(({ labour }) => labour.copper)),
      },
    },
  }
}

const numbersOf = ({ number, at }: Details) => ({
  id: id('order', number * 100),
  orderNo: `MM${timeText(at).replaceAll(/\D/g, '')}${String(number).padStart(4, '0')}`,
})

const frameOf = (details: Details) => ({
  ...numbersOf(details),
  userId: details.userId,
  createdAt: details.at,
  payBy: details.payBy,
  paidAt: null,
  paymentType: null,
  voucher: null,
  deliveryWay: details.deliveryWay,
  address: details.address ? { ...details.address, recordId: id('order', details.number * 100 + 99) } : null,
  buyersPhone: details.buyersPhone ?? '',
  pointId: details.pointId ?? null,
  firmId: details.firmId || null,
  userMessage: details.userMessage ?? '',
  orderMarketType: details.orderMarketType ?? null,
  group: details.group ?? null,
  deliveries: details.deliveries ?? [],
  bargainUserId: details.bargainUserId ?? null,
  card: details.card ?? null,
  ext1: details.ext1 ?? null,
})

/** An amount agreed on at a shop's counter. */
export const counterPurchase = (shopName: string, amount: number, details: Details): Purchase => ({
  ...frameOf(details),
  name: `到店付款 ${shopName}`,
  orders: [],
  amounts: { ...addAmounts([]), salesPrice: amount, paymentPrice: amount },
  spent: { coupons: [], point: 0, labour: { gold: 0, sliver: 0, copper: 0 } },
})
