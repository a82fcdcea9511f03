// What concerns a change: of files, of a page's route, or of all that git calls changed.
import { execFileSync } from 'node:child_process'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { runnerImport } from 'vite'
import { findChromium, root, run, runQuietly } from './steps.js'

/** As many as a minute has room for. */
const most = { pages: 40, journeys: 4 }

const read = (file) => readFileSync(root + file, 'utf8')
const isFile = (path) => /\.\w+$/.test(path) && existsSync(root + path)

function changedFiles() {
  const list = (...args) => execFileSync('git', args, { cwd: root, encoding: 'utf8' }).split('\n')
  return [...list('diff', '--name-only', 'HEAD'), ...list('ls-files', '--others', '--exclude-standard')]
}

/** The files and all that import them, the nearest first. */
function importersOf(files) {
  const importers = new Map()
  for (const name of readdirSync(`${root}src`, { recursive: true })) {
    const file = `src/${name}`
    if (!/\.(ts|vue)$/.test(file)) continue
    for (const [, asked] of read(file).matchAll(/(?:from|import)[\s(]*'((?:@|\.\.?)\/[^']+)'/g)) {
      const path = asked.startsWith('@') ? asked.replace('@', 'src') : join(dirname(file), asked)
      const imported = [path, `${path}.ts`, `${path}/index.ts`].find(isFile)
      importers.set(imported, [...(importers.get(imported) ?? []), file])
    }
  }
  const reached = new Set(files)
  for (const file of reached) for (const importer of importers.get(file) ?? []) reached.add(importer)
  return [...reached]
}

/** The journeys through the pages, first those that have least to do with others. */
function journeysThrough(routes) {
  const shares = []
  for (const file of readdirSync(`${root}tests`)) {
    if (!file.endsWith('.spec.ts') || /^(walk|manners)\./.test(file)) continue
    let text = read(`tests/${file}`)
    for (const [, name, value] of text.matchAll(/const (\w+) = ['`]([^'`\n]*)['`]/g))
      text = text.replaceAll(`\${${name}}`, value)
    const named = new Set(text.match(/\b(?:pages|microClass|\w+Package)\/(?:[\w/-]|\$\{[^}]*\})+/g))
    const patterns = [...named].map((route) => new RegExp(`^${route.replace(/\$\{[^}]*\}/g, '.+')}$`))
    const through = patterns.filter((pattern) => routes.some((route) => pattern.test(route)))
    if (through.length) shares.push({ file, share: through.length / named.size })
  }
  return shares.sort((a, b) => b.share - a.share).map(({ file }) => file)
}

const asked = process.argv.slice(2)
const files = (asked.length ? asked : changedFiles())
  .map((name) => [join('src', `${name}.vue`), name].find(isFile))
  .filter(Boolean)
if (!files.length) {
  console.error('Nothing has changed. Name a page by its route, or files.')
  process.exit(1)
}
const { module } = await runnerImport(`${root}src/app/pageSource/index.ts`)
const isPage = new Set(module.routeList.map(({ path }) => `src${path}.vue`))
const pages = importersOf(files)
  .filter((file) => isPage.has(file))
  .map((file) => file.slice('src/'.length, -'.vue'.length))
const changed = files.flatMap((file) => file.match(/^tests\/(.*\.spec\.ts)$/)?.[1] ?? [])
const journeys = journeysThrough(pages.slice(0, most.pages)).filter((file) => !changed.includes(file))
const left = [...pages.splice(most.pages), ...journeys.splice(most.journeys)]
// A test's title begins with its file.
const titles = [...pages.map((route) => `walk.spec.ts ${route}`), ...changed, ...journeys]
const browserTests = ['playwright', 'test', '-g', titles.map((title) => `${title} `).join('|')]

const codes = await Promise.all([
  runQuietly('lint', 'npx', ['oxlint', '--deny-warnings']),
  runQuietly('format', 'npx', ['prettier', '--check', '--ignore-unknown', ...files]),
  runQuietly('types', 'npm', ['run', '--silent', 'types']),
  runQuietly('unit tests', 'npx', ['vitest', 'related', '--run', '--passWithNoTests', ...files]),
  titles.length &&
    runQuietly('build', 'npx', ['vite', 'build', '--mode', 'test', '--logLevel', 'warn']).then(
      (code) => code || run('npx', browserTests, { CHROMIUM: findChromium() }),
    ),
])
if (left.length) console.log(`\nLeft to npm test: ${left.join(', ')}`)
process.exit(codes.some(Boolean) ? 1 : 0)
