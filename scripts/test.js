// Everything that has to hold before a change lands: lint, types, unit tests, build and browser tests.
import { rmSync } from 'node:fs'
import { findChromium, installPackages, readJson, root, run, runQuietly } from './steps.js'

installPackages()
const chromium = findChromium()
const reports = {
  unit: `${root}node_modules/.cache/unit.json`,
  browser: `${root}node_modules/.cache/browser.json`,
}
for (const report of Object.values(reports)) rmSync(report, { force: true })

const codes = await Promise.all([
  runQuietly('lint', 'npm', ['run', '--silent', 'lint']),
  runQuietly('types', 'npm', ['run', '--silent', 'types']),
  runQuietly('unit tests', 'npx', [
    'vitest',
    'run',
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${reports.unit}`,
  ]),
  runQuietly('build', 'npx', ['vite', 'build', '--mode', 'test', '--logLevel', 'warn']),
])

console.log('\n== browser tests')
codes.push(
  codes[3] ||
    // One that passes when it is tried again is listed as flaky.
    (await run('npx', ['playwright', 'test', '--retries=2', '--reporter=list,json'], {
      CHROMIUM: chromium,
      PLAYWRIGHT_JSON_OUTPUT_NAME: reports.browser,
    })),
)

const unit = readJson(reports.unit)
const browser = readJson(reports.browser)?.stats
const passed = (unit?.numPassedTests ?? 0) + (browser?.expected ?? 0) + (browser?.flaky ?? 0)
const failed = (unit?.numFailedTests ?? 0) + (browser?.unexpected ?? 0)
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(codes.some(Boolean) ? 1 : 0)
