/*
 * Holds the tenant's articles, their categories and what readers have said about them. Each
 * article is written by hand with only its own content; a final map over the list adds the id, the
 * flags, the counters and the dates, all worked out from its position. The bodies are HTML strings
 * put together by paragraphs and drawing, and the covers come from the same picture service.
 * Readers' words stand apart from the articles and name none of them: each entry is a name, the
 * words, and then any number of answers as pairs.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'
import { tenantName } from './settings.ts'
import { daysAgo } from './time.ts'

/**
 * The ids are of the same kind as those of the articles, which count from 1. Starting at 901 keeps
 * the two apart as long as there are fewer than 901 articles.
 */
export const articleCategories = [
  { id: id('article', 901), name: '生活手记' },
  { id: id('article', 902), name: '常见问题' },
  { id: id('article', 903), name: '茶与厨房' },
  { id: id('article', 904), name: '店里的人' },
]

/**
 * Taken by position, not by name, so the order above must hold: swapping two categories would move
 * their articles without an error. Removing one leaves its name undefined, and the list below
 * would then fail while loading.
 */
const [notes, questions, kitchen, people] = articleCategories

/**
 * Each text becomes a paragraph of its own, joined with nothing between them, so the result can be
 * followed directly by a drawing. The texts go in as markup, unescaped.
 */
const paragraphs = (...texts: string[]) =>
  texts.map((text) => `<p style="line-height:1.9;color:#4a433d">${text}</p>`).join('')

/**
 * The name holds the thing and its colour in one, as in "mug.clay", and goes to the banner drawing
 * whole. The size suits a cover unless the caller gives another.
 */
const cover = (name: string, w = 690, h = 400) => picture('banner', name, { w, h })
/**
 * Unlike cover, this takes the thing and its tone separately, because the thing itself is the kind
 * of picture asked for. It brings its own paragraph, so it is added after paragraphs and not
 * passed into it.
 */
const drawing = (thing: string, tone: string) =>
  `<p><img src="${picture(thing, tone, { w: 690, h: 460, view: 'home' })}" alt=""></p>`

/**
 * Order matters here, since the map at the end counts from it. The first article gets id number 1,
 * 380 reads, 46 shares and a creation date 2 days back; the second gets 517 reads, 43 shares and 8
 * days, so the list runs from new to old, and each update comes a day after the creation. Shares
 * fall by 3 a step: the fifteenth article has 4, and a seventeenth would go below zero. An
 * article's own authorName replaces the tenant's name because it is spread after it. The 2nd, 6th,
 * 10th and 14th go into the carousel.
 */
export const articles = [
  {
    categoryId: notes!.id,
    articleTitle: '一只杯子，为什么要烧三次',
    articleIntroduction: '去石湾看岭南窑的一天：素烧、釉烧，再进柴窑。',
    picUrl: cover('mug.clay'),
    articleContent:
      paragraphs(
        '早上七点，窑温还没有完全降下来。阿杰戴着手套，把昨夜的杯子一只一只取出来，先听声音，再看釉色。',
        '第一次烧，是让泥变成陶；第二次，让釉住进陶里；第三次交给柴火，火往哪里走，颜色就往哪里去。',
        '所以没有两只完全一样的杯子。挑的时候不用着急，拿起来，手觉得舒服的那只就是你的。',
      ) + drawing('mug', 'clay'),
  },
  {
    categoryId: notes!.id,
    articleTitle: '回南天，家里这样收拾',
    articleIntroduction: '毛巾、木头与茶叶，最怕潮的三样东西。',
    picUrl: cover('towel.mist'),
    articleContent: paragraphs(
      '回南天的第一条规矩：把窗关上。湿气是从外面进来的，通风反而帮了它。',
      '毛巾用完摊开，不要对折；木椅薄薄擦一层木蜡油；茶叶收进铁罐，罐口垫一张吸油纸。',
      '等到太阳出来的第一天，再把所有窗户一次打开。',
    ),
  },
  {
    categoryId: notes!.id,
    articleTitle: '花买回家，多开三天的办法',
    articleIntroduction: '斜剪、深水、避风，山野花房的养花三步。',
    picUrl: cover('tulips.blush'),
    articleContent: paragraphs(
      '回家第一件事是剪根：水里斜剪四十五度，去掉水线以下的叶子。',
      '头两个小时用深水醒花，之后水位降到瓶子三分之一，每天换一次水。',
      '别放在空调口，也别和水果做邻居，苹果会催它早早谢掉。',
    ),
  },
  {
    categoryId: questions!.id,
    articleTitle: '多久可以送到？',
    articleIntroduction: '广州市区当日达，其他城市一至三天。',
    picUrl: cover('gift.sand'),
    articleContent: paragraphs(
      '广州市区 16:00 前付款的订单当天送到；省内次日达，其他城市一至三天。鲜花与蛋糕只送市区，可选两小时时段。',
    ),
  },
  {
    categoryId: questions!.id,
    articleTitle: '不合适可以退换吗？',
    articleIntroduction: '七天无理由，鲜活商品除外。',
    picUrl: cover('bag.sage'),
    articleContent: paragraphs(
      '签收七天内，不影响二次销售即可在订单里申请退换，我们承担一次来回运费。鲜花、面包、蛋糕与鲜果如有破损，请当天拍照联系客服。',
    ),
  },
  {
    categoryId: kitchen!.id,
    articleTitle: '单丛怎么泡才不苦',
    articleIntroduction: '水要够开，出汤要快，前三泡只等五秒。',
    authorName: '阿茂',
    picUrl: cover('gaiwan.moss'),
    articleContent:
      paragraphs(
        '“茶苦，多半是人慢。”半日闲的阿茂师傅说。单丛条索紧，一百一十毫升的盖碗放七克就够。',
        '水沸之后再等十秒，沿着碗边冲下去，盖上，数到五，出汤。前三泡都是五秒，之后每泡加三秒。',
        '觉得还是苦，就把茶量减一克，而不是把水放凉。水一凉，香也跟着走了。',
      ) + drawing('gaiwan', 'moss'),
  },
  {
    categoryId: kitchen!.id,
    articleTitle: '一碗陈皮红豆沙的三个小时',
    articleIntroduction: '红豆不用泡，先冻一夜，煮起来又快又起沙。',
    authorName: '林姨',
    picUrl: cover('bowl.clay'),
    articleContent: paragraphs(
      '红豆洗净，加水没过两指，放进冰箱冷冻一夜。冰把豆子胀开，第二天直接下锅，四十分钟就软。',
      '陈皮要老，先泡软刮去白瓤，切成细丝，和冰糖一起在最后半小时下。',
      '小火慢慢推，推到勺子划过能看见锅底，就成了。凉了会更稠，别煮太干。',
    ),
  },
  {
    categoryId: people!.id,
    articleTitle: '骑楼下的磨刀人',
    articleIntroduction: '阿杰每个周末都来，一把菜刀磨二十分钟。',
    authorName: '小满',
    picUrl: cover('knife.ink'),
    articleContent: paragraphs(
      '阿杰的磨刀石有三块：粗、中、细，用了十一年，中间都凹了下去。',
      '“刀不快，手才容易受伤。”他把刀刃在指甲上轻轻一试，又放回石头上。',
      '每周六上午十点，他在东山口店门口。一把十五元，等的时候可以上二楼喝杯茶。',
    ),
  },
  {
    categoryId: notes!.id,
    articleTitle: '小户型的灯，应该放在哪里',
    articleIntroduction: '三盏小灯，比一盏大灯更像家。',
    authorName: '小满',
    picUrl: cover('lamp.honey'),
    articleContent:
      paragraphs(
        '顶灯照亮的是房间，小灯照亮的是你正在做的事。',
        '沙发边一盏落地灯，书桌一盏可以转头的台灯，床头一盏能调暗的小灯。三盏都选 2700K 的暖光，晚上只开它们。',
        '灯罩下沿和坐下时的眼睛一样高，就不会刺眼。',
      ) + drawing('lamp', 'honey'),
  },
  {
    categoryId: kitchen!.id,
    articleTitle: '面包隔天怎么吃',
    articleIntroduction: '喷一点水，烤箱一百八十度五分钟。',
    authorName: '穗香面包房',
    picUrl: cover('bread.honey'),
    articleContent: paragraphs(
      '当天吃不完的欧包，切片后装袋冷冻，不要放冷藏，冷藏最容易变硬。',
      '吃之前在表面喷一点水，一百八十度烤五分钟，外皮会重新变脆。',
      '再隔一天，就切丁拌橄榄油烤成面包脆，配汤正好。',
    ),
  },
  {
    categoryId: notes!.id,
    articleTitle: '竹篮的春天保养',
    articleIntroduction: '一年两次，擦油、阴干、不见太阳。',
    authorName: '阿竹',
    picUrl: cover('basket.sand'),
    articleContent: paragraphs(
      '竹器怕的不是水，是水之后的闷。用完擦干，放在通风的地方，一年两次薄薄擦一层茶油。',
      '如果已经长了霉点，用淡盐水刷洗，阴干两天，不要暴晒，暴晒会裂。',
    ),
  },
  {
    categoryId: people!.id,
    articleTitle: '凌晨四点的花市',
    articleIntroduction: '跟着山野花房去进货：挑花先看叶子。',
    authorName: '阿野',
    picUrl: cover('bouquet.clay'),
    articleContent:
      paragraphs(
        '四点的岭南花市比白天热闹。阿野推着车，先不看花，先看叶子：叶子挺，花就新鲜。',
        '“玫瑰捏一捏花托，硬的能开五天，软的只剩两天。”',
        '六点回到店里，剪根、醒水、分桶。你十点收到的那一束，是这样来的。',
      ) + drawing('bouquet', 'clay'),
  },
  {
    categoryId: notes!.id,
    articleTitle: '香薰蜡烛为什么会“打洞”',
    articleIntroduction: '第一次点，要等整个表面都化开。',
    authorName: '小满',
    picUrl: cover('candle.cream'),
    articleContent: paragraphs(
      '蜡烛有记忆。第一次只点二十分钟，中间化出一个小洞，以后就只会沿着这个洞往下烧。',
      '所以第一次至少点两个小时，等整个表面都化成液体再熄灭。每次点之前，把烛芯剪到五毫米。',
    ),
  },
  {
    categoryId: kitchen!.id,
    articleTitle: '蜂蜜结晶了，还能吃吗',
    articleIntroduction: '能，而且说明它是真的。',
    authorName: '山里人家',
    picUrl: cover('honey.honey'),
    articleContent: paragraphs(
      '气温低于十四度，葡萄糖会先结晶，油菜蜜和荔枝蜜尤其快。',
      '想让它变回液体，连瓶放进四十度的温水里，慢慢转动，不要用微波炉。',
    ),
  },
  {
    categoryId: people!.id,
    articleTitle: '一间店开了三年，我们学到的事',
    articleIntroduction: '慢一点，把每一件东西说清楚。',
    authorName: '木棉里',
    picUrl: cover('gift.sand'),
    articleContent: paragraphs(
      '三年前的春天，我们在东山口租下这栋红砖楼的一层。第一个月只卖出去二十六只杯子。',
      '后来我们把每只杯子从哪里来、谁做的，都写在小卡片上。人们开始慢慢看，也慢慢买。',
      '谢谢每一位推门进来的街坊。',
    ),
  },
].map((article, at) => ({
  id: id('article', at + 1),
  authorName: tenantName,
  ...article,
  /** "1" on the news page: in the carousel, among the hot ones. */
  isBanner: at % 4 === 1 ? '1' : '0',
  isHot: article.categoryId === questions!.id ? '0' : '1',
  readNum: 380 + at * 137,
  shareCount: 46 - at * 3,
  likeCount: 218 - at * 13,
  createTime: daysAgo(at * 6 + 2),
  updateTime: daysAgo(at * 6 + 1),
}))

/** What readers have written so far, newest first, with the answers to it. */
export const readersWords: [name: string, words: string, ...answers: [name: string, words: string][]][] = [
  ['街坊3351', '去年冬天在店里拿的那只，果然每天都在用。'],
  [
    '阿敏',
    '请问柴窑的杯子可以进洗碗机吗？',
    ['木棉里', '可以，但建议手洗，釉面会更润。'],
    ['街坊0876', '我家洗了半年，没问题。'],
    ['阿敏', '谢谢！那我放心下单了。'],
    ['木棉里', '收到后第一次使用，先用温水煮十分钟哦。'],
    ['陈建华', '学到了，我也去煮一下。'],
  ],
  [
    '何生',
    '写得真好，想带孩子去看看开窑，有报名的地方吗？',
    ['木棉里', '周末陶艺课的页面可以报名，十人成团。'],
  ],
  ['街坊5520', '图片里那只青灰色的还有吗'],
  ['小鹿', '已收藏，周末照着试试。'],
  ['林姨', '细心的人做的东西，用着也安心。', ['街坊3351', '同意。'], ['小鹿', '林姨好！']],
  ['阿茂', '好茶要配好杯。'],
  ['街坊7719', '送朋友的，包装很用心。'],
  ['Ivy', '写的人一定很喜欢这份工作。'],
  ['街坊4402', '想看下一篇。'],
  ['老周', '年轻时也在窑上做过工，看得眼眶有点热。', ['木棉里', '周叔有空来店里坐坐，请您喝茶。']],
  ['街坊1288', '支持本地手艺。'],
]
