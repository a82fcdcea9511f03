import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'

type Table = Record<string, string>

/** The areas that start-up and home show; they are loaded before the first page. */
const startAreas = ['shell']
const master = 'zh-CN'
const packages = /^(pages|microClass|\w+Package)$/

/** Keys as the code names them: whole, or by their beginning before what is filled in. */
const named = /['"`]([\w.-]+)(?=(['"`]|\$\{))/g
const used = /['"](?:@|\.\.)\/(?:\.\.\/)*(\w+)\//g

/**
 * By key, where its text belongs: to the one package whose code names it, or to the "rest" that all pages have. A key that
 * no code names has no place. `files` are those of src, by their paths in it.
 */
export function placeKeys(keys: string[], files: Record<string, string>): Map<string, string> {
  const known = new Set(keys)
  const places = new Map<string, string>()
  const open = new Set<string>()
  for (const [path, code] of Object.entries(files)) {
    const folder = path.split('/')[0]!
    const place = packages.test(folder) ? folder : 'rest'
    // Another package may use code of this one, and shows its texts too.
    for (const [, other] of code.matchAll(used)) if (other !== place) open.add(other!)
    for (const [, name, end] of code.matchAll(named)) {
      const begins = end === '${' || name!.endsWith('.')
      for (const key of begins ? keys.filter((one) => one.startsWith(name!)) : [name!])
        if (known.has(key)) places.set(key, [place, undefined].includes(places.get(key)) ? place : 'rest')
    }
  }
  for (const [key, place] of places) if (open.has(place)) places.set(key, 'rest')
  return places
}

function readFolder(folder: string): Record<string, string> {
  const paths = readdirSync(folder, { recursive: true, encoding: 'utf8' })
  const code = paths.filter((path) => /\.(ts|vue)$/.test(path) && !/\.test\.ts$|^dev\b/.test(path))
  return Object.fromEntries(
    code.map((path) => [path.replaceAll('\\', '/'), readFileSync(resolve(folder, path), 'utf8')]),
  )
}

/**
 * `virtual:messages/<part>` loads a part's texts by locale: those of "start", the "rest" that all other pages have, and
 * those that one package of pages alone shows. They lie in the areas of src/app/messages/<locale>. A key that a locale
 * lacks takes the zh-CN text here, so that one table is enough at run time. A locale with few texts has all of them from
 * the start.
 */
export function messageTables(): Plugin {
  const prefix = 'virtual:messages/'
  let source = ''
  let folder = ''
  let serves = false
  let places: Map<string, string> | undefined

  const areasOf = (locale: string) => {
    const home = resolve(folder, locale)
    return existsSync(home) ? readdirSync(home).filter((file) => file.endsWith('.json')) : []
  }

  function join(locale: string, areas: string[]): Table {
    const tables = areas.map(
      (area) => JSON.parse(readFileSync(resolve(folder, locale, area), 'utf8')) as Table,
    )
    return Object.assign({}, ...tables) as Table
  }

  function read(locale: string, part: string): Table {
    const isStart = (area: string) => startAreas.includes(area.slice(0, -'.json'.length))
    const areas = areasOf(locale)
    if (part === 'whole') return join(locale, areas)
    if (part === 'start') return join(locale, areas.filter(isStart))
    const table = join(
      locale,
      areas.filter((area) => !isStart(area)),
    )
    // While the code changes, every text is at hand.
    if (serves) return part === 'rest' ? table : {}
    places ??= placeKeys(Object.keys(table), readFolder(source))
    return Object.fromEntries(Object.entries(table).filter(([key]) => places!.get(key) === part))
  }

  function tablesOf(part: string): string {
    const lines = readdirSync(folder).flatMap((locale) => {
      const isSmall = areasOf(locale).length === 1
      if (isSmall && part !== 'start') return []
      return `  '${locale}': () => import('${prefix}${locale}/${isSmall ? 'whole' : part}'),`
    })
    return `export default {\n${lines.join('\n')}\n}`
  }

  return {
    name: 'halvenne:messages',
    configResolved(config) {
      source = resolve(config.root, 'src')
      folder = resolve(source, 'app/messages')
      serves = config.command === 'serve'
    },
    resolveId: (id) => (id.startsWith(prefix) ? `\0${id}` : undefined),
    load(id) {
      if (!id.startsWith(`\0${prefix}`)) return
      const [locale = '', part] = id.slice(prefix.length + 1).split('/')
      if (!part) return tablesOf(locale)
      for (const area of areasOf(locale)) this.addWatchFile(resolve(folder, locale, area))
      const table = { ...read(master, part === 'whole' ? 'start' : part), ...read(locale, part) }
      return `export default JSON.parse(${JSON.stringify(JSON.stringify(table))})`
    },
  }
}
