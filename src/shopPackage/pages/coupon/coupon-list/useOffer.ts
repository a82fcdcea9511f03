import { computed } from 'vue'
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import { hasCode, isCode } from '@/common/isCode'
import { withCopy } from '@/components/coupons/coupon'
import { takeCoupon } from '@/components/coupons/takeCoupon'
import { openShop } from '@/components/goods/openGoods'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { attempt, type CouponRecord } from '@/utils/api'

/**
 * A coupon that is handed out: a tap receives it, or leads on to where it can be spent. `received` gets the record with
 * the user's copy.
 */
export function useOffer(coupon: () => CouponRecord, received: (coupon: CouponRecord) => void) {
  const isReceived = computed(() => Boolean(coupon().couponUser?.id))

  const { submit: take } = useSubmitGuard(async () => {
    const { id, belongFlag, shopInfo } = coupon()
    if (isReceived.value) {
      if (!isCode(belongFlag, 1)) return openShop(shopInfo?.id)
      await attempt(back())
      return
    }
    const reply = await takeCoupon(id)
    if (!reply) return
    if (!hasCode(reply, 0)) return showToast({ title: t('coupon.failed'), icon: 'error', duration: 2000 })
    showToast({ title: t('coupon.arrived'), icon: 'success', duration: 2000 })
    received(withCopy(coupon(), reply.data))
  })

  return { isReceived, take }
}

/** The shop whose coupons the page shows; -1 stands for all. */
export const shopOfCoupons = (asked?: string) => asked || AppStore.current_shop_id || ''

/** Puts a coupon that has just been received into the place of the old record. */
export const withReceived = (list: CouponRecord[], coupon: CouponRecord) =>
  list.map((one) => (one.id === coupon.id ? coupon : one))
