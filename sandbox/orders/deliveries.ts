import { cycles } from '../tenant/cycles.ts'
import { timeText } from '../tenant/time.ts'
import type { Order, Purchase } from './purchase.ts'

/** One portion of a package. */
export interface Delivery {
  at: number
  /** The buyer has paused it, or asked for another time. */
  change?: 'paused' | 'moved'
}

const hour = 3_600_000

/** When a package is brought, from the day after it was bought. `day` is a weekday from 1 for Monday, or a day of the month. */
export function deliveriesOf(packId: string | null, boughtAt: number, day?: number): Delivery[] {
  const cycle = cycles.find(({ cycleMarketPkgs }) => cycleMarketPkgs.some(({ id }) => id === packId))
  const pack = cycle?.cycleMarketPkgs.find(({ id }) => id === packId)
  if (!cycle || !pack) return []
  const next = new Date(boughtAt)
  next.setHours(10, 0, 0, 0)
  const times: number[] = []
  const fits = () => {
    if (cycle.deliveryCycle === 1)
      return !times.length || next.getTime() - times.at(-1)! >= (Number(cycle.cycleOptions) - 0.5) * 24 * hour
    return day === (cycle.deliveryCycle === 2 ? next.getDay() || 7 : next.getDate())
  }
  // No package lasts longer than two years.
  for (let days = 0; days < 750 && times.length < pack.deliveries; days++) {
    next.setDate(next.getDate() + 1)
    if (fits()) times.push(next.getTime())
  }
  return times.map((at) => ({ at }))
}

/** "1" to be sent, "2" on its way, "4" moved, "5" paused, "6" done. */
export function deliveryState({ deliveries }: Purchase, { parcels }: Order, place: number, now: number) {
  const { at, change } = deliveries[place]!
  if (change === 'paused') return '5'
  if (at < now) return '6'
  if (parcels[place]) return '2'
  return change === 'moved' ? '4' : '1'
}

export const weekday = (at: number) => `星期${'日一二三四五六'[new Date(at).getDay()]!}`

export const dayKey = (at: number) => timeText(at).slice(0, 10)
