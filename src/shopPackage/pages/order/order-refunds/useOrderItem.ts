import { $onLaunched } from '@/app/launch'
import { useRecord } from '@/components/use/useRecord'
import { pageQuery } from '@/platform/pages'
import { orderItemGet } from '@/utils/api'

/** The line of an order that the page is opened with. */
export function useOrderItem() {
  const { orderItemId = '' } = pageQuery<{ orderItemId: string }>()
  const line = useRecord(async () => {
    await $onLaunched
    return orderItemGet(orderItemId)
  })
  void line.reload()
  return { orderItemId, line, item: line.record }
}
