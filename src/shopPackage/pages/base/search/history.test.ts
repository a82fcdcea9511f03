/*
 * Runs the search history through one sequence: repeating a word, overfilling the list, moving an
 * entry to the front and clearing it.
 */
import { beforeEach, expect, test } from 'vitest'
import { forgetSearches, remember, searchHistory } from './history'

beforeEach(() => localStorage.clear())
const names = () => searchHistory().map(({ name }) => name)

test('keeps the last ten, each once, the last one first', () => {
  for (const word of 'aba') remember(word)
  expect(names()).toEqual(['a', 'b'])
  // Nine more words make eleven, so the oldest, b, falls out.
  for (const word of 'cdefghijk') remember(word)
  expect(names().join('')).toBe('kjihgfedca')
  remember('d')
  expect(names().join('')).toBe('dkjihgfeca')
  forgetSearches()
  expect(names()).toEqual([])
})
