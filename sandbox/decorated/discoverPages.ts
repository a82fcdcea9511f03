/*
 * Builds the pages from which the others are reached: a showroom listing the demo pages, a page of
 * top tabs and a page with its own bottom navigation. The sample rows become list entries whose
 * links carry the demo page's id and its title, and the showroom spreads them into its list. The
 * title is encoded because it is Chinese text placed in a query string.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { heading, icon, lineIcon, link, look, microPage, pageLook } from '../tenant/design.ts'
import { id } from '../tenant/ids.ts'

/** Every kind of block that a page can be made of, each in several settings. */
const samples = [
  ['demo-banners', 'heart', '轮播', '海报与短片，自带顶栏颜色'],
  ['demo-pictures', 'gift', '图片', '单图热区、滑动卡片、拼图与双列'],
  ['demo-navigation', 'sort', '导航与通知', '图标、公告、悬浮按钮、音频与客服'],
  ['demo-goods', 'shop', '商品', '一列、两列、横滑、瀑布与轮播'],
  ['demo-flow', 'star', '商品流', '带分类，一直往下逛'],
  ['demo-promotions', 'bell', '活动', '秒杀、砍价与拼团'],
  ['demo-offerings', 'calendar', '预约与租赁', '服务和可以租的东西'],
  ['demo-services', 'crown', '到家服务', '品牌、服务项目与师傅'],
  ['demo-forms', 'book', '搜索、门店与表单', '五种搜索栏，附近的店，活动报名'],
  ['demo-workshop', 'cup', '报名并支付', '填完表单接着付款'],
  ['demo-content', 'leaf', '内容', '视频、文章、话题与帖子'],
].map(([page, name, title, describe]) => ({
  title,
  describe,
  imageUrl: icon(name!),
  link: link(`/pages/microPage/microPage?id=${page}&name=${encodeURIComponent(title!)}`, title),
}))

/**
 * These pages nest: the tabs of page 3 lead to page 5 among others, and the last entry of page 5
 * leads to page 4. In the bottom navigation, name is taken out of each item and used to draw two
 * icons, a faint one and a brand-coloured one. slice(1) drops the leading '#', so that '#a5673f'
 * would become 'a5673f', the form in which icon colours are passed elsewhere too.
 */
const pages: DecoratedPage[] = [
  {
    pageType: 'DIY_MICRO_PAGE',
    id: id('page', 5),
    page: {
      global: pageLook('样板间'),
      value: [
        heading('样板间', '店铺页面能用的每一种版块'),
        {
          controller: 'GraphicNav',
          selectedTemplate: 'list',
          imgSize: 44,
          textColor: look.ink,
          textFontSize: 15,
          isTextBold: true,
          backgroundColor: 'transparent',
          marginTop: 6,
          marginHorizontal: 12,
          marginBottom: 14,
          list: [
            ...samples,
            {
              title: '页内导航',
              describe: '一页里换着看几页',
              imageUrl: icon('flower'),
              link: microPage(4, '生活手册'),
            },
          ],
        },
      ],
    },
  },
  {
    pageType: 'DIY_MICRO_PAGE',
    id: id('page', 3),
    page: {
      global: pageLook('逛逛', { openBottomNav: true }),
      value: [
        {
          controller: 'TopCategory',
          backgroundColor: look.page,
          selectColor: look.brand,
          nsSelectColor: look.soft,
          paddingLeft: 0,
          itemList: [
            { title: '春日焕新', link: microPage(1, '春日焕新') },
            { title: '喝茶指南', link: microPage(2, '喝茶指南') },
            { title: '学堂', link: microPage(6, '学堂') },
            { title: '测一测', link: microPage(7, '测一测') },
            { title: '到家', link: microPage(8, '到家') },
            { title: '样板间', link: microPage(5, '样板间') },
          ],
        },
      ],
    },
  },
  {
    pageType: 'DIY_MICRO_PAGE',
    id: id('page', 4),
    page: {
      global: pageLook('生活手册'),
      value: [
        {
          controller: 'BottomNav',
          backgroundColor: '#ffffff',
          showTopBorder: true,
          borderColor: '#eee6dc',
          isShowIcon: true,
          iconSize: 24,
          isShowName: true,
          fontSize: 11,
          activeColor: look.brand,
          normalColor: look.faint,
          nav: [
            { title: '春日', name: 'flower', link: microPage(1, '春日焕新') },
            { title: '喝茶', name: 'cup', link: microPage(2, '喝茶指南') },
          ].map(({ name, ...item }) => ({
            ...item,
            icon: lineIcon(name, look.faint.slice(1)),
            activeIcon: lineIcon(name, look.brand.slice(1)),
          })),
        },
      ],
    },
  },
]
/**
 * Links point to pages by number, and nothing here checks that a page exists. Pages 7 and 8, for
 * example, are defined in carePage.ts and homeServicesPage.ts.
 */
export default pages
