import type { DiyComponent } from '@/utils/api'

/** rpx, for blocks of the most usual settings. Those with 0 lie over the page or take next to no room. */
const heights: Record<string, number> = {
  Text: 0,
  Notice: 0,
  HorzLine: 0,
  HorzBlank: 0,
  Search: 0,
  FloatBtn: 0,
  CustomerService: 0,
  BottomNav: 0,
  GoodsList: 700,
  Seckill: 470,
  Article: 680,
  brand: 206,
  UserInfo: 208,
  userNavNew: 86,
  UserPlusVip: 186,
}

/** About how high a block will be, in rpx: so much of the page is kept for it while its code is on its way. */
export function roomOf({ controller, list, showType }: DiyComponent): number {
  const count = Array.isArray(list) ? list.length : 0
  if (controller === 'UserNavList') return 95 * count
  if (controller === 'UserOrder' || controller === 'UserNavCard')
    return 97 + 160 * Math.ceil(count / (Number(showType) || 4))
  return heights[controller] ?? 330
}
