// Decorated pages, their recommendations, pop-up adverts.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const pagedevise = <T = unknown>(pageType: Id) =>
  request<T>(`/mallapi/pagedevise?pageType=${path(pageType)}`, 'get')
export const pagedeviseShop = <T = unknown>(shopId: Id) =>
  request<T>(`/mallapi/pagedevise?pageType=2&shopId=${path(shopId)}`, 'get')
export const getShopMode = call('/mallapi/pagedevise/diy/indexmode', 'get', false, { 'client-type': 'APP' })
export const getDiyPageData = call('/mallapi/pagedevise/diy', 'get', false, { 'client-type': 'APP' })
export const getMicroPageData = call('/mallapi/pagedevise/diy/micro', 'get')
export const getDiyGoodsList4Recommend = call('/mallapi/diy/spu/recommond', 'post')
export const getDefaultImg = call('/mallapi/diy/config/pic', 'get')
export const seckillRecommond = call('/mallapi/diy/seckill/recommond2', 'post')
export const bargainRecommond = call('/mallapi/diy/bargain/index2', 'post')
export const groupInfoDoughRecommond = call('/mallapi/diy/grouponinfo/recommond', 'post')
export const posterBg = call('/mallapi/material/detail', 'get', true)
export const getValidAd = call('/mallapi/cPopUpAd/validAd', 'get', true)
export const showValidAd = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/cPopUpAd/record/show/${path(id)}`, 'post', undefined, true)
export const openValidAd = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/cPopUpAd/record/open/${path(id)}`, 'post', undefined, true)
