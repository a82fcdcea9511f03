import { timeOf } from '@/common/date'
import { serverTime } from '@/platform/clock'
import type { MarketGoods, MarketHall } from '@/utils/api'

/** Milliseconds until a hall ends, or until it begins; 0 when it is over. */
export function hallTime({ beginTime, endTime }: MarketHall, now = serverTime()) {
  const [begin, end] = [timeOf(beginTime), timeOf(endTime)]
  if (now < begin) return begin - now
  return now < end ? end - now : 0
}

/** The share of the stock that is sold, in percent. Without any stock nothing is left. */
export function soldShare({ skus }: MarketGoods) {
  const [sold, all] = [Number(skus?.[0]?.activeSales) || 0, Number(skus?.[0]?.allInventory) || 0]
  return all > 0 ? Math.min(100, Math.round((100 * sold) / all)) : 100
}

/** The goods in columns of so many, the last one maybe shorter. */
export const stacked = <T>(list: T[], size: number) =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, column) =>
    list.slice(column * size, (column + 1) * size),
  )
