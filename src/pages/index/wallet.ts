import { AppStore } from '@/app/store'
import { attempt, getCouponsX, getMyRechargeCardList } from '@/utils/api'

interface RechargeCard {
  card?: { name?: string } | null
  remainAmount?: number | string
  endTime?: string
}

/** The user's recharge card and the shop's coupons for the search block; what couldn't be read is missing. */
export async function readWallet() {
  const { shop_id, current_shop_id, bindShop_data } = AppStore
  const [cards, coupons] = await Promise.all([
    attempt(
      getMyRechargeCardList<{ records?: RechargeCard[] } | null>({
        current: 1,
        size: 1,
        shopId: current_shop_id,
      }),
    ),
    attempt(
      getCouponsX<{ records?: unknown[] } | null>({
        searchCount: false,
        current: 1,
        size: 50,
        descs: 'create_time',
        belongId: bindShop_data.switchShopType === 1 ? shop_id : current_shop_id,
        belongFlag: 2,
      }),
    ),
  ])
  const first = cards?.data?.records?.[0]
  return {
    card: first && {
      cardName: first.card?.name ?? '',
      remainAmount: first.remainAmount,
      endTime: first.endTime,
    },
    coupons: coupons && (coupons.data?.records ?? []),
  }
}
