import { statSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { join, resolve } from 'node:path'
import { getRequestListener } from '@hono/node-server'
import { runnerImport, type Plugin } from 'vite'

type Sandbox = typeof import('../sandbox/index.ts')

const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile() ?? false

/** The addresses of the client: its document and the files of the folders. */
const filesOf =
  (...folders: string[]) =>
  (path: string) =>
    path === '/' || folders.some((folder) => isFile(join(folder, path)))

/** Addresses that the dev server makes up for its modules, or has them moved to. */
const ofDevServer = /^\/(@|__|node_modules\/)/

/**
 * The sandbox's made-up tenant answers on the same origin as the client, in the dev and in the preview server: every
 * address that is none of the client's own. A call that no module of the sandbox knows gets 501.
 */
export function sandboxServer(): Plugin {
  const answerWith =
    (isClients: (path: string) => boolean, load: () => Promise<Sandbox>) =>
    async (request: IncomingMessage, response: ServerResponse, next: (error?: unknown) => void) => {
      try {
        if (isClients((request.url ?? '/').split('?')[0]!)) return next()
        const { sandbox } = await load()
        await getRequestListener(sandbox.fetch)(request, response)
      } catch (error) {
        next(error)
      }
    }
  return {
    name: 'halvenne:sandbox',
    configureServer(server) {
      if (process.env.VITEST) return
      const isClients = filesOf(server.config.root, server.config.publicDir)
      // Loaded through the dev server, so an edited sandbox module answers the next call without a restart.
      const load = () => server.ssrLoadModule('/sandbox/index.ts') as Promise<Sandbox>
      server.middlewares.use(answerWith((path) => ofDevServer.test(path) || isClients(path), load))
    },
    async configurePreviewServer(server) {
      const { root, build } = server.config
      const { module } = await runnerImport<Sandbox>(resolve(root, 'sandbox/index.ts'))
      server.middlewares.use(answerWith(filesOf(resolve(root, build.outDir)), () => Promise.resolve(module)))
    },
  }
}
