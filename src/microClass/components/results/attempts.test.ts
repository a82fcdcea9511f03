/*
 * Checks the text that timeTaken makes of a start and an end.
 */
import { expect, test } from 'vitest'
import { timeTaken } from './attempts'

// Third row: 90,060 s modulo 86,400 leaves 3,660 s, hence 61'00''.
test.each([
  ['2026-05-01 10:00:00', '2026-05-01 10:05:07', "05'07''"],
  ['2026-05-01 10:00:00', '2026-05-01 11:15:03', "75'03''"],
  ['2026-05-01 10:00:00', '2026-05-02 11:01:00', "61'00''"],
  ['2026-05-01 10:00:00', '', '0'],
  [null, '2026-05-01 10:00:00', '0'],
])('from %s to %s it took %s', (add_time, full_time, text) => {
  expect(timeTaken({ add_time, full_time })).toBe(text)
})
