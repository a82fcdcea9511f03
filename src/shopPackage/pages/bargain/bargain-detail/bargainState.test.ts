/*
 * Checks how far a bargain's price is cut, and which steps it offers to everybody and to one
 * viewer. All cases start from one running activity, varied by a few fields, and the offered steps
 * are compared as a short text in which their order counts too.
 */
import { expect, test } from 'vitest'
import type { BargainRecord, BargainUserRecord } from '@/utils/api'
import { progressOf, stateSteps, viewerSteps } from './bargainState'

/**
 * Without `own` there is no bargainUser, as before anybody has begun. With it the bargain belongs
 * to "me", runs and isn't bought, unless the case says otherwise.
 */
const activity = (changes: Partial<BargainRecord> = {}, own?: Partial<BargainUserRecord>): BargainRecord => ({
  id: '1',
  enable: '1',
  status: '1',
  bargainPrice: 20,
  goodsSku: { id: '2', salesPrice: 100 },
  ...(own && { bargainUser: { id: '3', bargainId: '1', userId: 'me', status: '0', isBuy: '0', ...own } }),
  ...changes,
})

// The price can fall from 100 to 20, so by 80. A cut of 30 is 37.50% of that and leaves 50
// missing; a cut of 100 is 125%, while what is missing stops at 0. A purchase counts as 100%
// whatever was cut.
test.each<[string, BargainRecord, Partial<ReturnType<typeof progressOf>>]>([
  ['a part', activity({}, { havBargainAmount: 30 }), { cutPercent: '37.50%', missing: 50, price: 70 }],
  ['fen', activity({}, { havBargainAmount: 49.9 }), { missing: 30.1, price: 50.1 }],
  [
    'more than there was',
    activity({}, { havBargainAmount: 100 }),
    { cutPercent: '125.00%', share: 125, missing: 0 },
  ],
  ['nothing to cut', activity({ bargainPrice: 100 }, { havBargainAmount: 0 }), { cutPercent: '100%' }],
  ['bought', activity({}, { havBargainAmount: 30, isBuy: '1' }), { cutPercent: '100%', share: 100 }],
])('how far the price is cut: %s', (_, bargain, progress) =>
  expect(progressOf(bargain)).toMatchObject(progress),
)

/** What can be done, and "–" for what is only told. */
const taken = (steps: { does?: string }[]) => steps.map(({ does }) => does ?? '–').join(' ')

// The two texts are what everybody sees and what "me" sees besides; an empty one means no step at
// all. The status of the activity and that of the bargain vary separately: in "own, too late" the
// activity still runs while the bargain has ended.
test.each<[string, BargainRecord, string, string]>([
  ['no bargain yet', activity(), 'start', ''],
  ['closed before it began', activity({ enable: '0', status: '0' }), '– –', ''],
  ['over', activity({ status: 2 }), '–', ''],
  ['own, going on', activity({}, { floorBuy: '0' }), 'invite', 'buy'],
  ['own, sold at the floor only', activity({}, { floorBuy: '1' }), 'invite', ''],
  ['own, at the floor', activity({}, { floorBuy: '1', status: '1' }), '–', 'buy'],
  ['own, bought', activity({}, { floorBuy: '0', isBuy: '1' }), '–', 'start'],
  ['own, too late', activity({}, { floorBuy: '1', status: '2' }), '', 'start'],
  ["a friend's", activity({}, { userId: 'other' }), 'invite', 'help another'],
  ["a friend's, helped", activity({}, { userId: 'other', bargainCut: true }), 'invite', '– another'],
  [
    "a friend's, at the floor",
    activity({}, { userId: 'other', bargainCut: true, status: '1' }),
    '–',
    'another',
  ],
  [
    "a friend's, closed",
    activity({ enable: '0', status: '2' }, { userId: 'other', status: '2' }),
    '– –',
    'another',
  ],
])('what a bargain offers: %s', (_, bargain, forAll, forViewer) => {
  expect(taken(stateSteps(bargain))).toBe(forAll)
  expect(taken(viewerSteps(bargain, 'me'))).toBe(forViewer)
})

// With floorBuy "0" an owner could buy at once, which shows that a guest isn't taken for one. Once
// the bargain's status is "1", even the help is gone.
test('a guest is offered to help, and nothing else', () => {
  const friends = { userId: 'other', floorBuy: '0' }
  expect(taken(viewerSteps(activity({}, friends), undefined))).toBe('help')
  expect(viewerSteps(activity({}, { ...friends, status: '1' }), undefined)).toEqual([])
})
