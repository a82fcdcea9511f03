/*
 * Checks which texts groupSteps gives, and in which order, for the states of a group and its
 * activity.
 */
import { expect, test } from 'vitest'
import { t } from '@/app/translator'
import { groupSteps } from './groupSteps'

// An outsider's closed activity and completed group bring a line each, so the third row expects
// two texts. Codes come as strings and as numbers, and both forms have to match.
test.each([
  ['0', '1', false, ['grouponUserDetail.Joingroup']],
  ['0', '0', false, ['grouponDetail.Groupingclosed']],
  ['1', '0', false, ['grouponDetail.Groupingclosed', 'grouponUserDetail.Groupingcompleted']],
  [2, 1, false, ['grouponDetail.Activityexpired']],
  ['0', '0', true, ['grouponUserDetail.Invitefriends']],
  ['1', '1', true, ['grouponUserDetail.teambuilding']],
  ['2', '1', true, ['grouponUserDetail.groupexpired']],
])('a group of state %s in an activity of state %s, member: %s', (status, enable, isMember, texts) => {
  const steps = groupSteps({
    id: '1',
    groupId: '1',
    status,
    grouponInfo: { id: '2', enable },
    grouponUser: isMember ? { id: '3' } : null,
  })
  expect(steps.map(({ text }) => text)).toEqual(texts.map((key) => t(key)))
})
