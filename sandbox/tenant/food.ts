/*
 * Turns short menus into the shops, dishes and variants of a food delivery service. The listed
 * places and the generated neighbours are joined into `foodShops`, where a shop's position fixes
 * its ids; `cooked` then runs every menu through `dishOf`, and two maps index the results by dish
 * and by variant. All of this happens once, when the module loads, so the declarations have to
 * stay in this order. Lookups hand out the shared dish objects, not copies. Dishes off the shelf
 * stay in the maps, and `menuOf` leaves them out.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'

// Shops that deliver food, and what they cook.

type Extra = [name: string, price: number]
type Values = [name: string, more: number][]
/**
 * One dish in short form; `dishOf` fills in what is left out. Without `foodType` it is '0',
 * without `market` the market price is 0, and without `point` the dish gets a stock phrase and no
 * close-up picture.
 */
interface Row {
  name: string
  price: number
  drawing: string
  tone: string
  point?: string
  market?: number
  /** Named groups of variants, each with what it costs more. */
  groups?: [string, Values][]
  /**
   * Extras keep a price of their own and don't enter a variant's price, unlike `groups`, which
   * multiply the variants.
   */
  extras?: Extra[]
  foodType?: '1' | '2'
  /**
   * Takes the dish off the menu, but it keeps its number and can still be found by id.
   */
  off?: boolean
}
type Menu = [category: string, rows: Row[]][]

const size: [string, Values] = [
  '份量',
  [
    ['标准', 0],
    ['加大', 4],
  ],
]
const noodle: [string, Values] = [
  '粉面',
  [
    ['竹升面', 0],
    ['河粉', 0],
    ['米粉', 0],
  ],
]
const sweet: [string, Values] = [
  '甜度',
  [
    ['正常', 0],
    ['少甜', 0],
    ['不另外加糖', 0],
  ],
]
const ice: [string, Values] = [
  '温度',
  [
    ['少冰', 0],
    ['去冰', 0],
    ['热饮', 1],
  ],
]
/**
 * `roast` takes the first two by position, which leaves out the beef brisket, so keep the order.
 */
const toppings: Extra[] = [
  ['加煎蛋', 2.5],
  ['加青菜', 3],
  ['加牛腩', 12],
]
const pearls: Extra[] = [
  ['珍珠', 2],
  ['仙草', 2],
  ['奶盖', 4.5],
]

/**
 * The order of the categories counts: 深夜粥铺 takes `noodles.slice(2)`, that is 小食 and 饮品, so a
 * category put before those would change its menu too.
 */
const noodles: Menu = [
  [
    '招牌汤粉面',
    [
      {
        name: '萝卜牛腩汤粉',
        price: 26,
        market: 30,
        drawing: 'soup',
        tone: 'clay',
        point: '坑腩炖足四小时，萝卜另锅煨',
        groups: [noodle, size],
        extras: toppings,
      },
      {
        name: '鲜虾云吞面',
        price: 22,
        drawing: 'soup',
        tone: 'honey',
        point: '每只云吞一整只虾，汤底用大地鱼熬',
        groups: [noodle],
        extras: toppings,
      },
      { name: '猪手姜醋面', price: 24, drawing: 'soup', tone: 'sand', groups: [noodle] },
    ],
  ],
  [
    '捞面',
    [
      { name: '虾子捞面', price: 18, drawing: 'soup', tone: 'moss', extras: toppings },
      { name: '炸酱捞面', price: 17, drawing: 'soup', tone: 'ink' },
    ],
  ],
  [
    '小食',
    [
      { name: '白灼菜心', price: 12, drawing: 'meal', tone: 'sage', point: '当天早上从增城来' },
      { name: '卤水鸡蛋', price: 3, drawing: 'pastry', tone: 'cream', foodType: '2' },
      { name: '炸云吞（8只）', price: 15.5, drawing: 'pastry', tone: 'honey' },
      { name: '酸萝卜', price: 5, drawing: 'fruit', tone: 'blush', foodType: '2', off: true },
    ],
  ],
  [
    '饮品',
    [
      { name: '冻柠茶', price: 9, drawing: 'juice', tone: 'honey', groups: [ice] },
      { name: '手打竹蔗水', price: 8, drawing: 'juice', tone: 'sage' },
    ],
  ],
]

const roast: Menu = [
  [
    '烧腊饭',
    [
      {
        name: '蜜汁叉烧饭',
        price: 25,
        drawing: 'meal',
        tone: 'clay',
        groups: [size],
        extras: toppings.slice(0, 2),
      },
      { name: '脆皮烧鹅饭', price: 36, market: 42, drawing: 'meal', tone: 'honey', groups: [size] },
      { name: '白切鸡饭', price: 24, drawing: 'meal', tone: 'cream', groups: [size] },
      { name: '双拼饭', price: 32, drawing: 'meal', tone: 'sand' },
    ],
  ],
  [
    '例汤',
    [
      { name: '西洋菜陈肾汤', price: 12, drawing: 'soup', tone: 'moss' },
      { name: '餐具一份', price: 1, drawing: 'meal', tone: 'mist', foodType: '1' },
    ],
  ],
]

const dessert: Menu = [
  [
    '糖水',
    [
      {
        name: '陈皮红豆沙',
        price: 12,
        drawing: 'soup',
        tone: 'clay',
        groups: [sweet],
        extras: [['加汤圆（3粒）', 4]],
      },
      { name: '双皮奶', price: 13, drawing: 'soup', tone: 'cream', groups: [sweet] },
      { name: '杨枝甘露', price: 18, market: 20, drawing: 'juice', tone: 'honey' },
    ],
  ],
  ['糕点', [{ name: '椰汁马蹄糕', price: 10, drawing: 'pastry', tone: 'cream' }]],
]

const drinks: Menu = [
  [
    '鲜奶茶',
    [
      {
        name: '凤凰单丛鲜奶茶',
        price: 16,
        drawing: 'juice',
        tone: 'sand',
        groups: [sweet, ice],
        extras: pearls,
      },
      {
        name: '陈皮普洱奶茶',
        price: 17,
        drawing: 'juice',
        tone: 'clay',
        groups: [sweet, ice],
        extras: pearls,
      },
    ],
  ],
  ['鲜果茶', [{ name: '满杯橙子', price: 19, drawing: 'juice', tone: 'honey', groups: [ice] }]],
]

const breads: Menu = [
  [
    '今天的面包',
    [
      { name: '海盐卷（2只）', price: 12, drawing: 'bread', tone: 'honey' },
      { name: '黑麦核桃', price: 24, drawing: 'bread', tone: 'sand' },
      { name: '菠萝包', price: 8, drawing: 'pastry', tone: 'honey', extras: [['夹黄油', 3]] },
    ],
  ],
  ['蛋糕', [{ name: '红丝绒切件', price: 26, drawing: 'cake', tone: 'blush' }]],
]

/** A canteen with five hundred dishes. */
const ways =
  '豉汁蒸 姜葱炒 白灼 红烧 清蒸 黑椒 咖喱 香煎 椒盐 酱爆 蒜蓉 沙茶 糖醋 五香 梅菜 酸菜 番茄 剁椒 三杯 啫啫'.split(
    ' ',
  )
const mains =
  '排骨 牛肉 鸡腿 鲈鱼 豆腐 茄子 鲜虾 肉片 鸡翅 鱼片 牛腩 花蛤 鱿鱼 猪肝 鸭腿 冬瓜 土豆 菜花 莲藕 香菇 肥肠 鸡丁 羊肉 鱼头 丸子'.split(
    ' ',
  )
const tones = ['clay', 'sand', 'sage', 'honey', 'moss']
/**
 * 20 ways times 25 mains make the 500 dishes. Prices run from 15 to 30 by a fixed formula: 姜葱炒豆腐饭
 * has `index` 1 and `at` 4, thus 15 + 19 % 16 = 18, and its tone is number (1 + 4) % 5 = 0, clay.
 */
const canteen: Menu = ways.map((way, index) => [
  way,
  mains.map((main, at) => ({
    name: `${way}${main}饭`,
    price: 15 + ((index * 7 + at * 3) % 16),
    drawing: 'meal',
    tone: tones[(index + at) % tones.length]!,
  })),
])

interface Place {
  name: string
  sign: string
  tone: string
  menu: Menu
  address: string
  at: [latitude: number, longitude: number]
  score: number
  monthSales: number
  minPrice: number
  hours?: string
  mealTime?: number
  notice?: string
  /** Yuan off from a sum on. */
  off?: [from: number, value: number]
  /**
   * Exceptions to the defaults in `foodShops`: a scope of 5, online, not new, no bookings and a
   * phone number made from the position.
   */
  more?: { scope?: number; offLine?: boolean; isNew?: boolean; book?: boolean; phone?: string }
}

/**
 * The position becomes part of the shop's id and of its dishes' ids, and the generated neighbours
 * follow these nine, so a place added here shifts the ids of whatever comes after it.
 */
const places: Place[] = [
  {
    name: '建六面家',
    sign: '建六面家',
    tone: 'clay',
    menu: noodles,
    address: '越秀区建设六马路 47 号',
    at: [23.13798, 113.28466],
    score: 4.8,
    monthSales: 3206,
    minPrice: 20,
    mealTime: 15,
    notice: '汤粉面汤面分装，收到后倒在一起就好。下雨天骑手会慢一点，请多给他们几分钟。',
    off: [40, 6],
  },
  {
    name: '恩宁烧腊',
    sign: '恩宁烧腊',
    tone: 'honey',
    menu: roast,
    address: '越秀区东风中路 301 号',
    at: [23.1345, 113.27388],
    score: 4.7,
    monthSales: 2411,
    minPrice: 25,
    notice: '烧鹅每天三十只，卖完就没有了。',
    off: [60, 10],
  },
  {
    name: '阿婆糖水',
    sign: '阿婆糖水',
    tone: 'blush',
    menu: dessert,
    address: '越秀区文明路 211 号',
    at: [23.12217, 113.27736],
    score: 4.9,
    monthSales: 1877,
    minPrice: 15,
    notice: '糖水现煮，红豆沙要等十分钟。',
  },
  {
    name: '半日闲·茶饮外卖',
    sign: '半日闲',
    tone: 'moss',
    menu: drinks,
    address: '越秀区东湖路 22 号',
    at: [23.12092, 113.2938],
    score: 4.6,
    monthSales: 4102,
    minPrice: 15,
    more: { isNew: true, book: true },
  },
  {
    name: '麦垄食集·淘金店外卖',
    sign: '麦垄食集',
    tone: 'honey',
    menu: breads,
    address: '越秀区淘金东路 31 号',
    at: [23.14204, 113.28817],
    score: 4.8,
    monthSales: 960,
    minPrice: 0,
  },
  {
    name: '街坊大食堂',
    sign: '大食堂',
    tone: 'sage',
    menu: canteen,
    address: '越秀区小北路 168 号',
    at: [23.13601, 113.27255],
    score: 4.3,
    monthSales: 8800,
    minPrice: 15,
  },
  {
    name: '深夜粥铺',
    sign: '深夜粥铺',
    tone: 'ink',
    menu: noodles.slice(2),
    address: '越秀区黄花岗街 5 号',
    at: [23.14093, 113.29654],
    score: 4.5,
    monthSales: 702,
    minPrice: 18,
    // Closed for one minute a day: whoever looks at night finds it open.
    hours: '05:00-04:58',
  },
  {
    name: '早上见包子铺',
    sign: '早上见',
    tone: 'cream',
    menu: breads.slice(0, 1),
    address: '越秀区寺右一马路 12 号',
    at: [23.12011, 113.30166],
    score: 4.4,
    monthSales: 1320,
    minPrice: 10,
    // Open for one minute a day.
    hours: '04:00-04:01',
  },
  {
    name: '老巷茶餐厅',
    sign: '老巷',
    tone: 'mist',
    menu: roast,
    address: '荔湾区恩宁路 36 号',
    at: [23.11643, 113.23907],
    score: 4.1,
    monthSales: 215,
    minPrice: 30,
    more: { offLine: true },
  },
]

const names =
  '陈记牛杂 西关肠粉王 潮汕砂锅粥 客家酿豆腐 湘西小炒 顺德双皮奶 梧州纸包鸡 桂林米粉 重庆小面 兰州拉面 沙县小吃 云南过桥米线 台山黄鳝饭 湛江生蚝 温州馄饨 东北饺子馆'.split(
    ' ',
  )
/**
 * Dealt out in turn, like the tones: 湘西小炒, at 4, gets `menus[1]`, the roast menu, and the fifth
 * tone, moss.
 */
const menus = [noodles, roast, dessert]
/** The neighbours of these, so that lists have several pages. */
const others: Place[] = names.map((name, at) => ({
  name,
  sign: name.slice(0, 4),
  tone: tones[at % tones.length]!,
  menu: menus[at % menus.length]!,
  address: `越秀区东华西路 ${20 + at * 8} 号`,
  at: [23.1262 + (at % 4) * 0.0031, 113.2766 + at * 0.0024],
  score: 3.8 + (at % 11) / 10,
  monthSales: 90 + ((at * 173) % 1500),
  minPrice: [15, 20, 25, 0][at % 4]!,
  more: { isNew: at % 5 === 0 },
}))

/**
 * Gives each place its ids and the nested shape that holds its settings. The ids come from `at`:
 * 恩宁烧腊, at 1, becomes shop 301, with activity 901 and dishes from 701000 on.
 */
export const foodShops = [...places, ...others].map((place, at) => {
  const { sign, tone, address, score, monthSales, minPrice, hours = '00:00-23:59', more = {} } = place
  const shopId = id('shop', 300 + at)
  // Stays undefined for a place without `off`; 建六面家 gets 满40减6. `dishOf` hands the same object on
  // to the shop's dishes. These numbers start at 900 and the platform's activity is 990, so they
  // stay apart up to 90 shops.
  const activity = place.off && {
    id: id('activity', 900 + at),
    name: `满${place.off[0]}减${place.off[1]}`,
    type: 1,
    isPlatform: 'N',
  }
  // Generated scores are sums like 3.8 + 0.7, hence the rounding to one decimal. Every third shop,
  // from the first on, also carries the shared platform subsidy. A place that is `offLine` stays
  // in the list with status 0. `first` leaves each shop a block of 1000 dish numbers, of which the
  // canteen fills 500.
  return {
    id: shopId,
    name: place.name,
    imgUrl: picture('front', tone, { text: sign }),
    address,
    phone: more.phone ?? `020-8380${String(1000 + at * 37)}`,
    latitude: place.at[0],
    longitude: place.at[1],
    score: Number(score.toFixed(1)),
    monthSales,
    minPrice,
    scope: more.scope ?? 5,
    enable: '1',
    type: 3,
    isNew: more.isNew ?? false,
    takesBookings: more.book ?? false,
    off: place.off,
    marketActivities: [
      ...(activity ? [activity] : []),
      ...(at % 3 === 0 ? [{ id: id('activity', 990), name: '平台补贴', type: 5, isPlatform: 'Y' }] : []),
    ],
    activity,
    baseSetVo: {
      status: more.offLine ? 0 : 1,
      qualifications: [
        picture('banner', `soup.${tone}`, { w: 900, h: 640, text: '营业执照' }),
        picture('banner', `meal.${tone}`, { w: 900, h: 640, text: '食品经营许可证' }),
      ],
    },
    takeOutSetVo: {
      mealTime: place.mealTime ?? 20,
      deliveryType: [1, 2, 4],
      takeOutTime: hours,
      bookTime: hours.replace('-', '—'),
      notice: place.notice ?? '',
      minPrice,
      book: more.book ? '1' : '0',
      bookMaxDay: 3,
      weeks: [1, 2, 3, 4, 5, 6, 7],
      bookInterval: 1,
    },
    menu: place.menu,
    /** Where its dishes begin in the numbers of all. */
    first: 700_000 + at * 1000,
  }
})

export type FoodShop = (typeof foodShops)[number]
export const foodShopById = (shopId: string | undefined) => foodShops.find((one) => one.id === shopId)

/** All combinations of one value of each group. */
const combinations = (groups: [string, Values][]): [string, number][][] =>
  groups.reduce<[string, number][][]>(
    (rows, [, values]) => rows.flatMap((row) => values.map((value) => [...row, value])),
    [[]],
  )

/**
 * Builds one dish with its variants; `n` is its place in the shop's whole menu, not in its
 * category. The ids of specs, values and variants are the dish number with digits added, which
 * leaves room for ten groups, ten values in a group, 100 variants and ten extras before numbers
 * overlap.
 */
function dishOf(shop: FoodShop, row: Row, n: number) {
  const number = shop.first + n
  const groups = row.groups ?? []
  const tree = groups.map(([value, values], group) => ({
    id: id('spec', number * 10 + group),
    value,
    leaf: values.map(([name], at) => ({ id: id('specValue', number * 100 + group * 10 + at), value: name })),
  }))
  // One variant for each combination, the first group changing slowest. 萝卜牛腩汤粉 has three noodles
  // and two sizes, so six variants, at 26 and 30 by turns. A dish without groups still gets one
  // variant, since `combinations` starts from one empty row. Value ids are found by name, so names
  // must differ within a group.
  const skus = combinations(groups).map((chosen, at) => ({
    id: id('sku', number * 100 + at),
    salesPrice: row.price + chosen.reduce((sum, [, more]) => sum + more, 0),
    stock: 200,
    enable: '1',
    values: chosen.map(([name]) => name),
    valueIds: chosen.map(([name], group) => tree[group]!.leaf.find(({ value }) => value === name)!.id),
  }))
  const prices = skus.map(({ salesPrice }) => salesPrice)
  // The limit of 10 yuan looks at the base price and is exclusive: 卤水鸡蛋 at 3 has a packaging fee
  // of 0.5 and takes no part in the shop's reduction, while 白灼菜心 at 12 has a fee of 1 and does.
  // `specType` is '1' for extras as well, though they make no variants.
  return {
    id: id('goods', number),
    shopId: shop.id,
    name: row.name,
    picUrls: [
      picture(row.drawing, row.tone),
      ...(row.point ? [picture(row.drawing, row.tone, { view: 'close' })] : []),
    ],
    sellPoint: row.point ?? '现点现做',
    priceDown: Math.min(...prices),
    priceUp: Math.max(...prices),
    price: Math.min(...prices),
    maxMarketPrice: row.market ?? 0,
    saleNum: 40 + ((number * 37) % 900),
    score: 4 + ((number * 3) % 10) / 10,
    specType: groups.length || row.extras ? '1' : '0',
    foodType: row.foodType ?? '0',
    packagingAmount: row.price > 10 ? 1 : 0.5,
    goodsType: 20,
    shelf: row.off ? '0' : '1',
    marketActivities: shop.activity && row.price > 10 ? [shop.activity] : [],
    description: `<p>${row.name}，${row.point ?? '现点现做'}。热的东西请趁热吃。</p>`,
    tree,
    skus,
    extras: (row.extras ?? []).map(([name, foodPrice], at) => ({
      id: id('other', number * 10 + at),
      name,
      foodPrice,
    })),
  }
}

/** A shop's menu; what is off the shelf isn't on it. */
const cooked = foodShops.map((shop) => {
  // Counts through all categories of one shop and starts again for the next. Dishes off the shelf
  // use up a number too, so taking one off doesn't renumber those behind it.
  let n = 0
  return {
    shopId: shop.id,
    categories: shop.menu.map(([name, rows]) => ({
      name,
      dishes: rows.map((row) => dishOf(shop, row, n++)),
    })),
  }
})

export type FoodDish = ReturnType<typeof dishOf>
export type FoodSku = FoodDish['skus'][number]

const dishes = new Map(
  cooked.flatMap(({ categories }) =>
    categories.flatMap((one) => one.dishes.map((dish) => [dish.id, dish] as const)),
  ),
)
/**
 * Leads from a variant back to its dish, as a variant doesn't carry the dish's id. The `id` here
 * is the variant's own and hides the imported function.
 */
const skuOwners = new Map(
  [...dishes.values()].flatMap((dish) => dish.skus.map(({ id }) => [id, dish] as const)),
)

export const dishById = (dishId: string | undefined) => dishes.get(dishId ?? '')
export const dishOfSku = (skuId: string | undefined) => skuOwners.get(skuId ?? '')
/**
 * An unknown shop gives an empty list. A category stays in the result even if all its dishes are
 * off the shelf.
 */
export const menuOf = (shopId: string) =>
  (cooked.find((one) => one.shopId === shopId)?.categories ?? []).map(({ name, dishes }) => ({
    name,
    dishes: dishes.filter(({ shelf }) => shelf === '1'),
  }))
