import { formatDate, getRealTime, weekdayOf } from '@/common/date'
import { formatTime } from '@/common/filters'

type Seconds = number | string | null | undefined

const two = (value: number) => (value < 10 ? `0${value}` : String(value))

export function timestampToTime(seconds: Seconds, dateOnly = false): string {
  if (!seconds) return ''
  return dateOnly ? formatDate('YYYY-mm-dd ', Number(seconds) * 1000) : getRealTime(seconds)
}

/** A duration as [days] hours:minutes:seconds, or one part of it. */
export function timestampToTime2(seconds: Seconds, part?: 'day' | 'hour' | 'minute' | 'second' | ''): string {
  const all = Math.max(0, Number(seconds) || 0)
  const day = Math.floor(all / 86_400)
  const parts = {
    day: String(day),
    hour: two(Math.floor(all / 3600) % 24),
    minute: two(Math.floor(all / 60) % 60),
    second: two(all < 60 ? all : Math.floor(all % 60)),
  }
  if (part) return parts[part]
  return `${day ? `${day}天` : ''}${parts.hour}:${parts.minute}:${parts.second}`
}

/** The whole days between two times. */
export const dateGap = (start: number | string, end: number | string) =>
  String(Math.round((Number(end) - Number(start)) / 86_400))

/** The weekday. However the caller joins its dates, the three numbers name the day. */
export function backWeek(
  year: number | string,
  month: number | string,
  day: number | string,
  _slash = false,
) {
  const weekday = weekdayOf(`${year}-${month}-${day}`)
  return Number.isNaN(weekday) ? '' : `周${'日一二三四五六'[weekday]}`
}

export const symbol2Point = (text: string) => text.replaceAll('-', '.')

/** The date part of a date and time; with `slash`, its separators become "/". */
export function getDayStr(text: string, slash = false, separator = '-') {
  const day = text.split(' ')[0]!
  return slash ? day.replaceAll(separator, '/') : day
}

export const isHas = (text: string, part: string) => text.indexOf(part)

/** The date filters under the name that templates use. */
export const time = {
  timestampToTime,
  formatTime,
  timestampToTime2,
  dateGap,
  backWeek,
  symbol2Point,
  getDayStr,
  isHas,
}

const paymentNames: Record<string, string> = {
  0: '线下转账',
  1: '微信',
  2: '支付宝',
  3: '余额支付',
  4: '充值卡支付',
  10: '信用额',
  11: '汇付',
  12: '银联好支付',
  13: '建行',
  14: '银联好收银',
  15: '网银支付',
}
/** What an order was paid by. */
export const getPaymentTypeName = (code: number | string | null | undefined) =>
  paymentNames[String(code)] ?? '其他'

/** The same under the name that templates use. */
export const payment = { getPaymentTypeName }
