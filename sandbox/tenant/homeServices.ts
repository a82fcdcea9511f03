/*
 * Expands a compact table of home services into full records when the module loads. Each row gives
 * a service's name, drawing, introduction, sales and terms; the terms pick a way of working, a
 * form and extras, and the mapping at the end fills in defaults for what they omit. Ids and
 * category numbers come from places in the table, so inserting or moving a row renumbers those
 * after it.
 */
import { picture } from '../pictures.ts'
import { formFields } from './formFields.ts'
import { id } from './ids.ts'
import { shops } from './shops.ts'

/** Columns of a service's way, as the steps of a work order. */
const ways = {
  /** At a fixed price. */
  fixed: [11, 12, 31, 51, 52, 71, 72, 73],
  /** Workers say what they want for it. */
  quoted: [11, 35, 36, 51, 52, 71, 72, 73],
  /** A worker plans it first. */
  planned: [11, 12, 31, 32, 33, 34, 37, 51, 52, 71, 72, 73],
}

/**
 * The three forms share this factory, and their field numbers don't overlap: 1 to 6, 21 and 22, 41
 * and 42. A new form should take numbers of its own too.
 */
const field = formFields(8300)

const cleaning = {
  id: id('other', 8300),
  name: '保洁需求',
  goodsRemarkList: [
    field(1, 2, '家里多大', { required: 1, prompt: '例如 86 平米' }),
    field(2, 4, '家里的情况', {
      required: 1,
      value: [
        { key: '户型', value: ['一房', '两房', '三房及以上'] },
        { key: '宠物', value: ['没有', '有猫', '有狗'] },
      ],
    }),
    field(3, 5, '重点打扫', { value: [{ key: '可以多选', value: ['厨房油污', '卫生间水垢', '窗户'] }] }),
    field(4, 6, '现场照片', { maxNumber: 3, maxSize: 5 }),
    field(5, 8, '说给师傅听'),
    field(6, 3, '还有什么要留意', { prompt: '门禁、易碎的东西，或者别的' }),
  ],
}

/**
 * What `value` holds depends on the field's second argument: a date pattern for the 1 here, groups
 * of choices for the 4 and 5 in `cleaning`.
 */
const curtains = {
  id: id('other', 8320),
  name: '量窗需求',
  goodsRemarkList: [
    field(21, 2, '有几扇窗', { required: 1, prompt: '例如 3 扇' }),
    field(22, 1, '方便的时间', { required: 1, value: ['yyyy-MM-dd-HH-mm-ss'] }),
  ],
}

const wiring = {
  id: id('other', 8340),
  name: '安装需求',
  goodsRemarkList: [
    field(41, 2, '灯有几盏', { required: 1, prompt: '例如 2 盏' }),
    field(42, 3, '灯和天花的情况', { prompt: '层高、有没有吊顶' }),
  ],
}

/**
 * Services carry only a form's id, so a form used in `rows` must be listed here too for that id to
 * be found.
 */
export const homeForms = [cleaning, curtains, wiring]

interface Terms {
  group: string
  /**
   * 0 doesn't mean free: 旧家具翻新 has 0 because the price is quoted later, and only `free` turns
   * `modelType` into 1.
   */
  price: number
  /**
   * Without it the record repeats `price`, so both are 20 for 窗帘上门测量.
   */
  refer?: number
  way?: keyof typeof ways
  /**
   * Becomes an empty string in the record when left out, so readers meet a number or text.
   */
  doorFee?: number
  form?: { id: string }
  /**
   * `['清洁剂', ['普通', 0], ['母婴可用', 20]]` turns into a `cateName` of 清洁剂 with two `addedGoods`, each
   * a name and a price.
   */
  extras?: [group: string, ...choices: [name: string, price: number][]][]
  free?: boolean
  /** The form stands on its page, and a deposit is paid. */
  short?: boolean
  /** Nobody comes. */
  online?: boolean
}

/** By their categories. */
const rows: [category: string, ...services: [string, string, string, number, Terms][]][] = [
  [
    '清洗',
    [
      '空调深度清洗',
      'fan.mist',
      '拆机清洗加除菌，两小时完成',
      1864,
      { group: '家电', price: 99, refer: 159 },
    ],
    ['油烟机拆洗', 'pot.ink', '叶轮拆下来泡，装回去试机', 1127, { group: '家电', price: 158, refer: 198 }],
    ['窗帘拆洗', 'towel.blush', '当天取，次日装回', 527, { group: '布艺', price: 128, refer: 168 }],
  ],
  [
    '保洁',
    [
      '全屋日常保洁',
      'basket.sage',
      '自带工具，三小时起',
      3271,
      {
        group: '日常',
        price: 138,
        refer: 188,
        form: cleaning,
        extras: [
          ['时长', ['三小时', 0], ['四小时', 45], ['五小时', 90]],
          ['清洁剂', ['普通', 0], ['母婴可用', 20]],
        ],
      },
    ],
    [
      '绿植养护上门',
      'plant.clay',
      '换盆、修剪、驱虫',
      386,
      { group: '日常', price: 68, refer: 88, doorFee: 15 },
    ],
    [
      '收纳顾问在线',
      'book.sand',
      '视频里看一看，给你一份收纳清单',
      214,
      { group: '整理', price: 39, online: true },
    ],
  ],
  [
    '安装',
    [
      '灯具安装',
      'lamp.honey',
      '吸顶灯、吊灯、壁灯都可以',
      942,
      { group: '灯与电', price: 45, refer: 60, form: wiring },
    ],
    ['家具拼装', 'chair.clay', '看得懂说明书的师傅上门', 715, { group: '家具', price: 80, refer: 120 }],
    [
      '窗帘上门测量',
      'cushion.lilac',
      '先付定金，量好再选布',
      268,
      { group: '家具', price: 20, form: curtains, short: true },
    ],
  ],
  [
    '维修',
    [
      '旧家具翻新',
      'chair.moss',
      '师傅看过再报价，满意才开工',
      173,
      { group: '家具', price: 0, way: 'quoted', doorFee: 30 },
    ],
    ['用电安全检查', 'lamp.mist', '街坊免费，一年一次', 655, { group: '灯与电', price: 0, free: true }],
    [
      '阳台改造',
      'plant.sage',
      '先出方案，再谈价格',
      92,
      { group: '改造', price: 50, refer: 100, way: 'planned' },
    ],
  ],
]

/**
 * Counts from 1, just as `cateId` and `workTypeId` do below; all three must keep the same offset
 * or services land in the wrong category.
 */
export const workCategories = rows.map(([cateName], at) => ({ id: String(at + 1), cateName }))

/**
 * Typed by the keys of `ways`, so a new way doesn't compile until it has a name here.
 */
const names: Record<keyof typeof ways, string> = { fixed: '一口价', quoted: '师傅报价', planned: '方案定制' }

/** `WorkGoodsRecord`s, with their place among the categories. */
export const homeServices = rows.flatMap(([, ...services], category) =>
  services.map(([goodsName, drawn, introduction, sales, terms], at) => {
    // `fan.mist` becomes the thing `fan` and the tone `mist`. The cast replaces a check, so each
    // drawing in `rows` needs its dot.
    const [thing, tone] = drawn.split('.') as [string, string]
    const way = terms.way ?? 'fixed'
    // 绿植养护上门 is second in the second category: 400 + 1 * 10 + 1 gives 411, and `cateId` is 2. The
    // step of ten leaves room for ten services in a category; an eleventh would get the id of the
    // next category's first. `flowPath` is the array from `ways` itself, shared by services of the
    // same way, so it mustn't be changed in place.
    return {
      id: id('other', 400 + category * 10 + at),
      cateId: String(category + 1),
      group: terms.group,
      goodsName,
      images: ['', 'close', 'home'].map((view) => picture(thing, tone, view ? { view } : {})).join(','),
      introduction,
      details: `<p>${introduction}。</p><p>师傅持证上门，穿鞋套、铺垫布，做完当面验收；三十天内同样的问题免费再来。</p>`,
      sales,
      price: terms.price,
      refer_price: terms.refer ?? terms.price,
      modelType: terms.free ? 1 : 2,
      if_show: 1,
      goodsMode: terms.short ? 2 : 1,
      formId: terms.form?.id ?? '',
      workModel: { name: names[way], flowPath: ways[way], doorFee: terms.doorFee ?? '' },
      addedGoods: (terms.extras ?? []).map(([cateName, ...choices]) => ({
        cateName,
        addedGoods: choices.map(([name, price]) => ({ name, price })),
      })),
      shopId: shops[0]!.id,
      online_type: terms.online ? 1 : 0,
      workTypeId: String(category + 1),
    }
  }),
)
export type HomeService = (typeof homeServices)[number]
