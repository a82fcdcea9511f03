/*
 * Builds five demo pages for goods, bookings, promotions, services and the goods feed. Shared
 * setting objects are spread into the blocks, and keys written after a spread replace the shared
 * ones. The blocks then go through one page helper that adds the common look.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { categories } from '../tenant/categories.ts'
import { feed, goodsGrid, goodsRow, link, look, pageLook, seckillStrip } from '../tenant/design.ts'
import { id } from '../tenant/ids.ts'

/**
 * Only the controller is checked by the compiler. Any other key is accepted with an unknown value,
 * so a misspelt setting passes without an error.
 */
type Block = { controller: string; [setting: string]: unknown }

/**
 * The name becomes the page id, and discoverPages.ts links to these pages by that id as plain
 * text, so renaming one means changing both places.
 */
const page = (name: string, title: string, value: Block[]): DecoratedPage => ({
  pageType: 'DIY_MICRO_PAGE',
  id: name,
  page: { global: pageLook(title, { bgColor: '#f5f6f8', topNavColor: '#ffffff' }), value },
})

/**
 * The spread comes first so that marginGap and paddingLeft replace whatever the grid helper set.
 * Blocks can replace them again: one booking grid narrows the gap from 10 to 5.
 */
const list = {
  ...goodsGrid('粗陶马克杯', '蘑菇台灯', '冷制手工皂', '护手霜', '海盐黄油卷', '淡香水'),
  marginGap: 10,
  paddingLeft: 0,
}
/**
 * Reshaped from name to title, the key the blocks' category lists use. Each user spreads it into a
 * new array, adding its own extra tab last on the goods page and first on the feed page, so this
 * array stays unchanged.
 */
const tabs = categories.map(({ id, name }) => ({ id, title: name }))
/**
 * Makes a run of consecutive activity ids: picked(300, 5) covers 300 to 304 and picked(400, 6)
 * covers 400 to 405. Those activities must exist under the same numbers, and a count of 0 gives an
 * empty list.
 */
const picked = (first: number, count: number) =>
  Array.from({ length: count }, (_, at) => ({ id: id('activity', first + at) }))
/**
 * Button settings for the booking and rental grids. They are spread after the list, so they would
 * win over a key of the same name there.
 */
const appointment = { btnSize: 24, btnRadius: 16, btnValueSize: 13, btnBorderColor: '' }

/**
 * Common header look for the bargain and group-buying blocks; the seckill blocks start from their
 * own shared strip instead. Group buying sets backgroundColor again after the spread, which turns
 * the white into a translucent one over its background picture.
 */
const strip = {
  titleTextColor: look.ink,
  titleFontSize: 17,
  subtitleColor: look.soft,
  subTitleFontSize: 12,
  backgroundColor: '#ffffff',
  marginTop: 12,
  paddingLeft: 12,
}

/** The goods blocks in their several styles, for the tenant's designer and for looking at them while they change. */
const pages: DecoratedPage[] = [
  page('demo-goods', '商品组件', [
    { ...list, style: 2, goodsTag: 'default' },
    { ...list, style: 1 },
    {
      ...goodsRow('脐橙', '护手霜', '面霜', '黄油卷'),
      isShowGoodsMarketPrice: true,
      isShowGoodsButton: true,
    },
    {
      ...goodsRow('蜜兰香', '核桃酥', '小种红茶'),
      addBtnStyle: 'btn',
      isShowGoodsButton: true,
      btnValue: '立即购买',
      btnRadius: 14,
      btnSize: 96,
      btnBorderColor: look.price,
      btnValueColor: look.price,
      btnValueSize: 12,
      cateUrl: picture('banner', 'teapot.sage', { w: 400, h: 660, text: '春茶|上新' }),
      cateLink: link('/pages/index/index'),
    },
    { controller: 'HorzBlank', height: 10 },
    {
      ...list,
      style: 2,
      sources: 'category',
      showTabTitle: true,
      cateList: [...tabs, { id: '', title: '全部' }],
      goodsCount: 4,
      navColor: look.brand,
      addBtnStyle: 'icon',
    },
    { ...list, style: 7 },
    { ...list, style: 2, isFreeHeight: true, paddingLeft: 10, addBtnStyle: 'icon' },
  ]),
  page('demo-offerings', '预约与租赁', [
    { ...list, ...appointment, style: 1, startServer: 1, goodsCount: 2 },
    { ...list, ...appointment, style: 2, startServer: 1, goodsCount: 4, marginGap: 5 },
    { ...goodsRow(), style: 3, startServer: 1, goodsCount: 4, isShowGoodsButton: true, btnValue: '去预约' },
    { controller: 'HorzBlank', height: 10 },
    { ...list, ...appointment, style: 2, startServer: 2, btnValue: '租用' },
  ]),
  page('demo-promotions', '活动组件', [
    seckillStrip,
    { ...seckillStrip, style: 2 },
    { ...seckillStrip, style: 3, columnNum: 2, marginRightGap: 12 },
    {
      ...strip,
      controller: 'Bargain',
      titleText: '砍价免费拿',
      subTitleText: '叫上朋友一起砍',
      goodsList: picked(300, 5),
      list: { imageUrl: picture('icon', 'star', { w: 120, h: 120, color: 'c8553d', ground: 'f7e5e1' }) },
      btnColor: look.price,
    },
    {
      ...strip,
      controller: 'Pintuan',
      titleText: '一起拼，更便宜',
      subTitleText: '两人就能成团',
      goodsList: picked(400, 6),
      backgroundImg: picture('banner', 'cake.blush', { w: 750, h: 498 }),
      backgroundColor: 'rgba(255, 255, 255, 0.86)',
      marginRightGap: 8,
    },
  ]),
  page('demo-services', '服务组件', [
    {
      controller: 'brand',
      title: '人气品牌',
      titleSize: 17,
      titleColor: look.ink,
      isScroll: false,
      imgSize: 80,
      itemBgColor: '#ffffff',
      nameSize: 12,
      nameColor: look.soft,
      marginVer: 12,
      paddingHor: 12,
    },
    {
      controller: 'workorderGoods',
      cateList: ['清洗', '保洁', '安装'].map((cate_name, at) => ({ cate_id: at + 1, cate_name })),
      goodsQuantity: 6,
      listStyle: 'grid',
      marginHor: 10,
      color: look.brand,
    },
    {
      controller: 'workorderGoods',
      cateId: 3,
      cateTitle: '师傅上门',
      showMore: true,
      goodsQuantity: 2,
      listStyle: 'column',
    },
    { controller: 'master', title: '', count: 3, imgSize: 100, showRate: true, marginHor: 4, paddingHor: 12 },
    { controller: 'ShopClerks', style: 3 },
  ]),
  page('demo-flow', '商品流', [
    { ...feed, isShowGoodsMarketPrice: true, cateList: [{ id: '', title: '为你挑选' }, ...tabs] },
  ]),
]
export default pages
