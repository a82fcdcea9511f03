import type { WorkerRecord } from '@/utils/api'

/** The worker's shop, which the server gives under either name; 0 is none. */
export const shopOf = ({ shopId, shop_id }: Pick<WorkerRecord, 'shopId' | 'shop_id'>) =>
  [shopId, shop_id].find((id) => id && String(id) !== '0') ?? ''
