// Site messages, push, customer service.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

/** Who answers for a shop. */
export interface CustomerServiceContact {
  /** The user's id in the messaging service. */
  id: string
  nickName?: string | null
  avatar?: string | null
  /** "-1": of the platform itself. */
  tenantId?: string | null
}

// Calls

export const getJiguangConfig = call('/mallapi/jiguang/config', 'get')
export const getJiguangMessages = <T = unknown>({
  userName,
  beginTime,
  endTime,
}: {
  userName: Id
  beginTime: Id
  endTime: Id
}) =>
  request<T>(
    `/mallapi/jiguang/messages?userName=${path(userName)}&beginTime=${path(beginTime)}&endTime=${path(endTime)}`,
    'get',
  )
export const getMessagePage = call('/mallapi/message/page', 'get')
export const toReadAllByType = <T = unknown>(messageType: Id = 4) =>
  request<T>(`/mallapi/message/toReadAllByType?messageType=${path(messageType)}`, 'post', {})
export const adminSendMsg = call('/mallapi/tim/sendMsg', 'post')
export const customerServiceList = <T = CustomerServiceContact[] | null>(shopId: Id) =>
  request<T>(`/mallapi/customerservice/list/${path(shopId)}`, 'get')
export const messagePushList = call('/message/message/publish', 'post')
