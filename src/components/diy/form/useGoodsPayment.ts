import { onScopeDispose, watch } from 'vue'
import { whileAway } from '@/app/globalData'
import { t } from '@/app/translator'
import { usePolling } from '@/components/use/usePolling'
import { showLoading } from '@/platform/dialogs'
import { payUtil } from '@/utils'
import { attempt, getPayStatus, goodsGet, orderNew, postAllPurposePay } from '@/utils/api'
import { amountOf, orderOf, payRequestOf, type FormGoods, type NewOrder } from './goodsOrder'

/** A confirmation that keeps the server waiting longer doesn't hold the page. */
const longestMask = 20_000

/**
 * Orders the goods that a form belongs to, and pays. Each step is taken once: after a failure or a cancelled payment
 * the next run goes on where the last one ended, with the same order.
 */
export function useGoodsPayment(goodsId: () => string | undefined) {
  let goods: FormGoods | undefined
  let order: NewOrder | undefined

  const readGoods = async () => {
    const id = goodsId()
    // An order belongs to the goods that it was made for.
    order = undefined
    goods = id ? (await attempt(goodsGet<FormGoods>(id)))?.data : undefined
  }

  const { polling, start } = usePolling(async () => (await getPayStatus<boolean>(order!.id!)).data === true)
  let hideMask = () => {}
  watch(polling, (asking) => {
    hideMask()
    if (!asking) return
    const hide = showLoading(t('pay.results'))
    const timer = setTimeout(hide, longestMask)
    hideMask = () => {
      clearTimeout(timer)
      hide()
    }
  })
  onScopeDispose(() => hideMask())

  /** True once the user has paid. */
  async function pay(): Promise<boolean> {
    if (!goods) await readGoods()
    if (!goods) return false
    order ??= (await attempt(orderNew<NewOrder>(orderOf(goods))))?.data
    if (!order) return false
    const reply = await attempt(postAllPurposePay(payRequestOf(order, goods)))
    if (!reply) return false
    if (amountOf(goods) <= 0) return true
    const result = await attempt(whileAway(() => payUtil(reply.data, '1')))
    if (result?.payChannel === 11) start()
    return Boolean(result)
  }

  return { readGoods, pay }
}
