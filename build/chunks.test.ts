/*
 * Checks, on small made-up graphs, which modules a page brings and which shares end up in one
 * file. Modules are a table of code read through a lookup, shares are built by hand, so no bundler
 * has to run. Results are sorted or joined into names before they are compared.
 */
import { expect, test } from 'vitest'
import { readGraph } from './graph.ts'
import { joinShares, type Share } from './shares.ts'

test('a module that passes names on brings only what is taken by name', () => {
  const code: Record<string, string> = {
    api: `export * from './goods'; export { pay as payFor } from './orders'; export const type = 1`,
    goods: `import { call } from './request'; export const goodsGet = call()`,
    orders: `export const pay = 1, list = 2`,
    request: `export const call = () => 1`,
    page: `import { goodsGet } from './api'; import './look.css'`,
    cashier: `import { payFor, type } from './api'`,
    every: `import * as api from './api'`,
  }
  // The ids must come in the order of the code, since `readGraph` matches paths to them by
  // position.
  const { reach } = readGraph((id) => ({
    code: code[id] ?? '',
    importedIds: [...(code[id] ?? '').matchAll(/'\.\/([\w.]+)'/g)].map(([, name]) => name!),
    dynamicallyImportedIds: [],
  }))
  // The root stands first in what `reach` finds, and is cut off before sorting.
  const withPage = (id: string) => [...reach([id])].slice(1).sort()
  // `goodsGet` leads through `api` to `goods`, which needs `request`. The stylesheet gives no
  // name, yet stays as a need.
  expect(withPage('page')).toEqual(['goods', 'look.css', 'request'])
  // `type` is defined in `api` itself, so `api` comes too, but not the `goods` it passes on.
  expect(withPage('cashier')).toEqual(['api', 'orders'])
  expect(withPage('every')).toEqual(['api', 'goods', 'orders', 'request'])
})

test('files are joined where it pays off, and never need each other', () => {
  const share = (name: string, users: string, size: number, ...needs: Share[]): Share => ({
    modules: [name],
    users: new Map([...users].map((user) => [user, 1])),
    owner: /[a-h]/.test(users) ? undefined : 'shopPackage',
    size,
    styled: false,
    needs: new Set(needs),
    withHome: false,
  })
  const files = (shares: Share[]) => joinShares(shares).map(({ modules }) => modules.sort().join('+'))
  // Everybody's small helpers come together; a chart that two pages draw stays with them, and so does what one package
  // alone uses.
  const base = share('base', 'abcdefgh', 3000)
  // Joined with `base`, `list` costs `h` 2000 it doesn't use; `chart` would cost `c` to `h` 90,000
  // each.
  expect(
    files([base, share('list', 'abcdefg', 2000, base), share('chart', 'ab', 90_000, base)]).sort(),
  ).toEqual(['base+list', 'chart'])
  // One file of first and last would need the middle, which needs the last.
  const last = share('last', 'ab', 100)
  const middle = share('middle', 'cd', 100, last)
  expect(files([last, middle, share('first', 'ab', 100, middle)])).toHaveLength(3)
  expect(files([last, middle, share('first', 'ab', 100, last)])).toContain('first+last')
})
