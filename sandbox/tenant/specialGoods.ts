/*
 * Builds the list of goods that are sold in ways of their own, as pairs of a shelf number and a
 * row. The shelf number is an index into `shops`, while the row repeats the shop's name as text,
 * so the two have to be changed together. What sets an article apart sits in the last argument of
 * `row`: `kind` for fields of the goods themselves, `offer` for a price with conditions, `points`
 * for points with or without money, `groups` for choices. The helpers and forms above the list are
 * there to fill `kind`, and the list is built once, when the module loads.
 */
import { picture } from '../pictures.ts'
import { freights } from './freight.ts'
import { colours, row, sizes, type Kind, type Row } from './goodsRow.ts'
import { id } from './ids.ts'
import { skinForm } from './skinForm.ts'

/**
 * `serviceExp` is optional in `Kind`, since goods that are not services go without it, and
 * `NonNullable` takes the `undefined` away so that its fields can be looked up by name. `service`
 * below borrows the type of `effectiveValue` from here instead of writing its own. That type has
 * to admit both a number and a text: the default passes 90, and the flower class passes a sentence
 * about its weekend sessions. If the field changes in `Kind`, the helper follows, and a call that
 * no longer fits stops compiling.
 */
type Service = NonNullable<Kind['serviceExp']>

/**
 * Gives the part of `kind` that services share. `isReserve` is used twice: it is passed on, and it
 * decides `multiplePurchase` the other way round. So `service(60, 1)` yields a `serviceTime` of
 * 60, the default pair 2 and 90, and `multiplePurchase` 0, while `service(50, 0)` yields
 * `multiplePurchase` 1. `servicesOf` in `technicians.ts` keeps goods with `goodsType` 2 and a
 * truthy `isReserve`, so a 0 here leaves a service out of what can be booked. The massage spreads
 * the result and then sets `serviceSupport` again; its own value has to come after the spread to
 * win.
 */
const service = (
  serviceTime: number,
  isReserve: 0 | 1,
  [effectiveType, effectiveValue]: [number, Service['effectiveValue']] = [2, 90],
): Partial<Kind> => ({
  goodsType: 2,
  freightTemplat: freights.free,
  serviceSupport: [1, 0],
  serviceExp: { isReserve, serviceTime, effectiveType, effectiveValue, multiplePurchase: isReserve ? 0 : 1 },
})

/** Pictures in place of a text, as the outside procurement platform describes its goods. */
const pages = (drawing: string, tone: string) =>
  JSON.stringify(['home', 'close', 'pair'].map((view) => picture(drawing, tone, { view })))

/**
 * The form of the engraved mug, which takes both `engraving.id` and the whole object, so that the
 * id and the form cannot drift apart. The shape of a question goes with its `type`: type 2 has a
 * `prompt` and no `value`, type 4 has named lists to choose from, and type 1 has a date pattern as
 * the one item of `value`. `sort` carries the order, not the id: in `stay` below, number 8027 has
 * `sort` 6 and 8026 has 7. The numbers are drawn from the same `other` series that other modules
 * use, so a new question needs one that is free there too.
 */
const engraving = {
  id: id('other', 8001),
  name: '刻字信息',
  goodsRemarkList: [
    { id: id('other', 8011), name: '刻什么字', type: 2, sort: 1, required: 1, prompt: '最多 8 个字' },
    {
      id: id('other', 8012),
      name: '字体',
      type: 4,
      sort: 2,
      required: 1,
      value: [{ key: '字体', value: ['宋体', '手写体', '英文花体'] }],
    },
    { id: id('other', 8013), name: '希望哪天收到', type: 1, sort: 3, required: 0, value: ['yyyy-MM-dd'] },
  ],
}

/** What is paid at once stands in "房间安排": a deposit of one yuan for each guest. */
const stay = {
  id: id('other', 8020),
  name: '小院包场',
  goodsRemarkList: [
    { id: id('other', 8021), name: '联系人', type: 2, sort: 1, prompt: '怎么称呼您' },
    { id: id('other', 8022), name: '房间安排', type: 12, sort: 2, prompt: '人数，每位预付 1 元订金' },
    { id: id('other', 8023), name: '到店时间', type: 1, sort: 3, value: ['yyyy-MM-dd-HH-mm-ss'] },
    {
      id: id('other', 8024),
      name: '房型',
      type: 4,
      sort: 4,
      value: [{ key: '二楼朝南', value: ['大床房', '双床房', '榻榻米'] }],
    },
    {
      id: id('other', 8025),
      name: '一起安排',
      type: 5,
      sort: 5,
      value: [
        { key: '餐食', value: ['早餐', '围炉晚餐', '下午茶'] },
        { key: '活动', value: ['采茶', '手工陶艺'] },
      ],
    },
    { id: id('other', 8027), name: '从哪里出发', type: 11, sort: 6 },
    { id: id('other', 8026), name: '其他要求', type: 3, sort: 7, prompt: '老人、孩子或宠物同行，请告诉我们' },
  ],
}

/** Goods that are sold in ways of their own, with the place of their shop in `shops`. */
export const specialGoods: [shelf: number, goods: Row][] = [
  // Services: booked, or used up at the shop.
  [
    2,
    row(
      '深层补水护理 60 分钟',
      '护理沙龙',
      'cream.mist',
      198,
      268,
      1320,
      '素白',
      '先测肤再护理，只用三样东西',
      {
        kind: service(60, 1),
      },
    ),
  ],
  [
    2,
    row('肩颈舒缓按摩 45 分钟', '护理沙龙', 'soap.sage', 168, 198, 986, '素白', '坐了一天，肩膀该松一松了', {
      kind: { ...service(45, 1), serviceSupport: [1, 1] },
      offer: ['seckill', 128],
    }),
  ],
  [
    2,
    row('手部护理与修甲', '护理沙龙', 'tube.blush', 88, 108, 742, '素白', '去角质、修甲、敷手膜，不推销', {
      kind: service(50, 0),
      offer: ['seckill', 68, { soldOut: true }],
    }),
  ],
  [
    4,
    row(
      '周末花艺体验课',
      '手作课程',
      'bouquet.blush',
      158,
      198,
      431,
      '山野集',
      '花材与工具都备好，作品带回家',
      {
        kind: service(90, 0, [3, '周六、周日 14:00 场通用']),
      },
    ),
  ],

  // Cards, vouchers and points.
  [
    2,
    row('素白四季护理卡', '礼卡', 'gift.lilac', 688, 980, 214, '素白', '一季一次护理，家里也备好一套', {
      kind: {
        goodsType: 3,
        packageExp: {
          effectiveType: 2,
          effectiveValue: 365,
          spus: [
            { id: id('goods', 61), name: '深层补水护理 60 分钟', count: 4 },
            { id: id('goods', 29), name: '积雪草舒缓面霜', count: 1 },
          ],
        },
      },
    }),
  ],
  [
    0,
    row('街坊券包 五张装', '券包', 'bag.sage', 19.9, 100, 3608, '木棉里', '一杯奶茶的钱，全季都能用', {
      kind: {
        goodsType: 5,
        couponExp: {
          couponInfos: [
            { name: '满 99 减 15 全场券', count: 3 },
            { name: '茶器 8.5 折券', count: 1 },
            { name: '同城运费券', count: 1 },
          ],
        },
      },
    }),
  ],
  [
    0,
    row('木棉徽章 三枚装', '布袋礼盒', 'bag.cream', 29, 39, 517, '木棉里', '用积分换，别在帆布袋上', {
      points: [300, 0],
    }),
  ],
  [
    1,
    row('随行茶杯 便携装', '茶器', 'gaiwan.moss', 68, 88, 362, '半日闲', '积分加一点现金，带走一只杯子', {
      points: [500, 19.9],
    }),
  ],

  // Prices of every kind.
  [
    0,
    row('云朵懒人椅 新品', '椅凳', 'chair.mist', 599, 799, 66, '拾木间', '坐下去，就不想起来', {
      offer: ['special', 499, { activityType: 1, name: '新品体验' }],
    }),
  ],
  [
    0,
    row('循环扇 九档风', '钟表风扇', 'fan.cream', 399, 499, 1208, '木棉里', '一夏天不到三度电', {
      offer: ['special', 299, { activityType: 2, name: '百元补贴' }],
      groups: [colours(['米白', 'cream'], ['雾蓝', 'mist'])],
    }),
  ],
  [
    5,
    row('招牌吐司 一口价', '面包', 'bread.cream', 19, 22, 5120, '麦垄食集', '每天两百条，切好再走', {
      offer: ['special', 9.9, { activityType: 3, name: '一口价' }],
    }),
  ],
  [
    2,
    row('会员日玫瑰精油皂', '手工皂', 'soap.blush', 59, 69, 833, '素白', '一块皂里有三十朵玫瑰', {
      offer: ['special', 45.5, { activityType: 4, name: '会员专享' }],
    }),
  ],
  [
    1,
    row('老街坊茶礼 四罐装', '茗茶', 'gift.moss', 328, 398, 290, '半日闲', '龙井、单丛、红茶与陈皮各一罐', {
      offer: ['special', 268, { activityType: 5, name: '老街坊' }],
    }),
  ],
  [
    3,
    row(
      '初见礼 纱布巾五条',
      '毛巾浴巾',
      'towel.cream',
      49,
      69,
      2760,
      '小满家',
      '第一次来，先试试我们的纱布',
      {
        offer: ['newcomers', 19.9],
      },
    ),
  ],
  [
    5,
    row('双黄莲蓉月饼礼盒', '中式点心', 'pastry.sand', 168, 198, 0, '麦垄食集', '手工包馅，中秋前一周现烤', {
      offer: ['seckill', 128, { state: 1, name: '中秋早鸟秒杀' }],
    }),
  ],
  [
    4,
    row('年宵水仙 一盆五头', '兰花', 'orchid.cream', 58, 78, 946, '山野集', '清水养着，过年正好开', {
      offer: ['seckill', 39, { state: 3, name: '年宵花市' }],
    }),
  ],
  [
    1,
    row('秋茶预订 凤凰单丛', '茗茶', 'tea.sand', 198, 238, 128, '半日闲', '十月采，十一月到', {
      offer: ['special', 158, { state: 1, name: '秋茶预订' }],
      groups: [sizes(['75g', 0], ['150g', 160])],
    }),
  ],

  // What comes along, and how much of it.
  [
    3,
    row('宝宝抓周礼盒 附礼', '布袋礼盒', 'gift.honey', 299, 369, 187, '小满家', '十二件小道具，和一本相册', {
      kind: { isPresent: 1, goodsSpuPresent: { presentName: '小满家纱布口水巾一条' } },
    }),
  ],
  [
    1,
    row(
      '制茶记录片同款 手炒绿茶',
      '茗茶',
      'tea.sage',
      128,
      158,
      1543,
      '半日闲',
      '看完两分钟，就知道为什么香',
      {
        kind: { videoUrls: ['/sandbox/media/tea.webm'] },
      },
    ),
  ],
  [
    5,
    row('街坊桶装水 18.9L', '果汁', 'juice.mist', 16, 18, 8800, '麦垄食集', '两桶起送，送到灶台边', {
      kind: {
        startSaleNum: 2,
        maxBuyNum: 6,
        freightTemplat: freights.city,
      },
    }),
  ],
  [
    0,
    row('采购优选 静音壁钟', '钟表风扇', 'clock.ink', 129, 159, 2071, '木棉里', '由采购平台直接发货', {
      kind: { fromSource: 8, description: pages('clock', 'ink') },
    }),
  ],

  // Forms to fill, boxes to open, agents to become.
  [
    0,
    row('刻字马克杯 一只起订', '杯壶', 'mug.sand', 89, 109, 624, '岭南窑', '名字、日期，或者一句悄悄话', {
      kind: { remarkGroupId: engraving.id, remarkGroup: engraving },
    }),
  ],
  [
    0,
    row('量身定制 护颈枕', '抱枕靠垫', 'cushion.sand', 380, 480, 93, '木棉里', '按健康档案里的身高和睡姿裁', {
      kind: { extras: { isCollectionDocument: 1 } },
    }),
  ],
  [
    3,
    row('小满盲盒 动物家族', '毛绒玩偶', 'bear.lilac', 39, 49, 4470, '小满家', '八款常规，一款隐藏', {
      kind: { boxId: id('other', 8101) },
    }),
  ],
  [
    0,
    row('一元换购 复古台灯', '台灯', 'lamp.clay', 299, 359, 75, '木棉里', '一元一份，凑满就开', {
      kind: {
        rafflePurchaseId: id('other', 8102),
        commissionRules: id('other', 8103),
        commissionBase: 299,
        handlingfeeRule: id('other', 8104),
      },
    }),
  ],
  [
    0,
    row(
      '街坊合伙人开店礼包',
      '布袋礼盒',
      'gift.sage',
      999,
      1299,
      58,
      '木棉里',
      '一套样品、一本手册，和一位带你的人',
      {
        kind: { agentUpgrade: 1 },
      },
    ),
  ],
  [
    1,
    row('山居小院 包场订金', '护理沙龙', 'plant.moss', 1, 1, 36, '半日闲', '茶山脚下，六间房一个院子', {
      kind: { remarkGroupId: stay.id, remarkGroup: stay },
    }),
  ],

  // More for points.
  [
    0,
    row('木棉里帆布笔袋', '布袋礼盒', 'bag.sage', 25, 35, 806, '木棉里', '装得下一周的笔，和一点小心事', {
      points: [200, 0],
      groups: [colours(['苔绿', 'sage'], ['米白', 'cream'], ['雾蓝', 'mist'])],
    }),
  ],
  [
    0,
    row('积分好礼 阅读小夜灯', '台灯', 'lamp.sage', 89, 119, 254, '木棉里', '三位街坊帮忙，积分就能带走', {
      points: [1200, 0],
      kind: { integralAssist: 1, assistNum: 3, maxBuyNum: 1 },
    }),
  ],
  [
    0,
    row('岭南窑随手杯 积分版', '杯壶', 'mug.mist', 49, 69, 412, '岭南窑', '杯底有一朵木棉，喝完才看得见', {
      points: [600, 12.9],
      groups: [colours(['雾蓝', 'mist'], ['陶土橘', 'clay'])],
    }),
  ],
  [
    1,
    row('四季茶包试饮 八泡装', '茗茶', 'tea.honey', 39, 49, 1184, '半日闲', '春夏秋冬，各喝两泡', {
      points: [400, 0],
    }),
  ],
  [
    1,
    row('手冲蜂蜜小样 三支', '蜂蜜', 'honey.sand', 18, 26, 933, '半日闲', '荔枝、龙眼、百花，一支一杯水', {
      points: [150, 0],
    }),
  ],
  [
    2,
    row('素白旅行装 洗护四件', '身体乳', 'lotion.mist', 59, 79, 671, '素白', '刚好用一个长周末', {
      points: [800, 12.8],
    }),
  ],
  [
    2,
    row('护手霜迷你支', '护手霜', 'tube.sage', 15, 19, 2206, '素白', '十五克，放在键盘旁边', {
      points: [120, 0],
    }),
  ],
  [
    3,
    row('小满纱布口水巾 两条', '毛巾浴巾', 'towel.honey', 29, 39, 1520, '小满家', '越洗越软，随手一擦', {
      points: [260, 0],
    }),
  ],
  [
    4,
    row('一支花 积分专享', '瓶插鲜花', 'tulips.honey', 12, 18, 3390, '山野集', '每周五到，送给认真生活的人', {
      points: [100, 0],
    }),
  ],
  [
    4,
    row(
      '桌面小盆栽 积分版',
      '观叶绿植',
      'plant.sage',
      39,
      49,
      488,
      '山野集',
      '一周浇一次水，记得跟它说早安',
      {
        points: [2200, 0],
      },
    ),
  ],

  // Its form is the questionnaire of the skin test.
  [
    2,
    row(
      'AI 肌肤检测 到店解读',
      '护理沙龙',
      'serum.sage',
      39,
      59,
      318,
      '素白',
      '先答几个小问题，护肤顾问陪你看报告',
      {
        kind: { remarkGroupId: skinForm.id, remarkGroup: skinForm },
      },
    ),
  ],
]
