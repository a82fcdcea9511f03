import { t } from '@/app/translator'
import type { SharedPromotion } from '@/components/promotions/usePromotionShare'
import type { GrouponInfo } from '@/utils/api'

/** A group buy as friends are told of it; `id` is what its page opens with. */
export const sharedGroupBuy = (groupBuy: GrouponInfo | undefined, id: string): SharedPromotion => ({
  id,
  query: { id },
  title: groupBuy?.shareTitle,
  name: groupBuy?.goodsSpu?.name,
  picture: groupBuy?.picUrl,
  sellPoint: groupBuy?.goodsSpu?.sellPoint,
  priceLabel: t('grouponDetail.Groupprice'),
  price: groupBuy?.grouponPrice,
  side: t('grouponDetail.originalprice') + (groupBuy?.goodsSku?.salesPrice ?? ''),
  call: t('grouponDetail.fightme'),
})
