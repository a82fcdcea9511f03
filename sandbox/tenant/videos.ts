/*
 * Makes the videos, their groups and the talk under the first one from lists written by hand. The
 * shelves are flattened so that a film remembers the place of its shelf, and that place plus one
 * is the group id on both sides. Readings and likes are reckoned from the position, so they stay
 * the same from one start to the next.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'

/** Title, drawing, tone, uploader; without one the platform's own. */
type Film = [title: string, thing: string, tone: string, author?: string]

const shelves: [group: string, ...films: Film[]][] = [
  [
    '茶与厨房',
    ['三分钟学会盖碗泡茶', 'gaiwan', 'sage', '老广茶坊'],
    ['第一炉黄油卷，从和面到出炉', 'pastry', 'clay', '小麦'],
    ['一碗云吞面的汤底要熬多久', 'noodles', 'honey'],
    ['铁壶怎么养，才不会生锈', 'teapot', 'ink', '老广茶坊'],
    ['蜂蜜结晶了，还能吃吗？', 'honey', 'honey'],
    ['戚风蛋糕不塌的三个细节', 'cake', 'cream', '小麦'],
    ['当季水果，这样切最好看', 'fruit', 'blush'],
  ],
  [
    '花与家',
    ['插花入门：一束玫瑰怎么剪', 'vase', 'blush', '山野花房'],
    ['给陶器拍照的三个角度，手机就够了', 'mug', 'clay', '岭南窑'],
    ['租来的房子，用一盏灯就暖起来', 'lamp', 'honey'],
    ['琴叶榕黄叶，八成是水浇多了', 'plant', 'moss', '山野花房'],
    ['郁金香多开三天的办法', 'tulips', 'lilac', '山野花房'],
    ['竹篮收纳：客厅十分钟变整齐', 'basket', 'sand'],
    ['回南天，毛巾这样晾不发霉', 'towel', 'mist'],
  ],
  [
    '带娃日常',
    ['宝宝玩具怎么消毒', 'bear', 'honey', '小满妈妈'],
    ['睡前三个小游戏，不用手机', 'book', 'sage', '小满妈妈'],
    ['第一辆平衡车，怎么选高矮', 'bike', 'mist'],
    ['连体衣的五种叠法', 'romper', 'cream'],
    ['牙胶和彩虹圈，几个月开始玩', 'rings', 'blush'],
  ],
  [
    '护肤小课',
    ['春季护肤，先做减法', 'serum', 'sage', '木棉里护肤师'],
    ['精华和面霜，谁先谁后', 'cream', 'blush', '木棉里护肤师'],
    ['手工皂为什么要晾四十天', 'soap', 'sand'],
    ['身体乳抹在哪一步最管用', 'lotion', 'mist'],
    ['防晒到底要涂多少？一个硬币说清楚', 'tube', 'honey', '木棉里护肤师'],
    ['淡香水喷在哪里，留香最久', 'perfume', 'lilac'],
  ],
]

/**
 * The group title is dropped here and the index kept: the second shelf's films carry `shelf` 1 and
 * end up in group "2".
 */
const films = shelves.flatMap(([, ...films], shelf) => films.map((film) => ({ film, shelf })))

/** For measurements: how many videos there are, by showing the same ones again and again. */
const count = Number(process.env.SANDBOX_VIDEOS ?? films.length)

export const videos = Array.from({ length: count }, (_, at) => {
  // Starts again from the first film when the list runs out: with 25 films, position 25 shows film
  // 0 once more, under an id of its own.
  const { film, shelf } = films[at % films.length]!
  const [title, thing, tone, author = ''] = film
  const cover = picture('banner', `${thing}.${tone}`, { w: 640, h: 480 })
  // Positions 1, 6, 11 and so on get two pictures, joined by a comma. At position 1 the readings
  // are 260 + 4709 % 3400 = 1569.
  return {
    id: id('other', 11_000 + at),
    group: String(shelf + 1),
    title,
    images: at % 5 === 1 ? `${cover},${picture(thing, tone, { w: 640, h: 480, view: 'home' })}` : cover,
    url: '/sandbox/media/tea.webm',
    author,
    readings: 260 + ((at * 1709 + 3000) % 3400),
    likes: 18 + ((at * 137 + 400) % 430),
    summary: `${title}。跟着视频做一遍就会了，用到的器物在店里都能找到。`,
  }
})

export const videoGroups = shelves.map(([videoGroup], shelf) => ({ id: String(shelf + 1), videoGroup }))

type Words = [name: string, words: string]

/**
 * The answers below go round these five and the six names by `% 5` and `% 6`, so a change of
 * length here has to be made there too.
 */
const thanks = [
  '学会了，谢谢！',
  '收藏了，周末试试',
  '水温用九十五度也行',
  '盖碗烫手怎么办？',
  '拿稳碗沿就不烫啦',
]
const names = ['小鹿', '陈建华', '阿茂', '林姨', '街坊7719', '老广']

/** What was said about the first video, with the answers. */
export const viewersWords: [...Words, ...answers: Words[]][] = [
  [
    '阿敏',
    '第二泡的时候要等多久出汤？',
    ...Array.from({ length: 23 }, (_, at): Words => [names[at % 6]!, `${thanks[at % 5]!}（${at + 1}）`]),
  ],
  ['何生', '讲得很清楚，跟着做了一次，茶汤真的不涩了。', ['老广茶坊', '下次试试凤凰单丛。']],
  [
    '街坊3351',
    '请问视频里这只盖碗店里还有吗？',
    ['木棉里', '有的，搜“盖碗”就能看到。'],
    ['街坊3351', '找到了！'],
  ],
  ['小麦', '背景音乐好好听'],
]
