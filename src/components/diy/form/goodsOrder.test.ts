/*
 * Holds a form's order and its payment to the one price of the goods, whatever the number of
 * variants.
 */
import { expect, test } from 'vitest'
import { orderOf, payRequestOf, type FormGoods } from './goodsOrder'

test.each<[string, Partial<FormGoods>, number]>([
  ['one variant', { priceUp: 59, skus: [{ id: 'a', salesPrice: 59 }] }, 59],
  [
    'four colours at one price',
    { priceUp: '59.00', skus: ['a', 'b', 'c', 'd'].map((id) => ({ id, salesPrice: 59 })) },
    59,
  ],
  ['nothing', { priceUp: 0, skus: [{ id: 'a', salesPrice: 0 }] }, 0],
])('%s is ordered and paid once', (_, more, amount) => {
  const goods: FormGoods = { id: '1', name: '马克杯', ...more }
  const { skus, paymentPrice } = orderOf(goods)
  // Each variant gets a line of quantity 1, yet four lines at 59 still cost 59: `paymentPrice`
  // comes from `priceUp` and is no sum.
  expect(skus.map(({ skuId, quantity }) => [skuId, quantity])).toEqual(goods.skus!.map(({ id }) => [id, 1]))
  expect(paymentPrice).toBe(amount)
  expect(payRequestOf({ id: '1', isPay: '0', orderNo: 'N1', amount }, goods)).toMatchObject({
    amount,
    outTradeNo: 'N1',
    body: '马克杯',
  })
})
