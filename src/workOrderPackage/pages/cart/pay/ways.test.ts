/*
 * Checks which ways to pay are disabled and which one comes first, then that a fee's bill is built
 * from what was noted under its payment number.
 */
import { expect, test } from 'vitest'
import { askedFees } from '../../../components/toCashier'
import { feeBill } from './bill'
import { waysFor } from './ways'

const way = (paymentTypeValue: string) => ({
  id: `w${paymentTypeValue}`,
  paymentTypeName: '',
  paymentTypeValue,
  tradeType: 'APP',
})
const balanceFirst = [way('3'), way('1'), way('10')]

// After the amounts come the id of the first way and those of the disabled ones. With nothing to
// pay, w3 goes before w2, though both are open. With 50 for 80, w3 is disabled and w1 leads.
test.each([
  ['a balance that covers it', balanceFirst, { amount: 80, balance: 100, isFee: false }, 'w3', []],
  ['a short balance', balanceFirst, { amount: 80, balance: 50, isFee: false }, 'w1', ['w3']],
  ['nothing to pay', [way('1'), way('2'), way('3')], { amount: 0, balance: 0, isFee: false }, 'w3', ['w1']],
  ['a fee and a short balance', balanceFirst, { amount: 80, balance: 50, isFee: true }, 'w1', ['w3']],
  [
    'a fee and ways in another order',
    [way('1'), way('2'), way('3')],
    { amount: 80, balance: 50, isFee: true },
    'w1',
    ['w3'],
  ],
  ['no way that is open', [way('3')], { amount: 80, balance: 50, isFee: false }, undefined, ['w3']],
])('%s', (_, offered, due, first, disabled) => {
  const found = waysFor(offered, due)
  expect(found.first).toBe(first)
  expect(found.ways.filter((one) => one.disabled).map(({ id }) => id)).toEqual(disabled)
})

// Number 8 has no bill until it is noted. The note names neither a hiring nor an order, so no
// newer price is looked up and the noted 30 stands.
test('a worker gets what the user was asked for, whatever the address says', async () => {
  const invented = { total_amount: '0.01', goods_name: '', Callback: 'https://elsewhere.example/' }
  expect(await feeBill({ isOfferMode: '1', orderSn: '8', ...invented })).toBeUndefined()
  askedFees.note('8', { amount: 30, caption: '上门费', callbackUrl: '/paid' })
  expect(await feeBill({ isOfferMode: '1', orderSn: '8', ...invented })).toEqual({
    outTradeNo: '8',
    amount: 30,
    caption: '上门费',
    callbackUrl: '/paid',
    scene: 'OTHER',
  })
})
