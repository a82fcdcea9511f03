/*
 * Builds the cards that each shop sells, from one set of terms repeated for every shop. The terms
 * name their gifts by coupon name and their services by position; the final mapping fills in what
 * they leave out and gathers coupons, points and services into `ris`. A card's id is computed from
 * the places of shop and card, and the lookup by place relies on the same sum.
 */
import { picture } from '../pictures.ts'
import { coupons } from './coupons.ts'
import { goods, goodsOfShop } from './goods.ts'
import { id } from './ids.ts'
import { grades } from './memberships.ts'
import { shops, type Shop } from './shops.ts'

/**
 * The name must match a coupon's exactly. Spreading `undefined` adds nothing, so with an unknown
 * name only `num` would be left.
 */
const gift = (name: string, num: number) => ({ ...coupons.find((one) => one.name === name)!, num })

/**
 * Also the reserve for shops with too few of their own. The terms ask for positions 0 and 1, so at
 * least two must exist.
 */
const services = goods.filter(({ goodsType }) => goodsType === 2)

/** A service of the shop's, or of a neighbour's if it has none. `num` -1: as often as one likes. */
function service(shop: Shop, at: number, num: number) {
  // `includes` compares by identity, so this counts on `goodsOfShop` handing out the very objects
  // of `goods`.
  const own = goodsOfShop(shop.id).filter((spu) => services.includes(spu))
  // The reserve is read at the same position: a shop with one service gets its own for 0 and the
  // second of the whole list for 1.
  const spu = own[at] ?? services[at]!
  return {
    rightId: spu.id,
    rightName: spu.name,
    picture: spu.picUrls[0]!,
    priceDown: spu.priceDown,
    num,
    isReserve: spu.serviceExp?.isReserve ?? 0,
  }
}
export type GivenService = ReturnType<typeof service>

interface Terms {
  name: string
  /** 1 holds a balance, 2 is for a time, 3 is used up by count. */
  cardType: 1 | 2 | 3
  tone: string
  /**
   * Not the same as `balance`: the small card has 99.5 here and 100 there.
   */
  amount: number
  balance?: number
  giveAmount?: number
  /**
   * Left out, the card has `effectiveType` 1, a null `effectiveValue` and an empty `endTime`; 30
   * gives type 2 and the value 30.
   */
  days?: number
  activeId?: string
  descrition?: string
  coupons?: ReturnType<typeof gift>[]
  points?: number
  services?: GivenService[]
}

/**
 * The position goes into the id: the third card of the second shop has 1000 + 10 + 2 = 1012. There
 * is room for ten; an eleventh would take the id of the next shop's first.
 */
const termsOf = (shop: Shop, sign: string): Terms[] => [
  {
    name: `${sign}储值卡`,
    cardType: 1,
    tone: 'clay',
    amount: 500,
    balance: 500,
    giveAmount: 50,
    days: 365,
    activeId: grades[1]!.activeId,
    descrition:
      '1. 卡内余额可在本店和线上商城付款，不找零、不兑现。\n2. 赠送余额与充值余额一同使用。\n3. 有效期内可随时充值。',
    coupons: [gift('全场满减券', 2), gift('早餐券', 1)],
    points: 200,
    services: [service(shop, 0, 1)],
  },
  { name: `${sign}小额卡`, cardType: 1, tone: 'honey', amount: 99.5, balance: 100 },
  {
    name: `${sign}月卡`,
    cardType: 2,
    tone: 'sage',
    amount: 199,
    days: 30,
    descrition: '开通后 30 天内有效，到期自动失效。到店请出示卡片。',
    points: 100,
    services: [service(shop, 0, -1), service(shop, 1, 4)],
  },
  {
    name: `${sign}季卡`,
    cardType: 2,
    tone: 'moss',
    amount: 499,
    days: 90,
    coupons: [gift('新街坊见面礼', 3)],
    services: [service(shop, 0, -1)],
  },
  {
    name: `${sign}五次卡`,
    cardType: 3,
    tone: 'blush',
    amount: 368,
    descrition: '每次到店使用一次，用完为止。未使用过的次数可以转赠给朋友。',
    services: [service(shop, 0, 5)],
  },
]

/** `RechargeCardRecord`s of every shop. */
export const rechargeCards = shops.flatMap((shop, place) =>
  termsOf(shop, shop.name.split('·')[0]!).map(
    ({ days, tone, coupons, points, services = [], balance = 0, giveAmount = 0, ...card }, at) => ({
      id: id('other', 1000 + place * 10 + at),
      icon: picture('gift', tone),
      ...card,
      balance,
      giveAmount,
      activeId: card.activeId ?? '',
      descrition: card.descrition ?? '',
      effectiveType: days ? 2 : 1,
      effectiveValue: days ?? null,
      endTime: days ? '2028-12-31' : '',
      shopId: shop.id,
      shopName: shop.name,
      salesCount: 37 + ((place * 53 + at * 29) % 160),
      ris: [
        ...(coupons ? [{ risId: `${at}-1`, risType: 1, coupons, rights: [] }] : []),
        ...(points ? [{ risId: `${at}-2`, risType: 2, coupons: [], rights: [{ num: points }] }] : []),
        ...(services.length ? [{ risId: `${at}-3`, risType: 3, coupons: [], rights: services }] : []),
      ],
      services,
    }),
  ),
)
export type SoldCard = (typeof rechargeCards)[number]
/** By the place of its shop and its own there. */
export const cardOfShop = (shop: number, at: number) => soldCard(id('other', 1000 + shop * 10 + at))!
/**
 * `undefined` or an unknown id finds nothing and gives `undefined`.
 */
export const soldCard = (cardId: string | undefined) => rechargeCards.find((one) => one.id === cardId)
