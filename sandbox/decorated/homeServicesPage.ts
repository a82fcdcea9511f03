/*
 * Lays out the home services page: a poster, two icon rows into the work order screens, and a
 * block of services by category. The categories come from the tenant's data, so the block follows
 * them without a change here.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { heading, iconRow, link, look, pageLook, poster } from '../tenant/design.ts'
import { workCategories } from '../tenant/homeServices.ts'
import { id } from '../tenant/ids.ts'

/**
 * The services block expects cate_id and cate_name, hence the renaming of each category. Inside
 * that callback, id is the category's own id and hides the imported id() helper, which can't be
 * called there.
 */
const page: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: id('page', 8),
  page: {
    global: pageLook('到家', { topNavColor: '#e8eef1' }),
    value: [
      poster(
        picture('banner', 'basket.mist', {
          w: 1125,
          h: 600,
          text: '家里的事|请师傅来',
          sub: '清洗、保洁、安装、维修',
          button: '看看服务',
        }),
        link('/workOrderPackage/pages/categoryList/categoryList', '到家服务'),
      ),
      heading('到家服务', '约好时间，做完再验收'),
      iconRow(
        '/workOrderPackage/pages/',
        ['全部服务', 'sort', 'categoryList/categoryList'],
        ['找服务', 'star', 'workOrderList/list'],
        ['服务购物车', 'box', 'cart/cart'],
        ['我的工单', 'clock', 'myWorkList/myWorkList'],
      ),
      iconRow(
        '/workOrderPackage/pages/',
        ['师傅', 'people', 'worker/workerList/workerList'],
        ['名师傅', 'crown', 'masterWorker/list'],
      ),
      {
        controller: 'workorderGoods',
        cateList: workCategories.map(({ id, cateName }) => ({ cate_id: id, cate_name: cateName })),
        goodsQuantity: 6,
        listStyle: 'column',
        marginHor: 10,
        color: look.brand,
      },
    ],
  },
}
export default page
