import { hourOf } from '@/common/date'
import { listOf, type MarketGoods, type MarketHall } from '@/utils/api'

/** A tab of the seckill zone. `state`: 1 not begun, 2 running, 3 over. */
export interface HallTab {
  id: string
  label: string
  state: number
  /** The hour of the day at which the hall begins; -1 for what sells well now. */
  bgTime: number
}

export const hotNow: HallTab = { id: '', label: '热卖中', state: 2, bgTime: -1 }

export const stateTexts: Record<number, string> = { 1: '即将开始', 2: '抢购中', 3: '已结束' }

/** One tab for each hall, behind the fixed one. Without any hall there is no strip of tabs. */
export function hallTabs(halls: MarketHall[]): HallTab[] {
  if (!halls.length) return []
  const own = halls.flatMap(({ id, state, beginTime, marketHall }) => {
    if (!marketHall) return []
    const bgTime = hourOf(beginTime)
    const label = `${String(marketHall.hallTime ?? bgTime).padStart(2, '0')}:00`
    return { id, label, state: Number(state), bgTime }
  })
  return [hotNow, ...own]
}

/** Halls of earlier hours are left out, except for the last one. */
export const shownTabs = (tabs: HallTab[], hour: number) =>
  tabs.filter((tab, at) => tab === hotNow || at === tabs.length - 1 || tab.bgTime >= hour)

const pieces = (count: unknown) => Math.trunc(Number(count)) || 0

/** What is sold of a goods item, and the share of its stock that is left, in whole percent. */
export function salesOf({ skus }: Pick<MarketGoods, 'skus'>) {
  const sum = (count: (sku: NonNullable<typeof skus>[number]) => unknown) =>
    listOf(skus).reduce((all, sku) => all + pieces(count(sku)), 0)
  const sold = sum(({ activeSales }) => activeSales)
  const stock = sum(({ allInventory, activeInventory }) => pieces(allInventory) || activeInventory)
  const left = stock - sold
  // The very last pieces are less than a percent, and still to be had.
  return { sold, percent: left > 0 ? Math.max(1, Math.trunc((left * 100) / stock)) : 0 }
}

interface SaleButton {
  text: string
  look: 'over' | 'now' | 'soon'
}

/** What a goods item's button says; it follows the hall that is chosen. */
export function saleButton(percent: number, state: number, marketRemind?: boolean | null): SaleButton {
  if (percent <= 0) return { text: '已售罄', look: 'over' }
  if (state === 2) return { text: '去抢购', look: 'now' }
  if (state === 3) return { text: '已结束', look: 'over' }
  return { text: marketRemind ? '取消提醒' : '提醒我', look: 'soon' }
}
