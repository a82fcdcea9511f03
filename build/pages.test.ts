import { readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { runnerImport } from 'vite'
import { expect, test } from 'vitest'

const root = resolve(import.meta.dirname, '..')
const filesOf = (folder: string) =>
  readdirSync(resolve(root, folder), { recursive: true, encoding: 'utf8' }).map((file) => `${folder}/${file}`)

const written = new Set(filesOf('src'))
const { module } = await runnerImport<typeof import('../src/app/pageSource/index')>(
  resolve(root, 'src/app/pageSource/index.ts'),
)
const isBuilt = (route: string) =>
  module.runtimeConfig.pages.includes(route) && written.has(`src/${route}.vue`)

test('every page that the code opens by its name is built', () => {
  const opened = [...written]
    .filter((file) => /\.(ts|vue)$/.test(file) && !file.endsWith('.test.ts'))
    .flatMap((file) => [
      ...readFileSync(resolve(root, file), 'utf8').matchAll(
        /\b(?:push|replace|relaunch|switchTab)\(\s*['`]\/((?:\w+\/)?pages\/[\w/-]+)['`?]/g,
      ),
    ])
    .map(([, route]) => route!)
  expect(opened.length).toBeGreaterThan(200)
  expect(opened.filter((route) => !isBuilt(route))).toEqual([])
})

test('every link of the sandbox’s decorated pages leads to a page', () => {
  const linked: string[] = []
  JSON.stringify(import.meta.glob('../sandbox/decorated/*.ts', { eager: true }), (_, value: unknown) => {
    const [, route] = (typeof value === 'string' && /^\/?((?:\w+\/)?pages\/[\w/-]+)/.exec(value)) || []
    if (route) linked.push(route)
    return value
  })
  expect(linked.length).toBeGreaterThan(100)
  expect(linked.filter((route) => !isBuilt(route))).toEqual([])
})
