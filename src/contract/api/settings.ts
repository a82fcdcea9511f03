/*
 * Fetches what the app needs around its pages: versions, the WeChat script settings, message
 * templates, industries and agreements.
 */
import { request } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

export const appVersion = ({ id, type }: { id: Id; type: Id }) =>
  request(`/mallapi/appVersion/latest?type=1&tenantId=${path(id)}&type=${path(type)}`, 'get')
/**
 * The caller supplies the whole query here, whereas appVersion builds its own.
 */
export const getUpdateApp = call('/mallapi/appVersion/latest', 'get', { mask: true })
export const getJsSdkConfig = call('/mallapi/wxjssdk/config', 'post')
export const wxTemplateMsgList = call('/mallapi/wxtemplatemsg/list', 'post')
export const shopIndustry = () => request('/upms/dict/type/shop_industry_type', 'get')

/**
 * Lives under /mall, not /mallapi like most calls here.
 */
export const getArgeeMentByType = (id: Id) =>
  request(`/mall/agreementInfo/getByType/${path(id)}`, 'get', undefined, true)
