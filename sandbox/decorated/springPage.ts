/*
 * Lays out a micro page as plain data: a poster linked to a goods category, then three headings,
 * each followed by its own row or grid of goods. The helpers run once, when the module loads, so
 * importers share one finished object.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { categoryLink, goodsGrid, goodsRow, heading, pageLook, poster } from '../tenant/design.ts'
import { id } from '../tenant/ids.ts'

const page: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: id('page', 1),
  page: {
    global: pageLook('春日焕新', { topNavColor: '#f8eae7', bgColor: '#fbf3f0' }),
    value: [
      poster(
        picture('banner', 'tulips.blush', {
          w: 1125,
          h: 720,
          text: '给家里|换一点春天',
          sub: '鲜花、布艺与一盏新灯',
          button: '慢慢逛',
        }),
        categoryLink('鲜花绿植'),
      ),
      heading('先有花', '当天现扎，两小时到家'),
      goodsRow('芍药', '郁金香', '陶瓶与鲜花', '每周一束', '蝴蝶兰'),
      heading('再换布', '棉、麻与一条新浴巾'),
      goodsGrid('条纹抱枕', '浴巾三件套', '手编藤篮', '帆布手提袋'),
      heading('最后点一盏灯', '天黑得晚了，也要早点休息'),
      goodsGrid('蘑菇台灯', '香薰蜡烛', '藤条香薰', '琴叶榕'),
    ],
  },
}
export default page
