/*
 * Builds three demo pages: carousels, picture layouts, and navigation with notices and other small
 * blocks. Sample slides, cards and entries are made once and shared by many blocks. Small helpers
 * fill in the usual settings and let each block replace some of them, so a block's own literal
 * shows only what is special about it.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { carousel, categoryLink, icon, look, pageLook, slide } from '../tenant/design.ts'

// Every setting of the picture blocks, for whoever works on them.

const note = (title: string) => ({ controller: 'Text', selectedTemplate: 'left', title, fontSize: 13 })

/**
 * The order matters, because blocks cut this list by position: slice(0, 2) gives the vase and the
 * teapot, and slice(2) gives a list with only the chair, which is the picture under the hot zones.
 */
const slides = [
  slide('vase.blush', '春日花事', '清晨到店', '去看看', categoryLink('鲜花绿植'), '#f8dfd9'),
  slide('teapot.sage', '一盏春茶', '任选两件九折', '去选茶', categoryLink('茗茶'), '#dbe6cf'),
  slide('chair.clay', '好好坐下', '满 399 减 50', '逛家居', categoryLink('家居生活'), '#f0dccb'),
]
/**
 * Copies the teapot slide and adds the video keys, leaving the original slide untouched. The
 * poster carousel lists it ahead of all three slides, so it has four entries and the teapot
 * content comes twice.
 */
const video = { ...slides[1]!, fileType: 'video', videoUrl: '/sandbox/sound/film.wav' }

/**
 * Every card links to the same category, whatever it pictures. Leaving out the text gives a
 * picture without a caption, as in the cube blocks.
 */
const card = (name: string, w: number, h: number, text = '') => ({
  imageUrl: picture('banner', name, { w, h, text }),
  link: categoryLink('家居生活'),
})
/**
 * Shared by several blocks, so it must not be changed in place. That is why the double carousel
 * reverses a copy: reverse() works on the array itself and would also turn round the other blocks'
 * cards. The horizontal scroll lists the three cards twice to get six.
 */
const cards = [
  card('mug.clay', 600, 400, '杯子'),
  card('lamp.honey', 600, 400, '灯'),
  card('plant.sage', 600, 400, '绿植'),
]

/**
 * Shows all three slides unless the settings bring their own list. Settings are spread last, so a
 * block can replace any default, as the poster carousel does when it sets padding 0 instead of 12.
 */
const ads = (selectedTemplate: string, settings: object) => ({
  controller: 'ImageAds',
  selectedTemplate,
  list: slides,
  marginTop: 6,
  padding: 12,
  ...settings,
})

/**
 * The settings after the carousel spread replace the helper's own. The note between the two blocks
 * is a caption for the one that follows it, so they have to move together.
 */
const banners: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: 'demo-banners',
  page: {
    global: pageLook('轮播'),
    value: [
      { ...carousel(slides), customHeight: false, enableChangeBg: true },
      note('视频轮播，直角'),
      ads('carousel-posters', { list: [video, ...slides], imageRadius: 'right-angle', padding: 0 }),
    ],
  },
}

/**
 * Hot zones are given as fractions of the picture: the first covers the left half at full height,
 * the second starts at 0.5, 0.5 and covers the lower right quarter, and the upper right has no
 * link. The flatMap turns each cube template into two blocks, the cube and a spacer, so seven
 * templates give fourteen. The lamp card is 200 high instead of 400 only for the two templates
 * whose name contains 'lt-of1'.
 */
const pictures: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: 'demo-pictures',
  page: {
    global: pageLook('图片广告'),
    value: [
      note('合作推广位'),
      ads('carousel-posters', { sources: 'veltrix', adsId: 7 }),
      note('上下排列'),
      ads('vertically', { list: slides.slice(0, 2), imageClearance: 8 }),
      note('热区：左半去鲜花，右下去茗茶'),
      ads('single-graph', {
        list: slides.slice(2),
        hotZoneInfo: [
          {
            position: { point: { x: 0, y: 0 }, width: 0.5, height: 1 },
            link: categoryLink('鲜花绿植'),
          },
          {
            position: { point: { x: 0.5, y: 0.5 }, width: 0.5, height: 0.5 },
            link: categoryLink('茗茶'),
          },
        ],
      }),
      note('左右滑动，条形指示'),
      ads('horizontal-sliding', { imageClearance: 20, carouselChangeStyle: 'line' }),
      note('横向滚动'),
      ads('horizontal-scroll', { list: [...cards, ...cards], imageHeight: 90, imageClearance: 8 }),
      note('卡片'),
      ads('slide-card', { list: cards, swiperHeight: 190, rightSpace: 70, marginRight: 10, scale: 0.9 }),
      note('双列轮播'),
      ads('double-graph', {
        doubleSwiperLst: [
          { title: '家居', desc: '更多', link: categoryLink('家居生活'), swiperList: cards },
          { title: '鲜花', desc: '更多', link: categoryLink('鲜花绿植'), swiperList: [...cards].reverse() },
        ],
      }),
      note('魔方'),
      ...[
        'row1-of2',
        'row1-of3',
        'row1-of4',
        'row2-lt-of2-rt',
        'row1-tp-of2-bm',
        'row1-lt-of1-tp-of2-bm',
        'row1-lt-of1-tp-of3-bm',
      ].flatMap((selectedTemplate) => [
        {
          controller: 'RubikCube',
          selectedTemplate,
          list: [
            card('mug.clay', 400, 400),
            card('lamp.honey', 400, selectedTemplate.includes('lt-of1') ? 200 : 400),
            card('plant.sage', 400, 400),
            card('vase.blush', 400, 400),
          ],
        },
        { controller: 'HorzBlank', height: 8, backgroundColor: look.page },
      ]),
      {
        controller: 'RubikCube',
        selectedTemplate: 'custom-rubik-cube',
        diyHtml: '<p style=&quot;text-align:center;color:#a5673f&quot;>自定义内容</p>',
      },
    ],
  },
}

/**
 * Thirteen entries over seven categories, with titles repeated under different icons. The title is
 * both the label and the argument of categoryLink, so changing the wording also changes where the
 * entry leads. The empty defaults are there for the type checker, which sees each row as an array
 * of unknown length. Blocks that need fewer entries take the first two or four.
 */
const entries = [
  ['家居生活', 'sofa'],
  ['茶与食', 'cup'],
  ['肌肤护理', 'drop'],
  ['母婴童趣', 'baby'],
  ['鲜花绿植', 'flower'],
  ['时令鲜果', 'leaf'],
  ['茗茶', 'bowl'],
  ['家居生活', 'lamp'],
  ['茶与食', 'gift'],
  ['鲜花绿植', 'star'],
  ['茗茶', 'heart'],
  ['时令鲜果', 'truck'],
  ['茗茶', 'coin'],
].map(([title = '', name = '']) => ({
  title,
  imageUrl: icon(name),
  describe: '街坊小店，当日送到',
  link: categoryLink(title),
}))

/**
 * Starts from all thirteen entries as pictures with showType 5. Settings come last, so the short
 * variants replace both list and showType, and the text and list variants also replace
 * selectedTemplate.
 */
const nav = (settings: object) => ({
  controller: 'GraphicNav',
  selectedTemplate: 'imageNavigation',
  list: entries,
  showType: 5,
  textColor: look.ink,
  backgroundColor: look.card,
  marginTop: 4,
  marginHorizontal: 12,
  navRadius: 'fillet',
  ...settings,
})

/**
 * The third notice has no link at all, so the block is also shown with an entry that leads
 * nowhere.
 */
const notices = [
  { title: '广州市区 16:00 前下单，当天送到家', link: categoryLink('鲜花绿植') },
  { title: '周六下午两点，免费工夫茶课', link: categoryLink('茗茶') },
  { title: '家居满 199 减 20' },
]
/**
 * The complete contact, with name, phone, wechat and logo. The second service block sets it beside
 * one without phone and logo and one with only a phone, to show how partial contacts look.
 */
const contact = {
  userName: '阿棉',
  phone: '020-88886666',
  wechat: 'mumianli',
  logoUri: picture('avatar', 'mian'),
}

/**
 * Only the contacts vary. Unlike nav and ads, it accepts no other settings, so a change here
 * affects both service blocks.
 */
const service = (list: object[]) => ({
  controller: 'CustomerService',
  list,
  marginBottom: 12,
  marginHor: 12,
  backgroundColor: look.card,
  padding: 12,
  borderRadius: 8,
})

/**
 * The first Text block leaves selectedTemplate out to show the default, and the next two name
 * theirs. In the order notice, customStr is a pattern whose names in braces stand for parts of
 * each message; they must stay as written, while the text around them can change. Unlike the
 * default notice, that block carries no list of its own.
 */
const navigation: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: 'demo-navigation',
  page: {
    global: pageLook('导航与通知'),
    value: [
      nav({ openSlide: true, slideMode: 'swiper', rowLine: 2, imgWidth: 44, imgHeight: 44 }),
      nav({ list: entries.slice(0, 4), showType: 4, imgSize: 36 }),
      nav({ list: entries.slice(0, 4), showType: 4, selectedTemplate: 'textNavigation' }),
      nav({ openSlide: true, slideMode: 'scroll', imgSize: 48, marginRight: 18 }),
      nav({
        list: entries.slice(0, 2),
        selectedTemplate: 'list',
        imgSize: 48,
        marginBottom: 10,
        paddingHor: 12,
      }),
      {
        controller: 'Notice',
        sources: 'default',
        list: notices,
        backgroundColor: look.card,
        textColor: look.ink,
        fontSize: 13,
        marginTop: 10,
        marginHorizontal: 12,
        paddingLeft: 12,
        borderRadius: 8,
      },
      {
        controller: 'Notice',
        sources: 'order',
        customStr: '{city} {name}：{work}',
        marginTop: 10,
        paddingLeft: 12,
      },
      service([contact]),
      service([contact, { userName: '阿茶', wechat: 'banrixian' }, { phone: '020-66668888' }]),
      { controller: 'Text', title: '两侧标记' },
      { controller: 'Text', title: '靠左', selectedTemplate: 'left' },
      { controller: 'Text', title: '下方横线', selectedTemplate: 'line', markColor: look.brand },
      { controller: 'HorzLine', marginHorizontal: 12, marginTop: 6 },
      {
        controller: 'HorzLine',
        lineStyle: 'dashed',
        lineColor: look.brand,
        marginHorizontal: 12,
        marginTop: 6,
      },
      { controller: 'HorzBlank', height: 10, backgroundColor: look.brand, marginLeftRight: 24 },
      {
        controller: 'RichText',
        html: '<h2>关于木棉里</h2><p>一条老街上的<strong>十二家小店</strong>。</p>',
        backgroundColor: look.card,
        padding: 10,
        paddingLeft: 12,
        marginTop: 0,
      },
      {
        controller: 'Audio',
        sources: '/sandbox/sound/melody.wav',
        coverImg: picture('banner', 'vase.blush', { w: 200, h: 200 }),
        title: '木棉花开',
        auther: '街坊乐队',
        backgroundColor: look.card,
        marginTop: 6,
      },
      {
        controller: 'FundPool',
        marginTop: 10,
        list: [{ link: categoryLink('家居生活') }],
      },
      {
        controller: 'FloatBtn',
        btnSize: 44,
        bottomPosition: 4,
        btnBottom: 160,
        list: [
          { imageUrl: icon('headset'), link: { type: 10, kefuType: 3 } },
          {
            imageUrl: icon('comment'),
            link: { type: 1, wap_url: '/findPackage/pages/publishTheme/publishTheme' },
          },
        ],
      },
    ],
  },
}
/**
 * These page ids are also written as text in the sample list of discoverPages.ts, which has to
 * follow any renaming.
 */
export default [banners, pictures, navigation]
