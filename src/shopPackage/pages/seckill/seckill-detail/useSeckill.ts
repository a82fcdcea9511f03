import { computed } from 'vue'
import { t } from '@/app/translator'
import { plainLine, promotionLine } from '@/components/goods/chooser/orderLine'
import { confirmOrder, traitsOf } from '@/components/promotions/confirmOrder'
import { useClock } from '@/components/use/useClock'
import { useRecord } from '@/components/use/useRecord'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { onShow } from '@/platform/pages'
import { orderMarketTypes, seckillInfoGet } from '@/utils/api'
import { hallState, hourLeft } from '../halls'

/** A seckill at its place in a hall, read again whenever the page is shown, and the two ways to buy. */
export function useSeckill(placeId: string) {
  const detail = useRecord(() => seckillInfoGet(placeId), { mayBeGone: true })
  const { record: seckill } = detail
  onShow(detail.reload)

  const now = useClock()
  /** The state of the hall; goods that belong to none can't be bought by their seckill. */
  const state = computed(() => {
    const { seckillHall } = seckill.value ?? {}
    return seckillHall ? hallState(seckillHall, now.value) : 3
  })
  /** Milliseconds until the hall ends, while it runs. */
  const timeLeft = computed(() => (state.value === 2 ? hourLeft(now.value) : 0))

  function variant() {
    const { goodsSpu, goodsSku, shopInfo, picUrl } = seckill.value ?? {}
    return goodsSpu && goodsSku ? { goods: goodsSpu, sku: goodsSku, shopInfo, picture: picUrl } : undefined
  }

  const { submit: toSeckill } = useSubmitGuard(async () => {
    if (state.value !== 2) return showToast(t('seckillDetail.cannotSeckill'))
    const bought = variant()
    const { id = '', seckillPrice, limitNum, seckillNum } = seckill.value!
    const isSoldOut = Number(limitNum) > 0 && Number(seckillNum) >= Number(limitNum)
    if (!bought || isSoldOut || !(Number(bought.sku.stock) > 0))
      return showToast(t('seckillDetail.stockinsufficient'))
    const marks = {
      salesPrice: seckillPrice,
      orderType: '3',
      newbornId: id,
      orderMarketType: orderMarketTypes.seckill,
      relationId: placeId,
    }
    await confirmOrder(
      promotionLine(bought, marks),
      traitsOf(bought.goods),
      '/shopPackage/pages/seckill/seckill-order-confirm/index',
    )
  })

  /** Buys at the ordinary price, whatever the hour. */
  const { submit: tobuy } = useSubmitGuard(async () => {
    const bought = variant()
    if (bought) await confirmOrder(plainLine(bought), traitsOf(bought.goods))
  })

  return { detail, state, timeLeft, toSeckill, tobuy }
}
