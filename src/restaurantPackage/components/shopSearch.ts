import type { Params } from '@/utils/api'

/** What the shops around can be sorted by. */
export const comprehensiveList = [
  { order: 1, label: '综合排序（默认）' },
  { order: 2, label: '距离近' },
  { order: 3, label: '评分高' },
  { order: 5, label: '起送价低' },
  { order: 6, label: '人均低到高' },
  { order: 7, label: '人均高到低' },
] as const

export const usualOrder = 1
/** The sort by sales, which has a button of its own. */
export const bestSelling = 8

export const filterGroups = [
  {
    key: 'characteristic',
    title: '商家特色',
    options: [
      { value: 1, label: '新商家', fields: { newShop: 1 } },
      { value: 2, label: '免费配送', fields: { deliveryFee: 1 } },
      { value: 3, label: '跨天预定', fields: { book: 1 } },
    ],
  },
  {
    key: 'peoplePrize',
    title: '人均价',
    options: [
      { value: 1, label: '20元以下', fields: { topPrice: 20 } },
      { value: 2, label: '20~40元', fields: { floorPrice: 20, topPrice: 40 } },
      { value: 3, label: '40元以上', fields: { floorPrice: 40 } },
    ],
  },
] as const

/** The chosen option of each group, 0 for none. */
export type ShopFilter = Record<(typeof filterGroups)[number]['key'], number>
export const noFilter: ShopFilter = { characteristic: 0, peoplePrize: 0 }

export const filterQuery = (filter: ShopFilter): Params =>
  Object.assign(
    {},
    ...filterGroups.map(({ key, options }) => options.find(({ value }) => value === filter[key])?.fields),
  )
