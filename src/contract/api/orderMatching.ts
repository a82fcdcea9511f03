/*
 * Binds named operations on the road `work` to functions. None has an address of its own:
 * `operation` gets the road and the operation's name, and no options are given.
 */
import { operation } from '@/utils/api/operation'

/**
 * The text is what the server knows the operation by. The function may be renamed here, the text
 * may not.
 */
export const getWorkOrderCate = operation('work', 'OrderMatching.goods_WorkGoodsCateList')
export const getWorkGoodsList = operation('work', 'OrderMatching.goods_WorkGoodsList')
export const getMatchingGoodsCateAll = operation('work', 'OrderMatching.goods_GetGoodsCateAll')
export const matchingGoodsCmd = operation('work', 'OrderMatching.goods_WorkGoodsCmd')
export const getMatchingOrderList = operation('work', 'OrderMatching.order_GetWorkOrderList')
export const getWorkOrderStatusCount = operation('work', 'OrderMatching.order_getOrderStatusCount')
/**
 * Belongs to the goods_ group although its neighbours are order_ operations, so the prefix can't
 * be told from the position in the list.
 */
export const getMatchingProcessStatus = operation('work', 'OrderMatching.goods_GetDesignProcessWholeStatus')
export const getWorkDynamic = operation('work', 'OrderMatching.order_GetWorkDynamic')
export const getMatchingSupInfo = operation('work', 'OrderMatching.order_WorkSupInfo')
export const matchingGoodsCollectList = operation('work', 'OrderMatching.goods_WorkGoodsCollectList')
export const matchingProgrammeCmd = operation('work', 'OrderMatching.order_WorkProgrammeCmd')
export const getServiceTime = operation('work', 'OrderMatching.order_GetVideoServiceTime')
