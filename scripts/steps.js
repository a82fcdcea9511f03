import { execFileSync, spawn } from 'node:child_process'
import { existsSync, readFileSync, statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('..', import.meta.url))

const inherit = { cwd: root, stdio: 'inherit' }

/** Installs the packages unless they stand as the lock file names them. */
export function installPackages() {
  const [lock, installed] = ['package-lock.json', 'node_modules/.package-lock.json'].map(
    (file) => `${root}${file}`,
  )
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(lock).mtimeMs) return
  console.log('Installing packages ...')
  execFileSync('npm', ['ci', '--no-audit', '--no-fund'], inherit)
}

export const run = (command, args, env = {}) =>
  new Promise((resolve) => {
    const child = spawn(command, args, { ...inherit, env: { ...process.env, ...env } })
    child.on('exit', (code) => resolve(code ?? 1))
  })

/**
 * Runs a command with its output held back: gives its code, and `tell`, which shows how it went. Of one that has nothing to
 * complain of only the warnings are shown.
 */
export const runHeld = (title, command, args, env = {}) =>
  new Promise((resolve) => {
    const started = Date.now()
    const child = spawn(command, args, { cwd: root, env: { ...process.env, ...env } })
    const output = []
    const warnings = []
    child.stdout.on('data', (text) => output.push(text))
    child.stderr.on('data', (text) => [output, warnings].forEach((list) => list.push(text)))
    child.on('exit', (code) => {
      const time = ((Date.now() - started) / 1000).toFixed(1)
      const tell = () => {
        console.log(`\n== ${title} (${time} s)${code ? ': failed' : ''}`)
        process.stdout.write(Buffer.concat(code ? output : warnings))
      }
      resolve({ code: code ?? 1, tell })
    })
  })

/** The same, told as soon as it ends, so that several can run side by side. */
export async function runQuietly(...command) {
  const { code, tell } = await runHeld(...command)
  tell()
  return code
}

const onPath = (name) => {
  try {
    return execFileSync('which', [name], { encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] }).trim()
  } catch {
    return ''
  }
}

/** The shell is the same browser without windows: it takes a third of the processor's time. */
const browsers = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome']

/** The browser for the tests: the setting CHROMIUM, one on the PATH, or on Debian, as root, a fresh one. */
export function findChromium() {
  const found = () => process.env.CHROMIUM || browsers.map(onPath).find(Boolean)
  if (found()) return found()
  if (process.getuid?.() === 0 && onPath('apt-get')) {
    console.log('Installing Chromium ...')
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
    execFileSync('apt-get', ['update', '-qq'], inherit)
    // Older editions of Debian have no shell of its own.
    for (const name of browsers.slice(0, 2))
      try {
        execFileSync('apt-get', ['install', '-y', '-qq', name], { ...inherit, env })
        break
      } catch {}
    if (found()) return found()
  }
  console.error(
    'The browser tests need Chromium. Install it (Debian: apt-get install chromium) or name its program in CHROMIUM.',
  )
  process.exit(1)
}

export const readJson = (file) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined)
