import { picture } from '../pictures.ts'
import { coupons } from './coupons.ts'
import type { Spu } from './goods.ts'
import { id } from './ids.ts'

const gift = (name: string, num: number) => ({ ...coupons.find((one) => one.name === name)!, num })

/** `VipGrade`s. `giveType` 1 is given at the opening, 2 every month; `type` 1 coupons, 2 points, 5 at the shops. */
export const grades = [
  {
    id: id('other', 701),
    name: '尝鲜卡',
    /** Days. */
    period: 7,
    activeId: '',
    upgradeConfig: [{ name: '一周尝鲜', price: 6.9, period: 1 }],
    frontRis: [{ giveType: 1, type: 2, point: { num: 50 } }],
  },
  {
    id: id('other', 702),
    name: '木棉会员',
    period: 30,
    activeId: id('activity', 61),
    upgradeConfig: [
      { name: '月卡', price: 19.9, period: 1 },
      { name: '季卡', price: 49, period: 3 },
      { name: '年卡', price: 168, period: 12 },
    ],
    frontRis: [
      { giveType: 2, type: 1, coupons: [gift('新街坊见面礼', 2), gift('春茶尝鲜券', 1)] },
      { giveType: 2, type: 2, point: { num: 100 } },
      { giveType: 1, type: 1, coupons: [gift('全场满减券', 1), gift('手气红包券', 1)] },
      { giveType: 1, type: 2, point: { num: 200 } },
      { type: 5, giveType: 1, name: '生日花束', icon: picture('bouquet', 'blush') },
      { type: 5, giveType: 2, name: '门店茶歇', icon: picture('gaiwan', 'mist') },
    ],
  },
  {
    id: id('other', 703),
    name: '木棉金卡',
    period: 30,
    activeId: id('activity', 62),
    upgradeConfig: [
      { name: '季卡', price: 99, period: 3 },
      { name: '年卡', price: 328, period: 12 },
    ],
    frontRis: [
      {
        giveType: 2,
        type: 1,
        coupons: [gift('全场满减券', 2), gift('新街坊见面礼', 4), gift('手气红包券', 1)],
      },
      { giveType: 2, type: 2, point: { num: 300 } },
      { giveType: 1, type: 1, coupons: [gift('家居焕新券', 1), gift('宝宝成长券', 1)] },
      { giveType: 1, type: 2, point: { num: 600 } },
      { type: 5, giveType: 1, name: '生日花束', icon: picture('bouquet', 'honey') },
      { type: 5, giveType: 2, name: '门店茶歇', icon: picture('gaiwan', 'mist') },
      { type: 5, giveType: 2, name: '上门插花', icon: picture('vase', 'blush') },
      { type: 5, giveType: 2, name: '免费刻字', icon: picture('mug', 'sand') },
    ],
  },
]

export type Grade = (typeof grades)[number]

/** The gold card has a price of its own for whatever any member has one for, the other for what costs less than this. */
const upTo = 150

export const discounts = ({ activeId, name }: Grade, { offer, priceDown }: Spu) =>
  offer?.kind === 'member' && Boolean(activeId) && (name === '木棉金卡' || priceDown < upTo)

/** The activity under which a member has a price of their own for the goods. */
export function memberActivity(levelId: string | null | undefined, spu: Spu): string | undefined {
  const grade = grades.find(({ id }) => id === levelId)
  return grade && discounts(grade, spu) ? grade.activeId : undefined
}

export const isForMembers = (activityId: string) =>
  grades.some(({ activeId }) => activeId && activeId === activityId)
