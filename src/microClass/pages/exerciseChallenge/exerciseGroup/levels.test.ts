/*
 * Checks stars and minutes of exercise levels built by two small helpers, whose attempt counts as
 * handed in unless a test passes another.
 */
import { expect, test } from 'vitest'
import { minutesOf, starsOf } from './levels'

const attempt = (is_full_txt: string) => ({
  id: 1,
  exam_id: 2,
  is_full_txt,
  created_at: '2026-05-01 10:00:00',
  full_time: '2026-05-01 10:07:30',
})
const level = (userRightCount: number, sumExercisesCount: number, examJoinInfo = attempt('已交卷')) => ({
  id: 1,
  userRightCount,
  sumExercisesCount,
  examJoinInfo,
})

// Both limits are exclusive: 3 of 5 is exactly 60 % and stays at one star, 9 of 10 is exactly 90 %
// and stays at two.
test.each([
  [0, 5, 1],
  [3, 5, 1],
  [4, 5, 2],
  [9, 10, 2],
  [10, 10, 3],
])('%i right of %i give %i stars', (right, all, stars) => {
  expect(starsOf(level(right, all))).toBe(stars)
})

test('time and stars come with the hand-in', () => {
  expect(minutesOf(level(1, 1))).toBe('7.50')
  const underWay = level(1, 1, attempt('未交卷'))
  expect([minutesOf(underWay), starsOf(underWay)]).toEqual(['', 0])
})
