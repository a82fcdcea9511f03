/*
 * Reads community users and labels, and adds or removes a user's label.
 */
import { creating } from '@/utils/api/creating'
import { request } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

export const getCommUserDetail = call('/socialhub/client/commUser/detail', 'get')
export const getInterstingPage = call('/socialhub/client/commLabel/page', 'get')
export const userLabelCreate = creating('label', call('/socialhub/client/userLabel/create', 'post'))
/**
 * The id is part of the address and no body goes along, unlike the create call.
 */
export const userLabelDelete = (id: Id) => request(`/socialhub/client/userLabel/delete/${path(id)}`, 'post')
