/*
 * Answers geocoding and distance queries from a fixed table of places, with no outside map. A
 * position is matched to its nearest row, an address to the row whose parts it contains, and that
 * row supplies the address fields. Answers are JSON with a `status`: 0 for success, 1 for
 * unreadable coordinates, 2 for an address that matches nothing. The table is shared between
 * requests and copied before sorting, because its order settles ties.
 */
import type { Calls } from '../index.ts'

interface Place {
  title: string
  province: string
  city: string
  district: string
  town: string
  street: string
  number: number
  adcode: string
  lat: number
  lng: number
}

const guangzhou = { province: '广东省', city: '广州市' }
const place = (
  area: { province: string; city: string },
  district: string,
  adcode: string,
  town: string,
  street: string,
  number: number,
  title: string,
  lat: number,
  lng: number,
): Place => ({ ...area, district, adcode, town, street, number, title, lat, lng })

/**
 * Must not be empty, since the lookups take the first sorted entry without a check. Among equal
 * scores or distances the earlier row wins.
 */
const places = [
  place(guangzhou, '越秀区', '440104', '六榕街道', '东风中路', 259, '中山纪念堂', 23.13533, 113.26483),
  place(guangzhou, '越秀区', '440104', '洪桥街道', '东风中路', 318, '嘉业大厦', 23.13429, 113.27118),
  place(guangzhou, '越秀区', '440104', '洪桥街道', '小北路', 183, '小北路便民超市', 23.13655, 113.27204),
  place(guangzhou, '越秀区', '440104', '广卫街道', '中山五路', 219, '五月花商业广场', 23.12855, 113.26718),
  place(guangzhou, '越秀区', '440104', '北京街道', '北京路', 238, '北京路步行街', 23.12497, 113.27042),
  place(guangzhou, '越秀区', '440104', '建设街道', '建设六马路', 33, '宜安广场', 23.13743, 113.28513),
  place(guangzhou, '荔湾区', '440103', '华林街道', '下九路', 99, '上下九步行街', 23.11565, 113.24824),
  place(guangzhou, '海珠区', '440105', '赤岗街道', '阅江西路', 222, '广州塔', 23.10653, 113.32446),
  place(guangzhou, '天河区', '440106', '天河南街道', '天河路', 208, '天河城', 23.13234, 113.32279),
  place(guangzhou, '天河区', '440106', '猎德街道', '珠江东路', 6, '花城汇', 23.11892, 113.32547),
  place(guangzhou, '白云区', '440111', '云城街道', '云城西路', 890, '白云万达广场', 23.17318, 113.26568),
  place(
    { province: '广东省', city: '深圳市' },
    '福田区',
    '440304',
    '福田街道',
    '福华三路',
    118,
    '皇庭广场',
    22.53358,
    114.0587,
  ),
  place(
    { province: '北京市', city: '北京市' },
    '通州区',
    '110112',
    '潞源街道',
    '运河东大街',
    57,
    '北京市人民政府',
    39.90423,
    116.72939,
  ),
  place(
    { province: '上海市', city: '上海市' },
    '黄浦区',
    '310101',
    '南京东路街道',
    '南京东路',
    299,
    '宏伊国际广场',
    31.23757,
    121.48206,
  ),
]

type Point = Pick<Place, 'lat' | 'lng'>

/**
 * Latitude comes first: "23.1,113.2" gives { lat: 23.1, lng: 113.2 }. A missing half or a word
 * isn't finite and gives undefined.
 */
const point = (text = ''): Point | undefined => {
  const [lat, lng] = text.split(',').map(Number)
  return text && Number.isFinite(lat) && Number.isFinite(lng) ? { lat: lat!, lng: lng! } : undefined
}

/** m, along the sphere. */
function distance(a: Point, b: Point) {
  const rad = Math.PI / 180
  // Haversine formula: `h` is the squared sine of half the angle between the points. One degree of
  // latitude comes to about 111,195 m.
  const h =
    Math.sin(((b.lat - a.lat) * rad) / 2) ** 2 +
    Math.cos(a.lat * rad) * Math.cos(b.lat * rad) * Math.sin(((b.lng - a.lng) * rad) / 2) ** 2
  return Math.round(2 * 6_371_000 * Math.asin(Math.sqrt(h)))
}

const near = (at: Point) =>
  places.map((place) => ({ place, away: distance(at, place) })).sort((a, b) => a.away - b.away)

/** The city that a position lies in. */
export const cityAt = (latitude: number, longitude: number) =>
  near({ lat: latitude, lng: longitude })[0]!.place.city

const street = ({ street, number }: Place) => `${street}${number}号`
const component = (place: Place) => ({
  nation: '中国',
  province: place.province,
  city: place.city,
  district: place.district,
  street: place.street,
  street_number: `${place.number}号`,
})
/**
 * Beijing and Shanghai are their own province, so the name is written once: 北京市通州区运河东大街57号.
 */
const whole = (place: Place) =>
  `${place.province === place.city ? '' : place.province}${place.city}${place.district}${street(place)}`

/**
 * Describes the nearest place but keeps the asked position as `location`. The city code is the
 * district's with its last two digits zeroed, 440104 to 440100. Places within 10 km come nearest
 * first, and the key `pois` is absent unless asked for.
 */
const addressOf = (at: Point, withPlaces: boolean) => {
  const around = near(at)
  const { place } = around[0]!
  const { province, city, district, adcode, town, title } = place
  return {
    location: at,
    address: whole(place),
    formatted_addresses: { recommend: `${district}${title}`, rough: `${district}${title}` },
    address_component: component(place),
    ad_info: { nation: '中国', province, city, district, adcode, city_code: `${adcode.slice(0, 4)}00` },
    address_reference: { town: { title: town } },
    ...(withPlaces && {
      pois: around
        .filter(({ away }) => away < 10_000)
        .map(({ place, away }) => ({
          id: `${place.adcode}${place.number}`,
          title: place.title,
          address: whole(place),
          location: { lat: place.lat, lng: place.lng },
          distance: away,
        })),
    }),
  }
}

/** The place whose parts the text names best. */
function find(text: string) {
  // Each part weighs more than all parts before it together: 1, 2, 4, 8, 16, 32. 广州市越秀区东风中路318号
  // gives 嘉业大厦 1 + 2 + 8 + 16 = 27, but 中山纪念堂 on the same street only 11.
  const score = ({ title, street, number, town, district, city }: Place) =>
    [city, district, town, street, `${street}${number}号`, title].reduce(
      (sum, part, weight) => sum + (text.includes(part) ? 2 ** weight : 0),
      0,
    )
  const best = [...places].sort((a, b) => score(b) - score(a))[0]!
  // A best score of 0 means that no part occurs in the text, so the first row must not pass for a
  // match.
  return score(best) ? best : undefined
}

const speeds: Record<string, number> = { walking: 1.2, bicycling: 4, driving: 8 }

const calls: Calls = (app) => {
  app.get('/map-service/geocoder', (c) => {
    const { location, address, region = '', get_poi } = c.req.query()
    // An address wins over a location when both are sent. The region goes in front so that a city
    // named only there still counts.
    if (address !== undefined) {
      const found = find(region + address)
      if (!found) return c.json({ status: 2, message: '没有找到该地址' })
      const { title, lat, lng, adcode } = found
      return c.json({
        status: 0,
        message: 'ok',
        result: { title, location: { lat, lng }, ad_info: { adcode }, address_component: component(found) },
      })
    }
    const at = point(location)
    if (!at) return c.json({ status: 1, message: '参数有误' })
    return c.json({ status: 0, message: 'ok', result: addressOf(at, get_poi === '1') })
  })

  app.get('/map-service/distance', (c) => {
    const from = point(c.req.query('from'))
    // An absent `to` becomes one empty end, which fails the next check, so `elements` is never
    // empty.
    const to = (c.req.query('to') ?? '').split(';').map(point)
    if (!from || to.some((end) => !end)) return c.json({ status: 1, message: '参数有误' })
    const mode = c.req.query('mode') ?? 'driving'
    // 1,000 m in a straight line becomes 1,350 m by road, and driving takes 1350 / 8, rounded to
    // 169.
    const elements = (to as Point[]).map((end) => {
      // Streets are a good third longer than the straight line.
      const length = Math.round(distance(from, end) * (mode === 'straight' ? 1 : 1.35))
      return { from, to: end, distance: length, duration: Math.round(length / (speeds[mode] ?? 8)) }
    })
    return c.json({ status: 0, message: 'ok', result: { elements } })
  })
}
export default calls
