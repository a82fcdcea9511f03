// Site messages, push, customer service.
import type { AwardCoupon } from './giftBag'
import { request, type ApiPage } from './request'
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

/** A message that brings a coupon. */
export interface CouponMessage {
  content?: string
  couponUserNew?: AwardCoupon | null
}

// Calls

export const getMessagePage = call<{ messageType: number; readed: boolean }, ApiPage<CouponMessage> | null>(
  '/mallapi/message/page',
  'get',
)
export const toReadAllByType = (messageType: Id = 4) =>
  request(`/mallapi/message/toReadAllByType?messageType=${path(messageType)}`, 'post', {})
export const adminSendMsg = call('/mallapi/tim/sendMsg', 'post')
export const customerServiceList = (shopId: Id) =>
  request<CustomerServiceContact[] | null>(`/mallapi/customerservice/list/${path(shopId)}`, 'get')
export const messagePushList = call('/message/message/publish', 'post')
