// Bargains and group buys.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const bargainInfoPage = call('/mallapi/bargaininfo/page', 'get')
export const bargainInfoGet = call('/mallapi/bargaininfo', 'get', true)
export const bargainUserSave = call('/mallapi/bargainuser', 'post', true)
export const bargainUserGet = <T = unknown>(id: Id) => request<T>(`/mallapi/bargainuser/${path(id)}`, 'get')
export const bargainUserPage = call('/mallapi/bargainuser/page', 'get', true)
export const bargainCutPage = call('/mallapi/bargaincut/page', 'get', true)
export const bargainCutSave = call('/mallapi/bargaincut', 'post', true)
export const grouponInfoPage = call('/mallapi/grouponinfo/page', 'get')
export const grouponInfoGet = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/grouponinfo/${path(id)}`, 'get', undefined, true)
export const grouponUserPageGrouponing = call('/mallapi/grouponuser/page/grouponing', 'get', true)
export const grouponUserPage = call('/mallapi/grouponuser/page', 'get', true)
export const grouponUserGet = <T = unknown>(id: Id) => request<T>(`/mallapi/grouponuser/${path(id)}`, 'get')
