// Work-order and health operations of the signed routers. The pages test a reply's `code` themselves.
import { appConfig, settings } from '@/app/config'
import { getUser } from '@/app/session'
import { dateFormat } from '@/common/date'
import { askRouter, type RouterParams, type RouterReply } from './routerRequest'
import { routerSignature } from './routerSignature'

export { dateFormat }

/** Succeeds with any reply of HTTP status 200; fails with the whole answer otherwise. */
export async function signedRouterRequest<T = unknown>(
  route: string,
  { isDisabledUserId, ...params }: RouterParams = {},
  httpMethod = 'POST',
  service = 'work',
): Promise<RouterReply<T>> {
  const user = getUser()
  const sent: RouterParams = {
    ...params,
    method: route,
    tenant_id: params.tenant_id || appConfig.tenantId,
    timestamp: dateFormat('YYYY-mm-dd HH:MM:SS', new Date()),
    user_id: params.user_id || (isDisabledUserId ? params.user_id : user.id),
    user_token: params.user_token || user.token,
  }
  sent.sign = routerSignature(sent, settings.workOrderRouterKey)
  const answer = await askRouter<T>(`${appConfig.basePath}/${service}/router/rest`, httpMethod, sent, {
    'Content-Type': 'application/json',
  })
  return answer.status === 200 ? answer.data : Promise.reject(answer)
}

/** What a customer says of a worker. */
export interface WorkComment {
  headimg_url?: string | null
  user_name?: string | null
  add_time?: string
  score?: number | string | null
  comment?: string | null
  /** Some may be empty. */
  img_url?: (string | null)[] | null
}

/* @__NO_SIDE_EFFECTS__ */
const operation =
  (route: string, service = 'work') =>
  <T = unknown>(params?: RouterParams) =>
    signedRouterRequest<T>(route, params, 'POST', service)

export const getWorkOrderCate = operation('OrderMatching.goods_WorkGoodsCateList')
export const getWorkGoodsList = operation('OrderMatching.goods_WorkGoodsList')
export const getGoodsCateAll = operation('OrderMatching.goods_GetGoodsCateAll')
export const workGoodsCmd = operation('OrderMatching.goods_WorkGoodsCmd')
export const workGoodsAddCart = operation('OrderMatching.cart_CartCmd')
export const getOrderRecord = <T = unknown>() =>
  signedRouterRequest<T>('OrderMatching.order_GetWorkOrderDynamic')
export const workOrderPay = operation('OrderMatching.order_PayOrder')
export const getCartList = operation('OrderMatching.cart_GetCartList')
export const ordeWorkOrderCmd = operation('OrderMatching.order_WorkOrderCmd')
export const getWorkOrderList = operation('OrderMatching.order_GetWorkOrderList')
export const getWorkOrderStatusCount = operation('OrderMatching.order_getOrderStatusCount')
export const getWorkOrderParentStatusCount = operation('OrderMatching.order_GetWorkOrderStatusInfo')
export const getDesignProcessWholeStatus = operation('OrderMatching.goods_GetDesignProcessWholeStatus')
export const getWorkDynamic = operation('OrderMatching.order_GetWorkDynamic')
export const getMasterList = operation('OrderMatching.worker_WorkerList')
export const getMasterDetail = operation('OrderMatching.worker_WorkerCmd')
export const getWorkSupInfo = operation('OrderMatching.order_WorkSupInfo')
export const WorkGoodsCollectList = operation('OrderMatching.goods_WorkGoodsCollectList')
export const getWorkerList = operation('OrderMatching.worker_WorkerList')
export const WorkProgrammeCmd = operation('OrderMatching.order_WorkProgrammeCmd')
export const orderGetWorkComment = operation('OrderMatching.order_GetWorkComment')
export const getIsWorker = operation('OrderMatching.worker_getWorkerInfo')
export const afterSalesStatement = operation('OrderMatching.order_AfterSalesStatement')
export const order_GetWorkComment = operation('OrderMatching.order_GetWorkComment')
export const getServiceTime = operation('OrderMatching.order_GetVideoServiceTime')
export const hangService = <T = unknown>(route: string, params?: RouterParams) =>
  signedRouterRequest<T>(route, params)

export const skinCheck = operation('HealthManage.SkinCheck', 'php')
export const questionnaire = operation('HealthManage.Questionnaire', 'php')
export const getReport = operation('HealthManage.getUserReportInfo', 'php')
export const reporting = operation('HealthManage.CorporeityResult', 'php')
export const getReportDetail = operation('HealthManage.getReportOne', 'php')
export const getReportArticle = operation('HealthManage.getProgrammeOne', 'php')
