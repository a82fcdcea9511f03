import { resolve } from 'node:path'
import { usualBlocks } from '../src/components/diy/usualBlocks.ts'
import { readGraph, type ModuleInfo } from './graph.ts'
import { joinShares, type Share } from './shares.ts'

type Lookup = (id: string) => ModuleInfo | null

const source = (path: string) => resolve(import.meta.dirname, '../src', path)

const start = source('main.ts')
const home = [
  source('pages/index/index.vue'),
  ...Object.values(usualBlocks).map((file) => source(`components/diy/blocks/${file}.vue`)),
]
/** What so many others need of home comes with start-up, so that they needn't load home. */
const many = 8

/** Bytes of a compressed file that a byte of source makes, and that a module's styles make. */
const compressed = 0.2
const styles = 400
const packageOf = (id: string) => id.slice(source('').length + 1).split('/')[0]!
const hasStyles = (id: string) => /\.css($|\?)|[?&]type=style/.test(id)

/**
 * A phone pays for each file more than for its bytes. So what start-up needs stands in one, and what home's first screen
 * needs beyond it in another. What the other pages share is joined into few files, each of which pays off for those who
 * load it; what one page alone needs stays with it.
 */
function placeModules(lookup: Lookup): Map<string, string> {
  const { reach, needsOf } = readGraph(lookup)
  const places = new Map([...reach([start])].map((id) => [id, 'start']))

  // Whoever is loaded by itself: every page, and the parts that a page loads when it needs them.
  const roots = new Set([start])
  const users = new Map<string, string[]>()
  for (const root of roots)
    for (const id of reach([root])) {
      for (const part of lookup(id)?.dynamicallyImportedIds ?? []) roots.add(part)
      if (!places.has(id)) users.set(id, [...(users.get(id) ?? []), root])
    }

  const ofHome = reach(home)
  for (const [id, all] of users)
    if (ofHome.has(id))
      places.set(id, all.filter((user) => !ofHome.has(user)).length < many ? 'home' : 'start')

  const shares = new Map<string, Share>()
  const shareOf = new Map<string, Share>()
  for (const [id, all] of users) {
    if (places.has(id) || all.length < 2) continue
    const key = all.join()
    const packages = new Set(all.map(packageOf))
    const share = shares.get(key) ?? {
      modules: [],
      users: new Set(all),
      owner: packages.size > 1 ? undefined : packageOf(all[0]!),
      size: 0,
      styled: false,
      needs: new Set(),
    }
    share.modules.push(id)
    share.size += hasStyles(id) ? styles : (lookup(id)?.code?.length ?? 0) * compressed
    share.styled ||= hasStyles(id)
    shares.set(key, share)
    shareOf.set(id, share)
  }
  for (const [id, share] of shareOf)
    for (const need of needsOf(id)) {
      const other = shareOf.get(need)
      if (other && other !== share) share.needs.add(other)
    }
  joinShares(shares.values()).forEach(({ modules }, at) =>
    modules.forEach((id) => places.set(id, `shared-${at}`)),
  )
  return places
}

export function fewFiles() {
  let places: Map<string, string> | undefined
  return {
    includeDependenciesRecursively: false,
    groups: [
      {
        debugName: 'few files',
        name: (id: string, graph: { getModuleInfo: Lookup }) =>
          (places ??= placeModules((other) => graph.getModuleInfo(other))).get(id),
      },
    ],
  }
}
