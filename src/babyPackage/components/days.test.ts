/*
 * Pins the edges of the day rules against a fixed moment, 2025-03-10 15:30, so that the results
 * don't depend on the clock.
 */
import { expect, test } from 'vitest'
import { timeOf } from '@/common/date'
import { birthdayFault, dayOf, dayText, dueDate, dueDateFault, fertileDays } from './days'

const now = timeOf('2025-03-10 15:30')

// The due day counts as its midnight, so 10 March already lies before 15:30; 15 December is
// exactly 280 days on and still passes.
test.each([
  ['2025/3/10', '预产期应大于当前时间'],
  ['2025/3/11', undefined],
  ['2025/12/15', undefined],
  ['2025/12/16', '预产期应在当前时间40周内'],
])('a child is expected on %s: %s', (date, fault) => expect(dueDateFault(date, now)).toBe(fault))

test.each([
  ['2022/3/10', '孩子档案不可超过3年'],
  ['2022-03-11', undefined],
  ['2025/3/10', undefined],
  ['2025/3/11', '孩子生日不可大于当前时间'],
])('a child is born on %s: %s', (date, fault) => expect(birthdayFault(date, now)).toBe(fault))

// A cycle of 30 puts ovulation 30 - 14 = 16 days after 1 January.
test('what follows from the first day of the last period', () => {
  expect(dueDate('2025/1/1')).toBe('2025/10/08')
  expect(dayText(dayOf('2025/10/8', -280))).toBe('2025/01/01')
  expect(fertileDays('2025/1/1', 30)).toEqual({
    ovulation: '2025/1/17',
    easyPregnancy: '2025/1/12--2025/1/21',
  })
  expect(fertileDays('2025/1/28', 24)).toEqual({
    ovulation: '2025/2/7',
    easyPregnancy: '2025/2/2--2025/2/11',
  })
})
