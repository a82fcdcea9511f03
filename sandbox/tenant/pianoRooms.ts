import { picture } from '../pictures.ts'
import { id } from './ids.ts'
import { shops } from './shops.ts'

/** Where pianos stand: rooms of the tenant's shops. One of them waits for its piano. */
const places = [
  [0, '木棉里·二楼琴房', 'clay', 2, 30],
  [1, '半日闲·听茶琴室', 'moss', 1, 26],
  [4, '山野花房·阳光琴房', 'lilac', 1, 48],
  [3, '小满家·启蒙琴房', 'mist', 1, 18],
  [5, '麦垄食集·屋顶琴房', 'honey', 0, 28],
] as const

export const points = places.map(([shop, name, tone, pianos, price], at) => {
  const { id: shopId, address, city, area, latitude, longitude } = shops[shop]!
  return {
    id: id('other', 6000 + at),
    shopId,
    name,
    address: `${city}${area}${address}`,
    latitude,
    longitude,
    pictures: ['home', 'close'].map((view) => picture('piano', tone, { view })),
    opens: '08:00',
    closes: '23:00',
    /** Yuan for a lesson of 45 minutes. */
    price,
    devices: Array.from({ length: pianos }, (_, place) => ({
      id: `PIANO-${6000 + at}-${place + 1}`,
      appointId: id('clerk', 6000 + at * 10 + place),
    })),
  }
})
export type Point = (typeof points)[number]
export type Device = Point['devices'][number]

const people = [
  ['周弦', '金牌陪练 · 钢琴八级辅导', 80, '考级曲目、识谱与节奏', '音乐学院钢琴系毕业，陪练六年', 238, 1046],
  [
    '何以安',
    '银牌陪练 · 儿童启蒙',
    60,
    '四到八岁启蒙、手型纠正',
    '学前教育与钢琴双专业，耐心是第一位',
    174,
    690,
  ],
  ['罗子谦', '明星陪练 · 爵士与流行', 120, '即兴伴奏、流行改编', '乐队键盘手，周末在沙面演出', 96, 311],
  [
    '沈月',
    '蓝V陪练 · 成人零基础',
    50,
    '成人零基础、睡前一首曲',
    '自己二十六岁才开始学琴，懂得难在哪里',
    121,
    402,
  ],
] as const

/** Who practises with the one who rents the room. */
export const partners = people.map(([name, title, price, course, experience, served, lessons], at) => ({
  appointId: id('clerk', 6500 + at),
  /** By which an order names their price. */
  templateId: id('other', 6500 + at),
  name,
  avatar: picture('avatar', name, { w: 480, h: 480 }),
  title,
  price,
  course,
  experience,
  served,
  lessons,
  /** Just now, as the list tells. */
  isBusy: at === 2,
  pointIds: points.filter((_, place) => (place + at) % 4).map((point) => point.id),
}))
export type Partner = (typeof partners)[number]
