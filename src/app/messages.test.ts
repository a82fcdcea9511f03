/*
 * Compares the message files with each other and with the source, all read as raw text when the
 * tests are built. The entries of one locale are gathered from all its files, and zh-CN is the
 * measure for the others.
 */
import { expect, test } from 'vitest'

const read = (files: Record<string, unknown>) => Object.entries(files as Record<string, string>)
const areas = read(import.meta.glob('./messages/*/*.json', { query: '?raw', import: 'default', eager: true }))
const source = read(
  import.meta.glob(['../**/*.{ts,vue}', '!../**/*.test.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  }),
)

/** Entries in the order of the files: parsed ones would hide a key that stands there twice. */
const locales: Record<string, [key: string, text: string][]> = {}
for (const [path, text] of areas) {
  // Sees only entries on a line of their own, indented by two spaces. In './messages/zh-CN/x.json'
  // the third part of the path is the locale.
  const entries = [...text.matchAll(/^ {2}"([^"]+)": "(.*)",?$/gm)].map(([, key, value]) => [key!, value!])
  ;(locales[path.split('/')[2]!] ??= []).push(...(entries as [string, string][]))
}
const master = new Map(locales['zh-CN'])
/**
 * '{n} of {total}, {n}' gives '{n},{total}', so neither order nor repetition matters. A missing
 * text counts as one without placeholders.
 */
const names = (text = '') => [...new Set(text.match(/\{\w+\}/g))].sort().join()

test.each(Object.keys(locales))('%s holds each key once, with the placeholders of zh-CN', (locale) => {
  const entries = locales[locale]!
  const keys = entries.map(([key]) => key)
  // Keeps each occurrence after the first, so a failure names the repeated keys.
  expect(keys.filter((key, at) => keys.indexOf(key) !== at)).toEqual([])
  expect(entries.filter(([key, text]) => names(text) !== names(master.get(key)))).toEqual([])
})

test.each(['zh-HK', 'en'])('%s translates every text', (locale) => {
  const translated = new Map(locales[locale])
  expect([...master.keys()].filter((key) => !translated.has(key))).toEqual([])
})

test('every key that the source names has a text', () => {
  // 'order.title' counts as a key only if some key of zh-CN starts with 'order'; inside t('…') any
  // name counts, even without a dot.
  const spaces = new Set([...master.keys()].map((key) => key.split('.')[0]))
  // Keys may lie in records until they are looked up, so any text in the form of one counts.
  const missing = source.flatMap(([path, text]) =>
    [...text.matchAll(/(\bt\(\s*)?'(([A-Za-z]\w*)(\.[\w.-]+)?)'/g)]
      .filter(([, asked, , space, name]) => asked || (name && spaces.has(space!)))
      .filter(([, , key]) => !master.has(key!))
      .map(([, , key]) => `${path}: ${key}`),
  )
  expect(missing).toEqual([])
})
