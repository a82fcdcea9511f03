// Prize wheels, raffles, blind boxes.
import { request, type Params } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const checkActive = <T = unknown>(id: Id) => request<T>(`/mallapi/lucky/draw/check/${path(id)}`, 'get')
export const getActive = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/lucky/draw/activity/${path(id)}`, 'get')
export const luckDraw = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/lucky/draw/turntable/${path(id)}`, 'post')
export const getMyprize = <T = unknown>(activityId: Id, params?: Params) =>
  request<T>(`/mallapi/lucky/draw/myprize/${path(activityId)}`, 'get', params)
export const postActiveCount = <T = unknown>(activityId: Id, count: Id) =>
  request<T>(`/mallapi/lucky/draw/exchange/count/${path(activityId)}/${path(count)}`, 'post')
export const drawActive = call('/mallapi/lucky/draw/pickUp', 'post')
export const getActivityPage = <T = unknown>(type: Id, params: Params = {}) =>
  request<T>(`/mallapi/lucky/draw/type/${path(type)}`, 'get', params, true)
export const getRaffleActivityInfoPage = call('/mallapi/raffleActivityInfo/shop/page', 'get', true)
export const getWinningBarrage = <T = unknown>(params: Params & { activeId: Id }) =>
  request<T>(`/mallapi/raffleActivityInfo/winningBarrage/${path(params.activeId)}`, 'get', params, true)
export const getLuckNum = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/luckNum/${path(id)}`, 'get', undefined, true)
export const getPartake = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/partake/${path(id)}`, 'get', undefined, true)
export const getWinningList = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/winningList/${path(id)}`, 'get', undefined, true)
export const getActiveRule = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/rule/${path(id)}`, 'get', undefined, true)
export const getLeadInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/leadInfo/${path(id)}`, 'get', undefined, true)
export const getActiveDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/detail/${path(id)}`, 'get', undefined, true)
export const getBigWheel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/bigWheel/${path(id)}`, 'get', undefined, true)
export const getShareInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/shareInfo/${path(id)}`, 'get', undefined, true)
export const getRaffleActivityInfoConfig = <T = unknown>(activeId: Id) =>
  request<T>(`/mallapi/raffleActivityShowConfig/showConfig/${path(activeId)}`, 'get', undefined, true)
export const getRaffleInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/rafflePurchase/prize/${path(id)}`, 'get', undefined, true)
export const getRaffleResult = <T = unknown>({ spuId, count }: { spuId: Id; count: Id }) =>
  request<T>(`/mallapi/rafflePurchase/extract/${path(spuId)}/${path(count)}`, 'put')
export const getRaffleBoxDetailInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/rafflePurchase/${path(id)}`, 'get', undefined, true)
export const getRaffleCheckStock = call('/mallapi/rafflePurchaseSpu/check', 'get', true)
export const getRaffleLottery = call('/mallapi/rafflePurchaseUser/page', 'get')
export const getRaffleRecordsList = call('/mallapi/rafflePurchaseUser/page', 'get', true)
export const setRaffleBoxReceiveInfo = call('/mallapi/rafflePurchaseUser/receive', 'post', true)
export const getRaffleDealPayRecord = call('/mallapi/activityPayRecordInfo', 'post', true)
export const getBlindInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/blindBox/prize/${path(id)}`, 'get', undefined, true)
export const getBlindResult = <T = unknown>({ spuId, count }: { spuId: Id; count: Id }) =>
  request<T>(`/mallapi/blindBox/extract/${path(spuId)}/${path(count)}`, 'put')
export const getBlindBoxDetailInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/blindBox/${path(id)}`, 'get', undefined, true)
export const getBlindCheckStock = call('/mallapi/blindBoxSpu/check', 'get', true)
export const getBlindLottery = call('/mallapi/blindBoxUser/page', 'get')
export const getRecordsList = call('/mallapi/blindBoxUser/list', 'get', true)
export const setBlindBoxReceiveInfo = call('/mallapi/blindBoxUser/receive', 'post', true)
