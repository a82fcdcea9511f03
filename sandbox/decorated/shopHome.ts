/*
 * Generates a home page for each shop that has goods, instead of writing each by hand. A shop's
 * goods are ranked by sales, and that ranking feeds the carousel, the grid and the further row.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import {
  carousel,
  feed,
  gap,
  goodsGrid,
  goodsLink,
  goodsRow,
  heading,
  pageLook,
  searchBar,
  seckillStrip,
  slide,
} from '../tenant/design.ts'
import { goodsOfShop } from '../tenant/goods.ts'
import { allShops } from '../tenant/shops.ts'

/** Shops that have laid out nothing, except where their page is everybody's home. */
const isPlain = (name: string) => /赤岗|沙面/.test(name)
/**
 * Shops without goods get no page, as a length of 0 counts as false.
 */
const selling = allShops.filter(({ id }) => goodsOfShop(id).length)

/** Each shop's own home: its best things first. */
const pages = selling.map((shop): DecoratedPage => {
  // toSorted returns a new array, so the list from goodsOfShop keeps its order.
  const own = goodsOfShop(shop.id).toSorted((a, b) => b.saleNum - a.saleNum)
  // Keeps the sales order. The grid takes the first four names and the row takes the fifth to the
  // tenth, but only from seven goods up: seven give a row of three, six give no row.
  const names = own.map(({ name }) => name)
  // Both are needed for the carousel, so a selling shop must have at least two goods.
  const [first, second] = own
  // Turns a picture path into the name that slide expects: 'picture/mug/clay.svg' becomes
  // 'mug.clay'. slice(1) drops the full match and keeps the two groups. The first picture must
  // have this form, or the import throws.
  const drawing = ({ picUrls }: (typeof own)[number]) =>
    /picture\/(\w+)\/(\w+)\.svg/.exec(picUrls[0]!)!.slice(1).join('.')
  // Spreading false adds nothing, so other shops have no profile key at all.
  return {
    pageType: 'DIY_SHOP_INDEX',
    shopId: shop.id,
    ...(isPlain(shop.name) && { profile: 'shop' }),
    page: {
      global: pageLook(shop.name, { title: '', openBottomNav: true }),
      value: [
        searchBar(`搜一搜${shop.name}`),
        carousel([
          slide(
            drawing(first!),
            first!.name.split(' ')[0]!,
            '店里卖得最好',
            '去看看',
            goodsLink(first!.id),
            '#f4e7dd',
          ),
          slide(
            drawing(second!),
            second!.name.split(' ')[0]!,
            '回头客的选择',
            '去看看',
            goodsLink(second!.id),
            '#ecf0e5',
          ),
        ]),
        {
          controller: 'Notice',
          sources: 'default',
          leftImage: picture('icon', 'shop', { w: 48, h: 48, color: 'a5673f' }),
          backgroundColor: '#ffffff',
          textColor: '#7d746b',
          fontSize: 13,
          marginTop: 8,
          marginHorizontal: 12,
          paddingLeft: 12,
          borderRadius: 10,
          list: [
            { title: `营业时间 ${shop.openTime}，可到店自提`, link: {} },
            { title: `${shop.area}${shop.address}`, link: {} },
          ],
        },
        gap,
        seckillStrip,
        heading('店主推荐', '先从这几样开始'),
        goodsGrid(...names.slice(0, 4)),
        ...(names.length > 6 ? [heading('也看看这些', ''), goodsRow(...names.slice(4, 10))] : []),
        { ...feed, sources: '', cateList: [] },
      ],
    },
  }
})
export default pages
