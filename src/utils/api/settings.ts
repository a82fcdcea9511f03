// Settings of the tenant, languages, theme, start pictures, versions, agreements, WeChat applications.
import { appConfig } from '@/app/config'
import { request, type Params } from './request'
import { call, path, type Id } from './shared'

// Records

/** A guide picture or a start-up advert. */
export interface ScreenPicture {
  imageUrl: string
  /** Seconds, for adverts. */
  showTime?: number
}

/** A text that users agree to. */
export interface AgreementText {
  agreementName?: string
  /** HTML. */
  content?: string | null
  createTime?: string
}

/** What the tenant lets its users share, and where that leads. 1 is yes. */
export interface ShareConfig {
  /** A mini-program card. */
  shareApplet?: number | string | null
  /** A poster. */
  shareHF?: number | string | null
  /** The tenant's web site. */
  shareUrl?: string | null
  /** What the code of a promotion card leads to: 1 home, 2 the registration on the web site. */
  qrcodeType?: number | string | null
  /** That registration is open. */
  shareConfig?: number | string | null
}

// Calls

export const getTenantConfig = call('/mallapi/tenant/config', 'get', true)
export const getTenantInfo = <T = unknown>() => request<T>('/mallapi/tenant/info', 'get', undefined, true)
export const getSysconfig = call('/mallapi/sysconfig/obj', 'get', false, {}, false)
export const getAllSysconfig = <T = unknown>() =>
  request<T>('/mallapi/sysconfig/allValues', 'get', undefined, false, {}, false)
export const getLanList = call('/mallapi/i18n/lan', 'get', false, {}, false)
export const themeMobileGet = <T = unknown>() => request<T>('/mallapi/thememobile', 'get')
export const getInitPage = <T = unknown>(type: Id) =>
  request<T>(`/mallapi/appScreenSaver/${path(type)}`, 'get', undefined, true)
export const appVersion = <T = unknown>({ id, type }: { id: Id; type: Id }) =>
  request<T>(`/mallapi/appVersion/latest?type=1&tenantId=${path(id)}&type=${path(type)}`, 'get')
export const getUpdateApp = call('/mallapi/appVersion/latest', 'get', true)
export const getRichText = <T = AgreementText[] | null>(params?: Params) =>
  request<T>('/mallapi/agreementInfo', 'get', params, true, { 'tenant-id': appConfig.tenantId })
export const signContract = call('/mallapi/agreementInfo/sign', 'post', true)
export const agreementInfo = <T = unknown>(type: Id) =>
  request<T>(`/mallapi/agreementInfo?type=${path(type)}`, 'get', undefined, true)
export const wxAppConfig = <T = unknown>(wxAppId: Id) =>
  request<T>(`/mallapi/wxapp/${path(wxAppId)}`, 'get', undefined, false, {}, false)
export const getJsSdkConfig = call('/mallapi/wxjssdk/config', 'post')
export const qrCodeUnlimited = call('/mallapi/wxqrcode/unlimited', 'post', true)
export const wxTemplateMsgList = call('/mallapi/wxtemplatemsg/list', 'post')
export const getDisModeConfig = <T = unknown>(params?: Params) =>
  request<T>(`/upms/tenant/fansConfig/${appConfig.tenantId}`, 'get', params, false, {}, false)
export const getShareConfig = <T = ShareConfig | null>(params?: Params) =>
  request<T>(`/upms/tenant/${appConfig.tenantId}`, 'get', params, false, {}, false)
export const shopIndustry = <T = unknown>() => request<T>('/upms/dict/type/shop_industry_type', 'get')
export const getDictList = <T = unknown>(dictType: Id) =>
  request<T>(`/upms/dict/type/${path(dictType)}`, 'get')
export const getMiniprogramList = <T = unknown>(params: Params = { appType: '1', appMode: '1' }) =>
  request<T>('/weixin/wxapp/listBak', 'get', params, false, {}, false)
export const getArgeeMentByType = <T = unknown>(id: Id) =>
  request<T>(`/mall/agreementInfo/getByType/${path(id)}`, 'get', undefined, true)
export const getTenantPayConfig = <T = unknown>() =>
  request<T>(`/payapi/upi/trans/getTenantPayConfig/${appConfig.tenantId}`, 'get', undefined, false, {}, false)
