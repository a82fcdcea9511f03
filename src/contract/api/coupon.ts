/*
 * Calls that save, count, launch and receive a user's coupons, and one that pages through
 * /couponDivine.
 */
import { request } from '@/utils/api/request'
import { call } from '@/utils/api/shared'

export const couponUserSave = call('/mallapi/couponuser', 'post', { mask: true })
/**
 * Takes no parameters, so a caller can't narrow the count.
 */
export const couponUserCount = () => request('/mallapi/couponuser/stat', 'get')
export const couponLaunch = call('/mallapi/couponuser/launch', 'post')
export const couponReceive = call('/mallapi/couponuser/receive', 'post')
export const getDailyCoupon = call('/mallapi/couponDivine/page', 'get')
