import { ref, shallowRef } from 'vue'
import { $onLaunched } from '@/app/launch'
import { pageQuery } from '@/platform/pages'
import { attempt, orderItemGet, type OrderItem } from '@/utils/api'

/** The line of an order that the page is opened with. */
export function useOrderItem() {
  const { orderItemId = '' } = pageQuery<{ orderItemId: string }>()
  const item = shallowRef<OrderItem>()
  const isLost = ref(false)

  async function load() {
    isLost.value = false
    await $onLaunched
    const reply = await attempt(orderItemGet(orderItemId))
    item.value = reply?.data ?? undefined
    isLost.value = !item.value
  }
  void load()
  return { orderItemId, item, isLost, load }
}
