/*
 * Builds small takeaway orders and checks the titled rows made from them, along with the helpers
 * that shorten a name and write a time. The messages are loaded before the tests, because the rows
 * take their titles and some of their values from the translator and are looked up here by those
 * words.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { timeOf } from '@/common/date'
import type { TakeawayOrder } from '@/utils/api'
import { deliveryRows, filterUserName, orderRows, setMiaoTime } from './rows'

beforeAll(() => loadMessages())

const order = (more: Partial<TakeawayOrder>): TakeawayOrder => ({
  id: '1',
  orderNo: 'WM1',
  shopId: '2',
  ...more,
})
/**
 * Undefined stands both for a row that is missing and for a row without a value.
 */
const valueOf = (rows: { title: string; value?: string | null }[], name: string) =>
  rows.find(({ title }) => title === name)?.value

test('the receiver is shown without their full name and number', () => {
  expect([filterUserName('陈小满'), filterUserName('')]).toEqual(['陈**', ''])
  const foodUserAddress = {
    userName: '陈小满',
    gender: '1',
    telNum: '13800138000',
    cityName: '广州市',
    street: '庙前西街',
    streetNumber: null,
  }
  // The order names no province and has null for the street number: both drop out, and city and
  // street are joined without a gap.
  expect(valueOf(deliveryRows(order({ foodUserAddress })), '配送地址')).toBe(
    '陈**(先生) 138****8000\n广州市庙前西街',
  )
  expect(valueOf(deliveryRows(order({})), '配送地址')).toBeUndefined()
})

test('a time of today has no day', () => {
  // The same moment is passed as the present, so the result doesn't depend on the day the test
  // runs. timeOf gives milliseconds, hence the division.
  const noon = timeOf('2026-05-06 12:05')
  expect(setMiaoTime(noon / 1000, noon)).toBe('12:05')
  expect(setMiaoTime(noon / 1000 + 86_400, noon)).toBe('05-07 12:05')
  expect(setMiaoTime(null, noon)).toBe('')
})

test('a meal that was ordered ahead says for when', () => {
  const wanted = (userAssignTime: number) =>
    valueOf(deliveryRows(order({ createTime: '2026-05-06 12:00:00', userAssignTime })), '期望时间')
  const ordered = timeOf('2026-05-06 12:00') / 1000
  // 45 minutes stay under the limit of one hour, while a whole day goes beyond it.
  expect(wanted(ordered + 45 * 60)).toBe('立即配送')
  expect(wanted(ordered + 86_400)).toBe('05-07 12:00')
})

test('what the server leaves out of a bill is nothing', () => {
  const rows = orderRows(order({ salesPrice: 40, freightPrice: 5, platformDiscountAmount: 0 }))
  expect(valueOf(rows, '商品小计')).toBe('￥40.00+￥5.00运费')
  expect(valueOf(rows, '包装费用')).toBe('￥0.00')
  expect(valueOf(rows, '平台优惠')).toBeUndefined()
  // An amount may also come as text; it keeps its row as long as it isn't zero as a number.
  expect(valueOf(orderRows(order({ platformDiscountAmount: '3.50' })), '平台优惠')).toBe('-￥3.50')
})
