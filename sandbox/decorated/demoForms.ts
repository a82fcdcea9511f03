/*
 * Shows search bars, shop lists and custom forms in two demo pages. A small helper makes the
 * search bars from common defaults, while the form blocks look up real goods in the tenant's
 * catalogue, so these pages depend on what that catalogue holds when they are imported.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { look, pageLook } from '../tenant/design.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { shops } from '../tenant/shops.ts'

// Search bars, shops and custom forms in their settings, for whoever works on them.

const bar = (searchType: number, title: string, more: Record<string, unknown> = {}) => ({
  controller: 'Search',
  searchType,
  title,
  textColor: look.faint,
  textAlign: 'left',
  bgColor: '#ffffff',
  borderType: 2,
  height: 36,
  paddingLeft: 12,
  marginTop: 10,
  ...more,
})

/**
 * Settings given to a bar are spread last and win: the first bar ends up with marginTop 4, not 10.
 * The first form has no goods, while the second takes the first goods with exactly one SKU. The
 * catalogue must contain such goods, or reading the id throws during import. The store list passes
 * on only the ids of the first two shops.
 */
const demoForms: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: 'demo-forms',
  page: {
    global: pageLook('搜索、门店与表单'),
    value: [
      bar(1, '固定在顶部', { fixedPosition: true, backgroundColor: look.page, marginTop: 4 }),
      bar(1, '居中，方角', { textAlign: 'center', borderType: 1 }),
      bar(2, '左侧有图片', { searchImg: picture('logo', 'clay', { w: 120, h: 120 }) }),
      bar(3, '左侧是店名'),
      bar(4, '搜索附近的门店'),
      bar(5, '右侧扫码'),
      {
        controller: 'ShopIntro',
        backgroundColor: '#ffffff',
        marginTop: 10,
        paddingLeft: 12,
      },
      {
        controller: 'STORELIST',
        dataType: '1',
        isJump: '2',
        storeList: shops.slice(0, 2).map(({ id }) => ({ id })),
        marginTop: 10,
        paddingLeft: 12,
      },
      { controller: 'Custom', formId: id('other', 620), submitText: '提醒我' },
      {
        controller: 'Custom',
        formId: id('other', 600),
        goodsId: goods.find(({ skus }) => skus.length === 1)!.id,
        submitText: '报名并支付',
        btnColor: look.brand,
        btnTextColor: '#ffffff',
      },
      {
        controller: 'STORELIST',
        dataType: '2',
        storeValue: { inputBox: true },
        storeText: { inputBoxText: '搜索店名' },
        marginTop: 10,
        paddingLeft: 12,
      },
    ],
  },
}

/**
 * Uses the same form, number 600, as the page above but with goods that have more than one SKU, so
 * both cases of a paid form can be seen. Here too the catalogue must have a match.
 */
const workshopPage: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: 'demo-workshop',
  page: {
    global: pageLook('周末陶艺课'),
    value: [
      {
        controller: 'Custom',
        formId: id('other', 600),
        goodsId: goods.find(({ skus }) => skus.length > 1)!.id,
        submitText: '报名并支付',
        btnColor: look.brand,
        btnTextColor: '#ffffff',
      },
    ],
  },
}
export default [demoForms, workshopPage]
