// Gift bags, equity cards, paid membership, gifts for recommending.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const getGifBagH = call('/mallapi/giftBag/get', 'get')
export const drawGifBagH = call('/mallapi/giftBag/receive', 'get', true)
export const benefitCardList = call('/mallapi/benefitCard/page', 'get', true)
export const saveOrUpdateReceive = call('/mallapi/benefitCard/receive', 'post', true)
export const benefitCardLaunch = call('/mallapi/benefitCard/launch', 'post', true)
export const cancelBenefit = call('/mallapi/benefitCard/cancelLaunch', 'post', true)
export const benefitCardActivation = call('/mallapi/benefitCard/activation', 'put', true)
export const getVipGrade = call('/mallapi/userinfolevel/page', 'get', true)
export const postJoinVipPay = call('/mallapi/userinfolevel/buy', 'post', true)
export const getMyVipInfo = call('/mallapi/userinfolevel/record', 'get')
export const getMyVipInfoPage = call('/mallapi/userinfolevel/record/page', 'get')
export const shareBindPolited = call('/mallapi/cRecomHasGift/receive', 'post')
export const shareCreatPolited = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/cRecomHasGift/recommend/${path(id)}`, 'post')
export const benefitCardCancel = call('/mallapi/benefitCard/cancelLaunch', 'post', true)
export const benefitCardDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/benefitCard/${path(id)}`, 'get', undefined, true)
