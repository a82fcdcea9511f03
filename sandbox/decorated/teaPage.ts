/*
 * Builds the tea guide as data: a poster without a link, a rich-text block with four pieces of
 * advice, then two headings with goods below them. The advice is assembled as an HTML string while
 * the module loads.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { goodsGrid, goodsRow, heading, look, pageLook, poster } from '../tenant/design.ts'
import { id } from '../tenant/ids.ts'

/**
 * Styles are inline, so the markup needs no stylesheet. Title and text are inserted as they stand
 * and must already be valid HTML. The results are joined with '' below, since turning the array
 * into a string directly would put commas between the paragraphs.
 */
const step = (title: string, text: string) =>
  `<p style="margin:14px 0 4px;font-size:16px;font-weight:600;color:${look.ink}">${title}</p><p style="margin:0;color:${look.soft};line-height:1.8">${text}</p>`

const page: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: id('page', 2),
  page: {
    global: pageLook('喝茶指南', { topNavColor: '#ecf0e5', bgColor: '#f5f7f1' }),
    value: [
      poster(
        picture('banner', 'gaiwan.sage', {
          w: 1125,
          h: 660,
          text: '从第一泡|开始喝茶',
          sub: '半日闲茶舍的四条小建议',
        }),
      ),
      {
        controller: 'RichText',
        backgroundColor: '#ffffff',
        padding: 8,
        paddingLeft: 16,
        marginTop: 0,
        html: [
          step(
            '一、水先烧开，再放一放',
            '绿茶八十五度，单丛与岩茶用滚水。没有温度计也不要紧，开盖等两分钟就差不多。',
          ),
          step('二、茶叶不用多', '一百五十毫升的盖碗，绿茶三克，单丛七克。宁可淡一点，下一泡再补。'),
          step('三、前三泡快进快出', '十秒、十五秒、二十秒。出汤利落，苦涩就追不上你。'),
          step('四、配一点点心', '核桃酥配红茶，陈皮红豆饼配单丛，都是老广州的下午。'),
        ].join(''),
      },
      heading('今天就能泡', '新手友好的四款'),
      goodsGrid('明前龙井', '蜜兰香', '小种红茶', '陈皮 罐装'),
      heading('配一套顺手的', '茶壶、盖碗与点心'),
      goodsRow('梅子青', '盖碗', '旅行茶具', '核桃酥', '红豆饼'),
    ],
  },
}
export default page
