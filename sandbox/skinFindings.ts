/*
 * Builds the skin report that answers a photo, out of three fixed conditions of a face. A number
 * picks the condition by remainder, and from it come the marks on the drawn face, the findings
 * with their advice and goods, and the map of red areas, which analysed joins into one report. The
 * marks come from fixed seeds, so the drawing and the report agree on where they lie. Goods and
 * categories are looked up while the module loads, so a name that the tenant's lists lack stops
 * the import.
 */
import { face, faceArea, photo, redArea, type Mark, type Marks } from './drawings/face.ts'
import type { NewReport } from './skinTests.ts'
import { categories } from './tenant/categories.ts'
import { goods } from './tenant/goods.ts'
import { skinForm } from './tenant/skinForm.ts'

/** How a face can be. `sore` and `area` tell how sensitive it is, in percent. */
interface Condition {
  age: number
  /**
   * A code and its text, which the report gives in separate fields; tone is split in the same way.
   */
  type: [number, string]
  tone: [number, string]
  /**
   * Picks the wording of the sensitivity and is also the key under which the red-area map is kept.
   */
  sore: number
  area: number
  spots: number
  moles: number
  acne: number
  closed: number
  blackheads: number
  /**
   * An index into the four texts in findingsOf, so it must stay within 0 to 3.
   */
  circles: number
  bags: number
  /** Of forehead, eyes' corners, eyes, brows and nose. */
  lines: number[]
  /** Of forehead, left cheek, right cheek and chin. */
  pores: number[]
}

/**
 * The position is what callers choose by and what ends up in the picture's path. Reordering the
 * list changes which face an existing number shows, and earlierReports counts on 0, 1 and 2 being
 * there.
 */
const conditions: Condition[] = [
  {
    age: 28,
    type: [3, '混合型'],
    tone: [2, '自然中等肤色'],
    sore: 32,
    area: 0.127,
    spots: 6,
    moles: 2,
    acne: 4,
    closed: 8,
    blackheads: 9,
    circles: 1,
    bags: 0,
    lines: [0, 1, 1, 0, 0],
    pores: [1, 0, 0, 1],
  },
  {
    age: 26,
    type: [2, '中性'],
    tone: [1, '白皙肤色'],
    sore: 18,
    area: 0.064,
    spots: 3,
    moles: 2,
    acne: 1,
    closed: 3,
    blackheads: 5,
    circles: 0,
    bags: 0,
    lines: [0, 0, 0, 0, 0],
    pores: [0, 0, 0, 0],
  },
  {
    age: 31,
    type: [0, '油性'],
    tone: [3, '小麦肤色'],
    sore: 58,
    area: 0.242,
    spots: 14,
    moles: 3,
    acne: 9,
    closed: 16,
    blackheads: 21,
    circles: 2,
    bags: 1,
    lines: [1, 1, 0, 0, 1],
    pores: [1, 1, 1, 1],
  },
]

/** Cheeks and forehead, where marks lie; always the same ones. */
const fields = [
  [318, 790, 130, 150],
  [640, 790, 120, 150],
  [430, 500, 220, 90],
] as const

/**
 * Places count marks that look random but are the same on each call. A radius of 8 becomes 6 to
 * 10, because the factor runs from 0.8 to just under 1.3.
 */
function scattered(count: number, seed: number, r: number): Mark[] {
  // Keeps the fraction of a large sine, so the result is at least 0 and below 1. The offsets 50
  // and 99 below give x, y and radius different draws; from 50 marks on, an x would repeat an
  // earlier mark's y.
  const chance = (at: number) => {
    const wave = Math.sin((at + 1) * 12.9898 + seed * 78.233) * 43758.5453
    return wave - Math.floor(wave)
  }
  return Array.from({ length: count }, (_, at) => {
    // The marks take the three fields in turn: of four, the first and the last fall in the first
    // field and the others get one each.
    const [left, top, width, height] = fields[at % fields.length]!
    return {
      x: Math.round(left + chance(at) * width),
      y: Math.round(top + chance(at + 50) * height),
      r: Math.round(r * (0.8 + chance(at + 99) * 0.5)),
    }
  })
}

/**
 * Each kind has its own seed, otherwise spots and acne would lie on the same points.
 */
const marksOf = ({ spots, moles, acne, closed }: Condition): Marks => ({
  spots: scattered(spots, 1, 8),
  moles: scattered(moles, 2, 6),
  acne: scattered(acne, 3, 9),
  closed: scattered(closed, 4, 5),
})

/**
 * A square four radii wide with the mark in its middle: x 400, y 850 and r 8 give left 384, top
 * 834 and a side of 32.
 */
const around = (marks: Mark[]) =>
  marks.map(({ x, y, r }) => ({ left: x - r * 2, top: y - r * 2, width: r * 4, height: r * 4 }))

/**
 * Numbers go round, so 4 gives the same condition as 1. They must be whole and not negative, or
 * the index finds nothing.
 */
const conditionAt = (number: number) => conditions[number % conditions.length]!

export const faceAt = (number: number) => face(marksOf(conditionAt(number)))

// What goes with a finding

const firstOf = (name: string) => categories.find((one) => one.name === name)!.id

/** The tenant's settings of the test: what its goods are sorted by, where they are sold, whose form is asked first. */
export const skinSettings = {
  fixedClass: {
    class: ['肌肤护理', '茶与食'].map((cateName) => ({ cateId: firstOf(cateName), cateName })),
  },
  isPlatformGoods: 1,
  goodsId: goods.find(({ remarkGroupId }) => remarkGroupId === skinForm.id)!.id,
}

/**
 * Takes the first good whose name begins with each text, so a longer full name still matches. The
 * order given is the ranking: sort is 100 for the first and 90 for the second.
 */
const goodsNamed = (...names: string[]) =>
  names.map((start, at) => {
    const one = goods.find(({ name }) => name.startsWith(start))!
    return {
      id: one.id,
      name: one.name,
      pic_urls: JSON.stringify(one.picUrls.slice(0, 1)),
      sell_point: one.sellPoint,
      goods_unit: '',
      category_first: one.categoryFirst,
      sort: 100 - at * 10,
    }
  })

const calming = goodsNamed('积雪草舒缓面霜', '角鲨烷滋润晚霜')
const clear = goodsNamed('烟酰胺透亮精华', '冷制手工皂')
const moist = goodsNamed('玻尿酸补水精华', '积雪草舒缓面霜')
const inner = goodsNamed('八年新会陈皮', '小种红茶')

/**
 * What one finding may carry. The advice is plain text here; analysed takes it out and wraps it as
 * an article, while the other fields reach the report unchanged.
 */
interface Finding {
  value?: number
  value_txt?: string
  advice?: string
  goods_info?: object[]
  [field: string]: unknown
}

const has = (flag: number | undefined, name: string) => ({
  value: flag ?? 0,
  value_txt: flag ? `有${name}` : `无${name}`,
})

/** By the names under which the analyser knows them. */
function findingsOf(condition: Condition): Record<string, Finding> {
  const { age, type, tone, sore, area, blackheads, circles, bags, lines, pores } = condition
  const marks = marksOf(condition)
  // The count, the text and the rectangles all come from the same marks, so they cannot disagree:
  // an acne of 4 gives "4 处痘痘" and four rectangles.
  const found = (kind: keyof Marks, name: string) => ({
    count: marks[kind].length,
    value_txt: marks[kind].length ? `${marks[kind].length} 处${name}` : `无${name}`,
    rectangle: around(marks[kind]),
  })
  // The limits belong to the higher step: 18 is 耐受, 32 is 轻度敏感, and exactly 50 would already be
  // 中度敏感.
  const soreText = sore < 25 ? '耐受' : sore < 50 ? '轻度敏感' : '中度敏感'
  return {
    '额头、面颊和下巴粗大毛孔个数和毛孔粗大面积占比': {},
    眼袋严重程度: { value: 0 },
    皮肤色素沉着: { count: 0 },
    眼袋: {
      ...has(bags, '眼袋'),
      advice: '睡前两小时少喝水，枕头垫高一点；早晨用凉毛巾敷眼三分钟，浮肿会消得快些。',
    },
    肤色分类: {
      skintone: tone[0],
      value_txt: tone[1],
      advice: '肤色均匀，颧骨处略深。出门前二十分钟涂够防晒，比任何美白产品都有用。',
    },
    肤色色调分类: { value_txt: '偏暖', advice: '偏暖的底色适合杏色、豆沙色系，显得气色更好。' },
    肤龄: { value: age, value_txt: `${age}岁` },
    肤质: {
      skin_type: type[0],
      value_txt: `${type[1]}皮肤`,
      advice: 'T 区和两颊分开照顾：额头鼻翼用清爽的，脸颊多涂一层面霜。洗脸一天两次就够。',
      goods_info: moist,
    },
    敏感程度: {
      value_txt: soreText,
      sensitivity_intensity: sore,
      sensitivity_area: area,
      advice: '换季时先停掉酸类和磨砂，只留温和洁面、面霜和防晒。泛红处冷敷，不要用热水洗脸。',
      goods_info: calming,
    },
    黑眼圈: {
      value: circles,
      value_txt: ['无黑眼圈', '色素型', '血管型', '阴影型'][circles],
      advice: '先把入睡时间提前半小时，再谈眼霜。揉眼睛会让颜色越来越深。',
      goods_info: inner,
    },
    抬头纹: {
      ...has(lines[0], '抬头纹'),
      advice: '皮肤平整，继续保持。看屏幕时别总抬眉毛，额头记得也涂面霜。',
    },
    鱼尾纹: { ...has(lines[1], '鱼尾纹'), advice: '笑起来才有的细纹，保湿和防晒可以让它留在笑的时候。' },
    眼部细纹: { ...has(lines[2], '眼部细纹'), advice: '多半是干出来的。眼周用无名指轻点面霜，早晚各一次。' },
    眉间纹: { ...has(lines[3], '眉间纹'), advice: '留意皱眉的习惯，屏幕亮度和度数合适，眉头自然松开。' },
    法令纹: { ...has(lines[4], '法令纹'), advice: '侧睡换一换方向，涂面霜时由下往上带一带。' },
    细纹: { advice: '没有发现明显细纹。夜里用一层滋润的面霜，就是最好的预防。', goods_info: moist },
    色斑: {
      ...found('spots', '色斑'),
      advice: '颜色浅、边界清楚，多与日晒有关。坚持防晒三个月，再看变化。',
      goods_info: clear,
    },
    痣: { ...found('moles', '痣'), advice: '形状规则，不需要处理。短期内变大、变色或发痒时请看皮肤科。' },
    痘痘: {
      ...found('acne', '痘痘'),
      advice: '不挤、不抠，枕巾一周一换。反复红肿请看皮肤科，别自己叠加产品。',
      goods_info: clear,
    },
    闭口: { ...found('closed', '闭口'), advice: '卸妆和防晒洗干净，面霜换轻一点的质地，四周后会平。' },
    前额毛孔: { ...has(pores[0], '粗大毛孔'), advice: '额头出油后用纸巾轻按，不要反复洗脸。' },
    左脸颊毛孔: { ...has(pores[1], '粗大毛孔'), advice: '两颊毛孔多是缺水显出来的，补水后会细一些。' },
    右脸颊毛孔: { ...has(pores[2], '粗大毛孔'), advice: '两颊毛孔多是缺水显出来的，补水后会细一些。' },
    下巴毛孔: { ...has(pores[3], '粗大毛孔'), advice: '毛孔状态稳定。每周一次温和清洁面膜，不必更多。' },
    黑头: {
      value: blackheads,
      value_txt: blackheads > 12 ? '较多' : '少量',
      advice: '鼻翼每周热敷后用清洁泥一次，不要用鼻贴硬撕。',
      goods_info: clear,
    },
    面部: { ...faceArea },
  }
}

/**
 * Shared by all calls and kept as long as the process runs. It holds one map for each value of
 * sore, so at most three entries with the conditions above.
 */
const areaMaps = new Map<number, string>()
function redAreaOf({ sore }: Condition) {
  const known = areaMaps.get(sore) ?? redArea(sore)
  areaMaps.set(sore, known)
  return known
}

/** The report of a photo; the sandbox sees in each the same face, in one of three conditions. */
export function analysed(number: number, daysAgo = 0): NewReport {
  // With daysAgo at 0 the spread below adds no add_time, and addReport then fills in the present;
  // 9 puts the report nine days back in Unix seconds. The findings keep the order in which
  // findingsOf writes them.
  const condition = conditionAt(number)
  return {
    report_name: '肌肤检测报告',
    picture: `/sandbox/face/${number % conditions.length}.svg`,
    str: JSON.stringify({ fulin: condition.age }),
    ...(daysAgo && { add_time: Math.floor(Date.now() / 1000 - daysAgo * 86_400) }),
    picture_width: photo.width,
    picture_height: photo.height,
    face_maps: { red_area: redAreaOf(condition) },
    diyId: '',
    oily_average: 52,
    oily_t_zone: 71,
    oily_left_cheek: 86,
    oily_right_cheek: 84,
    detailed_report: Object.entries(findingsOf(condition)).map(([name, { advice, ...fields }]) => ({
      name,
      ...fields,
      ...(advice && {
        article: `<p style="line-height:1.8">${advice}</p>`,
        articleAll: [
          { title: `${name}护理建议`, wap_description: `<p style="line-height:1.8">${advice}</p>` },
        ],
      }),
    })),
  }
}

/** What the demo user has had analysed before. */
export const earlierReports = () => [analysed(2, 204), analysed(0, 41), analysed(1, 9)]
