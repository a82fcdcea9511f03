import { t } from '@/app/translator'
import type { CycleMarketSku } from '@/utils/api'

/** A weekday (1 to 7) or a day of the month on which goods are delivered. */
export interface DeliveryOption {
  key: number
  name: string
}

const day = (key: number): DeliveryOption => ({ key, name: t('goodsDetail.dayOfMonth', { day: key }) })
/** Every month has these, February aside. */
const days = () => Array.from({ length: 30 }, (_, at) => day(at + 1))

/**
 * What the buyer chooses from; nothing for deliveries every so many days. With `anyDay` none is chosen to begin with.
 */
export function deliveryOptions({ deliveryCycle, cycleOptions }: Partial<CycleMarketSku>) {
  const cycle = Number(deliveryCycle)
  if (cycle === 3 && cycleOptions === '-1') return { anyDay: true, options: days() }
  const offered =
    cycle === 2 || cycle === 3 ? (cycleOptions ?? '').split(',').map(Number).filter(Boolean) : []
  return {
    anyDay: false,
    options: offered.map((key) =>
      cycle === 2 ? { key, name: t('goodsDetail.weekdays').split(',')[key - 1] ?? '' } : day(key),
    ),
  }
}
