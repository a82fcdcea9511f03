/*
 * Reads the sources and the message files while the module loads, then checks the languages
 * against zh-CN and the keys named in the sources against its texts.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { expect, test } from 'vitest'

const root = resolve(import.meta.dirname, '../src')
const files = readdirSync(root, { recursive: true, encoding: 'utf8' })
const read = (pattern: RegExp) =>
  files
    .filter((file) => pattern.test(file))
    .map((file) => [file, readFileSync(resolve(root, file), 'utf8')] as const)
const areas = read(/^app\/messages\/.*\.json$/)
const source = read(/(?<!\.test)\.(ts|vue)$/)

/** Entries in the order of the files: parsed ones would hide a key that stands there twice. */
const locales: Record<string, [key: string, text: string][]> = {}
for (const [path, text] of areas) {
  // Takes the lines indented by exactly two spaces; the text stays escaped as in the JSON.
  const entries = [...text.matchAll(/^ {2}"([^"]+)": "(.*)",?$/gm)].map(([, key, value]) => [key!, value!])
  ;(locales[path.split('/')[2]!] ??= []).push(...(entries as [string, string][]))
}
const master = new Map(locales['zh-CN'])
/**
 * Order and repetition make no difference: '{b} {a} {a}' and '{a} {b}' both give '{a},{b}'. A
 * missing text gives ''.
 */
const names = (text = '') => [...new Set(text.match(/\{\w+\}/g))].sort().join()

test.each(Object.keys(locales))('%s holds each key once, with the placeholders of zh-CN', (locale) => {
  const entries = locales[locale]!
  const keys = entries.map(([key]) => key)
  // Keeps the second and later places of a key, so the failure names it.
  expect(keys.filter((key, at) => keys.indexOf(key) !== at)).toEqual([])
  expect(entries.filter(([key, text]) => names(text) !== names(master.get(key)))).toEqual([])
})

test.each(['zh-HK', 'en'])('%s translates every text', (locale) => {
  const translated = new Map(locales[locale])
  const missing = [...master.keys()].filter((key) => !translated.has(key))
  expect(missing, `texts that app/messages/${locale} lacks`).toEqual([])
})

test('every key that the source names has a text', () => {
  // The first part of a key, as 'cart' in 'cart.empty'. A quoted name with a dot counts if it
  // begins with one of these; as the first argument of t() it counts in any case.
  const spaces = new Set([...master.keys()].map((key) => key.split('.')[0]))
  // Keys may lie in records until they are looked up, so any text in the form of one counts.
  const missing = source.flatMap(([path, text]) =>
    [...text.matchAll(/(\bt\(\s*)?'(([A-Za-z]\w*)(\.[\w.-]+)?)'/g)]
      .filter(([, asked, , space, name]) => asked || (name && spaces.has(space!)))
      .filter(([, , key]) => !master.has(key!))
      .map(([, , key]) => `${path}: ${key}`),
  )
  expect(missing, 'keys without a text in app/messages/zh-CN').toEqual([])
})
