/*
 * Calls the helpers behind the activity pages directly with small inputs. The tables take one
 * helper each, with a row for every edge that matters. The last test follows a single enrolment
 * from its order through its forms to the request, all of it built from `tea`.
 */
import { expect, test } from 'vitest'
import type { ActivityRecord } from '@/utils/api'
import {
  enrolment,
  enrolmentOrder,
  entryOf,
  firstEmpty,
  formatCount,
  freshEntry,
  masked,
  placesLeft,
  readMemberCode,
} from './activities'

/**
 * The id is too large for a number to hold exactly, so it stays text. Of the two fields only the
 * first must be filled.
 */
const tea: ActivityRecord = {
  id: '1718000000000000700',
  activityName: '工夫茶',
  amount: '19.9',
  shopId: '11',
  otherParam: [{ key: '姓名', is_require: true }, { key: '口味' }],
}

// 90000 s become 1500 minutes, then 25 hours, then 1 day and 1 hour.
test.each([
  [9, '00时00分09秒'],
  [60, '00时00分60秒'],
  [61, '00时01分01秒'],
  [3600, '00时60分00秒'],
  [86400, '24时00分00秒'],
  [90000, '1天01时00分00秒'],
])('%i seconds left', (left, text) => expect(formatCount(left)).toBe(text))

// Only an `isRecruitNum` of 2 sets a limit; 6 enrolled for 5 places give 0, not -1.
test.each([
  [{ isRecruitNum: 2, recruitNum: 5, signUpNum: 3 }, 2],
  [{ isRecruitNum: 2, recruitNum: 5, signUpNum: 5 }, 0],
  [{ isRecruitNum: 2, recruitNum: 5, signUpNum: 6 }, 0],
  [{ isRecruitNum: 1, recruitNum: 0, signUpNum: 9 }, Infinity],
])('an activity with %o has %d places left', (changes, left) =>
  expect(placesLeft({ ...tea, ...changes })).toBe(left),
)

test.each([
  ['13800138000', '138****8000'],
  ['陈小满', '陈**'],
  ['满', '满**'],
  ['', ''],
])('"%s" is masked', (value, text) => expect(masked(value)).toBe(text))

// `isSign` becomes a boolean, and a scene may arrive percent-encoded.
test.each([
  [{ id: '5' }, { id: '5', isSign: false }],
  [
    { id: '5', isSign: '1' },
    { id: '5', isSign: true },
  ],
  [{ scene: 'id=5&isSign=1' }, { id: '5', isSign: true }],
  [{ scene: 'id%3D5%26isSign%3D1' }, { id: '5', isSign: true }],
])('a page opened with %o', (query, entry) => expect(entryOf(query)).toEqual(entry))

// The first id stands unquoted and must still keep its last digits. "null" is valid JSON but no
// object.
test.each([
  ['{"acvitityId":1718000000000000700,"userId":"7"}', { acvitityId: '1718000000000000700', userId: '7' }],
  ['{"acvitityId":"5"}', undefined],
  ['https://example.com/', undefined],
  ['null', undefined],
  ['', undefined],
])('the code %s', (text, code) => expect(readMemberCode(text)).toEqual(code))

test('three people pay exactly three times the fee, and their forms follow the payment', () => {
  // Plain multiplication would give 59.699999999999996.
  expect(enrolmentOrder(tea, 3)).toEqual({
    paymentPrice: 59.7,
    name: '工夫茶',
    orderType: 0,
    orderTypeName: '活动订单',
    items: [{ relationId: tea.id, payAmount: 19.9, costAmount: 0, num: 3, itemName: '工夫茶', shopId: '11' }],
  })
  const entry = freshEntry(tea)
  expect(firstEmpty([entry])?.key).toBe('姓名')
  entry.otherParam[0]!.value = '何美玲'
  // Each fresh entry copies the fields, so the name filled in above leaves the second form empty.
  expect(firstEmpty([entry, freshEntry(tea)])?.key).toBe('姓名')
  expect(firstEmpty([entry])).toBeUndefined()
  // `data` follows the entries, not the count: one form may stand for three people.
  expect(enrolment(tea, 3, [entry], '27')).toEqual({
    acvitityId: tea.id,
    count: 3,
    cost: 59.7,
    orderId: '27',
    data: [{ phone: '', userName: '', remark: '', orderId: '27', otherParam: entry.otherParam }],
  })
})
