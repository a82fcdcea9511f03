import { goods, type Spu } from './goods.ts'
import { id } from './ids.ts'
import { discounts, grades } from './memberships.ts'
import { timeText } from './time.ts'

const hour = 3_600_000
const day = 24 * hour
const length = 4 * hour

/** The running seckill hall, which sells the goods whose offer is a seckill, and those after it. */
const hallIds = [1, 41, 42, 43].map((n) => id('activity', n))

/** The seckill halls from the running one on; each lasts four hours. */
export function halls(now = Date.now()) {
  const first = Math.floor(now / length) * length
  return hallIds.map((hallId, at) => {
    const begin = first + at * length
    return {
      id: hallId,
      name: at ? '即将开抢' : '正在抢购',
      beginTime: timeText(begin),
      endTime: timeText(begin + length),
      state: at ? 1 : 2,
      marketHall: { id: hallId, hallTime: new Date(begin).getHours() },
    }
  })
}

/** What an activity makes of its goods: a price in yuan for the cheapest variant, and how many may be bought at once. */
interface Activity {
  id: string
  /** 0 special price, 1 newcomers, 2 seckill. */
  type: 0 | 1 | 2
  activityType: number
  name: string
  /** 1 not begun, 2 running, 3 over. */
  state: number
  beginTime: string
  endTime: string
  less: number
  limit: number
}

/** When an activity that isn't running begins and ends; the seckill halls have hours of their own. */
const periods = { 1: [1, 4], 2: [-2, 3], 3: [-6, -1] } as const

const period = (state: 1 | 2 | 3) => {
  const [begin, end] = periods[state]
  return { beginTime: timeText(Date.now() + begin * day), endTime: timeText(Date.now() + end * day) }
}

/** What the goods are sold under wherever they are shown. */
function ownActivity({ offer }: Spu): Activity | undefined {
  if (!offer || offer.kind === 'member') return
  const [running] = halls()
  const { beginTime, endTime } =
    offer.kind === 'seckill' && offer.state === 2 ? running! : period(offer.state)
  return {
    id: offer.id!,
    type: ({ special: 0, newcomers: 1, seckill: 2 } as const)[offer.kind],
    activityType: offer.activityType,
    name: offer.name,
    state: offer.state,
    beginTime,
    endTime,
    less: offer.less,
    limit: 5,
  }
}

export const newcomersId = id('activity', 3)

/** Things without an offer, which the zones have theirs for. */
const plain = goods.filter(
  ({ offer, goodsType, pointsBuyType, ...spu }) =>
    !offer &&
    goodsType === 1 &&
    !pointsBuyType &&
    spu.startSaleNum === 1 &&
    !spu.remarkGroupId &&
    !spu.extras &&
    !spu.boxId &&
    !spu.rafflePurchaseId &&
    !spu.agentUpgrade &&
    !spu.fromSource,
)
const everyThird = (from: number) => new Set(plain.filter((_, at) => at % 3 === from))
const shelves = { newcomers: everyThird(0), halls: [everyThird(0), everyThird(1), everyThird(2)] }

/** So many percent less, in whole yuan. */
const off = ({ priceDown }: Spu, part: number) => Math.floor((priceDown * part) / 100)

/** What only those find who come by the activity: its zone, a later hall, or a membership. */
function zoneActivity(spu: Spu, activityId: string): Activity | undefined {
  const hall = hallIds.indexOf(activityId)
  if (hall > 0 && shelves.halls[hall - 1]!.has(spu)) {
    const { beginTime, endTime, state } = halls()[hall]!
    const rule = { type: 2, activityType: 0, name: '限时秒杀', state, beginTime, endTime } as const
    return { id: activityId, ...rule, less: off(spu, 25), limit: 5 }
  }
  if (activityId === newcomersId && shelves.newcomers.has(spu)) {
    const rule = { type: 1, activityType: 0, name: '新人专享价', state: 2, ...period(2) } as const
    return { id: activityId, ...rule, less: off(spu, 45), limit: 2 }
  }
  const grade = grades.find(({ activeId }) => activeId === activityId)
  if (grade && discounts(grade, spu)) {
    const rule = { type: 0, activityType: 5, name: grade.name, state: 2, ...period(2) } as const
    return { id: activityId, ...rule, less: spu.offer!.less, limit: 10 }
  }
}

const yuan = (value: number) => Math.round(value * 100) / 100

/** Pieces of each variant that an activity has, and those that are gone from the start. */
function pieces({ saleNum, offer }: Spu, { state }: Activity) {
  const all = 100 + (saleNum % 5) * 20
  const share = state === 1 ? 0 : offer?.soldOut ? 1 : 0.35 + (saleNum % 50) / 100
  return { all, sold: Math.floor(all * share) }
}

/** The activity's terms for each variant; `taken` are the pieces that orders have taken since. */
function priced(spu: Spu, activity: Activity, taken: (skuId: string) => number = () => 0) {
  const { all, sold } = pieces(spu, activity)
  return spu.skus.map((sku) => {
    const activeSales = Math.min(all, sold + taken(sku.id))
    const activityPrice = yuan(sku.salesPrice - activity.less)
    return {
      skuId: sku.id,
      activityPrice,
      /** In tenths of a tenth: 85 leaves 8.5 of ten. */
      activityDiscount: Math.round((100 * activityPrice) / sku.salesPrice),
      activeSales,
      allInventory: all,
      activeInventory: Math.min(sku.stock, all - activeSales),
      purchaseLimit: activity.limit,
    }
  })
}

type Taken = Parameters<typeof priced>[2]

/**
 * The activity that a goods item is sold under, with its price for each variant. A seckill is announced before it
 * begins; other activities stay out of sight until then, except to who asks for them.
 */
export function activityOf(spu: Spu, activityId = '', taken?: Taken) {
  const own = ownActivity(spu)
  const isAnnounced = own && (own.state !== 1 || own.type === 2 || own.id === activityId)
  const activity = (own?.id !== activityId && zoneActivity(spu, activityId)) || (isAnnounced && own)
  if (!activity) return { marketBaseRule: null, marketSkus: [] }
  const { less: _, limit: __, ...marketBaseRule } = activity
  return { marketBaseRule, marketSkus: priced(spu, activity, taken) }
}

/** A goods item as an activity's list shows it. Without an activity it is the running hall's. */
export function marketRecord(spu: Spu, activityId = hallIds[0]!, taken?: Taken) {
  const own = ownActivity(spu)
  const activity = own?.id === activityId ? own : zoneActivity(spu, activityId)
  if (!activity) return
  const { description: _, spec: __, offer: ___, ...goodsSpu } = spu
  return {
    id: `${activityId.slice(-4)}${spu.id.slice(-8)}`,
    spuId: spu.id,
    activityId,
    shopId: spu.shopId,
    goodsSpu,
    skus: priced(spu, activity, taken).map((terms) => ({ id: terms.skuId, ...terms })),
  }
}

/** The special prices that run, or that are about to. */
export function specialOffers(isRunning: boolean) {
  const offered = goods.filter(
    ({ offer }) => offer?.kind === 'special' && offer.state === (isRunning ? 2 : 1),
  )
  return [...new Map(offered.map((spu) => [spu.offer!.id!, spu])).values()].map((spu) => {
    const { id: activityId, name, beginTime } = ownActivity(spu)!
    return { id: activityId, name, beginTime, first: spu }
  })
}
