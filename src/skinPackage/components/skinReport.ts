import { isCode } from '@/common/isCode'
import { listOf } from '@/utils/api'
import type { SkinReport, SkinReportItem } from '@/utils/api/skin'
import { isObject } from '@/utils/isObject'

/** The findings by the exact names that the server gives them. Goods are collected in this order. */
const names = {
  maokongShuliang: '额头、面颊和下巴粗大毛孔个数和毛孔粗大面积占比',
  yandaiSeverity: '眼袋严重程度',
  seshuchenzuo: '皮肤色素沉着',
  yandai: '眼袋',
  fuse: '肤色分类',
  sediao: '肤色色调分类',
  fulin: '肤龄',
  fuzhi: '肤质',
  mingandu: '敏感程度',
  heiyanquan: '黑眼圈',
  taitouwen: '抬头纹',
  yuweiwen: '鱼尾纹',
  yanbuxiwen: '眼部细纹',
  meijianwen: '眉间纹',
  falinwen: '法令纹',
  xiwen: '细纹',
  bandian: '色斑',
  zhi: '痣',
  doudou: '痘痘',
  bikou: '闭口',
  qianemaokong: '前额毛孔',
  zuolianjiamaokong: '左脸颊毛孔',
  youlianjiamaokong: '右脸颊毛孔',
  xiabamaokong: '下巴毛孔',
  heitou: '黑头',
  mianbu: '面部',
} as const

type Key = keyof typeof names
const keys = Object.keys(names) as Key[]

export interface ReportDetail extends Partial<Record<Key, SkinReportItem>> {
  /** In words, once there is a finding about it. */
  skinType?: string
}

const skinTypes = ['油性', '干性', '中性', '混合型']

/** Of several findings by one name the first counts. `spots` are the names that spots may have. */
export function reportDetail(report: SkinReport, spots: string[] = [names.bandian]): ReportDetail {
  const items = listOf(report.detailed_report).filter(isObject) as unknown as SkinReportItem[]
  const detail: ReportDetail = {}
  for (const key of keys) {
    const wanted: string[] = key === 'bandian' ? spots : [names[key]]
    const item = items.find(({ name }) => wanted.includes(name))
    if (item) detail[key] = item
  }
  const { fuzhi } = detail
  if (fuzhi) detail.skinType = skinTypes.find((_, type) => isCode(fuzhi.skin_type, type)) ?? '检测失败'
  return detail
}

/** All findings of a report, in the order of the names. */
export const itemsOf = (detail: ReportDetail) => keys.flatMap((key) => detail[key] ?? [])

type Item = SkinReportItem | undefined

const valueOf = (item: Item) => Number(item?.value ?? NaN)
const countOf = (item: Item) => Number(item?.count ?? 0) || 0
const isSet = (value: unknown) => Boolean(value) && Number(value) !== 0

/** The points that a figure costs: those of the first band that it reaches. Bands begin with the highest. */
const lost = (figure: number, ...bands: [from: number, points: number][]) =>
  bands.find(([from]) => figure >= from)?.[1] ?? 0

export const doudouScore = (acne: number, closed: number) =>
  2 * (50 - lost(closed, [16, 10], [11, 5], [8, 2], [5, 1]) - lost(acne, [11, 20], [6, 15], [3, 10]))

export function heiyanquanScore(bags: Item, severity: Item, circles: Item, crowsFeet: Item) {
  const severe = isSet(bags?.value) ? ([2, 5, 8][valueOf(severity)] ?? 0) : 0
  return 2 * (50 - severe - (isSet(crowsFeet?.value) ? 5 : 0) - (isSet(circles?.value) ? 3 : 0))
}

export function heitouScore(value: number) {
  const bands = [
    [0, 5, 100],
    [6, 12, 95],
    [13, 19, 88],
    [20, Infinity, 74],
  ] as const
  const band = bands.find(([from, to]) => value >= from && value <= to)
  return band ? Math.max(45, band[2] - value) : 100
}

export function zhouwenScore(age: Item, ...lines: Item[]) {
  const older = valueOf(age) - 25
  const years = older > 7 ? 3 : older >= 5 && older <= 7 ? 2 : older >= 3 && older <= 4 ? 1 : 0
  return 4 * (25 - years - lines.filter((line) => isSet(line?.value)).length)
}

export const bandianScore = (spots: Item, moles: Item) =>
  4 * (25 - lost(countOf(spots), [26, 5], [16, 3], [9, 2], [1, 1]) - (countOf(moles) > 0 ? 1 : 0))

export const maokongScore = (...regions: Item[]) =>
  100 - 5 * regions.filter((region) => isSet(region?.value)).length

export function skinGrade(sensitivity: Item, acne: Item) {
  const s = Number(sensitivity?.sensitivity_intensity ?? NaN)
  const sore = s >= 20 && s <= 40 ? 1 : s > 40 && s <= 50 ? 2 : s > 50 && s <= 100 ? 4 : 0
  return 4 * (25 - sore - lost(countOf(acne), [16, 5], [8, 4], [3, 2], [1, 1]))
}

/** All up to 100. `skinColorGrade` is how well the skin bears things. */
export interface SkinScore {
  doudou: number
  bandian: number
  maokong: number
  zhouwen: number
  blackHeadGrade: number
  /** The same for everybody, whatever was measured. */
  oily_average: number
  heiyanquan: number
  skinColorGrade: number
  radarAverage: number
}

/** Nothing where nothing was found out: where the face lies is no finding. */
export function skinScore(of: ReportDetail): SkinScore | undefined {
  if (!itemsOf(of).some((item) => item !== of.mianbu)) return undefined

  const parts = {
    doudou: doudouScore(countOf(of.doudou), countOf(of.bikou)),
    bandian: bandianScore(of.bandian, of.zhi),
    maokong: maokongScore(of.qianemaokong, of.zuolianjiamaokong, of.youlianjiamaokong, of.xiabamaokong),
    zhouwen: zhouwenScore(
      of.fulin,
      of.taitouwen,
      of.yuweiwen,
      of.falinwen,
      of.yanbuxiwen,
      of.meijianwen,
      of.yandai,
    ),
    blackHeadGrade: heitouScore(valueOf(of.heitou)),
    oily_average: 96,
    heiyanquan: heiyanquanScore(of.yandai, of.yandaiSeverity, of.heiyanquan, of.yuweiwen),
    skinColorGrade: skinGrade(of.mingandu, of.doudou),
  }
  const sum = Object.values(parts).reduce((all, one) => all + one, 0)
  return { ...parts, radarAverage: Math.floor(sum / 8) }
}

/** The scores around the middle of the radar. */
export const radarAxes = (score?: SkinScore) => [
  { name: '痤疮', score: score?.doudou },
  { name: '色斑', score: score?.bandian },
  { name: '毛孔', score: score?.maokong },
  { name: '皱纹', score: score?.zhouwen },
  { name: '黑头', score: score?.blackHeadGrade },
  { name: '水油平衡', score: score?.oily_average },
  { name: '眼部', score: score?.heiyanquan },
  { name: '敏感', score: score?.skinColorGrade },
]

/** 0 to 3: bears everything, slightly, moderately, severely sensitive; none for a figure that is no share. */
export function sensitivityBand(item: Item): number | undefined {
  const s = Number(item?.sensitivity_intensity ?? NaN)
  return s >= 0 && s <= 100 ? Math.min(3, Math.floor(s / 25)) : undefined
}

/** The colours of skin, the lightest first. */
export const fuseList = [
  'rgb(251, 230, 217)',
  'rgb(245, 214, 194)',
  'rgb(240, 194, 167)',
  'rgb(193, 155, 135)',
  'rgb(103, 77, 67)',
  'rgb(75, 56, 49)',
]
