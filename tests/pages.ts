import { existsSync, readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import { runnerImport } from 'vite'
import type { Profile } from '../sandbox/world.ts'

/** By route: the query and the user that a page needs to show its sandbox records. */
export type PageRecords = Record<
  string,
  {
    query?: string
    /** By default the demo user; by their number somebody else, who has what the page shows. */
    signedIn?: boolean | string
    profile?: Profile
    /** The page gives way to another by itself, as the entry page does. */
    movesOn?: boolean
    /** Opened by itself it has nothing to show: a page before it hands that over, or the user has yet to make it. */
    isEmpty?: boolean
  }
>

const root = resolve(import.meta.dirname, '..')
const { module } = await runnerImport<typeof import('../src/app/pageSource/index')>(
  resolve(root, 'src/app/pageSource/index.ts'),
)
const built = module.routeList.filter(({ path }) => existsSync(resolve(root, 'src', `.${path}.vue`)))

const folder = resolve(root, 'tests/records')
const records: PageRecords = {}
for (const file of readdirSync(folder)) {
  const { default: some } = (await import(resolve(folder, file))) as { default: PageRecords }
  const twice = Object.keys(some).filter((route) => route in records)
  if (twice.length) throw new Error(`Two files of tests/records tell of ${twice.join(', ')}`)
  Object.assign(records, some)
}

/** Every page that is built, with what it needs to be opened. */
export const pages = built.map(({ path, guests }) => {
  const route = path.slice(1)
  const { query = '', signedIn = true, profile = 'mall', movesOn, isEmpty } = records[route] ?? {}
  const mark = typeof guests === 'function' ? guests(Object.fromEntries(new URLSearchParams(query))) : guests
  return { route, query, signedIn, profile, movesOn, isEmpty, mark }
})
