import { expect, test } from 'vitest'
import { orderOf, payRequestOf, type FormGoods, type NewOrder } from './goodsOrder'

const goods = (skus: FormGoods['skus']): FormGoods => ({ id: '1', name: '陶艺课', priceUp: 99, skus })

test.each<[string, FormGoods, NewOrder, number]>([
  ['one variant', goods([{ id: 'a', salesPrice: 59 }]), {}, 59],
  [
    'every variant that is ordered',
    goods([0.1, 0.2, 59].map((salesPrice, at) => ({ id: `${at}`, salesPrice }))),
    {},
    59.3,
  ],
  ['reduced variants', goods([{ id: 'a', salesPrice: 59, payAmount: 49 }]), {}, 49],
  ['goods without variants', goods([]), {}, 99],
  ['the amount that the server set', goods([{ id: 'a', salesPrice: 59 }]), { paymentPrice: '50.5' }, 50.5],
  ['nothing', goods([{ id: 'a', salesPrice: 59, payAmount: 0 }]), {}, 0],
])('%s is paid', (_, asked, order, amount) => {
  const { skus, paymentPrice } = orderOf(asked)
  expect(skus).toHaveLength(asked.skus!.length)
  if (order.paymentPrice === undefined) expect(paymentPrice).toBe(amount)
  expect(payRequestOf({ orderNo: 'N1', ...order }, asked)).toMatchObject({ amount, outTradeNo: 'N1' })
})
