/*
 * Checks who sees which entry of the user centre, and what is said of the family. The store is set
 * anew before each test to a user who acts for a firm with two granted permission codes; one test
 * switches to the user's own identity by setting the tab number to 0.
 */
import { beforeEach, expect, it } from 'vitest'
import { setFirmCode, setFirmInfo, setTabsNum } from '@/app/store'
import { archiveStatus, cardPermissions, hasLevel, hasRole, mayListOrders, permitted } from './rules'

beforeEach(() => {
  setFirmInfo({ id: '7' })
  setFirmCode(['mallapi:enterprise:order:account:emp', 'mallapi:enterprise:profit:index'])
  setTabsNum(1)
})

it.each([
  ['no code', undefined, true, true],
  ['a granted code', '3', true, true],
  ['a granted code as a number', 3, true, true],
  ['a code that is not granted', '2', false, false],
  ['the profit page, which only the nav card knows', '6', false, true],
  ['an unknown code', '9', false, false],
])('acting for an enterprise, the user sees an entry with %s', (_, code, inList, inCard) => {
  // Code 6 has no entry in the default table and is refused there, while `cardPermissions` maps it
  // to the granted profit code.
  expect(permitted({ code })).toBe(inList)
  expect(permitted({ code }, cardPermissions)).toBe(inCard)
})

it('hides nothing from a user who acts for themselves', () => {
  expect(mayListOrders()).toBe(false)
  setTabsNum(0)
  expect([permitted({ code: '2' }), permitted({ code: '9' }), mayListOrders()]).toEqual([true, true, true])
})

// Type 3 is the agent, as text or number: role 1 shuts it out and role 2 admits it. A missing type
// counts as no agent.
it.each([
  [[1], '3', false],
  [[1], undefined, true],
  [[2], 3, true],
  [[2], 0, false],
  [[3], 0, true],
  [[], 0, false],
])('roles %j show a card to distribution type %s: %s', (roles, disType, shown) => {
  expect(hasRole(roles, { disType })).toBe(shown)
})

it('matches distribution levels whole', () => {
  const levels = ['3', '5', '35'].map((disLevelId) => hasLevel({ legendList: '3,5' }, { disLevelId }))
  expect(levels).toEqual([true, true, false])
})

// The week is the current entry's position plus one: position 1 gives 2, and none found gives -1 +
// 1 = 0. For 13 months, floor(13 / 12) + 1 = 2 and 13 % 12 = 1.
it.each([
  ['preparing', { status: 1 }, '备孕中'],
  ['pregnant', { status: 2, week_array: [{}, { current: 1 }] }, '怀孕中: 2周'],
  ['pregnant, without a current week', { status: 2 }, '怀孕中: 0周'],
  [
    'a child of some months',
    {
      status: 3,
      introduction: '宝宝',
      week_array: [{ birth_week: 1 }],
      month_array: [{ current: 1, birth_month: 13 }],
    },
    '宝宝 2周岁1月',
  ],
  ['no archive', '' as const, ''],
])('says of the family: %s', (_, archive, text) => {
  expect(archiveStatus(archive)).toBe(text)
})
