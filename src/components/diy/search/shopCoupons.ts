import { AppStore } from '@/app/store'
import { attempt, getCouponsX, listOf, type CouponOffer } from '@/utils/api'

/** The coupons that the current shop offers; nothing when they couldn't be read. */
export async function shopCoupons(): Promise<CouponOffer[] | undefined> {
  const { bindShop_data, shop_id, current_shop_id } = AppStore
  const reply = await attempt(
    getCouponsX({
      searchCount: false,
      current: 1,
      size: 50,
      descs: 'create_time',
      // A client locked to one shop shows that shop's own.
      belongId: bindShop_data.switchShopType === 1 ? shop_id : current_shop_id,
      belongFlag: 2,
    }),
  )
  return reply && listOf(reply.data?.records)
}
