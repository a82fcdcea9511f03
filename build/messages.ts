import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'

type Table = Record<string, string>

/** The areas that start-up and home show; they are loaded before the first page. */
const startAreas = ['shell']
const master = 'zh-CN'

/**
 * `virtual:messages/<locale>/start` and `virtual:messages/<locale>/rest`: the areas of src/app/messages/<locale>
 * joined into one table. A key that a locale lacks takes the zh-CN text here, so that one table is enough at run time.
 * `.../whole` is all that a locale has, over the zh-CN texts of start-up.
 */
export function messageTables(): Plugin {
  const prefix = 'virtual:messages/'
  let folder = ''

  function read(locale: string, part: string): Table {
    const home = resolve(folder, locale)
    if (!existsSync(home)) return {}
    const areas = readdirSync(home)
      .filter((file) => file.endsWith('.json'))
      .map((file) => file.slice(0, -'.json'.length))
      .filter((area) => part === 'whole' || startAreas.includes(area) === (part === 'start'))
    return Object.assign(
      {},
      ...areas.map((area) => JSON.parse(readFileSync(resolve(home, `${area}.json`), 'utf8'))),
    )
  }

  return {
    name: 'halvenne:messages',
    configResolved(config) {
      folder = resolve(config.root, 'src/app/messages')
    },
    resolveId: (source) => (source.startsWith(prefix) ? `\0${source}` : undefined),
    load(id) {
      if (!id.startsWith(`\0${prefix}`)) return
      const [locale = master, part = 'rest'] = id.slice(prefix.length + 1).split('/')
      for (const area of existsSync(resolve(folder, locale)) ? readdirSync(resolve(folder, locale)) : [])
        this.addWatchFile(resolve(folder, locale, area))
      const table = { ...read(master, part === 'whole' ? 'start' : part), ...read(locale, part) }
      return `export default JSON.parse(${JSON.stringify(JSON.stringify(table))})`
    },
  }
}
