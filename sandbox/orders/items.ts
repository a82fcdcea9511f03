import type { Activity } from '../tenant/goods.ts'
import type { Line } from './basket.ts'
import { fen, shares, sum } from './money.ts'

/** How a full reduction was reached, as the client is told. */
interface Reached {
  condition: 1 | 2
  rules: { condition: number; value: number }
}

/** A line on its way to what it costs in the end: what is left to pay, and where the rest went. All in fen. */
export interface Item extends Line {
  left: number
  /** By the special price. */
  drop: number
  /** By the shop's activity: a full reduction, or something off every second piece. */
  full: number
  half: number
  activityId: string | null
  reached: Reached | null
  platformFull: number
  platformReached: Reached | null
  shopCoupon: number
  platformCoupon: number
  byPoints: number
  pointsUsed: number
  byLabour: { gold: number; sliver: number; copper: number }
  freight: number
  /** What the activities that were reached may be combined with. */
  allows: (what: 'coupons' | 'points') => boolean
}

export function itemOf(line: Line): Item {
  const drop = line.special ? (line.price - line.special.price) * line.num : 0
  return {
    ...line,
    left: line.price * line.num - drop,
    drop,
    full: 0,
    half: 0,
    activityId: null,
    reached: null,
    platformFull: 0,
    platformReached: null,
    shopCoupon: 0,
    platformCoupon: 0,
    byPoints: 0,
    pointsUsed: 0,
    byLabour: { gold: 0, sliver: 0, copper: 0 },
    freight: 0,
    allows: () => true,
  }
}

/** By the tags, which is what the thresholds of activities count. */
export const tagged = (items: Item[]) => sum(items.map(({ price, num }) => price * num))

/** By what they cost in their activities, which is what the coupons of their shop count. */
export const offered = (items: Item[]) => tagged(items) - sum(items.map(({ drop }) => drop))

export const leftOf = (items: Item[]) => sum(items.map(({ left }) => left))

type Reduction = 'full' | 'half' | 'platformFull' | 'shopCoupon' | 'platformCoupon'

/** Takes an amount off the items, each by what is left to pay of it. Nothing ever costs less than nothing. */
export function takeOff(items: Item[], amount: number, by: Reduction) {
  const parts = shares(
    Math.min(amount, leftOf(items)),
    items.map(({ left }) => left),
  )
  items.forEach((item, at) => {
    item.left -= parts[at]!
    item[by] += parts[at]!
  })
}

/** The highest rule of an activity that the items reach, and what it takes off them. */
export function reductionBy({ type, condition, ruleWay, rules }: Activity, items: Item[]) {
  const amount = condition === 1 ? tagged(items) : sum(items.map(({ num }) => num))
  const unit = condition === 1 ? 100 : 1
  const rule = rules
    .toSorted((a, b) => b.condition - a.condition)
    .find((one) => amount >= one.condition * unit)
  if (!rule) return
  const times = ruleWay ? Math.floor(amount / (rule.condition * unit)) : 1
  const left = leftOf(items)
  return {
    reached: { condition, rules: { condition: rule.condition, value: rule.value } } satisfies Reached,
    off: type === 1 ? fen(rule.value) * times : left - Math.round((left * Math.round(rule.value * 10)) / 100),
  }
}
