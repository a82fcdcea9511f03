// What concerns a change: of files, of a page's route, or of all that git calls changed.
import { execFileSync } from 'node:child_process'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { findChromium, installPackages, root, run, runHeld, runQuietly } from './steps.js'

/** As many as a minute has room for. */
const most = { pages: 40, journeys: 4, rows: 4 }
/** Tables of all that is sold or asked for: they alone take longer, so that only some of their rows are tried. */
const tables = ['paidOnce.spec.ts', 'askedOnce.spec.ts']

const read = (file) => readFileSync(root + file, 'utf8')
const isFile = (path) => /\.\w+$/.test(path) && existsSync(root + path)

const git = (...args) => execFileSync('git', args, { cwd: root, encoding: 'utf8' }).split('\n')
const changedFiles = () => [
  ...git('diff', '--name-only', '--diff-filter=d', 'HEAD'),
  ...git('ls-files', '--others', '--exclude-standard'),
]

const filesIn = (...folders) =>
  folders.flatMap((folder) =>
    readdirSync(root + folder, { recursive: true }).map((name) => `${folder}/${name}`),
  )

/** The unit tests that read other files as text: no import tells what concerns them. */
const readers = () =>
  filesIn('src', 'sandbox', 'build').filter(
    (file) => file.endsWith('.test.ts') && /import\.meta\.glob|readdirSync/.test(read(file)),
  )

const quoted = /['"`]([\w@./-]+)/g

/** What ties files without an import to others: the keys of texts, of changed ones if any, and the sandbox's addresses. */
function wordsOf(file) {
  const isTable = file.startsWith('src/app/messages/')
  if (!isTable && !file.startsWith('sandbox/calls/')) return []
  const changes = isTable ? git('diff', '-U0', 'HEAD', '--', file).filter((line) => /^[-+] /.test(line)) : []
  const words = (changes.join('\n') || read(file)).matchAll(quoted)
  return [...words].flatMap(([, word]) => (/^\/\w+\/|^\w+\.\w/.test(word) ? [word] : []))
}

/** The pages whose entries in a route table are new or changed; all of them if none is. */
function pagesOfTable(file) {
  const entriesOf = (text) =>
    text
      .split(/\bpath: '/)
      .slice(1)
      .map((entry) => entry.replace(/[^\w')]+$/, ''))
  const isOld = git('ls-tree', '--name-only', 'HEAD', file)[0]
  const former = isOld ? entriesOf(git('show', `HEAD:${file}`).join('\n')) : []
  const entries = entriesOf(read(file))
  const changed = entries.filter((entry) => !former.includes(entry))
  const folder = /^ {2}root: '(\w+)'/m.exec(read(file))?.[1] ?? ''
  return (changed.length ? changed : entries).map((entry) =>
    join('src', folder, `${entry.split("'")[0]}.vue`),
  )
}

/** By file, by its folder, or by what it holds, which files import or name it. */
function findUsers() {
  const code = filesIn('src', 'sandbox').filter((file) => /(?<!\.test)\.(ts|vue)$/.test(file))
  // Nearly all files import the server calls from one module: what they name tells which.
  const calls = 'src/utils/api/index.ts'
  const homes = new Map()
  for (const file of code.filter((name) => name.startsWith(dirname(calls))))
    for (const [, name] of read(file).matchAll(/^export (?:async )?\w+ (\w+)/gm)) homes.set(name, file)

  const users = new Map()
  for (const file of code) {
    const text = read(file)
    const used = new Set()
    for (const [, word] of text.matchAll(quoted)) {
      const path = word.startsWith('@/') ? word.replace('@', 'src') : join(dirname(file), word)
      const isPath = /^(@|\.\.?)\//.test(word)
      // What is no file may be the beginning of many: a folder.
      const imported = isPath ? ([path, `${path}.ts`, `${path}/index.ts`].find(isFile) ?? path) : word
      if (imported !== calls) used.add(imported)
    }
    for (const [, names] of text.matchAll(/\{([^{}]*)\} from '@\/utils\/api'/g))
      for (const name of names.match(/\w+/g) ?? []) used.add(homes.get(name))
    if (file !== calls) for (const one of used) users.set(one, [...(users.get(one) ?? []), file])
  }
  return users
}

/** A journey's text, in which the routes stand whole. */
function withRoutes(text) {
  for (const [, name, value] of text.matchAll(/const (\w+) = ['`]([^'`\n]*)['`]/g))
    text = text.replaceAll(`\${${name}}`, value).replaceAll(new RegExp(`(?<=from: )${name}\\b`, 'g'), value)
  return text
}

/** The rows of the tables that are new or changed, then those that begin at the pages. */
function rowsFor(routes) {
  const rowsOf = (text) => [...withRoutes(text).matchAll(/^ {2}'?([^':\n]+)'?: \{\n.*?^ {2}\}/gms)]
  const rows = tables.flatMap((file) => {
    const former = new Set(rowsOf(git('show', `HEAD:tests/${file}`).join('\n')).map(([text]) => text))
    return rowsOf(read(`tests/${file}`)).map(([text, name]) => ({
      title: `${file} ${name}`,
      isNew: !former.has(text),
      isNear: routes.some((route) => new RegExp(`from: \`?${route}\\b`).test(text)),
    }))
  })
  const wanted = [...rows.filter(({ isNew }) => isNew), ...rows.filter((row) => row.isNear && !row.isNew)]
  return wanted.slice(0, most.rows).map(({ title }) => title)
}

/** The journeys through the pages, first those that have least to do with others. */
function journeysThrough(routes) {
  const shares = []
  for (const file of readdirSync(`${root}tests`)) {
    if (!file.endsWith('.spec.ts') || /^(walk|manners)\./.test(file)) continue
    const text = withRoutes(read(`tests/${file}`))
    const named = new Set(text.match(/\b(?:pages|microClass|\w+Package)\/(?:[\w/-]|\$\{[^}]*\})+/g))
    const patterns = [...named].map((route) => new RegExp(`^${route.replace(/\$\{[^}]*\}/g, '.+')}$`))
    const through = patterns.filter((pattern) => routes.some((route) => pattern.test(route)))
    if (through.length) shares.push({ file, share: through.length / named.size })
  }
  return shares.sort((a, b) => b.share - a.share).map(({ file }) => file)
}

const asked = process.argv.slice(2)
const fileOf = (name) => [join('src', `${name}.vue`), name].find(isFile)
const unknown = asked.filter((name) => !fileOf(name))
const files = (asked.length ? asked : changedFiles()).map(fileOf).filter(Boolean)
if (unknown.length || !files.length) {
  const fault = unknown.length ? `There is no ${unknown.join(', ')}.` : 'Nothing has changed.'
  console.error(`${fault} Name a page by its route, or files.`)
  process.exit(1)
}
installPackages()
const { runnerImport } = await import('vite')
const { module } = await runnerImport(`${root}src/app/pageSource/index.ts`)
const isPage = new Set(module.routeList.map(({ path }) => `src${path}.vue`).filter(isFile))
const users = findUsers()
/** The pages that the files have a part in, the nearest first. */
function pagesWith(files) {
  const reached = new Set(
    files.flatMap((file) => (file.startsWith('src/app/pageSource/') ? pagesOfTable(file) : file)),
  )
  for (const file of reached)
    for (const one of [file, `${dirname(file)}/`, ...wordsOf(file)])
      for (const user of users.get(one) ?? []) reached.add(user)
  return [...reached].flatMap((file) => (isPage.has(file) ? file.slice('src/'.length, -'.vue'.length) : []))
}
const pages = pagesWith(files)
const isShort = (journey) => !tables.includes(journey)
const specs = files.flatMap((file) => file.match(/^tests\/(.*\.spec\.ts)$/)?.[1] ?? [])
const changed = specs.filter(isShort)
const rows = rowsFor(pages.slice(0, most.pages))
const through = journeysThrough(pages.slice(0, most.pages)).filter((file) => !changed.includes(file))
const journeys = through.filter(isShort).slice(0, most.journeys)
const left = [...new Set([...through, ...specs])].filter((file) => ![...journeys, ...changed].includes(file))
left.push(...pages.splice(most.pages))
const placeless = files.filter((file) => !/\.(md|test\.ts|spec\.ts)$/.test(file) && !pagesWith([file]).length)
// A test's title begins with its file.
const titles = [...pages.map((route) => `walk.spec.ts ${route}`), ...changed, ...journeys, ...rows]
const browserTests = ['playwright', 'test', '-g', titles.map((title) => `${title} `).join('|')]

const failed = []
const noted = (title) => (code) => (code ? failed.push(title) : 0)
const step = (title, ...command) => runQuietly(title, ...command).then(noted(title))
// Within seconds, before all that takes longer; told last, where it is read.
const reading = ['vitest', 'run', '--reporter=dot', ...readers()]
const forgotten = await runHeld('what is easily forgotten', 'npx', reading)
await Promise.all([
  step('lint', 'npx', ['oxlint', '--deny-warnings']),
  step('format', 'npx', ['prettier', '--check', '--ignore-unknown', ...files]),
  step('types', 'npm', ['run', '--silent', 'types']),
  step('unit tests', 'npx', ['vitest', 'related', '--run', '--passWithNoTests', ...files]),
  titles.length &&
    step('build', 'npx', ['vite', 'build', '--mode', 'test', '--logLevel', 'warn']).then(
      (hasFailed) =>
        hasFailed || run('npx', browserTests, { CHROMIUM: findChromium() }).then(noted('browser tests')),
    ),
])
if (left.length) {
  const more = left.length > 20 ? ` and ${left.length - 20} more` : ''
  console.log(`\nLeft to npm test: ${left.slice(0, 20).join(', ')}${more}`)
}
if (placeless.length)
  console.log(
    `\nNo page of the route table uses these, so they are left to npm test: ${placeless.join(', ')}`,
  )
noted('what is easily forgotten')(forgotten.code)
forgotten.tell()
if (failed.length) console.error(`\nFailed, as told above: ${failed.join(', ')}`)
process.exit(failed.length ? 1 : 0)
