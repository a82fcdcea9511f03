import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { posix, resolve } from 'node:path'
import type { Plugin } from 'vite'

type Table = Record<string, string>

/** The areas that start-up and home show; they are loaded before the first page. */
const startAreas = ['shell']
const master = 'zh-CN'
const packages = /^(pages|microClass|\w+Package)$/

/** Keys as the code names them: whole, or by their beginning before what is filled in. */
const named = /['"`]([\w.-]+)(?=(['"`]|\$\{))/g
const imported = /['"]((?:@|\.\.?)\/[\w./@-]+)['"]/g

/** The files that the pages of a package are made of. Some are another package's. */
function filesOf(name: string, files: Record<string, string>): Set<string> {
  const found = new Set(Object.keys(files).filter((path) => path.startsWith(`${name}/`)))
  for (const path of found)
    for (const [, target] of files[path]!.matchAll(imported)) {
      const place = target!.startsWith('@/') ? target!.slice(2) : posix.join(path, '..', target!)
      const file = [place, `${place}.ts`, `${place}/index.ts`].find((one) => one in files)
      if (file && packages.test(file.split('/')[0]!)) found.add(file)
    }
  return found
}

/**
 * By key, where its text belongs: to the one package whose pages name it, or to the "rest" that all pages have. A key that
 * no code names has no place. `files` are those of src, by their paths in it.
 */
export function placeKeys(keys: string[], files: Record<string, string>): Map<string, string> {
  const places = new Map<string, string>()
  const place = (path: string, name: string) => {
    for (const [, word, end] of files[path]!.matchAll(named)) {
      const begins = end === '${' || word!.endsWith('.')
      for (const key of begins ? keys.filter((one) => one.startsWith(word!)) : [word!])
        places.set(key, [name, undefined].includes(places.get(key)) ? name : 'rest')
    }
  }
  const folders = new Set(Object.keys(files).map((path) => path.split('/')[0]!))
  for (const folder of folders)
    if (packages.test(folder)) for (const path of filesOf(folder, files)) place(path, folder)
  for (const path of Object.keys(files)) if (!packages.test(path.split('/')[0]!)) place(path, 'rest')
  return new Map(keys.flatMap((key) => (places.has(key) ? [[key, places.get(key)!]] : [])))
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
