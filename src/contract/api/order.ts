/*
 * Places orders, follows their delivery and works out freight.
 */
import { getLogisticsInfo } from '@/utils/api/order'
import { request, type Params } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'
import { groupLeaderHeaders } from './shared'

/**
 * The headers are built at each call, so an order carries the group leader and pick-up point that
 * storage holds at that moment, not those from when the module was loaded.
 */
export const orderSub = (params?: Params) =>
  request('/mallapi/orderinfo', 'post', params, true, groupLeaderHeaders())
export const orderLogisticsGet = (id: Id) => request(`/mallapi/orderinfo/orderlogistics/${path(id)}`, 'get')
export const getRafflePay = call('/mallapi/orderinfo/unifiedOrder3', 'post', { mask: true })
export const calcGoodsFreight = call('/mallapi/freight/calFee', 'post')

// Second names of calls that pages make.
export const getRaffleLogisticsInfo = getLogisticsInfo
