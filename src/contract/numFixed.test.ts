/*
 * Runs the number and status filters from one table of names, arguments and results.
 */
import { expect, test } from 'vitest'
import * as filters from './numFixed'

type Filter = (...values: unknown[]) => unknown
/**
 * Looking filters up by name, with loose types, lets a row pass values such as null or a text
 * without a number.
 */
const all = filters as unknown as Record<string, Filter>

// In plain floating point 4.35 * 100 falls just short of 435, and cutting that would give 4.34.
// 1.005 is stored slightly below its written value, hence "1.00".
test.each<[name: string, values: unknown[], result: unknown]>([
  ['fixedNum', [2], '2.00'],
  ['fixedNum', [1.005], '1.00'],
  ['fixedNum', [null], undefined],
  ['fixedNumTwo', [1.999], '1.99'],
  ['fixedNumTwo', [-1.239], '-1.23'],
  ['fixedNumTwo', ['4.35'], '4.35'],
  ['fixedNumTwo', [1.2349, 3], '1.234'],
  ['fixedNumTwo', [''], 0],
  ['fixedNumTwo', ['面议'], 0],
  ['parseFloatNum', ['12.5元'], 12.5],
  ['floatNum', [''], 0],
  ['includeBool', [[1, 2], 2], true],
  ['includeBool', ['ab', 'c'], false],
  ['getPercent', [1, 3], '33.33'],
  ['percentage', [1, 3], '33%'],
  ['percentage', [29, 100], '29%'],
  ['accAdd', ['元', 2], 2],
  ['accAdd', [0.1, 0.2], 0.3],
  ['accSub', [0.3, 0.1], 0.2],
  ['accMul', ['0.07元', 100], 7],
  ['accDiv', [0.69, 0.1], 6.9],
  ['accDiv', [0, 0], 0],
  ['getOrderStatusName', ['1'], '已完成'],
  ['getOrderStatusName', [''], '待完成'],
  ['getOrderStatusName', [null], '其他'],
])('%s of %j is %j', (name, values, result) => {
  expect(all[name]!(...values)).toEqual(result)
})
