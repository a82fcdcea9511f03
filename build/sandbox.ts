import type { IncomingMessage, ServerResponse } from 'node:http'
import { resolve } from 'node:path'
import { getRequestListener } from '@hono/node-server'
import { runnerImport, type Plugin } from 'vite'

type Sandbox = typeof import('../sandbox/index.ts')

/** The sandbox's made-up tenant answers on the same origin as the client, in the dev and in the preview server. */
export function sandboxServer(): Plugin {
  const answerWith =
    (load: () => Promise<Sandbox>) =>
    async (request: IncomingMessage, response: ServerResponse, next: (error?: unknown) => void) => {
      try {
        const { answers, sandbox } = await load()
        if (!answers(request.url ?? '/')) return next()
        await getRequestListener(sandbox.fetch)(request, response)
      } catch (error) {
        next(error)
      }
    }
  return {
    name: 'halvenne:sandbox',
    configureServer(server) {
      if (process.env.VITEST) return
      // Loaded through the dev server, so an edited sandbox module answers the next call without a restart.
      server.middlewares.use(answerWith(() => server.ssrLoadModule('/sandbox/index.ts') as Promise<Sandbox>))
    },
    async configurePreviewServer(server) {
      const { module } = await runnerImport<Sandbox>(resolve(server.config.root, 'sandbox/index.ts'))
      server.middlewares.use(answerWith(() => Promise.resolve(module)))
    },
  }
}
