/*
 * Builds the study side of the tenant when the module loads: a category tree, teachers, courses
 * with their lessons, lessons held in person and the comments below them. A course starts as a few
 * values, which `course` expands into a seed with its content and, usually, a goods row for the
 * shop that sells it. Course and goods are tied by the goods' name, teachers by their place in the
 * list and categories by name, so renaming or reordering one side breaks the tie. Ids come from
 * hand-kept number ranges that must not overlap; the price of a lesson in person is that of its
 * first package.
 */
import { picture } from '../pictures.ts'
import { row, type Row } from './goodsRow.ts'
import { id } from './ids.ts'

/** The education service names its records by a letter group and a number of their own. */
export const courseId = (n: number) => `7b1f4c20-5d3e-4a86-9c41-${String(n).padStart(12, '0')}`

/**
 * Splits "gaiwan.mist" into the thing and its tone. The dot is required: without it the tone is
 * undefined.
 */
const drawn = (from: string, options: Record<string, string | number> = {}) => {
  const [thing, tone] = from.split('.')
  return picture(thing!, tone!, options)
}

// Categories

const tree: [name: string, drawing: string, ...below: [name: string, drawing: string][]][] = [
  ['茶事', 'gaiwan.mist', ['工夫茶', 'teapot.sage'], ['识茶', 'tea.moss'], ['茶点', 'pastry.honey']],
  ['烘焙', 'bread.honey', ['面包', 'bread.sand'], ['蛋糕', 'cake.blush']],
  ['花艺', 'bouquet.blush', ['插花', 'vase.blush'], ['养护', 'plant.clay']],
  ['护肤', 'cream.sage'],
  ['育儿', 'bear.sand'],
]

export interface Category {
  id: string
  cate_name: string
  image_url: string
  parent_id: string
  /**
   * Left out rather than empty when nothing is below, as for 护肤.
   */
  usableChildList?: Category[]
}

export const courseCategories = tree.map(([cate_name, drawing, ...below], at): Category => {
  // Each top category has ten numbers: 茶事 is 100 with 101 to 103 below it, and 烘焙 is 110. A tenth
  // child would take the number of the next top category.
  const top = { id: courseId(100 + at * 10), cate_name, image_url: drawn(drawing), parent_id: '' }
  // Within this callback `picture` is the name of a drawing and hides the imported function, so
  // the address has to come from `drawn`.
  const children = below.map(([name, picture], n) => ({
    id: courseId(101 + at * 10 + n),
    cate_name: name,
    image_url: drawn(picture),
    parent_id: top.id,
  }))
  return children.length ? { ...top, usableChildList: children } : top
})

/** A category with those below it. */
export const categoriesIn = (wanted: string) => {
  const all = courseCategories.flatMap((one) => [one, ...(one.usableChildList ?? [])])
  // Despite the name this may be a second-level category, which then yields just its own name.
  const top = all.find(({ id }) => id === wanted)
  // Names come back, not ids, because the seeds hold their category by name. 茶事 gives 茶事, 工夫茶, 识茶
  // and 茶点; an unknown id gives an empty list.
  return top ? [top, ...(top.usableChildList ?? [])].map(({ cate_name }) => cate_name) : []
}

// Teachers

export const teachers = [
  {
    name: '何伯',
    introduce:
      '在恩宁路泡了四十年茶，潮州工夫茶非遗传承人。讲课慢，爱打比方，第一堂课总是先教人把水烧对，再谈茶叶贵不贵。',
  },
  { name: '小麦', introduce: '麦垄食集主理人，每天凌晨四点开炉。' },
  { name: '阿岚', introduce: '山野花房花艺师，十二年街头花摊经验，擅长用最便宜的花插出好看的一瓶。' },
  { name: '苏医生', introduce: '皮肤科主治医师，常驻素白护肤体育东店。' },
  { name: '小满妈妈', introduce: '两个孩子的妈妈，注册早教指导师。' },
].map((teacher, at) => ({
  id: courseId(11 + at),
  ...teacher,
  image_url: picture('avatar', teacher.name, { w: 240, h: 240 }),
}))

// What can be studied

/** 1 pictures and text, 2 audio, 3 video. */
type Kind = 1 | 2 | 3

/**
 * One piece to study. Of `info`, `audio_url` and `video_url`, `content` fills the one that fits
 * `exh_type` and leaves the others as empty strings; an empty piece has none of them.
 */
interface Content {
  id: string
  name: string
  /**
   * Hours, minutes and seconds, the seconds fixed at 00: 14 minutes are "00:14:00" and 60 are
   * "01:00:00".
   */
  lesson_time: string
  exh_type: Kind
  /** Minutes. */
  free_time: number
  info: string
  audio_url: string
  video_url: string
  /**
   * A single address here; the lessons held in person join three with commas under the same name.
   */
  image_list: string
}

/**
 * The paragraphs are the same for every title. Just the heading, the first picture's alternative
 * text and the drawing change, the drawing being shown once from the "home" view and once from
 * "close".
 */
const text = (title: string, drawing: string) => `
<section style="line-height:1.8;color:#4a433d">
<h3>${title}</h3>
<p>动手之前，先把需要的东西摆齐：干净的台面、热水、一条旧毛巾。做得慢不要紧，次序对了，味道和样子都会对。</p>
<img src="${drawn(drawing, { view: 'home' })}" alt="${title}"/>
<p>第一步看颜色，第二步闻味道，第三步才上手。每一步都给自己留一分钟，别急着往下走。</p>
<p>如果和图片不一样，多半是温度不够。再等两分钟，大部分问题会自己解决。</p>
<img src="${drawn(drawing, { view: 'close' })}" alt="细节"/>
<p>做完之后写一行笔记：今天哪里顺手，哪里卡住。下一次开始之前，先读这一行。</p>
<p>课后练习在“习题”里，十分钟就能做完。</p>
</section>`

/**
 * Omitted options, and those given as undefined, take the defaults here. The eight minutes are
 * repeated in `course` where a series is added up, so both places must change together.
 */
function content(
  number: number,
  name: string,
  exh_type: Kind,
  { minutes = 8, free = 0, drawing = 'tea.moss', empty = false },
): Content {
  return {
    id: courseId(number),
    name,
    lesson_time: `${String(Math.floor(minutes / 60)).padStart(2, '0')}:${String(minutes % 60).padStart(2, '0')}:00`,
    exh_type,
    free_time: free,
    info: exh_type === 1 && !empty ? text(name, drawing) : '',
    audio_url: exh_type === 2 && !empty ? '/sandbox/sound/lesson.wav' : '',
    video_url: exh_type === 3 && !empty ? '/sandbox/media/tea.webm' : '',
    image_list: drawn(drawing),
  }
}

export interface Seed {
  /**
   * Makes the course's id and, times 1000, the ids of its lessons, so it has to be unique among
   * the seeds.
   */
  number: number
  /**
   * The name of a category in `tree`, not its id; `categoriesIn` returns names to compare it with.
   */
  category: string
  /** The place of its teacher in `teachers`. */
  teacher: number
  /** What sells it in the mall. Without a row of its own it comes with goods that are there anyway. */
  goods: string
  row?: [shelf: number, Row]
  drawing: string
  general: string
  credits: number
  sold: number
  price: number
  list: number
  /** Of a series; everything else is `content`. */
  lessons?: Content[]
  /**
   * For a series this is the wrapper: no text, sound or film of its own, and the length of all its
   * lessons together.
   */
  content: Content
}

/**
 * Without the third entry a lesson lasts eight minutes and has nothing free.
 */
type Lesson = [name: string, kind: Kind, more?: { minutes?: number; free?: number; empty?: boolean }]

/**
 * The name goes in unchanged because the seed's `goods` has to equal it. `general` of the course
 * serves as the row's `point`.
 */
const courseRow = (
  name: string,
  drawing: string,
  price: number,
  list: number,
  sold: number,
  point: string,
): Row =>
  row(name, '手作课程', drawing, price, list, sold, '木棉里', point, {
    // Nothing is sent, and one is enough.
    kind: { goodsType: 5, maxBuyNum: 1 },
  })

/** A course with goods of its own. */
function course(
  number: number,
  [category, teacher, shelf]: [category: string, teacher: number, shelf: number],
  name: string,
  drawing: string,
  [price, list, sold, credits]: [price: number, list: number, sold: number, credits: number],
  general: string,
  what: Lesson[] | [kind: Kind, minutes: number, free: number],
): Seed {
  // A series begins with a lesson, itself an array, and a single piece with its kind, a number. An
  // empty list would be taken for a single piece, so a series needs at least one lesson.
  const isSeries = Array.isArray(what[0])
  // Adds up the minutes, 8 for a lesson that names none: the seven of 1002 make 77, shown as
  // "01:17:00", and the four of 1007 make 32.
  const lasting = isSeries ? (what as Lesson[]).reduce((sum, [, , more]) => sum + (more?.minutes ?? 8), 0) : 0
  // A series counts as kind 1, which would give it the standard text; `empty: isSeries` below
  // prevents that.
  const [kind, minutes, free] = isSeries ? ([1, lasting, 0] as const) : (what as [Kind, number, number])
  // Lessons are numbered from the course's number times 1000, so the fourth of 1002 is 1002003.
  // `courseWords` relies on this when it speaks of 1_001_000, the first lesson of 1001.
  return {
    number,
    category,
    teacher,
    goods: name,
    row: [shelf, courseRow(name, drawing, price, list, sold, general)],
    drawing,
    general,
    credits,
    sold,
    price,
    list,
    lessons: isSeries
      ? (what as Lesson[]).map(([title, of, more], at) =>
          content(number * 1000 + at, title, of, { drawing, ...more }),
        )
      : undefined,
    content: content(number, name, kind, { minutes, free, drawing, empty: isSeries }),
  }
}

/** Whoever buys the cup may join its course. */
const withCup: Seed = {
  ...course(
    1001,
    ['工夫茶', 0, 1],
    '一只盖碗，泡好六大茶类',
    'gaiwan.mist',
    [136, 168, 815, 6],
    '买盖碗送课：三节课学会不烫手、不涩口。',
    [
      ['认识盖碗：盖、碗、托各管什么', 1, { minutes: 6 }],
      ['不烫手的三个拿法', 3, { minutes: 9 }],
      ['何伯口述：水温与出汤', 2, { minutes: 14 }],
      ['绿茶、白茶、黄茶怎么泡', 1, { minutes: 11 }],
    ],
  ),
  goods: '手绘缠枝盖碗 150ml',
  row: undefined,
}

/**
 * One object for days 2 to 30; `content` gets a spread copy, so sharing it does no harm. The first
 * day has its own because part of it is free.
 */
const oneHour = { minutes: 60 }

/**
 * `withCup` has no row, so `courseGoods` skips it and it depends on the cup being among the goods
 * under exactly that name. The short tea pieces at the end count from 1020, which leaves 1009 to
 * 1019 free for courses written out above them.
 */
export const courseSeeds: Seed[] = [
  withCup,
  course(
    1002,
    ['工夫茶', 0, 1],
    '潮州工夫茶 七节入门课',
    'teapot.sage',
    [99, 168, 1284, 12],
    '从烧一壶水开始，到给客人敬第一杯茶。看得懂，也泡得出。',
    [
      ['开课：为什么是工夫茶', 3, { minutes: 5, free: 0.04 }],
      ['何伯讲古：一条街上的茶铺', 2, { minutes: 18, free: 0.1 }],
      ['茶席怎么摆', 1, { minutes: 7, free: 5 }],
      ['纳茶、候汤、冲点', 3, { minutes: 16 }],
      ['关公巡城与韩信点兵', 3, { minutes: 12 }],
      ['常见的五个错误', 1, { minutes: 9 }],
      ['结业：请人喝一次茶', 3, { minutes: 10, empty: true }],
    ],
  ),
  course(
    1003,
    ['面包', 1, 5],
    '海盐黄油卷 一次成功',
    'bread.honey',
    [19.9, 39, 2306, 2],
    '面团温度、整形和烤箱，三件事讲清楚。',
    [3, 24, 0.04],
  ),
  course(
    1004,
    ['识茶', 0, 1],
    '睡前茶话 听一片叶子的旅行',
    'tea.honey',
    [9.9, 9.9, 3512, 1],
    '闭上眼睛听，十二分钟刚好睡着。',
    [2, 12, 0.1],
  ),
  course(
    1005,
    ['插花', 2, 4],
    '三枝花也能插好看',
    'vase.blush',
    [12.8, 29, 1877, 2],
    '图文课，照着做就行。附花材替换表。',
    [1, 10, 0],
  ),
  course(
    1006,
    ['护肤', 3, 2],
    '敏感肌换季 少做三件事',
    'cream.sage',
    [0, 39, 5240, 1],
    '门诊里说得最多的话，都在这十五分钟里。',
    [2, 15, 0],
  ),
  course(
    1007,
    ['育儿', 4, 3],
    '陪玩不累 一周七个小游戏',
    'rings.clay',
    [29.9, 59, 964, 4],
    '不用买玩具，厨房里的东西就够。',
    [
      ['周一：锅盖乐队', 3, { free: 0.04 }],
      ['周二：米缸寻宝', 1, { free: 3 }],
      ['周三：听声音猜东西', 2],
      ['周四：床单山洞', 3],
    ],
  ),
  course(
    1008,
    ['蛋糕', 1, 5],
    '戚风蛋糕三十天 从回缩到高高的',
    'cake.blush',
    [129, 199, 618, 20],
    '三十节课，每节一小时。跟着做完，你会有三十个蛋糕。',
    Array.from({ length: 30 }, (_, at): Lesson => [
      `第 ${at + 1} 天`,
      at % 3 === 2 ? 1 : 3,
      at ? oneHour : { minutes: 60, free: 0.04 },
    ]),
  ),
  ...[
    ['凤凰单丛十大香型', 'tea.honey'],
    ['陈皮怎么选，怎么存', 'tea.clay'],
    ['岩茶的火功', 'tea.ink'],
    ['白茶饼撬开之后', 'tea.sand'],
    ['龙井产区地图', 'tea.moss'],
    ['红茶加奶的比例', 'tea.clay'],
    ['黑茶与菌花', 'tea.ink'],
    ['冷泡茶的六种配方', 'tea.mist'],
    ['茶叶罐和冰箱', 'tea.sage'],
    ['评茶术语白话版', 'tea.lilac'],
    ['水，比茶更要紧', 'tea.mist'],
    ['老茶客的十句口头禅', 'tea.honey'],
    ['茶渍怎么洗', 'tea.cream'],
    ['出差带什么茶', 'tea.moss'],
  ].map(([name, drawing], at) =>
    course(
      1020 + at,
      ['识茶', 0, 1],
      name!,
      drawing!,
      [6.6, 12, 320 + at * 37, 1],
      '五分钟识茶系列，一次讲明白一件事。',
      [1, 5, 1],
    ),
  ),
]

/** The goods that courses are sold as, each with the place of its shop in `shops`. */
export const courseGoods = courseSeeds.flatMap(({ row }) => (row ? [row] : []))

// Held in person

const packages = (number: number, hour: number) =>
  [
    ['体验包', 2, 0.8],
    ['一期', 16, 1],
    ['全年', 48, 0.85],
  ].map(([menu_name, class_hours, part], at) => ({
    id: courseId(number * 10 + at),
    menu_name: String(menu_name),
    class_hours: Number(class_hours),
    /** Yuan. */
    price: Number((hour * Number(class_hours) * Number(part)).toFixed(2)),
  }))

/** Lessons at a shop, sold as packages of hours. */
export const offlineLessons = [
  {
    number: 2001,
    category: '茶事',
    name: '少儿工夫茶 周末小班',
    drawing: 'gaiwan.honey',
    general: '六到十二岁，每班八人，半日闲茶舍恩宁路店。',
    stock: 40,
    sellCount: 27,
    hour: 68,
    teacher: 0,
  },
  {
    number: 2002,
    category: '烘焙',
    name: '亲子面包课',
    drawing: 'bread.honey',
    general: '一大一小，一起揉面，麦垄食集猎德店。',
    stock: 24,
    sellCount: 24,
    hour: 98,
    teacher: 1,
  },
  {
    number: 2003,
    category: '花艺',
    name: '少儿花艺启蒙班',
    drawing: 'bouquet.blush',
    general: '认识二十种花，学期末办一次小小的花展，山野花房。',
    stock: 30,
    sellCount: 11,
    hour: 88,
    teacher: 2,
  },
].map(({ number, drawing, hour, teacher, ...lesson }) => ({
  id: courseId(number),
  ...lesson,
  image_list: ['', 'home', 'close'].map((view) => drawn(drawing, view ? { view } : {})).join(','),
  info: text(lesson.name, drawing),
  price: packages(number, hour)[0]!.price,
  teacherInfo: teachers[teacher]!,
  packages: packages(number, hour),
}))

/** Words of others below a course or one of its lessons, each with the answers to it. */
export const courseWords: [about: number, name: string, words: string, ...answers: [string, string][]][] = [
  [1001, '林小姐', '终于不烫手了！原来是拇指的位置不对。', ['何伯', '手指放松，盖子斜一点就好。']],
  [1001, '老周', '水温那节反复听了三遍。'],
  [1_001_000, '阿文', '原来托不只是好看，是用来端的。', ['何伯', '对，端托不端碗。']],
  [
    1002,
    '黄太',
    '讲得慢，适合我这种老人家。',
    ['何伯', '慢慢来，茶也急不得。'],
    ['阿文', '我妈也在学，哈哈。'],
  ],
  [1002, '陈生', '第四节的候汤讲得最细，值回票价。'],
  [1003, '阿晴', '第一次就成功，全家抢着吃。', ['小麦', '趁热抹一点蜂蜜更香。']],
  [1005, '街坊小李', '超市的花也能插成这样，佩服。'],
]

/**
 * Comments take their ids from the shared `id` helper, not `courseId`: the first is 97001 in the
 * group "other".
 */
export const wordsId = (n: number) => id('other', 97_000 + n)
