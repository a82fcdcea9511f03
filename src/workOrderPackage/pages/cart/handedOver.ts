import { getStorage } from '@/platform/storage'
import { listOf, type WorkerRecord } from '@/utils/api'
import {
  cartLines,
  directLines,
  fromCart,
  savedAnswers,
  type CartLineToOrder,
  type WorkOrderGoodsLine,
} from '../../components/orderLines'

/** What the pages before have left for an order. */
interface HandedOver {
  lines: WorkOrderGoodsLine[]
  /** The saved answers of the service's form. */
  fromId: string
  /** Whom the user has chosen, and their shop. */
  workerId: string
  assignShopId: string
  /** The places in the cart, with "," between them. */
  inCart: string
}

/** Read once, when the page opens: pages that open above it leave their own. */
export function handedOver(from: string): HandedOver {
  if (from === '购物车') {
    const { goodsList } = getStorage<{ goodsList?: CartLineToOrder[] }>(cartLines) || {}
    const lines = listOf(goodsList)
    return {
      lines: lines.map(fromCart),
      fromId: lines.find(({ from_id }) => from_id)?.from_id ?? '',
      workerId: '',
      assignShopId: '',
      inCart: lines.map(({ id }) => id).join(),
    }
  }
  const lines = listOf(getStorage<WorkOrderGoodsLine[]>(directLines) || [])
  const workerId = getStorage<string>('workerId')
  const worker = getStorage<Partial<WorkerRecord>>('workerInfo') || {}
  return {
    lines,
    // What was filled in last may belong to another service.
    fromId: lines.some(({ formId }) => formId) ? getStorage<string>(savedAnswers) : '',
    workerId,
    assignShopId: String(worker.id) === workerId ? (worker.shop_id ?? '') : '',
    inCart: '',
  }
}
