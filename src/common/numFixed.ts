// Filters of the templates for numbers and codes, under the names that they use.

type Value = number | string | null | undefined
type Code = number | string | null | undefined

/** Leaves the ends of a name, a phone or a card number readable. */
export function replaceStar(value: Value): string | undefined {
  if (value === null || value === undefined) return undefined
  const text = String(value)
  const { length } = text
  if (length <= 2) return text
  const [from, to] = length <= 4 ? [1, 3] : length <= 8 ? [2, length - 2] : [3, length - 3]
  return text.slice(0, from) + '*'.repeat(Math.min(to, length) - from) + text.slice(to)
}

/** The whole part (0) or the decimals (1) of a price that are drawn in two sizes. */
export function splitNum(price: Value, part: 0 | 1): string {
  const text = String(price || 0)
  return (text.includes('.') ? text : `${text}.00`).split('.')[part]!
}

/** These servers mean something else by a code that comes as a text. */
const exactly = (names: Record<number, string>, otherwise: string) => (code: Code) =>
  (typeof code === 'number' && names[code]) || otherwise

export const newOrderStatusText = exactly({ 0: '待到帐', 1: '已完成', 2: '已取消' }, '')

export const rewardType = exactly(
  {
    0: '用户初始化',
    1: '会员初始化',
    2: '商品赠送',
    3: '退款赠送减回',
    4: '商品抵扣',
    5: '订单取消抵扣加回',
    6: '退款抵扣加回',
    7: '签到',
    8: '生日积分',
    9: '完善资料',
    10: '到店打卡',
    11: '实名认证',
    12: '消费赠送',
    13: '充值赠送',
    14: '订单评价',
    15: '邀请新人',
    16: '推广收益',
    17: '发布帖子',
    18: '获得点赞',
    19: '回复帖子',
    20: '阅读文章',
    21: '分享小程序',
    101: '用于兑换（积分商城消费）',
    102: '积分抵现',
    103: '积分失效',
  },
  '预留类型',
)

export const commissionType = exactly(
  {
    0: '推荐奖',
    1: '代理直推返利',
    3: '代理三级返利',
    4: '代理升级奖励',
    5: '代理团队奖',
    6: '服务券佣金',
    7: '店员服务提成奖励',
    8: '店主渠道提成奖励',
    9: '代理商同级返利',
    10: '代理商销售提成',
    11: '代理商推荐返利',
    12: '团队管理奖',
    15: '复购奖',
    16: '货款结算（货物成本）',
    17: '区域代理提成',
    18: '拍卖收益',
    19: '代言销售奖励',
    20: '带货提成',
    30: '股东分红',
    31: '市场拓展奖',
    51: '创客直推奖',
    60: '消费返点',
    61: '消费返点（额外返点）',
    62: '直推额外奖励',
    65: '广告收益',
    80: '设备投资分红',
    81: '设备运营分红',
    82: '场地设备分红结余',
    90: '超越奖',
    98: '店铺分佣结余',
    99: '平台结余',
  },
  '预留类型',
)
