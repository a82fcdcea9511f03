/*
 * Defines the prizes of wheels and of boxes sold by the draw. Each box borrows its ids and
 * pictures from the goods item that refers to it, so `goods` must be ready when this module loads.
 * A box's `draws` point at prizes by place, which makes the order of its prizes part of the
 * outcome.
 */
import { picture } from '../pictures.ts'
import { goods } from './goods.ts'
import { id } from './ids.ts'

/** What can be won. `type` 1: things that are sent; 2 coupons, 3 points, which the winner has at once. */
export interface Prize {
  /**
   * For coupons and points the amount stands only in this text, as in 20 积分.
   */
  name: string
  type: 1 | 2 | 3
  imgUrl?: string
}

const thing = (name: string, drawing: string, tone: string): Prize => ({
  name,
  type: 1,
  imgUrl: picture(drawing, tone, { w: 240, h: 240 }),
})
const coupon = (name: string): Prize => ({ name, type: 2 })
const points = (name: string): Prize => ({ name, type: 3 })
/**
 * One shared object of the points type, standing at each losing place of a wheel. `type` 3 alone
 * therefore doesn't prove a win; compare with this object first.
 */
export const nothing = points('谢谢参与')

export interface Wheel {
  id: string
  isOver: boolean
  /** Points for one draw; 0 where they buy none. */
  price: number
  rule: string
  prizes: Prize[]
}

export const wheels: Wheel[] = [
  {
    id: id('other', 8301),
    isOver: false,
    price: 100,
    rule: [
      '1. 每位街坊有三次免费抽奖机会，用完可以用积分兑换。',
      '2. 实物奖品请在「我的奖品」里填写收货地址，我们包邮寄出。',
      '3. 优惠券和积分即时到账。',
      '4. 活动到月底结束，没用完的次数不再保留。',
    ].join('\n'),
    prizes: [
      thing('马克杯', 'mug', 'clay'),
      nothing,
      thing('帆布袋', 'bag', 'sage'),
      points('20 积分'),
      thing('香薰蜡烛', 'candle', 'cream'),
      nothing,
      thing('龙井一罐', 'tea', 'moss'),
      coupon('5 元券'),
    ],
  },
  { id: id('other', 8302), isOver: true, price: 0, rule: '', prizes: [nothing] },
]

/** A blind box, or a raffle at one yuan. */
export interface Box {
  kind: 'blind' | 'raffle'
  /**
   * The goods item's `boxId` or `rafflePurchaseId`, while `spuId` is the item's own id.
   */
  id: string
  spuId: string
  title: string
  picUrls: string[]
  rule: string
  /** Yuan for so many draws. */
  options: { amount: number; originalPrice: number; count: number }[]
  /** The first is the main prize. */
  prizes: Prize[]
  /** What each draw in turn wins, by its place among the prizes; -1 for nothing. */
  draws: number[]
}

/**
 * Keys are tones for the drawing, and their order fixes the places: the hidden bear is put before
 * them at 0, so `honey` is 1 and `sand` 8.
 */
const bears = {
  honey: '蜜糖熊',
  mist: '晨雾熊',
  sage: '苔苔熊',
  clay: '陶陶熊',
  cream: '奶油熊',
  blush: '腮红熊',
  ink: '石墨熊',
  sand: '沙丘熊',
}

/**
 * The first item with a `boxId`; if there were none, reading its fields below would throw while
 * loading.
 */
const boxedGoods = goods.find(({ boxId }) => boxId)!
const raffledGoods = goods.find(({ rafflePurchaseId }) => rafflePurchaseId)!

/**
 * The blind box starts with 3, 1, 6, so 苔苔熊, 蜜糖熊 and 腮红熊 come first, and the hidden bear at the
 * seventh draw. In the raffle the first draw wins nothing and the fifth the lamp.
 */
export const boxes: Box[] = [
  {
    kind: 'blind',
    id: boxedGoods.boxId!,
    spuId: boxedGoods.id,
    title: '小满盲盒，拆开才知道是哪一只',
    picUrls: boxedGoods.picUrls,
    rule: [
      '1. 一盒一只，八款常规与一款隐藏，隐藏款的几率是 1/72。',
      '2. 付款后立即开盒，开出的小熊可以在「中奖记录」里申请寄出。',
      '3. 盲盒一经开启，非质量问题不退不换。',
      '4. 未满 18 岁请在家长陪同下购买。',
    ].join('\n'),
    options: [
      { amount: 39, originalPrice: 49, count: 1 },
      { amount: 185, originalPrice: 245, count: 5 },
    ],
    prizes: [
      thing('隐藏款 星夜熊', 'bear', 'lilac'),
      ...Object.entries(bears).map(([tone, name]) => thing(name, 'bear', tone)),
    ],
    draws: [3, 1, 6, 2, 8, 5, 0, 4, 7],
  },
  {
    kind: 'raffle',
    id: raffledGoods.rafflePurchaseId!,
    spuId: raffledGoods.id,
    title: raffledGoods.name,
    picUrls: raffledGoods.picUrls,
    rule: ['1. 一元一份，每份抽一次。', '2. 抽中的台灯包邮寄出，优惠券和积分即时到账。'].join('\n'),
    options: [
      { amount: 1, originalPrice: 299, count: 1 },
      { amount: 4.5, originalPrice: 299, count: 5 },
    ],
    prizes: [
      thing('复古台灯', 'lamp', 'clay'),
      thing('木棉徽章', 'gift', 'honey'),
      coupon('10 元券'),
      points('50 积分'),
      points('5 积分'),
    ],
    draws: [-1, 3, -1, 2, 0, -1, 4, 1],
  },
]
