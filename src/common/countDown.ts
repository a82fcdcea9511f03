/** Minutes and seconds of a duration, two digits each. */
export function countDown(seconds: number) {
  const whole = Math.max(0, Math.floor(seconds) || 0)
  const two = (value: number) => String(value).padStart(2, '0')
  return { i: two(Math.floor(whole / 60)), s: two(whole % 60) }
}
