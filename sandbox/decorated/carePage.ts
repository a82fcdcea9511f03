/*
 * Lays out the skin and constitution test page: a poster on top, then two headed sections made of
 * icon rows. The whole page is one literal built at import, with the helpers from design.ts
 * supplying the blocks and links.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { heading, iconRow, link, pageLook, poster } from '../tenant/design.ts'
import { id } from '../tenant/ids.ts'

/**
 * Each icon row names a path prefix once, and its entries hold only the rest:
 * '/skinPackage/pages/' with 'varenza/index/index' is the same target as the poster's link. Moving
 * an entry to another row therefore also changes its path. The discover page links here by the
 * number 7, so the two must change together.
 */
const page: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: id('page', 7),
  page: {
    global: pageLook('测一测', { topNavColor: '#f3e4df' }),
    value: [
      poster(
        picture('banner', 'serum.blush', {
          w: 1125,
          h: 600,
          text: '拍一张照片|看懂自己的皮肤',
          sub: '前两次免费',
          button: '开始测肤',
        }),
        link('/skinPackage/pages/varenza/index/index', '肌肤检测'),
      ),
      heading('肌肤', '一周测一次，看它慢慢变好'),
      iconRow(
        '/skinPackage/pages/',
        ['肌肤检测', 'heart', 'varenza/index/index'],
        ['测肤记录', 'book', 'varenza/history/history'],
        ['性别年龄', 'calendar', 'varenza/info/info'],
        ['我的', 'user', 'varenza/my/my'],
      ),
      iconRow(
        '/skinPackage/pages/skinTextureTest/',
        ['肤质检测', 'star', 'takePhoto/takePhoto'],
        ['肤质报告', 'sort', 'history/history'],
        ['护理方案', 'leaf', 'report/reportWeb?age=28&datas=%7B%7D'],
      ),
      heading('体质', '九种体质，各有各的过法'),
      iconRow(
        '/skinPackage/pages/',
        ['体质检测', 'people', 'constitutionTest/constitutionTest'],
        ['体质报告', 'card', 'constitutionTest/history/history'],
        ['AI 体质', 'crown', 'aiDetection/index'],
        ['体质问卷', 'clock', 'physicalQuestion/physicalQuestion'],
      ),
      iconRow(
        '/skinPackage/pages/',
        ['帮家人测', 'heart', 'aiDetection/dataInput'],
        ['体测报告', 'book', 'aiDetection/report'],
        ['护肤盒子', 'gift', 'beautyBox/beautyBox'],
      ),
    ],
  },
}
export default page
