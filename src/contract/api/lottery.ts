/*
 * Reads draws and raffles by an id or type in the path, and posts for payment records.
 */
import { request, type Params } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

/**
 * The type goes into the path; the other parameters default to an empty object.
 */
export const getActivityPage = (type: Id, params: Params = {}) =>
  request(`/mallapi/lucky/draw/type/${path(type)}`, 'get', params, true)

export const getRaffleBoxDetailInfo = (id: Id) =>
  request(`/mallapi/rafflePurchase/${path(id)}`, 'get', undefined, true)
export const getRaffleDealPayRecord = call('/mallapi/activityPayRecordInfo', 'post', { mask: true })
