/*
 * Builds the questions, papers, exams and challenge levels, and the subject tree whose points are
 * practised with papers of their own. Short seeds are grouped by topic, and `paper` turns a slice
 * of them into full questions through `read`. That function counts up a number shared by the whole
 * module, so the order in which papers are made decides the question ids, and a paper added in the
 * middle shifts those after it. The finished papers end up in one list, where `paperById` finds
 * them.
 */
import { picture } from '../pictures.ts'
import { courseId } from './courses.ts'

/** 1 one choice, 2 several, 31 text, 32 pictures, 33 a recording, 34 videos. */
type Kind = 1 | 2 | 31 | 32 | 33 | 34
/**
 * Typed as a record over `Kind`, so a new kind doesn't compile until it has a text here.
 */
const kindTexts: Record<Kind, string> = {
  1: '单选题',
  2: '多选题',
  31: '简答题',
  32: '图片题',
  33: '录音题',
  34: '视频题',
}

export interface Question {
  id: string
  title: string
  type: Kind
  type_txt: string
  image: string
  /**
   * Empty when the seed gives no explanation.
   */
  analysis: string
  /**
   * Empty for written and recorded answers. `item` is the letter, given by place.
   */
  options: { item: string; msg: string; isRight: boolean }[]
}

type Seed = [
  title: string,
  type: Kind,
  /** Of a choice: those that are right begin with "*". */
  options?: string[],
  more?: { analysis?: string; image?: string },
]

/**
 * Exams and levels take slices of this list by place, so reordering it changes which questions
 * they ask. The third has the picture.
 */
const tea: Seed[] = [
  [
    '冲泡绿茶，水温大约多少合适？',
    1,
    ['100℃ 沸水', '*80–85℃', '40℃ 温水', '冰水'],
    { analysis: '绿茶细嫩，沸水会把茶汤烫黄、烫涩。' },
  ],
  [
    '下面哪几种属于乌龙茶？',
    2,
    ['*凤凰单丛', '龙井', '*铁观音', '*大红袍'],
    { analysis: '龙井是绿茶，其余三种都是半发酵的乌龙茶。' },
  ],
  [
    '图中这件茶具叫什么？',
    1,
    ['公道杯', '*盖碗', '茶则', '闻香杯'],
    { analysis: '盖、碗、托三件合称盖碗。', image: picture('gaiwan', 'mist', { w: 960, h: 540 }) },
  ],
  [
    '工夫茶里“关公巡城”指的是什么？',
    1,
    ['烫杯', '*来回低斟，让每杯浓淡一致', '候汤', '给客人敬茶'],
    { analysis: '来回低斟是关公巡城，点尽余汤是韩信点兵。' },
  ],
  ['存放白茶饼，要注意哪些？', 2, ['*避光', '*防潮', '放进冰箱', '*远离异味'], {}],
]
/**
 * The options are passed as undefined to keep the place of what follows; `read` turns that into an
 * empty list.
 */
const teaWritten: Seed[] = [
  ['客人说茶太涩，你会怎么调整下一泡？', 31, undefined, { analysis: '先减时间，再降水温，最后才减茶量。' }],
]
const homework: Seed[] = [
  ['拍下你今天的茶席，并写一句说明。', 32, undefined, { analysis: '看三处：高低、留白、手的路线。' }],
  ['读一遍茶单上的迎客词。', 33, undefined, { analysis: '语速放慢，句尾不要往上扬。' }],
  ['录下完整的一次冲泡。', 34],
]
const baking: Seed[] = [
  ['面团整形后最后一次发酵，环境温度多少合适？', 1, ['10℃', '*32–35℃', '60℃', '80℃'], {}],
  ['戚风回缩，常见原因有哪些？', 2, ['*没有倒扣放凉', '*没烤熟', '用了活底模', '*蛋白消泡'], {}],
  ['黄油卷底部焦脆靠的是什么？', 1, ['鸡蛋', '酵母', '*流出的黄油', '牛奶'], {}],
  ['手粉撒多了会怎样？', 1, ['更松软', '*接口粘不牢', '更甜', '没有影响'], {}],
]
const safety: Seed[] = [
  [
    '接触即食食品之前，先做什么？',
    1,
    ['戴首饰', '*洗手消毒', '喷香水', '打电话'],
    { analysis: '六步洗手，不少于二十秒。' },
  ],
  ['哪些情况要停止上岗？', 2, ['*腹泻', '*手部伤口化脓', '口渴', '*发热'], {}],
  ['冷藏柜的温度应当是多少？', 1, ['*0–8℃', '15℃', '20℃', '常温'], {}],
  ['生熟砧板可以混用吗？', 1, ['可以', '冲一下就行', '*不可以', '看心情'], {}],
  ['发现过期原料，怎么处理？', 1, ['尽快用完', '*停用、登记、销毁', '改标签', '送给同事'], {}],
]
const flowers: Seed[] = [
  ['花枝剪口为什么要斜剪？', 1, ['好看', '*吸水面更大', '省花材', '方便数'], {}],
  ['下面哪些花怕冷水深养？', 2, ['*非洲菊', '绣球', '*郁金香', '睡莲'], {}],
  ['花瓶里的水多久换一次？', 1, ['*每天或隔天', '一周', '一个月', '不用换'], {}],
]

/**
 * Raised before use, so the first question is 400001. The same seed gets a new id in each paper:
 * the one on green tea is 400001 in the first exam and 400014 in the fourth.
 */
let number = 0
/**
 * Six letters, so a question can have six options at most.
 */
const letters = 'ABCDEF'
/**
 * "*80–85℃" becomes the option B with the star removed and `isRight` set. A star elsewhere in the
 * text would not mark it right, but the first one would still be removed.
 */
const read = (seeds: Seed[]) =>
  seeds.map(([title, type, options = [], { analysis = '', image = '' } = {}]): Question => ({
    id: courseId(400_000 + ++number),
    title,
    type,
    type_txt: kindTexts[type],
    image,
    analysis,
    options: options.map((text, at) => ({
      item: letters[at]!,
      msg: text.replace('*', ''),
      isRight: text.startsWith('*'),
    })),
  }))

// Subjects, their units, and the points that these teach

const subjectNames = ['茶艺', '烘焙', '花艺']
/**
 * The keys must be the names in `subjectNames`; a subject without an entry throws while `units` is
 * built.
 */
const unitNames: Record<string, string[]> = {
  茶艺: ['识茶', '冲泡', '茶席'],
  烘焙: ['面包', '蛋糕'],
  花艺: ['花材', '插花'],
}
/**
 * Looked up by the unit's name alone, so no two subjects may have units of the same name.
 */
const pointNames: Record<string, [name: string, about: string][]> = {
  识茶: [
    ['六大茶类', '按发酵程度分，绿、白、黄、青、红、黑。'],
    ['乌龙茶的香型', '花香、果香与岩韵。'],
    ['茶叶储存', '避光、防潮、远离异味。'],
  ],
  冲泡: [
    ['水温与出汤', '先调时间，再调水温。'],
    ['盖碗手法', '不烫手的三个拿法。'],
    ['工夫茶八步', '从温杯到敬茶。'],
  ],
  茶席: [['器具名称', '盖碗、公道杯、茶则。']],
  面包: [
    ['发酵判断', '看体积，也看回弹。'],
    ['整形与接口', '少撒手粉。'],
  ],
  蛋糕: [['戚风回缩', '倒扣、烤熟、不消泡。']],
  花材: [['花枝养护', '斜剪、深水、阴凉。']],
  插花: [['主次与留白', '三枝花也能插好看。']],
}
export const subjects = subjectNames.map((cate_name, at) => ({ id: courseId(300_001 + at), cate_name }))
/**
 * Ten numbers for each subject: the units of 烘焙, the second, are 300_021 and 300_022.
 */
export const units = subjects.flatMap((subject, at) =>
  unitNames[subject.cate_name]!.map((cate_name, n) => ({
    id: courseId(300_011 + at * 10 + n),
    cate_name,
    parent_id: subject.id,
  })),
)
/**
 * Here `at` counts the units across all subjects. 冲泡 is at 1, so its third point is 300_123 with a
 * `userCount` of 126 + 31 + 34 = 191.
 */
export const points = units.flatMap((unit, at) =>
  pointNames[unit.cate_name]!.map(([cate_name, msg], n) => ({
    id: courseId(300_111 + at * 10 + n),
    cate_name,
    msg,
    parent_id: unit.id,
    mini_pass_nun: 3,
    mini_pass_right_ratio: '80.00',
    userCount: 126 + at * 31 + n * 17,
  })),
)
export const examCategories = ['模拟考', '上岗考', '作品考'].map((cate_name, at) => ({
  id: courseId(300_901 + at),
  cate_name,
}))

// Papers

export interface Paper {
  id: string
  name: string
  questions: Question[]
  subject?: string
  category?: string
  /** How often the client may be left, how many attempts there are, seconds for one. */
  auto_submit?: number
  max_num?: number
  exam_time?: number
  /**
   * In points, to be read against `worth` for each question.
   */
  min_score?: number
  integral?: number
}

/** So much is each question worth. */
export const worth = 20

/**
 * Reads the seeds anew on each call, so two papers never share question objects. The numbers are
 * handed out by hand: exams from 1, levels from 100, points from 200, exercises from 900.
 */
const paper = (n: number, name: string, seeds: Seed[], more: Partial<Paper> = {}): Paper => ({
  id: courseId(500_000 + n),
  name,
  questions: read(seeds),
  ...more,
})
/**
 * An unknown name gives undefined without an error, and the exam is then left without a subject;
 * `categoryId` behaves the same way.
 */
const subjectId = (name: string) => subjects.find(({ cate_name }) => cate_name === name)?.id
const categoryId = (name: string) => examCategories.find(({ cate_name }) => cate_name === name)?.id

/**
 * Pass marks follow from 20 points a question: the first exam has five, so 60 means three right,
 * and the fourth has three, so 40 means two. Adding or removing questions calls for a new
 * `min_score`.
 */
export const exams = [
  paper(1, '茶艺师初级 模拟考', [...tea.slice(0, 4), ...teaWritten], {
    subject: subjectId('茶艺'),
    category: categoryId('模拟考'),
    auto_submit: 2,
    max_num: 5,
    exam_time: 45 * 60,
    min_score: 60,
    integral: 3,
  }),
  paper(2, '门店食品安全 上岗考', safety, {
    subject: subjectId('烘焙'),
    category: categoryId('上岗考'),
    auto_submit: 1,
    max_num: 1,
    exam_time: 2 * 3600,
    min_score: 80,
    integral: 2,
  }),
  paper(3, '茶席作品考', homework, {
    subject: subjectId('茶艺'),
    category: categoryId('作品考'),
    max_num: 3,
    exam_time: 0,
    min_score: 36,
    integral: 5,
  }),
  paper(4, '一分钟识茶', tea.slice(0, 3), {
    subject: subjectId('茶艺'),
    category: categoryId('模拟考'),
    auto_submit: 0,
    max_num: 20,
    exam_time: 60,
    min_score: 40,
    integral: 1,
  }),
]

/**
 * The tea levels overlap: the second starts with the question that ended the first, and the third
 * repeats the last two of the second before the written one.
 */
export const challengeSets = [
  {
    name: '茶馆掌柜养成记',
    image_url: picture('banner', 'teapot.sage', { w: 1000, h: 400 }),
    levels: [
      ['第一关 认得茶', tea.slice(0, 3)],
      ['第二关 泡得出', tea.slice(2)],
      ['第三关 讲得清', [...tea.slice(3), ...teaWritten]],
    ] as [string, Seed[]][],
    userFullCount: 218,
  },
  {
    name: '烘焙新手村',
    image_url: picture('banner', 'bread.honey', { w: 1000, h: 400 }),
    levels: [
      ['第一关 面团', baking.slice(0, 2)],
      ['第二关 烤箱', baking.slice(2)],
    ] as [string, Seed[]][],
    userFullCount: 0,
  },
].map(({ levels, ...set }, at) => ({
  id: courseId(600_001 + at),
  ...set,
  levels: levels.map(([name, seeds], n) => paper(100 + at * 10 + n, name, seeds)),
}))

/**
 * Keyed by the names in `subjectNames`; a new subject with points needs its questions here, or
 * building `pointPapers` throws.
 */
const bySubject: Record<string, Seed[]> = { 茶艺: tea, 烘焙: baking, 花艺: flowers }
/** What a point is practised with. */
const pointPapers = new Map(
  points.map((point, at) => {
    const unit = units.find(({ id }) => id === point.parent_id)!
    const seeds = bySubject[subjects.find(({ id }) => id === unit.parent_id)!.cate_name]!
    // Two papers for each point, the second starting one question later. For 花艺, with three
    // questions, that leaves 巩固 with two. The seeds depend on the subject alone, so its points all
    // practise the same questions under different ids.
    return [
      point.id,
      ['热身', '巩固'].map((name, n) =>
        paper(200 + at * 2 + n, `${point.cate_name} ${name}`, seeds.slice(n, n + 3)),
      ),
    ]
  }),
)
/**
 * An unknown point has no papers, hence the empty list.
 */
export const papersOfPoint = (id: string) => pointPapers.get(id) ?? []

/** The same two for every course. */
export const courseExercises = [
  paper(900, '课后小测', tea.slice(0, 3)),
  paper(901, '复习一遍', [...tea.slice(3), ...teaWritten]),
]

/**
 * A new group of papers has to be added here as well, or `paperById` returns undefined for it.
 */
const papers = [
  ...exams,
  ...challengeSets.flatMap(({ levels }) => levels),
  ...[...pointPapers.values()].flat(),
  ...courseExercises,
]
export const paperById = (id: string) => papers.find((one) => one.id === id)
