/*
 * Checks how a day's slots, sent in the form with underscores, are read by `dayPlansOf` and then
 * summed up by `periodsOf` into the parts for which tickets are sold.
 */
import { expect, it } from 'vitest'
import { timeOf } from '@/common/date'
import { dayPlansOf } from '../../components/slots'
import { periodsOf } from './periods'

const date = '2027-03-01'
const at = (clock: string) => timeOf(`${date} ${clock}`)
const slot = (clock: string, time_type: number, sold: number | string, offered: number | string = 10) => ({
  id: clock,
  time_frame: clock,
  time_frame_str: at(clock) / 1000,
  time_type,
  appoint_num: offered,
  already_appoint_num: sold,
})

it('sells a day by its parts, each with what is left of all its slots', () => {
  const time_list = [
    slot('09:00', 1, 10),
    slot('10:00', 1, '11', '10'),
    slot('11:00', 9, 0),
    slot('19:00', 3, 4),
  ]
  const [day] = dayPlansOf({ appoint_time: [{ date, time_list }] })
  // Morning: 10 - 10 plus 10 - 11 gives -1, as overselling isn't cut off at 0. Part 9 has no
  // title, so 11:00 is left out.
  expect(periodsOf(day, at('08:00'))).toEqual([
    { title: '早上', time: '09:00-10:00', left: -1, schedulingId: '09:00,10:00' },
    { title: '晚上', time: '19:00', left: 6, schedulingId: '19:00' },
  ])
  // The shortest step between starts is an hour, so the 19:00 slot ends at 20:00 and the evening
  // is over too.
  expect(periodsOf(day, at('20:30')).map(({ left }) => left)).toEqual([0, 0])
  expect(periodsOf(undefined)).toEqual([])
})
