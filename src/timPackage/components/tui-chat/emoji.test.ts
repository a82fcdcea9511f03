import { expect, test } from 'vitest'
import { textRuns } from './emoji'

test.each([
  ['好的', ['好的']],
  ['😊', ['*']],
  ['花❤️呢😂😂', ['花', '*', '呢', '*', '*']],
  // Another skin and a joined sign are pictures of the phone's own.
  ['👍🏽 ❤️‍🔥 1', ['👍🏽 ❤️‍🔥 1']],
])('%s is drawn in the runs %j', (text, runs) => {
  expect(textRuns(text).map(({ text, picture }) => (picture ? '*' : text))).toEqual(runs)
})
