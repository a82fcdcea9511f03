import type { Context, Hono } from 'hono'
import { Refusal } from './refusal.ts'
import { refuse } from './reply.ts'

/** The addresses that many operations share, each named by its `method`. */
const roads = {
  /** Courses, projects and the outside procurement platform. */
  course: '/php/router/service',
  php: '/php/router/rest',
  admin: '/php/router/admin',
  work: '/work/router/rest',
  pellow: '/pellow/router/rest',
  signing: '/signing/router/rest',
  service: '/service/router/rest',
}
type Road = keyof typeof roads

/** `asked` holds the parameters, whether they came in the query, as JSON or as a form: each operation names its own. */
interface Operation {
  answer(c: Context, asked: object): Response | Promise<Response>
}
export type Operations = { [road in Road]?: Record<string, Operation['answer']> }
export type Calls = (app: Hono) => void

export interface Module {
  default?: Calls
  operations?: Operations
}

async function askedOf(c: Context): Promise<Record<string, unknown>> {
  const isForm = c.req.header('content-type')?.includes('form') ?? false
  const sent: unknown = isForm ? await c.req.parseBody() : await c.req.json().catch(() => undefined)
  return { ...c.req.query(), ...(sent as object | undefined) }
}

const unanswered = (c: Context, what: string) => {
  console.error(`sandbox: nobody answers ${what}`)
  return c.json({ path: what, error: 'not built in the sandbox' }, 501)
}

/** Has the modules answer. Two that answer the same would hide one of them: that fails at once. */
export function register(app: Hono, modules: Record<string, Module>) {
  const owners = new Map<string, string>()
  const claim = (what: string, module: string) => {
    const owner = owners.get(what)
    if (owner) throw new Error(`sandbox: ${what} is answered in ${owner} and in ${module}`)
    owners.set(what, module)
  }

  const answers = new Map<string, Operation['answer']>()
  for (const [name, { default: calls, operations = {} }] of Object.entries(modules)) {
    const known = app.routes.length
    calls?.(app)
    for (const { method, path, handler } of app.routes.slice(known)) {
      if (Object.values(roads).includes(path))
        throw new Error(`sandbox: ${name} answers ${path} itself; its operations belong into \`operations\``)
      // Whoever takes `next` passes on what isn't theirs.
      const address = `${method} ${path.replaceAll(/:\w+/g, ':')}`
      if (owners.has(address) || handler.length < 2) claim(address, name)
    }
    for (const [road, named] of Object.entries(operations))
      for (const [operation, answer] of Object.entries(named)) {
        claim(`${road} ${operation}`, name)
        answers.set(`${road} ${operation}`, answer)
      }
  }

  for (const [road, path] of Object.entries(roads))
    app.all(path, async (c) => {
      const asked = await askedOf(c)
      const answer = answers.get(`${road} ${String(asked.method)}`)
      if (!answer) return unanswered(c, `${path} ${String(asked.method)}`)
      try {
        return await answer(c, asked)
      } catch (error) {
        if (error instanceof Refusal) return refuse(c, error.message, -1)
        throw error
      }
    })
  app.notFound((c) => unanswered(c, `${c.req.method} ${c.req.path}`))
}
