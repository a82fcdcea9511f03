/*
 * Checks how marketing activities turn into titles, which ones a cart line begins with, and how
 * lines are grouped by activity and moved between groups. A small builder supplies a complete
 * activity, and each case overrides just the fields it is about.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import type { MarketActivity } from '@/utils/api'
import { firstActivities, groupByActivity, moveToActivity, shopChoices, type JoiningLine } from './activities'

// The expected titles are Chinese texts that come from the translator, so its messages have to be
// there first.
beforeAll(() => loadMessages())

/**
 * costType 2 makes it one of the shop's activities; 1 makes it the platform's.
 */
const activity = (id: string, more: Partial<MarketActivity> = {}): MarketActivity => ({
  id,
  name: `活动${id}`,
  type: 1,
  condition: 1,
  costType: 2,
  rules: [{ condition: 100, value: 20 }],
  ...more,
})

test.each<[string, Partial<MarketActivity>, string]>([
  [
    'money off in steps',
    {
      rules: [
        { condition: 100, value: 20 },
        { condition: 200, value: 50 },
      ],
    },
    '满100元减20元；满200元减50元',
  ],
  [
    'a discount for every second piece',
    { type: 2, condition: 2, ruleWay: 1, rules: [{ condition: 2, value: 8 }] },
    '每满2件打8折',
  ],
  ['a discount by amount', { type: 2, rules: [{ condition: 100, value: 9 }] }, '满100元打9折'],
])('the title of %s', (_, more, title) => {
  expect(firstActivities([activity('a', more)])).toMatchObject({ marketId: 'a', marketTitle: title })
})

test('a line begins with the first activity of its shop and of the platform', () => {
  const activities = [
    activity('p', { costType: 1, discountRule: { allows: [2] } }),
    activity('a', { discountRule: { allows: [1] } }),
    activity('b'),
    activity('other', { costType: null }),
  ]
  // `p` is first in the list but goes to `platformItems`, so the shop's place falls to `a`, ahead
  // of `b`.
  expect(firstActivities(activities)).toMatchObject({
    marketId: 'a',
    marketCouponEnable: true,
    marketPointEnable: false,
    platformItems: { id: 'p', name: '活动p', parentTitle: '满100元减20元' },
    platformCouponEnable: false,
    platformPointEnable: true,
  })
  // With the platform's activity alone, the shop's fields fall back to an empty id and to coupons
  // being allowed.
  expect(firstActivities(activities.slice(0, 1))).toMatchObject({ marketId: '', marketCouponEnable: true })
  expect(shopChoices(activities).map(({ value }) => value)).toEqual(['a', 'b'])
})

interface Line extends JoiningLine {
  name: string
}
const choices = shopChoices([activity('a'), activity('b')])
/**
 * The first letter names the activity, and `o` stands for none.
 */
const line = (name: string): Line => ({ name, marketId: name.startsWith('o') ? '' : name[0] })
const told = (groups: { market?: { id: string }; list: Line[] }[]) =>
  groups.map(({ market, list }) => `${market?.id ?? ''}: ${list.map(({ name }) => name).join(' ')}`)

test('lines stand by activity, and go over from one to another', () => {
  // The same goods twice are two lines as well.
  const lines = ['a1', 'b1', 'a2', 'o1', 'a1'].map(line)
  const groups = groupByActivity(lines, () => choices)
  // `b1` opens its group above that of `a`; later lines of `a` go to the front of their list, and
  // `o1` stays below.
  expect(told(groups)).toEqual(['b: b1', 'a: a1 a2 a1', ': o1'])
  const joined = moveToActivity(groups, lines[1]!, choices[0]!)
  expect(told(joined)).toEqual(['a: b1 a1 a2 a1', ': o1'])
  // The group of `b` vanished when its last line left, so `a2` opens a new one on top.
  expect(told(moveToActivity(joined, lines[2]!, choices[1]!))).toEqual(['b: a2', 'a: b1 a1 a1', ': o1'])
})
