// The signed-in user: profile, assets, look-ups of other users.
import type { UserInfo } from '@/app/session'
import type { PromotedUser } from './distribution'
import type { EnterpriseRecord } from './enterprise'
import { request, type ApiPage, type Params } from './request'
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

/** What stands on one of the user's accounts, by its type. */
export interface AssetSum {
  assetType: number | string
  total?: number
  current?: number | string | null
}

/** How other users see somebody. */
export interface UserFace {
  headimgUrl?: string | null
  nickName?: string | null
}

// Calls

export const userInfoUpdateByMa = call<Params, UserInfo>('/mallapi/userinfo/ma', 'put', { mask: true })
export const userInfoGet = () => request<UserInfo | null>('/mallapi/userinfo', 'get')
export const userInfoUpdate = call('/mallapi/userinfo', 'put', { mask: true })
export const userAvatarGet = call<{ userId: string; tenantId: string }, UserFace | null>(
  '/mallapi/userinfo/headimg',
  'get',
)
export const getUserCoin = call<{ assetTypes: number }, AssetSum[] | null>(
  '/mallapi/userinfo/das/asset',
  'get',
)
export const distributionPromotionPage = call<Params, ApiPage<PromotedUser> | null>(
  '/mallapi/userinfo/page',
  'get',
)
export const disMemberInfo = call<{ code: string }, DisMember | null>(
  '/mallapi/userinfo/getDisMemberInfo',
  'get',
  { mask: true },
)
export const addBindGroupLeader = call<{ h: string; s: string }>('/mallapi/userinfo/headgroup/bind', 'post')
export const getUserSumary = call<{ assetTypes: string }, AssetSum[] | null>(
  '/mallapi/userinfo/das/asset',
  'get',
  { mask: true },
)
export const checkUser = call<{ phone?: string; id?: string }>('/mallapi/userinfo/checkUser', 'get', {
  mask: true,
})
export const checkUsernoModal = call<{ phone: string }>('/mallapi/userinfo/checkUser', 'get', {
  mask: true,
  quiet: true,
})
export const getByPhone = (phone: Id) =>
  request<{ id?: string } | null>(`/mallapi/userinfo/getByPhone/${path(phone)}`, 'get')
export const bindBusiness = () =>
  request<boolean>('/mallapi/userinfo/bindsys/status', 'get', undefined, false, {}, false)
export const userRecord = () => request<ConsumptionRecord | null>('/mallapi/userrecord', 'get')
/** Sharing may earn points. */
export const shareGivePoint = () =>
  request('/mallapi/pointsrecord/share', 'post', undefined, false, {}, false)
export const addUsershop = call<{ shopId: Id; bindType: number; remarks: string }>(
  '/mallapi/usershop',
  'post',
)
export const getupms = call<{ phone: string }, number | string | null>('/upms/user/count', 'get', {
  mask: true,
})

/** The enterprise that the user acts for, and what they may do there. */
export const getfirm = call<Params, EnterpriseRecord | null>('/mallapi/enterprise/info', 'get', {
  quiet: true,
})
export const getUserCode = () =>
  request<{ code: string }[] | null>(
    '/mallapi/enterpriseDepartmentPermission/getPermissionCode',
    'get',
    undefined,
    true,
  )
