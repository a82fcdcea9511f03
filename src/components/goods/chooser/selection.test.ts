/*
 * Runs the choice helpers on small spec groups and variants built from short strings. One table
 * checks what a chooser opens with, and a second test follows a single choice through taps. Value
 * ids double as names, so variant ids such as "red-M" show which combination was found.
 */
import { expect, test } from 'vitest'
import type { SkuRecord, SpecGroup } from '@/utils/api'
import { chosenSku, firstChoice, openValues, toggled } from './selection'

/** "red/blue S/M" with one letter or word a value, which is its id too. */
const groupsOf = (text: string, checked: string[] = []): SpecGroup[] =>
  text.split(' ').map((values, at) => ({
    id: `group ${at}`,
    value: `Group ${at}`,
    checked: checked[at],
    leaf: values.split('/').map((value) => ({ id: value, value })),
  }))
/**
 * Splits each id at "-" into its values, so a value itself must not contain a hyphen.
 */
const skusOf = (text: string): SkuRecord[] =>
  text.split(' ').map((id) => ({
    id,
    specs: id.split('-').map((value) => ({ specValueId: value, specValueName: value })),
  }))

test.each([
  ['the first combination there is', 'red/blue S/M', 'blue-M red-M', [], 'red-M'],
  ['the values that the groups came with', 'red/blue S/M', 'red-S blue-S blue-M', ['blue', 'M'], 'blue-M'],
  ['as many of them as still go together', 'red/blue S/M', 'red-S blue-S', ['blue', 'M'], 'blue-S'],
  ['nothing when no variant has the first value', 'red/blue S/M', 'blue-M', [], undefined],
  ['the own values of a cart line even then', 'red/blue S/M', 'blue-M', ['blue', 'M'], 'blue-M'],
])('a chooser opens with %s', (_, spec, variants, checked, found) => {
  const skus = skusOf(variants)
  const choice = firstChoice(groupsOf(spec, checked), skus)
  expect(chosenSku(skus, choice)?.id).toBe(found)
  // The search stops at the first group, so the second stays empty too.
  if (!found) expect(choice).toEqual(['', ''])
})

test('a value is open while one variant has it beside all that is chosen elsewhere', () => {
  const groups = groupsOf('red/blue S/M/L')
  const skus = skusOf('red-S blue-M')
  const open = (...choice: string[]) => [...openValues(groups, skus, choice)].sort().join(' ')
  let choice = firstChoice(groups, skus)
  expect(open(...choice)).toBe('S red')
  choice = toggled(choice, 1, 'S')
  expect(choice).toEqual(['red', ''])
  // With only red chosen, blue-M differs in one group and so opens blue, but not M.
  expect(open(...choice)).toBe('S blue red')
  choice = toggled(choice, 0, 'blue')
  expect(open(...choice)).toBe('M blue red')
  // L stays closed because no variant has it.
  expect(open('', '')).toBe('M S blue red')
})
