/*
 * Reads goods, their specifications and their materials, and lends second names to some shared
 * calls. An id that belongs in the path gets a small function of its own, while `call` serves
 * where the caller hands over parameters.
 */
import { getSkuBySpec, goodsAppraisesPage, goodsGet, goodsPage } from '@/utils/api/goods'
import { request } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

export const requiredPointClassification = (shopId: Id) =>
  request(`/mallapi/goodsspu/getByShopId/${path(shopId)}`, 'get')
export const getDefaultSpu = (id: Id) => request(`/mallapi/goodsspu/getDefaultSpu/${path(id)}`, 'get')
export const getGoodsByLabels = call('/mallapi/goodsspu/getGoodsByLabels', 'post', { mask: true })
export const getByName = call('/mallapi/goodsspuspec/getByName', 'get')
export const goodsSkuMaterial = call('/mallapi/goodsSkuMaterial/getBySpuId', 'post')
/**
 * A GET, although the look-up by SPU just above is a POST to the same resource.
 */
export const getBySpuIdAndSpecValueId = call('/mallapi/goodsSkuMaterial/getBySpuIdAndSkuId', 'get')
export const wholesaleGoodsDetail = (id: Id) => request(`/mallapi/goodspurchasesprice/${path(id)}`, 'get')

// Second names of calls that pages make.
export const goodsappraises = goodsAppraisesPage
/**
 * The same function object as goodsPage, so a change there reaches both names.
 */
export const getGoosList = goodsPage
export const getGoodsSpu = goodsGet
export const getSkuSpec = getSkuBySpec
