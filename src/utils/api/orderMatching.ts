// Operations of the order matching: work orders and their workers, from the older back end. The newer calls stand in
// `workOrder`.
import { creating } from './creating'
import { operation } from './operation'

// Records

/** What a customer says of a worker. */
export interface WorkComment {
  headimg_url?: string | null
  user_name?: string | null
  add_time?: string
  score?: number | string | null
  comment?: string | null
  /** Some may be empty. */
  img_url?: string[] | null
}

export interface Worker {
  id: string
  pic_url?: string
  real_name?: string
  city?: string
  skill_description?: string
  service_count?: number | string
  score?: number | string
}

/** A service that was put aside. */
export interface WorkCartLine {
  id: string
  goods_id: string
  goods_name?: string | null
  price?: number | string | null
  quantity?: number | string | null
  img_url?: string | null
  work_type_id?: string | null
  /** The form that was filled in for it. */
  from_id?: string | null
}

/** A worker as the older lists know them. */
export interface MasterRecord {
  id: string
  pic_url?: string | null
  level_name?: string | null
  name?: string | null
  city?: string | null
  /** What they do. */
  skill_description?: string | null
  service_count?: number | string | null
  score?: number | string | null
}

type Page = { page: number; limit: number }

// Calls

export const workGoodsAddCart = operation<{ cmd: 'add' | 'save' | 'rm' } & Partial<WorkCartLine>>(
  'work',
  'OrderMatching.cart_CartCmd',
)
/** News of recent work orders. */
export const getMatchingOrderNews = operation<void, { title?: string }[] | null>(
  'work',
  'OrderMatching.order_GetWorkOrderDynamic',
)
/** Places an order; `goods_list` is JSON. */
export const matchingOrderPay = operation<
  { user_id?: string; user_name?: string | null; app_type: 'MA'; goods_list: string; from_id: string },
  { orderInfo?: { order_no: string } | null; orderSn?: string | null } | null
>('work', 'OrderMatching.order_PayOrder', { mask: true })
export const getCartList = operation<Page, { list?: WorkCartLine[] | null } | null>(
  'work',
  'OrderMatching.cart_GetCartList',
)
export const matchingOrderCmd = operation('work', 'OrderMatching.order_WorkOrderCmd')
export const getWorkOrderParentStatusCount = operation<void, Record<string, number | string> | null>(
  'work',
  'OrderMatching.order_GetWorkOrderStatusInfo',
)
export const getMasterList = operation<
  Page & { sort_value: 'asc' | 'desc'; sort_name?: string; field_name?: 'area'; field_value?: string },
  { list?: MasterRecord[] | null; count?: number | string } | null
>('work', 'OrderMatching.worker_WorkerList')
export const getMasterDetail = operation<{ cmd: 'get'; id: string; cmd_value: 1 }, MasterRecord | null>(
  'work',
  'OrderMatching.worker_WorkerCmd',
)
export const getMatchingWorkerList = operation<
  Page & { sort_name?: string; sort_value?: string },
  { list?: Worker[] | null } | null
>('work', 'OrderMatching.worker_WorkerList')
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
/** `img_url`: addresses with "," between them. */
export const afterSalesStatement = creating(
  'appeal',
  operation<{
    order_id: string
    reason: string
    img_url: string
    description: string
  }>('work', 'OrderMatching.order_AfterSalesStatement'),
  { by: ['order_id'] },
)
