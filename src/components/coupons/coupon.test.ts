/*
 * Checks the texts on a coupon's card, and how a discount is worded, against the loaded messages.
 * Each case lays its changes over one base coupon, and the card's texts are joined with bars into
 * one string, so a text that is missing or out of place fails the case.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import type { CouponRecord } from '@/utils/api'
import { discountWorth } from '@/common/discountWorth'
import { couponTexts } from './coupon'

beforeAll(() => loadMessages())

const base = {
  id: '1',
  name: '兑一本',
  premiseAmount: 99,
  belongFlag: 1,
  suitType: '1',
  expireType: 1,
  validDays: 7,
}
/**
 * The end time on the user's copy wins over expireType, so these cases show a date although the
 * base says 7 days. A relationType of 5 also empties the owner and changes the badge.
 */
const received = (relationType: number) => ({ id: '2', relationType, validEndTime: '2027-01-01 00:00:00' })

test.each<[string, Partial<CouponRecord>, string]>([
  [
    'money off',
    { type: 1, reduceAmountFlag: '1', reduceAmount: 30 },
    '￥30|平台券|满99元可用|全部商品可用|领取后7天有效|现金',
  ],
  [
    'a random amount of a shop',
    { type: '1', reduceAmountFlag: 2, reduceAmountDown: 5, reduceAmountUp: 20, belongFlag: '2' },
    '￥5-20|店铺券|满99元可用|全部商品可用|领取后7天有效|现金',
  ],
  ['money off of unknown worth', { type: '1' }, '|平台券|满99元可用|全部商品可用|领取后7天有效|现金'],
  [
    'a discount until a day',
    { type: '2', discount: 8.5, suitType: 3, expireType: '2', validEndTime: '2027-02-01' },
    '8.5折|平台券|满99元可用|指定商品不可用|有效期至|2027-02-01|折扣',
  ],
  [
    'an exchange',
    { type: '3', suitType: '2', belongFlag: null },
    '兑换券||兑一本|指定商品可用|领取后7天有效|兑换',
  ],
  [
    'freight, received',
    { type: 4, freightReduceAmount: 8, suitType: null, couponUser: received(1) },
    '￥8|平台券|满99元可用||有效期至|2027-01-01 00:00:00|运费',
  ],
  [
    'the daily offer',
    { type: 1, reduceAmountFlag: 1, reduceAmount: 6, couponUser: received(5) },
    '￥6||满99元可用|全部商品可用|有效期至|2027-01-01 00:00:00|天天神券',
  ],
])('%s', (_, coupon, told) => {
  const {
    currency = '',
    amount,
    unit = '',
    owner = '',
    title,
    lines,
    badge,
  } = couponTexts({ ...base, ...coupon })
  // Empty texts keep their place: without a suitType the first line is '', hence the two bars in
  // the freight case.
  expect([currency + amount + unit, owner, title, ...lines, badge].join('|')).toBe(told)
})

// The unit decides the number: 8.8 tenths to pay read as 12 percent off, since 100 - 88 = 12.
test.each([
  [8.8, '折', '8.8折'],
  ['8.8', '% off', '12% off'],
  ['', '% off', '% off'],
])('a discount of %s reads %s', (tenths, word, read) => {
  const { amount, unit } = discountWorth(tenths, word)
  expect(amount + unit).toBe(read)
})
