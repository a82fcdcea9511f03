/*
 * Holds what a menu page knows of one shop and reloads it piece by piece. Each loader goes through
 * attempt and fills its own ref, so load can run all three at once. The opening state is derived
 * from the loaded shop and a clock, and follows both without another request.
 */
import { computed, ref, shallowRef } from 'vue'
import { useClock } from '@/components/use/useClock'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import {
  attempt,
  foodusercollectAdd,
  foodusercollectDel,
  getCouponsX,
  getNearlyFoodShop,
  getShopImg,
  hasCode,
  listOf,
  withoutMask,
  type CouponRecord,
  type TakeawayShop,
  type TakeawaySlide,
} from '@/utils/api'
import { isOpen } from './openingHours'

/** A shop as its menu presents it: whether it delivers now, its offers, its pictures. */
export function useMenuShop(shopId: string) {
  const shop = shallowRef<TakeawayShop>()
  const coupons = shallowRef<CouponRecord[]>([])
  const slides = shallowRef<TakeawaySlide[]>([])
  /** Yuan from which it delivers; 0 for any order. A record without it leaves what was known. */
  const minPrice = ref(0)

  const now = useClock()
  const isInTime = computed(() => isOpen(shop.value?.takeOutSetVo, now.value))
  // Compared as text, so 0 and '0' both count; a missing status doesn't.
  const isOffLine = computed(() => String(shop.value?.baseSetVo?.status ?? '') === '0')

  async function getShopInfo() {
    const reply = await attempt(getNearlyFoodShop(shopId))
    if (!reply?.data) return
    shop.value = reply.data
    minPrice.value = Number(reply.data.takeOutSetVo?.minPrice) || minPrice.value
  }

  async function getShopCoupon() {
    const query = { searchCount: false, current: 1, size: 50, ascs: 'sort', descs: '' }
    const reply = await attempt(getCouponsX({ ...query, belongId: shopId, belongFlag: 2 }))
    if (reply) coupons.value = listOf(reply.data?.records)
  }

  async function getShopImages() {
    const reply = await attempt(withoutMask(() => getShopImg(shopId)))
    // Unlike the coupons, which stay as they were, the slides are emptied when the request fails.
    slides.value = listOf(reply?.data).filter(({ image }) => image)
  }

  const load = () => Promise.all([getShopCoupon(), getShopInfo(), getShopImages()])

  const receiveCoupon = (coupon: CouponRecord) =>
    (coupons.value = coupons.value.map((one) => (one.id === coupon.id ? coupon : one)))

  const { submit: toggleFavourite } = useSubmitGuard(async () => {
    // The id tells whether the shop is kept and is also what its removal needs.
    const kept = shop.value?.collectId
    const reply = await attempt(
      kept ? foodusercollectDel(kept) : foodusercollectAdd({ relationIds: [shopId], type: '2' }),
    )
    // Reading the shop again brings the current collectId, by which the next tap chooses between
    // adding and removing.
    if (reply && hasCode(reply, 0)) await getShopInfo()
  })

  return {
    shop,
    coupons,
    slides,
    minPrice,
    isInTime,
    isOffLine,
    load,
    getShopInfo,
    getShopCoupon,
    receiveCoupon,
    toggleFavourite,
  }
}

export type MenuShop = ReturnType<typeof useMenuShop>
