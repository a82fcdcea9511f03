/*
 * Checks how form answers start out, when a required field counts as answered, and which days can
 * be picked. Most cases build a field, take its fresh answer, put a value in and ask
 * `firstMissing` for the place of the first gap.
 */
import { expect, test } from 'vitest'
import { timeOf } from '@/common/date'
import type { RemarkField } from '@/utils/api'
import { dayColumn, firstMissing, freshAnswers } from './remark'

const groups = [
  { key: '器型', value: ['杯', '碟'] },
  { key: '釉色', value: ['白', '绿'] },
]
const field = (
  type: number,
  value: RemarkField['value'] = null,
  required: number | string = 1,
): RemarkField => ({
  id: '7',
  name: '字段',
  type,
  sort: 3,
  required,
  value,
})
/**
 * Answers match groups by position, so the first value belongs to the first group. A plain string
 * is a single choice, an array holds ticked boxes.
 */
const picks = (...values: (string | string[])[]) =>
  values.map((value, at) => ({ key: groups[at]!.key, value }))

test('an answer begins with its field and an empty value, choices with an empty one for each group', () => {
  const [text, choice] = freshAnswers([field(2), field(4, groups)])
  expect(text).toEqual({ remarkId: '7', name: '字段', type: 2, sort: 3, value: [] })
  expect(choice!.value).toEqual(picks([], []))
})

// The last column says whether the field lets the form pass. Every choice group that has options
// needs a pick, while one filled end of a span is enough. Date fields without a known mode and
// kinds without an editor pass even when empty, because they are never demanded.
test.each<[string, RemarkField, unknown[], boolean]>([
  ['an empty text', field(2), [], false],
  ['blanks', field(3), ['  '], false],
  ['a text', field(2), ['好'], true],
  ['the text "1" as required', field(2, null, '1'), [], false],
  ['an optional field', field(2, null, 0), [], true],
  ['a day', field(1, ['yyyy-MM-dd']), ['2027-01-02'], true],
  ['a span that is open', field(1, ['select-yyyy-MM-dd']), [], false],
  ['a span from a day on', field(1, ['select-yyyy-MM-dd']), ['2027-01-02'], true],
  ['a span until a day', field(1, ['select-yyyy-MM-dd']), ['', '2027-01-02'], true],
  ['a date field that no picker fits', field(1, ['HH']), [], true],
  ['a kind without an editor', field(9), [], true],
  ['a group without options', field(5, [{ key: '空', value: [] }]), picks([]), true],
  ['one of two single choices', field(4, groups), picks('杯', []), false],
  ['both single choices', field(4, groups), picks('杯', '白'), true],
  ['a group whose boxes were all cleared', field(5, groups), picks(['杯'], []), false],
  ['several choices', field(5, groups), picks(['杯', '碟'], ['绿']), true],
  ['no picture', field(6), [], false],
  ['a picture', field(6), [{ url: '/a.png' }], true],
  ['a file', field(7), [{ name: 'a.pdf', path: '/a.pdf' }], true],
])('%s', (_, asked, value, passes) => {
  const [answer] = freshAnswers([asked])
  // With a single field the result can only be 0, its own place, or -1 for nothing missing.
  expect(firstMissing([asked], [{ ...answer!, value }])).toBe(passes ? -1 : 0)
})

test('a voice is demanded only by forms that take one', () => {
  const asked = [field(8)]
  const answers = freshAnswers(asked)
  // Kind 8 counts as known only with the third argument, so the same empty answer gives -1 without
  // it and 0 with it.
  expect([firstMissing(asked, answers), firstMissing(asked, answers, true)]).toEqual([-1, 0])
  const given = [{ ...answers[0]!, value: [{ url: '/a.mp3', times: 3 }] }]
  expect(firstMissing(asked, given, true)).toBe(-1)
})

test('the days run from tomorrow and carry their own year', () => {
  // The weekday names start with Sunday, so Tuesday the 29th takes index 2, "二". Index 3 is four
  // days after the 28th and falls in the new year.
  const days = dayColumn(timeOf('2026-12-28 15:00'), ['日', '一', '二', '三', '四', '五', '六'])
  expect([days.length, days[0], days[3], days[6]]).toEqual([
    7,
    '2026-12-29(二)',
    '2027-01-01(五)',
    '2027-01-04(一)',
  ])
})
