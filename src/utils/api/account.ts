// Signing in and out, registration, codes, password and phone changes.
import { getStorage } from '@/platform/storage'
import { request, type Params } from './request'
import { call, changingGet, path, type Id } from './shared'

// Records

// Calls

/** Signs in with {phone, password}. Each sign-in answers with the user's record and its `thirdSession`. */
export const login = call('/mallapi/login/password', 'post', true)

/** A new user is tied to the inviter whose link brought them here. */
const fromSharer = (params: Params): Params => ({
  sharerUserCode: getStorage('sharer_user_code') || null,
  ...params,
})

/** Signs in with {phone, code}, the code from an SMS. A number that nobody has yet becomes a new user. */
export const loginByPhone = <T = unknown>(params: Params) =>
  request<T>('/mallapi/login/code', 'post', fromSharer(params), true)

/** Signs in with the detail of the platform's phone-number authorisation. */
export const loginByPhoneMa = call('/mallapi/login/phone', 'post', true)

export const loginWxMa = call('/mallapi/login/ma', 'post', true)
export const loginWxMp = call('/mallapi/login/mp', 'post', true)

/** Creates an account from the form, for the inviter whose code the registration page shows. */
export const register = <T = unknown>(params: Params) =>
  request<T>('/mallapi/register', 'post', fromSharer(params), true)

export const logout = call('/mallapi/userinfo/logout', 'post', true)
export const cancelUser = call('/mallapi/userinfo/cancel', 'delete', true)
export const updateUserPhone = call('/mallapi/userinfo/phone', 'post', true)
export const updateUserPassword = call('/mallapi/userinfo/change/password', 'post', true)
export const resetPasswordByMail = call('/mallapi/userinfo/change/passwordByEmail', 'post')
export const getPhoneCode = changingGet('/mallapi/phone/code', true)
export const sendMailCode = <T = unknown>(email: Id) =>
  request<T>(`/mallapi/email/sendEmail?email=${path(email)}`, 'post')
export const mailLogin = call('/mallapi/login', 'post')
