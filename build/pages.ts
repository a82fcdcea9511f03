import { existsSync } from 'node:fs'
import { resolve } from 'node:path'
import { runnerImport, type Plugin } from 'vite'

/**
 * `virtual:pages`: a loader for every route whose page is written. Only the pages themselves are named, so the
 * parts that lie beside them stay in their pages' chunks.
 */
export function pageLoaders(): Plugin {
  const name = 'virtual:pages'
  const id = `\0${name}`
  const fileOf = (root: string, route: string) => resolve(root, 'src', `${route}.vue`)
  let root = ''
  let pages: string[] = []
  return {
    name: 'halvenne:pages',
    async configResolved(config) {
      root = config.root
      const { module } = await runnerImport<typeof import('../src/app/pageSource/index')>(
        resolve(root, 'src/app/pageSource/index.ts'),
      )
      pages = module.runtimeConfig.pages
    },
    resolveId: (source) => (source === name ? id : undefined),
    load(source) {
      if (source !== id) return
      const lines = pages
        .filter((route) => existsSync(fileOf(root, route)))
        .map((route) => `  '${route}': () => import('/src/${route}.vue'),`)
      return `export default {\n${lines.join('\n')}\n}`
    },
    configureServer(server) {
      const renew = (file: string) => {
        const route = file.slice(resolve(root, 'src').length + 1).replace(/\.vue$/, '')
        if (!pages.includes(route)) return
        const module = server.moduleGraph.getModuleById(id)
        if (module) server.moduleGraph.invalidateModule(module)
        server.ws.send({ type: 'full-reload' })
      }
      server.watcher.on('add', renew).on('unlink', renew)
    },
  }
}
