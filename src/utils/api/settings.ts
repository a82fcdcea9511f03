// Settings of the tenant, languages, theme, start pictures, versions, agreements, WeChat applications.
import { appConfig } from '@/app/config'
import type { TenantShopConfig } from '@/app/store'
import type { Code } from '@/common/isCode'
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
  id?: string
  pdfUrl?: string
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

/** The tenant's colours: names of the older themes, and values. */
export interface MobileTheme {
  themeColor?: string
  backgroundColor?: string
  themeColorValue?: string
  activityColor?: string
  firstColor?: string
  secondColor?: string
  thirdColor?: string
  backgroundColorValue?: string
}

/** A WeChat application as the tenant has registered it. */
export interface WxAppRecord {
  /** "1": visitors from WeChat sign in through the platform's component. */
  isComponent?: Code
  id?: string
}

// Calls

/** Start-up asks for it before the first pages stand: the answer tells them the server's time, too. */
export const getTenantConfig = (asked: { userId: string }) =>
  request<TenantShopConfig | null>('/mallapi/tenant/config', 'get', asked, true, {}, true, { fresh: true })
export const getTenantInfo = () =>
  request<{ name?: string; phone?: string } | null>('/mallapi/tenant/info', 'get', undefined, true)
export const getSysconfig = <T = unknown>(asked: { key: string }) =>
  request<T>('/mallapi/sysconfig/obj', 'get', asked, false, {}, false)
export const getAllSysconfig = () =>
  request<Record<string, unknown> | null>('/mallapi/sysconfig/allValues', 'get', undefined, false, {}, false)
export const getLanList = call('/mallapi/i18n/lan', 'get', { quiet: true })
export const themeMobileGet = () => request<MobileTheme | null>('/mallapi/thememobile', 'get')
export const getInitPage = (type: Id) =>
  request<ScreenPicture[] | null>(`/mallapi/appScreenSaver/${path(type)}`, 'get', undefined, true)
export const getRichText = (params?: Params) =>
  request<AgreementText[] | null>('/mallapi/agreementInfo', 'get', params, true, {
    'tenant-id': appConfig.tenantId,
  })
export const signContract = call<{ userId?: string; agreementId?: string; signFile?: string }>(
  '/mallapi/agreementInfo/sign',
  'post',
  { mask: true },
)
export const agreementInfo = (type: Id) =>
  request<AgreementText[] | null>(`/mallapi/agreementInfo?type=${path(type)}`, 'get', undefined, true)
export const wxAppConfig = (wxAppId: Id) =>
  request<(WxAppRecord & { data?: WxAppRecord | null }) | null>(
    `/mallapi/wxapp/${path(wxAppId)}`,
    'get',
    undefined,
    false,
    {},
    false,
  )
export const qrCodeUnlimited = call<Params, string | null>('/mallapi/wxqrcode/unlimited', 'post', {
  mask: true,
})
export const getDisModeConfig = (params?: Params) =>
  request<Record<string, never> | null>(
    `/upms/tenant/fansConfig/${appConfig.tenantId}`,
    'get',
    params,
    false,
    {},
    false,
  )
export const getShareConfig = (params?: Params) =>
  request<ShareConfig | null>(`/upms/tenant/${appConfig.tenantId}`, 'get', params, false, {}, false)
export const getDictList = (dictType: Id) =>
  request<{ label: string; value: string }[] | null>(`/upms/dict/type/${path(dictType)}`, 'get')
export const getMiniprogramList = (params: Params = { appType: '1', appMode: '1' }) =>
  request<{ weixinSign?: string }[] | null>('/weixin/wxapp/listBak', 'get', params, false, {}, false)
export const getTenantPayConfig = () =>
  request<string | null>(
    `/payapi/upi/trans/getTenantPayConfig/${appConfig.tenantId}`,
    'get',
    undefined,
    false,
    {},
    false,
  )
