/*
 * Reads collected goods and the progress of work orders.
 */
import type { Params } from '@/utils/api/request'
import { call } from '@/utils/api/shared'
import { getDynamicList } from '@/utils/api/workOrder'

/**
 * Either field may be missing or null, and a status may come as 2 or '2', so compare it only after
 * conversion.
 */
export interface ProcessStatusEntry {
  status?: number | string | null
  status_txt?: string | null
}

export const WorkGoodsCollectList = call('/workorder/api/workGoods/workGoodsCollectList', 'get')
/**
 * The answer may be null instead of a list.
 */
export const getDesignProcessWholeStatus = call<Params, ProcessStatusEntry[] | null>(
  '/workorder/api/workOrder/getDesignProcessWholeStatus',
  'get',
)

// Second names of calls that pages make.
export const getOrderRecord = getDynamicList
