/*
 * Checks that codes are looked up as numbers: an empty text finds 0, while null and undefined
 * become NaN and find nothing.
 */
import { expect, test } from 'vitest'
import { getOrderStatusName, getRewardTypeName } from './agentNames'

test.each([
  [getOrderStatusName, '11', '已提现'],
  [getOrderStatusName, '', '待完成'],
  [getOrderStatusName, undefined, '其他'],
  [getOrderStatusName, null, '其他'],
  [getOrderStatusName, 13, '其他'],
  [getRewardTypeName, '12', '管理奖'],
  [getRewardTypeName, '', '推荐奖'],
  [getRewardTypeName, 30, '其他奖[30]'],
])('%o of %j is %s', (nameOf, code, name) => expect(nameOf(code)).toBe(name))
