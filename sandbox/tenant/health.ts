/*
 * Holds the sample data of health files as plain constants: templates of form fields, daily
 * reports, the people whose files are kept, and the findings of examinations. A template is a list
 * of combos, a combo a list of fields, and a person's `values` fill those fields by code, so
 * template, code and value must be kept in step. `family` is built from the user it is given; the
 * rest is made once, when the module loads, and shared. Several shapes are uneven, such as a null
 * among the combos or a frequency written as text, so code that reads them must cope with both.
 */
import { picture } from '../pictures.ts'
import { goods, type Spu } from './goods.ts'
import { id } from './ids.ts'
import type { User } from './users.ts'

export interface Field {
  code: string
  name: string
  /**
   * Decides how a value is read. In this data 1 is free text, 2 a number, 3 one choice, 4 several
   * choices, 5 a date, 6 pictures, 7 a document and 9 a video.
   */
  type: number
  value: string | null
  /**
   * JSON text made by `options`, not an array, so it has to be parsed first; null for fields
   * without choices.
   */
  enums: string | null
  necessary: boolean
  /**
   * Not a value to fall back on: number fields keep their unit here, such as 小时 or kg, and 过敏史
   * keeps a hint for whoever fills it in.
   */
  defaultValueNull: string | null
  maxNumber: number | null
}
export interface Combo {
  name: string
  /**
   * False only for `advice`.
   */
  customerFill: boolean
  fileFields: Field[]
}

/**
 * Wraps each choice in an object before writing it as text: `options('头', '腰背')` gives
 * `[{"value":"头"},{"value":"腰背"}]`.
 */
const options = (...values: string[]) => JSON.stringify(values.map((value) => ({ value })))
/**
 * `more` is spread last, so it overrides the nulls. Whatever it leaves out stays null instead of
 * missing, which keeps each key present in JSON.
 */
const field = (code: string, name: string, type: number, more: Partial<Field> = {}): Field => ({
  code,
  name,
  type,
  value: null,
  enums: null,
  necessary: false,
  defaultValueNull: null,
  maxNumber: null,
  ...more,
})
const combo = (name: string, fileFields: Field[], customerFill = true): Combo => ({
  name,
  customerFill,
  fileFields,
})

/**
 * The codes here are the keys under which `family` stores answers; renaming `sleep` in one place
 * would part the answer from its field.
 */
const habits = combo('生活习惯', [
  field('sleep', '几点入睡', 3, {
    enums: options('22 点前', '22–24 点', '零点以后'),
    necessary: true,
  }),
  field('sport', '每周运动', 2, { defaultValueNull: '小时' }),
  field('taste', '口味偏好', 4, { enums: options('清淡', '偏咸', '偏甜', '偏辣') }),
])
const history = combo('既往情况', [
  field('allergy', '过敏史', 1, { defaultValueNull: '没有请填"无"', necessary: true }),
  field('checked', '上次体检', 5),
  field('sheet', '体检报告照片', 6, { maxNumber: 3 }),
  field('gait', '走路的视频', 9),
  field('pdf', '体检报告文件', 7),
])
/** Filled in by the shop. */
const advice = combo('健康顾问评估', [field('note', '评估意见', 1)], false)

/**
 * A combo may be null, as the second of BASIC is, so check before reading `fileFields`. BASIC and
 * PLAIN hold the same `advice` object, and changing it through one changes the other.
 */
export const templates: { templateCode: string; templateName: string; fileCombos: (Combo | null)[] }[] = [
  { templateCode: 'BASIC', templateName: '基础健康档案', fileCombos: [habits, null, history, advice] },
  {
    templateCode: 'CHILD',
    templateName: '儿童成长档案',
    fileCombos: [
      combo('成长情况', [
        field('feeding', '喂养方式', 3, { enums: options('母乳', '配方奶', '混合'), necessary: true }),
        field('vaccine', '已接种疫苗', 4, { enums: options('乙肝', '百白破', '麻腮风', '水痘') }),
        field('birthWeight', '出生体重', 2, { defaultValueNull: 'kg' }),
      ]),
    ],
  },
  { templateCode: 'PLAIN', templateName: '简易档案', fileCombos: [advice] },
]

/** What is reported day by day, by how often: 1 a day, 2 a week, 3 a month, 0 whenever there is something. */
export const diaries = [
  {
    id: id('health', 101),
    templateCode: 'SLEEP',
    templateName: '睡眠与饮水',
    remindFrequency: 1,
    fileCombos: [
      combo('昨晚', [
        field('hours', '睡眠时长', 2, { defaultValueNull: '小时', necessary: true }),
        field('quality', '睡得怎么样', 3, { enums: options('很沉', '一般', '易醒') }),
      ]),
      combo('今天', [field('water', '饮水', 2, { defaultValueNull: '毫升' })]),
    ],
  },
  {
    id: id('health', 102),
    templateCode: 'MEALS',
    templateName: '三餐记录',
    remindFrequency: 1,
    fileCombos: [combo('三餐', [field('meals', '吃了什么', 1), field('plates', '拍一张', 6)])],
  },
  {
    id: id('health', 103),
    templateCode: 'WEIGHT',
    templateName: '体重与腰围',
    // The service writes some of them as text.
    remindFrequency: '2',
    fileCombos: [
      combo('测量', [
        field('kg', '体重', 2, { defaultValueNull: 'kg', necessary: true }),
        field('waist', '腰围', 2, { defaultValueNull: 'cm' }),
      ]),
    ],
  },
  {
    id: id('health', 104),
    templateCode: 'PRESSURE',
    templateName: '血压',
    remindFrequency: 3,
    fileCombos: [combo('血压', [field('high', '收缩压', 2), field('low', '舒张压', 2)])],
  },
  {
    id: id('health', 105),
    templateCode: 'ILL',
    templateName: '身体不适',
    remindFrequency: 0,
    fileCombos: [
      combo('不适', [
        field('where', '哪里不舒服', 4, { enums: options('头', '颈肩', '腰背', '肠胃') }),
        field('since', '从哪天开始', 5),
      ]),
    ],
  },
]

/**
 * `family` joins these two into one comma-separated string for the `sheet` field, which allows
 * three.
 */
export const sheets = ['mist', 'sand'].map((tone, at) =>
  picture('banner', `book.${tone}`, { w: 900, h: 600, text: `体检报告 ${at + 1}` }),
)

/**
 * An answer is always a string, even for several choices. These come in two forms: 陈建华 has `清淡,偏咸`
 * for `taste`, the user a JSON array, so a reader must try both.
 */
export interface Person {
  self: 0 | 1
  /**
   * The user's own entry takes the nickname if the real name is null or undefined, but not if it
   * is an empty string.
   */
  realName: string
  avatar: string
  sex: number
  birthday: string
  phone: string
  height: string
  weight: string
  /**
   * One of the codes in `templates`; it settles which codes make sense in `values`.
   */
  templateCode: string
  /** By the fields' codes. */
  values: Record<string, string>
}

/** Whose files the demo user keeps. */
export const family = (user: User): Person[] => [
  {
    self: 0,
    realName: '陈建华',
    avatar: picture('avatar', '建华'),
    sex: 1,
    birthday: '1962-11-03',
    phone: '13925087766',
    height: '171',
    weight: '74',
    templateCode: 'BASIC',
    values: { sleep: '22 点前', sport: '5', taste: '清淡,偏咸', allergy: '青霉素' },
  },
  {
    self: 1,
    realName: user.realName ?? user.nickName,
    avatar: user.headimgUrl,
    sex: 2,
    birthday: '1994-05-20',
    phone: user.phone,
    height: '165',
    weight: '52',
    templateCode: 'BASIC',
    values: {
      sleep: '22–24 点',
      sport: '3',
      taste: '["清淡","偏甜"]',
      allergy: '芒果',
      checked: '2025-11-08',
      sheet: sheets.join(),
      gait: '/sandbox/media/tea.webm',
      pdf: '/sandbox/file/health/report.pdf',
      note: '睡眠略少，建议十一点前入睡',
    },
  },
  {
    self: 0,
    realName: '陈豆豆',
    avatar: picture('avatar', '豆豆'),
    sex: 2,
    birthday: '2022-08-16',
    phone: '',
    height: '98',
    weight: '14.5',
    templateCode: 'CHILD',
    values: { feeding: '混合', vaccine: '乙肝,百白破', birthWeight: '3.2' },
  },
]

/** What stands in the log of the demo user's own file, the latest first. */
export const notes = [
  '昨晚十一点前就睡了，早上没有再赖床。',
  '午饭换成了杂粮饭，下午不困。',
  '颈肩有点紧，做了十分钟拉伸。',
  '去越秀公园快走了 6 公里。',
  '体检报告拿到了，指标都在范围里。',
  '这周第三次游泳。',
  '喝水提醒很管用，今天喝了 1800 毫升。',
  '晚饭吃咸了，脚踝有点肿。',
  '试了新的枕头，颈椎舒服多了。',
  '感冒好了，恢复散步。',
  '早餐加了一个鸡蛋。',
  '开始记录健康日记。',
]

export const answers = [
  '早睡能坚持两周，皮肤会先告诉你。',
  '可以再提前半小时放下手机。',
  '睡前泡脚水温别超过 42℃。',
]

/**
 * Listed from the latest to the oldest. The last five are generated: `60 + at * 45` puts them 60,
 * 105, 150, 195 and 240 days back, with scores from 78 to 82.
 */
export interface Finding {
  reportName: string
  /** So many days ago. */
  days: number
  /** Missing while nobody has looked at it. */
  score?: number
  /**
   * Absent together with `score`, as in 秋季体质评估.
   */
  state?: string
  labels?: string[]
  /**
   * Only `explain` is sure to be there; 肩颈功能评估 adds a symptom and no advice.
   */
  result?: { explain: string; symptom?: string; food?: string; sport?: string; acupoint?: string }
  projects?: { name: string; suggestGoods: Spu[] }[]
}

/**
 * Looks up goods by the start of their names, in the order asked for; the first match wins. A name
 * that matches nothing becomes an empty array, which `flatMap` drops, so a renamed item vanishes
 * from the suggestions without an error. `goods` must be filled before this module loads, since
 * `findings` calls this at once.
 */
const named = (...names: string[]) =>
  names.flatMap((name) => goods.find((spu) => spu.name.startsWith(name)) ?? [])

/** What the demo user's examinations have found. */
export const findings: Finding[] = [
  { reportName: '秋季体质评估', days: 1 },
  {
    reportName: '睡眠质量评估',
    days: 9,
    score: 85,
    state: '良好',
    labels: ['睡眠偏少', '用眼过度'],
    result: {
      explain: '整体状态不错，入睡时间偏晚，深睡时长略低于同龄人。',
      symptom: '晨起口干，午后容易犯困。',
      food: '晚餐七分饱，睡前两小时不再进食，少喝浓茶。',
      sport: '每周三次，每次三十分钟快走或游泳。',
      acupoint: '睡前按揉神门、安眠穴，各两分钟。',
    },
    projects: [
      {
        name: '睡眠',
        suggestGoods: named(
          '阅读夹灯',
          '大豆蜡香薰',
          '蘑菇台灯',
          '静音桌面风扇',
          '胖圆闹钟',
          '无火藤条香薰',
          '棉麻条纹抱枕',
        ),
      },
      { name: '饮食', suggestGoods: named('鲜榨橙汁', '冬蜜柚子茶', '从化荔枝蜜') },
    ],
  },
  {
    reportName: '肩颈功能评估',
    days: 30,
    score: 60,
    state: '需要关注',
    labels: ['颈椎前倾'],
    result: { explain: '久坐后肩颈活动受限。', symptom: '抬头时颈后发紧。' },
  },
  ...['春季体质评估', '血脂复查', '骨密度检查', '入职体检', '年度体检'].map((reportName, at) => ({
    reportName,
    days: 60 + at * 45,
    score: 78 + at,
    state: '良好',
    result: { explain: '各项指标平稳。' },
  })),
]
