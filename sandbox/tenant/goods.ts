/*
 * Builds the goods of the shops from compact rows. Each row goes through `spu`, which numbers it
 * from a running counter, multiplies its option groups into variants, and lays defaults, the
 * shop's terms and the row's own exceptions over one another. The place of a list in `shelves` is
 * the key to what belongs to a shop: `shops`, `shopActivities` and `ownTerms` are read by the same
 * index. Everything is built once at load, first the shelves, then the special goods, then those
 * for courses, and this order decides the ids.
 */
import { picture } from '../pictures.ts'
import { brandNamed } from './brands.ts'
import { categoryPath } from './categories.ts'
import { courseGoods } from './courses.ts'
import { freights } from './freight.ts'
import { colours, row, sizes, type Group, type Kind, type Row } from './goodsRow.ts'
import { secondFree, secondHalf } from './halfPrices.ts'
import { id } from './ids.ts'
import { shelvesOf, shops } from './shops.ts'
import { specialGoods } from './specialGoods.ts'
import { daysAgo } from './time.ts'

/** What each shop sells, in the order of `shops`. */
const shelves: Row[][] = [
  [
    row(
      '粗陶马克杯 350ml 双色釉',
      '杯壶',
      'mug.clay',
      59,
      79,
      3268,
      '岭南窑',
      '杯口薄、杯底稳，刚好一杯手冲的量',
      {
        groups: [colours(['陶土橘', 'clay'], ['雾蓝', 'mist'], ['苔绿', 'moss'], ['米白', 'cream'])],
      },
    ),
    row('蘑菇台灯 三档暖光', '台灯', 'lamp.honey', 239, 299, 1846, '木棉里', '触摸调光，睡前的最后一盏灯', {
      groups: [colours(['蜂蜜黄', 'honey'], ['陶土橘', 'clay'], ['苔绿', 'moss'])],
      offer: ['seckill', 189],
    }),
    row(
      '白蜡木单人休闲椅',
      '椅凳',
      'chair.moss',
      899,
      1180,
      412,
      '拾木间',
      '靠背按腰线微弯，坐得住一整本书',
      {
        groups: [
          colours(['苔绿', 'moss'], ['陶土橘', 'clay'], ['雾蓝', 'mist']),
          ['坐垫', [['棉麻'], ['灯芯绒', 80]]],
        ],
        kind: { freightTemplat: freights.bulky },
      },
    ),
    row(
      '棉麻条纹抱枕 45×45cm',
      '抱枕靠垫',
      'cushion.blush',
      69,
      89,
      2104,
      '木棉里',
      '含羽丝绒枕芯，外套可拆洗',
      {
        groups: [colours(['豆沙粉', 'blush'], ['燕麦', 'sand'], ['苔绿', 'moss'])],
      },
    ),
    row(
      '长绒棉浴巾三件套',
      '毛巾浴巾',
      'towel.mist',
      128,
      168,
      5230,
      '木棉里',
      '吸水快、不掉毛，越洗越松软',
      {
        groups: [colours(['雾蓝', 'mist'], ['燕麦', 'sand'], ['浅紫', 'lilac'])],
        offer: ['special', 99],
      },
    ),
    row(
      '手编藤篮 带内衬',
      '收纳篮筐',
      'basket.sage',
      89,
      119,
      978,
      '拾木间',
      '放毯子、放玩具、放一周的面包',
      {
        groups: [sizes(['小号 28cm', 0], ['中号 35cm', 30], ['大号 42cm', 60])],
      },
    ),
    row('青釉饭碗对装 配木筷', '碗盘', 'bowl.mist', 78, 98, 1675, '岭南窑', '4.5 寸，一碗米饭刚刚好'),
    row(
      '珐琅铸铁锅 22cm',
      '锅具刀板',
      'pot.clay',
      369,
      499,
      865,
      '木棉里',
      '煲汤、焖饭、烤面包，一口锅就够',
      {
        groups: [colours(['陶土橘', 'clay'], ['苔绿', 'moss'], ['雾蓝', 'mist'])],
        offer: ['seckill', 299],
      },
    ),
    row('榉木砧板与主厨刀', '锅具刀板', 'knife.ink', 199, 259, 733, '拾木间', '整块榉木不拼接，刀身三层夹钢'),
    row(
      '静音桌面风扇 自然风',
      '钟表风扇',
      'fan.mist',
      159,
      199,
      1392,
      '木棉里',
      '最低 23 分贝，开着也能睡着',
      {
        groups: [colours(['雾蓝', 'mist'], ['米白', 'cream'], ['豆沙粉', 'blush'])],
      },
    ),
    row('胖圆闹钟 静音走时', '钟表风扇', 'clock.sage', 79, 99, 1120, '木棉里', '没有滴答声，铃声由轻到响'),
    row(
      '大豆蜡香薰蜡烛 200g',
      '香薰蜡烛',
      'candle.sand',
      88,
      108,
      2460,
      '木棉里',
      '雪松与白茶，一枚可以燃四十小时',
      {
        groups: [
          [
            '香型',
            [
              ['雪松白茶', 0, 'sand'],
              ['橙花', 0, 'honey'],
              ['薰衣草', 0, 'lilac'],
            ],
          ],
        ],
      },
    ),
    row(
      '无火藤条香薰 150ml',
      '香薰蜡烛',
      'diffuser.lilac',
      118,
      148,
      904,
      '木棉里',
      '放在玄关，推门就是家的味道',
      {
        offer: ['member', 99],
      },
    ),
    row('布面方格手账本 A5', '手账本册', 'book.moss', 39, 49, 3017, '木棉里', '180° 平摊，钢笔不洇纸', {
      groups: [colours(['苔绿', 'moss'], ['陶土橘', 'clay'], ['墨灰', 'ink'])],
    }),
    row('厚帆布手提袋', '布袋礼盒', 'bag.cream', 45, 59, 2288, '木棉里', '能装一台电脑和一束花', {
      groups: [colours(['米白', 'cream'], ['苔绿', 'sage'])],
    }),
    row('雪花釉早餐大碗 7 寸', '碗盘', 'bowl.cream', 49, 62, 1548, '岭南窑', '一碗面、一份沙拉，都好看'),
    row('阅读夹灯 无频闪', '台灯', 'lamp.moss', 129, 159, 687, '木棉里', '四千开暖白光，读到深夜也不累眼'),
    row(
      '乔迁礼盒 杯碗毛巾组合',
      '布袋礼盒',
      'gift.clay',
      268,
      328,
      356,
      '木棉里',
      '附手写贺卡，可代写一句话',
      { offer: ['member', 228] },
    ),
  ],
  [
    row('明前龙井 2026 春茶', '茗茶', 'tea.moss', 168, 198, 1893, '半日闲', '豆香清亮，三泡之后仍回甘', {
      groups: [sizes(['50g 罐装', 0], ['100g 罐装', 140], ['200g 礼盒', 398])],
    }),
    row('凤凰单丛 蜜兰香', '茗茶', 'tea.honey', 138, 158, 2417, '半日闲', '乌岽山海拔八百米，蜜香入水', {
      groups: [sizes(['75g', 0], ['150g', 120])],
      offer: ['special', 118],
    }),
    row('八年新会陈皮 罐装', '茗茶', 'tea.clay', 98, 128, 3120, '半日闲', '自然陈化，煲汤泡水都合适', {
      groups: [sizes(['50g', 0], ['100g', 88])],
    }),
    row('小种红茶 桂圆香', '茗茶', 'tea.ink', 108, 128, 1260, '半日闲', '不加糖也有甜味的一杯'),
    row(
      '梅子青提梁茶壶 600ml',
      '茶器',
      'teapot.sage',
      258,
      320,
      642,
      '岭南窑',
      '出水利落不挂滴，把手不烫手',
      {
        groups: [colours(['梅子青', 'sage'], ['陶土橘', 'clay'], ['雾蓝', 'mist'])],
        offer: ['seckill', 208],
      },
    ),
    row('手绘缠枝盖碗 150ml', '茶器', 'gaiwan.mist', 136, 168, 815, '岭南窑', '釉下手绘，每只花纹略有不同'),
    row('旅行茶具礼盒 一壶四杯', '茶器', 'gift.moss', 298, 368, 274, '半日闲', '收进一只布包，露营也能喝茶'),
    row(
      '从化荔枝蜜 当季新蜜',
      '蜂蜜',
      'honey.honey',
      68,
      88,
      4106,
      '半日闲',
      '五月荔枝园的花蜜，不加工不浓缩',
      {
        groups: [sizes(['250g', -26], ['500g', 0], ['1kg', 58])],
      },
    ),
  ],
  [
    row('烟酰胺透亮精华', '精华', 'serum.honey', 169, 219, 6852, '素白', '晨起两滴，二十八天见匀净', {
      groups: [sizes(['15ml 体验装', -90], ['30ml', 0], ['50ml', 90])],
      offer: ['seckill', 129],
    }),
    row('玻尿酸补水精华 30ml', '精华', 'serum.mist', 149, 189, 5214, '素白', '三重分子量，夏天也不黏', {
      offer: ['member', 128],
    }),
    row('积雪草舒缓面霜', '面霜', 'cream.sage', 139, 169, 7341, '素白', '换季泛红时的那一罐', {
      groups: [sizes(['50g', 0], ['50g 两瓶装', 110])],
      offer: ['special', 109],
    }),
    row('角鲨烷滋润晚霜 50g', '面霜', 'cream.lilac', 199, 239, 2198, '素白', '睡前一颗黄豆大小就够'),
    row('燕麦身体乳 400ml', '身体乳', 'lotion.sand', 79, 99, 4587, '素白', '按压两下涂完全身，不留油光', {
      groups: [
        [
          '香型',
          [
            ['无香', 0, 'sand'],
            ['白茶', 0, 'sage'],
            ['橙花', 0, 'honey'],
          ],
        ],
      ],
    }),
    row('氨基酸沐浴露 400ml', '身体乳', 'lotion.mist', 69, 89, 3962, '素白', '冲得干净，洗完不紧绷'),
    row('冷制手工皂两块装', '手工皂', 'soap.sage', 49, 59, 2873, '素白', '橄榄油与艾草，熟成四十五天', {
      groups: [
        [
          '香型',
          [
            ['艾草', 0, 'sage'],
            ['玫瑰', 0, 'blush'],
            ['蜂蜜', 0, 'honey'],
          ],
        ],
      ],
    }),
    row('滋润护手霜 60g', '护手霜', 'tube.blush', 39, 49, 8120, '素白', '打完字、洗完碗，都来一点', {
      groups: [
        [
          '香型',
          [
            ['玫瑰', 0, 'blush'],
            ['白茶', 0, 'sage'],
            ['柚子', 0, 'honey'],
          ],
        ],
      ],
      kind: { halfPrices: [secondFree] },
    }),
    row('雨后栀子淡香水 50ml', '淡香水', 'perfume.lilac', 258, 328, 694, '素白', '前调是雨，后调是整个夏天', {
      offer: ['member', 228],
    }),
  ],
  [
    row('宽口防胀气奶瓶', '奶瓶', 'milk.mist', 88, 108, 3348, '小满家', '仿真奶嘴，回流阀不易呛奶', {
      groups: [
        colours(['雾蓝', 'mist'], ['豆沙粉', 'blush']),
        ['容量', [['160ml', -10], ['240ml'], ['300ml', 12]]],
      ],
    }),
    row('抱抱熊安抚玩偶 40cm', '毛绒玩偶', 'bear.sand', 99, 129, 4271, '小满家', 'A 类面料，可以整只机洗', {
      groups: [colours(['燕麦', 'sand'], ['奶油', 'cream'], ['豆沙粉', 'blush'])],
      offer: ['seckill', 79],
    }),
    row(
      '彩虹叠叠乐 榉木',
      '益智积木',
      'rings.clay',
      69,
      89,
      2635,
      '小满家',
      '一岁起玩大小与颜色，水性漆可啃咬',
    ),
    row(
      '启蒙图形积木 30 块',
      '益智积木',
      'blocks.mist',
      118,
      148,
      1487,
      '小满家',
      '星星、月亮和爱心，搭完自己收',
    ),
    row('儿童平衡车 无脚踏', '骑行', 'bike.mist', 359, 459, 521, '小满家', '两岁半到六岁，车把车座都能升', {
      groups: [colours(['雾蓝', 'mist'], ['陶土橘', 'clay'], ['苔绿', 'sage'])],
      offer: ['special', 319],
    }),
    row(
      '小雏菊连体短爬服',
      '连体衣',
      'romper.honey',
      59,
      79,
      3904,
      '小满家',
      '新疆棉双层纱，广州的夏天也透气',
      {
        groups: [
          colours(['蜂蜜黄', 'honey'], ['豆沙粉', 'blush'], ['雾蓝', 'mist']),
          ['尺码', [['66cm'], ['73cm'], ['80cm'], ['90cm', 6]]],
        ],
      },
    ),
    row(
      '婴儿纱布浴巾两条装',
      '毛巾浴巾',
      'towel.blush',
      79,
      99,
      2216,
      '小满家',
      '六层纱布，裹住刚洗好的小人儿',
    ),
    row(
      '满月礼盒 玩偶与爬服',
      '布袋礼盒',
      'gift.blush',
      239,
      299,
      318,
      '小满家',
      '附手写卡片，可刻宝宝名字',
      {
        offer: ['member', 199],
      },
    ),
  ],
  [
    row('春日芍药混搭花束', '花束', 'bouquet.blush', 168, 208, 1563, '山野集', '当天现扎，市区两小时送到', {
      groups: [['花束大小', [['小束 9 枝'], ['中束 15 枝', 80], ['大束 25 枝', 180]]]],
      offer: ['seckill', 138],
    }),
    row('每周一束 鲜花订阅', '花束', 'bouquet.honey', 199, 256, 2047, '山野集', '每周六送达，花材随季节更换'),
    row('荷兰郁金香 10 枝', '瓶插鲜花', 'tulips.clay', 59, 79, 2738, '山野集', '醒花两小时，可以开满一周', {
      groups: [colours(['珊瑚橘', 'clay'], ['粉雪', 'blush'], ['鹅黄', 'honey'], ['浅紫', 'lilac'])],
    }),
    row(
      '插好的花 陶瓶与鲜花',
      '瓶插鲜花',
      'vase.blush',
      138,
      168,
      826,
      '山野集',
      '连瓶送到，放下就是一处风景',
      { offer: ['member', 118] },
    ),
    row('琴叶榕 桌面盆栽', '观叶绿植', 'plant.clay', 69, 89, 1934, '山野集', '一周浇一次水，耐阴好养', {
      groups: [
        [
          '盆色',
          [
            ['陶土', 0, 'clay'],
            ['米白', 0, 'cream'],
            ['雾蓝', 0, 'mist'],
          ],
        ],
      ],
      offer: ['special', 55],
    }),
    row('橡皮树 落地大盆 1.2m', '观叶绿植', 'plant.mist', 189, 239, 433, '山野集', '送货上门并帮你摆到窗边', {
      offer: ['member', 159],
    }),
    row('蝴蝶兰 双梗带盆', '兰花', 'orchid.lilac', 159, 199, 645, '山野集', '花期两个月，开业乔迁都体面'),
  ],
  [
    row('海盐黄油卷 6 枚', '面包', 'bread.honey', 28, 34, 6420, '麦垄食集', '底部焦脆，每天三炉，早到早得', {
      kind: { halfPrices: [secondHalf] },
    }),
    row('乡村酸种面包 600g', '面包', 'bread.sand', 32, 38, 5873, '麦垄食集', '二十小时低温发酵，外壳会唱歌', {
      offer: ['member', 28],
    }),
    row('草莓奶油蛋糕', '蛋糕', 'cake.blush', 158, 188, 2094, '麦垄食集', '动物奶油，当天现做，附蜡烛餐具', {
      groups: [
        ['尺寸', [['4 寸', -60], ['6 寸'], ['8 寸', 80]]],
        ['甜度', [['标准'], ['少糖']]],
      ],
      kind: { freightTemplat: freights.cake },
    }),
    row('老铺核桃酥 6 枚', '中式点心', 'pastry.honey', 36, 45, 4410, '麦垄食集', '猪油起酥，一口下去掉渣', {
      offer: ['special', 29.9],
    }),
    row(
      '陈皮红豆饼 8 枚',
      '中式点心',
      'pastry.clay',
      42,
      52,
      1876,
      '麦垄食集',
      '新会陈皮与赤小豆，配茶正好',
      {
        kind: { halfPrices: [secondHalf] },
      },
    ),
    row('赣南脐橙 现摘现发', '时令鲜果', 'fruit.honey', 49.9, 59.9, 9264, '麦垄食集', '树上熟，坏果包赔', {
      groups: [sizes(['3 斤', -18], ['5 斤', 0], ['10 斤', 42])],
      offer: ['seckill', 39.9],
    }),
    row('从化桂味荔枝 3 斤', '时令鲜果', 'fruit.clay', 88, 108, 3657, '麦垄食集', '清晨采摘，冰袋次日达'),
    row(
      '鲜榨橙汁 300ml 两瓶',
      '果汁',
      'juice.honey',
      29.9,
      36,
      3341,
      '麦垄食集',
      '每瓶四个橙子，不加水不加糖',
      {
        groups: [
          [
            '口味',
            [
              ['橙', 0, 'honey'],
              ['西柚', 0, 'clay'],
              ['青提', 0, 'sage'],
            ],
          ],
        ],
      },
    ),
    row('竹升云吞面 4 份装', '面食', 'noodles.clay', 45.8, 56, 2590, '麦垄食集', '鸭蛋和面，汤包里有大地鱼'),
    row('冬蜜柚子茶 500g', '蜂蜜', 'honey.clay', 39.9, 48, 1725, '麦垄食集', '果肉看得见，冷热都好喝'),
  ],
]

export interface Sku {
  id: string
  spuId: string
  shopId: string
  /**
   * One entry for each group, in the order of the groups; empty for goods without any.
   */
  specs: { specId: string; specName: string; specValueId: string; specValueName: string }[]
  salesPrice: number
  marketPrice: number
  /**
   * Reckoned as 60 percent of the sales price, with the surcharges of the chosen values included.
   */
  costPrice: number
  /**
   * Either 0 or between 20 and 199 when built. The good has a total of its own, summed up once,
   * which doesn't follow later changes here.
   */
  stock: number
  enable: '0' | '1'
  picUrl: string
  weight: number
  volume: number
  maxBuyNum: number | null
  /**
   * This and the amount below come from the row's `points` pair and are null without it. The good
   * has fields of similar names, which are set apart from these by the shop's terms.
   */
  pointsDeductRatio: number | null
  /**
   * If the pair's amount is 0, the good's `pointsBuyType` is 1, otherwise 2.
   */
  pointsDeductAmount: number | null
}

/** Exact to the fen. */
const yuan = (value: number) => Math.round(value * 100) / 100

/**
 * A drawing is written as thing and tone, such as 'mug.clay'. The tone of a chosen value replaces
 * the drawing's own, so 雾蓝 asks for 'mug' in 'mist'. Both halves have to be there, because the
 * assertions don't check anything at run time.
 */
const pictureOf = (drawing: string, tone?: string, view?: string) => {
  const [thing, own] = drawing.split('.')
  return picture(thing!, tone ?? own!, view ? { view } : {})
}

/**
 * Rows for the table in `description`, by brand. A brand that isn't listed gets an empty table.
 */
const facts: Record<string, [string, string][]> = {
  木棉里: [
    ['产地', '广东佛山'],
    ['质保', '一年内非人为损坏包换'],
  ],
  岭南窑: [
    ['材质', '高温陶瓷，无铅釉'],
    ['产地', '广东佛山石湾'],
    ['清洁', '可进洗碗机与微波炉'],
  ],
  拾木间: [
    ['材质', '榉木、白蜡木，木蜡油涂装'],
    ['产地', '广东中山'],
    ['养护', '半年薄涂一次木蜡油'],
  ],
  半日闲: [
    ['产地', '潮州、武夷、新会'],
    ['保质期', '18 个月，密封避光'],
    ['包装', '铝膜内袋，马口铁罐'],
  ],
  麦垄食集: [
    ['保存', '阴凉处常温，开封后冷藏'],
    ['配送', '广州市区当日达'],
    ['过敏提示', '含麸质、乳制品'],
  ],
  素白: [
    ['适用肤质', '所有肤质，敏感肌先试耳后'],
    ['保质期', '三年，开封后 12 个月'],
    ['不含', '香精、酒精、色素'],
  ],
  小满家: [
    ['安全类别', 'A 类，婴幼儿用品'],
    ['适用年龄', '0 至 6 岁'],
    ['清洁', '30℃ 以下轻柔洗'],
  ],
  山野集: [
    ['配送', '市区两小时，09:00 至 20:00'],
    ['养护', '随花附养护卡'],
    ['售后', '花材破损拍照即赔'],
  ],
}

/**
 * Puts the detail page together as HTML. The texts go in as they are, so names have to stay free
 * of double quotes, which would end the `alt`. `brandNamed` must return a brand, because its
 * description is read straight away. Both pictures keep the drawing's own tone, whatever variant
 * is chosen.
 */
const description = ({ name, drawing, point, brand }: Row) => `
<section style="padding:8px 4px;color:#4a433d;line-height:1.8">
<p style="font-size:17px;font-weight:600;color:#2b2622">${point}</p>
<p>${brandNamed(brand).description}</p>
<img src="${pictureOf(drawing, undefined, 'home')}" alt="${name}" style="width:100%;border-radius:12px"/>
<p style="font-weight:600">细节</p>
<img src="${pictureOf(drawing, undefined, 'close')}" alt="细节" style="width:100%;border-radius:12px"/>
<table style="width:100%;border-collapse:collapse;margin:16px 0">${(facts[brand] ?? [])
  .map(([key, value]) => `<tr><td style="width:96px;color:#776d64">${key}</td><td>${value}</td></tr>`)
  .join('')}</table>
<p style="color:#776d64;font-size:13px">图片为实物示意，手工制品与鲜活商品以收到为准。</p>
</section>`

/** Every choice of one value from each group. */
const choices = (groups: Group[]): Group[1][number][][] =>
  groups.reduce<Group[1][number][][]>(
    (all, [, values]) => all.flatMap((one) => values.map((value) => [...one, value])),
    [[]],
  )

/**
 * For each kind of offer the `marketType` code and the name it goes by unless the offer brings its
 * own.
 */
const offers = {
  special: ['0', '限时特价'],
  newcomers: ['1', '新人专享价'],
  seckill: ['2', '限时秒杀'],
  member: ['4', '会员价'],
} as const

/** Each activity has an id of its own: the seckill 1, special prices from 2 on, those to come or over elsewhere. */
function activityId([kind, , { activityType = 0, state = 2 } = {}]: NonNullable<Row['offer']>) {
  // A member price has no activity behind it, so its offer carries null as the id.
  if (kind === 'member') return null
  // A special price with an `activityType` gets 20 plus that type, so type 1 is 21; without one it
  // is 2.
  const number = { special: activityType ? 20 + activityType : 2, newcomers: 3, seckill: 1 }[kind]
  // State 2 is the default and keeps the plain number. Other states add 30 times their own number:
  // a seckill in state 1 becomes 31, and a special price of type 1 becomes 51. Plain numbers have
  // to stay below 30, or they would run into those of another state.
  return id('activity', state === 2 ? number : number + 30 * state)
}

/**
 * What an ordinary good has. `spu` spreads this before the shop's terms and the row's `kind`, so
 * either can replace a field. The copy is shallow: goods that don't replace `halfPrices` or the
 * freight share one object, and changing it in place would change it for all of them.
 */
const plainKind: Omit<Kind, 'description'> = {
  goodsType: 1,
  videoUrls: null,
  serviceExp: null,
  serviceSupport: null,
  packageExp: null,
  couponExp: null,
  isPresent: 0,
  goodsSpuPresent: null,
  startSaleNum: 1,
  maxBuyNum: null,
  halfPrices: [],
  freightTemplat: freights.free,
  remarkGroupId: null,
  remarkGroup: null,
  extras: null,
  agentUpgrade: 0,
  boxId: null,
  rafflePurchaseId: null,
  commissionRules: null,
  commissionBase: null,
  handlingfeeRule: null,
  fromSource: 0,
  integralAssist: 0,
  assistNum: null,
}

/** A full reduction: `condition` 1 counts yuan, 2 pieces; `type` 1 takes off yuan, 2 leaves so many tenths. */
export interface Activity {
  id: string
  name: string
  type: 1 | 2
  condition: 1 | 2
  /** 1: the rule repeats for every multiple of its threshold. */
  ruleWay: 1 | null
  /** Who pays: 1 the platform, 2 the shop. */
  costType: 1 | 2
  isPlatform: 'Y' | 'N'
  canUse: boolean
  /** What it may be combined with: 1 coupons, 2 points. */
  discountRule: { allows: number[] }
  /**
   * Thresholds are in the unit that the activity's `condition` names. 家居满减 takes 20 yuan off from
   * 199 and 50 from 399; 茶季折扣 leaves nine tenths from two pieces on, so two at 138 cost 248.4
   * instead of 276. With `ruleWay` 1, 25 off for each 200 makes 50 off 450.
   */
  rules: { type: 1 | 2; condition: number; value: number }[]
}

/** Activities of a whole shop, by the shop's place in `shops`. */
const shopActivities: Record<
  number,
  Pick<Activity, 'name' | 'type' | 'condition' | 'rules'> & Partial<Activity>
> = {
  0: {
    name: '家居满减',
    type: 1,
    condition: 1,
    rules: [
      { type: 1, condition: 199, value: 20 },
      { type: 1, condition: 399, value: 50 },
    ],
  },
  1: { name: '茶季折扣', type: 2, condition: 2, rules: [{ type: 2, condition: 2, value: 9 }] },
  3: {
    name: '平台母婴季',
    type: 1,
    ruleWay: 1,
    condition: 1,
    costType: 1,
    isPlatform: 'Y',
    rules: [{ type: 1, condition: 200, value: 25 }],
  },
}

/** Flowers and food are brought round the corner; points pay a part of what is good for the skin. */
const ownTerms: Record<number, object> = {
  0: { labourPoints: { goldDeductScale: 10, sliverDeductScale: 5, copperScale: 5 } },
  2: { pointsDeductSwitch: '1', pointsDeductScale: 10, pointsDeductAmount: 0.01 },
  4: { logisticsWay: ['1', '2', '3'], freightTemplat: freights.city },
  5: { logisticsWay: ['1', '2', '3'], freightTemplat: freights.city },
}

/**
 * Shared by all calls of `spu` and never reset. Ids, codes, stock, weight and creation date hang
 * on it, so a row put in the middle of a shelf changes those of every later good. Dishes take
 * their 'goods' numbers from 700000 on, far above this count.
 */
let count = 0
/**
 * Makes a full good out of a row. Call it once for each row and in a fixed order, since each call
 * uses up a number. `shelf` must be a valid index in `shops`.
 */
const spu = (row: Row, shelf: number) => {
  const at = ++count
  const shop = shops[shelf]!
  const spuId = id('goods', at)
  // Without groups the list is empty, which leads to one variant at the plain price and `specType`
  // '0'.
  const { name, drawing, price, list, sold, brand, groups = [], offer } = row
  // There is room for ten groups and ten values in each. The chair is good 3, so its colour group
  // is 30 with values 300 to 302, and its seat group is 31 with values 310 and 311.
  const spec = groups.map(([group, values], g) => ({
    id: id('spec', at * 10 + g),
    value: group,
    leaf: values.map(([value], v) => ({ id: id('specValue', at * 100 + g * 10 + v), value })),
  }))
  // The first group changes slowest: the chair's variants 300 to 305 begin with 苔绿 in 棉麻, then 苔绿
  // in 灯芯绒, then the next colour. Numbers stay unique up to 100 variants for a good.
  const skus = choices(groups).map((values, n): Sku => {
    // A value may leave out its surcharge or have a negative one. 灯芯绒 brings the chair from 899 to
    // 979 and its market price from 1180 to 1260; the 250g honey falls from 68 to 42.
    const extra = values.reduce((sum, [, more = 0]) => sum + more, 0)
    // A fixed formula, so each load gives the same stock, from 0 to 179 before 20 is added below.
    // For the romper, good 41, variant 6 gives 35 and has 55 in stock, while variant 7 gives 88, a
    // multiple of 4 past the first six variants, and is sold out.
    const stock = (at * 37 + n * 53) % 180
    // Prices go through `yuan` because sums and the factor 0.6 can leave floating-point tails.
    // Value ids are found by name, so names within a group must differ. The picture takes the tone
    // of the first value that has one; if none has, the drawing keeps its own.
    return {
      id: id('sku', at * 100 + n),
      spuId,
      shopId: shop.id,
      specs: values.map(([value], g) => ({
        specId: spec[g]!.id,
        specName: spec[g]!.value,
        specValueId: spec[g]!.leaf.find((leaf) => leaf.value === value)!.id,
        specValueName: value,
      })),
      salesPrice: yuan(price + extra),
      marketPrice: yuan(list + extra),
      costPrice: yuan((price + extra) * 0.6),
      // One late value of the larger goods is sold out, as it happens.
      stock: n > 5 && stock % 4 === 0 ? 0 : stock + 20,
      enable: '1',
      picUrl: pictureOf(drawing, values.find(([, , tone]) => tone)?.[2]),
      weight: yuan(0.2 + (at % 7) * 0.15),
      volume: 0.01,
      maxBuyNum: null,
      pointsDeductRatio: row.points?.[0] ?? null,
      pointsDeductAmount: row.points?.[1] ?? null,
    }
  })
  const prices = skus.map(({ salesPrice }) => salesPrice)
  const [first, second, third] = categoryPath(row.of)
  // Undefined for shops without an entry, although the type doesn't say so; hence the test further
  // down. There the entry is spread over the defaults, which is how 平台母婴季 becomes the platform's
  // and repeats.
  const activity = shopActivities[shelf]
  // Later spreads win: plain defaults, the shop's terms, the row's `kind`, then `logisticsWay`
  // ['2'] for a `goodsType` above 1. So the strawberry cake keeps `freights.cake` although its
  // shop sets `freights.city`. Spreading undefined or false adds nothing. An offer takes the same
  // sum off each variant: the first serum goes from 169 to 129, 40 less, so its 15ml size at 79
  // makes the offer's price 39.
  return {
    id: spuId,
    spuCode: `MM${String(at).padStart(4, '0')}`,
    goodsUnit: '件',
    name,
    sellPoint: row.point,
    description: description(row),
    picUrls: [undefined, 'home', 'close', 'pair'].map((view) => pictureOf(drawing, undefined, view)),
    shopId: shop.id,
    brandId: brandNamed(brand).brandId,
    brandName: brand,
    categoryFirst: first!,
    categorySecond: second!,
    categoryThird: third!,
    shelf: '1',
    enable: '1',
    specType: groups.length ? '1' : '0',
    spec,
    skus,
    priceDown: Math.min(...prices),
    priceUp: Math.max(...prices),
    marketPrice: list,
    saleNum: sold,
    stock: skus.reduce((sum, sku) => sum + sku.stock, 0),
    unit: '件',
    deliveryPlace: { place: `广东 广州 ${shop.area}` },
    logisticsWay: ['1', '2'],
    /** What part of the price points may pay, in percent, and what one is worth. */
    pointsDeductSwitch: '0',
    pointsDeductScale: null as number | null,
    pointsDeductAmount: null as number | null,
    /** The parts that points earned by work may pay, in percent. */
    labourPoints: null as Record<'goldDeductScale' | 'sliverDeductScale' | 'copperScale', number> | null,
    pointsGiveSwitch: '1',
    pointsGiveNum: Math.floor(price / 10),
    pointsBuyType: row.points ? (row.points[1] ? 2 : 1) : 0,
    quotationId: null,
    /** Branches sell the services of their shop. */
    parentId: row.kind?.goodsType === 2 ? spuId : null,
    createTime: daysAgo(at * 3),
    marketActivities: (activity
      ? [
          {
            id: id('activity', 500 + shelf),
            ruleWay: null,
            costType: 2,
            isPlatform: 'N',
            canUse: true,
            discountRule: { allows: [1, 2] },
            ...activity,
          },
        ]
      : []) as Activity[],
    ...plainKind,
    ...ownTerms[shelf],
    ...row.kind,
    // Services, cards and coupons are fetched or used at their shop.
    ...((row.kind?.goodsType ?? 1) > 1 && { logisticsWay: ['2'] }),
    offer: offer && {
      kind: offer[0],
      id: activityId(offer),
      marketType: offers[offer[0]][0],
      name: offer[2]?.name ?? offers[offer[0]][1],
      activityType: offer[2]?.activityType ?? 0,
      state: offer[2]?.state ?? 2,
      soldOut: offer[2]?.soldOut ?? false,
      price: yuan(Math.min(...prices) - (price - offer[1])),
      /** What the cheapest variant costs less holds for all of them. */
      less: yuan(price - offer[1]),
    },
  }
}

/**
 * Taken from what `spu` returns, so it changes with the function; that is why some nulls there are
 * cast to wider types. `ownTerms` is typed as plain `object` and adds no fields here, so what it
 * sets has to be declared among the base fields or in `plainKind` as well.
 */
export type Spu = ReturnType<typeof spu>

/** The special ones come last, so that the others keep their ids. */
export const goods = [
  ...shelves.flatMap((rows, shelf) => rows.map((one) => spu(one, shelf))),
  ...specialGoods.map(([shelf, one]) => spu(one, shelf)),
]

/** Sold by the pages of their courses, and in no list of goods. */
export const goodsForCourses = courseGoods.map(([shelf, one]) => spu(one, shelf))

/**
 * Course goods are included so that they can be looked up by id, though `goods` leaves them out.
 */
const all = [...goods, ...goodsForCourses]
const byId = new Map(all.map((one) => [one.id, one]))
/**
 * Gives undefined for an unknown id and otherwise the shared object, so a change made to it shows
 * everywhere.
 */
export const goodsById = (id: string) => byId.get(id)

const skus = new Map(all.flatMap((one) => one.skus.map((sku) => [sku.id, sku])))
/**
 * A variant knows its good through `spuId`; pass that to `goodsById` to get from one to the other.
 */
export const skuById = (id: string) => skus.get(id)

/**
 * The asked shop goes through `shelvesOf` first, because goods carry just the id of the shop whose
 * shelf they stand on. It filters `goods`, so those for courses don't come up, and it scans the
 * whole list on each call.
 */
export const goodsOfShop = (shopId: string) => goods.filter((one) => one.shopId === shelvesOf(shopId))
