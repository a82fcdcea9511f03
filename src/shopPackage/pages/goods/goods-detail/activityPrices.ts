import { timeOf } from '@/common/date'
import { ruleText } from '@/components/checkout/activities'
import { onTerms } from '@/components/goods/activityTerms'
import { serverTime } from '@/platform/clock'
import { listOf, type MarketActivity, type MarketBaseRule, type SpuRecord } from '@/utils/api'
import type { ShownGoods } from './goodsDetail'
import { isAhead } from './priceBand'

const unixSeconds = (time: string) => Math.floor(timeOf(time) / 1000) || 0

/** The activity as the page knows it: its start in Unix seconds. */
export const startOf = ({ type, beginTime }: MarketBaseRule) => ({ type, beginTime: unixSeconds(beginTime) })

/** Goods are in an activity when it says what it makes of their variants. */
export const ruleOf = ({ marketBaseRule, marketSkus }: SpuRecord) =>
  marketSkus?.length ? (marketBaseRule ?? undefined) : undefined

/** The record may say so a moment late. */
export const hasBegun = ({ state, beginTime }: MarketBaseRule) =>
  Number(state) === 2 || unixSeconds(beginTime) <= Math.floor(serverTime() / 1000)

/** The goods cost again what they did before. */
export const isOver = ({ state }: MarketBaseRule) => Number(state) === 3

/** When the goods will be sold otherwise than now, in milliseconds: their activity begins or ends. */
export function nextTurn(goods: SpuRecord): number | undefined {
  const { state, beginTime, endTime } = ruleOf(goods) ?? {}
  const turn = Number(state) === 1 ? beginTime : Number(state) === 2 ? endTime : undefined
  return turn ? timeOf(turn) : undefined
}

/**
 * The goods at the activity's prices, with its stock and limits; nothing when the activity is over or has none of their
 * variants.
 */
export function underActivity(goods: ShownGoods): ShownGoods | undefined {
  const rule = ruleOf(goods)
  const priced = rule && !isOver(rule) && onTerms(goods, goods.marketSkus ?? [])
  if (!priced) return undefined
  const { priceDown, priceUp } = priced
  return {
    // Until an announced seckill begins, only its prices are shown.
    ...(isAhead(rule) ? { ...goods, priceDown, priceUp } : { ...priced, marketId: rule.id }),
    newborn_priceDown: goods.priceDown,
    newborn_priceUp: goods.priceUp,
  }
}

/** What a full reduction or discount gives, "满100元减10元；" for each of its steps. */
export function activityTitle(activity: MarketActivity): string | undefined {
  const kind = Number(activity.type)
  if (kind !== 1 && kind !== 2) return undefined
  return listOf(activity.rules)
    .map((rule) => `${ruleText(activity, rule)}；`)
    .join('')
}

/** The activities by who pays for them, with their titles. */
export function activityList(activities: MarketActivity[]) {
  const titled = activities.map((activity) => ({ ...activity, activityTitle: activityTitle(activity) }))
  const paidBy = (payer: number) => titled.filter(({ costType }) => Number(costType) === payer)
  return { platform: paidBy(1), business: paidBy(2) }
}
