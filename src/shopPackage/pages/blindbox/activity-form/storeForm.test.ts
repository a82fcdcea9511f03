/*
 * Checks how a shop's form turns its fields into questions, first answers and an amount to pay.
 * Answers are built by answersOf from a field made here, and the group test then passes them
 * through the shared remark helpers, as taps on the form would.
 */
import { expect, test } from 'vitest'
import { pickedOf, pickOption } from '@/components/remark/remark'
import type { RemarkField, RemarkPick } from '@/utils/api'
import { amountOf, answersOf, fieldsOf } from './storeForm'

const name = '房间安排'
const field = (type: number, value: RemarkField['value'] = null): RemarkField => ({
  id: '1',
  name,
  type,
  value,
})

test.each([
  ['3.7', 3],
  ['1.9', 1],
  ['0.5', 0],
  ['-2', 0],
  ['两间', 0],
  ['3间', 0],
  ['', 0],
  ['Infinity', 0],
])('the amount of %j is %d', (text, amount) => {
  const [answer] = answersOf([field(2)])
  // The decoy with 9 comes first, so an amount read by position instead of by name would fail each
  // row.
  expect(
    amountOf(
      [
        { ...answer!, name: '其他', value: ['9'] },
        { ...answer!, value: [text] },
      ],
      name,
    ),
  ).toBe(amount)
})

test('a group that is left alone is sent whole and drawn without a tick; one that was cleared is sent empty', () => {
  const group = { key: '加购', value: ['早餐', '接送'] }
  const choice = field(5, [group])
  const [answer] = answersOf([choice])
  let picks = answer!.value as RemarkPick[]
  expect([picks, pickedOf(group, picks[0])]).toEqual([[group], []])
  // The first tap replaces the whole group by the one option; the second takes that option away
  // and leaves an empty list.
  for (const sent of [['接送'], []]) {
    picks = pickOption(choice, picks, 0, '接送')
    expect(picks).toEqual([{ key: '加购', value: sent }])
  }
})

test('every day but one with an hour is a single date', () => {
  // Just the first mode survives; fieldsOf overwrites the other three with the plain date.
  const modes = ['yyyy-MM-dd-HH-mm-ss', 'yyyy-MM-dd', 'select-yyyy-MM-dd', 'HH']
  expect(fieldsOf(modes.map((mode) => field(1, [mode]))).map(({ value }) => value?.[0])).toEqual([
    modes[0],
    ...modes.slice(1).fill('yyyy-MM-dd'),
  ])
})
