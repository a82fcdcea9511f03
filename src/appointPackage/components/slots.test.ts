/*
 * Checks how plans from the server become days of slots, and which slots a service of a given
 * length gets from a chosen start. `day` and `planOf` build a plan, and `choose` applies
 * `runInDay` or `runInPlan` to it and gives either the ids of the run or the word for its refusal.
 * Further cases cover a shop with several technicians, the two spellings of the data, and shops in
 * other time zones.
 */
import { describe, expect, it } from 'vitest'
import { timeOf } from '@/common/date'
import { dayPlansOf, idsOf, runInDay, runInPlan, shopTime, type DayPlan } from './slots'

const date = '2027-03-01'
const at = (clock: string) => timeOf(`${date} ${clock}`)
const now = at('09:00')

interface Changes {
  status?: number
  taken?: number
  segment?: number
}

/** Half-hour slots from 10:00 to 18:00 in the form of the booking page; `changes` by their clock time. */
function day(changes: Record<string, Changes> = {}, rests?: [string, string][]) {
  // Half 5 gives 10 + 2 and an odd rest, so "12:30". The seventeenth clock time, 18:00, only
  // serves as the end of the last slot.
  const clocks = Array.from({ length: 17 }, (_, half) => `${10 + (half >> 1)}:${half % 2 ? '30' : '00'}`)
  return clocks.slice(0, -1).map((startTime, index) => {
    // An unchanged slot is open, free and in the first segment. As each has room for one, `taken:
    // 1` fills it.
    const { status = 1, taken = 0, segment = 1 } = changes[startTime] ?? {}
    return {
      id: startTime,
      planId: 'plan',
      timeFrame: { startTime, endTime: clocks[index + 1] },
      timeFrameStr: at(startTime) / 1000,
      status,
      appointNum: 1,
      alreadyAppointNum: taken,
      frameType: segment,
      appointmentPlan: rests && {
        restTimeArray: JSON.stringify(
          rests.map(([restStartTime, restEndTime]) => ({ restStartTime, restEndTime })),
        ),
      },
    }
  })
}
const planOf = (timeListResponses: unknown[]) => dayPlansOf([{ name: '周一', date, timeListResponses }])[0]!

const choose = (rule: typeof runInDay, plan: DayPlan, clock: string, minutes: number) => {
  const run = rule(
    plan,
    plan.slots.find(({ from }) => from === clock)!,
    minutes,
    now,
  )
  // A refusal is passed on as it is; a run becomes its ids, which in `day` are the clock times
  // themselves.
  return typeof run === 'string' ? run : idsOf(run).join(' ')
}

describe('a run of slots', () => {
  const noon: [string, string][] = [['12:00', '12:30']]
  // Slots last 30 minutes, so 45 need two. 60 from 17:00 end exactly at 18:00 and fit, while from
  // 17:30 they would end at 18:30. An obstacle further on gives "short", but a closed or taken
  // first slot is named as such. With length 0 only the chosen slot counts, and a rest there gives
  // "unavailable" instead of "short".
  it.each<[string, unknown[], string, number, string]>([
    ['covers the service', day(), '10:00', 45, '10:00 10:30'],
    ['reaches the end of the day', day(), '17:00', 60, '17:00 17:30'],
    ['would end after the day', day(), '17:30', 60, 'short'],
    ['runs into the next segment', day({ '11:00': { segment: 2 } }), '10:00', 90, 'short'],
    ['meets a taken slot', day({ '10:30': { taken: 1 } }), '10:00', 60, 'short'],
    ['ends before a taken slot', day({ '11:00': { taken: 1 } }), '10:00', 60, '10:00 10:30'],
    ['meets times left out', day().filter(({ id }) => id !== '10:30'), '10:00', 90, 'short'],
    ['meets a closed slot', day({ '10:30': { status: 0 } }), '10:00', 60, 'short'],
    ['begins on a closed slot', day({ '10:00': { status: 2 } }), '10:00', 30, 'closed'],
    ['steps over a rest', day({}, noon), '11:30', 90, 'short'],
    ['ends before a rest', day({}, noon), '11:00', 60, '11:00 11:30'],
    ['would begin in a rest', day({}, noon), '12:00', 60, 'short'],
    ['begins on a taken slot', day({ '10:00': { taken: 1 } }), '10:00', 30, 'taken'],
    ['of a service without a length', day(), '11:00', 0, '11:00'],
    ['of one that would begin in a rest', day({}, noon), '12:00', 0, 'unavailable'],
  ])('%s', (_, slots, clock, minutes, expected) => {
    const plan = planOf(slots)
    // A shop of one technician is no other matter.
    for (const rule of [runInDay, runInPlan]) expect(choose(rule, plan, clock, minutes)).toBe(expected)
  })

  it.each<[string, string, number, string]>([
    ['everybody who is free', '10:00', 60, 'a10:00 b10:00 a10:30 b10:30'],
    ['only who is free throughout', '10:30', 60, 'b10:30 b11:00'],
    ['nobody where they would have to take turns', '11:00', 60, 'short'],
    ['who has no break', '12:00', 90, 'a12:00 a12:30 a13:00'],
  ])('of a whole shop is that of %s', (_, clock, minutes, expected) => {
    // Only b is free at 11:00 and only a at 11:30, so an hour from 11:00 would need both in turn,
    // which is refused. An hour from 10:30 is left to b alone.
    const plans = {
      a: ['10:00', '10:30', '11:30', '12:00', '12:30', '13:00'],
      b: ['10:00', '10:30', '11:00', '12:00', '12:30', '13:00'],
    }
    // Every time at which at least one of the two is free, in order; sorting as text will do,
    // since all have the form HH:MM. Each time then gives one entry per free technician, so 10:00
    // becomes a10:00 and b10:00. The break at 12:30 is b's alone, which leaves a for the 90
    // minutes from 12:00.
    const time_list = plans.b
      .concat('11:30')
      .sort()
      .flatMap((time_frame) =>
        Object.entries(plans)
          .filter(([, times]) => times.includes(time_frame))
          .map(([plan_id]) => ({
            id: plan_id + time_frame,
            plan_id,
            time_frame,
            time_frame_str: at(time_frame) / 1000,
            appoint_num: 1,
            is_rest: plan_id === 'b' && time_frame === '12:30' ? 1 : 0,
          })),
      )
    const [plan] = dayPlansOf({ appoint_time: [{ date, time_list }] })
    expect(choose(runInPlan, plan!, clock, minutes)).toBe(expected)
  })

  it('never begins in the past', () => {
    const plan = planOf(day())
    // One minute after its start, a slot that is otherwise free can no longer be chosen.
    expect(runInDay(plan, plan.slots[0]!, 30, at('10:01'))).toBe('unavailable')
  })
})

it('reads both forms of a plan, and gives an empty one for anything else', () => {
  // Ids and counts come as numbers or as text. Neither entry names its end: the first ends where
  // the next begins, and the last is expected to be as long as the one before, 45 minutes up to
  // 11:30. Where only the number left is given, what is taken follows from it: 1 - 0 = 1.
  const time_list = [
    {
      id: 7,
      time_frame: '10:00',
      time_frame_str: `${at('10:00') / 1000}`,
      status: 1,
      appoint_num: '2',
      already_appoint_num: '1',
    },
    {
      id: 8,
      time_frame: '10:45',
      time_frame_str: at('10:45') / 1000,
      status: 1,
      appoint_num: 1,
      leave_appoint_num: 0,
    },
  ]
  for (const data of [{ appointTime: [{ date, time_list }] }, { appoint_time: [{ date, time_list }] }])
    expect(dayPlansOf(data)[0]!.slots).toMatchObject([
      { id: '7', from: '10:00', to: '10:45', capacity: 2, taken: 1, open: true },
      { id: '8', from: '10:45', to: '11:30', capacity: 1, taken: 1 },
    ])
  for (const data of [null, {}, { appointTime: {} }, 'error']) expect(dayPlansOf(data)).toEqual([])
  // A day whose list can't be read stays a day, only without slots; data that holds no list of
  // days gives no day at all.
  expect(planOf({ no: 'list' } as unknown as unknown[]).slots).toEqual([])
})

describe('a phone in another time zone than the shop', () => {
  // Where the shop lies, its clock against Greenwich, and the day's name there.
  it.each([
    ['Guangzhou', 8, '2027-01-05 00:00'],
    ['Auckland', 13, '2027-01-05 00:00'],
    ['Honolulu', -10, '2027-01-05 00:00'],
    ['London', 0, '2027-01-05 00:00'],
  ])('books the hour that was chosen in %s', (_, ahead, midnight) => {
    // The instant, in seconds, at which the shop's clock shows this hour. `Date.UTC` carries hours
    // beyond the day: midnight in Guangzhou is hour -8, thus 16:00 of the day before.
    const moment = (hour: number) => Date.UTC(2027, 0, 5, hour - ahead) / 1000
    // The rests come as an array here, while `day` above gives them as JSON text; both have to be
    // read.
    const [plan] = dayPlansOf([
      {
        date: '2027-01-05',
        timeListResponses: [0, 10, 11, 12, 23].map((hour) => ({
          id: `${hour}`,
          timeFrame: { startTime: `${String(hour).padStart(2, '0')}:00`, endTime: `${(hour + 1) % 24}:00` },
          timeFrameStr: moment(hour),
          appointNum: 1,
          frameType: 1,
          appointmentPlan: { restTimeArray: [{ restStartTime: '12:00', restEndTime: '13:00' }] },
        })),
      },
    ])
    const { slots, rests } = plan!
    expect(slots.map(shopTime)).toEqual([
      midnight,
      ...[10, 11, 12, 23].map((hour) => `2027-01-05 ${hour}:00`),
    ])
    // Each slot lasts its own hour, whatever gap follows it. The one at 23:00 ends at "0:00",
    // which has to count as the next midnight and not as the one before.
    expect(slots.map(({ start, end }) => end - start)).toEqual(Array(5).fill(3600))
    expect(rests).toEqual([{ start: moment(12), end: moment(13) }])
    // The current time goes in as milliseconds, whereas slots count in seconds. It is nine o'clock
    // at the shop, so the slot at ten is still to come.
    const run = runInDay(plan!, slots[1]!, 60, moment(9) * 1000)
    expect(typeof run === 'string' ? run : idsOf(run)).toEqual(['10'])
  })
})
