/*
 * Puts together the start of the takeaway home: a poster that opens the first food shop, and a row
 * of four shortcuts. The first shop is read while the module loads, so an empty `foodShops` would
 * make the import throw.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { iconRow, link, pageLook, poster } from '../tenant/design.ts'
import { foodShops } from '../tenant/food.ts'

/**
 * An empty `majorId` makes the `&&` yield '', so nothing is appended; '5' would add `&majorId=5`.
 * The title is encoded because it is Chinese text inside a query.
 */
const list = (title: string, majorId = '') =>
  `categoryShopList/index?title=${encodeURIComponent(title)}${majorId && `&majorId=${majorId}`}`
/**
 * The search word need not be the caption: 汤粉面 searches for 面.
 */
const dish = (name: string) => `searchResult/index?name=${encodeURIComponent(name)}`

/** What the takeaway home begins with. */
const page: DecoratedPage = {
  pageType: 'DIY_TAKEAWAY_INDEX',
  page: {
    global: pageLook('木棉里外卖', { navStyle: 1 }),
    value: [
      poster(
        picture('banner', 'soup.clay', {
          w: 1125,
          h: 420,
          text: '街坊的味道|半小时到家',
          sub: '建设六马路上的老字号',
        }),
        link(`/shopPackage/pages/productDdetails/index?id=${foodShops[0]!.id}`, foodShops[0]!.name),
      ),
      iconRow(
        '/restaurantPackage/pages/',
        ['全部商家', 'shop', list('全部商家')],
        ['汤粉面', 'bowl', dish('面')],
        ['糖水', 'cup', dish('红豆沙')],
        ['烧腊', 'heart', dish('烧鹅')],
      ),
    ],
  },
}
export default page
