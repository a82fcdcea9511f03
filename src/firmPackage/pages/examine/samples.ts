import goodsPicture from './goods.svg'

/** What the approval screens show until purchases really are approved: one made-up sheet, always the same. */
export const approvers = ['林可欣', '周文博', '何嘉怡', '陈立']

export const sheet = {
  number: 'SP202207040018',
  order: 'DD202207040036',
  buyer: '梁小满',
  amount: '109.00',
  goods: [1, 2].map((id) => ({
    id,
    picture: goodsPicture,
    name: '商品名称商品名称商品名称商品',
    spec: '规格信息',
    price: '109.00',
    count: 1,
  })),
  steps: [
    { name: approvers[0]!, look: 'waiting' },
    { name: approvers[1]!, look: 'current' },
    { name: approvers[2]!, look: 'refused' },
  ],
  reason: '本月采购预算已用完，请下月再提交',
}

export const purchase = {
  number: 'CG202207040021',
  time: '2022-07-04 23:23:23',
  buyer: '梁小满',
  remark: '前台签收',
  amount: '10.00',
  receiver: { name: '梁小满', phone: '138****8001', address: '广州市荔湾区木棉里 18 号 3 楼' },
}
