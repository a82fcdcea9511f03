/*
 * Expected figures fix how findings of a skin report become scores, bands and a skin type. Small
 * builders make items with just the fields that a case needs, and the tables list inputs on both
 * sides of a limit. The later tests cover what is read from a whole report, including entries that
 * are no proper findings.
 */
import { expect, test } from 'vitest'
import type { SkinReportItem } from '@/utils/api/skin'
import {
  bandianScore,
  doudouScore,
  heitouScore,
  heiyanquanScore,
  maokongScore,
  reportDetail,
  sensitivityBand,
  skinGrade,
  skinScore,
  zhouwenScore,
} from './skinReport'

const of = (fields: Partial<SkinReportItem>): SkinReportItem => ({ name: '', ...fields })
const value = (one: number | string) => of({ value: one })
const count = (one: number | string) => of({ count: one })

/**
 * The scores are computed while this table is built, before any test runs, so a function that
 * throws here fails the whole file. Numbers out of range count as nothing found: -1, 5.5 and NaN
 * blackheads give 100, as does a sensitivity of 101. Findings add up: 26 spots alone give 80, with
 * 2 of the second kind 76.
 */
const cases: Record<string, [score: number, expected: number][]> = {
  'acne and closed comedones': [
    [doudouScore(0, 0), 100],
    [doudouScore(2, 4), 100],
    [doudouScore(3, 5), 78],
    [doudouScore(6, 8), 66],
    [doudouScore(11, 11), 50],
    [doudouScore(11, 16), 40],
  ],
  blackheads: [
    ...[
      [5, 95],
      [6, 89],
      [12, 83],
      [13, 75],
      [19, 69],
      [20, 54],
      [29, 45],
      [40, 45],
      [-1, 100],
      [5.5, 100],
    ].map(([found, score]): [number, number] => [heitouScore(found!), score!]),
    [heitouScore(NaN), 100],
  ],
  'eyes, by what was found and not by what is listed': [
    [heiyanquanScore(value(0), value(2), value(0), value(0)), 100],
    [heiyanquanScore(value(1), value(0), value(0), value('0')), 96],
    [heiyanquanScore(value(1), value(2), value(3), value('1')), 68],
    [heiyanquanScore(value(1), value(7), undefined, undefined), 100],
  ],
  'wrinkles, by age': [
    ...[
      [27, 100],
      [28, 96],
      [29, 96],
      [30, 92],
      [32, 92],
      [33, 88],
    ].map(([age, score]): [number, number] => [zhouwenScore(value(age!)), score!]),
    [zhouwenScore(value(40), ...Array.from({ length: 6 }, () => value(1))), 64],
    [zhouwenScore(undefined, value(0), undefined), 100],
  ],
  spots: [
    ...[
      [0, 100],
      [1, 96],
      [9, 92],
      [16, 88],
      [26, 80],
    ].map(([found, score]): [number, number] => [bandianScore(count(found!), undefined), score!]),
    [bandianScore(count('26'), count('2')), 76],
  ],
  pores: [
    [maokongScore(value(0), value(0), value('0'), undefined), 100],
    [maokongScore(value(1), value(1), value('1'), value(1)), 80],
  ],
  sensitivity: [
    ...[
      [19, 100],
      [20, 96],
      [40, 96],
      [40.5, 92],
      [50, 92],
      [50.5, 84],
      [100, 84],
      [101, 100],
    ].map(([found, score]): [number, number] => [
      skinGrade(of({ sensitivity_intensity: found }), undefined),
      score!,
    ]),
    [skinGrade(of({ sensitivity_intensity: 80 }), count(16)), 64],
  ],
}

test.each(Object.entries(cases))('%s', (_, pairs) => {
  // Whole lists are compared, so a failure shows all scores of the group at once.
  expect(pairs.map(([score]) => score)).toEqual(pairs.map(([, expected]) => expected))
})

test('a report without findings has no score', () => {
  const detailed_report = [{ name: '面部', left: 1 }, { name: '别的' }]
  // Entries without any finding give undefined and not a perfect 100, which would pass for a
  // result.
  expect([skinScore({}), skinScore(reportDetail({ id: 1, detailed_report }))]).toEqual([undefined, undefined])
  // A single finding is enough for a score.
  expect(skinScore({ fulin: value(25) })?.radarAverage).toBe(99)
})

// Each band begins at its lower limit: 24.9 is still in 0 and 25 is in 1. The last one includes
// 100, and beyond either end there is no band.
test.each([
  [-1, undefined],
  [0, 0],
  [24.9, 0],
  [25, 1],
  [50, 2],
  [75, 3],
  [100, 3],
  [101, undefined],
])('a sensitivity of %s lies in band %s', (found, band) => {
  expect(sensitivityBand(of({ sensitivity_intensity: found }))).toBe(band)
})

test('findings go by their exact names; the first of two counts', () => {
  // The bare string, the list and null must be passed over without an error, even though two of
  // them contain a name that is looked for.
  const detailed_report = [
    '色斑',
    ['色斑'],
    null,
    { name: '斑点', count: 1 },
    { name: '色斑', count: 2 },
    { name: '色斑', count: 3 },
    { name: '肤质', skin_type: 3 },
  ]
  const report = { id: 1, detailed_report }
  // '斑点' comes first in the report but isn't taken unless the second argument names it, as in the
  // next line.
  expect(reportDetail(report).bandian?.count).toBe(2)
  expect(reportDetail(report, ['斑点', '色斑']).bandian?.count).toBe(1)
  expect(reportDetail(report).skinType).toBe('混合型')
  const skinType = (skin_type?: string | number) =>
    reportDetail({ id: 1, detailed_report: [{ name: '肤质', skin_type }] }).skinType
  // The string '0' is a type like the number 3, while an unknown number, an empty string and a
  // missing value all end as a failed detection.
  expect(['0', 3, 4, '', undefined].map(skinType)).toEqual([
    '油性',
    '混合型',
    '检测失败',
    '检测失败',
    '检测失败',
  ])
  expect(reportDetail({ id: 1 })).toEqual({})
})
