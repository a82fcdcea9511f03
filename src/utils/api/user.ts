// The signed-in user: profile, assets, look-ups of other users.
import type { PromotedUser } from './distribution'
import type { EnterpriseRecord } from './enterprise'
import { request, type ApiPage } from './request'
import { call, path, type Id } from './shared'

// Records

/** An agent, found by phone number or invitation code. */
export interface DisMember {
  uid?: string
  name?: string | null
  avatar?: string | null
}

/** What the user has bought in the mall, in yuan. */
export interface ConsumptionRecord {
  totalAmount?: number | string | null
}

// Calls

export const userInfoUpdateByMa = call('/mallapi/userinfo/ma', 'put', true)
export const userInfoUpdateByMp = call('/mallapi/userinfo/mp', 'put', true)
export const userInfoGet = <T = unknown>() => request<T>('/mallapi/userinfo', 'get')
export const getUserInfoByCode = call('/mallapi/userinfo/byCode', 'get', false, {}, false)
export const userInfoUpdate = call('/mallapi/userinfo', 'put', true)
export const userAvatarGet = call('/mallapi/userinfo/headimg', 'get')
export const getUserCoin = call('/mallapi/userinfo/das/asset', 'get')
export const distributionPromotionPage = call<ApiPage<PromotedUser> | null>('/mallapi/userinfo/page', 'get')
export const disMemberInfo = call('/mallapi/userinfo/getDisMemberInfo', 'get', true)
export const addBindGroupLeader = call('/mallapi/userinfo/headgroup/bind', 'post')
export const getUserSumary = call('/mallapi/userinfo/das/asset', 'get', true)
export const checkUser = call('/mallapi/userinfo/checkUser', 'get', true)
export const checkUsernoModal = call('/mallapi/userinfo/checkUser', 'get', true, {}, false)
export const getMembers = call('/mallapi/userinfo/getUserListByType', 'get', true)
export const getByPhone = <T = unknown>(phone: Id) =>
  request<T>(`/mallapi/userinfo/getByPhone/${path(phone)}`, 'get')
export const getUplink = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/userinfo/member/uplink/${path(id)}`, 'get')
export const bindBusiness = <T = unknown>() =>
  request<T>('/mallapi/userinfo/bindsys/status', 'get', undefined, false, {}, false)
export const getMicroShopLeader = call('/mallapi/user/headgroup', 'get', false, {}, false)
export const userRecord = <T = ConsumptionRecord | null>() => request<T>('/mallapi/userrecord', 'get')
/** Sharing may earn points. */
export const shareGivePoint = <T = unknown>() =>
  request<T>('/mallapi/pointsrecord/share', 'post', undefined, false, {}, false)
export const addUsershop = call('/mallapi/usershop', 'post')
export const getupms = call('/upms/user/count', 'get', true)

/** The enterprise that the user acts for, and what they may do there. */
export const getfirm = call<EnterpriseRecord | null>('/mallapi/enterprise/info', 'get', false, {}, false)
export const getUserCode = <T = unknown>() =>
  request<T>('/mallapi/enterpriseDepartmentPermission/getPermissionCode', 'get', undefined, true)
