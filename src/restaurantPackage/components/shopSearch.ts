import type { Params } from '@/utils/api'

/** What the shops around can be sorted by; the labels are keys of texts. */
export const comprehensiveList = [
  { order: 1, label: 'takeawayShops.order1' },
  { order: 2, label: 'takeawayShops.order2' },
  { order: 3, label: 'takeawayShops.order3' },
  { order: 5, label: 'takeawayShops.order5' },
  { order: 6, label: 'takeawayShops.order6' },
  { order: 7, label: 'takeawayShops.order7' },
] as const

export const usualOrder = 1
/** The sort by sales, which has a button of its own. */
export const bestSelling = 8

export const filterGroups = [
  {
    key: 'characteristic',
    title: 'takeawayShops.features',
    options: [
      { value: 1, label: 'takeawayShops.new', fields: { newShop: 1 } },
      { value: 2, label: 'takeawayShops.free', fields: { deliveryFee: 1 } },
      { value: 3, label: 'takeawayShops.ahead', fields: { book: 1 } },
    ],
  },
  {
    key: 'peoplePrize',
    title: 'takeawayShops.prices',
    options: [
      { value: 1, label: 'takeawayShops.upTo20', fields: { topPrice: 20 } },
      { value: 2, label: 'takeawayShops.upTo40', fields: { floorPrice: 20, topPrice: 40 } },
      { value: 3, label: 'takeawayShops.from40', fields: { floorPrice: 40 } },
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
