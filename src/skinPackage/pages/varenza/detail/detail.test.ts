/*
 * Covers the detail page's two derivations: the modules with their advice, chips and rounded
 * shares, and the recommended goods. An article here is a plain word that names its finding, so
 * the expected lists show whose advice was picked. Numbers and numeric strings are mixed because
 * both have to be understood.
 */
import { expect, test } from 'vitest'
import type { SkinReportItem } from '@/utils/api/skin'
import { goodsIn, recommendedGoods } from './goods'
import { reportModules, sensitivityFacts } from './modules'

const item = (article: string, fields: Partial<SkinReportItem> = {}): SkinReportItem => ({
  name: '',
  article,
  ...fields,
})
/**
 * The code 1 is what marks a wrinkle or a large pore as present.
 */
const found = (article: string) => item(article, { value: 1 })

test.each<[string, Parameters<typeof reportModules>[0], string, string[]]>([
  ['no wrinkle', { taitouwen: item('brow'), falinwen: item('nose') }, '皱纹', ['brow']],
  [
    'two wrinkles',
    { taitouwen: item('brow'), yuweiwen: found('eye'), falinwen: found('nose') },
    '皱纹',
    ['eye', 'nose'],
  ],
  ['two large pores', { zuolianjiamaokong: found('left'), xiabamaokong: found('chin') }, '毛孔', ['left']],
  ['large pores without advice', { qianemaokong: found(''), xiabamaokong: item('chin') }, '毛孔', ['chin']],
  ['eye bags without advice', { yandai: item(''), yandaiSeverity: item('severe') }, '眼袋', ['severe']],
  ['nothing found', {}, '痘痘', []],
])('advice for %s', (_, detail, title, articles) => {
  expect(reportModules(detail).find((one) => one.title === title)!.articles).toEqual(articles)
})

// The bands are 25 wide: 74 / 25 rounds down to 2, 100 would give 4 and is capped at 3, and 101 is
// no share, so nothing is marked.
test.each([
  [10, '耐受'],
  [25, '轻度过敏'],
  [74, '中度过敏'],
  [100, '重度过敏'],
  [101, undefined],
])('a sensitivity of %s is marked %s', (sensitivity_intensity, label) => {
  // Sensitivity is read by its position, so moving the modules breaks this test.
  const { chips } = reportModules({ mingandu: item('', { sensitivity_intensity }) })[2]!
  expect(chips!.filter(({ on }) => on).map((chip) => chip.label)).toEqual(label ? [label] : [])
})

test('shares are rounded to two places', () => {
  // 0.12345 times 100 is 12.345; a half is rounded upwards, which gives 12.35.
  const { area, intensity } = sensitivityFacts(
    item('', { sensitivity_area: 0.12345, sensitivity_intensity: '32' }),
  )
  expect([area, intensity, sensitivityFacts(undefined).area]).toEqual(['12.35%', '32%', '—'])
})

test('goods come by importance, each name once, and by category', () => {
  const goods = (name: string, sort: number, category_first: string | number, pic_urls = '') => ({
    name,
    sort,
    category_first,
    pic_urls,
  })
  // The cream of sort 1 is collected first, as sensitivity comes before blackheads among the
  // names. That the new picture wins therefore proves that sorting happens before names are made
  // unique.
  const all = recommendedGoods({
    mingandu: item('', {
      goods_info: [goods('cream', 1, '12', '["/old.png"]'), goods('tea', 5, 13, 'no list')],
    }),
    heitou: item('', { goods_info: [goods('cream', 9, 12, '["/new.png"]')] }),
  })
  expect(all.map(({ name, picture }) => [name, picture])).toEqual([
    ['cream', '/new.png'],
    ['tea', ''],
  ])
  expect(goodsIn(all, { cateId: '12', cateName: '' }).map(({ name }) => name)).toEqual(['cream'])
  expect(goodsIn(all, undefined)).toHaveLength(2)
})
