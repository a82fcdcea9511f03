import { existsSync } from 'node:fs'
import { resolve } from 'node:path'
import { runnerImport, type Plugin } from 'vite'

/**
 * `virtual:pages`: by the first part of a route, a loader of what belongs to such pages: a loader for each that is
 * written, and their texts. So what comes before a page doesn't grow with the other packages. Only the pages themselves
 * are named: the parts that lie beside them stay in their pages' chunks.
 */
export function pageLoaders(): Plugin {
  const name = 'virtual:pages'
  const id = `\0${name}`
  const packageOf = (route: string) => route.split('/')[0]!
  const fileOf = (root: string, route: string) => resolve(root, 'src', `${route}.vue`)
  let root = ''
  let pages: string[] = []
  return {
    name: 'halvenne:pages',
    async configResolved(config) {
      root = config.root
      const { module, dependencies } = await runnerImport<typeof import('../src/app/pageSource/index')>(
        resolve(root, 'src/app/pageSource/index.ts'),
      )
      pages = module.runtimeConfig.pages
      // The development server starts anew with a changed route table.
      config.configFileDependencies.push(...dependencies.map((file) => resolve(root, file)))
    },
    resolveId: (source) => (source === name || source.startsWith(`${name}/`) ? `\0${source}` : undefined),
    load(source) {
      if (!source.startsWith(id)) return
      const table = source.slice(id.length + 1)
      const written = pages.filter((route) => existsSync(fileOf(root, route)))
      const record = (loaders: string[][]) =>
        `{\n${loaders.map(([key, file]) => `  '${key}': () => import('${file}'),`).join('\n')}\n}`
      if (!table)
        return `export default ${record([...new Set(written.map(packageOf))].map((one) => [one, `${name}/${one}`]))}`
      const own = written.filter((route) => packageOf(route) === table)
      return [
        `export { default as texts } from 'virtual:messages/${table}'`,
        `export const pages = ${record(own.map((route) => [route, `/src/${route}.vue`]))}`,
      ].join('\n')
    },
    configureServer(server) {
      const renew = (file: string) => {
        const route = file.slice(resolve(root, 'src').length + 1).replace(/\.vue$/, '')
        if (!pages.includes(route)) return
        for (const table of [id, `${id}/${packageOf(route)}`]) {
          const module = server.moduleGraph.getModuleById(table)
          if (module) server.moduleGraph.invalidateModule(module)
        }
        server.ws.send({ type: 'full-reload' })
      }
      server.watcher.on('add', renew).on('unlink', renew)
    },
  }
}
