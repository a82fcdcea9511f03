/*
 * Describes the bottom navigation as data: shared text colours and five entries, each with an icon
 * for the idle state and one for the selected state.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { link, look, microPage } from '../tenant/design.ts'

/**
 * The colours in `look` begin with '#', and `slice(1)` drops it for the picture parameters, so
 * '#ffffff' would go in as 'ffffff'. Icons and captions stay in step because `textColor` and
 * `textHoverColor` use the same two values.
 */
const item = (text: string, name: string, url: string) => ({
  text,
  iconPath: picture('icon', name, { w: 72, h: 72, color: look.faint.slice(1) }),
  selectedIconPath: picture('icon', name, { w: 72, h: 72, color: look.brand.slice(1), filled: 1 }),
  link: link(url, text),
})

const page: DecoratedPage = {
  pageType: 'DIY_BOTTOM_NAV',
  page: {
    type: 1,
    textColor: look.faint,
    textHoverColor: look.brand,
    backgroundColor: '#ffffff',
    iconSize: 24,
    bulge: false,
    bulgeValue: -1,
    bulgeSize: 0,
    list: [
      item('首页', 'home', '/pages/index/index'),
      item('分类', 'sort', '/pages/goods/goods-category/index'),
      item('逛逛', 'leaf', `${microPage(3, '逛逛').wap_url}&tab=1`),
      item('购物车', 'cart', '/pages/shopping-cart/index'),
      item('我的', 'user', '/pages/user/user-center/dragindex'),
    ],
  },
}
export default page
