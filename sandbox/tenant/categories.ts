/*
 * Unfolds a compact tree of names into the three levels of categories that the shop shows, and
 * offers lookups by id and by name. Building runs once, at load: parents are made before their
 * children, so that a child can carry its parent's id. The finished tree is then flattened into a
 * map, which both lookups share.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'

export interface Category {
  id: string
  name: string
  parentId: string
  picUrl: string
  page: string | null
  image: string | null
  relation: string | null
  children: Category[] | null
}

/** First level, second level, then the third with the drawing and colour of its picture. */
const tree = {
  家居生活: {
    banner: ['chair.clay', '把家，慢慢布置好'],
    餐厨器皿: { 杯壶: 'mug.clay', 碗盘: 'bowl.mist', 锅具刀板: 'pot.clay' },
    软装布艺: { 抱枕靠垫: 'cushion.blush', 毛巾浴巾: 'towel.mist', 收纳篮筐: 'basket.sage' },
    灯具家具: { 台灯: 'lamp.honey', 椅凳: 'chair.moss', 钟表风扇: 'clock.sage' },
    香氛文具: { 香薰蜡烛: 'candle.sand', 手账本册: 'book.moss', 布袋礼盒: 'bag.cream' },
  },
  茶与食: {
    banner: ['teapot.sage', '一盏茶，几样点心'],
    茗茶茶器: { 茗茶: 'tea.moss', 茶器: 'gaiwan.mist' },
    烘焙点心: { 面包: 'bread.sand', 蛋糕: 'cake.blush', 中式点心: 'pastry.honey' },
    鲜果蜜饮: { 时令鲜果: 'fruit.honey', 蜂蜜: 'honey.honey', 果汁: 'juice.honey' },
    米面速食: { 面食: 'noodles.clay' },
  },
  肌肤护理: {
    banner: ['cream.sage', '清润护肤，四季都合适'],
    面部护理: { 精华: 'serum.honey', 面霜: 'cream.sage' },
    身体护理: { 身体乳: 'lotion.sand', 手工皂: 'soap.sage', 护手霜: 'tube.blush' },
    香水香氛: { 淡香水: 'perfume.lilac' },
  },
  母婴童趣: {
    banner: ['bear.sand', '陪孩子慢慢长大'],
    喂养洗护: { 奶瓶: 'milk.mist' },
    玩具陪伴: { 毛绒玩偶: 'bear.sand', 益智积木: 'rings.clay', 骑行: 'bike.mist' },
    婴童服饰: { 连体衣: 'romper.honey' },
  },
  鲜花绿植: {
    banner: ['tulips.blush', '每周一束，当日到家'],
    鲜花: { 花束: 'bouquet.blush', 瓶插鲜花: 'tulips.clay' },
    绿植: { 观叶绿植: 'plant.clay', 兰花: 'orchid.lilac' },
  },
  到店与礼卡: {
    banner: ['gift.honey', '把半天时间，留给自己'],
    到店服务: { 护理沙龙: 'lotion.sage', 手作课程: 'bouquet.honey' },
    礼卡券包: { 礼卡: 'gift.lilac', 券包: 'bag.sage' },
  },
} as const

/**
 * Splits "mug.clay" into the thing to draw and its tone.
 */
const drawn = (from: string) => {
  const [thing, tone] = from.split('.')
  return picture(thing!, tone!, { w: 240, h: 240 })
}

/**
 * Numbers run through the whole tree, parent first: 家居生活 is 1, 餐厨器皿 2, 杯壶 3. A name added in the
 * middle changes the ids of all that follow.
 */
let count = 0
const node = (name: string, parentId: string, picUrl: string): Category => ({
  id: id('category', ++count),
  name,
  parentId,
  picUrl,
  page: null,
  image: null,
  relation: null,
  children: null,
})

/**
 * The banner sits among the second-level names in the tree, so it is taken out before the rest are
 * read as categories.
 */
export const categories = Object.entries(tree).map(([name, { banner, ...seconds }]) => {
  const image = picture('banner', banner[0], { w: 840, h: 320, text: name, sub: banner[1] })
  const first = node(name, '0', image)
  first.image = image
  first.page =
    first.relation = `/shopPackage/pages/goods/goods-list/index?categoryFirst=${first.id}&title=${encodeURIComponent(name)}`
  first.children = Object.entries(seconds).map(([name, thirds]) => {
    // A second level has no drawing of its own and borrows that of its first child: 餐厨器皿 shows the
    // mug of 杯壶.
    const second = node(name, first.id, drawn(Object.values(thirds)[0] as string))
    second.children = Object.entries(thirds).map(([name, from]) =>
      node(name, second.id, drawn(from as string)),
    )
    return second
  })
  return first
})

const all = (nodes: Category[]): Category[] => nodes.flatMap((one) => [one, ...all(one.children ?? [])])
const byId = new Map(all(categories).map((one) => [one.id, one]))

export const categoryById = (id: string) => byId.get(id)

/** The ids from the first level down to the category of this name. */
export function categoryPath(name: string): string[] {
  const path: string[] = []
  // Parents precede their children in the map, so if a parent and its child shared a name, the
  // child would be found.
  let at = [...byId.values()].findLast((one) => one.name === name)
  if (!at) throw new Error(`no category ${name}`)
  // Climbs by parentId and puts each id in front, so 杯壶 gives the ids numbered 1, 2 and 3. It ends
  // after the first level, whose parent "0" must not be a category's id.
  for (; at; at = byId.get(at.parentId)) path.unshift(at.id)
  return path
}
