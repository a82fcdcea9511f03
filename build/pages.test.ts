// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import { runnerImport } from 'vite'
import { expect, test } from 'vitest'
import type { Module } from '../sandbox/modules.ts'

const root = resolve(import.meta.dirname, '..')
const filesOf = (folder: string) =>
  readdirSync(resolve(root, folder), { recursive: true, encoding: 'utf8' }).map((file) => `${folder}/${file}`)

const written = new Set(filesOf('src'))
const { module } = await runnerImport<typeof import('../src/app/pageSource/index')>(
  resolve(root, 'src/app/pageSource/index.ts'),
)
const read = (file: string) => readFileSync(resolve(root, file), 'utf8')
const isBuilt = (route: string) =>
  module.runtimeConfig.pages.includes(route) && written.has(`src/${route}.vue`)

/** Tells what is missing, and nothing of how that was found. */
function expectNone(missing: string[], what: string) {
  if (!missing.length) return
  const fault = new Error([`${what}:`, ...new Set(missing)].join('\n  '))
  fault.stack = ''
  throw fault
}

/** The client's own code, without what lists its pages, shows its widgets or waits for servers to name it. */
const code = new Map(
  [...written]
    .filter(
      (file) => /(?<!\.test)\.(ts|vue)$/.test(file) && !/^src\/(app\/pageSource|contract|dev)\//.test(file),
    )
    .map((file) => [file, read(file)]),
)

/** By file, which files import it. */
const users = new Map<string, string[]>()
for (const [file, text] of [...code, ...filesOf('src/dev').map((name) => [name, read(name)] as const)])
  for (const [, path] of text.matchAll(/['"]((?:@|\.\.?)\/[\w@./-]+)['"]/g)) {
    const named = path!.startsWith('@/') ? path!.replace('@', 'src') : join(dirname(file), path!)
    const imported = [named, `${named}.ts`, `${named}/index.ts`].find((name) => code.has(name))
    if (imported) users.set(imported, [...(users.get(imported) ?? []), file])
  }

/** Addresses that the code holds and never opens: an older cart's, which servers still link, and one of the invitation's site. */
const foreign = ['pages/goods/cart/cart', 'pages/downloadAPP/downloadAPP']
const address = /(\b(?:push|replace|relaunch|switchTab)\(\s*)?['"`]\/?((?:\w+\/)?pages\/[\w/-]+)['"`?]/g

/** Listed, and never written. */
const unwritten = /^timPackage\/pages\/TUI-(Index|User-Center)\//

test('every page of the route table has its file', () => {
  const missing = module.runtimeConfig.pages.filter((route) => !isBuilt(route) && !unwritten.test(route))
  expectNone(missing, 'listed in app/pageSource, but there is no such .vue file')
})

test('every file among the pages is one, or a part of one', () => {
  const missing = [...code.keys()].filter(
    (file) =>
      /\/pages\/.*\.vue$/.test(file) &&
      !isBuilt(file.slice('src/'.length, -'.vue'.length)) &&
      !users.has(file),
  )
  expectNone(missing, 'a page without its path in app/pageSource, or a part that nothing uses')
})

test('every address of a page that the code names is one', () => {
  const missing: string[] = []
  let named = 0
  for (const [file, text] of code)
    for (const [, opens, route] of text.matchAll(address)) {
      named++
      // What begins several addresses is a folder, which nobody opens.
      const isFolder = !opens && written.has(`src/${route!.replace(/\/$/, '')}`)
      if (!isBuilt(route!) && !isFolder && !foreign.includes(route!)) missing.push(`${file}: ${route}`)
    }
  expect(named).toBeGreaterThan(700)
  expectNone(missing, 'no such page: its file or its path in app/pageSource is missing')
})

test('every link of the sandbox leads to a page', () => {
  const linked: string[] = []
  JSON.stringify(
    import.meta.glob('../sandbox/{decorated,tenant}/*.ts', { eager: true }),
    (_, value: unknown) => {
      const [, route] = (typeof value === 'string' && /^\/?((?:\w+\/)?pages\/[\w/-]+)/.exec(value)) || []
      if (route) linked.push(route)
      return value
    },
  )
  expect(linked.length).toBeGreaterThan(100)
  const missing = linked.filter((route) => !isBuilt(route))
  expectNone(missing, 'the sandbox links to pages that don’t exist')
})

const diy = 'src/components/diy/'

test('every block of decorated pages has a key, and every key that the sandbox uses a block', () => {
  const renderers = new Map(
    [...read(`${diy}renderers.ts`).matchAll(/^ {2}'?([\w-]+)'?: '(\w+)',$/gm)].map(([, key, file]) => [
      key!,
      file!,
    ]),
  )
  expect(renderers.size).toBeGreaterThan(30)
  // Hosts place some themselves.
  const drawn = new Set(renderers.values())
  const isPlaced = (path: string) => [...code.values()].some((text) => text.includes(path))
  const keyless = filesOf(`${diy}blocks`)
    .flatMap((file) => /(\w+)\.vue$/.exec(file)?.[1] ?? [])
    .filter((name) => !drawn.has(name) && !isPlaced(`/blocks/${name}.vue'`))
  expectNone(keyless, 'a block without its line in diy/renderers.ts')

  const used = new Set<string>()
  JSON.stringify(import.meta.glob('../sandbox/decorated/*.ts', { eager: true }), (key, value: unknown) => {
    if (key === 'controller') used.add(String(value))
    return value
  })
  expect(used.size).toBeGreaterThan(30)
  const unknown = [...used].filter((key) => !renderers.has(key) && !isPlaced(`lastOf('${key}')`))
  expectNone(unknown, 'keys in sandbox/decorated that diy/renderers.ts lacks')
})

/** Server calls with a payment in their name that take no money. */
const takesNone = /Status|Types|Info|Config|NoPayGet|^setRepay$|^appointOrderPaySuccess$/
const takers = [...code]
  .filter(([file]) => file.startsWith('src/utils/api/'))
  .flatMap(([, text]) => text.split(/^export const /m))
  .filter((call) => /^\w*[Pp]ay|\/unifiedOrder|\/invest\/submit/.test(call))
  .map((call) => /^\w+/.exec(call)![0])
  .filter((name) => !takesNone.test(name))
const importsTaker = new RegExp(`import \\{[^}]*\\b(?:${takers.join('|')})\\b[^}]*\\} from '@/utils/api`)
/** It brings the picture of a transfer that the user has made at their bank. */
const transfer = 'src/shopPackage/pages/pay/underline-pay.vue'
const takesMoney = (file: string) => file !== transfer && importsTaker.test(code.get(file)!)
/** What has a second tap pay nothing. */
const guards = /\b(?:orderOnce|useTopUp|usePayment)(?:<[^(]*>)?\(/

test('money is taken by useTopUp, usePayment or orderOnce alone', () => {
  const taking = [...code.keys()].filter(takesMoney)
  expect(taking.length).toBeGreaterThan(8)
  const isGuarded = (file: string) => guards.test(code.get(file) ?? '')
  // Some only name the call, for others that guard it.
  const missing = taking.filter((file) => !isGuarded(file) && !users.get(file)?.every(isGuarded))
  expectNone(missing, 'takes money by itself, so that a second tap pays twice: see components/payment')
})

/** What orders, pays, or leads to a cashier. */
const sells = (file: string) =>
  takesMoney(file) || guards.test(code.get(file)!) || /\btoCashier\(/.test(code.get(file)!)
/** They pay what is ordered elsewhere, or order as another page does. */
const alike = ['shopPackage/pages/pay/apppay', 'shopPackage/pages/blindbox/activity-form/activity-form']

test('everything that is sold is a row of tests/paidOnce.spec.ts', () => {
  let rows = read('tests/paidOnce.spec.ts')
  for (const [, name, value] of rows.matchAll(/const (\w+) = '([^'\n]*)'/g))
    rows = rows.replaceAll(`\${${name}}`, value!)
  const bought = new Set([...alike, ...[...rows.matchAll(/['"`]([\w/-]+)/g)].map(([, route]) => route!)])

  const missing: string[] = []
  for (const file of code.keys()) {
    if (!sells(file)) continue
    const reached = new Set([file])
    for (const one of reached) for (const user of users.get(one) ?? []) reached.add(user)
    const pages = [...reached].map((one) => one.slice('src/'.length, -'.vue'.length)).filter(isBuilt)
    if (pages.length && !pages.some((route) => bought.has(route)))
      missing.push(`${file}, seen at ${pages.join(', ')}`)
  }
  expectNone(missing, 'sold, but no row of tests/paidOnce.spec.ts passes its page')
})

/** Each needs a service that the sandbox lacks: contracts to sign, WeChat's side of a tenant, a group leader's code. */
const unanswered = [
  'OrderMatching.worker_UserJoinWorker',
  'SigningClient.GetSignUrl',
  'SigningClient.SignQuery',
  'POST /mallapi/agreementInfo/sign',
  'GET /mallapi/wxapp/:',
  'POST /mallapi/userinfo/headgroup/bind',
]

test('the sandbox answers every server call', async () => {
  const { sandbox } = await import('../sandbox/index.ts')
  const modules = Object.values(import.meta.glob<Module>('../sandbox/calls/*.ts', { eager: true }))
  const operations = modules.flatMap((one) => Object.values(one.operations ?? {}).flatMap(Object.keys))
  const answered = new Set(operations)
  const partsOf = (call: string) => call.split(/ ?\//)
  const routes = sandbox.routes.map(({ method, path }) => partsOf(`${method} ${path}`))
  const isAnswered = (call: string) => {
    const parts = partsOf(call)
    const fits = (part: string, at: number) => part.startsWith(':') || [part, ':'].includes(parts[at]!)
    return answered.has(call) || routes.some((one) => one.length === parts.length && one.every(fits))
  }

  const missing: string[] = []
  let named = 0
  for (const [file, text] of code) {
    if (!file.startsWith('src/utils/api/')) continue
    const plain = text.replaceAll(/\$\{(?:[^{}]|\{[^}]*\})*\}/g, ':')
    const calls = [
      ...[...plain.matchAll(/['`](\/\w+\/[^'`\s?]+)[^'`\s]*['`],\s*'(get|post|put|delete)'/g)].map(
        ([, address, method]) => `${method!.toUpperCase()} ${address}`,
      ),
      ...[...plain.matchAll(/\bchangingGet(?:<[^(]*>)?\(\s*['`](\/[^'`?]+)/g)].map(
        ([, address]) => `GET ${address}`,
      ),
      ...[...plain.matchAll(/\(\s*'\w+',\s*'(\w+\.[\w.]+)'/g)].map(([, operation]) => operation!),
    ].filter((call) => !call.includes('/router/'))
    named += calls.length
    for (const call of calls)
      if (!isAnswered(call) && !unanswered.includes(call)) missing.push(`${file}: ${call}`)
  }
  expect(named).toBeGreaterThan(600)
  expectNone(missing, 'server calls that no module of sandbox/calls answers')
})
