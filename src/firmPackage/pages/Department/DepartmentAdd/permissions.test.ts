/*
 * Checks how permission ids are ticked and unticked, singly and by group, and which groups are
 * offered at all.
 */
import { expect, test } from 'vitest'
import { holdsAll, offeredGroups, toggled, toggledGroup } from './permissions'

/**
 * X in the cases below is no child of this group, so it has to survive both ticking and clearing.
 */
const group = { id: 'G', children: ['A', 'B', 'C'].map((id) => ({ id })) }

test.each([
  [['A'], ['A', 'B', 'C']],
  [
    ['X', 'C'],
    ['X', 'C', 'A', 'B'],
  ],
  [['A', 'B', 'C', 'X'], ['X']],
])('a tap on the group’s box makes %j %j', (chosen, after) => {
  expect(toggledGroup(chosen, group)).toEqual(after)
})

test('one by one they tick the box', () => {
  const all = ['B', 'A', 'C'].reduce(toggled, [] as string[])
  expect(all).toEqual(['B', 'A', 'C'])
  expect(holdsAll(all, group)).toBe(true)
  expect(holdsAll(toggled(all, 'A'), group)).toBe(false)
})

test('nobody chooses to be a supplier', () => {
  const supplier = { id: 'S', code: 'mallapi:enterprise:order:shop:supplier' }
  const goods = { id: 'P', code: 'mallapi:enterprise:shop:goods' }
  const shop = { id: 'G', code: 'mallapi:enterprise:shop' }
  // E has no children, so it is dropped as well.
  expect(offeredGroups([{ ...shop, children: [supplier, goods] }, { id: 'E' }])).toEqual([
    { ...shop, children: [goods] },
  ])
  // Once its only child is filtered out, the shop group goes too.
  expect(offeredGroups([{ ...shop, children: [supplier] }])).toEqual([])
})
