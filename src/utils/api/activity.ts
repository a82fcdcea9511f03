// Activities and custom forms.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const getActivityList = call('/mallapi/amActivityManage/page', 'get', true)
export const launchActivity = call('/mallapi/amActivityManage', 'post', true)
export const getUserSignCode = call('/mallapi/amActivityManage/getQrCodeForSignIn', 'post')
export const getActivityMember = call('/mallapi/amActivityCount/page', 'get')
export const enrollActivity = call('/mallapi/amActivityCount', 'post', true)
export const signActivity = call('/mallapi/amActivityCount', 'put')
export const delEnroll = <T = unknown>(id: Id) => request<T>(`/mallapi/amActivityCount/${path(id)}`, 'delete')
export const getCustomByFormId = call('/mallapi/remarkGroup/one', 'get')
export const postFormDataById = call('/mallapi/remarkGroup/activity', 'post')
export const getScanSignCode = call('/mall/amActivityManage/getWxQrImage', 'post')
