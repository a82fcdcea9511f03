/*
 * Lays out the mall's main home page, from the search bar and carousel down to an open-ended goods
 * feed. The page is one literal whose blocks are listed in the order they appear. Short blocks
 * come from the design helpers, and those with special settings are written out in place. Goods
 * and categories are named by their titles, so the wording used here has to agree with the
 * tenant's data.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import {
  carousel,
  categoryLink,
  feed,
  gap,
  goodsGrid,
  goodsRow,
  heading,
  icon,
  link,
  listLink,
  look,
  microPage,
  pageLook,
  searchBar,
  seckillStrip,
  slide,
} from '../tenant/design.ts'
import { articleCategories } from '../tenant/articles.ts'

/**
 * Fixes the width at 562 for the theme cube. The left tile is 562 high and the two on the right
 * are 281 each, so together they are as high as the left one and the columns end level.
 */
const tile = (name: string, h: number, text: string, sub: string, inset: string) =>
  picture('banner', name, { w: 562, h, text, sub, inset })

/**
 * It has neither an id nor a profile; placeHome.ts has the same pageType and is told apart by its
 * profile. Icon colours are written without '#', and icons given none use the helper's defaults.
 * The discounts in the slides and notices are plain text, so 满 399 减 50 has to be changed in both
 * places. The gap block is one shared object used twice, so changing it in place would affect
 * both. The article block takes just the first article category, which must exist. The feed stays
 * last, as on the other home pages, because users keep scrolling down in it.
 */
const page: DecoratedPage = {
  pageType: 'DIY_INDEX',
  page: {
    global: pageLook('木棉里生活', {
      navStyle: 2,
      topNavImg: picture('logo', 'clay', { w: 150, h: 150 }),
      openBottomNav: true,
    }),
    value: [
      searchBar('搜一搜 马克杯、春茶、花束'),
      carousel([
        slide('vase.blush', '春日花事', '当季鲜花，清晨到店', '去看看', microPage(1, '春日焕新'), '#f8eae7'),
        slide('teapot.sage', '一盏春茶|慢慢喝', '任选两件九折', '去选茶', categoryLink('茗茶'), '#ecf0e5'),
        slide(
          'chair.clay',
          '把家，布置成|喜欢的样子',
          '家居满 399 减 50',
          '逛家居',
          categoryLink('家居生活'),
          '#f4e7dd',
        ),
        slide(
          'bear.honey',
          '陪孩子|慢慢长大',
          '玩具陪伴，低至 69 元',
          '去挑选',
          categoryLink('母婴童趣'),
          '#f8efd9',
        ),
      ]),
      {
        controller: 'GraphicNav',
        selectedTemplate: 'imageNavigation',
        openSlide: false,
        showType: 5,
        imgSize: 44,
        textColor: '#4a433d',
        backgroundColor: 'transparent',
        marginTop: 4,
        marginHorizontal: 6,
        navRadius: 'fillet',
        list: [
          { title: '家居生活', imageUrl: icon('sofa'), link: categoryLink('家居生活') },
          { title: '茶与食', imageUrl: icon('cup', 'e9eee1', '66805c'), link: categoryLink('茶与食') },
          { title: '肌肤护理', imageUrl: icon('drop', 'e5edf1', '5d7f94'), link: categoryLink('肌肤护理') },
          { title: '母婴童趣', imageUrl: icon('baby', 'f8eed6', 'b5842a'), link: categoryLink('母婴童趣') },
          { title: '鲜花绿植', imageUrl: icon('flower', 'f7e5e1', 'bb6f63'), link: categoryLink('鲜花绿植') },
          {
            title: '春日焕新',
            imageUrl: icon('leaf', 'e9eee1', '66805c'),
            link: microPage(1, '春日焕新'),
          },
          { title: '喝茶指南', imageUrl: icon('book'), link: microPage(2, '喝茶指南') },
          {
            title: '品牌馆',
            imageUrl: icon('crown', 'f8eed6', 'b5842a'),
            link: link('/shopPackage/pages/brand/brand-list', '品牌馆'),
          },
          {
            title: '附近门店',
            imageUrl: icon('shop', 'e5edf1', '5d7f94'),
            link: link('/shopPackage/pages/shop/shop-list/index', '附近门店'),
          },
          { title: '热销榜', imageUrl: icon('star', 'f7e5e1', 'bb6f63'), link: listLink('type=2', '热销榜') },
        ],
      },
      {
        controller: 'Notice',
        sources: 'default',
        leftImage: picture('icon', 'bell', { w: 48, h: 48, color: 'a5673f' }),
        backgroundColor: '#ffffff',
        textColor: look.soft,
        fontSize: 13,
        marginTop: 8,
        marginHorizontal: 12,
        paddingLeft: 12,
        borderRadius: 10,
        list: [
          { title: '广州市区 16:00 前下单，当天送到家', link: {} },
          { title: '半日闲茶舍：周六下午两点，免费工夫茶课', link: microPage(2, '喝茶指南') },
          { title: '家居满 199 减 20，满 399 减 50', link: categoryLink('家居生活') },
        ],
      },
      gap,
      seckillStrip,
      heading('本周主题', '店主们一起挑的'),
      {
        controller: 'RubikCube',
        selectedTemplate: 'row1-lt-of2-rt',
        list: [
          {
            imageUrl: tile('fruit.honey', 562, '时令鲜果', '清晨采摘，次日送达', '36,0,7,0'),
            link: categoryLink('时令鲜果'),
          },
          {
            imageUrl: tile('soap.sage', 281, '净肤日常', '低至 49 元', '7,0,36,7'),
            link: categoryLink('手工皂'),
          },
          {
            imageUrl: tile('candle.clay', 281, '家的味道', '香薰蜡烛', '7,7,36,0'),
            link: categoryLink('香薰蜡烛'),
          },
        ],
      },
      heading('街坊都在买', '近三十天销量'),
      goodsRow('脐橙', '护手霜', '面霜', '黄油卷', '浴巾三件套', '奶瓶', '手账本', '荔枝蜜'),
      heading('新家第一单', '器皿、灯与一把好椅子'),
      goodsGrid('粗陶马克杯', '蘑菇台灯', '休闲椅', '条纹抱枕'),
      heading('生活手记', '店主们写的'),
      {
        controller: 'Article',
        marginTop: 2,
        paddingLeft: 12,
        showCate: false,
        cateList: [articleCategories[0]],
        articleCount: 3,
        backgroundColor: look.brand,
      },
      heading('好牌子', '与本地匠人直接合作'),
      {
        controller: 'brand',
        title: '',
        isScroll: true,
        imgSize: 84,
        itemBgColor: '#ffffff',
        nameSize: 12,
        nameColor: look.soft,
        marginVer: 0,
        paddingHor: 12,
        backgroundColor: 'transparent',
      },
      gap,
      feed,
    ],
  },
}
/**
 * The number of goods in a row or grid is simply the number of names passed: eight in the
 * best-seller row and four in the grid below it.
 */
export default page
