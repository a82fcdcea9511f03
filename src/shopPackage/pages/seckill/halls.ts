import { hourOf, midnight } from '@/common/date'
import type { SeckillHall } from '@/utils/api'

/** 1 not begun, 2 running, 3 over. */
export type HallState = 1 | 2 | 3

/** A hall lasts for its hour of the day. */
export function hallState({ hallTime }: Pick<SeckillHall, 'hallTime'>, now: number): HallState {
  const hour = hourOf(now)
  return Number(hallTime) === hour ? 2 : Number(hallTime) > hour ? 1 : 3
}

/** Milliseconds until the hour is over. */
export const hourLeft = (now: number) => midnight(now, 0, (hourOf(now) + 1) * 60) - now

/** The running hall, else the next one, else the last one that there was. */
export const firstHall = (halls: SeckillHall[], now: number) =>
  halls.find((hall) => hallState(hall, now) === 2) ??
  halls.find((hall) => hallState(hall, now) === 1) ??
  halls.at(-1)
