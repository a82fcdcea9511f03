import { timeOf } from '@/common/date'
import { serverTime } from '@/platform/clock'
import { readJson } from '@/platform/json'
import { isObject } from '@/utils/isObject'

/** A stretch of a working day, in Unix seconds. */
interface Stretch {
  start: number
  end: number
}

/** A part of a bookable day, whichever form the server has given it. */
export interface Slot extends Stretch {
  /** What a booking names; without it the slot can't be booked. Two people's slots come as "room,partner". */
  id: string
  planId: string
  /** The clock time as a key: the same every day. */
  frameId: string
  /** "10:00". */
  from: string
  to: string
  /** The back office may have closed it. */
  open: boolean
  capacity: number
  taken: number
  /** Places left, from servers that count those. */
  left?: number
  /** The part of the working day to which it belongs. */
  segment: string
  /** 1 morning, 2 afternoon, 3 evening. */
  dayPart: number
  /** The shop rests: not shown in lists of times. */
  rest: boolean
  restsFrom: string
}

export interface DayPlan {
  name: string
  date: string
  slots: Slot[]
  rests: Stretch[]
}

type Fields = Record<string, unknown>

const text = (value: unknown) => (value === undefined || value === null ? '' : String(value))
const fieldsOf = (value: unknown): Fields => (isObject(value) ? (value as Fields) : {})
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

const minutesOf = (clock: string) => {
  const [hours = NaN, minutes = NaN] = clock.split(':').map(Number)
  return hours * 60 + minutes
}

/** Seconds from one clock time of a day to another. */
const between = (from: string, to: string) => (minutesOf(to) - minutesOf(from)) * 60
const wholeDay = 24 * 60 * 60

/**
 * The phone may lie in another time zone than the shop, whose clock the plan goes by: a slot's start is the one moment
 * that is known, and everything else of its day is counted from there.
 */
const momentOf = ({ start, from }: Slot, clock: string) => start + between(from, clock)

/** A slot's moments on the shop's own calendar and clock: "2027-01-05 10:00". */
export function shopTime({ start, from }: Slot): string {
  const inGreenwich = start % wholeDay
  // Clocks stand between ten hours behind Greenwich and thirteen ahead.
  let ahead = minutesOf(from) * 60 - inGreenwich
  if (ahead > 13 * 3600) ahead -= wholeDay
  else if (ahead <= -11 * 3600) ahead += wholeDay
  // oxlint-disable-next-line no-restricted-globals -- a shop's clock may be another than the tenant's
  return new Date((start + ahead) * 1000).toISOString().slice(0, 16).replace('T', ' ')
}

function restsOf(raw: unknown, first: Slot | undefined): Stretch[] {
  if (!first) return []
  let rests = fieldsOf(fieldsOf(raw).appointmentPlan).restTimeArray
  if (typeof rests === 'string')
    try {
      rests = readJson(rests)
    } catch {
      rests = []
    }
  return listOf(rests)
    .map(fieldsOf)
    .map(({ restStartTime, restEndTime }) => ({
      start: momentOf(first, text(restStartTime)),
      end: momentOf(first, text(restEndTime)),
    }))
}

/** Both forms name the same things, one in camel case, the other with underscores. */
function slotOf(date: string, raw: unknown): Slot {
  const slot = fieldsOf(raw)
  const frame = slot.timeFrame ?? slot.time_frame
  const { startTime, endTime } = fieldsOf(frame)
  const from = text(startTime ?? (isObject(frame) ? '' : frame))
  const to = text(endTime)
  const start = Number(slot.timeFrameStr ?? slot.time_frame_str) || timeOf(`${date} ${from}`) / 1000
  const capacity = Number(slot.appointNum ?? slot.appoint_num ?? 0)
  const left = slot.leave_appoint_num ?? slot.leaveAppointNum
  return {
    id: text(slot.id),
    planId: text(slot.planId ?? slot.plan_id),
    frameId: text(slot.timeFrameId ?? slot.time_frame_id) || from,
    start,
    // The last slot of a day may end at "00:00".
    end: to ? start + ((between(from, to) + wholeDay) % wholeDay) : 0,
    from,
    to,
    open: Number(slot.status ?? 1) === 1,
    capacity,
    taken: Number(
      slot.alreadyAppointNum ??
        slot.already_appoint_num ??
        (left === undefined ? 0 : capacity - Number(left)),
    ),
    ...(left !== undefined && { left: Number(left) }),
    segment: text(slot.frameType ?? slot.frame_type),
    dayPart: Number(slot.timeType ?? slot.time_type),
    rest: Number(slot.isRest ?? slot.is_rest) === 1,
    restsFrom: text((slot.restStartTime ?? slot.rest_start_time) || ''),
  }
}

const clockAfter = (from: string, seconds: number) => {
  const minutes = (minutesOf(from) + seconds / 60) % (24 * 60)
  return [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0')).join(':')
}

/** One form doesn't say when a slot ends: when the next one begins, the last after as long as the shortest. */
function withEnds(slots: Slot[]): Slot[] {
  if (slots.every(({ end }) => end)) return slots
  const starts = [...new Set(slots.map(({ start }) => start))].sort((a, b) => a - b)
  const shortest = Math.min(...starts.slice(1).map((start, at) => start - starts[at]!))
  const length = Number.isFinite(shortest) ? shortest : 1800
  return slots.map((slot) => {
    if (slot.end) return slot
    const next = starts.find((start) => start > slot.start)
    // A gap is no part of the slot before it.
    const end = Math.min(next ?? Infinity, slot.start + length)
    return { ...slot, end, to: clockAfter(slot.from, end - slot.start) }
  })
}

/** The bookable days in a reply, in either of the two forms in which the servers send them. */
export function dayPlansOf(data: unknown): DayPlan[] {
  const { appointTime, appoint_time } = fieldsOf(data)
  return listOf(Array.isArray(data) ? data : (appointTime ?? appoint_time)).map((raw) => {
    const day = fieldsOf(raw)
    const date = text(day.date)
    const given = listOf(day.timeListResponses ?? day.time_list)
    const slots = withEnds(given.map((slot) => slotOf(date, slot)))
    return { name: text(day.name), date, slots, rests: restsOf(given[0], slots[0]) }
  })
}

export const isFull = ({ taken, capacity }: Slot) => taken >= capacity
export const isPast = ({ start }: Slot, now = serverTime()) => Math.floor(now / 1000) > start
export const idsOf = (run: Slot[]) => run.map(({ id }) => id).filter(Boolean)

/**
 * Why a tap on a slot is refused: it is closed, its technician has no time, nobody has, or the service would last longer
 * than what is free.
 */
export type Refusal = 'closed' | 'taken' | 'unavailable' | 'short'

const within = (inner: Stretch, outer: Stretch) => inner.start >= outer.start && inner.end <= outer.end

const refusalOf = (slot: Slot, now: number): Refusal | undefined =>
  slot.open ? (isFull(slot) || !slot.id ? 'taken' : isPast(slot, now) ? 'unavailable' : undefined) : 'closed'

/** The slots that a service of so many minutes takes in a technician's day, from the tapped one on. */
export function runInDay(day: DayPlan, tapped: Slot, minutes: number, now = serverTime()): Slot[] | Refusal {
  const refusal = refusalOf(tapped, now)
  if (refusal) return refusal
  // A service without a length takes the tapped slot.
  const length = minutes * 60 || tapped.end - tapped.start
  const tooShort = minutes ? 'short' : 'unavailable'
  const end = tapped.start + length
  const rests = [...day.rests, ...day.slots.filter(({ rest }) => rest)]
  const candidates = day.slots.filter((slot) => !rests.some((rest) => within(slot, rest)))
  const run = candidates.filter(({ start }) => start >= tapped.start && start < end - 1)
  if (run.some((slot) => isFull(slot) || !slot.open)) return tooShort
  const last = candidates.find((slot) => slot.start >= end - 1 || slot.end >= end - 1)
  // A rest is no time to begin.
  if (!run.includes(tapped) || last?.segment !== tapped.segment) return tooShort
  const named = run.filter(({ id }) => id)
  if (named.at(-1)!.end < end) return tooShort
  // Times at which somebody is busy may be missing.
  const slotLength = tapped.end - tapped.start
  if (named.some(({ start }, at) => at && start - named[at - 1]!.end >= slotLength)) return tooShort
  const whole = { start: named[0]!.start, end: named.at(-1)!.end - 1 }
  if (named.length > 1 && rests.some((rest) => within(rest, whole))) return tooShort
  return named
}

/** The same in a shop's plan, which has a slot for each technician at one time: the slots of all who are free throughout. */
export function runInPlan(day: DayPlan, tapped: Slot, minutes: number, now = serverTime()): Slot[] | Refusal {
  const taken = new Set<Slot>()
  let refusal: Refusal = 'unavailable'
  for (const first of day.slots.filter(({ start }) => start === tapped.start)) {
    const slots = day.slots.filter(({ planId }) => planId === first.planId)
    const run = runInDay({ ...day, slots }, first, minutes, now)
    if (typeof run !== 'string') for (const slot of run) taken.add(slot)
    else if (first === tapped) refusal = run
  }
  return taken.size ? day.slots.filter((slot) => taken.has(slot)) : refusal
}
