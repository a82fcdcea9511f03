/*
 * Checks the wording of lesson lengths and the repair of swapped coordinates.
 */
import { expect, it } from 'vitest'
import { lessonText, positionIn } from './rentals'

const at = (clock: string) => `2027-03-01 ${clock}:00`

// 45 minutes divide to 1 and 90 to 2, which have words; 60 give 1.33, which matches no key and
// leaves the text empty.
it.each([
  [at('10:00'), at('10:45'), '一节课'],
  [at('10:00'), at('11:30'), '两节课'],
  [at('10:00'), at('11:00'), ''],
  [null, at('11:00'), ''],
])('%s to %s', (start_time, end_time, text) =>
  expect(lessonText({ order_no: '1', start_time, end_time })).toBe(text),
)

// Only a `lat` beyond 90 causes a swap: 113.3 does, 43.8 doesn't.
it.each<[string, number | string | null, number | string | null, unknown]>([
  ['as it should be', '23.1', '113.3', { latitude: '23.1', longitude: '113.3' }],
  ['the other way round', 113.3, 23.1, { latitude: 23.1, longitude: 113.3 }],
  ['in the west of the country', 43.8, 87.6, { latitude: 43.8, longitude: 87.6 }],
  ['none', null, null, undefined],
])('a position, %s', (_, lat, lng, position) => expect(positionIn({ lat, lng })).toEqual(position))
