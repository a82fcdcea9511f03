/*
 * Checks the hour arithmetic of seckill halls at the edges of an hour: a hall's state, the
 * milliseconds that are left, and the hall that the list begins with.
 */
import { expect, test } from 'vitest'
import { timeOf } from '@/common/date'
import { firstHall, hallState, hourLeft } from './halls'

const at = (hour: number, minute = 0) => timeOf(`2027-01-01 ${hour}:${minute}`)
const halls = [8, 9, 12].map((hallTime) => ({ id: String(hallTime), hallTime }))

test.each([
  [at(8, 59), 1],
  [at(9), 2],
  [at(9, 59), 2],
  [at(10), 3],
])('the hall of nine o’clock at %i is in state %i', (now, state) =>
  expect(hallState({ hallTime: '9' }, now)).toBe(state),
)

test('a hall lasts until the hour is over', () => {
  expect(hourLeft(at(9, 40))).toBe(20 * 60_000)
  expect(hourLeft(at(23, 59))).toBe(60_000)
})

// At 10 the hall of nine is over and none runs, so the next one, 12, is taken; at 13 all are over
// and the last of the list remains.
test.each([
  [at(7), '8'],
  [at(9, 30), '9'],
  [at(10), '12'],
  [at(13), '12'],
])('at %i the list begins with the hall of %s o’clock', (now, id) =>
  expect(firstHall(halls, now)?.id).toBe(id),
)
