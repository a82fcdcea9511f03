// Goods, their SKUs, specifications, assurances and ratings.
import { request, type Params } from './request'
import { call, formEncoded, listBody, path, type Id } from './shared'

// Records

// Calls

export const goodsPage = call('/mallapi/goodsspu/page', 'get')
export const goodsGet = <T = unknown>(id: Id, showLoading = false) =>
  request<T>(`/mallapi/goodsspu/${path(id)}`, 'get', undefined, showLoading)
export const pointsGoodsGet = <T = unknown>(params?: Params) =>
  request<T>('/mallapi/goodsspu/page', 'get', { pointsBuyType: 10, ...params }, true, formEncoded)
export const getServiceGoods = call('/mallapi/goodsspu/service/page', 'get')
export const getAppointGoods = call('/mallapi/goodsspu/package/page', 'get')
export const requiredPointClassification = <T = unknown>(shopId: Id) =>
  request<T>(`/mallapi/goodsspu/getByShopId/${path(shopId)}`, 'get')
export const getSpusByCategory = call('/mallapi/goodsspu/getSpusByCategory', 'get')
export const getGoosList = call('/mallapi/goodsspu/page', 'get')
export const getDefaultSpu = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/goodsspu/getDefaultSpu/${path(id)}`, 'get')
export const getIdByParentIdAndShopId = call('/mallapi/goodsspu/getIdByParentIdAndShopId', 'get', true)
export const getWorkerGoods = <T = unknown>(userId: Id) =>
  request<T>('/mallapi/goodsspu/getMyShopSpu', 'get', { userId })
export const getShopGoods = <T = unknown>(shopId: Id) =>
  request<T>(`/mallapi/goodsspu/getAllShopSpu/${path(shopId)}`, 'get')
export const getGoodsSpu = <T = unknown>(id: Id) => request<T>(`/mallapi/goodsspu/${path(id)}`, 'get')
export const getGoodsByLabels = call('/mallapi/goodsspu/getGoodsByLabels', 'post', true)
export const getSkuBySpec = call('/mallapi/goodssku/getSkuBySpec', 'get')
export const getSkuSpec = call('/mallapi/goodssku/getSkuBySpec', 'get')
export const goodsSpecGet = call('/mallapi/goodsspuspec/tree', 'get', true)
export const getByName = call('/mallapi/goodsspuspec/getByName', 'get')
export const goodsSkuMaterial = call('/mallapi/goodsSkuMaterial/getBySpuId', 'post')
export const getBySpuIdAndSpecValueId = call('/mallapi/goodsSkuMaterial/getBySpuIdAndSkuId', 'get')
export const getGoodsAttribute = call('/mallapi/goodsattributegroup/info', 'get')
export const goodsAppraisesAdd = <T = unknown>(appraisals: unknown[]) =>
  request<T>('/mallapi/goodsappraises', 'post', listBody(appraisals), true)
export const goodsAppraisesPage = call('/mallapi/goodsappraises/page', 'get')
export const userAppraisesPage = call('/mallapi/goodsappraises/page/user', 'get')
export const goodsappraises = call('/mallapi/goodsappraises/page', 'get')
export const postGoodsappraises = <T = unknown>(appraisals: unknown[]) =>
  request<T>('/mallapi/goodsappraises', 'post', listBody(appraisals))
export const wholesaleGoodsDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/goodspurchasesprice/${path(id)}`, 'get')
export const listEnsureBySpuId = call('/mallapi/ensuregoods/listEnsureBySpuId', 'get', true)
