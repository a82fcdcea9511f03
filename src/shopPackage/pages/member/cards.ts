// What the page shows: samples, until a shop's cards come from a server.

export type CardKind = 'recharge' | 'period' | 'count'

/** The kinds of cards with their forms. `height` is the form's part of the page. */
export const vipList: { kind: CardKind; name: string; title: string; height: string }[] = [
  { kind: 'recharge', name: '充值卡开通', title: '充值卡激活', height: '90%' },
  { kind: 'period', name: '周期卡开通', title: '周期卡激活', height: '70%' },
  { kind: 'count', name: '次卡开通', title: '次卡激活', height: '80%' },
]

export const balances = [
  { label: '充值卡余额', value: '￥36.00' },
  { label: '周期卡有效期至', value: '2022/12/12' },
  { label: '次卡余额', value: '30次' },
]

const memo = '赠30.00无门槛券'
export const vipCard = ['普通 会员', '白银 会员', '黄金 会员', '铂金 会员', '黑金 会员'].map((name) => ({
  name,
  price: 50,
  memo,
}))
export const weekCard = ['周卡', '月卡', '季卡', '年卡'].map((name) => ({ name, price: 50, memo: '' }))
export const ciCard = [30, 60, 90, 150].map((num) => ({ num, price: 563, memo: '赠送5次', time: '1个月' }))

const choicesOf = (texts: string[]) => texts.map((text) => ({ value: text, text }))
export const sexes = choicesOf(['男', '女'])
export const kuaidiList = choicesOf(['到店自提', '物流到家'])

export const validShops = '本店会员适用店铺 中心店、滨江店、学院路店'

export interface VipForm {
  phone: string
  sex: string
  birthday: string
  kuiadi: string
}
