/*
 * Pins down the rules of the course pages with small tables of inputs and results, from lengths of
 * time to comment threads, without a server or a page.
 */
import { expect, test } from 'vitest'
import { isFree } from '@/components/courses/course'
import type { CourseContent } from '@/utils/api/course'
import { durationText, lessonState, shortText, threadsOf, totalDuration } from './rules'

// Fractions are cut off, not rounded: 3725.9 s are 1 h, 2 min and 5 s. A whole day falls away, so
// 90,000 s leave one hour.
test.each([
  [3725.9, '01:02:05'],
  [86_400, '00:00:00'],
  [90_000, '01:00:00'],
])('%d s last %s', (seconds, text) => expect(durationText(seconds)).toBe(text))

test('a series lasts as long as its lessons, less whole days', () => {
  expect(totalDuration(Array.from({ length: 30 }, () => ({ lesson_time: '01:00:00' })))).toBe('06:00:00')
  // A lesson without a time counts as 0: 330 + 0 + 45 = 375 s.
  expect(
    totalDuration([{ lesson_time: '00:05:30' }, { lesson_time: null }, { lesson_time: '00:00:45' }]),
  ).toBe('00:06:15')
})

test.each([
  ['教'.repeat(30), '教'.repeat(30)],
  ['教'.repeat(31), `${'教'.repeat(30)}...`],
  [null, ''],
])('an introduction is shown short', (text, short) => expect(shortText(text)).toBe(short))

// An empty price counts as free, a missing one doesn't.
test.each([
  [0, true],
  ['0.00', true],
  ['', true],
  ['19.9', false],
  [undefined, false],
  [null, false],
])('a price of %j is free: %s', (price, free) => expect(isFree(price)).toBe(free))

// The trial of '0.5' is half a minute, 30 s, and wins although the video has no address.
test.each<[string, Partial<CourseContent>, boolean, string]>([
  ['who may study opens everything', { exh_type: 1, free_time: 0, info: '' }, true, 'open'],
  ['a trial opens, whatever there is', { exh_type: 3, free_time: '0.5' }, false, 'trial'],
  ['no trial', { exh_type: '2', free_time: 0, audio_url: 'a.mp3' }, false, 'locked'],
  ['no text yet', { exh_type: 1, free_time: 0, info: '' }, false, 'missing'],
  ['no film yet, whatever else', { exh_type: '3', info: 'text' }, false, 'missing'],
  ['as the server says', { exh_type: 1, status: 3 }, false, 'playing'],
])('a lesson: %s', (_, lesson, studies, state) =>
  expect(lessonState({ id: 1, ...lesson }, studies)).toBe(state),
)

test('answers stand below what they answer, answers to answers nowhere', () => {
  const said = (id: number | string, parent_id: string) => ({ id, parent_id })
  // Comment 3 answers 2, which is itself an answer, so it appears in no thread. Ids match as text.
  const threads = threadsOf([said(1, ''), said('3', '2'), said('2', '1'), said('4', ''), said('5', '1')])
  expect(threads.map(({ comment, answers }) => [comment.id, answers.map(({ id }) => id)])).toEqual([
    [1, ['2', '5']],
    ['4', []],
  ])
})
