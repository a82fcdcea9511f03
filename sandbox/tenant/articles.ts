import { picture } from '../pictures.ts'
import { id } from './ids.ts'
import { tenantName } from './settings.ts'
import { daysAgo } from './time.ts'

export const articleCategories = [
  { id: id('article', 901), name: '生活手记' },
  { id: id('article', 902), name: '常见问题' },
]

const [notes, questions] = articleCategories

const paragraphs = (...texts: string[]) =>
  texts.map((text) => `<p style="line-height:1.9;color:#4a433d">${text}</p>`).join('')

const cover = (name: string, w = 690, h = 400) => picture('banner', name, { w, h })

export const articles = [
  {
    categoryId: notes!.id,
    articleTitle: '一只杯子，为什么要烧三次',
    articleIntroduction: '去石湾看岭南窑的一天：素烧、釉烧，再进柴窑。',
    picUrl: cover('mug.clay'),
    articleContent: paragraphs(
      '早上七点，窑温还没有完全降下来。阿杰戴着手套，把昨夜的杯子一只一只取出来，先听声音，再看釉色。',
      '第一次烧，是让泥变成陶；第二次，让釉住进陶里；第三次交给柴火，火往哪里走，颜色就往哪里去。',
      '所以没有两只完全一样的杯子。挑的时候不用着急，拿起来，手觉得舒服的那只就是你的。',
    ),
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
].map((article, at) => ({
  id: id('article', at + 1),
  ...article,
  readNum: 380 + at * 137,
  createTime: daysAgo(at * 6 + 2),
}))

/** Agreement texts by their type: 1 the user agreement, 6 the privacy policy. */
export const agreements: Record<string, { agreementName: string; content: string }> = {
  1: {
    agreementName: '用户协议',
    content: paragraphs(
      `欢迎使用${tenantName}。注册即表示你同意按本协议使用我们的商城与服务。`,
      '一、账号由你本人保管，请勿转借。二、下单后请按时付款，三十分钟未付款的订单会自动关闭。三、评价请如实填写，我们不会删除真实的差评。',
    ),
  },
  6: {
    agreementName: '隐私政策',
    content: paragraphs(
      '我们只收集完成订单所需的信息：手机号、收货地址与订单记录。',
      '位置只在你查看附近门店时使用；相册与相机只在你上传图片时使用。你可以随时在“设置”里注销账号，我们会在十五天内删除你的资料。',
    ),
  },
}
