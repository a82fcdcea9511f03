// Operations of the work orders. Newer calls of the same names stand in `utils/api`.
import { operation } from './api'

// Records

/** What a customer says of a worker. */
export interface WorkComment {
  headimg_url?: string | null
  user_name?: string | null
  add_time?: string
  /**
   * May come as a number or as text, so convert it before calculating.
   */
  score?: number | string | null
  comment?: string | null
  /** Some may be empty. */
  img_url?: (string | null)[] | null
}

/**
 * Only the id is certain; a view has to cope without each of the others. The count and the score
 * may be text, and compared as text '10' comes before '9'.
 */
export interface Worker {
  id: string
  pic_url?: string
  real_name?: string
  city?: string
  skill_description?: string
  service_count?: number | string
  score?: number | string
}

/**
 * What the typed list calls below send to choose a part of the list.
 */
type Page = { page: number; limit: number }

// Calls

export const getWorkOrderCate = operation('work', 'OrderMatching.goods_WorkGoodsCateList')
/**
 * Without type arguments a call has the default types of operation, so nothing here describes its
 * parameters or its answer.
 */
export const getWorkGoodsList = operation('work', 'OrderMatching.goods_WorkGoodsList')
export const getGoodsCateAll = operation('work', 'OrderMatching.goods_GetGoodsCateAll')
export const workGoodsCmd = operation('work', 'OrderMatching.goods_WorkGoodsCmd')
/**
 * Posts a signed record with the user's id and token to the work router. As the router tests show
 * for operations of this file, a code of -1 still resolves, so callers have to check the code,
 * while HTTP status 500 rejects.
 */
export const workGoodsAddCart = operation('work', 'OrderMatching.cart_CartCmd')
/** News of recent work orders. */
export const getOrderRecord = operation<void, { title?: string }[] | null>(
  'work',
  'OrderMatching.order_GetWorkOrderDynamic',
)
export const workOrderPay = operation('work', 'OrderMatching.order_PayOrder')
export const getCartList = operation('work', 'OrderMatching.cart_GetCartList')
export const ordeWorkOrderCmd = operation('work', 'OrderMatching.order_WorkOrderCmd')
export const getWorkOrderList = operation('work', 'OrderMatching.order_GetWorkOrderList')
export const getWorkOrderStatusCount = operation('work', 'OrderMatching.order_getOrderStatusCount')
/**
 * Takes no parameters. The counts come by name, each as a number or as text, and the whole record
 * may be null.
 */
export const getWorkOrderParentStatusCount = operation<void, Record<string, number | string> | null>(
  'work',
  'OrderMatching.order_GetWorkOrderStatusInfo',
)
export const getDesignProcessWholeStatus = operation(
  'work',
  'OrderMatching.goods_GetDesignProcessWholeStatus',
)
export const getWorkDynamic = operation('work', 'OrderMatching.order_GetWorkDynamic')
/**
 * Sends the same operation as getWorkerList, which also types the parameters and the answer. A
 * change of the operation's name concerns both.
 */
export const getMasterList = operation('work', 'OrderMatching.worker_WorkerList')
export const getMasterDetail = operation('work', 'OrderMatching.worker_WorkerCmd')
export const getWorkSupInfo = operation('work', 'OrderMatching.order_WorkSupInfo')
export const WorkGoodsCollectList = operation('work', 'OrderMatching.goods_WorkGoodsCollectList')
/**
 * Both the answer and its list may be null, so an empty result needs a fallback at each level.
 */
export const getWorkerList = operation<
  Page & { sort_name?: string; sort_value?: string },
  { list?: Worker[] | null } | null
>('work', 'OrderMatching.worker_WorkerList')
export const WorkProgrammeCmd = operation('work', 'OrderMatching.order_WorkProgrammeCmd')
/** What others say of the user's own work. */
export const order_GetWorkComment = operation<
  Page,
  { list?: WorkComment[] | null; total?: number | string } | null
>('work', 'OrderMatching.order_GetWorkComment')
/** The worker that a user is, by the id that the chats know them by; nothing for everybody else. */
export const getIsWorker = operation<{ user_id: string }, { id?: string } | null>(
  'work',
  'OrderMatching.worker_getWorkerInfo',
)
export const afterSalesStatement = operation('work', 'OrderMatching.order_AfterSalesStatement')
export const getServiceTime = operation('work', 'OrderMatching.order_GetVideoServiceTime')
