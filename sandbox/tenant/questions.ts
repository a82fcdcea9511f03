/*
 * Turns one nested book of questions and answers into a tree of categories and a flat list of
 * articles. The tree is built first and draws its ids from a shared counter; the list then walks
 * the tree and looks each name up in the book again, so that every article carries the id of its
 * finer kind, not of the top one. All ids follow from the order of the book.
 */
import { id } from './ids.ts'
import { daysAgo } from './time.ts'

/** Kinds of questions, finer ones beneath them, and the questions with their answers. */
const book: Record<string, Record<string, [question: string, answer: string][]>> = {
  订单配送: {
    配送时效: [
      ['下单后多久可以送到？', '广州市区 16:00 前付款的订单当天送到；省内次日达，其他城市一至三天。'],
      ['可以指定送达时间吗？', '鲜花与蛋糕可选两小时时段，其他商品请在订单备注里写明，我们会转告快递员。'],
      ['节假日会送货吗？', '除夕至初三暂停发货，其余节假日照常配送。'],
    ],
    运费说明: [
      ['满多少包邮？', '实付满 99 元包邮，鲜活商品与大件家具按页面显示的运费计算。'],
      ['同城配送怎么收费？', '门店三公里内免费，之后每公里加收 2 元。'],
    ],
    自提: [
      ['到店自提需要带什么？', '出示订单里的提货码即可，可以让家人朋友代取。'],
      ['自提订单保留多久？', '普通商品保留七天，面包与鲜花请当天取走。'],
    ],
    修改订单: [
      ['付款后还能改地址吗？', '发货前可以联系客服修改一次，发货后需要您自行联系快递改派。'],
      ['怎么取消订单？', '待付款的订单可以直接取消；已付款未发货的订单在订单详情里申请退款。'],
    ],
  },
  退换售后: {
    退换规则: [
      ['不合适可以退换吗？', '签收七天内，不影响二次销售即可申请退换，鲜活商品除外。'],
      ['退货运费谁来出？', '质量问题由我们承担；其他原因，我们承担一次来回运费，每单一次。'],
      ['定制商品可以退吗？', '刻字、改尺寸等定制商品，没有质量问题不支持退换。'],
    ],
    退款到账: [
      ['退款多久到账？', '审核通过后原路退回，零钱与余额即时到账，银行卡一至五个工作日。'],
      ['优惠券会退回吗？', '整单退款时，仍在有效期内的优惠券会退回账户。'],
    ],
    破损补发: [['收到时有破损怎么办？', '请当天拍照联系客服，我们当天补发或退款，不用把破损的寄回来。']],
  },
  优惠会员: {
    优惠券: [
      ['优惠券为什么用不了？', '请看看是否达到使用门槛、是否限定门店或商品，以及是否还在有效期内。'],
      ['一单可以用几张券？', '每单可用一张门店券和一张平台券。'],
    ],
    积分: [
      ['积分怎么获得？', '每日签到、完成订单、晒图评价都有积分，具体数量以积分明细为准。'],
      ['积分有什么用？', '结算时可以抵扣部分金额，也可以在积分商城兑换礼品。'],
    ],
    会员: [['会员价从什么时候开始？', '开通后马上生效，已经提交的订单不会重新计价。']],
  },
  账号安全: {
    登录: [
      ['收不到验证码怎么办？', '请检查短信拦截，一分钟后再试；仍收不到时可以用密码登录。'],
      ['怎么修改登录密码？', '在“我的—设置”里选择设置密码，用短信验证码确认。'],
    ],
    隐私: [['怎么注销账号？', '在“我的—设置—修改用户信息”里选择注销账号，十五天内会删除您的资料。']],
  },
}

/**
 * Used up while the module loads, so each start gives the same ids as long as the book keeps its
 * order.
 */
let categories = 0
/**
 * Counts up before adding: the first id is made from 921.
 */
const nextCategory = () => id('article', 920 + ++categories)

/**
 * `id` is evaluated before `children`, so a top category takes its number ahead of its kinds: 订单配送
 * 921, its four kinds 922 to 925, then 退换售后 926.
 */
export const questionCategories = Object.entries(book).map(([name, kinds]) => ({
  id: nextCategory(),
  name,
  children: Object.keys(kinds).map((name) => ({ id: nextCategory(), name })),
}))

/**
 * The second `map` runs after the flattening, so `at` counts through all categories. `readNum`
 * falls by 23 each time and would turn negative from the 41st question on (900 - 40 * 23 = -20).
 */
export const questions = questionCategories
  .flatMap((top) =>
    top.children.flatMap((kind) =>
      book[top.name]![kind.name]!.map(([articleTitle, answer]) => ({
        categoryId: kind.id,
        articleTitle,
        articleIntroduction: '',
        picUrl: null,
        articleContent: `<p style="line-height:1.9;color:#4a433d">${answer}</p>`,
      })),
    ),
  )
  .map((question, at) => ({
    id: id('article', 500 + at),
    ...question,
    readNum: 900 - at * 23,
    createTime: daysAgo(at * 3 + 20),
  }))
