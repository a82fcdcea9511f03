import { readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { expect, test } from 'vitest'

const source = resolve(import.meta.dirname, '../src')
/** Each asks again for what a broken line has lost, and tells whoever waits for it. */
const ways = /\b(codeFor|codeForTap|codeAtLast|latePart|later|whenLineReturns)\(/

test('code that comes late gets over a broken line', () => {
  const files = readdirSync(source, { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.(ts|vue)$/.test(file) && !/\.test\.ts$|testing\.ts$|^dev\/|^main\.ts$/.test(file))
    .map((file) => [file, readFileSync(resolve(source, file), 'utf8')] as const)
    // The container's own parts lie on the phone.
    .filter(([, text]) => /(?<!typeof )\bimport\('(?!@?capacitor)|\bdefineAsyncComponent\(/.test(text))
  expect(files.length).toBeGreaterThan(40)
  expect(files.filter(([, text]) => !ways.test(text)).map(([file]) => file)).toEqual([])
})
