import { expect, test } from 'vitest'
import type { RemarkField } from '@/utils/api'
import { questionsOf, remarkItems } from './questions'

const field = (id: string, type: number, value: RemarkField['value']) =>
  ({ id, type, name: `name ${id}`, sort: 1, value }) as RemarkField

const fields = [
  field('a', 4, [
    { key: 'one of two', value: ['x', 'y'] },
    { key: 'only one', value: ['z'] },
  ]),
  field('b', 5, [{ key: 'several', value: ['u', 'v', 'w', 'u'] }]),
  field('c', 2, null),
  field('d', 1, ['yyyy-MM-dd']),
]

test('each group of a choice is a question', () => {
  expect(questionsOf(fields).map(({ id, name, several }) => [id, name, several])).toEqual([
    ['a0', 'one of two', false],
    ['a1', 'only one', false],
    ['b0', 'several', true],
  ])
})

test('a form is sent with what was chosen of each question', () => {
  const questions = questionsOf(fields)
  questions[0]!.answer = [1]
  questions[1]!.answer = [0]
  questions[2]!.answer = [2, 0]
  const [first, second, empty, other] = remarkItems(fields, questions)
  expect(first).toEqual({
    remarkId: 'a',
    name: 'name a',
    type: 4,
    sort: 1,
    value: [
      { key: 'one of two', value: ['y'] },
      { key: 'only one', value: ['z'] },
    ],
  })
  expect(second).toMatchObject({ value: [{ key: 'several', value: ['u', 'w', 'u'] }] })
  expect([empty, other]).toEqual([{}, expect.objectContaining({ value: ['yyyy-MM-dd'] })])
})
