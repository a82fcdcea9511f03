/*
 * Checks the activity name and both savings of an offer against an ordinary price of 99.5. Each
 * pair holds the exact amount, then the one rounded to whole yuan: 99.5 - 80 gives 19.5 and 20.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { setStorage } from '@/platform/storage'
import type { GoodsOffer } from '@/utils/api'
import { memberSaving, offerName, priceDrop } from './offers'

beforeAll(() => loadMessages())

// Each case ends by storing a user with a level, which would turn the next case's member saving
// into 0.
beforeEach(() => localStorage.clear())

test.each<[string, GoodsOffer, string | undefined, [number, number], [number, number]]>([
  ['no activity', {}, undefined, [0, 0], [0, 0]],
  ['a seckill', { marketId: '1', marketType: '2', marketBaseRulePrice: 80 }, '秒杀', [19.5, 20], [0, 0]],
  [
    'an activity of price 0',
    { marketId: '1', marketType: 0, marketBaseRulePrice: 0 },
    '特价',
    [0, 0],
    [0, 0],
  ],
  ['an unknown activity', { marketId: '1', marketType: '9' }, '', [0, 0], [0, 0]],
  ['a dearer activity', { marketId: '1', marketType: '3', marketBaseRulePrice: 120 }, '拼团', [0, 0], [0, 0]],
  ['a member price', { marketType: '4', marketBaseRulePrice: '99.4' }, undefined, [0, 0], [0.1, 0]],
  [
    'a running member price',
    { marketId: '1', marketType: 4, marketBaseRulePrice: 80 },
    '会员价',
    [0, 0],
    [0, 0],
  ],
])('%s', (_, offer, name, drop, saving) => {
  expect(offerName(offer)).toBe(name)
  // Exactly, and in whole yuan.
  expect([priceDrop(99.5, offer), priceDrop(99.5, offer, true)]).toEqual(drop)
  expect([memberSaving(99.5, offer), memberSaving(99.5, offer, true)]).toEqual(saving)
  // A user who has a level already saves nothing more, so even the 0.1 of the member price case
  // drops to 0.
  setStorage('user_info', { id: '1', userLevelId: '7' })
  expect(memberSaving(99.5, offer)).toBe(0)
})
