import { AppStore } from '@/app/store'
import { shopCoupons } from '@/components/diy/search/shopCoupons'
import { attempt, getMyRechargeCardList } from '@/utils/api'

/** The user's recharge card and the shop's coupons for the search block; what couldn't be read is missing. */
export async function readWallet() {
  const [cards, coupons] = await Promise.all([
    attempt(
      getMyRechargeCardList({
        current: 1,
        size: 1,
        shopId: AppStore.current_shop_id,
      }),
    ),
    shopCoupons(),
  ])
  const first = cards?.data?.records?.[0]
  return {
    card: first && {
      cardName: first.card?.name ?? '',
      remainAmount: first.remainAmount,
      endTime: first.endTime,
    },
    coupons,
  }
}
