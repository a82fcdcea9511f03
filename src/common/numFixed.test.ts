import { expect, test } from 'vitest'
import * as filters from './numFixed'

type Filter = (...values: unknown[]) => unknown
const all = filters as unknown as Record<string, Filter>

test.each<[name: string, values: unknown[], result: unknown]>([
  ['replaceStar', ['林夕'], '林夕'],
  ['replaceStar', ['欧阳修'], '欧**'],
  ['replaceStar', ['abcd'], 'a**d'],
  ['replaceStar', ['abcde'], 'ab*de'],
  ['replaceStar', ['abcdefgh'], 'ab****gh'],
  ['replaceStar', ['13800138000'], '138*****000'],
  ['splitNum', [12.5, 0], '12'],
  ['splitNum', [12.5, 1], '5'],
  ['splitNum', [12, 1], '00'],
  ['splitNum', ['8.90', 1], '90'],
  ['splitNum', [undefined, 0], '0'],
  ['rewardType', [7], '签到'],
  ['rewardType', ['7'], '预留类型'],
  ['commissionType', [13], '预留类型'],
])('%s of %j is %j', (name, values, result) => {
  expect(all[name]!(...values)).toEqual(result)
})
