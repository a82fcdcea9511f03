/*
 * Builds the detail page's modules from the findings of a report. Each module joins a title with
 * advice and, where it has them, chips that mark a class or figures that were counted. Wrinkles
 * and pores have functions of their own because they must choose among several findings whose
 * advice to show. `sensitivityFacts` stands apart and gives the measured shares as text.
 */
import { accMul } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import type { SkinReportItem } from '@/utils/api/skin'
import { sensitivityBand, type ReportDetail } from '../../../components/skinReport'

interface Chip {
  label: string
  on: boolean
}

/** What the report says of one side of the skin. */
export interface ReportModule {
  title: string
  /**
   * One for each possible class, marked or not, so that the whole row can be shown.
   */
  chips?: Chip[]
  /** A count over its name. */
  figures?: [count: number, name: string][]
  /** HTML. */
  articles: string[]
}

type Item = SkinReportItem | undefined

const is = (item: Item, value: number) => isCode(item?.value, value)
/**
 * `isOn` gets the position of a label, so reordering labels means reordering the codes or findings
 * they are checked against.
 */
const chips = (labels: string[], isOn: (at: number) => boolean): Chip[] =>
  labels.map((label, at) => ({ label, on: isOn(at) }))
/**
 * A missing finding and an empty article both become an empty list, which `flatMap` drops; no
 * blank advice gets through.
 */
const articles = (...items: Item[]) => items.flatMap((item) => item?.article || [])

/** Rounded to two places, a half upwards; nothing for what isn't known. */
const percent = (value: unknown, factor = 1) =>
  value === undefined || value === null || value === ''
    ? '—'
    : `${Math.round(accMul(accMul(Number(value), factor), 100)) / 100}%`

/** How sensitive the face is, in words. */
export const sensitivityFacts = (item: Item) => ({
  text: item?.value_txt ?? '',
  area: percent(item?.sensitivity_area, 100),
  intensity: percent(item?.sensitivity_intensity),
})

function wrinkles(detail: ReportDetail): ReportModule {
  // The order must be that of the chip labels below, which look up their line by position.
  const lines = [detail.taitouwen, detail.yuweiwen, detail.yanbuxiwen, detail.meijianwen, detail.falinwen]
  // With wrinkles present, each of them gives its advice. With none, the advice of the forehead
  // lines stands in, even if other lines have an article too.
  const found = lines.filter((line) => is(line, 1))
  return {
    title: '皱纹',
    chips: chips(['抬头纹', '鱼尾纹', '眼部细纹', '眉间纹', '法令纹'], (at) => is(lines[at], 1)),
    articles: articles(...(found.length ? found : [detail.taitouwen])),
  }
}

function pores(detail: ReportDetail): ReportModule {
  const regions = [
    detail.qianemaokong,
    detail.zuolianjiamaokong,
    detail.youlianjiamaokong,
    detail.xiabamaokong,
  ]
  // One region speaks for all: the first that has large pores and advice. If the forehead has
  // large pores but an empty article, the search goes on, and without a match the chin's advice is
  // used whatever its value.
  const first = regions.find((region) => is(region, 1) && region?.article)
  return {
    title: '毛孔',
    chips: chips(['前额毛孔\n粗大', '左脸颊毛\n孔粗大', '右脸颊毛\n孔粗大', '下巴毛孔\n粗大'], (at) =>
      is(regions[at], 1),
    ),
    articles: articles(first ?? detail.xiabamaokong),
  }
}

/**
 * A missing or unreadable count becomes 0, so a figure never shows NaN.
 */
const count = (item: Item) => Number(item?.count ?? 0) || 0

/** What the report says, side by side of the skin, in the order of the page. */
export function reportModules(detail: ReportDetail): ReportModule[] {
  const { fuzhi, sediao, mingandu, heiyanquan, yandai, yandaiSeverity, heitou, doudou, bikou, bandian, zhi } =
    detail
  // The bands begin with skin that bears everything, the row ends with it.
  const band = sensitivityBand(mingandu)
  // The list has the same length for any detail. For skin type and dark circles the chip's
  // position is the server's code, so a dark circle value of 2 marks the third chip. Sensitivity
  // is shifted by one: band 3 marks the third chip, band 0 the last. Eye bags take the advice on
  // their severity when they have none themselves.
  return [
    {
      title: '肤质',
      chips: chips(['油性皮肤', '干性皮肤', '中性皮肤', '混合型皮肤'], (at) => isCode(fuzhi?.skin_type, at)),
      articles: articles(fuzhi),
    },
    { title: '肤色', articles: articles(sediao) },
    {
      title: '敏感度',
      chips: chips(
        ['轻度过敏', '中度过敏', '重度过敏', '耐受'],
        (at) => band !== undefined && (at + 1) % 4 === band,
      ),
      articles: articles(mingandu),
    },
    wrinkles(detail),
    {
      title: '黑眼圈',
      chips: chips(['无黑眼圈', '色素型', '血管型', '阴影型'], (at) => is(heiyanquan, at)),
      articles: articles(heiyanquan),
    },
    { title: '眼袋', articles: articles(yandai?.article ? yandai : yandaiSeverity) },
    pores(detail),
    { title: '黑头', articles: articles(heitou) },
    {
      title: '痘痘',
      figures: [
        [count(doudou), '痘痘数量'],
        [count(bikou), '闭口数量'],
      ],
      articles: articles(doudou, bikou),
    },
    {
      title: '斑点',
      figures: [
        [count(bandian), '斑点数量'],
        [count(zhi), '痣的数量'],
      ],
      articles: articles(bandian, zhi),
    },
  ]
}
