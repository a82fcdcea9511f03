// Work orders.
import type { ApiPage } from './request'
import { call } from './shared'

// Records

export interface WorkGoods {
  id: string
  goodsName?: string
  /** Addresses with "," between them. */
  images?: string | null
  introduction?: string | null
  sales?: number | null
  price?: number | string | null
}

// Calls

export const workGoodsCmd = call('/workorder/api/workGoods/cmd', 'post')
export const workGoodsPage = call<ApiPage<WorkGoods>>('/workorder/api/workGoods/page', 'get')
export const WorkGoodsCollectList = call('/workorder/api/workGoods/workGoodsCollectList', 'get')
export const workOrderPay = call('/workorder/api/workOrder/submitOrder', 'post')
export const ordeWorkOrderCmd = call('/workorder/api/workOrder/cmd', 'post')
export const getWorkOrderList = call('/workorder/api/workOrder/page', 'get')
export const getOrderRecord = call('/workorder/api/workOrder/getDynamicList', 'get')
export const workGoodsCateList = call('/workorder/api/workGoods/workGoodsCateList', 'get')
export const getGoodsCateAll = call('/workorder/api/workGoods/getGoodsCateAll', 'get')
export const getDesignProcessWholeStatus = call('/workorder/api/workOrder/getDesignProcessWholeStatus', 'get')
export const getDynamicList = call('/workorder/api/workOrder/getDynamicList', 'get')
export const getWorkSupInfo = call('/workorder/api/workOrder/getWorkSupInfo', 'get')
export const getWorkerList = call('/workorder/api/worker/page', 'get')
export const getWorkerCmd = call('/workorder/api/worker/cmd', 'post')
export const getProgrammeList = call('/workorder/api/workOrder/getProgrammeList', 'get')
export const WorkProgrammeCmd = call('/workorder/api/workOrder/programmeCmd', 'post')
