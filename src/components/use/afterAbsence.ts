import { phoneTime } from '@/platform/clock'
import { onHide, onShow } from '@/platform/pages'
import { inBackground } from '@/utils/api'

/** ms; until then what a page shows may be taken for true. */
const long = 30 * 60_000

/**
 * Reads what is shown again when the page comes back to the front after half an hour or more: prices, stocks and offers
 * are others by then. `read` leaves the user's place and choices as they are; nobody is told that it has failed.
 */
export function afterAbsence(read: () => Promise<unknown>) {
  let left = Infinity
  onHide(() => (left = phoneTime()))
  onShow(() => {
    if (phoneTime() - left >= long) void inBackground(read)
    left = Infinity
  })
}
