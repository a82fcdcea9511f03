/*
 * Chains taps by feeding each result back in as the next shown count, starting from fewAnswers.
 */
import { expect, test } from 'vitest'
import { answersAfterTap, fewAnswers } from './comment'

// By tens, 2 goes to 10 and not 12, and the total of 23 doesn't cap the last step at 30.
test.each([
  ['all at once and folded again', 5, false, [Infinity, 2, Infinity]],
  ['by tens', 23, true, [10, 20, 30]],
])('answers open %s', (_, total, byTens, steps) => {
  let shown = fewAnswers
  expect(steps.map(() => (shown = answersAfterTap(shown, total, byTens)))).toEqual(steps)
})
