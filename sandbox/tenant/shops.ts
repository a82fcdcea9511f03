/*
 * Holds the shops of the tenant and answers which shop an id means, whose goods it sells and how
 * far away it is. Six seeds become full records; branches, gallery, clinics and studios are copies
 * of one of them with some fields replaced. From these come two lists, one for searches and a
 * wider one for lookups by id. A separate map leads branches and studios back to the shop whose
 * goods they sell, since a copy has an id of its own.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'

/**
 * Spread into each seed's record, and from there copied into every branch.
 */
const guangzhou = { province: '广东省', city: '广州市' }

/**
 * The order matters: ids count from 1, shop codes run MML101, MML202 and so on, and other code
 * picks shops by index, as `branchPlaces` and the piano rooms do. Add a new one at the end. `sign`
 * serves only as the text on the picture, while `tone` stays in the record.
 */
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

/**
 * Inferred from the mapping above, so a field added there is at once part of each copy too. This
 * is why `generalShopIds` is cast to `string[]`: the clinics put an id into it.
 */
export type Shop = (typeof shops)[number]

/** A further place of one of the shops: it sells what that one does, with what is different named. */
const branch = (of: number, name: string, place: Partial<Shop>, at: number): Shop => ({
  ...shops[of]!,
  id: id('shop', 20 + at),
  name,
  shopCode: `MMB${String(at).padStart(3, '0')}`,
  collectCount: 60 + at * 37,
  ...place,
})

/**
 * The first column is an index into `shops`. `as const` keeps each row a tuple, without which its
 * numbers and strings would blur into one type. `shelves` reads this column again.
 */
const branchPlaces = [
  [0, '木棉里·北京路店', '越秀区', '北京路 238 号二层', 23.12497, 113.27042],
  [0, '木棉里·天河城店', '天河区', '天河路 208 号 B1 层', 23.13234, 113.32279],
  [1, '半日闲茶舍·东湖店', '越秀区', '东湖路 22 号', 23.12092, 113.2938],
  [1, '半日闲茶舍·沙面店', '荔湾区', '沙面大街 56 号', 23.10836, 113.24417],
  [2, '素白护肤·花城汇店', '天河区', '珠江东路 6 号负一层', 23.11892, 113.32547],
  [3, '小满家母婴·万达店', '白云区', '云城西路 890 号三层', 23.17318, 113.26568],
  [4, '山野花房·芳村仓', '荔湾区', '花地大道中 8 号', 23.09121, 113.23361],
  [5, '麦垄食集·淘金店', '越秀区', '淘金东路 31 号', 23.14204, 113.28817],
  [5, '麦垄食集·赤岗店', '海珠区', '阅江西路 222 号', 23.10653, 113.32446],
] as const
/**
 * Counting from 1 makes the first branch shop 21 with the code MMB001 and 60 + 37 = 97 for
 * `collectCount`. The gallery starts at 40, so further branches have to stay below that number.
 * Tone and picture remain those of the shop copied.
 */
const branches = branchPlaces.map(([of, name, area, address, latitude, longitude], at) =>
  branch(of, name, { area, address, latitude, longitude }, at + 1),
)

/** Shops that only present themselves: a gallery of another industry. */
const gallery = branch(
  0,
  '红砖厂手作展厅',
  {
    area: '天河区',
    address: '员村四横路 128 号',
    latitude: 23.11453,
    longitude: 113.36312,
    shopIndustry: '11',
    imgUrl: picture('front', 'lilac', { text: '手作展厅' }),
    detail: '每季一展，展出广州本地手艺人的陶、木、布与纸。免费入场，周一闭馆。',
  },
  40,
)

/** A shop that has just opened and sells nothing yet. */
const opening = branch(
  2,
  '素白护肤·江南西店',
  {
    area: '海珠区',
    address: '江南西路 18 号',
    latitude: 23.0968,
    longitude: 113.27211,
    openTime: '',
    phone: '',
    checkAccountPhone: '',
    score: 0,
    collectCount: 0,
  },
  41,
)

/** Where the neighbours get well: micro shops under the first shop. */
const clinics = (
  [
    ['和安中医馆', '中医馆', 'moss', '越秀区', '文明路 172 号', 23.1218, 113.27563, '2'],
    ['康宁大药房·小北店', '康宁药房', 'sage', '越秀区', '小北路 183 号', 23.13655, 113.27204, '2'],
    ['微笑口腔', '微笑口腔', 'mist', '天河区', '体育西路 57 号三层', 23.13307, 113.32021, '2'],
    ['街坊理疗工作室', '街坊理疗', 'honey', '荔湾区', '宝华路 133 号', 23.11963, 113.24292, '3'],
  ] as const
).map(([name, sign, tone, area, address, latitude, longitude, shopCategoryCode], at) =>
  branch(
    0,
    name,
    {
      area,
      address,
      latitude,
      longitude,
      shopCategoryCode,
      imgUrl: picture('front', tone, { text: sign }),
      type: 4,
      generalShopIds: [shops[0]!.id],
      detail: '街坊们常来的地方。到店请先在店里登记，也可以提前打电话预约时间。',
    },
    at + 60,
  ),
)

/** People of the salon who serve under their own names: each is a shop, which no search finds. */
export const studios = ['林美仪', '黄嘉敏', '区志华'].map((name, at) =>
  branch(
    2,
    name,
    { type: 6, imgUrl: picture('avatar', name, { w: 750, h: 750 }), score: [5, 4, 4.5][at]! },
    at + 50,
  ),
)

/** Everything that the searches for shops find. */
export const allShops: Shop[] = [...shops, ...branches, gallery, opening, ...clinics]

/**
 * The studios are added here only, so they can be opened by id although `allShops` lacks them.
 */
const known = [...allShops, ...studios]
/**
 * Gives `undefined` for an unknown id.
 */
export const shopById = (id: string) => known.find((shop) => shop.id === id)

/**
 * Pairs `branches` with `branchPlaces` by position, so both must keep the same order: 木棉里·北京路店
 * leads to the first shop. The gallery, the new shop and the clinics are copies as well but have
 * no entry, so `shelvesOf` gives back their own id instead of that of the shop they were copied
 * from.
 */
const shelves = new Map([
  ...branches.map(({ id }, at) => [id, shops[branchPlaces[at]![0]]!.id] as const),
  ...studios.map(({ id }) => [id, shops[2]!.id] as const),
])

/** Whose goods a shop sells: a branch has those of the shop that it belongs to. */
export const shelvesOf = (shopId: string) => shelves.get(shopId) ?? shopId

/** Whether a list that may be one shop's has what stands on the shelves of `ownerId`. */
export const isShelfOf = (ownerId: string, shopId: string | undefined) =>
  !shopId || shopId === '-1' || shelvesOf(shopId) === ownerId

/** km between two positions. */
export function kilometres(
  a: { latitude: number; longitude: number },
  b: { latitude: number; longitude: number },
) {
  // Positions come in degrees, while `Math.sin` and `Math.cos` take radians.
  const rad = Math.PI / 180
  // The haversine formula: 0 for the same position, 1 for opposite points of the globe. The
  // cosines shrink a step in longitude the further it lies from the equator.
  const h =
    Math.sin(((b.latitude - a.latitude) * rad) / 2) ** 2 +
    Math.cos(a.latitude * rad) *
      Math.cos(b.latitude * rad) *
      Math.sin(((b.longitude - a.longitude) * rad) / 2) ** 2
  // `toFixed` returns a string, hence `Number`. One degree of latitude gives 111.32, and anything
  // nearer than about 5 m comes out as 0.
  return Number((2 * 6378.137 * Math.asin(Math.sqrt(h))).toFixed(2))
}
