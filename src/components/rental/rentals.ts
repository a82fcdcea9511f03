import { timeOf } from '@/common/date'
import { isCode } from '@/common/isCode'
import type { ChargingOrder } from '@/utils/api/rental'
import { openPosition } from '../location/openPosition'
import { positionOf } from '../shops/position'

// What the records of rented rooms mean to the pages that show them.

export const isPaid = ({ fee_status }: ChargingOrder) => isCode(fee_status, 1, 2)
export const awaitsPayment = ({ fee_status }: ChargingOrder) => isCode(fee_status, 0)
export const isCancelled = ({ fee_status }: ChargingOrder) => isCode(fee_status, -1)

/** The length of a lesson, in seconds. */
export const lesson = 45 * 60

/** How many lessons an order is for, in words. */
export function lessonText({ start_time, end_time }: ChargingOrder): string {
  const lessons = (timeOf(end_time ?? '') - timeOf(start_time ?? '')) / 1000 / lesson
  return { 1: '一节课', 2: '两节课' }[lessons] ?? ''
}

/** Addresses of pictures, joined by ",". */
export const picturesOf = (text: string | null | undefined) => (text ?? '').split(',').filter(Boolean)

interface Place {
  lat?: number | string | null
  lng?: number | string | null
}

/** Some places have their latitude and longitude the other way round. */
export function positionIn({ lat, lng }: Place) {
  const isTurned = Math.abs(Number(lat)) > 90
  return positionOf({ latitude: (isTurned ? lng : lat) ?? '', longitude: (isTurned ? lat : lng) ?? '' })
}

export function openPlace(place: Place, name?: string | null) {
  const position = positionIn(place)
  if (position) void openPosition({ ...position, name })
}
