/*
 * Checks which condition a feed sends for each kind of tab, including a nearby tab whose position
 * isn't known.
 */
import { expect, test } from 'vitest'
import { setStorage } from '@/platform/storage'
import { tabCondition } from './useDynamics'

const place = { latitude: 23.1, longitude: 113.3 }

test.each([
  ['nothing chosen', undefined, undefined, { status: 1 }],
  ['a category', '12', place, { category_id: '12', status: 1 }],
  ['followed', 'guan', place, { type: 5, status: 1, user_id: '7' }],
  ['featured', 'jing', place, { type: 6, status: 1 }],
  ['nearby', 'fujin', place, { category_id: 'fujin', status: 1, ...place }],
  ['nearby without a position', 'fujin', {}, { category_id: 'fujin', status: 1 }],
])('%s', (_, tab, position, sent) => {
  // The 'followed' tab takes its `user_id` from the stored user.
  setStorage('user_info', { id: '7' })
  // The round trip through JSON drops undefined fields, as sending does: with no tab chosen,
  // `category_id` vanishes.
  expect(JSON.parse(JSON.stringify(tabCondition(tab, position)))).toEqual(sent)
})
