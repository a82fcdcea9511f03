import type { Context } from 'hono'
import { found } from './refusal.ts'
import { id } from './tenant/ids.ts'
import { shops } from './tenant/shops.ts'
import { technicians } from './tenant/technicians.ts'
import { part } from './world.ts'

/** Somebody or something that is booked by the time. Clock times are minutes of the day. */
export interface Party {
  /** Tells the party's slots from all others'; below a million. */
  number: number
  /** What the servers call it. */
  appointId: string
  shopId: string
  opens: number
  closes: number
  /** The length of a slot, in minutes. */
  step: number
  /** How many are served at a time. */
  places: number
  rests?: [from: number, to: number][]
  /** Of a hundred slots, so many are taken by others from the start. */
  busy?: number
}

const minute = 60_000
const noon = 12 * 60

const parties = new Map<string, Party>()
/** Has further ones be booked: rooms, partners. Call it where the module loads. */
export function addParties(more: Party[]) {
  for (const party of more) parties.set(party.appointId, party)
}

addParties(
  technicians.map(({ appointId, shopId }, at) => ({
    number: at + 1,
    appointId,
    shopId,
    opens: 10 * 60,
    closes: 21 * 60,
    step: 30,
    places: 1,
    rests: [[noon + 30, noon + 90]],
    busy: 22,
  })),
)
/** Visits that are sold as tickets, of a whole shop. */
export const visitsOf = (shopId: string) => `visits-${shopId}`
addParties(
  shops.map(({ id: shopId }, at) => ({
    number: 100 + at,
    appointId: visitsOf(shopId),
    shopId,
    opens: 9 * 60,
    closes: 21 * 60,
    step: 60,
    places: 8,
  })),
)

export const partyBy = (appointId: string) => found(parties.get(appointId), '预约对象不存在')

/** Slots are counted from midnight, and days from a Thursday long ago. */
export interface Slot {
  id: string
  party: Party
  day: number
  place: number
  start: number
  end: number
}

const startOf = (day: number) => {
  const date = new Date(day * 24 * 60 * minute)
  return new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate()).getTime()
}
export const today = () => {
  const now = new Date()
  return Date.UTC(now.getFullYear(), now.getMonth(), now.getDate()) / (24 * 60 * minute)
}

export function slotAt(party: Party, day: number, place: number): Slot {
  const start = startOf(day) + place * party.step * minute
  return {
    id: id('slot', (party.number * 100_000 + day) * 1000 + place),
    party,
    day,
    place,
    start,
    end: start + party.step * minute,
  }
}

const unknown = '预约时段不存在'

/** By its id, which holds all of it. */
export function slotBy(slotId: string): Slot {
  const number = Number(slotId.slice(4))
  const party = found(
    [...parties.values()].find((one) => one.number === Math.floor(number / 1e8)),
    unknown,
  )
  const slot = slotAt(party, Math.floor(number / 1000) % 100_000, number % 1000)
  return found(slot.id === slotId && slot, unknown)
}

const book = part(() => ({ taken: new Map<string, number>() }))

/** Others come, too: whatever day it is, the same ones today, tomorrow and so on. */
const takenByOthers = ({ party, day, place }: Slot) =>
  (party.number * 31 + (day - today()) * 17 + Math.floor((place * party.step) / 60) * 41 + 23) % 100 <
  (party.busy ?? 0)
    ? party.places
    : 0

const takenIn = (c: Context, slot: Slot) =>
  Math.min(slot.party.places, takenByOthers(slot) + (book(c).taken.get(slot.id) ?? 0))

const isResting = ({ party, place }: Slot) =>
  party.rests?.some(([from, to]) => place * party.step >= from && (place + 1) * party.step <= to) ?? false

export const isFree = (c: Context, slot: Slot) => takenIn(c, slot) < slot.party.places && !isResting(slot)

/** Takes a place in each slot, or gives it back. */
export function takePlaces(c: Context, slotIds: string[], places: 1 | -1) {
  const { taken } = book(c)
  for (const slotId of slotIds) taken.set(slotId, (taken.get(slotId) ?? 0) + places)
}

/** The slots of a party's day, those of its rests as well. */
export const slotsOf = (party: Party, day: number) =>
  Array.from({ length: (party.closes - party.opens) / party.step }, (_, at) =>
    slotAt(party, day, party.opens / party.step + at),
  )

const clock = (minutes: number) =>
  [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0')).join(':')

const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']
const dayFields = (day: number) => {
  const date = new Date(day * 24 * 60 * minute)
  const ahead = day - today()
  return {
    name: ['今天', '明天', '后天'][ahead] ?? weekdays[date.getUTCDay()]!,
    date: date.toISOString().slice(0, 10),
  }
}

const week = () => Array.from({ length: 7 }, (_, ahead) => today() + ahead)
/** 1 morning, 2 afternoon, 3 evening. */
const dayPart = (minutes: number) => (minutes < noon ? 1 : minutes < 18 * 60 ? 2 : 3)

/** A week of one party, as the appointment service lists it for a technician. */
export const plainPlan = (c: Context, party: Party) =>
  week().map((day) => ({
    ...dayFields(day),
    timeListResponses: slotsOf(party, day).map((slot) => ({
      id: slot.id,
      planId: id('slot', party.number * 100_000 + day),
      timeFrameId: `frame-${slot.place}`,
      timeFrame: {
        startTime: clock(slot.place * party.step),
        endTime: clock((slot.place + 1) * party.step),
      },
      timeFrameStr: slot.start / 1000,
      status: isResting(slot) ? 2 : 1,
      appointNum: party.places,
      alreadyAppointNum: takenIn(c, slot),
      frameType: 1,
      appointmentPlan: {
        restTimeArray: JSON.stringify(
          (party.rests ?? []).map(([from, to]) => ({ restStartTime: clock(from), restEndTime: clock(to) })),
        ),
      },
    })),
  }))

const asList = (slots: Slot[], c: Context) => {
  const [{ party, place, start }] = slots as [Slot]
  const left = Math.min(...slots.map((slot) => slot.party.places - takenIn(c, slot)))
  const minutes = place * party.step
  return {
    // Who come together are booked together.
    id: slots.map((slot) => slot.id).join(','),
    plan_id: slots.map((slot) => id('slot', slot.party.number * 100_000 + slot.day)).join(','),
    time_frame_id: `frame-${place}`,
    time_frame: clock(minutes),
    time_frame_str: start / 1000,
    status: 1,
    appoint_num: party.places,
    already_appoint_num: String(party.places - left),
    leave_appoint_num: left,
    frame_type: 1,
    time_type: dayPart(minutes),
    is_rest: slots.some(isResting) ? 1 : 0,
    rest_start_time: '',
    rest_end_time: '',
  }
}

/** A week of parties who are booked together, in the form of the other servers. */
export const jointPlan = (c: Context, together: Party[]) =>
  week().map((day) => ({
    ...dayFields(day),
    time_list: slotsOf(together[0]!, day).map((slot) =>
      asList(
        together.map((party) => slotAt(party, day, slot.place)),
        c,
      ),
    ),
  }))

/** Of the slots at one time those that can be had; one of them when none can. */
function offered(c: Context, slots: Slot[]) {
  const open = slots.filter((slot) => isFree(c, slot))
  return open.length ? open : slots.slice(0, 1)
}

/** A week of a shop: the slots of all who are free, side by side. */
export function shopPlan(c: Context, shopId: string, ofVisits: boolean) {
  const staff = [...parties.values()].filter(
    (party) => party.shopId === shopId && ofVisits === (party.appointId === visitsOf(shopId)),
  )
  return week().map((day) => ({
    ...dayFields(day),
    time_list: (staff[0] ? slotsOf(staff[0], day) : [])
      .flatMap(({ place }) =>
        offered(
          c,
          staff.map((party) => slotAt(party, day, place)),
        ),
      )
      .map((slot) => asList([slot], c)),
  }))
}
