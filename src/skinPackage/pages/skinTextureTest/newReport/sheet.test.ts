/*
 * Feeds `sheetModules` small sets of findings and compares the tags and text titles of one module
 * at a time. The findings carry their own name as the title of their text, so the expected lists
 * show which finding each text came from.
 */
import { expect, test } from 'vitest'
import type { SkinReportItem } from '@/utils/api/skin'
import { sheetModules } from './sheet'

const item = (name: string, fields: Partial<SkinReportItem> = {}): SkinReportItem => ({
  name,
  articleAll: [{ title: name, wap_description: '' }],
  ...fields,
})
/**
 * The lookup hands each key back unchanged, so a fallback tag such as 'Unknowntexture' appears as
 * its key. The module is present even for an empty detail, hence the assertion.
 */
const moduleOf = (key: string, detail: Parameters<typeof sheetModules>[0]) =>
  sheetModules(detail, (word) => word).find((one) => one.key === key)!

// Each row holds a label, the findings, the module's key, the expected tags and the expected text
// titles.
test.each<[string, Parameters<typeof sheetModules>[0], string, string[], string[]]>([
  [
    'no wrinkle: the fine lines first, then whoever has a text',
    { xiwen: item('fine'), taitouwen: item('brow', { value: 0 }) },
    'wrinkle',
    [],
    ['fine', 'brow'],
  ],
  [
    'a wrinkle without words',
    { xiwen: item('fine'), yuweiwen: item('eye', { value: '1', value_txt: '' }) },
    'wrinkle',
    ['Unknowntexture'],
    ['eye'],
  ],
  [
    'two large pores: the first one’s words, the chin’s text',
    {
      qianemaokong: item('forehead', { value: 1, value_txt: 'large' }),
      xiabamaokong: item('chin', { value: '1', value_txt: 'chin' }),
    },
    'pore',
    ['large'],
    ['chin'],
  ],
  ['no large pore', {}, 'pore', ['Nopores'], []],
  [
    'acne: only the text of closed comedones',
    { doudou: item('acne', { value_txt: 'a' }), bikou: item('closed', { value_txt: 'b' }) },
    'Acne',
    ['a', 'b'],
    ['closed'],
  ],
])('%s', (_, detail, key, tags, texts) => {
  const found = moduleOf(key, detail)
  expect(found.tags).toEqual(tags)
  expect(found.texts.map(({ title }) => title)).toEqual(texts)
})

test('a class that the server has none for stays unmarked', () => {
  // The row has classes for the codes 0 to 3, so 4 marks none of them, while the server's words
  // still become the tag.
  const { classes, tags } = moduleOf('darkcircles', {
    heiyanquan: item('', { value: 4, value_txt: 'other' }),
  })
  expect(classes!.some(({ on }) => on)).toBe(false)
  expect(tags).toEqual(['other'])
})
