/*
 * Checks how raw benefit records become the totals, labels and numbers that a membership page
 * shows. The small builders below make coupons and points, which go through gradeCouponHandle or
 * memberBenefits, and openingTitles then numbers the result. Codes come both as strings and as
 * numbers, so both forms must keep matching.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { timeOf } from '@/common/date'
import type { GivenCoupon, VipBenefit } from '@/utils/api'
import {
  extraType,
  getTimeFormat,
  gradeCouponHandle,
  memberBenefits,
  openingTitles,
  worthOf,
} from './benefits'

beforeAll(loadMessages)

const cash = (reduceAmount: number, num = 1): GivenCoupon => ({
  id: `c${reduceAmount}`,
  type: '1',
  reduceAmountFlag: 1,
  reduceAmount,
  num,
})
/**
 * Its worth is a range with no reduceAmount, so it adds nothing to a cash total.
 */
const drawn: GivenCoupon = {
  id: 'r',
  type: 1,
  reduceAmountFlag: 2,
  reduceAmountDown: 5,
  reduceAmountUp: 20,
  num: 1,
}
const discount: GivenCoupon = { id: 'd', type: '2', discount: 8.8, num: 2 }
const freight: GivenCoupon = { id: 'f', type: '4', name: '同城运费券', num: 1 }

const coupons = (giveType: number, ...given: GivenCoupon[]): VipBenefit => ({
  giveType,
  type: 1,
  coupons: given,
})
const points = (giveType: number, num: number): VipBenefit => ({ giveType, type: 2, point: { num } })

test('a grade’s benefits are summed up exactly, and other kinds ignored', () => {
  // Monthly coupons are joined over all entries, while of points and opening coupons only the last
  // entry counts: 80 rather than 130, and 30 + 5 without the 99. A coupon's num doesn't multiply
  // its cash: 0.1 + 0.2 gives exactly 0.3.
  expect(
    gradeCouponHandle([
      coupons(2, cash(0.1, 2)),
      coupons(2, cash(0.2), discount),
      points(2, 50),
      points(2, 80),
      coupons(1, cash(99)),
      coupons(1, cash(30), drawn, cash(5), discount),
      points(1, 200),
      { type: 5, giveType: 2, name: '门店茶歇', icon: 'tea' },
      { type: 3, giveType: 1 },
    ]),
  ).toEqual({
    monthCouponList: [cash(0.1, 2), cash(0.2), discount],
    monthCashTotal: 0.3,
    monthCouponNumTotal: 5,
    monthPoint: 80,
    upgradeCouponCashTotal: 35,
    couponList: [drawn, discount],
    upgradePointTotal: 200,
    underlineEquitys: [{ icon: 'tea', label: '门店茶歇' }],
  })
})

// Kinds 1 and 2 get a fixed label instead of their rightName: type 2 with giveType 2 picks index 2
// * 1 + 2 - 1 = 3.
test('a member’s record says the same under other names', () => {
  expect(
    memberBenefits({
      couponsGive1: [cash(30), drawn],
      couponsGive2: [cash(10, 2)],
      points: [
        { giveType: '1', num: 200 },
        { giveType: 2, num: '100' },
      ],
      other: [
        { type: 2, giveType: 2, rightName: '积分' },
        { type: 5, giveType: 1, rightName: '生日花束' },
      ],
    }),
  ).toMatchObject({
    monthCouponNumTotal: 2,
    monthPoint: 100,
    upgradeCouponCashTotal: 30,
    couponList: [],
    upgradePointTotal: 200,
    underlineEquitys: [{ label: '每月送积分' }, { label: '生日花束' }],
  })
})

test.each<[string, VipBenefit[], coupons: string, points: string]>([
  ['points alone', [points(1, 5)], '权益一', '权益一'],
  ['after the monthly ones', [points(2, 5), points(1, 5)], '权益二', '权益二'],
  ['after opening coupons', [coupons(1, drawn), points(1, 5)], '权益一', '权益二'],
  ['after both', [points(2, 5), coupons(1, cash(5)), points(1, 5)], '权益二', '权益三'],
])('numbers: %s', (_, frontRis, ...titles) => {
  // Relies on openingTitles returning coupons before points.
  expect(Object.values(openingTitles(gradeCouponHandle(frontRis)))).toEqual(titles)
})

test('coupons in words', () => {
  expect([cash(10), drawn, discount, freight].map(worthOf)).toEqual(['10元', '5~20元', '8.8折', ''])
  expect([drawn, discount, freight].map(extraType)).toEqual(['5~20元现金券', '8.8折优惠券', '同城运费券'])
})

test('days since the end', () => {
  const end = '2027-03-01 12:00:00'
  // A day and a half has passed, which is rounded up to 2.
  expect(getTimeFormat(end, timeOf('2027-03-03 00:00'))).toBe(2)
  expect(getTimeFormat('')).toBeUndefined()
})
