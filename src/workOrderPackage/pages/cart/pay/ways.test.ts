import { expect, test } from 'vitest'
import { feeIn, type CashierQuery } from './bill'
import { waysFor } from './ways'

const way = (paymentTypeValue: string) => ({
  id: `w${paymentTypeValue}`,
  paymentTypeName: '',
  paymentTypeValue,
  tradeType: 'APP',
})
const balanceFirst = [way('3'), way('1'), way('10')]

test.each([
  ['a balance that covers it', balanceFirst, { amount: 80, balance: 100, isFee: false }, 'w3', []],
  ['a short balance', balanceFirst, { amount: 80, balance: 50, isFee: false }, 'w1', ['w3']],
  ['nothing to pay', [way('1'), way('2'), way('3')], { amount: 0, balance: 0, isFee: false }, 'w3', ['w1']],
  ['a fee and a short balance', balanceFirst, { amount: 80, balance: 50, isFee: true }, 'w1', ['w3']],
  ['no way that is open', [way('3')], { amount: 80, balance: 50, isFee: false }, undefined, ['w3']],
])('%s', (_, offered, due, first, disabled) => {
  const found = waysFor(offered, due)
  expect(found.first).toBe(first)
  expect(found.ways.filter((one) => one.disabled).map(({ id }) => id)).toEqual(disabled)
})

const supInfo = JSON.stringify({ goods_name: '支付补款费用', Callback: '/pay?a=1&b=2', total_amount: 45 })
test.each<[string, Partial<CashierQuery>, object | undefined]>([
  ['an order', { orderId: 'GD1', orderSn: '7', isPay: '0' }, undefined],
  [
    'a supplement',
    { isFrom: 'workSpu', supInfo, orderSn: '7' },
    { outTradeNo: '7', amount: '45', caption: '支付补款费用', callbackUrl: '/pay?a=1&b=2', scene: 'OTHER' },
  ],
  [
    'a door fee',
    { isOfferMode: '1', hireMode: '1', total_amount: '30', orderSn: '8', Callback: '/pay' },
    { outTradeNo: '8', amount: '30', caption: '上门费', callbackUrl: '/pay', scene: 'OTHER' },
  ],
  [
    'a broken supplement',
    { isFrom: 'workSpu', supInfo: '{', orderSn: '7' },
    { outTradeNo: '7', amount: '', caption: '', callbackUrl: '', scene: 'OTHER' },
  ],
])('%s', (_, query, bill) => expect(feeIn(query)).toEqual(bill))
