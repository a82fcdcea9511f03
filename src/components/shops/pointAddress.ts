import type { MicroShopInfo } from '@/app/store'

/** Where a pick-up point is, in one line. */
export const pointAddress = ({ province, city, area, address }: MicroShopInfo) =>
  [province, city, area, address].filter(Boolean).join('')
