import { picture } from '../pictures.ts'
import { goodsOfShop } from './goods.ts'
import { id } from './ids.ts'
import { shopById, shops, type Shop } from './shops.ts'

const salon = shops[2]!
/** The salon's other place. */
const branchId = id('shop', 25)

const people = [
  ['林美仪', salon.id, 4.9, ['补水护理', '敏感肌'], '做护理十一年，手很轻，话不多。'],
  ['黄嘉敏', salon.id, null, ['肩颈舒缓'], '先问你最近睡得好不好，再动手。'],
  ['陈晓彤', salon.id, 4.6, ['手部护理', '补水护理'], '喜欢植物，也喜欢把复杂的步骤变简单。'],
  ['区志华', branchId, 4.8, ['肩颈舒缓', '运动恢复'], '前省队队医助理，擅长久坐引起的酸痛。'],
] as const

/** Who performs the services that are booked. */
export const technicians = people.map(([name, shopId, score, skill, discription], at) => ({
  id: id('clerk', at + 1),
  appointId: id('clerk', 100 + at),
  /** Their name in the chat. */
  staffId: `technician-${at + 1}`,
  shopId: shopId as string,
  shopName: shopById(shopId)!.name,
  name,
  avatar: picture('avatar', name, { w: 240, h: 240 }),
  score,
  skill: [...skill] as string[],
  phone: `1382008660${at + 1}`,
  email: `staff${at + 1}@mumianli.example`,
  /** Spelled as the servers do. */
  discription,
}))
export type Technician = (typeof technicians)[number]

/** What is booked at a shop. */
export const servicesOf = ({ id: shopId }: Pick<Shop, 'id'>) =>
  goodsOfShop(shopId).filter(({ goodsType, serviceExp }) => goodsType === 2 && serviceExp?.isReserve)
