import { basename, resolve } from 'node:path'
import { nextBlocks, usualBlocks } from '../src/components/diy/usualBlocks.ts'
import { readGraph, type ModuleInfo } from './graph.ts'
import { joinShares, type Share } from './shares.ts'

type Lookup = (id: string) => ModuleInfo | null

const source = (path: string) => resolve(import.meta.dirname, '../src', path)
const pageOf = (route: string) => source(`${route}.vue`)
const blockOf = (file: string) => source(`components/diy/blocks/${file}.vue`)

const start = [resolve(import.meta.dirname, '../index.html')]
const home = [pageOf('pages/index/index'), ...Object.values(usualBlocks).map(blockOf)]
/** What so many others need of home comes with start-up, so that they needn't load home. */
const many = 8

/** What most users load, by links, by tabs or on the way to an order. It counts twice as much as all other pages. */
const mainRoads = [
  'shopPackage/pages/goods/goods-detail/index',
  'shopPackage/pages/order/order-confirm/index',
  'shopPackage/pages/pay/index',
  'shopPackage/pages/login/index',
  'pages/microPage/microPage',
  'pages/goods/goods-category/index',
  'pages/shopping-cart/index',
  'pages/user/user-center/dragindex',
].map(pageOf)
/** These are loaded at one time, and so count as one. Home waits for nothing that only other pages need. */
const togetherAtHome = source('components/diy/blocks')

/** Bytes of a compressed file that a byte of source makes, and that a module's styles make. */
const compressed = 0.2
const styles = 400
const hasStyles = (id: string) => /\.css($|\?)|[?&]type=style/.test(id)

const packageOf = (id: string) => id.slice(source('').length + 1).split('/')[0]!
/** As "goods-detail" for its index.vue. */
const titleOf = (id: string) => basename(id.replace(/(\/index)?\.\w+$/, ''))

/**
 * A phone pays for each file more than for its bytes. So what start-up needs stands in one, and what home's first screen
 * needs beyond it in another. What the other pages share is joined into few files, each of which pays off for those who
 * load it; what one page alone needs stays with it.
 */
function placeModules(lookup: Lookup): Map<string, string> {
  const { reach, needsOf } = readGraph(lookup)
  const places = new Map([...reach(start)].map((id) => [id, 'start']))

  // Whoever is loaded by itself: every page, and the parts that a page loads when it needs them.
  const loaders = new Map(start.map((root) => [root, new Set<string>()]))
  for (const [root] of loaders)
    for (const id of reach([root]))
      for (const part of lookup(id)?.dynamicallyImportedIds ?? [])
        loaders.set(part, (loaders.get(part) ?? new Set()).add(root))

  const users = new Map<string, string[]>()
  /** Those of which a part needs something that came with them. */
  const lenders = new Set<string>()
  for (const [root, before] of loaders) {
    const [first, ...others] = [...before].map((loader) => reach([loader]))
    for (const id of reach([root])) {
      if (places.has(id)) continue
      if (!first?.has(id) || !others.every((other) => other.has(id)))
        users.set(id, [...(users.get(id) ?? []), root])
      else for (const loader of before) lenders.add(loader)
    }
  }

  for (const id of reach(nextBlocks.map(blockOf))) users.get(id)?.push(togetherAtHome)

  const ofHome = reach(home)
  for (const [id, all] of users)
    if (ofHome.has(id))
      places.set(id, all.filter((user) => !ofHome.has(user)).length < many ? 'home' : 'start')

  // With the parts that such a page loads later.
  const main = new Set([togetherAtHome, ...mainRoads])
  for (const [id, [user = '', ...others]] of users)
    if (!others.length && mainRoads.includes(user))
      for (const part of lookup(id)?.dynamicallyImportedIds ?? []) main.add(part)
  const weightOf = (user: string) => (main.has(user) ? (2 * loaders.size) / mainRoads.length : 1)

  const shares = new Map<string, Share>()
  const shareOf = new Map<string, Share>()
  for (const [id, all] of users) {
    const [user = '', ...others] = all
    // What one alone needs is left to the bundler, which would give its parts a file of what they have from it.
    if (places.has(id) || !(others.length || lenders.has(user))) continue
    const key = all.join()
    const isOfOne = others.every((other) => packageOf(other) === packageOf(user))
    const owner = all.includes(togetherAtHome) ? togetherAtHome : isOfOne ? packageOf(user) : undefined
    const share = shares.get(key) ?? {
      modules: [],
      users: new Map(all.map((one) => [one, weightOf(one)])),
      owner: others.length ? owner : user,
      size: 0,
      styled: false,
      needs: new Set(),
      withHome: false,
    }
    share.modules.push(id)
    share.withHome ||= [...reach([id])].some((need) => places.get(need) === 'home')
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
  joinShares(shares.values()).forEach(({ modules, owner = '' }, at) => {
    const name = lenders.has(owner) ? titleOf(owner) : 'shared'
    modules.forEach((id) => places.set(id, `${name}-${at}`))
  })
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
