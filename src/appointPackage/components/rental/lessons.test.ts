/*
 * Checks how lessons are laid over a day of five-minute slots, how a slot's state is told, and
 * what `arrange` hands on. `day` builds the slots through `dayPlansOf`, `choose` runs `lessonRun`
 * on them, and a fixed `now` keeps the results independent of the real clock. A lesson takes 45
 * minutes here, thus nine slots, and a tenth is kept where the slot at its end is free.
 */
import { expect, it } from 'vitest'
import { timeOf } from '@/common/date'
import { dayPlansOf } from '../slots'
import { arrange } from './arrangement'
import { lessonRun, stateOf } from './lessons'

const date = '2027-03-01'
const at = (clock: string) => timeOf(`${date} ${clock}`)
const now = at('08:31')
const clockOf = (minutes: number) =>
  `${String(Math.floor(minutes / 60)).padStart(2, '0')}:${String(minutes % 60).padStart(2, '0')}`

type Changes = Record<string, { leave_appoint_num?: number | string; rest_start_time?: string }>
/** Slots of five minutes from 08:00 to 12:00, of a room and a partner. */
const day = (changes: Changes = {}) =>
  dayPlansOf({
    appointTime: [
      {
        date,
        time_list: Array.from({ length: 48 }, (_, place) => {
          // Place 24 gives 480 + 120 = 600 minutes, which is 10:00.
          const time_frame = clockOf(8 * 60 + place * 5)
          // The room's id and the partner's in one string, which `arrange` splits at the comma.
          return {
            id: `r${place},p${place}`,
            time_frame,
            time_frame_str: at(time_frame) / 1000,
            leave_appoint_num: 1,
            ...changes[time_frame],
          }
        }),
      },
    ],
  })[0]!

const isFree = (slot: Parameters<typeof stateOf>[0]) => stateOf(slot, now) === 'free'
function choose(clock: string, lessons: number, changes?: Changes) {
  const { slots } = day(changes)
  return lessonRun(
    slots,
    slots.find(({ from }) => from === clock)!,
    lessons,
    isFree,
  )
}

const full = { leave_appoint_num: '' }
// The last number counts the slots kept. Two lessons from 09:00 take 18 and the free one at 10:30,
// so 19. From 11:30 the day is too short, and 11:10 is the latest start that still leaves a slot,
// 11:55, to end at. In the last case 25 minutes from 08:35 and the hour from 11:00 make 85 of the
// 90 needed.
it.each<[string, string, number, Changes, [from: string, to: string, slots: number] | undefined]>([
  ['a lesson', '10:00', 1, {}, ['10:00', '10:45', 10]],
  ['two lessons', '09:00', 2, {}, ['09:00', '10:30', 19]],
  ['a taken slot is stepped over', '10:00', 1, { '10:20': full }, ['10:00', '10:50', 10]],
  ['so is a rest', '10:00', 1, { '10:40': { rest_start_time: '10:40' } }, ['10:00', '10:50', 10]],
  ['it ends where somebody else’s time begins', '10:00', 1, { '10:45': full }, ['10:00', '10:45', 9]],
  ['the day ends before: earlier', '11:30', 1, {}, ['11:10', '11:55', 10]],
  ['earlier, at a slot that is free', '11:30', 1, { '11:10': full }, ['11:05', '11:55', 10]],
  [
    'nothing is left of the day',
    '11:30',
    2,
    Object.fromEntries(Array.from({ length: 24 }, (_, n) => [clockOf(540 + n * 5), full])),
    undefined,
  ],
])('%s', (_, clock, lessons, changes, expected) => {
  const run = choose(clock, lessons, changes)
  expect(run && [run.slots[0]!.from, run.end.from, run.slots.length]).toEqual(expected)
})

// Which state wins depends on the time: a full slot in a rest is "rest" once it is past (08:00),
// but "taken" while it is still to come (08:40).
it('tells why a slot can’t be chosen', () => {
  const { slots } = day({
    '08:00': { ...full, rest_start_time: '08:00' },
    '08:05': full,
    '08:40': { ...full, rest_start_time: '08:40' },
    '08:45': { rest_start_time: '08:45' },
  })
  const states = [0, 1, 2, 8, 9, 10].map((place) => stateOf(slots[place]!, now))
  expect(states).toEqual(['rest', 'taken', 'over', 'taken', 'rest', 'free'])
})

it('hands over the room’s slots beside the partner’s', () => {
  const run = choose('10:00', 1)!
  const partner = { appointId: ['90'], name: '周弦', templateUnitPrice: 80, templateId: 7 }
  const wish = { run, lessons: 1, room: '10', dt_id: '3', device_sn: 'SN' }
  const joint = arrange({ ...wish, partner })
  expect(joint).toMatchObject({
    timeStr: `${date} 10:00 - 10:45`,
    startTime: `${date} 10:00:00`,
    endTime: `${date} 10:45:00`,
    appoint_id: ['10', '90'],
    appointmentNum: 2,
    sparingPrice: 80,
    serviceTempleteId: 7,
  })
  // 10:00 is place 24, so the room's list begins with r24 and the partner's with p24.
  expect(joint.appointmentTime.map((ids) => ids[0])).toEqual(['r24', 'p24'])
  expect(arrange(wish)).toMatchObject({ appoint_id: ['10'], sparingPrice: 0, springName: '' })
})
