/*
 * Makes the plain objects that describe a designed page: its settings, links, pictures and
 * components such as carousels, icon rows and goods lists. The builders share the colours in
 * `look` and put addresses together through `link` and `picture`. Goods are chosen by name and
 * turned into ids when a builder runs, so a wrong name fails there. `gap`, `feed` and
 * `seckillStrip` are single objects rather than builders, so a change made to one on a page would
 * show wherever else it is used.
 */
import { picture } from '../pictures.ts'
import { categories, categoryPath } from './categories.ts'
import { goods } from './goods.ts'
import { id } from './ids.ts'

// What the tenant's designer uses on every page.

export const look = {
  page: '#faf6f0',
  card: '#ffffff',
  ink: '#2f2721',
  soft: '#675e56',
  faint: '#776d64',
  brand: '#a5673f',
  price: '#c04c34',
}

/** Settings of a whole page, with the look of its goods cards. */
export const pageLook = (title: string, more: Record<string, unknown> = {}) => ({
  title,
  topNavColor: look.page,
  textNavColor: look.ink,
  bgColor: look.page,
  shareTitle: `${title}｜木棉里生活`,
  shareLogo: picture('logo', 'clay', { w: 300, h: 300 }),
  popWindow: { imageUrl: '', count: -1, link: {} },
  openBottomNav: false,
  titleFontSize: 14,
  titleColor: look.ink,
  describeFontSize: 12,
  describeColor: look.faint,
  priceFontSize: 18,
  priceColor: look.price,
  ...more,
})

export const link = (wap_url: string, name = '') => ({ type: 1, name, wap_url })

/**
 * The name is encoded for the address but stays readable as the link's own name.
 */
export const microPage = (n: number, name: string) =>
  link(`/pages/microPage/microPage?id=${id('page', n)}&name=${encodeURIComponent(name)}`, name)

export const goodsLink = (goodsId: string) =>
  link(`/shopPackage/pages/goods/goods-detail/index?id=${goodsId}`, '商品详情')

/**
 * The depth of the category picks the parameter: a path of two entries gives `categorySecond` with
 * the second entry as its value. The path must have one to three entries, or there is no key for
 * it.
 */
export const categoryLink = (name: string) => {
  const path = categoryPath(name)
  const key = ['categoryFirst', 'categorySecond', 'categoryThird'][path.length - 1]
  return link(
    `/shopPackage/pages/goods/goods-list/index?${key}=${path.at(-1)}&title=${encodeURIComponent(name)}`,
    name,
  )
}

/**
 * The query goes in as it is, so the caller has to encode its values.
 */
export const listLink = (query: string, name = '') =>
  link(`/shopPackage/pages/goods/goods-list/index?${query}`, name)

/**
 * Colours are written without the "#" that those in `look` carry. The default `color` is the brand
 * colour and has to be changed along with it.
 */
export const icon = (name: string, ground = 'f6e9dc', color = 'a5673f') =>
  picture('icon', name, { w: 96, h: 96, color, ground })

/**
 * Smaller than `icon` and without a ground of its own.
 */
export const lineIcon = (name: string, color = '6d6259') => picture('icon', name, { w: 72, h: 72, color })

/**
 * The size asked of `picture` and the size told to the component are the same 1053 by 480; change
 * them together, or the picture no longer fits its stated shape.
 */
export const slide = (
  name: string,
  text: string,
  sub: string,
  button: string,
  to: object,
  swiperBg: string,
) => ({
  imageUrl: picture('banner', name, { w: 1053, h: 480, text, sub, button }),
  imgWidth: 1053,
  imgHeight: 480,
  fileType: 'image',
  swiperBg,
  link: to,
})

/**
 * Takes the results of `slide`. A height of 160 is a third of their 480, which makes them 351
 * wide: a page of 375 less the padding of 12 on both sides.
 */
export const carousel = (list: object[]) => ({
  controller: 'ImageAds',
  selectedTemplate: 'carousel-posters',
  list,
  marginTop: 6,
  padding: 12,
  imageRadius: 'fillet',
  customHeight: true,
  swiperHeight: 160,
  enableChangeBg: false,
})

/**
 * Pairs of ground and colour, in the order `icon` takes them. The first is empty so that the
 * defaults of `icon` apply; with five entries the sixth icon, at 5, starts over with it.
 */
const iconTones = [
  [],
  ['e9eee1', '66805c'],
  ['e5edf1', '5d7f94'],
  ['f8eed6', 'b5842a'],
  ['f7e5e1', 'bb6f63'],
] as const

/** Icons side by side take turns with the colours. */
export const tonedIcon = (drawing: string, at: number) => icon(drawing, ...iconTones[at % iconTones.length]!)

/** Four ways on, each a drawing with its name. */
export const iconRow = (root: string, ...entries: [title: string, drawing: string, route: string][]) => ({
  controller: 'GraphicNav',
  selectedTemplate: 'imageNavigation',
  openSlide: false,
  showType: 4,
  imgSize: 44,
  textColor: look.ink,
  backgroundColor: 'transparent',
  marginTop: 4,
  marginHorizontal: 6,
  navRadius: 'fillet',
  list: entries.map(([title, drawing, route], at) => ({
    title,
    imageUrl: tonedIcon(drawing, at),
    link: link(root + route, title),
  })),
})

/** What a drawing's address says of its size: it keeps the picture's place on the page. */
const sizeOf = (imageUrl: string) => {
  // The second argument is a base that lets an address without a host be parsed; it has no effect
  // on a full one and isn't part of the result.
  const { searchParams } = new URL(imageUrl, 'http://localhost')
  // These are strings, or null if the address lacks `w` or `h`, whereas `slide` gives numbers.
  return { imgWidth: searchParams.get('w'), imgHeight: searchParams.get('h') }
}

/** One picture from edge to edge, at the top of a page. */
export const poster = (imageUrl: string, to: object = {}) => ({
  controller: 'ImageAds',
  selectedTemplate: 'single-graph',
  marginTop: 0,
  padding: 0,
  imageRadius: 'right-angle',
  hotZoneInfo: [],
  list: [{ imageUrl, ...sizeOf(imageUrl), link: to }],
})

/** A heading with a quiet second line. */
export const heading = (title: string, sub: string) => ({
  controller: 'RichText',
  html: `<p style="margin:0;font-size:18px;font-weight:700;color:${look.ink}">${title}<span style="margin-left:8px;font-size:12px;font-weight:400;color:${look.faint}">${sub}</span></p>`,
  backgroundColor: 'transparent',
  padding: 4,
  paddingLeft: 12,
  marginTop: 10,
})

/**
 * Keeps the order of the names and gives one result for each, which is why the lists below can use
 * `names.length` as their count.
 */
export const goodsNamed = (...names: string[]) =>
  names.map((name) => {
    // Part of a name is enough, and the first goods containing it win. A short part may therefore
    // pick other goods once the order of `goods` changes.
    const spu = goods.find((one) => one.name.includes(name))
    // Fails loudly with the name, so that a page is not built with a hole in its list.
    if (!spu) throw new Error(`no goods ${name}`)
    return { id: spu.id, name: spu.name }
  })

/**
 * Common to the grid and the row. Both spread it first, so whatever they set afterwards wins.
 */
const cards = {
  controller: 'GoodsList',
  goodsBackgroundColor: look.card,
  backgroundColor: 'transparent',
  marginTop: 4,
  paddingLeft: 12,
  marginGap: 0,
  borderRadius: 8,
  goodsTag: 'none',
  isShowGoodsTitle: true,
  isShowGoodsPrice: true,
  isShowGoodsMarketPrice: true,
  isShowGoodSaleNum: true,
  isShowGoodsButton: true,
  addBtnStyle: 'cart',
}

export const goodsGrid = (...names: string[]) => ({
  ...cards,
  style: 2,
  sources: 'diy',
  goodsList: goodsNamed(...names),
  goodsCount: names.length,
  marginRightGap: 9,
  paddingGap: 0,
})

/**
 * Cards of a fixed width, with the market price and the button switched off again after `cards`
 * turned them on.
 */
export const goodsRow = (...names: string[]) => ({
  ...cards,
  style: 3,
  sources: 'diy',
  goodsList: goodsNamed(...names),
  goodsCount: names.length,
  goodsWidth: 128,
  marginRightGap: 9,
  paddingGap: 0,
  isShowGoodsMarketPrice: false,
  isShowGoodsButton: false,
})

export const gap = { controller: 'HorzBlank', height: 5, backgroundColor: 'transparent', marginLeftRight: 0 }

/** The endless feed at the foot of a page, with a tab for each first-level category. */
export const feed = {
  controller: 'Waterfall',
  id: 'feed',
  sourcesType: 'goods',
  sources: 'catenav',
  cateList: [{ id: '', title: '为你挑选' }, ...categories.map(({ id, name }) => ({ id, title: name }))],
  navColor: look.ink,
  activeColor: look.brand,
  marginTop: 6,
  paddingLeft: 12,
  backgroundColor: 'transparent',
  isShowGoodSaleNum: true,
  isShowGoodsMarketPrice: false,
  isShowAddcartBtn: true,
}

export const searchBar = (title: string) => ({
  controller: 'Search',
  searchType: 1,
  title,
  textColor: look.faint,
  textAlign: 'left',
  backgroundColor: 'transparent',
  bgColor: '#ffffff',
  borderType: 2,
  height: 36,
  paddingLeft: 12,
  marginTop: 4,
  fixedPosition: false,
  resultType: 'goods',
})

/**
 * Holds wording and looks alone. The four hours are just words in the subtitle: changing them sets
 * no schedule, and a changed schedule has to be written here by hand.
 */
export const seckillStrip = {
  controller: 'Seckill',
  style: 1,
  titleText: '限时秒杀',
  titleTextColor: look.ink,
  titleFontSize: 17,
  subTitleText: '每四小时一场，抢完恢复原价',
  subtitleColor: look.faint,
  subTitleFontSize: 12,
  countdownFontSize: 12,
  countdownFontColor: '#ffffff',
  countdownBackgroundColor: look.price,
  fontSizeMore: 12,
  moreTitleColor: look.soft,
  marginRightGap: 8,
  marginTop: 0,
  paddingLeft: 12,
  backgroundColor: look.card,
  backgroundImg: '',
}
