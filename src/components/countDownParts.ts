const two = (value: number) => String(value).padStart(2, '0')

/** Hours, minutes and seconds, two digits each; the hours go on beyond a day. */
export function clockOf(ms: number) {
  const seconds = Math.max(0, Math.ceil(ms / 1000))
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60].map(two)
}

/**
 * The parts of a count-down. Those above the largest that counts are empty; those below it are kept, with two
 * digits, so that an hour and five seconds read 01:00:05.
 */
export function countDownParts(ms: number) {
  const total = Math.max(0, Math.ceil((Number(ms) || 0) / 1000))
  const days = Math.floor(total / 86400)
  const hours = Math.floor(total / 3600) % 24
  const minutes = Math.floor(total / 60) % 60
  return {
    days: days ? String(days) : '',
    hours: days || hours ? two(hours) : '',
    minutes: total >= 60 ? two(minutes) : '',
    seconds: two(total % 60),
  }
}
