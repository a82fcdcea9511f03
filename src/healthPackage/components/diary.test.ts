/*
 * Checks which group a template lands in, by its frequency and whether it is enabled.
 */
import { expect, test } from 'vitest'
import { groupsOf } from './diary'

test.each([
  ['2', true, '本周上报'],
  [0, true, '不定时上报'],
  [2, false, undefined],
  [5, true, undefined],
  [null, true, undefined],
])('a template of frequency %s, enabled %s, is listed under %s', (remindFrequency, enable, group) => {
  const template = { id: '1', templateCode: 'a', remindFrequency, enable }
  // Empty groups are left out, so undefined means listed nowhere.
  expect(groupsOf([template])[0]?.name).toBe(group)
})
