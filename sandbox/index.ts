import { Hono } from 'hono'
import { pictures } from './pictures.ts'
import { Refusal } from './refusal.ts'
import { inLanguage } from './languages.ts'
import { inManner } from './manners.ts'
import { register, type Module } from './modules.ts'
import { refuse } from './reply.ts'
import { worlds } from './world.ts'

export type { Calls, Operations } from './modules.ts'

/**
 * Stand-in servers of a made-up tenant. Each module of calls/ answers one resource group; add a file there, it needs
 * no entry anywhere.
 */
const modules = import.meta.glob<Module>('./calls/*.ts', { eager: true })

export const sandbox = new Hono()
sandbox.route('/', pictures)
sandbox.use(worlds)
sandbox.use(inManner)
sandbox.use(inLanguage)

/** Answers as late as a distant server would, for measurements: SANDBOX_DELAY in ms. */
const delay = Number(process.env.SANDBOX_DELAY ?? 0)
if (delay)
  sandbox.use(
    async (_, next) => void (await Promise.all([next(), new Promise((done) => setTimeout(done, delay))])),
  )

register(sandbox, modules)

sandbox.onError((error, c) => {
  if (error instanceof Refusal) return refuse(c, error.message)
  console.error(`sandbox: ${c.req.method} ${c.req.path}`, error)
  return c.json({ path: c.req.path, error: error.message }, 500)
})
