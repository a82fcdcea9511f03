/*
 * Mounts `TwoColumns` with made-up column heights and compares which items land in which column.
 * `deal` feeds it one list after another and joins the text of both columns with "|", so a whole
 * run of dealing reads as one string.
 */
import { createApp, h, nextTick, shallowRef } from 'vue'
import { expect, test, vi } from 'vitest'
import TwoColumns from './TwoColumns.vue'

interface Item {
  name: string
}
/**
 * One new object per letter: `named('xyz')` shares no item with an earlier list, even where
 * letters agree.
 */
const named = (names: string) => [...names].map((name) => ({ name }))

/** Draws the columns over several lists; each list comes while the columns have the heights beside it. */
async function deal(steps: [list: Item[], heights?: [number, number]][], options: object = {}) {
  let heights: [number, number] = [0, 0]
  // Stands in for layout: a column gets the height at its own index among its parent's children,
  // read at the moment of the call.
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockImplementation(function (this: HTMLElement) {
    return heights[[...this.parentElement!.children].indexOf(this)]!
  })
  const items = shallowRef<Item[]>([])
  const host = document.createElement('div')
  const app = createApp(() =>
    h(
      TwoColumns<Item>,
      { items: items.value, ...options },
      { default: ({ item }: { item: Item }) => item.name },
    ),
  )
  app.mount(host)
  for (const [list, high] of steps) {
    // Set before the list changes, so that measuring caused by the new list already meets these
    // heights.
    heights = high ?? [0, 0]
    items.value = list
    // A timer lets pending promise work finish before the next step; `nextTick` then waits for
    // drawing that this work has asked for.
    await new Promise((resolve) => setTimeout(resolve))
    await nextTick()
  }
  const columns = [...host.querySelectorAll('.two-columns-side')].map((column) => column.textContent)
  app.unmount()
  return columns.join('|')
}

const first = named('abcd')
/**
 * Begins with the very objects of `first`, as a list does that got a further page. With heights
 * 300 and 200, "e" goes right, "f" left and "g" right: "acf|bdeg".
 */
const grown = [...first, ...named('efg')]

test.each<[string, Parameters<typeof deal>, string]>([
  ['the first item of an empty list goes left', [[[first]]], 'ac|bd'],
  ['or right, where a tie goes right', [[[first]], { tie: 'right' }], 'bd|ac'],
  ['a page begins in the shorter column', [[[first], [grown, [300, 200]]]], 'acf|bdeg'],
  ['and at the tie side of equal ones', [[[first], [grown, [200, 200]]]], 'aceg|bdf'],
  [
    'another list is dealt by the heights of the old one',
    [[[first], [named('xyz'), [100, 200]]], { tie: 'right' }],
    'xz|y',
  ],
  ['a list begun anew forgets them', [[[first], [[], [300, 200]], [named('xyz')]]], 'xz|y'],
  ['each to the shorter column', [[[first, [10, 20]]], { each: true }], 'abcd|'],
  ['each, equally high columns by their number', [[[first]], { each: true }], 'ac|bd'],
  [
    'known heights need no measuring',
    [[[first, [900, 0]]], { each: true, heightOf: ({ name }: Item) => (name === 'a' ? 3 : 1) }],
    'a|bcd',
  ],
])('%s', async (_, [steps, options], columns) => {
  expect(await deal(steps, options)).toBe(columns)
})
