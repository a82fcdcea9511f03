/*
 * Checks both directions of an answer: from what the user gave to what the server takes, and from
 * the recorded text back to the choices.
 */
import { expect, test } from 'vitest'
import { answerOf, isRightChoice, nothingGiven, recordedOf } from './answers'

const option = JSON.stringify([
  { item: 'A', msg: '盖碗', is_right: 0 },
  { item: 'AB', msg: '茶则', is_right: 1 },
  { item: 'C', msg: '茶匙', is_right: '1' },
])
/**
 * Labels go out in the order of the options, so C and A become 'A,C'.
 */
const all = { chosen: ['C', 'A'], text: '先温杯', files: ['/1.jpg', '/2.jpg'] }

test.each([
  [1, { chosen: ['AB'] }, 'AB', ''],
  [2, {}, 'A,C', ''],
  [31, {}, '先温杯', ''],
  [32, {}, '先温杯', '/1.jpg,/2.jpg'],
  [33, { files: ['/a.mp3'] }, '', '/a.mp3'],
  [34, {}, '', '/1.jpg,/2.jpg'],
  ['32', nothingGiven(), '', ''],
])('a question of type %s is answered with its own part of what was given', (type, given, answer, files) => {
  expect(answerOf({ type, option }, { ...all, ...given })).toEqual({ answer, file_answer_url: files })
})

test('a label that stands within another one was not chosen', () => {
  // Searching the text 'AB' for 'A' would find a choice nobody made; labels are compared whole.
  const question = { type: 1, option, user_answer: 'AB', userExercises: null }
  expect(recordedOf(question)).toEqual({ chosen: ['AB'], text: 'AB', files: [] })
  expect(isRightChoice(question)).toBe(true)
  expect(isRightChoice({ ...question, user_answer: 'A' })).toBe(false)
})
