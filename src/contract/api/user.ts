/*
 * Updates the user's own details and looks up other members, by code, type or id.
 */
import { request } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

export const userInfoUpdateByMp = call('/mallapi/userinfo/mp', 'put', { mask: true })
export const getUserInfoByCode = call('/mallapi/userinfo/byCode', 'get', { quiet: true })
export const getMembers = call('/mallapi/userinfo/getUserListByType', 'get', { mask: true })
/**
 * The member's id ends the path, so no parameters are sent.
 */
export const getUplink = (id: Id) => request(`/mallapi/userinfo/member/uplink/${path(id)}`, 'get')
export const getMicroShopLeader = call('/mallapi/user/headgroup', 'get', { quiet: true })
