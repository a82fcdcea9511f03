/** Kinds of records, each with a number range of its own. */
const kinds = {
  shop: 11,
  category: 12,
  brand: 13,
  goods: 14,
  sku: 15,
  spec: 16,
  specValue: 17,
  activity: 18,
  coupon: 19,
  article: 20,
  page: 21,
  user: 22,
  address: 23,
  cart: 24,
  appraisal: 25,
  clerk: 26,
  order: 27,
  orderItem: 28,
  parcel: 29,
  afterSales: 30,
  delivery: 31,
  slot: 32,
  appointment: 33,
  packageCard: 34,
  health: 38,
  advice: 41,
  archive: 42,
  other: 99,
} as const

/** The servers' ids are 19 digits, too long for a number. */
export const id = (kind: keyof typeof kinds, n: number) => `17${kinds[kind]}${String(n).padStart(15, '0')}`
