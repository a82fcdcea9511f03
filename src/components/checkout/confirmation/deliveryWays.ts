import { listOf } from '@/utils/api'
import { tenantHas } from '@/app/tenants'

/** Codes come as numbers or as texts; the page holds texts. */
export const ways = { express: '1', shopPickup: '2', fast: '3', pointDelivery: '4' } as const
export type Way = (typeof ways)[keyof typeof ways]

/** The buyer comes for the goods: nothing is sent to an address. */
export const isPickup = (way: Way) => way === ways.shopPickup || way === ways.pointDelivery

export const courseTag = '4'

/** The query that the page was opened with; every key may be missing. */
export interface PurchaseQuery {
  /** "2" services, "3" equity cards. */
  goodsType: string
  /** Collected at a pick-up point. */
  Micro: string
  /** A card is bought. */
  card: string
  /** Paid with points. */
  coin: string
  /**
   * "7": delivered again and again, on the day that `selectedDeliveryTime` names unless `deliveryCycle` is "1".
   * `courseTag`: a course.
   */
  orderTag: string
  selectedDeliveryTime: string
  deliveryCycle: string
  /** "1": the buyer names the person whom the health file is about. */
  isCollectionDocument: string
  /** The agent who brought the buyer in. */
  agent_userid: string
}

/** What the query and the client's shop mode make of a purchase. */
export interface Purchase {
  /** False for services and cards of services, which nobody sends. */
  isShowControl: boolean
  Micro: boolean
  /** The pick-up point brings the goods there, whatever they are. */
  toPoint: boolean
  card: boolean
  coin: boolean
  isCycle: boolean
  /** Studied online: nobody brings it, fetches it or says a word about it. */
  isCourse: boolean
}

export function purchaseOf(query: Partial<PurchaseQuery>, shopMode: number): Purchase {
  const isCourse = query.orderTag === courseTag
  const toPoint = shopMode === 5 && !isCourse
  return {
    isShowControl: !isCourse && !['2', '3'].includes(query.goodsType ?? ''),
    Micro: Boolean(query.Micro) || toPoint,
    toPoint,
    card: Boolean(query.card),
    coin: Boolean(query.coin),
    isCycle: query.orderTag === '7',
    isCourse,
  }
}

export const choosesWay = ({ isShowControl, Micro, card }: Purchase) => isShowControl && !Micro && !card

type GoodsWays = readonly (number | string)[] | null | undefined

/** What the buyer chooses from, as it is shown. Goods that name no ways are sent or collected. */
export function waysOffered(logisticsWay: GoodsWays, { isCycle }: Purchase): Way[] {
  const listed = listOf(logisticsWay).map(String)
  const allows = (way: Way) => !listed.length || listed.includes(way)
  return [
    ...(tenantHas('fastDelivery') || listed.includes(ways.fast) ? [ways.fast] : []),
    ...(allows(ways.express) ? [ways.express] : []),
    ...(allows(ways.shopPickup) && !isCycle ? [ways.shopPickup] : []),
  ]
}

/**
 * The way that the order takes once its goods are known: the one that the buyer has chosen, as long as the goods allow
 * it, else the first that the goods name. Where there is no choice, the buyer comes for them.
 */
export function wayOf(logisticsWay: GoodsWays, purchase: Purchase, chosen?: Way): Way {
  if (!choosesWay(purchase)) return purchase.toPoint ? ways.pointDelivery : ways.shopPickup
  const offered = waysOffered(logisticsWay, purchase)
  if (chosen && offered.includes(chosen)) return chosen
  const first = listOf(logisticsWay)
    .map(String)
    .find((way) => offered.includes(way as Way))
  return (first as Way | undefined) ?? offered[0] ?? ways.express
}
