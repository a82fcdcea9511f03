import { serverTime } from '@/platform/clock'

const hour = 3600

/** The time since then, in words. */
export function passDay(seconds: number, now = serverTime()) {
  const hours = Math.floor((now / 1000 - seconds) / hour)
  if (hours < 1) return '不到 1 小时'
  return hours < 24 ? `${hours} 小时` : `${Math.floor(hours / 24)} 天`
}
