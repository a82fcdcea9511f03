/*
 * Fetches page layouts, flash sale suggestions and poster material.
 */
import { request } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

export const pagedevise = (pageType: Id) => request(`/mallapi/pagedevise?pageType=${path(pageType)}`, 'get')
/**
 * The page type is fixed at 2 and only the shop varies; pagedevise sends any type, without a shop.
 */
export const pagedeviseShop = (shopId: Id) =>
  request(`/mallapi/pagedevise?pageType=2&shopId=${path(shopId)}`, 'get')
export const seckillRecommond = call('/mallapi/diy/seckill/recommond2', 'post')
export const posterBg = call('/mallapi/material/detail', 'get', { mask: true })
