import type { ShopRecord } from '@/utils/api'

/** When a shop is open, as "10:00-21:30"; empty where nobody has said. Some servers join the two times by a comma. */
export const openingHours = ({ openTime }: Pick<ShopRecord, 'openTime'>) => openTime?.replace(',', '-') ?? ''
