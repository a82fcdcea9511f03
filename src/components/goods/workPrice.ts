import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import type { WorkGoodsRecord } from '@/utils/api'

/** What a service costs, for `PriceText`: an amount, or words where there is none. */
export const workPrice = ({ price, modelType }: Pick<WorkGoodsRecord, 'price' | 'modelType'>) =>
  Number(price ?? 0) === 0
    ? isCode(modelType, 1)
      ? t('workOrders.free')
      : t('workOrders.noQuote')
    : String(price)
