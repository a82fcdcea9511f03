import { picture } from '../pictures.ts'
import { id } from './ids.ts'

const guangzhou = { province: '广东省', city: '广州市' }

export const shops = [
  {
    name: '木棉里·东山口店',
    sign: '木棉里',
    tone: 'clay',
    area: '越秀区',
    address: '庙前西街 38 号红砖楼一层',
    latitude: 23.12436,
    longitude: 113.29528,
    phone: '020-37651208',
    openTime: '10:00-21:30',
    score: 4.9,
    collectCount: 2683,
    detail:
      '红砖楼里的生活杂货铺。一楼是器皿与布艺，二楼有一间小小的样板房，欢迎坐下来喝杯茶，慢慢挑。支持到店自提与同城当日送达。',
  },
  {
    name: '半日闲茶舍',
    sign: '半日闲茶舍',
    tone: 'moss',
    area: '荔湾区',
    address: '恩宁路 99 号骑楼 2 号铺',
    latitude: 23.11628,
    longitude: 113.23852,
    phone: '020-81393326',
    openTime: '09:30-22:00',
    score: 4.8,
    collectCount: 1542,
    detail:
      '骑楼下的老茶铺，单丛、岩茶与陈皮都可以先试饮再买。每周六下午两点有免费的工夫茶课，提前一天留位即可。',
  },
  {
    name: '素白护肤·体育东店',
    sign: '素白护肤',
    tone: 'sage',
    area: '天河区',
    address: '体育东路 116 号二层 207',
    latitude: 23.13418,
    longitude: 113.32962,
    phone: '020-38870519',
    openTime: '10:00-22:00',
    score: 4.8,
    collectCount: 1917,
    detail:
      '为南方湿热气候调配的清润护肤。店内提供免费肤质检测，护肤顾问会按季节帮你精简步骤，而不是越买越多。',
  },
  {
    name: '小满家母婴·江南西店',
    sign: '小满家母婴',
    tone: 'mist',
    area: '海珠区',
    address: '江南西路 52 号首层',
    latitude: 23.09584,
    longitude: 113.27463,
    phone: '020-84412677',
    openTime: '09:00-21:00',
    score: 4.9,
    collectCount: 1208,
    detail: '0 至 6 岁的喂养、衣物与玩具。所有玩具都有体验样品，店里设有哺乳室和换洗台，推车可直接进店。',
  },
  {
    name: '山野花房',
    sign: '山野花房',
    tone: 'lilac',
    area: '越秀区',
    address: '建设六马路 21 号',
    latitude: 23.13867,
    longitude: 113.28474,
    phone: '020-83806142',
    openTime: '08:30-20:30',
    score: 4.7,
    collectCount: 876,
    detail:
      '清晨五点从芳村花地进货，十点前整理上架。花束当天现扎，市区两小时送达；绿植附养护卡，三十天内养坏包换一次。',
  },
  {
    name: '麦垄食集·猎德店',
    sign: '麦垄食集',
    tone: 'honey',
    area: '天河区',
    address: '猎德大道 31 号之三',
    latitude: 23.11895,
    longitude: 113.33374,
    phone: '020-38019456',
    openTime: '07:30-21:00',
    score: 4.8,
    collectCount: 2034,
    detail: '早上七点半第一炉面包出炉，午后供应点心与果汁。配料表写在价签上，不用起酥油和预拌粉。',
  },
].map(({ sign, tone, area, ...shop }, at) => ({
  id: id('shop', at + 1),
  ...shop,
  ...guangzhou,
  area,
  imgUrl: picture('front', tone, { text: sign }),
  checkAccountPhone: shop.phone,
  showPhone: '1',
  type: 2,
  shopIndustry: '1',
  shopCategoryCode: '',
  enable: '1',
  shopCode: `MML${at + 1}0${at + 1}`,
  generalShopIds: [] as string[],
  scope: 5,
  tone,
}))

export type Shop = (typeof shops)[number]

export const shopById = (id: string) => shops.find((shop) => shop.id === id)

/** km between two positions. */
export function kilometres(
  a: { latitude: number; longitude: number },
  b: { latitude: number; longitude: number },
) {
  const rad = Math.PI / 180
  const h =
    Math.sin(((b.latitude - a.latitude) * rad) / 2) ** 2 +
    Math.cos(a.latitude * rad) *
      Math.cos(b.latitude * rad) *
      Math.sin(((b.longitude - a.longitude) * rad) / 2) ** 2
  return Number((2 * 6378.137 * Math.asin(Math.sqrt(h))).toFixed(2))
}
