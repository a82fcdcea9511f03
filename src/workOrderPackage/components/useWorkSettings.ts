import { reactive, readonly } from 'vue'
import { attempt, getSysconfig } from '@/utils/api'

/** Whether pages that follow an order tell its prices and offer refunds. Both are false until that is known. */
export function useWorkSettings() {
  const settings = reactive({ showPrices: false, showRefund: false })
  void attempt(getSysconfig<Partial<typeof settings> | null>({ key: 'work.order' })).then((reply) => {
    const { showPrices = true, showRefund = true } = reply?.data || {}
    Object.assign(settings, { showPrices, showRefund })
  })
  return readonly(settings)
}
