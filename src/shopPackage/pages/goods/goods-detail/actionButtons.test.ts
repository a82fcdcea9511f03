/*
 * Pins down which buttons the goods page offers, and in what order, for each way of selling. A row
 * changes a few facts of an ordinary sale and names the expected actions in a short notation that
 * the test body unpacks, so a change to the order of the rules in actionButtons shows up as a
 * different list.
 */
import { expect, test } from 'vitest'
import { actionButtons, type GoodsSale } from './actionButtons'

/**
 * Lets every special rule pass by, which gives the cart and buy buttons; rows override single
 * fields of it.
 */
const ordinary: GoodsSale = {
  contactAgent: false,
  isCollect: false,
  isShowCart: 0,
  priceTitle_type: -1,
  packageId: '',
  Micro: false,
  goodsSpu: { goodsType: 1 },
}
/**
 * Replaces goodsSpu as a whole, so rows such as the blind box have no goodsType. Number(undefined)
 * is NaN, which matches neither 2 nor 3, and the cart stays on offer.
 */
const goods = (goodsSpu: GoodsSale['goodsSpu'], more: Partial<GoodsSale> = {}) => ({ goodsSpu, ...more })
/**
 * The fields in more are spread last, so passing service turns the goodsType of 1 into '2' and
 * takes the cart button away.
 */
const seckill = (state: number, more: GoodsSale['goodsSpu'] = {}) => ({
  goodsType: 1,
  marketBaseRule: { id: '1', type: '2', state, beginTime: '', endTime: '' },
  ...more,
})
const service = { goodsType: '2' }

// Actions are separated by spaces, from left to right. A part after a colon is the message key
// without its namespace, given where the action alone would not tell two cases apart.
test.each<[string, Partial<GoodsSale>, string]>([
  ['not loaded yet', { isShowCart: 2 }, ''],
  ['ordinary goods', {}, 'cart buy'],
  ['services and cards', goods(service), 'buy'],
  ['bookable services', goods(service, { isShowCart: 1 }), 'buy:Confirmappointment'],
  ['at a pick-up point', { Micro: true }, 'buy'],
  ['goods that make an agent', goods({ agentUpgrade: 1 }), 'buy'],
  ['a periodic purchase', { packageId: '7' }, 'buy'],
  ['a blind box', goods({ boxId: '1' }), 'cart gotoBlindShop'],
  ['a raffle', goods({ rafflePurchaseId: '1', goodsType: 3 }), 'gotoRaffleShop'],
  ['a blind box that is raffled', goods({ boxId: '1', rafflePurchaseId: '1' }), 'cart'],
  ['a group buy', { priceTitle_type: 2 }, 'tobuy toGroupon'],
  ['a group buy of goods with a form', { priceTitle_type: 2, isCollect: true }, 'tobuy toGroupon'],
  ['a seckill to come', goods(seckill(1)), 'toSubscribe'],
  ['with a reminder', goods(seckill(1, { marketRemind: true })), 'diSubscribe:cancelNotifierPortable'],
  ['a running seckill', goods(seckill(2)), 'cart buy:InstantKill'],
  ['at a pick-up point, in a seckill', goods(seckill(2), { Micro: true }), 'buy:InstantKill'],
  ['of a service', goods(seckill(2, service)), 'buy:InstantKill'],
  ['of a bookable service', goods(seckill(2, service), { isShowCart: 1 }), 'buy:Confirmappointment'],
  ['a seckill that is over', goods(seckill(3)), 'diSubscribe:ActivityEnded'],
  ['goods with a form, in a seckill', goods(seckill(2), { isCollect: true }), 'buy:buyNow'],
  ['a bookable service with a form', { isCollect: true, isShowCart: 1 }, 'buy:Confirmappointment'],
  ['a tenant that sells through agents', { contactAgent: true, isShowCart: 2 }, 'callAgentPhone'],
])('%s', (_, sale, expected) => {
  const buttons = actionButtons({ ...ordinary, ...sale })
  // Splitting an empty string yields one empty entry; the filter drops it, so '' means no buttons.
  const told = expected.split(' ').filter(Boolean)
  // The text is compared just where the row names one. A surplus button still fails, because the
  // list gets longer than told.
  expect(
    buttons.map(({ does, text }, at) => (told[at]?.includes(':') ? `${does}:${text.split('.')[1]}` : does)),
  ).toEqual(told)
})
