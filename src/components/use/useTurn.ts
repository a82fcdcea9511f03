import { watch } from 'vue'
import { serverTime } from '@/platform/clock'
import { afterAbsence } from './afterAbsence'
import { useCountDown } from './useCountDown'

/** ms after which a server that hasn't turned yet is asked again; each time twice as long, some two minutes in all. */
const firstPause = 2000
const mostPauses = 6
/** ms; a moment that has just passed may have been too soon for the answer that tells of it. */
const lately = 60_000

/**
 * Reads the server's answer again when the moment has come at which it changes: an offer begins or ends; and after a
 * longer absence, when it may have changed anyway. The server may turn a little late, so the question is repeated while the
 * moment stands. `moment` is a time in milliseconds; one that was long over before it was known turns nothing.
 */
export function useTurn(moment: () => number | undefined, read: () => Promise<unknown>) {
  let pauses = 0
  const { start, stop } = useCountDown(async () => {
    const awaited = moment()
    await read()
    if (moment() === awaited && pauses < mostPauses) start(firstPause * 2 ** pauses++)
  })
  afterAbsence(read)
  watch(
    moment,
    (at) => {
      pauses = 0
      stop()
      const ms = (at ?? 0) - serverTime()
      start(ms > -lately ? Math.max(ms, firstPause) : 0)
    },
    { immediate: true },
  )
  // The clock has been put right: by the former one the moment may have come too early.
  watch(serverTime, () => {
    const left = (moment() ?? 0) - serverTime()
    if (left > 0) start(left)
  })
}
