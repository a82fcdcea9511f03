import { monthOf } from '@/components/calendarMonth'
import type { HealthFile } from '@/utils/api'

/** A difference of years: whoever has their birthday still ahead counts as a year older. Nothing without a birthday. */
export function ageOf({ birthday }: Pick<HealthFile, 'birthday'>): number | undefined {
  const year = Number.parseInt(birthday ?? '')
  return year ? monthOf().year - year : undefined
}
