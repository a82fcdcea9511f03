/*
 * Runs `faultOf` over a table of entered texts for each field; a row without a second entry must
 * pass.
 */
import { expect, test } from 'vitest'
import { faultOf, type PersonField } from './rules'

/**
 * The range is checked before the pattern: '三十' becomes NaN and fails the range, while 30.5 lies
 * within it and fails the pattern for whole numbers.
 */
const ofField: Record<PersonField, [text: string, fault?: string][]> = {
  name: [['陈小满'], [' ', 'Pleaseenteryourname']],
  age: [
    ['5'],
    ['125'],
    ['', 'Pleaseenterage'],
    ['4', 'cannotless'],
    ['0', 'cannotless'],
    ['126', 'cannotless'],
    ['1000', 'cannotless'],
    ['三十', 'cannotless'],
    ['30.5', 'entercorrect'],
  ],
  phone: [
    ['13800138000'],
    ['', 'entermobile'],
    ['12800138000', 'entermobilenumber'],
    ['1380013800', 'entermobilenumber'],
    ['+8613800138000', 'entermobilenumber'],
  ],
}

test.each(
  Object.entries(ofField).flatMap(([field, cases]) =>
    cases.map(([text, fault]) => [field as PersonField, text, fault] as const),
  ),
)('%s "%s"', (field, text, fault) => {
  // The computed key stands last so that it replaces the empty default.
  const person = { gender: 1 as const, name: '', age: '', phone: '', [field]: text }
  expect(faultOf(field, person)).toBe(fault && `constitutionTest.${fault}`)
})
