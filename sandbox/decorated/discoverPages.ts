import type { DecoratedPage } from '../calls/decoration.ts'
import { lineIcon, look, microPage, pageLook } from '../tenant/design.ts'
import { id } from '../tenant/ids.ts'

const pages: DecoratedPage[] = [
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
            icon: lineIcon(name, 'a89e94'),
            activeIcon: lineIcon(name, look.brand.slice(1)),
          })),
        },
      ],
    },
  },
]
export default pages
